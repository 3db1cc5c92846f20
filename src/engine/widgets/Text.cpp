/*
 * Breaks a string into lines, shrinks it until it fits and draws its glyphs from the font atlas.
 * The setters go through Invalidate, which decodes the letters and drops the cached break. The
 * next query or draw calls Layout, which breaks again only if the room has changed. Caret, pointer
 * lookup and drawing place lines with LineOrigin, which reads the cached layout and m_ShownSize,
 * so Layout has to run before it.
 */
#include "engine/widgets/Text.h"

#include <algorithm>
#include <cmath>
#include <limits>
#include <utility>

#include "engine/draw/Utf8.h"

namespace {

constexpr float LINE_HEIGHT = 1.22f;
constexpr float SMALLEST_SHARE = 0.7f;  // of the size asked for
constexpr float SHRINK_STEP = 0.96f;
constexpr float SLACK = 0.5f;          // units
constexpr float LARGEST_RASTER = 200;  // pixels
constexpr float ENDLESS = std::numeric_limits<float>::max() / 4;

// A word that is measured must not break when it is then given exactly that width.
float LineWidth(float room, float size) { return (room + SLACK) / size; }

// Draws one atlas pixel per painter unit, so Draw must first set ToScreen to raster pixels. The
// atlas counts y downwards, hence the lower corners take the source's Max.y.
void DrawGlyph(Painter& painter, const Rect& source, Vector2 corner, Color color) {
    const Vector2 far = corner + source.Size();
    painter.Quad(&Fonts::Instance().Atlas(), {{{corner, {source.Min.x, source.Max.y}, color},
                                               {{far.x, corner.y}, source.Max, color},
                                               {far, {source.Max.x, source.Min.y}, color},
                                               {{corner.x, far.y}, source.Min, color}}});
}

}  // namespace

Text::Text(Node& node, const TextStyle& style) : Drawable(node) {
    Tint = Palette::NORMAL;
    SetStyle(style);
}

void Text::SetText(std::string_view text) {
    if (text == m_Text) return;
    m_Text = text;
    Invalidate();
}

void Text::SetStyle(const TextStyle& style) {
    m_Style = style;
    // Only ever switched on here. If a later style fits neither way, OnLayout writes the node's
    // size back unchanged.
    if (style.FitsHeight || style.FitsWidth > 0) GetNode().ArrangesItself = true;
    Invalidate();
}

void Text::SetFontSize(float size) {
    m_Style.Size = size;
    Invalidate();
}

Vector2 Text::ContentSize() const {
    Layout();
    return BrokenSize();
}

bool Text::IsCutOff() const {
    Layout();
    return Exceeds(*m_BrokenFor);
}

const TextLayout& Text::Layout() const {
    const Vector2 size = GetNode().Size();
    // A node without a size is a point to align on.
    const bool isFree = m_Style.Overflows || size == Vector2{};
    // FitsWidth replaces the node's own width as the limit, because OnLayout sets that width from
    // the result: text that has grown would otherwise be held to its earlier, narrower width.
    BreakFor({m_Style.FitsWidth > 0      ? m_Style.FitsWidth
              : isFree && !m_Style.Wraps ? ENDLESS
                                         : size.x,
              isFree || m_Style.FitsHeight ? ENDLESS : size.y});
    return m_Layout;
}

Rect Text::CaretAt(std::size_t letter) const {
    const auto& lines = Layout().Lines;
    std::size_t index = 0;
    while (index + 1 < lines.size() && lines[index + 1].First <= letter) ++index;
    // From End on, as at a line break or after the last letter, the caret stands at the line's
    // right end. Starts has no element for the position after the text.
    const float x = letter < lines[index].End ? m_Layout.Starts[letter] : lines[index].Width;
    const Vector2 middle = LineOrigin(index) + Vector2{x * m_ShownSize, 0};
    return Rect{middle, middle}.Grown(0, m_ShownSize * LINE_HEIGHT / 2);
}

