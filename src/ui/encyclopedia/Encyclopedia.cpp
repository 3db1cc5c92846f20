#include "ui/encyclopedia/Encyclopedia.h"

#include "core/CreatorPopUp.h"
#include "core/HelperWord.h"
#include "engine/widgets/ScrollView.h"
#include "ui/common/BaseButton.h"
#include "ui/encyclopedia/HelperEncyclopedia.h"
#include "ui/play/NodeCard.h"

// A line of the list: a heading that folds, or an entry below it.
class ButtonEncyclopedia : public BaseViewObject {
public:
    explicit ButtonEncyclopedia(Node& list) : BaseViewObject("Common/ButtonEncyclopedia", &list) {}

    void SetInfo(const EncyclopediaSelect& info, bool isOpen, bool isSelect, std::function<void()> action) {
        const bool isEntry = info.Index.has_value();
        Child("Heading").SetActive(!isEntry);
        Child("Entry").SetActive(isEntry);
        SetText(isEntry ? "Entry/Text" : "Heading/Text", HelperEncyclopedia::GetSectionName(info));
        SetText("Heading/Sign", isOpen ? "–" : "+");
        Get<BaseButton>("Entry").SetChosen(isSelect);
        Get<BaseButton>(isEntry ? "Entry" : "Heading").OnClick = std::move(action);
    }
};

namespace {

const RegisterPopUp<Encyclopedia> REGISTER_ENCYCLOPEDIA;

std::string BigSectionTab(ENCYC_SECTION_BIG big) { return Format("PanelTop/Button ({0})", static_cast<int>(big)); }

}  // namespace

Encyclopedia::Encyclopedia()
    : BaseUIPopUp(NAME, "Common/Encyclopedia"), m_Card(CreateView<NodeCard>(Child("Panel/Image (2)/ButtonCard"))) {
    Get<BaseButton>("Button").OnClick = [this] { Close(); };
    m_Card.CanRightClick = false;
    for (const ENCYC_SECTION_BIG big : EnumValues<ENCYC_SECTION_BIG>()) {
        SetText(BigSectionTab(big) + "/Text", HelperWord::GetNameEncyclopediaSection(big));
        Get<BaseButton>(BigSectionTab(big)).OnClick = [this, big] {
            if (big != m_Select.Big) OnSelect(EncyclopediaSelect{big});
        };
    }
    OnSelect(EncyclopediaSelect{ENCYC_SECTION_BIG::Basic});
}

void Encyclopedia::OnSelect(const std::optional<EncyclopediaSelect>& select) {
    if (!select) return;
    m_Select = *select;
    m_OpenSections.clear();
    if (select->Small) m_OpenSections.insert(*select->Small);
    UpdateView();
    ScrollToSelection();
}

void Encyclopedia::OnSelectSmall(const EncyclopediaSelect& select) {
    if (select.Index) {
        m_Select = select;
        UpdateView();
        return;
    }
    if (!m_OpenSections.erase(*select.Small)) m_OpenSections.insert(*select.Small);
    UpdateView({"SMALL"});
}

void Encyclopedia::UpdateView(const ViewParts& parts) {
    if (parts.Has("BIG")) {
        for (const ENCYC_SECTION_BIG big : EnumValues<ENCYC_SECTION_BIG>())
            Get<BaseButton>(BigSectionTab(big)).SetChosen(big == m_Select.Big);
    }
    if (parts.Has("SMALL")) ListSections();
    if (parts.Has("RIGHT")) ShowPage();
}

void Encyclopedia::ListSections() {
    std::size_t count = 0;
    for (const auto& [small, entries] : ConfigEncyclopedia::Instance().GetSections(m_Select.Big)) {
        AddNewSmallButton(count++, {m_Select.Big, small});
        if (!m_OpenSections.contains(small)) continue;
        for (int index = 0; index < std::ssize(entries); ++index)
            AddNewSmallButton(count++, {m_Select.Big, small, index});
    }
    for (std::size_t index = 0; index < m_ListSectionSmallButton.size(); ++index)
        m_ListSectionSmallButton[index]->SetActive(index < count);
}

void Encyclopedia::AddNewSmallButton(std::size_t index, const EncyclopediaSelect& select) {
    if (index == m_ListSectionSmallButton.size())
        m_ListSectionSmallButton.push_back(&CreateView<ButtonEncyclopedia>(Get<ScrollView>("Scroll View").Content()));
    m_ListSectionSmallButton[index]->SetInfo(select, m_OpenSections.contains(*select.Small), select == m_Select,
                                             [this, select] { OnSelectSmall(select); });
}

void Encyclopedia::ScrollToSelection() const {
    ScrollView& list = Get<ScrollView>("Scroll View");
    list.ScrollToTop();
    for (const ButtonEncyclopedia* line : m_ListSectionSmallButton) {
        if (line->IsActive() && line->Get<BaseButton>("Entry").IsChosen()) list.ScrollIntoView(line->GetNode());
    }
}
