// Takes a picture of the game. It runs the game's own loop without a screen, in an empty user folder.

#include <cstdio>
#include <functional>
#include <stdexcept>
#include <string>
#include <string_view>
#include <vector>

#include "core/ManagerLocalData.h"
#include "core/ManagerScene.h"
#include "core/ManagerUI.h"
#include "engine/Robot.h"
#include "engine/Window.h"
#include "engine/base/Numbers.h"
#include "engine/base/Strings.h"
#include "engine/scene/Stage.h"
#include "engine/templates/Templates.h"
#include "engine/templates/TextCheck.h"
#include "playtest/ChooseBattle.h"
#include "playtest/FixedSkirmish.h"
#include "playtest/ForceEvent.h"
#include "playtest/ScratchFolder.h"
#include "scenes/Application.h"

namespace {

// Printed for --help and after an error. The defaults named here repeat those in Request and must
// change with them.
constexpr const char* USAGE = R"(usage: shot [settings] [steps]
Settings:
  --out FILE         the picture at the end, a PNG or JPEG (shot.png)
  --scene NAME       where to start (MainScene); PlayScene shows a fixed skirmish
  --turn NUMBER      computers play that skirmish this far first
  --battle NAME      PlayScene with a campaign battle in its place, such as Level_1_3_0
  --size WxH         in pixels (1280x720)
  --lang LANGUAGE    English, ChineseSimple, ChineseTradition, French
  --settle SECONDS   how long the scene runs before the first step (4)
  --first            as on the very first start
  --touch            fingers in place of mouse and keys
Steps, in the order given. A PLACE is x,y in pixels from the upper left, or the name of a node with a path after it:
  --popup NAME       opens a popup
  --event NAME       starts a random event for the person in the play scene
  --template PATH    builds a template on top of everything
  --click PLACE      also --right PLACE and --hover PLACE
  --drag x,y,x,y
  --wheel NOTCHES    up is positive
  --key KEY          a character, Space or Escape
  --type TEXT
  --after SECONDS    lets time pass
  --snap FILE        a picture on the way
)";

constexpr float AFTER_CLICK = 0.3f;  // so that the next one is no double click, and what it has opened is there

[[noreturn]] void Refuse(const std::string& value) { throw std::runtime_error('"' + value + "\" is not understood"); }

// Unwraps a parsed value, or throws with the text as the user typed it.
template <class T>
T Need(const std::optional<T>& parsed, const std::string& value) {
    if (!parsed) Refuse(value);
    return *parsed;
}

// Refuses the whole text if one part is no number or the count differs: 1280x720 split at x gives
// 1280 and 720, while 1280 alone is refused.
std::vector<float> Numbers(const std::string& value, char separator, std::size_t count) {
    std::vector<float> numbers;
    for (const std::string_view part : Split(value, separator)) numbers.push_back(Need(ParseFloat(part), value));
    if (numbers.size() != count) Refuse(value);
    return numbers;
}

// The stage counts y from the bottom: in a window 720 high, 20 from the top becomes 700.
Vector2 FromTop(float x, float y) { return {x, Window::Instance().Size().y - y}; }

// A comma decides: with one, the text must be two numbers; without, it is looked up as a node. The
// search runs when the step does, so it can find what earlier steps have opened, and the centre is
// where the node stands at that moment.
Vector2 Place(const std::string& value) {
    if (value.find(',') != std::string::npos) {
        const std::vector<float> numbers = Numbers(value, ',', 2);
        return FromTop(numbers[0], numbers[1]);
    }
    const Node* node = Stage::Instance().Search(value);
    if (!node) throw std::runtime_error("there is no node \"" + value + '"');
    return node->WorldRect().Centre();
}

KeyCode Key(const std::string& value) {
    if (value == "Escape") return KEY_ESCAPE;
    if (value == "Space") return ' ';
    // Counts bytes, so a character that UTF-8 writes with several is refused. A capital gives the
    // same key as its small letter.
    if (value.size() != 1) Refuse(value);
    return ToLower(value)[0];
}

struct Request {
    EngineOptions Options{.BackEnd = BACK_END::Offscreen};
    // Of an earlier version, so that the official maps are installed.
    LocalSetting Setting{.IsFirst = false, .EditorMapVersion = ConfigGame::VERSION_NUMBER - 1};
    std::string Scene = "MainScene";
    std::string Battle;
    std::string Out = "shot.png";
    float Settle = 4;
    int Turn = 1;
    std::vector<std::pair<std::string, std::string>> Steps;
};

