// The passives of the Wild that need neither ancient power nor an ambush.

#include "objects/BaseCity.h"
#include "objects/ConfigCity.h"
#include "spells/ManagerSpellPassive.h"
#include "spells/SpellFamilies.h"
#include "spells/passive/Shapes.h"

namespace passive {
namespace {

using enum GAME_ATTRIBUTE;
using enum UPGRADE_UNIT_SPE;

// ---- From knowledge ----

struct DefendBleed final : TakesLess {
    // It is the producer of the blow, the attacker, who must be bleeding for the damage to shrink.
    // The state of the defender plays no part.
    DefendBleed()
        : TakesLess(SPELL_PASSIVE::DefendBleed, Scaled(Worth(RateDamageGet, CHANCE::Mid, KIND::Hammer, 1)),
                    ProducerHas(BUFF_EFFECT::Bleed)) {}
};

// Once against the wounded, twice below half their health.
int CountWounds(const BaseUnit& unit) {
    // Each comparison adds 0 or 1, so 100 percent counts 0, 99 and 50 count 1, and 49 counts 2.
    const int percent = unit.GetCurrentHealthPercent();
    return (percent < 100) + (percent < 50);
}

struct NatureConsumer final : DealsMore {
    NatureConsumer()
        : DealsMore(SPELL_PASSIVE::NatureConsumer,
                    Worth(RateDamageSend, CHANCE::KnowledgeBattleKind, KIND::Knowledge, 2), OfConsumer(CountWounds)) {
        // Number 1 is what both counts of CountWounds are worth together. It is derived from
        // number 0 at level 0, so it must be pushed after the base constructor has stored that
        // number.
        m_Number.push_back(2 * GetNumber(0, 0));
    }
};

// The mirror of NatureConsumer. The consumer of the blow is now the owner of the passive, so its
// own wounds harden it, where there the wounds of its target count.
struct NatureProducer final : TakesLess {
    NatureProducer()
        : TakesLess(SPELL_PASSIVE::NatureProducer,
                    Worth(RateDamageGet, CHANCE::KnowledgeBattleKind, KIND::Knowledge, 2), OfConsumer(CountWounds)) {
        m_Number.push_back(2 * GetNumber(0, 0));
    }
};

struct InstinctRun final : AttackedBuff {
    InstinctRun() : AttackedBuff(SPELL_PASSIVE::InstinctRun, BUFF_TYPE::InstinctRun, Always) {}
};

struct WildBleedHeal final : Drain {
    WildBleedHeal() : Drain(SPELL_PASSIVE::WildBleedHeal, Scaled(100), DrawsBlood) {}

    // A trigger may come without a consumer, so the pointer is tested before the bleeding is asked
    // for.
    static bool DrawsBlood(const Params& params) {
        return params.Consumer && params.Consumer->CheckBuffEffect(BUFF_EFFECT::Bleed);
    }
};

// Number 0 for a town, number 1 for a castle, number 2 of what a mine yields.
struct CaptureAddGold final : BaseSpellPassive {
    CaptureAddGold() : BaseSpellPassive(SPELL_PASSIVE::CaptureAddGold, {20, 150, 40}) {}

    // The level is ignored and the numbers are read at level 0, so the pay is the same at every
    // level.
    void OnTriggerMapObjectEvent(int, BaseUnit& unit, EVENT event, const MapObjectEventParams& params) const override {
        if (GetUsedSpell(event, params) != SPELL_ACTIVE::Capture) return;
        // The captured city is found through the cell on which the unit stands, not through the
        // event.
        const BaseCity* city = MapGame::Current().GetCityInRowCol(unit.GetRowCol());
        if (!city) return;
        const std::string& type = city->Info().CityType;
        if (type == "Town" || type == "OceanTown") PayOwner(unit, GAME_RESOURCE::Gold, GetNumber(0, 0));
        if (ConfigCity::IsCastle(type)) PayOwner(unit, GAME_RESOURCE::Gold, GetNumber(1, 0));
        // The three mines share number 2 and differ only in the resource paid. A type that matches
        // none of these tests pays nothing.
        if (type == "Gold") PayOwner(unit, GAME_RESOURCE::Gold, GetNumber(2, 0));
        if (type == "Knowledge") PayOwner(unit, GAME_RESOURCE::Knowledge, GetNumber(2, 0));
        if (type == "Hammer") PayOwner(unit, GAME_RESOURCE::Hammer, GetNumber(2, 0));
    }
};

// ---- Wolf, hamster and boar ----

// Number 1 of attack for each of the player's wolves within number 0 cells.
struct WolfTeam final : AttributeTerm {
    static constexpr int PACK_MAX = 6;

