#include <doctest/doctest.h>

#include <algorithm>
#include <set>

#include "core/ComponentFunction.h"
#include "core/ConfigRace.h"
#include "core/HelperWord.h"
#include "core/ManagerLocalData.h"
#include "editor/ConfigEditorMap.h"
#include "editor/ManagerTrigger.h"
#include "editor/TriggerEffects.h"
#include "engine/Files.h"
#include "engine/base/Strings.h"
#include "game/PlayScreen.h"
#include "objects/HelperCity.h"
#include "objects/HelperUnit.h"
#include "playtest/Battle.h"
#include "playtest/ChooseBattle.h"
#include "playtest/TestGame.h"
#include "progress/ConfigCampaign.h"
#include "progress/ManagerCampaign.h"

namespace {

// The conditions or effects of one kind, from all triggers of the running game.
template <class Kind, class List>
std::vector<Kind> AllOf(List TriggerInfo::* list) {
    std::vector<Kind> found;
    for (const TriggerInfo& trigger : CurrentSetting().ListTrigger) {
        for (const auto& part : trigger.*list) {
            if (const Kind* kind = std::get_if<Kind>(&part)) found.push_back(*kind);
        }
    }
    return found;
}

template <class Kind>
std::vector<Kind> Conditions() {
    return AllOf<Kind>(&TriggerInfo::ListCondition);
}

template <class Kind>
std::vector<Kind> Effects() {
    return AllOf<Kind>(&TriggerInfo::ListEffect);
}

// Where a footman can get to, once the triggers have opened what they open.
std::set<RowCol> WalkFrom(RowCol start) {
    std::set<RowCol> opened;
    for (const auto& change : Effects<TriggerEffectChangeTile>()) {
        for (const auto& cell : change.ListTile) opened.insert(ToRowCol(cell));
    }
    const TileMoveCosts& costs = ConfigUnit::GetTileMoveCostTable(UNIT_KIND::Land);
    std::set reached{start};
    for (std::vector open{start}; !open.empty();) {
        const RowCol cell = open.back();
        open.pop_back();
        for (RowCol next : HexGeometry::GetNeighbours(cell, CurrentMap().MapSize())) {
            const bool isOpen = costs[CurrentMap().GetTileType(next)] >= 0 || opened.contains(next);
            if (isOpen && reached.insert(next).second) open.push_back(next);
        }
    }
    return reached;
}

void CheckAllIsReachable(RowCol start) {
    const std::set<RowCol> reached = WalkFrom(start);
    const auto check = [&reached](RowCol cell) {
        INFO(Format("row {0}, column {1}", cell.Row, cell.Col));
        CHECK((reached.contains(cell) || HelperTile::IsWaterTile(CurrentMap().GetTileType(cell))));
    };
    for (const BaseCity* city : CurrentMap().AllCity()) check(city->GetRowCol());
    for (const BaseUnit* unit : CurrentMap().Units()) {
        if (unit->Info().UnitKind != UNIT_KIND::Fly) check(unit->GetRowCol());
    }
    for (const auto& move : Conditions<TriggerConditionMoveUnit>()) CHECK(reached.contains(ToRowCol(move.ListTile[0])));
}

using Cast = std::set<std::pair<std::string, PLAYER_COLOR>>;

Cast GetCast() {
    Cast cast;
    for (const BaseUnit* unit : CurrentMap().Units()) cast.emplace(unit->Info().UnitType, unit->DataVariable().Color);
    for (const auto& spawn : Effects<TriggerEffectCreateUnit>()) cast.emplace(spawn.UnitType, spawn.Color);
    return cast;
}

void CheckTheDoomedAppear(const Cast& cast) {
    for (const auto& death : Conditions<TriggerConditionUnitDie>()) {
        CHECK_MESSAGE(cast.contains({death.UnitType, death.ListColor->front()}), death.UnitType);
    }
}

Cast GetDead(const TriggerInfo& trigger) {
    Cast dead;
    for (const TriggerCondition& condition : trigger.ListCondition) {
        const auto* death = std::get_if<TriggerConditionUnitDie>(&condition);
        if (death) dead.emplace(death->UnitType, death->ListColor->front());
    }
    return dead;
}

template <class Effect>
bool Has(const TriggerInfo& trigger) {
    return std::ranges::any_of(trigger.ListEffect,
                               [](const auto& effect) { return std::holds_alternative<Effect>(effect); });
}

// Those whose fall the story waits for.
Cast GetAwaited() {
    Cast awaited;
    for (const TriggerInfo& trigger : CurrentSetting().ListTrigger) {
        if (Has<TriggerEffectGameLose>(trigger) || Has<TriggerEffectCompleteTask>(trigger)) {
            awaited.merge(GetDead(trigger));
        }
    }
    return awaited;
}

// Who speaks before a defeat is a plain soldier, somebody from elsewhere, or a hero whose fall the story waits for, as
// long as it isn't that fall which lost the battle.
void CheckLastWords(const Cast& cast) {
    const Cast awaited = GetAwaited();
    for (const TriggerInfo& trigger : CurrentSetting().ListTrigger) {
        const Cast dead = GetDead(trigger);
        const TriggerEffectDialog* word = nullptr;
        for (const TriggerEffect& effect : trigger.ListEffect) {
            if (std::holds_alternative<TriggerEffectGameLose>(effect)) {
                REQUIRE(word);
                const std::pair speaker{word->UnitType, word->Color};
                const bool isHero = ConfigUnit::Instance().GetUnitConstantData(word->UnitType).IsHero;
                const bool isAlive = awaited.contains(speaker) && !dead.contains(speaker);
                CHECK_MESSAGE((!isHero || !cast.contains(speaker) || isAlive), word->UnitType);
            }
            word = std::get_if<TriggerEffectDialog>(&effect);
        }
    }
}

// After turn 1 a hero may have fallen. So he speaks only where his fall would have silenced him, or lost the battle.
void CheckTheFallenAreSilent() {
    Cast vital;
    std::set<std::string> silenced;
    for (const TriggerInfo& trigger : CurrentSetting().ListTrigger) {
        if (Has<TriggerEffectGameLose>(trigger)) vital.merge(GetDead(trigger));
    }
    for (const auto& change : Effects<TriggerEffectTurnTrigger>()) silenced.insert(change.Name);
    for (const TriggerInfo& trigger : CurrentSetting().ListTrigger) {
        const auto* turn = std::get_if<TriggerConditionTurnStart>(&trigger.ListCondition.front());
        if ((turn && turn->Turn == 1) || silenced.contains(trigger.Name)) continue;
        for (const TriggerEffect& effect : trigger.ListEffect) {
            const auto* line = std::get_if<TriggerEffectDialog>(&effect);
            if (!line || vital.contains({line->UnitType, line->Color})) continue;
            const auto isSpeaker = [line](const BaseUnit* unit) {
                return unit->Info().IsHero && unit->PlayerIndex() == 0 && unit->Info().UnitType == line->UnitType;
            };
            CHECK_MESSAGE(std::ranges::none_of(CurrentMap().Units(), isSpeaker), line->UnitType);
        }
    }
}

// An enemy who stood on a beaten player's castle and could not capture it would keep it for ever from those who can.
// Only a last turn would end that.
void CheckBesiegersCapture(Cast enemies) {
    for (const BaseCity* city : CurrentMap().AllCity()) {
        for (const auto& [type, row] : ConfigUnit::Instance().GetDicUnitBase()) {
            if (HelperCity::CanCityRecruitUnitType(*city, type, row)) enemies.emplace(type, city->DataVariable().Color);
        }
    }
    for (const TriggerInfo& trigger : CurrentSetting().ListTrigger) {
        const bool isLastTurn = std::holds_alternative<TriggerConditionTurnStart>(trigger.ListCondition.front());
        if (isLastTurn && Has<TriggerEffectGameLose>(trigger)) return;
    }
    const GameControlPlayer& players = CurrentGame().Player;
    for (const auto& [type, color] : enemies) {
        if (color == PLAYER_COLOR::Default || players.GetTeamForColor(color) == players.GetPlayerData(0).Team) continue;
        const UnitDataConstant& row = ConfigUnit::Instance().GetUnitConstantData(type);
        CHECK_MESSAGE((row.CanCapture || row.GetAttribute(GAME_ATTRIBUTE::BoolNoMove) > 0), type);
    }
}

// Either a castle pays for a new army until it is captured, or the battle is lost with a hero, who until then can
// finish it.
void CheckTheFightGoesOn(const Cast& cast) {
    if (!HelperMap::GetPlayerCapital(0)) {
        const auto isOfBlue = [](const auto& fallen) { return fallen.second == PLAYER_COLOR::Blue; };
        CHECK(std::ranges::any_of(GetAwaited(), isOfBlue));
        return;
    }
    CheckBesiegersCapture(cast);
    for (BaseUnit* unit : CurrentMap().GetPlayerUnitList(0)) {
        if (CurrentMap().IsOnMap(*unit)) CurrentGame().Action.RemoveUnit(*unit);
    }
    BasePlayerObject& person = CurrentGame().Player.GetPlayerObject(0);
    person.AddResource(GAME_RESOURCE::Gold, -person.GetResource(GAME_RESOURCE::Gold));
    for (int turn = 0; turn < 4; ++turn) person.TurnAddResource();
    const std::string recruit = ConfigRace::Instance().GetUnitList(person.DataVariable().Race).front();
    CHECK(ConfigUnit::Instance().GetUnitConstantData(recruit).CanCapture);
    CHECK(HelperUnit::CanPlayerPurchaseUnit(recruit, 0));
    CHECK_FALSE(HelperMap::GetUnitPurchaseTile(recruit, 0).empty());
}

void CheckTasks(const BattleConfig& battle) {
    std::set<int> open;
    for (int task = 0; task < battle.TargetNumber; ++task) {
        open.insert(task);
        CHECK_FALSE(HelperWord::GetInfoCampaignBattleTarget(battle.Line, battle.Index, task).starts_with("LEVEL_"));
    }
    for (const auto& completion : Effects<TriggerEffectCompleteTask>()) CHECK(open.erase(completion.Index) == 1);
    CHECK(open.empty());
    CHECK_FALSE(HelperWord::GetInfoCampaignBattleIntro(battle.Line, battle.Index).starts_with("LEVEL_"));
    CHECK_FALSE(Effects<TriggerEffectGameWin>().empty());
    CHECK_FALSE(Effects<TriggerEffectGameLose>().empty());
}

// What the enemy has at the start and is sent later, by its price.
int WeighEnemies() {
    const auto price = [](const std::string& type) {
        return ConfigUnit::Instance().GetUnitConstantData(type).GetAttribute(GAME_ATTRIBUTE::Price);
    };
    const GameControlPlayer& players = CurrentGame().Player;
    int weight = 0;
    for (const BaseUnit* unit : CurrentMap().Units()) {
        if (unit->Team() != players.GetPlayerData(0).Team) weight += price(unit->Info().UnitType);
    }
    for (const auto& spawn : Effects<TriggerEffectCreateUnit>()) {
        const bool isEnemy = players.GetTeamForColor(spawn.Color) != players.GetPlayerData(0).Team;
        if (isEnemy) weight += spawn.Amount * price(spawn.UnitType);
    }
    return weight;
}

// A player who asks for a save whenever somebody speaks.
struct SavingListener : PlayScreen {
    SavingListener() { SetCurrent(this); }
    ~SavingListener() override { SetCurrent(nullptr); }

