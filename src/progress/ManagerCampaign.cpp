#include "progress/ManagerCampaign.h"

#include "core/ManagerLocalData.h"
#include "editor/MapFile.h"
#include "engine/Files.h"
#include "engine/base/Format.h"
#include "engine/records/RecordFile.h"
#include "game/MyGameManager.h"
#include "progress/ConfigCampaign.h"
#include "progress/ManagerAchievement.h"

namespace {

constexpr int BATTLES_TO_NEXT_LINE = 10;
constexpr int WINS_TO_CAMPAIGN = 3;
constexpr int NEVER_WON = -1;

const LocalCampaignNode& ProgressOf(CAMPAIGN_LINE line) {
    return ManagerLocalData::Instance().CampaignData().DicCampaign.at(line);
}

}  // namespace

void ManagerCampaign::UpdateCampaignData(LocalCampaignData& data) {
    const ConfigCampaign& table = ConfigCampaign::Instance();
    for (CAMPAIGN_LINE line : ConfigCampaign::LIST_LINE) {
        if (!data.DicCampaign.contains(line)) data.DicCampaign[line].Unlock = line == CAMPAIGN_LINE::Human;

        // Records from before the difficulties were kept have no list; their wins count as the easiest.
        LocalCampaignNode& node = data.DicCampaign[line];
        const int oldWins = node.ListDifficulty.empty() ? node.Battle : 0;
        for (int index = static_cast<int>(node.ListDifficulty.size()); index < table.GetBattleNumber(line); ++index) {
            node.ListDifficulty.push_back(index < oldWins ? 0 : NEVER_WON);
        }
    }
    for (CAMPAIGN_LINE line : ConfigCampaign::LIST_LINE) {
        const std::optional<CAMPAIGN_LINE> next = table.GetNextCampaignLine(line);
        if (next && data.DicCampaign[line].Battle == BATTLES_TO_NEXT_LINE) data.DicCampaign[*next].Unlock = true;
    }
}

int ManagerCampaign::GetMaxLevelForCampaign(CAMPAIGN_LINE line) const {
    const LocalCampaignNode& progress = ProgressOf(line);
    const std::vector<LevelConfig>& levels = ConfigCampaign::Instance().GetListLevel(line);
    const int last = static_cast<int>(levels.size()) - 1;
    for (int position = 0; position < last; ++position) {
        const LevelConfig& level = levels[position];
        if (level.Index == (level.LevelType == LEVEL_TYPE::Story ? progress.Story : progress.Battle)) return position;
    }
    return last;
}

bool ManagerCampaign::IsCampaignUnlock() const {
    return ManagerAchievement::Instance().GetAchievementValue(ACHIEVEMENT::GameWin).Value >= WINS_TO_CAMPAIGN ||
           ProgressOf(CAMPAIGN_LINE::Human).Story > 0;
}

bool ManagerCampaign::ChooseBattle(const BattleConfig& battle, int difficulty) {
    const std::optional<std::string> bytes = Package::Read(Format("Campaign/{0}_{1}.map", battle.Map, difficulty));
    std::optional<EditorDataVariable> map = bytes ? ReadRecords<EditorDataVariable>(*bytes) : std::nullopt;
    if (!map) return false;

    GameSetting& setting = map->DataSetting;
    std::erase_if(setting.ListPlayerSetting, [](const auto& slot) { return slot.Color == PLAYER_COLOR::Default; });
    for (PlayerObjectDataMapCreate& slot : setting.ListPlayerSetting) slot.IsAI = slot.Color != PLAYER_COLOR::Blue;
    setting.ListPlayerSetting.push_back({MapFile::NATURE_TEAM, true, PLAYER_COLOR::Default, "Nature"});
    setting.Difficulty = GAME_DIFFICULTY::Easy;  // the two difficulties are two maps
    setting.MapName = battle.Map;
    setting.CampaignLine = battle.Line;
    setting.CampaignIndex = battle.Index;
    setting.CampaignDifficulty = difficulty;
    MyGameManager::Instance().SetStartMode(START_MODE::MapFile);
    MyGameManager::Instance().SetEditorData(std::move(*map));
    return true;
}

bool ManagerCampaign::OnStoryRead(CAMPAIGN_LINE line, int index) {
    if (index < ProgressOf(line).Story) return false;
    ManagerLocalData::Instance().AddCampaignLevel(line, LEVEL_TYPE::Story);
    ManagerLocalData::Instance().SaveCampaignData();
    return true;
}

void ManagerCampaign::OnBattleWon(CAMPAIGN_LINE line, int index, int difficulty) {
    ManagerLocalData& local = ManagerLocalData::Instance();
    if (ProgressOf(line).Battle <= index) local.AddCampaignLevel(line, LEVEL_TYPE::Battle);
    const std::optional<CAMPAIGN_LINE> next = ConfigCampaign::Instance().GetNextCampaignLine(line);
    if (next && index == BATTLES_TO_NEXT_LINE - 1) local.UnlockCampaign(*next);
    local.AddCampaignDifficulty(line, index, difficulty);
    local.SaveCampaignData();
}
