#pragma once

#include <string_view>

#include "engine/base/BaseSingleton.h"
#include "engine/draw/Pictures.h"

// The game's pictures by sheet and name. What is missing is null, and shows nothing.
class ManagerTexture : public BaseSingleton<ManagerTexture> {
public:
    // Reads the sheets that every game needs.
    void Init();

    const Sprite* GetPlistSprite(std::string_view plistPath, std::string_view spriteName) const {
        return Pictures::Instance().Find(plistPath, spriteName);
    }
    // A whole picture, such as "Image/Scene/Menu".
    const Sprite* GetSprite(std::string_view path) const { return Pictures::Instance().Whole(path); }
};
