#include "ui/play/NodeUnitInfo.h"

#include "core/HelperWord.h"
#include "engine/widgets/Image.h"
#include "objects/ConfigUnit.h"
#include "objects/ManagerUnitData.h"
#include "ui/play/PlayPictures.h"

namespace {

constexpr int PIP_COUNT = 5;

}  // namespace

std::string GetRangeText(UNIT_ATTACK_TYPE type, int min, int max) {
    return type == UNIT_ATTACK_TYPE::Melee ? HelperWord::GetNameAttackType(type) : Format("{0}-{1}", min, max);
}

void NodeUnitInfo::SetUnit(const std::string& unitType, std::optional<int> playerIndex) {
    const UnitDataConstant& row = ConfigUnit::Instance().GetUnitConstantData(unitType);
    const auto valueOf = [&](GAME_ATTRIBUTE attribute) {
        return playerIndex ? ManagerUnitData::Instance().GetAttribute(attribute, unitType, *playerIndex)
                           : row.GetAttribute(attribute);
    };
    Get<Image>("Image (1)/Image (1)").SetSprite(GetUnitFace(unitType));
    SetText("Text", HelperWord::GetNameUnit(unitType));
    SetText("Panel (1)/Text (1)", HelperWord::GetInfoUnit(unitType));
    SetText("Panel (1)/Panel/Image (3)/Text", HelperWord::GetNameUnitKind(row.UnitKind));
    SetText("Panel (1)/Panel/Image (4)/Text", GetRangeText(row.AttackType, valueOf(GAME_ATTRIBUTE::AttackRangeMin),
                                                           valueOf(GAME_ATTRIBUTE::AttackRangeMax)));
    SetText("Panel (1)/Panel/Image (5)/Text", HelperWord::GetNameDamageType(row.DamageType));

    const bool isFighter = row.GetAttribute(GAME_ATTRIBUTE::Attack) > 0;
    Child("Panel/Panel (0)").SetActive(isFighter);
    Child("Panel/Panel (1)").SetActive(!isFighter);

    const std::array scores{row.AbilityDamage, row.AbilityHeal, row.AbilityDefend, row.AbilitySupport};
    for (std::size_t line = 0; line < scores.size(); ++line) {
        for (int pip = 0; pip < PIP_COUNT; ++pip)
            Child(Format("Panel/Panel ({0})/Image (1)/Image ({1})", line, pip)).SetActive(pip < scores[line]);
    }
}
