// What a computer player does with its gold: recruits and buildings.
#include "ai/BaseAI.h"
#include "core/ConfigRace.h"
#include "core/NormalFunction.h"
#include "engine/base/Numbers.h"
#include "game/ConfigPrice.h"
#include "game/GameSetting.h"
#include "game/MyGameManager.h"
#include "map/MapGame.h"
#include "objects/BaseCity.h"
#include "objects/BasePlayerObject.h"
#include "objects/BaseUnit.h"
#include "objects/ConfigCity.h"
#include "objects/ConfigUnit.h"
#include "objects/HelperBuilding.h"
#include "objects/HelperUnit.h"
#include "objects/Lists.h"
#include "upgrades/ManagerUpgradeKnowledge.h"

namespace {

constexpr int POPULATION_BUILD_FIRST = 90;  // with a larger army, buildings come before recruits
constexpr int POPULATION_MARGIN = 5;
constexpr int MAX_RECRUITS = 15;

// A building that is worth as much as the castle's area has cities of a type.
struct AreaBuilding {
    const char* CityType;
    const char* BuildingType;
    float Rate = ConfigAI::BUILDING_RATE_RESOURCE_CITY;
};
// Each building stands here once. DrawBuilding multiplies its weight row by row, so a second row
// would multiply it twice.
constexpr AreaBuilding AREA_BUILDINGS[]{{"Gold", "Bank"},      {"Knowledge", "University"},
                                        {"Hammer", "Factory"}, {"Town", "Recruit", ConfigAI::BUILDING_RATE_TOWN},
                                        {"Gold", "Gold"},      {"Knowledge", "Knowledge"},
                                        {"Hammer", "Hammer"}};

// Enemies for each friend around a cell.
float GetTileDanagerRate(RowCol centre, int team) {
    // Both counts start at one, so an empty area gives 1 and nothing is divided by zero. Three
    // enemies and one friend give 4 / 2 = 2.
    float friends = 1;
    float enemies = 1;
    for (const RowCol cell : HelperMap::GetAroundTable(centre, ConfigAI::DANGRE_RATE_RANGE)) {
        if (const BaseUnit* unit = CurrentMap().GetUnitInRowCol(cell)) ++(unit->Team() == team ? friends : enemies);
    }
    return enemies / friends;
}

// At the city that needs the recruit most or trains it best.
std::optional<ReturnTableCreateTile> GetPurchasePosition(const std::string& unitType, const BasePlayerObject& player) {
    std::vector<ReturnTableCreateTile> places = HelperMap::GetUnitPurchaseTile(unitType, player.PlayerIndex());
    const BaseCity* best = nullptr;
    const BaseCity* last = nullptr;
    float bestRate = 0;
    for (const ReturnTableCreateTile& place : places) {
        // The exchange hands back the city of the place before, so a run of places at one city is
        // rated only once. Places without a city do not count.
        if (!place.City || std::exchange(last, place.City) == place.City) continue;
        // Danger times the city's level plus two: level 1 in danger 2 scores 6 and beats level 3
        // in danger 1 with 5. On a tie the earlier city stays.
        const float rate = GetTileDanagerRate(last->GetRowCol(), player.Team()) *
                           static_cast<float>(last->GetAttribute(GAME_ATTRIBUTE::LevelCityUnitInit) + 2);
        if (best && rate <= bestRate) continue;
        best = last;
        bestRate = rate;
    }
    if (!best) return {};

    // The last place, the city itself if that is free, is taken only when there is no other.
    std::erase_if(places, [best](const ReturnTableCreateTile& place) { return place.City != best; });
    // The list cannot be empty, since best came from it. The upper bound is left out of the draw:
    // four places give index 0 to 2, a single one index 0.
    return places[NormalFunction::GetRandom(0, static_cast<int>(places.size()) - 1)];
}

// The weights come by value, so the changes made for this castle do not reach the player's
// settings.
std::optional<std::string> DrawBuilding(const BaseCity& castle, bool isMain, ConfigAI::Weights weights) {
    const std::vector<std::string> buildings = HelperBuilding::GetCanBuildBuilding(castle, isMain);
    if (buildings.empty()) return {};
    const MapGameCastleArea::CitiesByType* area = CurrentMap().CastleArea().GetDicCity(castle.GetRowCol());
    for (const auto& [cityType, building, rate] : AREA_BUILDINGS) {
        const std::vector<BaseCity*>* cities = area ? area->Find(cityType) : nullptr;
        int& weight = weights[building];
        // Scaled by the number of cities: a weight of 100, three cities and a rate of 0.5 would
        // give 150. With no area or no such city the weight is zero. Buildings outside the table
        // keep theirs.
        weight = cities ? TruncateToInt(static_cast<float>(weight * std::ssize(*cities)) * rate) : 0;
    }
    return NormalFunction::GetRandomForRate(buildings, weights);
}

// False when the gold is short.
bool Buy(BaseCity& castle, const std::string& building, int slot, int level) {
    const int owner = castle.PlayerIndex();
    const int price = ConfigPrice::Instance().GetPriceBuilding(owner, castle, building, level);
    if (CurrentGame().Player.GetPlayerData(owner).Gold < price) return false;
    // Level 0 stands for a new building, a higher one for an upgrade of what is already in the
    // slot.
    CurrentGame().Action.UpgradeCityBuilding(castle, building, slot,
                                             level == 0 ? BUILDING_ACTION::Build : BUILDING_ACTION::Upgrade);
    return true;
}

bool UpgradeBuildingForCity(BaseCity& castle) {
    for (int slot = 0; slot < MAX_BUILDING; ++slot) {
        const std::optional<CityGameBuilding> building = castle.DataVariable().ArrayBuilding[slot];
        if (!building || !HelperBuilding::GetBuildingCanUpgrade(castle, slot)) continue;
        // At most one level for each slot in a call. The first price that is too high ends the
        // loop, so later slots wait even if they would be cheaper.
        if (!Buy(castle, building->BuildingType, slot, building->Level + 1)) return false;
    }
    return true;
}

// Even with an empty purse: without a palace there is no way back to a full one.
void BuildPalace(BaseCity& castle) {
    GameControlAction& action = CurrentGame().Action;
    if (const std::optional<CityGameBuilding>& main = castle.DataVariable().ArrayBuilding[0]) {
        // Slot 0 holds the main building and has to be free before the palace goes in.
        action.UpgradeCityBuilding(castle, main->BuildingType, 0, BUILDING_ACTION::Remove);
    }
    action.UpgradeCityBuilding(castle, "Palace", 0, BUILDING_ACTION::Build);
}

}  // namespace

