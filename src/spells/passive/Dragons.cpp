// The passives of the dragons.

#include "core/HelperWord.h"
#include "core/NormalFunction.h"
#include "spells/ManagerSpellPassive.h"
#include "spells/SpellFamilies.h"
#include "spells/passive/Shapes.h"

namespace passive {
namespace {

using enum GAME_ATTRIBUTE;
using enum UPGRADE_UNIT_SPE;

// ---- The fat dragon: every number 0 stacks of fat, or part of them, cost a move point. Attacks wear the fat off. ----

struct DragonFatSkin final : AttributeTerm {
    DragonFatSkin() : AttributeTerm(SPELL_PASSIVE::DragonFatSkin, MovePoint, {5}) {}

    // Rounds up, so a part of a step counts as a whole one: with number 0 at 5, no stacks give 0,
    // 1 to 5 stacks give 1, and 6 give 2. Number 0 must stay above zero, as it is the divisor. The
    // move cost and the size both rest on this figure.
    int GetGirth(const BaseUnit& dragon) const {
        return (dragon.GetBuffStackForBuff(BUFF_TYPE::DragonFat) + GetNumber(0, 0) - 1) / GetNumber(0, 0);
    }

    // The result is negative because the term takes move points away. The upgrade waives the cost
    // and leaves the stacks alone, so the dragon can still grow from its fat.
    int GetTerm(int, const BaseUnit& unit) const override {
        return unit.CheckUpgradeSpe(DragonFat_DragonFatSkin_Move) ? 0 : -GetGirth(unit);
    }

    // In this trigger the carrier is the one attacked, so it stands as the Consumer, and the buff
    // goes from the dragon to itself. The stack of -1 takes fat off instead of adding it.
    ActionAttempt OnTriggerAttemptAttacked(int level, const Params& params) const override {
        return GetAttemptBuff(*params.Consumer, *params.Consumer, level, BUFF_TYPE::DragonFat, -1);
    }

    ActionAttempt OnTriggerAttemptTurnEnd(int level, const Params& params) const override {
        const int gain = Speciality(params.Producer, DragonFat_DragonFatSkin_Buff, level);
        // A gain of 0 ends here with an empty attempt, so that no buff of zero stacks is asked
        // for.
        if (gain == 0) return {};
        return GetAttemptBuff(params.Producer, params.Producer, level, BUFF_TYPE::DragonFat, gain);
    }

    void OnTriggerMapObjectEvent(int, BaseUnit& unit, EVENT event, const MapObjectEventParams&) const override {
        // These are the moments at which the size is worked out anew. The end of a turn is not
        // among them, so fat put on then shows with the next of these events.
        const bool mayHaveChanged = event == EVENT::AfterUseSpell || event == EVENT::Damaged ||
                                    event == EVENT::Create || event == EVENT::TurnStart;
        if (mayHaveChanged && unit.CheckUpgradeSpe(DragonFat_DragonFatSkin_Big)) Enlarge(unit, GetGirth(unit));
    }
};

// ---- The three-headed dragon: another head leads in each turn ----

struct Head {
    // The dragon wears one of these two while the head leads. The upgrade held at the moment of
    // the draw decides which.
    BUFF_TYPE Self, SelfUpgraded;
    // What ThreeHeadAttack lays on its targets. The upgrade held at the moment of the attack
    // decides between the two, whichever Self buff the dragon wears.
    BUFF_TYPE Curse, CurseUpgraded;
    BUFF_EFFECT Weakness;  // of the targets that it hits critically
    UNIT_ANIMATION_HURT Breath;

    // Either buff will do, so a head drawn before the upgrade was gained still leads after it.
    bool Leads(const BaseUnit& dragon) const { return dragon.CheckBuff(Self) || dragon.CheckBuff(SelfUpgraded); }
};

// The order matters: GetLeadingHead takes the first head that leads and falls back on the last
// entry, here poison. A new head put at the end would become that fallback.
constexpr auto HEADS = [] {
    using enum BUFF_TYPE;
    return std::to_array<Head>({
        {ThreeHeadSelfFire, ThreeHeadSelfFireAdd, ThreeHeadEnemyFire, ThreeHeadEnemyFireAdd, BUFF_EFFECT::Fire,
         UNIT_ANIMATION_HURT::DragonRed},
        {ThreeHeadSelfIce, ThreeHeadSelfIceAdd, ThreeHeadEnemyIce, ThreeHeadEnemyIceAdd, BUFF_EFFECT::Freeze,
         UNIT_ANIMATION_HURT::DragonBlue},
        {ThreeHeadSelfPoison, ThreeHeadSelfPoisonAdd, ThreeHeadEnemyPoison, ThreeHeadEnemyPoisonAdd,
         BUFF_EFFECT::Plague, UNIT_ANIMATION_HURT::DragonGreen},
    });
}();

// The last one, until a first has been drawn.
const Head& GetLeadingHead(const BaseUnit& dragon) {
    const auto head = std::ranges::find_if(HEADS, [&](const Head& each) { return each.Leads(dragon); });
    return head == HEADS.end() ? HEADS.back() : *head;
}

// The pointer to member picks the column of HEADS to describe, so both passives share this loop.
// Each line starts with a line break to follow on from the text before it.
std::vector<std::string> DescribeHeads(BUFF_TYPE Head::* buff, int level, bool needTurn) {
    std::vector<std::string> lines;
    for (const Head& head : HEADS) lines.push_back("\n" + HelperWord::GetInfoBuff(head.*buff, level, {}, {}, needTurn));
    return lines;
}

struct ThreeHead final : BaseSpellPassive {
    ThreeHead() : BaseSpellPassive(SPELL_PASSIVE::ThreeHead) {}

