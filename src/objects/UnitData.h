#pragma once

#include <array>
#include <optional>
#include <string>
#include <vector>

#include "buffs/UnitGameBuff.h"
#include "core/ConfigGame.h"
#include "engine/records/Record.h"
#include "objects/AttributeTable.h"
#include "objects/ObjectEnums.h"
#include "objects/UnitEnums.h"
#include "spells/SpellRecords.h"
#include "upgrades/UpgradeIds.h"

inline constexpr int UNIT_ITEM_SLOTS = 6;
inline constexpr int HERO_BOARD_SLOTS = 36;

struct UnitGameItem {
    std::string ItemType;
    bool IsLock = false;  // put on since the owner's last turn start

    RECORD("Item.UnitGameItem", ItemType, IsLock)
};

using UnitItemSlots = std::array<std::optional<UnitGameItem>, UNIT_ITEM_SLOTS>;

// A unit as a map, a spell or a recruit order asks for it.
struct UnitDataMapCreate {
    std::string UnitType{};
    PLAYER_COLOR Color{};
    UNIT_AI_STATE AIState{};
    std::optional<int> AlertNumber{};  // units on alert with the same number wake together
    std::vector<UnitGameBuff> ListBuff{};
    bool NeedHero = false;
    std::optional<int> Level{};
    Array<std::string> ArrayItem{};  // by slot, "" for an empty one

    RECORD("MapObject.Unit.UnitDataMapCreate", UnitType, Color, AIState, AlertNumber, ListBuff OR_NULL, NeedHero, Level,
           ArrayItem OR_NULL)
};

// All that a save keeps of a unit.
struct UnitDataVariable {
    static constexpr int FULL = -1;  // Health and Morale of a record that no unit has been built from yet

    std::string UnitType;
    int Id = 0;
    PLAYER_COLOR Color{};
    int Level = 0;
    int Exp = 0;
    int Health = FULL;
    int Morale = FULL;
    std::string Name;
    int UsedAttackTime = 0;
    float UsedMovePoint = 0;
    bool IsTurnOver = false;
    int AdditionalUpgradePoint = 0;
    std::vector<GameSpellActive> SpellActiveList;
    std::vector<GameSpellAttribute> SpellAttributeList;
    std::vector<GameSpellPassive> SpellPassiveList;
    std::vector<GameSpellAura> SpellAuraList;
    std::vector<UnitGameBuff> BuffList;
    Array<UPGRADE_HERO_POINT> UpgradeHeroPoint;  // the hero board; both lists are empty for other units
    Array<bool> UpgradeHeroSelect;
    std::vector<UPGRADE_UNIT_SPE> UpgradeSpeList;
    UnitItemSlots ItemArray;
    int NonAttackTurn = 1;  // the owner's turn starts since the last fight, counted from -1
    UNIT_AI_STATE AIState{};
    std::optional<int> AlertNumber;

    std::vector<UPGRADE_HERO_POINT> GetChosenHeroPoints() const {
        std::vector<UPGRADE_HERO_POINT> chosen;
        for (std::size_t slot = 0; slot < UpgradeHeroSelect.size(); ++slot) {
            if (UpgradeHeroSelect[slot]) chosen.push_back(UpgradeHeroPoint[slot]);
        }
        return chosen;
    }

    RECORD("MapObject.Unit.UnitDataVariable", UnitType, Id, Color, Level, Exp, Health, Morale, Name OR_NULL,
           UsedAttackTime, UsedMovePoint, IsTurnOver, AdditionalUpgradePoint, SpellActiveList, SpellAttributeList,
           SpellPassiveList, SpellAuraList, BuffList, UpgradeHeroPoint OR_NULL, UpgradeHeroSelect OR_NULL,
           UpgradeSpeList, ItemArray, NonAttackTurn, AIState, AlertNumber)
};

struct UnitGameInfo {
    std::string UnitType;  // of the row in force: "Warrior" for a type that no table has
    UNIT_KIND UnitKind{};
    UNIT_ATTACK_TYPE AttackType{};
    DAMAGE_TYPE DamageType{};
    int Team = 0;
    int PlayerIndex = 0;
    bool IsHero = false;
    bool IsAncient = false;
};

// What a unit is built from besides its saved record. It follows from the tables and the owner's upgrades.
struct UnitDataCreate {
    UnitGameInfo Info;
    AttributeTable DicAttribute;
};
