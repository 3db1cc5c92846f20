#pragma once

#include <set>

#include "core/BaseUI.h"
#include "core/ConfigAttribute.h"
#include "ui/encyclopedia/ConfigEncyclopedia.h"

class ButtonEncyclopedia;
class NodeCard;
struct Sprite;
struct UnitDataConstant;

// The book of rules and of all things in the game. It needs no running game.
// Encyclopedia.cpp has the tabs and the list, EncyclopediaPages.cpp the page of each kind of entry.
class Encyclopedia : public BaseUIPopUp {
public:
    static constexpr POPUP_NAME NAME = POPUP_NAME::Encyclopedia;

    Encyclopedia();

    // Without a place it stays where it is.
    void OnSelect(const std::optional<EncyclopediaSelect>& select);
    // Its parts are "BIG", "SMALL" and "RIGHT".
    void UpdateView(const ViewParts& parts = {}) override;

private:
    void OnSelectSmall(const EncyclopediaSelect& select);
    void ListSections();
    void AddNewSmallButton(std::size_t index, const EncyclopediaSelect& select);
    void ScrollToSelection() const;

    void ShowPage();
    void Clean();
    void SetUpBasic(const EncyclopediaEntry& entry);
    void SetUpRace(const std::string& race);
    void SetUpUnit(const std::string& unitType);
    void SetUpCity(const std::string& cityType);
    void SetUpItem(const std::string& itemType);
    void SetUpKnowledge(const std::string& knowledge);
    void SetUpBuilding(const std::string& buildingType);
    void SetUpMagic(SPELL_MAGIC magic);
    void SetUpAttribute(const AttributeMap& values, const std::vector<GAME_ATTRIBUTE>& attributes);
    void SetUpSpell(const UnitDataConstant& row);
    void Describe(std::string text);
    void ShowPortrait(const Sprite* picture);
    Node& Block(std::string_view name) const;

    EncyclopediaSelect m_Select;
    std::set<ENCYC_SECTION_SMALL> m_OpenSections;
    std::vector<ButtonEncyclopedia*> m_ListSectionSmallButton;  // those beyond the list are hidden
    NodeCard& m_Card;
};
