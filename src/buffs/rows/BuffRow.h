#pragma once

#include <initializer_list>

#include "buffs/ConfigBuff.h"
#include "upgrades/UpgradeIds.h"

// The words in which the rows of the buff table are written:
//
//     Negative(BUFF_TYPE::Hamstring, /*turns*/ 3, /*stacks*/ 4).From(SPELL_ACTIVE::Hamstring)
//         .Marks({Bleed}).Changes(MovePoint, -4).Deals(Growing(60), Physic);
//
// Amounts count for each stack. A plain number is the same at every level; {50, 10} is 50 and 10 more for each level.
class BuffRow {
public:
    struct Amount : BuffAmount {
        Amount(int base, float perLevel = 0) : BuffAmount{static_cast<float>(base), perLevel} {}
    };

    explicit BuffRow(BuffConfig& row) : m_Row(row) {}

    BuffRow& From(SPELL_ACTIVE spell);
    BuffRow& From(SPELL_PASSIVE spell);
    BuffRow& From(SPELL_MAGIC magic);
    BuffRow& From(GAME_EVENT event);
    BuffRow& FromItem(const char* item);
    BuffRow& FromBuilding(const char* building);

    BuffRow& TicksAtTurnEnd();
    BuffRow& CantClean();

    BuffRow& Marks(std::initializer_list<BUFF_EFFECT> effects);
    BuffRow& Changes(GAME_ATTRIBUTE attribute, Amount amount);
    BuffRow& Changes(std::initializer_list<GAME_ATTRIBUTE> attributes, Amount amount);
    BuffRow& Deals(Amount amount, DAMAGE_TYPE type);
    BuffRow& Heals(Amount amount, DAMAGE_TYPE type);

private:
    BuffConfig& m_Row;
};

// An amount that grows by a twentieth with each level.
BuffRow::Amount Growing(int base);

// A number of a special upgrade, unscaled: a buff grows with its own level.
int Special(UPGRADE_UNIT_SPE upgrade, int index = 0);
