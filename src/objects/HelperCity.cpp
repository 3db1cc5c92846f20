#include "objects/HelperCity.h"

#include <algorithm>

#include "core/ConfigRace.h"
#include "game/ConfigPrice.h"
#include "game/MyGameManager.h"
#include "map/MapGame.h"
#include "objects/BaseCity.h"
#include "objects/BasePlayerObject.h"
#include "objects/ConfigCity.h"
#include "objects/ConfigUnit.h"
#include "objects/HelperBuilding.h"
#include "objects/Lists.h"

namespace {

bool IsUnitOf(const std::string& race, const std::string& unitType) {
    return ListContains(ConfigRace::Instance().GetUnitList(race), unitType);
}

bool IsHeroOf(const std::string& race, const std::string& unitType) {
    return ListContains(ConfigRace::Instance().GetHeroList(race), unitType);
}

const BasePlayerObject& OwnerOf(const BaseCity& city) { return PlayerOf(city.PlayerIndex()); }

bool HoldsCity(int playerIndex, std::string_view cityType) {
    return std::ranges::any_of(MapGame::Current().AllCity(), [&](const BaseCity* city) {
        return city->PlayerIndex() == playerIndex && city->Info().CityType == cityType;
    });
}

// A castle with a mercenary camp also recruits the people of the camps that its owner holds.
bool CanCastleRecruit(const BaseCity& castle, const std::string& unitType) {
    const BasePlayerObject& owner = OwnerOf(castle);
    if (IsUnitOf(owner.DataVariable().Race, unitType) || ListContains(owner.GetMyHeroCreateList(), unitType))
        return true;
    if (IsHeroOf("Mercenary", unitType) || unitType == "MartialArtist") return true;
    if (!castle.CheckBuilding("MercenaryCamp")) return false;
    for (const auto& [camp, race] : ConfigCity::LIST_RECRUIT_CITY) {
        if (!ConfigCity::IsCastle(camp) && IsUnitOf(race, unitType)) return HoldsCity(owner.PlayerIndex(), camp);
    }
    return false;
}

// Whether the city has work to do for which `canPay(building type, level)`. A market and a bank stand for whatever
// might go into an empty slot.
bool HasWork(const BaseCity& city, const auto& canPay) {
    if (!city.Info().IsBuilding) return false;
    const CityBuildingSlots& slots = city.DataVariable().ArrayBuilding;
    if (HelperCity::CanAddBuilding(city) && canPay("Market", 0)) return true;
    if (!slots[0] && canPay("Bank", 0)) return true;
    for (int slot = 0; slot < MAX_BUILDING; ++slot) {
        if (!slots[slot] || !HelperBuilding::GetBuildingCanUpgrade(city, slot)) continue;
        if (canPay(slots[slot]->BuildingType, slots[slot]->Level + 1)) return true;
    }
    return false;
}

}  // namespace

bool HelperCity::CanAddBuilding(const BaseCity& city) {
    return city.Info().IsBuilding &&
           HelperBuilding::GetCurrentBuildingNumber(city) < HelperBuilding::GetCanBuildingNumber(city);
}

bool HelperCity::CanUpgradeCity(const BaseCity& city) {
    return HasWork(city, [](const std::string&, int) { return true; });
}

bool HelperCity::CanUpgradeCityGold(const BaseCity& city, int gold) {
    return HasWork(city, [&](const std::string& buildingType, int level) {
        return gold >= ConfigPrice::Instance().GetPriceBuilding(city.PlayerIndex(), city, buildingType, level);
    });
}

CastlePopulation HelperCity::GetCastlePopulation(const BaseCity& city) {
    return {city.GetAttribute(GAME_ATTRIBUTE::Population), city.GetAttribute(GAME_ATTRIBUTE::PopulationHero)};
}

bool HelperCity::CanRecruitUnit(const BaseCity& city, const std::string& unitType, const UnitDataConstant& row,
                                int playerIndex) {
    return city.PlayerIndex() == playerIndex && !city.IsInAlert() && CanCityRecruitUnitType(city, unitType, row) &&
           CheckCityRecruitNumber(city, playerIndex);
}

bool HelperCity::CanCityRecruitUnitType(const BaseCity& city, const std::string& unitType,
                                        const UnitDataConstant& row) {
    const std::string& cityType = city.Info().CityType;
    if (cityType == "Castle") return CanCastleRecruit(city, unitType);
    const char* race = ConfigCity::GetRecruitRace(cityType);
    if (!race) return false;
    if (IsUnitOf(race, unitType)) return true;
    return ConfigCity::IsCastle(cityType) &&
           (IsHeroOf(race, unitType) ||
            (row.Race == race && ListContains(OwnerOf(city).GetMyHeroCreateList(), unitType)));
}

bool HelperCity::CheckCityRecruitNumber(const BaseCity& city, int playerIndex) {
    if (CurrentGame().Turn() == 1 && CurrentGame().Player.IsAIPlayer(playerIndex)) return true;
    return city.DataVariable().RecruitNumber < city.GetAttribute(GAME_ATTRIBUTE::RecruitNumber);
}
