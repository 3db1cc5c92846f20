#include "objects/Invariants.h"

#include <algorithm>
#include <cassert>

#include "engine/base/Log.h"
#include "game/MyGameManager.h"
#include "map/MapGame.h"
#include "objects/BaseCity.h"
#include "objects/BaseElement.h"
#include "objects/BasePlayerObject.h"
#include "objects/BaseUnit.h"
#include "objects/Lists.h"
#include "objects/ManagerCityData.h"
#include "objects/ManagerPlayerObjectData.h"
#include "objects/ManagerUnitData.h"
#include "upgrades/ManagerUpgradeKnowledge.h"

namespace {

std::string Describe(const BaseMapObject& object) {
    if (object.ObjectType() == MAP_OBJECT_TYPE::PlayerObject) return Format("player {0}", object.PlayerIndex());
    const std::string type = object.AsUnit()   ? object.AsUnit()->Info().UnitType
                             : object.AsCity() ? object.AsCity()->Info().CityType
                                               : EnumName(object.AsElement()->Info().ElementType);
    return Format("\"{0}\" #{1} at ({2}, {3})", type, object.Id(), object.GetRowCol().Row, object.GetRowCol().Col);
}

class Inspection {
public:
    explicit Inspection(const MapGame& map) : m_Map(map) {}

    std::vector<std::string> Run() {
        CheckCells();
        CheckPlayerLists();
        for (const BaseUnit* unit : m_Map.Units()) CheckUnit(*unit);
        for (const BaseCity* city : m_Map.AllCity()) CheckCity(*city);
        for (const BaseElement* element : m_Map.AllElement()) CheckElement(*element);
        for (const auto& player : CurrentGame().Player.ListPlayer()) CheckPlayer(*player);
        return std::move(m_Breaches);
    }

private:
    void Expect(bool holds, const BaseMapObject& object, std::string_view breach) {
        if (!holds) m_Breaches.push_back(Format("{0} {1}", Describe(object), breach));
    }

    void CheckCells() {
        for (const RowCol cell : CellsOf(m_Map.MapSize())) {
            const BaseUnit* unit = m_Map.GetUnitTest(cell);
            if (!unit) continue;
            Expect(unit->GetRowCol() == cell, *unit, "is held by another cell");
            Expect(std::ranges::count(m_Map.Units(), unit) == 1, *unit, "is not listed exactly once");
        }
    }

    void CheckPlayerLists() {
        for (int player = 0; player < CurrentGame().Player.Count(); ++player) {
            const std::vector<BaseUnit*> army = m_Map.GetPlayerUnitList(player);
            for (const BaseUnit* unit : army) {
                Expect(ListContains(m_Map.Units(), unit), *unit, "has left the map but not its player's list");
            }
            for (const BaseUnit* unit : m_Map.Units()) {
                Expect(std::ranges::count(army, unit) == (unit->PlayerIndex() == player ? 1 : 0), *unit,
                       "is not in just its own player's list");
            }
        }
    }

    void CheckUnit(const BaseUnit& unit) {
        const UnitDataVariable& saved = unit.DataVariable();
        Expect(saved.Health > 0, unit, "is dead but listed");
        Expect(m_Map.GetUnitTest(unit.GetRowCol()) == &unit, unit, "is not what its cell holds");
        Expect(m_Map.GetUnitById(unit.Id()) == &unit, unit, "shares its id");

        const BaseUnit loaded(unit.GetRowCol(), saved, ManagerUnitData::Instance().GetCreateData(saved));
        CompareWithLoaded(unit, loaded);
        Expect(unit.Info().IsHero == loaded.Info().IsHero, unit, "would gain or lose its hero rank in a save");
        Expect(unit.TileMoveCostTable().Rows == loaded.TileMoveCostTable().Rows &&
                   unit.TileAttributeTable().Rows == loaded.TileAttributeTable().Rows,
               unit, "would load with other terrain tables");
    }

    void CheckCity(const BaseCity& city) {
        Expect(m_Map.GetCityInRowCol(city.GetRowCol()) == &city, city, "is not what its cell holds");
        const CityDataVariable& saved = city.DataVariable();
        const CityDataCreate create = ManagerCityData::Instance().GetCreateData(saved);
        CompareWithLoaded(city, BaseCity(city.GetRowCol(), saved, create, false));
    }

    void CheckElement(const BaseElement& element) {
        Expect(element.IsExist(), element, "is spent but listed");
        Expect(ListContains(m_Map.GetElementListForRowCol(element.GetRowCol()), &element), element,
               "is not on its cell");
    }

    void CheckPlayer(const BasePlayerObject& player) {
        const PlayerObjectDataVariable& saved = player.DataVariable();
        PlayerObjectDataCreate create = ManagerPlayerObjectData::Instance().GetCreateData(saved.IsNature());
        for (const auto& [attribute, bonus] : ManagerUpgradeKnowledge::Instance().GetPlayerBonuses(saved.PlayerIndex)) {
            create.DicAttribute[attribute].Modifier += bonus;
        }
        CompareWithLoaded(player, BasePlayerObject(saved, create));
    }

    // Only the sums must agree: weather and knowledge reach standing objects on another channel than new ones.
    void CompareWithLoaded(const BaseMapObject& object, const BaseMapObject& loaded) {
        Expect(object.PlayerIndex() == loaded.PlayerIndex(), object, "would load with another owner");
        for (const GAME_ATTRIBUTE attribute : EnumValues<GAME_ATTRIBUTE>()) {
            // These belong to the type. What upgrades leave of them on an object is never read.
            if (attribute == GAME_ATTRIBUTE::Price) continue;
            if (attribute == GAME_ATTRIBUTE::Population && object.AsUnit()) continue;

            const int now = object.AllAttribute()[attribute].Sum();
            const int then = loaded.AllAttribute()[attribute].Sum();
            if (now == then) continue;
            Expect(false, object, Format("has {0} {1} but would load with {2}", EnumName(attribute), now, then));
        }
    }

    const MapGame& m_Map;
    std::vector<std::string> m_Breaches;
};

}  // namespace

std::vector<std::string> FindBrokenInvariants(const MapGame& map) { return Inspection(map).Run(); }

void AssertInvariants([[maybe_unused]] const MapGame& map) {
#ifndef NDEBUG
    const std::vector<std::string> breaches = FindBrokenInvariants(map);
    for (const std::string& breach : breaches) Log::Error("broken invariant: {0}", breach);
    assert(breaches.empty());
#endif
}
