/*
 * Runs queued entries one at a time. Adding an entry or a settled callback calls StartAnimation,
 * whose loop hands entries to RunNext until one has to wait or the queue is dry. A waiting entry
 * ends through the function from EndOfCurrent, which a timer or the entry's own action calls and
 * which restarts the loop. m_EntryNumber ties that function to its entry, so an end that comes too
 * late is ignored. Faulty steps are logged and passed over.
 */
#include "game/GameManagerAnimation.h"

#include "engine/Scheduler.h"
#include "engine/base/Log.h"
#include "game/MyGameManager.h"
#include "game/PlayScreen.h"
#include "map/MapGame.h"

namespace {

constexpr float REST_AFTER_GLIDE = 0.5f;

bool IsGameRunning() {
    const MyGameManager& manager = MyGameManager::Instance();
    return manager.IsGameStart() && !manager.IsInInitial();
}

// One faulty step must not lock the map and stop the turns for good.
bool TryRun(const GameManagerAnimation::Callback& action) { return RunLogged("a step of the animation queue", action); }

}  // namespace

void GameManagerAnimation::AddAnimation(Callback action, std::optional<float> time, bool noSkip, bool isManualEnd) {
    m_AnimationPool.push_back({std::move(action), time, isManualEnd, noSkip});
    if (noSkip) ++m_NoSkipWaiting;
    StartAnimation();
}

void GameManagerAnimation::AddAftermath(float time, Callback action) {
    AddInterval(0);  // holds an idle queue while the order queues the rest
    // This callback runs behind the zero interval, when the order has queued its own entries; the
    // pause and `action` therefore land after them.
    AddNoSkip([this, time, action = std::move(action)] {
        AddInterval(time);
        AddNoSkip(action);
    });
}

void GameManagerAnimation::AddManual(std::function<void(Callback done)> action, bool noSkip) {
    // EndOfCurrent has to be called inside the callback: only then does m_EntryNumber belong to
    // this entry.
    AddAnimation([this, action = std::move(action)] { action(EndOfCurrent()); }, {}, noSkip, true);
}

void GameManagerAnimation::MoveCameraAnimation(RowCol cell) {
    AddManual([cell](Callback done) { PlayScreen::Current().MoveToMapPosition(cell, std::move(done)); });
    AddInterval(REST_AFTER_GLIDE);
}

void GameManagerAnimation::WhenSettled(Callback action) {
    m_WhenSettled.push_back(std::move(action));
    StartAnimation();
}

void GameManagerAnimation::Settle() {
    if (m_WhenSettled.empty() || !IsGameRunning()) return;
    // Skip mode makes waiting entries end at once, and m_IsSettling extends that to story lines.
    // EndSkip is called only if skip mode was off before.
    const bool wasInSkip = std::exchange(m_InSkip, true);
    m_IsSettling = true;
    EndCurrentAndGoNext();
    m_IsSettling = false;
    if (!wasInSkip) CurrentGame().EndSkip();
}

void GameManagerAnimation::ShowPresent() {
    if (!m_IsPictureOld || (m_InAnimation && !m_IsInStory) || m_InSkip || !IsGameRunning()) return;
    m_IsPictureOld = false;
    CurrentMap().UpdateDisplay();
    CurrentGame().Stage.AfterObjectAction();
    PlayScreen::Current().UpdatePanels();
}

// A computer turn chains hundreds of entries, so only the outermost call runs them, in a loop.
void GameManagerAnimation::StartAnimation() {
    if (m_InPump) return;
    m_InPump = true;
    while (IsGameRunning()) {
        if (!m_WhenSettled.empty() && m_NoSkipWaiting == 0 && !m_IsCurrentNoSkip) {
            // Taken off the list before it runs, because the action may itself call WhenSettled or
            // Clean.
            const Callback action = std::move(m_WhenSettled.front());
            m_WhenSettled.pop_front();
            TryRun(action);
        } else if (!m_InAnimation && !m_AnimationPool.empty()) {
            RunNext();
        } else {
            break;
        }
    }
    m_InPump = false;
}

void GameManagerAnimation::RunNext() {
    const StructAnimationPool entry = std::move(m_AnimationPool.front());
    m_AnimationPool.pop_front();
    if (entry.isNoSkip) --m_NoSkipWaiting;
    m_InAnimation = true;
    m_IsCurrentNoSkip = entry.isNoSkip;

    // Remembered before the callback, which may end the entry or clean the queue. Both count
    // m_EntryNumber up, and the flags then no longer belong to this entry.
    const unsigned number = m_EntryNumber;
    const bool skip = m_InSkip;
    const bool failed = entry.CallBack && (entry.isNoSkip || !skip) && !TryRun(entry.CallBack);
    if (number != m_EntryNumber) return;  // it has ended itself, or the whole game

    m_IsInStory = entry.isNoSkip && entry.isManualEnd && !m_IsSettling;
    if (failed || (skip && !m_IsInStory) || (!entry.Time && !entry.isManualEnd)) {
        EndCurrent();
    } else if (entry.Time) {
        Scheduler::Instance().AwaitForSeconds(*entry.Time, EndOfCurrent());
    }
}

void GameManagerAnimation::EndCurrent() {
    m_InAnimation = false;
    m_IsCurrentNoSkip = false;
    m_IsInStory = false;
    m_IsPictureOld = true;
    ++m_EntryNumber;
}

void GameManagerAnimation::EndCurrentAndGoNext() {
    EndCurrent();
    StartAnimation();
}

GameManagerAnimation::Callback GameManagerAnimation::EndOfCurrent() {
    return [this, number = m_EntryNumber] {
        if (number == m_EntryNumber) EndCurrentAndGoNext();
    };
}

// EndCurrent counts the number up, so timers still pending from the old game do nothing when they
// fire.
void GameManagerAnimation::Clean() {
    EndCurrent();
    m_AnimationPool.clear();
    m_WhenSettled.clear();
    m_NoSkipWaiting = 0;
    m_InSkip = false;
}
