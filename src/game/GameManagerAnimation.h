#pragma once

#include <deque>
#include <functional>
#include <optional>

#include "engine/base/BaseSingleton.h"
#include "map/RowCol.h"

struct StructAnimationPool {
    std::function<void()> CallBack;
    // The next entry starts this many seconds after the callback. It overrides a manual end.
    std::optional<float> Time;
    bool isManualEnd = false;
    bool isNoSkip = false;
};

// Runs what the player watches, one entry after the other. Skip mode drops all but the no-skip entries, so whatever
// changes the game has to be one of those. A no-skip entry that ends by hand, like a story's line, is still waited for.
//
// Steps show themselves while they run. Everything else follows by itself: once the queue has run dry, and while it
// waits for a story's line to be read, the screen shows the present. So whoever changes the game need not redraw
// anything.
//
// An entry added to an idle queue has run when the call returns; one added by a callback goes to the end. Waiting
// entries end with their game and may capture plain pointers to its objects.
class GameManagerAnimation : public BaseSingleton<GameManagerAnimation> {
public:
    using Callback = std::function<void()>;

    void AddAnimation(Callback action, std::optional<float> time = {}, bool noSkip = false, bool isManualEnd = false);
    void AddNoSkip(Callback action) { AddAnimation(std::move(action), {}, true); }
    void AddInterval(float time) { AddAnimation({}, time); }
    // Runs `action` `time` seconds after the running order has been shown. Unlike a timer, it is waited for: by a save,
    // and by a computer player who is about to think.
    void AddAftermath(float time, Callback action);
    // Holds the queue until `action` calls the function it is handed. A second or a late call does nothing.
    void AddManual(std::function<void(Callback done)> action, bool noSkip = false);
    // Glides to the cell and rests there, so that the player sees what happens next.
    void MoveCameraAnimation(RowCol cell);
    // Runs `action` as soon as no entry that changes the game is waiting or running: at once, if there is none.
    void WhenSettled(Callback action);
    // Brings that about at once, as skip mode does. Who leaves the game would lose it otherwise.
    void Settle();

    // To be called before a frame is drawn. It redraws everything, but only if something has run since it last did.
    void ShowPresent();

    void StartAnimation();
    void EndCurrentAndGoNext();
    void Clean();

    bool InSkip() const { return m_InSkip; }
    void SetSkip(bool skip) { m_InSkip = skip; }
    bool InAnimation() const { return m_InAnimation; }

private:
    void RunNext();
    void EndCurrent();
    Callback EndOfCurrent();

    std::deque<StructAnimationPool> m_AnimationPool;
    std::deque<Callback> m_WhenSettled;
    int m_NoSkipWaiting = 0;
    bool m_InAnimation = false;
    bool m_IsCurrentNoSkip = false;
    bool m_IsInStory = false;
    bool m_IsPictureOld = false;
    bool m_InSkip = false;
    bool m_IsSettling = false;
    bool m_InPump = false;
    // Counts up with every entry and every game, which tells a late end from the running entry's.
    unsigned m_EntryNumber = 0;
};
