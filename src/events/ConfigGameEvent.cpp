/*
 * Holds the flags the stories begin with and adapts event numbers to map size and chance.
 */
#include "events/ConfigGameEvent.h"

#include <algorithm>

#include "core/NormalFunction.h"
#include "engine/base/Numbers.h"
#include "game/GameSetting.h"
#include "game/MyGameManager.h"

namespace {

// A percentage within 80 to 120.
int DrawSpreadPercent() {
    return 100 + NormalFunction::GetRandom(-ConfigGameEvent::RATE_RANDOM, ConfigGameEvent::RATE_RANDOM);
}

}  // namespace

const GameEventFlags ConfigGameEvent::DIC_FLAG = [] {
    using enum GAME_EVENT_FLAG;
    return GameEventFlags{{WizardAlive, true},  {CraftsmanAlive, true}, {NobeAlive, true}, {SageAlive, true},
                          {NobeSurvive, false}, {NobeRequest, false},   {NobeGift, false}, {NobeReject, false},
                          {HermitAlive, true},  {DragonEgg, false}};
}();

int ConfigGameEvent::GetValue(int value, bool needRandom) {
    float scaled = CurrentSetting().AdvanceSet.RateMapBase * static_cast<float>(value);
    if (needRandom) scaled *= static_cast<float>(DrawSpreadPercent()) / 100;
    // Cut off only once, at the end: 75 at a base of 1.5 is 112, and with a spread of 110 percent
    // 123.
    return std::max(1, TruncateToInt(scaled));
}

// Whole numbers throughout, so values below 5 can't grow: 4 * 120 / 100 is 4.
int ConfigGameEvent::GetRandomValue(int value) { return std::max(1, value * DrawSpreadPercent() / 100); }
