#include "ui/play/ManagerAdvisor.h"

#include <algorithm>

#include "ai/ConfigAI.h"
#include "core/ManagerLocalData.h"
#include "game/ConfigPrice.h"
#include "game/MyGameManager.h"
#include "map/MapGame.h"
#include "objects/BaseCity.h"
#include "objects/BasePlayerObject.h"
#include "objects/BaseUnit.h"
#include "objects/ConfigBuilding.h"
#include "objects/ConfigItem.h"
#include "objects/ConfigUnit.h"
#include "objects/HelperBuilding.h"
#include "objects/HelperCity.h"
#include "objects/HelperUnit.h"
#include "objects/Lists.h"
#include "objects/ManagerItem.h"
#include "ui/play/ConfigAdvisor.h"
#include "upgrades/ManagerUpgradeGod.h"
#include "upgrades/ManagerUpgradeKnowledge.h"

namespace {

constexpr int OPEN_LEVEL = -1;
constexpr int NO_ITEM_LEVEL = -1;

const PlayerObjectDataVariable& DataOf(int playerIndex) { return CurrentGame().Player.GetPlayerData(playerIndex); }

bool IsPersonInCharge(int playerIndex) { return playerIndex == CurrentGame().Player.GetHumanPlayerIndex(); }

// A tree that was begun comes before those of the units on the map. Those without a plan are passed over.
std::optional<std::string> GetNextHammerTree(int playerIndex) {
    const auto hasPlan = [](const std::string& unitType) { return ConfigAI::DIC_HAMMER_UNIT_TABLE.contains(unitType); };
    const HammerChoices& trees = DataOf(playerIndex).UpgradeHammer;
    for (const auto& [unitType, choices] : trees) {
        const auto open = std::ranges::count(choices, OPEN_LEVEL);
        if (open > 0 && open < std::ssize(choices) && hasPlan(unitType)) return unitType;
    }
    for (const BaseUnit* unit : CurrentMap().GetPlayerUnitList(playerIndex)) {
        const std::string& unitType = unit->Info().UnitType;
        if (ConfigUnit::Instance().GetUnitConstantData(unitType).IsHero || !hasPlan(unitType)) continue;
        const Array<int>* choices = trees.Find(unitType);
        if (choices && std::ranges::count(*choices, OPEN_LEVEL) > 0) return unitType;
    }
    return {};
}

const HammerPlan& GetFittingPlan(const std::vector<HammerPlan>& plans, const Array<int>& choices) {
    const auto agrees = [](int chosen, int planned) { return chosen == OPEN_LEVEL || chosen == planned; };
    for (const HammerPlan& plan : plans)
        if (std::ranges::equal(choices, plan, agrees)) return plan;
    return plans.front();
}

// Null for a castle without an area.
const ConfigAdvisor::Keys* GetBuildOrder(const BaseCity& city) {
    const auto& orders = ConfigAdvisor::LIST_BUILDING;
    if (city.CheckBuilding("Palace")) return &orders[0];
    const MapGameCastleArea::CitiesByType* area = CurrentMap().CastleArea().GetDicCity(city.GetRowCol());
    if (!area) return nullptr;

    const auto count = [area](const std::string& cityType) { return area->GetOr(cityType).size(); };
    if (count("Town") > 7) return &orders[1];
    if (count("Gold") > 1) return &orders[2];
    if (count("Knowledge") > 1) return &orders[3];
    return count("Hammer") > 1 ? &orders[4] : &orders[5];
}

// The building with the level that it is to reach.
std::optional<CityGameBuilding> GetNextBuilding(const BaseCity& city, const ConfigAdvisor::Keys& order) {
    const auto canBuild = [&city](const std::string& building) {
        const bool isMain =
            ConfigBuilding::Instance().GetBuildingConstantData(building).UseType == BUILDING_USE_TYPE::Main;
        const bool hasPlace = isMain ? !city.DataVariable().ArrayBuilding[0] : HelperCity::CanAddBuilding(city);
        return hasPlace && ListContains(HelperBuilding::GetCanBuildBuilding(city, isMain), building);
    };
    if (const auto next = std::ranges::find_if(order, canBuild); next != order.end()) return CityGameBuilding{*next, 0};
    for (const std::string& building : order) {
        const std::optional<int> slot = city.GetBuildingIndex(building);
        if (slot && HelperBuilding::GetBuildingCanUpgrade(city, *slot))
            return CityGameBuilding{building, city.GetBuildingLevel(building) + 1};
    }
    return {};
}

int GetWornLevel(const BaseUnit& hero, int slot) {
    const std::optional<UnitGameItem>& worn = hero.ItemArray()[slot];
    return worn ? ConfigItem::Instance().GetItemConfig(worn->ItemType).Level : NO_ITEM_LEVEL;
}

}  // namespace

