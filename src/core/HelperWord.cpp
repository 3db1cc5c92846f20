#include "core/HelperWord.h"

#include "core/ConfigWord.h"
#include "engine/base/Strings.h"
#include "objects/ConfigUnit.h"

std::string HelperWord::GetNameUnit(const std::string& unitType) {
    const std::string& ownName = ConfigUnit::Instance().GetUnitConstantData(unitType).DisplayName;
    return ownName.empty() ? ConfigWord::Instance().GetWord("UNIT_NAME_" + ToUpper(unitType)) : ownName;
}

std::string HelperWord::GetNameCity(const std::string& cityType) {
    return ConfigWord::Instance().GetWord("CITY_NAME_" + ToUpper(cityType));
}
