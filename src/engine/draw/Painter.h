#pragma once

#include <array>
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

// Collects textured triangles and hands them to the renderer, one batch for each run of the same texture.
// Positions are in the units of the node that is being drawn; the painter knows where that is on the screen.
class Painter {
public:
    static constexpr Color PLAIN{1, 1, 1, 1};

    Painter(SDL_Renderer& renderer, Vector2 screenSize);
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

    void Use(Texture* texture, float texelsPerPixel);
    Pixel Mix(Color color) const;
    void Push(Vector2 screen, Vector2 source, Pixel tint);
    void PushQuad(const Affine& toScreen, const Rect& target, const Rect& source, Pixel tint);

    SDL_Renderer& m_Renderer;
    Vector2 m_ScreenSize;
    Texture* m_Texture = nullptr;
    Vector2 m_TexelSize{};
    bool m_IsTranslucent = false;  // some tint in the batch lets the ground through
    std::vector<Point> m_Points;
    std::vector<int> m_Indices;
};
