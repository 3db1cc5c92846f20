#include <doctest/doctest.h>

#include <deque>

#include "events/ConfigGameEvent.h"
#include "events/HelperGameEvent.h"
#include "game/ActionResult.h"
#include "game/PlayScreen.h"
#include "game/SaveGame.h"
#include "objects/Invariants.h"
#include "playtest/ForceEvent.h"
#include "playtest/ScratchFolder.h"
#include "playtest/TestGame.h"
#include "progress/ConfigCampaign.h"

namespace {

using enum GAME_RESOURCE;

// Keeps the popups open until the test answers them, oldest first.
class EventReader : public PlayScreen {
public:
    EventReader() { SetCurrent(this); }
    ~EventReader() override { SetCurrent(nullptr); }

    void OpenGameEvent(const std::string&, const GameEventDisplayInfo& info, GameEventCallBack done) override {
        std::string words = info.Title + "\n" + info.Intro;
        for (const GameEventDisplayInfoSelect& line : info.ListSelect) words += "\n" + line.Word;
        CHECK_MESSAGE(words.find_first_of("_{[") == words.npos, words);
        Open.emplace_back(info, std::move(done));
    }

    // Reads on to the next question, and says how many answers it has; 0 if there is none.
    int NextQuestion() {
        TestGame::Settle();
        while (!Open.empty() && Open.front().first.ListSelect.empty()) Confirm(-1);
        return Open.empty() ? 0 : static_cast<int>(Open.front().first.ListSelect.size());
    }

    void Answer(int select) {
        REQUIRE(select < NextQuestion());
        Confirm(select);
    }

    std::deque<std::pair<GameEventDisplayInfo, GameEventCallBack>> Open;

private:
    void Confirm(int select) {
        const auto [info, done] = std::move(Open.front());
        Open.pop_front();
        done(info.PlayerIndex, select);
        TestGame::Settle();
    }
};

// Player 0 has all that any event asks for: a hero, a soldier, an item and plenty to pay with.
struct EventGame {
    explicit EventGame(uint64_t seed = 1, EditorDataVariable map = TestGame::Plain({7, 7}))
        : Game(std::move(map), seed) {
        Game.Place(ConfigRace::Instance().GetHeroList("Human").front(), {4, 3});
        Game.Place("Knight", {2, 2});
        Me().AddItem("Sword1");
        for (const GAME_RESOURCE resource : {Gold, Knowledge, Hammer, Mana}) Me().AddResource(resource, 1000);
    }

    BasePlayerObject& Me() const { return Game.Player(0); }
    static GameControlGameEvent& State() { return CurrentGame().GameEvent; }
    static BaseUnit& Hero() { return *HelperMap::GetAnyHero(0); }

    static int Count(const std::string& unitType, int playerIndex) {
        return static_cast<int>(std::ranges::count_if(CurrentMap().GetPlayerUnitList(playerIndex), [&](BaseUnit* unit) {
            return unit->Info().UnitType == unitType;
        }));
    }

    void Fire(GAME_EVENT event) {
        if (event == GAME_EVENT::ChaosContract) Me().SetUpgradeGod(GOD_TYPE::Dark, 0);
        if (event == GAME_EVENT::OrderContract) Me().SetUpgradeGod(GOD_TYPE::Light, 0);
        // Or it would be closed at the next turn start, before its later stages.
        for (const auto& [flag, value] : ManagerGameEvent::Instance().GetEvent(event)->Info().DicFlag)
            State().SetFlag(0, flag, value);
        REQUIRE(ForceEvent(event, 0));
        TestGame::Settle();
    }

    // For the events alone: nobody moves, and no turn is saved.
    void PassRounds(int count) {
        for (; count > 0; --count) {
            ++ToChange(CurrentGame().GameData()).Turn;
            State().OnTurn();
            TestGame::Settle();
        }
    }

    void KillCreatures() {
        for (BaseUnit* creature : CurrentMap().GetPlayerUnitList(TestGame::NATURE))
            CurrentGame().Action.RemoveUnit(*creature);
    }

