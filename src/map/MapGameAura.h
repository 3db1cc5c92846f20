#pragma once

#include <optional>
#include <unordered_map>
#include <vector>

#include "engine/base/Grid.h"

class BaseMapObject;
class BaseUnit;
class MapGame;
enum class BUFF_EFFECT;
enum class GAME_ATTRIBUTE;
enum class GAME_TURN_CHECK;
enum class SPELL_AURA;

// Which auras reach which cells. Of one team's auras of one type only the highest level counts on a cell, once.
// The answers change only in `CheckAllObject`; what an aura does is up to its spell.
class MapGameAura {
public:
    explicit MapGameAura(const MapGame& map) : m_Map(map) {}

    void Initial(RowCol size);
    // For an object that was placed, moved, removed, or changed its owner, its auras or their level.
    void AddObjectToCheck(BaseMapObject& object);
    void CheckAllObject();

    // Map-wide auras aside. Most cells have none, which spares the searches their questions.
    bool HasAura(RowCol cell) const { return !m_Effects[cell].empty(); }
    // The only question that map-wide auras answer too. On a cell on which the unit does not stand, it is taken to
    // bring its own auras along.
    int GetAttributeChange(RowCol cell, const BaseUnit& unit, GAME_ATTRIBUTE attribute) const;
    // What of it comes from the cell and from carriers that the person at the screen sees.
    int GetAttributeChangeSeen(RowCol cell, const BaseUnit& unit, GAME_ATTRIBUTE attribute) const;
    int GetMoveCostChange(RowCol cell, const BaseUnit& unit) const;
    // A cost of entering the cell that replaces the unit's own.
    std::optional<float> GetMoveCostBase(RowCol cell, const BaseUnit& unit) const;
    bool CheckEffectForTile(RowCol cell, const BaseUnit& unit, BUFF_EFFECT effect) const;
    std::vector<BUFF_EFFECT> GetEffectListForTile(RowCol cell, const BaseUnit& unit) const;

    // The unit has just entered the cell.
    void OnTriggerUnitMove(RowCol cell, BaseUnit& unit);
    void OnTriggerTurn(GAME_TURN_CHECK check);

private:
    struct Source {
        const BaseMapObject* Carrier;
        SPELL_AURA Spell;
        int Level;

        bool operator==(const Source&) const = default;
    };
    struct Effect {
        int Team;
        int Level;
        SPELL_AURA Spell;
    };
    struct Registration {
        int Team;
        RowCol Cell;
        std::vector<Source> Sources;
        std::vector<RowCol> Reach;  // of all its auras together
    };

    void CheckObject(const BaseMapObject& object);
    void Register(const BaseMapObject& carrier);
    void Unregister(const BaseMapObject& carrier, const Registration& registration);
    static std::vector<Source> SourcesOf(const BaseMapObject& carrier);
    static std::vector<Effect> Reduce(const std::vector<Source>& sources);
    static int Sum(const std::vector<Effect>& effects, const BaseUnit& unit, GAME_ATTRIBUTE attribute);

    const MapGame& m_Map;
    std::unordered_map<const BaseMapObject*, Registration> m_Registered;
    Grid<std::vector<Source>> m_Sources;
    Grid<std::vector<Effect>> m_Effects;
    std::vector<Source> m_GlobalSources;
    std::vector<Effect> m_GlobalEffects;
    std::vector<BaseMapObject*> m_ObjectsNeedToUpdate;
    std::vector<RowCol> m_ChangedCells;
};
