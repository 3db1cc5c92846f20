// The heading of the pages that end a game; the game adds the player's own army. "win0" and "idle0" are the defeat; 1
// to 6 are victories by difficulty.

#include <cmath>

#include "base/ContactSheet.h"
#include "base/Lettering.h"
#include "base/Plates.h"
#include "figures/Rig.h"
#include "interface/Badge.h"

namespace {

using Animation = FigureData::Animation;

struct Language {
    std::string Name, Victory, Defeat;
    FONT Font;
};
// The jobs refer to these entries, so the array has to last as long as they do. Name is also the
// name of the written figure below GameEnd/.
const Language LANGUAGES[] = {{"English", "VICTORY", "DEFEAT", FONT::Title},
                              {"Chinese", "胜利", "失败", FONT::TitleChinese},
                              {"Taiwanese", "勝利", "失敗", FONT::TitleChinese},
                              {"French", "VICTOIRE", "DÉFAITE", FONT::Title}};

struct Crest {
    const char *Icon, *Colour;
};
// The index is the number in the animations' names: 0 is the defeat and wears the dull rim. The
// constructor runs to the end of the list, so a further entry would also add a "win7" and an
// "idle7".
constexpr Crest CRESTS[] = {
    {"broken-shield", "rest"},         {"feather", "heal"}, {"swordman", "move"},    {"crossed-swords", "special"},
    {"skull-crossed-bones", "attack"}, {"flame", "Dark"},   {"angel-wings", "Light"}};

// Each point serves twice, for a bone and for the piece that hangs on it, so that both move
// together when one is changed.
constexpr Point WORD{0, -262}, CREST{0, -430}, SUN{0, -20};
constexpr double WORD_SIZE = 180, ENTRY_SECONDS = 1.6, IDLE_SECONDS = 3.2;
constexpr int RAYS = 16;

// Drawn at half the size in which they are shown.
void DrawRays(Canvas& canvas, Colour) {
    // AddVictory ends with the sun stretched to 2, so this reach of 400 is seen as 800.
    constexpr double REACH = 400;
    const Colour light = Rgb(0xffdf8e);
    for (int ray = 0; ray < RAYS; ++ray) {
        // Sixteen rays stand 22.5 degrees apart. Each wedge is 80 wide at a reach of 400, about 11
        // degrees, so the gaps are about as wide as the rays.
        const auto turned = canvas.At({}, ray * 360.0 / RAYS, {1, 1});
        canvas.Fill(Polygon({{0, 0}, {-REACH * .1, -REACH}, {REACH * .1, -REACH}}),
                    Paint::Radial({}, 0, {}, REACH, Fade(light.Alpha(.42), light.Alpha(0))));
    }
    canvas.Glow({}, 270, light.Alpha(.55));
}

class Ending {
public:
    // The rays and the word of victory are added once and shared by all victories through their
    // piece numbers; only the crest differs. The defeat gets a tarnished word and no rays.
    explicit Ending(const Language& language) {
        const int rays = m_Rig.AddPiece(m_Sun, SUN, DrawRays, .5);
        const int victory = AddWord(language.Victory, language.Font, false);
        for (int number = 1; number < std::ssize(CRESTS); ++number) AddVictory(number, rays, victory);
        AddDefeat(AddWord(language.Defeat, language.Font, true));
    }

    const Rig& Figure() const { return m_Rig; }

private:
    // Returns the piece's number, which the animations list in their Showings. The drawing refers
    // to this call's arguments and is good only while the call lasts.
    int AddWord(const std::string& word, FONT font, bool isTarnished) {
        return m_Rig.AddPiece(m_Word, WORD, [&](Canvas& canvas, Colour) {
            DrawGoldLetters(canvas, Lettering(word, font, WORD_SIZE, {}), {}, WORD_SIZE, isTarnished);
        });
    }

    int AddCrest(int number) {
        const Sprite crest = DrawBadge({{"shape", "hexagon"},
                                        {"size", "122x140"},
                                        {"density", "1.25"},
                                        {"icon", CRESTS[number].Icon},
                                        {"colour", CRESTS[number].Colour},
                                        {"rim", number == 0 ? "dull" : "gold"}});
        return m_Rig.AddPiece(m_Crest, CREST, [&](Canvas& canvas, Colour) { crest.DrawOn(canvas); });
    }

