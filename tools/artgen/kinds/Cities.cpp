// The cities on the map in every race and colour, and their cards.

#include "base/Kind.h"
#include "base/Table.h"
#include "figures/Puppet.h"

namespace {

const Words RACES{"Human", "Undead", "Steam", "Wild", "Dwarf"};

// Picture names the sprites, Design the puppet in the book of places. They part when a race has no
// design of its own: "Fort_Undead" is then drawn from "Fort".
struct City {
    std::string Picture, Design;
};

Sprite DrawCard(const Puppet& city) {
    const Box box = Box::Around({}, 220, 220);
    return Sprite::Draw(box, 1, [&](Canvas& canvas) { city.DrawFitted(canvas, BLUE, box.Grown(-4), 2); });
}

// Colours are the outer loop, so each page holds all cities of this kind in one player colour. The
// number in a name is the index into PLAYER_COLOURS, so the order of that list matters.
void MakeCities(Output& output, const std::string& kind, const std::vector<City>& cities) {
    Sheet sheet;
    for (size_t colour = 0; colour < PLAYER_COLOURS.size(); ++colour) {
        for (const auto& [picture, design] : cities) {
            const Puppet city(Book::Places(), design);
            sheet.Add("City_" + picture + "_" + std::to_string(colour),
                      Sprite::DrawTight(1.6, [&](Canvas& canvas) { city.Draw(canvas, PLAYER_COLOURS[colour]); }));
        }
        // Also runs after the last colour, which puts the cards on a page of their own.
        sheet.StartPage();
    }
    for (const auto& [picture, design] : cities)
        sheet.Add("City_" + picture + "_Card", DrawCard(Puppet(Book::Places(), design)));
    output.WriteSheet("City/" + kind, sheet);
}

std::vector<Job> PlanCities() {
    std::map<std::string, std::string> differsByRace = ReadColumn("CityData.json", "CityType", "IsRace");
    std::map<std::string, std::vector<City>> kinds{{"city", {}}};  // loaded at the start, though it holds nothing
    for (const auto& [type, kind] : ReadColumn("CityData.json", "CityType", "CityKind")) {
        kinds[kind].push_back({type, type});
        // A type without an entry reads as an empty string here and counts as not differing.
        if (differsByRace[type] != "1") continue;
        for (const std::string& race : RACES) {
            const std::string picture = type + "_" + race;
            kinds[kind].push_back({picture, Book::Places().Designs.contains(picture) ? picture : type});
        }
    }

    std::vector<Job> jobs;
    for (const auto& [kind, cities] : kinds) {
        Job& job = jobs.emplace_back(Job{kind, [kind, cities](Output& output) { MakeCities(output, kind, cities); }});
        // The text changes when a city of this kind is added, dropped or renamed.
        for (const City& city : cities) job.Detail += city.Picture + ' ';
    }
    return jobs;
}

const Kind CITIES("cities", {"art/places", "art/figures", "tools/artgen/figures"}, PlanCities);

}  // namespace