    void AddDialog(const TriggerEffectDialog&, std::function<void()> done) override {
        TestGame::Manager().SaveGame("Dialog");
        Scheduler::Instance().AwaitForSeconds(1, std::move(done));
    }
};

struct ListeningScreen : PlayScreen {
    ListeningScreen() { SetCurrent(this); }
    ~ListeningScreen() override { SetCurrent(nullptr); }

    void AddDialog(const TriggerEffectDialog& line, std::function<void()> done) override {
        Speakers.push_back(line.UnitType);
        done();
    }

    std::vector<std::string> Speakers;
};

}  // namespace

TEST_CASE("Every battle starts, has its texts and can be finished, and the hard one has more enemies") {
    for (const CAMPAIGN_LINE line : ConfigCampaign::LIST_LINE) {
        for (int index = 0; index < ConfigCampaign::Instance().GetBattleNumber(line); ++index) {
            const BattleConfig& battle = ConfigCampaign::Instance().GetBattleConfig(line, index);
            for (int easier = 0; const int difficulty : {0, 1}) {
                INFO(Format("{0}_{1}", battle.Map, difficulty));
                REQUIRE(ManagerCampaign::ChooseBattle(battle, difficulty));
                REQUIRE(TestGame::Manager().LoadAndStartGame());

                REQUIRE(CurrentSetting().ListPlayerSetting.front().Color == PLAYER_COLOR::Blue);
                REQUIRE(HelperMap::GetAnyHero(0));
                CheckAllIsReachable(HelperMap::GetAnyHero(0)->GetRowCol());
                const Cast cast = GetCast();
                CheckTheDoomedAppear(cast);
                CheckLastWords(cast);
                CheckTheFallenAreSilent();
                CheckTasks(battle);
                const int weight = WeighEnemies();
                CHECK(weight > std::exchange(easier, weight));
                CheckTheFightGoesOn(cast);
            }
        }
    }
    TestGame::Manager().Clean();
}

