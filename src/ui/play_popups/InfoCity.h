#pragma once

#include "core/BaseUI.h"

class BaseCity;
class NodeAttributeList;
class NodeFace;

// A city's attributes; for a castle also its yields and the cities of its area, for any other what it is good for.
class InfoCity : public BaseUIPopUp {
public:
    static constexpr POPUP_NAME NAME = POPUP_NAME::InfoCity;

    InfoCity();
    void SetData(BaseCity& city);

private:
    void ShowCastle(const BaseCity& castle);

    NodeFace& m_Face;
    NodeAttributeList& m_Attributes;
};
