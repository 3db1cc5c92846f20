/*
 * Shows the player's achievements in tabs, where tab 0 sums up the stars and each further tab
 * lists one group. The constructor wires the tabs, and a tap changes `m_Index` and calls
 * `UpdateView`, which empties the scroll view and fills it again from `ManagerAchievement`.
 * Nothing is kept between two tabs, so the rows show the progress at the time they were built.
 */
#include "core/CreatorPopUp.h"
#include "core/HelperWord.h"
#include "engine/widgets/Image.h"
#include "engine/widgets/ScrollView.h"
#include "progress/ManagerAchievement.h"
#include "ui/common/AchievementNodeLine.h"
#include "ui/common/BaseButton.h"

namespace {

// The share of stars that has been earned, of all achievements or of one group.
class AchievementNodeShare : public BaseViewObject {
public:
    // `title` names the share, and `stars` fills both the bar and the percentage.
    AchievementNodeShare(const std::string& dir, Node& list, const std::string& title, AchievementStars stars)
        : BaseViewObject(dir, &list) {
        SetText("Image/Text", title);
        Get<Image>("Image/Image").SetFill(stars.Reached, stars.Possible);
        // A group without stars shows 0 instead of dividing by zero. The division drops the
        // fraction, so 2 of 3 stars give 66, and 100 appears only when all are earned.
        SetText("Text (1)",
                ToText(stars.Possible == 0 ? 0 : 100 * stars.Reached / stars.Possible) + Word("COMMON_PERCENT"));
    }
};

// The player's achievements: an overview, and a tab for each group.
class Achievement : public BaseUIPopUp {
public:
    static constexpr POPUP_NAME NAME = POPUP_NAME::Achievement;

    Achievement() : BaseUIPopUp(NAME, "Common/Achievement") {
        Get<BaseButton>("Button").OnClick = [this] { Close(); };
        // The loop includes `std::ssize(GROUPS)` itself, because the overview takes tab 0 and
        // moves the groups up by one. With 5 groups there are tabs 0 to 5, and tab 5 is
        // `GROUPS[4]`. The template needs a button for each.
        for (int index = 0; index <= std::ssize(GROUPS); ++index) {
            SetText(Tab(index) + "/Text",
                    index == 0 ? Word("ACHIEVEMENT_TYPE_MAIN") : HelperWord::GetNameAchievementType(GROUPS[index - 1]));
            Get<BaseButton>(Tab(index)).OnClick = [this, index] { OnTapButton(index); };
        }
        UpdateView();
    }

    void UpdateView(const ViewParts& = {}) override {
        for (int index = 0; index <= std::ssize(GROUPS); ++index)
            Get<BaseButton>(Tab(index)).SetChosen(index == m_Index);

        ScrollView& list = Get<ScrollView>("Scroll View");
        // The rows are built anew each time, so the old ones must go first or the tabs would pile
        // up in one list.
        list.Content().DestroyChildren();
        if (m_Index == 0)
            ListOverview(list.Content());
        else
            ListGroup(list.Content(), GROUPS[m_Index - 1]);
        list.ScrollToTop();
    }

private:
    static inline const std::vector<ACHIEVEMENT_TYPE>& GROUPS = EnumValues<ACHIEVEMENT_TYPE>();

    static std::string Tab(int index) { return Format("Panel/Button ({0})", index); }

    void OnTapButton(int index) {
        // `std::exchange` stores the new tab and gives back the old one. A tap on the open tab
        // therefore rebuilds nothing and keeps the scroll position.
        if (std::exchange(m_Index, index) != index) UpdateView();
    }

    // The total comes first on its larger template, then one small share for each group in the
    // order of the tabs.
    static void ListOverview(Node& list) {
        const ManagerAchievement& progress = ManagerAchievement::Instance();
        CreateView<AchievementNodeShare>("Common/AchievementNodeMain", list, Word("ACHIEVEMENT_SECTION_MAIN"),
                                         progress.GetAllAchievementValue());
        for (const ACHIEVEMENT_TYPE group : GROUPS) {
            CreateView<AchievementNodeShare>("Common/AchievementNodeSmall", list,
                                             HelperWord::GetNameAchievementType(group),
                                             progress.GetTypeAchievementValue(group));
        }
    }

    static void ListGroup(Node& list, ACHIEVEMENT_TYPE group) {
        for (const ACHIEVEMENT achievement : ConfigAchievement::Instance().GetListForType(group)) {
            const auto [value, threshold, star] = ManagerAchievement::Instance().GetAchievementValue(achievement);
            CreateView<AchievementNodeLine>(list, achievement, value, threshold, star);
        }
    }

    int m_Index = 0;  // 0 is the overview
};

const RegisterPopUp<Achievement> REGISTER_ACHIEVEMENT;

}  // namespace
