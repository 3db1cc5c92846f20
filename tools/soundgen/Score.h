#pragma once

#include <array>
#include <filesystem>
#include <string_view>
#include <vector>

struct Voice {
    enum class TOUCH { Struck, Sung, Held };  // Sung notes swell; Held ones go on where the next chord has them too

    std::string_view Name;
    int Bank, Program;  // of General MIDI
    int Lowest;         // the roots of chords lie in the octave above this key
    int Volume, Pan;    // 0 to 127
    TOUCH Touch;
};

// The band. A voice's place in it is its channel.
constexpr std::array<Voice, 10> VOICES{{{"flute", 0, 73, 67, 80, 70, Voice::TOUCH::Sung},
                                        {"violins", 0, 48, 60, 102, 46, Voice::TOUCH::Sung},
                                        {"cello", 0, 42, 43, 80, 86, Voice::TOUCH::Sung},
                                        {"strings", 0, 49, 55, 44, 58, Voice::TOUCH::Held},
                                        {"bass", 0, 48, 34, 68, 76, Voice::TOUCH::Held},
                                        {"plucked", 0, 45, 41, 68, 82, Voice::TOUCH::Struck},
                                        {"harp", 0, 46, 45, 73, 40, Voice::TOUCH::Struck},
                                        {"soloharp", 0, 46, 62, 127, 60, Voice::TOUCH::Struck},
                                        {"timpani", 0, 47, 40, 92, 64, Voice::TOUCH::Struck},
                                        {"drums", 128, 48, 0, 76, 68, Voice::TOUCH::Struck}}};

struct Note {
    int Channel, Key;
    double Start, End;  // seconds
    double Force;       // 0 to 1
};

// The notes of a piece of art/music, which docs/sound.md explains. Throws if a bar is not full.
std::vector<Note> ReadScore(const std::filesystem::path& file);