    // The popups are gone afterwards, as they are for a player who has quit.
    void CheckReload() {
        const auto attributes = [] {
            OrderedMap<int, AttributeTable> tables;
            for (const BaseUnit* unit : CurrentMap().Units()) tables[unit->Id()] = unit->AllAttribute();
            return tables;
        };
        const GameDataVariable before = TestGame::Manager().GetDataVariable();
        const auto attributesBefore = attributes();
        Reader.Open.clear();
        Game.SaveAndLoad();
        CHECK((TestGame::Manager().GetDataVariable() == before));
        CHECK((attributes() == attributesBefore));
        CHECK(FindBrokenInvariants(CurrentMap()).empty());
    }

    ScratchFolder Folder;
    EventReader Reader;
    TestGame Game;
};

// Whoever cannot swim or fly finds no room on it.
EditorDataVariable Sea() {
    EditorDataVariable map = TestGame::Plain({7, 7});
    for (MapDataMapCreate& cell : map.DataMap) cell.Tile.TileType = TILE_TYPE::WaterDeep;
    return map;
}

std::vector<GAME_EVENT> AllEvents() {
    std::vector<GAME_EVENT> events = EnumValues<GAME_EVENT>();
    std::erase(events, GAME_EVENT::Nothing);
    std::erase(events, GAME_EVENT::Test);
    return events;
}

// Plays the event to its end. `path` holds the answers to its first questions, and all later ones get their first.
// Returns how many answers the question after the path had.
int PlayEventThrough(GAME_EVENT event, const std::vector<int>& path) {
    constexpr int LONGEST_EVENT = 30;
    INFO(EnumName(event), " after ", path.size(), " answers, the last ", path.empty() ? -1 : path.back());
    EventGame game(static_cast<int>(event) + path.size());
    game.Fire(event);

    int answersAfterPath = 0;
    for (size_t asked = 0, rounds = 0;; ++rounds) {
        for (int answers; (answers = game.Reader.NextQuestion()) > 0; ++asked) {
            if (asked == path.size()) answersAfterPath = answers;
            if (path.empty()) {
                game.CheckReload();
                REQUIRE(game.Reader.NextQuestion() == answers);
            }
            game.Reader.Answer(asked < path.size() ? path[asked] : 0);
        }
        if (game.State().EventData().ListWork.empty()) break;
        REQUIRE(rounds < LONGEST_EVENT);
        game.KillCreatures();
        game.PassRounds(1);
    }
    const bool repeatsEmptyPath = path == std::vector{0};
    if (!repeatsEmptyPath) game.CheckReload();
    CHECK(game.Reader.NextQuestion() == 0);
    return answersAfterPath;
}

}  // namespace

TEST_CASE("Every event comes to an end whatever is answered, and a game saved on the way loses nothing") {
    for (const GAME_EVENT event : AllEvents()) {
        const int firstAnswers = PlayEventThrough(event, {});
        for (int first = 0; first < firstAnswers; ++first) {
            const int secondAnswers = PlayEventThrough(event, {first});
            for (int second = 1; second < secondAnswers; ++second) PlayEventThrough(event, {first, second});
        }
    }
}

TEST_CASE("An event that befalls a computer player opens no popup and leaves no question open") {
    EditorDataVariable map = TestGame::Plain();
    map.DataSetting.ListPlayerSetting[1].IsAI = true;
    EventGame game(1, map);
    game.Game.Place(ConfigRace::Instance().GetHeroList("Undead").front(), {8, 8}, 1);
    for (const GAME_EVENT event : AllEvents()) {
        if (event < GAME_EVENT::GodSmall) ForceEvent(event, 1);
        TestGame::Settle();
    }
    CHECK(game.Reader.Open.empty());
    for (const GameEventSingleData& entry : game.State().EventData().ListWork) CHECK(entry.Stage == 0);
    game.CheckReload();
}

