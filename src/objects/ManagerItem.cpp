/*
 * Applies an item's bonuses to its wearer, prices presets, rolls loot and picks the items that fit
 * a slot. Putting on, loading and taking off share one path, ChangeEffects, so that what one adds
 * the other can take away. A drop goes in steps that the caller joins: whether the unit drops,
 * which chest, which item from the chest, and then into the player's stock. The class keeps no
 * state of its own; items, presets and stock belong to units and players.
 */
#include "objects/ManagerItem.h"

#include <algorithm>

#include "core/NormalFunction.h"
#include "engine/base/Numbers.h"
#include "game/ConfigPrice.h"
#include "game/GameManagerAnimation.h"
#include "game/GameSetting.h"
#include "game/MyGameManager.h"
#include "game/PlayScreen.h"
#include "objects/BasePlayerObject.h"
#include "objects/BaseUnit.h"
#include "objects/ConfigUnit.h"
#include "progress/ManagerCount.h"
#include "upgrades/ManagerUpgradeUnitHammer.h"

namespace {

// Load and PutOn both add attributes, but only PutOn adds spells.
enum class ITEM_CHANGE { Load, PutOn, TakeOff };

const OrderedMap<ELEMENT_TYPE, int>& GetChestWeights(ITEM_DROP_TYPE dropType) {
    using enum ELEMENT_TYPE;
    // One row for each drop type, in the order of ITEM_DROP_TYPE. The weights are relative and
    // need no fixed total: Low adds up to 1040, Mid to 950. The table is static, so the returned
    // reference stays valid.
    static const EnumTable<ITEM_DROP_TYPE, OrderedMap<ELEMENT_TYPE, int>, 5> RATE_DROP_TYPE{{{
        {{Chest_No, 0}, {Chest_1, 900}, {Chest_2, 100}, {Chest_3, 25}, {Chest_4, 5}, {Chest_Lock, 10}},  // Low
        {{Chest_1, 500}, {Chest_2, 300}, {Chest_3, 100}, {Chest_4, 10}, {Chest_Lock, 40}},               // Mid
        {{Chest_2, 500}, {Chest_3, 300}, {Chest_4, 50}, {Chest_Lock, 100}},                              // High
        {{Chest_4, 1000}, {Chest_5, 40}},                                                                // Boss
        {{Chest_5, 1000}},                                                                               // BossBig
    }}};
    return RATE_DROP_TYPE[dropType];
}

int CountWorn(const BaseUnit& unit, const std::string& itemType) {
    return static_cast<int>(
        std::ranges::count_if(unit.ItemArray(), [&](const auto& item) { return item && item->ItemType == itemType; }));
}

// Whether the item's set is complete, and would not be without it.
bool CheckSet(const BaseUnit& unit, const std::string& itemType, const std::vector<std::string>& set) {
    // The count must be exactly 1. With a set of A and B, wearing A, A and B, taking off one A
    // leaves the set complete, so its bonus must stay; taking off the second A breaks it. The same
    // test keeps a second A from adding the bonus again.
    return !set.empty() && CountWorn(unit, itemType) == 1 &&
           std::ranges::all_of(set, [&](const std::string& member) { return CountWorn(unit, member) > 0; });
}

void ChangeEffects(BaseUnit& unit, const std::string& itemType, ITEM_CHANGE change) {
    // Serves passive spells and auras alike. An item without the spell passes an empty optional,
    // and Load matches neither line.
    const auto changeSpell = [&](auto spell) {
        if (spell && change == ITEM_CHANGE::PutOn) unit.AddSpell(*spell);
        if (spell && change == ITEM_CHANGE::TakeOff) unit.RemoveSpell(*spell);
    };
    const auto changeBonus = [&](const AttributeMap& attributes, auto passive, auto aura) {
        for (const auto& [attribute, value] : attributes) {
            unit.AddAttribute(attribute, change == ITEM_CHANGE::TakeOff ? -value : value, ATTRIBUTE_CHANNEL::Lasting);
        }
        changeSpell(passive);
        changeSpell(aura);
    };
    const ItemConfig& item = ConfigItem::Instance().GetItemConfig(itemType);
    changeBonus(item.DicAttribute, item.SpellPassive, item.SpellAura);
    // Counts the slots as they are now, so the item must still be in its slot when it is taken
    // off. Items must also go in one at a time, each followed by its call: with A and B both in
    // place beforehand, each would find the set complete and add its bonus.
    if (CheckSet(unit, itemType, item.ListSet))
        changeBonus(item.DicAttributeSet, item.SpellPassiveSet, item.SpellAuraSet);
}

}  // namespace

