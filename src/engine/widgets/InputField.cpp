/*
 * Edits a line or block of text held as whole code points, with the caret as an index from 0 to
 * their number. While the field has the focus, OnUpdate takes the edits of the frame, applies them
 * in order, shows the result and then tells the callbacks. Show rebuilds what is seen from the
 * letters, the caret and the text still being composed, so it follows each change. The focus
 * itself is kept by Pointer, which calls OnFocusLost when it moves on.
 */
#include "engine/widgets/InputField.h"

#include <algorithm>
#include <cmath>

#include "engine/Input.h"
#include "engine/draw/Utf8.h"
#include "engine/scene/Canvas.h"
#include "engine/widgets/Image.h"
#include "engine/widgets/Pointer.h"
#include "engine/widgets/ScrollView.h"
#include "engine/widgets/Text.h"

namespace {

constexpr float CARET_WIDTH = 2.6f;

// The least change to `shift` that brings the span into the room.
float ShiftInto(float shift, float from, float to, float roomFrom, float roomTo) {
    // In a room from 0 to 100, a span from 130 to 133 turns a shift of 0 into -33. If the span is
    // larger than the room, its start wins.
    return std::max(std::min(shift, roomTo - to), roomFrom - from);
}

// Those that can be typed into, in the order of their nodes.
void CollectFields(const Node& parent, std::vector<InputField*>& fields) {
    for (const auto& child : parent.Children()) {
        // Leaves out everything below a hidden node as well.
        if (!child->IsActive()) continue;
        if (auto* field = child->TryGet<InputField>(); field && !field->IsReadOnly) fields.push_back(field);
        CollectFields(*child, fields);
    }
}

}  // namespace

InputField::InputField(Node& node) : Widget(node) { EnableUpdate(); }

std::string InputField::GetText() const { return EncodeUtf8(m_Letters); }

void InputField::SetText(std::string_view text) {
    m_Letters = DecodeUtf8(text);
    m_Caret = m_Letters.size();
    Show();
}

bool InputField::HasFocus() const { return Pointer::Instance().Focus() == this; }

void InputField::Focus() {
    if (IsReadOnly) return;
    Pointer::Instance().SetFocus(this);
    Show();
}

bool InputField::OnPress(Vector2 position) {
    // While text is being composed the label holds more letters than m_Letters, so the index is
    // limited. In a read-only field the caret moves but Focus does nothing.
    m_Caret = std::min(Label().LetterAt(Label().GetNode().ToWorld().Inverse()(position)), m_Letters.size());
    Focus();
    return true;
}

void InputField::OnFocusLost() {
    // Ending it would drop what has been typed ahead for the next field.
    const bool goesOn = Pointer::Instance().Focus() && Input::Instance().Composition().empty();
    if (!goesOn) Input::Instance().SetTyping(false);
    Show();
    // Run from a copy, so that the action may replace itself.
    if (const auto action = OnEndEdit) action(GetText());
}

void InputField::OnUpdate(float dt) {
    if (!HasFocus()) return;
    const std::u32string before = m_Letters;
    const std::vector<TextEdit> edits = Input::Instance().TakeEdits();
    bool isSubmitted = false;
    for (const TextEdit& edit : edits) {
        // Enter ends a single line, and edits after it in the same frame are dropped: "ab", Enter,
        // "c" leaves "ab".
        isSubmitted |= edit.Kind == EDIT::Enter && !Label().Style().Wraps;
        if (!isSubmitted) Apply(edit);
    }
    // An edit restarts the blinking, so the caret stays visible while typing.
    m_BlinkTime = edits.empty() ? std::fmod(m_BlinkTime + dt, 1.f) : 0;
    Show();

    // Called at most once a frame, and not if the edits cancel each other out.
    if (const auto action = OnChange; action && m_Letters != before) action(GetText());
    // The callback may have moved the focus, and then Enter or Tab must not move it again.
    if (!HasFocus()) return;
    if (isSubmitted)
        Pointer::Instance().SetFocus(nullptr);
    else if (!edits.empty() && edits.back().Kind == EDIT::Tab)
        FocusNext();
}

void InputField::FocusNext() {
    const Node* canvas = &GetNode();
    while (canvas->Parent() && !canvas->TryGet<Canvas>()) canvas = canvas->Parent();
    std::vector<InputField*> fields;
    CollectFields(*canvas, fields);
    const std::size_t own = std::ranges::find(fields, this) - fields.begin();
    // From the last of three, (2 + 1) % 3 leads back to the first; a lone field leads to itself.
    InputField& next = *fields[(own + 1) % fields.size()];
    // Lists are scrolled before the focus moves, because Focus reports the caret's place on the
    // screen.
    for (const Node* node = &next.GetNode(); node; node = node->Parent())
        if (auto* list = node->TryGet<ScrollView>()) list->ScrollIntoView(next.GetNode());
    next.Focus();
}

