// What lies on a cell for some turns: tombs, chests, fires, clouds.

#include "base/ContactSheet.h"
#include "figures/Rig.h"
#include "terrain/Cell.h"

namespace {

struct Element {
    std::string Design, Figure;
    Point Origin;
};

std::vector<Element> ReadElements() {
    std::vector<Element> elements;
    // A line gives the design, the figure's name and the origin: "Tomb Grave 0,12" reads design
    // "Tomb" from the book and writes "Element/Grave". A line with fewer than three words throws.
    ReadLines(TheFolders().Project / "art/terrain/elements.txt", [&](const Words& words) {
        elements.push_back({words[0], "Element/" + words.at(1), ToPoint(words.at(2))});
    });
    return elements;
}

std::vector<Job> PlanElements() {
    std::vector<Job> jobs;
    for (const Element& element : ReadElements()) {
        // Copies the element, because the list it comes from ends with this function.
        jobs.push_back({element.Design, [element](Output& output) {
                            const Puppet puppet(Book::Places(), element.Design);
                            Rig::FromPuppet(puppet, element.Origin, false).Write(output, element.Figure);
                        }});
    }
    return jobs;
}

// Every animation half-way through, on a bare cell.
Image ShowElements(const std::vector<std::filesystem::path>&) {
    ContactSheet contact({-66, -100, 132, 160}, 12, Rgb(0x8abb52));
    for (const Element& element : ReadElements()) {
        // The figure comes from the package, so the sheet shows what was last written there, not
        // what the current art would give.
        const PackagedFigure figure(TheFolders().Package / "Skeleton" / (element.Figure + ".figure"), 0);
        for (const FigureData::Animation& animation : figure.Data().Animations) {
            contact.Add(element.Design + " " + animation.Name, [=](Canvas& canvas) {
                canvas.Stroke(CellOutline(), 1.2, INK.Alpha(.25));
                // The same origin that PlanElements hands to the rig, so the figure sits in the
                // cell outline as placed by the list.
                const auto placed = canvas.At(element.Origin);
                figure.Draw(canvas, animation.Name, .5);
            });
        }
    }
    return contact.Finish();
}

const Kind ELEMENTS("elements", {"art/terrain/elements.txt", "art/places", "art/figures/parts", "tools/artgen/figures"},
                    PlanElements, ShowElements);

}  // namespace