TEST_CASE("The lottery draws by weight, and only what the turn, the player, the flags and the switches allow") {
    constexpr int DRAWS = 4000;
    EditorDataVariable map = TestGame::Plain({9, 9});
    map.DataSetting.AdvanceSet.NoEventNpc = false;
    EventGame game(1, map);
    const auto draw = [&game](int playerIndex) {
        OrderedMap<GAME_EVENT, int> counts;
        for (int i = 0; i < DRAWS; ++i) {
            if (!ManagerGameEvent::Instance().OnTriggerTurn(playerIndex, CurrentGame().Turn())) continue;
            const GameEventSingleData drawn = game.State().EventData().ListWork.back();
            ++counts[drawn.GameEvent];
            game.State().ForgetWorkEvent(drawn.EventId);
        }
        return counts;
    };
    CHECK(draw(0).empty());

    // In turn 5 only the craftsman's two offers are due, at 25 in 1000 each.
    game.PassRounds(4);
    while (game.Reader.NextQuestion() > 0) game.Reader.Answer(1);
    const OrderedMap<GAME_EVENT, int> counts = draw(0);
    REQUIRE(counts.size() == 2);
    CHECK(std::abs(counts.at(GAME_EVENT::EpicItem) - 100) < 35);
    CHECK(std::abs(counts.at(GAME_EVENT::LegendaryItem) - 100) < 35);
    CHECK(draw(TestGame::NATURE).empty());

    game.State().AddToCompleteList(GAME_EVENT::LegendaryItem, 0);
    game.State().AddToCompleteList(GAME_EVENT::EpicItem, 0);
    CHECK(draw(0).Keys() == std::vector{GAME_EVENT::EpicItem});

    game.State().SetFlag(1, GAME_EVENT_FLAG::CraftsmanAlive, false);
    CHECK(draw(1).Keys() == std::vector{GAME_EVENT::CraftsmanStrike});

    const int othersCommission = game.State().AddToWorkList(GAME_EVENT::EpicItem, 1).EventId;
    CHECK(draw(0).empty());
    game.State().ForgetWorkEvent(othersCommission);

    game.Me().SetPlayerStatus(false);
    CHECK(draw(0).empty());
}

TEST_CASE("A running event whose story has lost its ground is closed at the next turn start, not by a load") {
    EventGame game;
    game.Fire(GAME_EVENT::SageForge);
    game.Reader.Answer(0);
    game.State().SetFlag(0, GAME_EVENT_FLAG::SageAlive, false);
    game.CheckReload();
    game.PassRounds(1);
    CHECK(game.State().CheckCompleteEvent(GAME_EVENT::SageForge, 0));
    CHECK(game.State().EventData().ListTurnEventCoolDown[0] == 1);
}

TEST_CASE("Offers are scaled to the map, cut off and never nothing") {
    EditorDataVariable map = TestGame::Plain();
    map.DataSetting.AdvanceSet.RateMapBase = 0.75f;
    const TestGame game(map);
    CHECK(ConfigGameEvent::GetValue(75) == 56);
    CHECK(ConfigGameEvent::GetValue(1) == 1);

    std::vector<int> spread(500);
    std::ranges::generate(spread, [] { return ConfigGameEvent::GetRandomValue(200); });
    CHECK(std::ranges::min(spread) == 160);
    CHECK(std::ranges::max(spread) == 238);
}

TEST_CASE_FIXTURE(EventGame, "A blizzard slows old, new and loaded units for three turns and leaves no trace") {
    const AttributeTable plain = Game.Place("Warrior", {6, 1}).AllAttribute();
    const auto moves = [](RowCol cell) {
        return CurrentMap().GetUnitTest(cell)->GetAttribute(GAME_ATTRIBUTE::MovePoint);
    };
    const int usual = moves({6, 1});

    Fire(GAME_EVENT::ColdWind);
    Game.Place("Warrior", {6, 2});
    Game.PlayUntilTurnOf(0);
    Game.PlayUntilTurnOf(0);
    CHECK(moves({6, 1}) == usual - 2);
    CHECK(moves({6, 2}) == usual - 2);
    CheckReload();

    Game.Place("Warrior", {6, 3});
    Game.PlayUntilTurnOf(0);
    CHECK_FALSE(State().GetCurrentClimate());
    for (const RowCol cell : {RowCol{6, 1}, {6, 2}, {6, 3}})
        CHECK((CurrentMap().GetUnitTest(cell)->AllAttribute() == plain));
}

TEST_CASE_FIXTURE(EventGame, "Three suns burn everybody but wanderers, and an eclipse takes two cells of sight") {
    const BaseUnit& knight = *CurrentMap().GetUnitTest({2, 2});
    BaseUnit& wanderer = Game.Place("Knight", {6, 1}, TestGame::NATURE);
    wanderer.SetAIState(UNIT_AI_STATE::Wander);
    const int health = knight.GetCurrentHealth();
    Fire(GAME_EVENT::ThreeSun);
    CHECK(health - knight.GetCurrentHealth() >= 72);
    CHECK(health - knight.GetCurrentHealth() <= 88);
    CHECK(wanderer.GetCurrentHealth() == health);

    while (State().GetCurrentClimate()) PassRounds(1);
    const int sight = knight.GetAttribute(GAME_ATTRIBUTE::Vision);
    Fire(GAME_EVENT::SunEclipse);
    CHECK(knight.GetAttribute(GAME_ATTRIBUTE::Vision) == sight - 2);
}