Request ReadRequest(const std::vector<std::string>& arguments) {
    Request request;
    for (std::size_t i = 0; i < arguments.size(); ++i) {
        const std::string& option = arguments[i];
        // Moves the loop on past the value, so it must be called exactly once per option that
        // takes one. At the end of the arguments it refuses the option itself; the empty text
        // after the comma only gives the expression a type.
        const auto value = [&] { return ++i < arguments.size() ? arguments[i] : (Refuse(option), ""); };
        if (option == "--first") {
            request.Setting.IsFirst = true;
        } else if (option == "--touch") {
            request.Options.IsTouch = true;
        } else if (option == "--out") {
            request.Out = value();
        } else if (option == "--scene") {
            request.Scene = value();
        } else if (option == "--battle") {
            request.Battle = value();
            // A later --scene still replaces this, as the last setting wins.
            request.Scene = "PlayScene";
        } else if (option == "--settle") {
            // The count of 1 makes a text with a comma fail.
            request.Settle = Numbers(value(), ',', 1)[0];
        } else if (option == "--turn") {
            const std::string number = value();
            request.Turn = Need(ParseInt32(number), number);
        } else if (option == "--lang") {
            const std::string name = value();
            request.Setting.Language = Need(ParseEnum<GAME_LANGUAGE>(name), name);
        } else if (option == "--size") {
            const std::vector<float> size = Numbers(value(), 'x', 2);
            request.Options.Size = {size[0], size[1]};
        } else {
            // Anything unknown counts as a step with one value, so a misspelt setting is refused
            // only by RunStep, once the scene is running.
            request.Steps.emplace_back(option, value());
        }
    }
    return request;
}

// Serves both --snap and the final picture, so the texts on the stage are checked for each of
// them.
void Snap(Engine& engine, const std::string& file) {
    CheckTexts(Stage::Instance().Root());
    if (!engine.TakePicture().Save(file)) throw std::runtime_error('"' + file + "\" cannot be written");
}

void RunStep(Engine& engine, Robot& robot, const std::string& step, const std::string& value) {
    if (step == "--popup") {
        ManagerUI::Instance().StartPopUp(Need(ParseEnum<POPUP_NAME>(value), value));
        robot.Wait(AFTER_CLICK);
    } else if (step == "--event") {
        if (!ForceEvent(Need(ParseEnum<GAME_EVENT>(value), value), 0))
            throw std::runtime_error(value + " cannot start");
        robot.Wait(AFTER_CLICK);
    } else if (step == "--template") {
        Templates::Instance().Instantiate(value, &ManagerUI::Instance().CanvasHolder());
        robot.Wait();
    } else if (step == "--click" || step == "--right") {
        while (ManagerUI::Instance().IsAnnouncing()) robot.Wait();
        // The place is worked out after the wait above, so it fits the stage that the click will
        // meet.
        robot.Click(Place(value), step == "--click" ? Input::LEFT : Input::RIGHT);
        robot.Wait(AFTER_CLICK);
    } else if (step == "--hover") {
        robot.MoveTo(Place(value));
    } else if (step == "--drag") {
        const std::vector<float> n = Numbers(value, ',', 4);
        robot.Drag(FromTop(n[0], n[1]), FromTop(n[2], n[3]));
    } else if (step == "--wheel") {
        robot.Wheel(Need(ParseFloat(value), value));
    } else if (step == "--key") {
        robot.Press(Key(value));
        robot.Wait(AFTER_CLICK);
    } else if (step == "--type") {
        robot.Type(value);
    } else if (step == "--after") {
        robot.Wait(Need(ParseFloat(value), value));
    } else if (step == "--snap") {
        Snap(engine, value);
    } else {
        Refuse(step);
    }
}

// The order matters: the scratch folder is made first and destroyed last, the settings and the
// game are chosen before Application starts, and the scene settles before the first step. A battle
// takes precedence over a turn, and turn 1 is the plain skirmish.
void Shoot(const Request& request) {
    const ScratchFolder folder;
    ManagerLocalData::Instance().SetLocalSetting(request.Setting);
    if (!request.Battle.empty())
        ChooseBattle(request.Battle);
    else if (request.Turn > 1)
        ChooseGameInTurn(request.Turn);
    else
        ChooseGame();
    if (request.Scene == "GameEndScene") MyGameManager::Instance().LoadAndStartGame();  // whose figures it shows

    Application application(request.Options);
    if (!ManagerScene::Instance().LoadScene(request.Scene)) Refuse(request.Scene);
    Robot robot(application);
    robot.Wait(request.Settle);
    for (const auto& [step, value] : request.Steps) RunStep(application, robot, step, value);
    // Taken even if --snap has already saved pictures on the way.
    Snap(application, request.Out);
}

}  // namespace

// --help counts only as the sole argument; among others it would be read as a step or a value. An
// exception from reading, starting or running a step ends here as a message, the usage and code 1.
// Otherwise the end of main returns 0.
int main(int argc, char** argv) {
    if (argc == 2 && std::string_view(argv[1]) == "--help") {
        std::fputs(USAGE, stdout);
        return 0;
    }
    try {
        // The braces call the vector's range constructor, which copies the arguments without the
        // program's name.
        Shoot(ReadRequest({argv + 1, argv + argc}));
    } catch (const std::exception& error) {
        std::fprintf(stderr, "shot: %s\n%s", error.what(), USAGE);
        return 1;
    }
}
