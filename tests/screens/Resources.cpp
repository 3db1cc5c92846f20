#include <doctest/doctest.h>

#include <filesystem>
#include <fstream>
#include <set>
#include <sstream>

#include "buffs/BuffIds.h"
#include "core/ConfigRace.h"
#include "engine/Audio.h"
#include "engine/Files.h"
#include "engine/base/Format.h"
#include "engine/base/Strings.h"
#include "engine/draw/Pictures.h"
#include "engine/figures/FigureData.h"
#include "events/ManagerGameEvent.h"
#include "game/GameEnums.h"
#include "map/TileType.h"
#include "objects/ConfigBuilding.h"
#include "objects/ConfigItem.h"
#include "objects/ConfigUnit.h"
#include "progress/ConfigAchievement.h"
#include "progress/ConfigCampaign.h"
#include "progress/ManagerTeach.h"
#include "spells/ManagerSpellActive.h"
#include "spells/ManagerSpellMagic.h"
#include "upgrades/ConfigUpgradeGod.h"
#include "upgrades/ConfigUpgradeKnowledge.h"
#include "upgrades/ConfigUpgradeUnitHammer.h"

namespace {

void CheckFile(const std::string& path) { CHECK_MESSAGE(Package::Locate(path), path); }
void CheckSound(const std::string& name) { CheckFile("Audio/Sound/" + name + ".ogg"); }

// `place` is a sheet, or a folder of whole pictures that ends in a slash.
void CheckPicture(const std::string& place, const std::string& name) {
    if (place.ends_with('/')) return CheckFile(place + name + ".png");
    CHECK_MESSAGE(Pictures::Instance().Find(place, name), place, ": ", name);
}

template <class E>
size_t CheckMembers(const std::string& place, const std::string& prefix) {
    for (const E member : EnumValues<E>()) CheckPicture(place, prefix + EnumName(member));
    return EnumValues<E>().size();
}

template <class E>
void CheckNumbers(const std::string& place, const std::string& prefix, int first) {
    for (const E member : EnumValues<E>())
        CheckPicture(place, prefix + std::to_string(static_cast<int>(member) + first));
}

void CheckEffect(const SpellAnimationSkeleton& effect) {
    const std::string path = Format("Skeleton/{0}/{1}.figure", effect.Path, effect.Name);
    const std::optional<FigureData> figure = FigureData::Parse(Package::Read(path).value_or(""));
    CHECK_MESSAGE((figure && figure->Find(effect.Action)), path, ": ", effect.Action);
}

template <class Id>
void CheckSpells(const auto& registry) {
    for (const Id id : EnumValues<Id>()) {
        const auto& spell = registry.GetSpell(id);
        for (const SpellAnimationSkeleton& effect : spell.Effects()) CheckEffect(effect);
        if (spell.Sound() && !spell.Sound()->Name.empty()) CheckSound(spell.Sound()->Name);  // else it is silent
    }
}

// Whatever stands between quotes in the game's code.
std::set<std::string> QuotedInCode() {
    namespace fs = std::filesystem;
    const fs::path project = fs::path(Package::Locate("Word.json").value()).parent_path() / "../..";
    std::set<std::string> quoted;
    for (const fs::path& file : fs::recursive_directory_iterator(project / "src")) {
        if (!is_regular_file(file)) continue;
        std::ifstream in(file);
        for (std::string line; std::getline(in, line);) {
            std::istringstream pieces(line);
            for (std::string outside, inside;
                 std::getline(pieces, outside, '"') && std::getline(pieces, inside, '"');) {
                if (outside.ends_with("ActiveEffect(")) inside.insert(0, "Spell/Active/");
                if (outside.ends_with("MagicEffect(")) inside.insert(0, "Spell/Magic/");
                quoted.insert(inside);
            }
        }
    }
    return quoted;
}

// Sprites, sheets, whole pictures with and without their folder, and figures; all in small letters.
std::set<std::string> PackagedNames() {
    std::set<std::string> names;
    for (const char* folder : {"Image", "Plist", "Skeleton"}) {
        for (const std::string& file : Package::List(folder)) {
            for (const size_t start : {size_t{0}, file.find('/') + 1, file.rfind('/') + 1})
                names.insert(ToLower(file.substr(start)));
            if (!file.ends_with(".sheet")) continue;
            std::istringstream lines(Package::Read(file).value_or(""));
            for (std::string kind, name, rest; lines >> kind >> name && std::getline(lines, rest);)
                names.insert(ToLower(name));
        }
    }
    return names;
}

bool NamesPicture(const std::string& text) {
    constexpr std::string_view BEGINNINGS[] = {
        "3an_",       "an_",      "bg_",       "dian_",       "dituleixing_",  "font_",        "icon_",
        "image_",     "jt_",      "jz_",       "Card_",       "Challenge_Add", "Icon_",        "Image_Predict_",
        "UI_Button_", "UI_Icon_", "Image/UI_", "Image/Card/", "Image/Scene/",  "Image/Spell/", "Image/Upgrade/",
        "Spell/"};
    return std::ranges::any_of(BEGINNINGS, [&](std::string_view beginning) { return text.starts_with(beginning); });
}

}  // namespace

