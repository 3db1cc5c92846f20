// What the challenges draw from. The order of a list is part of the rules: it decides what a random number means.

#include "progress/ConfigChallenge.h"

using Keys = ConfigChallenge::Keys;

// ---- Both challenges ----

const OrderedMap<HERO_MAP_TYPE, OrderedMap<TILE_TYPE, int>> ConfigChallenge::DIC_MAP_DATA = [] {
    using enum TILE_TYPE;
    // The numbers of each row add up to 100, so they read as percentages, and a change to one
    // needs another to balance it. The Land row has the running sums 50, 65, 80, 90, 95 and 100.
    // Tile names come from the using enum inside the lambda, while map types stay qualified,
    // because both enums have names such as Land and Forest.
    return OrderedMap<HERO_MAP_TYPE, OrderedMap<TILE_TYPE, int>>{
        {HERO_MAP_TYPE::Land, {{Land, 50}, {Forest, 15}, {Hill, 15}, {Mountain, 10}, {Swamp, 5}, {WaterShallow, 5}}},
        {HERO_MAP_TYPE::Forest, {{Land, 25}, {Forest, 40}, {Hill, 15}, {Mountain, 10}, {Swamp, 5}, {WaterShallow, 5}}},
        {HERO_MAP_TYPE::Hill, {{Land, 25}, {Forest, 15}, {Hill, 35}, {Mountain, 15}, {Swamp, 5}, {WaterShallow, 5}}},
        {HERO_MAP_TYPE::Swamp, {{Land, 30}, {Forest, 15}, {Hill, 15}, {Mountain, 10}, {Swamp, 25}, {WaterShallow, 5}}},
        {HERO_MAP_TYPE::Water, {{Land, 10}, {Forest, 5}, {Hill, 5}, {WaterShallow, 25}, {WaterDeep, 5}, {Reef, 50}}},
    };
}();

// Each list holds a map type once. Land_2 leaves Water out, so among these keys only Water_1 leads
// to a sea map.
const OrderedMap<std::string, std::vector<HERO_MAP_TYPE>> ConfigChallenge::DIC_WAVE_MAP{
    {"Land_1", {HERO_MAP_TYPE::Land}},
    {"Land_2", {HERO_MAP_TYPE::Land, HERO_MAP_TYPE::Forest, HERO_MAP_TYPE::Hill, HERO_MAP_TYPE::Swamp}},
    {"Water_1", {HERO_MAP_TYPE::Water}},
};

// Each spell stands in one level only; one entered in two levels could be drawn from both. A new
// spell put anywhere but at the end of its list also moves the index of those behind it: a new
// first entry in Level_0 would push HolyLight from 0 to 1.
const OrderedMap<std::string, std::vector<SPELL_MAGIC>> ConfigChallenge::DIC_WAVE_MAGIC = [] {
    using enum SPELL_MAGIC;
    return OrderedMap<std::string, std::vector<SPELL_MAGIC>>{
        {"Level_0", {HolyLight, GivePower, UndeadCurse, Frighten, BurningShell, Scarecrow, HealTotem}},
        {"Level_1",
         {Inspire, Tornado, Blizzard, CorpseBomb, PoisonFog, Bombardment, Smoke, WolfRoar, BearRoar, ClawHit}},
        {"Level_2", {SwordFall, Radar, LightHit, Corrupt, Devour, Purify, HolyFountain, BlackWater, AncientTotem}},
        {"Level_3", {HolyHeal, GodBless, DeathPool, Overload, NuclearBomb, BigBite, Bloodthirsty}},
        {"Level_4", {Judgement, LightBomb, Disperse, HeartAttack, DevilCurse, FinalCrazy}},
    };
}();

// Levels start at 1 here, unlike those of magic and knowledge, so there is no list for Level_0.
// Each level has a sword, a breastplate and a ring in that order, but the names cannot be built
// from the level number, as the ring of Level_4 is RingKing.
const OrderedMap<std::string, Keys> ConfigChallenge::DIC_WAVE_ITEM{
    {"Level_1", {"Sword1", "BreastPlate1", "Ring1"}},
    {"Level_2", {"Sword2", "BreastPlate2", "Ring2"}},
    {"Level_3", {"Sword3", "BreastPlate3", "Ring3"}},
    {"Level_4", {"Sword4", "BreastPlate4", "RingKing"}},
};

