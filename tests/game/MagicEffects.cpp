// What the magics and auras do, worked out by hand from their descriptions. In the Arena all have 200 health, an attack
// of 100 and 40 defence.

#include <doctest/doctest.h>

#include "Effects.h"
#include "engine/base/Strings.h"
#include "objects/BaseElement.h"
#include "spells/ManagerSpellMagic.h"

using enum GAME_ATTRIBUTE;

TEST_CASE("A magic does what its description says") {
    using enum SPELL_MAGIC;
    using F = Field&;
    const auto upgraded = [](SPELL_MAGIC magic) { return [=](F f) { f.Player(0).AddMagicUpgrade(magic); }; };
    const struct {
        SPELL_MAGIC Magic;
        RowCol Cell;
        std::string Effect;
        std::function<void(Field&)> Prepare = {};
    } rows[] = {
        {Inspire, HERE, "self health 80, friend health 80"},
        {HolyHeal, HERE, "no target"},
        {HolyHeal, HERE, "self health 999", [](F f) { f.Unit.SetHealth(199); }},
        {GodBless, HERE, "self GodBlessUp 1, friend GodBlessUp 1", upgraded(GodBless)},
        {Blizzard, THERE,
         "health -140, beside health -140, behind health -140, Blizzard 1, beside Blizzard 1, behind Blizzard 1",
         upgraded(Blizzard)},
        {CorpseBomb, BEHIND, "behind health -50, health -50, behind UndeadPlague 5, UndeadPlague 5"},
        {CorpseBomb, BEHIND, "behind health -50, health -50, behind UndeadPlague 8, UndeadPlague 8",
         upgraded(CorpseBomb)},
        {Frighten, HERE, "no target"},
        {CityCurse, THERE, "no target"},
        {GiveAmbush, HERE, "no target"},
        {GiveAmbush, HERE, "self WildAmbush 1", [](F f) { f.Unit.AddSpell(SPELL_PASSIVE::WildAmbush); }},
        {PantherRoar, HERE, "self PantherRoar 1"},
        {PantherRoar, HERE, "no target", Carrying(Buff::NoInvisible)},
        {Flare, BEHIND, "Assassinate -1, NoInvisible 1", Against(Buff::Assassinate)},
        // Of the gods
        {LightHit, THERE, "health -100, LightHit 1"},
        {LightHit, THERE, "health -200, LightHit 1", Against(Buff::Stun)},
        {LightBomb, HERE, "self health 100, beside health -100, health -100"},
        {Disperse, THERE, "no target"},
        {Disperse, THERE, "health -120, BlessMove -1, HitedRun -1",
         [](F f) { Against(Buff::BlessMove)(f), Against(Buff::HitedRun)(f); }},
        {Purify, HERE, "self health 100, self Freeze -1", Carrying(Buff::Freeze)},
        {Devour, THERE, "no target", [](F f) { f.Target.SetHealth(101); }},
        {Devour, THERE, "health -9999", [](F f) { f.Target.SetHealth(100); }},
        {HeartAttack, BEHIND, "behind health -96, health -96"},
    };
    for (const auto& row : rows) {
        CAPTURE(EnumName(row.Magic));
        Field field;
        if (row.Prepare) row.Prepare(field);
        std::vector<std::string> facts;
        if (ManagerSpellMagic::Instance().GetSpell(row.Magic).IsRightTarget(0, row.Cell)) {
            const ActionResult result = ManagerActionResult::Instance().GetSpellMagicResult(
                0, row.Magic, row.Cell, ACTION_RESULT_PREDICT::Accurate);
            facts = FactsOf(result);
        } else {
            facts = {"no target"};
        }
        CHECK(row.Effect == Join(facts, ", "));
    }
}

TEST_CASE("Some magics leave something on the ground around") {
    const struct {
        SPELL_MAGIC Magic;
        ELEMENT_TYPE Element;
        int Cells;
    } rows[] = {{SPELL_MAGIC::BigTomb, ELEMENT_TYPE::Tomb, 14},
                {SPELL_MAGIC::Bombardment, ELEMENT_TYPE::Fire_1, 7},
                {SPELL_MAGIC::BurningShell, ELEMENT_TYPE::Fire_1, 1}};
    for (const auto& row : rows) {
        CAPTURE(EnumName(row.Magic));
        const Field field;
        field.Cast(0, row.Magic, THERE);
        int cells = 0;
        for (const BaseElement* element : field.Map().AllElement())
            cells += element->DataVariable().ElementType == row.Element;
        CHECK(cells == row.Cells);
    }
}

