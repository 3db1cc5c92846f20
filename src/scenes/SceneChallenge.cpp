#include "core/HelperWord.h"
#include "core/ManagerTexture.h"
#include "core/ManagerUI.h"
#include "core/SceneBase.h"
#include "engine/widgets/Image.h"
#include "game/MyGameManager.h"
#include "game/SaveGame.h"
#include "ui/common/BaseButton.h"
#include "ui/common/ChallengePopUps.h"
#include "ui/common/Confirm.h"

namespace {

// The entrance to one challenge.
class ChallengePanel : public View {
public:
    ChallengePanel(Node& node, GAME_TYPE challenge) : View(node), m_Challenge(challenge) {
        Child(HelperWord::IsChinese() ? "Image (3)" : "Image (2)").SetActive(false);
        Get<Image>(HelperWord::IsChinese() ? "Image (2)" : "Image (3)")
            .SetSprite(ManagerTexture::Instance().GetSprite(
                Format("Image/UI_ChallengeScene/font_{0}_{1}", challenge == GAME_TYPE::HeroChallenge ? "hero" : "unit",
                       HelperWord::GetLettering())));
        Get<BaseButton>("Button").SetInteractable(HasSave());
        Get<BaseButton>("Button").OnClick = [this] { Continue(); };
        SetText("Button (1)/Text", Word(HasSave() ? "UI_WORD_INGAMESET_RESTART" : "UI_WORD_CHALLENGESCENE_START"));
        Get<BaseButton>("Button (1)").OnClick = [this] { OnTapNewGame(); };
        // The way on is the bright button.
        Get<Image>(HasSave() ? "Button" : "Button (1)").SetSkin("ButtonMain");

        Get<BaseButton>("Image (4)/Button").OnClick = [this] {
            const auto& levels = EnumValues<GAME_DIFFICULTY>();
            SetDifficulty(levels[(static_cast<std::size_t>(m_Difficulty) + 1) % levels.size()]);
        };
        Get<BaseButton>("Image (5)/Button").OnClick = [challenge] {
            ManagerUI::Instance().StartPopUp<ChallengeUpgrade>().SetData(challenge);
        };
        Get<BaseButton>("Image (6)/Button").OnClick = [challenge] {
            ManagerUI::Instance().StartPopUp<ChallengeInfo>().SetData(challenge);
        };
        SetDifficulty(GAME_DIFFICULTY::Normal);
    }

private:
    bool HasSave() const { return SaveFile::Exists(MyGameManager::AutoSaveName(m_Challenge)); }

    void SetDifficulty(GAME_DIFFICULTY difficulty) {
        m_Difficulty = difficulty;
        Get<Image>("Image (4)/Button")
            .SetSprite(ManagerTexture::Instance().GetSprite(
                Format("Image/UI_GameEndScene/UI_Icon_Difficulty_Big_{0}", static_cast<int>(difficulty) + 1)));
        SetText("Image (4)/Text", HelperWord::GetNameDifficulty(difficulty));
    }

    void Continue() const {
        if (!ManagerScene::Instance().LoadScene("PlayScene")) return;
        MyGameManager::Instance().SetStartMode(START_MODE::SaveGame);
        MyGameManager::Instance().SetLoadFile(MyGameManager::AutoSaveName(m_Challenge));
    }

    // A challenge has one save, which the new run will overwrite.
    void OnTapNewGame() const {
        SmallConfirm::AskIf(HasSave(), "UI_WORD_CHALLENGESCENE_CONFIRM_RESTART", [this] { StartNewGame(); });
    }

    void StartNewGame() const {
        if (!ManagerScene::Instance().LoadScene("PlayScene")) return;
        MyGameManager::Instance().SetStartMode(START_MODE::NewGame);
        MyGameManager::Instance().SetGameSetting(GameSetting::Challenge(m_Challenge, m_Difficulty));
    }

    const GAME_TYPE m_Challenge;
    GAME_DIFFICULTY m_Difficulty{};
};

class SceneChallenge : public SceneBase {
public:
    explicit SceneChallenge(Node& root) : SceneBase(root) {
        StartScene();
        Node& canvas = Search("CanvasBase");
        CreateView<ChallengePanel>(canvas.Child("Image (1)"), GAME_TYPE::HeroChallenge);
        CreateView<ChallengePanel>(canvas.Child("Image (2)"), GAME_TYPE::UnitChallenge);
        Search("ButtonBack").Get<BaseButton>().OnClick = [] { ManagerScene::Instance().LoadScene("MainScene"); };
    }
};

const RegisterScene<SceneChallenge> REGISTER_SCENE_CHALLENGE("ChallengeScene");

}  // namespace
