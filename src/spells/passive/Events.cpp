// The passives that the events of locked chests bestow. The editor offers only the elder vampire's.

#include "core/NormalFunction.h"
#include "game/ManagerActionResult.h"
#include "game/MyGameManager.h"
#include "spells/ManagerSpellPassive.h"
#include "spells/SpellFamilies.h"
#include "spells/framework/Summon.h"
#include "spells/passive/Shapes.h"

namespace passive {
namespace {

// ---- The chosen and the punished. BaseUnit ends the game when such a hero falls. ----

struct ChosenOne final : KillBuff {
    ChosenOne() : KillBuff(SPELL_PASSIVE::ChosenOne, BUFF_TYPE::ChosenOne) { m_Info.IgnoreEditor = true; }
};

struct ChosenOneUp final : KillBuff {
    ChosenOneUp() : KillBuff(SPELL_PASSIVE::ChosenOneUp, BUFF_TYPE::ChosenOneUp, 2) { m_Info.IgnoreEditor = true; }
};

// Each wound or heal in a computer player's turn adds a stack, which lasts to the end of the carrier's own next turn.
class Punishment : public BaseSpellPassive {
public:
    Punishment(SPELL_PASSIVE id, BUFF_TYPE buff, int maxStack) : BaseSpellPassive(id, {maxStack}), m_Buff(buff) {
        m_Info.IgnoreEditor = true;
    }

    void OnTriggerMapObjectEvent(int, BaseUnit& unit, EVENT event, const MapObjectEventParams&) const override {
        if (event != EVENT::Damaged || !CurrentGame().IsAITurn()) return;
        const ManagerActionResult& combat = ManagerActionResult::Instance();
        const ActionResult result =
            combat.GetResultByAttempt(GetAttemptBuff(unit, unit, 0, m_Buff), ACTION_RESULT_PREDICT::Random);
        combat.DoResult(result, &unit, RESULT_STATISTIC::None);
    }

    ActionAttempt OnTriggerAttemptTurnEnd(int, const Params& params) const override {
        const std::optional<UnitGameBuff> buff = params.Producer.GetBuff(m_Buff);
        if (!buff) return {};
        return Strip(ATTEMPT_CAST_TYPE::SpellPassive, params.Producer, params.Producer, {*buff});
    }

private:
    BUFF_TYPE m_Buff;
};

struct PunishOne final : Punishment {
    PunishOne() : Punishment(SPELL_PASSIVE::PunishOne, BUFF_TYPE::PunishOne, 4) {}
};

struct PunishOneUp final : Punishment {
    PunishOneUp() : Punishment(SPELL_PASSIVE::PunishOneUp, BUFF_TYPE::PunishOneUp, 8) {}
};

// ---- Contracts: a gift and its price ----

// Every blow is critical, and every death lets a monster in.
struct ChaosContract final : BaseSpellPassive {
    ChaosContract() : BaseSpellPassive(SPELL_PASSIVE::ChaosContract) { m_Info.IgnoreEditor = true; }

    Fix OnTriggerCritFixRateProducer(int, const ActionAttemptHealth&) const override { return 100; }

    void OnTriggerMapObjectEvent(int, BaseUnit& unit, EVENT event, const MapObjectEventParams&) const override {
        if (event != EVENT::Dead || !IsFreeGround(unit.GetRowCol(), unit.Team())) return;
        const char* monster = NormalFunction::GetRandom(0, 2) == 0 ? "BossDemon" : "BossTurtle";
        RaiseUnit(unit, unit.GetRowCol(),
                  {.UnitType = monster, .Color = PLAYER_COLOR::Default, .AIState = UNIT_AI_STATE::Search, .Level = 0},
                  RISE_AFTER_OWN_DEATH);
    }
};

// Plain attacks bind their target, and every blow on the carrier is critical.
struct OrderContract final : HitBuff {
    OrderContract()
        : HitBuff(SPELL_PASSIVE::OrderContract, BUFF_TYPE::OrderContract,
                  Both(CheckActiveAttackEnemyBuff, WithSpell(SPELL_ACTIVE::Attack))) {
        m_Info.IgnoreEditor = true;
        m_WordBuff.reset();
    }

    Fix OnTriggerCritFixRateConsumer(int, const ActionAttemptHealth&) const override { return 100; }
};

struct VampireElder final : Drain {
    VampireElder() : Drain(SPELL_PASSIVE::VampireElder, Scaled(8000), CheckActiveAttackEnemyBuff) {}
};

}  // namespace

void RegisterEvents(ManagerSpellPassive& registry) {
    registry.Add<ChosenOne, ChosenOneUp, PunishOne, PunishOneUp>();
    registry.AddItems<ChaosContract, OrderContract, VampireElder>();
}

}  // namespace passive
