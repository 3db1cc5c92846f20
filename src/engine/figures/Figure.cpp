/*
 * Draws animated figures as textured quads. A path is resolved to a source and a player colour;
 * the source is loaded once for each name and then shared, while the page picture waits for the
 * first draw. When drawing, the pieces that FigurePlayer places are flipped into the node's space
 * and handed to the painter. Sources stay in the singleton's map, which holds their pages only
 * weakly, so the figures in use decide how long a page lives.
 */
#include "engine/figures/Figure.h"

#include <algorithm>
#include <map>

#include "engine/Files.h"
#include "engine/base/BaseSingleton.h"
#include "engine/base/Log.h"

// What all figures of one kind share.
struct FigureSource {
    FigureData Data;
    std::string PagePath;
    Rect Reach;                                   // of all its animations
    std::map<int, std::weak_ptr<Texture>> Pages;  // by player colour
};

namespace {

constexpr ColorMatrix IDENTITY{{{1, 0, 0, 0}, {0, 1, 0, 0}, {0, 0, 1, 0}, {0, 0, 0, 1}}};

// Samples each animation at nine evenly spaced moments, both ends included: a duration of 2 is
// measured at 0, 0.25, 0.5 and so on up to 2. The margin at the end allows for pieces that swing
// further out between two samples.
Rect MeasureReach(const FigureData& data) {
    constexpr int SAMPLES = 8;
    constexpr float BETWEEN_SAMPLES = 32;
    Rect reach;
    for (const FigureData::Animation& animation : data.Animations) {
        for (int i = 0; i <= SAMPLES; ++i) {
            const FigureData::Moment moment{&animation, animation.Duration * static_cast<float>(i) / SAMPLES};
            for (const FigureData::PlacedPiece& piece : data.Place({&moment, 1})) {
                const Rect box = piece.Transform.Around(piece.Shown->Place);
                reach = {{std::min(reach.Min.x, box.Min.x), std::min(reach.Min.y, box.Min.y)},
                         {std::max(reach.Max.x, box.Max.x), std::max(reach.Max.y, box.Max.y)}};
            }
        }
    }
    return reach.Grown(BETWEEN_SAMPLES, BETWEEN_SAMPLES);
}

class FigureSources : public BaseSingleton<FigureSources> {
public:
    // The entry is made before the file is read, so a figure that fails to load stays in the map
    // as an empty source and is neither read nor logged again. Figures keep references to the
    // entries; a std::map does not move them when others are added.
    FigureSource& Get(const std::string& name) {
        const auto [entry, isNew] = m_Sources.try_emplace(name);
        FigureSource& source = entry->second;
        if (!isNew) return source;

        const std::optional<std::string> text = Package::Read(name + ".figure");
        std::optional<FigureData> data = text ? FigureData::Parse(*text) : std::nullopt;
        if (!data) {
            Log::Warning("figure \"{0}\" is missing or damaged, it stays invisible", name);
            return source;
        }
        source.Data = std::move(*data);
        // The page lies in the folder of the figure. Without a slash, rfind gives npos, which plus
        // 1 wraps to 0, and the folder is empty.
        source.PagePath = name.substr(0, name.rfind('/') + 1) + source.Data.Page;
        source.Reach = MeasureReach(source.Data);
        return source;
    }

private:
    std::map<std::string, FigureSource> m_Sources;
};

// All colours of a unit share one source: "Skeleton/Unit/Human/Knight/2/Unit_Knight_2_SkeletonData" is
// "Skeleton/Unit/Unit_Knight" in colour 2.
std::pair<FigureSource*, int> Resolve(std::string_view path) {
    constexpr std::string_view ENDING = "_SkeletonData", UNITS = "Skeleton/Unit/";
    if (path.ends_with(ENDING)) path.remove_suffix(ENDING.size());
    if (!path.starts_with(UNITS)) return {&FigureSources::Instance().Get(std::string(path)), 0};

    const std::string_view file = path.substr(path.rfind('/') + 1);
    const std::string name = std::string(UNITS).append(file.substr(0, file.rfind('_')));
    // Only the last character is read, so the colour must be a single digit at the end of the
    // path.
    return {&FigureSources::Instance().Get(name), path.back() - '0'};
}

// Shading is linear in the player's colour, so every colour lies between the black and the white half of the page.
Bitmap Dye(const Bitmap& page, Color colour) {
    // A page 200 rows high gives 100 dyed rows. The white half starts right after as many pixels
    // as the result has, so both pointers stay on the same spot of the two halves.
    Bitmap dyed(page.Width, page.Height / 2);
    const Pixel* black = page.Pixels.data();
    const Pixel* white = black + dyed.Pixels.size();
    // Adding 0.5 makes the cast round to the nearest value: halfway from 0 to 255 gives 128. The
    // share has to lie between 0 and 1, or the result may not fit a byte.
    const auto mix = [](int from, int to, float share) {
        return static_cast<std::uint8_t>(static_cast<float>(from) + static_cast<float>(to - from) * share + 0.5f);
    };
    for (Pixel& pixel : dyed.Pixels) {
        if (black->a > 0) {
            pixel = {mix(black->r, white->r, colour.r), mix(black->g, white->g, colour.g),
                     mix(black->b, white->b, colour.b), black->a};
        }
        ++black;
        ++white;
    }
    return dyed;
}

std::shared_ptr<Texture> GetPage(FigureSource& source, int playerColour) {
    // The lock fails when the colour was never loaded or its last user is gone; then the page is
    // made anew and the entry overwritten.
    if (std::shared_ptr<Texture> page = source.Pages[playerColour].lock()) return page;

    const std::vector<Color>& colours = source.Data.PlayerColours;
    Bitmap bitmap = Bitmap::Load(source.PagePath);
    // The remainder keeps the index inside the list: with 4 colours, player colour 5 takes entry
    // 1.
    if (!colours.empty()) bitmap = Dye(bitmap, colours[static_cast<size_t>(playerColour) % colours.size()]);
    const auto page = std::make_shared<Texture>(std::move(bitmap));
    source.Pages[playerColour] = page;
    return page;
}

}  // namespace

