#include <algorithm>
#include <cmath>

#include "core/ConfigWord.h"
#include "core/ManagerLocalData.h"
#include "core/ManagerUI.h"
#include "core/SceneBase.h"
#include "engine/Scheduler.h"
#include "engine/Tween.h"
#include "engine/draw/Pictures.h"
#include "engine/templates/Templates.h"
#include "engine/widgets/Image.h"
#include "engine/widgets/ScrollView.h"
#include "engine/widgets/Text.h"
#include "progress/ManagerCampaign.h"
#include "ui/campaign/CampaignLevelEnter.h"
#include "ui/campaign/Story.h"
#include "ui/common/BaseButton.h"
#include "ui/common/Confirm.h"

namespace {

// The world map: blurred behind the five lines to choose from, or with the levels of the chosen one on it.
class SceneCampaign : public SceneBase {
public:
    explicit SceneCampaign(Node& root)
        : SceneBase(root),
          m_PanelCampaign(Search("CanvasBase").Get<Image>("Panel")),
          m_Scroll(Search("Scroll View").Get<ScrollView>()),
          m_BlurBg(m_Scroll.Content().Get<Image>("PanelBlur")) {
        StartScene();
        for (const CAMPAIGN_LINE line : ConfigCampaign::LIST_LINE) {
            AddLevels(line);
            LineButton(line).Get<BaseButton>().OnClick = [this, line] { OnTapCampaign(line); };
            LineButton(line).SetLocalPosition(LineButton(line).LocalPosition() + Vector3{0, DISTANCE, 0});
        }
        Search("ButtonBack").Get<BaseButton>().OnClick = [this] { Back(); };
        m_Scroll.SetNormalizedPosition({0.5f, 0.5f});
        ShowVeil(0);
        UpdateView();
        Scheduler::Instance().AwaitForSeconds(this, TIME_MOVE, [this] { MoveChooser(true); });
    }

    void UpdateView(const ViewParts& parts = {}) override {
        for (const CAMPAIGN_LINE line : ConfigCampaign::LIST_LINE) {
            if (parts.Has("LEVEL")) UpdateLevels(line);
            if (!parts.Has("CAMPAIGN")) continue;
            LineButton(line)
                .Get<Text>("Image/Text")
                .SetText(Format("{0}/{1}", ProgressOf(line).Battle, ConfigCampaign::Instance().GetBattleNumber(line)));
        }
    }

    // No other scene shows the map, which is as large as all their backdrops together.
    void OnRemove() override { Pictures::Instance().UnloadWholes(); }

private:
    static constexpr float TIME_ANIMATION = 0.8f;
    static constexpr float TIME_INTERVAL = 0.05f;  // between two line buttons
    static constexpr float TIME_MOVE = 0.4f;
    static constexpr float DISTANCE = 1200;  // of the line buttons above their place
    static constexpr float VEIL_ALPHA = 100 / 255.f;
    static constexpr float FOOTSTEP = 38;

    static const LocalCampaignNode& ProgressOf(CAMPAIGN_LINE line) {
        return ManagerLocalData::Instance().CampaignData().DicCampaign.at(line);
    }
    static const char* ButtonName(const LevelConfig& level) {
        return level.LevelType == LEVEL_TYPE::Story ? "ButtonCampaignStory" : "ButtonCampaignLevel";
    }
    static Node& AddPiece(const std::string& name, Node& parent, Vector3 position = {}) {
        Node& piece = Templates::Instance().Instantiate("UI/ViewObject/SceneCampaign/" + name, &parent);
        piece.SetLocalPosition(position);
        return piece;
    }
    Node& LineButton(CAMPAIGN_LINE line) const {
        return m_PanelCampaign.GetNode().Child(Format("Button ({0})", static_cast<int>(line)));
    }
    Node& LinePanel(CAMPAIGN_LINE line) const { return m_Scroll.Content().Child(Format("Panel{0}", EnumName(line))); }
    Node& LevelNode(CAMPAIGN_LINE line, int position) const {
        return LinePanel(line).Child(Format("Level_{0}", position));
    }

    void AddLevels(CAMPAIGN_LINE line) {
        const std::vector<LevelConfig>& levels = ConfigCampaign::Instance().GetListLevel(line);
        for (int position = 0; position < std::ssize(levels); ++position) {
            const LevelConfig& level = levels[position];
            Node& node = LevelNode(line, position);
            if (position > 0) AddTrail(node, LevelNode(line, position - 1).LocalPosition() - node.LocalPosition());
            node.SetSiblingIndex(0);  // its trail passes below the earlier levels

            const bool isStory = level.LevelType == LEVEL_TYPE::Story;
            const std::string kind = Word(isStory ? "UI_WORD_CAMPAIGNSCENE_STORY" : "UI_WORD_CAMPAIGNSCENE_BATTLE");
            Node& button = AddPiece(ButtonName(level), node);
            button.Get<Text>("Text").SetText(Format("{0} {1}", kind, level.Index + 1));
            button.Get<BaseButton>().OnClick = [this, level] { OnTapLevel(level); };
        }
    }

