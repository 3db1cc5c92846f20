// What spells show on the map, from the recipes of art/effects.

#include "base/ContactSheet.h"
#include "effects/Effect.h"

namespace {

// One animation of a figure. ReadEffects makes it with no emitters and adds them line by line.
struct Play {
    std::string Animation;
    Point Origin;
    std::vector<Emitter> Emitters = {};
};

// Of a key given twice the first value stays, since insert leaves an existing key alone.
Settings ReadOptions(const Words& words, size_t first) {
    Settings options;
    for (size_t i = first; i < words.size(); ++i) options.insert(SplitOnce(words[i], '='));
    return options;
}

// One number stands for both directions.
Point ToPair(const std::string& text) {
    // "spread=5" becomes {5, 5}, while "spread=5,2" is read as a point.
    return text.find(',') == std::string::npos ? Point{ToNumber(text), ToNumber(text)} : ToPoint(text);
}

// The first three words fill the first three members of Emitter by position, so a new order of
// those members would change what a line means. The settings follow from the fourth word on.
Emitter ReadEmitter(const Words& words) {
    Emitter emitter{words[0], words.at(1), words.at(2)};
    // Both tables point into the local emitter, so a value that is read lands directly in its
    // member. A new numeric setting needs only an entry here.
    const std::map<std::string, double*> numbers{
        {"size", &emitter.Size}, {"fall", &emitter.Fall}, {"after", &emitter.After}, {"over", &emitter.Over},
        {"life", &emitter.Life}, {"turn", &emitter.Turn}, {"spin", &emitter.Spin}};
    const std::map<std::string, Point*> pairs{{"at", &emitter.At}, {"spread", &emitter.Spread}, {"way", &emitter.Way}};
    for (const auto& [key, value] : ReadOptions(words, 3)) {
        if (numbers.contains(key)) {
            *numbers.at(key) = ToNumber(value);
        } else if (pairs.contains(key)) {
            *pairs.at(key) = ToPair(value);
        } else if (key == "n") {
            emitter.Count = std::stoi(value);
        } else if (key == "flat") {
            // The word alone is enough, for its value isn't read.
            emitter.IsFlat = true;
        } else {
            // A misspelt key stops the reading instead of leaving a default in place.
            throw std::runtime_error("unknown setting \"" + key + '"');
        }
    }
    return emitter;
}

// `words` are the recipe's name, the colour that stands for its "main", and size=, after=, at= and sign=.
std::vector<Emitter> UseRecipe(std::vector<Emitter> emitters, const Words& words) {
    Settings options = ReadOptions(words, 2);
    // Fills only the gaps: a setting given on the line is already there, and insert doesn't
    // replace it.
    options.insert({{"size", "1"}, {"after", "0"}, {"at", "0,0"}});
    const double size = ToNumber(options["size"]);
    const Point at = ToPoint(options["at"]);
    for (Emitter& emitter : emitters) {
        // The colour is asked for only by an emitter that is "main", and the sign only by one
        // whose shape is "sign". A line that lacks one of them throws only if its recipe needs it.
        if (emitter.ColourName == "main") emitter.ColourName = words.at(1);
        if (emitter.Shape == "sign") emitter.Shape = options.at("sign");
        emitter.After += ToNumber(options["after"]);
        emitter.At = {emitter.At.X + at.X, emitter.At.Y + at.Y};
        // Only lengths are scaled; At was shifted above and keeps its distance. With size=1.5 a
        // Size of 4 becomes 6, while an At of {10, 0} with at=5,0 is {15, 0} at any size.
        for (double* length :
             {&emitter.Size, &emitter.Fall, &emitter.Spread.X, &emitter.Spread.Y, &emitter.Way.X, &emitter.Way.Y}) {
            *length *= size;
        }
    }
    return emitters;
}

// "Active/Human/Freeze" is "Spell/Active/Human/Freeze/Spell_Active_Freeze", unless it has a name of its own.
std::string FigurePath(const std::string& folder, const std::string& name) {
    // Only the first and last step go into the file's name. "Common/Hit" gets no "Spell/" in front
    // and becomes "Common/Hit/Spell_Common_Hit".
    const Words steps = Split(folder, '/');
    const std::string file = name.empty() ? "Spell_" + steps.front() + "_" + steps.back() : name;
    return (steps.front() == "Common" ? "" : "Spell/") + folder + "/" + file;
}

// By the figure's path below Skeleton/.
std::map<std::string, std::vector<Play>> ReadEffects() {
    std::map<std::string, std::vector<Emitter>> recipes;
    std::map<std::string, std::vector<Play>> effects;
    // The emitter list that the following lines extend. A recipe's list stays put, as a map
    // doesn't move its entries. A play's list may move when its vector grows, but that happens
    // only at the next "effect" line, which sets the pointer anew.
    std::vector<Emitter>* current = nullptr;
    const auto readLine = [&](const Words& words) {
        if (words[0] == "recipe") {
            // A second heading with the same name goes on with the first one's list.
            current = &recipes[words.at(1)];
        } else if (words[0] == "effect") {
            Settings options = ReadOptions(words, 3);
            options.try_emplace("anim", "eff");
            const Point offset = ToPoint(words.at(2));
            std::vector<Play>& plays = effects[FigurePath(words[1], options["name"])];
            // The height changes its sign: "12,-40" is kept as {12, 40}. Several effects with the
            // same path become several animations of one figure.
            current = &plays.emplace_back(Play{options["anim"], {offset.X, -offset.Y}}).Emitters;
        } else if (!current) {
            throw std::runtime_error("this belongs to no effect");
        } else if (recipes.contains(words[0])) {
            // UseRecipe works on a copy, so the recipe stays as written for its next use. A recipe
            // may use another one, but takes it as it is at that moment; lines added later don't
            // reach it.
            std::ranges::copy(UseRecipe(recipes[words[0]], words), back_inserter(*current));
        } else {
            current->push_back(ReadEmitter(words));
        }
    };
    // The recipes come first, because a first word that isn't yet known as a recipe is taken for
    // an emitter.
    ReadLines(TheFolders().Project / "art/recipes.txt", readLine);
    for (const std::filesystem::path& file : ListFiles(TheFolders().Project / "art/effects")) ReadLines(file, readLine);
    return effects;
}

std::vector<Job> PlanEffects() {
    std::vector<Job> jobs;
    for (const auto& [path, plays] : ReadEffects()) {
        // The job holds copies, since the map from ReadEffects is gone by the time the job runs.
        jobs.push_back({path, [path, plays](Output& output) {
                            Effect effect;
                            for (const Play& play : plays)
                                effect.AddAnimation(play.Animation, play.Origin, play.Emitters);
                            effect.Figure().Write(output, path);
                        }});
    }
    return jobs;
}

// Each animation three times, over a soldier.
Image ShowEffects(const std::vector<std::filesystem::path>&) {
    ContactSheet contact({-66, -96, 396, 130}, 5, Rgb(0x7aa84c));
    const Puppet soldier(Book::Units(), "Warrior");
    for (const auto& [path, plays] : ReadEffects()) {
        // Reads the figure from the package, so it has to be written before the sheet can show it.
        const PackagedFigure figure(TheFolders().Package / "Skeleton" / (path + ".figure"), 0);
        for (const Play& play : plays) {
            contact.Add(path.substr(path.rfind('/') + 1) + " " + play.Animation, [=](Canvas& canvas) {
                for (int i = 0; i < 3; ++i) {
                    // The copies stand at 0, 132 and 264, which fills the cell's 396 from its left
                    // edge at -66. They show the moments .18, .42 and .66.
                    const auto cell = canvas.At({i * 132.0, 0}, .6);
                    {
                        // The braces end this shift before the effect is placed, so only the
                        // soldier is lowered.
                        const auto feet = canvas.At({0, 30});
                        soldier.Draw(canvas, RED);
                    }
                    const auto placed = canvas.At(play.Origin);
                    figure.Draw(canvas, play.Animation, .18 + .24 * i);
                }
            });
        }
    }
    return contact.Finish();
}

const Kind EFFECTS("effects",
                   {"art/effects", "art/recipes.txt", "art/colours.txt", "tools/artgen/effects",
                    "tools/artgen/figures"},
                   PlanEffects, ShowEffects);

}  // namespace
