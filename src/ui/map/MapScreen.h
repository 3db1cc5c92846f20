#pragma once

#include <unordered_map>

#include "game/PlayScreen.h"

class GameManagerCamera;
class GameManagerInfoDisplay;
class GameManagerLabel;
class MapObjectView;
class Node;
class TerrainView;

// The half of the play screen that lies in the world: the map and all on it, the camera and the input on the map.
// It shows the current map from the start. Its nodes belong to the active scene, which it must not outlive.
class MapScreen : public PlayScreen {
public:
    MapScreen();

    GameManagerCamera& CameraManager() const { return m_Camera; }
    // Between cells and screen pixels.
    std::optional<RowCol> CellAt(Vector2 pixel) const;
    Vector2 ScreenPositionOf(RowCol cell) const;
    // The pictures on the map, shown or hidden, with what they are of.
    const auto& Views() const { return m_Views; }
    // Once a frame: a unit and the city that it guards make room for each other, so that both are seen.
    void ArrangeGuards() const;

    void SetToMapPosition(RowCol cell) override;
    void MoveToMapPosition(RowCol cell, std::function<void()> done) override;
    void ResetCamera() override;
    void SetCameraBounds(const CameraBounds& bounds) override;

    void BuildMap(const MapGame& map) override;
    void RemoveMap() override;
    void UpdateTile(const BaseTile& tile) override;
    void PlayReveal(const FogChange& change) override;
    void TintCastleArea(RowCol castle, PLAYER_COLOR color) override;

    void ShowHighLight(RowCol cell, MAP_HIGHLIGHT_COLOR color) override;
    void ShowPredictBar(const BaseMapObject& producer, const BaseMapObject& consumer,
                        const std::vector<ActionResult>& results, SPELL_RESULT_TYPE type) override;
    void ShowTileChange(RowCol cell, const TileChangeValues& values) override;
    void SetInfoDamageList(const BaseUnit& unit, SPELL_ACTIVE spell, const std::vector<RowCol>& cells) override;
    void ClearMarks() override;

    void ShowObject(const BaseMapObject& object, bool show) override;
    void PlaceObject(const BaseMapObject& object, Vector3 position) override;
    void SetObjectZorder(const BaseMapObject& object, int z) override;
    void RemoveObject(const BaseMapObject& object) override;
    void BounceObject(const BaseMapObject& object) override;
    void ShowUpgradeArrow(const BaseMapObject& object, bool show) override;
    void ShowStateBar(const BaseMapObject& object, bool show) override;
    void SetStateBar(const BaseMapObject& object, Gauge health, std::optional<Gauge> morale,
                     BATTLE_STATE state) override;
    float GetAnimationTime(const BaseMapObject& object, std::string_view name) override;

    void SetBuffIcons(const BaseUnit& unit, const std::vector<BUFF_EFFECT>& effects) override;
    void ShowFigure(const BaseUnit& unit, MAIN_IMAGE_COLOR tint, bool isInvisible) override;
    void HideFigure(const BaseUnit& unit) override;
    void RebuildFigure(const BaseUnit& unit) override;
    void SetFigureScale(const BaseUnit& unit, float scale) override;
    void SetFigureFacing(const BaseUnit& unit, LEFT_RIGHT side) override;
    void PlayFigure(const BaseUnit& unit, UNIT_ANIMATION animation, std::string_view name) override;
    void SlideFigure(const BaseUnit& unit, RowCol to, float seconds) override;
    void PushFigure(const PushMovePosition& move, const BaseUnit* struck) override;

    void UpdateCityImage(const BaseCity& city) override;
    void SetCityInMist(const BaseCity& city, bool inMist) override;

    void PlayElementStart(const BaseElement& element, std::function<void()> done) override;
    void PlayElementNormal(const BaseElement& element) override;
    void PlayElementRemove(const BaseElement& element, std::function<void()> done) override;

    void PlaySpellEffect(RowCol cell, const SpellAnimationSkeleton& effect) override;
    void AddDamageLabel(int value, const BaseMapObject& object, bool isCrit) override;
    void AddExpLabel(int value, const BaseMapObject& object) override;

private:
    // Makes the view if there is none yet. `T` is the class for that kind of object.
    template <class T = MapObjectView>
    T& ViewOf(const BaseMapObject& object);
    MapObjectView& MakeView(const BaseMapObject& object);
    MapObjectView* FindView(const BaseMapObject* object) const;
    Vector2 ShownPlaceOf(const BaseMapObject& object) const;

    Node& m_Holder;
    Node& m_Marks;  // forecast bars, terrain values and the mark around a castle
    GameManagerCamera& m_Camera;
    GameManagerLabel& m_Labels;
    GameManagerInfoDisplay& m_InfoDisplay;
    TerrainView* m_Terrain = nullptr;  // missing between two maps
    std::unordered_map<const BaseMapObject*, MapObjectView*> m_Views;
};
