/*
 * Holds the numbers by which a computer player weighs its choices, and draws the plan of a single
 * player. GetRandomAIData picks a style that the race allows and a hammer path for its unit types.
 * GetAIConfigGame turns a style and a race into weights for buildings and knowledge, along with
 * the steps that limit the population. A style names groups and a group names keys, so a favoured
 * weight takes two lookups. The magic weights and the building lists are read directly by BaseAI.
 */
#include "ai/ConfigAI.h"

#include "core/NormalFunction.h"
#include "game/ConfigDamage.h"
#include "game/GameSetting.h"
#include "game/MyGameManager.h"
#include "mapcreator/ConfigMapCreator.h"
#include "objects/ConfigBuilding.h"
#include "objects/Lists.h"
#include "upgrades/ConfigUpgradeKnowledge.h"
#include "upgrades/ManagerUpgradeUnitHammer.h"

namespace {

// Each group needs a row in its table below, because the weights are looked up there with at.
enum class AI_BUILDING_TYPE { Normal, Gold, Knowledge, Hammer, Magic, Military, Defend };
// The Normal group of knowledge is empty, so naming it in a style raises nothing, whereas the
// Normal group of buildings has entries.
enum class AI_KNOWLEDGE_TYPE {
    Normal,
    Develop,
    Gold,
    Knowledge,
    Hammer,
    UnitAtkDef,
    UnitPower,
    UnitPrice,
    UnitSpe,
    Rush
};
using BUILD = AI_BUILDING_TYPE;
using LEARN = AI_KNOWLEDGE_TYPE;

// The style of an AI_TYPE.
struct AIConfigData {
    // Numbers of unlocked knowledge in rising order. BaseAI::GetAIMaxPopulation counts how many
    // are reached, so a number that stands twice lifts the limit by two steps at once.
    std::array<int, 9> ArrayPopKnowledgeControl;
    std::vector<AI_BUILDING_TYPE> ListBuildingType;
    std::vector<AI_KNOWLEDGE_TYPE> ListKnowledgeType;
};

constexpr float BUFF_ATTRIBUTE_BASE = 0.02f;

constexpr int RATE_MAGIC_GOD = 500;
constexpr int RATE_MAGIC_DAMAGE = 100;
constexpr int RATE_MAGIC_HEAL = 75;
constexpr int RATE_MAGIC_ELEMENT = 50;
constexpr int RATE_MAGIC_SUPPORT = 30;

constexpr int BUILDING_RATE_DEFAULT = 100;
// A factor, not an amount: a favoured building weighs 500 against 100 for the others.
constexpr int BUILDING_RATE_TYPE = 5;

// By the level of a knowledge: its weight, and the factor on that if the style favours it.
constexpr std::array KNOWLEDGE_TYPE_LEVEL{100, 120, 150};
// The factor falls as the weight rises, which keeps favoured knowledge close together: 100 * 10 =
// 1000, 120 * 9 = 1080, 150 * 8 = 1200. Both arrays are indexed by level and have entries for
// levels 0 to 2 only.
constexpr std::array KNOWLEDGE_LEVEL_FACTOR{10, 9, 8};
// These weigh zero whatever the style, as GetKnowledgeRate checks this list before anything else.
constexpr std::array KNOWLEDGE_IGNORE_LIST{"HeroTime_1", "HeroTime_2", "HeroTime_3"};
// Takes the place of the whole calculation on water maps. It lies between the 150 that plain
// knowledge reaches at most and the 1000 that favoured knowledge starts from.
constexpr int KNOWLEDGE_WALK_ON_WATER = 800;

// Barrack stands in two groups, but a building is raised only once, however many favoured groups
// hold it.
const OrderedMap<BUILD, ConfigAI::Keys> DIC_PURCHASE_RATE_BUILDING{
    {BUILD::Normal, {"TownHall", "Barrack"}},
    {BUILD::Gold, {"Bank", "Market", "Gold"}},
    {BUILD::Knowledge, {"University", "Library", "Knowledge"}},
    {BUILD::Hammer, {"Factory", "WorkShop", "Hammer"}},
    {BUILD::Magic, {"MagicAcademy"}},
    {BUILD::Military, {"Recruit", "Barrack", "TrainingGround"}},
    {BUILD::Defend, {"Fortress", "Wall", "Hospital", "WatchTower"}},
};

// Unlike a building, a key in two favoured groups is multiplied for each. KillGold,
// BuildingMilitaryGold and DeadKnowledge stand in Rush and in one other group, and no style below
// favours both.
const OrderedMap<LEARN, ConfigAI::Keys> DIC_KNOWLEDGE_VALUE_TYPE{
    {LEARN::Normal, {}},
    {LEARN::Gold,
     {"PalaceAddGold", "GlobalRateGold_1", "GlobalRateGold_2", "GlobalRateGold_3", "CityResourceGold",
      "BuildingAddGold", "BuildingMilitaryGold", "KillGold", "CaptureAddGold", "PalaceDwarfAddAll", "GoldHammerAdd"}},
    {LEARN::Hammer,
     {"PalaceAddHammer", "GlobalRateHammer_1", "GlobalRateHammer_2", "GlobalRateHammer_3", "BuildingAddHammer",
      "CityAddHammer", "FreeBuildingHammer"}},
    {LEARN::Knowledge,
     {"BuildingAddKnowledge", "PalaceAddKnowledge", "GlobalRateKnowledge_1", "GlobalRateKnowledge_2",
      "GlobalRateKnowledge_3", "DeadKnowledge"}},
    {LEARN::UnitAtkDef, {"UnitAttackDefend_1", "UnitAttackDefend_2", "UnitAttackDefend_3"}},
    {LEARN::UnitPower,
     {"UnitHealth_1", "UnitHealth_2", "UnitHealth_3", "UnitSkill_1", "UnitSkill_2", "UnitSkill_3", "CityUnitExpInit",
      "UnitExpAttack", "UnitExpTurn", "DwarfMagicSpecial", "DwarfMagicArmor", "DwarfMagicWeapon"}},
    {LEARN::UnitPrice,
     {"GlobalRatePriceUnitMelee", "GlobalRatePriceUnitRange", "GlobalRateUnitMaintenance", "ProductionLine", "DeadGold",
      "ReducePriceItemMaker"}},
    {LEARN::UnitSpe,
     {"UnitMeleeResistRange", "UnitMeleeMoraleReg", "UnitRangeResistIgnore", "UnitMorale", "AttackReduceMorale",
      "UnitGhostMove", "UnitDeadResistMelee", "UnitSkeletonPopulation", "UnitSkeletonResistMagic", "UndeadPlagueUp",
      "UndeadRage", "RepairHeal", "RepairBuff", "FireSilence", "UnitResistIgnore", "SteamPushDamage",
      "SteamRangeCounter"}},
    {LEARN::Rush, {"CityPopulation", "KillGold", "DeadKnowledge", "BuildingMilitaryGold", "FreeRecruit"}},
    {LEARN::Develop,
     {"DiscountEarlyBuilding", "PriceReduceTownHall", "CityExpTurn", "FreeFirstBuilding",
      "GlobalRatePriceBuildingProduction", "CityNoAttackProduceUp", "CityBuildingNumber", "PalaceAddAll", "TownAddExp",
      "TownReduceBuildingPrice", "TownAddAll", "DwarfBuildingMaintain"}},
};

// Every other race is always `Normal`.
const OrderedMap<std::string, std::vector<AI_TYPE>> DIC_RACE_AI_TYPE{
    {"Human", {AI_TYPE::Normal, AI_TYPE::UnitRush, AI_TYPE::UnitPower, AI_TYPE::EcoKnowledge, AI_TYPE::EcoGold}},
    {"Undead", {AI_TYPE::UnitPower, AI_TYPE::UnitRush}},
    {"Steam", {AI_TYPE::Normal, AI_TYPE::UnitRush, AI_TYPE::UnitPower, AI_TYPE::EcoGold}},
    {"Wild", {AI_TYPE::Normal, AI_TYPE::UnitRush, AI_TYPE::UnitPower, AI_TYPE::EcoGold, AI_TYPE::EcoKnowledge}},
    {"Dwarf", {AI_TYPE::Normal, AI_TYPE::UnitPower, AI_TYPE::EcoGold}},
};

// Steps of zero are reached from the start, so UnitRush has all nine behind it and a limit of ten
// times the factor. EcoKnowledge grows later: with 12 unlocked it has reached 3 steps, where
// Normal has reached 5.
const OrderedMap<AI_TYPE, AIConfigData> DIC_AI_CONFIG{
    {AI_TYPE::Normal, {{1, 3, 5, 8, 12, 14, 16, 18, 18}, {BUILD::Normal}, {LEARN::Normal, LEARN::Gold}}},
    {AI_TYPE::UnitPower,
     {{1, 3, 5, 8, 12, 14, 16, 18, 18},
      {BUILD::Normal, BUILD::Gold, BUILD::Military},
      {LEARN::Normal, LEARN::Gold, LEARN::UnitPower, LEARN::Develop, LEARN::UnitPrice, LEARN::UnitAtkDef,
       LEARN::UnitSpe}}},
    {AI_TYPE::UnitRush,
     {{0, 0, 0, 0, 0, 0, 0, 0, 0},
      {BUILD::Normal, BUILD::Gold, BUILD::Military},
      {LEARN::Normal, LEARN::Rush, LEARN::UnitPrice, LEARN::UnitAtkDef, LEARN::UnitSpe}}},
    {AI_TYPE::EcoKnowledge,
     {{2, 6, 12, 15, 18, 21, 21, 21, 21},
      {BUILD::Normal, BUILD::Knowledge},
      {LEARN::Normal, LEARN::Gold, LEARN::Knowledge, LEARN::Develop}}},
    {AI_TYPE::EcoHammer,
     {{1, 3, 5, 8, 12, 14, 16, 18, 18},
      {BUILD::Normal, BUILD::Hammer},
      {LEARN::Normal, LEARN::Gold, LEARN::Hammer, LEARN::Develop}}},
    {AI_TYPE::EcoGold,
     {{1, 3, 5, 8, 12, 14, 16, 18, 18}, {BUILD::Normal, BUILD::Gold}, {LEARN::Normal, LEARN::Gold, LEARN::Develop}}},
};

ConfigAI::Weights GetDicBuilding(const std::vector<AI_BUILDING_TYPE>& favoured) {
    ConfigAI::Weights weights;
    // Walks the full list of buildings, so that those outside the favoured groups get a weight
    // too.
    for (const std::string& building : ConfigBuilding::Instance().GetDicBuilding().Keys()) {
        const bool isFavoured = std::ranges::any_of(
            favoured, [&](BUILD type) { return ListContains(DIC_PURCHASE_RATE_BUILDING.at(type), building); });
        weights[building] = BUILDING_RATE_DEFAULT * (isFavoured ? BUILDING_RATE_TYPE : 1);
    }
    return weights;
}

int GetKnowledgeRate(const std::string& knowledge, const std::vector<AI_KNOWLEDGE_TYPE>& favoured) {
    if (ListContains(KNOWLEDGE_IGNORE_LIST, knowledge)) return 0;
    if (knowledge == "WalkOnWater") {
        // Depends on the map and not on the style, so the map type must be set before the weights
        // are built.
        return ConfigMapCreator::Instance().IsWaterMap(CurrentSetting().MapType) ? KNOWLEDGE_WALK_ON_WATER : 0;
    }
    const int level = ConfigUpgradeKnowledge::Instance().GetUpgrade(knowledge).Level;
    int weight = KNOWLEDGE_TYPE_LEVEL[level];
    for (const LEARN type : favoured) {
        // Goes on after a match: at level 0, two favoured groups with the same key would make 100
        // * 10 * 10 = 10000.
        if (ListContains(DIC_KNOWLEDGE_VALUE_TYPE.at(type), knowledge)) weight *= KNOWLEDGE_LEVEL_FACTOR[level];
    }
    return weight;
}

ConfigAI::Weights GetDicKnowledge(const std::vector<AI_KNOWLEDGE_TYPE>& favoured, const std::string& race) {
    ConfigAI::Weights weights;
    for (const std::string& knowledge : ConfigUpgradeKnowledge::Instance().GetUpgradeListForRace(race)) {
        weights[knowledge] = GetKnowledgeRate(knowledge, favoured);
    }
    return weights;
}

OrderedMap<std::string, int> GetRandomDicHammerSelect(const std::string& race) {
    OrderedMap<std::string, int> paths;
    if (race == "Nature") return paths;
    for (const std::string& unitType : ManagerUpgradeUnitHammer::Instance().GetHammerUnitList(race)) {
        const std::vector<HammerPlan>* plans = ConfigAI::DIC_HAMMER_UNIT_TABLE.Find(unitType);
        // An index into the plans of this unit type. A type without plans gets no entry, which
        // BaseAI::GetHammerChoice reads as -1, so the player does not spend hammers on it.
        if (plans) paths[unitType] = NormalFunction::GetRandom(0, static_cast<int>(plans->size()));
    }
    return paths;
}

}  // namespace

