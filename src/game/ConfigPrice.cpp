#include "game/ConfigPrice.h"

#include <algorithm>

#include "ai/BaseAI.h"
#include "engine/base/Numbers.h"
#include "game/GameSetting.h"
#include "game/MyGameManager.h"
#include "map/MapGame.h"
#include "objects/BaseCity.h"
#include "objects/BasePlayerObject.h"
#include "objects/BaseUnit.h"
#include "objects/ConfigBuilding.h"
#include "objects/ConfigUnit.h"
#include "objects/ManagerBuildingData.h"
#include "objects/ManagerItem.h"
#include "objects/ManagerUnitData.h"
#include "spells/ManagerSpellPassive.h"
#include "spells/ManagerSpellPassiveCity.h"
#include "spells/ManagerSpellPassiveGlobal.h"
#include "upgrades/ConfigUpgradeKnowledge.h"
#include "upgrades/ManagerUpgradeKnowledge.h"

namespace {

// Factors on a computer player's income.
constexpr EnumTable<GAME_DIFFICULTY, Income, 6> DIC_DIFFICULTY{{{
    {0.6f, 0.6f, 0.6f, 1},     // Casual
    {0.85f, 0.85f, 0.85f, 1},  // Easy
    {1.2f, 1, 1, 1},           // Normal
    {2, 1.5f, 1.5f, 1},        // Hard
    {3, 2, 3, 1.2f},           // Hell
    {8, 4, 6, 1.5f},           // Heaven
}}};

// From which turn on a computer player gets the palace levels 1 to 3 for nothing.
constexpr EnumTable<GAME_DIFFICULTY, std::array<int, 3>, 6> DIC_DIFFICULTY_TURN_PALACE{
    {{{50, 80, 110}, {40, 70, 100}, {30, 60, 90}, {20, 40, 70}, {0, 0, 0}, {0, 0, 0}}}};

constexpr float PRICE_INCREASE_FACTOR_AI = 0.5f;
constexpr float PRICE_INCREASE_FACTOR_NUMBER = 0.1f;
constexpr float PRICE_INCREASE_FACTOR_HERO = 0.1f;

constexpr int PRICE_BASE_UPGRADE_KNOWLEDGE = 200;
constexpr std::array RATE_UPGRADE_KNOWLEDGE_LEVEL{1, 2, 3};

constexpr int PRICE_BASE_UPGRADE_HAMMER = 50;
constexpr std::array RATE_UPGRADE_HAMMER_LEVEL{4, 2, 3, 4};  // the first tier is dear on purpose

constexpr int MAINTENANCE_UNIT = 1;
constexpr float MAINTENANCE_AI_RATE = 0.5f;

bool IsComputer(int playerIndex) { return CurrentGame().Player.IsAIPlayer(playerIndex); }

GAME_DIFFICULTY DifficultyOf(int computer) { return CurrentGame().AI.GetAI(computer).Difficulty; }

float FactorOf(int percent) { return (percent + 100) / 100.0f; }

bool IsPalaceFree(int playerIndex, int level) {
    if (!IsComputer(playerIndex)) return false;
    const int turn = DIC_DIFFICULTY_TURN_PALACE[DifficultyOf(playerIndex)][std::max(0, level - 1)];
    return CurrentGame().Turn() >= TruncateToInt(CurrentSetting().AdvanceSet.RateMapBase * turn);
}

int SumBuildingMaintenance(int playerIndex) {
    int sum = 0;
    for (const BaseCity* city : CurrentMap().AllCity()) {
        if (city->PlayerIndex() != playerIndex || city->Info().CityType != "Castle") continue;
        for (const std::optional<CityGameBuilding>& building : city->DataVariable().ArrayBuilding) {
            if (building && !ConfigBuilding::Instance().GetBuildingConstantData(building->BuildingType).NoMaintenance) {
                sum += ConfigPrice::MAINTENANCE_BUILDING[building->Level];
            }
        }
    }
    return sum;
}

// Each resource is converted from what came in, never from what another has turned into.
Income Transfer(const BasePlayerObject& player, const Income& income) {
    constexpr std::array RATES{GAME_ATTRIBUTE::GlobalRateResourceTransferGold,
                               GAME_ATTRIBUTE::GlobalRateResourceTransferKnowledge,
                               GAME_ATTRIBUTE::GlobalRateResourceTransferHammer};
    const std::array before{income.Gold, income.Knowledge, income.Hammer};
    std::array<float, 3> after{};
    for (size_t from = 0; from < before.size(); ++from) {
        const auto resource = static_cast<GAME_RESOURCE>(from);
        const auto to =
            static_cast<size_t>(player.DataVariable().DicResourceTransfer.GetOr(resource).value_or(resource));
        if (to == from || to >= after.size()) {
            after[from] += before[from];
        } else {
            after[to] += before[from] * player.GetAttribute(RATES[from]) / 100;
        }
    }
    return {after[0], after[1], after[2], income.Mana};
}

// The dwarves' mines and forges are units, and every dwarf building lives on mana.
void AddDwarfBuildings(const BasePlayerObject& player, Income& income) {
    const std::vector<BaseUnit*> units = CurrentMap().GetPlayerUnitList(player.PlayerIndex());
    const auto total = [&units](SPELL_PASSIVE passive, int relief = 0) {
        const auto holders =
            std::ranges::count_if(units, [passive](const BaseUnit* unit) { return unit->CheckSpell(passive); });
        const ManagerSpellPassive& passives = ManagerSpellPassive::Instance();
        if (holders == 0 || !passives.Has(passive)) return 0;
        return static_cast<int>(holders) * (passives.GetSpell(passive).GetNumber(0, 0) - relief);
    };
    const bool isThrifty =
        ManagerUpgradeKnowledge::Instance().CheckUpgradeUnlock(player.PlayerIndex(), "DwarfBuildingMaintain");

    income.Gold += total(SPELL_PASSIVE::DwarfGold) * (player.CheckMagicUpgrade(SPELL_MAGIC::DwarfGold) ? 2 : 1);
    income.Hammer += total(SPELL_PASSIVE::DwarfHammer) * (player.CheckMagicUpgrade(SPELL_MAGIC::DwarfHammer) ? 2 : 1);
    income.Mana -= total(SPELL_PASSIVE::DwarfBuilding, isThrifty ? 1 : 0);
}

}  // namespace

