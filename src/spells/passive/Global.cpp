// The passives of whole players: what knowledge does for recruiting.

#include <algorithm>

#include "game/MyGameManager.h"
#include "map/MapGame.h"
#include "objects/BasePlayerObject.h"
#include "objects/BaseUnit.h"
#include "spells/ManagerSpellPassiveGlobal.h"
#include "spells/SpellFamilies.h"

namespace passive {
namespace {

struct Test final : BaseSpellPassiveGlobal {
    Test() : BaseSpellPassiveGlobal(SPELL_PASSIVE_GLOBAL::Test) {}
};

struct PurchaseUnitAddKnowledge final : BaseSpellPassiveGlobal {
    PurchaseUnitAddKnowledge() : BaseSpellPassiveGlobal(SPELL_PASSIVE_GLOBAL::PurchaseUnitAddKnowledge, {30}) {}

    void OnTriggerPurchaseUnit(int playerIndex, int goldPaid) const override {
        BasePlayerObject& player = PlayerOf(playerIndex);
        // Multiplies before dividing, so small sums are not lost too early: 250 gold at 30 percent
        // give 75 knowledge. The fraction is dropped, so a purchase for 3 gold gives 0.
        player.AddResource(GAME_RESOURCE::Knowledge, goldPaid * GetNumber(0, 0) / 100);
    }
};

// Number 0 percent off for each unit of the type that the player has, up to number 1.
struct ProductionLine final : BaseSpellPassiveGlobal {
    ProductionLine() : BaseSpellPassiveGlobal(SPELL_PASSIVE_GLOBAL::ProductionLine, {5, 40}) {}

    std::optional<int> OnTriggerPriceFixUnit(int playerIndex, const std::string& unitType) const override {
        // Counts the units now on the map, by owner and type name, so the discount shrinks again
        // when such units are lost.
        const auto built = std::ranges::count_if(MapGame::Current().Units(), [&](const BaseUnit* unit) {
            return unit->PlayerIndex() == playerIndex && unit->Info().UnitType == unitType;
        });
        // Negative, as it lowers the price. With 5 and 40, three units give -15, and from the
        // eighth on it stays at -40. With none it returns 0, which is still a value and not an
        // empty optional. The cast gives both arguments of std::min the same type.
        return -std::min(GetNumber(0, 0) * static_cast<int>(built), GetNumber(1, 0));
    }
};

struct UnitHammerPrice final : BaseSpellPassiveGlobal {
    UnitHammerPrice() : BaseSpellPassiveGlobal(SPELL_PASSIVE_GLOBAL::UnitHammerPrice, {50}) {}

    // A flat cut: neither the player nor the unit type changes it.
    std::optional<int> OnTriggerPriceFixUnitHammer(int, const std::string&) const override { return -GetNumber(0, 0); }
};

}  // namespace

void RegisterGlobal(ManagerSpellPassiveGlobal& registry) {
    registry.Add<Test, PurchaseUnitAddKnowledge, ProductionLine, UnitHammerPrice>();
}

}  // namespace passive
