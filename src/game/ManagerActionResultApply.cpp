// Applying results and showing them.

#include <algorithm>

#include "core/ManagerAudio.h"
#include "editor/ManagerTrigger.h"
#include "game/GameManagerAnimation.h"
#include "game/ManagerActionResult.h"
#include "game/MyGameManager.h"
#include "game/PlayScreen.h"
#include "map/MapGame.h"
#include "objects/BaseCity.h"
#include "objects/BaseElement.h"
#include "objects/BaseUnit.h"
#include "objects/ConfigUnit.h"
#include "objects/Lists.h"
#include "objects/ManagerItem.h"
#include "progress/ManagerCount.h"

namespace {

// A chest drops when the tomb has settled.
constexpr float CHEST_DELAY = 1;

// Events run between the entries of a result and may kill. A unit that has left the map is neither healed back to life
// nor buried a second time.
bool IsGone(const BaseMapObject& object) { return object.AsUnit() && !MapGame::Current().IsOnMap(object); }

// Until the chest has fallen and the figure that opens it stands.
constexpr float RISEN_OPENS_DELAY = 3;

// Whoever has risen in the victim's place opens the chest that then drops there. Neutral units open none.
void QueueOpening(BaseUnit& risen) {
    if (CurrentGame().Player.IsNaturePlayer(risen.PlayerIndex())) return;
    const RowCol cell = risen.GetRowCol();
    const float delay = MapGame::Current().Vision().IsTileInCurrentVision(cell) ? RISEN_OPENS_DELAY : 0;
    GameManagerAnimation::Instance().AddAftermath(delay, [&risen, cell] {
        MapGame& map = MapGame::Current();
        if (map.GetUnitTest(cell) != &risen) return;
        map.Aura().CheckAllObject();  // in a skipped turn the order that dropped the chest is still under way
        map.Aura().OnTriggerUnitMove(cell, risen);
    });
}

// Whether there is a chest.
bool LeaveRemains(const BaseUnit& unit, std::vector<BaseElement*>& remains) {
    MapGame& map = MapGame::Current();
    const std::string& type = unit.Info().UnitType;
    const PLAYER_COLOR color = unit.DataVariable().Color;
    remains.push_back(&map.InitElement(unit.GetRowCol(), {ELEMENT_TYPE::Tomb, color, {{"UNIT", type}}}));

    const ManagerItem& items = ManagerItem::Instance();
    if (!items.CheckUnitDropItem(unit)) return false;
    const std::optional<ELEMENT_TYPE> chestType = items.GetUnitDropChest(type);
    if (!chestType) return false;
    ElementDataMapCreate chest{*chestType, color};
    const std::string& item = ConfigUnit::Instance().GetUnitConstantData(type).ItemDrop;
    if (!item.empty()) chest.DicData["ITEM"] = item;
    remains.push_back(&map.InitElement(unit.GetRowCol(), chest));
    return true;
}

void ChangeUnit(BaseUnit& unit, const ActionResultHealth& entry, BaseMapObject* producer, DoResultBack& back) {
    MapGame& map = MapGame::Current();
    const MapObjectEventParams params{.Producer = producer, .Consumer = &unit, .TargetPos = unit.GetRowCol()};
    unit.AddHealth(entry.Health.Change);
    unit.AddMorale(entry.Morale.Change);
    unit.OnMapObjectEvent(GAME_MAP_OBJECT_EVENT::Damaged, params);
    if (unit.IsExist() || IsGone(unit)) return;

    map.RemoveUnit(unit);
    map.AddDeadObject(unit);
    back.ListDead.push_back(&unit);
    if (producer) producer->OnMapObjectEvent(GAME_MAP_OBJECT_EVENT::Kill, params);
    BaseUnit* risen = map.GetUnitTest(unit.GetRowCol());
    unit.OnMapObjectEvent(GAME_MAP_OBJECT_EVENT::Dead, params);
    if (LeaveRemains(unit, back.ListElement) && risen) QueueOpening(*risen);
}

Gauge GaugeAfter(ValueChange value, int max) { return {std::max(0, std::min(value.After(), max)), max}; }

}  // namespace

