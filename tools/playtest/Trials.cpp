#include "playtest/Trials.h"

#include <array>
#include <map>
#include <set>
#include <stdexcept>

#include "core/ManagerUI.h"
#include "engine/Files.h"
#include "engine/base/Log.h"
#include "engine/records/RecordFile.h"
#include "game/PlayScreen.h"
#include "game/SaveGame.h"
#include "mapcreator/MapCreator.h"
#include "objects/BaseElement.h"
#include "objects/Invariants.h"
#include "playtest/ForceEvent.h"
#include "playtest/SaveValues.h"
#include "playtest/TestGame.h"

namespace {

constexpr int MAX_DUEL_ROUNDS = 200;
constexpr int ORDERS_BETWEEN_SAVES = 100;
constexpr int ORDERS_BETWEEN_EVENTS = 20;

// The persons' screen, which gives the events any answer, whether or not it can be paid for. It remembers what the
// rules have last told it of each object.
class Onlooker : public PlayScreen {
public:
    using Looks = std::map<int, std::map<std::string, int>>;  // by the object's id

    Onlooker() { SetCurrent(this); }
    ~Onlooker() override { SetCurrent(nullptr); }

    // Only of those that can be seen now.
    Looks Look() {
        Looks seen;
        for (auto& [id, look] : m_Looks)
            if (look["node"] && look["figure"] >= 0) seen[id] = look;
        return seen;
    }
    // Before a load, which brings a new screen.
    void Forget() { m_Looks.clear(); }

