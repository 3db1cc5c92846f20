#pragma once

#include <optional>
#include <stdexcept>
#include <string>

#include "buffs/ManagerBuff.h"
#include "core/ManagerGlobal.h"
#include "editor/MapFile.h"
#include "engine/Scheduler.h"
#include "engine/base/Random.h"
#include "game/GameManagerAnimation.h"
#include "game/MyGameManager.h"
#include "map/HelperMap.h"
#include "map/MapGame.h"
#include "objects/BaseCity.h"
#include "objects/BasePlayerObject.h"
#include "objects/BaseUnit.h"

// A real game on a small map, with the real tables and always the same random numbers. It starts in the first turn of
// player 0. For another map or setting, change what `Plain()` returns and pass it in:
//
//     EditorDataVariable map = TestGame::Plain();
//     map.DataSetting.AdvanceSet.NoVision = false;
//     TestGame game(map);
class TestGame {
public:
    static constexpr int NATURE = 2;

    // Open land without fog. Player 0 (Blue, Human) has a castle with a palace in the top left corner, player 1 (Red,
    // Undead) one in the bottom right corner. Both are persons, so nothing moves unless the test moves it.
    static EditorDataVariable Plain(RowCol size = {12, 12}) {
        EditorDataVariable map;
        map.DataSetting =
            GameSetting::Skirmish(GAME_MAP_TYPE::Land, GAME_MAP_SIZE::Big, GAME_DIFFICULTY::Normal,
                                  {{0, false, PLAYER_COLOR::Blue, "Human"}, {1, false, PLAYER_COLOR::Red, "Undead"}});
        AdvanceSet& advance = map.DataSetting.AdvanceSet;
        advance.NoVision = true;
        advance.NoEventGod = advance.NoEventClimate = advance.NoEventNpc = advance.NoEventChest = true;

        map.DataMap = Grid<MapDataMapCreate>(size);
        for (MapDataMapCreate& cell : map.DataMap) cell.Tile.TileType = TILE_TYPE::Land;
        AddCastle(map, {0, 0}, PLAYER_COLOR::Blue);
        AddCastle(map, {size.Row - 1, size.Col - 1}, PLAYER_COLOR::Red);
        return map;
    }

    // Its area reaches two cells around it. A player's castle has a palace.
    static void AddCastle(EditorDataVariable& map, RowCol cell, PLAYER_COLOR color) {
        CityDataMapCreate& castle = map.DataMap[cell].City.emplace();
        castle.CityType = "Castle";
        castle.Color = color;
        castle.Race = "Human";
        if (color != PLAYER_COLOR::Default) castle.ArrayBuilding[0] = CityGameBuilding{"Palace", 0};
        for (int row = 0; row < map.DataMap.Size().Row; ++row) {
            for (int col = 0; col < map.DataMap.Size().Col; ++col) {
                if (HexGeometry::GetDistance(cell, {row, col}) <= 2)
                    map.DataMap[{row, col}].BelongTile = {cell.Row, cell.Col};
            }
        }
    }

    explicit TestGame(EditorDataVariable map = Plain(), uint64_t seed = 1) {
        Random::Current() = Random(seed);
        Manager().SetEditorData(std::move(map));
        Manager().SetStartMode(START_MODE::MapFile);
        if (!Manager().LoadAndStartGame()) throw std::runtime_error("the test's map was refused");
        Settle();
    }
    ~TestGame() { Manager().Clean(); }
    TestGame(const TestGame&) = delete;
    TestGame& operator=(const TestGame&) = delete;

    static MyGameManager& Manager() { return MyGameManager::Instance(); }
    GameControlBase& Control() const { return CurrentGame(); }
    MapGame& Map() const { return CurrentMap(); }
    BasePlayerObject& Player(int index) const { return Control().Player.GetPlayerObject(index); }
    BaseCity& Castle(int player) const { return *HelperMap::GetPlayerCapital(player); }

    // The unit is ready to act. A hero's type makes it the player's hero.
    BaseUnit& Place(const std::string& unitType, RowCol cell, int player = 0) const {
        BaseUnit& unit = Map().InitUnit(cell, {.UnitType = unitType, .Color = ColorOf(player), .NeedHero = true}, true);
        GameControlAction::Refresh();
        Settle();
        return unit;
    }

    BaseCity& PlaceCity(const std::string& cityType, RowCol cell, int player = NATURE) const {
        BaseCity& city = Map().InitCity(cell, CityDataMapCreate{.CityType = cityType, .Color = ColorOf(player)});
        GameControlAction::Refresh();
        Settle();
        return city;
    }

    // For its full time, cast by the player whose turn it is.
    void GiveBuff(BaseMapObject& object, BUFF_TYPE buff, int stack = 1, int level = 0) const {
        const int turns = ManagerBuff::Instance().GetMaxTurn(buff);
        object.AddBuff(ManagerBuff::Create(buff, level, stack, turns, Control().CurrentPlayerIndex()));
    }

    // Nobody asks whether the order is allowed.
    void Order(BaseUnit& unit, SPELL_ACTIVE spell, std::optional<RowCol> cell = {}) const {
        Control().Action.MapObjectUseSpell(unit, {spell}, cell);
        Settle();
    }

    void Cast(int player, SPELL_MAGIC magic, RowCol cell) const {
        Control().Action.UseMagic(player, magic, cell);
        Settle();
    }

    // Ends the current turn and returns in the next turn of a person, or when the game is decided.
    void EndTurn() const {
        Control().EndHumanTurn();
        Settle();
    }

    // The player must be a person. At least one turn ends.
    void PlayUntilTurnOf(int player) const {
        do EndTurn();
        while (Control().CurrentPlayerIndex() != player && !Control().IsDecided());
    }

    // Replaces the game: references into the old one are dead afterwards.
    [[nodiscard]] bool Load(const std::string& name) const {
        Manager().SetLoadFile(name);
        Manager().SetStartMode(START_MODE::SaveGame);
        if (!Manager().LoadAndStartGame()) return false;
        Settle();
        return true;
    }

    void SaveAndLoad() const {
        Manager().SaveGame("Test");
        Settle();
        if (!Load("Test")) throw std::runtime_error("the game's own save was refused");
    }

    // Lets time pass until everything has been shown and the computer players have had their turns.
    static void Settle() {
        const auto isBusy = [] {
            return GameManagerAnimation::Instance().InAnimation() ||
                   (CurrentGame().IsAITurn() && !CurrentGame().IsDecided());
        };
        // The last step may have started a timer, so one quiet frame is not enough.
        for (int frame = 0, quiet = 0; quiet < 2; ++frame) {
            if (frame > 100'000) throw std::runtime_error("the game hangs");
            ManagerGlobal::Instance().FixedUpdate();
            Scheduler::Instance().Update(10);
            quiet = isBusy() ? 0 : quiet + 1;
        }
        GameManagerAnimation::Instance().ShowPresent();
    }

private:
    PLAYER_COLOR ColorOf(int player) const { return Control().Player.GetColorForPlayerIndex(player); }
};
