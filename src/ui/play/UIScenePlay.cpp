#include "ui/play/UIScenePlay.h"

UIScenePlay::UIScenePlay() { PlayScreen::SetCurrent(this); }

void UIScenePlay::OnDestroy() {
    if (&PlayScreen::Current() == this) PlayScreen::SetCurrent(nullptr);
}
