/*
 * Carries out a player's actions on the game state at once, while what is to be seen goes into the
 * animation queue and is shown later. An action that costs something works out its price from the
 * state before the change. It then changes the player, unit, city or map and calls Conclude, which
 * brings vision and auras into line. The teaching and counting managers are mostly told last, when
 * the new state is in place.
 */
#include "game/GameControlAction.h"

#include <ranges>

#include "ai/ManagerAIGameAction.h"
#include "engine/base/Log.h"
#include "game/ConfigPrice.h"
#include "game/GameManagerAnimation.h"
#include "game/GameSetting.h"
#include "game/MyGameManager.h"
#include "map/HelperMap.h"
#include "map/MapGame.h"
#include "objects/BaseCity.h"
#include "objects/BasePlayerObject.h"
#include "objects/BaseUnit.h"
#include "objects/HelperUnit.h"
#include "objects/Invariants.h"
#include "objects/ManagerItem.h"
#include "progress/ManagerCount.h"
#include "progress/ManagerTeach.h"
#include "spells/ManagerSpellActive.h"
#include "spells/ManagerSpellMagic.h"
#include "spells/ManagerSpellPassiveCity.h"
#include "spells/ManagerSpellPassiveGlobal.h"
#include "upgrades/ManagerUpgradeKnowledge.h"
#include "upgrades/ManagerUpgradeUnitHammer.h"

namespace {

GameManagerAnimation& Queue() { return GameManagerAnimation::Instance(); }

void Teach(int playerIndex, TEACH_ACTION action) { ManagerTeach::Instance().CompleteTeach(playerIndex, action); }

void Count(int playerIndex, STATISTIC_TYPE type) { ManagerCount::Instance().AddSpeValue(playerIndex, type, 1); }

// The common end of an action. It must not be reached while the computer player is still thinking,
// which the assertion checks in debug builds. The refresh comes before the invariants, so these
// are tested on a map whose vision and auras already match the change.
void Conclude() {
    assert(!ManagerAIGameAction::Instance().IsThinking());
    GameControlAction::Refresh();
    AssertInvariants(CurrentMap());
}

// Of the two slots that a unit has for each position, a preset fills the first.
int SlotOfPreset(size_t position) { return static_cast<int>(2 * position); }

// Works out what a recruit starts with from the place that makes it. A city gives its level
// attribute and its starting buffs, a recruiting unit passes on its own level, and with neither
// the level stays 0. If both are set, the city counts.
UnitDataMapCreate GetRecruitData(const ReturnTableCreateTile& place, const std::string& unitType,
                                 const BasePlayerObject& player) {
    UnitDataMapCreate data{.UnitType = unitType, .Color = player.DataVariable().Color, .NeedHero = true, .Level = 0};
    if (const ItemPreset* preset = player.GetUnitItemArray(unitType)) {
        // Sized in full first, because the preset lands on even slots only: positions 0, 1 and 2
        // go to slots 0, 2 and 4. The slots between keep their default value.
        data.ArrayItem.resize(UNIT_ITEM_SLOTS);
        for (size_t position = 0; position < preset->size(); ++position) {
            data.ArrayItem[SlotOfPreset(position)] = (*preset)[position];
        }
    }
    if (place.City) {
        data.Level = place.City->GetAttribute(GAME_ATTRIBUTE::LevelCityUnitInit);
        data.ListBuff = ManagerSpellPassiveCity::Instance().OnTriggerInitBuff(*place.City);
    } else if (place.Unit) {
        data.Level = place.Unit->DataVariable().Level;
    }
    return data;
}

// A mobile castle counts this turn's recruits in the stacks of a buff.
void CountRecruitAt(const ReturnTableCreateTile& place) {
    if (place.City) {
        place.City->AddRecruitNumber();
    } else if (place.Unit) {
        place.Unit->AddBuff(
            {.BuffType = BUFF_TYPE::MoveCastle, .PlayerIndex = place.Unit->PlayerIndex(), .Turn = 1, .Stack = 1});
    }
}

}  // namespace

// The map is recomputed before this returns, but the screen follows only when the queue reaches
// the empty entry. Pictures queued earlier are thus played first.
void GameControlAction::Refresh() {
    CurrentMap().Vision().CheckAllObject(true);
    CurrentMap().Aura().CheckAllObject();
    Queue().AddAnimation({});  // once it has run, the screen shows the present
}

