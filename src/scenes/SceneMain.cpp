#include <algorithm>
#include <optional>

#include "core/ConfigGame.h"
#include "core/ConfigWord.h"
#include "core/ManagerAudio.h"
#include "core/ManagerLocalData.h"
#include "core/ManagerUI.h"
#include "core/SceneBase.h"
#include "engine/Engine.h"
#include "engine/Scheduler.h"
#include "engine/Tween.h"
#include "engine/base/Strings.h"
#include "engine/figures/Figure.h"
#include "game/MyGameManager.h"
#include "online/ManagerNet.h"
#include "ui/common/BaseButton.h"
#include "ui/common/Confirm.h"
#include "ui/common/GameSave.h"

namespace {

constexpr float ENTRY_DELAY = 0.2f;
constexpr float SLIDE_DELAY = 1.5f;  // after the entry
constexpr float MUSIC_DELAY = 3;
constexpr float START_TIME = 0.4f;     // of each button's slide
constexpr float INTERVAL_TIME = 0.2f;  // between two slides of a column
constexpr float BUTTON_MOVE = 400;     // units a second
constexpr float BUTTON_ABOVE_DISTANCE = 20;
constexpr int BUTTONS_IN_COLUMN = 6;

constexpr std::pair<std::string_view, const char*> SCENE_BUTTONS[] = {
    {"Button_L1", "EnterGameScene"}, {"Button_L2", "CampaignScene"}, {"Button_L3", "CustomMapScene"},
    {"Button_L5", "ChallengeScene"}, {"Button_R4", "CreditScene"},
};

constexpr std::pair<std::string_view, POPUP_NAME> POPUP_BUTTONS[] = {
    {"Button_R1", POPUP_NAME::Setting},     {"Button_R2", POPUP_NAME::Encyclopedia},
    {"Button_R3", POPUP_NAME::Achievement}, {"Panel/ButtonPrivacy", POPUP_NAME::Privacy},
    {"ButtonAge", POPUP_NAME::Age},
};

void OpenAccount() {
    if (!ManagerNet::Instance().RequireService()) return;
    constexpr POPUP_NAME ACCOUNT =
        ConfigGame::VERSION == GAME_VERSION::ANDROID_TEST ? POPUP_NAME::AccountAndroid : POPUP_NAME::AccountNormal;
    ManagerUI::Instance().StartPopUp(ManagerNet::Instance().IsLogin() ? ACCOUNT : POPUP_NAME::Login);
}

void OpenRealNameCheck() {
    if (ManagerNet::Instance().RequireLogin()) ManagerUI::Instance().StartPopUp(POPUP_NAME::AdditionLogin);
}

void AskWhoPlays() {
    const ManagerNet& net = ManagerNet::Instance();
    if (!net.HasPlayTimeRules() || ManagerUI::Instance().GetPopUp(POPUP_NAME::Login)) return;
    if (!net.IsLogin() || net.NeedAddition)
        ManagerUI::Instance().Announce(net.IsLogin() ? POPUP_NAME::AdditionLogin : POPUP_NAME::Login);
}

void StartTutorial() {
    MyGameManager::Instance().SetStartMode(START_MODE::NewGame);
    MyGameManager::Instance().SetTeachSetting();
    ManagerScene::Instance().LoadScene("PlayScene");
}

void OfferTutorial() {
    LocalSetting setting = ManagerLocalData::Instance().GetLocalSetting();
    if (!std::exchange(setting.IsFirst, false)) return;
    ManagerUI::Instance().Announce<SmallConfirm>().SetData(Word("UI_WORD_CONFIRM_NEWPLAYER"), StartTutorial);
    ManagerLocalData::Instance().SetLocalSetting(setting);
}

void ReportDamagedFiles() {
    const std::vector<std::string> files = ManagerLocalData::Instance().TakeDamagedFiles();
    if (files.empty()) return;
    ManagerUI::Instance().Announce<SingleConfirm>().SetData(
        Word("UI_WORD_TIPS_LOCALDATA_DAMAGED", Join(files, Word("COMMON_LIST"))));
}

class SceneMain : public SceneBase {
public:
    explicit SceneMain(Node& root) : SceneBase(root), m_Canvas(Search("CanvasBase")) {
        StartScene();
        MyGameManager::Instance().Clean();
        SetActions();
        for (const char* column : {"L", "R"})
            for (int number = 1; number <= BUTTONS_IN_COLUMN; ++number)
                AddButton(Format("Button_{0}{1}", column, number));
        m_Canvas.Child("Text").SetActive(ManagerLocalData::Instance().IsChinese());

        Scheduler::Instance().StartCoroutine(this, Enter());
        Scheduler::Instance().AwaitForSeconds(MUSIC_DELAY, [] { ManagerAudio::Instance().StartBgm(); });
    }