    // Number 2 is the full bonus of a pack, 6 wolves times 4, and must follow if PACK_MAX or
    // number 1 changes. GetTerm does not read it.
    WolfTeam() : AttributeTerm(SPELL_PASSIVE::WolfTeam, Attack, {2, Scaled(4), Scaled(24)}) {}

    int GetTerm(int level, const BaseUnit& unit) const override {
        // The cap is on the wolves counted, not on the attack: nine wolves count as six.
        return GetNumber(1, level) * std::min(CountWolvesAround(unit, GetNumber(0, 0)), PACK_MAX);
    }
};

struct InstinctSurvive final : AttributeTerm {
    InstinctSurvive() : AttributeTerm(SPELL_PASSIVE::InstinctSurvive, Regenaration, {Scaled(30), Scaled(90)}) {}

    int GetTerm(int level, const BaseUnit& unit) const override {
        const int percent = unit.GetCurrentHealthPercent();
        // The two numbers replace each other and do not add up. Full health gives 0, 99 down to 50
        // percent gives number 0, and 49 or less gives number 1.
        return percent >= 100 ? 0 : GetNumber(percent < 50 ? 1 : 0, level);
    }
};

// ---- Owl ----

struct AirCreature final : TakesLess {
    // The negated test leaves the reduction to blows from attackers on the ground. Flying ones
    // strike at full strength.
    AirCreature() : TakesLess(SPELL_PASSIVE::AirCreature, Scaled(15), OfProducer(std::not_fn(IsFlying))) {}
};

struct Hawkeye final : BaseSpellPassive {
    Hawkeye() : BaseSpellPassive(SPELL_PASSIVE::Hawkeye, {3}) {}

    ActionAttempt OnTriggerAttemptTurnStart(int level, const Params& params) const override {
        const BaseUnit& owl = params.Producer;
        const int radius = GetNumber(0, level) + Speciality(owl, Owl_Hawkeye_Range, level);
        ActionAttempt attempt;
        for (const BaseMapObject* enemy : EnemiesOn(Ring(owl.GetRowCol(), radius), owl.Team())) {
            const ActionAttempt found = Reveal(ATTEMPT_CAST_TYPE::SpellPassive, owl, *enemy->AsUnit(), level);
            attempt.Add(found);
            // The damage buff hangs on the result of Reveal, so an enemy for whom there was
            // nothing to reveal does not get it.
            if (!found.IsEmpty() && owl.CheckUpgradeSpe(Owl_Hawkeye_Damage)) {
                attempt.Add(GetAttemptBuff(owl, *enemy, level, BUFF_TYPE::HawkeyeDamage));
            }
        }
        return attempt;
    }
};

// ---- Panda ----

// The art of the counter-attack.
struct PandaKongFu final : HitBuff {
    // A hit outside the panda's own turn is a counter-attack, hence the negated condition.
    PandaKongFu() : HitBuff(SPELL_PASSIVE::PandaKongFu, BUFF_TYPE::PandaKongFu, std::not_fn(InOwnTurn)) {
        m_Buff.ByUpgrade = {{Panda_PandaKongfu_Up, BUFF_TYPE::PandaKongFuUp}};
    }

    ActionAttempt OnTriggerAttemptAttack(int level, const Params& params) const override {
        ActionAttempt attempt = HitBuff::OnTriggerAttemptAttack(level, params);
        const int health = Speciality(params.Producer, Panda_PandaKongfu_Heal, level);
        // The base class has already tested the turn, so an empty attempt also means no healing.
        // The amount must be above 0, which keeps an empty healing out of the attempt.
        if (!attempt.IsEmpty() && health > 0) attempt.Add(Healing(params.Producer, params.Producer, health));
        return attempt;
    }
    Fix OnTriggerDamageFixRateProducer(int level, const ActionAttemptHealth& attempt) const override {
        const BaseUnit& panda = *attempt.Producer->AsUnit();
        // The constructor's condition guards only the buff, so the turn has to be tested again for
        // the extra damage.
        return IsOwnTurn(panda) ? 0 : Speciality(panda, Panda_PandaKongfu_Damage, level);
    }
};

}  // namespace

// The passives live in an unnamed namespace, so nothing outside this file can register them. A new
// one must be named in one of these two lists to take effect.
void RegisterWild(ManagerSpellPassive& registry) {
    registry.Add<DefendBleed, NatureConsumer, NatureProducer, InstinctRun, AirCreature, Hawkeye, PandaKongFu, WolfTeam,
                 InstinctSurvive>();
    registry.AddItems<WildBleedHeal, CaptureAddGold>();
}

}  // namespace passive
