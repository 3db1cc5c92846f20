// The passives of cities: what buildings and knowledge do for yields, recruits and the prices of buildings.

#include <algorithm>

#include "core/ConfigWord.h"
#include "engine/base/Random.h"
#include "game/ConfigPrice.h"
#include "map/MapGame.h"
#include "objects/BaseCity.h"
#include "objects/ConfigBuilding.h"
#include "objects/HelperBuilding.h"
#include "objects/ManagerItem.h"
#include "spells/ManagerSpellPassiveCity.h"
#include "spells/SpellFamilies.h"

namespace passive {
namespace {

using enum GAME_ATTRIBUTE;
using ID = SPELL_PASSIVE_CITY;
using Term = std::optional<int>;

// Yields as flat amounts. Palace answers for these alone, while BigCity answers for these and for
// the rates with different numbers.
constexpr AttributeSet YIELDS{Gold, Knowledge, Hammer};
constexpr AttributeSet YIELD_RATES{RateGold, RateKnowledge, RateHammer};
// A price term on the same scale as the discounts below, where DiscountEarlyBuilding returns -50
// for half off; -100 takes away the whole price.
constexpr int FREE = -100;

// Turns a four-entry price table into a spell number with one value for each building level, so
// that these passives take their numbers from ConfigPrice.
SpellNumber ByBuildingLevel(const std::array<int, 4>& numbers) { return ByLevel({numbers.begin(), numbers.end()}); }

int LevelOf(const BaseCity& city) { return city.DataVariable().Level; }

// The cities of a type in the area that the castle heads.
std::span<BaseCity* const> CitiesAround(const BaseCity& castle, std::string_view type) {
    // Both lookups can yield null: the castle may head no known area, and the area may hold no
    // city of the type. Either way the caller gets an empty span and needs no check of its own.
    // The span only views the area's own vector, so use it at once and do not keep it.
    const MapGameCastleArea::CitiesByType* area = MapGame::Current().CastleArea().GetDicCity(castle.GetRowCol());
    const std::vector<BaseCity*>* cities = area ? area->Find(type) : nullptr;
    return cities ? std::span(*cities) : std::span<BaseCity* const>();
}

// Compares owners with the castle's, so cities that other players hold in the same area are left
// out. With three towns around, one of them foreign, the result is 2.
int CountOwn(const BaseCity& castle, std::string_view type) {
    return static_cast<int>(
        std::ranges::count(CitiesAround(castle, type), castle.PlayerIndex(), &BaseCity::PlayerIndex));
}

// FreeFirstBuilding and DiscountEarlyBuilding ask this with opposite signs, so no building gets a
// reduction from both.
bool IsMainBuilding(const std::string& type) {
    return ConfigBuilding::Instance().GetBuildingConstantData(type).UseType == BUILDING_USE_TYPE::Main;
}

// Takes up its id with no numbers and no triggers, so it changes nothing by itself.
struct Test final : BaseSpellPassiveCity {
    Test() : BaseSpellPassiveCity(ID::Test) {}
};

// ---- Buildings ----

// Raises one yield by number 0 percent for each own mine of its kind in the area, and by number 1 for each city level.
class Guild : public BaseSpellPassiveCity {
public:
    Guild(ID id, GAME_ATTRIBUTE rate, std::string_view mine)
        : BaseSpellPassiveCity(id, {ByBuildingLevel(ConfigPrice::RESOURCE_BUILDING_MAIN_CITY_RATE),
                                    ByBuildingLevel(ConfigPrice::RESOURCE_BUILDING_MAIN_LEVEL_RATE)}),
          m_Rate(rate),
          m_Mine(mine) {}

