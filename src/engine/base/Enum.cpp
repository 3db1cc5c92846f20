/*
 * Reads an enum's members from the text of its declaration, once, and keeps two sorted copies so
 * that Find can search by value or by name in halves.
 */
#include "engine/base/Enum.h"

#include <algorithm>

#include "engine/base/Numbers.h"
#include "engine/base/Strings.h"

namespace {

template <class Key>
const EnumInfo::Member* Search(const std::vector<EnumInfo::Member>& sorted, Key key, Key EnumInfo::Member::* field) {
    const auto found = std::ranges::lower_bound(sorted, key, {}, field);
    return found != sorted.end() && (*found).*field == key ? &*found : nullptr;
}

}  // namespace

EnumInfo::EnumInfo(std::string_view space, std::string_view name, std::string_view declaration)
    : m_StoredName(std::string(space) + (space.empty() ? "" : ".") + std::string(name)) {
    int value = 0;
    for (const std::string_view entry : Split(declaration, ',')) {
        const std::vector<std::string_view> sides = Split(entry, '=');
        if (Trim(sides[0]).empty()) continue;  // after a trailing comma
        // Counts on as the language does: "Land, Hill = 3, Swamp" gives 0, 3 and 4. Throws if the
        // number can't be parsed.
        if (sides.size() > 1) value = ParseInt32(sides[1]).value();
        m_Members.push_back({Trim(sides[0]), value++});
    }
    m_ByValue = m_ByName = m_Members;
    // Stable, so that of members sharing a value the first declared is found.
    std::ranges::stable_sort(m_ByValue, {}, &Member::Value);
    std::ranges::sort(m_ByName, {}, &Member::Name);
}

const EnumInfo::Member* EnumInfo::Find(int value) const { return Search(m_ByValue, value, &Member::Value); }

const EnumInfo::Member* EnumInfo::Find(std::string_view name) const { return Search(m_ByName, name, &Member::Name); }
