// The units: their animated figures, and their stills for portraits, cards and dialogues.

#include "base/ContactSheet.h"
#include "base/Table.h"
#include "figures/Rig.h"

namespace {

// The map puts a figure 40 below the middle of its cell, and its feet belong 30 below.
constexpr Point FIGURE_ORIGIN{0, 10};

void DrawOwnersRing(Canvas& canvas, const Puppet& puppet, Colour player) {
    puppet.DrawShadow(canvas);
    const double radius = std::clamp(puppet.Plan().ShadowRadius.value_or(0) * puppet.Size() * .92, 29.0, 44.0);
    const Path ring = Oval({0, -1}, radius, radius * .31);
    canvas.Fill(ring, player.Alpha(.42));
    canvas.Stroke(ring, 4.4, INK.Alpha(.85));
    canvas.Stroke(ring, 2.3, player.Mix(WHITE, .25));
}

std::vector<Job> PlanFigures() {
    std::vector<Job> jobs;
    for (const auto& [type, design] : Book::Units().Designs) {
        jobs.push_back({type, [type](Output& output) {
                            const Puppet puppet(Book::Units(), type);
                            const auto ring = [&](Canvas& canvas, Colour player) {
                                DrawOwnersRing(canvas, puppet, player);
                            };
                            Rig::FromPuppet(puppet, FIGURE_ORIGIN, true, ring).Write(output, "Unit/Unit_" + type);
                        }});
    }
    return jobs;
}

// Each unit stands, and is then caught in one of its other animations.
Image ShowFigures(const std::vector<std::filesystem::path>& files) {
    const Words others{"run", "attack", "hurt", "death", "skill1", "skill2", "skill3"};
    ContactSheet contact({-66, -146, 264, 158}, 10, Rgb(0x8abb52));
    size_t count = 0;
    for (const std::filesystem::path& file : files) {
        if (file.extension() != ".figure") continue;
        const std::string other = others[count % others.size()];
        const PackagedFigure figure(file, 1 + count++ % (PLAYER_COLOURS.size() - 1));
        contact.Add(file.stem().string() + ", " + other, [=](Canvas& canvas) {
            figure.Draw(canvas, "stand", 0);
            const auto beside = canvas.At({124, 0});
            figure.Draw(canvas, other, other == "death" ? 1 : .55);
        });
    }
    return contact.Finish();
}

struct Dress {
    size_t Player;
    Settings Changes = {};
};

// Stills have no owner: each race wears a colour of its own, and the stories' people wear what they wear there.
Dress DressOf(const std::string& type, const std::string& race) {
    static const std::map<std::string, Dress> people{{"BossGodDark", {4}},
                                                     {"BossGodLight", {5}},
                                                     {"DeathKnight", {2}},
                                                     {"Priest", {5, {{"cloth", "#f3e6c0"}}}},
                                                     {"SkeletonKing", {4, {{"cloth", "#2f6bc8"}}}},
                                                     {"SuperPaladin", {5, {{"cloth", "#f0c85a"}}}}};
    static const std::map<std::string, size_t> races{{"Human", 1}, {"Undead", 4}, {"Steam", 5}, {"Wild", 3},
                                                     {"Dwarf", 2}, {"Ocean", 6},  {"God", 1},   {"Element", 6}};
    if (people.contains(type)) return people.at(type);
    return {races.contains(race) ? races.at(race) : 2};
}

Sprite DrawFace(const Puppet& puppet, Colour colour) {
    const Box box = Box::Around({}, 140, 140);
    return Sprite::Draw(box, 1.2, [&](Canvas& canvas) {
        const Puppet::Layer* head = puppet.FindLayer("head");
        if (!head) return puppet.DrawFitted(canvas, colour, box.Grown(-4), 2);
        canvas.FillWith(RoundBox(box, 12), [&] {
            const Box bounds = Canvas::Measure([&](Canvas& rough) { puppet.DrawLayer(rough, *head, colour, false); });
            const double side = std::max(74 * puppet.Size(), bounds.Width * .9);
            const Point middle{bounds.Middle().X,
                               (bounds.Middle().Y + head->Place.At.Y * puppet.Size()) / 2 + side * .06};
            const double scale = box.Width / side;
            const auto framed = canvas.At({-middle.X * scale, -middle.Y * scale}, scale);
            puppet.Draw(canvas, colour);
        });
    });
}

Sprite DrawWhole(const Puppet& puppet, Colour colour, Box box) {
    constexpr double TALL_SOLDIER = 104;
    return Sprite::Draw(
        box, 1, [&](Canvas& canvas) { puppet.DrawFitted(canvas, colour, box.Grown(-4), box.Height / TALL_SOLDIER); });
}

void MakeStills(Output& output, const std::string& race, const Words& types) {
    Sheet sheet;
    for (const std::string& type : types) {
        const Dress dress = DressOf(type, race);
        const Puppet puppet(Book::Units(), type, dress.Changes);
        const Colour colour = PLAYER_COLOURS[dress.Player];
        sheet.Add("Unit_" + type + "_Face", DrawFace(puppet, colour));
        sheet.Add("Unit_" + type + "_Card", DrawWhole(puppet, colour, Box::Around({}, 220, 220)));
        output.WriteImage("UnitDialog/Unit_" + type + "_Talk", DrawWhole(puppet, colour, {0, 0, 400, 400}).Pixels);
    }
    output.WriteSheet("Unit/" + race, sheet);
}

std::vector<Job> PlanStills() {
    std::map<std::string, Words> races{{"Nature", {}}};  // loaded at the start even if it is empty
    for (const auto& [type, race] : ReadColumn("UnitData.json", "UnitType", "Race")) races[race].push_back(type);

    std::vector<Job> jobs;
    for (const auto& [race, types] : races) {
        Job& job = jobs.emplace_back(Job{race, [race, types](Output& output) { MakeStills(output, race, types); }});
        for (const std::string& type : types) job.Detail += type + ' ';
    }
    return jobs;
}

Image ShowStills(const std::vector<std::filesystem::path>& files) {
    std::vector<std::filesystem::path> sheets;
    std::ranges::copy_if(files, back_inserter(sheets), [](const auto& file) { return file.extension() == ".sheet"; });
    return ShowAll(sheets);
}

const Kind FIGURES("units", {"art/figures", "tools/artgen/figures"}, PlanFigures, ShowFigures);
const Kind STILLS("portraits", {"art/figures", "tools/artgen/figures"}, PlanStills, ShowStills);

}  // namespace