    // The parts arrive one after the other: the sun opens from 0 to 1 second, the word shrinks
    // into place from .1 to .65 and the crest lands from .6 to 1.1. All are at rest before the
    // entry ends at 1.6.
    void AddVictory(int number, int rays, int word) {
        Animation entry, idle;
        entry.Showings = idle.Showings = {{0, {rays, word, AddCrest(number)}}};
        Rig::AddKey(entry, m_Sun, 0, {.Turn = -60, .Stretch = {.1f, .1f}, .Alpha = 0});
        Rig::AddKey(entry, m_Sun, 1, {.Stretch = {2, 2}});
        Rig::AddKey(entry, m_Word, .1, {.Stretch = {2.2f, 2.2f}, .Alpha = 0});
        // Goes a little below full size and then back to it, which makes the word bounce. The
        // crest does the same with its shift of 12.
        Rig::AddKey(entry, m_Word, .45, {.Stretch = {.94f, .94f}});
        Rig::AddKey(entry, m_Word, .65, {});
        Rig::AddKey(entry, m_Crest, .6, {.Turn = -25, .Shift = {0, -200}, .Alpha = 0});
        Rig::AddKey(entry, m_Crest, .9, {.Shift = {0, 12}});
        Rig::AddKey(entry, m_Crest, 1.1, {});
        // Starts from the pose in which the entry left the sun, and the last key repeats the
        // first. So there is no jump from "win" to "idle", nor when the idle starts over.
        Rig::AddKey(idle, m_Sun, 0, {.Stretch = {2, 2}});
        Rig::AddKey(idle, m_Sun, IDLE_SECONDS / 2, {.Turn = 7, .Stretch = {2.12f, 2.12f}});
        Rig::AddKey(idle, m_Sun, IDLE_SECONDS, {.Stretch = {2, 2}});
        m_Rig.AddAnimation("win" + std::to_string(number), ENTRY_SECONDS, entry);
        m_Rig.AddAnimation("idle" + std::to_string(number), IDLE_SECONDS, idle);
    }

    // The crest slips.
    void AddDefeat(int word) {
        Animation entry, idle;
        entry.Showings = idle.Showings = {{0, {word, AddCrest(0)}}};
        // The pose that ends the entry and both begins and ends the idle. Held in one place, a
        // change keeps the two animations joined.
        const FigureData::BonePose slipped{.Turn = 16, .Shift = {6, 14}};
        Rig::AddKey(entry, m_Word, 0, {.Shift = {0, -90}, .Alpha = 0});
        Rig::AddKey(entry, m_Word, .7, {});
        Rig::AddKey(entry, m_Crest, .3, {.Alpha = 0});
        Rig::AddKey(entry, m_Crest, .9, {});
        Rig::AddKey(entry, m_Crest, 1.2, slipped);
        Rig::AddKey(idle, m_Crest, 0, slipped);
        // The crest swings from 16 degrees to 10 and back, but keeps its shift, so it never
        // returns to its upright place.
        Rig::AddKey(idle, m_Crest, IDLE_SECONDS / 2, {.Turn = 10, .Shift = slipped.Shift});
        Rig::AddKey(idle, m_Crest, IDLE_SECONDS, slipped);
        m_Rig.AddAnimation("win0", ENTRY_SECONDS, entry);
        m_Rig.AddAnimation("idle0", IDLE_SECONDS, idle);
    }

    // Has to stay above the bones: members are built in the order of their declaration, and the
    // bones' initialisers already call AddBone on the rig.
    Rig m_Rig{1.25, false};
    int m_Sun = m_Rig.AddBone(-1, SUN), m_Word = m_Rig.AddBone(-1, WORD), m_Crest = m_Rig.AddBone(-1, CREST);
};

std::vector<Job> PlanEndings() {
    std::vector<Job> jobs;
    for (const Language& language : LANGUAGES) {
        // Holds a reference, not a copy, which is sound because LANGUAGES lasts for the whole run.
        // A list made inside this function would not do.
        jobs.push_back({language.Name,
                        [&](Output& output) { Ending(language).Figure().Write(output, "GameEnd/" + language.Name); }});
    }
    return jobs;
}

Image ShowEndings(const std::vector<std::filesystem::path>& files) {
    ContactSheet contact({-320, -180, 640, 360}, 3, Rgb(0x241d38));
    for (const std::filesystem::path& file : files) {
        if (file.extension() != ".figure") continue;
        // A sample: one victory on its way in, the highest victory at rest and the defeat at rest.
        for (const std::string animation : {"win3", "idle6", "idle0"}) {
            contact.Add(animation, [=](Canvas& canvas) {
                // At a third of its size the cell of 640 by 360 shows an area of 1920 by 1080.
                const auto shrunk = canvas.At({}, 1 / 3.0);
                PackagedFigure(file, 0).Draw(canvas, animation, .55);
            });
        }
    }
    return contact.Finish();
}

const Kind ENDINGS("endings", {"art/colours.txt", "art/figures", "tools/artgen/figures", "tools/artgen/interface"},
                   PlanEndings, ShowEndings);

}  // namespace
