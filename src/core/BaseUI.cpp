#include "core/BaseUI.h"

#include "core/CreatorPopUp.h"
#include "core/ManagerUI.h"
#include "engine/scene/Canvas.h"
#include "engine/templates/Templates.h"

BaseUI::BaseUI(const std::string& dir, Node* parent) : BaseUI(Templates::Instance().Instantiate("UI/" + dir, parent)) {}

BaseUI::BaseUI(Node& root) : View(root, root.Child("Canvas")) {}

int BaseUI::Zorder() const { return Get<Canvas>().Order(); }

void BaseUI::SetZorder(int order) { Get<Canvas>().SetOrder(order); }

BaseUIPopUp::BaseUIPopUp(POPUP_NAME name, const std::string& dir)
    : BaseUI("PopUp/" + dir, &ManagerUI::Instance().PopUpLayer()), PopUpName(name) {}

void BaseUIPopUp::Close() { ManagerUI::Instance().ClosePopUp(*this); }

BaseUISceneControl::BaseUISceneControl() : Component(Node::Create("Interface")) {}

BaseUIPopUp* BaseUISceneControl::GetConstantPopUp(POPUP_NAME name) const {
    const auto found = m_DicConstantPopUp.find(name);
    return found == m_DicConstantPopUp.end() ? nullptr : found->second;
}

void BaseUISceneControl::InitConstantPopUp(const std::vector<POPUP_NAME>& names) {
    for (const POPUP_NAME name : names) {
        BaseUIPopUp* popUp = CreatorPopUp::GetPopUp(name);
        if (!popUp) continue;
        popUp->SetActive(false);
        popUp->GetNode().SetParent(GetNode());
        m_DicConstantPopUp[name] = popUp;
    }
}
