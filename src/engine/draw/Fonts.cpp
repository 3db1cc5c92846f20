/*
 * Turns font files into letter widths and into pictures packed in one texture. FaceFor picks the
 * font file for a letter and opens it on first need. Advance and Kerning ask it for measures;
 * GetGlyph asks it for ink and ring, lays both on the pixel grid, reduces them and hands them to
 * Store, which packs them side by side on shelves. Measures and glyphs are remembered in two maps.
 * A full atlas empties the glyph map, so a Glyph must not be kept across later calls of GetGlyph.
 */
#include "engine/draw/Fonts.h"

#include <SDL_ttf.h>

#include <algorithm>
#include <cmath>

#include "engine/Files.h"
#include "engine/base/Log.h"
#include "engine/base/Numbers.h"
#include "engine/draw/Painter.h"
#include "engine/draw/Utf8.h"

namespace {

constexpr int ATLAS_SIZE = 2048;
// SDL_ttf measures in whole pixels, so at this size rounding costs about a thousandth of the font
// size.
constexpr int MEASURING_SIZE = 1000;
constexpr float CHINESE_SCALE = 0.9f;  // beside our Latin letters the Chinese ones look too large
constexpr float WIDER_BLANK = 0.04f;   // the outlines take their room from it
constexpr float GAMMA = 0.75f;         // blending is not linear, and would thin light strokes on dark ink
// From here on letters get neither kerning nor a phase.
constexpr char32_t FIRST_CHINESE = 0x2E80;
constexpr int SIMPLIFIED_FACE = 2, TRADITIONAL_FACE = 3;

struct FontFiles {
    const char* Latin;
    const char* Chinese;
    float Outline;  // share of the size
};

// Indexed by FONT, so the order must be that of the enum.
constexpr std::array<FontFiles, 3> FILES{{
    {"Fonts/Title.ttf", "Fonts/TitleChinese.ttc", 0.11f},
    {"Fonts/Text.ttf", "Fonts/TextChinese.ttc", 0.11f},
    {"Fonts/Body.ttf", "Fonts/TextChinese.ttc", 0.07f},
}};

// How much of each pixel a letter covers, cropped to its ink.
struct Coverage {
    int Width = 0, Height = 0;
    std::vector<std::uint8_t> Values;
};

// Reads one byte per pixel, with 0 as the background. Rows lie `pitch` bytes apart, which can be
// more than the width.
Coverage Crop(const SDL_Surface& surface) {
    const auto row = [&](int y) { return static_cast<const std::uint8_t*>(surface.pixels) + y * surface.pitch; };
    int left = surface.w, right = 0, top = surface.h, bottom = 0;
    for (int y = 0; y < surface.h; ++y) {
        const std::uint8_t* values = row(y);
        int first = 0, end = surface.w;
        while (first < end && values[first] == 0) ++first;
        while (first < end && values[end - 1] == 0) --end;
        if (first == end) continue;
        left = std::min(left, first);
        right = std::max(right, end);
        top = std::min(top, y);
        bottom = y + 1;
    }
    // On a blank surface `left` is still the width and `right` 0, so the size comes out as 0 x 0
    // and no row is copied.
    Coverage ink{std::max(right - left, 0), std::max(bottom - top, 0), {}};
    for (int y = top; y < bottom; ++y) ink.Values.insert(ink.Values.end(), row(y) + left, row(y) + right);
    return ink;
}

// Brings `fine`, which starts at (x, y) in fine pixels, down to the pixels of `out`.
void Reduce(const Coverage& fine, int x, int y, Bitmap& out) {
    // Each pixel sums the 4 x 4 fine ones that fall into it, so `x` and `y` must not be negative
    // and `out` must reach around all of `fine`.
    std::vector<int> sums(out.Pixels.size());
    const std::uint8_t* value = fine.Values.data();
    for (int row = 0; row < fine.Height; ++row) {
        int* line = sums.data() + (y + row) / Fonts::FINENESS * out.Width;
        for (int column = 0; column < fine.Width; ++column) line[(x + column) / Fonts::FINENESS] += *value++;
    }
    for (std::size_t i = 0; i < sums.size(); ++i) {
        // With 8 of 16 fine pixels full this is 0.5, which GAMMA lifts to 0.595: the alpha becomes
        // 152 where a linear one would be 128.
        const float covered = static_cast<float>(sums[i]) / (Fonts::FINENESS * Fonts::FINENESS * 255);
        out.Pixels[i] = {255, 255, 255, static_cast<std::uint8_t>(std::pow(covered, GAMMA) * 255 + 0.5f)};
    }
}

// Integer division would round towards 0 and put fine pixel -1 into pixel 0; it belongs to pixel
// -1.
int WholePixelsBelow(int fine) { return FloorToInt(static_cast<float>(fine) / Fonts::FINENESS); }

// The font takes the lowest 2 bits, the letter the next 22, the detail the rest. In m_Measures a
// detail of 0 means an advance, and a kerning pair has its right letter there, which is above a
// blank, so the two cannot meet.
std::uint64_t Key(FONT font, char32_t letter, std::uint64_t detail) {
    return detail << 24 | static_cast<std::uint64_t>(letter) << 2 | static_cast<std::uint64_t>(font);
}

}  // namespace

