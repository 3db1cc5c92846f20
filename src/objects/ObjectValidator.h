#pragma once

#include <optional>
#include <string>
#include <vector>

#include "objects/CityData.h"
#include "objects/ElementData.h"
#include "objects/PlayerObjectData.h"
#include "objects/UnitData.h"

struct GameSetting;

// The gate between files and the map objects, which trust their records. Unknown spells, buffs, items and buildings are
// dropped with a log line and numbers are brought into range. A record that the game itself wrote passes unchanged.
class ObjectValidator {
public:
    // Why nothing can be built from a record, for the log.
    using Refusal = std::optional<std::string>;

    // The setting of the same file, for its players, its highest level and its own tables.
    explicit ObjectValidator(const GameSetting& setting) : m_Setting(setting) {}

    [[nodiscard]] Refusal Check(UnitDataMapCreate& unit) const;
    [[nodiscard]] Refusal Check(UnitDataVariable& unit) const;
    [[nodiscard]] Refusal Check(CityDataMapCreate& city) const;
    [[nodiscard]] Refusal Check(CityDataVariable& city) const;
    [[nodiscard]] Refusal Check(ElementDataVariable& element) const;
    // The player list of a save.
    [[nodiscard]] Refusal Check(std::vector<PlayerObjectDataVariable>& players) const;

private:
    Refusal CheckPlayer(PlayerObjectDataVariable& player) const;
    Refusal CheckCity(const std::string& cityType, PLAYER_COLOR color, std::string& race,
                      CityBuildingSlots& buildings) const;
    void RepairBuffs(std::vector<UnitGameBuff>& buffs) const;
    void RepairItem(std::string& itemType) const;
    bool IsRace(const std::string& race) const;

    const GameSetting& m_Setting;
};
