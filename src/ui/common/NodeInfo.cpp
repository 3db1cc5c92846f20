#include "ui/common/NodeInfo.h"

#include "core/BaseUI.h"
#include "core/ManagerUI.h"
#include "engine/Window.h"
#include "ui/common/PlaceBox.h"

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
    for (const char* part : {"Canvas/Window", "Canvas/WindowTitle"}) {
        const Node* node = popUps.size() > m_PopUpsBelow ? popUps.back()->GetNode().Find(part) : nullptr;
        if (node) boxes.push_back(node->WorldRect());
    }
    PlaceBox(GetNode(), wantedMiddle, boxes);
}
