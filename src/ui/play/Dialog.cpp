#include "ui/play/Dialog.h"

#include "core/ConfigGame.h"
#include "core/HelperWord.h"
#include "core/ManagerInput.h"
#include "core/ManagerLocalData.h"
#include "core/ManagerTexture.h"
#include "editor/TriggerInfo.h"
#include "engine/widgets/Image.h"
#include "engine/widgets/ScrollView.h"
#include "engine/widgets/Text.h"
#include "objects/ConfigUnit.h"
#include "ui/common/BaseButton.h"

std::string GetAuthorsText(const TriggerWords& words) {
    if (const std::string* line = words.Find(ManagerLocalData::Instance().GetLocalSetting().Language)) return *line;
    for (const GAME_LANGUAGE language : EnumValues<GAME_LANGUAGE>())
        if (const std::string* line = words.Find(language)) return *line;
    return {};
}

Dialog::Dialog(const std::string& name, Node& parent) : BaseUI("ScenePlay/" + name, &parent) { SetActive(false); }

void Dialog::Open(const TriggerEffectDialog& dialog, std::function<void()> done) {
    const std::string portrait =
        Format("Image/UnitDialog/{0}_Talk", ConfigUnit::Instance().GetImageName(dialog.UnitType));
    Get<Image>("Image (2)").SetSprite(ManagerTexture::Instance().GetSprite(portrait));
    Get<Image>("Image (1)").Tint = ConfigGame::DIC_PLAYER_COLOR[dialog.Color];
    SetText("Text (2)", HelperWord::GetNameUnit(dialog.UnitType));
    ShowLine(GetAuthorsText(dialog.DicWord));

    Get<BaseButton>("Button").OnClick = [this, done = std::move(done)] {
        SetActive(false);
        ManagerInput::Instance().SetHeldKeysActive(*this, true);
        done();
    };
    SetActive(true);
    ManagerInput::Instance().SetHeldKeysActive(*this, false);  // or the map would move away from the speaker
}

void Dialog::ShowLine(const std::string& line) {
    Text& text = Get<Text>("Text (1)");
    text.SetText(line);
    const bool isLong = text.IsCutOff();
    Child("Button/Scroll View").SetActive(isLong);
    if (!isLong) return;
    text.SetText("");
    SetText("Button/Scroll View/Viewport/Content/Text", line);
    Get<ScrollView>("Button/Scroll View").ScrollToTop();
}
