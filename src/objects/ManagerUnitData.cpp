#include "objects/ManagerUnitData.h"

#include "core/HelperWord.h"
#include "events/ManagerGameEvent.h"
#include "game/ConfigDamage.h"
#include "game/MyGameManager.h"
#include "objects/ConfigUnit.h"
#include "objects/Experience.h"
#include "objects/HelperUnit.h"
#include "objects/Lists.h"
#include "objects/PlayerObjectData.h"
#include "upgrades/ConfigUpgradeHero.h"

namespace {

const UnitDataConstant& RowOf(const std::string& unitType) {
    return ConfigUnit::Instance().GetUnitConstantData(unitType);
}

int OwnerOf(PLAYER_COLOR color) { return CurrentGame().Player.GetPlayerIndexForColor(color); }

void AppendSpells(auto& records, const auto& spells) {
    for (const auto spell : spells) records.push_back({spell});
}

void GiveSpellsOfRow(UnitDataVariable& unit, const UnitDataConstant& row) {
    using enum SPELL_ACTIVE;
    unit.SpellActiveList.push_back({row.GetAttribute(GAME_ATTRIBUTE::Attack) == 0 ? Heal : Attack});
    AppendSpells(unit.SpellActiveList, row.SpellActiveList);
    AppendSpells(unit.SpellActiveList, std::array{Move, Stay, Garrison});
    if (row.CanCapture) unit.SpellActiveList.push_back({Capture});
    AppendSpells(unit.SpellAttributeList, row.SpellAttributeList);
    AppendSpells(unit.SpellPassiveList, row.SpellPassiveList);
    AppendSpells(unit.SpellAuraList, row.SpellAuraList);
}

void GiveUpgradesButAuras(UnitDataVariable& unit, const UnitDataGame& upgrades) {
    AppendSpells(unit.SpellActiveList, upgrades.SpellActiveList);
    AppendSpells(unit.SpellAttributeList, upgrades.SpellAttributeList);
    AppendSpells(unit.SpellPassiveList, upgrades.SpellPassiveList);
    for (const UPGRADE_UNIT_SPE speciality : upgrades.UpgradeUnitSpeList) unit.UpgradeSpeList.push_back(speciality);
}

// `career` is a hero's record with its owner, or the hero's own.
void MakeHero(UnitDataVariable& unit, const auto& career) {
    unit.Level = career.Level;
    unit.Exp = career.Exp;
    unit.AdditionalUpgradePoint = career.AdditionalUpgradePoint;
    unit.UpgradeHeroPoint = career.UpgradeHeroPoint;
    unit.UpgradeHeroSelect = career.UpgradeHeroSelect;
    for (const UPGRADE_HERO_POINT chosen : unit.GetChosenHeroPoints()) {
        const UpgradeUnitHeroPoint& point = ConfigUpgradeHero::Instance().GetUpgradePoint(chosen);
        if (point.SpellPassive)
            unit.SpellPassiveList.push_back({*point.SpellPassive});
        else if (point.SpellAttribute)
            unit.SpellAttributeList.push_back({*point.SpellAttribute});
    }
    unit.SpellActiveList.push_back({SPELL_ACTIVE::Transport});
}

}  // namespace

void ManagerUnitData::Init() { m_AllUnitData.assign(CurrentGame().Player.Count(), {}); }

AttributeMap ManagerUnitData::GetPromotionBonus(const std::string& unitType) {
    using enum GAME_ATTRIBUTE;
    const UnitDataConstant& row = RowOf(unitType);
    if (row.IsHero) return {};
    const int bonus = ConfigUnit::ARRAY_PROMOTEHERO_ATTRIBUTE_CHANGE.at(row.UnlockLevel);
    return {{Attack, bonus}, {DefendMelee, bonus}, {DefendRange, bonus}};
}

UnitDataCreate ManagerUnitData::GetCreateData(const UnitDataVariable& unit) const {
    const UnitDataConstant& row = RowOf(unit.UnitType);
    UnitDataCreate create{.Info = {.UnitType = row.UnitType,
                                   .UnitKind = row.UnitKind,
                                   .AttackType = row.AttackType,
                                   .DamageType = row.DamageType,
                                   .Team = CurrentGame().Player.GetTeamForColor(unit.Color),
                                   .PlayerIndex = OwnerOf(unit.Color),
                                   .IsHero = HelperUnit::IsHero(unit.Id),
                                   .IsAncient = row.IsAncient},
                          .DicAttribute = MakeAttributeTable(row.DicAttribute)};

    AttributeTable& attributes = create.DicAttribute;
    attributes[GAME_ATTRIBUTE::Population].Base = attributes[GAME_ATTRIBUTE::Price].Base = 0;
    attributes[GAME_ATTRIBUTE::Morale].Base = ConfigDamage::MORALE_MAX;
    attributes[GAME_ATTRIBUTE::MoraleReg].Base = ConfigDamage::MORALE_REG;
    for (const std::string* key : {&row.UnitType, &ALL_UNIT}) {
        const UnitDataGame* upgrades = FindUnitData(create.Info.PlayerIndex, *key);
        if (!upgrades) continue;
        for (const auto& [attribute, bonus] : upgrades->DicAttribute) attributes[attribute].Lasting += bonus;
    }
    for (const auto& [attribute, change] : ManagerGameEvent::Instance().GetClimateChanges())
        attributes[attribute].Modifier += change;
    if (create.Info.IsHero) {
        for (const auto& [attribute, bonus] : GetPromotionBonus(row.UnitType)) attributes[attribute].Base += bonus;
    }
    return create;
}

