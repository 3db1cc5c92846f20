/*
 * Holds what a hero's board is made of: a table of points, the mixes that say how many points of
 * each group a board takes, and the hexagon of slots. Points and slots are built once, in the
 * constructor, and depend on neither game nor hero. GetAllPointForUnit narrows the table at each
 * call by group and strength, by the running game's setting and by the hero's unit data.
 * GetUpgradePoint applies none of these filters, so a point that is never drawn can still be
 * looked up by name.
 */
#include "upgrades/ConfigUpgradeHero.h"

#include <algorithm>
#include <cassert>
#include <cstdlib>

#include "game/ConfigDamage.h"
#include "game/GameSetting.h"
#include "game/MyGameManager.h"
#include "objects/ConfigUnit.h"

namespace {

using enum UPGRADE_HERO_POINT;
using Group = UPGRADE_HERO_POINT_TYPE;
using Bonus = AttributeMap::value_type;

// Never drawn, though a stored board may hold them.
constexpr std::array LIST_ABANDOM{CoolDownReduce_1, CoolDownReduce_2};
// Of no use in a hero challenge, and of none without fog.
constexpr std::array LIST_HERO_CHALLENGE_ABANDOM{ExpTurn_1,      ExpAttack_1,  ExpKill_1,   TileGetCity_1,
                                                 TileSendCity_1, AttackHero_1, AttackMove_2};
constexpr std::array LIST_VISION_ABANDOM{Vision_1, Vision_2, VisionAir_2};

// The points on a board: Attack, Defend, Spe. They add up to HERO_BOARD_SLOTS, six of them main.
struct PointCounts {
    // In each mix the minor counts add up to 30 and the main ones to 6, which makes the 36 slots
    // that CreateLayout builds. A change to a row has to keep both sums, and another RADIUS needs
    // other rows.
    EnumTable<Group, int, 3> Minor;
    EnumTable<Group, int, 3> Main;
};

// clang-format off
constexpr EnumTable<UPGRADE_HERO_UNIT_TYPE, PointCounts, 5> DIC_HERO_TYPE_NUMBER{{{
    {{10, 10, 10}, {2, 2, 2}},  // Normal
    {{15, 10, 5}, {3, 2, 1}},   // Attack
    {{15, 5, 10}, {3, 1, 2}},   // AtkSpe
    {{10, 15, 5}, {2, 3, 1}},   // Defend
    {{5, 15, 10}, {1, 3, 2}},   // DefSpe
}}};
// clang-format on

Bonus Balanced(GAME_ATTRIBUTE attribute, int level) {
    return {attribute, ConfigDamage::GetDamageNumber(attribute, DAMAGE_NUMBER_FACTOR_CHANCE::Certain,
                                                     DAMAGE_NUMBER_FACTOR_KIND::Hero, level)};
}
// Level 0 goes with the minor points of the table, level 1 with the main ones.
Bonus Small(GAME_ATTRIBUTE attribute) { return Balanced(attribute, 0); }
Bonus Large(GAME_ATTRIBUTE attribute) { return Balanced(attribute, 1); }
// Turns the sign after the amount is worked out, so that RateDamageGet changes by as much as Small
// or Large gives, but the other way.
Bonus Negated(Bonus bonus) { return {bonus.first, -bonus.second}; }

// Point stores each of these in a field of UpgradeUnitHeroPoint, and Suits tests that field. Melee
// and Ranged share a field, as do Healer and Fighter, so a point can use just one of each pair:
// the later would overwrite the earlier.
enum class REQUIRE { Melee, Ranged, Healer, Fighter, NoAttackMove, OnLand, NoFlyer };

// Lets one argument of Point be either bonuses or a spell. The constructors are implicit so that a
// row can write {Small(Morale)} or SPELL_PASSIVE::Kite in the same place; each fills its own
// member and leaves the other two empty.
struct Gift {
    Gift(std::initializer_list<Bonus> bonuses) : Bonuses(bonuses) {}
    Gift(SPELL_ATTRIBUTE spell) : Attribute(spell) {}
    Gift(SPELL_PASSIVE spell) : Passive(spell) {}

