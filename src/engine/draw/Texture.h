#pragma once

#include <array>
#include <cstdint>
#include <functional>
#include <memory>
#include <optional>
#include <string>
#include <utility>
#include <vector>

#include "engine/draw/Geometry.h"

struct SDL_Texture;

struct Pixel {
    std::uint8_t r = 0, g = 0, b = 0, a = 0;
};

// A picture in memory: rows from the top, straight alpha.
struct Bitmap {
    int Width = 0;
    int Height = 0;
    std::vector<Pixel> Pixels;

    Bitmap() = default;
    Bitmap(int width, int height, Pixel fill = {});
    // Empty if the packaged file is missing or no PNG.
    static Bitmap Load(const std::string& packagedPath);
    // As a PNG, or as a JPEG if the name ends in ".jpg".
    bool Save(const std::string& path) const;

    Pixel& At(int x, int y) { return Pixels[static_cast<std::size_t>(y) * Width + x]; }
    const Pixel& At(int x, int y) const { return Pixels[static_cast<std::size_t>(y) * Width + x]; }
    Bitmap Halved() const;
};

// Each output channel is its row times (r, g, b, a).
using ColorMatrix = std::array<std::array<float, 4>, 4>;

// A picture that can be drawn. It is read and sent to the renderer when first needed, so it costs nothing without
// a window. SDL's renderer has neither shaders nor mipmaps; both are changed copies, made on the CPU and kept here.
// Pixels that can be read or made again are kept only until the renderer has them.
class Texture {
public:
    explicit Texture(Bitmap bitmap);
    explicit Texture(std::string packagedPath);
    explicit Texture(std::function<Bitmap()> make, float reduction = 1);
    // A square for `Painter::PaintInto`. It is opaque, exists only in the renderer and is drawn pixel for pixel.
    explicit Texture(int side);
    Texture(const Texture&) = delete;
    Texture& operator=(const Texture&) = delete;
    ~Texture();

    const Bitmap& GetBitmap();
    // Overwrites the pixels of a texture that was given its bitmap, from (x, y) on.
    // Recoloured and blurred copies stay as they are.
    void Write(int x, int y, const Bitmap& patch);

    Texture& Recoloured(const ColorMatrix& matrix);
    Texture& Halved();
    Texture& Blurred();

    // What coordinates into it are measured in. A reduced copy is addressed like the texture it was made from.
    Vector2 SourceSize();
    float Reduction() const { return m_Reduction; }

    // Frees the pixels of a packaged picture and its copies, until it is next needed.
    void Unload();
    // Of all textures together, here and in the renderer.
    static std::size_t BytesInUse();

    // For the painter.
    SDL_Texture* Upload();
    bool IsOpaque() const { return m_IsOpaque; }

    bool HasLevels = true;  // drawn from halved copies when it appears much smaller than it is

private:
    Bitmap CopyBitmap() const;
    void DropBitmap();
    void Create(int access, int width, int height);
    void DropUpload();
    void CountBytes();

    std::function<Bitmap()> m_Make;
    std::optional<Bitmap> m_Bitmap;
    std::optional<Vector2> m_Size;  // outlasts the bitmap
    int m_TargetSide = 0;
    SDL_Texture* m_Uploaded = nullptr;
    std::size_t m_UploadedPixels = 0;
    std::size_t m_Bytes = 0;
    int m_WindowSerial = 0;  // the upload dies with the window it was made for
    bool m_IsOpaque = false;
    float m_Reduction = 1;
    std::unique_ptr<Texture> m_Halved;
    std::unique_ptr<Texture> m_Blurred;
    std::vector<std::pair<ColorMatrix, std::unique_ptr<Texture>>> m_Recoloured;
};

struct Insets {
    float Left = 0, Top = 0, Right = 0, Bottom = 0;
};

// A part of a texture. All lengths are pixels of that texture.
struct Sprite {
    Texture* Page = nullptr;
    Rect Area;                  // y down
    float Density = 1;          // pixels a unit
    Vector2 Pivot{0.5f, 0.5f};  // from the lower left
    Insets Slices;              // borders that keep their size when the sprite is stretched
    float Margin = 0;           // shadow and glow that stand out of the rectangle it is drawn into

    // In units, without the margin.
    Vector2 Size() const { return {(Area.Width() - 2 * Margin) / Density, (Area.Height() - 2 * Margin) / Density}; }
    // Where it lies in its own size when its pivot is at the origin.
    Rect Bounds() const;
};
