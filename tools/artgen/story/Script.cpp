/*
 * Reads the story texts into one Script on first use and keeps it for the rest of the run. A line
 * either defines a name or pose, opens a set or scene, or adds a step to the one opened last.
 * Names are filled in only when a step is resolved, so a line may use a name defined further on.
 */
#include "story/Script.h"

#include <span>

#include "base/Kind.h"
#include "interface/Badge.h"

namespace {

constexpr Point PAGE_SIZE{1600, 720};

Script ReadScript() {
    Script script;
    std::vector<Step>* steps = nullptr;
    const auto readLine = [&](const Words& words) {
        if (words[0] == "name") {
            // emplace keeps the first meaning of a name, so a later line cannot replace one from
            // stock.txt, which is read first.
            script.Names.emplace(words.at(1), Step({words.begin() + 2, words.end()}));
        } else if (words[0] == "pose") {
            Motion::Key& key = script.Poses[words.at(1)];
            for (const auto& [bone, value] : Step(words).Options) {
                if (bone == "behind") {
                    key.Behind.push_back(value);
                } else {
                    key.Values[bone] = ToNumber(value);
                }
            }
        } else if (words[0] == "set") {
            steps = &script.Sets[words.at(1)];
        } else if (words[0] == "scene") {
            script.Scenes.push_back({words.at(1), words.size() > 2 ? ToPoint(words[2]) : PAGE_SIZE});
            // Taken anew after each push, which may move the scenes already stored.
            steps = &script.Scenes.back().Steps;
        } else if (steps) {
            steps->emplace_back(words);
        } else {
            throw std::runtime_error("a step before the first set or scene");
        }
        if (script.Scenes.empty()) return;
        // Collects the words of this line and those that follow for the newest scene, its heading
        // included.
        for (const std::string& word : words) script.Scenes.back().Source += word + ' ';
    };
    for (const char* source : {"stock.txt", "scenes", "world.txt"}) {
        for (const auto& file : ListFiles(TheFolders().Project / "art/story" / source)) ReadLines(file, readLine);
    }
    return script;
}

}  // namespace

Step::Step(const Words& words) : Name(words.at(0)) {
    for (const std::string& word : std::span(words).subspan(1)) {
        // Settings are tested first, so "trail=1,1" is not taken for a point because of its comma.
        if (const auto [key, value] = SplitOnce(word, '='); !value.empty()) {
            Options[key] = value;
        } else if (std::isalpha(word[0])) {
            Flags.insert(word);
        } else if (word.find(',') != std::string::npos) {
            Points.push_back(ToPoint(word));
        } else {
            Numbers.push_back(ToNumber(word));
        }
    }
}

std::string Step::Text(const std::string& key, const std::string& otherwise) const {
    return Options.contains(key) ? Options.at(key) : otherwise;
}

double Step::Number(const std::string& key, double otherwise) const {
    return Options.contains(key) ? ToNumber(Options.at(key)) : otherwise;
}

Colour Step::ColourOf(const std::string& key) const { return NamedColour(Text(key, "white")); }

const Script& Script::Get() {
    static const Script script = ReadScript();
    return script;
}

const Book& Script::Drawings() {
    static const Book book = Book::Read({"figures", "places", "story/props.txt"});
    return book;
}

Step Script::Resolved(Step step) const {
    const auto found = Names.find(step.Name);
    if (found == Names.end()) return step;
    const Step& meaning = found->second;
    step.Name = meaning.Name;
    // insert leaves existing keys alone, so a setting on the step itself beats the one its name
    // brings. The meaning's points and numbers are not taken over.
    step.Options.insert(meaning.Options.begin(), meaning.Options.end());
    step.Flags.insert(meaning.Flags.begin(), meaning.Flags.end());
    // A meaning may itself be a defined name, so this repeats until none is found.
    return Resolved(step);
}
