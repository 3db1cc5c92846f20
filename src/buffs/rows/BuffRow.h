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

// A number of a special upgrade, or a sum with one. As an amount it grows if the upgrade's row says so, because that is
// what the upgrade's description tells.
class Special {
public:
    explicit Special(UPGRADE_UNIT_SPE upgrade, int index = 0);

    operator BuffRow::Amount() const { return m_Grows ? Growing(m_Sum) : BuffRow::Amount(m_Sum); }
    operator int() const;  // for turns and stacks, which do not grow

    friend Special operator+(int more, Special special) {
        special.m_Sum += more;
        return special;
    }
    Special operator-() const {
        Special negative = *this;
        negative.m_Sum = -m_Sum;
        return negative;
    }

private:
    int m_Sum;
    bool m_Grows;
};