void InputField::OnDisable() {
    // Goes through the focus, so OnEndEdit still gets the text.
    if (HasFocus()) Pointer::Instance().SetFocus(nullptr);
}

void InputField::OnDestroy() {
    // Only ends the typing; OnEndEdit is not called from here.
    if (HasFocus()) Input::Instance().SetTyping(false);
}

Text& InputField::Label() const { return GetNode().Get<Text>("Text"); }

void InputField::Apply(const TextEdit& edit) {
    const auto letterBeside = [this](float lines) {
        const Rect caret = Label().CaretAt(m_Caret);
        // Looks up the letter one caret height above or below the caret's centre.
        return std::min(Label().LetterAt(caret.Centre() + Vector2{0, lines * caret.Height()}), m_Letters.size());
    };
    switch (edit.Kind) {
        case EDIT::Insert: Insert(edit.Inserted); break;
        case EDIT::Enter: Insert("\n"); break;
        case EDIT::Backspace:
            if (m_Caret > 0) m_Letters.erase(--m_Caret, 1);
            break;
        // At the end of the text this erases nothing, as an index equal to the size is allowed.
        case EDIT::Delete: m_Letters.erase(m_Caret, 1); break;
        case EDIT::Left: m_Caret -= m_Caret > 0; break;
        case EDIT::Right: m_Caret += m_Caret < m_Letters.size(); break;
        case EDIT::Up: m_Caret = letterBeside(1); break;
        case EDIT::Down: m_Caret = letterBeside(-1); break;
        case EDIT::Home: m_Caret = 0; break;
        case EDIT::End: m_Caret = m_Letters.size(); break;
        // Handled by OnUpdate once all edits are applied.
        case EDIT::Tab: break;
    }
}

void InputField::Insert(std::string_view text) {
    for (const char32_t letter : DecodeUtf8(text)) {
        // Drops control characters, and line breaks in a single line. Letters beyond MaxLength are
        // dropped too, so a long insertion is cut short.
        const bool isAllowed = letter >= U' ' || (letter == U'\n' && Label().Style().Wraps);
        if (isAllowed && m_Letters.size() < MaxLength) m_Letters.insert(m_Caret++, 1, letter);
    }
}

void InputField::Show() {
    Node& node = GetNode();
    const bool hasFocus = HasFocus();
    const std::u32string composed = hasFocus ? DecodeUtf8(Input::Instance().Composition()) : U"";
    Text& label = Label();
    // The composed text goes into a copy; m_Letters changes only once it arrives as an edit.
    label.SetText(EncodeUtf8(std::u32string(m_Letters).insert(m_Caret, composed)));
    node.Child("Placeholder").SetActive(label.GetText().empty() && !hasFocus);
    node.Get<Image>().SetSkinState(hasFocus ? "Chosen" : "");

    Node& text = label.GetNode();
    // Without the focus the caret counts as being at the start, which scrolls the text back to its
    // beginning.
    const Rect room = text.LocalRect(), caret = label.CaretAt(hasFocus ? m_Caret + composed.size() : 0);
    // Takes the old shift off again, or the shifts would add up from call to call: at -23 with a
    // shift of -33, home is 10.
    const Vector2 home = text.LocalPosition().XY() - m_Shift;
    // Never above 0, so the text does not move right of its home.
    m_Shift.x = std::min(0.f, ShiftInto(m_Shift.x, caret.Min.x, caret.Max.x, room.Min.x, room.Max.x));
    if (label.Style().Wraps) m_Shift.y = ShiftInto(m_Shift.y, caret.Min.y, caret.Max.y, room.Min.y, room.Max.y);
    const Vector2 place = home + m_Shift;
    text.SetLocalPosition({place.x, place.y, 0});

    Node& bar = node.Child("Caret");
    bar.SetActive(hasFocus && m_BlinkTime < 0.6f);
    // The caret's rectangle is relative to the label; adding its place makes it relative to the
    // field, the parent of both.
    bar.SetRect({place + caret.Min, place + caret.Max + Vector2{CARET_WIDTH, 0}});
    if (hasFocus) Input::Instance().SetTyping(true, bar.WorldRect().Min);
}
