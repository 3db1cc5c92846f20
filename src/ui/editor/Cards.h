#pragma once

#include <functional>
#include <optional>
#include <string>

#include "ui/common/BaseViewObject.h"

struct ItemConfig;
struct Sprite;
enum class SPELL_ACTIVE : int;
enum class SPELL_ATTRIBUTE : int;
enum class SPELL_AURA : int;
enum class SPELL_MAGIC : int;
enum class SPELL_PASSIVE : int;
enum class TILE_TYPE : int;

// A button with the picture and the name of one thing. Make it on a node of its block in EditorCards.ui, or with
// `Create` at the end of a list.
class BaseEditorCard : public BaseViewObject {
public:
    explicit BaseEditorCard(Node& node);

    void SetAction(std::function<void()> action);
    void SetSelect(bool isSelected);
    // A plus sign in place of the picture and the name.
    void SetEmpty();
    void HideName();

protected:
    void Show(const std::string& name, const Sprite* picture);
};

class ButtonObjectCard : public BaseEditorCard {
public:
    using BaseEditorCard::BaseEditorCard;
    static ButtonObjectCard& Create(Node& list);

    void SetTile(TILE_TYPE type);
    void SetCity(const std::string& cityType);
    void SetUnit(const std::string& unitType);
    void SetMagic(SPELL_MAGIC magic);
};

// In the colour of the item's grade.
class ButtonItemCard : public BaseEditorCard {
public:
    using BaseEditorCard::BaseEditorCard;
    static ButtonItemCard& Create(Node& list);

    void SetItemData(const ItemConfig& item);
};

// The shape of the frame tells the spell's kind.
class ButtonEditorSpell : public BaseEditorCard {
public:
    using BaseEditorCard::BaseEditorCard;
    static ButtonEditorSpell& Create(Node& list);

    void SetSpell(SPELL_ACTIVE spell);
    void SetSpell(SPELL_PASSIVE spell);
    void SetSpell(SPELL_AURA spell);
    void SetSpell(SPELL_ATTRIBUTE spell);
    // For a place that may be empty. Resting on it describes the spell.
    template <class Id>
    void SetSlot(std::optional<Id> spell) {
        if (!spell) return ClearSlot();
        SetSpell(*spell);
        Explain(Describe(*spell));
    }

    static std::string Describe(SPELL_ACTIVE spell);
    static std::string Describe(SPELL_PASSIVE spell);
    static std::string Describe(SPELL_AURA spell);
    static std::string Describe(SPELL_ATTRIBUTE spell);

private:
    void ShowSpell(const std::string& name, const Sprite* icon, std::string_view frame);
    void Explain(const std::string& description);
    void ClearSlot();
};
