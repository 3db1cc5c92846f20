#include <charconv>
#include <thread>

#include "core/SceneBase.h"
#include "engine/Files.h"
#include "engine/SecureStore.h"
#include "engine/base/Log.h"
#include "engine/base/Strings.h"
#include "engine/templates/Templates.h"
#include "engine/widgets/InputField.h"
#include "engine/widgets/Text.h"
#include "online/requests/NetworkModel.h"
#include "ui/common/BaseButton.h"

namespace {

constexpr const char* CONSOLE_FIELDS[] = {"AccountName", "DeviceID", "MapID"};
constexpr const char* CONSOLE_FILE = "/console.txt";  // their texts, a line each
constexpr const char* CONSOLE_PLATFORM = "pc";
constexpr const char* CONSOLE_VERSION = "1.6.20200101";
constexpr const char* CONSOLE_BOUND_DEVICE = "TEST";
constexpr std::size_t CONSOLE_MAP_BYTES = 1002211;
constexpr int LOAD_TEST_REQUESTS = 10000;

ServiceSetting ConsoleService() {
    ServiceSetting setting = ServiceSetting::OfUser();
    if (setting.Address.empty()) setting.Address = "localhost";
    return setting;
}

// The connection logs every error.
auto OnConsoleReply(auto action) {
    return [action](int error, const auto& response) {
        if (error == 0) action(response);
    };
}

auto LogConsoleReply(const char* line) {
    return OnConsoleReply([line](const auto&) { Log::Info(line); });
}

// For developers (`hexcrown --console`): a button for each request, on a connection of its own.
class TestConnection : public SceneBase {
public:
    explicit TestConnection(Node& root) : SceneBase(root) {
        StartScene();
        RestoreFields();
        AddAccountButtons();
        AddMapButtons();
        AddButton("10,000 requests", [this] { TestMsgSending(); });
        m_Model.Connect();
    }

private:
    InputField& Field(std::string_view name) const { return Get<InputField>(Format("Canvas/{0}", name)); }
    std::string Account() const { return Field("AccountName").GetText(); }

    int64_t GetMapID() const {
        const std::string text = Field("MapID").GetText();
        int64_t id = 0;
        std::from_chars(text.data(), text.data() + text.size(), id);
        return id;
    }

    void RestoreFields() {
        const std::string stored = UserFolder::Read(CONSOLE_FILE).value_or("");
        std::vector<std::string_view> lines = Split(stored, '\n');
        lines.resize(std::size(CONSOLE_FIELDS));
        for (std::size_t index = 0; const char* name : CONSOLE_FIELDS) {
            Field(name).SetText(lines[index++]);
            Field(name).OnChange = [this](const std::string&) { StoreFields(); };
        }
    }

    void StoreFields() const {
        std::string text;
        for (const char* name : CONSOLE_FIELDS) text += Field(name).GetText() + '\n';
        std::ignore = UserFolder::Write(CONSOLE_FILE, text);  // which logs a failure
    }

    void AddButton(std::string_view label, Action action) {
        Node& node = Templates::Instance().Instantiate("UI/ViewObject/Common/TestRequest", &Child("Canvas/Buttons"));
        node.Get<Text>("Text").SetText(label);
        node.Get<BaseButton>().OnClick = [this, action = std::move(action)] {
            if (m_Model.IsConnected()) return action();
            Log::Info("connection is not existence");
            m_Model.Connect();
        };
    }

    void KeepSecret(const char* kind, const std::string& value) const {
        SecureStore::Instance().Set(Account(), m_Model.Setting.SecretName(kind), value);
    }