TEST_CASE_FIXTURE(EventGame, "A copy that takes two periods is paid twice and comes in the eighth turn") {
    const std::string item = ConfigItem::Instance().GetItemList(3).front();
    const auto owned = [&] { return std::ranges::count(Me().ListItem(), item); };
    const auto pay = [&] {
        const int before = Me().GetResource(Hammer);
        Reader.Answer(0);
        return before - Me().GetResource(Hammer);
    };
    Me().AddItem(item);
    ManagerGameEvent::Instance().GetEvent(GAME_EVENT::CopyItem)->OnTriggerGetItem(0, item);
    State().GetWorkData(GAME_EVENT::CopyItem, 0)->DicData["TURN"] = "2";

    CHECK(pay() == 60);
    PassRounds(4);
    CHECK(pay() == 60);
    PassRounds(3);
    CHECK(owned() == 0);
    PassRounds(1);
    CHECK(owned() == 2);
}

TEST_CASE("What a sealed chest holds and what forcing it does are settled before the player chooses") {
    struct Case {
        const char *Can, *Index;
        int LeastGold, MostGold, Items, Drifters;
        bool KeepsHero;
    };
    for (const Case& chest :
         {Case{"0", "0", 50, 99, 1, 0, true}, Case{"0", "4", 0, 0, 2, 0, true}, Case{"0", "6", 0, 0, 1, 1, true},
          Case{"1", "0", 0, 0, 1, 0, false}, Case{"3", "0", 0, 0, 1, 0, true}}) {
        INFO(chest.Can, " ", chest.Index);
        EventGame game;
        const int gold = game.Me().GetResource(Gold);
        game.State().AddToWorkList(GAME_EVENT::LockChest, 0, 0,
                                   {{"CAN", chest.Can}, {"INDEX", chest.Index}, {"ROW", "4"}, {"COL", "3"}});
        game.Game.SaveAndLoad();
        game.Reader.Answer(1);

        CHECK(game.Reader.NextQuestion() == 0);
        CHECK(game.Me().GetResource(Gold) - gold >= chest.LeastGold);
        CHECK(game.Me().GetResource(Gold) - gold <= chest.MostGold);
        CHECK(std::ssize(game.Me().ListItem()) == chest.Items);
        CHECK(game.Count("Cowboy", 0) == chest.Drifters);
        CHECK((CurrentMap().GetUnitTest({4, 3})->PlayerIndex() == 0) == chest.KeepsHero);
    }
}

TEST_CASE("A sealed chest asks the person who passes it, is lost to a computer player and left by creatures") {
    EditorDataVariable map = TestGame::Plain({7, 7});
    map.DataSetting.ListPlayerSetting[1].IsAI = true;
    for (const int finder : {0, 1, TestGame::NATURE}) {
        CAPTURE(finder);
        EventGame game(1, map);
        game.Game.Map().InitElement({6, 1}, {ELEMENT_TYPE::Chest_Lock});
        GameControlAction::Refresh();
        BaseUnit& unit = game.Game.Place("Warrior", {6, 0}, finder);
        game.Game.Order(unit, SPELL_ACTIVE::Move, RowCol{6, 2});

        CHECK(HelperMap::GetTileChest({6, 1}).has_value() == (finder == TestGame::NATURE));
        REQUIRE((game.Reader.NextQuestion() > 0) == (finder == 0));
        if (finder != 0) continue;
        const GameEventNotes& notes = game.State().GetWorkData(GAME_EVENT::LockChest, 0)->DicData;
        CHECK(notes.at("ROW") + notes.at("COL") == "62");
    }
}