const OrderedMap<ELEMENT_TYPE, int> ConfigAI::DIC_VALUE_CHEST{
    {ELEMENT_TYPE::Chest_Lock, 0}, {ELEMENT_TYPE::Chest_1, 20},  {ELEMENT_TYPE::Chest_2, 50},
    {ELEMENT_TYPE::Chest_3, 100},  {ELEMENT_TYPE::Chest_4, 150}, {ELEMENT_TYPE::Chest_5, 1000},
};

// The keys are plain strings, so a misspelt city type would compile and match nothing.
const ConfigAI::Weights ConfigAI::DIC_CITY_VALUE{
    {"Castle", 200},        {"Town", 30},          {"Gold", 40},         {"Knowledge", 40},     {"Hammer", 40},
    {"MercenaryCamp", 100}, {"DwarfCave", 100},    {"ElementCave", 100}, {"DragonNest", 200},   {"OceanCastle", 200},
    {"OceanTown", 30},      {"OceanStatue", 100},  {"OceanTemple", 100}, {"Altar", 150},        {"BigAltar", 150},
    {"MagicSpring", 150},   {"MagicCrystal", 150}, {"BigGold", 150},     {"BigKnowledge", 150}, {"BigHammer", 150},
    {"GeneralStatue", 150}, {"HeroStatue", 150},   {"SwordStatue", 150}, {"ShieldStatue", 150}, {"LavaStatue", 150},
};

