#include "ui/play/InfoDamage.h"

#include <algorithm>

#include "core/HelperWord.h"
#include "engine/widgets/Image.h"
#include "engine/widgets/Text.h"
#include "game/ManagerActionResult.h"
#include "objects/BaseCity.h"
#include "objects/BaseUnit.h"
#include "spells/ManagerSpellPassive.h"
#include "ui/play/PlayPictures.h"

namespace {

using enum GAME_ATTRIBUTE;

constexpr int LEAST_FACTOR = 10;  // percent

std::string Label(const std::string& name) { return Word("UI_WORD_INFO_DISPLAY_DAMAGE_" + name); }
std::string Line(const std::string& label, const std::string& value) { return Label(label) + " " + value; }
std::string Percent(int value) { return std::to_string(value) + Word("COMMON_PERCENT"); }
int Scaled(int value, float factor) { return static_cast<int>(static_cast<float>(value) * factor); }
bool IsHeal(const ActionAttemptHealth& attempt) { return attempt.HealthType == ATTEMPT_HEALTH_TYPE::Heal; }
Color ColorOf(int gain) { return gain > 0 ? Palette::BETTER : gain < 0 ? Palette::WORSE : Palette::NORMAL; }

// A change of health: negative for damage.
struct Range {
    int Low = 0;
    int High = 0;

    void operator+=(Range other) {
        Low += other.Low;
        High += other.High;
    }
    Range Times(int percent) const { return {Low * percent / 100, High * percent / 100}; }
    std::string Shown(bool asHeal) const { return Format("{0}-{1}", asHeal ? Low : -Low, asHeal ? High : -High); }
};

// What one side brings to a factor.
struct Term {
    std::string Title = "-";
    std::string Shown = "-";
    Color Tint = Palette::NORMAL;
    int Value = 0;
};

Term PercentTerm(std::string title, int value, bool isChange) {
    return {std::move(title), (isChange && value > 0 ? "+" : "") + Percent(value), ColorOf(value), value};
}

// A side that is missing brings nothing.
int ValueOf(const BaseMapObject* side, GAME_ATTRIBUTE attribute) { return side ? side->GetAttribute(attribute) : 0; }

Term TermOf(const BaseMapObject* side, GAME_ATTRIBUTE attribute) {
    Term term = PercentTerm(HelperWord::GetNameAttribute(attribute), ValueOf(side, attribute),
                            ConfigAttribute::ALL_CHANGE.Contains(attribute));
    if (attribute == RateDamageGet) term.Tint = ColorOf(-term.Value);
    return term;
}

Term ResistanceOf(const BaseUnit* unit, DAMAGE_TYPE type) {
    switch (type) {
        case DAMAGE_TYPE::Physic: return TermOf(unit, RateResistPhysic);
        case DAMAGE_TYPE::Magic: return TermOf(unit, RateResistMagic);
        case DAMAGE_TYPE::Seige: return TermOf(unit, RateResistSeige);
        case DAMAGE_TYPE::Holy: break;
    }
    return {};
}

// One factor: the acting side on the left, the target on the right, what they make of it in the middle.
class InfoDamageAttribute : public BaseViewObject {
public:
    InfoDamageAttribute(Node& list, const Term& acting, const Term& target, int percent)
        : BaseViewObject("ScenePlayInfo/InfoDamageAttribute", &list) {
        ShowTerm("Image", acting);
        ShowTerm("Image (3)", target);
        SetText("Image (2)/Text_2", Percent(percent));
        Get<Text>("Image (2)/Text_2").Tint = ColorOf(percent - 100);
    }

private:
    void ShowTerm(const std::string& side, const Term& term) const {
        SetText(side + "/Text_1", term.Title);
        SetText(side + "/Text_2", term.Shown);
        Get<Text>(side + "/Text_2").Tint = term.Tint;
    }
};

// How one attempt is made up. The factors only explain: the amount comes from the rule itself.
class PanelDamage : public BaseViewObject {
public:
    PanelDamage(Node& list, const ActionAttemptHealth& attempt)
        : BaseViewObject("ScenePlayInfo/PanelDamage", &list),
          m_Attempt(attempt),
          m_Producer(attempt.Producer ? attempt.Producer->AsUnit() : nullptr),
          m_Consumer(attempt.Consumer->AsUnit()) {
        AddMorale();
        if (IsHeal(attempt))
            SetResultHeal();
        else
            SetResultAttack();
        ShowCritChance();
    }

    Range FinalValue;
    Range FinalCrit;

private:
    using FixHook = BaseSpellPassive::Fix (BaseSpellPassive::*)(int, const ActionAttemptHealth&) const;