    void ShowObject(const BaseMapObject& object, bool show) override { m_Looks[object.Id()]["node"] = show; }
    void RemoveObject(const BaseMapObject& object) override { m_Looks.erase(object.Id()); }
    void ShowUpgradeArrow(const BaseMapObject& object, bool show) override { m_Looks[object.Id()]["arrow"] = show; }
    void HideFigure(const BaseUnit& unit) override { m_Looks[unit.Id()]["figure"] = -1; }
    void ShowFigure(const BaseUnit& unit, MAIN_IMAGE_COLOR tint, bool) override {
        m_Looks[unit.Id()]["figure"] = static_cast<int>(tint);
    }
    void SetStateBar(const BaseMapObject& object, Gauge health, std::optional<Gauge>, BATTLE_STATE state) override {
        m_Looks[object.Id()]["health"] = health.Current;
        m_Looks[object.Id()]["most health"] = health.Max;
        m_Looks[object.Id()]["state"] = static_cast<int>(state);
    }
    void SetBuffIcons(const BaseUnit& unit, const std::vector<BUFF_EFFECT>& effects) override {
        int& icons = m_Looks[unit.Id()]["icons"] = 0;
        for (const BUFF_EFFECT effect : effects) icons = icons * 31 + static_cast<int>(effect);
    }
    void OpenGameEvent(const std::string&, const GameEventDisplayInfo& info, GameEventCallBack done) override {
        done(info.PlayerIndex, Random::Current().Range(0, static_cast<int>(info.ListSelect.size())));
    }

private:
    Looks m_Looks;
};

void Expect(bool holds, std::string_view pattern, const auto&... values) {
    if (!holds) throw std::runtime_error(Format(pattern, values...));
}

GameDataVariable Parse(const std::string& bytes) { return *ReadRecords<GameDataVariable>(bytes); }

void ExpectSameSave(const std::string& expected, std::string_view otherwise) {
    const std::string actual = GetSaveBytes();
    if (actual == expected) return;
    throw std::runtime_error(Format("{0}: {1}", otherwise, DescribeDifference(Parse(expected), Parse(actual))));
}

// Whoever is at the screen sees what they know, and nothing else.
void ExpectOnlyWhatIsKnown(const Onlooker::Looks& looks) {
    const MapGame& map = CurrentMap();
    const MapGameVision& vision = map.Vision();
    std::set<int> known;
    for (const BaseUnit* unit : map.Units())
        if (vision.IsTileInCurrentVision(unit->GetRowCol()) && unit->CanBeSeen()) known.insert(unit->Id());
    for (const BaseCity* city : map.AllCity())
        if (vision.IsTileExplore(city->GetRowCol())) known.insert(city->Id());
    for (const BaseElement* element : map.AllElement())
        if (vision.IsTileInCurrentVision(element->GetRowCol())) known.insert(element->Id());

    for (const auto& [id, look] : looks) Expect(known.erase(id) == 1, "object {0} is shown", id);
    for (const int id : known) Expect(false, "object {0} is not shown", id);
}

void ExpectSameLooks(const Onlooker::Looks& expected, Onlooker::Looks looks, std::string_view otherwise) {
    for (const auto& [id, look] : expected)
        for (const auto& [what, value] : look)
            Expect(looks[id][what] == value, "{0}: {1} of object {2} is {3}, not {4}", otherwise, what, id,
                   looks[id][what], value);
}

void Reload(const TestGame& game, const std::string& name) {
    const std::string bytes = *UserFolder::Read(SaveFile::PathOf(name));
    Expect(game.Load(name), "the game's own save was refused");
    ExpectSameSave(bytes, "loading changes the game");
}

void PutUnit(EditorDataVariable& map, RowCol cell, const std::string& type, PLAYER_COLOR color, int level = 0) {
    map.DataMap[cell].Unit = UnitDataMapCreate{.UnitType = type, .Color = color, .Level = level};
}

EditorDataVariable MakeDuelMap() {
    EditorDataVariable map = TestGame::Plain({10, 10});
    map.DataSetting.AdvanceSet.NoVision = false;
    map.DataSetting.AdvanceSet.SetAllRates(0.5f);
    for (RowCol cell : {RowCol{3, 6}, {4, 6}, {6, 2}}) map.DataMap[cell].Tile.TileType = TILE_TYPE::Hill;
    for (RowCol cell : {RowCol{1, 2}, {8, 8}}) map.DataMap[cell].City = CityDataMapCreate{.CityType = "Town"};
    TestGame::AddCastle(map, {4, 2}, PLAYER_COLOR::Default);
    for (RowCol cell : {RowCol{1, 0}, {1, 1}, {2, 1}}) PutUnit(map, cell, "Warrior", PLAYER_COLOR::Blue, 5);
    PutUnit(map, {7, 7}, "SkeletonWarrior", PLAYER_COLOR::Red);
    return map;
}

// The duel with what a map maker can add: tables of its own, and triggers.
EditorDataVariable MakeCustomDuelMap() {
    EditorDataVariable map = MakeDuelMap();
    GameSetting& setting = map.DataSetting;
    setting.RaceTable.emplace()["Human"] = ConfigRace::Instance().GetDataConstantBase("Human");
    setting.UnitTable.emplace()["Warrior"] = ConfigUnit::Instance().GetUnitConstantDataBase("Warrior");
    setting.ItemTable.emplace()["Sword1"] = ConfigItem::Instance().GetItemConfigBase("Sword1");
    setting.CityTable.emplace();
    for (const char* type : {"Castle", "Town"}) {
        (*setting.CityTable)[type] = ConfigCity::Instance().GetCityConstantDataBase(type);
    }

    using enum PLAYER_COLOR;
    const TriggerCells cells{{5, 5}, {6, 7}};
    setting.ListTrigger.push_back({.Repeat = true,
                                   .ListCondition = {TriggerConditionTurnStart{.Turn = 6, .ListColor = {{Blue, Red}}}},
                                   .ListEffect = {TriggerEffectCreateUnit{"Warrior", Red, 1, cells, true},
                                                  TriggerEffectAddItem{.Color = Blue, .Item = "Sword1"},
                                                  TriggerEffectAddResource{.Color = Blue, .Number = 100},
                                                  TriggerEffectChangeTile{cells, TILE_TYPE::Hill},
                                                  TriggerEffectChangeColor{Red, Blue, true, true, true, "", cells}}});
    return map;
}

// What the unit has on the cell: damage, protection and recovery.
std::array<int, 3> GetGains(const BaseUnit& unit, RowCol cell) {
    const auto gain = [&](GAME_ATTRIBUTE attribute) {
        return HelperMap::GetUnitAttributeChangeForTile(unit, cell, attribute);
    };
    using enum GAME_ATTRIBUTE;
    return {gain(RateDamageSend), -gain(RateDamageGet), gain(Regenaration)};
}

struct Footing {
    const BaseUnit* Unit;
    RowCol Cell;
    std::array<int, 3> Gains;
};

std::vector<Footing> GetFootings() {
    std::vector<Footing> footings;
    for (const BaseUnit* unit : CurrentMap().GetPlayerUnitList(CurrentGame().CurrentPlayerIndex()))
        footings.push_back({unit, unit->GetRowCol(), GetGains(*unit, unit->GetRowCol())});
    return footings;
}

// Of the cell that a unit has just left, it must expect what it had there.
void ExpectForeseenAsFelt(const std::vector<Footing>& before) {
    for (const auto& [unit, cell, gains] : before) {
        if (unit->GetRowCol() == cell || !CurrentMap().IsOnMap(*unit)) continue;
        const auto [damage, protection, recovery] = GetGains(*unit, cell);
        Expect(gains == std::array{damage, protection, recovery},
               "{0} had {1}, {2}, {3} on ({4}, {5}), and expects {6}, {7}, {8}", unit->Info().UnitType, gains[0],
               gains[1], gains[2], cell.Row, cell.Col, damage, protection, recovery);
    }
}

void GiveRandomOrders(int count, Random& choice, Tally& tally, Onlooker& screen) {
    for (int given = 0; given < count && !CurrentGame().IsDecided(); ++given) {
        const std::vector<Footing> footings = GetFootings();
        const int walks = tally[ORDER_KIND::Walk];
        if (choice.Range(0, ORDERS_BETWEEN_EVENTS) == 0) {
            const std::vector<GAME_EVENT>& events = EnumValues<GAME_EVENT>();
            ForceEvent(events[choice.Range(0, static_cast<int>(events.size()))], CurrentGame().CurrentPlayerIndex());
            TestGame::Settle();
        } else {
            GiveRandomOrder(choice, tally);
        }
        if (tally[ORDER_KIND::Walk] > walks) ExpectForeseenAsFelt(footings);
        const std::vector<std::string> broken = FindBrokenInvariants(CurrentMap());
        if (!broken.empty()) throw std::runtime_error(broken.front());
        const Onlooker::Looks looks = screen.Look();
        ExpectOnlyWhatIsKnown(looks);
        CurrentMap().UpdateDisplay();
        ExpectSameLooks(screen.Look(), looks, "not yet redrawn");
    }
}

std::string Damage(std::string bytes, Random& random) {
    if (random.Range(0, 2) == 0) {
        GameDataVariable save = Parse(bytes);
        InventValue(save, random);
        return WriteRecords(save, OPTIONAL_FORM::Wrapped);
    }
    const auto place = [&] { return static_cast<size_t>(random.Range(0, static_cast<int>(bytes.size()))); };
    switch (random.Range(0, 8)) {
        case 0: bytes.resize(place()); break;
        case 1: bytes.insert(place(), bytes.substr(place(), random.Range(1, 200))); break;
        case 2: bytes.replace(place(), 4, "\xff\xff\xff\x7f"); break;
        case 3: bytes.replace(place(), 4, "\xff\xff\xff\xff"); break;
        default: bytes[place()] ^= static_cast<char>(1 << random.Range(0, 8));
    }
    return bytes;
}

}  // namespace

