#include "ui/map/GameManagerLabel.h"

#include "core/ConfigWord.h"
#include "engine/Tween.h"
#include "engine/templates/Templates.h"
#include "engine/widgets/Text.h"
#include "map/ConfigMap.h"

namespace {

constexpr float DELAY_TIME = 0.3f;
constexpr float STEP_TIME = 0.4f;
constexpr float START_ABOVE = 50;
constexpr float RISE = 20;
constexpr float SIZE = 60;
constexpr float SIZE_CRIT = 120;

}  // namespace

void GameManagerLabel::AddDamageLabel(int value, int objectId, Vector2 place, bool isCrit) {
    AddLabel((value > 0 ? "+" : "") + std::to_string(value), objectId, place,
             value > 0 ? COLOR_GAME::Heal : COLOR_GAME::Damage, isCrit ? SIZE_CRIT : SIZE);
}

void GameManagerLabel::AddExpLabel(int value, int objectId, Vector2 place) {
    AddLabel(Word("UI_WORD_LABEL_EXP", value), objectId, place, COLOR_GAME::Exp, SIZE);
}

void GameManagerLabel::CleanAllLabel() {
    GetNode().DestroyChildren();
    m_DicLabel.clear();
}

void GameManagerLabel::AddLabel(const std::string& words, int objectId, Vector2 place, COLOR_GAME color, float size) {
    Node& label = Templates::Instance().Instantiate("Game/Label/LabelDamage", &GetNode());
    label.SetLocalPosition({place.x, place.y + START_ABOVE, ConfigMap::ZORDER_LABEL});
    label.SetScale(0);
    Text& text = label.Get<Text>("Text");
    text.SetText(words);
    text.SetFontSize(size);
    text.Tint = ConfigGame::DIC_GAME_COLOR[color];
    text.OutlineColor = Color{1, 1, 1};  // these colours are dark, and so are the figures behind them

    Tween::On(label)
        .Wait(static_cast<float>(m_DicLabel[objectId]++) * DELAY_TIME)
        .ScaleTo(1, STEP_TIME, EASE::OutBack)
        .FadeTo(0, STEP_TIME, EASE::Linear)
        .Join()
        .MoveBy({0, RISE}, STEP_TIME)
        .Call([this, objectId, &label] {
            if (--m_DicLabel[objectId] == 0) m_DicLabel.erase(objectId);
            label.Destroy();
        });
}
