/*
 * Turns a parsed NodeSpec tree into live nodes, with a builder of its own for each node. Build
 * places the node first, then adds its look, children, group and behaviour in that order. Place
 * hands the children a Frame, the rectangle as the author counted it with y down, while the node
 * itself gets anchors, pivot and offset with y up. m_Options notes what is asked for and logs the
 * rest when the builder goes away.
 */
#include "engine/templates/TemplateBuilder.h"

#include "engine/Window.h"
#include "engine/base/Log.h"
#include "engine/base/Numbers.h"
#include "engine/draw/Pictures.h"
#include "engine/figures/Figure.h"
#include "engine/scene/Camera.h"
#include "engine/scene/Canvas.h"
#include "engine/templates/Templates.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/Group.h"
#include "engine/widgets/Image.h"
#include "engine/widgets/InputField.h"
#include "engine/widgets/ScrollView.h"
#include "engine/widgets/Slider.h"
#include "engine/widgets/Text.h"

namespace {

constexpr Vector2 CENTRE{0.5f, 0.5f};

struct Axes {
    bool X = false;
    bool Y = false;
};

constexpr std::pair<std::string_view, Axes> AXES[] = {{"x", {true, false}}, {"y", {false, true}}, {"xy", {true, true}}};
constexpr std::pair<std::string_view, FONT> FONTS[] = {
    {"title", FONT::Title}, {"text", FONT::Text}, {"body", FONT::Body}};
constexpr std::pair<std::string_view, IMAGE_FIT> MODES[] = {{"stretch", IMAGE_FIT::Stretch},
                                                            {"contain", IMAGE_FIT::Contain},
                                                            {"cover", IMAGE_FIT::Cover},
                                                            {"backdrop", IMAGE_FIT::Backdrop},
                                                            {"native", IMAGE_FIT::Native}};
// The order counts when a node has several of these options: AddGroup applies them one after the
// other, so a column that is also given row ends as a row.
constexpr std::pair<std::string_view, GROUP_KIND> GROUPS[] = {
    {"column", GROUP_KIND::Column}, {"row", GROUP_KIND::Row}, {"flow", GROUP_KIND::Flow}};

Vector2 Times(Vector2 a, Vector2 b) { return {a.x * b.x, a.y * b.y}; }

// "Image (4..12)" stands for nine nodes.
struct Run {
    std::string Before, After;
    int First = 0, Last = 0;
};

// "Image (4..12)" is cut into "Image (", 4, 12 and ")". Unless there is a number on both sides of
// the dots, the name is an ordinary one.
std::optional<Run> ParseRun(const std::string& name) {
    constexpr const char* DIGITS = "0123456789";
    const std::size_t dots = name.find("..");
    if (dots == std::string::npos || dots == 0) return {};
    const std::size_t start = name.find_last_not_of(DIGITS, dots - 1) + 1;
    const std::size_t end = std::min(name.find_first_not_of(DIGITS, dots + 2), name.size());
    const auto first = ParseInt32(name.substr(start, dots - start));
    const auto last = ParseInt32(name.substr(dots + 2, end - dots - 2));
    if (!first || !last) return {};
    return Run{name.substr(0, start), name.substr(end), *first, *last};
}

}  // namespace

Node& TemplateBuilder::BuildRoot(const NodeSpec& spec, Node* parent) {
    Node& root = Node::Create(spec.Name, parent);
    TemplateBuilder(spec, root, {}).Build({.Size = spec.Size.value_or(Vector2{})}, 0);
    return root;
}

TemplateBuilder::TemplateBuilder(const NodeSpec& spec, Node& node, RunPlace run)
    : m_Spec(spec), m_Node(node), m_Run(run), m_Options(spec, run) {}

void TemplateBuilder::Build(const Frame& parent, std::size_t steps) {
    // A canvas ignores its parent's frame and starts again at corner (0, 0) with the reference
    // size. Its direct children are pinned to the middle if they have a position but no pin; below
    // other nodes the default of Frame applies, the upper left corner.
    Frame frame{{}, Window::REFERENCE_SIZE, CENTRE};
    if (m_Spec.Kind == "Canvas")
        m_Node.Add<Canvas>(static_cast<int>(m_Options.Number("order").value_or(0)));
    else
        frame = Place(parent, steps);

    m_Node.Alpha = m_Options.Number("alpha").value_or(1);
    m_Node.CatchesPointer = m_Options.Has("hit");
    m_Node.ClipsChildren = m_Options.Has("clip");
    m_Node.IgnoresLayout = m_Options.Has("free");
    AddLook();
    BuildChildren(frame);
    AddGroup();
    AddBehaviour();
    // Comes after AddBehaviour, so that nohit has the last word over hit and over anything a
    // widget may have set.
    if (m_Options.Has("nohit")) m_Node.CatchesPointer = false;
    if (m_Options.Has("hidden")) m_Node.SetActive(false);
}