// One font file, opened once to measure and once to draw. A missing one has only blanks.
class Fonts::Face {
public:
    Face(const std::string& path, int index, float scale) : Scale(scale) {
        const std::string file = Package::Locate(path).value_or("");
        // Two handles on the same file, because drawing changes size and outline, and that would
        // spoil the measures.
        m_Measuring = TTF_OpenFontIndex(file.c_str(), MEASURING_SIZE, index);
        m_Drawing = TTF_OpenFontIndex(file.c_str(), MEASURING_SIZE, index);
        if (!IsOpen()) {
            Log::Warning("font \"{0}\" cannot be read, its letters stay blank", path);
            return;
        }
        // Hinting would bend the shapes to the pixel grid, and widths would no longer grow evenly
        // with the size.
        TTF_SetFontHinting(m_Measuring, TTF_HINTING_NONE);
        TTF_SetFontHinting(m_Drawing, TTF_HINTING_NONE);
    }
    Face(const Face&) = delete;
    Face& operator=(const Face&) = delete;
    ~Face() {
        TTF_CloseFont(m_Measuring);
        TTF_CloseFont(m_Drawing);
    }

    bool IsOpen() const { return m_Measuring && m_Drawing; }
    bool Has(char32_t letter) const { return IsOpen() && TTF_GlyphIsProvided32(m_Measuring, letter); }

    float Advance(char32_t letter) const {
        // Half the font size, which a face that is not open keeps for its blanks.
        int advance = MEASURING_SIZE / 2;
        if (IsOpen()) TTF_GlyphMetrics32(m_Measuring, letter, nullptr, nullptr, nullptr, nullptr, &advance);
        return Scale * static_cast<float>(advance) / MEASURING_SIZE;
    }

    // Between bars, so that not even the tail of a Q is measured. Only shaped text knows the font's kerning.
    float Width(const std::u32string& letters) const {
        // Needs an open face; Kerning makes sure of it through Has. The bars are still in the
        // result, and the caller takes them off by subtracting the width of no letters.
        int width = 0;
        TTF_SizeUTF8(m_Measuring, EncodeUtf8(U"|" + letters + U"|||").c_str(), &width, nullptr);
        return Scale * static_cast<float>(width) / MEASURING_SIZE;
    }

    // `left` and `top` get the ink's distance from the pen.
    Coverage Draw(char32_t letter, int size, int& left, int& top) {
        if (!IsOpen()) return {};
        // The last DrawOutline left its thickness behind, and the metrics must be those of the
        // bare letter.
        TTF_SetFontOutline(m_Drawing, 0);
        TTF_SetFontSize(m_Drawing, std::max(1, static_cast<int>(std::lround(static_cast<float>(size) * Scale))));
        TTF_GlyphMetrics32(m_Drawing, letter, &left, nullptr, nullptr, &top, nullptr);
        return Render(letter);
    }

