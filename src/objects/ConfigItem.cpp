#include "objects/ConfigItem.h"

#include "core/TableRows.h"
#include "game/GameSetting.h"
#include "objects/ConfigUnit.h"

namespace {

constexpr const char* FALLBACK_ITEM = "Sword1";

struct ItemDataJson {
    std::string ItemType;
    std::optional<EQUIP_POSITION> Position;
    int Level, IsAttackItem, NoDrop;
    int Attack, Heal, RateHealSend, RateDamageSend, RateCrit, RateCritDamage, RateIncreaseAttack, RateIncreaseSkill,
        RateResistIgnore, MovePoint, Vision, Health, Regenaration, DefendMelee, DefendRange, RateDamageGet,
        RateResistMagic, RateResistAttack, RateResistSkill, RateResistMelee, RateResistRange, RateHealGet,
        AttackRangeMax, AttackTime, RateDamageCity, SpellLevel, CoolDownReduce, Morale, MoraleReg, ExpAttack,
        BoolIgnoreMorale, BoolNoHeal, BoolNoHpReg, BoolIgnoreZoc, BoolAttackMove, BoolFlyVision;
    std::optional<SPELL_PASSIVE> SpellPassive, SetSpellPassive;
    std::optional<SPELL_AURA> SpellAura, SetSpellAura;
    std::string ListSet1, ListSet2, ListSet3, ListSet4;
    int SetRateCritDamage, SetRateDamageSend, SetRateDamageGet, SetSpellLevel, SetAttackTime;

    RECORD("ItemDataJson", ItemType, Position, Level, IsAttackItem, NoDrop, Attack, Heal, RateHealSend, RateDamageSend,
           RateCrit, RateCritDamage, RateIncreaseAttack, RateIncreaseSkill, RateResistIgnore, MovePoint, Vision, Health,
           Regenaration, DefendMelee, DefendRange, RateDamageGet, RateResistMagic, RateResistAttack, RateResistSkill,
           RateResistMelee, RateResistRange, RateHealGet, AttackRangeMax, AttackTime, RateDamageCity, SpellLevel,
           CoolDownReduce, Morale, MoraleReg, ExpAttack, BoolIgnoreMorale, BoolNoHeal, BoolNoHpReg, BoolIgnoreZoc,
           BoolAttackMove, BoolFlyVision, SpellPassive, SetSpellPassive, SpellAura, SetSpellAura, ListSet1, ListSet2,
           ListSet3, ListSet4, SetRateCritDamage, SetRateDamageSend, SetRateDamageGet, SetSpellLevel, SetAttackTime)
};

AttributeMap WithoutZeros(const AttributeMap& values) {
    AttributeMap bonuses;
    for (const auto& [attribute, value] : values)
        if (value != 0) bonuses.Set(attribute, value);
    return bonuses;
}

ItemConfig ToItemRow(const ItemDataJson& json) {
    ItemConfig row;
    row.ItemType = row.DisplayImage = json.ItemType;
    row.Position = Required(json.Position);
    row.Level = json.Level;
    if (json.IsAttackItem != 0) row.IsAttackItem = json.IsAttackItem == 1;
    row.NoDrop = json.NoDrop == 1;
    row.DicAttribute = WithoutZeros(AttributeCells<int>(json));
    row.SpellPassive = json.SpellPassive;
    row.SpellAura = json.SpellAura;
    row.ListSet = FilledRun({json.ListSet1, json.ListSet2, json.ListSet3, json.ListSet4});
    if (row.ListSet.empty()) return row;

    using enum GAME_ATTRIBUTE;
    row.DicAttributeSet = WithoutZeros({{RateCritDamage, json.SetRateCritDamage},
                                        {RateDamageSend, json.SetRateDamageSend},
                                        {RateDamageGet, json.SetRateDamageGet},
                                        {SpellLevel, json.SetSpellLevel},
                                        {AttackTime, json.SetAttackTime}});
    row.SpellPassiveSet = json.SetSpellPassive;
    row.SpellAuraSet = json.SetSpellAura;
    return row;
}

}  // namespace

const std::vector<std::string> ConfigItem::LIST_ABANDOM_ITEM{"StealGlove", "PlunderBlade", "InvisibleCloak", "Sword5",
                                                             "Shovel"};

ConfigItem::ConfigItem() : m_ItemTable(CreateTable(ComponentFunction::ReadTextForFile("ItemData.json"))) {}

ConfigItem::Table ConfigItem::CreateTable(std::string_view json) {
    return BuildTable(json, &ItemDataJson::ItemType, ToItemRow);
}

ItemConfig ConfigItem::CreateCustomItemData(const std::string& itemType) {
    ItemConfig row;
    row.ItemType = itemType;
    row.DisplayImage = FALLBACK_ITEM;
    return row;
}

const ItemConfig& ConfigItem::GetItemConfig(const std::string& itemType) const {
    const GameSetting* setting = ConfigGame::Instance().GetSetting();
    const ItemConfig* row = setting && setting->ItemTable ? setting->ItemTable->Find(itemType) : nullptr;
    return row ? *row : GetPackagedOrSword(itemType);
}

const ItemConfig& ConfigItem::GetItemConfigBase(const std::string& itemType) const { return m_ItemTable.at(itemType); }

std::vector<std::string> ConfigItem::GetItemList(int level, std::optional<EQUIP_POSITION> position) const {
    const GameSetting* setting = ConfigGame::Instance().GetSetting();
    const bool isChallenge = setting && setting->GameType != GAME_TYPE::Normal;
    const auto listFrom = [&](const Table& table) {
        std::vector<std::string> types;
        for (const auto& [type, row] : table) {
            if (row.NoDrop || row.Level != level || (position && row.Position != *position)) continue;
            if (isChallenge && std::ranges::count(LIST_ABANDOM_ITEM, type) > 0) continue;
            types.push_back(type);
        }
        return types;
    };

    if (setting && setting->ItemTable) {
        std::vector<std::string> types = listFrom(*setting->ItemTable);
        if (!types.empty()) return types;
    }
    return listFrom(m_ItemTable);
}

int ConfigItem::GetItemPrice(const std::string& itemType) const {
    return ITEM_PRICE.at(static_cast<size_t>(GetItemConfig(itemType).Level));
}

int ConfigItem::GetItemHammerAdd(const std::string& itemType, const std::string& unitType) const {
    float hammer = static_cast<float>(GetItemPrice(itemType)) * ITEM_UNIT_FACTOR;
    if (ConfigUnit::Instance().GetUnitConstantData(unitType).IsAncient) hammer *= ITEM_ANCIENT_HAMMER;
    return static_cast<int>(hammer);
}

std::string ConfigItem::GetImagePath(const std::string& itemType) const {
    return "Item/" + EnumName(GetPackagedOrSword(GetItemConfig(itemType).DisplayImage).Position);
}

std::string ConfigItem::GetImageName(const std::string& itemType) const {
    return "Item_" + GetPackagedOrSword(GetItemConfig(itemType).DisplayImage).ItemType;
}

const ItemConfig& ConfigItem::GetPackagedOrSword(const std::string& itemType) const {
    const ItemConfig* row = m_ItemTable.Find(itemType);
    return row ? *row : m_ItemTable.at(FALLBACK_ITEM);
}
