#include "objects/ObjectValidator.h"

#include <doctest/doctest.h>

#include <cmath>

#include "ExpectedLog.h"
#include "playtest/TestGame.h"

TEST_CASE("What a file has of unknown spells, buffs, items and buildings is dropped, and the rest is kept") {
    TestGame game;
    BaseUnit& hero = game.Place("King", {5, 5});
    hero.SetItem(0, "Sword1");
    game.GiveBuff(hero, BUFF_TYPE::Stun);
    const ObjectValidator validator(CurrentSetting());
    const ExpectedLog log{"dropped", "left out"};

    UnitDataVariable unit = hero.DataVariable();
    unit.SpellActiveList.push_back({SPELL_ACTIVE{-5}});
    unit.SpellAuraList.push_back({SPELL_AURA{77}});
    unit.UpgradeSpeList.push_back(UPGRADE_UNIT_SPE{9999});
    unit.BuffList.push_back({BUFF_TYPE{3}, 0, 0, 1, 1});
    unit.BuffList.push_back({BUFF_TYPE::Flower, 17, 0, 1, 1});
    unit.ItemArray[3] = {"Spoon"};
    unit.UsedMovePoint = NAN;
    unit.Level = -4;
    CHECK_FALSE(validator.Check(unit));
    CHECK(unit == hero.DataVariable());

    CityDataVariable city = game.Castle(0).DataVariable();
    city.ArrayBuilding[0]->Level = -1;
    city.ArrayBuilding[4] = {"Lighthouse"};
    CHECK_FALSE(validator.Check(city));
    CHECK(city == game.Castle(0).DataVariable());

    std::vector<PlayerObjectDataVariable> players = game.Control().Player.DataPlayer();
    players[0].ListItem.push_back("Spoon");
    players[0].UpgradeGod.reset();
    players[0].UpgradeKnowledge.pop_back();
    players[1].DicResourceTransfer = {{GAME_RESOURCE::Gold, GAME_RESOURCE::UnitPoint}};
    players[1].UpgradeUnitItem.begin()->second.clear();
    CHECK_FALSE(validator.Check(players));
    CHECK(players == game.Control().Player.DataPlayer());
}

TEST_CASE("A record from which nothing can be built is refused") {
    TestGame game;
    const ObjectValidator validator(CurrentSetting());

    UnitDataVariable hero = game.Place("King", {5, 5}).DataVariable();
    hero.UpgradeHeroPoint.pop_back();
    CHECK(validator.Check(hero));

    CityDataMapCreate city{.CityType = "Lighthouse"};
    CHECK(validator.Check(city));

    ElementDataVariable element;
    element.ElementType = ELEMENT_TYPE::Swirl;
    CHECK(validator.Check(element));

    std::vector<PlayerObjectDataVariable> players = game.Control().Player.DataPlayer();
    std::swap(players[0], players[1]);
    CHECK(validator.Check(players));
}
