#include "ui/play/NodeSpell.h"

#include "core/HelperWord.h"
#include "engine/widgets/Image.h"
#include "game/MyGameManager.h"
#include "objects/BasePlayerObject.h"
#include "objects/BaseUnit.h"
#include "spells/ManagerSpellActive.h"
#include "spells/ManagerSpellAura.h"
#include "spells/ManagerSpellMagic.h"
#include "ui/play/PlayPictures.h"
#include "upgrades/ConfigUpgradeUnitSpe.h"

namespace {

const char* TemplateOf(SPELL_LAYOUT layout) {
    switch (layout) {
        case SPELL_LAYOUT::Play: return "ScenePlay/NodeSpell";
        case SPELL_LAYOUT::Magic: return "ScenePlay/NodeSpellMagic";
        case SPELL_LAYOUT::Encyclopedia: break;
    }
    return "Common/NodeSpellEncyc";
}

// A line for each of the unit's specialities that changes the spell.
template <class Id>
std::string GetSpecialities(const BaseUnit* unit, std::optional<Id> UpgradeUnitSpeNode::* kind, Id spell, int level) {
    std::string lines;
    if (!unit) return lines;
    for (const UPGRADE_UNIT_SPE upgrade : unit->DataVariable().UpgradeSpeList) {
        if (ConfigUpgradeUnitSpe::Instance().GetUpgrade(upgrade).*kind == spell)
            lines += HelperWord::GetInfoUpgradeUnitSpe(upgrade, level) + "\n";
    }
    return lines;
}

}  // namespace

NodeSpell::NodeSpell(SPELL_LAYOUT layout, Node& parent) : BaseViewObject(TemplateOf(layout), &parent) {}

void NodeSpell::SetSpell(SPELL_ACTIVE spell, int level, const BaseUnit& unit) {
    const BaseSpellActive& skill = ManagerSpellActive::Instance().GetSpell(spell);
    SpellInfoActive info = skill.Info();
    if (!info.IsCommonSpell) info.CoolDown = skill.GetWait(unit, {});  // the buttons of commands never rest
    if (info.Range) info.Range = skill.GetSpellRange(unit);
    SetSkill(info, level, unit.Info().DamageType);
    SetInfo(HelperWord::GetInfoSpell(spell, level, false) + "\n" +
            GetSpecialities(&unit, &UpgradeUnitSpeNode::SpellActive, spell, level));
}

void NodeSpell::SetSpell(SPELL_ACTIVE spell, int level, DAMAGE_TYPE damageType) {
    SetSkill(ManagerSpellActive::Instance().GetInfo(spell), level, damageType);
}

void NodeSpell::SetSkill(const SpellInfoActive& info, int level, DAMAGE_TYPE damageType) {
    Boxes boxes{.CoolDown = ToText(info.CoolDown)};
    if (info.Range) boxes.Range = Format("{0} - {1}", info.Range->Min, info.Range->Max);
    if (info.ResultType == SPELL_RESULT_TYPE::Damage)
        boxes.Damage = HelperWord::GetNameDamageType(info.DamageType.value_or(damageType));

    SetText("Text", HelperWord::GetNameSpell(info.SpellType, level));
    SetIcon("bg_jineng_yuan2", GetSpellIcon(info.SpellType));
    SetInfo(HelperWord::GetInfoSpell(info.SpellType, level, false));
    SetBoxes(boxes);
}

void NodeSpell::SetSpell(SPELL_ATTRIBUTE spell, int level, const BaseUnit* unit) {
    SetText("Text", HelperWord::GetNameSpell(spell, level));
    SetIcon("bg_jineng_liubian2", GetSpellIcon(spell));
    SetInfo(HelperWord::GetInfoSpell(spell, level) + "\n\n" +
            GetSpecialities(unit, &UpgradeUnitSpeNode::SpellAttribute, spell, level));
    SetBoxes({});
}

void NodeSpell::SetSpell(SPELL_PASSIVE spell, int level, const BaseUnit* unit) {
    SetText("Text", HelperWord::GetNameSpell(spell, level));
    SetIcon("bg_jineng_fang2", GetSpellIcon(spell));
    SetInfo(HelperWord::GetInfoSpell(spell, level) + "\n\n" +
            GetSpecialities(unit, &UpgradeUnitSpeNode::SpellPassive, spell, level));
    SetBoxes({});
}

void NodeSpell::SetSpell(SPELL_AURA spell, int level) {
    const SpellInfoAura& info = ManagerSpellAura::Instance().GetInfo(spell);
    SetText("Text", HelperWord::GetNameSpell(spell, level));
    SetIcon("bg_jineng_fang2", GetSpellIcon(spell));
    SetInfo(HelperWord::GetInfoSpell(spell, level));
    SetBoxes({.Range = ToText(info.Range)});
}

void NodeSpell::SetSpell(SPELL_MAGIC spell, int level, int playerIndex) {
    const ManagerSpellMagic& magics = ManagerSpellMagic::Instance();
    const SpellInfoMagic& info = magics.GetInfo(spell);
    Boxes boxes{.CoolDown = ToText(magics.GetMagicCoolDown(spell, playerIndex))};
    if (info.Range != 0) boxes.Range = ToText(info.Range);
    if (info.DamageType) boxes.Damage = HelperWord::GetNameDamageType(*info.DamageType);

    std::string text = HelperWord::GetInfoSpell(spell, level, false);
    if (PlayerOf(playerIndex).CheckMagicUpgrade(spell)) text += "\n" + HelperWord::GetInfoMagicUpgrade(spell, level);

    SetText("Text", HelperWord::GetNameSpell(spell, level));
    SetInfo(std::move(text));
    SetBoxes(boxes);
}

void NodeSpell::SetIcon(std::string_view frame, const Sprite* icon) {
    Get<Image>("ImageKuang").SetSprite("UI/Card", frame);
    Get<Image>("ImageIcon").SetSprite(icon);
}

// The block is as high as its text, so line breaks at the end would show as a hole.
void NodeSpell::SetInfo(std::string text) {
    while (text.ends_with('\n')) text.pop_back();
    SetText("Panel (1)/Text (1)", text);
}

void NodeSpell::SetBoxes(const Boxes& boxes) {
    int number = 0;
    bool hasAny = false;
    for (const std::string& text : {boxes.CoolDown, boxes.Range, boxes.Damage}) {
        const std::string box = Format("Panel (1)/Panel/Image ({0})", ++number);
        Child(box).SetActive(!text.empty());
        SetText(box + "/Text", text);
        hasAny |= !text.empty();
    }
    Child("Panel (1)/Panel").SetActive(hasAny);
}