TEST_CASE("Every spell, effect and knowledge has its icon, and few are only initials") {
    size_t count = CheckMembers<SPELL_ACTIVE>("Image/Spell/Active/", "Icon_SpellActive_") +
                   CheckMembers<SPELL_PASSIVE>("Spell/Passive", "Icon_SpellPassive_") +
                   CheckMembers<SPELL_AURA>("Spell/Aura", "Icon_SpellAura_") +
                   CheckMembers<SPELL_ATTRIBUTE>("Spell/Attribute", "Icon_SpellAttribute_") +
                   CheckMembers<SPELL_MAGIC>("Spell/Magic", "Card_SpellMagic_") +
                   CheckMembers<BUFF_EFFECT>("Buff/Buff", "Icon_BuffEffect_") +
                   CheckMembers<GAME_ATTRIBUTE>("Attribute/Attribute", "Icon_Attribute_");
    for (const auto& [name, row] : ConfigUpgradeKnowledge::Instance().GetDicUpgrade()) {
        CheckFile(ConfigUpgradeKnowledge::GetImageName(name) + ".png");
        ++count;
    }

    std::string initials;
    for (const std::string& list : Package::List("Initials")) initials += Package::Read(list).value_or("");
    const auto fallbacks = static_cast<size_t>(std::ranges::count(initials, '\n'));
    MESSAGE(fallbacks, " of ", count, " icons are initials\n", initials);
    CHECK(fallbacks * 10 <= count);
}

TEST_CASE("Every page of the campaign's stories has its picture") {
    const ConfigCampaign& campaign = ConfigCampaign::Instance();
    for (const CAMPAIGN_LINE line : ConfigCampaign::LIST_LINE) {
        for (const LevelConfig& level : campaign.GetListLevel(line)) {
            if (level.LevelType != LEVEL_TYPE::Story) continue;
            for (const StoryNode& page : campaign.GetStoryConfig(line, level.Index).ListStory)
                CheckFile("Image/Story/" + page.Image + ".jpg");
        }
    }
}

TEST_CASE("Every event has its picture") {
    for (const char* image : {"Common", "GodLight", "GodDark"})
        CheckPicture("Event/Event", Format("Icon_Event_{0}", image));
    for (const GAME_EVENT id : EnumValues<GAME_EVENT>()) {
        const BaseGameEvent* event = ManagerGameEvent::Instance().GetEvent(id);
        if (!event || event->Info().MainImage.empty()) continue;
        CheckPicture("Event/Event", Format("Icon_Event_{0}", event->Info().MainImage));
    }
}

TEST_CASE("Every item, building, race, god's gift and achievement has its pictures") {
    const ConfigItem& items = ConfigItem::Instance();
    for (const auto& [type, row] : items.GetDicItem()) {
        CheckPicture(items.GetImagePath(type), items.GetImageName(type));
        CheckPicture("UI/Card", Format("bg_zb_color{0}", row.Level + 1));
    }
    for (const auto& [type, row] : ConfigBuilding::Instance().GetDicBuilding()) {
        CheckPicture(ConfigBuilding::GetImagePath(), ConfigBuilding::GetImageName(type));
    }
    for (const auto& [race, row] : ConfigRace::Instance().GetDicRace()) {
        const NodeRaceImage& names = ConfigRace::GetRaceImage(race);
        for (const auto& [place, name] : {std::pair{"UI/Common", names.Button1},
                                          {"UI/Common", names.Button2},
                                          {"UI/Common", names.GameSet},
                                          {"UI/Game", names.TurnPlay},
                                          {"Image/Card/", names.Card1},
                                          {"Image/Card/", names.Card2},
                                          {"Image/UI_EditorScene/", names.EditorSection}}) {
            if (!name.empty()) CheckPicture(place, name);
        }
    }
    for (const GOD_TYPE god : {GOD_TYPE::Light, GOD_TYPE::Dark}) {
        for (const SPELL_MAGIC magic : ConfigUpgradeGod::DIC_GOD_MAGIC[god]) {
            CheckPicture(ConfigUpgradeGod::GetImagePath(), ConfigUpgradeGod::GetImageName(magic));
        }
    }
    CheckMembers<ACHIEVEMENT>("Achievement/Achievement", "Achievement_");
}

