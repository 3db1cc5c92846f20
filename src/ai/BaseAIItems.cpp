// A computer player's items: the best go to its heroes, the next to its unit types, and the weak rest is sold.
#include <ranges>

#include "ai/BaseAI.h"
#include "game/MyGameManager.h"
#include "map/MapGame.h"
#include "objects/BasePlayerObject.h"
#include "objects/BaseUnit.h"
#include "objects/ConfigItem.h"
#include "objects/ConfigUnit.h"
#include "objects/Lists.h"
#include "objects/ManagerItem.h"
#include "objects/ManagerUnitData.h"

namespace {

using Stock = std::vector<std::string>;

constexpr int MAX_SOLD_LEVEL = 2;
constexpr int HERO_ITEM_MAX_LEVEL = 4;

// By the position of a preset: the passive that lets a type wear a better item there.
constexpr std::array MASTERY{SPELL_PASSIVE::WeaponMaster, SPELL_PASSIVE::ArmorMaster, SPELL_PASSIVE::SpecialMaster};

const ItemConfig& RowOf(const std::string& item) { return ConfigItem::Instance().GetItemConfig(item); }

// The first of the best items that would be better than `worn`, which may be "". "" if there is none. The first of the
// level `enough` is taken at once, so a type that has mastered better ones gets them a turn later.
std::string FindBetter(const Stock& stock, const std::string& worn, int slot, bool isHealer, int enough,
                       const auto& mayWear) {
    std::string best;
    int bestLevel = worn.empty() ? -1 : RowOf(worn).Level;
    for (const std::string& item : stock) {
        const ItemConfig& row = RowOf(item);
        if (row.Position != ConfigItem::ARRAY_POSITION[slot] || row.Level <= bestLevel) continue;
        if (row.IsAttackItem == isHealer || !mayWear(row)) continue;
        best = item;
        bestLevel = row.Level;
        if (bestLevel == enough) break;
    }
    return best;
}

void EquipHero(BaseUnit& hero, const Stock& stock) {
    const bool isHealer = hero.CheckSpell(SPELL_ACTIVE::Heal);
    for (int slot = 0; slot < UNIT_ITEM_SLOTS; ++slot) {
        const std::string worn = hero.ItemArray()[slot].value_or(UnitGameItem{}).ItemType;
        const std::string better =
            FindBetter(stock, worn, slot, isHealer, HERO_ITEM_MAX_LEVEL, [](const ItemConfig&) { return true; });
        if (better.empty()) continue;
        CurrentGame().Action.RemoveItemFromUnit(hero, slot);
        CurrentGame().Action.AddItemToUnit(hero, slot, better);
    }
}

// Takes what it uses out of `spare`.
void EquipUnit(const BasePlayerObject& player, const std::string& unitType, Stock& spare) {
    const ItemPreset* preset = player.GetUnitItemArray(unitType);
    if (!preset) return;
    const int owner = player.PlayerIndex();
    const bool isHealer = ConfigUnit::Instance().GetUnitConstantData(unitType).AbilityHeal > 0;
    for (int position = 0; position < std::ssize(*preset); ++position) {
        const int maxLevel = ConfigItem::ITEM_UNIT_MAX_LEVEL +
                             ManagerUnitData::Instance().CheckSpell(owner, unitType, MASTERY[position]);
        const std::string& worn = (*preset)[position];
        const std::string better = FindBetter(
            spare, worn, 2 * position, isHealer, ConfigItem::ITEM_UNIT_MAX_LEVEL,
            [maxLevel](const ItemConfig& row) { return ManagerItem::Instance().CheckItemCanBeUseUnit(row, maxLevel); });
        if (better.empty()) continue;
        if (!worn.empty()) CurrentGame().Action.UpgradeItemToUnitRemove(owner, unitType, position);
        CurrentGame().Action.UpgradeItemToUnitAdd(owner, unitType, position, better);
        EraseFirst(spare, better);
    }
}

}  // namespace

void BaseAI::ItemStage() {
    const BasePlayerObject& player = Player();
    for (BaseUnit* unit : CurrentMap().GetPlayerUnitList(m_PlayerIndex)) {
        if (unit->Info().IsHero) EquipHero(*unit, player.ListItem());
    }

    Stock spare = player.ListItem();
    for (const std::string& unitType : player.DataVariable().UpgradeHammer.Keys()) {
        if (!spare.empty() && GetHammerLevel(unitType) > 0) EquipUnit(player, unitType, spare);
    }

    const Stock rest = player.ListItem();
    for (const std::string& item : rest | std::views::reverse) {
        if (RowOf(item).Level <= MAX_SOLD_LEVEL) CurrentGame().Action.SellItem(m_PlayerIndex, item);
    }
}
