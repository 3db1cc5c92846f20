#include <doctest/doctest.h>

#include "Arena.h"
#include "ExpectedLog.h"
#include "ai/BaseAI.h"
#include "engine/Files.h"
#include "game/PlayScreen.h"
#include "game/SaveGame.h"
#include "objects/ConfigBuilding.h"
#include "objects/ConfigCity.h"
#include "objects/ConfigItem.h"
#include "playtest/Match.h"
#include "spells/ManagerSpellMagic.h"
#include "upgrades/ConfigUpgradeUnitHammer.h"

namespace {

constexpr int RED = 1;

// Red, whose castle is in the bottom right corner, is a computer player without magic.
EditorDataVariable AgainstComputer(RowCol size = {12, 12}) {
    EditorDataVariable map = TestGame::Plain(size);
    map.DataSetting.ListPlayerSetting[RED].IsAI = true;
    map.DataSetting.AdvanceSet.NoMagic = true;
    return map;
}

int Distance(const BaseMapObject& a, const BaseMapObject& b) {
    return HelperMap::GetDistance(a.GetRowCol(), b.GetRowCol());
}

RowCol Beside(RowCol cell) { return {cell.Row, cell.Col - 1}; }

std::string PlayAndReport(std::vector<std::string> words) {
    words.insert(words.end(), {"--size", "Small", "--players", "5"});
    Match match(Options(words), 3);
    for (int round = 0; round < 12; ++round) match.PlayRound();
    const std::string report = match.Report();
    return report.substr(report.find("fingerprint"));
}

}  // namespace

TEST_CASE("A computer player finishes off the wounded and leaves wanderers alone") {
    EditorDataVariable map = AgainstComputer();
    SUBCASE("by forecast") {}
    SUBCASE("by the quick way") { map.DataSetting.AdvanceSet.QuickAI = true; }
    const Arena game(map);
    game.Place("Warrior", {5, 5}, RED);
    BaseUnit& healthy = game.Place("Archer", {5, 4});
    BaseUnit& wounded = game.Place("Archer", {5, 7});
    BaseUnit& wanderer = game.Place("Archer", {4, 5}, TestGame::NATURE);
    wounded.SetHealth(20);
    wanderer.SetHealth(1);
    wanderer.SetAIState(UNIT_AI_STATE::Wander);

    game.EndTurn();
    CHECK_FALSE(game.Map().IsOnMap(wounded));
    CHECK(healthy.GetCurrentHealth() == 200);
    CHECK(game.Map().IsOnMap(wanderer));
}

TEST_CASE("A computer player's airship fires the shell that it has loaded") {
    const Arena game(AgainstComputer());
    BaseUnit& airship = game.Place("FlyShip", {5, 5}, RED);
    const BaseUnit& enemy = game.Place("Knight", {5, 7});
    game.GiveBuff(airship, BUFF_TYPE::ShellSingle);

    game.EndTurn();
    CHECK(enemy.GetCurrentHealthPercent() < 100);
}

TEST_CASE("A computer player's guns fire at whatever is near") {
    for (const char* gun : {"Cannon", "Tank"}) {
        for (const int distance : {1, 2, 3, 4}) {
            CAPTURE(gun);
            CAPTURE(distance);
            const Arena game(AgainstComputer({24, 24}));
            game.Place(gun, {12, 10}, RED);
            const BaseUnit& enemy = game.Place("Paladin", {12, 10 + distance});
            game.EndTurn();
            CHECK(enemy.GetCurrentHealth() < 200);
        }
    }
}

TEST_CASE("A quick computer player's machines mend themselves when they are hurt, and otherwise march") {
    EditorDataVariable map = AgainstComputer({24, 24});
    map.DataSetting.AdvanceSet.QuickAI = true;
    for (const bool isHurt : {true, false}) {
        const Arena game(map);
        BaseUnit& machine = game.Place("WheelRobot", {15, 15}, RED);
        if (isHurt) machine.SetHealth(50);
        game.EndTurn();
        CHECK((machine.GetRowCol() == RowCol{15, 15}) == isHurt);
    }
}