// ---- Spells. Whatever becomes of one, its caller's `then` is queued: a computer player's turn hangs on it. ----

void GameControlAction::MapObjectUseSpell(BaseUnit& unit, GameSpellActive spell, std::optional<RowCol> cell,
                                          std::function<void()> then) {
    // Both events get the same parameters. UseSpell is sent before the spell has any effect,
    // AfterUseSpell once vision and auras have been refreshed, so its listeners see the finished
    // result.
    const MapObjectEventParams params{.SpellActive = spell, .TargetPos = cell};
    unit.OnMapObjectEvent(GAME_MAP_OBJECT_EVENT::UseSpell, params);
    RunLogged("an order", [&] { ManagerSpellActive::Instance().GetSpell(spell.SpellType).UseSpell(unit, cell); });
    Conclude();
    Queue().AddNoSkip(std::move(then));
    unit.OnMapObjectEvent(GAME_MAP_OBJECT_EVENT::AfterUseSpell, params);
    ManagerTeach::Instance().CompleteTeachSpellActive(unit, spell);

    // Any other order ends the garrison of a unit of the human player. Without this the unit would
    // still count as garrisoned after being sent elsewhere. Units of other players keep their
    // state.
    if (unit.PlayerIndex() == m_GameControl.Player.GetHumanPlayerIndex() && spell.SpellType != SPELL_ACTIVE::Garrison &&
        unit.AIState() == UNIT_AI_STATE::Garrison) {
        unit.SetAIState(UNIT_AI_STATE::None);
    }
}

// Goes the same way as a unit's spell, but no unit casts it, so there are no map object events and
// only the player and the cell are passed on.
void GameControlAction::UseMagic(int playerIndex, SPELL_MAGIC spell, RowCol cell, std::function<void()> then) {
    RunLogged("a magic", [&] { ManagerSpellMagic::Instance().GetSpell(spell).UseSpell(playerIndex, cell); });
    Conclude();
    Queue().AddNoSkip(std::move(then));
    Teach(playerIndex, TEACH_ACTION::UseMagic);
}

// ---- Units ----

BaseUnit& GameControlAction::CreateUnit(const ReturnTableCreateTile& place, const std::string& unitType,
                                        PLAYER_COLOR color) {
    const int playerIndex = m_GameControl.Player.GetPlayerIndexForColor(color);
    BasePlayerObject& player = PlayerOf(playerIndex);
    // The price that was shown: the recruit itself may change the next one.
    const ConfigPrice& prices = ConfigPrice::Instance();
    const Price price = HelperUnit::IsHero(unitType, playerIndex) ? prices.GetPriceHero(playerIndex, unitType)
                                                                  : prices.GetPriceUnit(playerIndex, unitType);
    CountRecruitAt(place);
    BaseUnit& unit = CurrentMap().InitUnit(place.Cell, GetRecruitData(place, unitType, player));
    // The unit is on the map by now, so this refresh includes it, and listeners to the Create
    // event below find vision and auras up to date.
    Conclude();
    unit.SetTurnOver(true);
    unit.OnMapObjectEvent(GAME_MAP_OBJECT_EVENT::Create);
    // The queue entry holds a reference, so the unit must stay in memory until the entry has run,
    // even if it leaves the map before that.
    Queue().AddAnimation([&unit] { unit.OnAnimationStart(true); });

    player.AddResource(GAME_RESOURCE::Gold, -price.Gold);
    if (price.Hammer > 0) player.AddResource(GAME_RESOURCE::Hammer, -price.Hammer);
    // Told after the payment, with the gold that was really charged, so anything a global passive
    // adds comes on top of the reduced balance.
    ManagerSpellPassiveGlobal::Instance().OnTriggerPurchaseUnit(playerIndex, price.Gold);

    ManagerCount::Instance().AddRecruit(unit);
    return unit;
}

// The target is unselected while the unit is still on the map. Afterwards the unit is off the map
// but not destroyed: it goes to the dead objects, because the Dead event and the queued removal
// picture still use it.
void GameControlAction::RemoveUnit(BaseUnit& unit) {
    m_GameControl.Stage.UnSelectTarget();
    CurrentMap().RemoveUnit(unit);
    unit.OnMapObjectEvent(GAME_MAP_OBJECT_EVENT::Dead);
    CurrentMap().AddDeadObject(unit);
    Queue().AddAnimation([&unit] { unit.OnAnimationRemove(); });
    Conclude();
}

