/*
 * A texture gets its pixels from a bitmap it was given, from a function that makes them on demand,
 * or from being painted into. Upload creates the renderer's copy once per window serial and then
 * drops the bitmap if it can be made again. Halved, Blurred and Recoloured give further textures
 * that this one owns and that make their pixels from it. Each change in what is held ends in
 * CountBytes, which keeps the shared total.
 */
#include "engine/draw/Texture.h"

#include <SDL.h>
#include <SDL_image.h>

#include <algorithm>
#include <cassert>

#include "engine/Files.h"
#include "engine/Window.h"
#include "engine/base/Log.h"
#include "engine/draw/OpenGl.h"

namespace {

// Sums bitmaps in memory and uploaded textures, so one that is held both ways counts twice.
std::size_t bytesInUse = 0;

// Colours go to the renderer multiplied by their alpha, so that filtering draws no fringes around shapes,
// and blue first, as screens have them.
void Send(SDL_Texture& texture, int x, int y, const Bitmap& bitmap) {
    std::vector<Pixel> pixels = bitmap.Pixels;
    if (Window::Instance().IsPremultiplied()) {
        for (Pixel *p = pixels.data(), *end = p + pixels.size(); p != end; ++p) {
            if (p->a == 255) continue;
            // Adding 127 rounds to the nearest value: 100 at alpha 129 gives 13027 / 255 = 51,
            // where plain division would give 50.
            p->r = static_cast<std::uint8_t>((p->r * p->a + 127) / 255);
            p->g = static_cast<std::uint8_t>((p->g * p->a + 127) / 255);
            p->b = static_cast<std::uint8_t>((p->b * p->a + 127) / 255);
        }
    }
    for (Pixel& pixel : pixels) std::swap(pixel.r, pixel.b);
    const SDL_Rect area{x, y, bitmap.Width, bitmap.Height};
    SDL_UpdateTexture(&texture, &area, pixels.data(), bitmap.Width * static_cast<int>(sizeof(Pixel)));
}

// The mean colour, in which each pixel counts as much as it covers.
class Mean {
public:
    void Add(const Pixel& p) {
        m_R += p.r * p.a;
        m_G += p.g * p.a;
        m_B += p.b * p.a;
        m_A += p.a;
        ++m_Count;
    }
    Pixel Get() const {
        // Clear pixels carry no colour, and without this the division below would be by zero. One
        // opaque red and one clear pixel give full red at alpha 255 / 2 = 127.
        if (m_A == 0) return {};
        return {static_cast<std::uint8_t>(m_R / m_A), static_cast<std::uint8_t>(m_G / m_A),
                static_cast<std::uint8_t>(m_B / m_A), static_cast<std::uint8_t>(m_A / m_Count)};
    }

private:
    int m_R = 0, m_G = 0, m_B = 0, m_A = 0, m_Count = 0;
};

// Takes the mean of the 3 by 3 pixels around each one. At the border the window shrinks, so a
// corner averages four pixels. The result goes into a second bitmap, as later means still need the
// sharp neighbours.
Bitmap Smoothed(const Bitmap& sharp) {
    Bitmap smooth(sharp.Width, sharp.Height);
    for (int y = 0; y < sharp.Height; ++y) {
        for (int x = 0; x < sharp.Width; ++x) {
            Mean mean;
            for (int row = std::max(y - 1, 0); row <= std::min(y + 1, sharp.Height - 1); ++row)
                for (int column = std::max(x - 1, 0); column <= std::min(x + 1, sharp.Width - 1); ++column)
                    mean.Add(sharp.At(column, row));
            smooth.At(x, y) = mean.Get();
        }
    }
    return smooth;
}

Bitmap Transformed(Bitmap bitmap, const ColorMatrix& matrix) {
    for (Pixel& pixel : bitmap.Pixels) {
        if (pixel.a == 0) continue;
        // Copies the pixel, so that each channel is worked out from the old values. The clamp
        // matters because converting a float outside the range of a byte is undefined.
        const auto channel = [p = pixel](const float* row) {
            const float value = row[0] * p.r + row[1] * p.g + row[2] * p.b + row[3] * p.a + 0.5f;
            return static_cast<std::uint8_t>(value < 0 ? 0 : value > 255 ? 255 : value);
        };
        pixel = {channel(matrix[0].data()), channel(matrix[1].data()), channel(matrix[2].data()),
                 channel(matrix[3].data())};
    }
    return bitmap;
}

Bitmap LoadOrWarn(const std::string& packagedPath) {
    Bitmap bitmap = Bitmap::Load(packagedPath);
    if (bitmap.Pixels.empty()) Log::Warning("picture \"{0}\" cannot be read, nothing is drawn for it", packagedPath);
    return bitmap;
}

}  // namespace

