#include "map/MapGameAura.h"

#include <algorithm>

#include "map/HelperMap.h"
#include "map/MapGame.h"
#include "objects/BaseUnit.h"
#include "spells/ManagerSpellAura.h"

namespace {

const ManagerSpellAura& Auras() { return ManagerSpellAura::Instance(); }

// Sorted and without repeats.
template <class T>
std::vector<T> AsSet(std::vector<T> values) {
    std::ranges::sort(values);
    values.erase(std::unique(values.begin(), values.end()), values.end());
    return values;
}

std::vector<RowCol> GetCoveredCells(const MapGame& map, const SpellInfoAura& aura, RowCol centre) {
    if (aura.AuraType == SPELL_AURA_TYPE::CastleArea) {
        const std::optional<RowCol> castle = map.GetBelongTile(centre);
        return castle ? *map.CastleArea().GetCastleAreaList(*castle) : std::vector<RowCol>{};
    }
    std::vector<RowCol> cells = HelperMap::GetAroundTable(centre, aura.Range);
    cells.push_back(centre);
    return cells;
}

// No aura may change the spell level: `SourcesOf` reads it, and would never end.
bool HasOwnAuraFor(const BaseUnit& unit, GAME_ATTRIBUTE attribute) {
    return std::ranges::any_of(unit.GetSpellAuraList(), [&](const GameSpellAura& aura) {
        return Auras().GetAttritbuteChange(aura.SpellType, unit, 0, unit.Team(), attribute).has_value();
    });
}

}  // namespace

void MapGameAura::Initial(RowCol size) {
    m_Sources = Grid<std::vector<Source>>(size);
    m_Effects = Grid<std::vector<Effect>>(size);
}

// Bookkeeping

void MapGameAura::AddObjectToCheck(BaseMapObject& object) {
    if (std::ranges::count(m_ObjectsNeedToUpdate, &object) == 0) m_ObjectsNeedToUpdate.push_back(&object);
}

void MapGameAura::CheckAllObject() {
    for (const BaseMapObject* object : std::exchange(m_ObjectsNeedToUpdate, {})) CheckObject(*object);
    for (RowCol cell : AsSet(std::exchange(m_ChangedCells, {}))) m_Effects[cell] = Reduce(m_Sources[cell]);
    m_GlobalEffects = Reduce(m_GlobalSources);
}

void MapGameAura::CheckObject(const BaseMapObject& object) {
    const bool isCarrier = !object.GetSpellAuraList().empty() && object.IsExist() && m_Map.IsOnMap(object);
    if (const auto known = m_Registered.find(&object); known != m_Registered.end()) {
        const Registration& before = known->second;
        if (isCarrier && before.Cell == object.GetRowCol() && before.Team == object.Team() &&
            before.Sources == SourcesOf(object)) {
            return;
        }
        Unregister(object, before);
        m_Registered.erase(known);
    }
    if (isCarrier) Register(object);
}

std::vector<MapGameAura::Source> MapGameAura::SourcesOf(const BaseMapObject& carrier) {
    std::vector<Source> sources;
    for (const GameSpellAura& aura : carrier.GetSpellAuraList()) {
        sources.push_back({&carrier, aura.SpellType, Auras().GetSpellLevel(aura, carrier)});
    }
    return sources;
}

void MapGameAura::Register(const BaseMapObject& carrier) {
    Registration registration{carrier.Team(), carrier.GetRowCol(), SourcesOf(carrier), {}};
    for (const Source& source : registration.Sources) {
        // By carrier and not by time of arrival, so that the auras act in the same order after a save is loaded.
        const auto addTo = [&](std::vector<Source>& sources) {
            const auto carrierId = [](const Source& other) { return other.Carrier->Id(); };
            sources.insert(std::ranges::upper_bound(sources, carrier.Id(), {}, carrierId), source);
        };
        const SpellInfoAura& info = Auras().GetInfo(source.Spell);
        if (info.AuraType == SPELL_AURA_TYPE::Global) {
            addTo(m_GlobalSources);
            continue;
        }
        for (RowCol cell : GetCoveredCells(m_Map, info, carrier.GetRowCol())) {
            addTo(m_Sources[cell]);
            registration.Reach.push_back(cell);
            m_ChangedCells.push_back(cell);
        }
    }
    m_Registered[&carrier] = std::move(registration);
}

void MapGameAura::Unregister(const BaseMapObject& carrier, const Registration& registration) {
    const auto isOwn = [&](const Source& source) { return source.Carrier == &carrier; };
    std::erase_if(m_GlobalSources, isOwn);
    for (RowCol cell : registration.Reach) {
        std::erase_if(m_Sources[cell], isOwn);
        m_ChangedCells.push_back(cell);
    }
}

