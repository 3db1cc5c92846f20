// The passives of the challenges: the growing strength of their enemies, and the bonuses for heroes of one race.

#include "engine/base/Numbers.h"
#include "game/GameSetting.h"
#include "game/MyGameManager.h"
#include "objects/BasePlayerObject.h"
#include "objects/ConfigUnit.h"
#include "progress/ConfigChallenge.h"
#include "spells/ManagerSpellPassive.h"
#include "spells/SpellFamilies.h"
#include "spells/framework/Summon.h"
#include "spells/passive/Shapes.h"

namespace passive {
namespace {

using enum GAME_ATTRIBUTE;

// Two sources make these enemies stronger. The strength of the current wave gives damage,
// protection and movement, and the chosen difficulty gives health and some more damage. Both are
// read at each call, so a new wave takes effect without any update of the units.
struct HeroChallengeEnemy final : BaseSpellPassive {
    // The handlers below do not look at which attribute is asked for: one returns health and the
    // other movement. Another attribute in this list would need a branch in them.
    HeroChallengeEnemy() : BaseSpellPassive(SPELL_PASSIVE::HeroChallengeEnemy) { m_Attributes = {Health, MovePoint}; }

    static ChallengeDifficulty GetDifficulty() { return ConfigChallenge::DIC_DIFFICULTY[CurrentSetting().Difficulty]; }
    // The multiplication comes first to keep precision, and the division then drops the rest. An
    // EnemyBuff of 10 gives 20 / 3 = 6, and an EnemyBuff of 1 gives 0.
    static int GetDamageBonus(const WaveStrength& wave) { return wave.EnemyBuff * 2 / 3; }

    std::vector<std::string> GetWordString(int) const override {
        // The text can be asked for while no game is running. A default strength stands in then,
        // because CurrentGame must not be used without a game.
        const WaveStrength wave =
            MyGameManager::Instance().HasGame() ? CurrentGame().GetWaveStrength() : WaveStrength{};
        // The order of the strings is the order in which the text gets its values. The first is
        // the wave's share of the damage, without the RateDamage that the difficulty adds in the
        // handler below.
        return {std::to_string(GetDamageBonus(wave)), std::to_string(wave.EnemyBuff),
                std::to_string(wave.EnemyMoveAdd)};
    }

    Fix OnTriggerDamageFixRateProducer(int, const ActionAttemptHealth&) const override {
        return GetDamageBonus(CurrentGame().GetWaveStrength()) + GetDifficulty().RateDamage;
    }
    Fix OnTriggerDamageFixRateConsumer(int, const ActionAttemptHealth&) const override {
        // The sign is negative because this rate applies to damage the unit takes. A stronger wave
        // therefore takes less.
        return -CurrentGame().GetWaveStrength().EnemyBuff;
    }
    Fix OnTriggerGetAttributeSpe(int, const BaseUnit& unit, GAME_ATTRIBUTE) const override {
        // RateHealth is a percentage. With 25 and a lasting health of 200 the share is 0.25 and
        // the unit gains 50. The result is rounded, not cut off.
        const float share = static_cast<float>(GetDifficulty().RateHealth) / 100;
        return RoundToInt(share * static_cast<float>(unit.GetAttribute(Health, ATTRIBUTE_READ::Lasting)));
    }
    Fix OnTriggerGetAttribute(int, const BaseUnit&, GAME_ATTRIBUTE) const override {
        return CurrentGame().GetWaveStrength().EnemyMoveAdd;
    }
};

// ---- Race bonuses. Whoever carries them, it is the person's heroes that count, fallen ones too. ----

constexpr int FEW = 2;
// This is the threshold for the bonuses with a single step: they are absent with two heroes and
// complete with three.
constexpr int SOME = 3;
// Passives with two steps put FEW and MANY in front of their own numbers. Their thresholds are
// thus numbers 0 and 1, and the values start at number 2, which is why GetTier is mostly called
// with index 2.
constexpr int MANY = 4;

// The heroes are counted anew at each call, so a hero who joins changes the bonuses at once. The
// carrier of the passive plays no part, and a game must be running.
int GetRaceNumber(std::string_view race) {
    const auto isOfRace = [race](const GameHeroData& hero) {
        return ConfigUnit::Instance().GetUnitConstantData(hero.UnitType).Race == race;
    };
    return static_cast<int>(std::ranges::count_if(CurrentGame().Player.GetHumanPlayerObject().ListHero(), isOfRace));
}

// Number `index` with a few heroes of the race, the number after it with many, and else 0.
int GetTier(const BaseSpell& spell, std::string_view race, int index) {
    // With the numbers {FEW, MANY, 2, 4} and index 2, one hero gives 0, two or three give 2, and
    // four or more give 4. The values are read at level 0, so they do not grow with the level of
    // the passive.
    const int heroes = GetRaceNumber(race);
    return heroes < FEW ? 0 : spell.GetNumber(heroes < MANY ? index : index + 1, 0);
}

// The count is taken when the gate is asked and not when it is built, since the passives are
// created before the heroes are known to them. The lambda keeps just the pointer to the race, so
// callers must pass a string that outlives it, such as a literal.
Gate WithHeroes(const char* race, int count) {
    return [race, count](const Params&) { return GetRaceNumber(race) >= count; };
}

// ---- Human ----

// For every number 2 of morale: numbers 3 and 4, up to numbers 5 and 6.
struct MoraleBonus : BaseSpellPassive {
    // After the two thresholds come the step of 10 morale, the bonus per step with few and with
    // many heroes, and the two upper limits. GetBonus relies on these positions.
    explicit MoraleBonus(SPELL_PASSIVE id) : BaseSpellPassive(id, {FEW, MANY, 10, 1, 2, 20, 40}) {}