void BaseAI::PurchaseStage() {
    // Whatever goes first has the first claim on the gold. Read only once, because recruits change
    // the count: if they took it from 88 to 92, a second reading would skip the buildings
    // altogether.
    const bool buildsFirst = Player().GetPopulation().Units.Current > POPULATION_BUILD_FIRST;
    if (buildsFirst) PurchaseBuilding();
    PurchaseUnit();
    if (!buildsFirst) PurchaseBuilding();
}

int BaseAI::GetAIMaxPopulation() const {
    const int known = ManagerUpgradeKnowledge::Instance().GetUnlockNumber(m_PlayerIndex);
    // Counts the steps that the number of unlocked knowledge has reached. With steps 1, 3, 5, 8
    // and six unlocked, three are reached and the limit is 4 times the factor. With none reached
    // the general maximum holds.
    const auto reached =
        std::ranges::count_if(m_Config.ArrayPopKnowledgeControl, [&](int step) { return known >= step; });
    return reached == 0 ? ConfigGame::POPULATION_MAX
                        : static_cast<int>(reached + 1) * ConfigPrice::PRICE_INCREASE_FACTOR_NUM;
}

// ---- Recruits ----

std::vector<std::string> BaseAI::GetMyUnitList(bool needHero) const {
    // The player's own race comes first, then the peoples of the recruit cities that it holds. A
    // type offered by several of them is listed once.
    std::vector<std::string> types;
    const auto add = [&types](const std::vector<std::string>& more) {
        for (const std::string& type : more) AppendOnce(types, type);
    };
    const ConfigRace& races = ConfigRace::Instance();
    const std::string& race = Player().DataVariable().Race;
    if (needHero) add(races.GetHeroList(race));
    add(races.GetUnitList(race));

    const std::vector<std::string> held = HelperMap::GetPlayerRecruitCityTypeList(m_PlayerIndex);
    for (const auto& [cityType, people] : ConfigCity::LIST_RECRUIT_CITY) {
        if (!ListContains(held, cityType)) continue;
        add(races.GetUnitList(people));
        // Heroes of another people come only with a castle of theirs, not with a lesser recruit
        // city.
        if (needHero && ConfigCity::IsCastle(cityType)) add(races.GetHeroList(people));
    }
    return types;
}

ConfigAI::Weights BaseAI::GetDicUnitPurchaseRate() const {
    ConfigAI::Weights weights;
    for (const std::string& type : GetMyUnitList(true)) {
        // Heroes take a flat weight and skip the palace test and the race factors. Whether one is
        // available is asked later, in PurchaseUnit.
        if (HelperUnit::IsHero(type, m_PlayerIndex)) {
            weights[type] = ConfigAI::UNIT_HERO_RATE;
            continue;
        }
        if (!HelperUnit::IsUnitPalaceUnlock(type, m_PlayerIndex)) continue;
        const std::string& race = ConfigUnit::Instance().GetUnitConstantData(type).Race;
        float weight = ConfigAI::HAMMER_UNIT_PURCHASE_RATE[GetHammerLevel(type)] * ConfigAI::UNIT_BASE_RATE;
        if (race == "Ocean" && CurrentSetting().MapType != GAME_MAP_TYPE::Custom) weight *= ConfigAI::UNIT_OCEAN_RATE;
        if (race == "Dragon") weight *= ConfigAI::UNIT_DRAGON_RATE;
        // Cut to a whole number once, after the last factor, so that the factors work on the exact
        // value.
        weights[type] = TruncateToInt(weight);
    }
    return weights;
}

