/*
 * Shows the unit types of one race as rows of hammer choices and item slots, and keeps track of
 * which one is selected. Open and the tabs lead to OnTapRace, which rebuilds the rows; a tap on a
 * row leads to OnSelect. Both end in UpdateView, which fetches fresh data through the rules and
 * shows the panel that fits the selection. What can be bought or equipped is decided by the rules,
 * which read the selection back from the board.
 */
#include "ui/play/NodeHammerBoard.h"

#include "core/ConfigRace.h"
#include "core/HelperWord.h"
#include "engine/widgets/Image.h"
#include "engine/widgets/ScrollView.h"
#include "objects/ConfigCity.h"
#include "objects/Lists.h"
#include "ui/common/BaseButton.h"
#include "ui/play/NodeInfoCard.h"
#include "ui/play/ScreenEdge.h"
#include "upgrades/ConfigUpgradeUnitHammer.h"

namespace {

constexpr std::size_t MAX_HAMMER_ROWS = 10;

}  // namespace

NodeHammerBoard::NodeHammerBoard(Node& canvas, Rules rules)
    : BaseViewObject(canvas),
      Info(CreateView<NodeInfoUpgrade>(Child("NodeItemInfoUpgrade"))),
      m_InfoCard(CreateView<NodeInfoCard>(Child("NodeItemInfoBig"))),
      m_Rules(std::move(rules)) {
    KeepClearOfEdge(Child("Panel"), {0, 50});
    // Remove has to be the first button, because ShowItem leaves only one where an item may not be
    // replaced.
    m_InfoCard.SetButtonInfo(0, Word("UI_WORD_REMOVEITEM"), {}, m_Rules.OnTapRemove);
    m_InfoCard.SetButtonInfo(1, Word("UI_WORD_REPLACE"), {}, m_Rules.OnTapItem);
    // The list already holds a placeholder for the own race, so the recruitable ones start at the
    // second tab.
    for (const RecruitCity& city : ConfigCity::LIST_RECRUIT_CITY) m_ListRace.emplace_back(city.Race);
    for (std::size_t tab = 0; tab < m_ListRace.size(); ++tab) {
        TabOf(tab).Get<BaseButton>("Button").OnClick = [this, tab] {
            // Pressing the open tab again would rebuild the rows and lose the selection.
            if (tab != m_Tab) OnTapRace(tab);
        };
    }
}

void NodeHammerBoard::Open(const std::string& ownRace, const std::vector<std::string>& without) {
    m_ListRace.front() = ownRace;
    for (std::size_t tab = 0; tab < m_ListRace.size(); ++tab) {
        // The own race keeps its tab even if it is named in `without`.
        TabOf(tab).SetActive(tab == 0 || !ListContains(without, m_ListRace[tab]));
        TabOf(tab).Get<BaseButton>("Button").OnAddMouseOverInfo(HelperWord::GetNameRace(m_ListRace[tab]),
                                                                UI_DIRECTION::Bottom);
    }
    OnTapRace(0);
}

void NodeHammerBoard::UpdateView(const ViewParts&) {
    for (Row* row : m_ListRow) {
        // Only the selected row is given a place, so the others lose their highlight.
        row->Show(m_Rules.GetData(row->UnitType), row == m_Row ? std::optional(m_Place) : std::nullopt);
        row->SetAdvisor(row->UnitType == m_AdvisedType ? m_AdvisedChoice : std::nullopt);
    }

    const bool isChoice = std::holds_alternative<HammerSelect>(m_Place);
    Info.SetActive(isChoice);
    m_InfoCard.SetActive(!isChoice);
    // Without rows m_Place is still a choice, so the visible panel is Info and it is emptied.
    if (!m_Row)
        Info.SetClean();
    else if (isChoice)
        m_Rules.ShowChoice(Choice());
    else
        ShowItem();
}

// Takes effect with the next UpdateView.
void NodeHammerBoard::SetAdvisor(const std::string& unitType, std::optional<HammerSelect> choice) {
    m_AdvisedType = unitType;
    m_AdvisedChoice = choice;
}

// Needs a row and a selected choice; with an item slot selected, Choice throws.
HAMMER_STATE NodeHammerBoard::ChoiceState() const {
    return GetHammerState(m_Rules.GetData(UnitType()).Choices, Choice());
}

Node& NodeHammerBoard::TabOf(std::size_t tab) const { return Child(Format("Panel/Node{0}", tab + 1)); }

void NodeHammerBoard::OnTapRace(std::size_t opened) {
    m_Tab = opened;
    for (std::size_t tab = 0; tab < m_ListRace.size(); ++tab) {
        const NodeRaceImage& image = ConfigRace::GetRaceImage(m_ListRace[tab]);
        TabOf(tab).Get<Image>("Button").SetSprite("UI/Common", tab == m_Tab ? image.Button2 : image.Button1);
    }

    ScrollView& list = Get<ScrollView>("Scroll View");
    list.Content().DestroyChildren();
    // The rows were just destroyed, so m_ListRow and m_Row must both be renewed before UpdateView
    // runs.
    m_ListRow.clear();
    for (const std::string& unitType : ConfigRace::Instance().GetUnitList(m_ListRace[m_Tab])) {
        // Counts the rows made, so unit types without hammer upgrades do not use up the limit.
        if (m_ListRow.size() == MAX_HAMMER_ROWS) break;
        if (!ConfigUpgradeUnitHammer::Instance().CheckUpgradeForUnit(unitType)) continue;
        Row& row = CreateView<Row>(list.Content(), unitType);
        row.OnTap = [this, &row](Row::Place place) { OnSelect(row, place); };
        row.OnDoubleTapSpell = [this] {
            // A double tap buys only when a choice is selected, since the purchase works on the
            // selection.
            if (std::holds_alternative<HammerSelect>(m_Place)) m_Rules.OnPurchase();
        };
        m_ListRow.push_back(&row);
    }
    list.ScrollToTop();

    m_Row = m_ListRow.empty() ? nullptr : m_ListRow.front();
    m_Place = HammerSelect{};
    UpdateView();
}

void NodeHammerBoard::OnSelect(Row& row, Row::Place place) {
    const Row::Data data = m_Rules.GetData(row.UnitType);
    const int* slot = std::get_if<int>(&place);
    // A hero's item slots cannot be selected here, and the former selection stays.
    if (slot && data.IsHero) return;
    m_Row = &row;
    m_Place = place;
    UpdateView();
    // Comes after the selection is set, because OnTapItem works on it. An empty slot that may take
    // an item thus leads straight to picking one.
    if (slot && data.Items[*slot].empty() && data.CanAddItem[*slot]) m_Rules.OnTapItem();
}

void NodeHammerBoard::ShowItem() {
    const Row::Data data = m_Rules.GetData(UnitType());
    if (data.Items[Slot()].empty()) return m_InfoCard.SetClean();
    m_InfoCard.SetItem(data.Items[Slot()]);
    // Two buttons offer remove and replace, one only remove.
    m_InfoCard.SetButtonNumber(data.CanAddItem[Slot()] ? 2 : 1);
}