TEST_CASE("An aura works on those that its description names") {
    using enum SPELL_AURA;
    const auto has = [](BUFF_EFFECT effect) {
        return [=](const BaseUnit& unit) { return int{unit.CheckBuffEffect(effect)}; };
    };
    const auto value = [](GAME_ATTRIBUTE attribute) {
        return [=](const BaseUnit& unit) { return unit.GetAttribute(attribute); };
    };
    const auto step = [](const BaseUnit& unit) {
        return static_cast<int>(HelperMap::GetUnitMoveCostForTile(unit, {4, 6}));
    };
    const struct {
        SPELL_AURA Aura;
        std::function<int(const BaseUnit&)> Look;
        int Change;
        std::string Units;
    } rows[] = {
        {AuraHealTotem, has(BUFF_EFFECT::AncientPower), 1, "fighter"},
        {AuraAncientTotem, has(BUFF_EFFECT::WildAmbush), 1, "fighter"},
        {TauntRange, has(BUFF_EFFECT::Taunt), 1, "enemy enemy-hero"},
        {SilenceArmor, has(BUFF_EFFECT::SilenceActive), 1, "enemy enemy-hero"},
        {AuraWindRobot, step, 1, "enemy enemy-hero"},
        {ShieldBig, step, 2, "enemy enemy-hero"},
        {KingRing, value(Regenaration), 9, "bearer fighter shooter hero skeleton"},
        {AuraNoHeal, value(BoolNoHeal), 1, "enemy enemy-hero"},
        {AuraSkeleton, value(Attack), 15, "skeleton"},
        {AuraRangeAttack, value(RateResistIgnore), 10, "shooter"},
        {AuraRadar, value(AttackRangeMax), 1, "shooter"},
        {AuraDwarfWatchTower, value(AttackRangeMax), 1, "shooter"},
        {WarDrum, value(RateDamageSend), 6, "shooter"},
        {Horn, value(RateDamageSend), 6, "bearer fighter hero skeleton"},
        {AuraDwarfBuildingReg, value(RateDamageGet), -10, "fighter"},
        {AuraDwarfGeneral, value(RateDamageSend), -15, "enemy"},
        {GeneralStatue, value(ExpTurn), 10, "bearer fighter shooter skeleton"},
        {HeroStatue, value(Attack), 10, "hero"},
    };
    for (const auto& row : rows) {
        CAPTURE(EnumName(row.Aura));
        const Arena game;
        const std::pair<const char*, BaseUnit*> units[] = {{"bearer", &game.Place("Warrior", HERE)},
                                                           {"fighter", &game.Place("Warrior", {5, 3})},
                                                           {"shooter", &game.Place("Archer", {4, 4})},
                                                           {"hero", &game.Place("King", {4, 5})},
                                                           {"skeleton", &game.Place("SkeletonWarrior", {6, 4})},
                                                           {"enemy", &game.Place("Warrior", THERE, 1)},
                                                           {"enemy-hero", &game.Place("King", {6, 5}, 1)}};
        for (const auto passive :
             {SPELL_PASSIVE::DwarfBuilding, SPELL_PASSIVE::AncientPower, SPELL_PASSIVE::WildAmbush})
            units[1].second->AddSpell(passive);
        std::vector<int> before;
        for (const auto& [name, unit] : units) before.push_back(row.Look(*unit));
        units[0].second->AddSpell(row.Aura);
        GameControlAction::Refresh();

        std::vector<std::string> touched;
        for (std::size_t i = 0; i < std::size(units); ++i) {
            const int change = row.Look(*units[i].second) - before[i];
            if (change != 0) touched.push_back(units[i].first);
            CHECK((change == 0 || change == row.Change));
        }
        CHECK(Join(touched, " ") == row.Units);
    }
}

TEST_CASE("A trip hammer goes on an own smithy in the own territory") {
    EditorDataVariable map = TestGame::Plain();
    for (const auto& [cell, type, color] : {std::tuple{RowCol{0, 1}, "Hammer", PLAYER_COLOR::Blue},
                                            {RowCol{1, 0}, "Gold", PLAYER_COLOR::Blue},
                                            {RowCol{0, 2}, "Hammer", PLAYER_COLOR::Default},
                                            {RowCol{5, 5}, "Hammer", PLAYER_COLOR::Blue}})
        map.DataMap[cell].City = CityDataMapCreate{.CityType = type, .Color = color};
    const Arena game(map);
    CHECK(ManagerSpellMagic::Instance().GetSpell(SPELL_MAGIC::DwarfHammer).GetSpellTargetTileForAI(0) ==
          std::vector{RowCol{0, 1}});
}
