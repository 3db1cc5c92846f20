/*
 * Keeps pixels in a cairo surface and converts them at the borders: FromStraight multiplies colour
 * by alpha on the way in, and ToStraight divides it out again for Save. Cut and Paste copy raw
 * premultiplied pixels between images. Code that writes through Row must mark the surface dirty
 * afterwards, since cairo cannot see such writes.
 */
#include "base/Image.h"

#include <png.h>

#include <algorithm>
#include <cstring>
#include <stdexcept>

namespace {

// Each clear pixel takes the colour of its most opaque neighbour among the eight around it. Alpha
// stays 0, so a filled pixel is never a source itself; the colour spreads by one pixel only and
// the work can be done in place.
void BleedIntoClearPixels(std::vector<uint8_t>& rgba, int width, int height) {
    const auto at = [&](int x, int y) { return &rgba[(static_cast<size_t>(y) * width + x) * 4]; };
    for (int y = 0; y < height; ++y) {
        for (int x = 0; x < width; ++x) {
            uint8_t* pixel = at(x, y);
            if (pixel[3] > 0) continue;
            const uint8_t* strongest = pixel;
            for (int nearY = std::max(0, y - 1); nearY <= std::min(height - 1, y + 1); ++nearY) {
                for (int nearX = std::max(0, x - 1); nearX <= std::min(width - 1, x + 1); ++nearX) {
                    if (at(nearX, nearY)[3] > strongest[3]) strongest = at(nearX, nearY);
                }
            }
            if (strongest != pixel) std::memcpy(pixel, strongest, 3);
        }
    }
}

}  // namespace

// Takes over the surface, which is destroyed with the last Image that shares it.
Image::Image(cairo_surface_t* surface) : m_Surface(surface, cairo_surface_destroy) {}

Image::Image(int width, int height) : Image(cairo_image_surface_create(CAIRO_FORMAT_ARGB32, width, height)) {}

Image Image::Load(const std::filesystem::path& png) {
    Image image(cairo_image_surface_create_from_png(png.c_str()));
    // Cairo reports a failed read through the surface's status, not with a null pointer.
    if (cairo_surface_status(image.Surface())) throw std::runtime_error(png.string() + ": cannot be read");
    return image;
}

Image Image::FromStraight(int width, int height, const uint8_t* rgba) {
    Image image(width, height);
    uint32_t* pixel = image.Row(0);
    // One index can run through all rows because ARGB32 rows are 4 bytes a pixel without padding.
    for (int i = 0; i < width * height; ++i, rgba += 4) {
        const uint32_t alpha = rgba[3];
        // Adding 127 rounds to the nearest value: 200 at alpha 128 gives 25727 / 255 = 100.
        const auto channel = [&](int index) { return (rgba[index] * alpha + 127) / 255; };
        pixel[i] = alpha << 24 | channel(0) << 16 | channel(1) << 8 | channel(2);
    }
    cairo_surface_mark_dirty(image.Surface());
    return image;
}

uint32_t* Image::Row(int y) const {
    return reinterpret_cast<uint32_t*>(cairo_image_surface_get_data(Surface())) + static_cast<size_t>(y) * Width();
}

PixelBox Image::UsedBox() const {
    const int width = Width(), height = Height();
    // Starts inside out, so the first used pixel sets all four sides and `right` stays -1 if there
    // is none.
    int left = width, top = height, right = -1, bottom = -1;
    for (int y = 0; y < height; ++y) {
        const uint32_t* row = Row(y);
        for (int x = 0; x < width; ++x) {
            if (row[x] == 0) continue;
            left = std::min(left, x);
            right = std::max(right, x);
            top = std::min(top, y);
            bottom = y;
        }
    }
    return right < 0 ? PixelBox{} : PixelBox{left, top, right - left + 1, bottom - top + 1};
}

// Pasting at a negative offset brings the box's corner to 0, 0. Parts of the box outside this
// image stay clear.
Image Image::Cut(PixelBox box) const {
    Image cut(box.Width, box.Height);
    cut.Paste(*this, -box.X, -box.Y);
    return cut;
}

// Overwrites, clear pixels included, and does not blend. Only the overlap is copied: at x = -3 the
// copy starts at column 0 here and column 3 of `other`.
void Image::Paste(const Image& other, int x, int y) {
    const int left = std::max(0, x), right = std::min(Width(), x + other.Width());
    const int bottom = std::min(Height(), y + other.Height());
    for (int row = std::max(0, y); row < bottom && left < right; ++row) {
        std::copy_n(other.Row(row - y) + left - x, right - left, Row(row) + left);
    }
    cairo_surface_mark_dirty(Surface());
}

std::vector<uint8_t> Image::ToStraight() const {
    const size_t count = static_cast<size_t>(Width()) * Height();
    std::vector<uint8_t> rgba(count * 4);
    const uint32_t* pixels = Row(0);
    for (size_t i = 0; i < count; ++i) {
        const uint32_t alpha = pixels[i] >> 24;
        // Clear pixels stay all zero here, which also avoids a division by 0.
        if (alpha == 0) continue;
        for (int channel = 0; channel < 3; ++channel) {
            const uint32_t value = pixels[i] >> (16 - 8 * channel) & 255;
            // Undoes the multiplication as far as rounding allows: 100 at alpha 128 gives 25564 /
            // 128 = 199. The cap matters for a channel larger than its alpha, which would overflow
            // the byte.
            rgba[i * 4 + channel] = alpha == 255 ? value : std::min(255u, (value * 255 + alpha / 2) / alpha);
        }
        rgba[i * 4 + 3] = alpha;
    }
    BleedIntoClearPixels(rgba, Width(), Height());
    return rgba;
}

void Image::Save(const std::filesystem::path& png) const {
    png_image header{};
    header.version = PNG_IMAGE_VERSION;
    header.width = Width();
    header.height = Height();
    header.format = PNG_FORMAT_RGBA;
    header.flags = PNG_IMAGE_FLAG_FAST;  // quicker to write and to load, for a somewhat larger file
    // A stride of 0 tells libpng that the rows are packed tightly, as ToStraight leaves them.
    if (!png_image_write_to_file(&header, png.c_str(), 0, ToStraight().data(), 0, nullptr)) {
        throw std::runtime_error(png.string() + ": " + header.message);
    }
}
