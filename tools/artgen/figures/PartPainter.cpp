#include "figures/PartPainter.h"

#include <cmath>
#include <set>

namespace {

using FORM = Shape::FORM;

std::string ColourName(const std::string& text) { return text.substr(0, text.find_first_of("*+-")); }

bool IsSolid(const Shape& shape) { return shape.Form <= FORM::Stick; }

Path Outline(const Shape& shape) {
    const Point a = shape.Points[0], b = shape.Points[1];
    switch (shape.Form) {
        case FORM::Poly: return Polygon(shape.Points);
        case FORM::Oval: return Oval(a, b.X, b.Y, shape.Option("turn").value_or(0));
        case FORM::Box: return RoundBox({a.X, a.Y, b.X, b.Y}, shape.Numbers.empty() ? 2 : shape.Numbers[0]);
        case FORM::Stick: {
            const double half = shape.Numbers[0] / 2 / std::max(1e-6, std::hypot(b.X - a.X, b.Y - a.Y));
            const double x = (a.Y - b.Y) * half, y = (b.X - a.X) * half;
            return Polygon({{a.X + x, a.Y + y}, {b.X + x, b.Y + y}, {b.X - x, b.Y - y}, {a.X - x, a.Y - y}});
        }
        default: return Blob(shape.Points);
    }
}

// Mirrored parts keep their light at the upper left.
double Rightwards(const Canvas& canvas) { return canvas.IsMirrored() ? -1 : 1; }

void AddShine(Canvas& canvas, Box box, double strength) {
    const Colour none = WHITE.Alpha(0);
    const Stops streaks{{.28, none}, {.36, WHITE.Alpha(strength)},     {.44, none},
                        {.62, none}, {.68, WHITE.Alpha(strength / 2)}, {.74, none}};
    canvas.Cover(Paint::Linear({box.X, box.Y}, {box.Right(), box.Bottom()}, streaks));
}

}  // namespace

PartPainter::PartPainter(const Book& book, Colour player)
    : m_Book(&book), m_Colours{{"team", player}, {"team2", player.Times(.66)}} {
    for (const auto& [name, value] : book.Palette) m_Colours[name] = Resolve(value);
}

PartPainter PartPainter::Recoloured(const Settings& changes) const {
    PartPainter painter = *this;
    if (changes.empty()) return painter;
    std::set<std::string> changed;
    for (const auto& [name, value] : m_Book->Palette) {
        if (changes.contains(name)) {
            painter.m_Colours[name] = Resolve(changes.at(name));
        } else if (changed.contains(ColourName(value))) {
            painter.m_Colours[name] = painter.Resolve(value);
        } else {
            continue;
        }
        changed.insert(name);
    }
    return painter;
}

Colour PartPainter::Resolve(const std::string& text) const {
    const std::string name = ColourName(text);
    const auto named = m_Colours.find(name);
    Colour colour = named == m_Colours.end() ? ToColour(name) : named->second;

    const size_t signs = std::min(text.find_first_of("+-"), text.size());
    if (signs > name.size()) colour = colour.Times(ToNumber(text.substr(name.size() + 1, signs - name.size() - 1)));
    for (const char sign : text.substr(signs)) colour = sign == '+' ? colour.Lit() : colour.Shadow();
    return colour;
}

void PartPainter::Draw(Canvas& canvas, const std::string& name, bool isBeaten) const {
    const Part* part = &m_Book->GetPart(name);
    if (isBeaten && !part->WhenBeaten.empty()) part = &m_Book->GetPart(part->WhenBeaten);

    const Shape* surrounding = nullptr;
    for (const Shape& shape : part->Shapes) {
        if (shape.Form == FORM::Use) {
            const auto placed = canvas.At(shape.Used.At, shape.Used.Turn, shape.Used.Size);
            Recoloured(shape.Used.Colours).Draw(canvas, shape.Subject, isBeaten);
        } else if (shape.Option("in") && surrounding) {
            const auto inside = canvas.Clip(Outline(*surrounding));
            DrawShape(canvas, shape);
        } else {
            DrawShape(canvas, shape);
            if (IsSolid(shape) && !shape.Option("in")) surrounding = &shape;
        }
    }
}

bool PartPainter::ChangesWhenBeaten(const std::string& name) const {
    const Part& part = m_Book->GetPart(name);
    return !part.WhenBeaten.empty() || std::ranges::any_of(part.Shapes, [&](const Shape& shape) {
        return shape.Form == FORM::Use && ChangesWhenBeaten(shape.Subject);
    });
}

void PartPainter::DrawShape(Canvas& canvas, const Shape& shape) const {
    if (IsSolid(shape)) return DrawSolid(canvas, shape);

    const Colour colour = Resolve(shape.Subject);
    const double width = shape.Numbers[0];
    if (shape.Form == FORM::Glow)
        return canvas.Glow(shape.Points[0], width, colour.Alpha(shape.Option("a").value_or(.8)));

    const Path curve = Curve(shape.Points);
    const double ink = shape.Form == FORM::Limb ? 2.2 : shape.Option("ink").value_or(0);
    if (ink > 0) canvas.Stroke(curve, width + 2 * ink, Resolve("ink"));
    if (shape.Form == FORM::Line) return canvas.Stroke(curve, width, colour.Alpha(shape.Option("a").value_or(1)));

    canvas.Stroke(curve, width, colour.Shadow());
    const auto towardsLight = canvas.At({-width * .14 * Rightwards(canvas), -width * .14});
    canvas.Stroke(curve, width * .62, colour);
}

// Ink outline, base colour, a crescent of cool shadow at the lower right, one of warm light at the upper left.
void PartPainter::DrawSolid(Canvas& canvas, const Shape& shape) const {
    const Path outline = Outline(shape);
    const Colour colour = Resolve(shape.Subject);
    if (shape.Option("flat")) return canvas.Fill(outline, colour.Alpha(shape.Option("a").value_or(1)));

    const Box box = canvas.Bounds(outline);
    const double girth = shape.Form == FORM::Stick ? shape.Numbers[0] : std::min(box.Width, box.Height);
    const double ink = shape.Option("ink").value_or(std::min(2.2, 1.4 + .04 * girth));
    const double shade = shape.Option("shade").value_or(std::min(7.0, .8 + .1 * girth));
    const double light = shape.Option("light").value_or(std::min(2.4, .8 + .02 * girth));
    if (ink > 0) canvas.Stroke(outline, 2 * ink, Resolve(shape.Edge));

    // Painted apart and cut out once, which is far quicker than clipping each coat to the outline.
    canvas.FillWith(outline, [&] {
        canvas.Cover(shade > 0 ? colour.Shadow() : colour);
        if (shade > 0) {
            const auto raised = canvas.At({-shade * .75 * Rightwards(canvas), -shade});
            canvas.Fill(outline, colour);
        }
        if (light > 0) {
            canvas.Layer(.75, [&] {
                canvas.Cover(colour.Lit());
                const auto lowered = canvas.At({light * .8 * Rightwards(canvas), light});
                canvas.Erase(outline);
            });
        }
        if (shape.Option("grad").value_or(shape.Form != FORM::Stick) != 0) {
            canvas.Cover(Paint::Vertical(box.Y, box.Bottom(),
                                         {{0, {1, 1, .9, .13}}, {.5, {1, 1, 1, 0}}, {1, {.1, .02, .2, .20}}}));
        }
        if (const std::optional<double> shine = shape.Option("shine")) AddShine(canvas, box, *shine);
    });
}
