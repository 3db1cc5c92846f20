#pragma once

#include <string>
#include <string_view>

#include "engine/scene/Drawable.h"

enum class FILTER {
    None,
    Gray,
    MapYellow,       // land that has been explored and is out of sight
    MapYellowWater,  // the same for water
};

// The copy of `texture` that the filter draws from.
Texture& Filtered(Texture& texture, FILTER filter);

enum class IMAGE_FIT {
    Stretch,   // over the node's rectangle
    Contain,   // as large as fits into it
    Cover,     // as small as fills it, cut off away from its pivot
    Backdrop,  // the same, but never smaller than it is
    Native,    // in its own size with its pivot on the node: the sprites of the world
};

// Shows a sprite, or with `IsPlain` a rectangle in its tint.
class Image : public Drawable {
public:
    explicit Image(Node& node, const Sprite* sprite = nullptr, IMAGE_FIT fit = IMAGE_FIT::Stretch)
        : Drawable(node), Fit(fit), m_Sprite(sprite) {}

    const Sprite* GetSprite() const { return m_Sprite; }
    void SetSprite(const Sprite* sprite);
    void SetSprite(std::string_view sheet, std::string_view name);
    // A piece of the skin. A state that it doesn't have looks like none.
    void SetSkin(std::string_view role);
    void SetSkinState(std::string_view state);

    // Shows only that share of the width, from the left.
    float Fill() const { return m_Fill; }
    void SetFill(float share);
    void SetFill(int value, int maximum);

    void Draw(Painter& painter) override;
    Rect Bounds() const override;

    IMAGE_FIT Fit;
    FILTER Filter = FILTER::None;
    float Blur = 0;  // from 0 to 1
    bool IsPlain = false;

private:
    void DrawSprite(Painter& painter, Sprite sprite, Color tint) const;

    const Sprite* m_Sprite;
    std::string m_Role;
    std::string m_State;
    float m_Fill = 1;
};
