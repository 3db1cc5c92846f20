#pragma once

#include <functional>
#include <optional>
#include <string>

#include "game/GameEnums.h"
#include "map/RowCol.h"

class BaseCity;
class BaseUnit;
class GameControlBase;
struct GameSpellActive;
struct ReturnTableCreateTile;
enum class GOD_TYPE : int;
enum class SPELL_MAGIC : int;

enum class BUILDING_ACTION { Build = 1, Upgrade, Remove };

// The one door for what a player does, be it a person, a computer player or an event. Each action is complete when the
// call returns: paid, applied, vision and auras refreshed, its pictures queued. Whether it is allowed and affordable
// is the caller's question.
class GameControlAction {
public:
    explicit GameControlAction(GameControlBase& game) : m_GameControl(game) {}

    // `then` runs from the queue, in skip mode too, after everything the action has to show.
    void MapObjectUseSpell(BaseUnit& unit, GameSpellActive spell, std::optional<RowCol> cell,
                           std::function<void()> then = {});
    void UseMagic(int playerIndex, SPELL_MAGIC spell, RowCol cell, std::function<void()> then = {});

    BaseUnit& CreateUnit(const ReturnTableCreateTile& place, const std::string& unitType, PLAYER_COLOR color);
    // Without a fight: no tomb, no chest, no kill.
    void RemoveUnit(BaseUnit& unit);
    // A hero exists once, so the owner's other units of its type leave the map.
    void UpgradeUnitToHero(BaseUnit& unit);

    void UpgradeItemToUnitAdd(int playerIndex, const std::string& unitType, int position, std::string item);
    void UpgradeItemToUnitRemove(int playerIndex, const std::string& unitType, int position);
    // The slot must be empty.
    void AddItemToUnit(BaseUnit& unit, int slot, std::string item);
    void RemoveItemFromUnit(BaseUnit& unit, int slot);
    void SellItem(int playerIndex, std::string item);
    // Equips the unit with the item preset of its type.
    void UpgradeUnitItem(BaseUnit& unit);

    void UpgradeUnitHero(BaseUnit& unit, int select);
    void ResetUpgradeUnitHero(BaseUnit& unit);

    void UpgradeCityBuilding(BaseCity& city, std::string buildingType, int slot, BUILDING_ACTION action);
    void UpgradeUnitHammer(int playerIndex, const std::string& unitType, int tier, int choice);
    void UpgradeKnowledge(int playerIndex, int row, int column, const std::string& knowledge);
    void UpgradeGod(int playerIndex, GOD_TYPE god, int slot);
    void ResetUpgradeGod(int playerIndex);
    // The shop has taken the gold already.
    void PurchaseShopItem(int slot);

    // Brings vision, auras and the screen up to date after objects have come, gone or changed.
    static void Refresh();

private:
    GameControlBase& m_GameControl;
};
