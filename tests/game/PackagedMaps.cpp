#include <doctest/doctest.h>

#include <algorithm>
#include <set>

#include "core/ComponentFunction.h"
#include "core/HelperWord.h"
#include "editor/ConfigEditorMap.h"
#include "editor/TriggerEffects.h"
#include "engine/Files.h"
#include "engine/base/Log.h"
#include "engine/base/Strings.h"
#include "game/TestGame.h"
#include "progress/ConfigCampaign.h"
#include "progress/ManagerCampaign.h"
#include "skirmish/Battle.h"

namespace {

// The conditions or effects of one kind, from all triggers of the running game.
template <class Kind, class List>
std::vector<Kind> AllOf(List TriggerInfo::*list) {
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

void CheckTheDoomedAppear() {
    std::set<std::pair<std::string, PLAYER_COLOR>> cast;
    for (const BaseUnit* unit : CurrentMap().Units()) cast.emplace(unit->Info().UnitType, unit->DataVariable().Color);
    for (const auto& spawn : Effects<TriggerEffectCreateUnit>()) cast.emplace(spawn.UnitType, spawn.Color);

    for (const TriggerInfo& trigger : CurrentSetting().ListTrigger) {
        if (trigger.Repeat) continue;  // it counts the fallen of every kind
        for (const TriggerCondition& condition : trigger.ListCondition) {
            const auto* death = std::get_if<TriggerConditionUnitDie>(&condition);
            if (death) CHECK_MESSAGE(cast.contains({death->UnitType, death->ListColor->front()}), death->UnitType);
        }
    }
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

}  // namespace

TEST_CASE("Every battle starts, has its texts and can be finished, and the hard one has more enemies") {
    const LogCapture log;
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
                CheckTheDoomedAppear();
                CheckTasks(battle);
                const int weight = WeighEnemies();
                CHECK(weight > std::exchange(easier, weight));
            }
        }
    }
    TestGame::Manager().Clean();
    CHECK(Join(log.Lines, "\n") == "");
}

TEST_CASE("The first battle is won by plain play, with all its tasks done") {
    const BattleOutcome outcome = PlayBattle("Level_1_1_0", 1);
    CHECK(outcome.IsWin == true);
    CHECK(outcome.Tasks == "xxx");
}

TEST_CASE("The official maps are installed, and give every player the same sites at home") {
    REQUIRE(UserFolder::CreateFolder("/Map/A"));
    ComponentFunction::CopyMap();
    for (const std::string& key : ConfigEditorMap::LIST_OFFICIAL_MAP) {
        INFO(key);
        const std::string name = ConfigEditorMap::GetDisplayName(key);
        CHECK_FALSE(name.starts_with("MAP_"));
        auto map = MapFile::Read(ConfigEditorMap::GetMapLocaltion(name, MAP_LOCATION::Official));
        REQUIRE(map);
        const int players = static_cast<int>(map->DataSetting.ListPlayerSetting.size());
        map->DataSetting.ListPlayerSetting.push_back({7, true, PLAYER_COLOR::Default, "Nature"});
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
