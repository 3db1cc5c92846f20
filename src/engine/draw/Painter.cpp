/*
 * Collects sprites, meshes and rectangles as triangles in batches of one texture each, and sends
 * them to SDL in few calls. The drawing methods call Use to choose the texture and its reduction,
 * then BatchFor to find a batch, and Push to add points in screen pixels; Use must come first,
 * since the other two read what it sets. Batches wait until Flush, which lays the ground colour
 * once and sends them in order. Cover, PaintInto and SetClip change what lies outside the batches,
 * so they flush first.
 */
#include "engine/draw/Painter.h"

#include <SDL.h>

#include <algorithm>
#include <cmath>

#include "engine/Window.h"
#include "engine/draw/OpenGl.h"

namespace {

// Linear filtering looks at 2 x 2 texels: beyond that it skips some, and edges begin to glitter.
constexpr float MOST_TEXELS_PER_PIXEL = 2.1f;
// Use looks for no smaller copy once a texture's reduction has reached this.
constexpr float MOST_REDUCTION = 16;
constexpr float SQUARE = 16;  // pixels; overlaps are found no finer than this
// Mesa's software driver draws a long list of quads about a fifth faster in portions of this size.
constexpr int MOST_INDICES = 600 * 6;

// One direction of a sprite and of the rectangle it is stretched over.
struct Span {
    // From lies below To, but SourceFrom may lie above SourceTo: Stretch passes heights that way,
    // as y points down in pictures.
    float From, To;
    float SourceFrom, SourceTo;
    float FirstSlice, LastSlice;

    bool IsSliced() const { return FirstSlice + LastSlice > 0; }
    // The units for a texel at which the parts that keep their shape just fill the target.
    float Filling(float margin) const {
        // Without slices the whole source counts. Slices of 30 and 30 texels over 150 units give
        // 2.5 units for a texel; the 1 keeps the division from 0.
        const float kept = IsSliced() ? FirstSlice + LastSlice : std::abs(SourceTo - SourceFrom);
        return (To - From) / std::max(kept - 2 * margin, 1.f);
    }
};

// Where a span is cut, in the target and in the texture.
struct Cuts {
    // Four cuts bound three parts: first slice, middle, last slice.
    std::array<float, 4> Target;
    std::array<float, 4> Source;
    float UnitsPerTexel;
};

// Slices follow the other direction where that is scaled whole, so the ends of a bar stay round at any height.
Cuts Cut(const Sprite& sprite, const Span& span, const Span& other) {
    float scale = span.Filling(sprite.Margin);
    // The minimum shrinks slices that would overlap in a short target. Take a bar 20 units high
    // from 40 texels without slices in that direction: a texel is 0.5 units, so an end of 16
    // texels becomes 8 units wide.
    if (span.IsSliced()) scale = std::min(scale, other.IsSliced() ? 1 / sprite.Density : other.Filling(sprite.Margin));
    // The margin lies outside the target, so the picture proper fills it exactly.
    const float start = span.From - sprite.Margin * scale, end = span.To + sprite.Margin * scale;
    const float direction = span.SourceTo > span.SourceFrom ? 1 : -1;
    return {{start, start + span.FirstSlice * scale, end - span.LastSlice * scale, end},
            {span.SourceFrom, span.SourceFrom + direction * span.FirstSlice, span.SourceTo - direction * span.LastSlice,
             span.SourceTo},
            scale};
}

// Drops all that lies beyond `limit`.
void Shorten(Cuts& cuts, float limit) {
    for (std::size_t i = 1; i < cuts.Target.size(); ++i) {
        if (cuts.Target[i] <= limit) continue;
        // A part from 10 to 50 with the limit at 20 keeps a quarter of its source. The parts
        // behind it then start at the limit, get a share of 0 and no width, and Stretch skips
        // them.
        const float share = (limit - cuts.Target[i - 1]) / (cuts.Target[i] - cuts.Target[i - 1]);
        cuts.Source[i] = std::lerp(cuts.Source[i - 1], cuts.Source[i], share);
        cuts.Target[i] = limit;
    }
}

int Whole(float pixels) { return static_cast<int>(std::lround(pixels)); }

int SquareOf(float pixel, int count) {
    // What lies off the screen counts to the squares at its edge. The minimum is taken before the
    // cast, so a huge coordinate cannot overflow the int.
    return pixel > 0 ? static_cast<int>(std::min(pixel / SQUARE, static_cast<float>(count - 1))) : 0;
}

Rect BoundsOf(std::span<const Vertex> vertices) {
    Rect bounds{vertices.front().Position, vertices.front().Position};
    for (const Vertex& vertex : vertices) {
        bounds.Min = {std::min(bounds.Min.x, vertex.Position.x), std::min(bounds.Min.y, vertex.Position.y)};
        bounds.Max = {std::max(bounds.Max.x, vertex.Position.x), std::max(bounds.Max.y, vertex.Position.y)};
    }
    return bounds;
}

}  // namespace