std::string GetSaveBytes() { return WriteRecords(TestGame::Manager().GetDataVariable(), OPTIONAL_FORM::Wrapped); }

EditorDataVariable MakeCrowdedMap(Random& random) {
    const std::vector<std::string> races = ConfigRace::GetListRaceForPlayer(false);
    std::vector<PlayerObjectDataMapCreate> players(random.Range(2, 5));
    for (int index = 0; index < std::ssize(players); ++index) {
        const std::string& race = races[random.Range(0, static_cast<int>(races.size()))];
        players[index] = {index % 3, false, static_cast<PLAYER_COLOR>(index + 1), race, 5000, 3000, 3000, 100};
    }
    const auto type = static_cast<GAME_MAP_TYPE>(random.Range(0, static_cast<int>(GAME_MAP_TYPE::Custom)));

    EditorDataVariable map;
    map.DataSetting = GameSetting::Skirmish(type, GAME_MAP_SIZE::Small, GAME_DIFFICULTY::Normal, players);
    map.DataMap = MapCreator::GetRandomMapData(map.DataSetting, random);
    map.DataSetting.MapType = GAME_MAP_TYPE::Custom;  // for the slots' own resources to count
    map.DataSetting.WinCondition = static_cast<WIN_CONDITION>(random.Range(0, 4));

    const std::vector<std::string> types = ConfigUnit::Instance().GetDicUnitBase().Keys();
    const RowCol size = map.DataMap.Size();
    for (RowCol cell : HexGeometry::GetAroundTable({size.Row / 2, size.Col / 2}, 4, size)) {
        const MapDataMapCreate& ground = map.DataMap[cell];
        const std::string& unit = types[random.Range(0, static_cast<int>(types.size()))];
        const UNIT_KIND kind = ConfigUnit::Instance().GetUnitConstantData(unit).UnitKind;
        if (ground.City || ConfigUnit::GetTileMoveCostTable(kind)[ground.Tile.TileType] < 0 || random.Range(0, 2))
            continue;
        PutUnit(map, cell, unit, players[random.Range(0, static_cast<int>(players.size()))].Color, random.Range(0, 10));
    }
    return map;
}