// In a parent frame of 1920 by 1080, a node at 100,50 of 200x80 gets the rectangle from (100, 950)
// to (300, 1030), y up. Pinned to the middle, its centre (200, 990) is (-760, 450) away from (960,
// 540), which becomes the offset; the size delta is 200 by 80.
TemplateBuilder::Frame TemplateBuilder::Place(const Frame& parent, std::size_t steps) {
    // Numbers inside a block refer to the size it was defined with, though the parent may have
    // another by now. Anchors and offset are worked out in this room, and applied to the real size
    // at the end.
    const Vector2 room = m_Spec.WrittenFor.value_or(parent.Size);
    const bool fillsParent = !m_Spec.Position && !m_Spec.Size && !m_Spec.IsRoot;
    const Vector2 pin = m_Options.Corner("pin").value_or(m_Spec.Position ? parent.DefaultPin : CENTRE);
    const Axes stretch = m_Options.OneOf<Axes>("stretch", AXES).value_or(Axes{fillsParent, fillsParent});
    const Insets inset = m_Options.Sides("inset");

    // First the rectangle as it was written, from the parent's lower left corner.
    Rect rect{{inset.Left, inset.Bottom}, room - Vector2{inset.Right, inset.Top}};
    if (!fillsParent) {
        Vector2 size = m_Spec.Size.value_or(Vector2{});
        // A stretched axis written as 0 takes the room between the insets: in a room 300 wide,
        // 0x40 with stretch=x and inset=10 becomes 280 by 40.
        if (stretch.X && size.x == 0) size.x = rect.Width();
        if (stretch.Y && size.y == 0) size.y = rect.Height();
        Vector2 min = rect.At(pin) - Times(size, pin);
        if (m_Spec.Position) {
            const Vector2 corner = *m_Spec.Position - (m_Spec.IsAbsolute ? parent.Corner : Vector2{});
            min = {corner.x, room.y - corner.y - size.y};
        }
        rect = {min, min + size};
    }

    // Then the anchors that keep it so when the parent has another size.
    Rect anchors{{stretch.X ? 0 : pin.x, stretch.Y ? 0 : pin.y}, {stretch.X ? 1 : pin.x, stretch.Y ? 1 : pin.y}};
    // share=0.5,0.8 gives anchors from 0.25 to 0.75 across and from 0.1 to 0.9 upwards. The
    // rectangle is made to match, so the size delta is zero and position, size and inset no longer
    // count.
    if (const auto share = m_Options.Pair("share")) {
        anchors = Rect{CENTRE, CENTRE}.Grown(share->x / 2, share->y / 2);
        rect = {Times(room, anchors.Min), Times(room, anchors.Max)};
    }
    // With fit the size may change later. The pivot then lies on the pin, so that this point stays
    // in place and the node grows away from it.
    const Vector2 pivot = m_Options.Corner("pivot").value_or(m_Options.Has("fit") ? pin : CENTRE);
    const Vector2 offset = rect.At(pivot) - Times(room, anchors.At(pivot));
    const Vector2 step = m_Options.Pair("step").value_or(Vector2{}) * static_cast<float>(steps);
    m_Node.m_AnchorMin = anchors.Min;
    m_Node.m_AnchorMax = anchors.Max;
    m_Node.m_Pivot = pivot;
    m_Node.m_SizeDelta = rect.Size() - Times(room, anchors.Size());
    // A step is written with y down: step=0,60 puts the third node of a run, where steps is 2,
    // lower by 120.
    m_Node.m_Offset = {offset.x + step.x, offset.y - step.y, m_Options.Number("z").value_or(0)};
    m_Node.Scale = m_Options.Pair("scale").value_or(Vector2{1, 1});
    m_Node.SetRotation(m_Options.Number("rotate").value_or(0));

    const Vector2 size = m_Node.m_SizeDelta + Times(parent.Size, anchors.Size());
    // The step is not part of this corner, so absolute positions inside a run are written for its
    // first node and hold for the others too.
    const Vector2 min = offset + Times(parent.Size, anchors.At(pivot)) - Times(size, pivot);
    return {parent.Corner + Vector2{min.x, parent.Size.y - min.y - size.y}, size};
}

// A child that is no run itself inherits m_Run, so {n} and choices split by | work at any depth
// below a run. Its step count is 0, because the parent has already been moved. A run inside a run
// replaces the outer place.
void TemplateBuilder::BuildChildren(const Frame& frame) {
    for (const NodeSpec& child : m_Spec.Children) {
        const auto run = ParseRun(child.Name);
        if (!run) {
            TemplateBuilder(child, Node::Create(child.Name, &m_Node), m_Run).Build(frame, 0);
            continue;
        }
        for (int number = run->First; number <= run->Last; ++number) {
            const RunPlace place{static_cast<std::size_t>(number - run->First), number};
            Node& node = Node::Create(run->Before + std::to_string(number) + run->After, &m_Node);
            TemplateBuilder(child, node, place).Build(frame, place.Index);
        }
    }
}

