#pragma once

#include <functional>
#include <string>
#include <string_view>

#include "engine/scene/Node.h"
#include "game/GameEnums.h"
#include "map/RowCol.h"
#include "objects/ObjectEnums.h"
#include "objects/UnitEnums.h"

class BaseCity;
class BaseElement;
class BaseUnit;
class Figure;
class Image;
class NameNode;
class StateBar;
class Tween;
struct CityDataMapCreate;
struct ElementDataConstant;
struct UnitDataMapCreate;

// What stands on the map for one object. Its node is where the object is; a body below it carries the picture and the
// overlays, so that a drop or a bounce never gets in the way of a move.
class MapObjectView : public Component {
public:
    explicit MapObjectView(Node& node);

    // Ends a slide.
    void Place(Vector3 position);
    // A new tween on the node in place of the last one.
    Tween& Slide();
    void Drop(float seconds);
    void Bounce();
    void SetScale(float scale);
    void ShowUpgradeArrow(bool show);
    // Makes room for whatever else stands in the cell.
    void StandAside(bool aside);
    bool IsSeen() const { return GetNode().IsActive() && m_MainImage.IsActive(); }
    virtual float GetAnimationTime(std::string_view /*name*/) const { return 0; }

    StateBar* Bar = nullptr;  // missing for what has no health

protected:
    // `aside` is where it stands when it shares its cell.
    MapObjectView(Node& node, Vector2 aside, float scaleAside);

    Node& m_Body;
    Node& m_Stand;
    Node& m_MainImage;

private:
    const Vector2 m_Aside;
    const float m_ScaleAside;
    bool m_IsAside = false;
    float m_BaseScale = 1;
    Handle<Node> m_ImageUpgrade;
};

class UnitView : public MapObjectView {
public:
    UnitView(Node& node, const BaseUnit& unit);
    // As the editor shows it, without a bar.
    UnitView(Node& node, const UnitDataMapCreate& unit);

    // In the colour of the unit's present owner.
    void BuildFigure(const BaseUnit& unit);
    void ShowFigure(MAIN_IMAGE_COLOR tint, bool isInvisible);
    // With its name, which would tell where it is.
    void HideFigure();
    void SetFacing(LEFT_RIGHT side);
    void Play(UNIT_ANIMATION animation, std::string_view name);
    float GetAnimationTime(std::string_view name) const override;

private:
    void BuildFigure(const std::string& unitType, PLAYER_COLOR color, float scale);
    void AddName(const std::string& unitType);
    void PassAway();

    Figure* m_Figure = nullptr;
    NameNode* m_Name = nullptr;  // missing for most
    bool m_EndsStanding = false;
};

class CityView : public MapObjectView {
public:
    CityView(Node& node, const BaseCity& city);
    // As the editor shows it, without a bar.
    CityView(Node& node, const CityDataMapCreate& city);

    void UpdateImage(const BaseCity& city);
    void SetInMist(const BaseCity& city, bool inMist);

private:
    // Of a city on a map that is played or edited.
    void Show(const auto& city);

    Image& m_Image;
    NameNode* m_Name = nullptr;  // made once a name is to be shown
};

class ElementView : public MapObjectView {
public:
    ElementView(Node& node, const BaseElement& element);

    // Both give the seconds that it will take.
    float PlayStart();
    float PlayRemove();
    void PlayNormal();
    float GetAnimationTime(std::string_view name) const override;

private:
    const ElementDataConstant& m_Row;
    Figure& m_Figure;
    bool m_IsLooping = false;
};

// For differences that are only seen. The game's own generator is not to be touched for them, or a game would go
// otherwise with a screen than without.
float RandomLook(float low, float high);