// Weights for the draw in BaseAI::MagicStage, among those magics that can be used at the moment.
// With LightHit, Oil and WolfRoar at hand, LightHit comes in 500 of 630 draws.
const OrderedMap<SPELL_MAGIC, int> ConfigAI::RATE_MAGIC{
    {SPELL_MAGIC::LightHit, RATE_MAGIC_GOD},
    {SPELL_MAGIC::Judgement, RATE_MAGIC_GOD},
    {SPELL_MAGIC::LightBomb, RATE_MAGIC_GOD},
    {SPELL_MAGIC::Disperse, RATE_MAGIC_GOD},
    {SPELL_MAGIC::Purify, RATE_MAGIC_GOD},
    {SPELL_MAGIC::HolyFountain, RATE_MAGIC_GOD},
    {SPELL_MAGIC::Corrupt, RATE_MAGIC_GOD},
    {SPELL_MAGIC::Devour, RATE_MAGIC_GOD},
    {SPELL_MAGIC::HeartAttack, RATE_MAGIC_GOD},
    {SPELL_MAGIC::DevilCurse, RATE_MAGIC_GOD},
    {SPELL_MAGIC::FinalCrazy, RATE_MAGIC_GOD},
    {SPELL_MAGIC::BlackWater, RATE_MAGIC_GOD},
    {SPELL_MAGIC::RepairCity, 200},
    {SPELL_MAGIC::HolyLight, RATE_MAGIC_DAMAGE},
    {SPELL_MAGIC::Blizzard, RATE_MAGIC_DAMAGE},
    {SPELL_MAGIC::SwordFall, RATE_MAGIC_DAMAGE},
    {SPELL_MAGIC::UndeadCurse, RATE_MAGIC_DAMAGE},
    {SPELL_MAGIC::Frighten, RATE_MAGIC_DAMAGE},
    {SPELL_MAGIC::CorpseBomb, RATE_MAGIC_DAMAGE},
    {SPELL_MAGIC::CityCurse, RATE_MAGIC_DAMAGE},
    {SPELL_MAGIC::DeathPool, RATE_MAGIC_DAMAGE},
    {SPELL_MAGIC::BigRise, RATE_MAGIC_DAMAGE},
    {SPELL_MAGIC::BurningShell, RATE_MAGIC_DAMAGE},
    {SPELL_MAGIC::Bombardment, RATE_MAGIC_DAMAGE},
    {SPELL_MAGIC::Oil, RATE_MAGIC_DAMAGE},
    {SPELL_MAGIC::NuclearBomb, RATE_MAGIC_DAMAGE},
    {SPELL_MAGIC::BearRoar, RATE_MAGIC_DAMAGE},
    {SPELL_MAGIC::ClawHit, RATE_MAGIC_DAMAGE},
    {SPELL_MAGIC::BigBite, RATE_MAGIC_DAMAGE},
    {SPELL_MAGIC::Inspire, RATE_MAGIC_HEAL},
    {SPELL_MAGIC::HolyHeal, RATE_MAGIC_HEAL},
    {SPELL_MAGIC::Tornado, RATE_MAGIC_ELEMENT},
    {SPELL_MAGIC::PoisonFog, RATE_MAGIC_ELEMENT},
    {SPELL_MAGIC::RiseUndead, RATE_MAGIC_ELEMENT},
    {SPELL_MAGIC::Flare, RATE_MAGIC_ELEMENT},
    {SPELL_MAGIC::Scarecrow, RATE_MAGIC_ELEMENT},
    {SPELL_MAGIC::Smoke, RATE_MAGIC_ELEMENT},
    {SPELL_MAGIC::Radar, RATE_MAGIC_ELEMENT},
    {SPELL_MAGIC::HealTotem, RATE_MAGIC_ELEMENT},
    {SPELL_MAGIC::AncientTotem, RATE_MAGIC_ELEMENT},
    {SPELL_MAGIC::GivePower, RATE_MAGIC_SUPPORT},
    {SPELL_MAGIC::GodBless, RATE_MAGIC_SUPPORT},
    {SPELL_MAGIC::BigTomb, RATE_MAGIC_SUPPORT},
    {SPELL_MAGIC::Overload, RATE_MAGIC_SUPPORT},
    {SPELL_MAGIC::GiveAmbush, RATE_MAGIC_SUPPORT},
    {SPELL_MAGIC::PantherRoar, RATE_MAGIC_SUPPORT},
    {SPELL_MAGIC::WolfRoar, RATE_MAGIC_SUPPORT},
    {SPELL_MAGIC::Bloodthirsty, RATE_MAGIC_SUPPORT},
};

