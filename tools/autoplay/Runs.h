#pragma once

#include <functional>

#include "engine/base/Enum.h"

class Session;

// From the first start through a skirmish, with a save and a load on the way, to its win and back to the menu.
void PlayWholeGame(Session& session);

// A skirmish in which the person only looks on, to its end.
void PlayDefeat(Session& session);

// The first stages of both challenges.
void PlayChallenges(Session& session);

// The first stories, and the first battle to its win, which opens the next one.
void PlayCampaign(Session& session);

// Where a random run goes first, and comes back to whenever it has strayed.
ENUM(PLAYGROUND, Skirmish, Challenge, Editor, Encyclopedia);

// Taps, drags and keys at random for as long as `goesOn` says, which is told how many there have been. Now and then it
// keeps still and sees that the game still runs and answers.
void PlayRandomInput(Session& session, PLAYGROUND playground, int seed, const std::function<bool(int actions)>& goesOn);
