#include "engine/templates/TextCheck.h"

#include <algorithm>

#include "engine/Window.h"
#include "engine/base/Log.h"
#include "engine/scene/Canvas.h"
#include "engine/widgets/Text.h"

namespace {

constexpr float OUTLINE = 4;

// Keys are like UI_WORD_SETTING_ON; no sentence has a capital before an underscore.
bool ShowsKey(const std::string& text) {
    return std::ranges::adjacent_find(text, [](char a, char b) { return a >= 'A' && a <= 'Z' && b == '_'; }) !=
           text.end();
}

// Only of what is seen of the interface. What a list clips can be scrolled to.
bool LeavesScreen(const Text& text) {
    const Node& node = text.GetNode();
    if (text.GetText().empty() || !node.IsActiveInScene()) return false;
    bool isOnCanvas = false;
    for (const Node* above = &node; above; above = above->Parent()) {
        if (above->ClipsChildren) return false;
        isOnCanvas = isOnCanvas || above->TryGet<Canvas>();
    }
    // The letters themselves take up about half the height of a line.
    const Rect shown = node.ToWorld().Around(text.Bounds().Grown(-OUTLINE, -text.Style().Size / 4));
    const Vector2 screen = Window::Instance().Size();
    return isOnCanvas && (shown.Min.x < 0 || shown.Min.y < 0 || shown.Max.x > screen.x || shown.Max.y > screen.y);
}

}  // namespace

void CheckTexts(const Node& root) {
    if (const Text* text = root.TryGet<Text>()) {
        if (ShowsKey(text->GetText()))
            Log::Error("text \"{0}\" shows a key: {1}", root.Path(), text->GetText());
        else if (text->IsCutOff())
            Log::Error("text \"{0}\" is cut off: {1}", root.Path(), text->GetText());
        else if (LeavesScreen(*text))
            Log::Error("text \"{0}\" leaves the screen: {1}", root.Path(), text->GetText());
    }
    for (const auto& child : root.Children()) CheckTexts(*child);
}