// The number in a name runs one ahead of its level: Mana_1 is in Level_0, Mana_2 in Level_1 and
// Mana_3 in Level_2. Level_Magic is a key with an empty list, so looking it up works but gives
// nothing to choose from.
const OrderedMap<std::string, Keys> ConfigChallenge::DIC_WAVE_KNOWLEDGE{
    {"Level_0",
     {"UnitExpAttack", "UnitExpTurn", "UnitAttackDefend_1", "UnitHealth_1", "UnitSkill_1", "Mana_1",
      "MagicResistIgnore_1", "Lucky"}},
    {"Level_1",
     {"UnitAttackDefend_2", "UnitHealth_2", "UnitSkill_2", "UnitResistIgnore", "AncientPowerUp", "WildAmbushUp",
      "Mana_2", "MagicResistIgnore_2"}},
    {"Level_2",
     {"UnitAttackDefend_3", "UnitHealth_3", "UnitSkill_3", "UnitMorale", "AttackReduceMorale", "UndeadPlagueUp",
      "UndeadRage", "Mana_3", "MagicResistIgnore_3", "MagicCoolDownReduce"}},
    {"Level_Magic", {}},
};

// ---- The hero challenge ----

const Keys ConfigHeroChallenge::LIST_ALL_DAMAGE_HERO{
    "BigMage",         "SwordWoman",      "King",         "MageHero",      "KnightHero",
    "SkeletonKing",    "DeathKnight",     "Lich",         "GhostAssassin", "GhostHero",
    "ReaperHero",      "Engineer",        "BattleRobot",  "MoveCastle",    "BombMan",
    "TankHero",        "FlyShipHero",     "Tiger",        "Rhinoceros",    "Pangolin",
    "BearHero",        "ElephantHero",    "DwarfGeneral", "DwarfGriffin",  "DwarfCannonMan",
    "DwarfKnightHero", "DwarfSniperHero", "AngelHero",    "SamuraiHero",   "FishQueen",
    "Medusa",          "Bowman",          "BowmanBro",    "Pirate",        "OldMan",
    "BlackRobot",      "AngelMage",       "AngelMageRed", "ElementVoid",   "CowboyMan",
    "DemonWarrior",    "MageCreator",     "MartialArtist"};

// Shares no name with the damage list above, 9 heroes here against 43 there. A name entered in
// both would stand twice in any list that joins them.
const Keys ConfigHeroChallenge::LIST_ALL_HEAL_HERO{"Commander",   "PaladinHero", "PharmacistHero",  "Cow",
                                                   "MermaidHero", "Priest",      "DwarfPriestHero", "DwarfBishop",
                                                   "SuperPaladin"};