std::size_t Text::LetterAt(Vector2 point) const {
    const auto& lines = Layout().Lines;
    // A point above the first line counts as on it, and one below the last line as on the last.
    std::size_t index = 0;
    while (index + 1 < lines.size() && point.y < LineOrigin(index).y - m_ShownSize * LINE_HEIGHT / 2) ++index;
    const TextLayout::Line& line = lines[index];
    const float x = (point.x - LineOrigin(index).x) / m_ShownSize;
    // The middle of a letter decides: with starts at 0 and 0.5, an x of 0.2 gives the first letter
    // and 0.3 the second.
    for (std::size_t i = line.First; i < line.End; ++i)
        if (x < (m_Layout.Starts[i] + (i + 1 < line.End ? m_Layout.Starts[i + 1] : line.Width)) / 2) return i;
    return line.End;
}

void Text::OnLayout() {
    const Vector2 size = GetNode().Size(), content = ContentSize();
    GetNode().SetSize({m_Style.FitsWidth > 0 ? content.x : size.x, m_Style.FitsHeight ? content.y : size.y});
}

void Text::Draw(Painter& painter) {
    const Affine toScreen = painter.ToScreen;
    const auto& lines = Layout().Lines;
    const float pixels = m_ShownSize * toScreen.Magnification();
    // This also keeps 0 away from the logarithm in RasterSize.
    if (m_Letters.empty() || pixels < 2) return;

    // Glyphs are placed in pixels of the raster. Where those are the screen's own they stand exactly on them.
    const int size = RasterSize(pixels);
    // RasterSize counts in steps of 1 / FINENESS pixel.
    const float rasterPixels = static_cast<float>(size) / Fonts::FINENESS;
    const bool isSharp = toScreen.B == 0 && toScreen.A > 0 && std::abs(toScreen.A - toScreen.D) < 1e-4f &&
                         std::abs(rasterPixels - pixels) < 0.2f;
    const float unitsPerPixel = m_ShownSize / rasterPixels;
    // When sharp, pens are placed in screen pixels and the painter adds nothing. Otherwise they
    // are placed in raster pixels and stretched back: at a shown size of 24 and a raster of 48
    // pixels, one unit becomes 2 raster pixels, which the inverse halves again.
    const Affine toRaster = isSharp ? toScreen : Affine::Place({}, 0, {1 / unitsPerPixel, 1 / unitsPerPixel});
    painter.ToScreen = isSharp ? Affine{} : toScreen * toRaster.Inverse();
    // Asked after ToScreen is replaced, because the pens compared with it are in that space. The
    // margin keeps glyphs whose pen is outside but whose shape reaches in.
    const Rect visible = painter.Visible().Grown(2 * rasterPixels, 2 * rasterPixels);

    // The tint moves from the painter into the vertices, where the outline can have a colour of
    // its own.
    const Color color = std::exchange(painter.Tint, Painter::PLAIN);
    // Going down half a capital from the line's middle gives the baseline, so capitals stand
    // centred in the line.
    const float halfCapital = Fonts::CapitalHeight(m_Style.Font) * m_ShownSize / 2;
    // All outlines first, or each would cover the letter before it.
    for (const bool isOutline : {true, false}) {
        if (isOutline && !m_Style.HasOutline) continue;
        for (std::size_t index = 0; index < lines.size(); ++index) {
            const Vector2 origin = toRaster(LineOrigin(index) - Vector2{0, halfCapital});
            if (origin.y < visible.Min.y || origin.y > visible.Max.y) continue;
            for (std::size_t i = lines[index].First; i < lines[index].End; ++i) {
                if (m_Letters[i] <= U' ' || m_Letters[i] == 0xA0) continue;
                // Half a step is added so that cutting off gives the nearest phase. Were FINENESS
                // 4, 10.2 would become 10.325: pen 10, phase 1, drawn at 10.25.
                const float x = origin.x + m_Layout.Starts[i] * m_ShownSize * toRaster.A + 0.5f / Fonts::FINENESS;
                if (x < visible.Min.x || x > visible.Max.x) continue;
                const Vector2 pen{std::floor(x), std::round(origin.y)};
                // The limit matters for a tiny negative x, whose distance from its floor can round
                // up to a full 1.
                const int phase = std::min(static_cast<int>((x - pen.x) * Fonts::FINENESS), Fonts::FINENESS - 1);
                const Fonts::Glyph glyph = Fonts::Instance().GetGlyph(m_Style.Font, m_Letters[i], size, phase, painter);
                // The outline's alpha falls with the square of the text's, so it fades sooner: at
                // an alpha of 0.5 it has 0.23.
                DrawGlyph(painter, isOutline ? glyph.Outline : glyph.Face, pen + glyph.Offset,
                          isOutline ? OutlineColor.value_or(Palette::INK).WithAlpha(0.92f * color.a * color.a) : color);
            }
        }
    }
}