TEST_CASE_FIXTURE(EventGame, "A veteran's training lasts, reaches recruits, and heals nobody when the game is loaded") {
    const auto health = [](const BaseUnit& unit) { return unit.GetAttribute(GAME_ATTRIBUTE::Health); };
    BaseUnit& knight = *CurrentMap().GetUnitTest({2, 2});
    const int untrained = health(knight);
    State().AddToCompleteList(GAME_EVENT::OldUnit, 0, {{"UNIT", "Mage"}, {"SELECT", "2"}});
    Fire(GAME_EVENT::OldUnit);
    Reader.Answer(1);
    CHECK(health(knight) == untrained + 70);

    knight.SetHealth(10);
    CheckReload();
    CHECK(health(Game.Place("Knight", {6, 1})) == untrained + 70);
    CHECK_FALSE(ForceEvent(GAME_EVENT::OldUnit, 0));
}

TEST_CASE_FIXTURE(EventGame, "A hired veteran is a hero, also after a load, and acts from the next turn on") {
    Fire(GAME_EVENT::OldUnit);
    Reader.Answer(0);
    CHECK(HelperGameEvent::GetUnits(0, true).size() == 2);
    CheckReload();
    REQUIRE(HelperGameEvent::GetUnits(0, true).size() == 2);
    const BaseUnit& veteran = *HelperGameEvent::GetUnits(0, true).back();
    CHECK_FALSE(veteran.CanUse());
    Game.PlayUntilTurnOf(0);
    CHECK(veteran.CanUse());
}

TEST_CASE("No sealed chest takes a hero out of a campaign battle") {
    EditorDataVariable map = TestGame::Plain({7, 7});
    map.DataSetting.CampaignLine = ConfigCampaign::LIST_LINE.front();
    EventGame game(1, map);
    const BaseUnit& hero = game.Hero();
    game.State().AddToWorkList(GAME_EVENT::LockChest, 0, 0, {{"CAN", "1"}, {"ROW", "4"}, {"COL", "3"}});
    ManagerGameEvent::Instance().OnInitial();
    game.Reader.Answer(1);
    CHECK(hero.PlayerIndex() == 0);

    BaseUnit& soldier = *CurrentMap().GetUnitInRowCol({2, 2});
    game.Game.Control().Action.UpgradeUnitToHero(soldier);
    CHECK(GameControlCampaign::IsOfTheCast(hero));
    CHECK_FALSE(GameControlCampaign::IsOfTheCast(soldier));
}

TEST_CASE("What a chest offers before its finder's turn is offered once") {
    for (const GAME_EVENT event : AllEvents()) {
        if (ManagerGameEvent::Instance().GetEvent(event)->Info().TriggerType != GAME_EVENT_TRIGGER_TYPE::Loot) continue;
        INFO(EnumName(event));
        EventGame game;
        game.Fire(event);
        while (game.Reader.NextQuestion() > 0) game.Reader.Answer(0);
        game.State().OnTurn();
        CHECK(game.Reader.NextQuestion() == 0);
    }
}

TEST_CASE_FIXTURE(EventGame, "An open question is stored as work to be done, and is asked once after a load") {
    Game.Place("Knight", {5, 5}, 1);
    Fire(GAME_EVENT::LockChest);
    REQUIRE(ForceEvent(GAME_EVENT::LockChest, 1));
    GameDataVariable save = TestGame::Manager().GetDataVariable();
    for (GameEventSingleData& entry : save.DataControl.DataEvent.ListWork) {
        CHECK(entry.Stage == 0);
        CHECK_FALSE(entry.IsWorked);
    }
    for (const bool isOlder : {false, true}) {
        for (GameEventSingleData& entry : save.DataControl.DataEvent.ListWork) {
            entry.Stage = isOlder;
            entry.IsWorked = isOlder;
        }
        REQUIRE(SaveFile::Write("Asked", save));
        Reader.Open.clear();
        REQUIRE(Game.Load("Asked"));
        State().OnTurn();
        TestGame::Settle();
        CHECK(Reader.Open.size() == 2);
    }
}

TEST_CASE("Nobody pays for a unit that finds no room, and is told so") {
    const struct {
        GAME_EVENT Event;
        GameEventNotes Notes;
        const char* Unit;
    } offers[]{{GAME_EVENT::OldUnit, {{"UNIT", "Knight"}}, "KnightOld"},
               {GAME_EVENT::LockElement, {{"UNIT", "ElementEarth"}}, "ElementEarth"},
               {GAME_EVENT::LockChest, {{"INDEX", "5"}}, "Robber"}};
    for (const auto& [event, notes, unit] : offers) {
        INFO(unit);
        EventGame game(1, Sea());
        const PlayerObjectDataVariable before = game.Me().DataVariable();
        game.State().AddToWorkList(event, 0, 0, notes);
        ManagerGameEvent::Instance().OnInitial();
        game.Reader.Answer(0);
        CHECK((game.Me().DataVariable() == before));
        CHECK(CurrentMap().GetPlayerUnitList(0).size() == 2);
        REQUIRE(game.Reader.Open.size() == 1);
        CHECK(game.Reader.Open[0].first.Intro ==
              HelperWord::GetWordGameEvent("CHEST", 1, HelperWord::GetNameUnit(unit)));
    }
}

