#pragma once

#include <array>
#include <cstdint>
#include <memory>
#include <unordered_map>

#include "engine/base/BaseSingleton.h"
#include "engine/draw/Texture.h"

class Painter;

enum class FONT { Title, Text, Body };

// Measures letters, and draws them on demand into one texture at exactly the size at which they appear.
// Measures don't depend on that size, so a text breaks at the same words on every screen.
class Fonts : public BaseSingleton<Fonts> {
public:
    // Letters are drawn this much finer than the screen: sizes, outlines and places are exact to such a fraction.
    static constexpr int FINENESS = 4;

    // Both pictures are white, equally large, and lie `Offset` pixels from the pen with their lower left corner.
    struct Glyph {
        Rect Face;
        Rect Outline;
        Vector2 Offset{};
    };

    Fonts();
    ~Fonts();

    // In shares of the font size.
    float Advance(FONT font, char32_t letter);
    float Kerning(FONT font, char32_t left, char32_t right);
    static float CapitalHeight(FONT font) { return font == FONT::Title ? 0.70f : 0.64f; }

    // `size` and `phase`, the pen's distance from the last whole pixel, are in pixels times FINENESS.
    // When the texture is full it starts afresh, once `painter` has drawn what it still needs of it.
    Glyph GetGlyph(FONT font, char32_t letter, int size, int phase, Painter& painter);
    Texture& Atlas() { return m_Atlas; }

    // The two Chinese scripts draw some of their common letters differently.
    void UseTraditionalChinese(bool isTraditional);

private:
    class Face;

    Face& FaceFor(FONT font, char32_t letter);
    Glyph Store(const Bitmap& face, const Bitmap& outline, Vector2 offset, Painter& painter);

    std::array<std::unique_ptr<Face>, 3> m_Latin;
    std::array<std::unique_ptr<Face>, 3> m_Chinese;
    bool m_IsTraditional = false;
    std::unordered_map<std::uint64_t, float> m_Measures;
    std::unordered_map<std::uint64_t, Glyph> m_Glyphs;
    Texture m_Atlas;
    int m_PenX = 0, m_ShelfY = 0, m_ShelfHeight = 0;
};
