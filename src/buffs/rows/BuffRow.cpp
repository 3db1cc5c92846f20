/*
 * Writes the fields of one table row, call by call. Each BuffRow method returns the same object,
 * so calls can be chained, and the row it refers to lives in ConfigBuff's list. Growing and
 * Special supply amounts, the latter from the upgrade table.
 */
#include "buffs/rows/BuffRow.h"

#include <cassert>

#include "game/ActionResult.h"
#include "game/ConfigDamage.h"
#include "upgrades/ConfigUpgradeUnitSpe.h"

BuffRow& BuffRow::From(SPELL_ACTIVE spell) {
    m_Row.SpellActive = spell;
    return *this;
}

BuffRow& BuffRow::From(SPELL_PASSIVE spell) {
    m_Row.SpellPassive = spell;
    return *this;
}

BuffRow& BuffRow::From(SPELL_MAGIC magic) {
    m_Row.SpellMagic = magic;
    return *this;
}

BuffRow& BuffRow::From(GAME_EVENT event) {
    m_Row.GameEvent = event;
    return *this;
}

BuffRow& BuffRow::FromItem(const char* item) {
    m_Row.ItemType = item;
    return *this;
}

BuffRow& BuffRow::FromBuilding(const char* building) {
    m_Row.BuildingType = building;
    return *this;
}

BuffRow& BuffRow::TicksAtTurnEnd() {
    m_Row.BuffTurnCheck = GAME_TURN_CHECK::End;
    return *this;
}

BuffRow& BuffRow::CantClean() {
    m_Row.CantClean = true;
    return *this;
}

BuffRow& BuffRow::Marks(std::initializer_list<BUFF_EFFECT> effects) {
    // Replaces the list, unlike Changes, which appends: all effects of a row belong in one call.
    m_Row.ListBuffEffect = effects;
    return *this;
}

BuffRow& BuffRow::Changes(GAME_ATTRIBUTE attribute, Amount amount) {
    m_Row.DicChangeAttribute.emplace_back(attribute, amount);
    return *this;
}

BuffRow& BuffRow::Changes(std::initializer_list<GAME_ATTRIBUTE> attributes, Amount amount) {
    for (const GAME_ATTRIBUTE attribute : attributes) Changes(attribute, amount);
    return *this;
}

BuffRow& BuffRow::Deals(Amount amount, DAMAGE_TYPE type) {
    m_Row.DamageConstant = amount;
    m_Row.HealthType = ATTEMPT_HEALTH_TYPE::Damage;
    m_Row.DamageType = type;
    return *this;
}

BuffRow& BuffRow::Heals(Amount amount, DAMAGE_TYPE type) {
    // Deals sets the type to Damage, so Heal has to be written after it; the healing is kept in
    // DamageConstant too.
    Deals(amount, type);
    m_Row.HealthType = ATTEMPT_HEALTH_TYPE::Heal;
    return *this;
}

// Growing(60) is 60 and 3 more for each level.
BuffRow::Amount Growing(int base) { return {base, static_cast<float>(base) * ConfigDamage::SPELL_LEVEL_INCREASE}; }

Special::Special(UPGRADE_UNIT_SPE upgrade, int index) {
    const UpgradeUnitSpeNode& row = ConfigUpgradeUnitSpe::Instance().GetUpgrade(upgrade);
    m_Sum = row.Value[index];
    // A growing upgrade makes the whole sum grow: 50 + a Special of 20 becomes Growing(70), not 50
    // and a growing 20.
    m_Grows = row.IsLevel;
}

Special::operator int() const {
    assert(!m_Grows);
    return m_Sum;
}
