#pragma once

#include <cstdint>
#include <string>

#include "playtest/Players.h"

class Random;
struct EditorDataVariable;

// Games that try the rules out. Each throws std::runtime_error to say what went wrong; the same seed plays the same
// game. They write saves, so a user folder must be open.

// The bytes that saving the running game would write.
std::string GetSaveBytes();

// A generated map on which all players start rich, with troops of any kind within reach of each other.
EditorDataVariable MakeCrowdedMap(Random& random);

// Two scripted players on a small map, Blue with the stronger start. The game is saved and loaded every few rounds.
// Returns the round in which it was won.
int PlayDuel(uint64_t seed, Tally& tally);

// Random orders of two to four persons on a crowded map, with the invariants checked after each, and after a walk what
// the unit expects of the cell that it left. Now and then the game is saved and loaded: it must save to the same bytes
// and go on exactly as it did without.
void PlayRandomGame(uint64_t seed, int orders, Tally& tally);

// Cuts, garbles or falsifies the save of a running game in `count` ways. Each file must be refused with a tip, or else
// be playable. Returns how many were refused.
int LoadDamagedSaves(uint64_t seed, int count);
