/*
 * Lists what the current player can do at this moment, as orders that pair a kind with a function
 * to carry it out and, for some, a cell. Building a list checks prices, locks and targets; the
 * deed itself waits until a caller runs the function. Once one order has run, the others may rest
 * on gold, cells or units that are gone, so the lists have to be asked for anew. Orders refer to
 * their units and cities by reference, so those must still exist when the function runs.
 */
#include "playtest/Orders.h"

#include "core/ConfigRace.h"
#include "game/ConfigPrice.h"
#include "game/MyGameManager.h"
#include "map/HelperMap.h"
#include "map/MapGame.h"
#include "objects/BaseCity.h"
#include "objects/BasePlayerObject.h"
#include "objects/BaseUnit.h"
#include "objects/HelperBuilding.h"
#include "objects/HelperUnit.h"
#include "objects/ManagerItem.h"
#include "spells/ManagerSpellActive.h"
#include "spells/ManagerSpellMagic.h"
#include "upgrades/ConfigUpgradeUnitHammer.h"
#include "upgrades/ManagerUpgradeGod.h"
#include "upgrades/ManagerUpgradeKnowledge.h"

namespace {

using enum ORDER_KIND;

// Looked up at each call, also inside the orders' functions: an order run after the turn has
// passed on would act for the next player.
int Me() { return CurrentGame().CurrentPlayerIndex(); }
BasePlayerObject& Player() { return CurrentGame().Player.GetPlayerObject(Me()); }
const PlayerObjectDataVariable& Data() { return Player().DataVariable(); }
GameControlAction& Action() { return CurrentGame().Action; }
const ConfigPrice& Prices() { return ConfigPrice::Instance(); }

// Whatever is not an attack, a capture or a way of waiting counts as a skill, so a new spell lands
// there by itself.
ORDER_KIND KindOf(const BaseSpellActive& spell) {
    if (spell.Id() == SPELL_ACTIVE::Attack) return Fight;
    if (spell.Id() == SPELL_ACTIVE::Capture) return Capture;
    return spell.Id() == SPELL_ACTIVE::Stay || spell.Id() == SPELL_ACTIVE::Garrison ? Wait : Skill;
}

void AddSpellOrder(Orders& orders, ORDER_KIND kind, BaseUnit& unit, SPELL_ACTIVE spell, std::optional<RowCol> cell) {
    const auto give = [&unit, spell, cell] { Action().MapObjectUseSpell(unit, {spell}, cell); };
    // A spell without a target is listed at the unit's own cell, but the action still receives the
    // empty cell.
    orders.push_back({kind, give, cell.value_or(unit.GetRowCol())});
}

bool CanRecruit(const std::string& type) {
    if (!HelperUnit::IsUnitPalaceUnlock(type, Me())) return false;
    // Heroes and common units have separate purchase rules, and a hero must also be available.
    if (!HelperUnit::IsHero(type, Me())) return HelperUnit::CanPlayerPurchaseUnit(type, Me());
    return HelperUnit::IsHeroAvailable(type, Me()) && HelperUnit::CanPlayerPurchaseHero(type, Me());
}

void AddSlotOrders(Orders& orders, BaseCity& city, int slot) {
    const auto add = [&](ORDER_KIND kind, const std::string& type, int level, BUILDING_ACTION action) {
        // Only building and upgrading are held against the player's gold here; demolishing passes
        // unchecked.
        if (kind == Build && Prices().GetPriceBuilding(Me(), city, type, level) > Data().Gold) return;
        orders.push_back(
            {kind, [&city, type, slot, action] { Action().UpgradeCityBuilding(city, type, slot, action); }});
    };
    // Slot 0 holds the main building. It is never offered for demolition, and it may be built
    // without regard to the city's limit on buildings.
    const bool isMain = slot == 0;
    if (const std::optional<CityGameBuilding>& building = city.DataVariable().ArrayBuilding[slot]) {
        // The price is asked for the level to be reached, so a building of level 1 is priced at
        // level 2.
        if (HelperBuilding::GetBuildingCanUpgrade(city, slot)) {
            add(Build, building->BuildingType, building->Level + 1, BUILDING_ACTION::Upgrade);
        }
        if (!isMain) add(Demolish, building->BuildingType, 0, BUILDING_ACTION::Remove);
    } else if (isMain || HelperBuilding::GetCurrentBuildingNumber(city) < HelperBuilding::GetCanBuildingNumber(city)) {
        for (const std::string& type : HelperBuilding::GetCanBuildBuilding(city, isMain)) {
            add(Build, type, 0, BUILDING_ACTION::Build);
        }
    }
}

}  // namespace

