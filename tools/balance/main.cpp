// Prints what every unit that can be recruited is worth for its price, each race's mean, and the outliers. It fails
// if there are any. The budget is a first opinion: games between computer players have the last word.

#include <cmath>
#include <cstdio>

#include "core/ConfigRace.h"
#include "game/ConfigDamage.h"
#include "objects/ConfigUnit.h"

namespace {

using enum GAME_ATTRIBUTE;

// A unit with this many points is worth 100 gold.
constexpr float POINTS_OF_100_GOLD = 218;
// Attack and toughness multiply each other, but only so many units fit around a foe: worth grows faster than points,
// and slower than fighting power.
constexpr float GROWTH = 2.6f;
constexpr float TOLERANCE = 0.1f;

// Where a whole unit values an attribute otherwise than the exchange rates do, which are made for small bonuses. A blow
// meets only one of the two defences, and one resistance of the three. Reach counts as the hammer trees trade it.
const OrderedMap<GAME_ATTRIBUTE, float> WEIGHT{
    {DefendMelee, 0.5f},     {DefendRange, 0.5f},     {RateResistPhysic, 1},
    {RateResistMagic, 0.4f}, {RateResistSeige, 0.3f}, {RateResistIgnore, 0.4f},
    {RateCrit, 0.4f},        {RateCritDamage, 0.3f},  {Heal, 1.4f},
    {MovePoint, 3},          {Vision, 0.6f},          {AttackRangeMin, -6},
    {AttackRangeMax, 3.5f},
};

const OrderedMap<GAME_ATTRIBUTE, float> SWITCH_POINTS{
    {BoolAttackFly, 4},
    {BoolIgnoreZoc, 5},
    {BoolIgnoreMorale, 7},
    {BoolNoHpReg, -12},
};

constexpr EnumTable<UNIT_KIND, float, 5> KIND_POINTS{{0, -3, 12, -10, -8}};
constexpr float CAPTURE_POINTS = 3;
constexpr float ANCIENT_POINTS = 45;  // their spells are mighty, and the deadliest of others spare them
constexpr float SPELL_POINTS = 5;
constexpr float AURA_POINTS = 10;

// The spells that are far from the usual five points.
const OrderedMap<SPELL_PASSIVE, float> PASSIVE_POINTS{
    {SPELL_PASSIVE::ElementAir, 32}, {SPELL_PASSIVE::Crossbow, 14},         {SPELL_PASSIVE::TankGun, 14},
    {SPELL_PASSIVE::SniperStand, 8}, {SPELL_PASSIVE::SpectreInvisible, 10}, {SPELL_PASSIVE::CannonAoe, 8},
    {SPELL_PASSIVE::AxeManSwipe, 0}, {SPELL_PASSIVE::AncientPower, 3},      {SPELL_PASSIVE::DwarfTough, 3},
    {SPELL_PASSIVE::ShieldWall, 0},
};
const OrderedMap<SPELL_ACTIVE, float> ACTIVE_POINTS{
    {SPELL_ACTIVE::TimeTrick, 25},       {SPELL_ACTIVE::RiseSkeletonWarrior, 18}, {SPELL_ACTIVE::LoadShellSingle, 0},
    {SPELL_ACTIVE::LoadShellAoe, 0},     {SPELL_ACTIVE::CloseShield, 0},          {SPELL_ACTIVE::CloseFort, 0},
    {SPELL_ACTIVE::ElementMix, 0},       {SPELL_ACTIVE::ElementVoidFire, 1},      {SPELL_ACTIVE::ElementVoidWater, 1},
    {SPELL_ACTIVE::ElementVoidEarth, 1}, {SPELL_ACTIVE::ElementVoidAir, 1},
};

float GetPoints(const UnitDataConstant& unit) {
    float points =
        KIND_POINTS[unit.UnitKind] + (unit.CanCapture ? CAPTURE_POINTS : 0) + (unit.IsAncient ? ANCIENT_POINTS : 0);
    for (const auto& [attribute, rate] : ConfigDamage::DIC_ATTRIBUTE_NUMBER)
        points += static_cast<float>(unit.GetAttribute(attribute)) / rate * WEIGHT.GetOr(attribute, 1);
    for (const auto& [attribute, value] : SWITCH_POINTS)
        if (unit.GetAttribute(attribute) > 0) points += value;
    for (const SPELL_ACTIVE spell : unit.SpellActiveList) points += ACTIVE_POINTS.GetOr(spell, SPELL_POINTS);
    for (const SPELL_PASSIVE spell : unit.SpellPassiveList) points += PASSIVE_POINTS.GetOr(spell, SPELL_POINTS);
    points += SPELL_POINTS * static_cast<float>(unit.SpellAttributeList.size());
    return points + AURA_POINTS * static_cast<float>(unit.SpellAuraList.size());
}

// Prints one list of a race, and adds those to `outliers` whose worth is far from their price.
void PrintGroup(const std::string& title, const ConfigRace::Keys& types, ConfigRace::Keys& outliers) {
    if (types.empty()) return;

    std::printf("%-20s palace points  worth  price  ratio\n", title.c_str());
    float sum = 0;
    for (const std::string& type : types) {
        const UnitDataConstant& unit = ConfigUnit::Instance().GetUnitConstantDataBase(type);
        const float points = GetPoints(unit);
        const float worth = 100 * std::pow(points / POINTS_OF_100_GOLD, GROWTH);
        const float ratio = worth / static_cast<float>(unit.GetAttribute(Price));
        const bool isOutlier = std::abs(ratio - 1) > TOLERANCE;
        std::printf("  %-18s %6d %6.0f %6.0f %6d %6.2f%s\n", type.c_str(), unit.UnlockLevel, points, worth,
                    unit.GetAttribute(Price), ratio, isOutlier ? "  <--" : "");
        if (isOutlier) outliers.push_back(type);
        sum += ratio;
    }
    std::printf("  %-46s %6.2f\n\n", "mean", sum / static_cast<float>(types.size()));
}

}  // namespace

int main() {
    ConfigRace::Keys outliers;
    for (const auto& [name, race] : ConfigRace::Instance().GetDicRace()) {
        PrintGroup(name, race.ListUnit, outliers);
        PrintGroup(name + " heroes", race.ListHero, outliers);
    }

    std::printf("outliers: %zu", outliers.size());
    for (const std::string& type : outliers) std::printf(" %s", type.c_str());
    std::printf("\n");
    return outliers.empty() ? 0 : 1;
}
