#pragma once

#include <optional>
#include <string>
#include <vector>

#include "core/BaseUI.h"
#include "map/RowCol.h"

class BaseViewObject;
struct TouchParams;
enum class SPELL_MAGIC : int;

// What the tray offers, in the order of the recruit row.
enum class CREATOR_MODE {
    Unit = 1,
    Hero,
    MercenaryHero,
    OceanUnit,
    OceanHero,
    Mercenary,
    Dragon,
    Element,
    GodMagic,
    Magic,
};

// The tray of cards that the person drags onto the map, to recruit a unit or to cast a magic.
// ObjectCreator.cpp has the cards, ObjectCreatorDrag.cpp what the pointer does with them.
class ObjectCreator : public BaseUI {
public:
    static constexpr int CARD_COUNT = 9;

    explicit ObjectCreator(Node& parent);

    // Whom the person recruits besides his own race, if he holds their city. Null for a mode that needs none.
    static const char* GetPeople(CREATOR_MODE mode);
    // Why the player is refused a card whatever he pays. Its picture shows a lock, or the turns to wait.
    static std::optional<std::string> GetLock(const std::string& unitType, int playerIndex);
    static std::optional<std::string> GetLock(SPELL_MAGIC magic, int playerIndex);

    void OnOpen(CREATOR_MODE mode);
    // Also ends a drag and takes all highlights off the map.
    void OnClose();
    // Empty while the tray is closed.
    std::optional<CREATOR_MODE> OpenMode() const { return m_Mode; }

    // Its one part is "UNIT".
    void UpdateView(const ViewParts& parts = {}) override;

private:
    // Cards are counted on the page that is shown. The tray holds units or magics, never both.
    Node& Card(int card) const;
    int CardsShown() const;
    bool HasMagic() const { return m_Mode >= CREATOR_MODE::GodMagic; }
    const std::string& UnitOf(int card) const { return m_ListUnitAll[m_PageIndex * CARD_COUNT + card]; }
    bool HasNextPage() const { return (m_PageIndex + 1) * CARD_COUNT < std::ssize(m_ListUnitAll); }
    void TurnPage(int step);

    bool OnTouch(const TouchParams& touch);
    std::optional<int> GetTouchIndex(Vector2 point) const;
    // Whether the card may be played now; if not, a tip says why.
    bool CheckCard(int card) const;
    void StartDrag(int card);
    // Empty where the card would not be played: over the interface, or for a magic over the tray.
    std::optional<Vector2> GetDragPixel(const TouchParams& touch) const;
    void MoveDrag(std::optional<Vector2> pixel);
    // What the magic would do there, or without a centre, what it could do.
    void ShowMagic(std::optional<RowCol> centre) const;
    void Drop(RowCol cell);
    void CleanAll();

    void RestOn(std::optional<int> card, float dt);
    void Describe(int card);
    void CleanTempNode();

    std::optional<CREATOR_MODE> m_Mode;
    int m_PlayerIndex = 0;
    int m_PageIndex = 0;
    std::vector<std::string> m_ListUnitAll;
    std::vector<SPELL_MAGIC> m_ListMagic;

    Handle<Node> m_TempObject;  // the figure or marker that follows the pointer, for as long as a drag lasts
    int m_CurrentIndex = 0;
    std::optional<RowCol> m_TargetRowCol;

    Handle<BaseViewObject> m_TempInfoNode;
    std::optional<int> m_AboveIndex;
    float m_RestSeconds = 0;
};
