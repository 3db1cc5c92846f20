#include "ui/editor/BaseEditorPanel.h"

#include "ui/common/BaseButton.h"

BaseButton& BaseEditorPanel::OnTap(std::string_view path, std::function<void()> action) {
    BaseButton& button = Get<BaseButton>(path);
    button.OnClick = [this, action = std::move(action)] {
        action();
        UpdateView();
    };
    return button;
}
