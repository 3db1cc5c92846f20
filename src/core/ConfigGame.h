#pragma once

#include <array>

#include "engine/base/BaseSingleton.h"
#include "engine/base/Enum.h"
#include "engine/base/Vector.h"
#include "game/GameEnums.h"

struct GameSetting;

ENUM(GAME_VERSION, STEAM_MAIN, STEAM_DEMO, ANDROID_TEST, ANDROID_TAP, ANDROID_GOOGLE, IOS_MAIN);
ENUM(GAME_RESOURCE, Gold, Knowledge, Hammer, Mana, UnitPoint);  // players keep the first four
ENUM(DAMAGE_TYPE, Physic, Magic, Seige, Holy);
ENUM(GOD_TYPE, Light, Dark);
ENUM(COLOR_GAME, Damage, Heal, Morale, Exp);

// A table with one row for each member of an enum whose values count up from 0.
template <class Enum, class T, std::size_t Count>
struct EnumTable {
    std::array<T, Count> Rows;

    constexpr const T& operator[](Enum member) const { return Rows[static_cast<std::size_t>(member)]; }
    constexpr T& operator[](Enum member) { return Rows[static_cast<std::size_t>(member)]; }
};

// The constants of the whole game, the rule of experience, and the setting whose tables and rates are in force.
class ConfigGame : public BaseSingleton<ConfigGame> {
public:
    static constexpr const char* GAME_NAME = "Hexcrown";
    static constexpr int VERSION_NUMBER = 2123;  // written into saves and maps
    static constexpr const char* VERSION_CODE = "2.1.23";
    static constexpr int VERSION_MIN_SAVE = 1300;
    static constexpr GAME_VERSION VERSION = GAME_VERSION::ANDROID_TEST;

    static constexpr bool IS_VISION = true;         // fog of war is worked out
    static constexpr bool IS_PLAYER_VISION = true;  // and what it covers is hidden
    static constexpr bool SUPER_TEST = false;       // free magic and other shortcuts for trying things out
    static constexpr bool NO_INPUT = false;         // names cannot be typed

    static constexpr int MAX_LEVEL = 15;
    static constexpr int RANDOM_RANGE = 10;  // a blow varies by so many percent

    static constexpr int EXP_ATTACK = 10;
    static constexpr int EXP_COUNTER = 8;
    static constexpr int EXP_KILL = 8;
    static constexpr int EXP_UNIT_LEVEL_BASE = 40;   // for the first level
    static constexpr int EXP_UNIT_LEVEL_ADD = 20;    // each level costs this much more than the one before
    static constexpr int EXP_UNREACHABLE = 9999999;  // for a level above the setting's highest

    static constexpr int POPULATION_MAX = 300;

    // No rule reads these: the tables in data/ say what cities, buildings and heroes give and take.
    static constexpr int EXP_HURT = 6;
    static constexpr int EXP_UNIT_ADD_KILL = 6;
    static constexpr int EXP_UNIT_ADD_TURN = 6;
    static constexpr int EXP_UNIT_ADD_ATTACK = 6;
    static constexpr int EXP_CITY_TOWNHALL_DEFAULT = 2;
    static constexpr int POPULATION_CASTLE_DEFAULT = 5;
    static constexpr int POPULATION_TOWN_DEFAULT = 1;
    static constexpr int POPULATION_CASTLE_ADD = 10;
    static constexpr int POPULATION_HERO = 5;
    static constexpr int POPULATION_BUILDING_DEFAULT = 8;
    static constexpr int POPULATION_BUILDING_ADD = 1;

    // The size Custom has no rate.
    static constexpr EnumTable<GAME_MAP_SIZE, float, 6> DIC_MAP_SIZE_RATE{{0.5f, 0.5f, 0.75f, 1.0f, 1.25f, 1.5f}};

    static constexpr EnumTable<COLOR_GAME, Color, 4> DIC_GAME_COLOR{{{
        {0.8980392f, 0, 0.023529412f, 1},  // Damage
        {0, 0.7019608f, 0.11372549f, 1},   // Heal
        {1, 1, 1, 1},                      // Morale
        {0.11764706f, 0.5647059f, 1, 1},   // Exp
    }}};

    static constexpr EnumTable<PLAYER_COLOR, Color, 7> DIC_PLAYER_COLOR{{{
        {0.8666667f, 0.8666667f, 0.8666667f, 1},  // Default
        {0, 0.7294118f, 1, 1},                    // Blue
        {1, 0, 0, 1},                             // Red
        {0, 1, 0.07058824f, 1},                   // Green
        {0.78431374f, 0.38039216f, 1, 1},         // Purple
        {1, 0.3764706f, 0, 1},                    // Orange
        {0, 0.79607844f, 0.56078434f, 1},         // Cyan
    }}};

    // Whether the play-time limit for minors applies.
    static constexpr bool NeedAddition() { return true; }
    // Whether the Undead are left out of every choice of races.
    static constexpr bool IgnoreUndead() { return false; }
    // Whether the screen has a notch.
    static constexpr bool IsIpx() { return false; }

    // Whoever runs a game or edits a map names its setting here, and null once that is over. The race, unit, city and
    // item tables read it anew at every lookup, so the editor may change it in place.
    void UseSetting(const GameSetting* setting) { m_Setting = setting; }
    const GameSetting* GetSetting() const { return m_Setting; }

    // The experience that reaches `level` from nothing. Without a setting the rate is 1 and the highest level
    // MAX_LEVEL.
    int GetUnitExpRequireForLevelAll(int level, bool isUnit) const;
    int GetLevelForExp(int exp, bool isUnit) const;

private:
    const GameSetting* m_Setting = nullptr;
};