    // Of the letter that has just been drawn.
    Coverage DrawOutline(char32_t letter, int thickness) {
        // The size is the one that Draw has set, so Draw must come first.
        TTF_SetFontOutline(m_Drawing, thickness);
        return Render(letter);
    }

    const float Scale;

private:
    Coverage Render(char32_t letter) const {
        // White on black in this mode gives an 8-bit surface whose values are the coverage itself,
        // as Crop expects.
        SDL_Surface* surface = TTF_RenderGlyph32_Shaded(m_Drawing, letter, {255, 255, 255, 255}, {0, 0, 0, 255});
        if (!surface) return {};
        Coverage ink = Crop(*surface);
        SDL_FreeSurface(surface);
        return ink;
    }

    TTF_Font* m_Measuring = nullptr;
    TTF_Font* m_Drawing = nullptr;
};

Fonts::Fonts() : m_Atlas(Bitmap(ATLAS_SIZE, ATLAS_SIZE)) {
    TTF_Init();
    // Letters are drawn at the size at which they appear, so Painter needs no reduced copies of
    // them.
    m_Atlas.HasLevels = false;
}

Fonts::~Fonts() {
    // The faces must close their fonts before TTF_Quit; left to the members' own destruction, they
    // would do so after it.
    m_Latin = {};
    m_Chinese = {};
    TTF_Quit();
}

float Fonts::Advance(FONT font, char32_t letter) {
    // A new entry starts at 0 and is filled once; later calls find it.
    const auto [known, isNew] = m_Measures.try_emplace(Key(font, letter, 0));
    if (isNew) known->second = FaceFor(font, letter).Advance(letter) + (letter == U' ' ? WIDER_BLANK : 0);
    return known->second;
}

float Fonts::Kerning(FONT font, char32_t left, char32_t right) {
    if (std::min(left, right) <= U' ' || std::max(left, right) >= FIRST_CHINESE) return 0;
    const auto [known, isNew] = m_Measures.try_emplace(Key(font, left, right));
    if (!isNew) return known->second;

    const Face& face = FaceFor(font, left);
    // A pair split between two faces keeps the 0 of its new entry. Otherwise kerning is what the
    // advances don't explain: a pair 1.25 wide with its bars, less 0.2 for the bars, 0.6 and 0.5,
    // gives -0.05.
    if (face.Has(left) && face.Has(right))
        known->second = face.Width({left, right}) - face.Width({}) - face.Advance(left) - face.Advance(right);
    return known->second;
}

Fonts::Glyph Fonts::GetGlyph(FONT font, char32_t letter, int size, int phase, Painter& painter) {
    if (letter >= FIRST_CHINESE) phase = 0;  // they are many, and stand apart anyway
    // `phase` must lie from 0 to FINENESS - 1, or two sizes would share a key: size 80 with phase
    // 3 gives 323, size 81 starts at 324.
    const std::uint64_t key = Key(font, letter, static_cast<std::uint64_t>(size) * FINENESS + phase);
    if (const auto known = m_Glyphs.find(key); known != m_Glyphs.end()) return known->second;

    Face& face = FaceFor(font, letter);
    int left = 0, top = 0;
    const Coverage ink = face.Draw(letter, size, left, top);
    // Blanks and letters that cannot be rendered are remembered too, so they are not tried again
    // each time.
    if (ink.Values.empty()) return m_Glyphs[key] = {};
    // A size of 80 fine pixels with a share of 0.11 gives 8.8, so the ring is 9 fine pixels thick.
    const float thickness = static_cast<float>(size) * FILES[static_cast<std::size_t>(font)].Outline;
    const Coverage ring = face.DrawOutline(letter, std::max(1, static_cast<int>(std::lround(thickness))));

    // In fine pixels from the pen, y down. The ring lies evenly around the ink.
    const int inkX = left + phase, inkY = -top;
    // Ink from 0 to 40 with a ring 58 wide puts the ring at -9, so it ends at 49.
    const int ringX = inkX - std::max(0, ring.Width - ink.Width) / 2;
    const int ringY = inkY - std::max(0, ring.Height - ink.Height) / 2;
    const int x = WholePixelsBelow(ringX), y = WholePixelsBelow(ringY);
    // The pixel that holds the far edge counts as well. For that ring x is -3, the far edge falls
    // into pixel 12, and the width is 12 + 1 + 3 = 16.
    const int width = WholePixelsBelow(std::max(ringX + ring.Width, inkX + ink.Width)) + 1 - x;
    const int height = WholePixelsBelow(std::max(ringY + ring.Height, inkY + ink.Height)) + 1 - y;

    Bitmap facePicture(width, height), outlinePicture(width, height);
    // Counted from the pictures' own corner, both starts are 0 or more, as Reduce needs.
    Reduce(ink, inkX - x * FINENESS, inkY - y * FINENESS, facePicture);
    Reduce(ring, ringX - x * FINENESS, ringY - y * FINENESS, outlinePicture);
    const Glyph glyph =
        Store(facePicture, outlinePicture, {static_cast<float>(x), static_cast<float>(-y - height)}, painter);
    // Entered only after Store, which may have cleared the map.
    return m_Glyphs[key] = glyph;
}

