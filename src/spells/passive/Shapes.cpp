/*
 * Supplies the common parts from which passives are assembled: conditions, buff givers, rate
 * bonuses, target searches and event readers. A Gate judges the Params of a trigger, and
 * BuffGiver::Give asks it before it builds a buff attempt; SweepBuff and Miasma call Give once per
 * receiver. A BlowCount turns a blow into a number, which RateFix::GetFix multiplies by the
 * passive's own number. An empty attempt, list or optional means that the passive adds nothing.
 * The helpers keep no state of their own but read the current game, map and configuration, so
 * these must be in place before they are called.
 */
#include "spells/passive/Shapes.h"

#include "game/MyGameManager.h"
#include "objects/BasePlayerObject.h"
#include "objects/ConfigUnit.h"
#include "spells/ManagerSpellActive.h"

namespace passive {
namespace {

// Null stands for "no spell", so callers have to test the result before reading the row. The row
// belongs to the manager.
const SpellInfoActive* FindRow(std::optional<SPELL_ACTIVE> spell) {
    return spell ? &ManagerSpellActive::Instance().GetInfo(*spell) : nullptr;
}

// Strangers are told by player, Enemies and Friends by team. The unit of an ally is therefore both
// a stranger and a friend, and the carrier counts as its own friend.
bool IsAmong(WHOM whom, const BaseUnit& unit, const BaseUnit& carrier) {
    switch (whom) {
        case WHOM::Strangers: return unit.PlayerIndex() != carrier.PlayerIndex();
        case WHOM::Enemies: return unit.Team() != carrier.Team();
        case WHOM::Friends: return unit.Team() == carrier.Team();
        case WHOM::RankAndFile: return IsRankAndFile(unit);
        case WHOM::Everybody: break;
    }
    return true;
}

}  // namespace

// ---- The carrier ----

float GetLostShare(const BaseUnit& unit) {
    // The casts keep the fraction: 75 of 100 health gives 0.25, where whole division would make
    // the share 1 for anyone wounded. The Health attribute must not be 0.
    return 1 -
           static_cast<float>(unit.GetCurrentHealth()) / static_cast<float>(unit.GetAttribute(GAME_ATTRIBUTE::Health));
}

// A part of a move point that is not full is cut off.
int GetStepsTaken(const BaseUnit& unit) { return static_cast<int>(unit.DataVariable().UsedMovePoint); }

int CountFriendsAround(const BaseUnit& unit, int radius) {
    return CountAround(unit.GetRowCol(), radius,
                       [&](RowCol cell) { return HelperMap::IsTileHaveFriendUnit(unit.Team(), cell, true); });
}

int CountEnemiesAround(const BaseUnit& unit) {
    return CountAround(unit.GetRowCol(), 1,
                       [&](RowCol cell) { return HelperMap::IsTileHaveEnemyUnit(unit.Team(), cell, false, true); });
}

int CountWolvesAround(const BaseUnit& unit, int radius) {
    return CountAround(unit.GetRowCol(), radius, [&](RowCol cell) {
        const BaseUnit* other = MapGame::Current().GetUnitInRowCol(cell);
        // Counts wolves of the same player only, not those of allies. The first test covers cells
        // without a unit.
        return other && other->PlayerIndex() == unit.PlayerIndex() && other->Info().UnitType == "Wolf";
    });
}

// Every position owns two neighbouring slots, so position 1 reads slots 2 and 3. An empty slot
// counts as level 0, and GetItemLevel therefore gives 0 when both are empty.
std::array<int, 2> GetItemLevels(const BaseUnit& unit, EQUIP_POSITION position) {
    const auto levelIn = [&](int slot) {
        const std::optional<UnitGameItem>& item = unit.ItemArray()[slot];
        return item ? ConfigItem::Instance().GetItemConfig(item->ItemType).Level : 0;
    };
    const int firstSlot = 2 * static_cast<int>(position);
    return {levelIn(firstSlot), levelIn(firstSlot + 1)};
}

int GetItemLevel(const BaseUnit& unit, EQUIP_POSITION position) {
    return std::ranges::max(GetItemLevels(unit, position));
}

ActionAttempt CleanseHarm(const BaseMapObject& patient) {
    return Cleanse(ATTEMPT_CAST_TYPE::SpellPassive, patient, patient, BUFF_KIND::Negative);
}

// ---- Gates ----

bool Always(const Params&) { return true; }

bool InOwnTurn(const Params& params) { return IsOwnTurn(params.Producer); }

// The unit test comes first and also covers a missing consumer. "Enemy" goes by player here, so a
// unit of an allied player passes as well.
bool CheckActiveAttackEnemyBuff(const Params& params) {
    return UnitOf(params.Consumer) && InOwnTurn(params) && OnAnotherPlayer(params);
}

bool OnAnotherTeam(const Params& params) {
    return params.Consumer && params.Consumer->Team() != params.Producer.Team();
}

bool OnAnotherPlayer(const Params& params) {
    return params.Consumer && params.Consumer->PlayerIndex() != params.Producer.PlayerIndex();
}

Gate WithSpell(SPELL_ACTIVE spell) {
    // The spell is captured by value, since the gate is kept and asked long after this call has
    // returned.
    return [spell](const Params& params) { return params.TriggerSpell == spell; };
}

bool WithHarmfulSpell(const Params& params) {
    const SpellInfoActive* row = FindRow(params.TriggerSpell);
    return row && row->ResultType == SPELL_RESULT_TYPE::Damage;
}

bool WithFullBlow(const Params& params) {
    // The order matters: WithHarmfulSpell has already shown that there is a row, so the second
    // lookup can be dereferenced.
    return params.Consumer && WithHarmfulSpell(params) && FindRow(params.TriggerSpell)->NeedAttackTime;
}

Gate InOwnTurnWith(BUFF_EFFECT effect) {
    return [effect](const Params& params) { return InOwnTurn(params) && params.Producer.CheckBuffEffect(effect); };
}

bool HasNotMoved(const Params& params) { return params.Producer.DataVariable().UsedMovePoint == 0; }

// One enemy in the ring around the unit is enough to prevent hiding, as is the NoInvisible effect.
bool CanHide(const Params& params) {
    const BaseUnit& unit = params.Producer;
    return !unit.CheckBuffEffect(BUFF_EFFECT::NoInvisible) && EnemiesOn(Ring(unit.GetRowCol()), unit.Team()).empty();
}

Gate Both(Gate first, Gate second) {
    // The second gate is not asked when the first refuses, so a gate that guards the other one
    // belongs in front.
    return [first, second](const Params& params) { return first(params) && second(params); };
}

// ---- Buffs ----

BuffGiver::BuffGiver(SPELL_PASSIVE id, BUFF_TYPE buff, Gate gate, int stack)
    : BaseSpellPassive(id), m_Buff{buff}, m_Gate(std::move(gate)), m_Stack(stack) {
    m_WordBuff = buff;
}

// The common way to a buff. Nothing is given if the receiver is missing or is not a unit, or if
// the gate refuses. The gate sees the params but not the receiver, so it cannot tell the targets
// of a sweep apart; that choice has to be made by the caller. The buff is picked by the carrier,
// the stack by params and receiver.
ActionAttempt BuffGiver::Give(int level, const Params& params, const BaseUnit& carrier,
                              const BaseMapObject* receiver) const {
    const BaseUnit* unit = UnitOf(receiver);
    if (!unit || !m_Gate(params)) return {};
    return GetAttemptBuff(carrier, *unit, level, GetBuff(carrier), GetStack(params, *unit));
}

// Sets the stacks that are given and number 0 together, so that the two cannot drift apart. It
// replaces the other numbers of the passive.
void BuffGiver::Stacks(int stack) {
    m_Stack = stack;
    m_Number = {stack};
}

void BuffGiver::FollowsPlagueUpgrade() {
    // Assigns the whole list, so upgrades entered before this call are lost.
    m_Buff.ByUpgrade = {{UPGRADE_UNIT_SPE::Undead_Plague_Up, BUFF_TYPE::UndeadPlagueUp}};
}

ActionAttempt SweepBuff::OnTriggerAttemptAttack(int level, const Params& params) const {
    ActionAttempt attempt;
    for (const BaseMapObject* target : params.ListConsumer) {
        const BaseUnit* unit = target->AsUnit();
        // The choice by WHOM is made per target, before Give applies the gate.
        if (unit && IsAmong(m_Whom, *unit, params.Producer)) attempt.Add(Give(level, params, params.Producer, unit));
    }
    return attempt;
}

// Reaches enemies by team within the carrier's own radius. The attempts are gathered into one,
// which stays empty if nobody is near.
ActionAttempt Miasma::OnTriggerAttemptTurnEnd(int level, const Params& params) const {
    const BaseUnit& carrier = params.Producer;
    ActionAttempt attempt;
    for (const BaseMapObject* enemy : EnemiesOn(Ring(carrier.GetRowCol(), GetRadius(carrier)), carrier.Team())) {
        attempt.Add(Give(level, params, carrier, enemy));
    }
    return attempt;
}

// ---- Fixed amounts ----

ActionAttempt Drain::OnTriggerAttemptAttack(int level, const Params& params) const {
    if (!m_Gate(params)) return {};
    return Healing(params.Producer, params.Producer, GetNumber(0, level));
}

ActionAttempt Comfort::OnTriggerAttemptAttack(int level, const Params& params) const {
    if (params.TriggerSpell != SPELL_ACTIVE::Heal || !params.Consumer) return {};
    // Here the number is the fourth argument and health gets 0, whereas Drain passes its number as
    // the third and so restores health.
    return Healing(params.Producer, *params.Consumer, 0, GetNumber(0, level));
}

ActionAttempt CuringHeal::OnTriggerAttemptAttack(int, const Params& params) const {
    if (params.TriggerSpell != SPELL_ACTIVE::Heal || !params.Consumer) return {};
    return CleanseHarm(*params.Consumer);
}

// ---- Further targets ----

ObjectList TargetsOn(const std::vector<RowCol>& cells, const BaseUnit& unit, SPELL_TARGET_TYPE type) {
    // Keeps the order of the cells and leaves out those without a fitting target, so the result
    // can be shorter than the list of cells.
    ObjectList targets;
    for (const RowCol cell : cells) {
        if (const BaseMapObject* target = GetTargetOnCell(type, unit.Team(), cell)) targets.push_back(target);
    }
    return targets;
}

ObjectList TargetsBeside(RowCol aim, const BaseUnit& unit, SPELL_TARGET_TYPE type) {
    return TargetsOn(HelperMap::GetAdjacentTileInTwoTiles(unit.GetRowCol(), aim), unit, type);
}

// ---- Rates, attributes, counter-attacks ----

BlowCount ConsumerHas(BUFF_EFFECT effect) {
    return [effect](const ActionAttemptHealth& attempt) { return attempt.Consumer->CheckBuffEffect(effect); };
}

// A blow can come without a producer, which then counts as 0. ConsumerHas makes no such test and
// needs a consumer.
BlowCount ProducerHas(BUFF_EFFECT effect) {
    return [effect](const ActionAttemptHealth& attempt) {
        return attempt.Producer && attempt.Producer->CheckBuffEffect(effect);
    };
}

// A yes-or-no test fits too, as its answer becomes 1 or 0. Targets that are not units count 0 and
// are not passed to the test.
BlowCount OfConsumer(std::function<int(const BaseUnit&)> count) {
    return [count](const ActionAttemptHealth& attempt) {
        const BaseUnit* unit = UnitOf(attempt.Consumer);
        return unit ? count(*unit) : 0;
    };
}

BlowCount OfProducer(std::function<int(const BaseUnit&)> count) {
    return [count](const ActionAttemptHealth& attempt) {
        const BaseUnit* unit = UnitOf(attempt.Producer);
        return unit ? count(*unit) : 0;
    };
}

bool IsOwnBlowWith(const ActionAttemptHealth& attempt, BUFF_EFFECT effect) {
    return IsOwnTurn(*attempt.Producer) && attempt.Producer->CheckBuffEffect(effect);
}

int GetDistance(const ActionAttemptHealth& attempt) {
    return HelperMap::GetDistance(attempt.Producer->GetRowCol(), attempt.Consumer->GetRowCol());
}

int RateFix::GetFix(int level, const BaseMapObject& carrier, const ActionAttemptHealth& attempt) const {
    const int count = m_Count(attempt);
    // Leaves before the upgrade is looked up. Otherwise the upgrade adds to the number before the
    // count multiplies both: a count of 3, a number of 5 and an upgrade of 2 give 21.
    if (count == 0) return 0;
    return count * (GetNumber(0, level) + (m_Upgrade ? Speciality(*carrier.AsUnit(), *m_Upgrade, level) : 0));
}

BonusWhile::BonusWhile(SPELL_PASSIVE id, UnitTest test, SpellNumbers numbers, AttributeChanges changes)
    : BaseSpellPassive(id, std::move(numbers)), m_Test(test), m_Changes(std::move(changes)) {
    // The set is optional and has to be created before anything is inserted. The loop reads the
    // member m_Changes because the parameter has been moved from.
    m_Attributes = AttributeSet{};
    for (const AttributeChange& change : m_Changes) m_Attributes->Insert(change.Attribute);
}

int BonusWhenWounded::GetTerm(int level, const BaseUnit& unit) const {
    // The threshold itself still counts as wounded. Number 0 is read at level 0, so only the
    // amount grows with the level.
    return unit.GetCurrentHealthPercent() <= GetNumber(0, 0) ? GetNumber(1, level) : 0;
}

std::optional<SPELL_ACTIVE> CounterWith::OnTriggerCounterSpell(int, const BaseUnit& unit) const {
    if (!unit.CheckSpell(m_Skill)) return {};
    return m_Skill;
}

// ---- Events ----

std::optional<SPELL_ACTIVE> GetUsedSpell(EVENT event, const MapObjectEventParams& params) {
    // The event is checked together with the spell pointer, so callers can treat an empty result
    // as "nothing was used".
    if (event != EVENT::AfterUseSpell || !params.SpellActive) return {};
    return params.SpellActive->SpellType;
}

const BaseUnit* GetVictim(EVENT event, const MapObjectEventParams& params) {
    return event == EVENT::Kill ? UnitOf(params.Consumer) : nullptr;
}

bool IsOwnTurn(const BaseMapObject& object) { return object.PlayerIndex() == CurrentGame().CurrentPlayerIndex(); }

void PayOwner(const BaseUnit& unit, GAME_RESOURCE resource, int amount) {
    PlayerOf(unit.PlayerIndex()).AddResource(resource, amount);
}

// Lights the target cell after a plain attack in the unit's own turn. The first line has to stay
// in front, because it rules out the missing position and spell that the next ones dereference.
void KindleAfterAttack(const BaseUnit& unit, int level, EVENT event, const MapObjectEventParams& params) {
    if (event != EVENT::AfterSingleAttack || !params.TargetPos || !params.SpellActive) return;
    if (params.SpellActive->SpellType != SPELL_ACTIVE::Attack || !IsOwnTurn(unit)) return;
    AddFireToPosition(unit.PlayerIndex(), *params.TargetPos, level);
}

void Enlarge(BaseUnit& unit, int steps) {
    // Starts from the configured scale, not the present one, so repeated calls do not add up. From
    // a scale of 1, 3 steps give 1.3, and a later call with 4 gives 1.4.
    const float scale = ConfigUnit::Instance().GetUnitConstantData(unit.Info().UnitType).Scale;
    unit.SetBaseScale(scale + 0.1f * static_cast<float>(steps));
}

}  // namespace passive
