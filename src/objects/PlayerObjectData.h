#pragma once

#include <array>
#include <optional>
#include <string>
#include <vector>

#include "engine/base/OrderedMap.h"
#include "objects/UnitData.h"
#include "upgrades/UpgradeData.h"

// Far above what a game reaches, and far enough below the end of an int.
inline constexpr int RESOURCE_MAX = 1'000'000'000;

// The weapon, armour and special item that new units of a type wear; "" for none. Entry i goes to unit slot 2 i.
inline constexpr int ITEM_PRESET_SIZE = 3;
using ItemPreset = Array<std::string>;
using ItemPresets = OrderedMap<std::string, ItemPreset>;

// A player's record of one hero. It is brought up to date when the hero falls, so that the hero can return.
struct GameHeroData {
    int Id = 0;
    std::string UnitType;
    int Level = 0;
    int Exp = 0;
    bool IsDead = false;
    int CoolDown = 0;  // the owner's turn starts until a fallen hero may return
    std::array<std::string, UNIT_ITEM_SLOTS> ItemArray;
    int AdditionalUpgradePoint = 0;
    Array<UPGRADE_HERO_POINT> UpgradeHeroPoint;
    Array<bool> UpgradeHeroSelect;

    RECORD("MapObject.PlayerObject.GameHeroData", Id, UnitType, Level, Exp, IsDead, CoolDown, ItemArray,
           AdditionalUpgradePoint, UpgradeHeroPoint, UpgradeHeroSelect)
};

// All that a save keeps of a player.
struct PlayerObjectDataVariable {
    int PlayerIndex = 0;
    PLAYER_COLOR Color{};
    int Team = 0;
    std::string Race;
    bool Status = true;  // still in the game
    bool IsAI = false;
    int Gold = 0;
    int Knowledge = 0;
    int Hammer = 0;
    int Mana = 0;
    std::optional<UpgradeGodDataVariable> UpgradeGod;                             // the nature player has none
    OrderedMap<GAME_RESOURCE, std::optional<GAME_RESOURCE>> DicResourceTransfer;  // what each income is turned into
    HammerChoices UpgradeHammer;
    ItemPresets UpgradeUnitItem;
    KnowledgeGrid UpgradeKnowledge;
    std::vector<GameHeroData> ListHero;
    std::vector<std::string> ListItem;
    std::vector<GameSpellMagic> ListSpellMagic;  // cooldowns; in a challenge also which magics the player has
    std::vector<GameSpellPassiveGlobal> ListSpellPassiveGlobal;
    std::vector<SPELL_MAGIC> ListUpgradeSpellMagic;
    std::vector<UnitGameBuff> ListBuff;

    // The nature player has no income, no items and no upgrades.
    bool IsNature() const { return Race == "Nature"; }
    // Nobody else lacks a list only because nothing is in it yet.
    bool LacksEmpty() const { return IsNature(); }

    RECORD("MapObject.PlayerObject.PlayerObjectDataVariable", PlayerIndex, Color, Team, Race, Status, IsAI, Gold,
           Knowledge, Hammer, Mana, UpgradeGod, DicResourceTransfer OR_NULL, UpgradeHammer OR_NULL,
           UpgradeUnitItem OR_NULL, UpgradeKnowledge OR_NULL, ListHero OR_NULL, ListItem OR_NULL, ListSpellMagic,
           ListSpellPassiveGlobal OR_NULL, ListUpgradeSpellMagic OR_NULL, ListBuff)
};

struct PlayerObjectDataCreate {
    AttributeTable DicAttribute;
};