Bitmap::Bitmap(int width, int height, Pixel fill)
    : Width(width), Height(height), Pixels(static_cast<std::size_t>(width) * height, fill) {}

Bitmap Bitmap::Load(const std::string& packagedPath) {
    SDL_Surface* surface = IMG_Load(Package::Locate(packagedPath).value_or("").c_str());
    if (!surface) return {};
    SDL_Surface* converted = SDL_ConvertSurfaceFormat(surface, SDL_PIXELFORMAT_RGBA32, 0);
    SDL_FreeSurface(surface);
    if (!converted) return {};

    Bitmap bitmap(converted->w, converted->h);
    // Copies by rows, since the surface may pad its rows to `pitch` while the bitmap has no gaps.
    SDL_ConvertPixels(bitmap.Width, bitmap.Height, SDL_PIXELFORMAT_RGBA32, converted->pixels, converted->pitch,
                      SDL_PIXELFORMAT_RGBA32, bitmap.Pixels.data(), bitmap.Width * 4);
    SDL_FreeSurface(converted);
    return bitmap;
}

bool Bitmap::Save(const std::string& path) const {
    constexpr int JPEG_QUALITY = 85;
    // The surface borrows the pixels without copying them, so they must outlive it, and freeing it
    // leaves them alone.
    SDL_Surface* surface = SDL_CreateRGBSurfaceWithFormatFrom(const_cast<Pixel*>(Pixels.data()), Width, Height, 32,
                                                              Width * 4, SDL_PIXELFORMAT_RGBA32);
    const bool isJpeg = path.ends_with(".jpg");
    const bool isSaved = surface && (isJpeg ? IMG_SaveJPG(surface, path.c_str(), JPEG_QUALITY)
                                            : IMG_SavePNG(surface, path.c_str())) == 0;
    SDL_FreeSurface(surface);
    return isSaved;
}

Bitmap Bitmap::Halved() const {
    // Rounds up so that an odd edge is kept: a width of 5 gives 3, and the last column is averaged
    // with itself.
    Bitmap half((Width + 1) / 2, (Height + 1) / 2);
    Pixel* out = half.Pixels.data();
    for (int y = 0; y < Height; y += 2) {
        const Pixel* upper = &At(0, y);
        const Pixel* lower = &At(0, std::min(y + 1, Height - 1));
        for (int x = 0; x < Width; x += 2) {
            const int next = x + 1 < Width ? x + 1 : x;
            Mean mean;
            mean.Add(upper[x]);
            mean.Add(upper[next]);
            mean.Add(lower[x]);
            mean.Add(lower[next]);
            *out++ = mean.Get();
        }
    }
    return half;
}

Texture::Texture(Bitmap bitmap) : m_Bitmap(std::move(bitmap)) { CountBytes(); }

Texture::Texture(std::string packagedPath) : m_Make([path = std::move(packagedPath)] { return LoadOrWarn(path); }) {}

Texture::Texture(std::function<Bitmap()> make, float reduction) : m_Make(std::move(make)), m_Reduction(reduction) {}

Texture::Texture(int side) : HasLevels(false), m_Size(Vector2{1, 1} * static_cast<float>(side)), m_TargetSide(side) {}

Texture::~Texture() {
    DropUpload();
    DropBitmap();
}

// For textures that can make their pixels again; one built from a bitmap would lose its only copy.
// The size is kept, so SourceSize needs no reading afterwards. References from Halved, Blurred and
// Recoloured end here.
void Texture::Unload() {
    DropUpload();
    DropBitmap();
    m_Halved.reset();
    m_Blurred.reset();
    m_Recoloured.clear();
}

void Texture::DropUpload() {
    // A renderer takes its textures with it, so one from an earlier window must not be destroyed
    // again. The byte count is left to DropBitmap, which both callers run next.
    if (m_Uploaded && m_WindowSerial == Window::Serial()) SDL_DestroyTexture(m_Uploaded);
    m_Uploaded = nullptr;
    m_UploadedPixels = 0;
    m_WindowSerial = 0;
}

void Texture::DropBitmap() {
    std::exchange(m_Bitmap, {});  // after a reset(), GCC 14 warns that the bitmap is read unset
    CountBytes();
}

void Texture::CountBytes() {
    const std::size_t pixels = m_UploadedPixels + (m_Bitmap ? m_Bitmap->Pixels.size() : 0);
    // Replaces this texture's old share of the total with the new one. With 256 by 256 pixels both
    // uploaded and in memory, that is 524288 bytes, and half of it once the bitmap goes.
    bytesInUse -= std::exchange(m_Bytes, pixels * sizeof(Pixel));
    bytesInUse += m_Bytes;
}

