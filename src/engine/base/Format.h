#pragma once

#include <span>
#include <string>
#include <string_view>
#include <type_traits>

#include "engine/base/Enum.h"
#include "engine/base/Numbers.h"

template <class T>
std::string ToText(const T& value) {
    if constexpr (NamedEnum<T>)
        return EnumName(value);
    else if constexpr (std::is_floating_point_v<T>)
        return FloatText(static_cast<float>(value));
    else if constexpr (std::is_integral_v<T>)
        return std::to_string(value);
    else
        return std::string(value);
}

// Fills {0}, {1} and so on. A placeholder without an argument stays as it is: a slip in a translation must not throw.
// The endings in "{0} turn(s)", "{0} hex(es)" and "{0} niveau(x)" are left out after a 1.
std::string FormatList(std::string_view pattern, std::span<const std::string> arguments);

template <class... Arguments>
std::string Format(std::string_view pattern, const Arguments&... arguments) {
    const std::initializer_list<std::string> texts{ToText(arguments)...};
    return FormatList(pattern, texts);
}