TEST_CASE_FIXTURE(EventGame, "The stranger's keg goes to one who wants only wine on all three evenings") {
    Fire(GAME_EVENT::WineGod);
    Reader.Answer(0);
    for (int evening = 0; evening < 3; ++evening) {
        Reader.Answer(2);
        PassRounds(1);
    }
    CHECK(std::ranges::count(Me().ListItem(), "WineBucket") == 1);
}

TEST_CASE_FIXTURE(EventGame, "The dark crown takes its hero in the turn that was drawn, and comes again if refused") {
    Fire(GAME_EVENT::DarknessPower);
    Reader.Answer(1);
    CHECK_FALSE(State().CheckCompleteEvent(GAME_EVENT::DarknessPower, 0));

    const BaseUnit& hero = Hero();
    Fire(GAME_EVENT::DarknessPower);
    Reader.Answer(0);
    State().GetWorkData(GAME_EVENT::DarknessPower, 0)->DicData["TURN"] = "2";
    PassRounds(9);
    CHECK(hero.PlayerIndex() == 0);
    PassRounds(1);
    CHECK(hero.PlayerIndex() == TestGame::NATURE);
}

TEST_CASE_FIXTURE(EventGame, "The wizard's plea for a hero names the one on whom the game depends") {
    Fire(GAME_EVENT::WizardSacrifice);
    Reader.Answer(0);
    Hero().AddSpell(SPELL_PASSIVE::ChosenOne);
    PassRounds(5);
    REQUIRE(Reader.NextQuestion() > 0);
    CHECK(Reader.Open.front().first.Intro.ends_with("you lose the game."));
}

TEST_CASE_FIXTURE(EventGame, "The craftsman dies once, although two open questions offer his head") {
    const int before = Me().GetResource(Hammer);
    Fire(GAME_EVENT::EpicItem);
    Fire(GAME_EVENT::NobeCraftsman);
    Reader.Answer(2);
    Reader.Answer(0);
    CHECK(Me().GetResource(Hammer) - before >= 400);
    CHECK(Me().GetResource(Hammer) - before <= 595);
    CHECK(State().GetFlag(0, GAME_EVENT_FLAG::NobeRequest));
}

TEST_CASE("A god's war whose boss finds no room is off, although its escort could fly") {
    EventGame game(1, Sea());
    static_cast<const BaseGodWar*>(ManagerGameEvent::Instance().GetEvent(GAME_EVENT::GodSmall))
        ->OnTrigger(GOD_TYPE::Light, GOD_TYPE::Dark, {"BossDemon", "BossAngelMan", "BossAngelManSmall"});
    game.PassRounds(3);
    game.KillCreatures();
    game.PassRounds(3);
    CHECK(CurrentMap().GetPlayerUnitList(TestGame::NATURE).empty());
    CHECK_FALSE(CurrentGame().God.CheckIsGodInEvent());
}

TEST_CASE_FIXTURE(EventGame, "A god's war brings waves, then a boss, and lasts through a load until the boss falls") {
    Fire(GAME_EVENT::GodSmall);
    PassRounds(3);
    CHECK(Count("BossDemon", TestGame::NATURE) == 2);
    CheckReload();
    KillCreatures();
    PassRounds(3);
    CHECK(Count("BossDemonBig", TestGame::NATURE) == 1);
    CheckReload();
    PassRounds(1);
    CHECK(CurrentGame().God.CheckIsGodInEvent());

    KillCreatures();
    CheckReload();
    PassRounds(1);
    CHECK_FALSE(CurrentGame().God.CheckIsGodInEvent());

    Fire(GAME_EVENT::GodFinal);
    PassRounds(3);
    KillCreatures();
    PassRounds(1);
    CHECK(CurrentGame().God.IsGodDead(GOD_TYPE::Dark));
}