// The extra column and row take the rest that fills no whole square: 1920 pixels give 121 columns.
// `m_Topmost` starts at 0, the first batch.
Painter::Painter(SDL_Renderer& renderer, Vector2 screenSize, Color ground)
    : m_Renderer(renderer),
      m_ScreenSize(screenSize),
      m_Ground(ground),
      m_Columns(static_cast<int>(screenSize.x / SQUARE) + 1),
      m_Rows(static_cast<int>(screenSize.y / SQUARE) + 1),
      m_Topmost(static_cast<std::size_t>(m_Columns) * m_Rows) {}

Painter::~Painter() {
    // This also flushes what still waits. Flush lays no ground when there are no batches, so the
    // ground of an empty picture is laid afterwards.
    SetClip({});
    LayGround();
}

void Painter::Draw(const Sprite& sprite, const Affine& place, Color tint) {
    const Affine toScreen = ToScreen * place;
    const float margin = sprite.Margin / sprite.Density;
    // Texels per unit divided by pixels per unit.
    Use(sprite.Page, sprite.Density / toScreen.Magnification());
    const Rect& area = sprite.Area;
    // Min.y and Max.y of the source change places, since the target's lower edge shows the
    // picture's last row.
    PushQuad(toScreen, sprite.Bounds().Grown(margin, margin), {{area.Min.x, area.Max.y}, {area.Max.x, area.Min.y}},
             Mix(tint));
}

void Painter::Stretch(const Sprite& sprite, const Rect& target, Color tint, float fill) {
    if (fill <= 0 || target.Width() <= 0 || target.Height() <= 0) return;
    const Rect& area = sprite.Area;
    const Insets& slices = sprite.Slices;
    const Span width{target.Min.x, target.Max.x, area.Min.x, area.Max.x, slices.Left, slices.Right};
    const Span height{target.Min.y, target.Max.y, area.Max.y, area.Min.y, slices.Bottom, slices.Top};
    Cuts across = Cut(sprite, width, height);
    const Cuts up = Cut(sprite, height, width);
    // Only the width is filled in part, from the left; slices are placed for the full width first,
    // so they don't move as `fill` grows.
    if (fill < 1) Shorten(across, target.Min.x + target.Width() * fill);

    // The direction that is enlarged more decides, so neither becomes blurred by too small a copy.
    Use(sprite.Page, 1 / (std::max(across.UnitsPerTexel, up.UnitsPerTexel) * ToScreen.Magnification()));
    const Pixel mixed = Mix(tint);
    for (std::size_t y = 0; y < 3; ++y) {
        for (std::size_t x = 0; x < 3; ++x) {
            const Rect part{{across.Target[x], up.Target[y]}, {across.Target[x + 1], up.Target[y + 1]}};
            // Without slices the outer parts have no size, so a plain sprite costs one quad and
            // not nine.
            if (part.Width() <= 0 || part.Height() <= 0) continue;
            PushQuad(ToScreen, part, {{across.Source[x], up.Source[y]}, {across.Source[x + 1], up.Source[y + 1]}},
                     mixed);
        }
    }
}

void Painter::Fill(const Rect& target, Color color) {
    Use(nullptr, 1);
    // Without a texture the source is not looked at, so an empty one will do.
    PushQuad(ToScreen, target, {}, Mix(color));
}

void Painter::Quad(Texture* texture, const std::array<Vertex, 4>& corners) {
    static constexpr std::array INDICES{0, 1, 2, 0, 2, 3};
    Triangles(texture, corners, INDICES);
}

void Painter::Triangles(Texture* texture, std::span<const Vertex> vertices, std::span<const int> indices) {
    if (indices.size() < 3) return;
    float texelsPerPixel = 1;
    if (texture && texture->HasLevels) {
        // The first edge stands for the whole mesh: 100 texels long over 25 pixels, it gives 4
        // texels per pixel.
        const Vertex &a = vertices[indices[0]], &b = vertices[indices[1]];
        texelsPerPixel = (a.Source - b.Source).Length() / (ToScreen(a.Position) - ToScreen(b.Position)).Length();
    }
    Use(texture, texelsPerPixel);

    Batch& batch = BatchFor(ToScreen.Around(BoundsOf(vertices)));
    // The indices count from the caller's first vertex, and the batch may hold points already.
    const int first = static_cast<int>(batch.Points.size());
    for (const Vertex& vertex : vertices) Push(batch, ToScreen(vertex.Position), vertex.Source, Mix(vertex.Tint));
    for (const int index : indices) batch.Indices.push_back(first + index);
}

