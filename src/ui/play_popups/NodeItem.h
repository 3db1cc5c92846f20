#pragma once

#include <functional>
#include <string>

#include "ui/common/BaseViewObject.h"

class NodeCard;

// A place for an item's card, on a node of the block `ItemSlot`.
class NodeItem : public BaseViewObject {
public:
    struct Look {
        std::string Item;  // empty for none
        bool IsSelected = false;
        bool CanAdd = false;
        bool IsLocked = false;
    };

    NodeItem(Node& node, const std::function<void()>& onTap);

    void Show(const Look& look);

private:
    NodeCard& m_Card;
};