void ManagerItem::OnInitial(BaseUnit& unit, const std::string& itemType) const {
    ChangeEffects(unit, itemType, ITEM_CHANGE::Load);
}

void ManagerItem::OnAdd(BaseUnit& unit, const std::string& itemType) const {
    ChangeEffects(unit, itemType, ITEM_CHANGE::PutOn);
}

void ManagerItem::OnRemove(BaseUnit& unit, const std::string& itemType) const {
    ChangeEffects(unit, itemType, ITEM_CHANGE::TakeOff);
}

// ---- Presets ----

int ManagerItem::GetPresetPrice(const ItemPreset& preset, const std::string& unitType, const UnitItemSlots& worn) {
    // Preset position 0, 1, 2 stands for unit slot 0, 2, 4. An empty wish or one already worn
    // costs nothing; any other costs its full price, with nothing back for the item it replaces.
    // The preset must have ITEM_PRESET_SIZE entries, as UpdateUpgradeDictionary ensures.
    int hammer = 0;
    for (int position = 0; position < ITEM_PRESET_SIZE; ++position) {
        const std::string& wanted = preset[position];
        const std::optional<UnitGameItem>& held = worn[2 * position];
        if (wanted.empty() || (held && held->ItemType == wanted)) continue;
        hammer += ConfigItem::Instance().GetItemHammerAdd(wanted, unitType);
    }
    const UnitDataConstant& row = ConfigUnit::Instance().GetUnitConstantData(unitType);
    const float price = static_cast<float>(hammer) * ConfigPrice::RATE_UPGRADE_HAMMER_UNIT.at(row.UnlockLevel);
    // Rounds once, after all factors, so that no fraction is lost for each item.
    return RoundToInt(row.IsAncient ? price * ConfigPrice::RATE_UPGRADE_HAMMER_ANCIENT : price);
}

int ManagerItem::GetPriceForUpgradeUnitItem(const BaseUnit& unit) const {
    const ItemPreset* preset = PlayerOf(unit.PlayerIndex()).GetUnitItemArray(unit.Info().UnitType);
    return preset ? GetPresetPrice(*preset, unit.Info().UnitType, unit.ItemArray()) : 0;
}

int ManagerItem::GetItemAddPriceForUnit(int playerIndex, const std::string& unitType) const {
    const ItemPreset* preset = PlayerOf(playerIndex).GetUnitItemArray(unitType);
    // Without worn items every wish in the preset is charged.
    return preset ? GetPresetPrice(*preset, unitType) : 0;
}

void ManagerItem::UpdateUpgradeDictionary(const std::string& race, ItemPresets& presets) const {
    for (const std::string& unitType : ManagerUpgradeUnitHammer::Instance().GetHammerUnitList(race)) {
        // Only missing types are added, so presets already chosen are kept.
        if (!presets.contains(unitType)) presets.Set(unitType, {});
    }
    // Covers every preset, not just the new ones: short ones gain empty entries and long ones lose
    // their end.
    for (auto& [unitType, preset] : presets) preset.resize(ITEM_PRESET_SIZE);
}

// ---- Loot ----