TEST_CASE("A computer player's unit breathes its light on enemies, not into the air") {
    for (const bool isInBattle : {false, true}) {
        const Arena game(AgainstComputer());
        BaseUnit& dragon = game.Place("Warrior", {6, 6}, RED);
        dragon.AddSpell(SPELL_ACTIVE::DragonLight);
        for (const RowCol cell : {RowCol{6, 7}, {6, 5}, {5, 6}})
            if (isInBattle) game.Place("Warrior", cell);
        game.EndTurn();
        CHECK((dragon.GetSpellActive(SPELL_ACTIVE::DragonLight)->CoolDown > 0) == isInBattle);
    }
}

TEST_CASE("A computer player casts no magic in a game without magic") {
    for (const bool hasMagic : {false, true}) {
        EditorDataVariable map = AgainstComputer();
        map.DataSetting.AdvanceSet.NoMagic = !hasMagic;
        const Arena game(map);
        game.Place("Warrior", {6, 6});
        game.Player(RED).AddResource(GAME_RESOURCE::Mana, 100);
        game.EndTurn();
        CHECK((game.Player(RED).GetMagicCoolDown(SPELL_MAGIC::UndeadCurse) > 0) == hasMagic);
    }
}

TEST_CASE("A computer player repairs its castle with a palace before one that learns half as much again") {
    const Arena game;
    const BaseCity& castle = game.Castle(RED);
    BaseCity& outpost = game.PlaceCity("Castle", {5, 5}, RED);
    const int wanted = castle.GetAttribute(GAME_ATTRIBUTE::CastleExpTurn) * 3 / 2;
    outpost.AddAttribute(GAME_ATTRIBUTE::CastleExpTurn, wanted - outpost.GetAttribute(GAME_ATTRIBUTE::CastleExpTurn),
                         ATTRIBUTE_CHANNEL::Modifier);
    const InfoUnit info;
    const std::optional<MagicOption> choice =
        BaseAIEvaluation(RED, game.Player(RED).Team(), info)
            .EvaluateAllOptionMagic(
                {{SPELL_MAGIC::RepairCity, outpost.GetRowCol()}, {SPELL_MAGIC::RepairCity, castle.GetRowCol()}});
    REQUIRE(choice);
    CHECK(choice->Target == castle.GetRowCol());
}

TEST_CASE("A badly hurt unit goes home if home is nearer than the enemy") {
    for (const auto& [health, goesHome] : {std::pair{10, true}, {150, false}}) {
        const Arena game(AgainstComputer({24, 24}));
        BaseUnit& unit = game.Place("Warrior", {15, 15}, RED);
        unit.SetHealth(health);
        const int before = Distance(unit, game.Castle(RED));
        game.EndTurn();
        CHECK((Distance(unit, game.Castle(RED)) < before) == goesHome);
    }
}

TEST_CASE("A computer player takes a town in reach") {
    const Arena game(AgainstComputer());
    game.Place("Warrior", {6, 6}, RED);
    const BaseCity& town = game.PlaceCity("Town", {6, 9});
    game.EndTurn();
    CHECK(town.PlayerIndex() == RED);
}

TEST_CASE("An army finds the one pass at the far end of a mountain chain") {
    EditorDataVariable map = AgainstComputer({40, 40});
    for (int column = 0; column < 39; ++column) map.DataMap[{6, column}].Tile.TileType = TILE_TYPE::Mountain;
    map.DataSetting.AdvanceSet.SetAllRates(10);
    const Arena game(map);
    const BaseUnit& unit = game.Place("Warrior", {8, 0}, RED);
    for (int turn = 0; turn < 10; ++turn) game.EndTurn();
    CHECK(unit.GetRowCol().Row < 6);
}

TEST_CASE("Creatures fight what comes into reach, unless they wander or stand guard") {
    using enum UNIT_AI_STATE;
    for (const auto& [state, fights] :
         {std::pair{Search, true}, {WanderActive, true}, {Wander, false}, {Garrison, false}}) {
        CAPTURE(EnumName(state));
        const Arena game;
        const BaseUnit& prey = game.Place("Paladin", {5, 5}, RED);
        game.Place("Warrior", {5, 8}, TestGame::NATURE).SetAIState(state);
        game.PlayUntilTurnOf(0);
        CHECK((prey.GetCurrentHealth() < 200) == fights);
    }
}