// The order counts, as BaseAI::ChooseOrdinaryBuilding takes the first one that is missing. Under
// BigCity with a TownHall and a Library, Market comes next and then WorkShop.
const OrderedMap<std::string, ConfigAI::Keys> ConfigAI::DIC_MAIN_BUILDING_BUILD_LIST{
    {"Palace", {"TownHall", "Barrack"}},
    {"Bank", {"TownHall", "Market", "Gold"}},
    {"University", {"TownHall", "Library", "Knowledge"}},
    {"Factory", {"TownHall", "WorkShop", "Hammer"}},
    {"Fortress", {"Wall", "Hospital", "WatchTower"}},
    {"Recruit", {"Barrack", "TrainingGround"}},
    {"MagicTower", {"TownHall", "MagicAcademy"}},
    {"BigCity", {"TownHall", "Market", "Library", "WorkShop"}},
};

float ConfigAI::GetBuffAttributeRate(GAME_ATTRIBUTE attribute) {
    // Worked out once, at compile time, by a lambda that is called on the spot. A call to the
    // method only reads one entry.
    static constexpr AttributeArray<float> RATES = [] {
        AttributeArray<float> rates;
        // A change by one whole number of the attribute is worth 0.02: with a number of 2 each
        // point counts 0.01, with 0.5 it counts 0.04. A number of zero would not compile, since a
        // constant expression may not divide by it.
        for (const auto& [key, number] : ConfigDamage::DIC_ATTRIBUTE_NUMBER) rates[key] = BUFF_ATTRIBUTE_BASE / number;
        // Comes after the loop, which would otherwise write over the sign. A rise in this
        // attribute counts as a loss.
        rates[GAME_ATTRIBUTE::RateDamageGet] *= -1;
        return rates;
    }();
    return RATES[attribute];
}

AIConfigGame ConfigAI::GetAIConfigGame(AI_TYPE type, const std::string& race) {
    // A type without a name falls back to Normal before the lookup, as at needs a row that exists.
    const AIConfigData& style = DIC_AI_CONFIG.at(IsNamed(type) ? type : AI_TYPE::Normal);
    return {style.ArrayPopKnowledgeControl, GetDicBuilding(style.ListBuildingType),
            GetDicKnowledge(style.ListKnowledgeType, race)};
}

// The result has to be kept, since a second call may draw another plan. GetAIConfigGame draws
// nothing and can be called again with the stored type and the race.
AIDataVariable ConfigAI::GetRandomAIData(const std::string& race) {
    AIDataVariable plan;
    plan.Type = NormalFunction::GetRandomFromList(DIC_RACE_AI_TYPE.GetOr(race, {AI_TYPE::Normal}));
    plan.DicHammerSelect = GetRandomDicHammerSelect(race);
    return plan;
}
