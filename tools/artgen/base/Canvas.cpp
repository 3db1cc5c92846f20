/*
 * Wraps cairo so that drawings are written as functions of a Canvas in their own units. Render
 * makes the image, fits the view to it, runs the drawing and then checks for errors. A Path is a
 * function that adds its outline to the context, so it is traced afresh for each use and follows
 * the transform of that moment. Moves and clips last as long as the Scope they return.
 */
#include "base/Canvas.h"

#include <cmath>
#include <stdexcept>

// Takes over the pattern; copies of a Paint share it, and the last one frees it.
Paint::Paint(cairo_pattern_t* pattern, const Stops& stops) : m_Pattern(pattern, cairo_pattern_destroy) {
    for (const auto& [at, value] : stops) {
        cairo_pattern_add_color_stop_rgba(pattern, at, value.R, value.G, value.B, value.A);
    }
}

Paint::Paint(Colour colour) : Paint(cairo_pattern_create_rgba(colour.R, colour.G, colour.B, colour.A), {}) {}

Paint Paint::Linear(Point from, Point to, const Stops& stops) {
    return {cairo_pattern_create_linear(from.X, from.Y, to.X, to.Y), stops};
}

Paint Paint::Vertical(double top, double bottom, const Stops& stops) { return Linear({0, top}, {0, bottom}, stops); }

Paint Paint::Radial(Point focus, double innerRadius, Point middle, double radius, const Stops& stops) {
    return {cairo_pattern_create_radial(focus.X, focus.Y, innerRadius, middle.X, middle.Y, radius), stops};
}

Canvas::Canvas(cairo_surface_t* surface) : m_Context(cairo_create(surface), cairo_destroy) {
    cairo_set_line_cap(Context(), CAIRO_LINE_CAP_ROUND);
    cairo_set_line_join(Context(), CAIRO_LINE_JOIN_ROUND);
}

// Cairo applies the latest transform first, so points are shifted, then scaled. With a view from
// -10, 20 wide, on 40 pixels, x = -10 lands on 0 and x = 10 on 40.
Canvas::Canvas(const Image& image, Box view) : Canvas(image.Surface()) {
    cairo_scale(Context(), image.Width() / view.Width, image.Height() / view.Height);
    cairo_translate(Context(), -view.X, -view.Y);
}

// Draws for real on 320 by 200 pixels and looks at which were touched. A pixel is 4 units wide, so
// the margin of 4 makes up for the coarse grid. Whatever lies outside ROOM is not counted.
Box Canvas::Measure(const Drawing& drawing) {
    constexpr Box ROOM{-640, -400, 1280, 800};
    constexpr double DENSITY = .25;
    const PixelBox used = Render(ROOM, DENSITY, drawing).UsedBox();
    // An empty drawing still gets a box with a size, so callers can divide by it.
    if (used.Width == 0) return {-1, -1, 2, 2};
    return Box{ROOM.X + used.X / DENSITY, ROOM.Y + used.Y / DENSITY, used.Width / DENSITY, used.Height / DENSITY}.Grown(
        4);
}

Canvas::Scope Canvas::At(Point origin, double scale) { return At(origin, 0, {scale, scale}); }

// Points are scaled first, then turned about the origin, then moved to `origin`.
Canvas::Scope Canvas::At(Point origin, double degrees, Point scale) {
    cairo_matrix_t matrix;
    cairo_matrix_init_translate(&matrix, origin.X, origin.Y);
    cairo_matrix_rotate(&matrix, Radians(degrees));
    cairo_matrix_scale(&matrix, scale.X, scale.Y);
    return Transformed(matrix);
}

// The save here is paired with the restore in ~Scope, so scopes must end in the reverse order of
// their making.
Canvas::Scope Canvas::Transformed(const cairo_matrix_t& matrix) {
    cairo_save(Context());
    cairo_transform(Context(), &matrix);
    return Scope(Context());
}

Canvas::Scope Canvas::Clip(const Path& path) {
    cairo_save(Context());
    Trace(path);
    cairo_clip(Context());
    return Scope(Context());
}

void Canvas::Trace(const Path& path) {
    // Drops points left over from an earlier path, which would otherwise be drawn too.
    cairo_new_path(Context());
    path(Context());
}

void Canvas::Fill(const Path& path, const Paint& paint) {
    Trace(path);
    cairo_set_source(Context(), paint.Pattern());
    cairo_fill(Context());
}

