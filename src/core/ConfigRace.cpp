#include "core/ConfigRace.h"

#include "core/ConfigGame.h"
#include "core/NormalFunction.h"
#include "core/TableRows.h"
#include "game/GameSetting.h"

namespace {

struct RaceDataJson {
    std::string Race, ImageRace;
    int IsMainRace;
    std::string Hero1, Hero2, Hero3, Hero4, Hero5, Hero6, Hero7, Hero8, Hero9, Hero10, Hero11, Hero12, Hero13;
    std::string Unit1, Unit2, Unit3, Unit4, Unit5, Unit6, Unit7, Unit8, Unit9, Unit10;
    std::optional<SPELL_MAGIC> Magic1, Magic2, Magic3, Magic4, Magic5, Magic6, Magic7, Magic8, Magic9;
    std::string CastleDefender1, CastleDefender2, CastleDefender3;
    std::string TownDefender1, TownDefender2, TownDefender3;
    std::string Nature0, Nature1, Nature2, Nature3;

    RECORD("RaceDataJson", Race, ImageRace, IsMainRace, Hero1, Hero2, Hero3, Hero4, Hero5, Hero6, Hero7, Hero8, Hero9,
           Hero10, Hero11, Hero12, Hero13, Unit1, Unit2, Unit3, Unit4, Unit5, Unit6, Unit7, Unit8, Unit9, Unit10,
           Magic1, Magic2, Magic3, Magic4, Magic5, Magic6, Magic7, Magic8, Magic9, CastleDefender1, CastleDefender2,
           CastleDefender3, TownDefender1, TownDefender2, TownDefender3, Nature0, Nature1, Nature2, Nature3)
};

std::vector<std::string> GetStringArray(const std::string& text) {
    if (text.empty()) return {};
    const std::vector<std::string_view> pieces = Split(text, '|');
    return {pieces.begin(), pieces.end()};
}

RaceDataConstant ToRow(const RaceDataJson& json) {
    RaceDataConstant row;
    row.Race = json.Race;
    row.ImageRace = json.ImageRace;
    row.IsMainRace = json.IsMainRace == 1;
    row.ListHero = FilledRun({json.Hero1, json.Hero2, json.Hero3, json.Hero4, json.Hero5, json.Hero6, json.Hero7,
                              json.Hero8, json.Hero9, json.Hero10, json.Hero11, json.Hero12, json.Hero13});
    row.ListUnit = FilledRun({json.Unit1, json.Unit2, json.Unit3, json.Unit4, json.Unit5, json.Unit6, json.Unit7,
                              json.Unit8, json.Unit9, json.Unit10});
    row.ListMagic = FilledRun({json.Magic1, json.Magic2, json.Magic3, json.Magic4, json.Magic5, json.Magic6,
                               json.Magic7, json.Magic8, json.Magic9});
    if (!json.CastleDefender1.empty())
        row.DefendUnit = {{{json.CastleDefender1, json.TownDefender1},
                           {json.CastleDefender2, json.TownDefender2},
                           {json.CastleDefender3, json.TownDefender3}}};
    if (!json.Nature0.empty())
        row.NatureUnit = {GetStringArray(json.Nature0), GetStringArray(json.Nature1), GetStringArray(json.Nature2),
                          GetStringArray(json.Nature3)};
    return row;
}

ConfigRace::Keys Offered(ConfigRace::Keys races, bool needRandom) {
    if (needRandom) races.insert(races.begin(), "None");
    return races;
}

ConfigRace::Keys Joined(ConfigRace::Keys first, const ConfigRace::Keys& second) {
    first.insert(first.end(), second.begin(), second.end());
    return first;
}

}  // namespace

const ConfigRace::Keys ConfigRace::LIST_PLAYER_RACE{"Human", "Undead", "Steam", "Wild", "Dwarf"};
const ConfigRace::Keys ConfigRace::LIST_AI_RACE = LIST_PLAYER_RACE;
const ConfigRace::Keys ConfigRace::LIST_RACE_EDITOR =
    Joined(LIST_PLAYER_RACE, {"CustomA", "CustomB", "CustomC", "CustomD", "CustomE", "CustomF"});
const ConfigRace::Keys ConfigRace::LIST_RACE_UNIT =
    Joined(LIST_RACE_EDITOR, {"Ocean", "Mercenary", "Dragon", "God", "Element"});
const ConfigRace::Keys ConfigRace::LIST_NATURE_CASTLE_RACE = Joined({"Nature"}, LIST_PLAYER_RACE);

ConfigRace::ConfigRace() : m_RaceTable(CreateTable(ComponentFunction::ReadTextForFile("RaceData.json"))) {}

ConfigRace::Table ConfigRace::CreateTable(std::string_view json) {
    return BuildTable(json, &RaceDataJson::Race, ToRow);
}

