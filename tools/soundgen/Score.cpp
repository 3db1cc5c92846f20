/*
 * Reads a score, line by line, into notes with times in seconds. Lines of chords and notes are
 * stored under names; a "play" line combines them at once, so it must come after what it names.
 * PlayPhrase lays each voice's phrase over the chords, KeysOf turns names into MIDI keys, and Add
 * joins held notes. Until the last line is read, times are in beats from the start of the piece;
 * Finish then converts them, since only then is the end known, before which the music slows down.
 */
#include "Score.h"

#include <algorithm>
#include <cmath>
#include <map>
#include <numbers>

#include "base/TextFile.h"

namespace {

constexpr double EXACTLY = 1e-6;
constexpr double SLOWING_BARS = 2;  // at the end

// Takes "c", "f#" or "Bb" off the front of `text`.
int TakePitchClass(std::string& text) {
    // The place of a letter in this string is its distance from c in semitones: d is at 2, f at 5,
    // b at 11. "Bb" gives 10 and "cb" -1, which the callers can deal with.
    const size_t letter = std::string_view("c d ef g a b").find(static_cast<char>(std::tolower(text.at(0))));
    if (letter == std::string_view::npos) throw std::runtime_error("\"" + text + "\" is no note");
    const int accidental = text[1] == '#' ? 1 : text[1] == 'b' ? -1 : 0;
    text.erase(0, accidental ? 2 : 1);
    return static_cast<int>(letter) + accidental;
}

// The first key of that pitch class at or above `lowest`. The second `% 12` is needed because C++
// keeps the sign of a remainder: for lowest 43 and class 0, -43 % 12 is -7, which becomes 5, and
// the key is 48.
int KeyFrom(int lowest, int pitchClass) { return lowest + ((pitchClass - lowest) % 12 + 12) % 12; }

struct Chord {
    explicit Chord(const std::string& text) {
        const std::map<std::string, std::vector<int>> kinds{{"", {0, 4, 7}},       {"m", {0, 3, 7}},
                                                            {"sus", {0, 5, 7}},    {"7", {0, 4, 7, 10}},
                                                            {"m7", {0, 3, 7, 10}}, {"maj7", {0, 4, 7, 11}}};
        auto [name, under] = SplitOnce(text, '/');
        // This takes the root off `name`, and what is left is the kind: "Bbm7/f" leaves "m7".
        Root = TakePitchClass(name);
        Bass = under.empty() ? Root : TakePitchClass(under);
        if (!kinds.contains(name)) throw std::runtime_error("unknown chord \"" + text + '"');
        Steps = kinds.at(name);
    }

    // 0 is the bass, 1, 3 and 5 the triad, 2 the step above the root; 8 begins the next octave.
    int Key(int degree, int lowest) const {
        // Above the bass, degrees go by sevens: for a c chord and lowest 60, 3 is 64, 8 is 72 and
        // 10 is 76. Degrees that `steps` lacks, such as 4, make at() throw.
        if (degree == 0) return KeyFrom(lowest, Bass);
        const std::map<int, int> steps{{0, 0}, {1, 2}, {2, Steps[1]}, {4, Steps[2]}};
        return KeyFrom(lowest, Root) + (degree - 1) / 7 * 12 + steps.at((degree - 1) % 7);
    }

    int Root, Bass;
    std::vector<int> Steps;
};

std::vector<int> KeysOf(std::string name, const Chord& chord, const Voice& voice) {
    const std::map<std::string, int> drums{{"boom", 36}, {"snare", 38}, {"jingle", 54}, {"cymbal", 57},
                                           {"high", 63}, {"low", 64},   {"shake", 70},  {"ting", 81}};
    if (name == "-") return {};
    // Drums are looked up before notes, or "cymbal" would be read as a c.
    if (drums.contains(name)) return {drums.at(name)};
    if (std::isdigit(name[0])) return {chord.Key(std::stoi(name), voice.Lowest)};
    if (name != "all") {
        const int pitchClass = TakePitchClass(name);
        // MIDI counts c4 as 60, so the octave is raised by one: "bb4" is 10 + 12 * 5 = 70.
        return {pitchClass + 12 * (std::stoi(name) + 1)};
    }
    std::vector<int> keys;
    // Each tone is moved into the octave above Lowest on its own, so chords lie close together:
    // for lowest 55, c major gives 60, 64 and 55, and a minor 57, 60 and 64. Shared tones thus
    // keep their key, which Add needs to hold them.
    for (const int step : chord.Steps) keys.push_back(KeyFrom(voice.Lowest, chord.Root + step));
    return keys;
}

class ScoreReader {
public:
    void ReadLine(const Words& words) {
        const std::string& kind = words[0];
        if (kind == "tempo") {
            // Applied only in Finish, so the last tempo read holds for the whole piece.
            m_BeatSeconds = 60 / ToNumber(words.at(1));
        } else if (kind == "beats") {
            m_BarBeats = ToNumber(words.at(1));
        } else if (kind == "chords") {
            ReadChords(words);
        } else if (kind == "notes") {
            ReadNotes(words);
        } else if (kind == "play") {
            Play(words);
        } else {
            throw std::runtime_error("unknown word \"" + kind + '"');
        }
    }

