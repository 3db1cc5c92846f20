#include "progress/ManagerChallenge.h"

#include "ai/ConfigAI.h"
#include "core/ManagerLocalData.h"
#include "core/NormalFunction.h"
#include "engine/base/Numbers.h"
#include "game/ConfigPrice.h"
#include "game/GameManagerAnimation.h"
#include "game/MyGameManager.h"
#include "map/HelperMap.h"
#include "map/MapData.h"
#include "map/MapGame.h"
#include "objects/BaseUnit.h"
#include "objects/ConfigItem.h"
#include "objects/ConfigUnit.h"
#include "objects/Lists.h"
#include "progress/ChallengeData.h"
#include "upgrades/ConfigUpgradeKnowledge.h"

namespace {

using Keys = ConfigChallenge::Keys;

constexpr int OFFER_SIZE = 3;
constexpr int PASSIVE_WEIGHT = 10;  // by itself, and again for each hero of its race
constexpr const char* ALWAYS_OFFERED_HERO = "MartialArtist";

const ConfigHeroChallenge& HeroWaves() { return ConfigHeroChallenge::Instance(); }
const ConfigUnitChallenge& UnitWaves() { return ConfigUnitChallenge::Instance(); }

// ---- Offers ----

template <class T>
std::vector<T> DrawOffer(std::vector<T> pool, const std::vector<T>& owned = {}) {
    std::erase_if(pool, [&](const T& entry) { return ListContains(owned, entry); });
    return NormalFunction::GetRandomNumberFromList(std::move(pool), OFFER_SIZE);
}

template <class Pool>
const Pool* FindNextPool(const BaseConfigChallenge& waves, int big, std::optional<Pool> ChallengeWave::* cell) {
    for (; big < waves.GetWaveNumber(); ++big) {
        if (const std::optional<Pool>& pool = waves.GetWaveData(big).*cell) return &*pool;
    }
    return nullptr;
}

Keys GetUpgradesOfMagic(const std::vector<SPELL_MAGIC>& magics) {
    Keys upgrades;
    for (const auto& [name, row] : ConfigUpgradeKnowledge::Instance().GetDicUpgrade()) {
        if (row.Type == UPGRADE_KNOWLEDGE_TYPE::Magic && row.SpellMagic && ListContains(magics, *row.SpellMagic))
            upgrades.push_back(name);
    }
    return upgrades;
}

const Keys& DrawUnitPool(const OrderedMap<std::string, Keys>& pools, const NodeUnitWaveData& wave) {
    return pools.at(NormalFunction::GetRandomForRate(ConfigUnitChallenge::DIC_UNIT_RATE.at(wave.UnitList)));
}

int SumOverWaves(const auto& waves, int big, auto cell) {
    int sum = 0;
    for (int index = 0; index <= big; ++index) sum += waves.GetWaveData(index).*cell;
    return sum;
}

// ---- Placing units ----

// What the units of one group have in common.
struct GroupOutfit {
    PLAYER_COLOR Color{};
    std::optional<int> Level{};
    Keys Items{};  // a weapon, armour and a trinket
    std::vector<SPELL_PASSIVE> Passives{};
    bool IsBoss = false;  // wears each item twice, and grows with the waves
};

GroupOutfit GetEnemyOutfit(const BaseManagerChallenge& challenge, int big) {
    return {.Color = PLAYER_COLOR::Default,
            .Level = challenge.GetLevelNumer(big),
            .Items = challenge.Waves.GetWaveData(big).ListEnemyItem,
            .Passives = {SPELL_PASSIVE::HeroChallengeEnemy}};
}

void AddUnitToPosition(const std::string& unitType, RowCol cell, const GroupOutfit& outfit) {
    UnitDataMapCreate place{.UnitType = unitType,
                            .Color = outfit.Color,
                            .AIState = UNIT_AI_STATE::Search,
                            .NeedHero = true,
                            .Level = outfit.Level};
    for (const std::string& item : outfit.Items) {
        place.ArrayItem.push_back(item);
        place.ArrayItem.push_back(outfit.IsBoss ? item : "");
    }
    if (!place.ArrayItem.empty()) place.ArrayItem.resize(UNIT_ITEM_SLOTS);

    BaseUnit& unit = CurrentMap().InitUnit(cell, place);
    unit.SetTurnOver(false);
    for (const SPELL_PASSIVE passive : outfit.Passives) unit.AddSpell(passive);
    if (outfit.IsBoss) unit.AddSpell(SPELL_ATTRIBUTE::UnStop);
    unit.SetToMaxHealth();
    // Whether it is seen to appear is known only when the whole group stands and looks around.
    GameManagerAnimation::Instance().AddAnimation([&unit] { unit.OnAnimationStart(true); });
}

void AddUnitsToPosition(const Keys& unitTypes, RowCol centre, const GroupOutfit& outfit) {
    const int team = CurrentGame().Player.GetNaturePlayerTeam();
    GameManagerAnimation::Instance().AddInterval(0);  // holds an idle queue until vision is up to date
    for (const std::string& unitType : unitTypes) {
        const std::optional<RowCol> cell = HelperMap::GetRandomEmptyNearTileForUnit(team, centre, unitType);
        if (!cell) break;
        AddUnitToPosition(unitType, *cell, outfit);
    }
    GameControlAction::Refresh();
}

void AddEnemyGroup(const Keys& unitTypes, const GroupOutfit& outfit) {
    AddUnitsToPosition(unitTypes, NormalFunction::GetRandomFromList(ConfigChallenge::LIST_ENEMY_POSITION), outfit);
}

int CountForBudget(int budget, int price) {
    return RoundToInt(static_cast<float>(budget) / static_cast<float>(std::max(price, 1)));
}

// A group of each of some types from the pool, each worth the budget.
void AddEnemyGroups(const Keys& pool, int typeCount, int budget, const GroupOutfit& outfit) {
    for (const std::string& unitType : NormalFunction::GetRandomNumberFromList(pool, typeCount)) {
        const int price = ConfigUnit::Instance().GetUnitConstantData(unitType).GetAttribute(GAME_ATTRIBUTE::Price);
        AddEnemyGroup(Keys(CountForBudget(budget, price), unitType), outfit);
    }
}

}  // namespace

