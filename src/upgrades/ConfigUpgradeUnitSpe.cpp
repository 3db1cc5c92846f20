/*
 * Builds a table with one row for each special upgrade and answers lookups from it. Rows are
 * written through Switch, Fixed and Growing, which all end in Add and differ in the numbers and
 * the growth flag they pass on. GetUpgradeValue reads a row back and scales its numbers to the
 * spell level if that flag is set.
 */
#include "upgrades/ConfigUpgradeUnitSpe.h"

#include "engine/base/Numbers.h"
#include "game/ConfigDamage.h"

UpgradeValue UpgradeValue::ScaledToLevel(int level) const {
    // Level 0 gives a factor of 1 and so the plain numbers. If the increase were 0.1, a 15 at
    // level 3 would become 15 * 1.3 = 19.5, cut to 19.
    const float factor = static_cast<float>(level) * ConfigDamage::SPELL_LEVEL_INCREASE + 1;
    // Works on a copy, so the row in the table keeps its base numbers for the next caller.
    UpgradeValue scaled = *this;
    for (int& number : scaled.m_Numbers) number = TruncateToInt(factor * static_cast<float>(number));
    return scaled;
}

// Add indexes the table without growing it, so it needs its full size before the first row is
// written.
ConfigUpgradeUnitSpe::ConfigUpgradeUnitSpe() : m_Dic(EnumValues<UPGRADE_UNIT_SPE>().size()) {
    InitialDicNature();
    InitialDicOcean();
    InitialDicDwarf();
    InitialDicElement();
    InitialDicHuman();
    InitialDicUndead();
    InitialDicSteam();
    InitialDicWild();
    InitialDicDragon();
}

bool ConfigUpgradeUnitSpe::HasUpgrade(UPGRADE_UNIT_SPE upgrade) {
    return upgrade != UPGRADE_UNIT_SPE::Test && IsNamed(upgrade);
}

const UpgradeUnitSpeNode& ConfigUpgradeUnitSpe::GetUpgrade(UPGRADE_UNIT_SPE upgrade) const {
    assert(HasUpgrade(upgrade));
    return m_Dic[static_cast<std::size_t>(upgrade)];
}

UpgradeValue ConfigUpgradeUnitSpe::GetUpgradeValue(UPGRADE_UNIT_SPE upgrade, int level) const {
    const UpgradeUnitSpeNode& row = GetUpgrade(upgrade);
    return row.IsLevel ? row.Value.ScaledToLevel(level) : row.Value;
}

void ConfigUpgradeUnitSpe::Switch(UPGRADE_UNIT_SPE upgrade, Spell spell) { Add(upgrade, spell, {}, false); }

void ConfigUpgradeUnitSpe::Fixed(UPGRADE_UNIT_SPE upgrade, Spell spell, UpgradeValue value) {
    Add(upgrade, spell, value, false);
}

void ConfigUpgradeUnitSpe::Growing(UPGRADE_UNIT_SPE upgrade, Spell spell, UpgradeValue value) {
    Add(upgrade, spell, value, true);
}

void ConfigUpgradeUnitSpe::Add(UPGRADE_UNIT_SPE upgrade, Spell spell, UpgradeValue value, bool isLevel) {
    UpgradeUnitSpeNode& row = m_Dic[static_cast<std::size_t>(upgrade)];
    // The variant holds one kind of spell at most, so one call sets at most one of the three
    // fields. An empty variant sets none.
    if (const auto* active = std::get_if<SPELL_ACTIVE>(&spell)) row.SpellActive = *active;
    if (const auto* attribute = std::get_if<SPELL_ATTRIBUTE>(&spell)) row.SpellAttribute = *attribute;
    if (const auto* passive = std::get_if<SPELL_PASSIVE>(&spell)) row.SpellPassive = *passive;
    row.Value = value;
    row.IsLevel = isLevel;
}