    std::vector<Note> Finish() {
        const auto toSeconds = [&](double beat) {
            // Over the last two bars each beat grows longer, up to one and a half times its
            // length. With four beats to the bar, `slowed` reaches 8 at the end and adds .25 * 64
            // / 8 = 2 beats, so the last 8 beats take as long as 10.
            const double slowing = SLOWING_BARS * m_BarBeats, slowed = std::max(0.0, beat - m_Beat + slowing);
            return (beat + .25 * slowed * slowed / slowing) * m_BeatSeconds;
        };
        for (Note& note : m_Notes) {
            note.Start = toSeconds(note.Start);
            note.End = toSeconds(note.End);
        }
        return m_Notes;
    }

private:
    using Bar = std::vector<Chord>;  // of equal length
    struct Step {
        Words Names;
        double Beats;
    };

    void ReadChords(const Words& words) {
        for (size_t i = 2; i < words.size(); ++i) {
            // Each word is one bar, shared equally by the chords between its commas. A further
            // line with the same name adds bars to those already there.
            Bar& bar = m_Chords[words[1]].emplace_back();
            for (const std::string& name : Split(words[i], ',')) bar.emplace_back(name);
        }
    }

    void ReadNotes(const Words& words) {
        double beats = 1, filled = 0;
        for (size_t i = 2; i < words.size(); ++i) {
            if (words[i] == "|") {
                if (std::abs(filled - m_BarBeats) > EXACTLY)
                    throw std::runtime_error("the bar that ends with " + words[i - 1] + " has the wrong length");
                filled = 0;
                continue;
            }
            const auto [names, length] = SplitOnce(words[i], ':');
            // A length stays in force until another is given, so "c4:1 d4 e4:2 |" fills four
            // beats.
            if (!length.empty()) beats = ToNumber(length);
            m_Phrases[words[1]].push_back({Split(names, '+'), beats});
            filled += beats;
        }
    }

    void Play(const Words& words) {
        const std::vector<Bar>& bars = Named(m_Chords, words.at(1));
        const double force = ToNumber(words.at(2)) / 10;
        for (size_t i = 3; i < words.size(); ++i) {
            const auto [voice, part] = SplitOnce(words[i], '=');
            const auto found = std::ranges::find(VOICES, voice, &Voice::Name);
            if (found == VOICES.end()) throw std::runtime_error("unknown voice \"" + voice + '"');
            // Trailing marks shift the phrase by octaves, ' up and , down: "tune''" plays "tune"
            // two octaves higher.
            const size_t nameEnd = part.find_last_not_of(",'") + 1;
            const int octaves = static_cast<int>(std::ranges::count(part, '\'') - std::ranges::count(part, ','));
            PlayPhrase(static_cast<int>(found - VOICES.begin()), Named(m_Phrases, part.substr(0, nameEnd)), bars,
                       octaves, force);
        }
        // Moved on only after all voices of the line, so that they sound together and the next
        // "play" follows them.
        m_Beat += bars.size() * m_BarBeats;
    }

    // A phrase that is shorter than the chords begins again.
    void PlayPhrase(int channel, const std::vector<Step>& phrase, const std::vector<Bar>& bars, int octaves,
                    double force) {
        const double length = bars.size() * m_BarBeats;
        double beat = 0;
        for (size_t i = 0; beat < length - EXACTLY; beat += phrase[i++ % phrase.size()].Beats) {
            const Step& step = phrase[i % phrase.size()];
            double barNumber = 0;
            // Sums of beats are not exact, so the small addition keeps a beat that falls just
            // short of a bar line out of the bar before. In a bar of two chords, beat 2 of 4 gives
            // .5 * 2 = 1, the second chord.
            const double inBar = std::modf(beat / m_BarBeats + EXACTLY, &barNumber);
            const Bar& bar = bars[static_cast<size_t>(barNumber)];
            const Chord& chord = bar[static_cast<size_t>(inBar * bar.size())];
            // The first beat of a bar is stressed, and every four bars breathe in and out.
            const double stress = inBar < .01 ? 1 : std::abs(inBar - .5) < .01 ? .94 : .87;
            const double breath = .92 + .08 * std::sin(std::numbers::pi * std::fmod(beat / m_BarBeats, 4) / 4);
            for (const std::string& name : step.Names) {
                for (const int key : KeysOf(name, chord, VOICES[channel])) {
                    Add({channel, key + 12 * octaves, m_Beat + beat, m_Beat + std::min(beat + step.Beats, length),
                         force * stress * breath});
                }
            }
        }
    }

    void Add(const Note& note) {
        const auto isBefore = [&](const Note& other) {
            return other.Channel == note.Channel && other.Key == note.Key && std::abs(other.End - note.Start) < EXACTLY;
        };
        const auto before = std::ranges::find_if(m_Notes, isBefore);
        // A held note that goes on where the same key ended lengthens that note instead of being
        // struck again, and keeps its force. Nothing is joined across the start of a "play", so
        // each one begins with fresh notes.
        if (VOICES[note.Channel].Touch == Voice::TOUCH::Held && before != m_Notes.end() && note.Start > m_Beat) {
            before->End = note.End;
        } else {
            m_Notes.push_back(note);
        }
    }

    template <class T>
    static const T& Named(const std::map<std::string, T>& known, const std::string& name) {
        if (!known.contains(name)) throw std::runtime_error("nothing is called \"" + name + '"');
        return known.at(name);
    }

    double m_BeatSeconds = 1, m_BarBeats = 4;
    std::map<std::string, std::vector<Bar>> m_Chords;
    std::map<std::string, std::vector<Step>> m_Phrases;
    double m_Beat = 0;          // where the next "play" begins
    std::vector<Note> m_Notes;  // in beats, until they are finished
};

}  // namespace

std::vector<Note> ReadScore(const std::filesystem::path& file) {
    ScoreReader reader;
    ReadLines(file, [&](const Words& words) { reader.ReadLine(words); });
    return reader.Finish();
}