void Canvas::Stroke(const Path& path, double width, const Paint& paint) {
    Trace(path);
    cairo_set_source(Context(), paint.Pattern());
    cairo_set_line_width(Context(), width);
    cairo_stroke(Context());
}

void Canvas::Cover(const Paint& paint) {
    cairo_set_source(Context(), paint.Pattern());
    cairo_paint(Context());
}

void Canvas::Erase(const Path& path) {
    // DEST_OUT removes as much of the picture as the source is opaque; of BLACK only its full
    // alpha matters.
    cairo_set_operator(Context(), CAIRO_OPERATOR_DEST_OUT);
    Fill(path, BLACK);
    cairo_set_operator(Context(), CAIRO_OPERATOR_OVER);
}

// The square just holds the circle. A colour with alpha .5 falls to .2 at .4 of the radius and to
// 0 at the edge, so no corner shows.
void Canvas::Glow(Point middle, double radius, Colour colour) {
    Fill(RoundBox(Box::Around(middle, 2 * radius, 2 * radius), 0),
         Paint::Radial(middle, 0, middle, radius,
                       {{0, colour}, {.4, colour.Alpha(colour.A * .4)}, {1, colour.Alpha(0)}}));
}

void Canvas::Draw(const Image& image, Box into, double alpha) {
    // `placed` must live until the paint below, since it holds the scale from image pixels to
    // `into`.
    const auto placed = At({into.X, into.Y}, 0, {into.Width / image.Width(), into.Height / image.Height()});
    cairo_set_source_surface(Context(), image.Surface(), 0, 0);
    cairo_paint_with_alpha(Context(), alpha);
}

// Alpha is applied once to the finished group, so overlapping shapes inside do not show through
// each other.
void Canvas::Layer(double alpha, const std::function<void()>& draw) {
    cairo_push_group(Context());
    draw();
    cairo_pop_group_to_source(Context());
    cairo_paint_with_alpha(Context(), alpha);
}

void Canvas::FillWith(const Path& path, const std::function<void()>& draw) {
    cairo_t* cr = Context();
    cairo_save(cr);
    Trace(path);

    // A clip of whole pixels costs nothing, and keeps the group small.
    cairo_matrix_t matrix;
    cairo_get_matrix(cr, &matrix);
    // With the identity matrix the extents come out in device pixels, while the path already
    // traced stays where it was.
    cairo_identity_matrix(cr);
    double left, top, right, bottom;
    cairo_path_extents(cr, &left, &top, &right, &bottom);
    cairo_new_path(cr);
    // The extra 1 covers the part lost by rounding the start down: from .6 to 2.4, ceil(1.8) alone
    // would end at 2, but 3 is enough.
    cairo_rectangle(cr, std::floor(left), std::floor(top), std::ceil(right - left) + 1, std::ceil(bottom - top) + 1);
    cairo_clip(cr);
    cairo_set_matrix(cr, &matrix);

    cairo_push_group(cr);
    draw();
    cairo_pop_group_to_source(cr);
    // The first outline was cleared for the clip, so it is traced again under the restored matrix.
    Trace(path);
    cairo_fill(cr);
    cairo_restore(cr);
}

Box Canvas::Bounds(const Path& path) {
    // Measured without the transform, which would widen the box of a turned shape.
    constexpr double FINE = 16;
    cairo_save(Context());
    cairo_identity_matrix(Context());
    // Cairo keeps path points at a fixed precision in device space, so a larger scale rounds them
    // less. The extents still come back in unscaled units.
    cairo_scale(Context(), FINE, FINE);
    Trace(path);
    double left, top, right, bottom;
    cairo_path_extents(Context(), &left, &top, &right, &bottom);
    cairo_new_path(Context());
    cairo_restore(Context());
    return {left, top, right - left, bottom - top};
}

bool Canvas::IsMirrored() const {
    cairo_matrix_t matrix;
    cairo_get_matrix(Context(), &matrix);
    // A negative determinant means a flip: scale (-1, 1) gives -1 < 0, while a half turn gives 1
    // and is not mirrored.
    return matrix.xx * matrix.yy < matrix.xy * matrix.yx;
}

Image Render(Box view, double density, const Drawing& drawing) {
    Image image(std::lround(view.Width * density), std::lround(view.Height * density));
    Canvas canvas(image, view);
    drawing(canvas);
    // A cairo context keeps its first error and ignores later calls, so one check at the end is
    // enough.
    if (const cairo_status_t status = cairo_status(canvas.Context())) {
        throw std::runtime_error(std::string("drawing failed: ") + cairo_status_to_string(status));
    }
    return image;
}
