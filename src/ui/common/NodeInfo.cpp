#include "ui/common/NodeInfo.h"

#include "core/ManagerUI.h"

NodeInfo::NodeInfo(const std::string& text) : BaseViewObject("Common/NodeInfo", &ManagerUI::Instance().CanvasHolder()) {
    SetText("Image/Text", text);
}

NodeInfo::NodeInfo(const std::string& title, const std::string& content)
    : BaseViewObject("ScenePlay/NodeInfoTitle", &ManagerUI::Instance().CanvasHolder()) {
    SetText("Image/Text", title);
    SetText("Image/Text (1)", content);
}

NodeTip::NodeTip(const std::string& text) : BaseViewObject("ScenePlay/NodeTip", &ManagerUI::Instance().CanvasHolder()) {
    SetText("Text", text);
}
