#include "interface/Badge.h"

#include "base/Kind.h"
#include "base/Lettering.h"
#include "base/Plates.h"
#include "base/Silhouette.h"
#include "figures/Puppet.h"
#include "interface/SkinPieces.h"

namespace {

const std::map<std::string, Colour>& Palette() {
    static const auto palette = [] {
        std::map<std::string, Colour> colours;
        for (size_t i = 0; i < PLAYER_COLOURS.size(); ++i) colours["player" + std::to_string(i)] = PLAYER_COLOURS[i];
        ReadLines(TheFolders().Project / "art/colours.txt", [&](const Words& words) {
            for (size_t i = 1; i < words.size(); ++i) colours[words[i]] = ToColour("#" + words[0]);
        });
        return colours;
    }();
    return palette;
}

class Badge {
public:
    explicit Badge(const Settings& settings) : m_Settings(settings) {
        const auto [width, height] = SplitOnce(Get("size"), 'x');
        m_Box = Box::Around({}, ToNumber(width), ToNumber(height.empty() ? width : height));
        m_Side = std::min(m_Box.Width, m_Box.Height);
    }

    Sprite Draw() const {
        const double margin = Number("margin", 0);
        Sprite sprite = Sprite::Draw(m_Box.Grown(margin), Number("density", 1), [&](Canvas& canvas) {
            const auto inset = canvas.At({}, 1 - 2 * Number("inset", 0) / m_Side);
            DrawContent(canvas, DrawGround(canvas));
        });
        sprite.Margin = margin;
        return sprite;
    }

private:
    std::string Get(const std::string& key) const {
        const auto found = m_Settings.find(key);
        return found == m_Settings.end() || found->second == "-" ? "" : found->second;
    }
    bool Has(const std::string& key) const { return !Get(key).empty(); }
    double Number(const std::string& key, double usual) const { return Has(key) ? ToNumber(Get(key)) : usual; }

    Colour MainColour() const {
        const Colour colour = NamedColour(Has("colour") ? Get("colour") : "cream");
        return Has("chosen") ? colour.Mix(WHITE, .22) : colour;
    }

    const Stops& Rim() const {
        if (Has("chosen") || Get("rim") == "bright") return BRIGHT_RIM;
        return Get("rim") == "dull" ? DULL_RIM : GOLD_RIM;
    }

    // The outer edge of the shape's rim, moved inwards.
    Path Outline(double inset) const {
        const std::string shape = Get("shape");
        const Box box = m_Box.Grown(-2.4 - inset);
        if (shape == "hexagon") return Hexagon({}, m_Box.Height / 2 - 2.8 - inset * 1.15);
        if (shape == "disc") return Circle({}, box.Width / 2);
        return RoundBox(box, (shape == "card" ? 14 : m_Side * .23) - inset);
    }

    void DrawPlate(Canvas& canvas) const {
        const double rim = Get("shape") == "card" ? 4 : std::clamp(m_Side * .05, 2.0, 7.0);
        const Colour colour = MainColour();
        canvas.Fill(Outline(-2.2), INK);
        canvas.Fill(Outline(0), Sliced(m_Box, 0, Rim()));
        canvas.Fill(Outline(rim), INK);
        const auto inside = canvas.Clip(Outline(rim * 1.36));
        const Stops light{{0, colour.Lit()}, {.5, colour}, {1, colour.Shadow().Shadow()}};
        if (Get("shape") == "card") return canvas.Cover(Sliced(m_Box, 0, light));
        canvas.Cover(Paint::Radial({0, -m_Side * .25}, m_Side * .05, {}, m_Side * .72, light));
        canvas.Fill(Oval({0, -m_Side * .56}, m_Side * .66, m_Side * .32), WHITE.Alpha(.13));
    }

    void DrawFrame(Canvas& canvas) const {
        if (Has("halo")) DrawHalo(canvas, Outline(0), Number("halo", 0));
        canvas.Fill(Outline(-2.2), INK);
        canvas.Fill(Outline(0), Sliced(m_Box, 0, Rim()));
        const double rim = std::clamp(m_Side * .05, 3.0, 6.0);
        canvas.Fill(Outline(rim), INK);
        canvas.Erase(Outline(rim + 1.6));
    }

