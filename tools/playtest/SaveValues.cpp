#include "playtest/SaveValues.h"

#include <algorithm>
#include <climits>
#include <cstring>

#include "engine/base/Format.h"
#include "engine/base/Random.h"
#include "engine/records/RecordType.h"
#include "game/SaveGame.h"

namespace {

using enum RecordType::KIND;

struct Value {
    std::string Path;
    const RecordType* Type;
    const void* Address;
    std::string Text;
};

int ReadInt(const void* address) {
    int number = 0;
    std::memcpy(&number, address, sizeof number);
    return number;
}

std::string TextOf(const RecordType& type, const void* address) {
    switch (type.Kind) {
        case Bool: return *static_cast<const bool*>(address) ? "true" : "false";
        case Int:
        case Enum: return std::to_string(ReadInt(address));
        case Float: return Format("{0}", *static_cast<const float*>(address));
        case String: return *static_cast<const std::string*>(address);
        default: return Format("{0} entries", type.GetShape(address).Rows);
    }
}

void Collect(const RecordType& type, const void* address, const std::string& path, std::vector<Value>& values) {
    if (type.Kind == Record || type.Kind == Pair) {
        for (const RecordType::Member& member : type.Members) {
            Collect(*member.Type, static_cast<const char*>(address) + member.Offset,
                    Format("{0}.{1}", path, member.Name), values);
        }
        return;
    }
    values.push_back({path, &type, address, TextOf(type, address)});
    if (!type.ForEach) return;
    const RecordType& inner = type.Kind == Choice ? *type.Members[type.GetShape(address).Rows].Type : *type.Element;
    int index = 0;
    type.ForEach(address,
                 [&](const void* element) { Collect(inner, element, Format("{0}[{1}]", path, index++), values); });
}

std::vector<Value> ValuesOf(const GameDataVariable& save) {
    std::vector<Value> values;
    Collect(RecordTypeOf<GameDataVariable>(), &save, "save", values);
    return values;
}

}  // namespace

std::string DescribeDifference(const GameDataVariable& expected, const GameDataVariable& actual) {
    const std::vector<Value> before = ValuesOf(expected);
    const std::vector<Value> now = ValuesOf(actual);
    const auto [was, is] = std::ranges::mismatch(before, now, {}, &Value::Text, &Value::Text);
    if (was == before.end() || is == now.end()) return "no value differs";
    return Format("{0} is {1} instead of {2}", is->Path, is->Text, was->Text);
}

void InventValue(GameDataVariable& save, Random& random) {
    const auto draw = [&random](const auto& list) {
        return std::begin(list)[random.Range(0, static_cast<int>(std::size(list)))];
    };

    OrderedMap<std::string, std::vector<Value>> byMember;
    for (Value& value : ValuesOf(save)) {
        if (value.Type->Kind == Bool) continue;  // those in lists have no address of their own
        std::erase_if(value.Path, [](char letter) { return letter >= '0' && letter <= '9'; });
        byMember[value.Path].push_back(value);
    }
    const Value value = draw(byMember.at(draw(byMember.Keys())));
    void* const address = const_cast<void*>(value.Address);

    if (value.Type->Kind == Int || value.Type->Kind == Enum) {
        const int number = draw(std::array{INT_MIN, -1, 0, 1, 2, 4, 7, 40, 100'000, INT_MAX, ReadInt(address) + 1});
        std::memcpy(address, &number, sizeof number);
    } else if (value.Type->Kind == Float) {
        *static_cast<float*>(address) = draw(std::array{NAN, INFINITY, -1e30f, -1.0f, 0.0f, 999.0f, 1e30f});
    } else if (value.Type->Kind == String) {
        *static_cast<std::string*>(address) =
            draw(std::array{"", "Nobody", "Nature", "Dragon", "Warrior", "Castle", "Palace"});
    } else {
        value.Type->Rebuild(address, {draw(std::array{0, 1, 7})}, [](void*) {});
    }
}
