#pragma once

#include <optional>
#include <vector>

#include "engine/base/Enum.h"
#include "engine/base/OrderedMap.h"
#include "map/RowCol.h"

class BaseMapObject;
class BaseUnit;
struct ActionResult;
enum class SPELL_RESULT_TYPE;

// Self: the selected object. Red: enemies. Yellow: friends. Blue: where to move or place. Orange: cells as targets.
// Purple: a move after which no attack is left.
ENUM(MAP_HIGHLIGHT_COLOR, Self, Red, Yellow, Blue, Orange, Purple);

// What a cell changes for a unit. In the first three a positive number is good for it.
struct TileChangeValues {
    int Damage = 0;
    int Protection = 0;
    int Regeneration = 0;
    float MoveCost = 0;
};

// The marks that show a selection before it is carried out: coloured cells, forecast bars, terrain values.
class MapGameHighLight {
public:
    // The centre is drawn last, as `Self`.
    void SetHighLight(std::optional<RowCol> centre, MAP_HIGHLIGHT_COLOR color, const std::vector<RowCol>& cells);
    // Replaces the highlight that the cell had.
    void SetHighLightForTile(MAP_HIGHLIGHT_COLOR color, RowCol cell);
    // Removes every mark.
    void CloseHighLight();
    std::optional<MAP_HIGHLIGHT_COLOR> GetHighLight(RowCol cell) const;

    // Only damage and healing have a bar.
    void AddPredictUI(const BaseMapObject& producer, const BaseMapObject& consumer,
                      const std::vector<ActionResult>& results, SPELL_RESULT_TYPE type);
    // Only for a player who has asked for these in the settings.
    void AddTileChange(const BaseUnit& unit, RowCol cell);

private:
    OrderedMap<RowCol, MAP_HIGHLIGHT_COLOR> m_HighLights;
};
