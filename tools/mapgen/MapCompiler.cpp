/*
 * Compiles the source of a map into the data of a playable one. `CompileMap` reads the lines, cuts
 * the drawing out of them, and hands the others one by one to a `MapCompiler`, which passes on to
 * its `Script` those it does not know. A statement takes effect at once on the shared drawing and
 * settings, so a player must be named before the cities and units that belong to it. `Finish` then
 * works out tiles, owners and garrisons, and moves the result out, so it comes last and only once.
 */
#include "MapCompiler.h"

#include <algorithm>
#include <stdexcept>

#include "editor/MapFile.h"
#include "game/ConfigPrice.h"
#include "mapcreator/MapCreatorTile.h"
#include "mapcreator/MapCreatorUnit.h"
#include "objects/ConfigBuilding.h"
#include "upgrades/ManagerUpgradeKnowledge.h"

namespace {

// The letters that are cities without a line of their own.
const std::map<char, std::string> SITES{{'T', "Town"}, {'G', "Gold"}, {'K', "Knowledge"}, {'H', "Hammer"}};

// Takes the rows between `map` and `end` out of the source.
Drawing CutDrawing(std::vector<Line>& lines, const std::string& path) {
    // `Skip` also takes the word off the line it matches, which does no harm, as that line is
    // erased below. Without "map" the second search starts at the end and stays there, so one
    // check covers both words.
    const auto first = std::ranges::find_if(lines, [](Line& line) { return line.Skip("map"); });
    const auto last = std::find_if(first, lines.end(), [](Line& line) { return line.Skip("end"); });
    if (last == lines.end()) throw std::runtime_error(path + ": no drawing between \"map\" and \"end\"");
    // The drawing reads its rows in place, so it must be built before they are erased. It keeps
    // cells and letters of its own, not the lines.
    Drawing drawing({first + 1, last});
    lines.erase(first, last + 1);
    return drawing;
}

GameSetting GetStartSetting(bool isBattle) {
    GameSetting setting =
        GameSetting::Skirmish(GAME_MAP_TYPE::Custom, GAME_MAP_SIZE::Custom, GAME_DIFFICULTY::Normal, {{}});
    setting.ListPlayerSetting.erase(setting.ListPlayerSetting.begin());
    // The last entry is the nature player. `ReadPlayer` inserts the others before it, and `Finish`
    // takes it off again.
    setting.ListPlayerSetting.back().Team = -1;
    if (!isBattle) return setting;

    // A battle ends by its triggers alone, so that the last words are spoken first, and chance stays out of its plot.
    setting.WinCondition = WIN_CONDITION::None;
    AdvanceSet& advance = setting.AdvanceSet;
    advance.NoVision = advance.NoEventGod = advance.NoEventClimate = advance.NoEventNpc = advance.NoEventChest = true;
    // The heroes are the cast: nobody hires a stranger, or a second Maren.
    setting.RaceTable = ConfigRace::Instance().GetDicRace();
    // `ReadRoster` takes the presence of this table as the sign of a battle, and fills the unit
    // lists in it.
    for (auto& [race, row] : *setting.RaceTable) row.ListHero.clear();
    return setting;
}

class MapCompiler {
public:
    MapCompiler(Drawing drawing, bool isBattle, const Translations& translations)
        : m_IsBattle(isBattle),
          m_Drawing(std::move(drawing)),
          m_Map{.DataSetting = GetStartSetting(isBattle)},
          m_Script(m_Drawing, m_Map.DataSetting, translations) {
        // Letters outside `SITES` only name a place. For the others, the city set here is a
        // default that a later `city` line replaces as a whole.
        for (const auto& [letter, cells] : m_Drawing.Marks()) {
            if (!SITES.contains(letter)) continue;
            for (RowCol cell : cells) {
                // The terrain under the letter decides: ".G" becomes a Gold, "~G" an OceanTown, as
                // would any other site letter on water.
                const bool isAtSea = HelperTile::IsWaterTile(m_Drawing.Cells[cell].Tile.TileType);
                m_Drawing.Cells[cell].City = {.CityType = isAtSea ? "OceanTown" : SITES.at(letter), .Race = "Human"};
            }
        }
    }

    void Read(Line& line) {
        using Reader = void (MapCompiler::*)(Line&);
        static constexpr std::pair<const char*, Reader> STATEMENTS[] = {
            {"fog", &MapCompiler::ReadFog},           {"style", &MapCompiler::ReadStyle},
            {"player", &MapCompiler::ReadPlayer},     {"roster", &MapCompiler::ReadRoster},
            {"city", &MapCompiler::ReadCity},         {"road", &MapCompiler::ReadRoad},
            {"units", &MapCompiler::ReadUnits},       {"change", &MapCompiler::ReadChange},
            {"veterans", &MapCompiler::ReadVeterans}, {"bare", &MapCompiler::ReadBare}};
        for (const auto& [word, read] : STATEMENTS) {
            // `Skip` compares whole words and leaves the line alone if they differ, so the script
            // below gets its line untouched.
            if (line.Skip(word)) return (this->*read)(line);
        }
        m_Script.Read(line);
    }

