#include <fcntl.h>
#include <unistd.h>

#include "ExpectedLog.h"
#include "engine/SecureStore.h"
#include "engine/base/Strings.h"
#include "engine/widgets/Text.h"
#include "game/TestClient.h"
#include "screens/TestApplication.h"

namespace {

// What the game writes to the standard error stream while this lives: the console answers nowhere else.
class ErrorStream {
public:
    ErrorStream() {
        const int file = open(UserFolder::FullPath(CAPTURED).c_str(), O_CREAT | O_APPEND | O_WRONLY, 0600);
        REQUIRE(dup2(file, STDERR_FILENO) == STDERR_FILENO);
        close(file);
    }
    ~ErrorStream() {
        dup2(m_Own, STDERR_FILENO);
        close(m_Own);
    }

    void Forget() { m_Start = Text().size(); }
    bool HasSince(std::string_view line) const {
        const std::string text = Text().substr(m_Start);
        return std::ranges::count(Split(text, '\n'), line) > 0;
    }

private:
    static constexpr const char* CAPTURED = "/stderr.txt";
    static std::string Text() { return UserFolder::Read(CAPTURED).value(); }

    int m_Own = dup(STDERR_FILENO);
    std::size_t m_Start = 0;
};

}  // namespace

TEST_CASE("Each button of the connection console sends its request, and the log tells how the service has answered") {
    constexpr int64_t MAP = 4711;
    TestApplication game;
    const TestService service;
    ErrorStream log;
    const auto press = [&](std::string_view label) {
        log.Forget();
        for (const auto& button : game.Find("Canvas/Buttons").Children())
            if (button->Get<Text>("Text").GetText() == label) game.Click(*button);
        game.Wait(0.3f);
    };
    // Without a connection, a button only makes one.
    const auto ask = [&](const std::string& label, const std::string& reply) {
        bool isSent = false;
        const auto runFrame = [&] {
            if (isSent) return game.Wait();
            press(label);
            isSent = !log.HasSince("connection is not existence");
        };
        CHECK_MESSAGE(RunFramesUntil(runFrame, [&] { return isSent && log.HasSince(reply); }), label);
    };

    game.Open("TestConnectionScene");
    {
        const ExpectedLog complaint{"invalid accountID"};
        CHECK(RunFramesUntil([&] { press("Log in"); }, [&] { return !complaint.Lines.empty(); }));
    }
    for (const auto& [field, text] :
         {std::pair("AccountName", "ada_lovelace"), {"DeviceID", "home"}, {"MapID", "4711"}}) {
        game.Tap(Format("Canvas/{0}", field));
        game.Type(text);
    }
    game.Open("TestConnectionScene");  // which remembers the three

    for (const auto& [label, reply] : {std::pair("Register", "帐号注册成功"),
                                       {"Log in", "logged in"},
                                       {"Bind device", "绑定成功"},
                                       {"Unbind device", "解绑成功"},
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
                                       {"Latest", "rank received"}})
        ask(label, reply);
    {
        Client other;
        const std::string secret = other.Setting.SecretName("Console password");
        REQUIRE(other.Login("ada_lovelace", SecureStore::Instance().Get("ada_lovelace", secret).value()) == 0);
        CHECK(RunFramesUntil([&] { game.Wait(); }, [&] { return log.HasSince("on kicked"); }));
        const QueryMapResp map = other.Get(QueryMapReq{{}, MAP});
        CHECK(map.mapName == "测试地图");
        CHECK(map.mapDesc == "测试地图简介");
        CHECK(map.Comments.at(0).Comment == "测试评论～～～～～～～");
        CHECK((other.Download(MAP) == std::string(1002211, '\0')));
    }
    ask("Log in", "logged in");
    ask("Delete", "map deleted");
    ask("Download", "downloaded: 0");
    ask("10,000 requests", "verify ok 49995000");
}