bool ManagerAdvisor::NeedAdvisor() const { return ManagerLocalData::Instance().GetLocalSetting().Advisor; }

std::optional<std::string> ManagerAdvisor::GetNextCanUpgradeKnowledge(int playerIndex) const {
    const PlayerObjectDataVariable& player = DataOf(playerIndex);
    const ConfigAdvisor::Keys* order = ConfigAdvisor::DIC_RACE_KNOWLEDGE.Find(player.Race);
    if (!NeedAdvisor() || !order) return {};

    const std::vector<std::string> open = ManagerUpgradeKnowledge::Instance().GetAllCanUpgradeKnowledge(playerIndex);
    const auto next = std::ranges::find_first_of(*order, open);
    if (next == order->end()) return {};
    if (player.Knowledge < ConfigPrice::Instance().GetPriceUpgradeKnowledge(playerIndex, *next)) return {};
    return *next;
}

std::optional<GodSlot> ManagerAdvisor::GetNextCanUpgradeGod(int playerIndex) const {
    if (!NeedAdvisor()) return {};
    for (const GOD_TYPE god : ManagerUpgradeGod::GetCurrentGods()) {
        for (const int slot : ConfigAdvisor::DIC_GOD[static_cast<std::size_t>(god)])
            if (ManagerUpgradeGod::Instance().CanTakeSlot(playerIndex, god, slot)) return GodSlot{god, slot};
    }
    return {};
}

std::optional<HammerAdvice> ManagerAdvisor::GetNextCanUpgradeHammer(int playerIndex) const {
    if (!NeedAdvisor()) return {};
    const std::optional<std::string> unitType = GetNextHammerTree(playerIndex);
    if (!unitType) return {};

    const std::vector<HammerPlan>& plans = ConfigAI::DIC_HAMMER_UNIT_TABLE.at(*unitType);
    const PlayerObjectDataVariable& player = DataOf(playerIndex);
    const Array<int>& choices = player.UpgradeHammer.at(*unitType);
    const int level = static_cast<int>(std::ranges::find(choices, OPEN_LEVEL) - choices.begin());
    if (player.Hammer < ConfigPrice::Instance().GetPriceUpgradeHammer(playerIndex, *unitType, level)) return {};
    return HammerAdvice{*unitType, {level, GetFittingPlan(plans, choices)[level]}};
}

std::optional<std::string> ManagerAdvisor::GetNextCanUpgradeBuilding(const BaseCity& city) const {
    const int owner = city.PlayerIndex();
    if (!NeedAdvisor() || !IsPersonInCharge(owner) || !HelperCity::CanUpgradeCity(city)) return {};
    const ConfigAdvisor::Keys* order = GetBuildOrder(city);
    const std::optional<CityGameBuilding> next = order ? GetNextBuilding(city, *order) : std::nullopt;
    if (!next) return {};

    const int price = ConfigPrice::Instance().GetPriceBuilding(owner, city, next->BuildingType, next->Level);
    if (DataOf(owner).Gold < price) return {};
    return next->BuildingType;
}

std::optional<int> ManagerAdvisor::GetNextCanUpgradeUnit(const BaseUnit& unit) const {
    if (!NeedAdvisor() || DataOf(unit.PlayerIndex()).IsAI || !HelperUnit::CanUpgradeUnit(unit)) return {};
    return HelperUnit::GetNextUpgradePoint(unit);
}

std::optional<int> ManagerAdvisor::GetNextCanUseItemPos(const BaseUnit& unit) const {
    if (!IsPersonInCharge(unit.PlayerIndex())) return {};
    std::optional<int> weakest;
    for (int slot = 0; slot < UNIT_ITEM_SLOTS; ++slot) {
        const std::optional<UnitGameItem>& worn = unit.ItemArray()[slot];
        if ((worn && worn->IsLock) || !GetNextCanUseItemForPos(unit, slot)) continue;
        if (!weakest || GetWornLevel(unit, slot) < GetWornLevel(unit, *weakest)) weakest = slot;
    }
    return weakest;
}

std::optional<std::string> ManagerAdvisor::GetNextCanUseItemForPos(const BaseUnit& unit, int slot) const {
    if (!NeedAdvisor() || DataOf(unit.PlayerIndex()).IsAI || !unit.Info().IsHero) return {};
    const bool isHealer = unit.CheckSpell(SPELL_ACTIVE::Heal);
    int bestLevel = GetWornLevel(unit, slot);
    std::optional<std::string> best;
    for (std::string& item : ManagerItem::Instance().GetPlayerItemForPosition(unit.PlayerIndex(), slot, true, false)) {
        const ItemConfig& row = ConfigItem::Instance().GetItemConfig(item);
        if (row.Level <= bestLevel || row.IsAttackItem == isHealer) continue;
        bestLevel = row.Level;
        best = std::move(item);
    }
    return best;
}