    std::vector<std::string> GetWordString(int level) const override {
        return DescribeHeads(&Head::Self, level, false);
    }

    ActionAttempt OnTriggerAttemptTurnStart(int level, const Params& params) const override {
        const BaseUnit& dragon = params.Producer;
        // The draw is over all the heads and does not look at the one that led before, so the same
        // head can lead twice running.
        const Head head = NormalFunction::GetRandomFromList(HEADS);
        return GetAttemptBuff(dragon, dragon, level,
                              dragon.CheckUpgradeSpe(DragonThree_ThreeHead_Add) ? head.SelfUpgraded : head.Self);
    }

    Fix OnTriggerCritFixRateProducer(int level, const ActionAttemptHealth& attempt) const override {
        const BaseUnit& dragon = *attempt.Producer->AsUnit();
        // Both halves must hold for the same head: while the fire head leads, a frozen target
        // gives no bonus unless it also has the fire effect.
        const auto findsWeakness = [&](const Head& head) {
            return head.Leads(dragon) && attempt.Consumer->CheckBuffEffect(head.Weakness);
        };
        return std::ranges::any_of(HEADS, findsWeakness) ? Speciality(dragon, DragonThree_ThreeHead_Crit, level) : 0;
    }
};

struct ThreeHeadAttack final : SweepBuff {
    // The poison curse only fills the base's parameter, since GetBuff picks the real one at each
    // attack. The word for a single buff is dropped because GetWordString describes the curses of
    // all the heads.
    ThreeHeadAttack()
        : SweepBuff(SPELL_PASSIVE::ThreeHeadAttack, BUFF_TYPE::ThreeHeadEnemyPoison, InOwnTurn, WHOM::Strangers) {
        m_WordBuff.reset();
    }

    std::vector<std::string> GetWordString(int level) const override {
        return DescribeHeads(&Head::Curse, level, true);
    }

    BUFF_TYPE GetBuff(const BaseUnit& dragon) const override {
        const Head& head = GetLeadingHead(dragon);
        return dragon.CheckUpgradeSpe(DragonThree_ThreeHeadAttack_Add) ? head.CurseUpgraded : head.Curse;
    }

    // Uses the same lookup as GetBuff, so the breath shown and the curse laid belong to one head,
    // also before the first draw.
    std::optional<UNIT_ANIMATION_HURT> OnTriggerAttackHurtAnimation(const BaseUnit& dragon) const override {
        return GetLeadingHead(dragon).Breath;
    }
};

// ---- The others ----

struct DragonReduceMagic final : SweepBuff {
    DragonReduceMagic()
        : SweepBuff(SPELL_PASSIVE::DragonReduceMagic, BUFF_TYPE::DragonReduceMagic, InOwnTurn, WHOM::Strangers) {}
};

// Both conditions must hold: an attack in the dragon's own turn lays the buff, unless it was made
// with TimeControl.
struct DragonTimeAttack final : SweepBuff {
    DragonTimeAttack()
        : SweepBuff(SPELL_PASSIVE::DragonTimeAttack, BUFF_TYPE::DragonTimeAttack,
                    Both(InOwnTurn, std::not_fn(WithSpell(SPELL_ACTIVE::TimeControl))), WHOM::Strangers) {}
};

}  // namespace

// A passive defined above takes part once it is named in this list, so a new one has to be added
// here too.
void RegisterDragons(ManagerSpellPassive& registry) {
    registry.Add<DragonFatSkin, ThreeHead, ThreeHeadAttack, DragonReduceMagic, DragonTimeAttack>();
}

}  // namespace passive
