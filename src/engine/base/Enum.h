#pragma once

#include <optional>
#include <string>
#include <string_view>
#include <type_traits>
#include <vector>

// Declares a scoped enum that knows the names of its members. A member may be given a decimal number:
//     ENUM(TILE_TYPE, Land, Hill = 3, Swamp);
#define ENUM(Name, ...) ENUM_IN("", Name, __VA_ARGS__)

// The same for an enum that record files store under a namespace: ENUM_IN("Word", GAME_LANGUAGE, English, French);
#define ENUM_IN(space, Name, ...)                               \
    enum class Name : int { __VA_ARGS__ };                      \
    inline const EnumInfo& DescribeEnum(Name) {                 \
        static const EnumInfo info(space, #Name, #__VA_ARGS__); \
        return info;                                            \
    }                                                           \
    static_assert(true)

// The members of one enum, read once from the text of its declaration.
class EnumInfo {
public:
    struct Member {
        std::string_view Name;
        int Value = 0;
    };

    EnumInfo(std::string_view space, std::string_view name, std::string_view declaration);

    const std::string& StoredName() const { return m_StoredName; }
    const std::vector<Member>& Members() const { return m_Members; }
    const Member* Find(int value) const;
    const Member* Find(std::string_view name) const;

private:
    std::string m_StoredName;
    std::vector<Member> m_Members;  // in declared order
    std::vector<Member> m_ByValue;
    std::vector<Member> m_ByName;
};

template <class E>
concept NamedEnum = std::is_enum_v<E> && requires(E value) { DescribeEnum(value); };

// False for a number that no member has, as a file may hold it.
template <NamedEnum E>
bool IsNamed(E value) {
    return DescribeEnum(value).Find(static_cast<int>(value)) != nullptr;
}

// The member's name, or the number where it has none.
template <NamedEnum E>
std::string EnumName(E value) {
    const EnumInfo::Member* member = DescribeEnum(value).Find(static_cast<int>(value));
    return member ? std::string(member->Name) : std::to_string(static_cast<int>(value));
}

template <NamedEnum E>
std::optional<E> ParseEnum(std::string_view name) {
    const EnumInfo::Member* member = DescribeEnum(E{}).Find(name);
    if (!member) return {};
    return static_cast<E>(member->Value);
}

// All members in declared order.
template <NamedEnum E>
const std::vector<E>& EnumValues() {
    static const std::vector<E> values = [] {
        std::vector<E> all;
        for (const EnumInfo::Member& member : DescribeEnum(E{}).Members()) all.push_back(static_cast<E>(member.Value));
        return all;
    }();
    return values;
}
