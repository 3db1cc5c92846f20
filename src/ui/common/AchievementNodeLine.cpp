/*
 * Fills one row of the achievement list: name, progress bar, icon and up to three stars, all set
 * once in the constructor.
 */
#include "ui/common/AchievementNodeLine.h"

#include "core/HelperWord.h"
#include "engine/widgets/Image.h"
#include "progress/ConfigAchievement.h"

AchievementNodeLine::AchievementNodeLine(Node& parent, ACHIEVEMENT achievement, int value, int threshold, int star)
    : BaseViewObject("Common/AchievementNodeLine", &parent) {
    SetText("Text (1)", HelperWord::GetNameAchievement(achievement));
    SetText("Image/Text", Format("{0}/{1}", value, threshold));
    Get<Image>("Image/Image").SetFill(value, threshold);

    // An achievement has as many stars as `ArrayNum` has entries.
    const auto starCount = std::ssize(ConfigAchievement::Instance().Get(achievement).ArrayNum);
    Image& icon = Get<Image>("Image (2)/Image");
    icon.SetSprite("Achievement/Achievement", Format("Achievement_{0}", achievement));
    icon.Filter = star == starCount ? FILTER::None : FILTER::Gray;

    // A single star takes the middle place.
    const bool isSingle = starCount == 1;
    Child("Image (3)").SetActive(!isSingle);
    Child("Image (4)").SetActive(isSingle);
    // With two of three stars, places 0 and 1 light up. With a single star only place 1 can, once
    // `star` is 1.
    for (int place = 0; place < 3; ++place)
        Child(Format("ImageS ({0})", place)).SetActive(isSingle ? place == 1 && star == 1 : place < star);
}
