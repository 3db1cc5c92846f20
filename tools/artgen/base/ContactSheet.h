#pragma once

#include "base/Sprite.h"

// A grid of labelled pictures, for judging them by eye.
class ContactSheet {
public:
    // `cell` is what each drawing may cover.
    ContactSheet(Box cell, int columns, Colour ground);

    void Add(std::string label, Drawing drawing);
    void AddFitted(std::string label, const Sprite& sprite);  // in the middle of its cell, shrunk if need be
    Image Finish() const;

private:
    Box m_Cell;
    int m_Columns;
    Colour m_Ground;
    std::vector<std::pair<std::string, Drawing>> m_Entries;
};

// Every sprite of the sheets and every whole picture among these files of the package.
Image ShowAll(const std::vector<std::filesystem::path>& files);
