#include "ui/common/NodeGameSave.h"

#include "ui/common/BaseButton.h"

NodeGameSave::NodeGameSave(const std::string& name, Node& list)
    : BaseViewObject("Common/NodeGameSave", &list), SaveName(name) {
    SetText("Text", name);
}

void NodeGameSave::SetCallBack(std::function<void()> action) { Get<BaseButton>().OnClick = std::move(action); }

void NodeGameSave::OnSelect(bool isSelected) { Get<BaseButton>().SetChosen(isSelected); }