Orders GetUnitOrders(BaseUnit& unit) {
    Orders orders;
    if (!unit.CanUse()) return orders;

    const ManagerSpellActive& spells = ManagerSpellActive::Instance();
    // Moves are listed from their own spell, which is why the loop below skips Move; otherwise
    // they would appear twice.
    for (RowCol cell : spells.GetSpell(SPELL_ACTIVE::Move).GetSpellTile(unit, true)) {
        AddSpellOrder(orders, Walk, unit, SPELL_ACTIVE::Move, cell);
    }
    for (const GameSpellActive& record : unit.GetSpellActiveList(ACTIVE_SPELL_VIEW::ActionBar)) {
        const BaseSpellActive& spell = spells.GetSpell(record.SpellType);
        // Passes over spells that are cooling down or that the unit cannot use now.
        if (record.CoolDown > 0 || spell.Id() == SPELL_ACTIVE::Move || !spell.GetSpellCanBeUse(unit)) continue;
        if (!spell.GetIsNeedTarget()) {
            AddSpellOrder(orders, KindOf(spell), unit, spell.Id(), std::nullopt);
            continue;
        }
        for (RowCol cell : spell.GetSpellTargetTile(unit, true, false)) {
            AddSpellOrder(orders, KindOf(spell), unit, spell.Id(), cell);
        }
    }
    return orders;
}

Orders GetUnitUpgradeOrders(BaseUnit& unit) {
    const bool isHero = unit.Info().IsHero;
    const Gauge heroes = Player().GetPopulation().Heroes;

    Orders orders{{Dismiss, [&unit] { Action().RemoveUnit(unit); }}};
    // Raising a common unit needs a free place among the heroes, and its type must not be a hero's
    // already.
    if (!isHero && heroes.Current < heroes.Max && !HelperUnit::IsHero(unit.Info().UnitType, Me())) {
        orders.push_back({Promote, [&unit] { Action().UpgradeUnitToHero(unit); }});
    }
    if (isHero) orders.push_back({Promote, [&unit] { Action().ResetUpgradeUnitHero(unit); }});
    // The slot stays empty unless the unit can be upgraded, so the next point is not asked for in
    // vain. This covers heroes and common units alike.
    if (const auto slot = HelperUnit::CanUpgradeUnit(unit) ? HelperUnit::GetNextUpgradePoint(unit) : std::nullopt) {
        orders.push_back({Promote, [&unit, slot] { Action().UpgradeUnitHero(unit, *slot); }});
    }
    if (!isHero) {
        // Common units have their items improved for hammers and leave here; the item slots below
        // belong to heroes.
        if (Player().GetUnitItemArray(unit.Info().UnitType) &&
            ManagerItem::Instance().GetPriceForUpgradeUnitItem(unit) <= Data().Hammer) {
            orders.push_back({Equip, [&unit] { Action().UpgradeUnitItem(unit); }});
        }
        return orders;
    }
    for (int slot = 0; slot < UNIT_ITEM_SLOTS; ++slot) {
        // A filled slot offers just the removal. Another item can go in once the slot is empty and
        // the list has been built again.
        if (unit.ItemArray()[slot]) {
            orders.push_back({Equip, [&unit, slot] { Action().RemoveItemFromUnit(unit, slot); }});
            continue;
        }
        for (const std::string& item : ManagerItem::Instance().GetPlayerItemForPosition(Me(), slot, true, false)) {
            orders.push_back({Equip, [&unit, slot, item] { Action().AddItemToUnit(unit, slot, item); }});
        }
    }
    return orders;
}

// Heroes and the race's units go through the same check, and each type yields one order per cell
// where it may appear. A type without such a cell yields none.
Orders GetRecruitOrders() {
    std::vector<std::string> types = Player().GetMyHeroCreateList();
    for (const std::string& type : ConfigRace::Instance().GetUnitList(Data().Race)) types.push_back(type);

    Orders orders;
    for (const std::string& type : types) {
        if (!CanRecruit(type)) continue;
        for (const ReturnTableCreateTile& place : HelperMap::GetUnitPurchaseTile(type, Me())) {
            orders.push_back({Recruit, [place, type] { Action().CreateUnit(place, type, Data().Color); }, place.Cell});
        }
    }
    return orders;
}

Orders GetBuildingOrders() {
    Orders orders;
    for (BaseCity* castle : CurrentMap().AllCastle()) {
        if (castle->PlayerIndex() != Me()) continue;
        // Every slot is visited, filled or not, since an empty one may offer new buildings.
        for (int slot = 0; slot < MAX_BUILDING; ++slot) AddSlotOrders(orders, *castle, slot);
    }
    return orders;
}

Orders GetResearchOrders() {
    const ManagerUpgradeKnowledge& research = ManagerUpgradeKnowledge::Instance();
    Orders orders;
    for (const std::string& knowledge : research.GetAllCanUpgradeKnowledge(Me())) {
        const std::optional<KnowledgeCell> cell = research.GetUpgradePosition(Me(), knowledge);
        // Knowledge without a position, or dearer than what the player holds, is left out.
        if (!cell || Prices().GetPriceUpgradeKnowledge(Me(), knowledge) > Data().Knowledge) continue;
        orders.push_back(
            {Research, [cell, knowledge] { Action().UpgradeKnowledge(Me(), cell->Row, cell->Column, knowledge); }});
    }
    return orders;
}

