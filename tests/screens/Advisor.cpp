#include <doctest/doctest.h>

#include "ai/ConfigAI.h"
#include "core/ManagerLocalData.h"
#include "game/ConfigPrice.h"
#include "objects/ConfigBuilding.h"
#include "objects/HelperCity.h"
#include "playtest/ScratchFolder.h"
#include "playtest/TestGame.h"
#include "ui/play/ConfigAdvisor.h"
#include "ui/play/ManagerAdvisor.h"
#include "upgrades/ConfigUpgradeKnowledge.h"

namespace {

struct Counsel : ScratchFolder, TestGame {
    explicit Counsel(EditorDataVariable map = Plain()) : TestGame(std::move(map)) {
        ManagerLocalData::Instance().SetLocalSetting({});
    }

    void Own(GAME_RESOURCE resource, int amount) const {
        Player(0).AddResource(resource, amount - Player(0).GetResource(resource));
    }

    const ManagerAdvisor& Advisor = ManagerAdvisor::Instance();
    const ConfigPrice& Prices = ConfigPrice::Instance();
};

}  // namespace

TEST_CASE("The advisor names only knowledge and buildings that exist") {
    for (const auto& [race, order] : ConfigAdvisor::DIC_RACE_KNOWLEDGE) {
        const std::vector<std::string> known = ConfigUpgradeKnowledge::Instance().GetUpgradeListForRace(race);
        for (const std::string& name : order) CHECK_MESSAGE(std::ranges::count(known, name) == 1, race, " ", name);
    }
    for (const ConfigAdvisor::Keys& order : ConfigAdvisor::LIST_BUILDING)
        for (const std::string& name : order)
            CHECK_MESSAGE(ConfigBuilding::Instance().GetDicBuilding().contains(name), name);
}

TEST_CASE_FIXTURE(Counsel, "The advisor saves up for the best research, and is silent when switched off") {
    const int price = Prices.GetPriceUpgradeKnowledge(0, "PalaceAddKnowledge");
    Own(GAME_RESOURCE::Knowledge, price - 1);
    CHECK_FALSE(Advisor.CheckCanUpgradeKnowledge(0));
    Own(GAME_RESOURCE::Knowledge, price);
    CHECK(Advisor.GetNextCanUpgradeKnowledge(0) == "PalaceAddKnowledge");

    ManagerLocalData::Instance().SetLocalSetting({.Advisor = false});
    CHECK_FALSE(Advisor.CheckCanUpgradeKnowledge(0));
}

TEST_CASE_FIXTURE(Counsel, "A god's magic is advised while there is both a free altar and a free slot") {
    CHECK_FALSE(Advisor.CheckCanUpgradeGod(0));
    PlaceCity("Altar", {5, 0}, 0);
    CHECK(Advisor.GetNextCanUpgradeGod(0) == GodSlot{GOD_TYPE::Light, 0});
    Player(0).SetUpgradeGod(GOD_TYPE::Dark, 0);
    CHECK_FALSE(Advisor.CheckCanUpgradeGod(0));

    for (int col = 1; col < 7; ++col) PlaceCity("Altar", {5, col}, 0);
    for (const int slot : {1, 2, 4, 3, 5}) {
        CHECK(Advisor.GetNextCanUpgradeGod(0) == GodSlot{GOD_TYPE::Dark, slot});
        Player(0).SetUpgradeGod(GOD_TYPE::Dark, slot);
    }
    CHECK_FALSE(Advisor.CheckCanUpgradeGod(0));
}

TEST_CASE_FIXTURE(Counsel, "A hammer tree that was begun is finished first, by a plan that agrees with it") {
    Own(GAME_RESOURCE::Hammer, 5000);
    Place("King", {3, 3});
    CHECK_FALSE(Advisor.CheckCanUpgradeHammer(0));
    Place("Archer", {3, 4});
    Control().Action.UpgradeUnitHammer(0, "Seahorse", 0, 0);  // for which there is no plan
    CHECK(Advisor.GetNextCanUpgradeHammer(0) ==
          HammerAdvice{"Archer", {0, ConfigAI::DIC_HAMMER_UNIT_TABLE.at("Archer").front()[0]}});

    const HammerPlan plan = ConfigAI::DIC_HAMMER_UNIT_TABLE.at("Warrior").back();
    Control().Action.UpgradeUnitHammer(0, "Warrior", 0, plan[0]);
    CHECK(Advisor.GetNextCanUpgradeHammer(0) == HammerAdvice{"Warrior", {1, plan[1]}});
    Own(GAME_RESOURCE::Hammer, 0);
    CHECK_FALSE(Advisor.CheckCanUpgradeHammer(0));
}

TEST_CASE("A castle is advised to build what suits its area") {
    EditorDataVariable map = TestGame::Plain();
    TestGame::AddCastle(map, {6, 6}, PLAYER_COLOR::Blue);
    map.DataMap[{6, 6}].City->ArrayBuilding = {};
    for (const RowCol cell : {RowCol{6, 7}, RowCol{6, 5}})
        map.DataMap[cell].City = CityDataMapCreate{.CityType = "Gold", .Color = PLAYER_COLOR::Blue};
    Counsel game(map);
    game.Own(GAME_RESOURCE::Gold, 5000);
    const auto advice = [&](RowCol cell) {
        for (const BaseCity* castle : game.Map().AllCastle())
            if (castle->GetRowCol() == cell) return game.Advisor.GetNextCanUpgradeBuilding(*castle).value_or("nothing");
        return std::string();
    };
    for (BaseCity* castle : game.Map().AllCastle()) castle->AddExp(100'000);

    CHECK(advice({0, 0}) == "TownHall");
    CHECK(advice({6, 6}) == "Bank");
    CHECK(advice({11, 11}) == "nothing");

    BaseCity& chosen = *game.Map().GetCityInRowCol({6, 6});
    chosen.OnAddBuilding("Fortress", 0);  // which leaves no place for the bank
    CHECK(advice({6, 6}) == "TownHall");
    chosen.OnRemoveBuilding(0);
    for (int slot = 1; HelperCity::CanAddBuilding(chosen); ++slot) chosen.OnAddBuilding("Wall", slot);
    CHECK(advice({6, 6}) == "Bank");

    game.Own(GAME_RESOURCE::Gold, 0);
    CHECK(advice({0, 0}) == "nothing");
}

TEST_CASE_FIXTURE(Counsel, "A hero is advised the best item that suits it, for its weakest slot") {
    BaseUnit& hero = Place("King", {3, 3});
    Player(0).AddItem("CommanderSword");  // for healers
    CHECK_FALSE(Advisor.CheckCanUseItem(hero));

    hero.SetItem(0, "Sword1");
    PlayUntilTurnOf(0);
    Player(0).AddItem("Sword2");
    Player(0).AddItem("Sword3");
    CHECK(Advisor.GetNextCanUseItemPos(hero) == 1);
    CHECK(Advisor.GetNextCanUseItemForPos(hero, 1) == "Sword3");
    hero.SetItem(1, "Sword5");
    CHECK(Advisor.GetNextCanUseItemPos(hero) == 0);
    hero.SetItem(0, "Sword1");  // and locked by that
    CHECK_FALSE(Advisor.CheckCanUseItem(hero));
}
