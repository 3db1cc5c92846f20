#pragma once

#include <algorithm>
#include <array>
#include <cstddef>
#include <initializer_list>

#include "engine/base/Enum.h"
#include "engine/base/OrderedMap.h"

// Everything that a unit, a city or a player can have a number for. A Bool* attribute holds when it is above 0, and the
// Global* ones belong to a player as a whole. Saves and maps store the values, so new members go at the end.
ENUM(GAME_ATTRIBUTE,
     BoolMoveAttack, BoolAttackMove, BoolAttackFly, BoolFlyVision, BoolIgnoreMorale, BoolIgnoreZoc, BoolRangeCounter,
     BoolUnstoppable, BoolNoHpReg, BoolNoHeal, BoolMelee, BoolShareVision, BoolNoMove, BoolIgnoreFire,
     Vision, Health, Regenaration, Morale, MoraleReg, Attack, Heal, DefendMelee, DefendRange, MovePoint, AttackTime,
     AttackRangeMin, AttackRangeMax,
     RateDamageSend, RateDamageGet, RateHealSend, RateHealGet, RateResistPhysic, RateResistMagic, RateResistSeige,
     RateResistIgnore, RateDamageCity, RateResistMelee, RateResistRange, RateResistAttack, RateResistSkill,
     RateIncreaseAttack, RateIncreaseSkill, RateCrit, RateCritDamage, RateAdditionRepair,
     ExpTurn, ExpAttack, ExpKill, CoolDownReduce, SpellLevel, Population, Price, BoolBattleRegCity, RecruitNumber,
     LevelCityUnitInit,
     Gold, Knowledge, Hammer, RateGold, RateKnowledge, RateHammer, BuildingNumber, PopulationHero,
     CastleGoldAddCity, CastleKnowledgeAddCity, CastleHammerAddCity, CastlePopulationAddCity, CastleExpAddCity,
     CastleExpTurn, LastTurn, BoolIgnoreBuildingUpgradeLevel, PriceBuildingUpgrade,
     Mana, ManaReg, MagicLevel, MagicResistIgnore, MagicCoolDownReduce, MagicManaAdd,
     GlobalPopulationHero, GlobalRateGold, GlobalRateKnowledge, GlobalRateHammer,
     GlobalRateDownPriceBuildingProduction, GlobalRateDownPriceBuildingMilitary, GlobalRateDownPriceUnitMelee,
     GlobalRateDownPriceUnitRange, GlobalRateMaintenance, GlobalRateUnitMaintenance, GlobalRateBuildingMaintenance,
     GlobalRateResourceTransferGold, GlobalRateResourceTransferKnowledge, GlobalRateResourceTransferHammer);

inline constexpr std::size_t ATTRIBUTE_COUNT =
    static_cast<std::size_t>(GAME_ATTRIBUTE::GlobalRateResourceTransferHammer) + 1;

// A few attributes with their values, in the order in which texts list them. This is the form of tables and files.
using AttributeMap = OrderedMap<GAME_ATTRIBUTE, int>;

// One value for every attribute. This is the form for whatever the rules ask often.
template <class T>
struct AttributeArray {
    std::array<T, ATTRIBUTE_COUNT> Values{};

    constexpr T& operator[](GAME_ATTRIBUTE attribute) { return Values[static_cast<std::size_t>(attribute)]; }
    constexpr const T& operator[](GAME_ATTRIBUTE attribute) const {
        return Values[static_cast<std::size_t>(attribute)];
    }
    bool operator==(const AttributeArray&) const = default;
};

class AttributeSet {
public:
    constexpr AttributeSet(std::initializer_list<GAME_ATTRIBUTE> members) {
        for (const GAME_ATTRIBUTE member : members) m_IsMember[member] = true;
    }

    constexpr void Insert(GAME_ATTRIBUTE attribute) { m_IsMember[attribute] = true; }
    constexpr bool Contains(GAME_ATTRIBUTE attribute) const { return m_IsMember[attribute]; }

private:
    AttributeArray<bool> m_IsMember;
};

// The classes that attributes fall into, and their limits.
struct ConfigAttribute {
    using enum GAME_ATTRIBUTE;

    // Passive spells are never asked for these.
    static constexpr AttributeSet NO_TRIGGER_PASSIVE{
        SpellLevel,       BoolMoveAttack,  BoolAttackMove,    BoolAttackFly,   BoolFlyVision,
        BoolIgnoreMorale, BoolIgnoreZoc,   BoolRangeCounter,  BoolUnstoppable, BoolNoHeal,
        BoolNoHpReg,      BoolShareVision, BoolBattleRegCity, BoolNoMove};

    // For these, passive spells are asked through their special hook.
    static constexpr AttributeSet SPE_TRIGGER_PASSIVE{Health, Morale};

    // These belong to a unit type. The single unit does not have them.
    static constexpr AttributeSet OF_TYPE_ONLY{Price, Population};

    // Texts show these without a number.
    static constexpr AttributeSet ALL_BOOL{BoolMoveAttack,
                                           BoolAttackMove,
                                           BoolAttackFly,
                                           BoolFlyVision,
                                           BoolIgnoreMorale,
                                           BoolIgnoreZoc,
                                           BoolRangeCounter,
                                           BoolUnstoppable,
                                           BoolNoHeal,
                                           BoolNoHpReg,
                                           BoolIgnoreBuildingUpgradeLevel,
                                           BoolShareVision,
                                           BoolBattleRegCity,
                                           BoolNoMove,
                                           BoolIgnoreFire};

    // Texts show these as percentages.
    static constexpr AttributeSet ALL_RATE{RateResistPhysic,
                                           RateResistMagic,
                                           RateResistSeige,
                                           RateResistIgnore,
                                           RateDamageCity,
                                           RateDamageSend,
                                           RateDamageGet,
                                           RateHealSend,
                                           RateHealGet,
                                           RateCrit,
                                           RateCritDamage,
                                           RateResistMelee,
                                           RateResistRange,
                                           RateResistAttack,
                                           RateResistSkill,
                                           RateIncreaseAttack,
                                           RateIncreaseSkill,
                                           RateGold,
                                           RateKnowledge,
                                           RateHammer,
                                           GlobalRateGold,
                                           GlobalRateKnowledge,
                                           GlobalRateHammer,
                                           GlobalRateDownPriceBuildingProduction,
                                           GlobalRateDownPriceBuildingMilitary,
                                           GlobalRateDownPriceUnitMelee,
                                           GlobalRateDownPriceUnitRange,
                                           GlobalRateMaintenance,
                                           GlobalRateBuildingMaintenance,
                                           GlobalRateUnitMaintenance,
                                           GlobalRateResourceTransferGold,
                                           GlobalRateResourceTransferKnowledge,
                                           GlobalRateResourceTransferHammer,
                                           MagicResistIgnore};

    // The percentages by which something is above or below the usual. They need their sign: "Healing received 40%" would
    // read as a loss.
    static constexpr AttributeSet ALL_CHANGE{RateDamageCity, RateDamageSend,     RateDamageGet,     RateHealSend,
                                             RateHealGet,    RateIncreaseAttack, RateIncreaseSkill, RateGold,
                                             RateKnowledge,  RateHammer};

    static constexpr int CheckAttributeValue(GAME_ATTRIBUTE attribute, int value) {
        switch (attribute) {
            case Vision:
            case Health:
            case AttackRangeMin:
            case AttackRangeMax: return std::max(value, 1);
            case Regenaration:
            case MovePoint: return std::max(value, 0);
            default: return value;
        }
    }
};
