#include <set>

#include "core/CreatorPopUp.h"
#include "core/HelperWord.h"
#include "core/ManagerUI.h"
#include "editor/MyEditorManager.h"
#include "engine/widgets/Image.h"
#include "engine/widgets/InputField.h"
#include "engine/widgets/Text.h"
#include "ui/editor_popups/BaseEditorForm.h"
#include "ui/editor_popups/map/Presets.h"
#include "ui/play/PlayPictures.h"
#include "upgrades/ManagerUpgradeKnowledge.h"

namespace {

// The six player slots of the edited map. It works on a copy; only the presets are stored at once, by their popups.
class PlayerSetting : public BaseEditorForm {
public:
    static constexpr POPUP_NAME NAME = POPUP_NAME::PlayerSetting;

    PlayerSetting() : BaseEditorForm(NAME) {
        for (int i = 0; i < GameSetting::MAX_PLAYERS; ++i) {
            m_ListSlot.push_back(i < std::ssize(Stored()) ? Stored()[i] : NewSlot(i));
            TieRow(i);
        }
        OnClick("ButtonOk", [this] { OnTapOk(); });
        UpdateView();
    }

private:
    using Slot = PlayerObjectDataMapCreate;

    static constexpr std::pair<GAME_RESOURCE, std::optional<int> Slot::*> RESOURCES[] = {
        {GAME_RESOURCE::Gold, &Slot::Gold},
        {GAME_RESOURCE::Knowledge, &Slot::Knowledge},
        {GAME_RESOURCE::Hammer, &Slot::Hammer},
        {GAME_RESOURCE::Mana, &Slot::Mana}};

    static const std::vector<Slot>& Stored() { return CurrentEditor().GameSetting().ListPlayerSetting; }

    static Slot NewSlot(int index) {
        return {.Team = index,
                .IsAI = true,
                .Race = "Human",
                .UpgradeKnowledge = ManagerUpgradeKnowledge::Instance().GetUpgradeDictionary()};
    }

    Node& RowOf(int index) const { return Child(Format("Player{0}", index)); }

    void TieRow(int index) {
        Node& row = RowOf(index);
        const auto tie = [&](std::string_view button, void (*change)(Slot&)) {
            OnTap(row.Child(button), [this, index, change] { change(m_ListSlot[index]); });
        };
        tie("AI", [](Slot& slot) { slot.IsAI = !slot.IsAI; });
        tie("Color", [](Slot& slot) { slot.Color = NextInCycle(EnumValues<PLAYER_COLOR>(), slot.Color); });
        tie("Race", [](Slot& slot) { slot.Race = NextInCycle(ConfigRace::LIST_RACE_EDITOR, slot.Race); });
        tie("Team", [](Slot& slot) { slot.Team = slot.Team < GameSetting::MAX_PLAYERS - 1 ? slot.Team + 1 : 0; });
        OnClick(row.Child("PresetKnowledge"), [index] { OpenPresets<UpgradeKnowledgeEditor>(index); });
        OnClick(row.Child("PresetHammer"), [index] { OpenPresets<UpgradeUnitHammerEditor>(index); });
        for (const auto& [resource, amount] : RESOURCES)
            row.Get<InputField>(EnumName(resource)).SetText(ToText((m_ListSlot[index].*amount).value_or(0)));
        OnDraw([this, &row, index] { ShowRow(row, m_ListSlot[index]); });
    }

    static void ShowRow(Node& row, const Slot& slot) {
        row.Get<Text>("AI/Text").SetText(
            Word(slot.IsAI ? "UI_WORD_EDITORSCENE_PLAYERSETTING_AI" : "UI_WORD_EDITORSCENE_PLAYERSETTING_PLAYER"));
        Image& swatch = row.Get<Image>("Color/Icon");
        if (slot.Color == PLAYER_COLOR::Default)
            swatch.SetSprite("UI/Common", "UI_Button_Custom_Color_00");
        else
            swatch.SetSprite(GetColorMark(slot.Color));
        row.Get<Image>("Race/Icon").SetSprite("UI/Common", ConfigRace::GetRaceImage(slot.Race).Button1);
        row.Get<Text>("Race/Text").SetText(HelperWord::GetNameRace(slot.Race));
        row.Get<Text>("Team/Text").SetText(ToText(slot.Team + 1LL));
    }

    template <class PopUp>
    static void OpenPresets(int index) {
        if (index >= std::ssize(Stored()) || Stored()[index].Race == "None")
            return ManagerUI::Instance().StartTips(Word("UI_WORD_EDITORSCENE_PLAYERSETTING_NOTSTORED"));
        ManagerUI::Instance().StartPopUp<PopUp>().SetData(index);
    }

    // The key of the tip that says what is wrong. A slot without a colour owns nothing, so it plays no part in a game.
    std::optional<std::string_view> FindFault() const {
        std::set<int> teams;
        std::set<PLAYER_COLOR> colors;
        bool hasPerson = false;
        for (const Slot& slot : m_ListSlot) {
            if (slot.Color == PLAYER_COLOR::Default) continue;
            if (!colors.insert(slot.Color).second) return "UI_WORD_TIPS_SAMECOLOR";
            teams.insert(slot.Team);
            hasPerson |= !slot.IsAI;
        }
        if (teams.size() < 2) return "UI_WORD_EDITORSCENE_PLAYERSETTING_ONETEAM";
        if (!hasPerson) return "UI_WORD_EDITORSCENE_PLAYERSETTING_NEEDHUMAN";
        return {};
    }

    void OnTapOk() {
        if (const std::optional<std::string_view> fault = FindFault())
            return ManagerUI::Instance().StartTips(Word(*fault));
        for (int i = 0; i < std::ssize(m_ListSlot); ++i) {
            Slot& slot = m_ListSlot[i];
            for (const auto& [resource, amount] : RESOURCES) {
                slot.*amount = ReadNumber(RowOf(i).Get<InputField>(EnumName(resource)));
                if (!(slot.*amount)) return;
            }
            if (i >= std::ssize(Stored())) continue;
            slot.UpgradeKnowledge = Stored()[i].UpgradeKnowledge;
            slot.UpgradeHammer = Stored()[i].UpgradeHammer;
            slot.UpgradeUnitItem = Stored()[i].UpgradeUnitItem;
        }
        CurrentEditor().SetPlayerData(m_ListSlot);
        Close();
    }

    std::vector<Slot> m_ListSlot;
};

const RegisterPopUp<PlayerSetting> PLAYER_SETTING;

}  // namespace
