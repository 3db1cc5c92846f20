#include <algorithm>
#include <cmath>

#include "core/HelperWord.h"
#include "core/ManagerAudio.h"
#include "core/ManagerLocalData.h"
#include "core/ManagerTexture.h"
#include "core/ManagerUI.h"
#include "core/SceneBase.h"
#include "engine/widgets/Image.h"
#include "engine/widgets/Text.h"
#include "game/MyGameManager.h"
#include "game/SkirmishChoice.h"
#include "ui/common/AdvancedSet.h"
#include "ui/common/BaseButton.h"
#include "ui/play/PlayPictures.h"

namespace {

using SELECTOR = SkirmishChoice::SELECTOR;
using enum SkirmishChoice::SELECTOR;

constexpr float ROTATE_SINGLE = 15;       // degrees between two choices
constexpr float ROTATE_POINT_SPEED = 50;  // degrees a second
constexpr float ROTOR_DIRECTION[] = {0.1f, -0.4f, -0.4f, 0.4f};
constexpr float PLAYER_X[] = {756, 756, 776, 759, 708, 615};
constexpr float PLAYER_MOVE = 315;

// An arc of buttons on the wheel, with its pointer.
struct Arc {
    SELECTOR Selector;
    std::string_view Name;
    float FirstAngle;
    float Step;

    float AngleOf(int index) const { return FirstAngle + Step * static_cast<float>(index); }
};
constexpr Arc ARCS[] = {
    {MapType, "MapType", 30, -ROTATE_SINGLE},
    {Size, "Size", -22.5f, ROTATE_SINGLE},
    {Difficulty, "Difficulty", 22.5f, -ROTATE_SINGLE},
    {Number, "Number", 30, -ROTATE_SINGLE},
};

float GetAngle(const Node& pointer) { return pointer.Rotation() > 180 ? pointer.Rotation() - 360 : pointer.Rotation(); }

int MapTypeNumber(int index) { return static_cast<int>(SkirmishChoice::MapTypeAt(index)) + 1; }

template <class... Arguments>
std::string Hint(const std::string& name, const Arguments&... arguments) {
    return Word("UI_WORD_INFO_BUTTON_SCENEENTERGAME_" + name, arguments...);
}

std::string MapTypeName(int index) { return Hint(Format("MAPTYPE_{0}_TITLE", MapTypeNumber(index))); }

void AddHint(BaseButton& button, SELECTOR selector, int index) {
    if (selector == MapType) {
        button.OnAddMouseOverInfo(MapTypeName(index), Hint(Format("MAPTYPE_{0}_CONTENT", MapTypeNumber(index))),
                                  UI_DIRECTION::Right);
    } else if (selector == Size) {
        button.OnAddMouseOverInfo(Hint(Format("MAPSIZE_{0}_TITLE", index + 1)),
                                  Hint("MAPSIZE_CONTENT", SkirmishChoice::DEFAULT_PLAYER_NUM[index]),
                                  UI_DIRECTION::Right);
    } else if (selector == Difficulty) {
        button.OnAddMouseOverInfo(HelperWord::GetNameDifficulty(static_cast<GAME_DIFFICULTY>(index)),
                                  Hint(Format("DIFFICULTY_{0}_CONTENT", index + 1)), UI_DIRECTION::Left);
    } else {
        button.OnAddMouseOverInfo(Hint("PLAYERNUM", index + 1), UI_DIRECTION::Left);
    }
}

// The set-up of a skirmish: a wheel of choices, and a row for each player.
class SceneEnterGame : public SceneBase {
public:
    explicit SceneEnterGame(Node& root)
        : SceneBase(root),
          m_Wheel(Search("Wheel")),
          m_Players(Search("Players")),
          m_Choice(ManagerLocalData::Instance().GetGameSetting()) {
        StartScene();
        for (const Arc& arc : ARCS) SetUpArc(arc);
        for (int slot = 0; slot < GameSetting::MAX_PLAYERS; ++slot) SetUpPlayer(slot);
        SetUpButtons();
        UpdateView();
        SlidePlayers();
        EnableUpdate();
    }

    void UpdateView(const ViewParts& = {}) override {
        for (const Arc& arc : ARCS)
            for (int index = 0; index < SkirmishChoice::CHOICE_COUNT[arc.Selector]; ++index) ShowChoice(arc, index);
        for (int slot = 0; slot < GameSetting::MAX_PLAYERS; ++slot) ShowPlayer(slot);

        const int mapType = m_Choice.Index(MapType);
        m_Wheel.Get<Image>("Map").SetSprite(ManagerTexture::Instance().GetSprite(
            Format("Image/UI_EnterGameScene/dituleixing_xl_{0}", MapTypeNumber(mapType))));
        m_Wheel.Get<Text>("MapName/Text").SetText(MapTypeName(mapType));
    }

    void OnUpdate(float dt) override {
        if (m_IsStart) return;
        bool isMoving = false;
        for (const Arc& arc : ARCS) isMoving |= TurnPointer(arc, dt * ROTATE_POINT_SPEED);
        SetWheelSound(isMoving);
        SlidePlayers();
        for (int number = 0; const float direction : ROTOR_DIRECTION) {
            Node& rotor = m_Wheel.Child(Format("Rotor{0}", number++));
            rotor.SetRotation(rotor.Rotation() + dt * direction * ROTATE_POINT_SPEED);
        }
    }

private:
    Node& ChoiceNode(const Arc& arc, int index) const { return m_Wheel.Child(Format("{0}{1}", arc.Name, index)); }
    Node& Pointer(const Arc& arc) const { return m_Wheel.Child(Format("{0}Pointer", arc.Name)); }
    Node& PlayerRow(int slot) const { return m_Players.Child(Format("Player{0}", slot)); }

