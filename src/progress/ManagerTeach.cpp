#include "progress/ManagerTeach.h"

#include <algorithm>

#include "game/GameSetting.h"
#include "game/MyGameManager.h"
#include "game/PlayScreen.h"
#include "map/MapGame.h"
#include "objects/BaseCity.h"
#include "objects/BasePlayerObject.h"
#include "objects/BaseUnit.h"
#include "objects/HelperBuilding.h"
#include "spells/ManagerSpellActive.h"
#include "upgrades/ManagerUpgradeKnowledge.h"

using enum TEACH_ACTION;

const std::vector<std::vector<TEACH_ACTION>> ConfigTeach::STAGE_TABLE{
    {PurchaseHero, GoNextTurn, PurchaseUnit, UnitAttack, UnitUseSpell},
    {CaptureCity, UseMagic, GetItem, EquipItem},
    {UpgradeHero, UpgradeKnowledge, UpgradeHammer, UnitItem, PurchaseBuilding},
    {UpgradePalace, PurchaseHeroSecond, UpgradeKnowledgeSecond, HaveThreeBuilding},
    {CaptureCastle, KillHero, PopulationReachFirst, SelectGodMagic},
    {UpgradePalaceSecond, PurchaseHeroThird, UpgradeHammerMax, UpgradeKnowledgeThird, PopulationReachSecond, WinGame},
};

const TeachConfig& ConfigTeach::GetConfig(TEACH_ACTION action) {
    static const std::vector<TeachConfig> rows{
        {PurchaseHero, {"Teach_PurchaseHero_1", "Teach_PurchaseHero_2"}},
        {GoNextTurn, {"Teach_GoNextTurn_1"}},
        {UnitAttack, {"Teach_UnitAttack_1", "Teach_UnitAttack_2", "Teach_UnitAttack_3", "Teach_UnitAttack_4"}},
        {PurchaseUnit, {"Teach_PurchaseUnit_1", "Teach_PurchaseUnit_2"}},
        {UnitUseSpell, {"Teach_UnitAttack_1", "Teach_UnitAttack_2", "Teach_UnitUseSpell_1", "Teach_UnitAttack_3"}},
        {CaptureCity, {"Teach_CaptureCity_1"}},
        {UseMagic, {"Teach_UseMagic_1", "Teach_UseMagic_2"}},
        {GetItem, {"Teach_GetItem_1"}},
        {EquipItem, {"Teach_EquipItem_1", "Teach_EquipItem_2", "Teach_EquipItem_3"}},
        {UpgradeKnowledge, {"Teach_UpgradeKnowledge_1", "Teach_UpgradeKnowledge_2", "Teach_UpgradeKnowledge_3"}},
        {UpgradeHammer, {"Teach_UpgradeHammer_1", "Teach_UpgradeHammer_2"}},
        {UnitItem, {"Teach_UpgradeHammer_1", "Teach_UnitItem_1", "Teach_EquipItem_3"}},
        {PurchaseBuilding, {"Teach_PurchaseBuilding_1", "Teach_PurchaseBuilding_2", "Teach_PurchaseBuilding_3"}},
        {UpgradeHero, {"Teach_UpgradeHero_1", "Teach_UpgradeHero_2"}},
        {UpgradePalace, {"Teach_UpgradePalace_1", "Teach_UpgradePalace_2"}},
        {PurchaseHeroSecond, {"Teach_PurchaseHero_1"}},
        {UpgradeKnowledgeSecond, {"Teach_UpgradeKnowledge_1"}},
        {PopulationReachFirst, {"Teach_PopulationReachFirst_1"}},
        {HaveThreeBuilding, {"Teach_PurchaseBuilding_2"}},
        {CaptureCastle, {"Teach_CaptureCastle"}},
        {KillHero, {"Teach_KillHero_1"}},
        {UpgradePalaceSecond, {"Teach_UpgradePalace_1"}},
        {PurchaseHeroThird, {"Teach_PurchaseHero_1"}},
        {SelectGodMagic, {"Teach_SelectGodMagic_1", "Teach_SelectGodMagic_2"}},
        {UpgradeHammerMax, {"Teach_UpgradeHammer_1"}},
        {UpgradeKnowledgeThird, {"Teach_UpgradeKnowledge_1"}},
        {PopulationReachSecond, {"Teach_PopulationReachFirst_1"}},
        {WinGame, {"Teach_WinGame_1"}},
    };
    return *std::ranges::find(rows, action, &TeachConfig::Action);
}