// ---- Both challenges ----

Grid<MapDataMapCreate> BaseManagerChallenge::GetRandomMap(HERO_MAP_TYPE type) {
    const TILE_STYLE style = ManagerLocalData::Instance().GetChallengeTheme() ? NormalFunction::RandomEnum<TILE_STYLE>()
                                                                              : TILE_STYLE::Normal;
    Grid<MapDataMapCreate> cells({ConfigChallenge::MAP_SIZE, ConfigChallenge::MAP_SIZE});
    for (MapDataMapCreate& cell : cells) {
        cell.Tile = {NormalFunction::GetRandomForRate(ConfigChallenge::DIC_MAP_DATA.at(type)), style};
    }
    return cells;
}

std::vector<SPELL_MAGIC> BaseManagerChallenge::GetSelectMagicList(int big,
                                                                  const std::vector<SPELL_MAGIC>& owned) const {
    const std::vector<SPELL_MAGIC>* pool = FindNextPool(Waves, big, &ChallengeWave::ListMagic);
    if (!pool) return {};
    return DrawOffer(*pool, owned);
}

Keys BaseManagerChallenge::GetSelectKnowledgeList(int big, const KnowledgeGrid& learned,
                                                  const std::vector<SPELL_MAGIC>& owned) const {
    const Keys* pool = FindNextPool(Waves, big, &ChallengeWave::ListKnowledge);
    if (!pool) return {};
    Keys known;
    for (const auto& row : learned) known.insert(known.end(), row.begin(), row.end());
    return DrawOffer(pool->empty() ? GetUpgradesOfMagic(owned) : *pool, known);
}

int BaseManagerChallenge::GetLevelNumer(int big) const {
    return SumOverWaves(Waves, big, &ChallengeWave::EnemyLevelNum);
}

int BaseManagerChallenge::GetBuffNumer(int big) const { return SumOverWaves(Waves, big, &ChallengeWave::EnemyBuffNum); }

// ---- The hero challenge ----

Keys ManagerHeroChallenge::GetSelectHeroList(int big, const Keys& heroes) {
    if (big >= HeroWaves().GetWaveNumber()) return {};
    const std::vector<int>& picks = HeroWaves().GetWaveData(big).ListHero;
    const auto next = std::ssize(heroes) - SumOverWaves(HeroWaves(), big - 1, &ChallengeWave::UnitNum);
    if (next < 0 || next >= std::ssize(picks)) return {};

    Keys pool = picks[next] == 0 ? ConfigHeroChallenge::LIST_ALL_DAMAGE_HERO : ConfigHeroChallenge::LIST_ALL_HEAL_HERO;
    const bool hasRegular = std::erase(pool, ALWAYS_OFFERED_HERO) > 0 && !ListContains(heroes, ALWAYS_OFFERED_HERO);
    Keys offer = DrawOffer(pool, heroes);
    if (hasRegular) offer.back() = ALWAYS_OFFERED_HERO;
    return offer;
}

Keys ManagerHeroChallenge::GetSelectItemList(int big) {
    if (big >= HeroWaves().GetWaveNumber()) return {};
    return DrawOffer(ConfigItem::Instance().GetItemList(HeroWaves().GetWaveData(big).ItemLevel));
}

Keys ManagerHeroChallenge::GetSelectPassiveList(int big, const Keys& owned, const Keys& heroes) {
    if (big >= HeroWaves().GetWaveNumber()) return {};
    OrderedMap<std::string, int> heroesByRace;
    for (const std::string& hero : heroes) ++heroesByRace[ConfigUnit::Instance().GetUnitConstantData(hero).Race];

    OrderedMap<std::string, int> weights;
    for (const auto& [key, passive] : ConfigHeroChallenge::DIC_WAVE_PASSIVE) {
        if (!ListContains(owned, key)) weights.Set(key, PASSIVE_WEIGHT * (1 + heroesByRace.GetOr(passive.Race)));
    }
    Keys offer;
    while (offer.size() < OFFER_SIZE && !weights.empty()) {
        offer.push_back(NormalFunction::GetRandomForRate(weights));
        weights.erase(offer.back());
    }
    return offer;
}

