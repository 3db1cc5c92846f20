#pragma once

#include <optional>
#include <string>

#include "base/Canvas.h"

// A picture that knows where it lies: `Place` is its box in units, with the pivot at 0,0.
struct Sprite {
    Image Pixels;
    Box Place;
    Point Slice = {};   // the borders that are not stretched, in units: left and right, top and bottom
    double Margin = 0;  // shadow and halo that stand out of a widget's rectangle; part of the slices

    static Sprite Draw(Box place, double density, const Drawing& drawing);
    // As small as the drawing allows.
    static Sprite DrawTight(double density, const Drawing& drawing);
    // Asks for the colour of each pixel's middle.
    static Sprite Compute(Box place, double density, const std::function<Colour(Point)>& colourAt);

    double Density() const { return Pixels.Width() / Place.Width; }
    void DrawOn(Canvas& canvas) const { canvas.Draw(Pixels, Place); }
    Sprite Trimmed() const;
    Sprite Cut(PixelBox box) const;
};

// Several images on one, far enough apart for filtering.
struct Atlas {
    Image Page;
    std::vector<PixelBox> Boxes;  // in the order of the images

    static constexpr int MAX_SIDE = 2048;
    // Nothing if they do not fit on one page.
    static std::optional<Atlas> Pack(const std::vector<Image>& images);
};

// Named sprites that the game loads together.
class Sheet {
public:
    using Entry = std::pair<std::string, Sprite>;

    void Add(std::string name, Sprite sprite);
    // What is added from now on shares no page with what came before. The game greys and fogs whole pages,
    // so sprites that are seldom seen together are best kept apart.
    void StartPage();

    // Returns the files written.
    std::vector<std::filesystem::path> Save(const std::filesystem::path& index) const;
    static std::vector<Entry> Load(const std::filesystem::path& index);

private:
    std::vector<std::vector<Entry>> m_Groups{1};
};