    EditorDataVariable Finish() {
        m_Script.EndTrigger();
        // A copy, so that the map type set for the draft does not get into the finished settings.
        GameSetting asRandomMap = m_Map.DataSetting;
        asRandomMap.MapType = GAME_MAP_TYPE::Land;  // whose open water belongs to nobody
        // A fixed seed, so that chance in the draft does not change from one compile to the next.
        Random random(1);
        // Takes the size before the next line moves the cells away. From there on the draft holds
        // the map, and the drawing's grid must not be used.
        InfoDataMapCreate draft(asRandomMap, random, m_Drawing.Cells.Size());
        draft.Cells = std::move(m_Drawing.Cells);

        MapCreatorTile tiles(draft);
        tiles.CheckWaterDeep();
        tiles.ChooseVariants();
        // Comes after `ChooseVariants`, so that on bare maps this index has the last word on open
        // land.
        for (MapDataMapCreate& cell : draft.Cells) {
            if (m_IsBare && cell.Tile.TileType == TILE_TYPE::Land) cell.Tile.Index = 1;
        }
        bool hasCastle = false;  // or else a camp would be left all the land
        for (RowCol cell : CellsOf(draft.Size)) {
            if (!draft.HasCity(cell)) continue;
            const CityDataConstant& row = ConfigCity::Instance().GetCityConstantData(draft.CityType(cell));
            // Only cities with an area of their own are listed before the land is divided.
            // `HandOutSites` adds the other sites afterwards.
            if (row.IsSingleArea) draft.ListCity.push_back(cell);
            hasCastle |= row.IsBuilding;
        }
        if (hasCastle) tiles.CreateTileBelong();
        tiles.DangerLevelStage();
        // Needs the owners worked out above, and must change them before they are stored in the
        // cells below.
        HandOutSites(draft);
        if (!m_IsBattle) MapCreatorUnit(draft).AddGarrisonUnit();

        // The owners lie in a grid of the draft, and only its cells go into the result, so each
        // cell has to carry its own.
        for (RowCol cell : CellsOf(draft.Size)) draft.Cells[cell].BelongTile = ToStoredCell(draft.Owner[cell]);
        m_Map.DataMap = std::move(draft.Cells);
        m_Map.DataSetting.ListPlayerSetting.pop_back();  // the nature player joins when a game starts
        // A member is not moved by a plain `return`. The compiler is spent after this.
        return std::move(m_Map);
    }

private:
    // `GetStartSetting` sets this flag for battles, and the line takes it back.
    void ReadFog(Line&) { m_Map.DataSetting.AdvanceSet.NoVision = false; }
    void ReadBare(Line&) { m_IsBare = true; }

    void ReadStyle(Line& line) {
        const TILE_STYLE style = line.Member<TILE_STYLE>();
        // Without a place the style covers the whole map, including what earlier lines have
        // styled, so such a line belongs before the local ones.
        if (line.IsOver()) {
            for (MapDataMapCreate& cell : m_Drawing.Cells) cell.Tile.TileStyle = style;
            return;
        }
        const std::vector<RowCol>& place = m_Drawing.Place(line);
        const int range = line.Number();
        for (RowCol cell : CellsOf(m_Drawing.Cells.Size())) {
            // A range of 0 styles the lettered cells alone; 1 adds their direct neighbours. The
            // nearest cell of the letter counts.
            const auto isNear = [&](RowCol centre) { return HexGeometry::GetDistance(centre, cell) <= range; };
            if (std::ranges::any_of(place, isNear)) m_Drawing.Cells[cell].Tile.TileStyle = style;
        }
    }

