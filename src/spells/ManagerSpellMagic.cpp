/*
 * Fills the registry of players' magics family by family and works out, for one player, whether a
 * magic is unlocked, whether it can be cast now and what it costs. Costs start from the spell's
 * own numbers and are then adjusted by the attribute that GetModifier reads. Being unlocked and
 * being able to cast are separate answers: neither function asks the other.
 */
#include "spells/ManagerSpellMagic.h"

#include <algorithm>

#include "game/GameSetting.h"
#include "game/MyGameManager.h"
#include "objects/BasePlayerObject.h"
#include "objects/HelperBuilding.h"
#include "spells/SpellFamilies.h"

namespace {

int GetModifier(const BaseSpellMagic& magic, int playerIndex, GAME_ATTRIBUTE attribute) {
    return magic.Info().GodType ? 0 : CurrentGame().Player.GetPlayerAttribute(playerIndex, attribute);
}

}  // namespace

ManagerSpellMagic::ManagerSpellMagic() : SpellRegistry(std::make_unique<BaseSpellMagic>(SpellInfoMagic{})) {
    magic::RegisterHuman(*this);
    magic::RegisterUndead(*this);
    magic::RegisterSteam(*this);
    magic::RegisterWild(*this);
    magic::RegisterDwarf(*this);
    magic::RegisterGods(*this);

    SortListed({});
}

bool ManagerSpellMagic::IsSpellUnlock(SPELL_MAGIC magic, int playerIndex) const {
    const GAME_TYPE type = CurrentSetting().GameType;
    if (type == GAME_TYPE::HeroChallenge || type == GAME_TYPE::UnitChallenge) return true;
    return HelperBuilding::GetPalaceLevel(playerIndex) >= GetInfo(magic).UnlockLevel;
}

bool ManagerSpellMagic::CanPlayerUseSpell(SPELL_MAGIC magic, int playerIndex) const {
    const BasePlayerObject& player = PlayerOf(playerIndex);
    // Has comes first, so an id without a class is refused before its cooldown or cost is read.
    // Mana equal to the cost is enough.
    return Has(magic) && player.GetMagicCoolDown(magic) < 1 &&
           player.GetResource(GAME_RESOURCE::Mana) >= GetMagicManaCost(magic, playerIndex);
}

int ManagerSpellMagic::GetMagicManaCost(SPELL_MAGIC magic, int playerIndex) const {
    const BaseSpellMagic& spell = GetSpell(magic);
    return spell.GetManaCost(playerIndex) + GetModifier(spell, playerIndex, GAME_ATTRIBUTE::MagicManaAdd);
}

int ManagerSpellMagic::GetMagicCoolDown(SPELL_MAGIC magic, int playerIndex) const {
    const BaseSpellMagic& spell = GetSpell(magic);
    const int reduction = GetModifier(spell, playerIndex, GAME_ATTRIBUTE::MagicCoolDownReduce);
    // A cooldown of 3 with a reduction of 5 gives max(0, -2), which is 0.
    return std::max(0, spell.GetCoolDown(playerIndex) - reduction);
}