ConfigRace::Keys ConfigRace::GetListRaceForPlayer(bool needRandom) { return Offered(LIST_PLAYER_RACE, needRandom); }

ConfigRace::Keys ConfigRace::GetListRaceForAI(bool needRandom) { return Offered(LIST_AI_RACE, needRandom); }

std::string ConfigRace::GetRandomRaceForPlayer() { return NormalFunction::GetRandomFromList(LIST_PLAYER_RACE); }

std::string ConfigRace::GetRandomRaceForAI() { return NormalFunction::GetRandomFromList(LIST_AI_RACE); }

const NodeRaceImage& ConfigRace::GetRaceImage(const std::string& race) {
    static const OrderedMap<std::string, NodeRaceImage> DIC_RACE_IMAGE{
        {"None", {"an_suiji", "an_suiji", "", "", "bg_ka1", "bg_ka1_xz", ""}},
        {"Nature", {"an_suiji", "an_suiji", "", "icon_huihesu_zz_0", "bg_ka1", "bg_ka1_xz", ""}},
        {"Human", {"an_rezhu1", "an_rezhu2", "bg_jcxx_zz1", "icon_huihesu_zz_1", "bg_ka2", "bg_ka2_xz", "icon_bjq_rz"}},
        {"Undead",
         {"an_wangling1", "an_wangling2", "bg_jcxx_zz2", "icon_huihesu_zz_2", "bg_ka3", "bg_ka3_xz", "icon_bjq_wl"}},
        {"Steam", {"an_jixie1", "an_jixie2", "bg_jcxx_zz3", "icon_huihesu_zz_3", "bg_ka4", "bg_ka4_xz", "icon_bjq_jx"}},
        {"Wild",
         {"an_dongwu1", "an_dongwu2", "bg_jcxx_zz4", "icon_huihesu_zz_4", "bg_ka5", "bg_ka5_xz", "icon_bjq_pm"}},
        {"Dwarf", {"an_ar1", "an_ar2", "bg_jcxx_zz5", "icon_huihesu_zz_5", "bg_ka6", "bg_ka6_xz", "icon_bjq_ar"}},
        {"CustomA",
         {"an_zdyzz1_1", "an_zdyzz1_2", "bg_jcxx_zdyzz1", "icon_huihesu_zdyzz_1", "bg_ka1", "bg_ka1_xz",
          "icon_bjq_zdyzz1"}},
        {"CustomB",
         {"an_zdyzz2_1", "an_zdyzz2_2", "bg_jcxx_zdyzz2", "icon_huihesu_zdyzz_2", "bg_ka1", "bg_ka1_xz",
          "icon_bjq_zdyzz2"}},
        {"CustomC",
         {"an_zdyzz3_1", "an_zdyzz3_2", "bg_jcxx_zdyzz3", "icon_huihesu_zdyzz_3", "bg_ka1", "bg_ka1_xz",
          "icon_bjq_zdyzz3"}},
        {"CustomD",
         {"an_zdyzz4_1", "an_zdyzz4_2", "bg_jcxx_zdyzz4", "icon_huihesu_zdyzz_4", "bg_ka1", "bg_ka1_xz",
          "icon_bjq_zdyzz4"}},
        {"CustomE",
         {"an_zdyzz5_1", "an_zdyzz5_2", "bg_jcxx_zdyzz5", "icon_huihesu_zdyzz_5", "bg_ka1", "bg_ka1_xz",
          "icon_bjq_zdyzz5"}},
        {"CustomF",
         {"an_zdyzz6_1", "an_zdyzz6_2", "bg_jcxx_zdyzz6", "icon_huihesu_zdyzz_6", "bg_ka1", "bg_ka1_xz",
          "icon_bjq_zdyzz6"}},
        {"Ocean", {"an_suizhu1", "an_suizhu2", "", "", "", "", "icon_bjq_hy"}},
        {"Mercenary", {"an_gyb1", "an_gyb2", "", "", "", "", "icon_bjq_gyb"}},
        {"Dragon", {"an_long1", "an_long2", "", "", "", "", "icon_bjq_lz"}},
        {"God", {"an_boos1", "an_boos2", "", "", "", "", "icon_bjq_ts"}},
        {"Element", {"an_ys1", "an_ys2", "", "", "", "", "icon_bjq_ys"}},
    };
    return DIC_RACE_IMAGE.at(DIC_RACE_IMAGE.contains(race) ? race : "None");  // a map may name any race
}

const RaceDataConstant& ConfigRace::GetDataConstantBase(const std::string& race) const { return m_RaceTable.at(race); }

const RaceDataConstant& ConfigRace::GetDataConstant(const std::string& race) const {
    const GameSetting* setting = ConfigGame::Instance().GetSetting();
    const RaceDataConstant* row = setting && setting->RaceTable ? setting->RaceTable->Find(race) : nullptr;
    return row ? *row : m_RaceTable.at(race);
}
