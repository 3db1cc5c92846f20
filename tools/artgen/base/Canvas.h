#pragma once

#include "base/Colour.h"
#include "base/Image.h"
#include "base/Path.h"

struct Stop {
    double At;
    Colour Value;
};
using Stops = std::vector<Stop>;

// What a shape is filled with: a colour or a gradient.
class Paint {
public:
    Paint(Colour colour);
    static Paint Linear(Point from, Point to, const Stops& stops);
    static Paint Vertical(double top, double bottom, const Stops& stops);
    static Paint Radial(Point focus, double innerRadius, Point middle, double radius, const Stops& stops);

    cairo_pattern_t* Pattern() const { return m_Pattern.get(); }

private:
    Paint(cairo_pattern_t* pattern, const Stops& stops);

    std::shared_ptr<cairo_pattern_t> m_Pattern;
};

class Canvas;
using Drawing = std::function<void(Canvas&)>;

// Draws on an image. Lines have round ends and corners.
class Canvas {
public:
    // Undoes a clip or a move when it goes out of scope.
    class [[nodiscard]] Scope {
    public:
        explicit Scope(cairo_t* context) : m_Context(context) {}
        Scope(const Scope&) = delete;
        ~Scope() { cairo_restore(m_Context); }

    private:
        cairo_t* m_Context;
    };

    // Shows `view` on the whole of `image`.
    Canvas(const Image& image, Box view);
    // The box that a drawing covers, with a little room to spare.
    static Box Measure(const Drawing& drawing);

    Scope At(Point origin, double scale = 1);
    Scope At(Point origin, double degrees, Point scale);
    Scope Transformed(const cairo_matrix_t& matrix);
    Scope Clip(const Path& path);

    void Fill(const Path& path, const Paint& paint);
    void Stroke(const Path& path, double width, const Paint& paint);
    void Cover(const Paint& paint);  // everything inside the clip
    void Erase(const Path& path);
    void Glow(Point middle, double radius, Colour colour);
    void Draw(const Image& image, Box into, double alpha = 1);
    void Layer(double alpha, const std::function<void()>& draw);         // draws apart, then lays the result on
    void FillWith(const Path& path, const std::function<void()>& draw);  // draws apart, then fills with the result

    Box Bounds(const Path& path);
    bool IsMirrored() const;
    cairo_t* Context() const { return m_Context.get(); }

private:
    explicit Canvas(cairo_surface_t* surface);
    void Trace(const Path& path);

    std::unique_ptr<cairo_t, void (*)(cairo_t*)> m_Context;
};

Image Render(Box view, double density, const Drawing& drawing);
