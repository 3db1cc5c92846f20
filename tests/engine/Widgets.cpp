#include <doctest/doctest.h>

#include "engine/Robot.h"
#include "engine/Window.h"
#include "engine/base/Log.h"
#include "engine/draw/Utf8.h"
#include "engine/templates/Templates.h"
#include "engine/templates/TextCheck.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/InputField.h"
#include "engine/widgets/ScrollView.h"
#include "engine/widgets/Text.h"

namespace {

struct Screen {
    static Node& Build(const std::string& children) {
        return Templates::Instance().InstantiateText("Canvas Canvas\n" + children).Child("Canvas");
    }

    Engine Loop{{.Size = {1920, 1080}}};
    Robot Player{Loop};
};

// Left, top, width and height in pixels, as a template would say them.
std::string Place(const Node& node) {
    const Rect rect = node.WorldRect();
    return Format("{0},{1} {2}x{3}", std::lround(rect.Min.x), std::lround(Window::Instance().Size().y - rect.Max.y),
                  std::lround(rect.Width()), std::lround(rect.Height()));
}

// The lines of a text in a room as wide as `ruler`, with | between them.
std::string Broken(const std::string& text, const std::string& ruler) {
    const std::u32string letters = DecodeUtf8(text);
    const float width = TextLayout::Break(DecodeUtf8(ruler), FONT::Text, 1000).Width + 0.01f;
    std::string lines;
    for (const TextLayout::Line& line : TextLayout::Break(letters, FONT::Text, width).Lines)
        lines += EncodeUtf8(letters.substr(line.First, line.End - line.First)) + '|';
    return lines;
}

}  // namespace

TEST_CASE_FIXTURE(Screen, "Panels keep to their edges and popups to the middle when the window changes") {
    Node& canvas = Build(
        "  Node Corner 1820,980 80x80 pin=bottomright\n"
        "    Node Inner @1830,990 20x20\n"
        "  Node Middle 640,395 640x290\n"
        "  Node Top 0,0 1920x60 pin=top stretch=x\n");
    CHECK(Place(canvas.Child("Corner/Inner")) == "1830,990 20x20");

    Window::Instance().SetSize({1280, 540});
    Player.Wait();
    CHECK(Place(canvas.Child("Corner")) == "1230,490 40x40");
    CHECK(Place(canvas.Child("Middle")) == "480,198 320x145");
    CHECK(Place(canvas.Child("Top")) == "0,0 1280x30");
}

TEST_CASE_FIXTURE(Screen, "Blocks take the size they are given, and runs give each node its own values") {
    Node& canvas = Templates::Instance()
                       .InstantiateText(
                           "define Row Node 100x20\n"
                           "  Text Text 80,0 20x20 pin=right\n"
                           "Canvas Canvas\n"
                           "  Row \"Row (4..6)\" 10,10 200x20 step=0,30 text=a|b{n}|c\n")
                       .Child("Canvas");
    CHECK(Place(canvas.Child("Row (6)/Text")) == "190,70 20x20");
    CHECK(canvas.Get<Text>("Row (5)/Text").GetText() == "b5");
}

TEST_CASE_FIXTURE(Screen, "Every fault of a template is told, and the game goes on") {
    for (const char* line : {"  Wndow A", "  Text A sise=3", "  Text A color=red", "  Text A word=UI_WORD_NONE",
                             "  Text A 60x30 text=Incomprehensibilities", "  Text A 1850,90 300x30 text=Overboard"}) {
        const LogCapture log;
        CheckTexts(Build(line));
        CHECK_MESSAGE(log.Lines.size() == 1, std::string(line));
    }
    const LogCapture log;
    Templates::Instance().Instantiate("None").Get<Text>("A").SetText("unseen");
    CHECK(log.Lines.size() == 3);
}