// These levels are not those of the unit challenge. The keys differ in case, Level_1 against
// LEVEL_1, and so do the contents: ElementFire is in Level_1 here but in LEVEL_2 there, and
// ElementFireWater is in Level_3 here but in LEVEL_4 there.
const OrderedMap<std::string, Keys> ConfigHeroChallenge::DIC_WAVE_UNIT{
    {"Level_0", {"Warrior", "SkeletonWarrior", "WheelRobot", "Hamster", "DwarfSmall", "Bandit"}},
    {"Level_1",
     {"Archer", "Barbarian", "SkeletonArcher", "SpiderRobot", "FlyRobot", "DefendRobot", "Rabbit", "Boar", "Cat",
      "DwarfWarrior", "DwarfBuilder", "DwarfGunner", "Robber", "Brigand", "Cowboy", "ElementFire", "ElementWater",
      "ElementEarth", "ElementAir"}},
    {"Level_2",
     {"Balloon", "Cannon", "Necromancer", "Vampire", "FireMan", "DrawRobot", "BigRobot", "Wolf", "Panda", "DwarfAxeMan",
      "DwarfShieldMan", "Defender", "AxeMan", "CannonGirl"}},
    {"Level_3",
     {"Mage", "Knight", "Ghost", "Reaper", "Tank", "FlyShip", "Bear", "Elephant", "DwarfKnight", "DwarfSniper", "Angel",
      "Samurai", "ElementFireWater", "ElementFireEarth", "ElementFireAir", "ElementWaterEarth", "ElementWaterAir",
      "ElementEarthAir"}},
    {"Water_1", {"Penguin", "Conch", "Whale", "Seahorse"}},
    {"Water_2", {"Shark", "Turtle", "Chinchou", "Kraken"}},
    {"Boss_1", {"BossDemonSmall", "BossTurtleSmall", "BossAngelWomanSmall", "BossAngelManSmall"}},
    {"Boss_2",
     {"BossDemon", "BossTurtle", "BossAngelWoman", "BossAngelMan", "ElementFireBig", "ElementWaterBig",
      "ElementEarthBig", "ElementAirBig"}},
    {"Dragon_1", {"DragonFatSmall", "DragonNormalSmall", "DragonThreeSmall", "DragonTimeSmall"}},
    {"Dragon_2", {"DragonFat", "DragonNormal", "DragonThree", "DragonTime"}},
};

// Both names of a pair are plain strings, so swapping them would still compile; only the order
// tells them apart. A name can be second under one key and first under another: Dragon_2 pairs
// DragonFatBig with DragonFat, and Dragon_1 pairs DragonFat with DragonFatSmall. Dragons are
// ordered differently here than in DIC_WAVE_UNIT: index 2 of Dragon_1 is DragonTime here and
// DragonThreeSmall there, so an index cannot be carried over.
const OrderedMap<std::string, std::vector<std::pair<std::string, std::string>>> ConfigHeroChallenge::DIC_WAVE_BOSS{
    {"Old_Unit",
     {{"MageOld", "Mage"},
      {"KnightOld", "Knight"},
      {"GhostOld", "Ghost"},
      {"ReaperOld", "Reaper"},
      {"TankOld", "Tank"},
      {"FlyShipOld", "FlyShip"},
      {"BearOld", "Bear"},
      {"ElephantOld", "Elephant"},
      {"DwarfKnightOld", "DwarfKnight"},
      {"DwarfSniperOld", "DwarfSniper"}}},
    {"NormalGod_1", {{"BossDemon", "BossDemonSmall"}}},
    {"NormalGod_2", {{"BossTurtle", "BossTurtleSmall"}, {"BossAngelMan", "BossAngelManSmall"}}},
    {"BigGod_1", {{"BossDemonBig", "BossDemon"}, {"BossAngelWomanBig", "BossAngelWoman"}}},
    {"BigGod_2", {{"BossTurtleBig", "BossTurtle"}, {"BossAngelManBig", "BossAngelMan"}, {"SamuraiBan", "Samurai"}}},
    {"FinalGod", {{"BossGodDark", "BossTurtleBig"}, {"BossGodLight", "BossAngelManBig"}}},
    {"Dragon_1",
     {{"DragonFat", "DragonFatSmall"},
      {"DragonNormal", "DragonNormalSmall"},
      {"DragonTime", "DragonTimeSmall"},
      {"DragonThree", "DragonThreeSmall"}}},
    {"Dragon_2",
     {{"DragonFatBig", "DragonFat"},
      {"DragonNormalBig", "DragonNormal"},
      {"DragonTimeBig", "DragonTime"},
      {"DragonThreeBig", "DragonThree"}}},
    {"Water_1", {{"Kraken", "Chinchou"}}},
    {"Water_2", {{"KrakenBig", "Kraken"}}},
};

