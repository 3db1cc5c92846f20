#include "core/ManagerLocalData.h"

#include "core/ComponentFunction.h"
#include "core/ConfigWord.h"
#include "core/ManagerUI.h"
#include "engine/Files.h"
#include "engine/SecureStore.h"
#include "engine/SystemLanguage.h"
#include "engine/base/Log.h"
#include "engine/records/RecordFile.h"
#include "engine/records/RecordStream.h"
#include "online/ServiceSetting.h"
#include "progress/ConfigChallenge.h"
#include "progress/ManagerAchievement.h"
#include "progress/ManagerCampaign.h"

namespace {

constexpr const char* FILE_SETTING = "/localdata.txt";
constexpr const char* FILE_GAME_SETTING = "/gamesetting.txt";
constexpr const char* FILE_ACHIEVEMENT = "/achievement.txt";
constexpr const char* FILE_CAMPAIGN = "/campaign.txt";
constexpr const char* FILE_CHALLENGE = "/challenge.txt";

constexpr int FIRST_VERSION_WITH_AD_OPTION = 1313;

constexpr std::array SECRETS{std::pair("Password", &LocalSetting::Password),
                             std::pair("DeviceToken", &LocalSetting::DeviceToken)};

void Store(const char* path, const Record auto& record) {
    if (!UserFolder::Write(path, WriteRecords(record)))
        ManagerUI::Instance().StartTips(Word("UI_WORD_TIPS_LOCALDATA_NOT_WRITTEN"));
}

LocalSetting WithoutSecrets(LocalSetting setting) {
    for (const auto& [kind, secret] : SECRETS) (setting.*secret).reset();
    return setting;
}

// To where the login looks for them. The file is cleared of them only if they have arrived.
void MoveSecretsOutOfFile(const LocalSetting& setting) {
    if (!setting.Account || setting == WithoutSecrets(setting)) return;
    bool hasMoved = true;
    const ServiceSetting service = ServiceSetting::OfUser();
    for (const auto& [kind, secret] : SECRETS)
        if (setting.*secret)
            hasMoved &= SecureStore::Instance().Set(*setting.Account, service.SecretName(kind), setting.*secret);
    if (hasMoved) Store(FILE_SETTING, PlayerLocalData{WithoutSecrets(setting)});
}

bool DifferInOneLetter(std::string_view name, std::string_view other) {
    if (name.size() != other.size()) return false;
    int count = 0;
    for (std::size_t letter = 0; letter < name.size(); ++letter) count += name[letter] != other[letter];
    return count == 1;
}

// A single changed bit can take a member's name, and the reader would pass over it as one of another version. Other
// versions may have other members in place of ours, but no name so close to one that is missing.
bool HasLostMember(std::string_view bytes, std::string_view writtenAnew) {
    using Class = RecordStream::Class;
    const auto has = [](const Class& type, std::string_view name) {
        return std::ranges::count(type.MemberNames, name) > 0;
    };
    const RecordStream stored(bytes), whole(writtenAnew);
    return std::ranges::any_of(whole.Classes, [&](const Class& ours) {
        const auto theirs = std::ranges::find(stored.Classes, ours.Name, &Class::Name);
        const auto isMisspelt = [&](std::string_view name) {
            return !has(*theirs, name) && std::ranges::any_of(theirs->MemberNames, [&](std::string_view other) {
                return !has(ours, other) && DifferInOneLetter(name, other);
            });
        };
        return theirs != stored.Classes.end() && std::ranges::any_of(ours.MemberNames, isMisspelt);
    });
}

GAME_LANGUAGE LanguageOfSystem() {
    const std::string name = SystemLanguage();
    if (name == "ChineseSimplified") return GAME_LANGUAGE::ChineseSimple;
    if (name == "ChineseTraditional") return GAME_LANGUAGE::ChineseTradition;
    return GAME_LANGUAGE::English;
}

template <class Upgrade>
void CompleteUpgrades(OrderedMap<Upgrade, int>& levels) {
    for (const Upgrade upgrade : EnumValues<Upgrade>())
        levels[upgrade] = std::clamp(levels.GetOr(upgrade), 0, ConfigChallenge::MAX_LEVEL);
}

// One level at most, and what is left over is dropped. False if nothing changed.
bool AddExp(auto& challenge, int value) {
    if (challenge.Level >= ConfigChallenge::MAX_LEVEL * ConfigChallenge::UPGRADE_NUMBER) return false;
    challenge.Exp += value;
    if (challenge.Exp >= ConfigChallenge::EXP_PER_LEVEL) {
        challenge.Exp = 0;
        ++challenge.Level;
    }
    return true;
}

// Every level gives one point to spend. False if nothing changed.
bool AddUpgrade(auto& challenge, auto upgrade) {
    int spent = 0;
    for (const auto& [kind, level] : challenge.DicUpgrade) spent += level;
    if (spent >= challenge.Level || challenge.DicUpgrade.at(upgrade) >= ConfigChallenge::MAX_LEVEL) return false;
    ++challenge.DicUpgrade.at(upgrade);
    return true;
}

}  // namespace

ManagerLocalData::ManagerLocalData() {
    m_LocalSetting.EditorMapVersion = ConfigGame::VERSION_NUMBER;
    CompleteRecords();
}

void ManagerLocalData::Init() {
    InitialLocalData();
    m_GameSetting = Load<LocalGameSetting>(FILE_GAME_SETTING).value_or(LocalGameSetting{});
    m_AchievementData = Load<LocalAchievementData>(FILE_ACHIEVEMENT).value_or(LocalAchievementData{});
    m_CampaignData = Load<LocalCampaignData>(FILE_CAMPAIGN).value_or(LocalCampaignData{});
    m_ChallengeData = Load<LocalChallengeData>(FILE_CHALLENGE).value_or(LocalChallengeData{});
    CompleteRecords();
}

