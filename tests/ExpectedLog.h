#pragma once

#include <doctest/doctest.h>

#include <algorithm>
#include <initializer_list>
#include <string_view>
#include <vector>

#include "engine/base/Log.h"

// The complaints that a test expects while this lives. There has to be one, and each must have one of the words in it:
// anything else, such as the exception of a step that was to succeed, fails the test.
class ExpectedLog : public LogCapture {
public:
    ExpectedLog(std::initializer_list<std::string_view> words) : m_Words(words) {}

    ~ExpectedLog() {
        CHECK_MESSAGE(!Lines.empty(), "the game has not logged: ", m_Words.front());
        for (const std::string& line : Lines) {
            const bool isExpected =
                std::ranges::any_of(m_Words, [&line](std::string_view word) { return line.find(word) != line.npos; });
            CHECK_MESSAGE(isExpected, "the game has logged: ", line);
        }
    }

private:
    std::vector<std::string_view> m_Words;
};