    AttributeMap Bonuses;
    std::optional<SPELL_ATTRIBUTE> Attribute;
    std::optional<SPELL_PASSIVE> Passive;
};

// A restriction that isn't listed keeps its default from UpgradeUnitHeroPoint, which rules nobody
// out: Morale_1 lists none and so suits every hero.
UpgradeUnitHeroPoint Point(UPGRADE_HERO_POINT name, Group group, bool isMain, const Gift& gift,
                           std::initializer_list<REQUIRE> requirements = {}) {
    // The values are matched by position, so they must follow the order in which
    // UpgradeUnitHeroPoint declares its first six fields.
    UpgradeUnitHeroPoint point{name, group, isMain, gift.Bonuses, gift.Attribute, gift.Passive};
    for (const REQUIRE requirement : requirements) {
        switch (requirement) {
            case REQUIRE::Melee: point.RequireAttackType = UNIT_ATTACK_TYPE::Melee; break;
            case REQUIRE::Ranged: point.RequireAttackType = UNIT_ATTACK_TYPE::Range; break;
            case REQUIRE::Healer: point.RequireHeal = true; break;
            case REQUIRE::Fighter: point.RequireHeal = false; break;
            case REQUIRE::NoAttackMove: point.RequireNonAttackMove = true; break;
            case REQUIRE::OnLand: point.RequireLand = true; break;
            case REQUIRE::NoFlyer: point.IgnoreUnitKind = UNIT_KIND::Fly; break;
        }
    }
    return point;
}

// Draws pick from this list by position, so its order decides which board a seed gives.
std::vector<UpgradeUnitHeroPoint> CreatePoints() {
    using enum GAME_ATTRIBUTE;
    using enum REQUIRE;
    constexpr bool MAIN = true;
    constexpr bool MINOR = false;

    // clang-format off
    return {
        Point(Morale_1, Group::Attack, MINOR, {Small(Morale)}),
        Point(Morale_2, Group::Attack, MAIN, {Large(Morale)}),
        Point(AttackTime_2, Group::Attack, MAIN, {{AttackTime, 1}, {RateDamageSend, -30}}, {Melee}),
        Point(AttackRange_2, Group::Attack, MAIN, {{AttackRangeMax, 1}}, {Ranged}),
        Point(DamageSend_1, Group::Attack, MINOR, {Small(RateDamageSend)}, {Fighter}),
        Point(DamageSend_2, Group::Attack, MAIN, {Large(RateDamageSend)}, {Fighter}),
        Point(RateCrit_1, Group::Attack, MINOR, {Small(RateCrit)}),
        Point(RateCrit_2, Group::Attack, MAIN, {Large(RateCrit)}),
        Point(RateCritDamage_1, Group::Attack, MINOR, {Small(RateCritDamage)}),
        Point(RateCritDamage_2, Group::Attack, MAIN, {Large(RateCritDamage)}),
        Point(RateIncreaseAttack_1, Group::Attack, MINOR, {Small(RateIncreaseAttack)}, {Fighter}),
        Point(RateIncreaseSkill_1, Group::Attack, MINOR, {Small(RateIncreaseSkill)}, {Fighter}),
        Point(RateResistIgnore_1, Group::Attack, MINOR, {Small(RateResistIgnore)}, {Fighter}),
        Point(Heal_1, Group::Attack, MINOR, {Small(Heal)}, {Healer}),
        Point(Heal_2, Group::Attack, MAIN, {Large(Heal)}, {Healer}),
        Point(RateHealSend_1, Group::Attack, MINOR, {Small(RateHealSend)}, {Healer}),
        Point(RateHealSend_2, Group::Attack, MAIN, {Large(RateHealSend)}, {Healer}),

        Point(AtkBleed_2, Group::Attack, MAIN, SPELL_PASSIVE::AtkBleed, {Fighter}),
        Point(AtkRedAtk_1, Group::Attack, MINOR, SPELL_PASSIVE::AtkRedAtk, {Fighter}),
        Point(AtkRedDef_1, Group::Attack, MINOR, SPELL_PASSIVE::AtkRedDef, {Fighter}),
        Point(AtkRedDmg_1, Group::Attack, MINOR, SPELL_PASSIVE::AtkRedDmg, {Fighter}),
        Point(AtkRedHealGet_1, Group::Attack, MINOR, SPELL_PASSIVE::AtkRedHealGet, {Fighter}),
        Point(AtkRedMove_1, Group::Attack, MINOR, SPELL_PASSIVE::AtkRedMove, {Fighter}),
        Point(AtkRedReg_1, Group::Attack, MINOR, SPELL_PASSIVE::AtkRedReg, {Fighter}),
        Point(AtkRedResist_1, Group::Attack, MINOR, SPELL_PASSIVE::AtkRedResist, {Fighter}),
        Point(AttackReg_2, Group::Attack, MAIN, SPELL_PASSIVE::AttackReg, {Melee, Fighter}),
        Point(Ballistics_2, Group::Attack, MAIN, SPELL_PASSIVE::Ballistics, {Ranged, Fighter}),
        Point(Cluster_2, Group::Attack, MAIN, SPELL_PASSIVE::Cluster, {Ranged, Fighter}),
        Point(KillReg_2, Group::Attack, MAIN, SPELL_PASSIVE::KillReg, {Melee, Fighter}),
        Point(KillRun_1, Group::Attack, MINOR, SPELL_PASSIVE::KillRun, {Melee, Fighter}),
        Point(LowHealthCrit_2, Group::Attack, MAIN, SPELL_PASSIVE::LowHealthCrit, {Melee, Fighter}),
        Point(LowHealthDmg_2, Group::Attack, MAIN, SPELL_PASSIVE::LowHealthDmg, {Melee, Fighter}),
        Point(AttackHero_1, Group::Attack, MINOR, SPELL_PASSIVE::AttackHero, {Fighter}),
        Point(AttackAncient_1, Group::Attack, MINOR, SPELL_PASSIVE::AttackAncient, {Fighter}),

        Point(Health_1, Group::Defend, MINOR, {Small(Health)}),
        Point(Health_2, Group::Defend, MAIN, {Large(Health)}),
        Point(Regenaration_1, Group::Defend, MINOR, {Small(Regenaration)}),
        Point(Regenaration_2, Group::Defend, MAIN, {Large(Regenaration)}),
        Point(MoraleReg_1, Group::Defend, MINOR, {Small(MoraleReg)}),
        Point(RateDamageGet_1, Group::Defend, MINOR, {Negated(Small(RateDamageGet))}),
        Point(RateDamageGet_2, Group::Defend, MAIN, {Negated(Large(RateDamageGet))}),
        Point(RateResistPhysic_1, Group::Defend, MINOR, {Small(RateResistPhysic)}),
        Point(RateResistMagic_1, Group::Defend, MINOR, {Small(RateResistMagic)}),
        Point(RateResistSeige_1, Group::Defend, MINOR, {Small(RateResistSeige)}),
        Point(RateResistMelee_1, Group::Defend, MINOR, {Small(RateResistMelee)}),
        Point(RateResistRange_1, Group::Defend, MINOR, {Small(RateResistRange)}),
        Point(RateResistAttack_1, Group::Defend, MINOR, {Small(RateResistAttack)}),
        Point(RateResistSkill_1, Group::Defend, MINOR, {Small(RateResistSkill)}),
        Point(RateHealGet_1, Group::Defend, MINOR, {Small(RateHealGet)}),

        Point(Agile_2, Group::Defend, MAIN, SPELL_PASSIVE::Agile, {Melee, Fighter}),
        Point(Despair_2, Group::Defend, MAIN, SPELL_PASSIVE::Despair, {Melee, Fighter}),
        Point(HitedRun_1, Group::Defend, MINOR, SPELL_PASSIVE::HitedRun, {Fighter}),
        Point(HoldPosition_2, Group::Defend, MAIN, SPELL_PASSIVE::HoldPosition, {Fighter}),
        Point(Kite_2, Group::Defend, MAIN, SPELL_PASSIVE::Kite, {Ranged, Fighter}),
        Point(PrideDamageGet_1, Group::Defend, MINOR, SPELL_PASSIVE::PrideDamageGet, {Ranged, Fighter}),
        Point(PrideResist_1, Group::Defend, MINOR, SPELL_PASSIVE::PrideResist, {Ranged, Fighter}),
        Point(Resurgence_2, Group::Defend, MAIN, SPELL_PASSIVE::Resurgence, {Fighter}),
        Point(Tenacity_2, Group::Defend, MAIN, SPELL_PASSIVE::Tenacity, {Fighter}),
        Point(WaitCharge_2, Group::Defend, MAIN, SPELL_PASSIVE::WaitCharge, {Fighter}),

        Point(Move_1, Group::Spe, MINOR, {{MovePoint, 1}}),
        Point(Move_2, Group::Spe, MAIN, {{MovePoint, 3}}),
        Point(AttackMove_2, Group::Spe, MAIN, {{MovePoint, 2}, {BoolAttackMove, 1}}, {NoAttackMove}),
        Point(Vision_1, Group::Spe, MINOR, {{Vision, 1}}),
        Point(Vision_2, Group::Spe, MAIN, {{Vision, 3}}),
        Point(VisionAir_2, Group::Spe, MAIN, {{Vision, 2}, {BoolFlyVision, 1}}, {NoFlyer}),
        Point(ExpTurn_1, Group::Spe, MINOR, {{ExpTurn, 9}}),
        Point(ExpAttack_1, Group::Spe, MINOR, {{ExpAttack, 9}}),
        Point(ExpKill_1, Group::Spe, MINOR, {{ExpKill, 9}}, {Fighter}),
        Point(SpellLevel_1, Group::Spe, MINOR, {{SpellLevel, 1}}),
        Point(SpellLevel_2, Group::Spe, MAIN, {{SpellLevel, 3}}),
        Point(CoolDownReduce_1, Group::Spe, MINOR, {{CoolDownReduce, 1}}),
        Point(CoolDownReduce_2, Group::Spe, MAIN, {{CoolDownReduce, 2}}),
        Point(CoolDownReduce_New, Group::Spe, MAIN, {{CoolDownReduce, 1}}),

        Point(TileGetCity_1, Group::Spe, MINOR, SPELL_ATTRIBUTE::UpgradeTileGetCity, {OnLand}),
        Point(TileGetNormal_1, Group::Spe, MINOR, SPELL_ATTRIBUTE::UpgradeTileGetNormal, {OnLand}),
        Point(TileGetSpe_1, Group::Spe, MINOR, SPELL_ATTRIBUTE::UpgradeTileGetSpe, {OnLand}),
        Point(TileSendCity_1, Group::Spe, MINOR, SPELL_ATTRIBUTE::UpgradeTileSendCity, {Fighter, OnLand}),
        Point(TileSendNormal_1, Group::Spe, MINOR, SPELL_ATTRIBUTE::UpgradeTileSendNormal, {Fighter, OnLand}),
        Point(TileSendSpe_1, Group::Spe, MINOR, SPELL_ATTRIBUTE::UpgradeTileSendSpe, {Fighter, OnLand}),
    };
    // clang-format on
}

// Lays out the slots row by row and links those that touch. The rows hold 4, 5, 6, 6, 6, 5 and 4
// slots, since the middle one loses its centre. Index and ListAround are places in this vector, so
// another order of rows would change what a slot number means wherever one is kept.
std::vector<UpgradeUnitHeroPositionNode> CreateLayout() {
    constexpr int RADIUS = 3;
    // From the centre, in rows and in half slots.
    struct Place {
        // Neighbours in a row are two halves apart and each row is shifted by one half against the
        // next, so every position is a whole number.
        int Row = 0;
        int Half = 0;

        // Neighbours differ by 2 halves in the same row, or by 1 half in adjacent rows; both add
        // up to 2. A place doesn't touch itself, as its sum is 0. The limit on rows is needed
        // because a place two rows straight above also gives 2.
        bool Touches(Place other) const {
            const int rows = std::abs(Row - other.Row);
            return rows <= 1 && rows + std::abs(Half - other.Half) == 2;
        }
    };

    std::vector<Place> places;
    for (int row = -RADIUS; row <= RADIUS; ++row) {
        // Rows get shorter away from the centre: row 0 reaches 6 halves each way, while row -3
        // reaches 3 and so gets the halves -3, -1, 1 and 3.
        const int reach = 2 * RADIUS - std::abs(row);
        for (int half = -reach; half <= reach; half += 2)
            if (row != 0 || half != 0) places.push_back({row, half});
    }

    std::vector<UpgradeUnitHeroPositionNode> slots(places.size());
    for (int index = 0; index < std::ssize(places); ++index) {
        slots[index].Index = index;
        // {} is the centre, at row 0 and half 0. The slots that touch it are 11, 12, 17, 18, 23
        // and 24.
        slots[index].Center = places[index].Touches({});
        // Slot 0, at row -3 and half -3, gets 1, 4 and 5. A slot by the centre gets five
        // neighbours instead of six, because the centre is not among the places.
        for (int other = 0; other < std::ssize(places); ++other)
            if (places[index].Touches(places[other])) slots[index].ListAround.push_back(other);
    }
    return slots;
}

// Tests the game, where Suits tests the hero. A point has to pass both to be drawn.
bool IsInPlay(UPGRADE_HERO_POINT point, const GameSetting& setting) {
    const auto isIn = [point](const auto& list) { return std::ranges::find(list, point) != list.end(); };
    if (setting.AdvanceSet.NoVision && isIn(LIST_VISION_ABANDOM)) return false;
    if (setting.GameType == GAME_TYPE::HeroChallenge && isIn(LIST_HERO_CHALLENGE_ABANDOM)) return false;
    return !isIn(LIST_ABANDOM);
}

bool Suits(const UpgradeUnitHeroPoint& point, const UnitDataConstant& unit) {
    // An empty optional never equals a value, so a point that ignores no kind passes here.
    if (point.IgnoreUnitKind == unit.UnitKind) return false;
    if (point.RequireAttackType && *point.RequireAttackType != unit.AttackType) return false;
    if (point.RequireNonAttackMove && unit.GetAttribute(GAME_ATTRIBUTE::BoolAttackMove) > 0) return false;
    if (point.RequireLand && (unit.UnitKind == UNIT_KIND::Fly || unit.UnitKind == UNIT_KIND::Water)) return false;
    // Asks whether the field is set, not what it holds: a stored false must go on to the test
    // below.
    if (!point.RequireHeal) return true;

    // Any amount above 0 makes the unit a healer and exactly 0 a fighter; a negative one would
    // suit neither kind of point.
    const int heal = unit.GetAttribute(GAME_ATTRIBUTE::Heal);
    return *point.RequireHeal ? heal > 0 : heal == 0;
}

}  // namespace

