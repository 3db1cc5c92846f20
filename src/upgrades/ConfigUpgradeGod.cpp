#include "upgrades/ConfigUpgradeGod.h"

#include <algorithm>
#include <cstdint>

#include "engine/base/Numbers.h"
#include "game/GameSetting.h"
#include "game/MyGameManager.h"

namespace {

// From Casual to Heaven: the experience of the last level, and the units that a war sends for each castle.
constexpr EnumTable<GAME_DIFFICULTY, int, 6> DIC_EXP_TOTAL{{1000, 1000, 800, 800, 600, 600}};
constexpr EnumTable<GAME_DIFFICULTY, float, 6> DIC_DIFF_NUM{{0.6f, 0.8f, 1.0f, 1.2f, 1.4f, 1.6f}};

// From Teach to XLarge, then Custom: the escort of a war's boss.
constexpr EnumTable<GAME_MAP_SIZE, int, 7> DIC_MAP_NUM{{4, 6, 8, 10, 12, 14, 10}};

}  // namespace

std::string ConfigUpgradeGod::GetImageName(SPELL_MAGIC magic) { return "Icon_UpgradeGod_" + EnumName(magic); }

int ConfigUpgradeGod::GetMaxExp() {
    const GameSetting& setting = CurrentSetting();
    return TruncateToInt(static_cast<float>(DIC_EXP_TOTAL[setting.Difficulty]) * setting.AdvanceSet.RateExpGod);
}

int ConfigUpgradeGod::GetLevelForExp(int exp) {
    const std::int64_t maxExp = GetMaxExp();  // a map may set any rate
    for (int level = MAX_LEVEL; level > 0; --level)
        if (exp >= maxExp * level / MAX_LEVEL) return level;
    return 0;
}

GOD_TYPE ConfigUpgradeGod::GetUnitGodType(std::string_view unitType) {
    const auto& dark = DIC_GOD_UNIT[GOD_TYPE::Dark];
    return std::find(dark.begin(), dark.end(), unitType) != dark.end() ? GOD_TYPE::Dark : GOD_TYPE::Light;
}

int ConfigUpgradeGod::GetCurrentNumberFirst(int castleCount) {
    return CeilToInt(DIC_DIFF_NUM[CurrentGame().GetDifficulty()] * static_cast<float>(castleCount));
}

int ConfigUpgradeGod::GetCurrentNumberCenter() { return DIC_MAP_NUM[CurrentSetting().MapSize]; }
