#pragma once

#include <vector>

#include "core/BaseUI.h"

class BaseUnit;
class Image;
class NodeAttributeList;
class NodeFace;
class NodeInfoUpgrade;

// A hero's board. A slot tells what it holds once it is in reach: by the centre, or beside one that is taken.
class UpgradeHero : public BaseUIPopUp {
public:
    static constexpr POPUP_NAME NAME = POPUP_NAME::UpgradeHero;

    UpgradeHero();
    void SetData(BaseUnit& hero);
    void UpdateView(const ViewParts& = {}) override;

private:
    struct Link {
        int From;
        int To;
        Image* Line;
    };

    Node& Slot(int slot) const;
    void AddLink(int from, int to);
    bool IsTaken(int slot) const;
    bool IsInReach(int slot) const;
    void ShowSlot(int slot);

    void OnUpgrade();
    void OnTapRefresh();

    NodeFace& m_Face;
    NodeAttributeList& m_Attributes;
    NodeInfoUpgrade& m_Info;
    std::vector<Link> m_ListLink;
    BaseUnit* m_Unit = nullptr;
    int m_Select = 0;
};
