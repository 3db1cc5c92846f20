#pragma once

#include <atomic>
#include <exception>
#include <functional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/base/Format.h"

enum class LOG_LEVEL { Info, Warning, Error };

// Lines for developers, on the standard error stream. Any thread may write. Patterns are those of `Format`.
class Log {
public:
    static void Info(std::string_view pattern, const auto&... values) {
        Write(LOG_LEVEL::Info, Format(pattern, values...));
    }
    static void Warning(std::string_view pattern, const auto&... values) {
        Write(LOG_LEVEL::Warning, Format(pattern, values...));
    }
    static void Error(std::string_view pattern, const auto&... values) {
        Write(LOG_LEVEL::Error, Format(pattern, values...));
    }

    // Lines of less weight are dropped.
    static inline std::atomic<LOG_LEVEL> Least = LOG_LEVEL::Info;
    // Told of every warning and error that is printed, on the thread that writes it.
    static inline std::function<void(const std::string& line)> OnComplaint;

private:
    static void Write(LOG_LEVEL level, const std::string& line);
};

// While it lives, warnings and errors are collected here and not printed: checks and tests ask what went wrong.
class LogCapture {
public:
    LogCapture();
    ~LogCapture();
    LogCapture(const LogCapture&) = delete;
    LogCapture& operator=(const LogCapture&) = delete;

    std::vector<std::string> Lines;

private:
    LogCapture* m_Outer;
};

// Runs one timer, queue entry or listener, so that its failure does not take the others with it. False if it threw.
bool RunLogged(std::string_view what, const auto& action) {
    try {
        action();
        return true;
    } catch (const std::exception& error) {
        Log::Error("{0} failed: {1}", what, error.what());
        return false;
    }
}