Orders GetForgeOrders() {
    const ConfigUpgradeUnitHammer& trees = ConfigUpgradeUnitHammer::Instance();
    Orders orders;
    for (const std::string& type : Data().UpgradeHammer.Keys()) {
        if (!trees.CheckUpgradeForUnit(type)) continue;
        for (int tier = 0; tier < ConfigUpgradeUnitHammer::UNIT_MAX_LEVEL; ++tier) {
            // Finds the lowest tier that the type still lacks. With tiers 0 and 1 taken, tier 2 is
            // looked at: each of its choices becomes an order if the hammers suffice. Either way
            // the search ends there, so no tier can be skipped.
            if (Player().CheckUpgradeHammer(type, tier)) continue;
            if (Prices().GetPriceUpgradeHammer(Me(), type, tier) > Data().Hammer) break;
            for (int choice = 0; choice < std::ssize(trees.GetUpgradeForUnit(type)[tier]); ++choice) {
                orders.push_back({Forge, [=] { Action().UpgradeUnitHammer(Me(), type, tier, choice); }});
            }
            break;
        }
    }
    return orders;
}

Orders GetMagicOrders() {
    const ManagerSpellMagic& magics = ManagerSpellMagic::Instance();
    std::vector<SPELL_MAGIC> known = Player().GetMyMagicList();
    // The unlock check applies to the player's own magic alone. The gods' gifts are added
    // afterwards and so are not filtered by it, though both must pass CanPlayerUseSpell below.
    std::erase_if(known, [&](SPELL_MAGIC magic) { return !magics.IsSpellUnlock(magic, Me()); });
    for (SPELL_MAGIC gift : ManagerUpgradeGod::Instance().GetPlayerMagicList(Me())) known.push_back(gift);

    Orders orders;
    for (SPELL_MAGIC magic : known) {
        if (!magics.CanPlayerUseSpell(magic, Me())) continue;
        const BaseSpellMagic& spell = magics.GetSpell(magic);
        for (RowCol cell : spell.GetSpellTargetTile(Me(), spell.Info().TargetType)) {
            // The target tiles are just candidates; each cell must also suit the spell itself.
            if (spell.IsRightTarget(Me(), cell))
                orders.push_back({Cast, [=] { Action().UseMagic(Me(), magic, cell); }, cell});
        }
    }
    return orders;
}

Orders GetTradeOrders() {
    Orders orders;
    for (int slot = 0; slot < GameControlShop::SLOT_COUNT; ++slot) {
        const std::string& item = CurrentGame().Shop.ShopData().ArrayItem[slot];
        const int price = ConfigItem::Instance().GetItemPrice(item);
        if (item.empty() || price > Data().Gold) continue;
        orders.push_back({Trade, [slot, price] {
                              // The order takes the gold itself, at the price read when the list
                              // was built.
                              Player().AddResource(GAME_RESOURCE::Gold, -price);
                              Action().PurchaseShopItem(slot);
                          }});
    }
    for (const std::string& item : Player().ListItem()) {
        orders.push_back({Trade, [item] { Action().SellItem(Me(), item); }});
        const ItemConfig& row = ConfigItem::Instance().GetItemConfig(item);
        // Selling is offered for any item held, but equipping a whole unit type needs one that
        // units can use at the highest item level.
        if (!ManagerItem::Instance().CheckItemCanBeUseUnit(row, ConfigItem::ITEM_UNIT_MAX_LEVEL)) continue;
        for (const std::string& type : ConfigRace::Instance().GetUnitList(Data().Race)) {
            if (!Player().GetUnitItemArray(type) || HelperUnit::IsHero(type, Me())) continue;
            orders.push_back({Equip, [type, item, position = static_cast<int>(row.Position)] {
                                  // The position is cleared first, so that the new item does not
                                  // meet the old one there.
                                  Action().UpgradeItemToUnitRemove(Me(), type, position);
                                  Action().UpgradeItemToUnitAdd(Me(), type, position, item);
                              }});
        }
    }
    return orders;
}

Orders GetWorshipOrders() {
    Orders orders;
    // A chosen god can be given back only while its turn count is 0.
    if (Data().UpgradeGod->God && Data().UpgradeGod->Turn == 0) {
        orders.push_back({Worship, [] { Action().ResetUpgradeGod(Me()); }});
    }
    for (GOD_TYPE god : ManagerUpgradeGod::GetCurrentGods()) {
        for (int slot = 0; slot < UpgradeGodDataVariable::SLOT_COUNT; ++slot) {
            // Whether a slot is free to take is left to the manager, which is asked for each
            // current god and slot.
            if (!ManagerUpgradeGod::Instance().CanTakeSlot(Me(), god, slot)) continue;
            orders.push_back({Worship, [god, slot] { Action().UpgradeGod(Me(), god, slot); }});
        }
    }
    return orders;
}
