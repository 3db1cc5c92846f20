#pragma once

#include <functional>
#include <string>

#include "core/PopUpName.h"
#include "engine/Robot.h"
#include "engine/base/Log.h"
#include "map/RowCol.h"
#include "playtest/ScratchFolder.h"
#include "scenes/Application.h"

struct SessionOptions {
    int Seed = 1;
    bool IsTouch = false;
    std::string PictureFolder;
};

// The whole game in an empty user folder, with a robot at the mouse. Whoever plays it may look at anything, but changes
// it through input events alone. Every fault is thrown as std::runtime_error, and a logged warning is one.
class Session : private ScratchFolder, public Robot {
public:
    explicit Session(const SessionOptions& options);

    static void Require(bool condition, const std::string& promise);
    // Also fails after a logged warning.
    void WaitUntil(const std::string& what, const std::function<bool()>& isSo, float mostSeconds = 10);
    void CheckLog() const;

    // The nearest node of the path's first name, and the rest of the path below it.
    static Node& Find(const std::string& path);
    // Whether it would take a click in its middle now.
    static bool IsReachable(const Node& node);
    // Waits until it is reachable, clicks, and lets the time for a double click pass.
    void Tap(const std::string& path);

    static bool IsIn(const std::string& scene);
    static bool IsOpen(POPUP_NAME popUp);
    static bool IsPlaying();
    // A person may give an order.
    static bool IsPersonsMove();
    static Vector2 PixelOf(RowCol cell);

    void Draw() { m_Application.Draw(); }
    // Numbered in the order in which they are taken. Nothing is written without a folder.
    void TakePicture(const std::string& name);

private:
    LogCapture m_Log;
    Application m_Application;
    std::string m_PictureFolder;
    int m_PictureCount = 0;
};
