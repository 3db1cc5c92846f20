#pragma once

#include "game/ManagerActionResult.h"
#include "objects/ConfigUnit.h"
#include "playtest/TestGame.h"
#include "spells/ManagerSpellActive.h"

// A TestGame whose Warrior, Archer and Paladin have round numbers, no skills and no critical hits, so that blows can be
// worked out by hand whatever the balance of the day. All have 200 health, recover 10 a turn and have 40 defence; the
// first two have an attack of 100, the Archer up to two cells away, and the Paladin heals 50.
class Arena : public TestGame {
public:
    explicit Arena(EditorDataVariable map = Plain()) : TestGame(WithRoundNumbers(std::move(map))) {}

    static const BaseSpellActive& Spell(SPELL_ACTIVE id) { return ManagerSpellActive::Instance().GetSpell(id); }

    static std::vector<ActionResult> Forecast(const BaseUnit& unit, SPELL_ACTIVE id, Aim cell) {
        return ManagerActionResult::Instance().GetGameSpellActiveResult(Spell(id), unit, cell,
                                                                        ACTION_RESULT_PREDICT::Accurate);
    }

    // What the first result of the forecast does to each object, in order.
    static std::vector<int> HealthChanges(const BaseUnit& unit, SPELL_ACTIVE id, Aim cell) {
        std::vector<int> changes;
        const std::vector<ActionResult> results = Forecast(unit, id, cell);
        for (const ActionResultHealth& entry : results.front().ListHealth) changes.push_back(entry.Health.Change);
        return changes;
    }

private:
    static EditorDataVariable WithRoundNumbers(EditorDataVariable map) {
        using enum GAME_ATTRIBUTE;
        ConfigUnit::Table& table = map.DataSetting.UnitTable.emplace(ConfigUnit::Instance().GetDicUnitBase());
        for (const char* type : {"Warrior", "Archer", "Paladin"}) {
            UnitDataConstant& row = table.at(type);
            const bool isHealer = row.UnitType == "Paladin";
            row.DicAttribute[Health] = 200;
            row.DicAttribute[Regenaration] = 10;
            row.DicAttribute[Attack] = isHealer ? 0 : 100;
            row.DicAttribute[Heal] = isHealer ? 50 : 0;
            row.DicAttribute[DefendMelee] = row.DicAttribute[DefendRange] = 40;
            row.DicAttribute[RateCrit] = row.DicAttribute[RateResistMagic] = 0;
            row.DicAttribute[RateCritDamage] = 50;
            row.DicAttribute[MovePoint] = 5;
            row.DicAttribute[AttackRangeMax] = row.UnitType == "Archer" ? 2 : 1;
            row.SpellPassiveList.clear();
            row.SpellAttributeList.clear();
        }
        return map;
    }
};
