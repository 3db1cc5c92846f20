#include "interface/SkinPieces.h"

#include <cmath>

#include "base/Lettering.h"
#include "base/Plates.h"

namespace {

constexpr double DENSITY = 1.5;
constexpr double BORDER = 24;  // around every piece, for its shadow and halo
constexpr Colour OFF_GREY = Rgb(0x6b6580);
constexpr Colour THIN_RIM = Rgb(0x7b7299);
constexpr Colour DEEP = Rgb(0x0d081a);

enum class STATE { Normal, Hover, Pressed, Off, Chosen };
using enum STATE;
const std::vector<STATE> STILL{Normal}, PRESSABLE{Normal, Hover, Pressed, Off};
const std::vector<STATE> CHOOSABLE{Normal, Hover, Pressed, Off, Chosen};

std::string Suffix(STATE state) {
    constexpr const char* SUFFIXES[] = {"", "_Hover", "_Pressed", "_Off", "_Chosen"};
    return SUFFIXES[static_cast<int>(state)];
}

const Stops& RimFor(STATE state) {
    if (state == Off) return DULL_RIM;
    return state == Hover || state == Chosen ? BRIGHT_RIM : GOLD_RIM;
}

Colour ColourFor(STATE state, Colour normal) {
    if (state == Off) return OFF_GREY;
    if (state == Hover) return normal.Mix(WHITE, .16);
    return state == Pressed ? normal.Times(.75) : normal;
}

void DrawBeneath(Canvas& canvas, const Path& outline, STATE state) {
    if (state != Pressed) DropShadow(canvas, outline);
    if (state == Hover || state == Chosen) DrawHalo(canvas, outline, state == Chosen ? 22 : 11);
}

void DrawPanel(Canvas& canvas, Box box, double radius, double margin, const Stops& ground, const Stops& rim) {
    const double thickness = radius > 20 ? 5 : 4, inset = thickness + 3.4;
    canvas.Fill(DrawRim(canvas, box, radius, thickness, Sliced(box, margin, rim)), Sliced(box, margin, ground));
    canvas.Stroke(RoundBox(box.Grown(-inset), radius - inset), 1.6, WHITE.Alpha(.11));
}

void DrawGloss(Canvas& canvas, Box box) {
    canvas.Fill(RoundBox({box.X + 9, box.Y + 8.3, box.Width - 18, box.Height / 2 - 6}, 7), WHITE.Alpha(.10));
}

void DrawWindow(Canvas& canvas, Box box, STATE) {
    DropShadow(canvas, RoundBox(box, 24), 6, 8);
    DrawPanel(canvas, box, 24, 28, Fade(Rgb(0x4a4468), Rgb(0x2a2440)), GOLD_RIM);
}

void DrawWindowTitle(Canvas& canvas, Box box, STATE) {
    const auto pointed = [&](double inset) {
        const double x = box.Width / 2 - inset * 1.25, y = box.Height / 2 - inset, flat = x - (inset > 0 ? 28 : 30);
        return Polygon({{-flat, -y}, {flat, -y}, {x, 0}, {flat, y}, {-flat, y}, {-x, 0}});
    };
    DropShadow(canvas, pointed(0));
    canvas.Stroke(pointed(0), 5, INK);
    canvas.Fill(pointed(0), Sliced(box, 10, GOLD_RIM));
    canvas.Fill(pointed(5.4), INK);
    const auto inside = canvas.Clip(pointed(7));
    canvas.Cover(Sliced(box, 10, Fade(Rgb(0x6a5aa6), Rgb(0x3a2f66))));
    canvas.Fill(RoundBox({box.X, box.Y, box.Width, box.Height * .44}, 0), WHITE.Alpha(.07));
    for (const double x : {box.X + 30, box.Right() - 30}) {
        canvas.Fill(Hexagon({x, 0}, 7), Rgb(0xffe08a));
        canvas.Stroke(Hexagon({x, 0}, 7), 2, INK);
    }
}

// Spans the screen, so it runs on into the border at both sides and above.
void DrawTopBar(Canvas& canvas, Box box, STATE) {
    const auto downTo = [&](double bottom) { return RoundBox({-200, -200, 400, 200 + bottom}, 0); };
    DropShadow(canvas, downTo(box.Bottom()));
    canvas.Fill(downTo(box.Bottom() + 2), INK);
    canvas.Fill(downTo(box.Bottom()), Paint::Vertical(box.Bottom() - 4, box.Bottom(), GOLD_RIM));
    canvas.Fill(downTo(box.Bottom() - 4), INK);
    canvas.Fill(downTo(box.Bottom() - 6), Sliced(box, 16, Fade(Rgb(0x4a4468), Rgb(0x2a2440))));
}

void DrawButtonClose(Canvas& canvas, Box box, STATE state) {
    DrawDisc(canvas, {}, box.Width / 2, ColourFor(state, Rgb(0xc9403a)), RimFor(state));
    for (const auto& [width, colour] : Stops{{10, INK}, {5.6, CREAM}}) {
        canvas.Stroke(Curve({{-9, -9}, {9, 9}}), width, colour);
        canvas.Stroke(Curve({{9, -9}, {-9, 9}}), width, colour);
    }
}

using Painter = std::function<void(Canvas&, Box, STATE)>;

// `grounds` are top and bottom colour for each state.
Painter Button(std::vector<std::pair<uint32_t, uint32_t>> grounds) {
    return [=](Canvas& canvas, Box box, STATE state) {
        const auto [top, bottom] = grounds[static_cast<size_t>(state)];
        DrawBeneath(canvas, RoundBox(box, 16), state);
        DrawPanel(canvas, box, 16, 18, Fade(Rgb(top), Rgb(bottom)), RimFor(state));
        if (state == Normal || state == Hover) DrawGloss(canvas, box);
    };
}

void DrawThinFrame(Canvas& canvas, Box box, double radius, const Paint& rim, const Stops& ground) {
    canvas.Fill(RoundBox(box.Grown(1.5), radius + 1.5), INK);
    canvas.Fill(RoundBox(box, radius), rim);
    canvas.Fill(RoundBox(box.Grown(-2.8), radius - 2.5), Sliced(box, 18, ground));
}

void DrawTab(Canvas& canvas, Box box, STATE state) {
    if (state == Chosen) {
        DropShadow(canvas, RoundBox(box, 14));
        DrawPanel(canvas, box, 14, 18, Fade(Rgb(0x7a6cc0), Rgb(0x4b3f8c)), GOLD_RIM);
        DrawGloss(canvas, box);
        return;
    }
    const double light = state == Hover ? 1.3 : state == Normal ? 1 : .8;
    DrawThinFrame(canvas, box, 14, THIN_RIM.Times(light), Fade(Rgb(0x413b5e).Times(light), Rgb(0x2b2643).Times(light)));
    canvas.Stroke(RoundBox(box.Grown(-3), 11.5), 1.2, INK);
}

void DrawToggle(Canvas& canvas, Box box, STATE state) {
    const bool isOn = state == Chosen;
    const Stops& rim = isOn ? GOLD_RIM : DULL_RIM;
    const Stops ground = isOn ? Fade(Rgb(0x2f7a3c), Rgb(0x58b85a)) : Fade(Rgb(0x2a2540), Rgb(0x4a4468));
    canvas.Fill(DrawRim(canvas, box, box.Height / 2, 3, Sliced(box, 0, rim)), Sliced(box, 0, ground));
    const double knob = (box.Width - box.Height) / 2;
    DrawDisc(canvas, {isOn ? knob : -knob, 0}, 21, Rgb(isOn ? 0xf3dca0 : 0x8d86a6), rim, 3.5);
}

void DrawTrack(Canvas& canvas, Box box, STATE) {
    canvas.Fill(RoundBox(box.Grown(2.5), box.Height), INK);
    canvas.Fill(RoundBox(box, box.Height), Sliced(box, 0, Fade(Rgb(0x241d33), Rgb(0x4a3f5c))));
}

Painter Filling(Colour top, Colour middle, Colour bottom) {
    return [=](Canvas& canvas, Box box, STATE) {
        canvas.Fill(RoundBox(box, box.Height), Sliced(box, 0, {{0, top}, {.45, middle}, {1, bottom}}));
        const Box gloss{box.X + 7, box.Y + box.Height * .14, box.Width - 14, box.Height * .22};
        canvas.Fill(RoundBox(gloss, gloss.Height), WHITE.Alpha(.3));
    };
}

void DrawSliderKnob(Canvas& canvas, Box box, STATE state) {
    DrawDisc(canvas, {}, box.Width / 2, ColourFor(state, Rgb(0x7a6cc0)), RimFor(state));
}

void DrawTextField(Canvas& canvas, Box box, STATE state) {
    DrawThinFrame(canvas, box, 12, state == Chosen ? Sliced(box, 18, GOLD_RIM) : THIN_RIM,
                  Fade(Rgb(0x150f20), Rgb(0x241d38)));
}

void DrawListRow(Canvas& canvas, Box box, STATE state) {
    if (state == Chosen) {
        DrawThinFrame(canvas, box, 12, Sliced(box, 18, GOLD_RIM), Fade(Rgb(0x6d61ac), Rgb(0x473c84)));
        return;
    }
    canvas.Fill(RoundBox(box, 12), state == Hover ? Rgb(0x8378b4, .42) : Rgb(0x6b6296, .26));
    canvas.Stroke(RoundBox(box.Grown(-.8), 11.2), 1.6, Rgb(0xb3a9dc, .22));
}

void DrawWell(Canvas& canvas, Box box, STATE) {
    canvas.Fill(RoundBox(box, 16), Rgb(0x15101f, .55));
    canvas.Stroke(RoundBox(box.Grown(-1), 15), 2, Rgb(0x0c0814, .75));
    canvas.Stroke(RoundBox(box.Grown(.6).Moved(0, .5), 16.6), 1.5, Rgb(0x9c92c4, .28));
}

void DrawTip(Canvas& canvas, Box box, STATE) {
    DropShadow(canvas, RoundBox(box, 12));
    DrawThinFrame(canvas, box, 12, Sliced(box, 20, GOLD_RIM), {{0, Rgb(0x1d172c)}});
}

Painter IconButton(Colour colour) {
    return [=](Canvas& canvas, Box box, STATE state) {
        DrawBeneath(canvas, RoundBox(box, box.Height * .24), state);
        DrawIconPlate(canvas, box, ColourFor(state, colour), RimFor(state));
    };
}

Painter Arrow(double direction) {
    return [=](Canvas& canvas, Box box, STATE state) {
        IconButton(Rgb(0x5b4a8c))(canvas, box, state);
        const Path chevron = Curve({{-5 * direction, -11}, {7 * direction, 0, true}, {-5 * direction, 11}});
        canvas.Layer(state == Off ? .45 : 1, [&] {
            canvas.Stroke(chevron, 11, INK);
            canvas.Stroke(chevron, 6, CREAM);
        });
    };
}

Painter Pill(Colour colour, double inset = 0) {
    return [=](Canvas& canvas, Box box, STATE) { canvas.Fill(RoundBox(box.Grown(-inset), box.Height), colour); };
}

Painter Portrait(bool hasSky) {
    return [=](Canvas& canvas, Box box, STATE) {
        const Path ground = DrawRim(canvas, box.Grown(2.6), 16.5, 3.6, Sliced(box, 22, GOLD_RIM));
        if (hasSky) {
            canvas.Fill(ground, Sliced(box, 22, Fade(Rgb(0x9bd0ff), Rgb(0x34538f))));
        } else {
            canvas.Erase(ground);
        }
        canvas.Stroke(RoundBox(box.Grown(-3.6), 11), 1.6, WHITE.Alpha(.18));
    };
}

Painter Card(Colour grade) {
    return [=](Canvas& canvas, Box box, STATE state) {
        DrawBeneath(canvas, RoundBox(box, 14), state);
        DrawCard(canvas, box, state == Off ? grade.Mix(INK, .5) : grade, RimFor(state));
    };
}

void DrawDivider(Canvas& canvas, Box box, STATE) {
    constexpr Colour GOLD = Rgb(0xd9a648, .8);
    const Stops ends{{0, GOLD.Alpha(0)}, {.4, GOLD}, {.6, GOLD}, {1, GOLD.Alpha(0)}};
    canvas.Fill(RoundBox(Box::Around({}, box.Width, 2.6), 0), Paint::Linear({box.X, 0}, {box.Right(), 0}, ends));
}

void DrawDividerGem(Canvas& canvas, Box, STATE) {
    canvas.Fill(Hexagon({}, 7.5), INK);
    canvas.Fill(Hexagon({}, 5.4), Rgb(0xf0c765));
}

void DrawKey(Canvas& canvas, Box, STATE) {
    canvas.Fill(Circle({}, 13.4), INK);
    canvas.Fill(Circle({}, 11.2), Rgb(0xf4e3b8));
}

void DrawMark(Canvas& canvas, Box box, STATE) {
    canvas.Glow({}, 30, HALO.Alpha(.7));
    canvas.Fill(Hexagon({}, 17.4), INK);
    canvas.Fill(Hexagon({}, 15), Sliced(box, 2, Fade(Rgb(0xfff3b0), Rgb(0xf0a030))));
    canvas.Fill(Lettering("!", FONT::Text, 24, {}), Rgb(0x5a2410));
}

void DrawStar(Canvas& canvas, Box, STATE state) {
    canvas.Stroke(Star({}, 10), 4.4, INK);
    canvas.Fill(Star({}, 10), Rgb(state == Off ? 0x57506e : 0xffd34d));
}

struct Piece {
    std::string Role;
    Point Size;
    Point Slice;  // from the visible edge; 0 where the whole picture is scaled
    std::vector<STATE> States;
    Painter Paint;
};

std::vector<Piece> Pieces() {
    constexpr Colour AMBER = Rgb(0xf0b040), REST = Rgb(0x5c6b86), PLAIN_GRADE = Rgb(0x8a93a8);
    const Painter main =
        Button({{0xe09a3c, 0x97481f}, {0xf7b858, 0xb45a26}, {0x8f441d, 0xc07a2e}, {0x77708c, 0x4c4660}});
    const Painter second =
        Button({{0x6f66a8, 0x413a72}, {0x8b82c8, 0x564d90}, {0x373062, 0x5a5190}, {0x5b5570, 0x3f3a52}});
    return {
        {"Window", {160, 160}, {28, 28}, STILL, DrawWindow},
        {"WindowTitle", {240, 72}, {60, 0}, STILL, DrawWindowTitle},
        {"TopBar", {96, 68}, {16, 16}, STILL, DrawTopBar},
        {"ButtonClose", {58, 58}, {}, PRESSABLE, DrawButtonClose},
        {"ButtonMain", {120, 76}, {24, 18}, PRESSABLE, main},
        {"ButtonSecond", {120, 60}, {24, 18}, PRESSABLE, second},
        {"Tab", {120, 60}, {24, 18}, CHOOSABLE, DrawTab},
        {"Toggle", {124, 48}, {}, {Normal, Chosen}, DrawToggle},
        {"Slider", {60, 18}, {16, 0}, STILL, DrawTrack},
        {"SliderFill", {60, 18}, {16, 0}, STILL, Filling(AMBER.Lit(), AMBER, AMBER.Shadow())},
        {"SliderKnob", {44, 44}, {}, PRESSABLE, DrawSliderKnob},
        {"TextField", {120, 60}, {18, 18}, {Normal, Chosen}, DrawTextField},
        {"ListRow", {120, 64}, {18, 18}, {Normal, Hover, Chosen}, DrawListRow},
        {"Well", {96, 96}, {20, 20}, STILL, DrawWell},
        {"Bar", {60, 26}, {16, 0}, STILL, DrawTrack},
        {"BarFill", {60, 26}, {16, 0}, STILL, Filling(WHITE, WHITE.Times(.92), WHITE.Shadow())},
        {"Tip", {96, 96}, {20, 20}, STILL, DrawTip},
        {"IconButton", {84, 84}, {}, CHOOSABLE, IconButton(REST)},
        {"IconButtonAttack", {84, 84}, {}, CHOOSABLE, IconButton(Rgb(0xc9403a))},
        {"IconButtonMove", {84, 84}, {}, CHOOSABLE, IconButton(Rgb(0x3c82c9))},
        {"IconButtonHeal", {84, 84}, {}, CHOOSABLE, IconButton(Rgb(0x4b9c4e))},
        {"IconButtonSpecial", {84, 84}, {}, CHOOSABLE, IconButton(Rgb(0xc98a2f))},
        {"IconButtonMagic", {84, 84}, {}, CHOOSABLE, IconButton(Rgb(0x7c55bd))},
        {"IconButtonRest", {84, 84}, {}, CHOOSABLE, IconButton(REST)},
        {"ArrowLeft", {54, 54}, {}, PRESSABLE, Arrow(-1)},
        {"ArrowRight", {54, 54}, {}, PRESSABLE, Arrow(1)},
        {"Counter", {120, 42}, {22, 0}, STILL, Pill(DEEP.Alpha(.62))},
        {"Portrait", {96, 96}, {22, 22}, STILL, Portrait(true)},
        {"PortraitFrame", {96, 96}, {22, 22}, STILL, Portrait(false)},
        {"Card1", {96, 120}, {22, 22}, CHOOSABLE, Card(PLAIN_GRADE)},
        {"Card2", {96, 120}, {22, 22}, CHOOSABLE, Card(Rgb(0x4fa35a))},
        {"Card3", {96, 120}, {22, 22}, CHOOSABLE, Card(Rgb(0x3f86d0))},
        {"Card4", {96, 120}, {22, 22}, CHOOSABLE, Card(Rgb(0x9a5bd0))},
        {"Card5", {96, 120}, {22, 22}, CHOOSABLE, Card(Rgb(0xe0912e))},
        {"Divider", {140, 16}, {60, 0}, STILL, DrawDivider},
        {"DividerGem", {16, 16}, {}, STILL, DrawDividerGem},
        {"ScrollBar", {10, 40}, {0, 6}, STILL, Pill(DEEP.Alpha(.7))},
        {"ScrollBarThumb", {10, 40}, {0, 6}, STILL, Pill(Rgb(0xc9a14e), 1.5)},
        {"Key", {28, 28}, {}, STILL, DrawKey},
        {"Mark", {34, 34}, {}, STILL, DrawMark},
        {"Star", {24, 24}, {}, {Normal, Off}, DrawStar},
    };
}

// Clear pixels cost the game as much to draw as any others. An even number of units is a whole number of pixels.
double NeededBorder(const Image& drawn) {
    const PixelBox used = drawn.UsedBox();
    const int clear =
        std::min({used.X, used.Y, drawn.Width() - used.X - used.Width, drawn.Height() - used.Y - used.Height});
    return BORDER - 2 * std::floor(std::max(clear - 1, 0) / DENSITY / 2);
}

std::pair<Piece, STATE> FindPiece(const std::string& name) {
    for (const Piece& piece : Pieces()) {
        for (const STATE state : piece.States) {
            if (piece.Role + Suffix(state) == name) return {piece, state};
        }
    }
    throw std::runtime_error("the skin has no piece \"" + name + '"');
}

}  // namespace

std::vector<std::string> SkinPieceNames() {
    std::vector<std::string> names;
    for (const Piece& piece : Pieces()) {
        for (const STATE state : piece.States) names.push_back(piece.Role + Suffix(state));
    }
    return names;
}

void DrawSkinPiece(Canvas& canvas, const std::string& name, Box box) {
    const auto [piece, state] = FindPiece(name);
    piece.Paint(canvas, box, state);
}

Sprite DrawSkinSprite(const std::string& name) {
    const Piece piece = FindPiece(name).first;
    const Box box = Box::Around({}, piece.Size.X, piece.Size.Y);
    const Drawing drawing = [&](Canvas& canvas) { DrawSkinPiece(canvas, name, box); };
    const double border = NeededBorder(Sprite::Draw(box.Grown(BORDER), DENSITY, drawing).Pixels);
    Sprite sprite = Sprite::Draw(box.Grown(border), DENSITY, drawing);
    const auto withBorder = [&](double slice) { return slice > 0 ? slice + border : 0; };
    sprite.Slice = {withBorder(piece.Slice.X), withBorder(piece.Slice.Y)};
    sprite.Margin = border;
    return sprite;
}
