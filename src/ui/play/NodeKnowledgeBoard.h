#pragma once

#include <functional>
#include <optional>

#include "ui/common/BaseViewObject.h"
#include "upgrades/UpgradeData.h"

// The cells of a grid of research. It shows what it is given and reports taps.
class NodeKnowledgeBoard : public BaseViewObject {
public:
    NodeKnowledgeBoard(Node& node, const std::function<void(KnowledgeCell)>& onTap);

    void Show(const KnowledgeGrid& grid, std::optional<KnowledgeCell> selected);
    Node& ButtonOf(KnowledgeCell cell) const;
};
