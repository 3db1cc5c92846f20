#include <algorithm>
#include <cassert>

#include "game/MyGameManager.h"
#include "objects/BasePlayerObject.h"
#include "objects/BaseUnit.h"
#include "objects/ConfigUnit.h"
#include "objects/HelperUnit.h"
#include "objects/Lists.h"
#include "objects/ManagerItem.h"
#include "objects/ManagerUnitData.h"
#include "spells/ManagerSpellActive.h"
#include "spells/ManagerSpellAttribute.h"
#include "upgrades/ConfigUpgradeUnitSpe.h"
#include "upgrades/ManagerUpgradeHero.h"

namespace {

const SpellInfoActive& InfoOf(GameSpellActive spell) { return ManagerSpellActive::Instance().GetInfo(spell.SpellType); }

bool IsUsable(GameSpellActive spell, const BaseUnit& unit) {
    return ManagerSpellActive::Instance().GetSpell(spell.SpellType).GetSpellCanBeUse(unit);
}

bool IsMovingOrWaiting(GameSpellActive spell) {
    using enum SPELL_ACTIVE;
    return spell.SpellType == Move || spell.SpellType == Stay || spell.SpellType == Garrison;
}

bool IsMainAction(GameSpellActive spell) {
    return InfoOf(spell).IsDefaultSpell || spell.SpellType == SPELL_ACTIVE::Capture;
}

// A hero who has changed sides still has its record with the player it came from. The new owner may have a hero of the
// same type.
BasePlayerObject* FindHeroOwner(const BaseUnit& hero) {
    for (const auto& player : CurrentGame().Player.ListPlayer()) {
        if (player->GetHeroData(hero.Id())) return player.get();
    }
    return nullptr;
}

}  // namespace

// ---- Spells ----

bool BaseUnit::CheckSpell(SPELL_ACTIVE spell) const { return FindSpell(m_DataVariable.SpellActiveList, spell); }
bool BaseUnit::CheckSpell(SPELL_PASSIVE spell) const { return FindSpell(m_DataVariable.SpellPassiveList, spell); }
bool BaseUnit::CheckSpell(SPELL_ATTRIBUTE spell) const { return FindSpell(m_DataVariable.SpellAttributeList, spell); }
bool BaseUnit::CheckSpell(SPELL_AURA spell) const { return FindSpell(m_DataVariable.SpellAuraList, spell); }

void BaseUnit::AddSpell(SPELL_ACTIVE spell) { m_DataVariable.SpellActiveList.push_back({spell}); }

void BaseUnit::AddSpell(SPELL_PASSIVE spell) {
    m_DataVariable.SpellPassiveList.push_back({spell});
    RecheckVision();
}

void BaseUnit::AddSpell(SPELL_ATTRIBUTE spell) {
    m_DataVariable.SpellAttributeList.push_back({spell});
    ManagerSpellAttribute::Instance().OnAdd({spell}, *this);
}

void BaseUnit::AddSpell(SPELL_AURA spell) {
    m_DataVariable.SpellAuraList.push_back({spell});
    RecheckAuras();
}

void BaseUnit::RemoveSpell(SPELL_ACTIVE spell) { EraseSpell(m_DataVariable.SpellActiveList, spell); }

void BaseUnit::RemoveSpell(SPELL_PASSIVE spell) {
    EraseSpell(m_DataVariable.SpellPassiveList, spell);
    RecheckVision();
}

void BaseUnit::RemoveSpell(SPELL_ATTRIBUTE spell) {
    if (!CheckSpell(spell)) return;
    ManagerSpellAttribute::Instance().OnRemove({spell}, *this);
    EraseSpell(m_DataVariable.SpellAttributeList, spell);
}

void BaseUnit::RemoveSpell(SPELL_AURA spell) {
    EraseSpell(m_DataVariable.SpellAuraList, spell);
    RecheckAuras();
}

std::vector<GameSpellActive> BaseUnit::GetSpellActiveList(ACTIVE_SPELL_VIEW view) const {
    std::vector<GameSpellActive> spells = m_DataVariable.SpellActiveList;
    switch (view) {
        case ACTIVE_SPELL_VIEW::All: break;
        case ACTIVE_SPELL_VIEW::ActionBar:
            std::erase_if(spells, [this](auto spell) { return IsMovingOrWaiting(spell) || !IsUsable(spell, *this); });
            if (std::ranges::none_of(spells, IsMainAction)) spells.push_back({SPELL_ACTIVE::Stay});
            spells.push_back({SPELL_ACTIVE::Garrison});
            break;
        case ACTIVE_SPELL_VIEW::Skills:
            std::erase_if(spells, [](auto spell) { return InfoOf(spell).IsCommonSpell; });
            break;
        case ACTIVE_SPELL_VIEW::ReadyToUse:
            std::erase_if(spells, [this](auto spell) {
                return IsMovingOrWaiting(spell) || spell.SpellType == SPELL_ACTIVE::Transport || spell.CoolDown != 0 ||
                       !IsUsable(spell, *this);
            });
            break;
    }
    return spells;
}

std::vector<GameSpellPassive> BaseUnit::GetSpellPassiveList(PASSIVE_SPELL_VIEW view) const {
    if (view == PASSIVE_SPELL_VIEW::All) return m_DataVariable.SpellPassiveList;
    if (CheckBuffEffect(BUFF_EFFECT::SilencePassive)) return {};
    std::vector<GameSpellPassive> spells = m_DataVariable.SpellPassiveList;
    std::erase_if(spells, [](GameSpellPassive spell) { return spell.CoolDown != 0; });
    return spells;
}

std::optional<GameSpellActive> BaseUnit::GetSpellActive(SPELL_ACTIVE spell) const {
    const GameSpellActive* record = FindSpell(m_DataVariable.SpellActiveList, spell);
    return record ? std::optional(*record) : std::nullopt;
}