TEST_CASE("Every hammer choice has an icon of its own, or a badge on that of the spell it improves") {
    for (const auto& [type, tree] : ConfigUpgradeUnitHammer::Instance().GetDicUpgrade()) {
        for (const std::vector<UpgradeUnitHammerNode>& level : tree) {
            for (size_t i = 0; i < level.size(); ++i) {
                const UpgradeUnitHammerNode& node = level[i];
                if (node.SpellActive || node.SpellAttribute || node.SpellPassive || node.SpellAura) continue;
                if (node.UpgradeUnitSpe) {
                    CheckPicture("Upgrade/UnitSpe", Format("Icon_UpgradeUnitSpe_{0}", *node.UpgradeUnitSpe));
                    continue;
                }
                CheckPicture("Image/Upgrade/Hammer/", "Icon_UpgradeHammer_" + type + "_" + std::to_string(i + 1));
            }
        }
    }
}

TEST_CASE("Everything that can be chosen for a game has its pictures") {
    CheckNumbers<GAME_MAP_TYPE>("Image/UI_EnterGameScene/", "dituleixing_xl_", 1);
    CheckNumbers<GAME_MAP_TYPE>("Image/UI_EnterGameScene/", "dituleixing_m_", 1);
    CheckNumbers<TILE_STYLE>("Image/UI_EnterGameScene/", "image_dtpf_0", 0);
    CheckNumbers<GAME_DIFFICULTY>("UI/Common", "UI_Icon_Difficulty_", 1);
    CheckNumbers<GAME_DIFFICULTY>("Image/UI_GameEndScene/", "UI_Icon_Difficulty_Big_", 1);
    CheckNumbers<PLAYER_COLOR>("UI/Common", "UI_Button_Custom_Color_", 0);
    CheckNumbers<PLAYER_COLOR>("UI/Game", "bg_touxiangbeijing_", 0);
    CheckNumbers<PLAYER_COLOR>("Game/Game", "Image_Predict_Damage_", 0);
    CheckNumbers<PLAYER_COLOR>("Game/Game", "Image_Predict_Heal_", 0);
    for (const char* language : {"English", "Chinese"}) {
        for (int outcome = 0; outcome <= std::ssize(EnumValues<GAME_DIFFICULTY>()); ++outcome) {
            for (const std::string animation : {"win", "idle"}) {
                CheckEffect({.Name = language, .Path = "GameEnd", .Action = animation + std::to_string(outcome)});
            }
        }
    }
}

TEST_CASE("Every attack and spell has its effects and sounds") {
    CheckSpells<SPELL_ACTIVE>(ManagerSpellActive::Instance());
    CheckSpells<SPELL_MAGIC>(ManagerSpellMagic::Instance());
    for (const UNIT_ANIMATION_HURT hurt : EnumValues<UNIT_ANIMATION_HURT>())
        CheckEffect(ConfigUnit::DIC_HURT_ANIMATION[hurt]);
    for (const auto& [type, row] : ConfigUnit::Instance().GetDicUnitBase()) {
        if (row.AudioAttack) CheckSound(row.AudioAttack->Name);
    }
}

TEST_CASE("Every sound and picture that the code names is in the package") {
    const std::set<std::string> packaged = PackagedNames();
    for (const std::string& text : QuotedInCode()) {
        const size_t sound = text.find("/Sound_");
        const std::string known = ToLower(text.substr(0, text.find('{')));
        const bool isWhole = known.size() == text.size() && !text.ends_with('_');
        if (sound != std::string::npos && sound > 0 && isWhole) CheckSound(text);
        if (!NamesPicture(text)) continue;
        // The code may add an ending.
        const auto next = packaged.lower_bound(known);
        CHECK_MESSAGE((next != packaged.end() && next->starts_with(known)), text);
    }
}

TEST_CASE("The package has its music, and the notices of all that we did not make ourselves") {
    for (int number = 1; number <= 5; ++number) CheckFile(Format("Audio/Music/Music{0}.ogg", number));
    for (const char* name : {"cinzel", "alegreya-sans", "noto-cjk", "game-icons", "fluid-soundfont"}) {
        CheckFile(Format("Notices/{0}.txt", name));
    }
}

TEST_CASE("Every page of the tutorial has its picture") {
    for (const std::vector<TEACH_ACTION>& stage : ConfigTeach::STAGE_TABLE)
        for (const TEACH_ACTION goal : stage)
            for (const auto& name : ConfigTeach::GetConfig(goal).ArrayImage)
                for (const char* folder : {"Image/Teach/", "Image/TeachCN/"}) CheckPicture(folder, std::string(name));
}

TEST_CASE("Every sound and every piece of music can be played") {
    setenv("SDL_AUDIODRIVER", "dummy", true);
    Audio& audio = Audio::Instance();
    audio.Open();
    REQUIRE(audio.IsOpen());
    for (std::string path : Package::List("Audio")) {
        path.resize(path.rfind('.'));
        audio.PlaySound(path);  // decodes all of it, and says so if it cannot
        if (path.starts_with("Audio/Music/")) CHECK_MESSAGE(audio.PlayMusic(path) > 10, path);
    }
    audio.Close();
}
