#pragma once

#include <memory>

#include "engine/figures/FigurePlayer.h"
#include "engine/scene/Drawable.h"

struct FigureSource;

// An animated figure on a node, in the world or in the interface:
// `node.Add<Figure>("Skeleton/Menu/Main_SkeletonData")`. One that is missing from the package is invisible, and its
// animations end after a frame. It moves only while its node is active in the scene.
class Figure : public Drawable, public FigurePlayer {
public:
    explicit Figure(Node& node, std::string_view path = {});

    // The identity gives it back its own colours.
    void SetColorMatrix(const ColorMatrix& matrix);

    void OnUpdate(float dt) override { Advance(dt); }
    void Draw(Painter& painter) override;
    Rect Bounds() const override;

    bool IsMirrored = false;  // about its origin; figures look right

private:
    Figure(Node& node, std::pair<FigureSource*, int> sourceAndColour);
    Affine ToNode() const;

    FigureSource& m_Source;
    int m_PlayerColour;
    std::shared_ptr<Texture> m_Page;  // made when first drawn; shared by all that look alike, and freed with the last
    std::optional<ColorMatrix> m_ColorMatrix;
};