bool ManagerItem::CheckUnitDropItem(const BaseUnit& unit) const {
    const PLAYER_COLOR color = unit.DataVariable().Color;
    if (CurrentSetting().GameType == GAME_TYPE::HeroChallenge && color == PLAYER_COLOR::Blue) return false;
    // Comes before the check for virtual units, so a virtual hero still drops. Units of the
    // Default colour drop without a roll too.
    if (color == PLAYER_COLOR::Default || unit.Info().IsHero) return true;
    if (unit.CheckSpell(SPELL_PASSIVE::VirtualUnit)) return false;
    return NormalFunction::GetRandom(0, 100) <= ConfigItem::RATE_PLAYER_DROP;
}

std::optional<ELEMENT_TYPE> ManagerItem::GetUnitDropChest(const std::string& unitType) const {
    if (CurrentSetting().GameType == GAME_TYPE::UnitChallenge) return {};
    const ITEM_DROP_TYPE dropType = ConfigUnit::Instance().GetUnitConstantData(unitType).ItemDropType;
    const ELEMENT_TYPE chest = NormalFunction::GetRandomForRate(GetChestWeights(dropType));
    // Chest_No is a possible result of the roll and means no chest, so callers never see it.
    return chest == ELEMENT_TYPE::Chest_No ? std::nullopt : std::optional(chest);
}

std::optional<std::string> ManagerItem::GetRandomItemForLevel(int level, std::optional<EQUIP_POSITION> position) const {
    const std::vector<std::string> items = ConfigItem::Instance().GetItemList(level, position);
    if (items.empty()) return {};
    return NormalFunction::GetRandomFromList(items);
}

std::optional<std::string> ManagerItem::GetRandomItemForChest(ELEMENT_TYPE chest) const {
    // The chest's distance from Chest_1 is the item level: Chest_1 asks for level 0, the next for
    // level 1. This relies on the order of the enum.
    return GetRandomItemForLevel(static_cast<int>(chest) - static_cast<int>(ELEMENT_TYPE::Chest_1));
}

void ManagerItem::AddItemToPlayer(int playerIndex, const std::string& itemType) const {
    PlayerOf(playerIndex).AddItem(itemType);
    ManagerCount::Instance().AddItem(playerIndex, itemType);
    // Stock and count are already updated here; an AI player only goes without the reward screen.
    if (CurrentGame().Player.IsAIPlayer(playerIndex)) return;
    // Captures copies, because the animation may run after this call has returned and the caller's
    // string is gone.
    GameManagerAnimation::Instance().AddAnimation(
        [playerIndex, itemType] { PlayScreen::Current().OpenRewardItem(playerIndex, itemType); });
}

// ---- Who may wear what ----

bool ManagerItem::CheckItemCanBeUseUnit(const ItemConfig& item, int maxLevel) const {
    // Items with an aura or a set are for heroes only, whatever their level.
    return item.Level <= maxLevel && !item.SpellAura && item.ListSet.empty();
}

bool ManagerItem::GetIsPlayerHaveItemForPosition(int playerIndex, int slot, bool isHero, bool dwarfSpe) const {
    return !GetPlayerItemForPosition(playerIndex, slot, isHero, dwarfSpe).empty();
}

std::vector<std::string> ManagerItem::GetPlayerItemForPosition(int playerIndex, int slot, bool isHero,
                                                               bool dwarfSpe) const {
    const int maxLevel = ConfigItem::ITEM_UNIT_MAX_LEVEL + (dwarfSpe ? 1 : 0);
    std::vector<std::string> fitting;
    for (const std::string& itemType : PlayerOf(playerIndex).ListItem()) {
        const ItemConfig& item = ConfigItem::Instance().GetItemConfig(itemType);
        if (item.Position != ConfigItem::ARRAY_POSITION.at(slot)) continue;
        // Heroes skip the level, aura and set limits but not the position. An item held twice is
        // listed twice.
        if (isHero || CheckItemCanBeUseUnit(item, maxLevel)) fitting.push_back(itemType);
    }
    return fitting;
}