    void SetUpArc(const Arc& arc) {
        for (int index = 0; index < SkirmishChoice::CHOICE_COUNT[arc.Selector]; ++index) {
            BaseButton& button = ChoiceNode(arc, index).Get<BaseButton>();
            AddHint(button, arc.Selector, index);
            button.OnClick = [this, &arc, index] {
                m_Choice.Select(arc.Selector, index);
                UpdateView();
            };
        }
    }

    void SetUpPlayer(int slot) {
        const auto cycle = [&](std::string_view name, void (SkirmishChoice::*next)(int)) {
            PlayerRow(slot).Child("Plate").Get<BaseButton>(name).OnClick = [this, next, slot] {
                (m_Choice.*next)(slot);
                UpdateView();
            };
        };
        cycle("Human", &SkirmishChoice::ToggleHuman);
        cycle("Color", &SkirmishChoice::NextColor);
        cycle("Race", &SkirmishChoice::NextRace);
        cycle("Team", &SkirmishChoice::NextTeam);
    }

    void SetUpButtons() {
        Node& play = Search("ButtonPlay");
        play.Get<Image>("Icon").SetSprite("UI/EnterGameScene", Format("3an_start_{0}", HelperWord::GetLettering()));
        play.Get<BaseButton>().OnAddMouseOverInfo(Hint("PLAY"), UI_DIRECTION::Top);
        play.Get<BaseButton>().OnClick = [this] { StartGame(); };
        Search("ButtonBack").Get<BaseButton>().OnClick = [this] { Leave("MainScene"); };
        Search("ButtonAdvanced").Get<BaseButton>().OnClick = [this] {
            ManagerUI::Instance().StartPopUp<AdvancedSet>().SetData(
                m_Choice.Advanced, [this](const AdvancedChoice& choice) { m_Choice.Advanced = choice; });
        };
    }

    void ShowChoice(const Arc& arc, int index) const {
        Node& node = ChoiceNode(arc, index);
        const bool isChosen = index == m_Choice.Index(arc.Selector);
        node.Get<BaseButton>().SetChosen(isChosen);
        if (Node* mark = node.Find("Select")) mark->SetActive(isChosen);
    }

    void ShowPlayer(int slot) const {
        const PlayerObjectDataMapCreate& player = m_Choice.Player(slot);
        Node& row = PlayerRow(slot).Child("Plate");
        row.Get<Image>("Human/Icon").SetSprite("UI/EnterGameScene", player.IsAI ? "an_zdy_wjlx2" : "an_zdy_wjlx1");
        row.Get<Image>("Color/Icon").SetSprite(GetColorMark(player.Color));
        row.Get<Image>("Race/Icon").SetSprite("UI/Common", ConfigRace::GetRaceImage(player.Race).Button1);
        row.Get<Text>("Team/Text").SetText(std::to_string(player.Team + 1));

        row.Get<BaseButton>("Human").OnAddMouseOverInfo(Hint(player.IsAI ? "COMPUTER" : "PERSON"), UI_DIRECTION::Top);
        row.Get<BaseButton>("Race").OnAddMouseOverInfo(
            player.Race == SkirmishChoice::RANDOM_RACE ? Hint("RANDOMRACE") : HelperWord::GetNameRace(player.Race),
            UI_DIRECTION::Top);
    }

    // False if it has arrived already.
    bool TurnPointer(const Arc& arc, float most) const {
        Node& pointer = Pointer(arc);
        const float rest = arc.AngleOf(m_Choice.Index(arc.Selector)) - GetAngle(pointer);
        if (std::abs(rest) <= 0.001f) return false;
        pointer.SetRotation(GetAngle(pointer) + std::clamp(rest, -most, most));
        return true;
    }

    // Each row comes out while the pointer goes its last step to that row's number.
    void SlidePlayers() const {
        const Arc& arc = ARCS[Number];
        const float angle = GetAngle(Pointer(arc));
        for (int slot = 0; slot < GameSetting::MAX_PLAYERS; ++slot) {
            const float share = std::clamp((arc.AngleOf(slot - 1) - angle) / ROTATE_SINGLE, 0.f, 1.f);
            Node& row = PlayerRow(slot);
            row.SetLocalPosition({PLAYER_X[slot] - (1 - share) * PLAYER_MOVE, row.LocalPosition().y, 0});
            row.Alpha = std::min(1.f, 3 * share);
            row.SetActive(share > 0.01f);
        }
    }

    static void SetWheelSound(bool isOn) {
        ManagerAudio& audio = ManagerAudio::Instance();
        if (isOn == audio.CheckLoopSound()) return;
        if (isOn)
            audio.PlayLoopSound("UI/Sound_UI_EnterGame");
        else
            audio.StopSound();
    }

    void StartGame() {
        if (const auto fault = m_Choice.FindFault()) return ManagerUI::Instance().StartTips(Word(*fault));
        if (!Leave("PlayScene")) return;
        ManagerLocalData::Instance().SetGameSetting(m_Choice.ToStored());
        MyGameManager::Instance().SetStartMode(START_MODE::NewGame);
        MyGameManager::Instance().SetGameSetting(m_Choice.GetGameSetting());
    }

    bool Leave(const std::string& scene) {
        if (!ManagerScene::Instance().LoadScene(scene)) return false;
        m_IsStart = true;
        SetWheelSound(false);
        return true;
    }

    Node& m_Wheel;
    Node& m_Players;
    SkirmishChoice m_Choice;
    bool m_IsStart = false;  // the scene is being left
};

const RegisterScene<SceneEnterGame> REGISTER_SCENE_ENTER_GAME("EnterGameScene");

}  // namespace