Rect Text::Bounds() const {
    const Vector2 content = ContentSize();
    const Vector2 anchor = GetNode().LocalRect().At(m_Style.Align);
    const Vector2 corner{anchor.x - content.x * m_Style.Align.x, anchor.y - content.y * m_Style.Align.y};
    // ContentSize above has brought m_ShownSize up to date. Half of it is added on each side for
    // outlines and strokes that leave the line.
    return Rect{corner, corner + content}.Grown(m_ShownSize / 2, m_ShownSize / 2);
}

void Text::Invalidate() {
    // Letters are code points, not bytes of m_Text, and the indices of Layout, CaretAt and
    // LetterAt count them. Masking comes after decoding, so each code point gives one dot.
    m_Letters = DecodeUtf8(m_Text);
    if (m_Style.IsMasked) std::ranges::fill(m_Letters, U'•');
    m_BrokenFor.reset();
    if (GetNode().ArrangesItself) GetNode().MarkLayoutDirty();
}

void Text::BreakFor(Vector2 room) const {
    // Stores the new room and compares the old one. After Invalidate there is no old one, so the
    // text is broken again even in the same room.
    if (std::exchange(m_BrokenFor, room) == room) return;
    // Starts from the full size each time, so text can grow back when it gets more room. A size of
    // 24 goes 23.04, 22.12 and so on to about 17.3; the next step would fall below 16.8, so that
    // break stays even if it is too large.
    for (m_ShownSize = m_Style.Size;; m_ShownSize *= SHRINK_STEP) {
        m_Layout = TextLayout::Break(m_Letters, m_Style.Font, m_Style.Wraps ? LineWidth(room.x, m_ShownSize) : ENDLESS);
        if (!Exceeds(room) || m_ShownSize * SHRINK_STEP < m_Style.Size * SMALLEST_SHARE) return;
    }
}

// A single line may be higher than its rectangle: that only says where its middle is.
bool Text::Exceeds(Vector2 room) const {
    // LineWidth already lets a wrapped line be one SLACK wider than the room, so the width is
    // given two here.
    const Vector2 content = BrokenSize();
    return content.x > room.x + 2 * SLACK || (m_Layout.Lines.size() > 1 && content.y > room.y + SLACK);
}

// Even an empty text has one line, so it is still LINE_HEIGHT times the size high.
Vector2 Text::BrokenSize() const {
    return Vector2{m_Layout.Width, static_cast<float>(m_Layout.Lines.size()) * LINE_HEIGHT} * m_ShownSize;
}

Vector2 Text::LineOrigin(std::size_t line) const {
    const Vector2 anchor = GetNode().LocalRect().At(m_Style.Align);
    // Align.y 0 puts the block on top of the anchor, 1 hangs it below. With 0.5 and two lines of
    // size 24, the block is 58.56 high and the middles lie 14.64 above and below the anchor.
    const float top = anchor.y + BrokenSize().y * (1 - m_Style.Align.y);
    return {anchor.x - m_Layout.Lines[line].Width * m_ShownSize * m_Style.Align.x,
            top - (static_cast<float>(line) + 0.5f) * LINE_HEIGHT * m_ShownSize};
}

// While the text grows or shrinks it is stretched from a few sizes; once it rests it gets its own.
int Text::RasterSize(float pixels) {
    // The first call has nothing to compare with and counts as at rest.
    const bool isChanging = m_LastPixels != 0 && std::abs(pixels - m_LastPixels) > 1e-3f;
    m_LastPixels = pixels;
    const float stretch = pixels * Fonts::FINENESS / static_cast<float>(std::max(m_RasterSize, 1));
    if (isChanging && stretch > 0.7f && stretch < 1.15f) return m_RasterSize;

    // Rounds up to the next half power of two, so a running animation needs few rasters: 30 pixels
    // give 32, and 33 give about 45.
    const float wanted = isChanging ? std::exp2(std::ceil(2 * std::log2(pixels)) / 2) : pixels;
    return m_RasterSize = static_cast<int>(std::lround(std::min(wanted, LARGEST_RASTER) * Fonts::FINENESS));
}
