/*
 * Makes sprites, packs them onto pages and writes the pages with a text index that Load can read
 * again. Sheet::Save passes its groups one by one to SavePages, which tries Atlas::Pack and splits
 * the entries when they do not fit. Pixels and units are tied together by the density, so sprites
 * are kept a whole number of pixels wide and high. Pages are numbered across all groups of a
 * sheet.
 */
#include "base/Sprite.h"

#include <cmath>
#include <numeric>
#include <span>
#include <sstream>

#include "base/TextFile.h"

namespace {

constexpr int GAP = 4;  // the game also draws from pages of half the size

// Lays the boxes out in rows, the highest first. Returns the height used.
int Shelve(std::vector<PixelBox>& boxes, int width) {
    // Sorts indices instead of boxes, so the boxes stay in the order of the images.
    std::vector<size_t> order(boxes.size());
    std::iota(order.begin(), order.end(), 0);
    // The first box on a shelf sets its height, so later ones must not be higher. A stable sort
    // gives the same layout for the same input.
    std::ranges::stable_sort(order, std::greater(), [&](size_t i) { return boxes[i].Height; });

    std::vector<PixelBox> shelves;  // Width is what has been filled
    int height = GAP;
    for (const size_t i : order) {
        PixelBox& box = boxes[i];
        // With width 100, boxes of 50x40, 30x40 and 40x20 land at 4,4, at 58,4 and, as 92 + 40 + 4
        // is too much, on a new shelf at 4,48. The height is then 72. A new shelf is not checked
        // against the width, so callers must pass one that holds the widest box and two gaps.
        auto shelf = std::ranges::find_if(shelves, [&](PixelBox s) { return s.Width + box.Width + GAP <= width; });
        if (shelf == shelves.end()) {
            shelf = shelves.insert(shelves.end(), {0, height, GAP, box.Height});
            height += box.Height + GAP;
        }
        box.X = shelf->Width;
        box.Y = shelf->Y;
        shelf->Width += box.Width + GAP;
    }
    return height;
}

void WriteSprite(std::ostream& out, const Sheet::Entry& entry, PixelBox box) {
    const auto& [name, sprite] = entry;
    const double density = sprite.Density();
    // The pivot is written as a share of the size, from the left and from the bottom: a place at
    // -10,-30 of 20 by 40 gives .5 and .25.
    out << "sprite " << name << ' ' << box.X << ' ' << box.Y << ' ' << box.Width << ' ' << box.Height << ' ' << density
        << ' ' << -sprite.Place.X / sprite.Place.Width << ' ' << sprite.Place.Bottom() / sprite.Place.Height;
    const long sides = std::lround(sprite.Slice.X * density), ends = std::lround(sprite.Slice.Y * density);
    const long margin = std::lround(sprite.Margin * density);
    // Either all five numbers are written or none.
    if (sides || ends || margin) out << ' ' << sides << ' ' << ends << ' ' << sides << ' ' << ends << ' ' << margin;
    out << '\n';
}

// Halves the entries until each half fits on a page.
void SavePages(std::span<const Sheet::Entry> entries, const std::filesystem::path& index, std::ostream& out,
               std::vector<std::filesystem::path>& pages) {
    std::vector<Image> images;
    for (const auto& [name, sprite] : entries) images.push_back(sprite.Pixels);
    const std::optional<Atlas> atlas = Atlas::Pack(images);
    if (!atlas) {
        // A single entry cannot be halved, so this also ends the recursion.
        if (entries.size() == 1) throw std::runtime_error(entries[0].first + " is too large for a sheet");
        SavePages(entries.first(entries.size() / 2), index, out, pages);
        SavePages(entries.subspan(entries.size() / 2), index, out, pages);
        return;
    }
    // `pages` holds what was saved so far, so the third page of Cards.sheet is Cards_3.png. The
    // page line must come before its sprites, as Load cuts them from the page named last.
    const std::string page = index.stem().string() + "_" + std::to_string(pages.size() + 1) + ".png";
    atlas->Page.Save(pages.emplace_back(index.parent_path() / page));
    out << "page " << page << '\n';
    for (size_t i = 0; i < entries.size(); ++i) WriteSprite(out, entries[i], atlas->Boxes[i]);
}

}  // namespace

Sprite Sprite::Draw(Box place, double density, const Drawing& drawing) {
    // Widens the box to whole pixels: 10.3 units at density 2 are 20.6 pixels, so 21, or 10.5
    // units. The small deduction keeps a rounding error from adding a pixel.
    place.Width = std::ceil(place.Width * density - 1e-6) / density;
    place.Height = std::ceil(place.Height * density - 1e-6) / density;
    return {Render(place, density, drawing), place};
}

