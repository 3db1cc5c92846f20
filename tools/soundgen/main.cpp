// Makes the game's sounds and music from the sources under art/. See docs/sound.md.

#include <iostream>

#include "Band.h"
#include "Sounds.h"

namespace {

// Of a piece's loudest passage.
constexpr double MUSIC_DECIBELS = -19, PASSAGE_SECONDS = 10;

void MakeMusic(const std::string& score, const std::string& instruments, const std::string& target) {
    Wave wave = Perform(ReadScore(score), instruments);
    wave.Level(MUSIC_DECIBELS, PASSAGE_SECONDS);
    wave.SaveOgg(target);
}

}  // namespace

int main(int count, char** values) try {
    const std::vector<std::string> arguments(values + 1, values + count);
    if (arguments.size() == 3 && arguments[0] == "sounds") {
        MakeSounds(arguments[1], arguments[2]);
    } else if (arguments.size() == 4 && arguments[0] == "music") {
        MakeMusic(arguments[1], arguments[2], arguments[3]);
    } else {
        std::cerr << "soundgen sounds <folder of the lists> <target folder>\n"
                     "soundgen music <score> <sound font> <ogg>\n";
        return 2;
    }
    return 0;
} catch (const std::exception& error) {
    std::cerr << "soundgen: " << error.what() << '\n';
    return 1;
}
