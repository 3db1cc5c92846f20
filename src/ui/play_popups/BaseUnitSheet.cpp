#include "ui/play_popups/BaseUnitSheet.h"

#include "objects/BaseUnit.h"
#include "ui/common/BaseButton.h"
#include "ui/play/NodeAttributeList.h"
#include "ui/play/NodeFace.h"
#include "ui/play/NodeUnitBasicInfo.h"

namespace {

constexpr float GAP = 18;

Rect RectInParent(const Node& node) {
    const Vector2 place = node.LocalPosition().XY();
    return {place + node.LocalRect().Min, place + node.LocalRect().Max};
}

}  // namespace

BaseUnitSheet::BaseUnitSheet(POPUP_NAME name, const std::string& dir)
    : BaseUIPopUp(name, dir),
      m_Face(CreateView<NodeFace>(Child("NodeFace"))),
      m_BasicInfo(CreateView<NodeUnitBasicInfo>(Child("Panel"))),
      m_Attributes(CreateView<NodeAttributeList>(Child("Image (3)"))) {
    Get<BaseButton>("Button").OnClick = [this] { Close(); };
}

void BaseUnitSheet::SetData(BaseUnit& unit) {
    m_Unit = &unit;
    m_Face.SetObject(unit);
    UpdateView();
}

void BaseUnitSheet::UpdateView(const ViewParts&) {
    m_Face.UpdateView();
    m_BasicInfo.SetUnit(*m_Unit);
    m_Attributes.Show(*m_Unit);

    // The attributes take the room that the rules leave.
    Rect room = RectInParent(m_Attributes.GetNode());
    room.Max.y = RectInParent(m_BasicInfo.GetNode()).Min.y - GAP;
    m_Attributes.GetNode().SetRect(room);
}
