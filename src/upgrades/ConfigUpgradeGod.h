#pragma once

#include <array>
#include <string>
#include <string_view>

#include "core/ConfigGame.h"
#include "engine/base/BaseSingleton.h"
#include "spells/SpellIds.h"

// The two gods' magics, armies and levels.
class ConfigUpgradeGod : public BaseSingleton<ConfigUpgradeGod> {
public:
    // What a player gives his god each turn, by the number of slots he holds.
    static constexpr std::array ARRAY_EXP_ADD{0, 1, 3, 6, 10, 15, 21};
    static constexpr int RESET_TURN = 5;
    static constexpr int MAX_LEVEL = 3;

    // Escort, leader and boss of the first war, the same of the second, and last the god itself.
    static constexpr EnumTable<GOD_TYPE, std::array<const char*, 7>, 2> DIC_GOD_UNIT{{{
        {"BossAngelWomanSmall", "BossAngelWoman", "BossAngelWomanBig", "BossAngelManSmall", "BossAngelMan",
         "BossAngelManBig", "BossGodLight"},
        {"BossDemonSmall", "BossDemon", "BossDemonBig", "BossTurtleSmall", "BossTurtle", "BossTurtleBig",
         "BossGodDark"},
    }}};

    // By slot.
    static constexpr auto DIC_GOD_MAGIC = [] {
        using enum SPELL_MAGIC;
        return EnumTable<GOD_TYPE, std::array<SPELL_MAGIC, 6>, 2>{{{
            {LightHit, Judgement, LightBomb, Disperse, Purify, HolyFountain},
            {Corrupt, Devour, HeartAttack, DevilCurse, FinalCrazy, BlackWater},
        }}};
    }();

    static std::string GetImagePath() { return "Upgrade/God"; }
    static std::string GetImageName(SPELL_MAGIC magic);

    // The experience of the last level in the running game.
    static int GetMaxExp();
    static int GetLevelForExp(int exp);

    // Light for a type that serves no god.
    static GOD_TYPE GetUnitGodType(std::string_view unitType);

    // The size of the escort that a war sends against a player with so many castles, and of the one around its boss.
    static int GetCurrentNumberFirst(int castleCount);
    static int GetCurrentNumberCenter();
};
