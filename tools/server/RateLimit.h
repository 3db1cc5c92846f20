#pragma once

#include <ctime>
#include <map>
#include <string>
#include <utility>

#include "online/messages/Messages.h"
#include "server/Database.h"

// For work that keeps everyone else waiting: each origin may ask for it only so often in a minute.
class RateLimit {
public:
    explicit RateLimit(int timesAMinute) : m_Most(timesAMinute) {}

    // Refuses the request that is one too many.
    void Count(const std::string& origin) {
        if (const std::time_t minute = std::time(nullptr) / 60; std::exchange(m_Minute, minute) != minute)
            m_Counts.clear();
        Demand(++m_Counts[origin] <= m_Most, SERVICE_ERROR::TooManyAttempts);
    }

private:
    int m_Most;
    std::time_t m_Minute = 0;
    std::map<std::string, int> m_Counts;  // in that minute
};
