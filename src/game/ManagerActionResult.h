#pragma once

#include <optional>
#include <vector>

#include "engine/base/BaseSingleton.h"
#include "game/ActionResult.h"
#include "game/GameEnums.h"
#include "map/RowCol.h"

class BaseSpellActive;

// Combat: turns attempts into results, applies them and shows them. A forecast and the real blow run the same code and
// differ only in `predict`; the Get functions write nothing, and draw random numbers only for `Random`.
class ManagerActionResult : public BaseSingleton<ManagerActionResult> {
public:
    // ---- Working results out ----

    // The spell's own result, then the counter-attack's if there is one.
    std::vector<ActionResult> GetGameSpellActiveResult(const BaseSpellActive& spell, const BaseUnit& unit,
                                                       std::optional<RowCol> cell, ACTION_RESULT_PREDICT predict) const;
    // One use with the passives of everyone involved, without the counter-attack.
    ActionResult GetGameSpellActiveResultSingle(const BaseSpellActive& spell, const BaseUnit& unit,
                                                std::optional<RowCol> cell, ACTION_RESULT_PREDICT predict) const;
    // What such a use tries before anybody has died of it.
    ActionAttempt GetSpellAttempt(const BaseSpellActive& spell, const BaseUnit& unit, std::optional<RowCol> cell) const;
    ActionResult GetSpellMagicResult(int playerIndex, SPELL_MAGIC magic, RowCol cell,
                                     ACTION_RESULT_PREDICT predict) const;
    // What the unit's passives do at `StartPassive` or `EndPassive`.
    ActionResult GetGameTurnResult(GAME_TURN_CHECK check, const BaseUnit& unit) const;
    // One health entry for each part of the attempt; the buffs are combined.
    ActionResult GetResultByAttempt(const ActionAttempt& attempt, ACTION_RESULT_PREDICT predict) const;

    // What a blow takes off before all rates. No armour stops more than nine tenths.
    static int GetBaseDamage(const BaseUnit& attacker, const BaseMapObject& target);
    DamageValue GetDamage(const ActionAttemptHealth& attempt, ACTION_RESULT_PREDICT predict) const;
    DamageValue GetHeal(const ActionAttemptHealth& attempt, ACTION_RESULT_PREDICT predict) const;

    // ---- Applying them ----

    // Changes health, morale and buffs at once, raises the objects' events and buries the dead. It shows nothing.
    DoResultBack DoResult(const ActionResult& result, BaseMapObject* producer, RESULT_STATISTIC statistic) const;
    // The whole way for buffs, auras and events: works the attempt out, applies it and queues its display, as seen
    // from `cell`. An empty attempt does nothing.
    void DoAttempt(const ActionAttempt& attempt, BaseMapObject* producer, RESULT_STATISTIC statistic,
                   RowCol cell) const;

    // ---- Showing them ----

    // Queues the whole display as one step, if `cell` is in sight, and then QueueDeathChecks.
    void DoResultAnimationAll(const DoResultBack& back, RowCol cell) const;
    // Queues, past skipping, the win check and the map's triggers for these deaths.
    void QueueDeathChecks(const std::vector<BaseUnit*>& dead) const;

    // These draw at once, so they belong inside entries of the animation queue.
    void DoResultAnimationHp(const std::vector<ActionResultHealth>& changes) const;
    void DoResultAnimationDead(const DoResultBack& back) const;
    // The dead are gone and their remains lie there, without a show.
    void DoResultNoAnimationDead(const DoResultBack& back) const;
    void DoResultAnimationBuff(const std::vector<BaseMapObject*>& buffed) const;
};
