#include "objects/HelperUnit.h"

#include <algorithm>

#include "game/ConfigPrice.h"
#include "game/MyGameManager.h"
#include "map/HelperMap.h"
#include "map/MapGame.h"
#include "objects/BasePlayerObject.h"
#include "objects/BaseUnit.h"
#include "objects/ConfigUnit.h"
#include "objects/HelperBuilding.h"
#include "objects/ManagerUnitData.h"
#include "upgrades/ConfigUpgradeHero.h"
#include "upgrades/ManagerUpgradeHero.h"

namespace {

constexpr int HERO_LEVELS_PER_REST_TURN = 5;
constexpr int HERO_LONGEST_REST = 4;

bool CanPurchase(const std::string& unitType, int playerIndex, Price price, std::optional<int> maxPopulation) {
    const BasePlayerObject& player = PlayerOf(playerIndex);
    if (player.DataVariable().Gold < price.Gold || player.DataVariable().Hammer < price.Hammer) return false;
    const auto [used, room] = player.GetPopulation().Units;
    const int needed = ManagerUnitData::Instance().GetAttribute(GAME_ATTRIBUTE::Population, unitType, playerIndex);
    return used + needed <= std::min(room, maxPopulation.value_or(room));
}

// Wandering creatures attack nobody, so they are no reason to wake.
bool HasEnemyInReach(const BaseUnit& unit) {
    for (const auto& reached : HelperUnit::GetReach(unit, unit.GetCurrentMovePoint(), true)) {
        const BaseUnit* other = reached.CanAttack ? MapGame::Current().GetUnitInRowCol(reached.Cell) : nullptr;
        if (!other || other->Team() == unit.Team()) continue;
        if (!other->IsInvisible() && other->AIState() != UNIT_AI_STATE::Wander) return true;
    }
    return false;
}

}  // namespace

bool HelperUnit::IsHero(const std::string& unitType, int playerIndex) {
    if (CurrentGame().Player.IsNaturePlayer(playerIndex)) return false;
    return ConfigUnit::Instance().GetUnitConstantData(unitType).IsHero || PlayerOf(playerIndex).GetHeroData(unitType);
}

const GameHeroData* HelperUnit::GetHeroData(int id) {
    for (const auto& player : CurrentGame().Player.ListPlayer()) {
        if (const GameHeroData* hero = player->GetHeroData(id)) return hero;
    }
    return nullptr;
}

bool HelperUnit::IsHeroAvailable(const std::string& unitType, int playerIndex) {
    const BasePlayerObject& player = PlayerOf(playerIndex);
    if (const GameHeroData* hero = player.GetHeroData(unitType)) return hero->IsDead && hero->CoolDown == 0;
    const Gauge heroes = player.GetPopulation().Heroes;
    return heroes.Current < heroes.Max;
}

int HelperUnit::GetHeroPurchaseCoolDown(int level) {
    return std::min(level / HERO_LEVELS_PER_REST_TURN + 1, HERO_LONGEST_REST);
}

bool HelperUnit::IsUnitPalaceUnlock(const std::string& unitType, int playerIndex) {
    return HelperBuilding::GetPalaceLevel(playerIndex) >=
           ConfigUnit::Instance().GetUnitConstantData(unitType).UnlockLevel;
}

bool HelperUnit::CanPlayerPurchaseHero(const std::string& unitType, int playerIndex) {
    return CanPurchase(unitType, playerIndex, ConfigPrice::Instance().GetPriceHero(playerIndex, unitType), {});
}

bool HelperUnit::CanPlayerPurchaseUnit(const std::string& unitType, int playerIndex, std::optional<int> maxPopulation) {
    return CanPurchase(unitType, playerIndex, ConfigPrice::Instance().GetPriceUnit(playerIndex, unitType),
                       maxPopulation);
}

bool HelperUnit::CanUpgradeUnit(const BaseUnit& unit) {
    return unit.Info().IsHero && GetRemainUpgradeExpPoint(unit) > 0;
}

int HelperUnit::GetRemainUpgradeExpPoint(const BaseUnit& hero) {
    const UnitDataVariable& data = hero.DataVariable();
    const int earned = ConfigGame::SUPER_TEST ? HERO_BOARD_SLOTS : data.Level + data.AdditionalUpgradePoint;
    return std::min(earned, HERO_BOARD_SLOTS) - static_cast<int>(std::ranges::count(data.UpgradeHeroSelect, true));
}

std::optional<int> HelperUnit::GetNextUpgradePoint(const BaseUnit& hero) {
    const UnitDataVariable& data = hero.DataVariable();
    const std::vector<int> open = ManagerUpgradeHero::Instance().GetCanBeUpgradePoint(data.UpgradeHeroSelect);
    if (open.empty()) return {};
    for (const int slot : open) {
        if (ConfigUpgradeHero::Instance().GetUpgradePoint(data.UpgradeHeroPoint[slot]).IsMain) return slot;
    }
    return open.front();
}

// The table knows a cell only by the shortest shot at it. A gun that may walk first can take a longer one, so its least
// range leaves no gap.
std::vector<ReturnTableSpellRange> HelperUnit::GetReach(const BaseUnit& unit, float movePoint, bool needVision) {
    using enum GAME_ATTRIBUTE;
    const bool mayStepBack = movePoint > 0 && unit.HasAttribute(BoolMoveAttack);
    const AttackRange range{mayStepBack ? 1 : unit.GetAttribute(AttackRangeMin), unit.GetAttribute(AttackRangeMax)};
    return HelperMap::GetUnitSpellRangeTableAll(unit, range, movePoint, needVision);
}

bool HelperUnit::IsUnitNeedZoc(const BaseUnit& unit) {
    return unit.Info().UnitKind != UNIT_KIND::Fly && !unit.IsInvisible() &&
           !unit.HasAttribute(GAME_ATTRIBUTE::BoolIgnoreZoc);
}

void HelperUnit::CheckAllHumanGarrison(int playerIndex) {
    for (BaseUnit* unit : MapGame::Current().GetPlayerUnitList(playerIndex)) {
        if (unit->AIState() == UNIT_AI_STATE::Garrison && HasEnemyInReach(*unit)) unit->SetAIState(UNIT_AI_STATE::None);
    }
}
