#include "core/ConfigRace.h"
#include "core/CreatorPopUp.h"
#include "core/HelperWord.h"
#include "core/ManagerAudio.h"
#include "core/ManagerScene.h"
#include "engine/Scheduler.h"
#include "engine/figures/Figure.h"
#include "game/GameSetting.h"
#include "game/MyGameManager.h"
#include "map/MapGame.h"
#include "objects/BaseElement.h"
#include "objects/BasePlayerObject.h"
#include "objects/BaseUnit.h"
#include "objects/ConfigUnit.h"
#include "objects/Lists.h"
#include "ui/common/BaseButton.h"
#include "ui/common/SaveInfo.h"

namespace {

constexpr float FIGURE_SPEED = 0.8f;
constexpr float ENTRY_WAIT = 0.4f, ARMY_INTERVAL = 0.09f;

struct Place {
    Vector2 Feet;
    float Scale;
};
constexpr Place ARMY[] = {
    {{-400, -200}, 2.3f}, {{400, -210}, 2.3f}, {{-220, -230}, 2.4f}, {{220, -232}, 2.4f}, {{0, -262}, 3.1f}};
constexpr float TALLEST = 560;  // with all that a figure swings, so that it stays below the lettering

using Types = std::vector<std::string>;

// Whoever lives and, of the beaten, whoever is gone: heroes first, then whoever costs most. Of those who fell before
// the last load only the tombs tell.
Types GetFighters(const BasePlayerObject& player, bool isBeaten) {
    Types types;
    if (isBeaten) {
        for (const GameHeroData& hero : player.ListHero())
            if (hero.IsDead) types.push_back(hero.UnitType);
        for (const BaseElement* element : CurrentMap().AllElement()) {
            const std::string type = element->DataVariable().DicData.GetOr("UNIT");
            if (element->PlayerIndex() == player.PlayerIndex() && !type.empty() && !player.GetHeroData(type))
                types.push_back(type);
        }
    }
    // The fall of the last castle takes even the living off the map.
    for (const auto& object : CurrentMap().Objects()) {
        const BaseUnit* unit = object->AsUnit();
        if (unit && unit->PlayerIndex() == player.PlayerIndex() && (isBeaten || CurrentMap().IsOnMap(*unit)))
            types.push_back(unit->Info().UnitType);
    }

    const auto row = [](const std::string& type) -> const UnitDataConstant& {
        return ConfigUnit::Instance().GetUnitConstantData(type);
    };
    // Towers and totems take no bow.
    std::erase_if(types, [&](const std::string& type) { return row(type).GetAttribute(GAME_ATTRIBUTE::BoolNoMove); });
    std::ranges::stable_sort(types, std::greater{}, [&](const std::string& type) {
        return std::pair(player.GetHeroData(type) != nullptr, row(type).GetAttribute(GAME_ATTRIBUTE::Price));
    });
    Types once;
    for (const std::string& type : types) AppendOnce(once, type);
    return once;
}

// Lies over the play screen when the game is decided. Only its buttons lead on, and each takes the page away.
class GameEndPage : public BaseUIPopUp {
public:
    explicit GameEndPage(POPUP_NAME name) : BaseUIPopUp(name, "ScenePlay/GameEndPage") {
        GetNode().Name = EnumName(name);
        Get<BaseButton>("Button").OnClick = [] { ManagerScene::Instance().LoadScene("GameEndScene"); };
    }

    bool CanBeAutoClose() const override { return false; }

protected:
    // The figure has one pair of animations for a defeat, and one for a win at each difficulty.
    void Begin(int animation, std::string_view sound) {
        const bool isBeaten = animation == 0;
        const BasePlayerObject& player = PlayerOf(GetPlayerToShow(isBeaten));
        AddArmy(player, isBeaten);
        if (CurrentSetting().GameType != GAME_TYPE::Normal) SetText("TextStage", GetCurrentSaveInfo().Battle);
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

    // A player's own people and colour: one after the other they cheer, or fall. The last and best stands in front.
    void AddArmy(const BasePlayerObject& player, bool isBeaten) {
        Types types = GetFighters(player, isBeaten);
        const bool isKnown = !types.empty();
        if (!isKnown) types = ConfigRace::Instance().GetUnitList(player.DataVariable().Race);
        types.resize(std::min(types.size(), std::size(ARMY)));
        if (isKnown) std::ranges::reverse(types);

        const std::span places = std::span(ARMY).last(types.size());
        const float middle = types.size() < 2 ? 0 : (places[0].Feet.x + places[1].Feet.x) / 2;
        for (size_t i = 0; i < types.size(); ++i) {
            Node& node = Node::Create(types[i], &Child("Army"));
            node.SetLocalPosition({places[i].Feet.x - middle, places[i].Feet.y, 0});
            Figure& figure =
                node.Add<Figure>(ConfigUnit::Instance().GetImagePath(types[i], player.DataVariable().Color));
            figure.IsMirrored = isBeaten ? places[i].Feet.x > 0 : places[i].Feet.x < 0;  // no head behind a neighbour
            node.SetScale(std::min(places[i].Scale, TALLEST / figure.Bounds().Max.y));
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
        Child("Button (1)").SetActive(false);
        SetText("Button/Text", Word("UI_WORD_OK"));
        Child("Button").SetLocalPosition({0, Child("Button").LocalPosition().y, 0});
    }

    void OnStart() override { Begin(0, "UI/Sound_UI_GameLose"); }
};

const RegisterPopUp<WinPage, LosePage> REGISTER_GAME_END_PAGE;

}  // namespace
