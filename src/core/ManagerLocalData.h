#pragma once

#include <mutex>

#include "core/LocalData.h"
#include "engine/base/BaseSingleton.h"
#include "progress/ConfigCampaign.h"

// Settings and progress, each record in a file of its own. No failure costs more than it must: a damaged file is set
// aside before a new one takes its place, a failed write leaves the old file, and the player is told of both.
class ManagerLocalData : public BaseSingleton<ManagerLocalData> {
public:
    ManagerLocalData();

    // Loads all five files and writes none. Until then the records hold their defaults.
    void Init();

    // The files that `Init` had to set aside, given once: the first screen that stays tells the player.
    std::vector<std::string> TakeDamagedFiles() { return std::exchange(m_DamagedFiles, {}); }

    // A copy, since the computer players' thread reads it too.
    LocalSetting GetLocalSetting() const;
    void SetLocalSetting(const LocalSetting& setting);
    bool IsChinese() const;

    const LocalGameSetting& GetGameSetting() const { return m_GameSetting; }
    void SetGameSetting(const LocalGameSetting& setting);

    LocalAchievementData& AchievementData() { return m_AchievementData; }
    void SaveAchievementData() const;

    // These change the record only; `SaveCampaignData` writes it.
    LocalCampaignData& CampaignData() { return m_CampaignData; }
    void AddCampaignLevel(CAMPAIGN_LINE line, LEVEL_TYPE type);
    void UnlockCampaign(CAMPAIGN_LINE line);
    void AddCampaignDifficulty(CAMPAIGN_LINE line, int index, int difficulty);
    void SaveCampaignData() const;

    const LocalHeroChallengeData& HeroChallengeData() const { return m_ChallengeData.HeroData; }
    const LocalUnitChallengeData& UnitChallengeData() const { return m_ChallengeData.UnitData; }
    void AddExpToHeroChallenge(int value);
    void AddExpToUnitChallenge(int value);
    void AddUpgradeToHeroChallenge(CHALLENGE_HERO_UPGRADE upgrade);
    void AddUpgradeToUnitChallenge(CHALLENGE_UNIT_UPGRADE upgrade);
    bool GetChallengeTheme() const { return m_ChallengeData.IsRandomTileTheme; }
    void ChangeChallengeTheme();

private:
    template <Record T>
    std::optional<T> Load(const std::string& path);

    void InitialLocalData();
    void CompleteRecords();
    void SaveChallengeData() const;

    mutable std::mutex m_SettingMutex;
    LocalSetting m_LocalSetting;
    LocalGameSetting m_GameSetting;
    LocalAchievementData m_AchievementData;
    LocalCampaignData m_CampaignData;
    LocalChallengeData m_ChallengeData;
    std::vector<std::string> m_DamagedFiles;
};
