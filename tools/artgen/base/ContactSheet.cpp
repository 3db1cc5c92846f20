/*
 * Collects labelled drawings and lays them out row by row in one image, each in a cell with a
 * strip for its label below. Drawings are only stored when added and run in Finish, so they must
 * own what they use. ShowAll feeds it from files, taking sprites from sheets and whole pictures
 * from the Image folder.
 */
#include "base/ContactSheet.h"

#include <cmath>

#include "base/Kind.h"
#include "base/Lettering.h"

namespace {

constexpr double LABEL_HEIGHT = 18;
constexpr size_t LONGEST_LABEL = 22;

}  // namespace

ContactSheet::ContactSheet(Box cell, int columns, Colour ground) : m_Cell(cell), m_Columns(columns), m_Ground(ground) {}

void ContactSheet::Add(std::string label, Drawing drawing) {
    m_Entries.emplace_back(std::move(label), std::move(drawing));
}

// Long labels lose leading words up to an underscore until they fit or have none left. The scale
// never exceeds 1: a 300 by 130 sprite in a 150 by 130 cell gets .5 and becomes 150 by 65.
void ContactSheet::AddFitted(std::string label, const Sprite& sprite) {
    while (label.size() > LONGEST_LABEL && label.find('_') != std::string::npos) label.erase(0, label.find('_') + 1);
    const double scale = std::min({1.0, m_Cell.Width / sprite.Place.Width, m_Cell.Height / sprite.Place.Height});
    const Box into = Box::Around(m_Cell.Middle(), sprite.Place.Width * scale, sprite.Place.Height * scale);
    Add(std::move(label), [into, image = sprite.Pixels](Canvas& canvas) { canvas.Draw(image, into); });
}

Image ContactSheet::Finish() const {
    const double rowHeight = m_Cell.Height + LABEL_HEIGHT;
    // The cast keeps the fraction that ceil needs: 14 entries in 13 columns make 2 rows, not 1.
    const double rows = std::ceil(static_cast<double>(m_Entries.size()) / m_Columns);
    return Render({m_Cell.X, m_Cell.Y, m_Columns * m_Cell.Width, rows * rowHeight}, 1, [&](Canvas& canvas) {
        canvas.Cover(m_Ground);
        for (size_t i = 0; i < m_Entries.size(); ++i) {
            const auto& [label, drawing] = m_Entries[i];
            // Shifts the origin so that every drawing uses the same cell coordinates. Nothing
            // clips it, so a drawing that is too large spills into its neighbours.
            const auto cell = canvas.At({(i % m_Columns) * m_Cell.Width, (i / m_Columns) * rowHeight});
            drawing(canvas);
            const Path words =
                Lettering(label, FONT::Text, 13, {m_Cell.Middle().X, m_Cell.Bottom() + LABEL_HEIGHT / 2});
            // Stroked first, so the fill covers the inner half of the line and leaves the letters
            // at full weight.
            canvas.Stroke(words, 3, INK);
            canvas.Fill(words, CREAM);
        }
    });
}

Image ShowAll(const std::vector<std::filesystem::path>& files) {
    ContactSheet contact({0, 0, 150, 130}, 13, Rgb(0x3b6f8f));
    for (const std::filesystem::path& file : files) {
        if (file.extension() == ".sheet") {
            for (const auto& [name, sprite] : Sheet::Load(file)) contact.AddFitted(name, sprite);
        } else if (*file.lexically_relative(TheFolders().Package).begin() == "Image") {
            const Image image = Image::Load(file);
            // AddFitted uses only the size of this box, not its position.
            contact.AddFitted(file.stem(), {image, Box::Around({}, image.Width(), image.Height())});
        }
    }
    return contact.Finish();
}
