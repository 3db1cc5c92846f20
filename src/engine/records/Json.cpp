/*
 * Fills records from JSON by walking the value and its RecordType together, writing through
 * untyped pointers at the offsets that the type gives. Target and type must therefore match.
 */
#include "engine/records/Json.h"

#include <cstring>
#include <nlohmann/json.hpp>

#include "engine/base/Format.h"

namespace {

using KIND = RecordType::KIND;

void ReadEnum(const std::string& name, const RecordType& type, void* target) {
    const EnumInfo::Member* member = type.Enum->Find(name);
    if (!member) throw std::runtime_error(Format("{0} has no member \"{1}\"", type.Name, name));
    // The enum's own C++ type is unknown here, so the number is copied in as bytes.
    std::memcpy(target, &member->Value, sizeof member->Value);
}

void Read(const nlohmann::json& json, const RecordType& type, void* target) {
    // Leaving before the switch keeps the default, and an optional is not given a value.
    if (json.is_null()) return;
    switch (type.Kind) {
        // Tables may write a flag as a number: 0 is false, others are true.
        case KIND::Bool: *static_cast<bool*>(target) = json.is_number() ? json != 0 : json.get<bool>(); break;
        case KIND::Int: json.get_to(*static_cast<int*>(target)); break;
        case KIND::Float: json.get_to(*static_cast<float*>(target)); break;
        case KIND::String: json.get_to(*static_cast<std::string*>(target)); break;
        case KIND::Enum: ReadEnum(json.get<std::string>(), type, target); break;
        case KIND::Optional: type.Rebuild(target, {1}, [&](void* value) { Read(json, *type.Element, value); }); break;
        case KIND::Record:
            for (const RecordType::Member& member : type.Members)
                if (const auto found = json.find(member.Name); found != json.end())
                    Read(*found, *member.Type, static_cast<char*>(target) + member.Offset);
            break;
        case KIND::List:
        case KIND::Array: {
            // The callback is not told an index, so this counts along and relies on elements being
            // visited in order.
            size_t next = 0;
            type.Rebuild(target, {static_cast<int>(json.size())},
                         [&](void* element) { Read(json.at(next++), *type.Element, element); });
            break;
        }
        default: throw std::logic_error("tables hold no grids, dictionaries or choices");
    }
}

}  // namespace

void ReadJsonValue(std::string_view text, const RecordType& type, void* target) {
    if (!Trim(text).empty()) Read(nlohmann::json::parse(text), type, target);
}