// A run keeps these keys in m_ListPassive and in its save, so renaming one would leave saved runs
// with a key that is no longer here. A key gives one race and a list of spells: HUMAN_1 has one
// spell, WILD_1 and WILD_2 have two. Races differ in their number of keys: Human has three,
// Mercenary two and Ocean one.
const OrderedMap<std::string, ConfigHeroChallenge::RacePassive> ConfigHeroChallenge::DIC_WAVE_PASSIVE = [] {
    using enum SPELL_PASSIVE;
    return OrderedMap<std::string, RacePassive>{
        {"HUMAN_1", {"Human", {HeroHumanMoraleCrit}}},
        {"HUMAN_2", {"Human", {HeroHumanMoraleDef}}},
        {"HUMAN_3", {"Human", {HeroHumanReduceDef}}},
        {"UNDEAD_1", {"Undead", {HeroUndeadPlague}}},
        {"UNDEAD_2", {"Undead", {HeroUndeadPlagueHeal}}},
        {"UNDEAD_3", {"Undead", {HeroUndeadRiseUnit}}},
        {"STEAM_1", {"Steam", {HeroSteamResistIgnore}}},
        {"STEAM_2", {"Steam", {HeroSteamAttackRange}}},
        {"STEAM_3", {"Steam", {HeroSteamFire}}},
        {"WILD_1", {"Wild", {HeroWildAncient, AncientPower}}},
        {"WILD_2", {"Wild", {HeroWildAmbush, WildAmbush}}},
        {"WILD_3", {"Wild", {HeroWildBleed}}},
        {"DWARF_1", {"Dwarf", {HeroDwarfWeapon}}},
        {"DWARF_2", {"Dwarf", {HeroDwarfArmor}}},
        {"DWARF_3", {"Dwarf", {HeroDwarfSpecial}}},
        {"MERCENARY_1", {"Mercenary", {HeroMercenaryStun}}},
        {"MERCENARY_2", {"Mercenary", {HeroMercenaryUnstoppable}}},
        {"OCEAN_1", {"Ocean", {HeroOceanHeal}}},
    };
}();

// ---- The unit challenge ----

const OrderedMap<std::string, OrderedMap<std::string, int>> ConfigUnitChallenge::DIC_UNIT_RATE{
    {"LEVEL_1", {{"LEVEL_1", 90}, {"LEVEL_2", 10}}},
    {"LEVEL_2", {{"LEVEL_1", 20}, {"LEVEL_2", 70}, {"LEVEL_3", 10}}},
    {"LEVEL_3", {{"LEVEL_1", 15}, {"LEVEL_2", 40}, {"LEVEL_3", 40}, {"LEVEL_4", 5}}},
    {"LEVEL_4", {{"LEVEL_1", 10}, {"LEVEL_2", 30}, {"LEVEL_3", 40}, {"LEVEL_4", 20}}},
};

namespace {

// Shared by the LEVEL_1 lists of both unit tables, so a change here alters both at once. It must
// stay above them: globals of one source file are initialised in the order they are written, and
// the tables copy this list as they are built.
const Keys CHEAPEST_CHALLENGE_UNITS{"Warrior",        "Archer",       "Barbarian",    "Assassin",    "SkeletonWarrior",
                                    "SkeletonArcher", "Spectre",      "WheelRobot",   "SpiderRobot", "FlyRobot",
                                    "DefendRobot",    "Hamster",      "Rabbit",       "Boar",        "Cat",
                                    "DwarfSmall",     "DwarfWarrior", "DwarfBuilder", "DwarfGunner", "Bandit",
                                    "Robber",         "Brigand",      "Cowboy"};

}  // namespace

