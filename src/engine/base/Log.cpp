/*
 * Writes log lines under one lock; while a capture lives, warnings and errors go to the innermost
 * one instead of stderr and OnComplaint.
 */
#include "engine/base/Log.h"

#include <cstdio>
#include <mutex>
#include <utility>

namespace {

std::mutex logMutex;
LogCapture* innermostCapture = nullptr;

}  // namespace

void Log::Write(LOG_LEVEL level, const std::string& line) {
    if (level < Least) return;
    constexpr const char* PREFIX[] = {"", "warning: ", "error: "};
    const std::lock_guard lock(logMutex);
    const bool isComplaint = level != LOG_LEVEL::Info;
    if (isComplaint && innermostCapture) return innermostCapture->Lines.push_back(line);
    std::fprintf(stderr, "%s%s\n", PREFIX[static_cast<int>(level)], line.c_str());
    // Runs with logMutex held, so the callback must not log anything itself.
    if (isComplaint && OnComplaint) OnComplaint(line);
}

LogCapture::LogCapture() {
    const std::lock_guard lock(logMutex);
    m_Outer = std::exchange(innermostCapture, this);
}

LogCapture::~LogCapture() {
    const std::lock_guard lock(logMutex);
    // Relies on captures ending in the reverse order of their making.
    innermostCapture = m_Outer;
}