int PlayDuel(uint64_t seed, Tally& tally) {
    const TestGame game(MakeDuelMap(), seed);
    while (!game.Control().IsDecided()) {
        Expect(game.Control().Turn() <= MAX_DUEL_ROUNDS, "nobody has won after {0} rounds", MAX_DUEL_ROUNDS);
        if (game.Control().Turn() % 4 == 0) Reload(game, MyGameManager::AutoSaveName(GAME_TYPE::Normal));
        PlayScriptedTurn(tally);
    }
    Expect(game.Control().GameData().IsWin == true, "the game ended without a winner");
    return game.Control().Turn();
}

void PlayRandomGame(uint64_t seed, int orders, Tally& tally) {
    const LogCapture log;
    Onlooker screen;
    Random choice(seed);
    const TestGame game(MakeCrowdedMap(choice), seed);

    for (int given = 0; given < orders && !game.Control().IsDecided(); given += ORDERS_BETWEEN_SAVES) {
        TestGame::Manager().SaveGame("Trial");
        const Onlooker::Looks looks = screen.Look();
        const Random dice = Random::Current();
        Random sameChoice = choice;
        GiveRandomOrders(ORDERS_BETWEEN_SAVES, choice, tally, screen);
        const std::string outcome = GetSaveBytes();

        Tally again;
        screen.Forget();
        Reload(game, "Trial");
        ExpectSameLooks(looks, screen.Look(), "loaded");
        Random::Current() = dice;
        GiveRandomOrders(ORDERS_BETWEEN_SAVES, sameChoice, again, screen);
        ExpectSameSave(outcome, Format("loaded after {0} orders, the game goes on differently", given));
        if (!log.Lines.empty()) throw std::runtime_error(log.Lines.front());
    }
}

int LoadDamagedSaves(uint64_t seed, int count) {
    const LogCapture log;
    Random random(seed);
    Tally tally;
    const TestGame game(MakeCustomDuelMap(), seed);
    for (int turn = 0; turn < 10; ++turn) PlayScriptedTurn(tally);
    for (int given = 0; given < 40; ++given) GiveRandomOrder(random, tally);
    for (const GAME_EVENT event : {GAME_EVENT::GodSmall, GAME_EVENT::ColdWind, GAME_EVENT::DragonRevenge,
                                   GAME_EVENT::WineGod, GAME_EVENT::OldUnit, GAME_EVENT::WizardCurse}) {
        ForceEvent(event, 0);
    }
    TestGame::Settle();
    const std::string sound = GetSaveBytes();

    int refused = 0;
    for (int tried = 0; tried < count; ++tried) {
        Expect(UserFolder::Write(SaveFile::PathOf("Damaged"), Damage(sound, random)), "cannot write the damaged save");
        ManagerUI::Instance().StartTips("");
        if (game.Load("Damaged")) {
            const LogCapture played;
            for (int given = 0; given < 20 && !game.Control().IsDecided(); ++given) GiveRandomOrder(random, tally);
            // An order may be refused, but none may throw.
            for (const std::string& line : played.Lines) Expect(line.find(" failed: ") == line.npos, "{0}", line);
        } else {
            Expect(!ManagerUI::Instance().LastTip().empty(), "a damaged save was refused without a tip");
            ++refused;
        }
    }
    return refused;
}
