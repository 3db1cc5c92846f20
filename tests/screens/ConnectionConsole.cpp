#include <cstdio>

#include "ExpectedLog.h"
#include "engine/SecureStore.h"
#include "engine/base/Strings.h"
#include "engine/widgets/InputField.h"
#include "engine/widgets/Text.h"
#include "game/TestClient.h"
#include "screens/TestApplication.h"

namespace {

// What the game logs while this lives: the console answers nowhere else. What sanitizers report still shows.
class LogFile {
public:
    LogFile() {
        REQUIRE(m_File);
        std::setbuf(m_File, nullptr);
        std::swap(stderr, m_File);
        Log::Least = LOG_LEVEL::Info;
    }
    ~LogFile() {
        Log::Least = LOG_LEVEL::Warning;
        std::swap(stderr, m_File);  // still open, as another thread may be writing
    }

    void Forget() { m_Start = Text().size(); }
    bool HasSince(std::string_view line) const {
        const std::string text = Text().substr(m_Start);
        return std::ranges::count(Split(text, '\n'), line) > 0;
    }

private:
    static constexpr const char* PATH = "/console.log";
    static std::string Text() { return UserFolder::Read(PATH).value(); }

    std::FILE* m_File = std::fopen(UserFolder::FullPath(PATH).c_str(), "a");
    std::size_t m_Start = 0;
};

}  // namespace

TEST_CASE("Each button of the connection console sends its request, and the log tells how the service has answered") {
    constexpr int64_t MAP = 4711;
    constexpr std::pair<const char*, const char*> FIELDS[] = {
        {"Canvas/AccountName", "ada_lovelace"}, {"Canvas/DeviceID", "home"}, {"Canvas/MapID", "4711"}};
    TestApplication game;
    const TestService service;
    LogFile log;
    const auto press = [&](std::string_view label) {
        log.Forget();
        for (const auto& button : game.Find("Canvas/Buttons").Children())
            if (button->Get<Text>("Text").GetText() == label) game.Click(*button);
        game.Wait(0.3f);
    };
    const auto isTold = [&](std::string_view line) {
        return RunFramesUntil([&] { game.Wait(); }, [&] { return log.HasSince(line); });
    };

    game.Open("TestConnectionScene");
    {
        const ExpectedLog complaint{"invalid accountID"};  // which comes only when the connection stands
        CHECK(RunFramesUntil([&] { press("Log in"); }, [&] { return !complaint.Lines.empty(); }));
    }
    for (const auto& [field, text] : FIELDS) {
        game.Tap(field);
        game.Type(text);
    }
    for (const auto& [label, reply] : {std::pair(std::string("Register"), "帐号注册成功"),
                                       {"Log in", "logged in"},
                                       {"Bind device", "绑定成功"},
                                       {"Unbind device", "解绑成功"},
                                       {"Upload", "上传成功"},
                                       {"Delete", "map deleted"},
                                       {"Download", "downloaded: 0"},
                                       {"Upload", "上传成功"},
                                       {"Download", "downloaded: 1"},
                                       {"Give score", "当前分数 500"},
                                       {"Given score", "分数 5"},
                                       {"Own maps", "own maps received"},
                                       {"Details", "details received"},
                                       {"Score rank", "rank received"},
                                       {"Weekly score rank", "rank received"},
                                       {"Download rank", "rank received"},
                                       {"Weekly download rank", "rank received"},
                                       {"Latest", "rank received"},
                                       {"10,000 requests", "verify ok 49995000"}}) {
        press(label);
        CHECK_MESSAGE(isTold(reply), label);
    }

    Client other;
    const std::string secret = other.Setting.SecretName("Console password");
    REQUIRE(other.Login("ada_lovelace", SecureStore::Instance().Get("ada_lovelace", secret).value()) == 0);
    CHECK(isTold("on kicked"));
    const QueryMapResp map = other.Get(QueryMapReq{{}, MAP});
    CHECK(map.mapName == "测试地图");
    CHECK(map.mapDesc == "测试地图简介");
    CHECK(map.Comments.at(0).Comment == "测试评论～～～～～～～");
    CHECK((other.Download(MAP) == std::string(1002211, '\0')));

    game.Open("TestConnectionScene");
    for (const auto& [field, text] : FIELDS) CHECK(game.Find(field).Get<InputField>().GetText() == text);
}
