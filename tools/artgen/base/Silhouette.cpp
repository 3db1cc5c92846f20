/*
 * Looks up icons by name in a JSON file and replays their SVG paths into Cairo, scaled to the size
 * asked for. Silhouette fetches the path texts at once, and the outline it returns runs a fresh
 * PathTracer over them whenever it is drawn. The tracer reads one command at a time and carries
 * the pen, the start of the subpath and the last control point from one to the next. DrawIcon lays
 * a light silhouette over a slightly lowered ink one.
 */
#include "base/Silhouette.h"

#include <cmath>
#include <nlohmann/json.hpp>

#include "base/Kind.h"
#include "base/TextFile.h"

namespace {

constexpr double SOURCE_SIZE = 512;

// Follows the commands of an SVG path's "d" attribute.
class PathTracer {
public:
    // Keeps a pointer into `data`, which must outlive the tracer.
    PathTracer(cairo_t* context, const std::string& data) : m_Context(context), m_Next(data.c_str()) {}

    void Trace() {
        char command = 0;
        // A turn handles one command with its numbers. When a number comes where a letter could,
        // the last command is repeated: "M 0 0 10 0 20 0" is a move and two lines.
        for (SkipSeparators(); *m_Next; SkipSeparators()) {
            if (std::isalpha(*m_Next)) {
                command = *m_Next++;
            } else if (std::toupper(command) == 'M') {
                command = command == 'M' ? 'L' : 'l';  // further points of a move are lines
            }
            // Small letters are relative to the pen. The base stays put during the command, so all
            // points of a relative cubic count from its start.
            m_Base = std::islower(command) ? m_Pen : Point{};
            Follow(static_cast<char>(std::toupper(command)));
        }
    }

private:
    void Follow(char command) {
        // The smooth commands mirror the last control point about the pen: pen 10 and control 4
        // give 16. After a command of another family the pen itself is the control point.
        const auto mirroredControl = [&](std::string_view after) {
            if (after.find(m_LastCommand) == std::string_view::npos) return m_Pen;
            return Point{2 * m_Pen.X - m_Control.X, 2 * m_Pen.Y - m_Control.Y};
        };
        switch (command) {
            case 'M':
                m_Pen = m_Start = ReadPoint();
                cairo_move_to(m_Context, m_Pen.X, m_Pen.Y);
                break;
            case 'L': LineTo(ReadPoint()); break;
            case 'H': LineTo({m_Base.X + ReadNumber(), m_Pen.Y}); break;
            case 'V': LineTo({m_Pen.X, m_Base.Y + ReadNumber()}); break;
            case 'C': Cubic(ReadPoint()); break;
            case 'S': Cubic(mirroredControl("CS")); break;
            case 'Q': Quadratic(ReadPoint()); break;
            case 'T': Quadratic(mirroredControl("QT")); break;
            case 'A': Arc(); break;
            case 'Z':
                cairo_close_path(m_Context);
                // Relative commands after a close count from the start of the subpath.
                m_Pen = m_Start;
                break;
            default: throw std::runtime_error(std::string("unknown path command ") + command);
        }
        // Set only after the switch, because mirroredControl needs the command before this one.
        m_LastCommand = command;
    }

    void LineTo(Point end) {
        m_Pen = end;
        cairo_line_to(m_Context, end.X, end.Y);
    }

    void Cubic(Point first) {
        // `first` was worked out by the caller, before the control point and the pen it may depend
        // on are overwritten here.
        m_Control = ReadPoint();
        m_Pen = ReadPoint();
        cairo_curve_to(m_Context, first.X, first.Y, m_Control.X, m_Control.Y, m_Pen.X, m_Pen.Y);
    }

    void Quadratic(Point control) {
        const Point from = m_Pen;
        m_Control = control;
        m_Pen = ReadPoint();
        // Cairo has only cubics. Their controls lie two thirds of the way from either end to the
        // quadratic one: ends 0 and 60 with control 30 give 20 and 40.
        cairo_curve_to(m_Context, (from.X + 2 * control.X) / 3, (from.Y + 2 * control.Y) / 3,
                       (m_Pen.X + 2 * control.X) / 3, (m_Pen.Y + 2 * control.Y) / 3, m_Pen.X, m_Pen.Y);
    }

