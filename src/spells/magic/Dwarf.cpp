// The magics of the Dwarves, each of which puts up a building.

#include "objects/BaseCity.h"
#include "objects/BaseUnit.h"
#include "spells/ManagerSpellMagic.h"
#include "spells/SpellFamilies.h"
#include "spells/framework/SpellHelpers.h"
#include "spells/magic/PlainMagic.h"
#include "upgrades/ManagerUpgradeKnowledge.h"

namespace magic {
namespace {

// Builds next to a unit in the caster's own castle areas, and next to a builder in any. An area holds number 1 of the
// caster's buildings.
class BaseSpellMagicDwarf : public UnitMagic {
public:
    // The base constructor has already put the unit's level in as number 0, so the area limit is
    // appended as number 1. Assigning a fresh list here would drop the level that PlaceUnit reads
    // when the building is put down.
    BaseSpellMagicDwarf(SPELL_MAGIC id, Terms terms) : UnitMagic(id, terms) {
        m_Number.push_back(3);
        m_Animation = {MagicEffect("Human/RepairCity", {}, ConfigMap::ZORDER_TOP).Lasting(1.7f)};
        m_SpellAudio = {"Human/Sound_Human_RepairCity"};
    }

    // Goes round the caster's units and takes the free cells beside them, so a player without
    // units gets no sites. The full areas are worked out once before the loop, as they are the
    // same for every cell. A cell that touches two units is listed twice.
    std::vector<RowCol> GetSpellTargetTile(int playerIndex, SPELL_TARGET_TYPE) const override {
        const std::vector<RowCol> full = GetFullAreas(playerIndex);
        std::vector<RowCol> sites;
        for (const BaseUnit* unit : MapGame::Current().GetPlayerUnitList(playerIndex)) {
            const bool isBuilder = unit->Info().UnitType == "DwarfBuilder";
            for (const RowCol cell : Ring(unit->GetRowCol())) {
                // Being a builder waives only the ownership of the area. A builder still needs a
                // cell that belongs to some area, and one that is not full, because HasRoom
                // refuses both other cases.
                if (IsSite(cell) && HasRoom(cell, full) && (isBuilder || IsInOwnArea(cell, playerIndex)))
                    sites.push_back(cell);
            }
        }
        return sites;
    }

protected:
    // Their castles' cells.
    std::vector<RowCol> GetFullAreas(int playerIndex) const {
        // The limit is 3 buildings in an area, or 3 + 3 = 6 once the player has the knowledge. It
        // holds for each area apart, not for the player as a whole.
        const bool isLearned =
            ManagerUpgradeKnowledge::Instance().CheckUpgradeUnlock(playerIndex, "DwarfBuildingNumber");
        const int limit = GetNumber(1, 0) + (isLearned ? MORE_BY_KNOWLEDGE : 0);
        std::vector<RowCol> built, full;
        for (const BaseUnit* unit : MapGame::Current().GetPlayerUnitList(playerIndex)) {
            const std::optional<RowCol> area = MapGame::Current().GetBelongTile(unit->GetRowCol());
            // Units that stand in no area, or lack the building passive, take up no room. A new
            // kind of building must carry that passive to be counted against the limit.
            if (!area || !unit->CheckSpell(SPELL_PASSIVE::DwarfBuilding)) continue;
            built.push_back(*area);
            // Each building adds its area to the list before the count, so the test for equality
            // is met once per area. With a limit of 3, the third building marks the area as full
            // and a fourth does not mark it again. The limit must be at least 1, since the count
            // is never 0 here.
            if (std::ranges::count(built, *area) == limit) full.push_back(*area);
        }
        return full;
    }

    // A cell outside every area has no room, whatever the list holds.
    static bool HasRoom(RowCol cell, const std::vector<RowCol>& fullAreas) {
        const std::optional<RowCol> area = MapGame::Current().GetBelongTile(cell);
        return area && std::ranges::find(fullAreas, *area) == fullAreas.end();
    }

    // An area is known by its castle's cell, so looking up the city on that cell gives the castle.
    // The owner is compared by player and not by team, so an ally's area does not count as the
    // caster's own.
    static bool IsInOwnArea(RowCol cell, int playerIndex) {
        const std::optional<RowCol> area = MapGame::Current().GetBelongTile(cell);
        const BaseCity* castle = area ? MapGame::Current().GetCityInRowCol(*area) : nullptr;
        return castle && castle->PlayerIndex() == playerIndex;
    }

private:
    static constexpr int MORE_BY_KNOWLEDGE = 3;
};

// Builds on the caster's cities of one type instead.
class Works : public BaseSpellMagicDwarf {
public:
    Works(SPELL_MAGIC id, std::string_view cityType)
        : BaseSpellMagicDwarf(id, {.Mana = 50, .CoolDown = 3, .Unlock = 1}), m_CityType(cityType) {}

