#pragma once

#include <optional>

#include "ui/play_popups/Purchase.h"

class BaseCity;
class NodeAttributeList;
class NodeFace;
class NodeInfoCard;

// A castle's nine building slots. Its owner builds, raises and pulls down here; anybody else may look.
class UpgradeExpCity : public BaseUpgradePopUp {
public:
    static constexpr POPUP_NAME NAME = POPUP_NAME::UpgradeExpCity;

    UpgradeExpCity();
    void SetData(BaseCity& city);
    void UpdateView(const ViewParts& = {}) override;
    void OnClose() override;

private:
    Node& Slot(int slot) const;
    bool CanBuildIn(int slot) const;
    void ShowSlot(int slot);
    void ShowSelected();
    void ShowAdvice();

    void OnTapBuilding(int slot);
    void OnTapRemove();
    void OnTapUpgrade();

    NodeFace& m_Face;
    NodeAttributeList& m_Attributes;
    NodeInfoCard& m_Info;
    BaseCity* m_City = nullptr;
    std::optional<int> m_BuildingIndex;
};
