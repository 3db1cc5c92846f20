#pragma once

#include <map>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "engine/base/BaseSingleton.h"
#include "engine/draw/Texture.h"

// The packaged pictures. What has been loaded is kept to the end, so sprites are passed on as plain pointers.
// Paths ignore case, sprite names don't. A missing picture is null, and null is drawn as nothing.
class Pictures : public BaseSingleton<Pictures> {
public:
    // From "Plist/<sheet>.sheet"; the sheet "Event" is "Event/Event".
    const Sprite* Find(std::string_view sheet, std::string_view name);
    // The whole picture "<path>.png" or ".jpg", such as "Image/Scene/Menu".
    const Sprite* Whole(std::string_view path);
    // A piece of the skin by its role.
    const Sprite* Skin(std::string_view role) { return Find("UI/Skin", role); }
    // Reads the list of the sheet's sprites now. A page takes no memory until something on it is drawn.
    void Preload(std::string_view sheet);
    // Frees the memory of the whole pictures. Their sprites stay good, and are read again when they are drawn.
    void UnloadWholes();

private:
    struct Sheet {
        std::vector<std::unique_ptr<Texture>> Pages;
        std::map<std::string, Sprite, std::less<>> Sprites;
    };

    Sheet& GetSheet(std::string_view path);

    std::map<std::string, Sheet> m_Sheets;
    std::map<std::string, Sheet> m_Wholes;
};
