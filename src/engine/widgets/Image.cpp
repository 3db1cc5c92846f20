/*
 * Chooses a sprite, directly or by skin role and state, and draws it fitted to its node. Draw
 * picks the page, filtered and perhaps blurred, and DrawSprite does the fitting, once or twice a
 * frame depending on the blur. Without a sprite only a plain rectangle can appear, which neither
 * filter nor blur affects.
 */
#include "engine/widgets/Image.h"

#include <algorithm>

#include "engine/draw/Pictures.h"

namespace {

// Keeps that share of each colour and makes up the rest from its brightness in the given tone.
constexpr ColorMatrix Toned(float kept, Color tone) {
    ColorMatrix matrix{{{}, {}, {}, {0, 0, 0, 1}}};
    const std::array brightness{0.299f, 0.587f, 0.114f};
    const std::array channels{tone.r, tone.g, tone.b};
    // The brightness weights add up to 1, so white comes out as kept + tone: with 0.42 and the
    // dusk tone that is 0.63, 0.60, 0.68.
    for (std::size_t out = 0; out < 3; ++out)
        for (std::size_t in = 0; in < 3; ++in)
            matrix[out][in] = brightness[in] * channels[out] + (in == out ? kept : 0);
    return matrix;
}

}  // namespace

Texture& Filtered(Texture& texture, FILTER filter) {
    switch (filter) {
        case FILTER::None: break;
        case FILTER::Gray: return texture.Recoloured(Toned(0, {1, 1, 1}));
        // Dusk leaves enough colour to tell snow from sand. One look for both makes one copy of each page.
        case FILTER::MapYellow:
        case FILTER::MapYellowWater: return texture.Recoloured(Toned(0.42f, {0.21f, 0.18f, 0.26f}));
    }
    return texture;
}

void Image::SetSprite(const Sprite* sprite) {
    m_Sprite = sprite;
    // Without a role, a later SetSkinState leaves this sprite alone.
    m_Role.clear();
}

void Image::SetSprite(std::string_view sheet, std::string_view name) {
    SetSprite(Pictures::Instance().Find(sheet, name));
}

void Image::SetSkin(std::string_view role) {
    m_Role = role;
    // Role "Tab" in state "Hover" looks for "Tab_Hover" first, then for "Tab". The state outlives
    // a change of role.
    m_Sprite = m_State.empty() ? nullptr : Pictures::Instance().Skin(m_Role + '_' + m_State);
    if (!m_Sprite) m_Sprite = Pictures::Instance().Skin(m_Role);
}

void Image::SetSkinState(std::string_view state) {
    m_State = state;
    // The copy is there because SetSkin assigns to m_Role, which its argument would otherwise
    // point into.
    if (!m_Role.empty()) SetSkin(std::string(m_Role));
}

// The comparison is false for a NaN too, which so becomes 0.
void Image::SetFill(float share) { m_Fill = share > 0 ? std::min(share, 1.f) : 0; }

void Image::SetFill(int value, int maximum) {
    SetFill(maximum > 0 ? static_cast<float>(value) / static_cast<float>(maximum) : 0);
}

void Image::Draw(Painter& painter) {
    if (!m_Sprite) {
        const Rect rect = GetNode().LocalRect();
        if (IsPlain) painter.Fill({rect.Min, rect.At({m_Fill, 1})}, Painter::PLAIN);
        return;
    }
    Sprite sprite = *m_Sprite;
    sprite.Page = &Filtered(*sprite.Page, Filter);
    // At a blur of 0.3 the sharp sprite is drawn in full with the blurred one over it at 0.3; at 1
    // only the blurred one is drawn.
    if (Blur < 1) DrawSprite(painter, sprite, Painter::PLAIN);
    if (Blur <= 0) return;
    sprite.Page = &sprite.Page->Blurred();
    DrawSprite(painter, sprite, Painter::PLAIN.WithAlpha(Blur));
}

Rect Image::Bounds() const {
    if (!m_Sprite) return GetNode().LocalRect();
    const float margin = m_Sprite->Margin / m_Sprite->Density;
    return (Fit == IMAGE_FIT::Native ? m_Sprite->Bounds() : GetNode().LocalRect()).Grown(margin, margin);
}

void Image::DrawSprite(Painter& painter, Sprite sprite, Color tint) const {
    if (Fit == IMAGE_FIT::Native) {
        if (m_Fill >= 1) return painter.Draw(sprite, {}, tint);
        return painter.Stretch(sprite, sprite.Bounds(), tint, m_Fill);
    }

    Rect target = GetNode().LocalRect();
    // An empty target would make the scale 0, and Cover divides by it.
    if (target.Width() <= 0 || target.Height() <= 0) return;
    const float across = target.Width() / sprite.Size().x, up = target.Height() / sprite.Size().y;
    if (Fit == IMAGE_FIT::Contain) {
        // A sprite of 100 by 50 in a node of 200 by 200 is scaled by 2 to 200 by 100, which leaves
        // 50 free above and below.
        const Vector2 spare = target.Size() - sprite.Size() * std::min(across, up);
        target = target.Grown(-spare.x / 2, -spare.y / 2);
    }
    if (Fit == IMAGE_FIT::Cover || Fit == IMAGE_FIT::Backdrop) {
        // The same sprite and node under Cover give a scale of 4, so only 50 by 50 of the sprite
        // is seen; a centred pivot cuts 25 off each side.
        const float scale = std::max({across, up, Fit == IMAGE_FIT::Backdrop ? 1.f : 0.f});
        const Vector2 spare = (sprite.Size() - target.Size() / scale) * sprite.Density, pivot = GetNode().Pivot();
        // The area's y runs downwards, against that of the pivot: at a pivot of 1 the top stays
        // and the bottom is cut.
        sprite.Area.Min += {spare.x * pivot.x, spare.y * (1 - pivot.y)};
        sprite.Area.Max -= {spare.x * (1 - pivot.x), spare.y * pivot.y};
    }
    painter.Stretch(sprite, target, tint, m_Fill);
}
