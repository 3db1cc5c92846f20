#include "ui/editor_popups/map/Presets.h"

#include "core/ConfigWord.h"
#include "core/CreatorPopUp.h"
#include "core/ManagerAudio.h"
#include "editor/MyEditorManager.h"
#include "objects/ManagerItem.h"
#include "ui/common/BaseButton.h"
#include "ui/editor_popups/pickers/Pickers.h"
#include "ui/play/NodeCard.h"
#include "ui/play/NodeHammerBoard.h"
#include "ui/play/NodeInfoCard.h"
#include "ui/play/NodeKnowledgeBoard.h"
#include "upgrades/ManagerUpgradeKnowledge.h"

namespace {

void PlayPresetSound() { ManagerAudio::Instance().PlaySound("UI/Sound_UI_Upgrade"); }

class PickCardKnowledgeEditor : public BasePickCard {
public:
    static constexpr POPUP_NAME NAME = POPUP_NAME::PickCardKnowledgeEditor;

    PickCardKnowledgeEditor() : BasePickCard(NAME, "UI_WORD_PICKCARDKNOWLEDGE_TITLE") {}

    void SetData(std::vector<std::string> candidates, PickAction<std::string> action) {
        SetSelectButton(std::move(action));
        SetChoices(std::move(candidates), {});
    }

private:
    void Fill(NodeCard& card, const std::string& knowledge) const override { card.SetUpgradeKnowledge(knowledge); }
    void Describe(const std::string& knowledge) override { m_Info.SetUpgradeKnowledge(knowledge, 0); }
};

const RegisterPopUp<UpgradeKnowledgeEditor, PickCardKnowledgeEditor, UpgradeUnitHammerEditor> PRESET_POPUPS;

}  // namespace

// ---- Knowledge ----

UpgradeKnowledgeEditor::UpgradeKnowledgeEditor()
    : BaseUIPopUp(NAME, "ScenePlay/UpgradeKnowledge"),
      m_Board(CreateView<NodeKnowledgeBoard>(Child("NodeMid"), [this](KnowledgeCell cell) { OnSelect(cell); })),
      m_Info(CreateView<NodeInfoCard>(Child("NodeItemInfoBig"))) {
    Get<BaseButton>("ButtonBack").OnClick = [this] { Close(); };
    m_Info.SetButtonInfo(0, Word("UI_WORD_DELETE"), {}, [this] { Store(*m_Select, ""); });
}

void UpgradeKnowledgeEditor::SetData(int playerIndex) {
    m_PlayerIndex = playerIndex;
    UpdateView();
}

void UpgradeKnowledgeEditor::UpdateView(const ViewParts&) {
    const KnowledgeGrid& grid = CurrentEditor().GetPlayerKnowledgeData(m_PlayerIndex);
    m_Board.Show(grid, m_Select);
    if (!m_Select) return m_Info.SetClean();
    m_Info.SetUpgradeKnowledge(grid[m_Select->Row][m_Select->Column], 0);
    m_Info.SetButtonNumber(1);
}

void UpgradeKnowledgeEditor::OnSelect(KnowledgeCell cell) {
    const KnowledgeGrid& grid = CurrentEditor().GetPlayerKnowledgeData(m_PlayerIndex);
    if (!grid[cell.Row][cell.Column].empty()) {
        m_Select = cell;
        return UpdateView();
    }

    const ManagerUpgradeKnowledge& rules = ManagerUpgradeKnowledge::Instance();
    if (!rules.CanUpgradePoint(cell, grid)) return;
    ManagerUI::Instance().StartPopUp<PickCardKnowledgeEditor>().SetData(
        rules.GetCanUpgradeList(CurrentEditor().GetRaceForPlayerIndex(m_PlayerIndex), cell, grid),
        [this, cell](const std::string& knowledge) {
            Store(cell, knowledge);
            PlayPresetSound();
        });
}

void UpgradeKnowledgeEditor::Store(KnowledgeCell cell, const std::string& knowledge) {
    CurrentEditor().SetPlayerKnowledgeData(m_PlayerIndex, cell, knowledge);
    m_Select.reset();
    UpdateView();
}

// ---- Hammer upgrades and items ----

UpgradeUnitHammerEditor::UpgradeUnitHammerEditor()
    : BaseUIPopUp(NAME, "ScenePlay/UpgradeHammer"),
      m_Board(CreateView<NodeHammerBoard>(
          Child(""), NodeHammerBoard::Rules{.GetData = [this](const std::string& type) { return GetData(type); },
                                            .ShowChoice = [this](HammerSelect choice) { ShowChoice(choice); },
                                            .OnPurchase = [this] { OnPurchase(); },
                                            .OnTapItem = [this] { OnTapItem(); },
                                            .OnTapRemove = [this] { StoreItem(""); }})) {
    Get<BaseButton>("ButtonBack").OnClick = [this] { Close(); };
}

void UpgradeUnitHammerEditor::SetData(int playerIndex) {
    m_PlayerIndex = playerIndex;
    m_Board.Open(CurrentEditor().GetRaceForPlayerIndex(playerIndex), {"Element"});
}

NodeUpgradeUnitHammer::Data UpgradeUnitHammerEditor::GetData(const std::string& unitType) const {
    const ItemPreset items = CurrentEditor().GetPlayerUnitItem(m_PlayerIndex, unitType);
    NodeUpgradeUnitHammer::Data data{.Choices = CurrentEditor().GetPlayerUpgradeUnitHammer(m_PlayerIndex, unitType),
                                     .CanAddItem = {true, true, true},
                                     .Price = ManagerItem::GetPresetPrice(items, unitType)};
    std::ranges::copy(items, data.Items.begin());
    return data;
}

void UpgradeUnitHammerEditor::ShowChoice(HammerSelect choice) {
    NodeInfoUpgrade& info = m_Board.Info;
    info.SetUpgradeHammer(m_Board.UnitType(), choice, 0);
    if (m_Board.ChoiceState() == HAMMER_STATE::Taken)
        info.SetButtonInfo(0, Word("UI_WORD_DELETE"), {}, [this, choice] { StoreChoice({choice.Level, -1}); });
    else
        info.SetButtonInfo(0, Word("UI_WORD_UPGRADE"), {}, [this] { OnPurchase(); });
    info.SetButtonNumber(m_Board.ChoiceState() == HAMMER_STATE::Locked ? 0 : 1);
}

// Unlike in a game, a choice may replace another of its level.
void UpgradeUnitHammerEditor::OnPurchase() {
    const HAMMER_STATE state = m_Board.ChoiceState();
    if (state == HAMMER_STATE::Open || state == HAMMER_STATE::Passed) StoreChoice(m_Board.Choice());
}

void UpgradeUnitHammerEditor::StoreChoice(HammerSelect choice) {
    CurrentEditor().SetPlayerUpgradeUnitHammer(m_PlayerIndex, m_Board.UnitType(), choice);
    PlayPresetSound();
    m_Board.UpdateView();
    m_Board.Info.SetButtonNumber(0);  // a second tap must not undo the first
}

void UpgradeUnitHammerEditor::OnTapItem() {
    ManagerUI::Instance().StartPopUp<PickItemEditor>().SetData(
        "", [this](const std::string& item) { StoreItem(item); }, true, EnumValues<EQUIP_POSITION>()[m_Board.Slot()],
        false);
}

void UpgradeUnitHammerEditor::StoreItem(const std::string& item) {
    CurrentEditor().SetPlayerUnitItem(m_PlayerIndex, m_Board.UnitType(), m_Board.Slot(), item);
    m_Board.UpdateView();
}