    void AddAccountButtons() {
        AddButton("Register", [this] {
            m_Model.SendRegisterAccount(
                {{}, Account(), "", CONSOLE_PLATFORM, CONSOLE_VERSION, Field("DeviceID").GetText()},
                OnConsoleReply([this](const RegisterAccountResp& response) {
                    KeepSecret("Console password", response.Password);
                    KeepSecret("Console token", response.DeviceToken);
                }));
        });
        AddButton("Log in", [this] {
            if (Account().empty()) return Log::Error("invalid accountID");
            const std::string password =
                SecureStore::Instance().Get(Account(), m_Model.Setting.SecretName("Console password")).value_or("");
            m_Model.SendLogin({{}, CONSOLE_VERSION, Account(), CONSOLE_PLATFORM, Field("DeviceID").GetText(), password},
                              LogConsoleReply("logged in"));
        });
        AddButton("Bind device", [this] {
            m_Model.SendBindDevice(Account(), CONSOLE_BOUND_DEVICE,
                                   OnConsoleReply([this](const BindDeviceResp& response) {
                                       KeepSecret("Console token", response.DeviceToken);
                                       Log::Info("绑定成功");
                                   }));
        });
        AddButton("Unbind device",
                  [this] { m_Model.SendUnBindDevice(Account(), CONSOLE_BOUND_DEVICE, LogConsoleReply("解绑成功")); });
    }

    void AddMapButtons() {
        const auto logScore = [](const char* line) {
            return OnConsoleReply([line](GiveScoreResp response) { Log::Info(line, response.Score); });
        };
        AddButton("Upload", [this] {
            m_Model.UploadMap({{}, GetMapID(), "测试地图", "测试地图简介"}, "aaa", std::string(CONSOLE_MAP_BYTES, '\0'),
                              [](std::optional<int> error) {
                                  if (error) Log::Info("上传失败");
                              });
        });
        AddButton("Download", [this] {
            m_Model.DownloadMap(GetMapID(),
                                [](int, const auto& bytes) { Log::Info("downloaded: {0}", bytes.has_value()); });
        });
        AddButton("Give score", [=, this] {
            m_Model.Ask(GiveScoreReq{{}, GetMapID(), ServiceLimits::STARS, "测试评论～～～～～～～"},
                        logScore("当前分数 {0}"));
        });
        AddButton("Given score", [=, this] { m_Model.Ask(QueryGiveScoreReq{{}, GetMapID()}, logScore("分数 {0}")); });
        AddButton("Own maps", [this] { m_Model.Ask(QueryOwnMapsReq{}, LogConsoleReply("own maps received")); });
        AddButton("Details", [this] { m_Model.Ask(QueryMapReq{{}, GetMapID()}, LogConsoleReply("details received")); });
        AddButton("Delete", [this] { m_Model.Ask(MapDeleteReq{{}, GetMapID()}, LogConsoleReply("map deleted")); });

        constexpr std::pair<const char*, MAP_RANK> RANKS[] = {{"Score rank", MAP_RANK::Score},
                                                              {"Weekly score rank", MAP_RANK::ScoreWeekly},
                                                              {"Download rank", MAP_RANK::Download},
                                                              {"Weekly download rank", MAP_RANK::DownloadWeekly},
                                                              {"Latest", MAP_RANK::Latest}};
        for (const auto& [label, rank] : RANKS)
            AddButton(label, [this, rank] { m_Model.AskForRank(rank, LogConsoleReply("rank received")); });
    }

    // Only the replies touch the sums, and those come on the main thread.
    void TestMsgSending() {
        m_TotalVerify += LOAD_TEST_REQUESTS * (LOAD_TEST_REQUESTS - 1) / 2;
        Log::Info("verify {0}", m_TotalVerify);
        const auto count = OnConsoleReply([this](TestResp response) {
            if ((m_TotalRecved += response.Id) == m_TotalVerify) Log::Info("verify ok {0}", m_TotalRecved);
        });
        m_Senders.emplace_back([this, count] {
            for (int id = 0; id < LOAD_TEST_REQUESTS; ++id) m_Model.Ask(TestReq{{}, id}, count);
        });
    }

    NetworkModel m_Model{ConsoleService()};
    int64_t m_TotalRecved = 0;
    int64_t m_TotalVerify = 0;
    std::vector<std::jthread> m_Senders;
};

const RegisterScene<TestConnection> REGISTER_TEST_CONNECTION("TestConnectionScene");

}  // namespace
