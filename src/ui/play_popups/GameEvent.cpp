#include "ui/play_popups/GameEvent.h"

#include "core/ConfigWord.h"
#include "core/CreatorPopUp.h"
#include "core/ManagerLocalData.h"
#include "engine/widgets/Image.h"
#include "engine/widgets/Text.h"
#include "game/MyGameManager.h"
#include "objects/BasePlayerObject.h"
#include "ui/common/BaseButton.h"
#include "ui/common/FitFontSize.h"

namespace {

constexpr int OPTION_COUNT = 4;
constexpr float OPTION_PITCH = 114;
constexpr EnumTable<GAME_RESOURCE, const char*, 5> PRICE_ICON{
    {"icon_qian", "icon_zhishi", "icon_cuizhi", "icon_mofa", "icon_qian"}};

const RegisterPopUp<GameEvent> REGISTER_GAME_EVENT;

GAME_RESOURCE Currency(const GameEventDisplayInfoSelect& option) {
    return option.PriceType.value_or(GAME_RESOURCE::Gold);
}

void ShowAdvice(Node& panel, std::optional<bool> advice) {
    panel.SetActive(advice && ManagerLocalData::Instance().GetLocalSetting().Advisor);
    if (!advice) return;
    panel.Get<Image>("Image").SetSprite("UI/Game", *advice ? "icon_ts_MM1" : "icon_ts_MM2");
    Text& text = panel.Get<Text>("Text");
    text.SetText(Word(*advice ? "UI_WORD_ADVISOR_EVENT_YES" : "UI_WORD_ADVISOR_EVENT_NO"));
    text.Tint = *advice ? Palette::BETTER : Palette::WORSE;
}

}  // namespace

GameEvent::GameEvent() : BaseUIPopUp(NAME, "ScenePlay/GameEvent") {
    Get<BaseButton>("Button").OnClick = [this] { OnConfirm(); };
    for (int index = 0; index < OPTION_COUNT; ++index)
        Option(index).Get<BaseButton>().OnClick = [this, index] { OnSelect(index); };
}

void GameEvent::SetData(const std::string& image, const GameEventDisplayInfo& info, GameEventCallBack callBack) {
    m_Info = info;
    m_CallBack = std::move(callBack);
    SetText("TextTitle", info.Title);
    SetText("Text", info.Intro);
    Get<Image>("ImageMain").SetSprite("Event/Event", "Icon_Event_" + image);
    ShowOptions();

    // The story takes the room of the answers that it does not have.
    Node& story = Child("Text");
    for (int index = 0; index < OPTION_COUNT; ++index) {
        if (!Option(index).IsActive()) story.SetSize(story.Size() + Vector2{0, OPTION_PITCH});
    }
    FitFontSize(story.Get<Text>(), 36, 28);
}

void GameEvent::ShowOptions() {
    m_Index = -1;
    for (int index = 0; index < OPTION_COUNT; ++index) ShowOption(index);
    for (int index = 0; index < OPTION_COUNT && m_Index < 0; ++index) OnSelect(index);
}

Node& GameEvent::Option(int index) const { return Child(Format("Panel/Button_{0}", index)); }

void GameEvent::ShowOption(int index) {
    Node& node = Option(index);
    node.SetActive(false);
    if (index >= std::ssize(m_Info.ListSelect)) return;
    const GameEventDisplayInfoSelect& option = m_Info.ListSelect[index];
    if (option.IsAdvertisement && !ManagerLocalData::Instance().GetLocalSetting().AdOption) return;

    node.SetActive(true);
    node.Get<Text>("Text").SetText(option.Word);
    node.Child("Image (3)").SetActive(option.IsAdvertisement);
    ShowAdvice(node.Child("Image (2)"), option.Advisor);
    for (const char* name : {"Image (1)", "Text (1)"}) node.Child(name).SetActive(option.Price.has_value());
    if (!option.Price) return;

    node.Get<Image>("Image (1)").SetSprite("UI/Game", PRICE_ICON[Currency(option)]);
    node.Get<Text>("Text (1)").SetText(std::to_string(*option.Price));
    node.Get<Text>("Text (1)").Tint = CanSelect(index) ? Palette::NORMAL : Palette::WORSE;
    node.Get<BaseButton>().SetInteractable(CanSelect(index));
}

bool GameEvent::CanSelect(int index) const {
    if (!Option(index).IsActive()) return false;
    const GameEventDisplayInfoSelect& option = m_Info.ListSelect[index];
    return !option.Price || PlayerOf(m_Info.PlayerIndex).GetResource(Currency(option)) >= *option.Price;
}

void GameEvent::OnSelect(int index) {
    if (!CanSelect(index)) return;
    m_Index = index;
    for (int other = 0; other < OPTION_COUNT; ++other) Option(other).Get<BaseButton>().SetChosen(other == index);
}

void GameEvent::OnConfirm() {
    // A question that lay on top of this one may have taken what the answer costs.
    if (m_Index >= 0 && !CanSelect(m_Index)) return ShowOptions();
    Close();
    if (m_CallBack) m_CallBack(m_Info.PlayerIndex, m_Index);
}
