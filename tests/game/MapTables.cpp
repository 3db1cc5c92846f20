// Games on maps whose own tables hold whatever the editor lets an author enter.

#include <doctest/doctest.h>

#include <limits>

#include "core/NormalFunction.h"
#include "engine/base/Log.h"
#include "engine/base/Strings.h"
#include "objects/Invariants.h"
#include "playtest/ScratchFolder.h"
#include "playtest/TestGame.h"
#include "spells/ManagerSpellActive.h"
#include "spells/ManagerSpellAttribute.h"
#include "spells/ManagerSpellAura.h"
#include "spells/ManagerSpellMagic.h"
#include "spells/ManagerSpellPassive.h"

namespace {

constexpr int LARGEST_ENTRY = std::numeric_limits<int>::max();

template <class Registry>
auto DrawSpell(bool (*isOffered)(decltype(Registry::Instance().GetDicSpell()[0]->Info())) = nullptr) {
    for (;;) {
        const auto* spell = NormalFunction::GetRandomFromList(Registry::Instance().GetDicSpell());
        if (!isOffered || isOffered(spell->Info())) return spell->Id();
    }
}

SPELL_PASSIVE DrawPassive() {
    return DrawSpell<ManagerSpellPassive>([](const auto& info) { return !info.IgnoreEditor; });
}

SPELL_AURA DrawAura() {
    using enum SPELL_AURA_OBJECT_TYPE;
    return DrawSpell<ManagerSpellAura>(
        [](const auto& info) { return info.ObjectType == Unit || info.ObjectType == Item; });
}

// One value in six becomes the least or the largest that its field takes.
void Exaggerate(AttributeMap& values, int least) {
    for (auto& [attribute, value] : values) {
        if (NormalFunction::GetRandom(0, 6) > 0 || ConfigAttribute::OF_TYPE_ONLY.Contains(attribute)) continue;
        value =
            NormalFunction::GetRandom(0, 2) ? LARGEST_ENTRY : ConfigAttribute::CheckAttributeValue(attribute, least);
    }
}

void Scramble(UnitDataConstant& unit) {
    Exaggerate(unit.DicAttribute, 0);
    unit.UnitKind = NormalFunction::RandomEnum<UNIT_KIND>();
    unit.AttackType = NormalFunction::RandomEnum<UNIT_ATTACK_TYPE>();
    unit.Race = NormalFunction::GetRandomFromList(ConfigRace::LIST_RACE_UNIT);
    for (int i = 0; i < 3; ++i) {
        unit.SpellActiveList.push_back(
            DrawSpell<ManagerSpellActive>([](const auto& info) { return !info.IsCommonSpell; }));
        unit.SpellPassiveList.push_back(DrawPassive());
        unit.SpellAttributeList.push_back(DrawSpell<ManagerSpellAttribute>());
    }
    unit.SpellAuraList.push_back(DrawAura());
}

// Red and Green are computer players of a custom race; the person only watches.
EditorDataVariable ScrambledMap() {
    EditorDataVariable map = TestGame::Plain({10, 10});
    TestGame::AddCastle(map, {4, 5}, PLAYER_COLOR::Green);
    GameSetting& setting = map.DataSetting;
    setting.MapType = GAME_MAP_TYPE::Custom;
    setting.WinCondition = WIN_CONDITION::None;
    setting.ListPlayerSetting[1] = {1, true, PLAYER_COLOR::Red, "CustomA", 3000, 3000, 3000, LARGEST_ENTRY};
    setting.ListPlayerSetting.insert(setting.ListPlayerSetting.begin() + 2,
                                     {2, true, PLAYER_COLOR::Green, "CustomA", LARGEST_ENTRY, -5, 0, 500});

    setting.UnitTable = ConfigUnit::Instance().GetDicUnitBase();
    setting.UnitTable->Set("Custom0", ConfigUnit::Instance().CreateCustomUnitData("Custom0"));
    setting.RaceTable = ConfigRace::Instance().GetDicRace();
    RaceDataConstant& race = setting.RaceTable->at("CustomA");
    race.ListHero = {"Custom0", "Custom1"};  // the second has been deleted
    Scramble(setting.UnitTable->at("Custom0"));
    while (race.ListUnit.size() < 6) {
        UnitDataConstant& unit = setting.UnitTable->at(NormalFunction::GetRandomFromList(setting.UnitTable->Keys()));
        if (unit.IsHero) continue;
        unit.UnlockLevel = 0;
        Scramble(unit);
        race.ListUnit.push_back(unit.UnitType);
        race.ListMagic.push_back(DrawSpell<ManagerSpellMagic>());
    }

    setting.ItemTable = ConfigItem::Instance().GetDicItem();
    for (auto& [type, item] : *setting.ItemTable) {
        Exaggerate(item.DicAttribute, -LARGEST_ENTRY);
        item.SpellPassive = DrawPassive();
    }
    setting.CityTable = ConfigCity::Instance().GetDicCity();
    Exaggerate(setting.CityTable->at("Castle").DicAttribute, 1);

    for (int col = 1; col < 7; ++col) {
        for (const auto& [row, color] : {std::pair(6, PLAYER_COLOR::Green), std::pair(8, PLAYER_COLOR::Red)}) {
            UnitDataMapCreate& unit = map.DataMap[{row, col}].Unit.emplace();
            unit.UnitType = col == 1 ? "Custom0" : race.ListUnit[col - 1];
            unit.Color = color;
            unit.AIState = UNIT_AI_STATE::Search;
            unit.ArrayItem = NormalFunction::GetRandomNumberFromList(setting.ItemTable->Keys(), UNIT_ITEM_SLOTS);
        }
    }
    return map;
}

}  // namespace

TEST_CASE("Computer players play a custom race with any spells and the most extreme numbers") {
    const ScratchFolder folder;
    for (int seed = 1; seed <= 2; ++seed) {
        CAPTURE(seed);
        LogCapture log;
        Random::Current() = Random(seed);
        const TestGame game(ScrambledMap(), seed);
        for (int round = 0; round < 3; ++round) game.EndTurn();
        CHECK(Join(FindBrokenInvariants(game.Map()), "\n") == "");
        game.SaveAndLoad();
        // A unit with a thousand attacks a turn is made to rest before it has used them all.
        std::erase_if(log.Lines, [](const std::string& line) { return line.ends_with("and rests"); });
        CHECK(Join(log.Lines, "\n") == "");
    }
}

TEST_CASE("The strongest attack that can be entered kills the toughest unit") {
    using enum GAME_ATTRIBUTE;
    EditorDataVariable map = TestGame::Plain();
    ConfigUnit::Table& units = map.DataSetting.UnitTable.emplace(ConfigUnit::Instance().GetDicUnitBase());
    for (const auto attribute : {Attack, RateCrit, RateCritDamage, RateDamageSend, RateIncreaseAttack})
        units.at("Warrior").DicAttribute.Set(attribute, LARGEST_ENTRY);
    units.at("SkeletonWarrior").DicAttribute.Set(Health, LARGEST_ENTRY);

    const TestGame game(map);
    game.Place("SkeletonWarrior", {5, 6}, 1);
    game.Order(game.Place("Warrior", {5, 5}), SPELL_ACTIVE::Attack, RowCol{5, 6});
    CHECK(game.Map().GetPlayerUnitList(1).empty());
}
