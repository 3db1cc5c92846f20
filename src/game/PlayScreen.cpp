#include "game/PlayScreen.h"

#include "events/GameEventDisplayInfo.h"

namespace {

PlayScreen noScreen;
PlayScreen* current = &noScreen;

}  // namespace

PlayScreen& PlayScreen::Current() { return *current; }

void PlayScreen::SetCurrent(PlayScreen* screen) { current = screen ? screen : &noScreen; }

void PlayScreen::OpenGameEvent(const std::string&, const GameEventDisplayInfo& info, GameEventCallBack done) {
    done(info.PlayerIndex, info.GetFreeSelect());
}