ConfigUpgradeHero::ConfigUpgradeHero() : m_AllPoints(CreatePoints()), m_ListPositionNode(CreateLayout()) {}

// Searches the table by Name. The point must have a row in CreatePoints, so a new
// UPGRADE_HERO_POINT needs one before it is asked for.
const UpgradeUnitHeroPoint& ConfigUpgradeHero::GetUpgradePoint(UPGRADE_HERO_POINT point) const {
    const auto row = std::ranges::find(m_AllPoints, point, &UpgradeUnitHeroPoint::Name);
    assert(row != m_AllPoints.end());
    return *row;
}

// Keeps the order of the table, on which a draw by position depends. The list is made afresh at
// each call because the setting belongs to the running game. In a HeroChallenge, for example, a
// fighter's minor Spe points lack ExpKill_1: Suits would take it, but IsInPlay does not.
std::vector<UPGRADE_HERO_POINT> ConfigUpgradeHero::GetAllPointForUnit(const std::string& unitType,
                                                                      UPGRADE_HERO_POINT_TYPE type, bool isMain) const {
    const UnitDataConstant& unit = ConfigUnit::Instance().GetUnitConstantData(unitType);
    std::vector<UPGRADE_HERO_POINT> points;
    for (const UpgradeUnitHeroPoint& point : m_AllPoints)
        if (point.Type == type && point.IsMain == isMain && IsInPlay(point.Name, CurrentSetting()) &&
            Suits(point, unit))
            points.push_back(point.Name);
    return points;
}

// For Attack and the group Spe this gives 5 minor points or 1 main one; for AtkSpe it gives 10 or
// 2. The setting plays no part, so the count stays the same when fewer points are in play.
int ConfigUpgradeHero::GetPointCount(UPGRADE_HERO_UNIT_TYPE mix, UPGRADE_HERO_POINT_TYPE type, bool isMain) {
    const PointCounts& counts = DIC_HERO_TYPE_NUMBER[mix];
    return isMain ? counts.Main[type] : counts.Minor[type];
}