// The first draw for which gold or room is short ends the recruiting, which is how the player saves up for a hero. A
// type that only lacks hammers or a free place makes way for the others, or gold would pile up behind it.
void BaseAI::PurchaseUnit() const {
    const ConfigPrice& prices = ConfigPrice::Instance();
    // A reference, so each pass sees the hammers that the recruits before it have left.
    const PlayerObjectDataVariable& purse = Player().DataVariable();
    ConfigAI::Weights weights = GetDicUnitPurchaseRate();
    // Each pass strikes off a type, adds a recruit or returns, so the loop ends. Only real
    // recruits count towards the maximum.
    for (int recruits = 0; recruits < MAX_RECRUITS && !weights.empty();) {
        const std::string type = NormalFunction::GetRandomForRate(weights);
        const bool isHero = HelperUnit::IsHero(type, m_PlayerIndex);
        const Price price =
            isHero ? prices.GetPriceHero(m_PlayerIndex, type) : prices.GetPriceUnit(m_PlayerIndex, type);
        // Gold is not asked here but in canPay: a lack of it ends the recruiting, while what fails
        // here only strikes off the type.
        const bool isOffered =
            (!isHero || HelperUnit::IsHeroAvailable(type, m_PlayerIndex)) && price.Hammer <= purse.Hammer;
        const std::optional<ReturnTableCreateTile> place =
            isOffered ? GetPurchasePosition(type, Player()) : std::nullopt;
        if (!place) {
            weights.erase(type);
            continue;
        }
        const bool canPay = isHero ? HelperUnit::CanPlayerPurchaseHero(type, m_PlayerIndex)
                                   : HelperUnit::CanPlayerPurchaseUnit(type, m_PlayerIndex, GetAIMaxPopulation());
        if (!canPay) return;
        CurrentGame().Action.CreateUnit(*place, type, purse.Color);
        ++recruits;
    }
}

// ---- Buildings ----

void BaseAI::PurchaseBuilding() const {
    std::vector<BaseCity*> castles;
    for (BaseCity* castle : CurrentMap().AllCastle()) {
        if (castle->PlayerIndex() != m_PlayerIndex) continue;
        // Castles with a palace go to the front, so if the first one has none, no castle has.
        castles.insert(castle->CheckBuilding("Palace") ? castles.begin() : castles.end(), castle);
    }
    if (!castles.empty() && !castles.front()->CheckBuilding("Palace")) BuildPalace(*castles.front());

    for (BaseCity* castle : castles) {
        if (castle->IsInAlert()) continue;
        // A new building comes before upgrades. Gold that runs short in one castle ends the round
        // for the castles after it.
        if (!PurchaseBuildingForCity(*castle) || !UpgradeBuildingForCity(*castle)) return;
    }
}

// False when the gold is short.
bool BaseAI::PurchaseBuildingForCity(BaseCity& castle) const {
    const CityBuildingSlots& slots = castle.DataVariable().ArrayBuilding;
    const auto free = std::ranges::find_if(slots, std::logical_not());
    // True, because gold is not what is lacking. The castle can still go on to its upgrades.
    if (free == slots.end()) return true;
    const int slot = static_cast<int>(free - slots.begin());
    const std::optional<std::string> building =
        slot == 0 ? DrawBuilding(castle, true, m_Config.DicBuilding) : ChooseOrdinaryBuilding(castle);
    return !building || Buy(castle, *building, slot, 0);
}

std::optional<std::string> BaseAI::ChooseOrdinaryBuilding(const BaseCity& castle) const {
    if (HelperBuilding::GetCurrentBuildingNumber(castle) >= HelperBuilding::GetCanBuildingNumber(castle)) return {};

    // Slot 0 is filled here: the caller looks for the first empty slot and comes this way only if
    // that is a later one.
    const std::string& main = castle.DataVariable().ArrayBuilding[0]->BuildingType;
    // The first missing building in the order of the list, without a draw: under a Bank with a
    // TownHall, Market comes before Gold.
    for (const std::string& building : ConfigAI::DIC_MAIN_BUILDING_BUILD_LIST.GetOr(main)) {
        if (!castle.CheckBuilding(building)) return building;
    }

    const auto [used, room] = Player().GetPopulation().Units;
    // The limit is the lower of the real room and the player's own cap. With a limit of 60, 54
    // used allows a barrack, as 59 < 60, and 55 does not.
    if (!castle.CheckBuilding("Barrack") && used + POPULATION_MARGIN < std::min(room, GetAIMaxPopulation())) {
        return "Barrack";
    }
    return DrawBuilding(castle, false, m_Config.DicBuilding);
}
