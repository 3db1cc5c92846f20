#pragma once

#include <algorithm>
#include <optional>
#include <string>
#include <vector>

#include "core/ConfigGame.h"
#include "engine/base/BaseSingleton.h"
#include "engine/base/OrderedMap.h"
#include "game/GameEnums.h"
#include "map/RowCol.h"
#include "map/TileType.h"
#include "spells/SpellIds.h"

// A challenge is a run of big waves, which the player knows as stages. Each begins with picks, and then sends its
// small waves one after the other: two of ordinary units, and a boss.

ENUM(HERO_MAP_TYPE, Land, Forest, Hill, Swamp, Water);

// What a difficulty adds to the enemies of a challenge, in percent.
struct ChallengeDifficulty {
    int RateDamage = 0;
    int RateHealth = 0;
};

// What the hero challenge and the unit challenge share.
struct ConfigChallenge {
    using Keys = std::vector<std::string>;

    // The lasting progress: so many stars for each of so many upgrades, and a star to spend with every level.
    static constexpr int MAX_LEVEL = 3;
    static constexpr int UPGRADE_NUMBER = 5;
    static constexpr int EXP_PER_LEVEL = 5;

    static constexpr EnumTable<GAME_DIFFICULTY, ChallengeDifficulty, 6> DIC_DIFFICULTY{
        {{{-10, -25}, {0, 0}, {10, 25}, {20, 50}, {30, 75}, {40, 100}}}};

    static constexpr int MAP_SIZE = 20;
    static constexpr RowCol PLAYER_POSITION{10, 10};
    static constexpr RowCol LIST_ENEMY_POSITION[]{{10, 5}, {10, 15}, {5, 5},   {5, 10},
                                                  {5, 15}, {15, 5},  {15, 10}, {15, 15}};
    static constexpr int WAVE_SMALL = 2;  // small waves before the boss

    // The turns that a small wave may last before it flies into a rage, and how many more with each big wave.
    static constexpr int RAGE_TURN_WAVE_UNIT = 8;
    static constexpr int RAGE_TURN_WAVE_BOSS = 10;
    static constexpr float RAGE_WAVE_FACTOR_UNIT = 1.0f;
    static constexpr float RAGE_WAVE_FACTOR_BOSS = 1.8f;

    static const OrderedMap<HERO_MAP_TYPE, OrderedMap<TILE_TYPE, int>> DIC_MAP_DATA;

    // What the cells of the wave tables name.
    static const OrderedMap<std::string, std::vector<HERO_MAP_TYPE>> DIC_WAVE_MAP;
    static const OrderedMap<std::string, std::vector<SPELL_MAGIC>> DIC_WAVE_MAGIC;
    static const OrderedMap<std::string, Keys> DIC_WAVE_ITEM;
    static const OrderedMap<std::string, Keys> DIC_WAVE_KNOWLEDGE;
};

// What a big wave of either challenge has.
struct ChallengeWave {
    std::vector<HERO_MAP_TYPE> ListMap;

    int UnitNum = 0;  // picks of heroes or units
    int ItemNum = 0;
    int PassiveNum = 0;
    std::optional<std::vector<SPELL_MAGIC>> ListMagic;   // one pick from these
    std::optional<ConfigChallenge::Keys> ListKnowledge;  // likewise; an empty list offers to upgrade the owned magic
    int MagicBuffNum = 0;                                // more mana from here on

    int Price = 0;  // what the units of a small wave may cost
    int UnitTypeNum = 0;
    ConfigChallenge::Keys ListEnemyItem;
    int EnemyLevelNum = 0;  // this and the next add to those of the waves before
    int EnemyBuffNum = 0;
    int EnemyMoveAdd = 0;
};

struct NodeWaveData : ChallengeWave {
    std::vector<int> ListHero;  // for each pick, 0 to offer fighters and 1 to offer healers
    int HeroLevel = 0;
    int ItemLevel = 0;
    ConfigChallenge::Keys ListUnit;
    std::vector<std::pair<std::string, std::string>> ListBoss;  // each with its escort
    int BossMinNumber = 0;                                      // of escorts
};

