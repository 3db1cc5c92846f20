#include "progress/ManagerAchievement.h"

#include <algorithm>

#include "core/ManagerLocalData.h"
#include "game/GameSetting.h"
#include "game/MyGameManager.h"
#include "game/PlayScreen.h"

namespace {

constexpr int QUICK_WIN_TURNS = 50;

auto& StoredProgress() { return ManagerLocalData::Instance().AchievementData().DicAchievement; }

}  // namespace

bool ManagerAchievement::CheckNeedAchievement(int playerIndex) const {
    return !CurrentGame().Player.IsAIPlayer(playerIndex) && CurrentSetting().MapType != GAME_MAP_TYPE::Custom;
}

void ManagerAchievement::AddValue(ACHIEVEMENT achievement, int value) {
    const GameSetting& setting = CurrentSetting();
    if (setting.GameType == GAME_TYPE::Normal && setting.MapType == GAME_MAP_TYPE::Custom) return;

    const AchievementNode& row = ConfigAchievement::Instance().Get(achievement);
    LocalAchievementNode& stored = StoredProgress()[achievement];
    const int oldStar = GetStar(achievement, stored.Value);
    stored.Value = row.IsMax ? std::max(stored.Value, value) : AddCounts(stored.Value, value);
    stored.Star = GetStar(achievement, stored.Value);
    if (stored.Star > oldStar) {
        PlayScreen::Current().AddAchievement(achievement, stored.Value, row.ArrayNum[oldStar], stored.Star);
    }
}

void ManagerAchievement::AddGameEndNormal(bool isWin, const std::string& race, GAME_MAP_TYPE mapType,
                                          GAME_DIFFICULTY difficulty, int turn) {
    AddValue(isWin ? ACHIEVEMENT::GameWin : ACHIEVEMENT::GameLose, 1);
    if (!isWin) return;

    const auto addWinFor = [this](std::string_view name) {
        if (const auto achievement = ParseEnum<ACHIEVEMENT>(std::string(name) + "Win")) AddValue(*achievement, 1);
    };
    if (race == "Human" || race == "Undead" || race == "Steam" || race == "Wild") addWinFor(race);
    addWinFor(EnumName(mapType));
    if (difficulty < GAME_DIFFICULTY::Hell) return;

    addWinFor(EnumName(difficulty));
    const auto count = [&game = CurrentGame()](STATISTIC_TYPE type) {
        return game.Statistic.GetValue(game.Player.GetHumanPlayerIndex(), type);
    };
    if (turn <= QUICK_WIN_TURNS) AddValue(ACHIEVEMENT::QuickWin, 1);
    if (count(STATISTIC_TYPE::HeroRecruit) == 0) AddValue(ACHIEVEMENT::NoHeroWin, 1);
    if (count(STATISTIC_TYPE::UnitDie) == 0 && count(STATISTIC_TYPE::HeroDie) == 0) AddValue(ACHIEVEMENT::NoDieWin, 1);
}

int ManagerAchievement::GetStar(ACHIEVEMENT achievement, int value) const {
    const std::vector<int>& thresholds = ConfigAchievement::Instance().Get(achievement).ArrayNum;
    return static_cast<int>(std::ranges::upper_bound(thresholds, value) - thresholds.begin());
}

AchievementProgress ManagerAchievement::GetAchievementValue(ACHIEVEMENT achievement) const {
    const std::vector<int>& thresholds = ConfigAchievement::Instance().Get(achievement).ArrayNum;
    const int value = StoredProgress()[achievement].Value;
    const int star = GetStar(achievement, value);
    return {value, star < std::ssize(thresholds) ? thresholds[star] : thresholds.back(), star};
}

AchievementStars ManagerAchievement::GetTypeAchievementValue(ACHIEVEMENT_TYPE type) const {
    const ConfigAchievement& table = ConfigAchievement::Instance();
    AchievementStars stars;
    for (ACHIEVEMENT achievement : table.GetListForType(type)) {
        stars.Reached += GetAchievementValue(achievement).Star;
        stars.Possible += static_cast<int>(table.Get(achievement).ArrayNum.size());
    }
    return stars;
}

AchievementStars ManagerAchievement::GetAllAchievementValue() const {
    AchievementStars all;
    for (ACHIEVEMENT_TYPE type : EnumValues<ACHIEVEMENT_TYPE>()) {
        const AchievementStars stars = GetTypeAchievementValue(type);
        all.Reached += stars.Reached;
        all.Possible += stars.Possible;
    }
    return all;
}

void ManagerAchievement::UpdateAchievementData(LocalAchievementData& data) {
    for (ACHIEVEMENT achievement : EnumValues<ACHIEVEMENT>()) {
        if (!data.DicAchievement.contains(achievement)) data.DicAchievement[achievement] = {};
    }
}
