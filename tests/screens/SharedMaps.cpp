#include "ExpectedLog.h"
#include "core/ConfigWord.h"
#include "core/ManagerUI.h"
#include "editor/MyEditorManager.h"
#include "engine/widgets/Image.h"
#include "engine/widgets/Text.h"
#include "game/TestClient.h"
#include "online/Identity.h"
#include "online/ManagerAntiAddiction.h"
#include "online/ManagerNet.h"
#include "online/messages/Protobuf.h"
#include "playtest/TestGame.h"
#include "screens/TestApplication.h"
#include "ui/online/MapDownloadInfo.h"

namespace {

const std::string DETAILS = "MapDownloadInfo/Canvas/Image (2)/";

// Blue is for a computer only, and one slot is closed.
void WriteOwnMap(const std::string& name) {
    EditorDataVariable map = TestGame::Plain();
    map.DataControl.MapInfo = "Two castles on a plain.";
    map.DataSetting.ListPlayerSetting = {{0, true, PLAYER_COLOR::Blue, "Human"},
                                         {1, false, PLAYER_COLOR::Red, "Undead"},
                                         {2, false, PLAYER_COLOR::Green, "Wild"},
                                         {3, true, PLAYER_COLOR::Default, "Human"}};
    REQUIRE(MapFile::Write(name, map));
}

bool IsOpen(POPUP_NAME name) { return ManagerUI::Instance().GetPopUp(name); }

struct OnlineApplication : TestApplication {
    OnlineApplication() {
        Open("StartScene");
        ManagerUI::Instance().StartTips("");
        Await([] {
            if (ManagerUI::Instance().LastTip() == Word("UI_ERROR_3")) return true;
            ManagerNet::Instance().QueryMyMaps({});
            return false;
        });
        AwaitPopUp(POPUP_NAME::Login);
    }

    void Await(const auto& isDone) {
        REQUIRE_MESSAGE(RunFramesUntil([this] { Wait(); }, isDone), "the last tip: ", ManagerUI::Instance().LastTip());
    }
    void AwaitPopUp(POPUP_NAME name) {
        Await([name] { return IsOpen(name); });
    }
    void AwaitTip(const char* key) {
        Await([key] { return ManagerUI::Instance().LastTip() == Word(key); });
    }

    void Fill(const std::string& field, const std::string& text) {
        Tap(field);
        Type(text);
    }

    void RegisterAndLogIn() {
        Tap("Login/Canvas/Panel/Button (0)");
        Fill("Register/Canvas/InputField", "ada_lovelace");
        Fill("Register/Canvas/InputField (1)", "open sesame");
        Fill("Register/Canvas/InputField (2)", "open");
        Tap("Register/Canvas/Button");
        AwaitTip("UI_WORD_REGISTER_TIP");
        Fill("Register/Canvas/InputField (2)", " sesame");
        Tap("Register/Canvas/Button");
        AwaitPopUp(POPUP_NAME::Login);
        Tap("Login/Canvas/Panel/Button (1)");
        AwaitPopUp(POPUP_NAME::AdditionLogin);
    }

    // The shared maps on the page.
    static std::string Listed() {
        std::string names;
        for (int row = 0; row < 5; ++row)
            if (Find(Format("Rows/Row ({0})", row)).IsActive())
                names += Find(Format("Rows/Row ({0})/Name", row)).Get<Text>().GetText() + ' ';
        return names;
    }
    static std::vector<float> Stars(const std::string& path) {
        std::vector<float> fills;
        for (const auto& star : Find(path).Children()) fills.push_back(star->Get<Image>("Fill").Fill());
        return fills;
    }

    TestService Service;
};

}  // namespace

TEST_CASE(
    "Without a service a custom map is played with the chosen persons, and online buttons say why they don't work") {
    TestApplication game;
    WriteOwnMap("Plain");
    game.Open("MainScene");
    CHECK_FALSE(ManagerUI::Instance().IsHavePopUp());
    game.Tap("Button_L3");
    game.Wait(2);
    game.Tap("CanvasBase/Button (5)");
    CHECK(ManagerUI::Instance().LastTip() == Word("UI_WORD_ONLINE_NO_SERVICE"));

    CHECK_FALSE(game.Find("CanvasBase/Image (4)/Panel (1)/Button (0)").IsActive());
    game.Tap("CanvasBase/Image (4)/Panel (1)/Button (1)");
    game.Tap("CanvasBase/Image (4)/Panel (1)/Button (2)");
    game.Tap("CanvasBase/Image (4)/Panel/Button (3)");
    game.Tap("CanvasBase/Button (3)");
    game.Wait(4);
    REQUIRE(MyGameManager::Instance().IsGameStart());
    std::string players;
    for (const auto& slot : CurrentSetting().ListPlayerSetting) players += slot.Race + (slot.IsAI ? " " : "! ");
    CHECK(players == "Human Undead Wild! Nature ");
    CHECK(CurrentSetting().Difficulty == GAME_DIFFICULTY::Hard);
    CHECK(CurrentSetting().MapName == "Plain");
    CHECK(CurrentSetting().MapType == GAME_MAP_TYPE::Custom);  // whatever the file says, or its win would count
}

