#pragma once

#include <ctime>
#include <functional>
#include <optional>

#include "engine/base/BaseSingleton.h"

// The play-time rules: a minor who is logged in may play for one hour in the evening of weekends and holidays, and a
// guest for one hour of each run. It only asks the player to stop, and keeps nothing beyond the run.
class ManagerAntiAddiction : public BaseSingleton<ManagerAntiAddiction> {
public:
    void Init();
    void SetAge(int age);
    void SetSingleMode() { m_IsSingleMode = true; }
    void OnQuit() const;

    static bool IsPlayTime(const std::tm& localTime);

    // Set by the screens.
    std::function<void()> OnGuestTimeUp;

private:
    bool CheckNeed() const;
    void UpdateMain(float dt);

    std::optional<int> m_Age;
    float m_TimeCount = 0;
    bool m_CheckTimeUp = false;  // the player was asked to stop since the age was set
    bool m_IsSingleMode = false;
    double m_SingleModeTimeCount = 0;
};