    void ReadPlayer(Line& line) {
        std::vector<PlayerObjectDataMapCreate>& players = m_Map.DataSetting.ListPlayerSetting;
        // While the nature player is alone in the list, its size is 1 and the new player gets team
        // 0. The next one gets 1, so each has its own team unless "with" says otherwise.
        PlayerObjectDataMapCreate player{
            .Team = static_cast<int>(players.size()) - 1,
            .Color = line.Color(),
            .UpgradeKnowledge = ManagerUpgradeKnowledge::Instance().GetUpgradeDictionary()};  // as the editor has it
        player.IsAI = m_IsBattle && player.Color != PLAYER_COLOR::Blue;  // elsewhere a person may take any seat
        player.Race = line.KeyOf(ConfigRace::Instance().GetDicRace(), line.Word());
        // The ally must have its line earlier, or `GetPlayer` fails.
        if (line.Skip("with")) player.Team = GetPlayer(line, line.Color()).Team;

        const auto [gold, knowledge, hammer] = m_IsBattle ? std::array{0, 0, 0} : ConfigPrice::RESOURCE_START;
        // Each word is tried once, in this order. After "hammers 5 gold 3" the "gold 3" is left
        // over, and `RequireEnd` rejects the line.
        player.Gold = line.Skip("gold") ? line.Number() : gold;
        player.Knowledge = line.Skip("knowledge") ? line.Number() : knowledge;
        player.Hammer = line.Skip("hammers") ? line.Number() : hammer;
        players.insert(players.end() - 1, std::move(player));
    }

    void ReadRoster(Line& line) {
        auto& races = m_Map.DataSetting.RaceTable;
        if (!races) line.Fail("only battles have rosters");
        std::vector<std::string>& roster = (*races)[line.KeyOf(*races, line.Word())].ListUnit;
        // The line replaces the whole list, so a race named without units is left with none to
        // recruit.
        for (roster.clear(); !line.IsOver();) roster.push_back(line.UnitType());
    }

    void ReadChange(Line& line) {
        // Starts from the common table, not from an earlier change: a second line for the same
        // unit replaces the first instead of adding to it.
        UnitDataConstant row = ConfigUnit::Instance().GetUnitConstantDataBase(line.UnitType());
        const auto scale = [&](GAME_ATTRIBUTE attribute) {
            // The number is a percentage, and multiplying first keeps the precision: 25 at 150
            // gives 3750 / 100, so 37, where 150 / 100 on its own would round down to 1.
            row.DicAttribute[attribute] = row.GetAttribute(attribute) * line.Number() / 100;
        };
        if (line.Skip("health")) scale(GAME_ATTRIBUTE::Health);
        if (line.Skip("attack")) scale(GAME_ATTRIBUTE::Attack);
        if (line.Skip("captures")) row.CanCapture = true;
        while (line.Skip("without")) {
            const std::string name = line.Word();
            const auto isMeant = [&name](auto spell) { return EnumName(spell) == name; };
            // Both lists are searched, whichever holds the name. A sum of 0 means that nothing was
            // removed, so a misspelt spell does not go unnoticed.
            if (std::erase_if(row.SpellActiveList, isMeant) + std::erase_if(row.SpellPassiveList, isMeant) == 0) {
                line.Fail("it has no spell " + name);
            }
        }

        auto& table = m_Map.DataSetting.UnitTable;
        if (!table) table.emplace();
        (*table)[row.UnitType] = row;
    }

    void ReadCity(Line& line) {
        const std::vector<RowCol>& place = m_Drawing.Place(line);
        CityDataMapCreate city{.CityType = line.KeyOf(ConfigCity::Instance().GetDicCity(), line.Word())};
        city.Color = line.Color();
        city.Race = GetPlayer(line, city.Color).Race;
        // For a neutral city the word after the colour is always read as a race, so buildings can
        // be named only after one. Cities of a player take that player's race.
        if (city.Color == PLAYER_COLOR::Default && !line.IsOver()) {
            city.Race = line.KeyOf(ConfigRace::Instance().GetDicRace(), line.Word());
        }
        // "Name:2" is a building of level 2, a bare name one of level 0. Names beyond
        // `MAX_BUILDING` stay unread, and `RequireEnd` rejects them.
        for (int slot = 0; !line.IsOver() && slot < MAX_BUILDING; ++slot) {
            std::string type = line.Word();
            const int level = line.CutNumber(type, ':').value_or(0);
            city.ArrayBuilding[slot] = {line.KeyOf(ConfigBuilding::Instance().GetDicBuilding(), type), level};
        }
        for (RowCol cell : place) m_Drawing.Cells[cell].City = city;
    }

    void ReadRoad(Line& line) {
        for (RowCol from = m_Drawing.Place(line).front(); !line.IsOver();) {
            const RowCol to = m_Drawing.Place(line).front();
            // The end of one stretch is the start of the next: "road A B C" lays A to B, then B to
            // C. Of each letter only the first cell counts.
            if (!m_Drawing.LayRoad(std::exchange(from, to), to)) line.Fail("the road finds no way");
        }
    }