GameSpellActive BaseUnit::GetDefaultSpell() const {
    for (const GameSpellActive spell : m_DataVariable.SpellActiveList) {
        if (spell.SpellType != SPELL_ACTIVE::Stay && InfoOf(spell).IsDefaultSpell && IsUsable(spell, *this))
            return spell;
    }
    return {SPELL_ACTIVE::Stay};
}

void BaseUnit::AddSpellCoolDown(SPELL_ACTIVE spell, int turns) {
    if (GameSpellActive* record = FindSpell(m_DataVariable.SpellActiveList, spell)) {
        record->CoolDown = std::max(record->CoolDown + turns, 0);
    }
}

void BaseUnit::SetSpellCoolDown(SPELL_ACTIVE spell, int turns) {
    if (GameSpellActive* record = FindSpell(m_DataVariable.SpellActiveList, spell)) record->CoolDown = turns;
}

void BaseUnit::SetAllSpellCoolDown(int turns) {
    for (GameSpellActive& spell : m_DataVariable.SpellActiveList) {
        if (!InfoOf(spell).CantReduceCoolDown) spell.CoolDown = turns;
    }
}

// ---- Items and specialities ----

void BaseUnit::SetItem(int slot, const std::string& itemType) {
    std::optional<UnitGameItem> item;  // made first: `itemType` may be the name in this very slot
    if (!itemType.empty()) item = {itemType, true};

    std::optional<UnitGameItem>& held = m_DataVariable.ItemArray.at(slot);
    if (held) ManagerItem::Instance().OnRemove(*this, held->ItemType);
    held = std::move(item);
    if (held) ManagerItem::Instance().OnAdd(*this, held->ItemType);
}

bool BaseUnit::CheckUpgradeSpe(UPGRADE_UNIT_SPE speciality) const {
    return ListContains(m_DataVariable.UpgradeSpeList, speciality);
}

void BaseUnit::AddUpgradeSpe(UPGRADE_UNIT_SPE speciality) {
    // An attribute spell that reads the speciality comes off without it and goes on again with it.
    const std::optional<SPELL_ATTRIBUTE> reader =
        ConfigUpgradeUnitSpe::Instance().GetUpgrade(speciality).SpellAttribute;
    for (const GameSpellAttribute spell : GetSpellAttributeList()) {
        if (spell.SpellType == reader) ManagerSpellAttribute::Instance().OnRemove(spell, *this);
    }
    m_DataVariable.UpgradeSpeList.push_back(speciality);
    for (const GameSpellAttribute spell : GetSpellAttributeList()) {
        if (spell.SpellType == reader) ManagerSpellAttribute::Instance().OnAdd(spell, *this);
    }
}

// ---- Heroes ----

void BaseUnit::AddUpgradeHero(int slot) {
    if (m_DataVariable.UpgradeHeroSelect.at(slot)) return;
    m_DataVariable.UpgradeHeroSelect[slot] = true;
    ManagerUpgradeHero::Instance().OnAdd(*this, m_DataVariable.UpgradeHeroPoint[slot]);
}

void BaseUnit::ResetHeroUpgrade() {
    const ManagerUpgradeHero& boards = ManagerUpgradeHero::Instance();
    for (const UPGRADE_HERO_POINT point : m_DataVariable.GetChosenHeroPoints()) boards.OnRemove(*this, point);
    m_DataVariable.UpgradeHeroPoint = boards.GetRandomUpgradePointForUnit(m_Info.UnitType);
    m_DataVariable.UpgradeHeroSelect.assign(HERO_BOARD_SLOTS, false);
}

void BaseUnit::TakeBoardOf(const GameHeroData& hero) {
    m_DataVariable.UpgradeHeroPoint = hero.UpgradeHeroPoint;
    m_DataVariable.UpgradeHeroSelect.assign(HERO_BOARD_SLOTS, false);
}

void BaseUnit::UpgradeToHero() {
    const GameHeroData* record = PlayerOf(PlayerIndex()).GetHeroData(m_Info.UnitType);
    assert(record);
    m_Info.IsHero = true;
    TakeBoardOf(*record);

    for (int slot = 0; slot < UNIT_ITEM_SLOTS; ++slot) SetItem(slot, "");
    if (!CheckSpell(SPELL_ACTIVE::Transport)) AddSpell(SPELL_ACTIVE::Transport);
    for (const auto& [attribute, bonus] : ManagerUnitData::GetPromotionBonus(m_Info.UnitType)) {
        AddAttribute(attribute, bonus, ATTRIBUTE_CHANNEL::Lasting);
    }
}

void BaseUnit::StoreHeroData() const {
    if (!m_Info.IsHero) return;
    BasePlayerObject* owner = FindHeroOwner(*this);
    if (!owner) return;

    GameHeroData fallen{.Id = Id(),
                        .UnitType = m_Info.UnitType,
                        .Level = m_DataVariable.Level,
                        .Exp = m_DataVariable.Exp,
                        .IsDead = true,
                        .CoolDown = HelperUnit::GetHeroPurchaseCoolDown(m_DataVariable.Level),
                        .ItemArray = {},
                        .AdditionalUpgradePoint = m_DataVariable.AdditionalUpgradePoint,
                        .UpgradeHeroPoint = m_DataVariable.UpgradeHeroPoint,
                        .UpgradeHeroSelect = m_DataVariable.UpgradeHeroSelect};
    for (int slot = 0; slot < UNIT_ITEM_SLOTS; ++slot) {
        if (const auto& item = m_DataVariable.ItemArray[slot]) fallen.ItemArray[slot] = item->ItemType;
    }
    owner->SetHeroData(m_Info.UnitType, fallen);
}