UnitDataVariable ManagerUnitData::GetRecruitData(int id, const UnitDataMapCreate& place) const {
    UnitDataVariable unit;
    unit.UnitType = place.UnitType;
    unit.Id = id;
    unit.Color = place.Color;
    unit.Name = HelperWord::GetNameUnit(place.UnitType);
    unit.AIState = place.AIState;
    unit.AlertNumber = place.AlertNumber;
    unit.BuffList = place.ListBuff;

    const int owner = OwnerOf(place.Color);
    const UnitDataConstant& row = RowOf(place.UnitType);
    GiveSpellsOfRow(unit, row);
    if (const UnitDataGame* upgrades = FindUnitData(owner, row.UnitType)) {
        GiveUpgradesButAuras(unit, *upgrades);
        AppendSpells(unit.SpellAuraList, upgrades->SpellAuraList);
    }
    if (const UnitDataGame* upgrades = FindUnitData(owner, ALL_UNIT)) GiveUpgradesButAuras(unit, *upgrades);
    return unit;
}

UnitDataVariable ManagerUnitData::GetVariableData(int id, const UnitDataMapCreate& place) const {
    UnitDataVariable unit = GetRecruitData(id, place);
    if (const GameHeroData* hero = HelperUnit::GetHeroData(id)) {
        MakeHero(unit, *hero);
    } else {
        unit.Level = GetStartLevel(place.Level.value_or(0));
        unit.Exp = ConfigGame::Instance().GetUnitExpRequireForLevelAll(unit.Level, true);
    }
    return unit;
}

UnitDataVariable ManagerUnitData::GetVariableDataForNewOwner(const UnitDataVariable& unit, PLAYER_COLOR color) const {
    UnitDataVariable convert = GetRecruitData(
        unit.Id,
        {.UnitType = unit.UnitType, .Color = color, .AIState = UNIT_AI_STATE::Search, .ListBuff = unit.BuffList});
    convert.Level = unit.Level;
    convert.Exp = unit.Exp;
    convert.Health = unit.Health;
    convert.ItemArray = unit.ItemArray;
    // Not from the owner's record of the hero, which is as old as the hero's last death.
    if (HelperUnit::IsHero(unit.Id)) MakeHero(convert, unit);
    return convert;
}

// ---- What the players have added ----

const UnitDataGame* ManagerUnitData::FindUnitData(int playerIndex, const std::string& unitType) const {
    return m_AllUnitData.at(playerIndex).Find(unitType);
}

int ManagerUnitData::GetAttribute(GAME_ATTRIBUTE attribute, const std::string& unitType, int playerIndex) const {
    const int value = RowOf(unitType).GetAttribute(attribute) + GetAddAttribute(attribute, unitType, playerIndex);
    // A map may have made the type cheaper than its discounts.
    return ConfigAttribute::OF_TYPE_ONLY.Contains(attribute) ? std::max(value, 0) : value;
}

int ManagerUnitData::GetAttribute(GAME_ATTRIBUTE attribute, const std::string& unitType, PLAYER_COLOR color) const {
    return GetAttribute(attribute, unitType, OwnerOf(color));
}

int ManagerUnitData::GetAddAttribute(GAME_ATTRIBUTE attribute, const std::string& unitType, int playerIndex) const {
    const auto under = [&](const std::string& key) {
        const UnitDataGame* upgrades = FindUnitData(playerIndex, key);
        return upgrades ? upgrades->DicAttribute.GetOr(attribute) : 0;
    };
    return under(unitType) + under(ALL_UNIT);
}

bool ManagerUnitData::CheckSpell(int playerIndex, const std::string& unitType, SPELL_PASSIVE spell) const {
    const UnitDataGame* upgrades = FindUnitData(playerIndex, unitType);
    return upgrades && ListContains(upgrades->SpellPassiveList, spell);
}

void ManagerUnitData::AddAttribute(int playerIndex, const std::string& unitType, GAME_ATTRIBUTE attribute, int value) {
    m_AllUnitData.at(playerIndex)[unitType].DicAttribute[attribute] += value;
}

void ManagerUnitData::AddSpellActive(int playerIndex, const std::string& unitType, SPELL_ACTIVE spell) {
    InsertInOrder(m_AllUnitData.at(playerIndex)[unitType].SpellActiveList, spell);
}

void ManagerUnitData::AddSpellAttribute(int playerIndex, const std::string& unitType, SPELL_ATTRIBUTE spell) {
    InsertInOrder(m_AllUnitData.at(playerIndex)[unitType].SpellAttributeList, spell);
}

void ManagerUnitData::AddSpellPassive(int playerIndex, const std::string& unitType, SPELL_PASSIVE spell) {
    InsertInOrder(m_AllUnitData.at(playerIndex)[unitType].SpellPassiveList, spell);
}

void ManagerUnitData::AddSpellAura(int playerIndex, const std::string& unitType, SPELL_AURA spell) {
    InsertInOrder(m_AllUnitData.at(playerIndex)[unitType].SpellAuraList, spell);
}

void ManagerUnitData::AddUpgradeUnitSpe(int playerIndex, const std::string& unitType, UPGRADE_UNIT_SPE speciality) {
    InsertInOrder(m_AllUnitData.at(playerIndex)[unitType].UpgradeUnitSpeList, speciality);
}
