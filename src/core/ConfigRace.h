#pragma once

#include <array>
#include <string>
#include <string_view>
#include <vector>

#include "engine/base/BaseSingleton.h"
#include "engine/base/OrderedMap.h"
#include "engine/records/Record.h"
#include "spells/SpellIds.h"

struct RaceDataConstant {
    std::string Race;
    std::string ImageRace;
    bool IsMainRace = false;
    std::vector<std::string> ListHero;
    std::vector<std::string> ListUnit;
    std::vector<SPELL_MAGIC> ListMagic;
    std::array<std::array<std::string, 2>, 3> DefendUnit;  // weakest first: castle defender, town defender
    std::array<std::vector<std::string>, 4> NatureUnit;    // neutral creatures, weakest first

    RECORD("Race.RaceDataConstant", Race, ImageRace, IsMainRace, ListHero, ListUnit, ListMagic, DefendUnit, NatureUnit)
};

// The sprites that stand for a race in the interface; a name is empty where the race has none.
struct NodeRaceImage {
    std::string Button1;
    std::string Button2;
    std::string GameSet;
    std::string TurnPlay;
    std::string Card1;
    std::string Card2;
    std::string EditorSection;
};

// The races of "RaceData.json". A row of the map in play or in the editor wins over the packaged one.
class ConfigRace : public BaseSingleton<ConfigRace> {
public:
    using Table = OrderedMap<std::string, RaceDataConstant>;
    using Keys = std::vector<std::string>;

    static const Keys LIST_PLAYER_RACE;
    static const Keys LIST_AI_RACE;
    static const Keys LIST_RACE_EDITOR;         // for a player slot in the editor
    static const Keys LIST_RACE_UNIT;           // for a unit row in the editor
    static const Keys LIST_NATURE_CASTLE_RACE;  // for the neutral castles of a random map

    ConfigRace();

    // Throws std::runtime_error, naming the row, if the text is faulty.
    static Table CreateTable(std::string_view json);

    // With `needRandom` the list starts with "None", which stands for a random race.
    static Keys GetListRaceForPlayer(bool needRandom);
    static Keys GetListRaceForAI(bool needRandom);
    static std::string GetRandomRaceForPlayer();
    static std::string GetRandomRaceForAI();

    static const NodeRaceImage& GetRaceImage(const std::string& race);

    const Table& GetDicRace() const { return m_RaceTable; }
    // The race must be known.
    const RaceDataConstant& GetDataConstantBase(const std::string& race) const;
    const RaceDataConstant& GetDataConstant(const std::string& race) const;

    const Keys& GetUnitList(const std::string& race) const { return GetDataConstant(race).ListUnit; }
    const Keys& GetHeroList(const std::string& race) const { return GetDataConstant(race).ListHero; }
    const std::vector<SPELL_MAGIC>& GetMagicList(const std::string& race) const {
        return GetDataConstant(race).ListMagic;
    }

private:
    Table m_RaceTable;
};
