#pragma once

#include <optional>
#include <span>
#include <string>
#include <string_view>
#include <vector>

#include "engine/draw/Geometry.h"

// A figure as artgen writes it (docs/art.md): flat pieces that hang on bones, and animations that move the bones.
// As in a picture, y points down and angles run clockwise.
struct FigureData {
    struct Bone {
        int Parent = -1;  // stands earlier in the list
        Vector2 Pivot;
    };
    struct Piece {
        int Bone = 0;
        Rect Source;  // pixels of the page
        Rect Place;   // on the resting figure
    };
    // How a bone differs from its rest, around its pivot. Its children follow.
    struct BonePose {
        float Turn = 0;
        Vector2 Shift{0, 0};
        Vector2 Stretch{1, 1};
        float Alpha = 1;

        bool operator==(const BonePose&) const = default;
    };
    struct Key {
        float Time = 0;
        BonePose Pose;
    };
    struct Track {
        int Bone = 0;
        std::vector<Key> Keys;  // by time; the motion eases in and out between them
    };
    // From `Time` on these pieces are seen, back to front.
    struct Showing {
        float Time = 0;
        std::vector<int> Pieces;
    };
    struct Animation {
        std::string Name;
        float Duration = 0;
        std::vector<Track> Tracks;
        std::vector<Showing> Showings;
    };
    struct Moment {
        const Animation* Of = nullptr;
        float Time = 0;
    };
    struct PlacedPiece {
        const Piece* Shown = nullptr;
        Affine Transform;
        float Alpha = 1;
    };

    // Nothing if the text is damaged.
    static std::optional<FigureData> Parse(const std::string& text);

    const Animation* Find(std::string_view name) const;
    // The pieces to draw, back to front. The moments' motions add up; the first one decides which pieces are seen.
    std::vector<PlacedPiece> Place(std::span<const Moment> moments) const;

    std::string Page;
    // With player colours the page shows the pieces twice: with black as the player's colour, and below with white.
    std::vector<Color> PlayerColours;
    float Opacity = 1;
    std::vector<Bone> Bones;
    std::vector<Piece> Pieces;
    std::vector<Animation> Animations;
};
