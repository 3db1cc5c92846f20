#include "core/ConfigGame.h"
#include "core/CreatorPopUp.h"
#include "core/HelperWord.h"
#include "engine/widgets/Image.h"
#include "game/MyGameManager.h"
#include "objects/PlayerObjectData.h"
#include "ui/common/BaseButton.h"
#include "ui/play/AdvisorMark.h"
#include "ui/play/ManagerAdvisor.h"
#include "ui/play/NodeInfoCard.h"
#include "ui/play/PlayPictures.h"
#include "ui/play_popups/Purchase.h"
#include "upgrades/ConfigUpgradeGod.h"
#include "upgrades/ManagerUpgradeGod.h"

namespace {

constexpr int SLOT_COUNT = UpgradeGodDataVariable::SLOT_COUNT;
constexpr int STATUE_COUNT = 6;
constexpr std::array GODS = ManagerUpgradeGod::GetCurrentGods();

// 0 is the left half of the popup.
int SideOf(GOD_TYPE god) { return god == GODS[0] ? 0 : 1; }

SPELL_MAGIC MagicOf(GodSlot slot) { return ConfigUpgradeGod::DIC_GOD_MAGIC[slot.God][slot.Slot]; }

// The two gods with their followers, their growth and their magics. The selection lasts from one opening to the next.
class UpgradeGod : public BaseUpgradePopUp {
public:
    static constexpr POPUP_NAME NAME = POPUP_NAME::UpgradeGod;

    UpgradeGod()
        : BaseUpgradePopUp(NAME, "ScenePlay/UpgradeGod"), m_Info(CreateView<NodeInfoCard>(Child("NodeItemInfoBig"))) {
        Get<BaseButton>("ButtonBack").OnClick = [this] { Close(); };
        Get<BaseButton>("Button").OnClick = [this] { ResetUpgrade(); };
        Get<BaseButton>("Button (7)").OnAddMouseOverInfo(Word("UI_WORD_UPGRADEGOD_INFO"), UI_DIRECTION::Left);
        Get<BaseButton>("ButtonAdvisor").OnAddMouseOverInfo(Word("UI_WORD_ADVISOR_BUTTON_GOD"), UI_DIRECTION::Left);
        m_Info.SetButtonInfo(0, Word("UI_WORD_SELECT"), {}, [this] { OnSelectMagic(); });
        for (const GOD_TYPE god : GODS) SetUp(god);
    }

    void OnStart() override {
        BaseUpgradePopUp::OnStart();
        m_PlayerIndex = CurrentGame().Player.GetHumanPlayerIndex();
        UpdateView();
    }

    void UpdateView(const ViewParts& = {}) override {
        ShowStatues();
        for (const GOD_TYPE god : GODS) {
            ShowGrowth(god);
            for (int slot = 0; slot < SLOT_COUNT; ++slot) ShowSlot({god, slot});
        }
        if (m_Select) {
            m_Info.SetMagic(MagicOf(*m_Select), CurrentGame().God.GetGodLevel(m_Select->God));
            m_Info.SetButtonNumber(CanTake(*m_Select) ? 1 : 0);
        }

        const int wait = Service().Turn;
        Get<BaseButton>("Button").SetInteractable(wait == 0);
        SetText("Button/Text (1)", wait > 0 ? Word("UI_WORD_UPGRADEGOD_COOLDOWN", wait) : "");

        const std::optional<GodSlot> advice = ManagerAdvisor::Instance().GetNextCanUpgradeGod(m_PlayerIndex);
        PlaceAdvisorMark(Child("ButtonAdvisor"), advice ? &ButtonOf(*advice) : nullptr);
    }

private:
    Node& ButtonOf(GodSlot slot) const {
        return Child(Format("Button ({0})", 8 + SideOf(slot.God) * SLOT_COUNT + slot.Slot));
    }

    // They are numbered from the last level down.
    Node& MarkerOf(GOD_TYPE god, int level) const {
        return Child(Format("Button ({0})", (SideOf(god) + 1) * ConfigUpgradeGod::MAX_LEVEL + 1 - level));
    }

    const UpgradeGodDataVariable& Service() const {
        return *CurrentGame().Player.GetPlayerData(m_PlayerIndex).UpgradeGod;
    }

    bool CanTake(GodSlot slot) const {
        return ManagerUpgradeGod::Instance().CanTakeSlot(m_PlayerIndex, slot.God, slot.Slot);
    }