TEST_CASE("The editor opens on the selected map, or on a new one of this device") {
    for (const bool isNew : {false, true}) {
        TestApplication game;
        WriteOwnMap("Plain");
        game.Open("CustomMapScene");
        game.Tap(isNew ? "CanvasBase/Button" : "CanvasBase/Button (2)");
        game.Wait(4);
        REQUIRE(MyEditorManager::Instance().IsGameStart());
        const EditorControlDataVariable map = MyEditorManager::Instance().GetData().DataControl;
        CHECK(map.MapInfo.empty() == isNew);
        CHECK(map.AuthorId == (isNew ? ConfigPurchase::GetMyId() : ""));
    }
}

TEST_CASE("A damaged map can only be deleted, and the selection moves on") {
    TestApplication game;
    const ExpectedLog log{"is refused", "is not opened"};
    WriteOwnMap("Plain");
    REQUIRE(UserFolder::Write("/Map/Broken.map", "no map"));
    game.Open("CustomMapScene");
    for (const auto& row : game.Find("CanvasBase/Scroll View/Viewport/Content").Children())
        if (row->Get<Text>("Text").GetText() == "Broken") game.Click(*row);
    game.Tap("CanvasBase/Button (3)");
    CHECK(ManagerScene::Instance().CurrentSceneName == "CustomMapScene");

    game.Tap("CanvasBase/Button (1)");
    game.Tap("SmallConfirm/Canvas/Button");
    CHECK_FALSE(UserFolder::Exists("/Map/Broken.map"));
    CHECK(game.Find("CanvasBase/Image (3)/Name").Get<Text>().GetText() == "Plain");
}

TEST_CASE("A player registers, shares a map, finds, downloads, rates and deletes it, and plays the download") {
    OnlineApplication game;
    WriteOwnMap("Plain");
    game.RegisterAndLogIn();
    game.Fill("AdditionLogin/Canvas/InputField", "Ada");
    game.Fill("AdditionLogin/Canvas/InputField (1)", "11010119900101123X");
    game.Tap("AdditionLogin/Canvas/Button (1)");
    game.AwaitTip("UI_WORD_ADDITION_SUCCESS");

    game.Tap("ButtonAccount");
    game.Tap("AccountAndroid/Canvas/Button");
    game.AwaitTip("UI_WORD_ACCOUNT_BOUND");
    game.Tap("AccountAndroid/Canvas/Button");
    game.AwaitTip("UI_WORD_ACCOUNT_UNBOUND");

    game.Open("CustomMapScene");
    game.Tap("CanvasBase/Button (4)");
    game.Tap("SmallConfirm/Canvas/Button");
    game.AwaitTip("UI_WORD_MAPDOWNLOADSCENE_UPLOADSUCCESS");
    game.Tap("CanvasBase/Button (5)");
    game.Wait(2);
    game.Await([&game] { return game.Find("Rows/Row (0)").IsActive(); });
    game.Fill("InputField", game.Find("Rows/Row (0)/Id").Get<Text>().GetText());
    game.Tap("ButtonSearch");
    game.AwaitPopUp(POPUP_NAME::MapDownloadInfo);
    game.Tap(DETAILS + "Image/Panel/Button");
    game.AwaitTip("UI_WORD_MAPDOWNLOADINFO_DOWNLOADSUCESS");

    game.Tap(DETAILS + "Panel (1)/Button (3)");
    game.Tap(DETAILS + "Button (1)");
    game.Await([&game] { return game.Find(DETAILS + "Image/Panel (3)/Image (3)/Fill").Get<Image>().Fill() == 1; });
    game.Fill(DETAILS + "InputField", "Buy gold at www.example.org");
    game.Tap(DETAILS + "Button (1)");
    game.AwaitTip("UI_WORD_MAPDOWNLOADSCENE_TEXTERROR");
    game.Tap(DETAILS + "Image/Panel/Button (1)");
    game.Await([&game] { return !IsOpen(POPUP_NAME::MapDownloadInfo) && game.Find("TextEmpty").IsActive(); });

    game.Tap("ButtonBack");
    game.Wait(2);
    game.Tap("CanvasBase/Panel/Button (2)");
    game.Tap("CanvasBase/Button (3)");
    game.Wait(4);
    REQUIRE(MyGameManager::Instance().IsGameStart());
    CHECK(CurrentSetting().MapName == "Plain-1");
}

