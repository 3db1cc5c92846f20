// The icons of spells, items and knowledge, and the small pictures of the interface: one line of a list each.

#include <set>

#include "base/Kind.h"
#include "base/Table.h"
#include "buffs/BuffIds.h"
#include "core/ConfigAttribute.h"
#include "interface/Badge.h"
#include "spells/SpellIds.h"

namespace fs = std::filesystem;

namespace {

template <class E>
std::set<std::string> MemberNames() {
    std::set<std::string> names;
    for (const E member : EnumValues<E>()) names.insert(EnumName(member));
    return names;
}

// Numbered steps share one picture.
std::set<std::string> KnowledgeStems() {
    // "Mining_1" and "Mining_2" both leave "Mining", and the set keeps it once.
    std::set<std::string> stems;
    for (const auto& [name, type] : ReadColumn("KnowledgeData.json", "Name", "Type")) {
        stems.insert(SplitOnce(name, '_').first);
    }
    return stems;
}

// What the game may ask of a list. A name that has no line yet is shown by its initials.
std::set<std::string> WantedOf(const fs::path& list) {
    // Holds functions rather than their results, so only the table for the list at hand is read.
    // The key is the file's name without folder and extension; a list that isn't named here wants
    // nothing.
    const std::map<fs::path, std::set<std::string> (*)()> wanted{
        {"active", MemberNames<SPELL_ACTIVE>},      {"passive", MemberNames<SPELL_PASSIVE>},
        {"aura", MemberNames<SPELL_AURA>},          {"attribute-spell", MemberNames<SPELL_ATTRIBUTE>},
        {"magic", MemberNames<SPELL_MAGIC>},        {"buff-effect", MemberNames<BUFF_EFFECT>},
        {"attribute", MemberNames<GAME_ATTRIBUTE>}, {"knowledge", KnowledgeStems}};
    return wanted.contains(list.stem()) ? wanted.at(list.stem())() : std::set<std::string>();
}

std::string Initials(const std::string& name) {
    std::string initials;
    std::ranges::copy_if(name, back_inserter(initials), [](char letter) { return std::isupper(letter); });
    // "BigRedDragon" gives "BR". With fewer than two capitals the first two letters serve:
    // "Fireball" gives "Fi".
    return initials.size() > 1 ? initials.substr(0, 2) : name.substr(0, 2);
}

// "1..3" is 1, 2 and 3.
Words ReadEndings(const std::string& text) {
    const size_t dots = text.find("..");
    // No endings means one empty ending, not none, so that the line still makes a picture under
    // its plain name.
    if (dots == std::string::npos) return text.empty() || text == "-" ? Words{""} : Split(text, ',');
    Words numbers;
    // stoi stops at the first dot, so the whole text can be read for the lower number: "2..4"
    // gives 2, and the part behind the dots gives 4. A range that runs downwards gives no
    // pictures.
    for (int i = std::stoi(text); i <= std::stoi(text.substr(dots + 2)); ++i) numbers.push_back(std::to_string(i));
    return numbers;
}

Settings ForEnding(Settings settings, const std::string& ending) {
    for (auto& [key, value] : settings) {
        // Only a closing "$" is replaced: with the ending 3, "rank-$" becomes "rank-3".
        if (value.ends_with('$')) value.replace(value.size() - 1, 1, ending);
    }
    // "chosen" names the one ending that is to look chosen; the others lose the setting
    // altogether.
    if (settings.contains("chosen") && settings["chosen"] != ending) settings.erase("chosen");
    return settings;
}

class IconList {
public:
    explicit IconList(Output& output) : m_Output(output) {}

