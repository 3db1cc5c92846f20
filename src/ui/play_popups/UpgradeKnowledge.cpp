#include "core/ConfigWord.h"
#include "core/CreatorPopUp.h"
#include "core/ManagerUI.h"
#include "game/ConfigPrice.h"
#include "game/MyGameManager.h"
#include "objects/PlayerObjectData.h"
#include "ui/common/BaseButton.h"
#include "ui/play/AdvisorMark.h"
#include "ui/play/ManagerAdvisor.h"
#include "ui/play/NodeCard.h"
#include "ui/play/NodeInfoCard.h"
#include "ui/play/NodeKnowledgeBoard.h"
#include "ui/play_popups/BasePickCard.h"
#include "ui/play_popups/Purchase.h"
#include "upgrades/ManagerUpgradeKnowledge.h"

namespace {

// What may be researched into one cell.
class PickCardKnowledge : public BasePickCard {
public:
    static constexpr POPUP_NAME NAME = POPUP_NAME::PickCardKnowledge;

    PickCardKnowledge() : BasePickCard(NAME, "UI_WORD_PICKCARDKNOWLEDGE_TITLE") {}

    void SetData(int playerIndex, KnowledgeCell cell, std::vector<std::string> candidates) {
        m_PlayerIndex = playerIndex;
        m_Info.SetButtonInfo(0, Word("UI_WORD_SELECT"), GAME_RESOURCE::Knowledge, [this, cell] { OnSelect(cell); });
        m_Info.SetButtonNumber(1);
        SetChoices(std::move(candidates), ManagerAdvisor::Instance().GetNextCanUpgradeKnowledge(playerIndex));
    }

private:
    int Price() const { return ConfigPrice::Instance().GetPriceUpgradeKnowledge(m_PlayerIndex, Selected()); }

    void Fill(NodeCard& card, const std::string& knowledge) const override { card.SetUpgradeKnowledge(knowledge); }

    void Describe(const std::string& knowledge) override {
        m_Info.SetUpgradeKnowledge(knowledge, Price());
        m_Info.SetAffordable(CanPay(m_PlayerIndex, GAME_RESOURCE::Knowledge, Price()));
    }

    void OnSelect(KnowledgeCell cell) {
        if (!CheckPrice(m_PlayerIndex, GAME_RESOURCE::Knowledge, Price())) return;
        CurrentGame().Action.UpgradeKnowledge(m_PlayerIndex, cell.Row, cell.Column, Selected());
        ShowPurchase();
        Close();
    }

    int m_PlayerIndex = 0;
};

// The player's grid of research. The selection lasts from one opening to the next.
class UpgradeKnowledge : public BaseUpgradePopUp {
public:
    static constexpr POPUP_NAME NAME = POPUP_NAME::UpgradeKnowledge;

    UpgradeKnowledge()
        : BaseUpgradePopUp(NAME, "ScenePlay/UpgradeKnowledge"),
          m_Board(CreateView<NodeKnowledgeBoard>(Child("NodeMid"), [this](KnowledgeCell cell) { OnSelect(cell); })),
          m_Info(CreateView<NodeInfoCard>(Child("NodeItemInfoBig"))) {
        Get<BaseButton>("ButtonBack").OnClick = [this] { Close(); };
        Get<BaseButton>("NodeMid/ButtonAdvisor")
            .OnAddMouseOverInfo(Word("UI_WORD_ADVISOR_BUTTON_KNOWLEDGE"), UI_DIRECTION::Left);
    }

    void OnStart() override {
        BaseUpgradePopUp::OnStart();
        m_PlayerIndex = CurrentGame().Player.GetHumanPlayerIndex();
        UpdateView();
    }

    void UpdateView(const ViewParts& = {}) override {
        if (m_Select && KnowledgeIn(*m_Select).empty()) m_Select.reset();
        m_Board.Show(Player().UpgradeKnowledge, m_Select);
        if (m_Select)
            m_Info.SetUpgradeKnowledge(KnowledgeIn(*m_Select), 0);
        else
            m_Info.SetClean();

        const std::optional<std::string> advice = ManagerAdvisor::Instance().GetNextCanUpgradeKnowledge(m_PlayerIndex);
        const std::optional<KnowledgeCell> cell =
            advice ? ManagerUpgradeKnowledge::Instance().GetUpgradePosition(m_PlayerIndex, *advice) : std::nullopt;
        PlaceAdvisorMark(Child("NodeMid/ButtonAdvisor"), cell ? &m_Board.ButtonOf(*cell) : nullptr);
    }

private:
    const PlayerObjectDataVariable& Player() const { return CurrentGame().Player.GetPlayerData(m_PlayerIndex); }
    const std::string& KnowledgeIn(KnowledgeCell cell) const {
        return Player().UpgradeKnowledge[cell.Row][cell.Column];
    }

    bool IsOpen(KnowledgeCell cell) const {
        return ManagerUpgradeKnowledge::Instance().CanUpgradePoint(cell, Player().UpgradeKnowledge);
    }

    void OnSelect(KnowledgeCell cell) {
        if (KnowledgeIn(cell).empty() && !IsOpen(cell)) return;
        m_Select = cell;
        if (!IsOpen(cell)) return UpdateView();

        PickCardKnowledge& picker = ManagerUI::Instance().StartPopUp<PickCardKnowledge>();
        picker.CloseAction = [this] { UpdateView(); };
        picker.SetData(
            m_PlayerIndex, cell,
            ManagerUpgradeKnowledge::Instance().GetCanUpgradeList(Player().Race, cell, Player().UpgradeKnowledge));
    }

    NodeKnowledgeBoard& m_Board;
    NodeInfoCard& m_Info;
    int m_PlayerIndex = 0;
    std::optional<KnowledgeCell> m_Select;
};

const RegisterPopUp<UpgradeKnowledge, PickCardKnowledge> REGISTER_UPGRADE_KNOWLEDGE;

}  // namespace
