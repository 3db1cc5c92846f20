#pragma once

#include <string>
#include <vector>

#include "engine/base/BaseSingleton.h"
#include "engine/base/OrderedMap.h"
#include "objects/UnitData.h"

// What a player's upgrades add to one unit type. No list holds an entry twice.
struct UnitDataGame {
    AttributeMap DicAttribute;
    std::vector<SPELL_ACTIVE> SpellActiveList;
    std::vector<SPELL_ATTRIBUTE> SpellAttributeList;
    std::vector<SPELL_PASSIVE> SpellPassiveList;
    std::vector<SPELL_AURA> SpellAuraList;
    std::vector<UPGRADE_UNIT_SPE> UpgradeUnitSpeList;
};

// Keeps what each player has added to each unit type, and makes the two records that a unit is built from. Nothing of
// it is saved: a game that starts or is loaded calls Init and replays its upgrades and events.
class ManagerUnitData : public BaseSingleton<ManagerUnitData> {
public:
    // Stands for every unit type in the Add functions. Auras added under it reach nobody.
    static inline const std::string ALL_UNIT = "AllUnit";

    void Init();

    // What a unit of the type gains by being made a hero; nothing if it was born one.
    static AttributeMap GetPromotionBonus(const std::string& unitType);

    // A unit is a hero when some player has a hero record with its id.
    UnitDataCreate GetCreateData(const UnitDataVariable& unit) const;
    UnitDataVariable GetVariableData(int id, const UnitDataMapCreate& place) const;
    // The record of `unit` once it serves `color`.
    UnitDataVariable GetVariableDataForNewOwner(const UnitDataVariable& unit, PLAYER_COLOR color) const;

    // The table's value with the player's additions. Price and Population exist only here, not on units.
    int GetAttribute(GAME_ATTRIBUTE attribute, const std::string& unitType, int playerIndex) const;
    int GetAttribute(GAME_ATTRIBUTE attribute, const std::string& unitType, PLAYER_COLOR color) const;
    int GetAddAttribute(GAME_ATTRIBUTE attribute, const std::string& unitType, int playerIndex) const;
    // These two look at exactly `unitType`, not at ALL_UNIT. nullptr while nothing has been added.
    const UnitDataGame* FindUnitData(int playerIndex, const std::string& unitType) const;
    bool CheckSpell(int playerIndex, const std::string& unitType, SPELL_PASSIVE spell) const;

    // Only units made from now on are affected.
    void AddAttribute(int playerIndex, const std::string& unitType, GAME_ATTRIBUTE attribute, int value);
    void AddSpellActive(int playerIndex, const std::string& unitType, SPELL_ACTIVE spell);
    void AddSpellAttribute(int playerIndex, const std::string& unitType, SPELL_ATTRIBUTE spell);
    void AddSpellPassive(int playerIndex, const std::string& unitType, SPELL_PASSIVE spell);
    void AddSpellAura(int playerIndex, const std::string& unitType, SPELL_AURA spell);
    void AddUpgradeUnitSpe(int playerIndex, const std::string& unitType, UPGRADE_UNIT_SPE speciality);

private:
    UnitDataVariable GetRecruitData(int id, const UnitDataMapCreate& place) const;

    std::vector<OrderedMap<std::string, UnitDataGame>> m_AllUnitData;  // by player index
};
