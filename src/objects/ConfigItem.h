#pragma once

#include <array>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "core/ConfigAttribute.h"
#include "engine/base/BaseSingleton.h"
#include "engine/records/Record.h"
#include "spells/SpellIds.h"

ENUM_IN("Item", ITEM_KIND, Equipment);
ENUM_IN("Item", EQUIP_POSITION, Weapon, Armor, Spe);

// One item. Maps and saves carry such rows when a map changes or adds items.
struct ItemConfig {
    std::string ItemType;
    ITEM_KIND ItemKind{};
    EQUIP_POSITION Position{};
    int Level = 0;                     // 0 to 4
    std::optional<bool> IsAttackItem;  // computer players give it only to fighters (true) or only to healers (false)
    bool NoDrop = false;               // never drawn at random, never offered
    AttributeMap DicAttribute;
    std::optional<SPELL_PASSIVE> SpellPassive;
    std::optional<SPELL_AURA> SpellAura;
    std::vector<std::string> ListSet;  // all members of its set, itself included; empty if it is in none
    AttributeMap DicAttributeSet;
    std::optional<SPELL_PASSIVE> SpellPassiveSet;
    std::optional<SPELL_AURA> SpellAuraSet;
    std::string DisplayImage;  // the item whose picture it shows
    std::string DisplayName;   // a map's own name for it; empty means the text table's
    std::string DisplayInfo;

    RECORD("Item.ItemConfig", ItemType, ItemKind, Position, Level, IsAttackItem, NoDrop, DicAttribute, SpellPassive,
           SpellAura, ListSet OR_NULL, DicAttributeSet OR_NULL, SpellPassiveSet, SpellAuraSet, DisplayImage,
           DisplayName OR_NULL, DisplayInfo OR_NULL)
};

// The items of "ItemData.json" and their prices. A row of the map in play or in the editor wins over the packaged one.
class ConfigItem : public BaseSingleton<ConfigItem> {
public:
    using Table = OrderedMap<std::string, ItemConfig>;

    static constexpr std::array<int, 5> ITEM_PRICE{5, 10, 20, 50, 400};  // gold, by level
    static constexpr float ITEM_UNIT_FACTOR = 2.0f;     // hammers for a preset item, per gold of its price
    static constexpr float ITEM_ANCIENT_HAMMER = 2.0f;  // and again for an ancient unit
    static constexpr int ITEM_UNIT_MAX_LEVEL = 2;       // only heroes wear better
    static constexpr int RATE_PLAYER_DROP = 25;
    static constexpr std::array<EQUIP_POSITION, 6> ARRAY_POSITION{EQUIP_POSITION::Weapon, EQUIP_POSITION::Weapon,
                                                                  EQUIP_POSITION::Armor,  EQUIP_POSITION::Armor,
                                                                  EQUIP_POSITION::Spe,    EQUIP_POSITION::Spe};

    // Items that the two challenges never hand out.
    static const std::vector<std::string> LIST_ABANDOM_ITEM;

    ConfigItem();

    // Throws std::runtime_error, naming the row, if the text is faulty.
    static Table CreateTable(std::string_view json);
    static ItemConfig CreateCustomItemData(const std::string& itemType);

    const Table& GetDicItem() const { return m_ItemTable; }
    // An unknown item gets the row of "Sword1".
    const ItemConfig& GetItemConfig(const std::string& itemType) const;
    // The packaged row, which must exist.
    const ItemConfig& GetItemConfigBase(const std::string& itemType) const;

    // The items of a level that may be handed out. Where a map's own table has none, the packaged ones stand in, so the
    // list is never empty for the levels 0 to 4.
    std::vector<std::string> GetItemList(int level, std::optional<EQUIP_POSITION> position = {}) const;

    int GetItemPrice(const std::string& itemType) const;
    // What the item adds to the hammer price of a unit that is recruited with it.
    int GetItemHammerAdd(const std::string& itemType, const std::string& unitType) const;

    std::string GetImagePath(const std::string& itemType) const;
    std::string GetImageName(const std::string& itemType) const;

private:
    const ItemConfig& GetPackagedOrSword(const std::string& itemType) const;

    Table m_ItemTable;
};