std::vector<MapGameAura::Effect> MapGameAura::Reduce(const std::vector<Source>& sources) {
    std::vector<Effect> effects;
    for (const Source& source : sources) {
        const int team = source.Carrier->Team();
        const auto same = std::ranges::find_if(
            effects, [&](const Effect& effect) { return effect.Team == team && effect.Spell == source.Spell; });
        if (same == effects.end()) {
            effects.push_back({team, source.Level, source.Spell});
        } else {
            same->Level = std::max(same->Level, source.Level);
        }
    }
    return effects;
}

// Questions

int MapGameAura::Sum(const std::vector<Effect>& effects, const BaseUnit& unit, GAME_ATTRIBUTE attribute) {
    int change = 0;
    for (const auto& [team, level, spell] : effects)
        change += Auras().GetAttritbuteChange(spell, unit, level, team, attribute).value_or(0);
    return change;
}

int MapGameAura::GetAttributeChange(RowCol cell, const BaseUnit& unit, GAME_ATTRIBUTE attribute) const {
    if (m_Map.GetUnitTest(cell) == &unit || !HasOwnAuraFor(unit, attribute))
        return Sum(m_Effects[cell], unit, attribute) + Sum(m_GlobalEffects, unit, attribute);

    // It only thinks of standing there, and would bring its auras along.
    std::vector<Source> sources = m_Sources[cell];
    for (const Source& own : SourcesOf(unit)) sources.push_back(own);
    return Sum(Reduce(sources), unit, attribute) + Sum(m_GlobalEffects, unit, attribute);
}

int MapGameAura::GetAttributeChangeSeen(RowCol cell, const BaseUnit& unit, GAME_ATTRIBUTE attribute) const {
    const std::vector<Source> own = SourcesOf(unit);
    std::vector<Source> sources = own;
    std::ranges::copy_if(m_Sources[cell], std::back_inserter(sources), [&](const Source& source) {
        const BaseUnit* carrier = source.Carrier->AsUnit();
        return m_Map.Vision().IsTileInCurrentVision(source.Carrier->GetRowCol()) && (!carrier || carrier->CanBeSeen());
    });
    return Sum(Reduce(sources), unit, attribute) - Sum(Reduce(own), unit, attribute) +
           Sum(m_GlobalEffects, unit, attribute);
}

int MapGameAura::GetMoveCostChange(RowCol cell, const BaseUnit& unit) const {
    int change = 0;
    for (const auto& [team, level, spell] : m_Effects[cell]) {
        change += Auras().GetMoveCostChange(spell, unit, level, team, m_Map.GetTileType(cell)).value_or(0);
    }
    return change;
}

std::optional<float> MapGameAura::GetMoveCostBase(RowCol cell, const BaseUnit& unit) const {
    for (const auto& [team, level, spell] : m_Effects[cell]) {
        if (const auto cost = Auras().GetMoveCostBase(spell, unit, level, team, m_Map.GetTileType(cell))) return cost;
    }
    return {};
}

bool MapGameAura::CheckEffectForTile(RowCol cell, const BaseUnit& unit, BUFF_EFFECT effect) const {
    return std::ranges::any_of(m_Effects[cell], [&](const Effect& aura) {
        return std::ranges::count(Auras().GetListEffect(aura.Spell, unit, aura.Team), effect) > 0;
    });
}

std::vector<BUFF_EFFECT> MapGameAura::GetEffectListForTile(RowCol cell, const BaseUnit& unit) const {
    std::vector<BUFF_EFFECT> effects;
    for (const Effect& aura : m_Effects[cell]) {
        for (BUFF_EFFECT effect : Auras().GetListEffect(aura.Spell, unit, aura.Team)) {
            if (std::ranges::count(effects, effect) == 0) effects.push_back(effect);
        }
    }
    return effects;
}

// Hooks. They walk copies, because opening a chest or killing a carrier changes the auras.

void MapGameAura::OnTriggerUnitMove(RowCol cell, BaseUnit& unit) {
    for (const auto& [team, level, spell] : std::vector(m_Effects[cell])) {
        Auras().OnTriggerUnitMove(spell, unit, level, team, cell);
    }
}

void MapGameAura::OnTriggerTurn(GAME_TURN_CHECK check) {
    for (RowCol cell : CellsOf(m_Map.MapSize())) {
        BaseUnit* unit = m_Map.GetUnitTest(cell);
        if (!unit) continue;
        for (const auto& [team, level, spell] : std::vector(m_Effects[cell])) {
            if (unit->IsExist()) Auras().OnTriggerTurnUnit(spell, *unit, level, team, cell, check);
        }
    }
}