    void OnUpdate(float dt) override {
        for (NodeButton& button : m_ListButton) {
            const float target = button.Object == m_Above ? BUTTON_ABOVE_DISTANCE * button.Outward : 0;
            const float step = std::clamp(target - button.StandsOut, -BUTTON_MOVE * dt, BUTTON_MOVE * dt);
            button.StandsOut += step;
            button.Object->SetLocalPosition(button.Object->LocalPosition() + Vector3{step, 0, 0});
        }
    }

private:
    // Slide and hover are both relative moves: they add up, and the buttons keep to their edge when the window changes.
    struct NodeButton {
        Node* Object = nullptr;
        float Outward = 1;
        float StandsOut = 0;
    };

    void SetActions() {
        const auto onClick = [this](std::string_view name, Action action) {
            m_Canvas.Get<BaseButton>(name).OnClick = std::move(action);
        };
        for (const auto& [name, scene] : SCENE_BUTTONS)
            onClick(name, [scene] { ManagerScene::Instance().LoadScene(scene); });
        for (const auto& [name, popUp] : POPUP_BUTTONS)
            onClick(name, [popUp] { ManagerUI::Instance().StartPopUp(popUp); });
        onClick("Button_L4", [] { ManagerUI::Instance().StartPopUp<GameSave>().SetIsSave(false); });
        onClick("Button_L6", StartTutorial);
        onClick("Button_R5", Engine::Quit);
        onClick("ButtonRealName", OpenRealNameCheck);
        onClick("Panel/ButtonAccount", OpenAccount);
        for (const char* name : {"ButtonAge", "ButtonRealName"})
            m_Canvas.Child(name).SetActive(ManagerNet::Instance().HasPlayTimeRules());
    }

    void AddButton(const std::string& name) {
        Node& node = m_Canvas.Child(name);
        node.SetActive(false);
        m_ListButton.push_back({&node, node.LocalPosition().x < 0 ? -1.f : 1.f});
        node.Get<BaseButton>().OnPointEnter = [this, &node] { m_Above = &node; };
        node.Get<BaseButton>().OnPointExit = [this] { m_Above = nullptr; };
    }

    Routine Enter() {
        co_yield WaitSeconds{ENTRY_DELAY};
        ManagerAudio::Instance().PlaySound("UI/Sound_UI_MainScene");
        PlayFigure("Main");
        PlayFigure("Jian");

        co_yield WaitSeconds{SLIDE_DELAY};
        SlideIn();
        OfferTutorial();
        ReportDamagedFiles();

        co_yield WaitSeconds{START_TIME};
        EnableUpdate();
        AskWhoPlays();
    }

    void PlayFigure(const std::string& name) {
        const std::string language = ManagerLocalData::Instance().IsChinese() ? "ch-" : "en-";
        Figure& figure = m_Canvas.Get<Figure>(name);
        figure.GetNode().SetActive(true);
        figure.Play(0, language + "chuzhang", false);
        figure.Queue(0, language + "stand", true);
    }

    // From the middle of the screen. A button that is still waiting there is not to be seen over the figures.
    void SlideIn() {
        for (std::size_t i = 0; i < m_ListButton.size(); ++i) {
            Node& node = *m_ListButton[i].Object;
            const Vector3 home = node.LocalPosition();
            node.SetLocalPosition({0, home.y, home.z});
            node.SetActive(true);
            node.Alpha = 0;
            Tween::On(node)
                .Wait(static_cast<float>(i % BUTTONS_IN_COLUMN) * INTERVAL_TIME)
                .MoveBy({home.x, 0}, START_TIME)
                .Join()
                .FadeTo(1, START_TIME / 2);
        }
    }

    Node& m_Canvas;
    std::vector<NodeButton> m_ListButton;
    const Node* m_Above = nullptr;
};

const RegisterScene<SceneMain> REGISTER_SCENE_MAIN("MainScene");

}  // namespace