    void SetResultAttack() {
        const bool isRanged = m_Producer && m_Producer->Info().AttackType == UNIT_ATTACK_TYPE::Range;
        const int defence = m_Producer ? ValueOf(m_Attempt.Consumer, isRanged ? DefendRange : DefendMelee) : 0;
        const int base = m_Producer ? ManagerActionResult::GetBaseDamage(*m_Producer, *m_Attempt.Consumer) : 0;
        ShowBase(Label("ATTACK"), ValueOf(m_Producer, Attack), m_Producer ? Label("DEFEND") : "-", defence, base);

        const Term ignore = TermOf(m_Producer, RateResistIgnore);
        const Term resist = ResistanceOf(m_Consumer, m_Attempt.DamageType);
        AddFactor(ignore, resist, std::max(LEAST_FACTOR, 100 - std::max(0, resist.Value - ignore.Value)));
        const Term send = TermOf(m_Producer, RateDamageSend), get = TermOf(m_Attempt.Consumer, RateDamageGet);
        AddFactor(send, get, std::max(LEAST_FACTOR, 100 + send.Value + get.Value));
        if (IsOrder()) {
            const bool isPlain = m_Attempt.SpellActive == SPELL_ACTIVE::Attack;
            AddOpposed(TermOf(m_Producer, isPlain ? RateIncreaseAttack : RateIncreaseSkill),
                       TermOf(m_Consumer, isPlain ? RateResistAttack : RateResistSkill));
            AddOpposed({}, TermOf(m_Attempt.Consumer, isRanged ? RateResistRange : RateResistMelee));
        }
        if (m_Attempt.Consumer->AsCity()) AddOpposed(TermOf(m_Producer, RateDamageCity), {});
        AddPassives(&BaseSpellPassive::OnTriggerDamageFixRateProducer,
                    &BaseSpellPassive::OnTriggerDamageFixRateConsumer);
        ShowAmount(ManagerActionResult::Instance().GetDamage(m_Attempt, ACTION_RESULT_PREDICT::Accurate));
    }

    void SetResultHeal() {
        const int power = ValueOf(m_Producer, Heal);
        ShowBase(Label("HEAL"), power, "-", 0, power);
        const Term send = TermOf(m_Producer, RateHealSend), get = TermOf(m_Consumer, RateHealGet);
        AddFactor(send, get, std::max(LEAST_FACTOR, 100 + send.Value + get.Value));
        AddPassives(&BaseSpellPassive::OnTriggerHealFixRateProducer, &BaseSpellPassive::OnTriggerHealFixRateConsumer);
        ShowAmount(ManagerActionResult::Instance().GetHeal(m_Attempt, ACTION_RESULT_PREDICT::Accurate));
    }

    // Fewer factors count for what a passive adds to the order.
    bool IsOrder() const { return m_Attempt.CastType == ATTEMPT_CAST_TYPE::SpellActive; }
    std::string Kind() const { return IsHeal(m_Attempt) ? "HEAL" : "DAMAGE"; }

    void ShowBase(const std::string& powerTitle, int power, const std::string& defenceTitle, int defence,
                  int base) const {
        SetText("Image (1)/Image/Text_1", powerTitle);
        SetText("Image (1)/Image/Text_2", std::to_string(power));
        SetText("Image (1)/Image (1)/Text_1", defenceTitle);
        SetText("Image (1)/Image (1)/Text_2", std::to_string(defence));
        SetText("Image (1)/Image (3)/Text_2", Percent(Scaled(100, m_Attempt.DamageRate)));
        SetText("Image (1)/Image (2)/Text_2", std::to_string(m_Attempt.DamageConstant));
        const float basic =
            m_Attempt.DamageRate * static_cast<float>(base) + static_cast<float>(m_Attempt.DamageConstant);
        SetText("Image (1)/Text (5)", Line("BASIC_" + Kind(), std::to_string(static_cast<int>(basic))));
    }

    void AddMorale() const {
        if (!m_Producer || !m_Attempt.NeedMoraleRate) return;
        const int morale = m_Producer->GetCurrentMorale();
        const Term term{HelperWord::GetNameAttribute(Morale), std::to_string(morale)};
        CreateView<InfoDamageAttribute>(Child("Image (2)"), term, Term{}, 50 + morale / 2);
    }

    // A factor to which neither side brings anything gets no row.
    void AddFactor(const Term& acting, const Term& target, int percent) const {
        if (acting.Value != 0 || target.Value != 0)
            CreateView<InfoDamageAttribute>(Child("Image (2)"), acting, target, percent);
    }

    void AddOpposed(const Term& acting, const Term& target) const {
        AddFactor(acting, target, std::max(LEAST_FACTOR, 100 + acting.Value - target.Value));
    }