    int GetBonus(const BaseUnit& unit) const {
        // The division drops the rest, so a started step does not count. With two heroes a morale
        // of 57 gives 57 / 10 = 5 steps and a bonus of 5. With four heroes a morale of 250 gives
        // 25 * 2 = 50, which is cut to 40. Below two heroes both terms are 0.
        return std::min(unit.GetCurrentMorale() / GetNumber(2, 0) * GetTier(*this, "Human", 3),
                        GetTier(*this, "Human", 5));
    }
};

struct HeroHumanMoraleDef final : MoraleBonus {
    HeroHumanMoraleDef() : MoraleBonus(SPELL_PASSIVE::HeroHumanMoraleDef) {}

    Fix OnTriggerDamageFixRateConsumer(int, const ActionAttemptHealth& attempt) const override {
        // The bonus is turned negative because it lowers the damage the consumer takes. The
        // consumer has to be a unit here, as AsUnit is used without a test.
        return -GetBonus(*attempt.Consumer->AsUnit());
    }
};

struct HeroHumanMoraleCrit final : MoraleBonus {
    HeroHumanMoraleCrit() : MoraleBonus(SPELL_PASSIVE::HeroHumanMoraleCrit) { m_Attributes = {RateCrit}; }

    Fix OnTriggerGetAttribute(int, const BaseUnit& unit, GAME_ATTRIBUTE) const override { return GetBonus(unit); }
};

struct HeroHumanReduceDef final : SweepBuff {
    HeroHumanReduceDef()
        : SweepBuff(SPELL_PASSIVE::HeroHumanReduceDef, BUFF_TYPE::HeroHumanReduceDef,
                    Both(InOwnTurn, WithHeroes("Human", SOME)), WHOM::Strangers) {
        // The same constant stands in the gate above, so the number and the condition cannot drift
        // apart.
        m_Number = {SOME};
    }
};

// ---- Undead ----

struct HeroUndeadPlague final : SweepBuff {
    HeroUndeadPlague()
        : SweepBuff(SPELL_PASSIVE::HeroUndeadPlague, BUFF_TYPE::UndeadPlague,
                    Both(InOwnTurn, WithHeroes("Undead", FEW)), WHOM::Strangers) {
        // Numbers 2 and 3 are the stacks for few and for many heroes, and GetStack picks between
        // them. The gate opens at FEW, where GetTier stops returning 0, so no plague with an empty
        // stack is handed out.
        m_Number = {FEW, MANY, 2, 4};
        FollowsPlagueUpgrade();
    }

    int GetStack(const Params&, const BaseUnit&) const override { return GetTier(*this, "Undead", 2); }
};

struct HeroUndeadPlagueHeal final : BaseSpellPassive {
    HeroUndeadPlagueHeal() : BaseSpellPassive(SPELL_PASSIVE::HeroUndeadPlagueHeal, {FEW, MANY, 100, 200}) {}

    ActionAttempt OnTriggerAttemptAttack(int, const Params& params) const override {
        // The consumer can be null, so it is tested before its buffs are read. The order of these
        // conditions matters.
        if (!InOwnTurn(params) || !params.Consumer || !params.Consumer->CheckBuffEffect(BUFF_EFFECT::Plague)) return {};
        const int health = GetTier(*this, "Undead", 2);
        // With too few heroes the tier is 0, and an empty attempt is returned in place of a
        // healing of nothing.
        if (health == 0) return {};
        // The attacker heals itself and is therefore both source and target. The amount is 100 or
        // 200 by the number of heroes, whatever the damage of the attack.
        return Healing(params.Producer, params.Producer, health);
    }
};

struct HeroUndeadRiseUnit final : BaseSpellPassive {
    HeroUndeadRiseUnit() : BaseSpellPassive(SPELL_PASSIVE::HeroUndeadRiseUnit, {SOME}) {}

