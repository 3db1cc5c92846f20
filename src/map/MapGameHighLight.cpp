#include "map/MapGameHighLight.h"

#include "core/ConfigAttribute.h"
#include "core/ManagerLocalData.h"
#include "game/PlayScreen.h"
#include "map/HelperMap.h"
#include "map/MapGame.h"
#include "objects/BaseUnit.h"
#include "spells/SpellTypes.h"

void MapGameHighLight::SetHighLight(std::optional<RowCol> centre, MAP_HIGHLIGHT_COLOR color,
                                    const std::vector<RowCol>& cells) {
    for (RowCol cell : cells) SetHighLightForTile(color, cell);
    if (centre) SetHighLightForTile(MAP_HIGHLIGHT_COLOR::Self, *centre);
}

void MapGameHighLight::SetHighLightForTile(MAP_HIGHLIGHT_COLOR color, RowCol cell) {
    m_HighLights[cell] = color;
    PlayScreen::Current().ShowHighLight(cell, color);
}

void MapGameHighLight::CloseHighLight() {
    m_HighLights.clear();
    PlayScreen::Current().ClearMarks();
}

std::optional<MAP_HIGHLIGHT_COLOR> MapGameHighLight::GetHighLight(RowCol cell) const {
    const MAP_HIGHLIGHT_COLOR* color = m_HighLights.Find(cell);
    return color ? std::optional(*color) : std::nullopt;
}

void MapGameHighLight::AddPredictUI(const BaseMapObject& producer, const BaseMapObject& consumer,
                                    const std::vector<ActionResult>& results, SPELL_RESULT_TYPE type) {
    if (type != SPELL_RESULT_TYPE::Damage && type != SPELL_RESULT_TYPE::Heal) return;
    PlayScreen::Current().ShowPredictBar(producer, consumer, results, type);
}

void MapGameHighLight::AddTileChange(const BaseUnit& unit, RowCol cell) {
    if (!ManagerLocalData::Instance().GetLocalSetting().TileAdd) return;
    const auto change = [&](GAME_ATTRIBUTE attribute) {
        return HelperMap::GetUnitAttributeChangeForGround(unit, cell, attribute) +
               MapGame::Current().Aura().GetAttributeChangeSeen(cell, unit, attribute);
    };
    // A full turn costs the points that the unit has in one.
    const float cost = HelperMap::GetUnitMoveCostForTile(unit, cell);
    const float moveCost =
        cost < HelperMap::FULL_TURN ? cost : static_cast<float>(unit.GetAttribute(GAME_ATTRIBUTE::MovePoint));
    const int regeneration = unit.HasAttribute(GAME_ATTRIBUTE::BoolNoHpReg) ? 0 : change(GAME_ATTRIBUTE::Regenaration);
    PlayScreen::Current().ShowTileChange(
        cell, {change(GAME_ATTRIBUTE::RateDamageSend), -change(GAME_ATTRIBUTE::RateDamageGet), regeneration, moveCost});
}
