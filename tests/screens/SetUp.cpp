#include "core/ConfigWord.h"
#include "core/ManagerUI.h"
#include "screens/TestApplication.h"

namespace {

const std::string SWITCHES = "AdvancedSet/Canvas/Scroll View/Viewport/Content/";

}  // namespace

TEST_CASE("What is chosen on the wheel is played, and is there again on the next visit") {
    TestApplication game;
    game.Open("EnterGameScene");
    for (const char* choice : {"MapType6", "Size0", "Difficulty3", "Number2", "Number0"}) game.Tap(choice);
    CHECK(game.Find("Player2").IsActive());
    CHECK_FALSE(game.Find("Player3").IsActive());
    for (const char* choice :
         {"Player0/Plate/Race", "Player0/Plate/Human", "Player2/Plate/Human", "Player2/Plate/Team"})
        game.Tap(choice);

    game.Tap("ButtonAdvanced");
    game.Tap(SWITCHES + "Image (10)/Button");
    game.Press(KEY_ESCAPE);
    game.Tap("ButtonAdvanced");
    game.Tap(SWITCHES + "Image (8)/Button");
    game.Tap("AdvancedSet/Canvas/Panel/Image (0)/Button (0)");
    game.Tap("AdvancedSet/Canvas/Button1");
    game.Tap("ButtonPlay");

    const GameSetting& setting = CurrentSetting();
    CHECK(setting.MapType == GAME_MAP_TYPE::River);
    CHECK(setting.MapSize == GAME_MAP_SIZE::Teach);
    CHECK(setting.Difficulty == GAME_DIFFICULTY::Hard);
    CHECK(setting.AdvanceSet.NoVision);
    CHECK_FALSE(setting.AdvanceSet.NoShop);
    CHECK(setting.ListTileStyle.front() == TILE_STYLE::Sand);
    REQUIRE(setting.ListPlayerSetting.size() == 4);
    CHECK(setting.ListPlayerSetting[0] == PlayerObjectDataMapCreate{0, false, PLAYER_COLOR::Blue, "Human"});
    CHECK(setting.ListPlayerSetting[1].Race != "None");
    CHECK_FALSE(setting.ListPlayerSetting[2].IsAI);
    CHECK(setting.ListPlayerSetting[2].Team == 0);

    ManagerLocalData::Instance().Init();
    const LocalGameSetting& stored = ManagerLocalData::Instance().GetGameSetting();
    CHECK(stored.ListGameSelect == std::vector{6, 0, 3, 2});
    CHECK(stored.ListPlayer[1].Race == "None");
}

TEST_CASE("A skirmish needs two teams and a colour for each player, whatever was stored") {
    TestApplication game;
    ManagerLocalData::Instance().SetGameSetting(
        {{99, -1, 6, 1}, {{-3, PLAYER_COLOR::Default, "Elf"}, {0, PLAYER_COLOR::Blue}}, {}});
    game.Open("EnterGameScene");
    game.Tap("ButtonPlay");
    CHECK(ManagerUI::Instance().LastTip() == Word("UI_WORD_TIPS_SAMECOLOR"));
    game.Tap("Player1/Plate/Color");
    game.Tap("ButtonPlay");
    CHECK(ManagerUI::Instance().LastTip() == Word("UI_WORD_TIPS_ONETEAM"));
    game.Tap("Player1/Plate/Team");
    game.Tap("ButtonPlay");
    CHECK(ManagerLocalData::Instance().GetGameSetting().ListGameSelect == std::vector{0, 2, 1, 1});
}
