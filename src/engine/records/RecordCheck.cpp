/*
 * Walks a value along its RecordType and returns a description of the first senseless leaf, or
 * nothing. Leaves are tested directly; records, pairs and containers lead to a recursive call for
 * what they hold.
 */
#include "engine/records/RecordCheck.h"

#include <cmath>
#include <cstring>

#include "engine/base/Format.h"

namespace {

// Far more than anybody can type into a field. Laying out megabytes would stall the screen that shows them.
constexpr std::size_t MAX_RECORD_TEXT_BYTES = 64 << 10;

}  // namespace

std::optional<std::string> FindSenselessValue(const RecordType& type, const void* value) {
    using enum RecordType::KIND;

    if (type.Kind == Float && !std::isfinite(*static_cast<const float*>(value))) return "a number is not finite";
    if (type.Kind == String && static_cast<const std::string*>(value)->size() > MAX_RECORD_TEXT_BYTES)
        return "a text is too long";
    if (type.Kind == Enum) {
        int number = 0;
        std::memcpy(&number, value, sizeof number);
        if (!type.Enum->Find(number)) return Format("{0} has no member {1}", type.Name, number);
    }

    std::optional<std::string> found;
    if (type.Kind == Record || type.Kind == Pair) {
        for (const RecordType::Member& member : type.Members) {
            // Once something is found, the remaining members are passed over, which keeps the
            // first finding.
            if (!found) found = FindSenselessValue(*member.Type, static_cast<const char*>(value) + member.Offset);
        }
    } else if (type.ForEach) {
        // For a choice, Rows serves as the number of the alternative, so the element is read as
        // that type. Other containers have one element type.
        const RecordType& inner = type.Kind == Choice ? *type.Members[type.GetShape(value).Rows].Type : *type.Element;
        type.ForEach(value, [&](const void* element) {
            if (!found) found = FindSenselessValue(inner, element);
        });
    }
    return found;
}
