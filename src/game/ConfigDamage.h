#pragma once

#include <array>
#include <utility>

#include "core/ConfigAttribute.h"
#include "core/ConfigGame.h"
#include "spells/SpellIds.h"

// clang-format off
// How seldom a bonus gets to work. The rarer, the larger its number.
ENUM(DAMAGE_NUMBER_FACTOR_CHANCE, Certain, High, Mid, Low, VeryLow, Around, Tile, TileAttack, AtkRed, HeroAtkRed,
    AtkRedAoe, Half, KnowledgeBattleKind, HammerUp, Aura);
// The shape of the spell that carries a bonus. Cdr: its cooldown can be shortened as well.
ENUM(SPELL_NUMBER_FACTOR_CHANGE, Single, SingleCdr, Aoe, AoeCdr, Passive);
// What the player pays for a bonus with.
ENUM(DAMAGE_NUMBER_FACTOR_KIND, Exp, Hammer, Knowledge, Item, Hero);
// Which of a spell's values a bonus raises.
ENUM(DAMAGE_NUMBER_SPELL_KIND, DamageRate, DamageConstant, DamageTurn, HealConstant, MoraleConstant, RateCrit);
// clang-format on

// The constants of combat, and the exchange rates from which upgrades, buffs and spells work out their numbers, so
// that two bonuses of the same price are worth about the same. It depends on no other table, so all may ask it.
struct ConfigDamage {
    static constexpr float RATE_RESIST_MIN = 0.1f;        // this much of a blow passes any resistance
    static constexpr float HERO_MAGIC_FIX = 0.5f;         // this much of a player's magic reaches a hero
    static constexpr float SPELL_LEVEL_INCREASE = 0.05f;  // growth of a scaled number with each spell level
    static constexpr float MORALE_RATE = 0.75f;           // how closely morale follows a change of health
    static constexpr int MORALE_MAX = 100;
    static constexpr int MORALE_REG = 10;
    static constexpr float MORALE_DAMAGE_RATE = 0.5f;  // the share of a blow that depends on morale

    // How much of each attribute is worth one unit of balance.
    static constexpr auto DIC_ATTRIBUTE_NUMBER = [] {
        using enum GAME_ATTRIBUTE;
        return std::to_array<std::pair<GAME_ATTRIBUTE, float>>({
            {Vision, 0.5f},
            {MovePoint, 0.5f},
            {AttackTime, 0.1f},
            {AttackRangeMin, 1.0f},
            {AttackRangeMax, 0.25f},
            {Health, 6.0f},
            {Regenaration, 3.0f},
            {Morale, 3.0f},
            {MoraleReg, 3.0f},
            {Attack, 1.5f},
            {Heal, 1.5f},
            {DefendMelee, 1.5f},
            {DefendRange, 1.5f},
            {RateDamageGet, 1.5f},
            {RateDamageSend, 1.5f},
            {RateHealSend, 2.0f},
            {RateHealGet, 10.0f},
            {RateResistPhysic, 2.5f},
            {RateResistMagic, 2.5f},
            {RateResistSeige, 2.5f},
            {RateResistIgnore, 2.5f},
            {RateResistMelee, 2.5f},
            {RateResistRange, 2.5f},
            {RateResistAttack, 2.5f},
            {RateResistSkill, 2.5f},
            {RateIncreaseAttack, 2.5f},
            {RateIncreaseSkill, 2.5f},
            {RateDamageCity, 8.0f},
            {RateCrit, 1.2f},
            {RateCritDamage, 3.0f},
        });
    }();

    // What each level adds to a unit.
    static constexpr auto DIC_UNIT_LEVEL_VALUE = [] {
        using enum GAME_ATTRIBUTE;
        AttributeArray<int> value;
        value[Attack] = value[DefendMelee] = value[DefendRange] = value[Heal] = 2;
        value[Health] = 5;
        return value;
    }();

    // A bonus to an attribute of DIC_ATTRIBUTE_NUMBER, rounded up. `level` counts from 0: Exp and Knowledge have three
    // levels, Hammer four, Item five and Hero two.
    static int GetDamageNumber(GAME_ATTRIBUTE attribute, DAMAGE_NUMBER_FACTOR_CHANCE chance,
                               DAMAGE_NUMBER_FACTOR_KIND kind, int level);
    static int GetDamageNumber(GAME_ATTRIBUTE attribute, SPELL_NUMBER_FACTOR_CHANGE spellChance,
                               DAMAGE_NUMBER_FACTOR_CHANCE chance, DAMAGE_NUMBER_FACTOR_KIND kind, int level);

    // A bonus to a value of a spell, rounded down. Spells that wait longer get larger numbers.
    static int GetSpellDamageNumber(DAMAGE_NUMBER_SPELL_KIND spellKind, SPELL_NUMBER_FACTOR_CHANGE spellChance,
                                    DAMAGE_NUMBER_FACTOR_CHANCE chance, DAMAGE_NUMBER_FACTOR_KIND kind, int level,
                                    int coolDown);
    static int GetSpellDamageNumber(DAMAGE_NUMBER_SPELL_KIND spellKind, SPELL_NUMBER_FACTOR_CHANGE spellChance,
                                    DAMAGE_NUMBER_FACTOR_CHANCE chance, DAMAGE_NUMBER_FACTOR_KIND kind, int level,
                                    SPELL_ACTIVE spell);

    // The cooldowns of the spells that bonuses are measured against. A test keeps them equal to the spells' own rows.
    static const OrderedMap<SPELL_ACTIVE, int>& GetBalanceCoolDowns();
};