TEST_CASE("An ambush sleeps until one of its units could strike, then all of it wakes") {
    EditorDataVariable map = AgainstComputer({24, 24});
    for (const RowCol cell : {RowCol{12, 12}, {20, 4}}) {
        map.DataMap[cell].Unit = {"Warrior", PLAYER_COLOR::Red, UNIT_AI_STATE::Alert, 3};
    }
    const Arena game(map);
    const BaseUnit& far = *game.Map().GetUnitInRowCol({20, 4});
    game.EndTurn();
    CHECK(far.GetRowCol() == RowCol{20, 4});

    game.Place("Warrior", {12, 9});
    game.EndTurn();
    CHECK(far.GetRowCol() != RowCol{20, 4});
}

TEST_CASE("A computer player's hero wears the best of the stock, and the weak rest is sold") {
    const TestGame game(AgainstComputer());
    const BaseUnit& hero = game.Place(ConfigRace::Instance().GetHeroList("Undead").front(), {9, 9}, RED);
    const auto armour = [](int level) {
        for (const std::string& item : ConfigItem::Instance().GetItemList(level, EQUIP_POSITION::Armor)) {
            if (!ConfigItem::Instance().GetItemConfig(item).IsAttackItem) return item;
        }
        return std::string();
    };
    for (const int level : {0, 3, 1, 2}) game.Player(RED).AddItem(armour(level));

    game.EndTurn();
    CHECK(hero.ItemArray()[2]->ItemType == armour(3));
    CHECK(hero.ItemArray()[3]->ItemType == armour(2));
    CHECK(game.Player(RED).ListItem().empty());
}

TEST_CASE("A computer player does not serve a dead god") {
    for (const GOD_TYPE dead : {GOD_TYPE::Light, GOD_TYPE::Dark}) {
        const TestGame game(AgainstComputer());
        game.PlaceCity("Altar", {10, 10}, RED);
        game.Control().God.SetGodDead(dead);
        game.EndTurn();
        const std::optional<GOD_TYPE> god = game.Player(RED).DataVariable().UpgradeGod->God;
        CHECK((god && god != dead));
    }
}

TEST_CASE("A plan from a damaged save gives way to one that can be carried out") {
    const TestGame game(AgainstComputer());
    AIDataVariable plan{static_cast<AI_TYPE>(77), "Alchemy", "SkeletonWarrior", {9, 9}, {}};
    plan.DicHammerSelect = {{"SkeletonWarrior", 99}, {"SkeletonArcher", 0}};
    game.Control().AI.Initial({{RED, plan}});
    game.Player(RED).AddResource(GAME_RESOURCE::Hammer, 1000);
    game.Player(RED).AddResource(GAME_RESOURCE::Knowledge, 1000);

    game.EndTurn();
    CHECK(game.Player(RED).CheckUpgradeHammer("SkeletonArcher", 0));
    CHECK(game.Control().Statistic.GetValue(RED, STATISTIC_TYPE::KnowledgeUpgrade) == 1);
}

