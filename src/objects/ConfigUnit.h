#pragma once

#include <array>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "core/ConfigAttribute.h"
#include "core/ConfigGame.h"
#include "engine/records/Record.h"
#include "objects/TileTables.h"
#include "objects/UnitEnums.h"
#include "spells/SpellEffects.h"
#include "spells/SpellIds.h"

// One unit type. Maps and saves carry such rows when a map changes or adds types.
struct UnitDataConstant {
    std::string UnitType;
    UNIT_KIND UnitKind{};
    UNIT_ATTACK_TYPE AttackType{};
    DAMAGE_TYPE DamageType{};
    std::string Race;
    bool IsEncyclopedia = false;
    bool IsHero = false;
    bool IsAncient = false;
    bool CanCapture = false;
    std::string DisplayMode;  // the type whose figure it shows
    int UnlockLevel = 0;      // the palace level that recruiting needs, 0 to 3
    float Scale = 1;
    std::optional<UNIT_ANIMATION_HURT> AnimationHurt;
    std::optional<SpellAudio> AudioAttack;
    ITEM_DROP_TYPE ItemDropType{};
    std::string ItemDrop;
    UPGRADE_HERO_UNIT_TYPE UpgradeHeroType{};
    std::string DisplayName;  // a map's own name for it; empty means the text table's
    bool NeedDisplayName = false;
    std::string DisplayInfo;
    int AbilityDamage = 0;
    int AbilityHeal = 0;
    int AbilityDefend = 0;
    int AbilitySupport = 0;
    AttributeMap DicAttribute;
    std::vector<SPELL_ACTIVE> SpellActiveList;
    std::vector<SPELL_ATTRIBUTE> SpellAttributeList;
    std::vector<SPELL_PASSIVE> SpellPassiveList;
    std::vector<SPELL_AURA> SpellAuraList;

    int GetAttribute(GAME_ATTRIBUTE attribute) const { return DicAttribute.GetOr(attribute); }

    RECORD("MapObject.Unit.UnitDataConstant", UnitType, UnitKind, AttackType, DamageType, Race, IsEncyclopedia, IsHero,
           IsAncient, CanCapture, DisplayMode, UnlockLevel, Scale, AnimationHurt, AudioAttack, ItemDropType,
           ItemDrop OR_NULL, UpgradeHeroType, DisplayName OR_NULL, NeedDisplayName, DisplayInfo OR_NULL, AbilityDamage,
           AbilityHeal, AbilityDefend, AbilitySupport, DicAttribute, SpellActiveList, SpellAttributeList,
           SpellPassiveList, SpellAuraList)
};

// Each row makes one of red, green, blue and alpha out of the four of a pixel.
using ColorMatrix = std::array<std::array<float, 4>, 4>;

// The unit types of "UnitData.json", and what terrain means to each kind of unit. A row of the map in play or in the
// editor wins over the packaged one. Nothing here changes while a game runs, so any thread may ask.
class ConfigUnit : public BaseSingleton<ConfigUnit> {
public:
    using Table = OrderedMap<std::string, UnitDataConstant>;

    // What a promotion to hero adds to attack and both defences, by UnlockLevel.
    static constexpr std::array<int, 4> ARRAY_PROMOTEHERO_ATTRIBUTE_CHANGE{30, 20, 10, 0};

    static const std::vector<std::string> LIST_IGNORE_HERO;             // not in the editor's palette
    static const std::vector<std::string> LIST_HUMAN_CREATE_HIDE_UNIT;  // not offered to a person for recruiting
    static const EnumTable<UNIT_ANIMATION_HURT, SpellAnimationSkeleton, 13> DIC_HURT_ANIMATION;
    static const EnumTable<MAIN_IMAGE_COLOR, ColorMatrix, 7> DIC_MAIN_IMAGE_COLOR;

    ConfigUnit();

    // Throws std::runtime_error, naming the row, if the text is faulty.
    static Table CreateTable(std::string_view json);

    static const TileMoveCosts& GetTileMoveCostTable(UNIT_KIND kind);
    static const TileAttributes& GetTileAttributeTable(UNIT_KIND kind);
    // The attributes that a unit's sheet lists.
    static const std::vector<GAME_ATTRIBUTE>& GetAllUnitAttribute();
    static bool IsCustomUnit(std::string_view unitType) { return unitType.starts_with("Custom"); }

    // An unknown type gets the row of "Warrior".
    const UnitDataConstant& GetUnitConstantData(const std::string& unitType) const;
    // The packaged row, which must exist.
    const UnitDataConstant& GetUnitConstantDataBase(const std::string& unitType) const;
    // The map's table if it has one, else the packaged one.
    const Table& GetDicUnit() const;
    const Table& GetDicUnitBase() const { return m_UnitTable; }

    UnitDataConstant CreateCustomUnitData(const std::string& unitType) const;

    // The types that have a figure of their own: the looks that a custom unit can take.
    std::vector<std::string> GetAllUniqueImage() const;
    // The packaged row whose figure the type shows; "Warrior" if a map names a look that does not exist.
    const UnitDataConstant& GetLook(const std::string& unitType) const;
    std::string GetImageName(const std::string& unitType) const;
    std::string GetImagePath(const std::string& unitType, PLAYER_COLOR color) const;
    std::string GetImagePathNormal(const std::string& unitType) const;

private:
    Table m_UnitTable;
};
