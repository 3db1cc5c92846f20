#pragma once

#include "core/BaseUI.h"

class BaseUnit;
class NodeAttributeList;
class NodeFace;
class NodeUnitBasicInfo;

// A popup about one unit, with its portrait, its rules and its attributes on the left: the block `UnitSheet`.
class BaseUnitSheet : public BaseUIPopUp {
public:
    virtual void SetData(BaseUnit& unit);
    void UpdateView(const ViewParts& = {}) override;

protected:
    BaseUnitSheet(POPUP_NAME name, const std::string& dir);

    BaseUnit* m_Unit = nullptr;

private:
    NodeFace& m_Face;
    NodeUnitBasicInfo& m_BasicInfo;
    NodeAttributeList& m_Attributes;
};