TEST_CASE("Shared maps are listed five to a page in six ways, and a map's comments three to a page") {
    OnlineApplication game;
    {
        Client author("ada_lovelace");
        for (int id = 1; id <= 6; ++id) author.Upload(id, "", Format("Isle{0}", id));
        author.Get(GiveScoreReq{{}, 1, 4});
        author.Get(GiveScoreReq{{}, 2, 5});
        author.Download(3);
    }
    game.Fill("Login/Canvas/InputField", "ada_lovelace");
    game.Fill("Login/Canvas/InputField (1)", TEST_PASSWORD);
    game.Tap("Login/Canvas/Panel/Button (1)");
    game.AwaitPopUp(POPUP_NAME::AdditionLogin);
    game.Tap("AdditionLogin/Canvas/Button (3)");

    const auto hasPages = [&game](const std::string& buttonUp, const std::string& buttonDown) {
        return std::pair(game.Find(buttonUp).IsActive(), game.Find(buttonDown).IsActive());
    };
    const std::string newest = "Isle6 Isle5 Isle4 Isle3 Isle2 ";
    game.Open("MapDownloadScene");
    game.Await([&] { return game.Listed() == newest; });
    CHECK(hasPages("ButtonUp", "ButtonDown") == std::pair(false, true));
    game.Tap("ButtonDown");
    game.Tap("Tabs/Latest");  // where the player is already
    CHECK(game.Listed() == "Isle1 ");
    CHECK(hasPages("ButtonUp", "ButtonDown") == std::pair(true, false));
    CHECK(game.Stars("Rows/Row (0)/Stars") == std::vector{1.f, 1.f, 1.f, 1.f, 0.f});

    game.Tap("Rows/Row (0)/Button");
    game.AwaitPopUp(POPUP_NAME::MapDownloadInfo);
    CHECK(game.Find(DETAILS + "Image/Text (2)").Get<Text>().GetText() == "Isle1");
    game.Tap(DETAILS + "Button (3)");

    QueryMapResp talkedAbout{.mapID = 99, .mapCreator = "ada_lovelace", .Score = 350};
    for (const char* user : {"1", "2", "3", "4", "5", "6", "7"}) talkedAbout.Comments.push_back({user, "", 2});
    ManagerUI::Instance().StartPopUp<MapDownloadInfo>().SetData(talkedAbout);
    game.Wait(0.3f);
    CHECK(game.Stars(DETAILS + "Image/Panel (3)") == std::vector{1.f, 1.f, 1.f, 0.5f, 0.f});
    CHECK(hasPages(DETAILS + "Button (2)", DETAILS + "Button (4)") == std::pair(false, true));
    for (const char* button : {"Button (4)", "Button (2)", "Button (4)", "Button (4)"}) game.Tap(DETAILS + button);
    CHECK(hasPages(DETAILS + "Button (2)", DETAILS + "Button (4)") == std::pair(true, false));
    CHECK(game.Find(DETAILS + "Panel (2)/Image (0)/Text (1)").Get<Text>().GetText() == "7");
    CHECK(game.Stars(DETAILS + "Panel (2)/Image (0)/Panel (3)") == std::vector{1.f, 1.f, 0.f, 0.f, 0.f});
    CHECK_FALSE(game.Find(DETAILS + "Panel (2)/Image (1)").IsActive());
    game.Tap(DETAILS + "Image/Panel/Button (1)");
    game.Await([] { return ManagerUI::Instance().LastTip() == "ERROR:10"; });  // it is gone already
    game.Tap(DETAILS + "Button (3)");

    for (const auto& [tab, names] : {std::pair("Score", "Isle2 Isle1 "),
                                     {"ScoreWeekly", "Isle2 Isle1 "},
                                     {"Download", "Isle3 "},
                                     {"DownloadWeekly", "Isle3 "},
                                     {"Own", newest.c_str()}}) {
        game.Tap(Format("Tabs/{0}", tab));
        game.Await([&] { return game.Listed() == names; });
    }
    game.Fill("InputField", "99");
    game.Tap("ButtonSearch");
    game.AwaitTip("UI_ERROR_10");
    CHECK_FALSE(ManagerUI::Instance().IsHavePopUp());
}