    void Arc() {
        const double radiusX = std::abs(ReadNumber()), radiusY = std::abs(ReadNumber()), turn = Radians(ReadNumber());
        const bool isLarge = ReadFlag(), isClockwise = ReadFlag();
        const Point from = m_Pen, to = ReadPoint();
        // SVG asks for a line when a radius is zero. Equal ends would make `length` zero, which is
        // a divisor below.
        if (radiusX == 0 || radiusY == 0 || (from.X == to.X && from.Y == to.Y)) return LineTo(to);

        // In this space the ellipse is a circle, and the two ends lie at +half and -half.
        cairo_matrix_t space;
        cairo_matrix_init_translate(&space, (from.X + to.X) / 2, (from.Y + to.Y) / 2);
        cairo_matrix_rotate(&space, turn);
        cairo_matrix_scale(&space, radiusX, radiusY);
        cairo_matrix_t inverse = space;
        cairo_matrix_invert(&inverse);
        Point half = from;
        cairo_matrix_transform_point(&inverse, &half.X, &half.Y);

        // Radii too small to span the ends are enlarged: radius 10 with ends 40 apart gives length
        // 2, so radius 2, and the centre falls midway between the ends.
        const double length = std::hypot(half.X, half.Y), radius = std::max(1.0, length);
        // Two circles pass through both ends, and the sign chooses between their centres. The root
        // is the distance from the midpoint to the centre.
        const double side = (isLarge != isClockwise ? 1 : -1) * std::sqrt(radius * radius - length * length) / length;
        const Point centre{side * half.Y, -side * half.X};
        cairo_save(m_Context);
        // The circle is traced in the transformed space and so comes out as the turned ellipse.
        cairo_transform(m_Context, &space);
        (isClockwise ? cairo_arc : cairo_arc_negative)(m_Context, centre.X, centre.Y, radius,
                                                       std::atan2(half.Y - centre.Y, half.X - centre.X),
                                                       std::atan2(-half.Y - centre.Y, -half.X - centre.X));
        cairo_restore(m_Context);
        // Takes the end as it was read, so rounding in the arc does not carry over to later
        // commands.
        m_Pen = to;
    }

    void SkipSeparators() {
        while (*m_Next == ',' || std::isspace(*m_Next)) ++m_Next;
    }

    double ReadNumber() {
        SkipSeparators();
        char* end = nullptr;
        // Stops at the first character that cannot belong to the number, so "10-5" is read as 10
        // and then -5.
        const double number = std::strtod(m_Next, &end);
        if (end == m_Next) throw std::runtime_error("a number is missing in a silhouette's path");
        m_Next = end;
        return number;
    }

    // One digit; what follows may touch it.
    bool ReadFlag() {
        SkipSeparators();
        // In "0110" two flags take 0 and 1, and 10 is left for the next number; ReadNumber would
        // swallow all four digits.
        return *m_Next && *m_Next++ == '1';
    }

    // Braces are evaluated from left to right, so X is read before Y.
    Point ReadPoint() { return {m_Base.X + ReadNumber(), m_Base.Y + ReadNumber()}; }

    cairo_t* m_Context;
    const char* m_Next;
    char m_LastCommand = 'M';
    Point m_Pen, m_Start, m_Control, m_Base;
};

std::vector<std::string> PathsOf(const std::string& name) {
    // Read on the first call only, so the folders must be set by then. Jobs that come here at the
    // same moment wait for it.
    static const nlohmann::json icons = nlohmann::json::parse(ReadText(TheFolders().Silhouettes)).at("icons");
    if (!icons.contains(name)) throw std::runtime_error("no silhouette \"" + name + '"');

    // The space in `opening` keeps attributes such as id=" from matching.
    const std::string body = icons[name].at("body"), opening = " d=\"";
    std::vector<std::string> paths;
    for (size_t at = body.find(opening); at != std::string::npos; at = body.find(opening, at)) {
        at += opening.size();
        paths.push_back(body.substr(at, body.find('"', at) - at));
    }
    return paths;
}

}  // namespace

Path Silhouette(const std::string& name, Point middle, double size) {
    // The lookup happens while the outline is made, so an unknown name throws here and not during
    // drawing.
    return [=, paths = PathsOf(name)](cairo_t* cr) {
        cairo_save(cr);
        cairo_translate(cr, middle.X - size / 2, middle.Y - size / 2);
        cairo_scale(cr, size / SOURCE_SIZE, size / SOURCE_SIZE);
        for (const std::string& data : paths) PathTracer(cr, data).Trace();
        cairo_restore(cr);
    };
}

void DrawIcon(Canvas& canvas, const std::string& name, Point middle, double size, Colour top, Colour bottom) {
    // At size 100 the edge is 3.5. The stroke is twice that, as its inner half lies under the
    // fill.
    const double edge = std::max(1.0, size * .035);
    const Path lowered = Silhouette(name, {middle.X, middle.Y + edge * .35}, size);
    canvas.Stroke(lowered, 2 * edge, INK);
    canvas.Fill(lowered, INK);
    canvas.Fill(Silhouette(name, middle, size),
                Paint::Vertical(middle.Y - size * .4, middle.Y + size * .4, {{0, top}, {1, bottom}}));
}