void Fonts::UseTraditionalChinese(bool isTraditional) {
    if (isTraditional == m_IsTraditional) return;
    m_IsTraditional = isTraditional;
    // Only the Chinese faces are opened again. The old pictures stay in the atlas, out of use,
    // until it starts afresh.
    m_Chinese = {};
    m_Glyphs.clear();
}

Fonts::Face& Fonts::FaceFor(FONT font, char32_t letter) {
    const auto index = static_cast<std::size_t>(font);
    if (!m_Latin[index]) m_Latin[index] = std::make_unique<Face>(FILES[index].Latin, 0, 1);
    // ASCII stays with the Latin face even where that lacks the letter; others fall through to the
    // Chinese one.
    if (letter < 0x80 || m_Latin[index]->Has(letter)) return *m_Latin[index];

    if (!m_Chinese[index]) {
        m_Chinese[index] = std::make_unique<Face>(FILES[index].Chinese,
                                                  m_IsTraditional ? TRADITIONAL_FACE : SIMPLIFIED_FACE, CHINESE_SCALE);
    }
    return *m_Chinese[index];
}

Fonts::Glyph Fonts::Store(const Bitmap& face, const Bitmap& outline, Vector2 offset, Painter& painter) {
    const int pitch = face.Width + 1;  // an empty pixel keeps filtering from reaching the neighbour
    // Too large for an empty atlas even, so the glyph stays empty and nothing is shown.
    if (2 * pitch > ATLAS_SIZE || face.Height > ATLAS_SIZE) return {};
    // Both pictures go on one shelf. If they don't fit, the next shelf starts below the tallest
    // picture of this one.
    if (m_PenX + 2 * pitch > ATLAS_SIZE) {
        m_PenX = 0;
        m_ShelfY += std::exchange(m_ShelfHeight, 0);
    }
    if (m_ShelfY + face.Height > ATLAS_SIZE) {
        // Waiting batches still point at the old places, so they must be drawn before the atlas is
        // wiped and its glyphs forgotten.
        painter.Flush();
        m_Atlas.Write(0, 0, Bitmap(ATLAS_SIZE, ATLAS_SIZE));
        m_Glyphs.clear();
        m_PenX = m_ShelfY = m_ShelfHeight = 0;
    }

    const auto put = [&](const Bitmap& picture) {
        m_Atlas.Write(m_PenX, m_ShelfY, picture);
        const Vector2 corner{static_cast<float>(m_PenX), static_cast<float>(m_ShelfY)};
        m_PenX += pitch;
        return Rect{corner,
                    {corner.x + static_cast<float>(picture.Width), corner.y + static_cast<float>(picture.Height)}};
    };
    m_ShelfHeight = std::max(m_ShelfHeight, face.Height + 1);
    // Braces are evaluated from left to right, so the face is put first and the outline at the pen
    // it has moved.
    return {put(face), put(outline), offset};
}
