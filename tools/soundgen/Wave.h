#pragma once

#include <filesystem>
#include <vector>

constexpr int SAMPLE_RATE = 44100;

double FromDecibels(double decibels);

// Samples from -1 to 1, those of all channels taking turns.
struct Wave {
    int Channels = 1;
    std::vector<float> Samples = {};

    // Makes the loudest stretch of `seconds` as loud as `decibels`, and rounds off peaks that come too near the limit.
    void Level(double decibels, double seconds);
    // Ends softly where nothing more is heard.
    void TrimEnd();
    void SaveOgg(const std::filesystem::path& file) const;
};