Sprite Sprite::DrawTight(double density, const Drawing& drawing) {
    return Draw(Canvas::Measure(drawing), density, drawing).Trimmed();
}

Sprite Sprite::Compute(Box place, double density, const std::function<Colour(Point)>& colourAt) {
    // An empty drawing supplies pixels of the right size to fill in.
    Sprite sprite = Draw(place, density, [](Canvas&) {});
    for (int y = 0; y < sprite.Pixels.Height(); ++y) {
        uint32_t* row = sprite.Pixels.Row(y);
        for (int x = 0; x < sprite.Pixels.Width(); ++x) {
            const Colour colour = colourAt({place.X + (x + .5) / density, place.Y + (y + .5) / density});
            // Cairo stores colours multiplied by alpha, and byte(1) is the alpha itself. Full red
            // at alpha .5 becomes 0x80800000. Parts outside 0 to 1 would spill into their
            // neighbours.
            const auto byte = [&](double value) { return static_cast<uint32_t>(value * colour.A * 255 + .5); };
            row[x] = byte(1) << 24 | byte(colour.R) << 16 | byte(colour.G) << 8 | byte(colour.B);
        }
    }
    // Cairo has to be told of pixels written without it.
    cairo_surface_mark_dirty(sprite.Pixels.Surface());
    return sprite;
}

Sprite Sprite::Trimmed() const {
    const PixelBox used = Pixels.UsedBox();
    // Leaves a border of one pixel around what is used.
    return Cut({used.X - 1, used.Y - 1, used.Width + 2, used.Height + 2});
}

Sprite Sprite::Cut(PixelBox box) const {
    const double unit = 1 / Density();
    // The place moves along, so the pivot stays on the same spot of the picture. Slice and Margin
    // start again at zero and must be set after cutting.
    return {Pixels.Cut(box), {Place.X + box.X * unit, Place.Y + box.Y * unit, box.Width * unit, box.Height * unit}};
}

std::optional<Atlas> Atlas::Pack(const std::vector<Image>& images) {
    std::vector<PixelBox> boxes;
    int narrowest = 0;
    for (const Image& image : images) {
        boxes.push_back({0, 0, image.Width(), image.Height()});
        narrowest = std::max(narrowest, image.Width() + 2 * GAP);
    }
    int bestWidth = 0, bestArea = 0;
    for (int width = MAX_SIDE; width >= narrowest; width -= 16) {
        const int height = Shelve(boxes, width);
        // Narrower pages tend to need more height, so the search ends here.
        if (height > MAX_SIDE) break;
        // Of equal areas the wider page, found first, is kept.
        if (bestWidth && width * height >= bestArea) continue;
        bestWidth = width;
        bestArea = width * height;
    }
    if (!bestWidth) return {};

    // The boxes still hold the layout of the last width tried, so they are laid out again for the
    // best one.
    Image page(bestWidth, Shelve(boxes, bestWidth));
    for (size_t i = 0; i < images.size(); ++i) page.Paste(images[i], boxes[i].X, boxes[i].Y);
    return Atlas{page, boxes};
}

void Sheet::Add(std::string name, Sprite sprite) { m_Groups.back().emplace_back(std::move(name), std::move(sprite)); }

void Sheet::StartPage() { m_Groups.emplace_back(); }

std::vector<std::filesystem::path> Sheet::Save(const std::filesystem::path& index) const {
    std::ostringstream text;
    std::vector<std::filesystem::path> files;
    for (const std::vector<Entry>& group : m_Groups) {
        // Pack finds no page for an empty group, and halving it would never end.
        if (!group.empty()) SavePages(group, index, text, files);
    }
    WriteText(files.emplace_back(index), text.str());
    return files;
}

std::vector<Sheet::Entry> Sheet::Load(const std::filesystem::path& index) {
    std::vector<Entry> entries;
    std::optional<Image> page;
    ReadLines(index, [&](const Words& words) {
        if (words[0] == "page") {
            page = Image::Load(index.parent_path() / words.at(1));
            return;
        }
        const auto pixels = [&](int i) { return static_cast<int>(ToNumber(words.at(i))); };
        const Image image = page->Cut({pixels(2), pixels(3), pixels(4), pixels(5)});
        const double density = ToNumber(words.at(6)), width = image.Width() / density,
                     height = image.Height() / density;
        // Undoes WriteSprite: .5 and .25 at 20 by 40 give back -10,-30. Slices and margin are not
        // read.
        const Box place{-ToNumber(words.at(7)) * width, (ToNumber(words.at(8)) - 1) * height, width, height};
        entries.emplace_back(words[1], Sprite{image, place});
    });
    return entries;
}
