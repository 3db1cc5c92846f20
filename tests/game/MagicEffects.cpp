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
        {Inspire, HERE, "self health 130, friend health 130", upgraded(Inspire)},
        {HolyHeal, HERE, "no target"},
        {HolyHeal, HERE, "self health 999", [](F f) { f.Unit.SetHealth(199); }},
        {GodBless, HERE, "self GodBlessUp 1, friend GodBlessUp 1", upgraded(GodBless)},
        {Blizzard, THERE,
         "health -140, beside health -140, behind health -140, Blizzard 1, beside Blizzard 1, behind Blizzard 1",
         upgraded(Blizzard)},
        {CorpseBomb, BEHIND, "behind health -50, health -50, behind UndeadPlague 5, UndeadPlague 5"},
        {CorpseBomb, BEHIND, "behind health -50, health -50, behind UndeadPlague 8, UndeadPlague 8",
         upgraded(CorpseBomb)},
        {Frighten, THERE, "health -20, Frighten 1"},
        {Frighten, HERE, "no target"},
        {CityCurse, THERE, "no target"},
        {ClawHit, BEHIND, "behind health -60, health -60, behind WildBleed 4, WildBleed 4", upgraded(ClawHit)},
        {GiveAmbush, HERE, "no target"},
        {GiveAmbush, HERE, "self WildAmbush 1", [](F f) { f.Unit.AddSpell(SPELL_PASSIVE::WildAmbush); }},
        {PantherRoar, HERE, "self PantherRoar 1"},
        {PantherRoar, HERE, "no target", Carrying(Buff::NoInvisible)},
        {Flare, BEHIND, "Assassinate -1, NoInvisible 1", Against(Buff::Assassinate)},
        {NuclearBomb, BEHIND, "behind health -300, beside health -300, health -300", upgraded(NuclearBomb)},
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
    const struct {
        SPELL_AURA Aura;
        GAME_ATTRIBUTE Attribute;
        int Change;
        std::string Units;  // Among these:
    } rows[] = {
        {KingRing, Regenaration, 9, "bearer fighter shooter hero skeleton"},
        {AuraNoHeal, BoolNoHeal, 1, "enemy enemy-hero"},
        {AuraSkeleton, Attack, 15, "skeleton"},
        {AuraRangeAttack, RateResistIgnore, 10, "shooter"},
        {AuraRadar, AttackRangeMax, 1, "shooter"},
        {AuraDwarfWatchTower, AttackRangeMax, 1, "shooter"},
        {WarDrum, RateDamageSend, 6, "shooter"},
        {Horn, RateDamageSend, 6, "bearer fighter hero skeleton"},
        {AuraDwarfBuildingReg, RateDamageGet, -10, "fighter"},
        {AuraDwarfGeneral, RateDamageSend, -15, "enemy"},
        {GeneralStatue, ExpTurn, 10, "bearer fighter shooter skeleton"},
        {HeroStatue, Attack, 10, "hero"},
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
        units[1].second->AddSpell(SPELL_PASSIVE::DwarfBuilding);
        std::vector<int> before;
        for (const auto& [name, unit] : units) before.push_back(unit->GetAttribute(row.Attribute));
        units[0].second->AddSpell(row.Aura);
        GameControlAction::Refresh();

        std::vector<std::string> touched;
        for (std::size_t i = 0; i < std::size(units); ++i) {
            const int change = units[i].second->GetAttribute(row.Attribute) - before[i];
            if (change != 0) touched.push_back(units[i].first);
            CHECK((change == 0 || change == row.Change));
        }
        CHECK(Join(touched, " ") == row.Units);
    }
}
