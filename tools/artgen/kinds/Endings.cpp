// The figure of the pages that end a game. "win0" and "idle0" are the defeat; 1 to 6 are victories by difficulty.

#include <cmath>
#include <list>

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
const Language LANGUAGES[] = {{"English", "VICTORY", "DEFEAT", FONT::Title},
                              {"Chinese", "胜利", "失败", FONT::TitleChinese},
                              {"Taiwanese", "勝利", "失敗", FONT::TitleChinese},
                              {"French", "VICTOIRE", "DÉFAITE", FONT::Title}};

struct Crest {
    const char *Icon, *Colour;
};
constexpr Crest CRESTS[] = {
    {"broken-shield", "rest"},         {"feather", "heal"}, {"swordman", "move"},    {"crossed-swords", "special"},
    {"skull-crossed-bones", "attack"}, {"flame", "Dark"},   {"angel-wings", "Light"}};

constexpr Point WORD{0, -262}, CREST{0, -430}, SUN{0, -20};
constexpr double WORD_SIZE = 180, ENTRY_SECONDS = 1.6, IDLE_SECONDS = 3.2;
constexpr int RAYS = 16;

// Drawn at half the size in which they are shown.
void DrawRays(Canvas& canvas, Colour) {
    constexpr double REACH = 400;
    const Colour light = Rgb(0xffdf8e);
    for (int ray = 0; ray < RAYS; ++ray) {
        const auto turned = canvas.At({}, ray * 360.0 / RAYS, {1, 1});
        canvas.Fill(Polygon({{0, 0}, {-REACH * .1, -REACH}, {REACH * .1, -REACH}}),
                    Paint::Radial({}, 0, {}, REACH, Fade(light.Alpha(.42), light.Alpha(0))));
    }
    canvas.Glow({}, 270, light.Alpha(.55));
}

class Ending {
public:
    explicit Ending(const Language& language) {
        for (const auto& [type, feet, scale] :
             std::initializer_list<std::tuple<const char*, Point, double>>{{"Archer", {-350, 200}, 2.3},
                                                                           {"Knight", {350, 210}, -2.3},
                                                                           {"Mage", {-185, 230}, 2.4},
                                                                           {"DwarfWarrior", {180, 232}, -2.4},
                                                                           {"Warrior", {0, 262}, 3.1}}) {
            AddSoldier(type, feet, scale);
        }
        const int rays = m_Rig.AddPiece(m_Sun, SUN, DrawRays, .5);
        const int victory = AddWord(language.Victory, language.Font, false);
        for (int number = 1; number < std::ssize(CRESTS); ++number) AddVictory(number, rays, victory);
        AddDefeat(AddWord(language.Defeat, language.Font, true));
    }

    const Rig& Figure() const { return m_Rig; }

private:
    struct Soldier {
        Rig::Actor Actor;
        int Carrier, Shadow;
        float Facing;
    };

    void AddSoldier(const std::string& type, Point feet, double scale) {
        const Puppet& puppet = m_Puppets.emplace_back(Book::Units(), type);
        const int carrier = m_Rig.AddBone(-1, feet);
        const int shadow = m_Rig.AddPiece(carrier, feet, [&](Canvas& canvas, Colour) {
            const auto scaled = canvas.At({}, std::abs(scale));
            puppet.DrawShadow(canvas);
        });
        m_Party.push_back(
            {m_Rig.AddActor(puppet, carrier, feet, std::abs(scale), BLUE), carrier, shadow, scale < 0 ? -1.f : 1.f});
    }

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

    // The party's pieces as the last key of `motion` shows them, between the others.
    std::vector<int> Pieces(std::vector<int> behind, const std::string& motion, const std::vector<int>& before) const {
        for (const Soldier& soldier : m_Party) {
            behind.push_back(soldier.Shadow);
            std::ranges::copy(soldier.Actor.PiecesFor(soldier.Actor.Source.Motions().at(motion).Keys.back()),
                              back_inserter(behind));
        }
        behind.insert(behind.end(), before.begin(), before.end());
        return behind;
    }

