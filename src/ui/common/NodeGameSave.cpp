#include "ui/common/NodeGameSave.h"

#include "core/ConfigWord.h"
#include "game/MyGameManager.h"
#include "ui/common/BaseButton.h"
#include "ui/common/Excerpt.h"

NodeGameSave::NodeGameSave(const std::string& name, Node& list)
    : BaseViewObject("Common/NodeGameSave", &list), SaveName(name) {
    constexpr int ROW_WIDTH = 50;
    SetText("Text", Excerpt(GetTitle(name), ROW_WIDTH));
}

void NodeGameSave::SetCallBack(std::function<void()> action) { Get<BaseButton>().OnClick = std::move(action); }

void NodeGameSave::OnSelect(bool isSelected) { Get<BaseButton>().SetChosen(isSelected); }

std::string NodeGameSave::GetTitle(const std::string& saveName) {
    if (saveName == MyGameManager::AutoSaveName(GAME_TYPE::HeroChallenge)) return Word("UI_WORD_HERECHALLENGE_TITLE");
    if (saveName == MyGameManager::AutoSaveName(GAME_TYPE::UnitChallenge)) return Word("UI_WORD_UNITCHALLENGE_TITLE");
    return saveName;
}
