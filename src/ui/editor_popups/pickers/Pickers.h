#pragma once

#include <functional>
#include <optional>
#include <string>
#include <vector>

#include "core/ManagerUI.h"
#include "spells/SpellIds.h"
#include "ui/editor_popups/BaseEditorPopUp.h"
#include "ui/play_popups/BasePickCard.h"

class BaseEditorCard;
class CityEditor;
enum class EQUIP_POSITION : int;

// Pickers store nothing. Each hands the choice to its opener and closes then; backing out calls nothing.
template <class Choice>
using PickAction = std::function<void(const Choice&)>;

// A list of the editor's cards, of which one is selected, and an OK button.
class BaseEditorPicker : public BaseEditorPopUp {
protected:
    explicit BaseEditorPicker(POPUP_NAME name) : BaseEditorPopUp(name) {}

    // `fill(card, choice)` draws a card. `select(choice)` runs at each selection, the first one included.
    template <class Card, class Choice>
    void SetChoices(const std::vector<Choice>& choices, const std::optional<Choice>& current, auto fill, auto select);
    template <class Choice>
    void SetResult(const PickAction<Choice>& action, const Choice& choice);

private:
    BaseEditorCard* m_Selected = nullptr;
};

// The spells of one kind that a map may hand out.
class PickSpell : public BaseEditorPicker {
public:
    static constexpr POPUP_NAME NAME = POPUP_NAME::PickSpell;

    // Opens it for the kind of `spell`.
    template <class Id>
    static void Open(const PickAction<Id>& action, std::optional<Id> spell) {
        PickSpell& picker = ManagerUI::Instance().StartPopUp<PickSpell>();
        if constexpr (std::is_same_v<Id, SPELL_ACTIVE>) picker.SetDataActive(action, spell);
        if constexpr (std::is_same_v<Id, SPELL_PASSIVE>) picker.SetDataPassive(action, spell);
        if constexpr (std::is_same_v<Id, SPELL_AURA>) picker.SetDataAura(action, spell);
        if constexpr (std::is_same_v<Id, SPELL_ATTRIBUTE>) picker.SetDataAttribute(action, spell);
    }

    PickSpell() : BaseEditorPicker(NAME) {}
    void SetDataActive(const PickAction<SPELL_ACTIVE>& action, std::optional<SPELL_ACTIVE> spell);
    void SetDataPassive(const PickAction<SPELL_PASSIVE>& action, std::optional<SPELL_PASSIVE> spell);
    void SetDataAura(const PickAction<SPELL_AURA>& action, std::optional<SPELL_AURA> spell);
    void SetDataAttribute(const PickAction<SPELL_ATTRIBUTE>& action, std::optional<SPELL_ATTRIBUTE> spell);

private:
    template <class Id>
    void SetSpells(const auto& registry, auto isOffered, const PickAction<Id>& action, std::optional<Id> current);
};

// The unit types or magics that the opener lists. Until a card is tapped the result is the current value, listed or
// not.
class PickObjectImage : public BaseEditorPicker {
public:
    static constexpr POPUP_NAME NAME = POPUP_NAME::PickObjectImage;

    PickObjectImage() : BaseEditorPicker(NAME) {}
    void SetDataUnit(const std::vector<std::string>& list, const PickAction<std::string>& action,
                     const std::optional<std::string>& unit);
    void SetDataMagic(const std::vector<SPELL_MAGIC>& list, const PickAction<SPELL_MAGIC>& action,
                      std::optional<SPELL_MAGIC> magic);

private:
    template <class Choice>
    void SetObjects(const std::vector<Choice>& list, const PickAction<Choice>& action,
                    const std::optional<Choice>& current, auto fill);
};

class PickItemEditor : public BasePickCard {
public:
    static constexpr POPUP_NAME NAME = POPUP_NAME::PickItemEditor;

    PickItemEditor();
    // `item` is selected, if it is listed. `forUnit` leaves out what only heroes wear, and `isBaseList` passes over the
    // map's own table.
    void SetData(const std::string& item, PickAction<std::string> callBack, bool forUnit,
                 std::optional<EQUIP_POSITION> kind, bool isBaseList);

private:
    void Fill(NodeCard& card, const std::string& item) const override;
    void Describe(const std::string& item) override;

    bool m_IsBaseList = false;
};

// The buildings of all races that fit a slot and that the city does not have yet.
class PickCardBuildingEditor : public BasePickCard {
public:
    static constexpr POPUP_NAME NAME = POPUP_NAME::PickCardBuildingEditor;

    PickCardBuildingEditor();
    void SetData(const CityEditor& city, int slot,
                 std::function<void(int slot, const std::string& buildingType)> callBack);

private:
    void Fill(NodeCard& card, const std::string& buildingType) const override;
    void Describe(const std::string& buildingType) override;
};
