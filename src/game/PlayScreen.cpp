#include "game/PlayScreen.h"

namespace {

PlayScreen noScreen;
PlayScreen* current = &noScreen;

}  // namespace

PlayScreen& PlayScreen::Current() { return *current; }

void PlayScreen::SetCurrent(PlayScreen* screen) { current = screen ? screen : &noScreen; }