Figure::Figure(Node& node, std::string_view path) : Figure(node, Resolve(path)) {}

// FigurePlayer keeps a reference to the data inside the source, so the source must outlive the
// figure. It does, as nothing takes entries out of the map.
Figure::Figure(Node& node, std::pair<FigureSource*, int> sourceAndColour)
    : Drawable(node),
      FigurePlayer(sourceAndColour.first->Data),
      m_Source(*sourceAndColour.first),
      m_PlayerColour(sourceAndColour.second) {
    EnableUpdate();
}

void Figure::SetColorMatrix(const ColorMatrix& matrix) {
    // The identity is stored as no matrix at all, so that Draw uses the page itself and asks for
    // no recoloured copy.
    m_ColorMatrix = matrix == IDENTITY ? std::nullopt : std::optional(matrix);
}

// Figure data has y pointing down, so D = -1 turns it upright. A = -1 swaps left and right.
Affine Figure::ToNode() const { return {.A = IsMirrored ? -1.0f : 1.0f, .D = -1}; }

// Uses the reach of all animations and not the current pose, so the bounds do not change while the
// figure moves.
Rect Figure::Bounds() const { return ToNode().Around(m_Source.Reach); }

void Figure::Draw(Painter& painter) {
    // A source that failed to load has no pieces; leaving here also keeps its page from being
    // requested.
    if (m_Source.Data.Pieces.empty()) return;
    if (!m_Page) m_Page = GetPage(m_Source, m_PlayerColour);
    Texture& page = m_ColorMatrix ? m_Page->Recoloured(*m_ColorMatrix) : *m_Page;

    for (const FigureData::PlacedPiece& placed : PlacePieces()) {
        if (placed.Alpha <= 0) continue;
        const Affine toNode = ToNode() * placed.Transform;
        // The same coordinates go into the place on the figure and the area on the page, which
        // ties each corner to its part of the picture.
        const auto corner = [&](float x, float y) {
            return Vertex{
                toNode(placed.Shown->Place.At({x, y})), placed.Shown->Source.At({x, y}), {1, 1, 1, placed.Alpha}};
        };
        painter.Quad(&page, {corner(0, 0), corner(1, 0), corner(1, 1), corner(0, 1)});
    }
}
