/*
 * Turns the outcome of spells into sights and sounds, either at once or as entries of the shared
 * animation queue. The queueing functions copy the result or the callback into their entries,
 * because an entry can run after the caller's own data is gone. Map objects are held by reference
 * or pointer instead, so they must outlive the entries that name them. The visibility tests let
 * callers leave out what nobody would see.
 */
#include "spells/framework/SpellDisplay.h"

#include <algorithm>

#include "core/ManagerAudio.h"
#include "game/GameManagerAnimation.h"
#include "game/ManagerActionResult.h"
#include "game/MyGameManager.h"
#include "game/PlayScreen.h"
#include "map/MapGame.h"
#include "objects/BaseUnit.h"

namespace {

// Entries for anything but a unit are passed over, and so are those that heal or change nothing.
void Flinch(const std::vector<ActionResultHealth>& changes) {
    for (const ActionResultHealth& change : changes) {
        BaseUnit* unit = ToChange(*change.Object).AsUnit();
        if (unit && change.Health.Change < 0) unit->PlayAnimation(UNIT_ANIMATION::Hurt);
    }
}

}  // namespace

bool IsSeen(RowCol cell) { return MapGame::Current().Vision().IsTileInCurrentVision(cell); }
bool IsUnitSeen(const BaseUnit& unit) { return IsSeen(unit.GetRowCol()) && unit.CanBeSeen(); }

// False for an empty list.
bool IsAnySeen(const ObjectList& objects) {
    return std::ranges::any_of(objects, [](const BaseMapObject* object) { return IsSeen(object->GetRowCol()); });
}

bool CheckSpellEffectHumanPlayer(const ObjectList& objects) {
    return std::ranges::any_of(
        objects, [](const BaseMapObject* object) { return !CurrentGame().Player.IsAIPlayer(object->PlayerIndex()); });
}

void PlaySkeletonAnimation(RowCol cell, const SpellAnimationSkeleton& effect, int index) {
    // The first delay holds back the whole effect, the second adds up over the targets: with 0.5
    // and 0.2 the target at index 3 starts after 0.5 + 0.2 * 3 = 1.1 seconds.
    const float wait = effect.Delay.value_or(0) + effect.DelaySeprate.value_or(0) * static_cast<float>(index);
    if (wait > 0) {
        // The timer keeps its own copy of the effect, since the reference passed in may be dead
        // when it fires.
        CurrentGame().After(wait, [cell, effect] { PlayScreen::Current().PlaySpellEffect(cell, effect); });
    } else {
        PlayScreen::Current().PlaySpellEffect(cell, effect);
    }
}

void PlayAudio(const std::optional<SpellAudio>& audio) {
    if (audio) ManagerAudio::Instance().PlaySound(audio->Name, audio->Delay);
}

void SlideFigure(const BaseUnit& unit, RowCol to, float seconds) {
    if (!unit.IsRemoved()) PlayScreen::Current().SlideFigure(unit, to, seconds);
}

void QueueDelayed(float seconds, std::function<void()> show) {
    // Zero or less calls `show` inside the entry itself rather than through a timer.
    GameManagerAnimation::Instance().AddAnimation(
        [seconds, show = std::move(show)] { seconds > 0 ? CurrentGame().After(seconds, show) : show(); });
}

// An empty list adds no entry and so no pause. With `flinch`, changes and deaths all present,
// three steps of 0.2 seconds follow one another.
void QueueHealthAndDeaths(const DoResultBack& back, bool flinch) {
    GameManagerAnimation& queue = GameManagerAnimation::Instance();
    if (!back.DicHp.empty()) {
        if (flinch) queue.AddAnimation([changes = back.DicHp] { Flinch(changes); }, RESULT_STEP_TIME);
        queue.AddAnimation([changes = back.DicHp] { ManagerActionResult::Instance().DoResultAnimationHp(changes); },
                           RESULT_STEP_TIME);
    }
    if (!back.ListDead.empty()) {
        queue.AddAnimation([back] { ManagerActionResult::Instance().DoResultAnimationDead(back); }, RESULT_STEP_TIME);
    }
}

void QueueUnseenDeaths(const DoResultBack& back) {
    GameManagerAnimation::Instance().AddAnimation(
        [back] { ManagerActionResult::Instance().DoResultNoAnimationDead(back); });
}

void QueueExpLabel(const BaseMapObject& object, int exp) {
    if (exp <= 0) return;
    GameManagerAnimation::Instance().AddAnimation([&object, exp] { PlayScreen::Current().AddExpLabel(exp, object); },
                                                  RESULT_STEP_TIME);
}

void QueueRedraw(const ObjectList& objects) {
    for (const BaseMapObject* object : objects) {
        // Tested while queueing, so an object that is already gone gets no entry.
        if (!object->IsExist()) continue;
        GameManagerAnimation::Instance().AddAnimation([&shown = ToChange(*object)] { shown.UpdateDisplay(); });
    }
}
