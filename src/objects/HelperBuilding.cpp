#include "objects/HelperBuilding.h"

#include <algorithm>

#include "game/MyGameManager.h"
#include "map/MapGame.h"
#include "objects/BaseCity.h"
#include "objects/ConfigBuilding.h"
#include "objects/ManagerBuildingData.h"
#include "objects/PlayerObjectData.h"

namespace {

bool IsBuiltInAnyCastle(const std::string& buildingType, int playerIndex) {
    return std::ranges::any_of(MapGame::Current().AllCastle(), [&](const BaseCity* castle) {
        return castle->PlayerIndex() == playerIndex && castle->CheckBuilding(buildingType);
    });
}

}  // namespace

int HelperBuilding::GetPalaceLevel(int playerIndex) {
    for (const BaseCity* castle : MapGame::Current().AllCastle()) {
        const std::optional<CityGameBuilding>& main = castle->DataVariable().ArrayBuilding[0];
        if (castle->PlayerIndex() == playerIndex && main && main->BuildingType == "Palace") return main->Level;
    }
    return 0;
}

int HelperBuilding::GetCurrentBuildingNumber(const BaseCity& city) {
    return CountOrdinaryBuildings(city.DataVariable().ArrayBuilding);
}

int HelperBuilding::GetCanBuildingNumber(const BaseCity& city) {
    const int byLevel = (city.DataVariable().Level + 1) / ConfigBuilding::BUILDING_PER_LEVEL;
    return std::min(byLevel + city.GetAttribute(GAME_ATTRIBUTE::BuildingNumber), MAX_BUILDING - 1);
}

bool HelperBuilding::GetBuildingCanUpgrade(const BaseCity& city, int slot) {
    const auto& [buildingType, level] = city.DataVariable().ArrayBuilding.at(slot).value();
    if (level >= ConfigBuilding::MAX_BUILDING_LEVEL) return false;
    if (ConfigBuilding::Instance().GetBuildingConstantData(buildingType).NoUpgrade) return false;
    return city.DataVariable().Level >= ConfigBuilding::UPGRADE_LEVEL_REQUIRE[level] ||
           ManagerBuildingData::Instance().GetAttribute(GAME_ATTRIBUTE::BoolIgnoreBuildingUpgradeLevel, buildingType,
                                                        city.PlayerIndex(), 0) > 0;
}

std::vector<std::string> HelperBuilding::GetCanBuildBuilding(const BaseCity& city, bool isMain) {
    const ConfigBuilding& buildings = ConfigBuilding::Instance();
    std::vector<std::string> types =
        buildings.GetBuildingListForRace(CurrentGame().Player.GetPlayerData(city.PlayerIndex()).Race);
    std::erase_if(types, [&](const std::string& type) {
        const BuildingDataConstant& row = buildings.GetBuildingConstantData(type);
        return !row.CanBuild || (row.UseType == BUILDING_USE_TYPE::Main) != isMain || city.CheckBuilding(type) ||
               (row.IsUnique && IsBuiltInAnyCastle(type, city.PlayerIndex()));
    });
    return types;
}
