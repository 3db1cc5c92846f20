#pragma once

#include <array>

#include "base/Canvas.h"
#include "figures/Book.h"

// Cloth and roofs of the players, by the number of their PLAYER_COLOR.
constexpr std::array PLAYER_COLOURS{Rgb(0x9aa0a8), Rgb(0x2f7be0), Rgb(0xdd3b3b), Rgb(0x3fae4a),
                                    Rgb(0x9a55d8), Rgb(0xef8a2c), Rgb(0x2cc0c4)};
constexpr Colour NOBODY = PLAYER_COLOURS[0], BLUE = PLAYER_COLOURS[1], RED = PLAYER_COLOURS[2];

// Draws the parts of a book in a set of named colours. One routine shades every shape, which keeps all art alike.
class PartPainter {
public:
    PartPainter(const Book& book, Colour player);

    // What derives from a changed colour changes with it. Keys that name no colour are ignored.
    PartPainter Recoloured(const Settings& changes) const;
    // A name or #rrggbb; then *0.7 for darker, - for its shadow, + for its light.
    Colour Resolve(const std::string& text) const;

    void Draw(Canvas& canvas, const std::string& part, bool isBeaten = false) const;
    bool ChangesWhenBeaten(const std::string& part) const;

private:
    void DrawShape(Canvas& canvas, const Shape& shape) const;
    void DrawSolid(Canvas& canvas, const Shape& shape) const;

    const Book* m_Book;
    std::map<std::string, Colour> m_Colours;
};