TEST_CASE("A guest is asked to log in after an hour") {
    OnlineApplication game;
    game.Tap("Login/Canvas/Panel/Button (2)");
    ManagerGlobal::Instance().Update(3590);
    CHECK_FALSE(ManagerUI::Instance().IsHavePopUp());
    ManagerGlobal::Instance().Update(10);
    game.Tap("SingleConfirm/Canvas/Button");
    CHECK(IsOpen(POPUP_NAME::Login));
}

TEST_CASE("A check that has failed is asked for again, and a minor is asked to stop outside the hour of play") {
    OnlineApplication game;
    game.RegisterAndLogIn();
    game.Tap("AdditionLogin/Canvas/Button (3)");
    ManagerUI::Instance().StartPopUp(POPUP_NAME::AdditionTime);
    game.AwaitPopUp(POPUP_NAME::AdditionLogin);

    const auto now = [] {
        const std::time_t time = std::time(nullptr);
        return *std::localtime(&time);
    };
    game.Fill("AdditionLogin/Canvas/InputField", "Ada");
    game.Fill("AdditionLogin/Canvas/InputField (1)", Format("110101{0}0101123X", now().tm_year + 1900 - 12));
    game.Tap("AdditionLogin/Canvas/Button (1)");
    game.AwaitTip("UI_WORD_ADDITION_SUCCESS");
    game.Wait(9);
    CHECK_FALSE(ManagerUI::Instance().IsHavePopUp());
    game.Wait(1.5f);
    CHECK(IsOpen(POPUP_NAME::AdditionTimeUp) != ManagerAntiAddiction::IsPlayTime(now()));
}

// Our own server always knows at once, so the test itself answers here.
TEST_CASE("A check that stays pending is asked after four times, and can then be skipped") {
    TestApplication game;
    RawSocket listener;
    const int port = listener.Listen();
    REQUIRE(UserFolder::Write(ServiceSetting::FILE_NAME, Format("address = 127.0.0.1\nport = {0}", port)));
    ManagerNet::Instance().MakeConnect();
    const int peer = accept(listener.Socket, nullptr, nullptr);
    game.Open("CustomMapScene");

    RecvQueue received;
    std::map<int, int> counts;
    const auto answer = [&] {
        game.Wait();
        char bytes[1000];
        if (const ssize_t size = recv(peer, bytes, sizeof bytes, MSG_DONTWAIT); size > 0)
            received.Write(std::string_view(bytes, size));
        while (const auto request = received.TakeRequest(ServiceSetting().VerifyPattern)) {
            ++counts[request->MsgId];
            const std::string pending = Protobuf::Encode(CheckAddictionResp{ADDICTION_STATUS::Pending});
            const std::string response = MessageData{.Sid = request->Sid, .Data = pending}.Write();
            send(peer, response.data(), response.size(), MSG_NOSIGNAL);
        }
    };
    REQUIRE(RunFramesUntil(answer, [&] { return counts[NetDefine::MSG_HB] > 0; }));

    ManagerUI::Instance().StartPopUp(POPUP_NAME::AdditionLogin);
    game.Wait(0.5f);
    game.Tap("AdditionLogin/Canvas/InputField (1)");
    game.Type("11010119900101123X");
    game.Tap("AdditionLogin/Canvas/Button (1)");
    REQUIRE(RunFramesUntil(answer, [] { return IsOpen(POPUP_NAME::AdditionTime); }));
    CHECK_FALSE(IsOpen(POPUP_NAME::AdditionLogin));
    CHECK_FALSE(game.Find("AdditionTime/Canvas/Button (1)").IsActive());

    game.Wait(20);
    ManagerNet::Instance().SendLogoutEvent();  // which arrives after all the queries
    REQUIRE(RunFramesUntil(answer, [&] { return counts[NetDefine::MSG_ADDICTIONLOGOUT] > 0; }));
    CHECK(counts[QueryAddictionReq::ID] == 4);
    game.Tap("AdditionTime/Canvas/Button (1)");
    CHECK_FALSE(ManagerUI::Instance().IsHavePopUp());
    close(peer);
}
