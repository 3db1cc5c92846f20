/*
 * Makes sound effects from two text files and saves each as Ogg. ReadRecipes gathers layers under
 * the names of recipes; each line of sounds.txt then names a sound, the recipes it uses and their
 * settings. MakeSound adapts copies of the layers, has them synthesised together, adds the room,
 * closes the loop if there is one, and evens out the loudness.
 */
#include "Sounds.h"

#include <cmath>
#include <map>

#include "Synth.h"
#include "base/TextFile.h"

namespace {

using Recipes = std::map<std::string, std::vector<Layer>>;

constexpr double USUAL_DECIBELS = -15, HEARD_AT_ONCE = .12;

std::vector<double> ToNumbers(const std::string& text) {
    std::vector<double> numbers;
    for (const std::string& number : Split(text, ',')) numbers.push_back(ToNumber(number));
    return numbers;
}

template <class T>
T Find(const std::map<std::string, T>& known, const std::string& name) {
    if (!known.contains(name)) throw std::runtime_error("unknown word \"" + name + '"');
    return known.at(name);
}

Layer ReadLayer(const Words& words) {
    using enum Layer::SOURCE;
    const std::vector<double> pitches = ToNumbers(words.at(1));
    // One number gives a steady pitch, since front and back are then the same; "400,200" goes from
    // 400 to 200.
    Layer layer{.Source = Find<Layer::SOURCE>({{"noise", Noise}, {"tone", Tone}, {"voice", Voice}}, words[0]),
                .From = pitches.front(),
                .To = pitches.back(),
                .Life = ToNumber(words.at(2))};
    // These maps point into `layer`, so that a setting is written straight into its field.
    // Partials and formants share one list.
    const std::map<std::string, std::vector<double>*> lists{{"partials", &layer.Partials},
                                                            {"formants", &layer.Partials},
                                                            {"wobble", &layer.Wobble},
                                                            {"flutter", &layer.Flutter},
                                                            {"steps", &layer.Steps}};
    const std::map<std::string, double*> numbers{
        {"attack", &layer.Attack}, {"after", &layer.After}, {"gain", &layer.Gain},      {"sharp", &layer.Sharpness},
        {"gap", &layer.Gap},       {"over", &layer.Over},   {"scatter", &layer.Scatter}};
    for (size_t i = 3; i < words.size(); ++i) {
        const auto [key, value] = SplitOnce(words[i], '=');
        if (key == "n") {
            layer.Grains = std::stoi(value);
        } else if (lists.contains(key)) {
            *lists.at(key) = ToNumbers(value);
        } else {
            *Find(numbers, key) = ToNumber(value);
        }
    }
    if (layer.Wobble.size() != 2 || layer.Flutter.size() != 2)
        throw std::runtime_error("a depth and a rate are needed");
    return layer;
}

Recipes ReadRecipes(const std::filesystem::path& file) {
    Recipes recipes;
    std::string name;
    ReadLines(file, [&](const Words& words) {
        if (words[0] == "recipe") {
            name = words.at(1);
        } else {
            // A layer belongs to the last "recipe" line above it.
            recipes[name].push_back(ReadLayer(words));
        }
    });
    return recipes;
}

// How a sound uses one recipe.
struct Use {
    std::vector<Layer> Layers;
    double Semitones = 0, Length = 1, After = 0, Gain = 1;

    void AddTo(std::vector<Layer>& all) const {
        for (Layer layer : Layers) {
            // Twelve semitones double a pitch: 440 becomes 880, and with -12 it becomes 220.
            for (double* pitch : {&layer.From, &layer.To}) *pitch *= std::exp2(Semitones / 12);
            for (double* time : {&layer.Life, &layer.Attack, &layer.After, &layer.Gap, &layer.Over}) *time *= Length;
            // Added after the stretching, so the delay of a use is not itself stretched: a layer's
            // .2 with length 2 and after .5 begins at .9.
            layer.After += After;
            layer.Gain *= Gain;
            all.push_back(layer);
        }
    }
};

Wave MakeSound(const Words& words, const Recipes& recipes) {
    double decibels = 0, room = .3, loop = 0;
    std::vector<Use> uses;
    for (size_t i = 1; i < words.size(); ++i) {
        const auto [key, value] = SplitOnce(words[i], '=');
        // A word without a value starts a new use of a recipe, and pitch, length, after and gain
        // apply to the latest one. Level, room and loop belong to the whole sound, but they too
        // must follow a recipe, or at() throws.
        if (value.empty()) {
            uses.push_back({Find(recipes, key)});
            continue;
        }
        Use& use = uses.at(uses.size() - 1);
        *Find<double*>({{"pitch", &use.Semitones},
                        {"length", &use.Length},
                        {"after", &use.After},
                        {"gain", &use.Gain},
                        {"level", &decibels},
                        {"room", &room},
                        {"loop", &loop}},
                       key) = ToNumber(value);
    }

    std::vector<Layer> layers;
    for (const Use& use : uses) use.AddTo(layers);
    unsigned seed = 0;
    // The dice are seeded from the sound's name, so a sound stays the same when lines around it
    // change, but not when it is renamed.
    for (const char letter : words[0]) seed = seed * 31 + letter;
    Dice dice(seed);
    Wave wave = Synthesise(layers, dice);
    AddRoom(wave, room);
    if (loop > 0) {  // what rings on is heard in the next round
        const auto length = static_cast<size_t>(loop * SAMPLE_RATE);
        // A tail longer than the loop goes round more than once: with a length of 100, sample 250
        // is added to sample 50. The room is added earlier, so that its echo is carried over as
        // well.
        for (size_t i = length; i < wave.Samples.size(); ++i) wave.Samples[i % length] += wave.Samples[i];
        wave.Samples.resize(length);
    }
    // Levelled after the folding, which changes the loudness. A loop is not trimmed, because it
    // has to keep its exact length.
    wave.Level(USUAL_DECIBELS + decibels, HEARD_AT_ONCE);
    if (loop == 0) wave.TrimEnd();
    return wave;
}

}  // namespace

void MakeSounds(const std::filesystem::path& sources, const std::filesystem::path& target) {
    const Recipes recipes = ReadRecipes(sources / "recipes.txt");
    ReadLines(sources / "sounds.txt", [&](const Words& words) {
        const auto [folder, name] = SplitOnce(words[0], '/');
        // "ui/click" becomes ui/Sound_ui_click.ogg below `target`.
        MakeSound(words, recipes).SaveOgg(target / folder / ("Sound_" + folder + "_" + name + ".ogg"));
    });
}
