#include "core/ConfigRace.h"
#include "core/CreatorPopUp.h"
#include "core/HelperWord.h"
#include "core/ManagerAudio.h"
#include "core/ManagerScene.h"
#include "engine/Scheduler.h"
#include "engine/figures/Figure.h"
#include "game/GameSetting.h"
#include "game/MyGameManager.h"
#include "objects/BasePlayerObject.h"
#include "objects/ConfigUnit.h"
#include "ui/common/BaseButton.h"

namespace {

constexpr float FIGURE_SPEED = 0.8f;
constexpr float ENTRY_WAIT = 0.4f, ARMY_INTERVAL = 0.09f;

struct Place {
    Vector2 Feet;
    float Scale;
};
constexpr Place ARMY[] = {
    {{-350, -200}, 2.3f}, {{350, -210}, 2.3f}, {{-185, -230}, 2.4f}, {{180, -232}, 2.4f}, {{0, -262}, 3.1f}};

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
        const bool isBeaten = animation == 0;
        const BasePlayerObject& player = PlayerOf(GetPlayerToShow(isBeaten));
        AddArmy(player.DataVariable().Race, player.DataVariable().Color, isBeaten);
        ManagerAudio::Instance().PlaySound(sound);
        Figure& figure = Get<Figure>(HelperWord::GetLettering());
        figure.GetNode().SetActive(true);
        figure.TimeScale = FIGURE_SPEED;
        figure.Play(0, Format("win{0}", animation), false);
        figure.Queue(0, Format("idle{0}", animation), true);
    }

private:
    // The person, or for whoever has only watched computers, somebody who has lost.
    static int GetPlayerToShow(bool isBeaten) {
        const GameControlPlayer& players = CurrentGame().Player;
        const int person = players.GetHumanPlayerIndex();
        if (!isBeaten || !players.IsAIPlayer(person)) return person;
        for (int index = 0; index < players.GetNaturePlayerIndex(); ++index) {
            if (!players.CheckPlayerStatus(index)) return index;
        }
        return person;
    }

    // A player's own people and colour: one after the other they cheer, or fall.
    void AddArmy(const std::string& race, PLAYER_COLOR color, bool isBeaten) {
        const std::vector<std::string> types = ConfigRace::Instance().GetUnitList(race);
        for (size_t i = 0; i < std::min(types.size(), std::size(ARMY)); ++i) {
            Node& node = Node::Create(types[i], &Child("Army"));
            node.SetLocalPosition({ARMY[i].Feet.x, ARMY[i].Feet.y, 0});
            node.SetScale(ARMY[i].Scale);
            Figure& figure = node.Add<Figure>(ConfigUnit::Instance().GetImagePath(types[i], color));
            figure.IsMirrored = ARMY[i].Feet.x > 0;
            figure.Play(0, "stand", true);
            const float wait = ENTRY_WAIT + ARMY_INTERVAL * static_cast<float>(i);
            Scheduler::Instance().AwaitForSeconds(node, wait, [&figure, isBeaten] {
                figure.Play(0, isBeaten ? "death" : "skill3", false);
                if (!isBeaten) figure.Queue(0, "stand", true);
            });
        }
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
