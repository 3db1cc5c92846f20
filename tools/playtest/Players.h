#pragma once

#include <map>

#include "engine/base/Random.h"
#include "playtest/Orders.h"

// How many orders of each kind were given.
using Tally = std::map<ORDER_KIND, int>;

// Plays the current person's turn by a plain script and ends it: spend what there is, then march on the nearest
// foreign city and strike whatever comes into reach.
void PlayScriptedTurn(Tally& tally);

// Gives one order of the current person, drawn from all that are allowed, or ends the turn. `choice` is a generator
// beside the game's own.
void GiveRandomOrder(Random& choice, Tally& tally);
