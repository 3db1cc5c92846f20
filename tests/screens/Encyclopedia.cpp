#include "ui/encyclopedia/Encyclopedia.h"

#include "core/ManagerUI.h"
#include "engine/templates/TextCheck.h"
#include "engine/widgets/Image.h"
#include "engine/widgets/Text.h"
#include "progress/ManagerAchievement.h"
#include "screens/TestApplication.h"
#include "spells/SpellIds.h"
#include "ui/encyclopedia/HelperEncyclopedia.h"

namespace {

Node& BookLine(int index) {
    return *TestApplication::Find("Encyclopedia/Canvas/Scroll View/Viewport/Content").Children().at(index);
}

std::string BookText(const std::string& path) {
    return TestApplication::Find("Encyclopedia/Canvas/" + path).Get<Text>().GetText();
}

}  // namespace

TEST_CASE("The encyclopedia finds the page of a thing, and none for what it does not list") {
    using enum ENCYC_SECTION_BIG;
    using enum ENCYC_SECTION_SMALL;
    CHECK(HelperEncyclopedia::GetSelectUnit("Warrior") == EncyclopediaSelect{Unit, CommonHuman, 0});
    CHECK(HelperEncyclopedia::GetSelect(SPELL_MAGIC::BlackWater) == EncyclopediaSelect{Magic, CommonGod, 11});
    CHECK_FALSE(HelperEncyclopedia::GetSelectUnit("PaladinHero"));
    CHECK_FALSE(HelperEncyclopedia::GetSelectUnit("Nobody"));
}

TEST_CASE("Every entry of the encyclopedia opens from the menu, whole and readable") {
    TestApplication game;
    game.Open("MainScene");
    game.Tap("Button_R2");
    auto& book = static_cast<Encyclopedia&>(*ManagerUI::Instance().GetPopUp(POPUP_NAME::Encyclopedia));
    const Image& portrait = book.Get<Image>("Panel/Image (2)/Image (1)/Icon");

    for (const ENCYC_SECTION_BIG big : EnumValues<ENCYC_SECTION_BIG>()) {
        for (const auto& [small, entries] : ConfigEncyclopedia::Instance().GetSections(big)) {
            CHECK(HelperEncyclopedia::GetSectionName({big, small}).find('_') == std::string::npos);
            for (int index = 0; index < std::ssize(entries); ++index) {
                const std::string name = HelperEncyclopedia::GetSectionName({big, small, index});
                CAPTURE(name);
                book.OnSelect(EncyclopediaSelect{big, small, index});
                CHECK(BookText(big == ENCYC_SECTION_BIG::Basic ? "Panel (1)/Text (1)" : "Panel/Text") == name);
                CHECK((portrait.GetSprite() || !portrait.GetNode().IsActiveInScene()));
                CheckTexts(book.GetNode());
            }
        }
    }
}

TEST_CASE("Folding a heading of the encyclopedia keeps the page, and another tab clears it") {
    TestApplication game;
    game.Open("MainScene");
    game.Tap("Button_R2");
    game.Tap("Encyclopedia/Canvas/PanelTop/Button (1)");
    for (const int line : {0, 2, 0}) {
        game.Click(BookLine(line));
        game.Wait(0.3f);
    }
    CHECK_FALSE(BookLine(1).IsActive());
    CHECK(BookText("Panel/Text") ==
          HelperEncyclopedia::GetSectionName({ENCYC_SECTION_BIG::Race, ENCYC_SECTION_SMALL::RaceNormal, 1}));
    game.Tap("Encyclopedia/Canvas/PanelTop/Button (1)");
    CHECK(game.Find("Encyclopedia/Canvas/Panel").IsActive());
    game.Tap("Encyclopedia/Canvas/PanelTop/Button (2)");
    CHECK_FALSE(game.Find("Encyclopedia/Canvas/Panel").IsActive());
}

TEST_CASE("The list of achievements shows what has been counted") {
    TestApplication game;
    game.Open("MainScene");
    ManagerAchievement::Instance().AddValue(ACHIEVEMENT::GoldGet, 7);
    game.Tap("Button_R3");
    game.Tap("Achievement/Canvas/Panel/Button (5)");
    CHECK(game.Find("AchievementNodeLine/Image/Text").Get<Text>().GetText().starts_with("7/"));
}