float ConfigPrice::GetPopIncraseRate(int playerIndex) const {
    const int used = PlayerOf(playerIndex).GetPopulation().Units.Current;
    const int steps = std::max(0, used - 1) / PRICE_INCREASE_FACTOR_NUM;
    return 1 + PRICE_INCREASE_FACTOR_POP * steps * (IsComputer(playerIndex) ? PRICE_INCREASE_FACTOR_AI : 1);
}

Price ConfigPrice::GetPriceUnit(int playerIndex, const std::string& unitType) const {
    const int base = ManagerUnitData::Instance().GetAttribute(GAME_ATTRIBUTE::Price, unitType, playerIndex);
    const bool isRanged = ConfigUnit::Instance().GetUnitConstantData(unitType).AttackType == UNIT_ATTACK_TYPE::Range;
    const int rate = PlayerOf(playerIndex)
                         .GetAttribute(isRanged ? GAME_ATTRIBUTE::GlobalRateDownPriceUnitRange
                                                : GAME_ATTRIBUTE::GlobalRateDownPriceUnitMelee);
    const int items = ManagerItem::Instance().GetItemAddPriceForUnit(playerIndex, unitType);

    const ManagerSpellPassiveGlobal& passives = ManagerSpellPassiveGlobal::Instance();
    return {RoundToInt(FactorOf(rate) * base * passives.OnTriggerPriceFixUnit(playerIndex, unitType)),
            RoundToInt(passives.OnTriggerPriceFixUnitHammer(playerIndex, unitType) * items)};
}

Price ConfigPrice::GetPriceHero(int playerIndex, const std::string& unitType) const {
    const int base = ManagerUnitData::Instance().GetAttribute(GAME_ATTRIBUTE::Price, unitType, playerIndex);
    const GameHeroData* hero = PlayerOf(playerIndex).GetHeroData(unitType);
    return {RoundToInt(base * (1 + PRICE_INCREASE_FACTOR_HERO * (hero ? hero->Level : 0))), 0};
}

int ConfigPrice::GetPriceBuilding(int playerIndex, const BaseCity& city, const std::string& buildingType,
                                  int level) const {
    if (buildingType == "Palace" && IsPalaceFree(playerIndex, level)) return 0;

    const int base =
        ManagerBuildingData::Instance().GetAttribute(GAME_ATTRIBUTE::Price, buildingType, playerIndex, level);
    const BUILDING_USE_TYPE use = ConfigBuilding::Instance().GetBuildingConstantData(buildingType).UseType;
    int rate = 0;
    if (use == BUILDING_USE_TYPE::Production) {
        rate = PlayerOf(playerIndex).GetAttribute(GAME_ATTRIBUTE::GlobalRateDownPriceBuildingProduction);
    } else if (use == BUILDING_USE_TYPE::Military) {
        rate = PlayerOf(playerIndex).GetAttribute(GAME_ATTRIBUTE::GlobalRateDownPriceBuildingMilitary);
    }
    const float passives = ManagerSpellPassiveCity::Instance().OnTriggerPriceFixBuilding(city, buildingType, level);
    return std::max(0, RoundToInt(FactorOf(rate) * base * passives));
}