    // The order matters. The lines fill m_Known, which then tells which wanted names have no
    // picture, and the sheets are written last because lines and initials may add to the same one.
    void Make(const fs::path& file) {
        ReadLines(file, [&](const Words& words) { ReadLine(words); });

        std::string withoutLine;
        for (const std::string& name : WantedOf(file)) {
            if (m_Known.contains(name)) continue;
            // Initials take the style and the place of the list's first heading, so a list with
            // wanted names needs at least one heading, and that one needs a size.
            Settings settings = m_Headings.front();
            settings["text"] = Initials(name);
            // The letters follow the size: 100 gives 36. Of a size such as "122x140" stod reads
            // only the 122.
            settings["letters"] = std::to_string(std::stod(settings["size"]) * .36);
            settings.try_emplace("colour", "rest");
            Add(name, settings, settings);
            withoutLine += name + '\n';
        }
        if (!withoutLine.empty()) WriteText(m_Output.NewFile("Initials/" + file.filename().string()), withoutLine);
        for (const auto& [name, sheet] : m_Sheets) m_Output.WriteSheet(name, sheet);
    }

private:
    void ReadLine(const Words& words) {
        const bool isHeading = words[0] == ">";
        // A heading starts from nothing and doesn't inherit from the one before it. Other lines
        // start from a copy of the latest heading, so what they set ends with them.
        Settings settings = isHeading || m_Headings.empty() ? Settings() : m_Headings.back();
        for (size_t i = 1; i < words.size(); ++i) {
            const auto [key, value] = SplitOnce(words[i], '=');
            if (!value.empty()) {
                settings[key] = value;
            } else if (key == "flip" || key == "hollow") {
                settings[key] = "yes";
            } else {
                // A bare word is the icon if it comes right after the name and the colour anywhere
                // else: "Frost feather heal" sets the icon "feather" and the colour "heal".
                settings[i == 1 ? "icon" : "colour"] = key;
            }
        }
        if (isHeading) return m_Headings.push_back(settings);
        if (settings["icon"] == "name") settings["icon"] = words[0];

        // "like" pairs with the endings by position: endings=1..3 like=Ice,-,Frost draws the first
        // as Ice and the third as Frost, and leaves out the second. Endings beyond the last model
        // are left out too.
        const Words endings = ReadEndings(settings["endings"]), models = Split(settings["like"], ',');
        for (size_t i = 0; i < endings.size(); ++i) {
            if (models.empty()) {
                Add(words[0] + endings[i], ForEnding(settings, endings[i]), settings);
            } else if (i < models.size() && models[i] != "-") {
                // The look is the model's, the place is this line's. The model has to stand
                // earlier in the same list, or at() throws.
                Add(words[0] + endings[i], m_Known.at(models[i]), settings);
            }
        }
    }

    // A picture that belongs in no sheet and no folder only serves as a model.
    void Add(const std::string& name, const Settings& look, Settings place) {
        // Kept even when nothing is written, for later "like" settings and so that Make doesn't
        // add initials for this name.
        m_Known[name] = look;
        const std::string fullName = place["prefix"] + name;
        if (place.contains("sheet")) m_Sheets[place["sheet"]].Add(fullName, DrawBadge(look));
        if (place.contains("folder")) m_Output.WriteImage(place["folder"] + "/" + fullName, DrawBadge(look).Pixels);
    }

    Output& m_Output;
    std::vector<Settings> m_Headings;
    std::map<std::string, Settings> m_Known;
    std::map<std::string, Sheet> m_Sheets;
};

std::vector<Job> PlanLists(const std::string& folder) {
    std::vector<Job> jobs;
    for (const fs::path& file : ListFiles(TheFolders().Project / folder)) {
        // The list's text and the wanted names together make the detail, so a new member of an
        // enum changes it even when the list stays the same.
        std::string detail = ReadText(file);
        for (const std::string& name : WantedOf(file)) detail += name;
        jobs.push_back({file.stem(), [file](Output& output) { IconList(output).Make(file); }, detail});
    }
    return jobs;
}

// Stands before the two kinds because they copy it while they are built, and objects of one file
// are built from top to bottom.
const Words SOURCES{"art/colours.txt", "art/places", "tools/artgen/interface", "tools/artgen/figures"};
const Kind ICONS("icons", SOURCES, [] { return PlanLists("art/icons"); });
const Kind INTERFACE("interface", SOURCES, [] { return PlanLists("art/interface"); });

}  // namespace