TEST_CASE("The first battle is won by plain play, with all its tasks done") {
    const BattleOutcome outcome = PlayBattle("Level_1_1_0", 1);
    CHECK(outcome.IsWin == true);
    CHECK(outcome.Tasks == "xxx");
}

TEST_CASE("A fallen hero is silent, and what follows his line comes in any case") {
    for (const bool hasFallen : {false, true}) {
        const TestGame game;
        ChooseBattle("Level_1_10_1");
        REQUIRE(game.Manager().LoadAndStartGame());
        game.Settle();
        const ListeningScreen screen;

        if (hasFallen) ManagerTrigger::Instance().OnTriggerUnitDie("BigMage", PLAYER_COLOR::Blue);
        ManagerTrigger::Instance().OnTriggerUnitDie("Priest", PLAYER_COLOR::Red);
        game.Settle();
        CHECK(Join(screen.Speakers, " ") == (hasFallen ? "Priest Commander" : "Priest BigMage Commander"));
    }
}

TEST_CASE("A save during a dialog holds all that follows the dialog, even the win") {
    const TestGame game;
    ChooseBattle("Level_1_10_0");
    REQUIRE(game.Manager().LoadAndStartGame());
    game.Settle();
    const SavingListener listener;

    ManagerTrigger::Instance().OnTriggerUnitDie("Priest", PLAYER_COLOR::Red);
    game.Settle();
    REQUIRE(game.Load("Dialog"));
    CHECK(CurrentGame().Campaign.CheckTask(0));
    const auto isWarden = [](const BaseUnit* unit) { return unit->Info().UnitType == "BossAngelManBig"; };
    CHECK(std::ranges::count_if(CurrentMap().Units(), isWarden) == 1);

    ManagerTrigger::Instance().OnTriggerUnitDie("BossAngelManBig", PLAYER_COLOR::Red);
    game.Settle();
    REQUIRE(game.Load("Dialog"));
    CHECK(CurrentGame().GameData().IsWin == true);
    CHECK(ManagerLocalData::Instance().CampaignData().DicCampaign.at(CAMPAIGN_LINE::Human).ListDifficulty[9] == 0);
}

