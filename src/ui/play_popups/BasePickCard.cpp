#include "ui/play_popups/BasePickCard.h"

#include "core/ConfigWord.h"
#include "engine/widgets/ScrollView.h"
#include "ui/common/BaseButton.h"
#include "ui/play/NodeCard.h"
#include "ui/play/NodeInfoCard.h"

BasePickCard::BasePickCard(POPUP_NAME name, std::string_view titleWord)
    : BaseUIPopUp(name, "ScenePlay/PickCard"), m_Info(CreateView<NodeInfoCard>(Child("NodeItemInfo"))) {
    SetText("Title/Text", Word(titleWord));
    Get<BaseButton>("ButtonBack").OnClick = [this] { Close(); };
}

void BasePickCard::OnClose() {
    if (CloseAction) CloseAction();
}

void BasePickCard::SetSelectButton(std::function<void(const std::string&)> action) {
    m_Info.SetButtonInfo(0, Word("UI_WORD_SELECT"), {}, [this, action = std::move(action)] {
        action(Selected());
        Close();
    });
    m_Info.SetButtonNumber(1);
}

void BasePickCard::SetChoices(std::vector<std::string> choices, const std::optional<std::string>& advice,
                              std::optional<std::size_t> index) {
    m_ListChoice = std::move(choices);
    m_ListButton.clear();
    ScrollView& list = Get<ScrollView>("Scroll View");
    list.Content().DestroyChildren();
    for (std::size_t i = 0; i < m_ListChoice.size(); ++i) {
        NodeCard& card = NodeCard::Create(list.Content());
        card.GetNode().Name = m_ListChoice[i];
        Fill(card, m_ListChoice[i]);
        card.SetAdvisior(m_ListChoice[i] == advice);
        card.SetCallBack([this, i] { OnTapCard(i); });
        m_ListButton.push_back(&card);
        if (!index && m_ListChoice[i] == advice) index = i;
    }
    if (m_ListChoice.empty()) return m_Info.SetClean();
    OnTapCard(std::min(index.value_or(0), m_ListChoice.size() - 1));
    list.ScrollIntoView(m_ListButton[m_Index]->GetNode());
}

void BasePickCard::OnTapCard(std::size_t index) {
    m_Index = index;
    for (std::size_t i = 0; i < m_ListButton.size(); ++i) m_ListButton[i]->SetSelect(i == index);
    Describe(Selected());
}
