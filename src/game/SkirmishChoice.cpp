#include "game/SkirmishChoice.h"

#include <algorithm>
#include <set>

#include "core/LocalData.h"

namespace {

using enum GAME_MAP_TYPE;
constexpr std::array MAP_TYPE{Pangaea, Land,         Hill,   Lake,  Island,  Continent,
                              River,   CenterIsland, XRiver, HLand, BigRiver};

struct Switch {
    bool AdvanceSet::* Field;
    bool IsInverted;
};
constexpr std::array<Switch, AdvancedChoice::SWITCH_COUNT> SWITCHES{{
    {&AdvanceSet::QuickAI, false},
    {&AdvanceSet::CrazyNeutral, false},
    {&AdvanceSet::NoEventGod, true},
    {&AdvanceSet::NoEventClimate, true},
    {&AdvanceSet::NoEventNpc, true},
    {&AdvanceSet::NoEventChest, true},
    {&AdvanceSet::Dragon, false},
    {&AdvanceSet::AncientBoss, false},
    {&AdvanceSet::NoVision, true},
    {&AdvanceSet::NoMagic, true},
    {&AdvanceSet::NoShop, true},
}};

bool IsOffered(SkirmishChoice::SELECTOR selector, int index) {
    const int first = selector == SkirmishChoice::Number ? 1 : 0;  // nobody plays alone
    return index >= first && index < SkirmishChoice::CHOICE_COUNT[selector];
}

ConfigRace::Keys RacesFor(const PlayerObjectDataMapCreate& player) {
    return player.IsAI ? ConfigRace::GetListRaceForAI(true) : ConfigRace::GetListRaceForPlayer(true);
}

void KeepRaceIfOffered(PlayerObjectDataMapCreate& player) {
    if (std::ranges::count(RacesFor(player), player.Race) == 0) player.Race = SkirmishChoice::RANDOM_RACE;
}

template <class T>
T StoredOr(const std::vector<T>& stored, const std::vector<T>& defaults, std::size_t index) {
    return index < stored.size() ? stored[index] : defaults[index];
}

}  // namespace

bool AdvancedChoice::IsOn(const AdvanceSet& set, std::size_t index) {
    return set.*SWITCHES[index].Field != SWITCHES[index].IsInverted;
}

void AdvancedChoice::Switch(AdvanceSet& set, std::size_t index, bool isOn) {
    set.*SWITCHES[index].Field = isOn != SWITCHES[index].IsInverted;
}

GAME_MAP_TYPE SkirmishChoice::MapTypeAt(int index) { return MAP_TYPE[index]; }

SkirmishChoice::SkirmishChoice(const LocalGameSetting& stored) {
    const LocalGameSetting defaults;
    for (const SELECTOR selector : {MapType, Size, Difficulty, Number}) {
        const int index = StoredOr(stored.ListGameSelect, defaults.ListGameSelect, selector);
        m_ListSelect[selector] = IsOffered(selector, index) ? index : defaults.ListGameSelect[selector];
    }
    for (int slot = 0; slot < GameSetting::MAX_PLAYERS; ++slot) {
        auto [team, color, race] = StoredOr(stored.ListPlayer, defaults.ListPlayer, slot);
        if (team < 0 || team >= GameSetting::MAX_PLAYERS) team = defaults.ListPlayer[slot].Team;
        if (!IsNamed(color) || color == PLAYER_COLOR::Default) color = defaults.ListPlayer[slot].Color;
        m_ListPlayerData[slot] = {team, slot != 0, color, race};
        KeepRaceIfOffered(m_ListPlayerData[slot]);
    }
    for (std::size_t i = 0; i < SWITCHES.size(); ++i)
        Advanced.ListAdvancedSet[i] = StoredOr(stored.ListAdvancedSet, defaults.ListAdvancedSet, i);
}

LocalGameSetting SkirmishChoice::ToStored() const {
    LocalGameSetting stored{{m_ListSelect.begin(), m_ListSelect.end()}, {}, Advanced.ListAdvancedSet};
    for (const PlayerObjectDataMapCreate& player : m_ListPlayerData)
        stored.ListPlayer.push_back({player.Team, player.Color, player.Race});
    return stored;
}

void SkirmishChoice::Select(SELECTOR selector, int index) {
    if (!IsOffered(selector, index)) return;
    m_ListSelect[selector] = index;
    if (selector == Size) m_ListSelect[Number] = DEFAULT_PLAYER_NUM[index] - 1;
}

void SkirmishChoice::NextRace(int slot) {
    PlayerObjectDataMapCreate& player = m_ListPlayerData[slot];
    const ConfigRace::Keys races = RacesFor(player);
    const std::size_t current = std::ranges::find(races, player.Race) - races.begin();
    player.Race = races[(current + 1) % races.size()];
}

void SkirmishChoice::NextTeam(int slot) {
    int& team = m_ListPlayerData[slot].Team;
    team = team + 1 < PlayerCount() ? team + 1 : 0;
}

void SkirmishChoice::NextColor(int slot) {
    PLAYER_COLOR& color = m_ListPlayerData[slot].Color;
    color = static_cast<PLAYER_COLOR>(static_cast<int>(color) % static_cast<int>(PLAYER_COLOR::Cyan) + 1);
}

void SkirmishChoice::ToggleHuman(int slot) {
    if (slot == 0) return;
    PlayerObjectDataMapCreate& player = m_ListPlayerData[slot];
    player.IsAI = !player.IsAI;
    KeepRaceIfOffered(player);
}

std::optional<std::string_view> SkirmishChoice::FindFault() const {
    std::set<int> teams;
    std::set<PLAYER_COLOR> colors;
    for (int slot = 0; slot < PlayerCount(); ++slot) {
        teams.insert(Player(slot).Team);
        if (!colors.insert(Player(slot).Color).second) return "UI_WORD_TIPS_SAMECOLOR";
    }
    if (teams.size() < 2) return "UI_WORD_TIPS_ONETEAM";
    return {};
}

GameSetting SkirmishChoice::GetGameSetting() const {
    std::vector players(m_ListPlayerData.begin(), m_ListPlayerData.begin() + PlayerCount());
    for (PlayerObjectDataMapCreate& player : players) {
        if (player.Race != RANDOM_RACE) continue;
        player.Race = player.IsAI ? ConfigRace::GetRandomRaceForAI() : ConfigRace::GetRandomRaceForPlayer();
    }
    GameSetting setting = GameSetting::Skirmish(MapTypeAt(Index(MapType)), static_cast<GAME_MAP_SIZE>(Index(Size)),
                                                static_cast<GAME_DIFFICULTY>(Index(Difficulty)), std::move(players));
    for (std::size_t i = 0; i < SWITCHES.size(); ++i)
        AdvancedChoice::Switch(setting.AdvanceSet, i, Advanced.ListAdvancedSet[i]);
    setting.ListTileStyle = Advanced.ListTileStyle;
    return setting;
}
