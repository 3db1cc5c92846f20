#include "game/ConfigDamage.h"

#include <algorithm>
#include <cassert>
#include <cmath>
#include <stdexcept>

#include "engine/base/Format.h"

namespace {

// clang-format off
constexpr EnumTable<DAMAGE_NUMBER_FACTOR_CHANCE, float, 15> DIC_NUMBER_FACTOR_CHANCE{{
    1.0f,  // Certain
    1.5f,  // High
    2.0f,  // Mid
    4.0f,  // Low
    8.0f,  // VeryLow
    0.4f,  // Around
    1.5f,  // Tile
    2.5f,  // TileAttack
    1.1f,  // AtkRed
    5.0f,  // HeroAtkRed
    0.7f,  // AtkRedAoe
    0.5f,  // Half
    1.8f,  // KnowledgeBattleKind
    0.5f,  // HammerUp
    0.4f,  // Aura
}};

constexpr EnumTable<SPELL_NUMBER_FACTOR_CHANGE, float, 5> DIC_SPELL_NUMBER_FACTOR_CHANCE{{
    0.8f,  // Single
    0.6f,  // SingleCdr
    0.5f,  // Aoe
    0.4f,  // AoeCdr
    1.0f,  // Passive
}};

struct KindFactor {
    float Base;
    std::array<float, 5> Levels;
};

constexpr EnumTable<DAMAGE_NUMBER_FACTOR_KIND, KindFactor, 5> DIC_NUMBER_FACTOR_KIND{{{
    {1.8f, {1.0f, 1.4f, 1.8f}},              // Exp
    {4.0f, {3.0f, 2.0f, 3.0f, 4.0f}},        // Hammer
    {4.0f, {1.0f, 1.6f, 2.5f}},              // Knowledge
    {2.5f, {1.0f, 1.5f, 2.0f, 3.0f, 4.0f}},  // Item
    {3.0f, {1.0f, 3.0f}},                    // Hero
}}};
// clang-format on

constexpr float GetUnitValue(GAME_ATTRIBUTE attribute) {
    const auto& table = ConfigDamage::DIC_ATTRIBUTE_NUMBER;
    const auto entry = std::ranges::find(table, attribute, &std::pair<GAME_ATTRIBUTE, float>::first);
    assert(entry != table.end());
    return entry->second;
}

constexpr EnumTable<DAMAGE_NUMBER_SPELL_KIND, float, 6> DIC_NUMBER_SPELL_KIND{{
    GetUnitValue(GAME_ATTRIBUTE::RateDamageSend),  // DamageRate
    0.8f,                                          // DamageConstant
    1.5f,                                          // DamageTurn
    2.0f,                                          // HealConstant
    0.8f,                                          // MoraleConstant
    GetUnitValue(GAME_ATTRIBUTE::RateCrit),        // RateCrit
}};

float Scale(float value, DAMAGE_NUMBER_FACTOR_CHANCE chance, DAMAGE_NUMBER_FACTOR_KIND kind, int level) {
    const KindFactor& factor = DIC_NUMBER_FACTOR_KIND[kind];
    assert(factor.Levels.at(level) > 0);
    return value * DIC_NUMBER_FACTOR_CHANCE[chance] * factor.Base * factor.Levels[level];
}

}  // namespace

int ConfigDamage::GetDamageNumber(GAME_ATTRIBUTE attribute, DAMAGE_NUMBER_FACTOR_CHANCE chance,
                                  DAMAGE_NUMBER_FACTOR_KIND kind, int level) {
    return static_cast<int>(std::ceil(Scale(GetUnitValue(attribute), chance, kind, level)));
}

int ConfigDamage::GetDamageNumber(GAME_ATTRIBUTE attribute, SPELL_NUMBER_FACTOR_CHANGE spellChance,
                                  DAMAGE_NUMBER_FACTOR_CHANCE chance, DAMAGE_NUMBER_FACTOR_KIND kind, int level) {
    const float value = GetUnitValue(attribute) * DIC_SPELL_NUMBER_FACTOR_CHANCE[spellChance];
    return static_cast<int>(std::ceil(Scale(value, chance, kind, level)));
}

int ConfigDamage::GetSpellDamageNumber(DAMAGE_NUMBER_SPELL_KIND spellKind, SPELL_NUMBER_FACTOR_CHANGE spellChance,
                                       DAMAGE_NUMBER_FACTOR_CHANCE chance, DAMAGE_NUMBER_FACTOR_KIND kind, int level,
                                       int coolDown) {
    const float value = DIC_NUMBER_SPELL_KIND[spellKind] * DIC_SPELL_NUMBER_FACTOR_CHANCE[spellChance];
    const auto turns = static_cast<float>(coolDown);
    const float waiting = std::max(1.0f, turns + turns * -0.05f * turns);  // each further turn adds a little less
    return static_cast<int>(Scale(value, chance, kind, level) * waiting);
}

int ConfigDamage::GetSpellDamageNumber(DAMAGE_NUMBER_SPELL_KIND spellKind, SPELL_NUMBER_FACTOR_CHANGE spellChance,
                                       DAMAGE_NUMBER_FACTOR_CHANCE chance, DAMAGE_NUMBER_FACTOR_KIND kind, int level,
                                       SPELL_ACTIVE spell) {
    const int* coolDown = GetBalanceCoolDowns().Find(spell);
    if (!coolDown) throw std::logic_error(Format("GetBalanceCoolDowns lacks the spell {0}", EnumName(spell)));
    return GetSpellDamageNumber(spellKind, spellChance, chance, kind, level, *coolDown);
}

const OrderedMap<SPELL_ACTIVE, int>& ConfigDamage::GetBalanceCoolDowns() {
    using enum SPELL_ACTIVE;
    // clang-format off
    static const OrderedMap<SPELL_ACTIVE, int> coolDowns{
        {AimShoot, 4}, {AngelHit, 4}, {ArmorBreak, 4}, {Assassinate, 3}, {AxeManHit, 4}, {AxeThrow, 2}, {BrigandHit, 4},
        {CannonFire, 4}, {Charge, 4}, {ChinchouHit, 3}, {ConchAttack, 4}, {DrillCharge, 3}, {DwarfKnightHit, 4},
        {DwarfSmallHit, 3}, {DwarfSniperHit, 3}, {DwarfStunHit, 4}, {ElementAttackEarth, 5}, {ElementAttackFire, 2},
        {ElementAttackWater, 2}, {FireBomb, 2}, {FireShellAoe, 0}, {FireShellSingle, 0}, {FootBreak, 4}, {Freeze, 1},
        {GhostCurse, 4}, {Hamstring, 4}, {JusticeHammer, 5}, {LineFire, 4}, {MermaidSong, 5}, {PlagueDrug, 3},
        {PowerHit, 4}, {RageHit, 4}, {ScareAttack, 4}, {SeahorseHit, 4}, {SeigeGun, 3}, {ShieldBash, 4}, {Sink, 5},
        {SkeletonHit, 3}, {SteadyShot, 4}, {SuperJumpHit, 4}, {Swipe, 4}, {TankHit, 4}, {TearWounds, 4},
        {TombPlague, 3}, {VampireKiss, 4}, {WindDraw, 4},
    };
    // clang-format on
    return coolDowns;
}
