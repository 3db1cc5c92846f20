#include "core/HelperWord.h"
#include "core/ManagerTexture.h"
#include "core/SceneBase.h"
#include "engine/widgets/Image.h"
#include "engine/widgets/Text.h"
#include "game/GameSetting.h"
#include "game/MyGameManager.h"
#include "objects/PlayerObjectData.h"
#include "ui/common/BaseButton.h"
#include "ui/play/PlayPictures.h"

namespace {

constexpr int ROW_COUNT = 6;
constexpr int COLUMN_COUNT = 6;
constexpr PLAYER_COLOR NOBODY = PLAYER_COLOR::Default;  // of a custom map's empty slots
constexpr auto& TABS = ConfigStatistic::ARRAY_STATISTIC_TYPE;

int PlayersWithoutNature() { return CurrentGame().Player.GetNaturePlayerIndex(); }

// The titles and the rows of the table name their columns alike.
Text& Cell(Node& row, int column) { return row.Get<Text>(Format("Text ({0})", column + 3)); }

// The result and the statistics of the game that has just ended, which `MyGameManager` still holds.
class SceneGameEnd : public SceneBase {
public:
    explicit SceneGameEnd(Node& root) : SceneBase(root), m_Canvas(Search("CanvasGameEnd")) {
        StartScene();
        MyGameManager::Instance().Clean();
        const bool isCampaign = CurrentSetting().CampaignLine.has_value();
        m_Canvas.Get<BaseButton>("Button").OnClick = [isCampaign] {
            ManagerScene::Instance().LoadScene(isCampaign ? "CampaignScene" : "MainScene");
        };
        if (isCampaign) m_Canvas.Get<Text>("Button/Text").SetText(Word("UI_WORD_MAINSCENE_BUTTON_CAMPAIGN"));
        ShowResult();
        for (int player = 0; player < ROW_COUNT; ++player) ShowPlayer(player);
        for (std::size_t tab = 0; tab < TABS.size(); ++tab) {
            Tab(tab).GetNode().Get<Text>("Text").SetText(Word(Format("UI_WORD_STATISTIC_ARRAY_{0}", tab + 1)));
            Tab(tab).OnClick = [this, tab] { ShowTab(tab); };
        }
        ShowTab(0);
    }

private:
    Node& Table() const { return m_Canvas.Child("Image (7)"); }
    Node& Row(int player) const { return Table().Child(Format("Panel (1)/Image ({0})", player + 1)); }
    BaseButton& Tab(std::size_t tab) const { return m_Canvas.Get<BaseButton>(Format("Panel/Button ({0})", tab)); }

    void ShowResult() const {
        const auto show = [this](std::string_view child, const std::string& picture) {
            m_Canvas.Get<Image>(child).SetSprite(
                ManagerTexture::Instance().GetSprite("Image/UI_GameEndScene/" + picture));
        };
        const bool isWin = CurrentGame().GameData().IsWin.value_or(false);
        if (isWin) m_Canvas.Get<Image>("Backdrop").SetSprite(ManagerTexture::Instance().GetSprite("Image/Scene/Day"));
        const std::string result = isWin ? "victory" : "gameover";
        show("Image", "icon_" + result);
        show("Image (1)", Format("UI_Icon_Difficulty_Big_{0}", static_cast<int>(CurrentSetting().Difficulty) + 1));
        const std::string_view lettering = HelperWord::GetLettering();
        show("Image (2)", Format(lettering == "en" ? "font_{0}" : "font_{0}_{1}", result, lettering));
    }

    void ShowPlayer(int player) const {
        Node& row = Row(player);
        row.SetActive(player < PlayersWithoutNature() && CurrentGame().Player.GetPlayerData(player).Color != NOBODY);
        if (!row.IsActive()) return;
        const PlayerObjectDataVariable& data = CurrentGame().Player.GetPlayerData(player);
        row.Get<Image>("Image").SetSprite(GetColorMark(data.Color));
        row.Get<Text>("Text (1)").SetText(HelperWord::GetNameRace(data.Race));
        row.Get<Text>("Text (2)").SetText(Format("{0} {1}", Word("UI_WORD_TEAM"), data.Team + 1));
    }

    void ShowTab(std::size_t open) const {
        for (std::size_t tab = 0; tab < TABS.size(); ++tab) Tab(tab).SetChosen(tab == open);
        const std::vector<STATISTIC_TYPE>& types = TABS[open];
        for (int column = 0; column < COLUMN_COUNT; ++column) {
            const bool isUsed = column < std::ssize(types);
            Cell(Table(), column).SetText(isUsed ? HelperWord::GetNameStatistic(types[column]) : "");
            for (int player = 0; player < PlayersWithoutNature(); ++player) {
                Cell(Row(player), column)
                    .SetText(isUsed ? std::to_string(CurrentGame().Statistic.GetValue(player, types[column])) : "");
            }
        }
    }

    Node& m_Canvas;
};

const RegisterScene<SceneGameEnd> REGISTER_SCENE_GAME_END("GameEndScene");

}  // namespace