struct NodeUnitWaveData : ChallengeWave {
    std::string UnitList;   // a key of DIC_UNIT_RATE
    int EnemyBossBuff = 0;  // adds to that of the waves before
    int EnemyBossAttack = 0;
    int BossNum = 0;
};

// The big waves of one challenge.
class BaseConfigChallenge {
public:
    virtual ~BaseConfigChallenge() = default;

    virtual const ChallengeWave& GetWaveData(int index) const = 0;
    virtual int GetWaveNumber() const = 0;
    // Of a run that has passed so many big waves. After the win it is still the last one.
    int GetWaveIndex(int passed) const { return std::min(passed, GetWaveNumber() - 1); }
};

// "HeroChallengeData.json", and the pools of the hero challenge.
class ConfigHeroChallenge : public BaseConfigChallenge, public BaseSingleton<ConfigHeroChallenge> {
public:
    using Keys = ConfigChallenge::Keys;

    static constexpr float WAVE_PRICE_INCRESE = 0.2f;  // from one small wave to the next

    static const Keys LIST_ALL_DAMAGE_HERO;
    static const Keys LIST_ALL_HEAL_HERO;
    static const OrderedMap<std::string, Keys> DIC_WAVE_UNIT;
    static const OrderedMap<std::string, std::vector<std::pair<std::string, std::string>>> DIC_WAVE_BOSS;

    // A bonus for heroes of one race. Its first spell stands for it on the screen.
    struct RacePassive {
        std::string Race;
        std::vector<SPELL_PASSIVE> ListSpell;
    };
    static const OrderedMap<std::string, RacePassive> DIC_WAVE_PASSIVE;

    ConfigHeroChallenge();

    // Throws std::runtime_error, naming the row, if the text is faulty.
    static std::vector<NodeWaveData> CreateTable(std::string_view json);

    const NodeWaveData& GetWaveData(int index) const override { return m_ListWaveData.at(index); }
    int GetWaveNumber() const override { return static_cast<int>(m_ListWaveData.size()); }

private:
    std::vector<NodeWaveData> m_ListWaveData;
};

// "UnitChallengeData.json", and the pools of the unit challenge.
class ConfigUnitChallenge : public BaseConfigChallenge, public BaseSingleton<ConfigUnitChallenge> {
public:
    using Keys = ConfigChallenge::Keys;

    static constexpr int WAVE_MAX_PRICE = 300;  // what the player's reinforcements may cost

    // By item level: its weight in the first big wave, and what each further one adds.
    struct ItemWeight {
        int Base = 0;
        int Step = 0;
    };
    static constexpr ItemWeight DIC_ITEM_LEVEL[]{{100, -5}, {400, -20}, {400, 10}, {80, 10}, {20, 5}};

    // By a wave's `UnitList`, the weights of the pools below.
    static const OrderedMap<std::string, OrderedMap<std::string, int>> DIC_UNIT_RATE;
    static const OrderedMap<std::string, Keys> DIC_ALL_UNIT_SELF;
    static const OrderedMap<std::string, Keys> DIC_ALL_UNIT_ENEMY;
    static const Keys LIST_ENEMY_HERO;
    static const std::vector<SPELL_PASSIVE> LIST_ALL_PASSIVE_DAMAGE;

    // The player has it from the start, so it is never offered.
    static constexpr SPELL_MAGIC FIRST_MAGIC = SPELL_MAGIC::HolyLight;

    ConfigUnitChallenge();

    // Throws std::runtime_error, naming the row, if the text is faulty.
    static std::vector<NodeUnitWaveData> CreateTable(std::string_view json);

    const NodeUnitWaveData& GetWaveData(int index) const override { return m_ListWaveData.at(index); }
    int GetWaveNumber() const override { return static_cast<int>(m_ListWaveData.size()); }

private:
    std::vector<NodeUnitWaveData> m_ListWaveData;
};
