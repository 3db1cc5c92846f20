#pragma once

#include <string>

#include "ui/common/BaseViewObject.h"

class BaseCity;
class BaseMapObject;
class BaseUnit;
enum class PLAYER_COLOR : int;

// The portrait of a unit or a city with its name, level and bars, on a node of the block `Face`.
class NodeFace : public BaseViewObject {
public:
    explicit NodeFace(Node& node);

    // It is drawn by the next `UpdateView`.
    void SetObject(BaseMapObject& object);
    void UpdateView(const ViewParts& = {}) override;

private:
    void OnRename();
    void ShowUnit(const BaseUnit& unit);
    void ShowCity(const BaseCity& city);
    void ShowBasics(const std::string& name, PLAYER_COLOR color, int level, bool isUnit);
    // `income` stands behind the experience gathered within the level.
    void ShowExp(int level, int exp, bool isUnit, const std::string& income);
    void ShowNoExp();

    BaseMapObject* m_Object = nullptr;
};
