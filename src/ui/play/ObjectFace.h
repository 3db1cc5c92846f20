#pragma once

#include <string>
#include <vector>

#include "core/BaseUI.h"

class BaseCity;
class BaseMapObject;
class BaseUnit;
class NodeFace;

// The selected unit or city in the lower left corner: its portrait, a few values, and the ways to its popups.
class ObjectFace : public BaseUI {
public:
    explicit ObjectFace(Node& parent);

    void Open(BaseMapObject& object);
    void Close() { SetActive(false); }
    // For whoever has changed the object.
    void UpdateInfo();

private:
    struct NodeState {
        const char* Icon;
        std::string Value;
    };

    void ShowUnit(const BaseUnit& unit);
    void ShowCity(const BaseCity& city);
    void ShowStates(const std::vector<NodeState>& states);
    void ShowAdvice(const char* mark, const char* button, bool isShown);
    void Explain(const char* button, std::string_view word);

    void OnUpgrade();
    void OnInfo();
    void OnItem();
    void OnRemoveObject();

    NodeFace& m_Face;
    BaseMapObject* m_Object = nullptr;
};
