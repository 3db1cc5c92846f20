#pragma once

#include <optional>
#include <string>
#include <vector>

#include "engine/base/BaseSingleton.h"
#include "objects/ConfigItem.h"
#include "objects/PlayerObjectData.h"

class BaseUnit;

// What items do to their wearer, what presets cost, and what the fallen drop.
class ManagerItem : public BaseSingleton<ManagerItem> {
public:
    // Only the unit calls these, while the item is in its slot. OnInitial leaves out the spells, which a loaded unit
    // has already.
    void OnInitial(BaseUnit& unit, const std::string& itemType) const;
    void OnAdd(BaseUnit& unit, const std::string& itemType) const;
    void OnRemove(BaseUnit& unit, const std::string& itemType) const;

    // In hammer: for the items of a preset that are not `worn` yet, to bring a unit up to its type's preset, and to
    // recruit one with it.
    static int GetPresetPrice(const ItemPreset& preset, const std::string& unitType, const UnitItemSlots& worn = {});
    int GetPriceForUpgradeUnitItem(const BaseUnit& unit) const;
    int GetItemAddPriceForUnit(int playerIndex, const std::string& unitType) const;
    // Adds an empty preset for every unit type of the race that has none, and brings all to their size.
    void UpdateUpgradeDictionary(const std::string& race, ItemPresets& presets) const;

    bool CheckUnitDropItem(const BaseUnit& unit) const;
    std::optional<ELEMENT_TYPE> GetUnitDropChest(const std::string& unitType) const;
    // Nothing when neither the map's table nor ours has such an item.
    std::optional<std::string> GetRandomItemForLevel(int level, std::optional<EQUIP_POSITION> position = {}) const;
    // For Chest_1 to Chest_5.
    std::optional<std::string> GetRandomItemForChest(ELEMENT_TYPE chest) const;
    // Counts the item, and shows it to a person.
    void AddItemToPlayer(int playerIndex, const std::string& itemType) const;

    // Whether a unit that is no hero may wear the item.
    bool CheckItemCanBeUseUnit(const ItemConfig& item, int maxLevel) const;
    // What the player's stock has for a unit's slot. `dwarfSpe` raises the level that other units than heroes may wear.
    bool GetIsPlayerHaveItemForPosition(int playerIndex, int slot, bool isHero, bool dwarfSpe) const;
    std::vector<std::string> GetPlayerItemForPosition(int playerIndex, int slot, bool isHero, bool dwarfSpe) const;
};