const Bitmap& Texture::GetBitmap() {
    if (!m_Bitmap) {
        m_Bitmap = m_Make();
        CountBytes();
    }
    m_Size = Vector2{static_cast<float>(m_Bitmap->Width), static_cast<float>(m_Bitmap->Height)};
    return *m_Bitmap;
}

// Pixels made here are not kept, so a derived texture can read its source without filling the
// source's memory.
Bitmap Texture::CopyBitmap() const { return m_Bitmap ? *m_Bitmap : m_Make(); }

Vector2 Texture::SourceSize() {
    if (!m_Size) GetBitmap();
    // Scales back to the pixels of the original: a half that is 100 wide reports 200, so source
    // coordinates fit each level.
    return *m_Size * m_Reduction;
}

void Texture::Write(int x, int y, const Bitmap& patch) {
    // A patch would be lost when the bitmap is dropped and made again. The patch must also lie
    // within the bitmap, as the copy checks no bounds.
    assert(!m_Make);
    if (patch.Pixels.empty()) return;
    for (int row = 0; row < patch.Height; ++row) std::copy_n(&patch.At(0, row), patch.Width, &m_Bitmap->At(x, y + row));
    // The patch is not searched for clear pixels, so the texture counts as translucent from now
    // on.
    m_IsOpaque = false;
    m_Halved.reset();
    if (m_Uploaded && m_WindowSerial == Window::Serial()) Send(*m_Uploaded, x, y, patch);
}

Texture& Texture::Recoloured(const ColorMatrix& matrix) {
    for (const auto& [known, texture] : m_Recoloured)
        if (known == matrix) return *texture;
    const auto make = [this, matrix] { return Transformed(CopyBitmap(), matrix); };
    // Held by pointer, so references given out earlier stay good when the list grows.
    return *m_Recoloured.emplace_back(matrix, std::make_unique<Texture>(make, m_Reduction)).second;
}

Texture& Texture::Halved() {
    const auto make = [this] { return m_Bitmap ? m_Bitmap->Halved() : m_Make().Halved(); };
    if (!m_Halved) m_Halved = std::make_unique<Texture>(make, m_Reduction * 2);
    return *m_Halved;
}

Texture& Texture::Blurred() {
    // Two halvings leave a quarter of the size, which makes smoothing cheap and wide: two passes
    // reach 2 pixels, or 8 of the original.
    const auto make = [this] { return Smoothed(Smoothed(Halved().CopyBitmap().Halved())); };
    if (!m_Blurred) m_Blurred = std::make_unique<Texture>(make, m_Reduction * 4);
    return *m_Blurred;
}

std::size_t Texture::BytesInUse() { return bytesInUse; }

void Texture::Create(int access, int width, int height) {
    m_Uploaded = SDL_CreateTexture(Window::Instance().Renderer(), SDL_PIXELFORMAT_BGRA32, access, width, height);
    if (m_Uploaded) OpenGl::StoreBlueFirst(*Window::Instance().Renderer(), *m_Uploaded);
    m_UploadedPixels = static_cast<std::size_t>(width) * height;
    CountBytes();
}

SDL_Texture* Texture::Upload() {
    // Also returns a null left by a failed attempt, so creation is not tried again on every draw
    // for the same window.
    if (m_WindowSerial == Window::Serial()) return m_Uploaded;
    m_WindowSerial = Window::Serial();
    if (m_TargetSide > 0) {
        Create(SDL_TEXTUREACCESS_TARGET, m_TargetSide, m_TargetSide);
        m_IsOpaque = true;
        return m_Uploaded;
    }

    const Bitmap& bitmap = GetBitmap();
    Create(SDL_TEXTUREACCESS_STATIC, bitmap.Width, bitmap.Height);
    if (!m_Uploaded) return nullptr;
    SDL_SetTextureScaleMode(m_Uploaded, SDL_ScaleModeLinear);
    Send(*m_Uploaded, 0, 0, bitmap);
    m_IsOpaque = std::ranges::all_of(bitmap.Pixels, [](const Pixel& p) { return p.a == 255; });
    if (m_Make) {
        // Must come before DropBitmap: the half is made from the bitmap still in memory, and
        // otherwise the source would be made a second time.
        if (HasLevels) Halved().SourceSize();  // made now, so that zooming out never waits for a file
        DropBitmap();
    }
    return m_Uploaded;
}

Rect Sprite::Bounds() const {
    const Vector2 size = Size();
    // The pivot is a share of the size: (0.5, 0) on a 100 by 40 sprite gives (-50, 0) to (50, 40).
    return {{-Pivot.x * size.x, -Pivot.y * size.y}, {(1 - Pivot.x) * size.x, (1 - Pivot.y) * size.y}};
}