// A kind that is neither built in nor a known block arrives here unchanged, since the parser keeps
// the word as Kind. The node still gets its children and behaviour.
void TemplateBuilder::AddLook() {
    const std::string& kind = m_Spec.Kind;
    if (kind == "Image")
        AddImage();
    else if (kind == "Text")
        AddText();
    else if (kind == "Figure")
        m_Node.Add<Figure>("Skeleton/" + m_Options.Word("path").value_or("") + "_SkeletonData");
    else if (kind == "Camera")
        m_Node.Add<Camera>();
    else if (kind != "Node" && kind != "Canvas")
        Log::Error("{0}: there is no kind \"{1}\", an empty node is used", m_Spec.Source, kind);
}

void TemplateBuilder::AddImage() {
    Image& image = m_Node.Add<Image>();
    if (const auto role = m_Options.Word("skin")) image.SetSkin(*role);
    if (const auto path = m_Options.Word("picture")) image.SetSprite(Pictures::Instance().Whole("Image/" + *path));
    if (const auto sprite = m_Options.Word("sprite")) {
        const std::size_t colon = sprite->find(':');
        image.SetSprite(sprite->substr(0, colon), sprite->substr(colon + 1));
    }
    if (const auto icon = m_Options.Word("icon")) image.SetSprite("UI/Icons", *icon);
    // Checked after all four have been tried, so that a warning comes only if the image has no
    // sprite in the end.
    for (const char* option : {"skin", "picture", "sprite", "icon"}) {
        const auto name = m_Options.Word(option);
        if (name && !image.GetSprite())
            Log::Warning("{0}: there is no {1} \"{2}\", nothing is drawn", m_Spec.Source, option, *name);
    }
    image.Fit = m_Options.OneOf<IMAGE_FIT>("mode", MODES).value_or(IMAGE_FIT::Stretch);
    image.Tint = m_Options.Colour("tint").value_or(Painter::PLAIN);
    image.IsPlain = m_Options.Has("plain");
    image.SetFill(m_Options.Number("fill").value_or(1));
    if (m_Options.Has("gray")) image.Filter = FILTER::Gray;
}

void TemplateBuilder::AddText() {
    const Axes fit = m_Options.OneOf<Axes>("fit", AXES).value_or(Axes{});
    TextStyle style;
    style.Font = m_Options.OneOf<FONT>("font", FONTS).value_or(style.Font);
    style.Size = m_Options.Number("size").value_or(style.Size);
    style.Align = m_Options.Corner("align").value_or(style.Align);
    style.Wraps = m_Options.Has("wrap");
    style.Overflows = m_Options.Has("overflow");
    style.FitsHeight = fit.Y;
    // This is a width and not a flag: the one the node has after Place, or 0 if the width is not
    // fitted.
    style.FitsWidth = fit.X ? m_Node.CurrentSize().x : 0;
    style.HasOutline = !m_Options.Has("nooutline");
    style.IsMasked = m_Options.Has("password");

    Text& text = m_Node.Add<Text>(style);
    text.Tint = m_Options.Colour("color").value_or(text.Tint);
    if (const auto literal = m_Options.Word("text")) text.SetText(*literal);
    // Comes after text=, so a word that is not empty replaces the literal.
    if (const auto key = m_Options.Word("word"); key && !key->empty())
        text.SetText(Templates::Instance().LookUpWord(*key));
}

void TemplateBuilder::AddGroup() {
    for (const auto& [name, kind] : GROUPS) {
        if (!m_Options.Has(name)) continue;
        // A block may be a column that its user has made a row.
        Group& group = m_Node.TryGet<Group>() ? m_Node.Get<Group>() : m_Node.Add<Group>();
        const Axes fit = m_Options.OneOf<Axes>("fit", AXES).value_or(Axes{});
        group.Kind = kind;
        group.Spacing = m_Options.Pair("gap").value_or(Vector2{});
        group.Padding = m_Options.Sides("pad");
        group.Align = m_Options.Corner("pack").value_or(group.Align);
        group.FitsWidth = fit.X;
        group.FitsHeight = fit.Y;
    }
}

// chosen, off and readonly are asked for only together with the option they belong to. On their
// own they are logged as unknown.
void TemplateBuilder::AddBehaviour() {
    if (m_Options.Has("button")) {
        Button& button = Templates::Instance().AddButton(m_Node);
        button.SetChosen(m_Options.Has("chosen"));
        button.SetInteractable(!m_Options.Has("off"));
    }
    if (m_Options.Has("slider")) m_Node.Add<Slider>().SetValue(0);
    if (m_Options.Has("scroll")) m_Node.Add<ScrollView>();
    if (m_Options.Has("field")) m_Node.Add<InputField>().IsReadOnly = m_Options.Has("readonly");
}
