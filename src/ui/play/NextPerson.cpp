/*
 * Covers the screen between two persons' turns: Open names the next person by colour and shows the
 * panel, and its button takes it away again.
 */
#include "ui/play/NextPerson.h"

#include "core/HelperWord.h"
#include "core/ManagerInput.h"
#include "ui/common/BaseButton.h"

NextPerson::NextPerson(Node& parent) : BaseUI("ScenePlay/NextPerson", &parent) {
    Get<BaseButton>("Button").OnClick = [this] { Close(); };
    SetActive(false);
}

void NextPerson::Open(PLAYER_COLOR color) {
    SetText("Title/Text", Word("UI_WORD_PLAYSCENE_PERSON_TITLE", HelperWord::GetNameColor(color)));
    // Each Open needs its Close, which hands the keyboard back.
    ManagerInput::Instance().SetKeyBoardActive(*this, false);
    SetActive(true);
}

void NextPerson::Close() {
    ManagerInput::Instance().SetKeyBoardActive(*this, true);
    SetActive(false);
}
