#include "online/ManagerAntiAddiction.h"

#include <algorithm>
#include <utility>

#include "core/ManagerGlobal.h"
#include "core/ManagerUI.h"
#include "online/ManagerNet.h"

namespace {

constexpr float CHECK_INTERVAL = 60;
constexpr float FIRST_CHECK_DELAY = 10;
constexpr float GUEST_SECONDS = 3600;
constexpr int ADULT_AGE = 18;
constexpr int PLAY_HOUR = 20;
constexpr int SUNDAY = 0;
constexpr int FRIDAY = 5;

struct Holidays {
    int Month, FirstDay, LastDay;
};
constexpr Holidays HOLIDAYS[] = {{1, 1, 3}, {1, 31, 31}, {2, 1, 6}, {5, 1, 5}, {10, 1, 7}};

}  // namespace

void ManagerAntiAddiction::Init() {
    m_Age.reset();
    m_TimeCount = 0;
    m_SingleModeTimeCount = 0;
    m_CheckTimeUp = m_IsSingleMode = false;
    ManagerGlobal::Instance().AddUpdate("ANTI_ADDITION", [this](float dt) { UpdateMain(dt); });
}

void ManagerAntiAddiction::SetAge(int age) {
    m_Age = age;
    m_CheckTimeUp = m_IsSingleMode = false;
    m_TimeCount = CHECK_INTERVAL - FIRST_CHECK_DELAY;
}

void ManagerAntiAddiction::OnQuit() const {
    if (CheckNeed()) ManagerNet::Instance().SendLogoutEvent();
}

bool ManagerAntiAddiction::IsPlayTime(const std::tm& localTime) {
    const bool isWeekend = localTime.tm_wday >= FRIDAY || localTime.tm_wday == SUNDAY;
    const bool isHoliday = std::ranges::any_of(HOLIDAYS, [&localTime](Holidays days) {
        return localTime.tm_mon + 1 == days.Month && localTime.tm_mday >= days.FirstDay &&
               localTime.tm_mday <= days.LastDay;
    });
    return (isWeekend || isHoliday) && localTime.tm_hour == PLAY_HOUR;
}

bool ManagerAntiAddiction::CheckNeed() const {
    const ManagerNet& net = ManagerNet::Instance();
    return net.HasPlayTimeRules() && net.IsLogin() && m_Age && *m_Age < ADULT_AGE;
}

void ManagerAntiAddiction::UpdateMain(float dt) {
    if (m_IsSingleMode && (m_SingleModeTimeCount += dt) >= GUEST_SECONDS) {
        m_IsSingleMode = false;
        if (OnGuestTimeUp && !ManagerNet::Instance().IsLogin()) OnGuestTimeUp();
    }
    if (!CheckNeed() || (m_TimeCount += dt) < CHECK_INTERVAL) return;

    m_TimeCount = 0;
    const std::time_t now = std::time(nullptr);
    std::tm localTime{};
    localtime_r(&now, &localTime);
    if (!IsPlayTime(localTime) && !std::exchange(m_CheckTimeUp, true))
        ManagerUI::Instance().Announce(POPUP_NAME::AdditionTimeUp);
}
