#pragma once

#include "Wave.h"
#include "base/Dice.h"

// One line of a sound's recipe. Pitches are in hertz and times in seconds; docs/sound.md explains the rest.
struct Layer {
    enum class SOURCE { Noise, Tone, Voice };

    SOURCE Source = SOURCE::Tone;
    double From = 440, To = 440;
    double Life = .3, Attack = .003, After = 0, Gain = 1;
    double Sharpness = 1;             // of the noise's band
    std::vector<double> Partials{1};  // a tone's, as multiples of its pitch; a voice's formants, in hertz
    std::vector<double> Wobble{0, 0}, Flutter{0, 0};  // of pitch and of loudness: depth and rate
    std::vector<double> Steps{0};                     // it sounds once for each, so many semitones higher
    double Gap = 0;                                   // between the steps
    int Grains = 1;                                   // it sounds so often, at random within `Over` and `Scatter`
    double Over = 0, Scatter = 0;
};

Wave Synthesise(const std::vector<Layer>& layers, Dice& dice);
// `share` is how loud the room answers.
void AddRoom(Wave& wave, double share);