    // The target's side shows what its passive wards off.
    void AddPassives(FixHook ofProducer, FixHook ofConsumer) const {
        if (IsOrder() || !IsHeal(m_Attempt)) {
            for (const auto& [name, rate] : AskPassives(m_Producer, ofProducer))
                AddFactor(PercentTerm(name, rate, true), {}, 100 + rate);
        }
        for (const auto& [name, rate] : AskPassives(m_Consumer, ofConsumer))
            AddFactor({}, PercentTerm(name, -rate, false), 100 + rate);
    }

    std::vector<std::pair<std::string, int>> AskPassives(const BaseUnit* unit, FixHook hook) const {
        if (!unit) return {};
        std::vector<std::pair<std::string, int>> rates;
        for (const GameSpellPassive& passive : unit->GetSpellPassiveList(PASSIVE_SPELL_VIEW::Working)) {
            const BaseSpellPassive& spell = ManagerSpellPassive::Instance().GetSpell(passive.SpellType);
            if (const auto rate = (spell.*hook)(unit->GetAttribute(SpellLevel), m_Attempt))
                rates.emplace_back(HelperWord::GetNameSpell(passive.SpellType), *rate);
        }
        return rates;
    }

    // A certain critical hit is in the amount already, as one more factor.
    void ShowAmount(DamageValue amount) {
        if (amount.IsCrit) {
            AddFactor(PercentTerm(HelperWord::GetNameAttribute(RateCritDamage), m_Attempt.CritDamage, true), {},
                      m_Attempt.CritDamage + 100);
        }
        FinalValue = {Scaled(amount.Value, 0.9f), Scaled(amount.Value, 1.1f)};
        FinalCrit = amount.IsCrit ? FinalValue : FinalValue.Times(m_Attempt.CritDamage + 100);
        SetText("Image (2)/Text (5)", Line("TOTAL_" + Kind(), FinalValue.Shown(IsHeal(m_Attempt))));
        Child("Image (2)/Text (5)").SetSiblingIndex(100);
        SetText("Image (3)/Text (5)", Line("CRIT_" + Kind(), FinalCrit.Shown(IsHeal(m_Attempt))));
    }

    void ShowCritChance() const {
        const ManagerSpellPassive& passives = ManagerSpellPassive::Instance();
        int chance = m_Attempt.CritRate;
        if (m_Producer) chance += passives.OnTriggerDamageFix(*m_Producer, true, m_Attempt).Crit;
        if (m_Consumer) chance += passives.OnTriggerDamageFix(*m_Consumer, false, m_Attempt).Crit;
        SetText("Image (3)/Image/Text_1", HelperWord::GetNameAttribute(RateCrit));
        SetText("Image (3)/Image/Text_2", Percent(IsOrder() ? std::clamp(chance, 0, 100) : 0));
        SetText("Image (3)/Image (3)/Text_1", HelperWord::GetNameAttribute(RateCritDamage));
        SetText("Image (3)/Image (3)/Text_2", Percent(m_Attempt.CritDamage + 100));
    }

    const ActionAttemptHealth m_Attempt;
    // Each null unless it is a unit. A city too has armour and takes more or less, but no more than that.
    const BaseUnit* m_Producer;
    const BaseUnit* m_Consumer;
};

}  // namespace

InfoDamage::InfoDamage(const BaseUnit& unit, const BaseMapObject& target,
                       const std::vector<ActionAttemptHealth>& attempts)
    : BaseViewObject("ScenePlayInfo/InfoDamage") {
    ShowSide(unit, "PanelFace/ImageFace/Face (1)", "PanelFace/Text");
    ShowSide(target, "PanelFace/ImageFace (1)/Face (1)", "PanelFace/Text (1)");
    if (attempts.empty()) return;

    Range total, critical;
    for (const ActionAttemptHealth& attempt : attempts) {
        const PanelDamage& panel = CreateView<PanelDamage>(Child("PanelDamageAll"), attempt);
        total += panel.FinalValue;
        critical += panel.FinalCrit;
    }
    const bool isHeal = IsHeal(attempts.front());
    SetText("PanelFace/Text (5)", Line(isHeal ? "ALL_HEAL_TOTAL" : "ALL_DAMAGE_TOTAL", total.Shown(isHeal)));
    SetText("PanelFace/Text (6)", Line(isHeal ? "ALL_HEAL_CRIT" : "ALL_DAMAGE_CRIT", critical.Shown(isHeal)));
}

void InfoDamage::ShowSide(const BaseMapObject& object, std::string_view face, std::string_view healthLine) const {
    if (const BaseUnit* unit = object.AsUnit()) {
        Get<Image>(face).SetSprite(GetUnitFace(unit->Info().UnitType));
        SetText(healthLine, Line("HEALTH", std::to_string(unit->GetCurrentHealth())));
        return;
    }
    const BaseCity& city = *object.AsCity();
    Get<Image>(face).SetSprite(GetCityPicture(city));
    SetText(healthLine, Line("HEALTH", std::to_string(city.GetCurrentHealth())));
}