TEST_CASE("The official maps are installed, and give every player the same sites at home") {
    REQUIRE(UserFolder::CreateFolder("/Map/A"));
    REQUIRE(ComponentFunction::CopyMap());
    for (const std::string& key : ConfigEditorMap::LIST_OFFICIAL_MAP) {
        INFO(key);
        const std::string name = ConfigEditorMap::GetDisplayName(key);
        CHECK_FALSE(name.starts_with("MAP_"));
        CHECK_FALSE(ConfigEditorMap::GetDescription(name).starts_with("MAP_"));
        auto map = MapFile::Read(ConfigEditorMap::GetMapLocaltion(name, MAP_LOCATION::Official));
        REQUIRE(map);
        const int players = static_cast<int>(map->DataSetting.ListPlayerSetting.size());
        map->DataSetting.ListPlayerSetting.push_back({MapFile::NATURE_TEAM, true, PLAYER_COLOR::Default, "Nature"});
        const TestGame game(*map);

        CheckAllIsReachable(game.Castle(0).GetRowCol());
        const auto listSites = [&game](int player) {
            std::multiset<std::string> sites;
            for (const BaseCity* city : game.Map().AllCity()) {
                const bool isAtHome = game.Map().GetBelongTile(city->GetRowCol()) == game.Castle(player).GetRowCol();
                if (isAtHome) sites.insert(city->Info().CityType);
            }
            return Join({sites.begin(), sites.end()}, " ");
        };
        for (int player = 1; player < players; ++player) CHECK(listSites(player) == listSites(0));
    }
}
