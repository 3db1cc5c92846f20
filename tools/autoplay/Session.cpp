#include "autoplay/Session.h"

#include <filesystem>
#include <stdexcept>

#include "ai/ManagerAIGameAction.h"
#include "core/ManagerUI.h"
#include "core/SceneBase.h"
#include "engine/base/Random.h"
#include "engine/base/Strings.h"
#include "engine/scene/Stage.h"
#include "game/MyGameManager.h"
#include "ui/play/UIScenePlay.h"

namespace {

constexpr float DOUBLE_CLICK_OVER = 0.3f;

}  // namespace

Session::Session(const SessionOptions& options)
    : Robot(m_Application),
      m_Application({.BackEnd = BACK_END::Offscreen, .IsTouch = options.IsTouch}),
      m_PictureFolder(options.PictureFolder) {
    Random::Current() = Random(options.Seed);
    if (!m_PictureFolder.empty()) std::filesystem::create_directories(m_PictureFolder);
}

void Session::Require(bool condition, const std::string& promise) {
    if (!condition) throw std::runtime_error("it is not true that " + promise);
}

void Session::WaitUntil(const std::string& what, const std::function<bool()>& isSo, float mostSeconds) {
    for (float waited = 0; !isSo(); waited += FRAME) {
        CheckLog();
        if (waited > mostSeconds) throw std::runtime_error("waited in vain until " + what);
        Wait();
        ManagerAIGameAction::Instance().WaitForWorker();  // its time is not the robot's
    }
    CheckLog();
}

void Session::CheckLog() const {
    if (!m_Log.Lines.empty()) throw std::runtime_error("the game has logged:\n" + Join(m_Log.Lines, "\n"));
}

Node& Session::Find(const std::string& path) {
    Node* node = Stage::Instance().Search(path);
    Require(node, "there is a node " + path);
    return *node;
}

bool Session::IsReachable(const Node& node) {
    return Stage::Instance().IsInReach(node) && !ManagerUI::Instance().IsAnnouncing();
}

void Session::Tap(const std::string& path) {
    WaitUntil(path + " can be clicked", [&] { return IsReachable(Find(path)); });
    Click(Find(path));
    Wait(DOUBLE_CLICK_OVER);
}

bool Session::IsIn(const std::string& name) {
    const SceneBase* scene = ManagerScene::Instance().CurrentScene();
    if (!scene || scene->GetNode().Name != name || scene->IsInAnimation()) return false;
    const Node* curtain = scene->GetNode().Find("Curtain");
    return !curtain || !curtain->IsActive();
}

bool Session::IsOpen(POPUP_NAME popUp) { return ManagerUI::Instance().GetPopUp(popUp); }

bool Session::IsPlaying() { return IsIn("PlayScene") && MyGameManager::Instance().IsGameStart(); }

bool Session::IsPersonsMove() { return IsPlaying() && CurrentGame().CanHumanAct() && CurrentGame().CanTouch(); }

Vector2 Session::PixelOf(RowCol cell) { return CurrentPlayUI().ScreenPositionOf(cell); }

void Session::TakePicture(const std::string& name) {
    if (m_PictureFolder.empty()) return;
    ++m_PictureCount;
    const std::string file =
        Format("{0}/{1}{2}-{3}.png", m_PictureFolder, m_PictureCount < 10 ? "0" : "", m_PictureCount, name);
    Require(m_Application.TakePicture().Save(file), file + " can be written");
}
