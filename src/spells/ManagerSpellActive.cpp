#include "spells/ManagerSpellActive.h"

#include "spells/SpellFamilies.h"

namespace {

struct UnknownSpell final : BaseSpellActive {
    UnknownSpell() : BaseSpellActive({}) {}

    bool GetSpellCanBeUse(const BaseUnit&) const override { return false; }
};

}  // namespace

ManagerSpellActive::ManagerSpellActive() : SpellRegistry(std::make_unique<UnknownSpell>()) {
    active::RegisterCommon(*this);
    active::RegisterHuman(*this);
    active::RegisterUndead(*this);
    active::RegisterSteam(*this);
    active::RegisterWild(*this);
    active::RegisterDwarf(*this);
    active::RegisterNeutral(*this);
    active::RegisterDragons(*this);
    active::RegisterElements(*this);
    active::RegisterHeroes(*this);
    active::RegisterConjurer(*this);

    using enum SPELL_ACTIVE;
    // clang-format off
    SortListed({{Attack, Heal}, {Move}, {Stay, StunBash}, {RageHit}, {AngelHit}, {ThiefRun}, {BrigandHit, ConchAttack},
        {WhaleAttack}, {TearWounds, StoneCurse}, {DwarfSmallHit, DwarfStunHit}, {DwarfPowerShoot, DwarfCleanHeal},
        {DwarfRepair, CloseFort}, {ElementMix, ElementAttackAir}, {DemonHit, Meteorite}, {IceZone}, {Blink, PowerShoot},
        {SilenceShoot}, {MoveShoot, MartialHit}});
    // clang-format on
}
