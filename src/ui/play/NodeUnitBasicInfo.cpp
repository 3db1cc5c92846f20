#include "ui/play/NodeUnitBasicInfo.h"

#include "core/HelperWord.h"
#include "engine/widgets/Image.h"
#include "objects/BaseUnit.h"
#include "ui/play/NodeUnitInfo.h"

void NodeUnitBasicInfo::SetUnit(const BaseUnit& unit) {
    using enum GAME_ATTRIBUTE;
    const UnitGameInfo& info = unit.Info();
    const auto has = [&](GAME_ATTRIBUTE attribute) { return unit.GetAttribute(attribute) > 0; };
    const auto name = [&](GAME_ATTRIBUTE attribute) {
        return has(attribute) ? HelperWord::GetNameAttribute(attribute) : "";
    };
    const std::string chips[] = {
        HelperWord::GetNameUnitKind(info.UnitKind),
        GetRangeText(info.AttackType, unit.GetAttribute(AttackRangeMin), unit.GetAttribute(AttackRangeMax)),
        HelperWord::GetNameDamageType(info.DamageType),
        name(BoolFlyVision),
        name(BoolAttackMove),
        has(BoolMoveAttack) ? "" : Word("UNIT_BASIC_WORD_CANTMOVEATTACK"),
        has(BoolAttackFly) ? "" : Word("UNIT_BASIC_WORD_CANTATTACKAIR"),
        name(BoolRangeCounter),
        name(BoolIgnoreMorale),
        name(BoolIgnoreZoc),
        name(BoolUnstoppable),
        name(BoolNoHeal),
        name(BoolNoHpReg),
        info.IsAncient ? Word("UNIT_BASIC_WORD_ACIENT") : "",
        unit.CheckSpell(SPELL_ACTIVE::Capture) ? "" : Word("UNIT_BASIC_WORD_CANTCAPTURE"),
    };

    SetText("Image_Text/Text", HelperWord::GetInfoUnit(info.UnitType));
    Get<Image>("Image (5)/Icon")
        .SetSprite("UI/Icons", info.AttackType == UNIT_ATTACK_TYPE::Melee ? "crossed-swords" : "high-shot");
    int number = 4;
    for (const std::string& text : chips) {
        const std::string chip = Format("Image ({0})", number++);
        Child(chip).SetActive(!text.empty());
        SetText(chip + "/Text", text);
    }
}