void GameControlAction::UpgradeUnitToHero(BaseUnit& unit) {
    MapGame& map = CurrentMap();
    BasePlayerObject& player = PlayerOf(unit.PlayerIndex());
    // A copy of the type before the change. The search for the owner's other units below runs
    // after UpgradeToHero and must compare with this type.
    const std::string unitType = unit.Info().UnitType;
    player.CreateHeroData(unitType, unit.Id(), 0);
    player.UpgradeUnitItemRemoveAll(unitType);
    unit.UpgradeToHero();

    std::vector<BaseUnit*> others = map.AllUnit();
    std::erase_if(others, [&](const BaseUnit* other) {
        return other == &unit || other->PlayerIndex() != unit.PlayerIndex() || other->Info().UnitType != unitType;
    });
    for (BaseUnit* other : others | std::views::reverse) {
        // The Dead event of one unit may have taken another of the list off the map already. Such
        // a unit must not be removed or reported dead a second time.
        if (!map.IsOnMap(*other)) continue;
        map.RemoveUnit(*other);
        map.AddDeadObject(*other);
        other->OnMapObjectEvent(GAME_MAP_OBJECT_EVENT::Dead);
    }

    Queue().AddInterval(0.01f);
    // One entry for the whole list, so all the units disappear together. The pointers are copied
    // into it, since the local list is gone when the entry runs.
    Queue().AddAnimation([others] {
        for (BaseUnit* other : others) other->OnAnimationRemove();
    });
    Conclude();
}

// ---- Items. Keys are taken by value: callers find them in the very lists that change here. ----

void GameControlAction::UpgradeItemToUnitAdd(int playerIndex, const std::string& unitType, int position,
                                             std::string item) {
    PlayerOf(playerIndex).UpgradeUnitItemAdd(unitType, position, std::move(item));
    Conclude();
    Teach(playerIndex, TEACH_ACTION::UnitItem);
}

void GameControlAction::UpgradeItemToUnitRemove(int playerIndex, const std::string& unitType, int position) {
    PlayerOf(playerIndex).UpgradeUnitItemRemove(unitType, position);
    Conclude();
}

// Moves the item from the player's store to the unit. A replaced item is not handed back here,
// which is why the slot has to be empty. For a moment the item is in both places, but by Conclude
// it is only with the unit.
void GameControlAction::AddItemToUnit(BaseUnit& unit, int slot, std::string item) {
    unit.SetItem(slot, item);
    PlayerOf(unit.PlayerIndex()).RemoveItem(item);
    Conclude();
    Teach(unit.PlayerIndex(), TEACH_ACTION::EquipItem);
}

void GameControlAction::RemoveItemFromUnit(BaseUnit& unit, int slot) {
    // Copied before the slot is cleared, as the item's type is needed afterwards to give it back
    // to the player. An empty slot ends the call with nothing changed or refreshed.
    const std::optional<UnitGameItem> item = unit.ItemArray()[slot];
    if (!item) return;
    unit.SetItem(slot, "");
    PlayerOf(unit.PlayerIndex()).AddItem(item->ItemType);
    Conclude();
}

void GameControlAction::SellItem(int playerIndex, std::string item) {
    PlayerOf(playerIndex).RemoveItem(item);
    PlayerOf(playerIndex).AddResource(GAME_RESOURCE::Gold, ConfigItem::Instance().GetItemPrice(item));
    Conclude();
}

void GameControlAction::UpgradeUnitItem(BaseUnit& unit) {
    BasePlayerObject& player = PlayerOf(unit.PlayerIndex());
    // The price is worked out from the unit, so it has to be asked for before the loop below
    // changes what the unit carries.
    player.AddResource(GAME_RESOURCE::Hammer, -ManagerItem::Instance().GetPriceForUpgradeUnitItem(unit));
    // The owner must have a preset for this unit type.
    const ItemPreset& preset = *player.GetUnitItemArray(unit.Info().UnitType);
    for (size_t position = 0; position < preset.size(); ++position) {
        // An empty position leaves the unit's slot as it is. A preset with items at positions 0
        // and 2 only sets slots 0 and 4, and whatever is in slot 2 stays.
        if (!preset[position].empty()) unit.SetItem(SlotOfPreset(position), preset[position]);
    }
    Conclude();
}

