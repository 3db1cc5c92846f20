#include <map>

#include "core/CreatorPopUp.h"
#include "core/HelperWord.h"
#include "core/ManagerAudio.h"
#include "core/ManagerInput.h"
#include "core/ManagerScene.h"
#include "engine/figures/Figure.h"
#include "game/MyGameManager.h"
#include "ui/common/BaseButton.h"

namespace {

constexpr float FIGURE_SPEED = 0.8f;

// Lies over the play screen when the game is decided. Only its buttons lead on, and each takes the page away.
class GameEndPage : public BaseUIPopUp {
public:
    explicit GameEndPage(POPUP_NAME name) : BaseUIPopUp(name, "ScenePlay/GameEndPage") {
        GetNode().Name = EnumName(name);
        Get<BaseButton>("Button").OnClick = [] { ManagerScene::Instance().LoadScene("GameEndScene"); };
    }

    bool CanBeAutoClose() const override { return false; }

protected:
    void OfferOnlyResults() {
        Child("Button (1)").SetActive(false);
        Child("Button").SetLocalPosition({0, Child("Button").LocalPosition().y, 0});
    }

    // The figure has one pair of animations for a defeat, and one for a win at each difficulty.
    void Begin(int animation, std::string_view sound) {
        ManagerInput::Instance().SetKeyBoardActive(*this, false);
        ManagerAudio::Instance().PlaySound(sound);
        static const std::map<std::string_view, const char*> FIGURES{
            {"en", "English"}, {"cn", "Chinese"}, {"tw", "Taiwanese"}, {"fr", "French"}};
        Figure& figure = Get<Figure>(FIGURES.at(HelperWord::GetLettering()));
        figure.GetNode().SetActive(true);
        figure.TimeScale = FIGURE_SPEED;
        figure.Play(0, Format("win{0}", animation), false);
        figure.Queue(0, Format("idle{0}", animation), true);
    }
};

class WinPage : public GameEndPage {
public:
    static constexpr POPUP_NAME NAME = POPUP_NAME::WinPage;

    WinPage() : GameEndPage(NAME) {
        if (CurrentSetting().GameType != GAME_TYPE::Normal) OfferOnlyResults();  // a challenge has no more stages
        Get<BaseButton>("Button (1)").OnClick = [this] {
            Close();
            CurrentGame().GameGoOn();
        };
    }

    void OnStart() override { Begin(static_cast<int>(CurrentSetting().Difficulty) + 1, "UI/Sound_UI_GameWin"); }
};

class LosePage : public GameEndPage {
public:
    static constexpr POPUP_NAME NAME = POPUP_NAME::LosePage;

    LosePage() : GameEndPage(NAME) {
        OfferOnlyResults();
        SetText("Button/Text", Word("UI_WORD_OK"));
    }

    void OnStart() override { Begin(0, "UI/Sound_UI_GameLose"); }
};

const RegisterPopUp<WinPage, LosePage> REGISTER_GAME_END_PAGE;

}  // namespace
