/*
 * Sheets and whole pictures are looked up by lower-case path and read on first request. GetSheet
 * parses a text list into pages and sprites, and Whole wraps a single image file as a sheet of one
 * sprite. Entries stay in their maps even when the file is missing, so a failed search is not
 * repeated. Sprites point at textures owned by their sheet.
 */
#include "engine/draw/Pictures.h"

#include <sstream>

#include "engine/Files.h"
#include "engine/base/Strings.h"

namespace {

Sprite ReadSprite(std::istream& line, Texture& page) {
    Sprite sprite;
    sprite.Page = &page;
    Vector2 size;
    line >> sprite.Area.Min.x >> sprite.Area.Min.y >> size.x >> size.y >> sprite.Density;
    line >> sprite.Pivot.x >> sprite.Pivot.y;
    line >> sprite.Slices.Left >> sprite.Slices.Top >> sprite.Slices.Right >> sprite.Slices.Bottom >> sprite.Margin;
    // The list gives a corner and a size: 10 20 64 32 becomes an area from (10, 20) to (74, 52).
    sprite.Area.Max = sprite.Area.Min + size;
    return sprite;
}

}  // namespace

const Sprite* Pictures::Find(std::string_view sheet, std::string_view name) {
    const auto& sprites = GetSheet(sheet).Sprites;
    const auto found = sprites.find(name);
    return found == sprites.end() ? nullptr : &found->second;
}

const Sprite* Pictures::Whole(std::string_view path) {
    const auto [entry, isNew] = m_Wholes.try_emplace(ToLower(path));
    Sheet& whole = entry->second;
    if (isNew) {
        std::string file = std::string(path) + ".png";
        if (!Package::Locate(file)) file = std::string(path) + ".jpg";
        if (!Package::Locate(file)) return nullptr;
        Sprite& sprite = whole.Sprites[""];
        sprite.Page = whole.Pages.emplace_back(std::make_unique<Texture>(file)).get();
        // Asking for the size reads the file now, as nothing else tells how large the picture is.
        sprite.Area.Max = sprite.Page->SourceSize();
    }
    return whole.Sprites.empty() ? nullptr : &whole.Sprites.begin()->second;
}

void Pictures::Preload(std::string_view sheet) { GetSheet(sheet); }

void Pictures::UnloadWholes() {
    // Unloads the textures but keeps the objects, since sprites already handed out point to them.
    for (const auto& [path, whole] : m_Wholes)
        for (const auto& page : whole.Pages) page->Unload();
}

Pictures::Sheet& Pictures::GetSheet(std::string_view path) {
    std::string name = ToLower(path);
    if (name.find('/') == std::string::npos) name += '/' + name;
    const auto [entry, isNew] = m_Sheets.try_emplace(name);
    Sheet& sheet = entry->second;
    if (!isNew) return sheet;

    const std::string folder = "Plist/" + name.substr(0, name.rfind('/') + 1);
    std::istringstream lines(Package::Read("Plist/" + name + ".sheet").value_or(""));
    for (std::string text; std::getline(lines, text);) {
        std::istringstream line(text);
        std::string kind, word;
        line >> kind >> word;
        if (kind == "page") sheet.Pages.push_back(std::make_unique<Texture>(folder + word));
        // A sprite belongs to the last page named above it; one that comes before the first page
        // is skipped.
        if (kind == "sprite" && !sheet.Pages.empty()) sheet.Sprites[word] = ReadSprite(line, *sheet.Pages.back());
    }
    return sheet;
}
