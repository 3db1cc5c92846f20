#include "ui/editor_popups/pickers/Pickers.h"

#include "core/CreatorPopUp.h"
#include "core/HelperWord.h"
#include "editor/EditorObjects.h"
#include "engine/widgets/ScrollView.h"
#include "game/GameSetting.h"
#include "objects/ConfigBuilding.h"
#include "objects/ManagerItem.h"
#include "spells/ManagerSpellActive.h"
#include "spells/ManagerSpellAttribute.h"
#include "spells/ManagerSpellAura.h"
#include "spells/ManagerSpellPassive.h"
#include "ui/common/BaseButton.h"
#include "ui/editor/Cards.h"
#include "ui/play/NodeCard.h"
#include "ui/play/NodeInfoCard.h"

namespace {

const RegisterPopUp<PickSpell, PickObjectImage, PickItemEditor, PickCardBuildingEditor> EDITOR_PICKERS;

}  // namespace

template <class Card, class Choice>
void BaseEditorPicker::SetChoices(const std::vector<Choice>& choices, const std::optional<Choice>& current, auto fill,
                                  auto select) {
    Get<BaseButton>("ButtonOk").SetInteractable(!choices.empty());
    ScrollView& list = Get<ScrollView>("List");
    for (const Choice& choice : choices) {
        Card& card = Card::Create(list.Content());
        card.GetNode().Name = ToText(choice);
        std::invoke(fill, card, choice);
        const auto tap = [this, &card, choice, select] {
            if (m_Selected) m_Selected->SetSelect(false);
            m_Selected = &card;
            card.SetSelect(true);
            select(choice);
        };
        card.SetAction(tap);
        if (!m_Selected || choice == current) tap();
    }
    if (m_Selected) list.ScrollIntoView(m_Selected->GetNode());
}

template <class Choice>
void BaseEditorPicker::SetResult(const PickAction<Choice>& action, const Choice& choice) {
    OnClick("ButtonOk", [this, action, choice] {
        action(choice);
        Close();
    });
}

// ---- Spells ----

template <class Id>
void PickSpell::SetSpells(const auto& registry, auto isOffered, const PickAction<Id>& action,
                          std::optional<Id> current) {
    std::vector<Id> spells;
    for (const auto* spell : registry.GetDicSpell())
        if (isOffered(spell->Info())) spells.push_back(spell->Id());

    const auto fill = [](ButtonEditorSpell& card, Id spell) { card.SetSpell(spell); };
    SetChoices<ButtonEditorSpell>(spells, current, fill, [this, action](Id spell) {
        SetText("Info/Name", HelperWord::GetNameSpell(spell));
        SetText("Info/Text", ButtonEditorSpell::Describe(spell));
        SetResult(action, spell);
    });
}

void PickSpell::SetDataActive(const PickAction<SPELL_ACTIVE>& action, std::optional<SPELL_ACTIVE> spell) {
    const auto isSkill = [](const SpellInfoActive& info) { return !info.IsCommonSpell; };
    SetSpells(ManagerSpellActive::Instance(), isSkill, action, spell);
}

void PickSpell::SetDataPassive(const PickAction<SPELL_PASSIVE>& action, std::optional<SPELL_PASSIVE> spell) {
    const auto isOffered = [](const auto& info) { return !info.IgnoreEditor; };
    SetSpells(ManagerSpellPassive::Instance(), isOffered, action, spell);
}

void PickSpell::SetDataAura(const PickAction<SPELL_AURA>& action, std::optional<SPELL_AURA> spell) {
    const auto isCarried = [](const SpellInfoAura& info) {
        return info.ObjectType == SPELL_AURA_OBJECT_TYPE::Unit || info.ObjectType == SPELL_AURA_OBJECT_TYPE::Item;
    };
    SetSpells(ManagerSpellAura::Instance(), isCarried, action, spell);
}

void PickSpell::SetDataAttribute(const PickAction<SPELL_ATTRIBUTE>& action, std::optional<SPELL_ATTRIBUTE> spell) {
    const auto any = [](const auto&) { return true; };
    SetSpells(ManagerSpellAttribute::Instance(), any, action, spell);
}

// ---- Units and magics ----

template <class Choice>
void PickObjectImage::SetObjects(const std::vector<Choice>& list, const PickAction<Choice>& action,
                                 const std::optional<Choice>& current, auto fill) {
    SetChoices<ButtonObjectCard>(list, current, fill,
                                 [this, action](const Choice& choice) { SetResult(action, choice); });
    if (current) SetResult(action, *current);
}

void PickObjectImage::SetDataUnit(const std::vector<std::string>& list, const PickAction<std::string>& action,
                                  const std::optional<std::string>& unit) {
    SetObjects(list, action, unit, &ButtonObjectCard::SetUnit);
}

void PickObjectImage::SetDataMagic(const std::vector<SPELL_MAGIC>& list, const PickAction<SPELL_MAGIC>& action,
                                   std::optional<SPELL_MAGIC> magic) {
    SetObjects(list, action, magic, &ButtonObjectCard::SetMagic);
}

// ---- Items ----

PickItemEditor::PickItemEditor() : BasePickCard(NAME, "UI_WORD_PICKCARDITEM_TITLE") {}

void PickItemEditor::SetData(const std::string& item, PickAction<std::string> callBack, bool forUnit,
                             std::optional<EQUIP_POSITION> kind, bool isBaseList) {
    m_IsBaseList = isBaseList;
    SetSelectButton(std::move(callBack));

    const GameSetting* setting = ConfigGame::Instance().GetSetting();
    const bool isOwn = !isBaseList && setting && setting->ItemTable;
    std::vector<std::string> items;
    std::size_t index = 0;
    for (const auto& [key, row] : isOwn ? *setting->ItemTable : ConfigItem::Instance().GetDicItem()) {
        if (forUnit && !ManagerItem::Instance().CheckItemCanBeUseUnit(row, ConfigItem::ITEM_UNIT_MAX_LEVEL)) continue;
        if (kind && row.Position != kind) continue;
        if (key == item) index = items.size();
        items.push_back(key);
    }
    SetChoices(std::move(items), {}, index);
}

void PickItemEditor::Fill(NodeCard& card, const std::string& item) const { card.SetItem(item, m_IsBaseList); }
void PickItemEditor::Describe(const std::string& item) { m_Info.SetItem(item); }

// ---- Buildings ----

PickCardBuildingEditor::PickCardBuildingEditor() : BasePickCard(NAME, "UI_WORD_PICKCARDBUILDING_TITLE") {}

void PickCardBuildingEditor::SetData(const CityEditor& city, int slot,
                                     std::function<void(int, const std::string&)> callBack) {
    SetSelectButton([slot, callBack = std::move(callBack)](const std::string& type) { callBack(slot, type); });

    std::vector<std::string> buildings;
    for (const auto& [type, row] : ConfigBuilding::Instance().GetDicBuilding())
        if ((row.UseType == BUILDING_USE_TYPE::Main) == (slot == 0) && !city.CheckBuilding(type))
            buildings.push_back(type);
    SetChoices(std::move(buildings), {});
}

void PickCardBuildingEditor::Fill(NodeCard& card, const std::string& buildingType) const {
    card.SetBuilding(buildingType, 0);
}

void PickCardBuildingEditor::Describe(const std::string& buildingType) { m_Info.SetBuilding(buildingType, 0, 0); }
