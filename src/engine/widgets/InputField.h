#pragma once

#include <functional>
#include <string>
#include <string_view>

#include "engine/widgets/Widget.h"

class Text;
struct TextEdit;

// Typed text, shown by the child "Text" with "Caret" beside it; "Placeholder" shows while there is none.
// It takes line breaks if that text wraps, and is a password field if that text is masked. Tab moves to the next.
class InputField : public Widget {
public:
    explicit InputField(Node& node);

    std::string GetText() const;
    // Calls neither callback.
    void SetText(std::string_view text);
    bool HasFocus() const;
    void Focus();

    bool OnPress(Vector2 position) override;
    void OnFocusLost() override;
    void OnUpdate(float dt) override;
    void OnDisable() override;
    void OnDestroy() override;

    std::function<void(const std::string&)> OnChange;
    // When it loses the focus, which Enter makes a single line do.
    std::function<void(const std::string&)> OnEndEdit;
    std::size_t MaxLength = 2000;  // letters
    bool IsReadOnly = false;

private:
    Text& Label() const;
    // On the same canvas; after the last comes the first.
    void FocusNext();
    void Apply(const TextEdit& edit);
    void Insert(std::string_view text);
    void Show();

    std::u32string m_Letters;
    std::size_t m_Caret = 0;
    Vector2 m_Shift;  // of the text, to keep the caret in view
    float m_BlinkTime = 0;
};