void Painter::Cover(std::span<const std::pair<Texture*, Vector2>> squares) {
    // The squares must cover the whole screen, since clearing is given up here. It has to happen
    // before Flush, which would lay the ground.
    m_Ground.reset();
    Flush();
    std::vector<OpenGl::Copy> copies;
    for (const auto& [square, corner] : squares) {
        const Vector2 place = ToScreen(corner);
        // `corner` is the upper left one; y is turned to count from the top.
        copies.push_back({square->Upload(), Whole(place.x), Whole(m_ScreenSize.y - place.y)});
    }
    if (OpenGl::CopyToScreen(m_Renderer, copies)) return;

    for (const OpenGl::Copy& copy : copies) {
        SDL_Rect target{copy.Left, copy.Top, 0, 0};
        SDL_QueryTexture(copy.Source, nullptr, nullptr, &target.w, &target.h);
        SDL_RenderCopy(&m_Renderer, copy.Source, nullptr, &target);
    }
}

bool Painter::PaintInto(Texture& target, Color ground, const std::function<void(Painter&)>& paint) {
    // What waits belongs to the present target and must reach it before the switch.
    Flush();
    if (!target.Upload() || SDL_SetRenderTarget(&m_Renderer, target.Upload()) != 0) return false;
    {
        // The inner painter sends its last batches in its destructor, so its block must end before
        // the target is switched back.
        Painter inner(m_Renderer, target.SourceSize(), ground);
        paint(inner);
    }
    SDL_SetRenderTarget(&m_Renderer, nullptr);
    return true;
}

// The screen, taken back into the units in which callers draw.
Rect Painter::Visible() const { return ToScreen.Inverse().Around({{0, 0}, m_ScreenSize}); }

void Painter::Flush() {
    if (m_Batches.empty()) return;
    LayGround();
    for (const Batch& batch : m_Batches) Send(batch);
    m_Batches.clear();
    // The entries are places in the list that has just been emptied; kept, they would point beyond
    // its end.
    std::ranges::fill(m_Topmost, 0);
}

void Painter::SetClip(const std::optional<Rect>& clip) {
    // Waiting batches were drawn under the old clip and must be sent under it.
    Flush();
    if (!clip) {
        SDL_RenderSetClipRect(&m_Renderer, nullptr);
        return;
    }
    // The clip is in screen pixels with y up and does not pass through ToScreen. SDL wants the
    // upper edge, counted from the top.
    const SDL_Rect area{Whole(clip->Min.x), Whole(m_ScreenSize.y - clip->Max.y), Whole(clip->Width()),
                        Whole(clip->Height())};
    SDL_RenderSetClipRect(&m_Renderer, &area);
}

void Painter::Use(Texture* texture, float texelsPerPixel) {
    // At 5 texels per pixel this goes on until the reduction is at least 5 / 2.1, about 2.4.
    while (texture && texture->HasLevels && texture->Reduction() < MOST_REDUCTION &&
           texelsPerPixel > MOST_TEXELS_PER_PIXEL * texture->Reduction())
        texture = &texture->Halved();
    m_Texture = texture;
    if (!texture) return;
    const Vector2 size = texture->SourceSize();
    // Push turns places in texels into shares of the texture with this. The 1 keeps an empty size
    // from dividing by 0.
    m_TexelSize = {1 / std::max(size.x, 1.f), 1 / std::max(size.y, 1.f)};
}

Pixel Painter::Mix(Color color) const {
    const auto byte = [](float share) { return static_cast<std::uint8_t>(std::clamp(share, 0.f, 1.f) * 255 + 0.5f); };
    const float alpha = std::clamp(color.a * Tint.a, 0.f, 1.f);
    const bool isPremultiplied = Window::Instance().IsPremultiplied();
    // Premultiplied colours carry their alpha already: full red at alpha 0.5 becomes 128 with an
    // alpha of 128.
    const float weight = isPremultiplied ? alpha : 1;
    // Premultiplied light that covers nothing is simply added, so glows need no batch of their own.
    return {byte(color.r * Tint.r * weight), byte(color.g * Tint.g * weight), byte(color.b * Tint.b * weight),
            byte(IsAdditive && isPremultiplied ? 0 : alpha)};
}

