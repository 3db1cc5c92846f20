#include <cstdio>
#include <exception>
#include <string_view>

#include "core/ConfigGame.h"
#include "core/ManagerScene.h"
#include "engine/Files.h"
#include "engine/base/Format.h"
#include "online/ManagerNet.h"
#include "scenes/Application.h"

namespace {

int Refuse(const std::string& reason) {
    std::fprintf(stderr, "%s\n", reason.c_str());
    Engine::ShowMessage(ConfigGame::GAME_NAME, reason);
    return 1;
}

}  // namespace

int main(int argc, char** argv) {
    const std::string_view option = argc == 2 ? argv[1] : "";
    if (argc > 1 && option != "--touch" && option != "--console") {
        std::fprintf(stderr,
                     "usage: %s [--touch | --console]\n"
                     "  --touch    play in full screen, with fingers in place of mouse and keys\n"
                     "  --console  send single requests to the online service, for its developers\n",
                     argv[0]);
        return 2;
    }

    try {
        UserFolder::Open(UserFolder::DefaultFor(ConfigGame::GAME_NAME));
        // Two would overwrite each other's progress.
        if (!UserFolder::Claim()) return Refuse(Format("{0} is already running.", ConfigGame::GAME_NAME));
        Application application({.BackEnd = BACK_END::Window, .IsTouch = option == "--touch"});
        if (option == "--console") {
            ManagerNet::Instance().Close();
            ManagerScene::Instance().LoadScene("TestConnectionScene");
        }
        application.Run();
    } catch (const std::exception& error) {
        return Refuse(Format("{0} cannot go on. {1}.", ConfigGame::GAME_NAME, error.what()));
    }
}