int ConfigPrice::GetPriceUpgradeKnowledge(int playerIndex, const std::string& knowledge) const {
    const UpgradeKnowledgeNode& node = ConfigUpgradeKnowledge::Instance().GetUpgrade(knowledge);
    const auto& row = PlayerOf(playerIndex).DataVariable().UpgradeKnowledge[static_cast<size_t>(node.Type)];
    const auto filled = std::count_if(row.begin() + ConfigUpgradeKnowledge::START_INDEX[node.Level],
                                      row.begin() + ConfigUpgradeKnowledge::START_INDEX[node.Level + 1],
                                      [](const std::string& cell) { return !cell.empty(); });
    const float price = (filled * PRICE_INCREASE_FACTOR_NUMBER + 1) *
                        (node.PriceRate * PRICE_BASE_UPGRADE_KNOWLEDGE * RATE_UPGRADE_KNOWLEDGE_LEVEL[node.Level]);
    return RoundToInt(CurrentSetting().AdvanceSet.RateKnowledge * GetPopIncraseRate(playerIndex) * price);
}

// The only price that is cut off instead of rounded: in another order, its factors may give one hammer less.
int ConfigPrice::GetPriceUpgradeHammer(int playerIndex, const std::string& unitType, int tier) const {
    const UnitDataConstant& row = ConfigUnit::Instance().GetUnitConstantData(unitType);
    const float rank = RATE_UPGRADE_HAMMER_UNIT[row.UnlockLevel] * (row.IsAncient ? RATE_UPGRADE_HAMMER_ANCIENT : 1);
    const float price = rank * (RATE_UPGRADE_HAMMER_LEVEL[tier] * PRICE_BASE_UPGRADE_HAMMER);
    return TruncateToInt(GetPopIncraseRate(playerIndex) * (CurrentSetting().AdvanceSet.RateHammer * price));
}

Income ConfigPrice::GetIncomeCastle(const BaseCity& castle) const {
    if (castle.IsInAlert()) return {};

    using enum GAME_ATTRIBUTE;
    const BasePlayerObject& owner = PlayerOf(castle.PlayerIndex());
    const auto yield = [&](GAME_ATTRIBUTE amount, GAME_ATTRIBUTE cityRate, GAME_ATTRIBUTE ownerRate) {
        return (1 + castle.GetAttribute(cityRate) / 100.0f) * castle.GetAttribute(amount) *
               (1 + owner.GetAttribute(ownerRate) / 100.0f);
    };
    return {yield(Gold, RateGold, GlobalRateGold), yield(Knowledge, RateKnowledge, GlobalRateKnowledge),
            yield(Hammer, RateHammer, GlobalRateHammer), static_cast<float>(castle.GetAttribute(ManaReg))};
}

Income ConfigPrice::GetIncomeCastles(int playerIndex) const {
    Income sum;
    for (const BaseCity* castle : CurrentMap().AllCastle()) {
        if (castle->PlayerIndex() != playerIndex) continue;
        const Income income = GetIncomeCastle(*castle);
        sum = {sum.Gold + income.Gold, sum.Knowledge + income.Knowledge, sum.Hammer + income.Hammer,
               sum.Mana + income.Mana};
    }
    return sum;
}

int ConfigPrice::GetFreshIncomeGold(int playerIndex) const { return RoundToInt(GetIncomeCastles(playerIndex).Gold); }

Maintenance ConfigPrice::GetMaintenance(int playerIndex) const {
    const BasePlayerObject& player = PlayerOf(playerIndex);
    const float surcharge = GetPopIncraseRate(playerIndex);
    const auto cost = [&](int base, GAME_ATTRIBUTE rate) {
        const float own = static_cast<float>(base) * (player.GetAttribute(rate) + 100) / 100;
        const float all = own * (player.GetAttribute(GAME_ATTRIBUTE::GlobalRateMaintenance) + 100) / 100;
        return RoundToInt(surcharge * (all * (IsComputer(playerIndex) ? MAINTENANCE_AI_RATE : 1)));
    };

    const int over = std::max(0, player.GetPopulation().Units.Current - PRICE_INCREASE_FACTOR_NUM);
    const int units = cost(MAINTENANCE_UNIT * over, GAME_ATTRIBUTE::GlobalRateUnitMaintenance);
    const int buildings = cost(SumBuildingMaintenance(playerIndex), GAME_ATTRIBUTE::GlobalRateBuildingMaintenance);
    return {units + buildings, units, buildings};
}

Income ConfigPrice::GetIncomeTurn(int playerIndex) const {
    const BasePlayerObject& player = PlayerOf(playerIndex);
    Income income = GetIncomeCastles(playerIndex);
    income.Mana += player.GetAttribute(GAME_ATTRIBUTE::ManaReg);
    if (IsComputer(playerIndex)) {
        const Income& factor = DIC_DIFFICULTY[DifficultyOf(playerIndex)];
        income = {income.Gold * factor.Gold, income.Knowledge * factor.Knowledge, income.Hammer * factor.Hammer,
                  income.Mana * factor.Mana};
    }
    income.Gold = std::max(0.0f, income.Gold - GetMaintenance(playerIndex).Total);
    income = Transfer(player, income);
    for (float* amount : {&income.Gold, &income.Knowledge, &income.Hammer, &income.Mana}) *amount = RoundToInt(*amount);
    AddDwarfBuildings(player, income);
    return income;
}
