#pragma once

#include <functional>
#include <optional>

#include "game/ActionResult.h"
#include "spells/SpellEffects.h"
#include "spells/framework/BaseSpell.h"

// What the player sees and hears of spells. Nothing here changes the game.

// The pause after each step of a result: the flinch, the numbers, the deaths.
inline constexpr float RESULT_STEP_TIME = 0.2f;

// Whether the watching player sees the cell, the unit, or one of the objects.
bool IsSeen(RowCol cell);
bool IsUnitSeen(const BaseUnit& unit);
bool IsAnySeen(const ObjectList& objects);
// Whether one of them belongs to a person.
bool CheckSpellEffectHumanPlayer(const ObjectList& objects);

// These start at once, so they belong inside entries of the animation queue; the queue does not wait for them.
// `index` is the target's place among the targets, for effects that ripple through them.
void PlaySkeletonAnimation(RowCol cell, const SpellAnimationSkeleton& effect, int index = 0);
void PlayAudio(const std::optional<SpellAudio>& audio);
void SlideFigure(const BaseUnit& unit, RowCol to, float seconds);

// Shows something this long after the queue has got here. The queue does not wait for it.
void QueueDelayed(float seconds, std::function<void()> show);
// Queues the bars and numbers of a result, and then its deaths. With `flinch` the units that are hurt do so first.
void QueueHealthAndDeaths(const DoResultBack& back, bool flinch);
// The same for a result that nobody sees: the dead are simply gone.
void QueueUnseenDeaths(const DoResultBack& back);
void QueueExpLabel(const BaseMapObject& object, int exp);
// Queues a redraw of the objects that still exist, as they are by then.
void QueueRedraw(const ObjectList& objects);
