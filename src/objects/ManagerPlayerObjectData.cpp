/*
 * Makes the starting records of a player: fixed rates in the create record, and resources, presets
 * and upgrades in the variable one. Nature gets only its identity, without resources or upgrades.
 * For the others, the start resources depend on the test switch and the map type, and the rest
 * comes from the player's slot on the map.
 */
#include "objects/ManagerPlayerObjectData.h"

#include <algorithm>

#include "engine/base/Numbers.h"
#include "game/ConfigPrice.h"
#include "game/GameSetting.h"
#include "game/MyGameManager.h"
#include "upgrades/ManagerUpgradeKnowledge.h"

namespace {

constexpr int NATURE_MAGIC_RESIST_IGNORE = 50;
constexpr int SUPER_TEST_RESOURCES = 99999;

// The test switch wins over the map type. Only a custom map takes the amounts from the slot.
void GiveStartResources(PlayerObjectDataVariable& player, const PlayerObjectDataMapCreate& slot) {
    const GameSetting& setting = CurrentSetting();
    if (ConfigGame::SUPER_TEST) {
        player.Gold = player.Knowledge = player.Hammer = player.Mana = SUPER_TEST_RESOURCES;
    } else if (setting.MapType == GAME_MAP_TYPE::Custom) {
        // A missing or negative amount becomes 0, and one above RESOURCE_MAX is cut to it.
        const auto given = [](std::optional<int> amount) { return std::clamp(amount.value_or(0), 0, RESOURCE_MAX); };
        player.Gold = given(slot.Gold);
        player.Knowledge = given(slot.Knowledge);
        player.Hammer = given(slot.Hammer);
        player.Mana = given(slot.Mana);
    } else {
        const auto [gold, knowledge, hammer] = ConfigPrice::RESOURCE_START;
        player.Gold = gold;
        // The fraction is dropped, not rounded: 5 at a rate of 1.5 gives 7. Mana is not set in
        // this branch and keeps the record's default.
        player.Knowledge = TruncateToInt(static_cast<float>(knowledge) * setting.AdvanceSet.RateKnowledge);
        player.Hammer = TruncateToInt(static_cast<float>(hammer) * setting.AdvanceSet.RateHammer);
    }
}

}  // namespace

PlayerObjectDataCreate ManagerPlayerObjectData::GetCreateData(bool isNature) const {
    using enum GAME_ATTRIBUTE;
    // The three transfer rates start equal; only the last value differs between nature and the
    // other players.
    return {MakeAttributeTable({{GlobalRateResourceTransferGold, ConfigPrice::RESOURCE_TRANSFER_RATE},
                                {GlobalRateResourceTransferKnowledge, ConfigPrice::RESOURCE_TRANSFER_RATE},
                                {GlobalRateResourceTransferHammer, ConfigPrice::RESOURCE_TRANSFER_RATE},
                                {MagicResistIgnore, isNature ? NATURE_MAGIC_RESIST_IGNORE : 0}})};
}

PlayerObjectDataVariable ManagerPlayerObjectData::GetVariableData(int playerIndex,
                                                                  const PlayerObjectDataMapCreate& slot) const {
    PlayerObjectDataVariable player;
    player.PlayerIndex = playerIndex;
    player.Color = slot.Color;
    player.Team = slot.Team;
    player.Race = slot.Race;
    player.IsAI = slot.IsAI;
    // IsNature reads the record itself, so it must come after the fields above are filled.
    if (player.IsNature()) return player;

    GiveStartResources(player, slot);
    player.UpgradeGod = UpgradeGodDataVariable{};
    // Mana has no entry here, only the three resources that have a transfer rate.
    player.DicResourceTransfer = {
        {GAME_RESOURCE::Gold, {}}, {GAME_RESOURCE::Knowledge, {}}, {GAME_RESOURCE::Hammer, {}}};
    player.UpgradeHammer = slot.UpgradeHammer;
    for (const auto& [unitType, preset] : slot.UpgradeUnitItem) player.UpgradeUnitItem.Set(unitType, preset);
    player.UpgradeKnowledge = slot.UpgradeKnowledge;
    // Works on the player's own record, so it must follow the assignment, which would otherwise
    // overwrite its result.
    ManagerUpgradeKnowledge::Instance().Repair(player.UpgradeKnowledge);
    return player;
}