    void OnTriggerMapObjectEvent(int, BaseUnit& unit, EVENT event, const MapObjectEventParams& params) const override {
        const BaseUnit* victim = GetVictim(event, params);
        // A null victim means that the event is no kill for this unit. That test comes first and
        // spares the counting of heroes for the other events.
        if (!victim || GetRaceNumber("Undead") < SOME) return;
        RaiseUnit(unit, victim->GetRowCol(), ServantOf(unit, "SkeletonWarrior"), RISE_AFTER_KILL);
    }
};

// ---- Steam ----

struct HeroSteamResistIgnore final : AttributeTerm {
    HeroSteamResistIgnore()
        : AttributeTerm(SPELL_PASSIVE::HeroSteamResistIgnore, RateResistIgnore, {FEW, MANY, 25, 50}) {}

    // AttributeTerm is given the attribute and the numbers in the constructor, so the size of the
    // term is all that is left to decide: 0, 25 or 50.
    int GetTerm(int, const BaseUnit&) const override { return GetTier(*this, "Steam", 2); }
};

// Range for those who shoot, better repairs for the others.
struct HeroSteamAttackRange final : BaseSpellPassive {
    // Numbers 2 and 3 are the range for few and many heroes, numbers 4 and 5 the healing rate. The
    // two calls of GetTier below start at these places.
    HeroSteamAttackRange() : BaseSpellPassive(SPELL_PASSIVE::HeroSteamAttackRange, {FEW, MANY, 1, 2, 75, 150}) {
        m_Attributes = {AttackRangeMax, RateHealGet};
    }

    Fix OnTriggerGetAttribute(int, const BaseUnit& unit, GAME_ATTRIBUTE attribute) const override {
        if (attribute == AttackRangeMax) return IsRanged(unit) ? GetTier(*this, "Steam", 2) : 0;
        // Whatever is not AttackRangeMax is taken for RateHealGet. A third attribute in
        // m_Attributes would need its own case before this line.
        return IsMelee(unit) ? GetTier(*this, "Steam", 4) : 0;
    }
};

struct HeroSteamFire final : AttributeTerm {
    HeroSteamFire() : AttributeTerm(SPELL_PASSIVE::HeroSteamFire, BoolIgnoreFire, {SOME}) {}

    int GetTerm(int, const BaseUnit&) const override { return 1; }

    void OnTriggerMapObjectEvent(int level, BaseUnit& unit, EVENT event,
                                 const MapObjectEventParams& params) const override {
        // The fire after an attack takes three heroes. The level is handed on, so the fire can
        // follow the level of the passive although the threshold does not.
        if (GetRaceNumber("Steam") >= SOME) KindleAfterAttack(unit, level, event, params);
    }
};

// ---- Wild ----

struct HeroWildAncient final : BaseSpellPassive {
    HeroWildAncient() : BaseSpellPassive(SPELL_PASSIVE::HeroWildAncient, {FEW, MANY, 20, 40}) {
        m_Attributes = {DefendMelee, DefendRange};
    }

    Fix OnTriggerGetAttribute(int, const BaseUnit& unit, GAME_ATTRIBUTE) const override {
        // Both defences get the same value, so the attribute needs no look. The effect is asked
        // for first, and a unit without it does not cause a count of the heroes.
        return unit.CheckBuffEffect(BUFF_EFFECT::AncientPower) ? GetTier(*this, "Wild", 2) : 0;
    }
};

struct HeroWildAmbush final : AttributeTerm {
    HeroWildAmbush() : AttributeTerm(SPELL_PASSIVE::HeroWildAmbush, Attack, {FEW, MANY, 30, 60}) {}

    int GetTerm(int, const BaseUnit& unit) const override {
        // The attack is raised by 30 or 60 while the ambush effect lasts. Once the effect is gone
        // the term is 0 again, with nothing to undo.
        return unit.CheckBuffEffect(BUFF_EFFECT::WildAmbush) ? GetTier(*this, "Wild", 2) : 0;
    }
};

struct HeroWildBleed final : SweepBuff {
    HeroWildBleed()
        : SweepBuff(SPELL_PASSIVE::HeroWildBleed, BUFF_TYPE::HeroWildBleed, Both(InOwnTurn, WithHeroes("Wild", SOME)),
                    WHOM::Strangers) {
        m_Number = {SOME};
    }
};

// ---- Mercenaries and sea folk ----

struct HeroMercenaryStun final : HitBuff {
    HeroMercenaryStun()
        : HitBuff(SPELL_PASSIVE::HeroMercenaryStun, BUFF_TYPE::Stun,
                  Both(IsOwnPlainAttack, WithHeroes("Mercenary", SOME))) {
        m_Number = {SOME};
        // The constructor of HitBuff has received the stun as the buff to give. Here m_WordBuff is
        // emptied afterwards, which is why it happens in the body. HeroMercenaryUnstoppable does
        // the same.
        m_WordBuff.reset();
    }