    // The building goes onto the city's own cell, where IsSite would refuse because of the city,
    // so only the absence of a unit is tested. No unit of the caster has to be near. The city and
    // the castle of its area must both be the caster's, which are two separate conditions.
    std::vector<RowCol> GetSpellTargetTile(int playerIndex, SPELL_TARGET_TYPE) const override {
        const MapGame& map = MapGame::Current();
        const std::vector<RowCol> full = GetFullAreas(playerIndex);
        std::vector<RowCol> sites;
        for (const BaseCity* city : map.AllCity()) {
            if (city->PlayerIndex() != playerIndex || city->Info().CityType != m_CityType) continue;
            const RowCol cell = city->GetRowCol();
            if (HasRoom(cell, full) && IsInOwnArea(cell, playerIndex) && !map.GetUnitInRowCol(cell))
                sites.push_back(cell);
        }
        return sites;
    }

private:
    // Holds a view and no copy, so the text must outlive the magic. The classes below pass string
    // literals, which last for the whole run; a temporary string would leave it dangling.
    std::string_view m_CityType;
};

struct DwarfGold final : Works {
    // The text picks the city type to build on, while the unit that appears takes its type from
    // the name of the id.
    DwarfGold() : Works(SPELL_MAGIC::DwarfGold, "Gold") {}
};

struct DwarfHammer final : Works {
    DwarfHammer() : Works(SPELL_MAGIC::DwarfHammer, "Hammer") {}
};

struct DwarfCamp final : BaseSpellMagicDwarf {
    DwarfCamp() : BaseSpellMagicDwarf(SPELL_MAGIC::DwarfCamp, {.Mana = 40, .CoolDown = 4, .Unlock = 1}) {
        // The mana index points into this list, so entry 0, the 10, is the mana upgrade. A number
        // put in front of it would need the index moved too.
        m_NumberUpgrade = {10};
        m_ManaUpgradeIndex = 0;
    }
};

struct DwarfFlag final : BaseSpellMagicDwarf {
    DwarfFlag() : BaseSpellMagicDwarf(SPELL_MAGIC::DwarfFlag, {.Mana = 60, .CoolDown = 4, .Unlock = 2}) {
        m_NumberUpgrade = {15};
        m_ManaUpgradeIndex = 0;
    }
};

struct DwarfHole final : BaseSpellMagicDwarf {
    DwarfHole() : BaseSpellMagicDwarf(SPELL_MAGIC::DwarfHole, {.Mana = 65, .CoolDown = 3, .Unlock = 2}) {
        m_NumberUpgrade = {15};
        m_ManaUpgradeIndex = 0;
    }
};

struct DwarfCannon final : BaseSpellMagicDwarf {
    // Unlock is not given and so stays at the default 0. The single upgrade number goes to the
    // cooldown here, where the camp, flag, hole and watch tower use theirs for mana.
    DwarfCannon() : BaseSpellMagicDwarf(SPELL_MAGIC::DwarfCannon, {.Mana = 20, .CoolDown = 3}) {
        m_NumberUpgrade = {1};
        m_CoolDownUpgradeIndex = 0;
    }
};

struct DwarfWatchTower final : BaseSpellMagicDwarf {
    DwarfWatchTower() : BaseSpellMagicDwarf(SPELL_MAGIC::DwarfWatchTower, {.Mana = 60, .CoolDown = 3, .Unlock = 2}) {
        m_NumberUpgrade = {15};
        m_ManaUpgradeIndex = 0;
    }
};

struct DwarfFort final : BaseSpellMagicDwarf {
    DwarfFort() : BaseSpellMagicDwarf(SPELL_MAGIC::DwarfFort, {.Mana = 80, .CoolDown = 4, .Unlock = 3}) {
        // Two upgrades share the list: 20 belongs to mana through index 0, and 1 to the cooldown
        // through index 1. The order of the numbers and the two indices must change together.
        m_NumberUpgrade = {20, 1};
        m_ManaUpgradeIndex = 0;
        m_CoolDownUpgradeIndex = 1;
    }
};

struct DwarfMortar final : BaseSpellMagicDwarf {
    DwarfMortar() : BaseSpellMagicDwarf(SPELL_MAGIC::DwarfMortar, {.Mana = 90, .CoolDown = 4, .Unlock = 3}) {
        m_NumberUpgrade = {20, 1};
        m_ManaUpgradeIndex = 0;
        m_CoolDownUpgradeIndex = 1;
    }
};

}  // namespace

// The classes above have internal linkage, so this function is how they get out of this file. A
// new magic must be added to the list as well as defined; the two base classes stay out of it.
void RegisterDwarf(ManagerSpellMagic& registry) {
    registry.Add<DwarfCamp, DwarfFlag, DwarfGold, DwarfHammer, DwarfHole, DwarfCannon, DwarfWatchTower, DwarfFort,
                 DwarfMortar>();
}

}  // namespace magic
