#include "engine/templates/Templates.h"

#include "core/CreatorPopUp.h"
#include "core/ManagerUI.h"
#include "engine/templates/TextCheck.h"
#include "screens/TestApplication.h"

namespace {

void CheckAndDestroy(Node& root) {
    CheckTexts(root);
    root.Destroy();
}

void BuildEverything(TestApplication& application) {
    for (const std::string& file : Package::List("Prefabs")) {
        const std::string path = file.substr(file.find('/') + 1, file.rfind('.') - file.find('/') - 1);
        CheckAndDestroy(Templates::Instance().Instantiate(path));
    }
    for (const auto& [name, create] : CreatorPopUp::Table()) {
        BaseUIPopUp& popUp = create();
        CHECK(popUp.PopUpName == name);
        CheckAndDestroy(popUp.GetNode());
    }
    for (const auto& [name, create] : ManagerScene::Instance().Scenes()) {
        // These need a game; their own tests open them.
        if (name == "PlayScene" || name == "EditorScene" || name == "PlayLoadingScene" || name == "GameEndScene")
            continue;
        application.Open(name);
        CheckTexts(Stage::Instance().Root());
    }
}

}  // namespace

TEST_CASE("Every template, popup and scene is whole and readable, on every screen and in every script") {
    for (const Vector2 size : {Vector2{1280, 720}, Vector2{1920, 1080}, Vector2{2560, 1080}}) {
        for (const GAME_LANGUAGE language :
             {GAME_LANGUAGE::ChineseSimple, GAME_LANGUAGE::English, GAME_LANGUAGE::French}) {
            TestApplication application({.Size = size}, {.IsFirst = false, .Language = language});
            CAPTURE(size.x);
            CAPTURE(EnumName(language));
            BuildEverything(application);
        }
    }
}