// The keys are those of the inner maps of DIC_UNIT_RATE, where each row adds up to 100: its
// LEVEL_3 row gives 15, 40, 40 and 5 to the four lists. Above LEVEL_1 the enemy table has its own
// lists: BigRobot is in LEVEL_3 here but in LEVEL_2 there, and DragonFat and the small bosses are
// only there. A unit meant for both sides has to be entered twice.
const OrderedMap<std::string, Keys> ConfigUnitChallenge::DIC_ALL_UNIT_SELF{
    {"LEVEL_1", CHEAPEST_CHALLENGE_UNITS},
    {"LEVEL_2",
     {"Balloon", "Cannon", "Necromancer", "Vampire", "FatZombie", "FireMan", "DrawRobot", "Wolf", "Panda",
      "DwarfAxeMan", "DwarfShieldMan", "Defender", "AxeMan", "CannonGirl", "ElementFire", "ElementWater",
      "ElementEarth", "ElementAir"}},
    {"LEVEL_3",
     {"Mage", "Knight", "Ghost", "Reaper", "BigRobot", "Tank", "FlyShip", "Bear", "Elephant", "DwarfKnight",
      "DwarfSniper", "Angel", "Samurai"}},
    {"LEVEL_4",
     {"ElementFireWater", "ElementFireEarth", "ElementFireAir", "ElementWaterEarth", "ElementWaterAir",
      "ElementEarthAir", "DragonNormal", "DragonThree", "DragonTime"}},
};

// Defenders come twice as often as the others.
const OrderedMap<std::string, Keys> ConfigUnitChallenge::DIC_ALL_UNIT_ENEMY{
    {"LEVEL_1", CHEAPEST_CHALLENGE_UNITS},
    {"LEVEL_2", {"Balloon",  "Cannon",     "Necromancer", "Vampire",      "FatZombie",    "FireMan",        "DrawRobot",
                 "BigRobot", "Wolf",       "Panda",       "Defender",     "DwarfAxeMan",  "DwarfShieldMan", "Defender",
                 "AxeMan",   "CannonGirl", "ElementFire", "ElementWater", "ElementEarth", "ElementAir"}},
    {"LEVEL_3",
     {"Mage", "Knight", "Ghost", "Reaper", "Tank", "FlyShip", "Bear", "Elephant", "DwarfKnight", "DwarfSniper", "Angel",
      "Samurai"}},
    {"LEVEL_4",
     {"ElementFireWater", "ElementFireEarth", "ElementFireAir", "ElementWaterEarth", "ElementWaterAir",
      "ElementEarthAir", "DragonFat", "DragonNormal", "DragonThree", "DragonTime", "BossDemonSmall", "BossTurtleSmall",
      "BossAngelWomanSmall", "BossAngelManSmall"}},
};

// Differs from the damage heroes of the hero challenge: six of those 43 are left out, among them
// TankHero and MartialArtist, and ElementVoid and AngelMageRed have changed places. The same index
// can therefore mean different heroes; 15 is Tiger here and TankHero there.
const Keys ConfigUnitChallenge::LIST_ENEMY_HERO{
    "BigMage",      "SwordWoman",    "King",        "MageHero",   "KnightHero",  "SkeletonKing", "DeathKnight",
    "Lich",         "GhostAssassin", "GhostHero",   "ReaperHero", "Engineer",    "BattleRobot",  "MoveCastle",
    "BombMan",      "Tiger",         "Rhinoceros",  "Pangolin",   "BearHero",    "ElephantHero", "DwarfGeneral",
    "DwarfGriffin", "AngelHero",     "SamuraiHero", "FishQueen",  "Medusa",      "Bowman",       "BowmanBro",
    "Pirate",       "OldMan",        "BlackRobot",  "AngelMage",  "ElementVoid", "AngelMageRed", "CowboyMan",
    "DemonWarrior", "MageCreator"};

// Each passive stands once among these 27 entries, so the valid indexes are 0 to 26. An entry
// added twice would count twice in a draw by index.
const std::vector<SPELL_PASSIVE> ConfigUnitChallenge::LIST_ALL_PASSIVE_DAMAGE = [] {
    using enum SPELL_PASSIVE;
    return std::vector{Tenacity,      Despair,        Resurgence,   HoldPosition, WaitCharge, Kite,
                       PrideResist,   PrideDamageGet, HitedRun,     Agile,        KillRun,    KillReg,
                       AttackReg,     Ballistics,     AtkRedDmg,    AtkRedMove,   Cluster,    AtkRedReg,
                       AtkRedHealGet, AtkRedResist,   AtkRedDef,    AtkRedAtk,    AtkBleed,   LowHealthDmg,
                       LowHealthCrit, AttackHero,     AttackAncient};
}();
