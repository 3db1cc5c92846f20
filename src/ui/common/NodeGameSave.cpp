#include "ui/common/NodeGameSave.h"

#include "ui/common/BaseButton.h"
#include "ui/common/Excerpt.h"

NodeGameSave::NodeGameSave(const std::string& name, Node& list)
    : BaseViewObject("Common/NodeGameSave", &list), SaveName(name) {
    constexpr int ROW_WIDTH = 50;
    SetText("Text", Excerpt(name, ROW_WIDTH));
}

void NodeGameSave::SetCallBack(std::function<void()> action) { Get<BaseButton>().OnClick = std::move(action); }

void NodeGameSave::OnSelect(bool isSelected) { Get<BaseButton>().SetChosen(isSelected); }