    static void AddTrail(Node& level, Vector3 way) {
        const float steps = std::round(std::hypot(way.x, way.y) / FOOTSTEP);
        for (float step = 1; step < steps; ++step)
            AddPiece("Footstep", level, {way.x * step / steps, way.y * step / steps, 0});
    }

    void UpdateLevels(CAMPAIGN_LINE line) {
        LinePanel(line).SetActive(line == m_CurrentLine);
        const int furthest = ManagerCampaign::Instance().GetMaxLevelForCampaign(line);
        const std::vector<LevelConfig>& levels = ConfigCampaign::Instance().GetListLevel(line);
        for (int position = 0; position < std::ssize(levels); ++position) {
            const LevelConfig& level = levels[position];
            LevelNode(line, position).SetActive(position <= furthest);
            Node& button = LevelNode(line, position).Child(ButtonName(level));
            button.Get<BaseButton>().SetChosen(position == furthest);
            if (level.LevelType == LEVEL_TYPE::Story) {
                button.Child("Image (1)").SetActive(level.Index < ProgressOf(line).Story);
            } else {
                const int wonAt = ProgressOf(line).ListDifficulty[level.Index];
                button.Child("Image (1)").SetActive(wonAt == 0);
                button.Child("Image").SetActive(wonAt > 0);
            }
        }
    }

    void ShowVeil(float share) {
        m_BlurBg.Blur = share;
        m_PanelCampaign.Tint.a = share * VEIL_ALPHA;
        m_Scroll.Content().Child("Places").Alpha = 1 - share;
    }

    void MoveChooser(bool comesIn) {
        m_IsChooserMoving = true;
        m_PanelCampaign.GetNode().SetActive(true);
        m_PanelCampaign.GetNode().Child("Title").SetActive(comesIn);
        for (const CAMPAIGN_LINE line : ConfigCampaign::LIST_LINE) {
            Tween::On(LineButton(line))
                .Wait(static_cast<float>(line) * TIME_INTERVAL)
                .MoveBy({0, comesIn ? -DISTANCE : DISTANCE}, TIME_MOVE);
        }
        Tween::On(GetNode())
            .Progress([this, comesIn](float share) { ShowVeil(comesIn ? share : 1 - share); }, TIME_ANIMATION)
            .Call([this, comesIn] {
                m_PanelCampaign.GetNode().SetActive(comesIn);
                m_IsChooserMoving = false;
            });
    }

    // Brings the furthest level as near to the middle of the screen as the map's edges allow.
    void MoveMapToTarget() {
        const int furthest = ManagerCampaign::Instance().GetMaxLevelForCampaign(*m_CurrentLine);
        const Vector3 level = LevelNode(*m_CurrentLine, furthest).LocalPosition();
        const auto share = [](float fromMiddle, float range) {
            return std::clamp(0.5f + fromMiddle / std::max(range, 1.f), 0.f, 1.f);
        };
        const Vector2 from = m_Scroll.NormalizedPosition();
        const Vector2 way = Vector2{share(level.x, m_Scroll.Range().x), share(level.y, m_Scroll.Range().y)} - from;
        Tween::On(GetNode()).Progress(
            [this, from, way](float done) { m_Scroll.SetNormalizedPosition(from + way * done); }, TIME_ANIMATION);
    }

    void OnTapCampaign(CAMPAIGN_LINE line) {
        if (m_IsChooserMoving) return;
        if (!ManagerCampaign::Instance().IsCampaignUnlock())
            return ManagerUI::Instance().StartPopUp<SmallConfirm>().SetData(Word("UI_WORD_CAMPAIGNSCENE_LOCK"), {});
        m_CurrentLine = line;
        UpdateView();
        MoveChooser(false);
        MoveMapToTarget();
    }

    void OnTapLevel(const LevelConfig& level) {
        if (level.LevelType == LEVEL_TYPE::Battle)
            return ManagerUI::Instance().StartPopUp<CampaignLevelEnter>().SetData(level.Line, level.Index);
        Story& story = ManagerUI::Instance().StartPopUp<Story>();
        story.SetData(level.Line, level.Index);
        story.OnProgress = [this] {
            UpdateView();
            MoveMapToTarget();
        };
    }

    void Back() {
        if (m_IsChooserMoving) return;
        if (!m_CurrentLine) {
            ManagerScene::Instance().LoadScene("MainScene");
            return;
        }
        m_CurrentLine.reset();
        UpdateView();
        MoveChooser(true);
    }

    Image& m_PanelCampaign;
    ScrollView& m_Scroll;
    Image& m_BlurBg;
    std::optional<CAMPAIGN_LINE> m_CurrentLine;
    bool m_IsChooserMoving = true;
};

const RegisterScene<SceneCampaign> CAMPAIGN_REGISTRATION("CampaignScene");

}  // namespace
