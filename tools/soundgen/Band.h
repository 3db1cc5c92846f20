#pragma once

#include "Score.h"
#include "Wave.h"

// Plays the notes in a hall, on the instruments of a General MIDI sound font.
Wave Perform(const std::vector<Note>& notes, const std::filesystem::path& instruments);
