#pragma once

#include <array>
#include <cassert>
#include <optional>
#include <variant>
#include <vector>

#include "engine/base/BaseSingleton.h"
#include "spells/SpellIds.h"
#include "upgrades/UpgradeIds.h"

// The numbers of a special upgrade: one, seldom two, and none for a mere switch. Forecasts ask for them all the time,
// so they are kept in place.
class UpgradeValue {
public:
    UpgradeValue() = default;
    UpgradeValue(int first) : m_Numbers{first}, m_Count(1) {}
    UpgradeValue(int first, int second) : m_Numbers{first, second}, m_Count(2) {}

    int operator[](int index) const {
        assert(index < m_Count);
        return m_Numbers[index];
    }
    int size() const { return m_Count; }
    const int* begin() const { return m_Numbers.data(); }
    const int* end() const { return begin() + m_Count; }

    UpgradeValue ScaledToLevel(int level) const;

private:
    std::array<int, 2> m_Numbers{};
    int m_Count = 0;
};

struct UpgradeUnitSpeNode {
    // The spell that reads the upgrade. None is set for the two upgrades that many spells of a race read.
    std::optional<SPELL_ACTIVE> SpellActive;
    std::optional<SPELL_ATTRIBUTE> SpellAttribute;
    std::optional<SPELL_PASSIVE> SpellPassive;

    UpgradeValue Value;
    bool IsLevel = false;  // the numbers grow with the spell level
};

// Special upgrades are lasting changes to one spell of one kind of unit. Only their numbers are here (the rows are in
// upgrades/races): what they do is up to the spell, which first asks BaseUnit::CheckUpgradeSpe.
class ConfigUpgradeUnitSpe : public BaseSingleton<ConfigUpgradeUnitSpe> {
public:
    ConfigUpgradeUnitSpe();

    // False for Test and for numbers from a damaged file.
    static bool HasUpgrade(UPGRADE_UNIT_SPE upgrade);
    const UpgradeUnitSpeNode& GetUpgrade(UPGRADE_UNIT_SPE upgrade) const;

    // At the unit's spell level. Descriptions and effects both ask here, so the row alone decides whether it grows.
    UpgradeValue GetUpgradeValue(UPGRADE_UNIT_SPE upgrade, int level) const;

private:
    using Spell = std::variant<std::monostate, SPELL_ACTIVE, SPELL_ATTRIBUTE, SPELL_PASSIVE>;

    void Switch(UPGRADE_UNIT_SPE upgrade, Spell spell);
    void Fixed(UPGRADE_UNIT_SPE upgrade, Spell spell, UpgradeValue value);
    void Growing(UPGRADE_UNIT_SPE upgrade, Spell spell, UpgradeValue value);
    void Add(UPGRADE_UNIT_SPE upgrade, Spell spell, UpgradeValue value, bool isLevel);

    void InitialDicNature();
    void InitialDicOcean();
    void InitialDicDwarf();
    void InitialDicElement();
    void InitialDicHuman();
    void InitialDicUndead();
    void InitialDicSteam();
    void InitialDicWild();
    void InitialDicDragon();

    std::vector<UpgradeUnitSpeNode> m_Dic;  // by the upgrade's number
};