namespace {

bool IsPupil(int playerIndex) { return CurrentSetting().NeedTeach && !CurrentGame().Player.IsAIPlayer(playerIndex); }

}  // namespace

std::vector<TEACH_ACTION> ManagerTeach::GetCurrentTeachList() const {
    const auto isReached = [](TEACH_ACTION goal) { return CurrentGame().Teach.GetTeachComplete(goal); };
    for (const std::vector<TEACH_ACTION>& stage : ConfigTeach::STAGE_TABLE) {
        if (!std::ranges::all_of(stage, isReached)) return stage;
    }
    return {};
}

void ManagerTeach::CompleteTeach(int playerIndex, TEACH_ACTION action) {
    if (!IsPupil(playerIndex)) return;
    CurrentGame().Teach.CompleteTeach(action);
    PlayScreen::Current().UpdateQuestPage();
}

void ManagerTeach::CompleteTeachRecruit(const BaseUnit& unit) {
    const int player = unit.PlayerIndex();
    if (!IsPupil(player)) return;

    const PlayerPopulation population = PlayerOf(player).GetPopulation();
    const bool isHero = unit.Info().IsHero;
    CompleteTeach(player, isHero ? PurchaseHero : PurchaseUnit);
    if (isHero && population.Heroes.Current == 2) CompleteTeach(player, PurchaseHeroSecond);
    if (isHero && population.Heroes.Current == 3) CompleteTeach(player, PurchaseHeroThird);
    if (population.Units.Current >= 30) {
        CompleteTeach(player, population.Units.Current >= 60 ? PopulationReachSecond : PopulationReachFirst);
    }
}

void ManagerTeach::CompleteTeachSpellActive(const BaseUnit& unit, const GameSpellActive& spell) {
    const int player = unit.PlayerIndex();
    if (!IsPupil(player)) return;

    if (spell.SpellType == SPELL_ACTIVE::Capture) {
        CompleteTeach(player, CaptureCity);
        const BaseCity* city = CurrentMap().GetCityInRowCol(unit.GetRowCol());
        if (city && city->Info().CityType == "Castle") CompleteTeach(player, CaptureCastle);
    } else if (spell.SpellType == SPELL_ACTIVE::Attack) {
        CompleteTeach(player, UnitAttack);
    } else if (!ManagerSpellActive::Instance().GetInfo(spell.SpellType).IsCommonSpell) {
        CompleteTeach(player, UnitUseSpell);
    }
}

void ManagerTeach::CompleteTeachBuilding(const BaseCity& city, const std::string& buildingType, BUILDING_ACTION action,
                                         int level) {
    const int player = city.PlayerIndex();
    if (action == BUILDING_ACTION::Build) {
        CompleteTeach(player, PurchaseBuilding);
        if (HelperBuilding::GetCurrentBuildingNumber(city) >= 3) CompleteTeach(player, HaveThreeBuilding);
    } else if (action == BUILDING_ACTION::Upgrade && buildingType == "Palace" && level <= 2) {
        CompleteTeach(player, level == 1 ? UpgradePalace : UpgradePalaceSecond);
    }
}

void ManagerTeach::CompleteTeachKnowledge(int playerIndex) {
    const int known = ManagerUpgradeKnowledge::Instance().GetUnlockNumber(playerIndex);
    CompleteTeach(playerIndex, UpgradeKnowledge);
    if (known >= 3) CompleteTeach(playerIndex, UpgradeKnowledgeSecond);
    if (known >= 5) CompleteTeach(playerIndex, UpgradeKnowledgeThird);
}

void ManagerTeach::CompleteTeachHammer(int playerIndex, const std::string& unitType) {
    const auto& choices = CurrentGame().Player.GetPlayerData(playerIndex).UpgradeHammer.at(unitType);
    CompleteTeach(playerIndex, UpgradeHammer);
    if (std::ranges::count_if(choices, [](int choice) { return choice >= 0; }) == 4)
        CompleteTeach(playerIndex, UpgradeHammerMax);
}
