/*
 * Turns a building into attribute changes and spells on its city. A new building brings both, a
 * loaded one only its attributes, and a removal takes both back. The attributes join the table's
 * values with the owner's additions, while the spells come from the table row alone.
 */
#include "objects/ManagerBuilding.h"

#include "objects/BaseCity.h"
#include "objects/ConfigBuilding.h"
#include "objects/ManagerBuildingData.h"

namespace {

// `sign` is 1 to give and -1 to take back. The values are worked out afresh on each call, so a
// removal cancels what was given only while the building's level, the owner and the owner's
// additions are the same as then.
void AddAttributes(const CityGameBuilding& building, BaseCity& city, int sign) {
    const AttributeMap attributes =
        ManagerBuildingData::Instance().GetDictionaryAttr(building.BuildingType, city.PlayerIndex(), building.Level);
    for (const auto& [attribute, value] : attributes) {
        city.AddAttribute(attribute, sign * value, ATTRIBUTE_CHANNEL::Modifier);
    }
}

}  // namespace

void ManagerBuilding::OnInitial(const CityGameBuilding& building, BaseCity& city) const {
    AddAttributes(building, city, 1);
}

void ManagerBuilding::OnAdd(const CityGameBuilding& building, BaseCity& city) const {
    AddAttributes(building, city, 1);
    const BuildingDataConstant& row = ConfigBuilding::Instance().GetBuildingConstantData(building.BuildingType);
    if (row.SpellPassiveCity) city.AddSpell(*row.SpellPassiveCity, building.Level);
    if (row.SpellAura) city.AddSpell(*row.SpellAura, building.Level);
}

void ManagerBuilding::OnRemove(const CityGameBuilding& building, BaseCity& city) const {
    AddAttributes(building, city, -1);
    const BuildingDataConstant& row = ConfigBuilding::Instance().GetBuildingConstantData(building.BuildingType);
    if (row.SpellPassiveCity) city.RemoveSpell(*row.SpellPassiveCity);
    if (row.SpellAura) city.RemoveSpell(*row.SpellAura);
}