    void SetUp(GOD_TYPE god) {
        for (int index = 0; index < SLOT_COUNT; ++index) {
            const GodSlot slot{god, index};
            Node& button = ButtonOf(slot);
            button.Get<Image>("Image (1)").SetSprite(GetGodMagicIcon(MagicOf(slot)));
            SetText(button.Name + "/Name", HelperWord::GetNameSpell(MagicOf(slot)));
            button.Get<BaseButton>().OnClick = [this, slot] {
                m_Select = slot;
                UpdateView();
            };
        }
        for (int level = 1; level <= ConfigUpgradeGod::MAX_LEVEL; ++level) {
            const char* war =
                level < ConfigUpgradeGod::MAX_LEVEL ? "UI_WORD_UPGRADEGOD_EVENT_PRE" : "UI_WORD_UPGRADEGOD_EVENT_FINAL";
            MarkerOf(god, level)
                .Get<BaseButton>()
                .OnAddMouseOverInfo(
                    Word(war, HelperWord::GetNameGod(god), HelperWord::GetNameGod(GODS[1 - SideOf(god)])),
                    UI_DIRECTION::Top);
        }
    }

    // Each god's followers line up from its own side. Where they meet, the left one has the place.
    void ShowStatues() {
        const auto followers = ManagerUpgradeGod::Instance().GetStatueNumber();
        const std::vector<PLAYER_COLOR> left = followers.GetOr(GODS[0]), right = followers.GetOr(GODS[1]);
        for (int place = 0; place < STATUE_COUNT; ++place) {
            const bool isLeft = place < std::ssize(left);
            const auto inRight = place + std::ssize(right) - STATUE_COUNT;
            Node& statue = Child(Format("ImageS ({0})", place + 1));
            Node& ground = Child(Format("Image ({0})", place + 14));
            statue.SetActive(isLeft || inRight >= 0);
            ground.SetActive(statue.IsActive());
            if (!statue.IsActive()) continue;

            const PLAYER_COLOR color = isLeft ? left[place] : right[inRight];
            ground.Get<Image>().Tint = ConfigGame::DIC_PLAYER_COLOR[color];
            statue.Get<Image>().SetSprite("UI/Game", isLeft ? "jt_shidiao1" : "jt_shidiao2");
            statue.Get<BaseButton>().OnAddMouseOverInfo(
                Word("UI_WORD_UPGRADEGOD_ALTAR_IMAGE", CurrentGame().Player.GetPlayerIndexForColor(color) + 1),
                UI_DIRECTION::Top);
        }
    }

    void ShowGrowth(GOD_TYPE god) {
        const GameControlGod& gods = CurrentGame().God;
        const int number = SideOf(god) + 1;
        Get<Image>(Format("ImageF ({0})/Fill", number)).SetFill(gods.GetGodExp(god), ConfigUpgradeGod::GetMaxExp());
        SetText(Format("TextA{0}", number), Format("{0}/{1}", gods.GetGodExp(god), ConfigUpgradeGod::GetMaxExp()));
        SetText(Format("TextB{0}", number), Format("+{0}", ManagerUpgradeGod::Instance().GetCurrentGodExpAdd(god)));
        for (int level = 1; level <= ConfigUpgradeGod::MAX_LEVEL; ++level) {
            MarkerOf(god, level)
                .Get<Image>()
                .SetSprite("UI/Game",
                           Format("icon_{0}_{1}", number == 1 ? "ts" : "em", level <= gods.GetGodLevel(god) ? 2 : 1));
        }
    }

    void ShowSlot(GodSlot slot) {
        const bool isHeld = Service().God == slot.God && Service().Select[slot.Slot];
        Node& button = ButtonOf(slot);
        button.Get<Image>("Image (1)").Filter = isHeld ? FILTER::None : FILTER::Gray;
        button.Child("Image (2)").SetActive(CanTake(slot));
        button.Child("Image (3)").SetActive(slot == m_Select);
    }

    void OnSelectMagic() {
        CurrentGame().Action.UpgradeGod(m_PlayerIndex, m_Select->God, m_Select->Slot);
        ShowPurchase();
        UpdateView();
    }

    void ResetUpgrade() {
        CurrentGame().Action.ResetUpgradeGod(m_PlayerIndex);
        UpdateView();
    }

    NodeInfoCard& m_Info;
    int m_PlayerIndex = 0;
    std::optional<GodSlot> m_Select;
};

const RegisterPopUp<UpgradeGod> REGISTER_UPGRADE_GOD;

}  // namespace