void GameControlAction::PurchaseShopItem(int slot) {
    // The buyer is the human player, whoever's turn it is.
    m_GameControl.Player.GetHumanPlayerObject().AddItem(m_GameControl.Shop.RemoveItem(slot));
    Conclude();
}

// ---- Upgrades ----

void GameControlAction::UpgradeUnitHero(BaseUnit& unit, int select) {
    unit.AddUpgradeHero(select);
    Conclude();
    Teach(unit.PlayerIndex(), TEACH_ACTION::UpgradeHero);
}

void GameControlAction::ResetUpgradeUnitHero(BaseUnit& unit) {
    unit.ResetHeroUpgrade();
    Conclude();
}

void GameControlAction::UpgradeCityBuilding(BaseCity& city, std::string buildingType, int slot,
                                            BUILDING_ACTION action) {
    const int owner = city.PlayerIndex();
    // Read before the switch raises it: a building at level 1 is charged the price of level 2. A
    // new building is priced at level 0. The same number goes to the teaching manager at the end.
    const int level = action == BUILDING_ACTION::Upgrade ? city.GetBuildingLevel(buildingType) + 1 : 0;
    // Removing a building costs nothing and pays nothing back here.
    if (action != BUILDING_ACTION::Remove) {
        const int price = ConfigPrice::Instance().GetPriceBuilding(owner, city, buildingType, level);
        PlayerOf(owner).AddResource(GAME_RESOURCE::Gold, -price);
    }
    switch (action) {
        case BUILDING_ACTION::Build:
            city.OnAddBuilding(buildingType, slot);
            Count(owner, STATISTIC_TYPE::BuildingCreate);
            break;
        case BUILDING_ACTION::Upgrade:
            city.OnUpgradeBuilding(slot);
            Count(owner, STATISTIC_TYPE::BuildingUpgrade);
            break;
        case BUILDING_ACTION::Remove: city.OnRemoveBuilding(slot); break;
    }

    Conclude();
    ManagerTeach::Instance().CompleteTeachBuilding(city, buildingType, action, level);
}

void GameControlAction::UpgradeUnitHammer(int playerIndex, const std::string& unitType, int tier, int choice) {
    BasePlayerObject& player = PlayerOf(playerIndex);
    // A tier that is already taken is neither paid for again nor changed: a second call with
    // another choice does nothing, and nothing is counted.
    if (player.CheckUpgradeHammer(unitType, tier)) return;

    player.AddResource(GAME_RESOURCE::Hammer,
                       -ConfigPrice::Instance().GetPriceUpgradeHammer(playerIndex, unitType, tier));
    // The choice is first recorded with the player, then applied to the running game by the
    // manager. The price had to be charged before, while the tier was still open.
    player.SetUpgradeHammer(unitType, tier, choice);
    ManagerUpgradeUnitHammer::Instance().OnActionUpgrade(playerIndex, unitType, {tier, choice});
    Conclude();
    ManagerTeach::Instance().CompleteTeachHammer(playerIndex, unitType);
    Count(playerIndex, STATISTIC_TYPE::HammerUpgrade);
}

void GameControlAction::UpgradeKnowledge(int playerIndex, int row, int column, const std::string& knowledge) {
    BasePlayerObject& player = PlayerOf(playerIndex);
    if (CurrentSetting().GameType == GAME_TYPE::Normal) {  // the challenges hand knowledge out
        player.AddResource(GAME_RESOURCE::Knowledge,
                           -ConfigPrice::Instance().GetPriceUpgradeKnowledge(playerIndex, knowledge));
    }
    // Recorded and applied in the same two steps as a hammer upgrade, in paid and unpaid games
    // alike.
    player.SetUpgradeKnowledge(row, column, knowledge);
    ManagerUpgradeKnowledge::Instance().OnActionUpgrade(playerIndex, knowledge);
    Conclude();
    ManagerTeach::Instance().CompleteTeachKnowledge(playerIndex);
    Count(playerIndex, STATISTIC_TYPE::KnowledgeUpgrade);
}

void GameControlAction::UpgradeGod(int playerIndex, GOD_TYPE god, int slot) {
    PlayerOf(playerIndex).SetUpgradeGod(god, slot);
    Conclude();
    Teach(playerIndex, TEACH_ACTION::SelectGodMagic);
}

void GameControlAction::ResetUpgradeGod(int playerIndex) {
    PlayerOf(playerIndex).ResetUpgradeGod(true);
    Conclude();
}
