#include "ui/common/SaveInfo.h"

#include "core/ConfigWord.h"
#include "core/HelperWord.h"
#include "core/ManagerTexture.h"
#include "engine/widgets/Image.h"
#include "engine/widgets/Text.h"
#include "game/MyGameManager.h"
#include "game/SaveGame.h"
#include "progress/ConfigChallenge.h"
#include "progress/GameControlModeChallenge.h"

namespace {

SaveInfo Summarise(const GameSetting& setting, const std::string& race, int turn, int version) {
    const int players = static_cast<int>(setting.ListPlayerSetting.size()) - 1;
    SaveInfo info{setting.MapType, setting.Difficulty, race, players, setting.MapSize, turn, version};
    if (info.MapType == GAME_MAP_TYPE::Custom && setting.CampaignLine) {
        info.Battle = Format("{0} · {1} {2}", HelperWord::GetNameCampaignLine(*setting.CampaignLine),
                             Word("UI_WORD_CAMPAIGNSCENE_BATTLE"), setting.CampaignIndex + 1);
    }
    return info;
}

// Of a challenge: the stage alone while the player still picks.
std::string GetStage(int big, int small) {
    const std::string stage = Word("UI_WORD_HERECHALLENGE_TITLE_WAVE_BIG", big + 1);
    return small == 0 ? stage : Format("{0} · {1}", stage, HelperWord::GetNameWave(small));
}

// Pictures and texts are numbered from 1.
template <class Enum>
std::string Numbered(const std::string& stem, Enum member) {
    return stem + std::to_string(static_cast<int>(member) + 1);
}

}  // namespace

SaveInfo GetCurrentSaveInfo() {
    SaveInfo info = Summarise(CurrentSetting(), CurrentGame().Player.GetHumanPlayerData().Race, CurrentGame().Turn(),
                              ConfigGame::VERSION_NUMBER);
    if (const auto* challenge = dynamic_cast<const GameControlModeChallenge*>(&CurrentGame()))
        info.Battle = GetStage(challenge->GetWaveIndex(), challenge->Run().SmallIndex);
    return info;
}

SaveInfo GetFileSaveInfo(const std::string& name) {
    const std::optional<GameDataVariable> save = SaveFile::Read(name);
    if (!save) return {};
    const GameControlDataVariable& control = save->DataControl;
    SaveInfo info = Summarise(save->DataSetting, save->DataSetting.ListPlayerSetting.front().Race,
                              control.DataNormal.Turn, save->Version);
    const auto tellStage = [&info](const auto& run, const BaseConfigChallenge& stages) {
        if (run) info.Battle = GetStage(stages.GetWaveIndex(run->BigIndex), run->SmallIndex);
    };
    tellStage(control.DataHeroChallenge, ConfigHeroChallenge::Instance());
    tellStage(control.DataUnitChallenge, ConfigUnitChallenge::Instance());
    return info;
}

void SaveInfo::ShowOn(Node& panel) const {
    panel.Get<Text>("TextBattle").SetText(Battle);
    panel.Get<Image>("Image (1)/Image")
        .SetSprite(ManagerTexture::Instance().GetSprite(Numbered("Image/UI_EnterGameScene/dituleixing_m_", MapType)));
    panel.Get<Image>("Image (2)/Image").SetSprite("UI/Common", Numbered("UI_Icon_Difficulty_", Difficulty));
    panel.Get<Image>("Image (3)/Image").SetSprite("UI/Common", ConfigRace::GetRaceImage(Race).GameSet);
    panel.Get<Text>("Image (4)/Text").SetText(std::to_string(Number));
    panel.Get<Text>("Image (5)/Text").SetText(Word(Numbered("UI_WORD_SCENEENTERGAME_MAPSIZE_SIMPLE_", MapSize)));
    panel.Get<Text>("Image (6)/Text").SetText(std::to_string(Turn));
}