    void AddVictory(int number, int rays, int word) {
        Animation entry, idle;
        entry.Showings = idle.Showings = {{0, Pieces({rays}, "stand", {word, AddCrest(number)})}};
        Rig::AddKey(entry, m_Sun, 0, {.Turn = -60, .Stretch = {.1f, .1f}, .Alpha = 0});
        Rig::AddKey(entry, m_Sun, 1, {.Stretch = {2, 2}});
        Rig::AddKey(entry, m_Word, .1, {.Stretch = {2.2f, 2.2f}, .Alpha = 0});
        Rig::AddKey(entry, m_Word, .45, {.Stretch = {.94f, .94f}});
        Rig::AddKey(entry, m_Word, .65, {});
        Rig::AddKey(entry, m_Crest, .6, {.Turn = -25, .Shift = {0, -200}, .Alpha = 0});
        Rig::AddKey(entry, m_Crest, .9, {.Shift = {0, 12}});
        Rig::AddKey(entry, m_Crest, 1.1, {});
        Rig::AddKey(idle, m_Sun, 0, {.Stretch = {2, 2}});
        Rig::AddKey(idle, m_Sun, IDLE_SECONDS / 2, {.Turn = 7, .Stretch = {2.12f, 2.12f}});
        Rig::AddKey(idle, m_Sun, IDLE_SECONDS, {.Stretch = {2, 2}});

        double start = .1;
        for (const auto& [actor, carrier, shadow, facing] : m_Party) {
            const FigureData::BonePose standing{.Stretch = {facing, 1}};
            Rig::AddKey(entry, carrier, start, {.Stretch = {facing * .3f, .3f}, .Alpha = 0});
            Rig::AddKey(entry, carrier, start + .25, {.Shift = {0, -50}, .Stretch = standing.Stretch});
            Rig::AddKey(entry, carrier, start + .45, standing);
            actor.Perform(entry, actor.Source.Motions().at("skill1"), start + .3, ENTRY_SECONDS - start - .3);

            Rig::AddKey(idle, carrier, start * 4, standing);
            Rig::AddKey(idle, carrier, start * 4 + .22, {.Shift = {0, -34}, .Stretch = standing.Stretch});
            Rig::AddKey(idle, carrier, start * 4 + .44, standing);
            for (const double time : {0.0, IDLE_SECONDS / 2}) {
                actor.Perform(idle, actor.Source.Motions().at("stand"), time, IDLE_SECONDS / 2);
            }
            start += .09;
        }
        m_Rig.AddAnimation("win" + std::to_string(number), ENTRY_SECONDS, entry);
        m_Rig.AddAnimation("idle" + std::to_string(number), IDLE_SECONDS, idle);
    }

    // The party falls, and the crest slips.
    void AddDefeat(int word) {
        const std::vector<int> heading{word, AddCrest(0)};
        Animation entry, idle;
        entry.Showings = {{0, Pieces({}, "stand", heading)}, {.8f, Pieces({}, "death", heading)}};
        idle.Showings = {{0, entry.Showings.back().Pieces}};
        const FigureData::BonePose slipped{.Turn = 16, .Shift = {6, 14}};
        Rig::AddKey(entry, m_Word, 0, {.Shift = {0, -90}, .Alpha = 0});
        Rig::AddKey(entry, m_Word, .7, {});
        Rig::AddKey(entry, m_Crest, .3, {.Alpha = 0});
        Rig::AddKey(entry, m_Crest, .9, {});
        Rig::AddKey(entry, m_Crest, 1.2, slipped);
        Rig::AddKey(idle, m_Crest, 0, slipped);
        Rig::AddKey(idle, m_Crest, IDLE_SECONDS / 2, {.Turn = 10, .Shift = slipped.Shift});
        Rig::AddKey(idle, m_Crest, IDLE_SECONDS, slipped);

        double start = .35;
        for (const auto& [actor, carrier, shadow, facing] : m_Party) {
            const Motion& death = actor.Source.Motions().at("death");
            Motion lying = death;
            lying.Keys = {death.Keys.back()};
            Rig::AddKey(entry, carrier, 0, {.Stretch = {facing, 1}, .Alpha = 0});
            Rig::AddKey(entry, carrier, .3, {.Stretch = {facing, 1}});
            actor.Perform(entry, death, start += .09, .7);
            Rig::AddKey(idle, carrier, 0, {.Stretch = {facing, 1}});
            actor.Perform(idle, lying, 0, 0);
        }
        m_Rig.AddAnimation("win0", ENTRY_SECONDS, entry);
        m_Rig.AddAnimation("idle0", IDLE_SECONDS, idle);
    }

    Rig m_Rig{1.25, false};
    int m_Sun = m_Rig.AddBone(-1, SUN), m_Word = m_Rig.AddBone(-1, WORD), m_Crest = m_Rig.AddBone(-1, CREST);
    std::list<Puppet> m_Puppets;  // the actors refer to them
    std::vector<Soldier> m_Party;
};

std::vector<Job> PlanEndings() {
    std::vector<Job> jobs;
    for (const Language& language : LANGUAGES) {
        jobs.push_back({language.Name,
                        [&](Output& output) { Ending(language).Figure().Write(output, "GameEnd/" + language.Name); }});
    }
    return jobs;
}

Image ShowEndings(const std::vector<std::filesystem::path>& files) {
    ContactSheet contact({-320, -180, 640, 360}, 3, Rgb(0x241d38));
    for (const std::filesystem::path& file : files) {
        if (file.extension() != ".figure") continue;
        for (const std::string animation : {"win3", "idle6", "idle0"}) {
            contact.Add(animation, [=](Canvas& canvas) {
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