    // Gives an empty term for every attribute but its own rate. With 2 own mines, city level 5 and
    // numbers of 10 and 3, the term is 2 * 10 + 5 * 3 = 35.
    Term OnTriggerGetAttribute(const BaseCity& city, GAME_ATTRIBUTE attribute, int level) const override {
        if (attribute != m_Rate) return {};
        return CountOwn(city, m_Mine) * GetNumber(0, level) + LevelOf(city) * GetNumber(1, level);
    }

private:
    GAME_ATTRIBUTE m_Rate;
    // A view, not a copy: the text must outlive the passive. The string literals that the derived
    // guilds pass do.
    std::string_view m_Mine;
};

struct Bank final : Guild {
    Bank() : Guild(ID::Bank, RateGold, "Gold") {}
};

struct University final : Guild {
    University() : Guild(ID::University, RateKnowledge, "Knowledge") {}
};

struct Factory final : Guild {
    Factory() : Guild(ID::Factory, RateHammer, "Hammer") {}
};

struct Fortress final : BaseSpellPassiveCity {
    Fortress() : BaseSpellPassiveCity(ID::Fortress, {ByLevel({1, 2, 3, 4})}) {}

    // The term is negative and grows with both the city and the building: city level 6 with a
    // number 0 of 3 gives -18.
    Term OnTriggerGetAttribute(const BaseCity& city, GAME_ATTRIBUTE attribute, int level) const override {
        if (attribute != RateDamageGet) return {};
        return -LevelOf(city) * GetNumber(0, level);
    }
};

// Recruits get a stack for every number 0 levels of the city.
struct Recruit final : BaseSpellPassiveCity {
    // A plain count of turns, not a special value that is tested for here.
    static constexpr int FOR_GOOD = 999;

    // The buff named for the description must stay the one that OnTriggerInitBuff hands out.
    Recruit() : BaseSpellPassiveCity(ID::Recruit, {2}) { m_WordBuff = BUFF_TYPE::RecruitCrit; }

    std::optional<UnitGameBuff> OnTriggerInitBuff(const BaseCity& city, int) const override {
        // A city below level 2 gives its recruits no buff at all, rather than a buff with no
        // stacks.
        if (LevelOf(city) < 2) return {};
        return UnitGameBuff{.BuffType = BUFF_TYPE::RecruitCrit,
                            .PlayerIndex = city.PlayerIndex(),
                            .Turn = FOR_GOOD,
                            .Stack = (LevelOf(city) + 1) / 2};
    }
};

struct MagicTower final : BaseSpellPassiveCity {
    MagicTower()
        : BaseSpellPassiveCity(ID::MagicTower, {2, ByBuildingLevel(ConfigPrice::MANA_BUILDING_TOTAL_MAIN),
                                                ByBuildingLevel(ConfigPrice::MANA_BUILDING_TURN_MAIN)}) {}

    Term OnTriggerGetAttribute(const BaseCity& city, GAME_ATTRIBUTE attribute, int level) const override {
        if (attribute != Mana && attribute != ManaReg) return {};
        // Rounds up, so a step counts as soon as it is begun: with number 0 at 2, city levels 1
        // and 2 give one step and level 3 gives two. Number 0 is the divisor and must not be zero.
        const int stepsBegun = (LevelOf(city) + GetNumber(0, 0) - 1) / GetNumber(0, 0);
        // Number 1 is for the mana store and number 2 for what comes back; both follow the
        // building's level, while number 0 is the same for all levels.
        return stepsBegun * GetNumber(attribute == Mana ? 1 : 2, level);
    }
};

struct BigCity final : BaseSpellPassiveCity {
    BigCity() : BaseSpellPassiveCity(ID::BigCity, {2, ByLevel({1, 2, 3, 4}), 1}) {}

    // Answers two sets of attributes: rates grow with the city's level, flat yields with the towns
    // around it. The choice between land and sea looks at towns of any owner, but the count takes
    // only the castle's own. A castle whose land towns are all foreign therefore gets 0, even if
    // it owns towns at sea.
    Term OnTriggerGetAttribute(const BaseCity& city, GAME_ATTRIBUTE attribute, int level) const override {
        if (YIELD_RATES.Contains(attribute)) return LevelOf(city) * GetNumber(2, 0);
        if (!YIELDS.Contains(attribute)) return {};
        // Towns at sea count only for a castle that has none on land.
        const int towns = CountOwn(city, CitiesAround(city, "Town").empty() ? "OceanTown" : "Town");
        // Multiplies before it divides, so that less is lost to rounding: 3 towns with a number 1
        // of 3 give 9 / 2 = 4, where dividing first would give 3.
        return towns * GetNumber(1, level) / GetNumber(0, 0);
    }
};

// Now and then makes an item of the building's level; the higher the city, the more often.
struct ItemMaker final : BaseSpellPassiveCity {
    ItemMaker() : BaseSpellPassiveCity(ID::ItemMaker) {}

