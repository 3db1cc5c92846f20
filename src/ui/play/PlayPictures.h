#pragma once

#include <string>

class BaseCity;
struct HammerSelect;
struct ItemConfig;
struct Sprite;
struct UpgradeUnitHeroPoint;
enum class BATTLE_STATE : int;
enum class GAME_RESOURCE : int;
enum class PLAYER_COLOR : int;
enum class SPELL_ACTIVE : int;
enum class SPELL_ATTRIBUTE : int;
enum class SPELL_AURA : int;
enum class SPELL_MAGIC : int;
enum class SPELL_PASSIVE : int;

// The pictures that several panels and popups find by the same rule.

const Sprite* GetSpellIcon(SPELL_ACTIVE spell);
const Sprite* GetSpellIcon(SPELL_ATTRIBUTE spell);
const Sprite* GetSpellIcon(SPELL_PASSIVE spell);
const Sprite* GetSpellIcon(SPELL_AURA spell);
const Sprite* GetMagicCard(SPELL_MAGIC magic);
const Sprite* GetUnitFace(const std::string& unitType);
const Sprite* GetUnitCard(const std::string& unitType);
// As it stands on the map, in its owner's colour.
const Sprite* GetCityPicture(const BaseCity& city);
// A small hexagon.
const Sprite* GetColorMark(PLAYER_COLOR color);
const Sprite* GetResourceIcon(GAME_RESOURCE resource);
// The badge beside a health bar; null without one.
const Sprite* GetBattleStateIcon(BATTLE_STATE state);
const Sprite* GetGodMagicIcon(SPELL_MAGIC magic);
const Sprite* GetItemPicture(const std::string& item);
// Of this very row, which need not be in any table.
const Sprite* GetItemPicture(const ItemConfig& row);

// These pictures are bare, and lie on a plate in the colour of their kind.
const Sprite* GetBuildingPicture(const std::string& buildingType);
const Sprite* GetBuildingPlate(const std::string& buildingType);
const Sprite* GetKnowledgePicture(const std::string& knowledge);
const Sprite* GetKnowledgePlate(const std::string& knowledge);

// The icon of a hammer choice or of a hero's point, and the shape of the frames that fit around it.
struct UpgradePicture {
    const Sprite* Icon = nullptr;
    const char* Shape = "fang";
    // Tells the choices that improve the same spell apart. All others have none.
    const Sprite* Badge = nullptr;

    // "1" is the large socket and "2" the small one; "_xz1" says that it can be taken, "_xz2" that it is selected.
    const Sprite* GetFrame(const char* ending) const;
};

UpgradePicture GetUpgradePicture(const std::string& unitType, HammerSelect select);
UpgradePicture GetUpgradePicture(const UpgradeUnitHeroPoint& point);