void ManagerHeroChallenge::AddWaveUnit(int big, int small) const {
    const NodeWaveData& wave = HeroWaves().GetWaveData(big);
    const GroupOutfit outfit = GetEnemyOutfit(*this, big);
    if (small < ConfigChallenge::WAVE_SMALL) {
        const float growth = 1 + ConfigHeroChallenge::WAVE_PRICE_INCRESE * static_cast<float>(small);
        const int share = TruncateToInt(growth * static_cast<float>(wave.Price) / static_cast<float>(wave.UnitTypeNum));
        return AddEnemyGroups(wave.ListUnit, wave.UnitTypeNum, share, outfit);
    }
    const auto [boss, escort] = NormalFunction::GetRandomFromList(wave.ListBoss);
    Keys group(1 + wave.BossMinNumber, escort);
    group.front() = boss;
    AddEnemyGroup(group, outfit);
}

void ManagerHeroChallenge::AddHeroes(const Keys& heroes, const Keys& passives) {
    GroupOutfit outfit{.Color = PLAYER_COLOR::Blue};
    for (const std::string& key : passives) {
        std::ranges::copy(ConfigHeroChallenge::DIC_WAVE_PASSIVE.at(key).ListSpell, std::back_inserter(outfit.Passives));
    }
    AddUnitsToPosition(heroes, ConfigChallenge::PLAYER_POSITION, outfit);
}

// ---- The unit challenge ----

Keys ManagerUnitChallenge::GetSelectUnitList(int big) {
    if (big >= UnitWaves().GetWaveNumber()) return {};
    return DrawOffer(DrawUnitPool(ConfigUnitChallenge::DIC_ALL_UNIT_SELF, UnitWaves().GetWaveData(big)));
}

Keys ManagerUnitChallenge::GetSelectItemList(int big, int itemIndex) {
    std::vector<int> weights;
    for (const auto& [base, step] : ConfigUnitChallenge::DIC_ITEM_LEVEL) weights.push_back(base + step * big);
    const auto level = static_cast<int>(NormalFunction::GetRandomIndexForRate(weights));
    return DrawOffer(ConfigItem::Instance().GetItemList(level, static_cast<EQUIP_POSITION>(std::min(itemIndex, 2))));
}

std::vector<SPELL_PASSIVE> ManagerUnitChallenge::GetSelectPassiveList(int big,
                                                                      const std::vector<SPELL_PASSIVE>& owned) {
    if (big >= UnitWaves().GetWaveNumber()) return {};
    return DrawOffer(ConfigUnitChallenge::LIST_ALL_PASSIVE_DAMAGE, owned);
}

HammerChoices ManagerUnitChallenge::GetRandomUpgradeDictionaryForUnitChallenge() {
    HammerChoices choices;
    for (const auto& [level, pool] : ConfigUnitChallenge::DIC_ALL_UNIT_SELF) {
        for (const std::string& unitType : pool) {
            const HammerPlan plan = NormalFunction::GetRandomFromList(ConfigAI::DIC_HAMMER_UNIT_TABLE.at(unitType));
            choices[unitType].assign(plan.begin(), plan.end());
        }
    }
    return choices;
}

int ManagerUnitChallenge::GetBossBuffNumber(int big) {
    return SumOverWaves(UnitWaves(), big, &NodeUnitWaveData::EnemyBossBuff);
}

// A dragon costs more than twice the budget, and still comes.
int ManagerUnitChallenge::GetReinforcementCount(const std::string& unitType) {
    const int price = ConfigPrice::Instance().GetPriceUnit(0, unitType).Gold;
    return std::max(1, CountForBudget(ConfigUnitChallenge::WAVE_MAX_PRICE, price));
}

void ManagerUnitChallenge::AddWaveUnit(int big, int small) const {
    const NodeUnitWaveData& wave = UnitWaves().GetWaveData(big);
    GroupOutfit outfit = GetEnemyOutfit(*this, big);
    if (small < ConfigChallenge::WAVE_SMALL) {
        const Keys& pool = DrawUnitPool(ConfigUnitChallenge::DIC_ALL_UNIT_ENEMY, wave);
        return AddEnemyGroups(pool, wave.UnitTypeNum, wave.Price, outfit);
    }
    outfit.IsBoss = true;
    for (int boss = 0; boss < wave.BossNum; ++boss) {
        AddEnemyGroup({NormalFunction::GetRandomFromList(ConfigUnitChallenge::LIST_ENEMY_HERO)}, outfit);
    }
}

void ManagerUnitChallenge::AddPlayerList(const DataUnitSingle& pick, const std::vector<SPELL_PASSIVE>& passives) {
    AddUnitsToPosition(Keys(GetReinforcementCount(pick.UnitType), pick.UnitType), ConfigChallenge::PLAYER_POSITION,
                       {.Color = PLAYER_COLOR::Blue, .Level = 0, .Items = pick.ListItem, .Passives = passives});
}
