/*
 * Turns a line of text into a reusable outline with Cairo and FreeType. The text is set once on a
 * one-pixel scratch canvas and its outline copied; the returned Path replays that copy, moved and
 * scaled, and needs neither the font nor the lock.
 */
#include "base/Lettering.h"

#include <cairo-ft.h>

#include <array>
#include <memory>
#include <mutex>

#include "base/Kind.h"

namespace {

struct FontFile {
    const char* Name;
    int Face;
    double CapitalHeight;
};
// Indexed by FONT, so the order must match the enum.
constexpr std::array<FontFile, 4> FONT_FILES{
    {{"Title.ttf", 0, .70}, {"Text.ttf", 0, .64}, {"TitleChinese.ttc", 2, .76}, {"TextChinese.ttc", 2, .76}}};

// Fonts stay open until the program ends.
cairo_font_face_t* OpenFont(FONT font) {
    static FT_Library library = nullptr;
    static std::array<cairo_font_face_t*, FONT_FILES.size()> faces{};
    cairo_font_face_t*& face = faces[static_cast<size_t>(font)];
    if (face) return face;

    const FontFile& file = FONT_FILES[static_cast<size_t>(font)];
    const std::filesystem::path path = TheFolders().Package / "Fonts" / file.Name;
    FT_Face opened = nullptr;
    if ((!library && FT_Init_FreeType(&library)) || FT_New_Face(library, path.c_str(), file.Face, &opened)) {
        throw std::runtime_error(path.string() + ": cannot be read");
    }
    // The Cairo face goes on using `opened`, which therefore must not be closed while the face is
    // in use.
    return face = cairo_ft_font_face_create_for_ft_face(opened, FT_LOAD_NO_HINTING);
}

}  // namespace

Path Lettering(const std::string& text, FONT font, double size, Point middle) {
    // Jobs run side by side, while the library and the faces in OpenFont are shared.
    static std::mutex freeType;
    const std::scoped_lock lock(freeType);

    // Set large and scaled afterwards, so that no advance is rounded to whole pixels.
    constexpr double SET_SIZE = 512;
    const Image scratch(1, 1);
    const Canvas canvas(scratch, {0, 0, 1, 1});
    cairo_t* setter = canvas.Context();
    cairo_set_font_face(setter, OpenFont(font));
    cairo_set_font_size(setter, SET_SIZE);
    cairo_text_extents_t extents;
    cairo_text_extents(setter, text.c_str(), &extents);
    // Puts the baseline half a capital's height below 0,0: for Title 512 * .70 / 2 = 179.2.
    cairo_move_to(setter, -extents.x_advance / 2, SET_SIZE * FONT_FILES[static_cast<size_t>(font)].CapitalHeight / 2);
    cairo_text_path(setter, text.c_str());

    // Copies of the Path share this outline, and the last one frees it.
    const std::shared_ptr<cairo_path_t> outline(cairo_copy_path(setter), cairo_path_destroy);
    return [=](cairo_t* cr) {
        cairo_save(cr);
        cairo_translate(cr, middle.X, middle.Y);
        cairo_scale(cr, size / SET_SIZE, size / SET_SIZE);
        cairo_append_path(cr, outline.get());
        cairo_restore(cr);
    };
}