    void ReadUnits(Line& line) {
        const std::vector<RowCol>& place = m_Drawing.Place(line);
        const PLAYER_COLOR color = GetPlayer(line, line.Color()).Color;
        // Any group puts the units on alert, even 0, but only one above 0 is stored as their
        // number. An empty optional compares as less than 0, so the test below covers it too.
        const std::optional<int> group = line.Skip("asleep") ? std::optional(line.Number()) : std::nullopt;
        const UNIT_AI_STATE state = group                            ? UNIT_AI_STATE::Alert
                                    : color == PLAYER_COLOR::Default ? UNIT_AI_STATE::Garrison
                                                                     : UNIT_AI_STATE::None;
        while (!line.IsOver()) {
            for (UnitDataMapCreate& unit : line.Troop(color)) {
                unit.AIState = state;
                if (group > 0) unit.AlertNumber = group;
                // The search is made anew for each unit, since the one just placed fills its cell
                // and the next has to move further out.
                FindRoom(line, place, unit).Unit = unit;
            }
        }
    }

    void ReadVeterans(Line& line) {
        const PLAYER_COLOR color = line.Color();
        const int levels = line.Number();
        // Reaches only units placed by earlier lines. With 2 levels, a unit without a level gets 2
        // and one of level 3 gets 5, up to `MAX_LEVEL`.
        for (MapDataMapCreate& cell : m_Drawing.Cells) {
            if (!cell.Unit || cell.Unit->Color != color) continue;
            cell.Unit->Level = std::min(cell.Unit->Level.value_or(0) + levels, ConfigGame::MAX_LEVEL);
        }
    }

    MapDataMapCreate& FindRoom(const Line& line, const std::vector<RowCol>& place, const UnitDataMapCreate& unit) {
        const UNIT_KIND kind = ConfigUnit::Instance().GetUnitConstantData(unit.UnitType).UnitKind;
        for (RowCol position : m_Drawing.Surroundings(place, kind)) {
            MapDataMapCreate& cell = m_Drawing.Cells[position];
            // A city cell is taken only if the letter itself marks it. Units that spill over from
            // a crowded place thus do not end up in a city nearby.
            if (!cell.Unit && (!cell.City || std::ranges::count(place, position) > 0)) return cell;
        }
        line.Fail("there is no room for " + unit.UnitType);
    }

    // The reference points into the player list, and the next `player` line may move that list, so
    // callers copy what they need at once.
    const PlayerObjectDataMapCreate& GetPlayer(const Line& line, PLAYER_COLOR color) const {
        const std::vector<PlayerObjectDataMapCreate>& players = m_Map.DataSetting.ListPlayerSetting;
        const auto player = std::ranges::find(players, color, &PlayerObjectDataMapCreate::Color);
        if (player == players.end()) line.Fail("no player is " + EnumName(color));
        return *player;
    }

    // In a battle the towns and mines start out with the castle in whose area they lie. One that a trigger waits for
    // lies in no area: it would fall to the castle by itself, and nobody would have captured it.
    void HandOutSites(InfoDataMapCreate& draft) const {
        // Must come before the second loop, which then finds these sites without an owner and
        // lists them without giving them a colour. A cell that owns itself keeps its area.
        for (RowCol cell : m_Script.Prizes()) {
            if (draft.Owner[cell] != cell) draft.Owner[cell].reset();
        }
        for (RowCol cell : CellsOf(draft.Size)) {
            if (!draft.HasCity(cell) || draft.Owner[cell] == cell) continue;
            draft.ListCity.push_back(cell);
            // A skirmish stops here, with its sites listed but still neutral. In a battle, a
            // neutral town whose owner is the cell of a blue castle turns blue and takes the
            // castle's race.
            if (!m_IsBattle || !draft.Owner[cell] || !draft.IsNeutral(cell)) continue;
            const CityDataMapCreate& castle = *draft.Cells[*draft.Owner[cell]].City;
            draft.Cells[cell].City->Color = castle.Color;
            draft.Cells[cell].City->Race = castle.Race;
        }
    }

    const bool m_IsBattle;
    bool m_IsBare = false;  // little grows on open land
    Drawing m_Drawing;
    EditorDataVariable m_Map;
    // Declared last, because it is built from the drawing and the settings above, and members are
    // initialised in the order of their declaration.
    Script m_Script;
};

}  // namespace

EditorDataVariable CompileMap(const std::string& path, MAP_PURPOSE purpose, const Translations& translations) {
    std::vector<Line> lines = Line::ReadAll(path, purpose == MAP_PURPOSE::HardBattle);
    // The drawing is cut out before any statement is read, so it may stand anywhere in the source.
    // Everything but a skirmish counts as a battle, while only `HardBattle` picks the hard numbers
    // and lines.
    MapCompiler compiler(CutDrawing(lines, path), purpose != MAP_PURPOSE::Skirmish, translations);
    for (Line& line : lines) {
        compiler.Read(line);
        // Whatever a statement has not used is an error, so a surplus or misplaced word cannot
        // pass in silence.
        line.RequireEnd();
    }
    return compiler.Finish();
}
