#include "ui/play/NodeKnowledgeBoard.h"

#include "engine/base/Format.h"
#include "engine/widgets/Image.h"
#include "ui/common/BaseButton.h"
#include "ui/play/PlayPictures.h"
#include "upgrades/ConfigUpgradeKnowledge.h"
#include "upgrades/ManagerUpgradeKnowledge.h"

namespace {

std::vector<KnowledgeCell> AllKnowledgeCells() {
    std::vector<KnowledgeCell> cells;
    for (int row = 0; row < std::ssize(ConfigUpgradeKnowledge::ARRAY_KNOWLEDGE_TYPE); ++row)
        for (int column = 0; column < ConfigUpgradeKnowledge::MAX_NUM; ++column) cells.push_back({row, column});
    return cells;
}

}  // namespace

NodeKnowledgeBoard::NodeKnowledgeBoard(Node& node, const std::function<void(KnowledgeCell)>& onTap)
    : BaseViewObject(node) {
    for (const KnowledgeCell cell : AllKnowledgeCells())
        ButtonOf(cell).Get<BaseButton>().OnClick = [onTap, cell] { onTap(cell); };
}

void NodeKnowledgeBoard::Show(const KnowledgeGrid& grid, std::optional<KnowledgeCell> selected) {
    for (const KnowledgeCell cell : AllKnowledgeCells()) {
        const std::string& knowledge = grid[cell.Row][cell.Column];
        Node& button = ButtonOf(cell);
        button.Get<Image>("Image (3)").SetSprite(knowledge.empty() ? nullptr : GetKnowledgePlate(knowledge));
        button.Get<Image>("Image (4)").SetSprite(knowledge.empty() ? nullptr : GetKnowledgePicture(knowledge));
        button.Child("Image (1)").SetActive(ManagerUpgradeKnowledge::Instance().CanUpgradePoint(cell, grid));
        button.Child("Image").SetActive(cell == selected);
    }
}

Node& NodeKnowledgeBoard::ButtonOf(KnowledgeCell cell) const {
    return Child(Format("Button_{0}_{1}", ConfigUpgradeKnowledge::ARRAY_KNOWLEDGE_TYPE[cell.Row], cell.Column + 1));
}