DoResultBack ManagerActionResult::DoResult(const ActionResult& result, BaseMapObject* producer,
                                           RESULT_STATISTIC statistic) const {
    DoResultBack back;
    back.DicHp = result.ListHealth;
    std::vector<BaseCity*> troubledCities;
    bool hasTouchedOthers = false;

    for (const ActionResultHealth& entry : result.ListHealth) {
        BaseMapObject& object = ToChange(*entry.Object);
        if (!(object.AsUnit() || object.AsCity()) || IsGone(object)) continue;
        // A heal counts as a fight, like a blow. Both also disturb the city in which a unit stands.
        hasTouchedOthers |= &object != producer;
        if (BaseCity* city = MapGame::Current().GetCityInRowCol(object.GetRowCol())) AppendOnce(troubledCities, city);
        if (BaseUnit* unit = object.AsUnit()) {
            ChangeUnit(*unit, entry, producer, back);
        } else {
            object.AsCity()->AddHealth(entry.Health.Change);
        }
    }
    for (BaseCity* city : troubledCities) city->OnMapObjectEvent(GAME_MAP_OBJECT_EVENT::Damaged);
    if (producer && hasTouchedOthers) producer->OnMapObjectEvent(GAME_MAP_OBJECT_EVENT::Damage);

    // The caster is whoever's turn it is, also for the new buffs of a counter-attack: they tick a full round from now.
    const int caster = CurrentGame().CurrentPlayerIndex();
    for (const ActionResultBuff& entry : result.ListBuff) {
        BaseMapObject& object = ToChange(*entry.Object);
        if (!object.IsExist() || IsGone(object)) continue;
        object.AddBuff({entry.BuffType, caster, entry.Level, entry.Turn, entry.Stack});
        AppendOnce(back.ListBuff, &object);
    }

    if (producer && statistic != RESULT_STATISTIC::None) {
        ManagerCount::Instance().AddResult(producer->PlayerIndex(), back, statistic);
    }
    return back;
}

void ManagerActionResult::DoAttempt(const ActionAttempt& attempt, BaseMapObject* producer, RESULT_STATISTIC statistic,
                                    RowCol cell) const {
    if (attempt.IsEmpty()) return;
    DoResultAnimationAll(DoResult(GetResultByAttempt(attempt, ACTION_RESULT_PREDICT::Random), producer, statistic),
                         cell);
}

void ManagerActionResult::DoResultAnimationAll(const DoResultBack& back, RowCol cell) const {
    if (back.DicHp.empty() && back.ListBuff.empty()) return;
    const bool isSeen = MapGame::Current().Vision().IsTileInCurrentVision(cell);
    GameManagerAnimation::Instance().AddAnimation([this, back, isSeen] {
        if (!isSeen) return DoResultNoAnimationDead(back);
        DoResultAnimationHp(back.DicHp);
        DoResultAnimationDead(back);
        DoResultAnimationBuff(back.ListBuff);
    });
    QueueDeathChecks(back.ListDead);
}

void ManagerActionResult::QueueDeathChecks(const std::vector<BaseUnit*>& dead) const {
    if (dead.empty()) return;
    GameManagerAnimation::Instance().AddNoSkip([dead] {
        CurrentGame().CheckWin(WIN_CHECK::UnitDied);
        for (const BaseUnit* unit : dead) {
            ManagerTrigger::Instance().OnTriggerUnitDie(unit->Info().UnitType, unit->DataVariable().Color);
        }
    });
}

void ManagerActionResult::DoResultAnimationHp(const std::vector<ActionResultHealth>& changes) const {
    for (const ActionResultHealth& change : changes) {
        BaseMapObject& object = ToChange(*change.Object);
        const Gauge health = GaugeAfter(change.Health, object.GetAttribute(GAME_ATTRIBUTE::Health));
        if (BaseUnit* unit = object.AsUnit()) {
            const Gauge morale = GaugeAfter(change.Morale, unit->GetAttribute(GAME_ATTRIBUTE::Morale));
            unit->UpdateDisplayState(unit->CanBeSeen(), health, morale);
        } else if (BaseCity* city = object.AsCity()) {
            city->UpdateDisplayState(health);
        }
        if (change.Health.Change != 0)
            PlayScreen::Current().AddDamageLabel(change.Health.Change, object, change.IsCrit);
    }
}

void ManagerActionResult::DoResultNoAnimationDead(const DoResultBack& back) const {
    for (BaseUnit* unit : back.ListDead) unit->OnAnimationRemove();
    for (BaseElement* element : back.ListElement) {
        if (!element->IsExist()) continue;
        element->SetDisplayStart(true);
        element->UpdateDisplay();
    }
}

void ManagerActionResult::DoResultAnimationDead(const DoResultBack& back) const {
    for (BaseUnit* unit : back.ListDead) unit->OnAnimationRemove();
    bool isTombSeen = false;
    for (BaseElement* element : back.ListElement) {
        if (element->Info().ElementType == ELEMENT_TYPE::Tomb) {
            element->OnAnimationStart({}, true);
            isTombSeen |= MapGame::Current().Vision().IsTileInCurrentVision(element->GetRowCol());
        } else {
            CurrentGame().After(CHEST_DELAY, [element] {
                if (element->IsExist()) element->OnAnimationStart({}, true);
            });
        }
    }
    if (isTombSeen) ManagerAudio::Instance().PlaySound("Common/Sound_Common_TombDrop");
}

void ManagerActionResult::DoResultAnimationBuff(const std::vector<BaseMapObject*>& buffed) const {
    for (BaseMapObject* object : buffed) {
        if (BaseUnit* unit = object->AsUnit()) unit->UpdateDisplayBuff(unit->CanBeSeen());
    }
}