    void DrawShine(Canvas& canvas) const {
        const Colour colour = MainColour();
        const double reach = m_Side / 2;
        const Paint fading = Paint::Radial({}, 0, {}, reach, {{.3, colour.Lit()}, {1, colour.Alpha(0)}});
        for (int ray = 0; ray < 12; ++ray) {
            const auto turned = canvas.At({}, ray * 30 + 15, {1, 1});
            canvas.Fill(Polygon({{0, 0}, {-reach * .13, -reach}, {reach * .13, -reach}}), fading);
        }
        canvas.Fill(Circle({}, reach), Paint::Radial({}, 0, {}, reach, {{.4, colour.Alpha(.9)}, {1, colour.Alpha(0)}}));
    }

    // Returns the share of the picture that is left for what stands on the ground.
    double DrawGround(Canvas& canvas) const {
        const std::string shape = Get("shape");
        if (shape == "bare") return .92;
        if (shape == "shine") {
            DrawShine(canvas);
            return .7;
        }
        if (shape == "sky") {
            canvas.Fill(RoundBox(m_Box, 12),
                        Sliced(m_Box, 0, Fade(MainColour().Mix(WHITE, .55), MainColour().Shadow())));
            return .9;
        }
        if (shape == "dot") {
            canvas.Fill(Circle({}, m_Side / 2), INK);
            canvas.Fill(Circle({}, m_Side * .44), Sliced(m_Box, 0, Fade(MainColour(), MainColour().Shadow())));
            return .7;
        }
        if (shape == "skin") {
            DrawSkinPiece(canvas, Get("piece"), m_Box.Grown(-2.4));
            return .66;
        }
        if (shape != "square" && shape != "hexagon" && shape != "disc" && shape != "card") {
            throw std::runtime_error("unknown shape \"" + shape + '"');
        }
        Has("hollow") ? DrawFrame(canvas) : DrawPlate(canvas);
        return shape == "square" ? .68 : .62;
    }

    void DrawContent(Canvas& canvas, double share) const {
        const double size = m_Side * share;
        const bool hasBoth = Has("icon") && Has("text");
        if (Has("place")) Puppet(Book::Places(), Get("place")).DrawFitted(canvas, BLUE, m_Box.Grown(-2), 3);
        if (Has("icon")) {
            const auto raised = canvas.At({0, hasBoth ? -m_Side * .13 : 0}, hasBoth ? .72 : 1);
            DrawSilhouettes(canvas, size);
        }
        if (Has("text")) DrawWords(canvas, Number("letters", size * .8), {0, hasBoth ? m_Side * .28 : 0});
    }

    void DrawSilhouettes(Canvas& canvas, double size) const {
        // Without a ground it is the silhouette that takes the colour.
        const Colour tint = Get("shape") == "bare" ? MainColour() : NamedColour("ivory");
        const double shift = Has("over") ? size * -.05 : 0;
        {
            const auto turned = canvas.At({shift, shift}, 0, {Has("flip") ? -1.0 : 1.0, 1});
            DrawIcon(canvas, Get("icon"), {}, size + shift * 1.5, tint.Mix(WHITE, .72), tint);
        }
        if (!Has("over")) return;

        const std::string over = Get("over");
        const double reach = std::min(size * .31, m_Side * .23), small = std::min(size * .58, m_Side * .46);
        const Colour colour = Palette().contains(over) ? NamedColour(over) : WHITE;
        canvas.Stroke(Silhouette(over, {reach, reach}, small), m_Side * .07, INK);
        DrawIcon(canvas, over, {reach, reach}, small, colour.Mix(WHITE, .6), colour);
    }

    void DrawWords(Canvas& canvas, double size, Point middle) const {
        std::string text = Get("text");
        std::ranges::replace(text, '_', ' ');
        const bool isChinese = static_cast<unsigned char>(text[0]) > 127;
        const FONT title = isChinese ? FONT::TitleChinese : FONT::Title;
        const Path letters = Lettering(text, std::isdigit(text[0]) ? FONT::Text : title, size, middle);
        if (Get("shape") == "bare") return DrawGoldLetters(canvas, letters, middle, size, Get("rim") == "dull");
        canvas.Stroke(letters, size * .22, INK);
        canvas.Fill(letters, CREAM);
    }

    const Settings& m_Settings;
    Box m_Box;
    double m_Side = 0;
};

}  // namespace

Sprite DrawBadge(const Settings& settings) {
    if (settings.contains("stretched")) return DrawSkinSprite(settings.at("stretched"));
    return Badge(settings).Draw();
}

Colour NamedColour(const std::string& name) {
    if (name.starts_with('#')) return ToColour(name);
    if (!Palette().contains(name)) throw std::runtime_error("unknown colour \"" + name + '"');
    return Palette().at(name);
}
