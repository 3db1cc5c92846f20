#include "spells/passive/Shapes.h"

#include "game/MyGameManager.h"
#include "objects/BaseUnit.h"

namespace passive {

bool Always(const Params&) { return true; }

bool InOwnTurn(const Params& params) { return params.Producer.PlayerIndex() == CurrentGame().CurrentPlayerIndex(); }

bool CheckActiveAttackEnemyBuff(const Params& params) {
    return params.Consumer && params.Consumer->AsUnit() && InOwnTurn(params) &&
           params.Consumer->PlayerIndex() != params.Producer.PlayerIndex();
}

Gate WithSpell(SPELL_ACTIVE spell) {
    return [spell](const Params& params) { return params.TriggerSpell == spell; };
}

BuffGiver::BuffGiver(SPELL_PASSIVE id, BUFF_TYPE buff, Gate gate, int stack)
    : BaseSpellPassive(id), m_Buff{buff}, m_Gate(std::move(gate)), m_Stack(stack) {
    m_WordBuff = buff;
}

ActionAttempt BuffGiver::Give(int level, const Params& params, const BaseMapObject* receiver) const {
    if (!receiver || !receiver->AsUnit() || !m_Gate(params)) return {};
    return GetAttemptBuff(params.Producer, *receiver, level, *m_Buff.For(params.Producer), m_Stack);
}

ActionAttempt AttackBuff::OnTriggerAttemptAttack(int level, const Params& params) const {
    return Give(level, params, &params.Producer);
}

ActionAttempt KillBuff::OnTriggerAttemptKill(int level, const Params& params) const {
    return Give(level, params, &params.Producer);
}

BlowCount ConsumerHas(BUFF_EFFECT effect) {
    return [effect](const ActionAttemptHealth& attempt) { return attempt.Consumer->CheckBuffEffect(effect); };
}

BlowCount ProducerHas(BUFF_EFFECT effect) {
    return [effect](const ActionAttemptHealth& attempt) {
        return attempt.Producer && attempt.Producer->CheckBuffEffect(effect);
    };
}

int BonusWhenWounded::GetTerm(int level, const BaseUnit& unit) const {
    return unit.GetCurrentHealthPercent() <= GetNumber(0, 0) ? GetNumber(1, level) : 0;
}

std::optional<SPELL_ACTIVE> CounterWith::OnTriggerCounterSpell(int, const BaseUnit& unit) const {
    if (!unit.CheckSpell(m_Skill)) return {};
    return m_Skill;
}

}  // namespace passive