TEST_CASE_FIXTURE(Screen, "Groups are up to date whenever they are read, and hidden members take no room") {
    Node& list = Build(
                     "  Node List 100,100 0x0 pin=topleft column fit=xy pad=10 gap=5\n"
                     "    Node Flow 100x0 flow fit=y\n"
                     "      Node Cell1..3 50x40\n"
                     "    Text Text 100x0 size=20 wrap fit=y text=one\n")
                     .Child("List");
    CHECK(Place(list) == "100,100 120x129");
    CHECK(Place(list.Child("Flow/Cell3")) == "110,150 50x40");

    list.Child("Flow/Cell1").SetActive(false);
    list.Get<Text>("Text").SetText("one\ntwo");
    CHECK(Place(list.Child("Flow/Cell3")) == "160,110 50x40");
    CHECK(Place(list.Child("Text")) == "110,155 100x49");
}

TEST_CASE("Lines break where a reader expects it") {
    CHECK(Broken("one two three", "one two t") == "one two|three|");
    CHECK(Broken("one two", "one two") == "one two|");
    CHECK(Broken("a\n\nb\n", "wide") == "a||b||");
    CHECK(Broken("mmmmm", "mm") == "mm|mm|m|");
    CHECK(Broken("a bb\u00A0cc", "a bb c") == "a|bb\u00A0cc|");
    CHECK(Broken("一二三四五", "一二三") == "一二三|四五|");
    CHECK(Broken("一二三。四", "一二三") == "一二|三。四|");
}

TEST_CASE_FIXTURE(Screen, "A drag that begins on a row scrolls the list and clicks nothing") {
    Node& list = Build(
                     "  ScrollView List 100,100 500x200\n"
                     "    Node Viewport/Content\n"
                     "      ListRow Row0..9 480x100\n")
                     .Child("List");
    int clicked = -1;
    for (int i = 0; i < 10; ++i)
        list.Get<Button>(Format("Viewport/Content/Row{0}", i)).OnClick = [&, i] { clicked = i; };

    Player.Click({300, 730});  // where the third row lies, outside the viewport
    Player.Drag({300, 800}, {300, 870});
    CHECK(clicked == -1);
    CHECK(list.Get<ScrollView>().NormalizedPosition().y < 0.92f);

    for (int i = 0; i < 3; ++i) Player.Wheel(-5);
    Player.Wait(1);
    Player.Click({300, 800});
    CHECK(clicked == 9);
}

TEST_CASE_FIXTURE(Screen, "Tab goes on to the next field that can be seen and typed into, and round to the first") {
    Node& canvas = Build(
        "  TextField Name 100,100 320x60\n"
        "  TextField Hidden 100,200 320x60 hidden\n"
        "  TextField Fixed 100,300 320x60 readonly\n"
        "  TextField Password 100,400 320x60 password\n");
    Player.Click(canvas.Child("Name"));
    for (const char* typed : {"Ada", "secret", "!"}) {
        Player.Type(typed);
        Player.Press('\t');
    }
    CHECK(canvas.Get<InputField>("Name").GetText() == "Ada!");
    CHECK(canvas.Get<InputField>("Password").GetText() == "secret");
}

TEST_CASE_FIXTURE(Screen, "A field takes letters of any script, and tells of the end of editing once") {
    InputField& field = Build("  TextField Field 100,100 120x60 password\n").Get<InputField>("Field");
    std::vector<std::string> ends;
    field.OnEndEdit = [&](const std::string& text) { ends.push_back(text); };
    field.MaxLength = 20;
    field.SetText("œ");

    Player.Type("unheard");
    Player.Click(field.GetNode());
    Player.Type("王冠x");
    Player.Press('\b');
    Player.Type(std::string(30, 'm'));
    CHECK(field.GetNode().WorldRect().Contains(field.GetNode().Child("Caret").WorldRect().Centre()));
    Player.Press('\r');
    Player.Click({900, 500});
    CHECK(ends == std::vector{"œ王冠" + std::string(17, 'm')});
    CHECK(field.GetNode().Get<Text>("Text").GetText() == ends.at(0));
}
