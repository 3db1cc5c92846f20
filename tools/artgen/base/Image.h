#pragma once

#include <cairo.h>

#include <cstdint>
#include <filesystem>
#include <memory>
#include <vector>

struct PixelBox {
    int X = 0, Y = 0, Width = 0, Height = 0;
};

// Pixels in cairo's format: premultiplied 0xAARRGGBB. Copies share their pixels.
class Image {
public:
    Image(int width, int height);
    static Image Load(const std::filesystem::path& png);
    static Image FromStraight(int width, int height, const uint8_t* rgba);

    int Width() const { return cairo_image_surface_get_width(Surface()); }
    int Height() const { return cairo_image_surface_get_height(Surface()); }
    cairo_surface_t* Surface() const { return m_Surface.get(); }
    uint32_t* Row(int y) const;

    PixelBox UsedBox() const;  // empty if every pixel is clear
    Image Cut(PixelBox box) const;
    void Paste(const Image& other, int x, int y);

    // RGBA bytes with straight alpha. Clear pixels take a neighbour's colour, or filtering would darken the edges.
    std::vector<uint8_t> ToStraight() const;
    void Save(const std::filesystem::path& png) const;

private:
    explicit Image(cairo_surface_t* surface);

    std::shared_ptr<cairo_surface_t> m_Surface;
};
