#pragma once

#include <string>

#include "core/ConfigGame.h"
#include "events/BaseGameEvent.h"

// The unit types that a god sends to war. In the last war the god comes itself, as a boss without leader or escort.
struct GodArmy {
    std::string Boss{};
    std::string Leader{};
    std::string Escort{};
};

// The events GodSmall and GodFinal. No draw picks them: GameControlGod starts one when a god rises in level, and from
// then until the war ends it counts as running for the first person.
class BaseGodWar : public BaseGameEvent {
public:
    using BaseGameEvent::BaseGameEvent;
    using BaseGameEvent::OnTrigger;

    virtual void OnTrigger(GOD_TYPE attacker, GOD_TYPE defender, const GodArmy& army) const = 0;
};