Painter::Batch& Painter::BatchFor(const Rect& bounds) {
    const int left = SquareOf(bounds.Min.x, m_Columns), right = SquareOf(bounds.Max.x, m_Columns);
    const auto forEachSquare = [&](const auto& visit) {
        for (int row = SquareOf(bounds.Min.y, m_Rows), top = SquareOf(bounds.Max.y, m_Rows); row <= top; ++row) {
            int* squares = m_Topmost.data() + row * m_Columns;
            for (int column = left; column <= right; ++column) visit(squares[column]);
        }
    };

    // Order matters only where things overlap, so the search starts at the highest batch that has
    // touched these squares; any batch from there on with the same texture will do. Say batch 0
    // holds page A and batch 1 page B: more of A in untouched squares joins batch 0, but over
    // something of B it opens batch 2.
    int index = 0;
    forEachSquare([&](int topmost) { index = topmost > index ? topmost : index; });
    while (index < std::ssize(m_Batches) && m_Batches[index].Page != m_Texture) ++index;
    // Growing the list can move the batches, so a reference from an earlier call must not be used
    // any more.
    if (index == std::ssize(m_Batches)) m_Batches.push_back({m_Texture});
    forEachSquare([&](int& topmost) { topmost = index; });
    return m_Batches[index];
}

void Painter::Push(Batch& batch, Vector2 screen, Vector2 source, Pixel tint) const {
    // One translucent point makes Send blend the whole batch.
    batch.IsTranslucent |= tint.a != 255;
    // SDL refuses a whole batch for one coordinate that rounding has pushed outside the texture.
    batch.Points.push_back({screen.x, m_ScreenSize.y - screen.y, tint, std::clamp(source.x * m_TexelSize.x, 0.f, 1.f),
                            std::clamp(source.y * m_TexelSize.y, 0.f, 1.f)});
}

// `source.Min` is what `target.Min` shows.
void Painter::PushQuad(const Affine& toScreen, const Rect& target, const Rect& source, Pixel tint) {
    Batch& batch = BatchFor(toScreen.Around(target));
    const int first = static_cast<int>(batch.Points.size());
    Push(batch, toScreen(target.Min), source.Min, tint);
    Push(batch, toScreen({target.Max.x, target.Min.y}), {source.Max.x, source.Min.y}, tint);
    Push(batch, toScreen(target.Max), source.Max, tint);
    Push(batch, toScreen({target.Min.x, target.Max.y}), {source.Min.x, source.Max.y}, tint);
    // The corners go round from `target.Min`, and two triangles share the diagonal from the first
    // to the third.
    batch.Indices.insert(batch.Indices.end(), {first, first + 1, first + 2, first, first + 2, first + 3});
}

void Painter::LayGround() {
    // Without a ground, or once it is laid, the drawing goes on top of what is there.
    if (!m_Ground) return;
    const auto byte = [](float share) { return static_cast<Uint8>(share * 255); };
    SDL_SetRenderDrawColor(&m_Renderer, byte(m_Ground->r), byte(m_Ground->g), byte(m_Ground->b), 255);
    SDL_RenderClear(&m_Renderer);
    m_Ground.reset();
}

void Painter::Send(const Batch& batch) {
    SDL_Texture* texture = batch.Page ? batch.Page->Upload() : nullptr;
    // There is no picture to show, and without it SDL would fill the shapes with plain colour.
    if (batch.Page && !texture) return;

    // Blending is left out where each point and the page are opaque, as the result is the same
    // without it.
    const bool covers = !batch.IsTranslucent && (!batch.Page || batch.Page->IsOpaque());
    const auto blending = covers ? SDL_BLENDMODE_NONE : static_cast<SDL_BlendMode>(Window::Instance().Blending());
    if (texture)
        SDL_SetTextureBlendMode(texture, blending);
    else
        SDL_SetRenderDrawBlendMode(&m_Renderer, blending);

    const std::span<const int> indices = batch.Indices;
    std::array<int, MOST_INDICES> portion{};
    // A portion's size is a multiple of 3, so no triangle is torn apart: 9000 indices go as 3600,
    // 3600 and 1800.
    for (std::size_t sent = 0; sent < indices.size(); sent += portion.size()) {
        if (sent > 0) SDL_RenderFlush(&m_Renderer);  // or SDL would join the portions again
        // SDL looks at every point that it is handed, so a portion takes only its own along.
        const auto part = indices.subspan(sent, std::min(indices.size() - sent, portion.size()));
        // For plain quads the second portion uses points 2400 to 4799. SDL gets 2400 points from
        // the first of these on, so the indices are shifted to start at 0.
        const auto [least, most] = std::ranges::minmax(part);
        std::ranges::transform(part, portion.begin(), [first = least](int index) { return index - first; });
        const Point& first = batch.Points[least];
        // Position, tint and texture place lie together in each Point, so all three are read in
        // steps of its size.
        SDL_RenderGeometryRaw(&m_Renderer, texture, &first.X, sizeof(Point),
                              reinterpret_cast<const SDL_Color*>(&first.Tint), sizeof(Point), &first.U, sizeof(Point),
                              most - least + 1, portion.data(), static_cast<int>(part.size()), sizeof(int));
    }
}
