#include "ui/play/NodeTurnPlayer.h"

#include "core/ConfigGame.h"
#include "core/ConfigRace.h"
#include "core/ConfigWord.h"
#include "engine/widgets/Image.h"
#include "game/GameManagerAnimation.h"
#include "game/MyGameManager.h"
#include "objects/PlayerObjectData.h"
#include "ui/common/BaseButton.h"
#include "ui/play/PlayPictures.h"

namespace {

constexpr int MARK_COUNT = 7;

}  // namespace

NodeTurnPlayer::NodeTurnPlayer(Node& node) : BaseViewObject(node) {
    // The banner outlasts the last computer turn by whatever is still queued; a skip begun then would never be ended.
    Get<BaseButton>().OnClick = [] {
        if (CurrentGame().IsAITurn()) GameManagerAnimation::Instance().SetSkip(true);
    };
    Get<BaseButton>().OnAddMouseOverInfo(Word("UI_WORD_INFO_BUTTON_SCENEPLAY_SKIP"), UI_DIRECTION::Bottom);
}

void NodeTurnPlayer::UpdateView(const ViewParts&) {
    const GameControlBase& game = CurrentGame();
    SetText("Text", Word("UI_WORD_PLAYSCENE_TURN", game.Turn()));

    for (int index = 0; index < MARK_COUNT; ++index) {
        Node& mark = Child(Format("Panel/Image ({0})", index));
        mark.SetActive(index < game.Player.Count() && game.Player.CheckPlayerStatus(index));
        if (!mark.IsActive()) continue;

        const PlayerObjectDataVariable& player = game.Player.GetPlayerData(index);
        const bool isPlaying = index == game.CurrentPlayerIndex();
        mark.Get<Image>().SetSprite(GetColorMark(player.Color));
        mark.Child("Image").SetActive(isPlaying);

        Image& race = mark.Get<Image>("Image (1)");
        race.GetNode().SetActive(isPlaying);
        race.SetSprite("UI/Game", ConfigRace::GetRaceImage(player.Race).TurnPlay);
        race.Tint = ConfigGame::DIC_PLAYER_COLOR[player.Color];
    }
}
