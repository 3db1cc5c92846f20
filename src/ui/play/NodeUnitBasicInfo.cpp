#include "ui/play/NodeUnitBasicInfo.h"

#include "core/HelperWord.h"
#include "engine/widgets/Image.h"
#include "engine/widgets/Text.h"
#include "objects/BaseUnit.h"
#include "objects/ConfigUnit.h"
#include "ui/play/NodeUnitInfo.h"
#include "ui/play/PlayPictures.h"

namespace {

// `unit` has the attributes and `info` the kinds; the row of a type has both.
template <class Unit, class Info>
void ShowTraitChips(Node& parent, const Unit& unit, const Info& info, bool canCapture) {
    using enum GAME_ATTRIBUTE;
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
        canCapture ? "" : Word("UNIT_BASIC_WORD_CANTCAPTURE"),
    };

    parent.Get<Image>("Image (5)/Icon")
        .SetSprite("UI/Icons", info.AttackType == UNIT_ATTACK_TYPE::Melee ? "crossed-swords" : "high-shot");
    int number = 4;
    for (const std::string& text : chips) {
        const std::string chip = Format("Image ({0})", number++);
        parent.Child(chip).SetActive(!text.empty());
        parent.Get<Text>(chip + "/Text").SetText(text);
    }
}

}  // namespace

void NodeUnitBasicInfo::SetUnit(const BaseUnit& unit) {
    SetText("Image_Text/Text", HelperWord::GetInfoUnit(unit.Info().UnitType));
    ShowTraitChips(GetNode(), unit, unit.Info(), unit.CheckSpell(SPELL_ACTIVE::Capture));

    const BATTLE_STATE state = unit.BattleState();
    Child("Badge").SetActive(state != BATTLE_STATE::Nothing);
    Get<Image>("Badge/Icon").SetSprite(GetBattleStateIcon(state));
    SetText("Badge/Text", HelperWord::GetInfoBattleState(state));
}

void NodeUnitBasicInfo::ShowType(Node& chips, const UnitDataConstant& row) {
    ShowTraitChips(chips, row, row, row.CanCapture);
}