template <Record T>
std::optional<T> ManagerLocalData::Load(const std::string& path) {
    if (UserFolder::IsMissing(path)) return {};
    const std::optional<std::string> bytes = UserFolder::Read(path);
    std::optional<T> record = bytes ? ReadRecords<T>(*bytes) : std::nullopt;
    // These tables are complete whenever they are stored.
    constexpr bool isTable = std::is_same_v<T, LocalAchievementData> || std::is_same_v<T, LocalCampaignData>;
    const bool isHollow = isTable && record == T{};
    if (record && (isHollow || HasLostMember(*bytes, WriteRecords(*record)))) record.reset();
    if (!record) {
        Log::Warning("\"{0}\" cannot be read; it is set aside and the defaults are used", path);
        UserFolder::SetAside(path);
        m_DamagedFiles.push_back(path.substr(1));
    }
    return record;
}

void ManagerLocalData::InitialLocalData() {
    const std::optional<PlayerLocalData> stored = Load<PlayerLocalData>(FILE_SETTING);
    LocalSetting setting = stored ? stored->LocalSetting : LocalSetting{};
    if (!stored || !IsNamed(setting.Language)) setting.Language = LanguageOfSystem();
    for (float* volume : {&setting.SoundMain, &setting.Muisc, &setting.Sound})
        *volume = *volume > 0 ? std::min(*volume, 1.0f) : 0;

    const bool hasMaps = setting.EditorMapVersion >= ConfigGame::VERSION_NUMBER || ComponentFunction::CopyMap();
    if (setting.EditorMapVersion < FIRST_VERSION_WITH_AD_OPTION) setting.AdOption = true;
    setting.EditorMapVersion = ConfigGame::VERSION_NUMBER - (hasMaps ? 0 : 1);  // then the next start tries again
    MoveSecretsOutOfFile(setting);

    const std::lock_guard lock(m_SettingMutex);
    m_LocalSetting = WithoutSecrets(std::move(setting));
}

// Gives records from older versions what they lack.
void ManagerLocalData::CompleteRecords() {
    const std::vector<bool> defaults = LocalGameSetting{}.ListAdvancedSet;
    std::vector<bool>& switches = m_GameSetting.ListAdvancedSet;
    while (switches.size() < defaults.size()) switches.push_back(defaults[switches.size()]);

    ManagerAchievement::UpdateAchievementData(m_AchievementData);
    ManagerCampaign::UpdateCampaignData(m_CampaignData);
    CompleteUpgrades(m_ChallengeData.HeroData.DicUpgrade);
    CompleteUpgrades(m_ChallengeData.UnitData.DicUpgrade);
}

LocalSetting ManagerLocalData::GetLocalSetting() const {
    const std::lock_guard lock(m_SettingMutex);
    return m_LocalSetting;
}

void ManagerLocalData::SetLocalSetting(const LocalSetting& setting) {
    {
        const std::lock_guard lock(m_SettingMutex);
        m_LocalSetting = WithoutSecrets(setting);
    }
    Store(FILE_SETTING, PlayerLocalData{WithoutSecrets(setting)});
}

bool ManagerLocalData::IsChinese() const {
    const std::lock_guard lock(m_SettingMutex);
    return IsChineseLanguage(m_LocalSetting.Language);
}

void ManagerLocalData::SetGameSetting(const LocalGameSetting& setting) {
    m_GameSetting = setting;
    Store(FILE_GAME_SETTING, m_GameSetting);
}

void ManagerLocalData::SaveAchievementData() const { Store(FILE_ACHIEVEMENT, m_AchievementData); }

void ManagerLocalData::AddCampaignLevel(CAMPAIGN_LINE line, LEVEL_TYPE type) {
    LocalCampaignNode& progress = m_CampaignData.DicCampaign.at(line);
    ++(type == LEVEL_TYPE::Story ? progress.Story : progress.Battle);
}

void ManagerLocalData::UnlockCampaign(CAMPAIGN_LINE line) { m_CampaignData.DicCampaign.at(line).Unlock = true; }

void ManagerLocalData::AddCampaignDifficulty(CAMPAIGN_LINE line, int index, int difficulty) {
    int& best = m_CampaignData.DicCampaign.at(line).ListDifficulty.at(static_cast<size_t>(index));
    best = std::max(best, difficulty);
}

void ManagerLocalData::SaveCampaignData() const { Store(FILE_CAMPAIGN, m_CampaignData); }

void ManagerLocalData::AddExpToHeroChallenge(int value) {
    if (AddExp(m_ChallengeData.HeroData, value)) SaveChallengeData();
}

void ManagerLocalData::AddExpToUnitChallenge(int value) {
    if (AddExp(m_ChallengeData.UnitData, value)) SaveChallengeData();
}

void ManagerLocalData::AddUpgradeToHeroChallenge(CHALLENGE_HERO_UPGRADE upgrade) {
    if (AddUpgrade(m_ChallengeData.HeroData, upgrade)) SaveChallengeData();
}

void ManagerLocalData::AddUpgradeToUnitChallenge(CHALLENGE_UNIT_UPGRADE upgrade) {
    if (AddUpgrade(m_ChallengeData.UnitData, upgrade)) SaveChallengeData();
}

void ManagerLocalData::ChangeChallengeTheme() {
    m_ChallengeData.IsRandomTileTheme = !m_ChallengeData.IsRandomTileTheme;
    SaveChallengeData();
}

void ManagerLocalData::SaveChallengeData() const { Store(FILE_CHALLENGE, m_ChallengeData); }
