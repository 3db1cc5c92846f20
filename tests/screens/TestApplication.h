#pragma once

#include <doctest/doctest.h>

#include <string>

#include "core/ManagerLocalData.h"
#include "core/ManagerScene.h"
#include "core/ManagerUI.h"
#include "engine/Robot.h"
#include "engine/scene/Stage.h"
#include "playtest/FixedSkirmish.h"
#include "playtest/ScratchFolder.h"
#include "scenes/Application.h"

// The whole game without a window, in an empty user folder, with a robot at the mouse. It is in the boot scene.
class TestApplication : private ScratchFolder, public Robot {
public:
    explicit TestApplication(const EngineOptions& options = {}, const LocalSetting& setting = {.IsFirst = false})
        : Robot(m_Application), m_Application((ManagerLocalData::Instance().SetLocalSetting(setting), options)) {
        ChooseGame();
    }

    // Waits until the scene stands still. "PlayScene" starts the fixed skirmish, unless another game was chosen.
    void Open(const std::string& scene) {
        REQUIRE(ManagerScene::Instance().LoadScene(scene));
        Wait(4);
    }

    static Node& Find(const std::string& path) {
        Node* node = Stage::Instance().Search(path);
        REQUIRE_MESSAGE(node, "there is no node ", path);
        return *node;
    }

    // A click as soon as it is taken, and time enough for the next one not to be a double click.
    void Tap(const std::string& path) {
        while (ManagerUI::Instance().IsAnnouncing()) Wait();
        Click(Find(path));
        Wait(0.3f);
    }

private:
    Application m_Application;
};