TEST_CASE("A step that fails costs one unit its turn, and the game goes on") {
    struct Clumsy final : BaseAI {
        using BaseAI::BaseAI;
        void PurchaseStage() override {}
        void SetUpUnitInfo(const BaseUnit& unit) override {
            if (unit.Info().UnitType == "Archer") throw std::runtime_error("no idea");
            BaseAI::SetUpUnitInfo(unit);
        }
    };
    const ExpectedLog log{"no idea"};
    const Arena game;
    game.Place("Archer", {4, 4}, RED);
    const BaseUnit& next = game.Place("Warrior", {8, 8}, RED);
    game.PlayUntilTurnOf(RED);
    Clumsy player(game.Player(RED).DataVariable(), {});
    player.StartTurn();
    for (int frame = 0; frame < 10'000 && game.Control().CurrentPlayerIndex() == RED; ++frame) Match::PlayFrame();

    CHECK(game.Control().CurrentPlayerIndex() != RED);
    CHECK(next.GetRowCol() != RowCol{8, 8});
    CHECK(log.Lines.size() == 1);
}

TEST_CASE("A wound to something without health is worth nothing") {
    const Arena game;
    const InfoUnit info;
    const BaseCity& town = game.PlaceCity("Town", {5, 5}, RED);
    CHECK(BaseAIEvaluation(0, 0, info).EvaluateOptionForResult({.ListHealth = {{&town, {-10, 0}}}}, true) == 0);
}

TEST_CASE("A computer player casts its magic where it pays, and saves its mana where it doesn't") {
    using enum SPELL_MAGIC;
    constexpr RowCol IDLE{2, 9}, SHOOTER{2, 14}, FIGHTER{7, 14}, HEALER{12, 2}, WANDERER{7, 2}, RABBLE{16, 5},
        SOLDIER{7, 8}, KNIGHT{12, 8};
    constexpr RowCol CHEAP_TOMB{16, 10}, DEAR_TOMB{12, 13}, TAKEN_TOMB{16, 14}, VILLAGE{2, 4}, CASTLE{19, 19};
    const struct {
        SPELL_MAGIC Magic;
        std::vector<RowCol> Cells;
        std::optional<RowCol> Choice;
    } rows[] = {
        {Tornado, {IDLE, WANDERER, RABBLE, SOLDIER}, RABBLE},  // the most enemies
        {HolyFountain, {IDLE, RABBLE, FIGHTER}, FIGHTER},
        {AncientTotem, {Beside(FIGHTER)}, {}},
        {Radar, {FIGHTER, SHOOTER}, SHOOTER},
        {DwarfCannon, {RABBLE, Beside(IDLE), Beside(FIGHTER)}, Beside(FIGHTER)},
        {DwarfGold, {IDLE, FIGHTER}, IDLE},
        {DwarfHole, {FIGHTER}, {}},
        {GivePower, {HEALER}, {}},
        {RepairCity, {VILLAGE, CASTLE}, CASTLE},
        {RiseUndead, {IDLE, CHEAP_TOMB, DEAR_TOMB}, DEAR_TOMB},
        {BigRise, {TAKEN_TOMB, CHEAP_TOMB}, CHEAP_TOMB},
        {SwordFall, {WANDERER, SOLDIER, KNIGHT}, KNIGHT},
        {HolyLight, {IDLE, SHOOTER}, SHOOTER},
    };
    for (const bool isQuick : {false, true}) {
        EditorDataVariable map = TestGame::Plain({20, 20});
        map.DataSetting.AdvanceSet.QuickAI = isQuick;
        const Arena game(map);
        const auto bury = [&](RowCol cell, const char* unitType) {
            game.Map().InitElement(cell, {ELEMENT_TYPE::Tomb, PLAYER_COLOR::Red, {{"UNIT", unitType}}});
        };
        bury(CHEAP_TOMB, "SkeletonWarrior");
        bury(DEAR_TOMB, "Reaper");
        bury(TAKEN_TOMB, "Reaper");
        game.Place("Warrior", TAKEN_TOMB, RED);
        game.PlaceCity("Town", VILLAGE, RED);
        game.Place("Warrior", IDLE, RED);
        game.Place("Paladin", HEALER, RED);
        for (const auto& [type, cell] : {std::pair{"Warrior", FIGHTER}, {"Archer", SHOOTER}}) {
            BaseUnit& unit = game.Place(type, cell, RED);
            unit.SetHealth(50);
            unit.OnMapObjectEvent(GAME_MAP_OBJECT_EVENT::Damaged);
        }
        for (const RowCol cell : {RABBLE, RowCol{RABBLE.Row, RABBLE.Col + 1}}) game.Place("Warrior", cell);
        game.Place("Warrior", SOLDIER);
        game.Place("Knight", KNIGHT);
        game.Place("Knight", WANDERER, TestGame::NATURE).SetAIState(UNIT_AI_STATE::Wander);

        CHECK(ManagerSpellMagic::Instance().GetSpell(PoisonFog).GetSpellTargetTileForAI(RED).empty());
        const InfoUnit info;
        BaseAIEvaluation evaluation(RED, game.Player(RED).Team(), info);
        for (const auto& row : rows) {
            CAPTURE(EnumName(row.Magic));
            CAPTURE(isQuick);
            std::vector<MagicOption> options;
            for (const RowCol cell : row.Cells) options.push_back({row.Magic, cell});
            const std::optional<MagicOption> choice = evaluation.EvaluateAllOptionMagic(options);
            CHECK(choice.has_value() == row.Choice.has_value());
            if (choice && row.Choice) CHECK(choice->Target == *row.Choice);
        }
    }
}

TEST_CASE("A computer player's ghost gives itself up for the dearest of the weakened, but for no wanderer") {
    const Arena game(AgainstComputer());
    BaseUnit& ghost = game.Place("Warrior", {5, 5}, RED);
    ghost.AddSpell(SPELL_ACTIVE::TakeOver);
    BaseUnit& cheap = game.Place("Archer", {5, 4});
    BaseUnit& dear = game.Place("Knight", {5, 6});
    BaseUnit& wanderer = game.Place("Reaper", {4, 5}, TestGame::NATURE);
    wanderer.SetAIState(UNIT_AI_STATE::Wander);
    for (BaseUnit* weak : {&cheap, &dear, &wanderer}) weak->SetHealth(weak->GetAttribute(GAME_ATTRIBUTE::Health) / 2);

    game.EndTurn();
    CHECK_FALSE(game.Map().IsOnMap(ghost));
    CHECK(dear.PlayerIndex() == RED);
}

TEST_CASE("The same seed plays the same game with and without the worker, also after a game left in mid-turn") {
    const std::string direct = PlayAndReport({"--noworker"});
    {
        const Match left(Options({"--size", "Small"}), 1);
        Match::PlayFrame();
        Match::PlayFrame();
    }
    CHECK(PlayAndReport({}) == direct);
}

TEST_CASE("A person can take over a game that computer players began") {
    {
        Match match(Options({"--size", "Small", "--noworker"}), 1);
        for (int round = 0; round < 3; ++round) match.PlayRound();
        REQUIRE(UserFolder::Write(SaveFile::PathOf("Match"), match.GetSaveForPerson()));
    }
    const TestGame game;
    REQUIRE(game.Load("Match"));
    game.EndTurn();
    CHECK(game.Control().Turn() == 5);
}

TEST_CASE("Whoever watches computers play looks on with the first in the game, and skips one turn at a time") {
    const Match match(Options({"--size", "Small", "--noworker"}), 1);
    GameManagerAnimation::Instance().SetSkip(true);
    while (CurrentGame().CurrentPlayerIndex() == 0) Match::PlayFrame();
    CHECK_FALSE(GameManagerAnimation::Instance().InSkip());
    CHECK(CurrentMap().Vision().IsTileExplore(HelperMap::GetPlayerCapital(0)->GetRowCol()));
    CHECK_FALSE(CurrentMap().Vision().IsTileExplore(HelperMap::GetPlayerCapital(1)->GetRowCol()));

    CurrentGame().Player.GetPlayerObject(0).SetPlayerStatus(false);
    GameControlAction::Refresh();
    CHECK(CurrentMap().Vision().IsTileExplore(HelperMap::GetPlayerCapital(1)->GetRowCol()));
}

TEST_CASE("The camera follows whoever is seen, but no invisible unit before it strikes") {
    struct Camera : PlayScreen {
        Camera() { SetCurrent(this); }
        ~Camera() override { SetCurrent(nullptr); }
        void MoveToMapPosition(RowCol, std::function<void()> done) override { ++Glides, done(); }
        int Glides = 0;
    };
    const struct {
        bool IsInvisible, HasPrey;
        int Glides;
    } cases[] = {{false, false, 1}, {true, false, 0}, {true, true, 1}};
    for (const auto& c : cases) {
        CAPTURE(c.IsInvisible);
        CAPTURE(c.HasPrey);
        const Arena game(AgainstComputer());
        BaseUnit& unit = game.Place("Warrior", {5, 5}, RED);
        if (c.IsInvisible) game.GiveBuff(unit, BUFF_TYPE::Assassinate);
        if (c.HasPrey) game.Place("Archer", {5, 3});
        Camera camera;
        game.EndTurn();
        CHECK(unit.GetRowCol() != RowCol{5, 5});
        CHECK(camera.Glides == c.Glides);
    }
}

TEST_CASE("The computer players' tables name only what exists, and value every city") {
    for (const auto& [unitType, plans] : ConfigAI::DIC_HAMMER_UNIT_TABLE) {
        CAPTURE(unitType);
        const ConfigUpgradeUnitHammer::Tree& tree = ConfigUpgradeUnitHammer::Instance().GetUpgradeForUnit(unitType);
        for (const HammerPlan& plan : plans) {
            for (size_t level = 0; level < plan.size(); ++level) CHECK(plan[level] < std::ssize(tree[level]));
        }
    }
    for (const std::string& city : ConfigCity::Instance().GetDicCity().Keys())
        CHECK(ConfigAI::DIC_CITY_VALUE.contains(city));
    for (const auto& [main, buildings] : ConfigAI::DIC_MAIN_BUILDING_BUILD_LIST) {
        for (const std::string& building : buildings)
            CHECK(ConfigBuilding::Instance().GetDicBuilding().contains(building));
    }
}