    // Building levels count from 0 but the word keys from 1, so level 0 asks for
    // ITEM_WORD_LEVEL_1.
    std::vector<std::string> GetWordString(int level) const override {
        return {Word("ITEM_WORD_LEVEL_" + std::to_string(level + 1))};
    }

    void OnTriggerTurn(BaseCity& city, int level) const override {
        // The roll must not exceed the city's level: at level 5, rolls from 0 to 5 go on and 6 or
        // more end the turn without an item.
        if (Random::Current().Range(0, 100) > LevelOf(city)) return;
        const ManagerItem& items = ManagerItem::Instance();
        // There may be no item for the level; then the player simply gets nothing this turn.
        if (const auto item = items.GetRandomItemForLevel(level)) items.AddItemToPlayer(city.PlayerIndex(), *item);
    }
};

struct Palace final : BaseSpellPassiveCity {
    // The number is 1 at each building level, so the term equals the city's level, whatever the
    // level of the palace.
    Palace() : BaseSpellPassiveCity(ID::Palace, {ByLevel({1, 1, 1, 1})}) {}

    Term OnTriggerGetAttribute(const BaseCity& city, GAME_ATTRIBUTE attribute, int level) const override {
        if (!YIELDS.Contains(attribute)) return {};
        return LevelOf(city) * GetNumber(0, level);
    }
};

// ---- Knowledge: yields ----

struct CityNoAttackProduceUp final : BaseSpellPassiveCity {
    CityNoAttackProduceUp() : BaseSpellPassiveCity(ID::CityNoAttackProduceUp, {1, 15}) {}

    Term OnTriggerGetAttribute(const BaseCity& city, GAME_ATTRIBUTE attribute, int) const override {
        if (!YIELD_RATES.Contains(attribute)) return {};
        // The count of quiet turns is held between 0 and number 1, so the bonus stops growing: 9
        // turns give 9, and 20 turns give 15.
        return GetNumber(0, 0) * std::clamp(city.DataVariable().NonAttackTurn, 0, GetNumber(1, 0));
    }
};

// Raises one yield by number 0 percent for each building.
class PerBuilding : public BaseSpellPassiveCity {
public:
    PerBuilding(ID id, GAME_ATTRIBUTE rate) : BaseSpellPassiveCity(id, {7}), m_Rate(rate) {}

    // Counts the buildings of this one city, not those of its area: 4 buildings give 4 * 7 = 28.
    Term OnTriggerGetAttribute(const BaseCity& city, GAME_ATTRIBUTE attribute, int) const override {
        if (attribute != m_Rate) return {};
        return HelperBuilding::GetCurrentBuildingNumber(city) * GetNumber(0, 0);
    }

private:
    GAME_ATTRIBUTE m_Rate;
};

struct BuildingAddKnowledge final : PerBuilding {
    BuildingAddKnowledge() : PerBuilding(ID::BuildingAddKnowledge, RateKnowledge) {}
};

struct BuildingAddGold final : PerBuilding {
    BuildingAddGold() : PerBuilding(ID::BuildingAddGold, RateGold) {}
};

struct BuildingAddHammer final : PerBuilding {
    BuildingAddHammer() : PerBuilding(ID::BuildingAddHammer, RateHammer) {}
};

// Every number 0 towns in the area give mana, whoever holds them.
struct TownAddMana final : BaseSpellPassiveCity {
    TownAddMana() : BaseSpellPassiveCity(ID::TownAddMana, {2, 2, 1}) {}

