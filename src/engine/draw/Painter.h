#pragma once

#include <array>
#include <functional>
#include <optional>
#include <span>
#include <vector>

#include "engine/draw/Texture.h"

struct SDL_Renderer;

struct Vertex {
    Vector2 Position;  // in the units of the node
    Vector2 Source;    // in pixels of the texture, y down
    Color Tint{1, 1, 1, 1};
};

// Collects textured triangles and hands them to the renderer in batches of one texture. What overlaps nothing drawn
// since joins an earlier batch, so a list of grounds and labels takes two batches and not two a row.
// Positions are in the units of the node that is being drawn; the painter knows where that is on the screen.
class Painter {
public:
    static constexpr Color PLAIN{1, 1, 1, 1};

    // `ground` shows wherever nothing is drawn.
    Painter(SDL_Renderer& renderer, Vector2 screenSize, Color ground);
    ~Painter();

    // In its own size, with its pivot at the origin of `place`.
    void Draw(const Sprite& sprite, const Affine& place = {}, Color tint = PLAIN);
    // Stretched over `target`, minding slices and margin; `fill` keeps only that share of the width, from the left.
    void Stretch(const Sprite& sprite, const Rect& target, Color tint = PLAIN, float fill = 1);
    void Fill(const Rect& target, Color color);
    // Corners go round the quad. A null texture draws the plain colours.
    void Quad(Texture* texture, const std::array<Vertex, 4>& corners);
    // Three indices a triangle.
    void Triangles(Texture* texture, std::span<const Vertex> vertices, std::span<const int> indices);

    // Squares from `PaintInto` that together hide the whole screen, each with its upper left corner in the node's
    // units.
    void Cover(std::span<const std::pair<Texture*, Vector2>> squares);

    // Fills `target` with `ground` and hands `paint` a painter whose screen it is. False if the renderer cannot.
    bool PaintInto(Texture& target, Color ground, const std::function<void(Painter&)>& paint);

    // The part of the node's plane that is on the screen, for things that are larger than it.
    Rect Visible() const;
    // Sends off what has been collected. Call it before changing pixels that were drawn in this frame.
    void Flush();
    // In screen pixels; empty for the whole screen.
    void SetClip(const std::optional<Rect>& clip);

    // Set for each node before it draws. A drawable may change them for its own triangles.
    Affine ToScreen;
    Color Tint = PLAIN;
    bool IsAdditive = false;

private:
    struct Point {
        float X, Y;
        Pixel Tint;
        float U, V;
    };

    struct Batch {
        Texture* Page = nullptr;
        bool IsTranslucent = false;  // some tint lets the ground through
        std::vector<Point> Points;
        std::vector<int> Indices;
    };

    void Use(Texture* texture, float texelsPerPixel);
    Pixel Mix(Color color) const;
    // The batch for something that covers these pixels and is drawn from the texture in use.
    Batch& BatchFor(const Rect& bounds);
    void Push(Batch& batch, Vector2 screen, Vector2 source, Pixel tint) const;
    void PushQuad(const Affine& toScreen, const Rect& target, const Rect& source, Pixel tint);
    void LayGround();
    void Send(const Batch& batch);

    SDL_Renderer& m_Renderer;
    Vector2 m_ScreenSize;
    std::optional<Color> m_Ground;  // until it is laid or covered
    Texture* m_Texture = nullptr;
    Vector2 m_TexelSize{};
    std::vector<Batch> m_Batches;
    // For each square of the screen, the last batch that draws into it.
    int m_Columns, m_Rows;
    std::vector<int> m_Topmost;
};