    // The first test accepts active attacks on enemies in general, and the second narrows them to
    // the plain attack, so other spells do not stun. It is static because the constructor passes
    // it to the base before this object is complete.
    static bool IsOwnPlainAttack(const Params& params) {
        return CheckActiveAttackEnemyBuff(params) && params.TriggerSpell == SPELL_ACTIVE::Attack;
    }
};

struct HeroMercenaryUnstoppable final : TurnEndBuff {
    HeroMercenaryUnstoppable()
        : TurnEndBuff(SPELL_PASSIVE::HeroMercenaryUnstoppable, BUFF_TYPE::Unstoppable, WithHeroes("Mercenary", SOME)) {
        m_Number = {SOME};
        m_WordBuff.reset();
    }
};

struct HeroOceanHeal final : CuringHeal {
    HeroOceanHeal() : CuringHeal(SPELL_PASSIVE::HeroOceanHeal, {SOME}) {}

    ActionAttempt OnTriggerAttemptAttack(int level, const Params& params) const override {
        // The base does the healing, and this override just puts the threshold in front of it.
        // With fewer than three heroes the attempt stays empty.
        return GetRaceNumber("Ocean") >= SOME ? CuringHeal::OnTriggerAttemptAttack(level, params) : ActionAttempt{};
    }
};

// ---- Dwarf: for each level of the better item ----

struct HeroDwarfWeapon final : AttributeTerm {
    HeroDwarfWeapon() : AttributeTerm(SPELL_PASSIVE::HeroDwarfWeapon, Attack, {FEW, MANY, 6, 12}) {}

    int GetTerm(int, const BaseUnit& unit) const override {
        // The tier is multiplied by the level of the weapon. At weapon level 3, two or three
        // dwarves give 6 * 3 = 18 attack, and four give 12 * 3 = 36. If either factor is 0 there
        // is no bonus.
        return GetTier(*this, "Dwarf", 2) * GetItemLevel(unit, EQUIP_POSITION::Weapon);
    }
};

struct HeroDwarfArmor final : BaseSpellPassive {
    HeroDwarfArmor() : BaseSpellPassive(SPELL_PASSIVE::HeroDwarfArmor, {FEW, MANY, 4, 8}) {
        m_Attributes = {DefendMelee, DefendRange};
    }

    Fix OnTriggerGetAttribute(int, const BaseUnit& unit, GAME_ATTRIBUTE) const override {
        return GetTier(*this, "Dwarf", 2) * GetItemLevel(unit, EQUIP_POSITION::Armor);
    }
};

struct HeroDwarfSpecial final : BaseSpellPassive {
    // Numbers 2 and 3 belong to health and numbers 4 and 5 to regeneration. The two handlers below
    // tell them apart by the index they give to GetTier, not by the attribute they are passed.
    HeroDwarfSpecial() : BaseSpellPassive(SPELL_PASSIVE::HeroDwarfSpecial, {FEW, MANY, 4, 8, 2, 4}) {
        m_Attributes = {Health, Regenaration};
    }

    Fix OnTriggerGetAttributeSpe(int, const BaseUnit& unit, GAME_ATTRIBUTE) const override {
        return GetTier(*this, "Dwarf", 2) * GetItemLevel(unit, EQUIP_POSITION::Spe);
    }
    Fix OnTriggerGetAttribute(int, const BaseUnit& unit, GAME_ATTRIBUTE) const override {
        return GetTier(*this, "Dwarf", 4) * GetItemLevel(unit, EQUIP_POSITION::Spe);
    }
};

}  // namespace

// The passives above are local to this file and reach the game through this list alone.
// MoraleBonus is missing because it is just the shared base of two of them.
void RegisterChallenges(ManagerSpellPassive& registry) {
    registry.Add<HeroChallengeEnemy, HeroHumanMoraleDef, HeroHumanMoraleCrit, HeroHumanReduceDef, HeroUndeadPlague,
                 HeroUndeadPlagueHeal, HeroUndeadRiseUnit, HeroSteamResistIgnore, HeroSteamAttackRange, HeroSteamFire,
                 HeroWildAncient, HeroWildAmbush, HeroWildBleed, HeroMercenaryStun, HeroMercenaryUnstoppable,
                 HeroOceanHeal, HeroDwarfWeapon, HeroDwarfArmor, HeroDwarfSpecial>();
}

}  // namespace passive