    Term OnTriggerGetAttribute(const BaseCity& city, GAME_ATTRIBUTE attribute, int) const override {
        if (attribute != Mana && attribute != ManaReg) return {};
        // Land and sea towns are added together here, unlike in BigCity, which counts one kind or
        // the other.
        const auto towns = static_cast<int>(CitiesAround(city, "Town").size() + CitiesAround(city, "OceanTown").size());
        // Divides first on purpose of whole groups: 5 towns make 2 groups, so 4 for Mana and 2 for
        // ManaReg. A lone town gives nothing.
        return towns / GetNumber(0, 0) * GetNumber(attribute == Mana ? 1 : 2, 0);
    }
};

// ---- Knowledge: prices ----

struct FreeFirstBuilding final : BaseSpellPassiveCity {
    FreeFirstBuilding() : BaseSpellPassiveCity(ID::FreeFirstBuilding) {}

    // Covers level 0 of main buildings only; later levels get a term of 0 and keep their price.
    Term OnTriggerPriceFixBuilding(const BaseCity&, const std::string& type, int level) const override {
        return level == 0 && IsMainBuilding(type) ? FREE : 0;
    }
};

struct DiscountEarlyBuilding final : BaseSpellPassiveCity {
    DiscountEarlyBuilding() : BaseSpellPassiveCity(ID::DiscountEarlyBuilding, {4, 50}) {}

    Term OnTriggerPriceFixBuilding(const BaseCity& city, const std::string& type, int level) const override {
        // The limit is strict: the discount holds while the city has 0 to 3 buildings and ends
        // once it has 4.
        const bool isEarly = HelperBuilding::GetCurrentBuildingNumber(city) < GetNumber(0, 0);
        return level == 0 && isEarly && !IsMainBuilding(type) ? -GetNumber(1, 0) : 0;
    }
};

struct FreeRecruit final : BaseSpellPassiveCity {
    FreeRecruit() : BaseSpellPassiveCity(ID::FreeRecruit) {}

    // Only level 0 of these two types is free, while FreeBuildingHammer and ReducePriceItemMaker
    // below apply at any level.
    Term OnTriggerPriceFixBuilding(const BaseCity&, const std::string& type, int level) const override {
        return level == 0 && (type == "Barrack" || type == "TrainingGround") ? FREE : 0;
    }
};

struct FreeBuildingHammer final : BaseSpellPassiveCity {
    FreeBuildingHammer() : BaseSpellPassiveCity(ID::FreeBuildingHammer, {40}) {}

    Term OnTriggerPriceFixBuilding(const BaseCity&, const std::string& type, int) const override {
        return type == "Hammer" || type == "WorkShop" ? -GetNumber(0, 0) : 0;
    }
};

struct TownReduceBuildingPrice final : BaseSpellPassiveCity {
    TownReduceBuildingPrice() : BaseSpellPassiveCity(ID::TownReduceBuildingPrice, {4, 40}) {}

    Term OnTriggerPriceFixBuilding(const BaseCity& city, const std::string&, int) const override {
        // Each own town, on land or at sea, takes off 4, up to 40 in all: 7 towns give -28, and 12
        // give -40 instead of -48. The cap is applied to the positive sum, before the sign is
        // turned.
        return -std::min(GetNumber(0, 0) * (CountOwn(city, "Town") + CountOwn(city, "OceanTown")), GetNumber(1, 0));
    }
};

struct ReducePriceItemMaker final : BaseSpellPassiveCity {
    ReducePriceItemMaker() : BaseSpellPassiveCity(ID::ReducePriceItemMaker, {70}) {}

    Term OnTriggerPriceFixBuilding(const BaseCity&, const std::string& type, int) const override {
        return type == "ItemMaker" ? -GetNumber(0, 0) : 0;
    }
};

}  // namespace

// A new passive has to be added to this list to reach the registry from here. Guild and
// PerBuilding are left out because they are only bases for the passives listed.
void RegisterCity(ManagerSpellPassiveCity& registry) {
    registry.Add<Test, Bank, University, Factory, Fortress, Recruit, MagicTower, BigCity, ItemMaker, Palace,
                 FreeFirstBuilding, DiscountEarlyBuilding, CityNoAttackProduceUp, BuildingAddKnowledge, BuildingAddGold,
                 FreeRecruit, BuildingAddHammer, FreeBuildingHammer, TownAddMana, TownReduceBuildingPrice,
                 ReducePriceItemMaker>();
}

}  // namespace passive
