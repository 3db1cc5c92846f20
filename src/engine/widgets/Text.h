#pragma once

#include <optional>
#include <string>
#include <string_view>

#include "engine/scene/Drawable.h"
#include "engine/widgets/Palette.h"
#include "engine/widgets/TextLayout.h"

struct TextStyle {
    FONT Font = FONT::Text;
    float Size = 24;
    Vector2 Align{0, 0.5f};  // shares of the spare room to the left and below
    bool Wraps = false;
    bool Overflows = false;   // neither shrinks nor counts as cut off
    bool FitsHeight = false;  // the node takes the height of the lines
    float FitsWidth = 0;      // the node takes their width, up to this
    bool HasOutline = true;
    bool IsMasked = false;  // a password
};

// Words in a rectangle, with the ink outline of the art and without markup. What is too long shrinks, up to a point.
// The colour is `Tint`.
class Text : public Drawable {
public:
    explicit Text(Node& node, const TextStyle& style = {});

    const std::string& GetText() const { return m_Text; }
    void SetText(std::string_view text);
    const TextStyle& Style() const { return m_Style; }
    void SetStyle(const TextStyle& style);
    void SetFontSize(float size);

    // The room that the lines take, in units.
    Vector2 ContentSize() const;
    bool IsCutOff() const;
    const TextLayout& Layout() const;

    // The upright line before that letter, and the letter nearest to a point; in the node's units.
    Rect CaretAt(std::size_t letter) const;
    std::size_t LetterAt(Vector2 point) const;

    // Ink, unless another is given.
    std::optional<Color> OutlineColor;

    void OnLayout() override;
    void Draw(Painter& painter) override;
    Rect Bounds() const override;

private:
    void Invalidate();
    void BreakFor(Vector2 room) const;
    bool Exceeds(Vector2 room) const;
    Vector2 BrokenSize() const;
    // The left end of the line's middle.
    Vector2 LineOrigin(std::size_t line) const;
    int RasterSize(float pixels);

    std::string m_Text;
    std::u32string m_Letters;
    TextStyle m_Style;
    mutable TextLayout m_Layout;
    mutable std::optional<Vector2> m_BrokenFor;
    mutable float m_ShownSize = 0;
    float m_LastPixels = 0;
    int m_RasterSize = 0;
};
