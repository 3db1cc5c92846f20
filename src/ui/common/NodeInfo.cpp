#include "ui/common/NodeInfo.h"

#include "core/BaseUI.h"
#include "core/ManagerUI.h"
#include "engine/Window.h"
#include "ui/common/PlaceBox.h"

namespace {

constexpr float TITLE_RISE = 32;  // of a title over its window
constexpr float TOP_BAR = 70;     // units at the upper edge, where the turn and the gold are

const Node* FindWindow(const BaseUIPopUp& popUp) {
    const Node* window = popUp.GetNode().Find("Canvas/Window");
    return window ? window : popUp.GetNode().Find("Canvas/Image");  // as the picks of a challenge call theirs
}

}  // namespace

NodeInfo::NodeInfo(const std::string& text) : BaseViewObject("Common/NodeInfo", &ManagerUI::Instance().CanvasHolder()) {
    SetText("Image/Text", text);
}

NodeInfo::NodeInfo(const std::string& title, const std::string& content)
    : BaseViewObject("ScenePlay/NodeInfoTitle", &ManagerUI::Instance().CanvasHolder()) {
    SetText("Image/Text", title);
    SetText("Image/Text (1)", content);
}

NodeTip::NodeTip(const std::string& text)
    : BaseViewObject("ScenePlay/NodeTip", &ManagerUI::Instance().CanvasHolder()),
      m_PopUpsBelow(ManagerUI::Instance().OpenPopUps().size()) {
    SetText("Text", text);
    EnableUpdate();
    Place(Window::Instance().Size() / 2);
}

void NodeTip::OnUpdate(float) { Place(GetNode().WorldRect().Centre()); }

void NodeTip::Place(Vector2 wantedMiddle) {
    const Node& canvas = ManagerUI::Instance().CanvasHolder();
    std::vector<Rect> boxes;
    bool isOlder = true;
    for (const auto& other : canvas.Children()) {
        const bool isSelf = other.get() == &GetNode();
        if (isSelf) isOlder = false;
        if (isSelf || !other->IsActive() || other->IsDestroyed() || (isOlder && other->TryGet<NodeTip>())) continue;
        const Node* ground = other->Find("Image");  // of a hover box, whose own node is only a point
        boxes.push_back((other->Size() == Vector2{} && ground ? ground : other.get())->WorldRect());
    }
    const std::vector<BaseUIPopUp*> popUps = ManagerUI::Instance().OpenPopUps();
    if (const Node* window = popUps.size() > m_PopUpsBelow ? FindWindow(*popUps.back()) : nullptr) {
        const Vector2 screen = Window::Instance().Size();
        const float scale = Window::Instance().Scale();
        boxes.push_back(window->WorldRect());
        boxes.back().Max.y += TITLE_RISE * scale;
        boxes.push_back({{0, screen.y - TOP_BAR * scale}, screen});
    }
    PlaceBox(GetNode(), wantedMiddle, boxes);
}
