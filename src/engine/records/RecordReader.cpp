/*
 * Turns the bytes of a record stream into a C++ value that a `RecordType` describes. The stream is
 * first parsed whole into a `RecordStream`; then `Read` walks our type from the root, picks a
 * method by kind and recurses, writing straight into the target. Containers are remade through the
 * type's `Rebuild`, which calls back into `Read` for the elements. The work adds up in one shared
 * cost, and trouble travels as a `BrokenStream` up to the entry point, which logs it and returns
 * false.
 */
#include <cstring>
#include <map>

#include "engine/base/Log.h"
#include "engine/records/RecordFile.h"
#include "engine/records/RecordStream.h"

namespace {

using KIND = RecordType::KIND;
using Value = RecordStream::Value;
using STORED = RecordStream::Value::KIND;

// A small stream can name one large object a million times, so what is built and what is looked at are both counted.
constexpr size_t MAX_COST = 96 << 20;
// A flat charge for a text, an array, a dictionary entry or a matched member, so that empty ones
// are not free: at 32 each, 3145728 of them use up the limit.
constexpr size_t ALLOCATION_COST = 32;

// Fills our records from a stream. It follows our types, never the stream's, so nothing unlisted is ever built and a
// ring of references ends by itself.
class Reader {
public:
    explicit Reader(const RecordStream& stream) : m_Stream(stream), m_Matches(stream.Classes.size()) {}

    void Read(Value value, const RecordType& type, void* target) {
        if (value.Kind == STORED::Null) return ReadNull(type, target);
        switch (type.Kind) {
            case KIND::Bool: *static_cast<bool*>(target) = Expect(value, STORED::Bool) != 0; break;
            case KIND::Int: CopyBits(Expect(value, STORED::Int), target); break;
            case KIND::Float: CopyBits(Expect(value, STORED::Float), target); break;
            // An enum is stored as an object around a number. If `value__` is missing, `Member`
            // gives null and `Expect` throws.
            case KIND::Enum: CopyBits(Expect(Member(value, "value__"), STORED::Int), target); break;
            case KIND::String: ReadText(value, *static_cast<std::string*>(target)); break;
            case KIND::Record:
            case KIND::Pair: ReadMembers(value, type, target); break;
            case KIND::Optional: ReadOptional(value, type, target); break;
            case KIND::List:
                // `_size` must be there even if `_items` is null, which empties the list.
                ReadElements(Member(value, "_items"), type, target, Expect(Member(value, "_size"), STORED::Int));
                break;
            case KIND::Array:
            case KIND::Grid: ReadElements(value, type, target); break;
            // A dictionary stored without this member ends up empty, because `Member` then gives
            // null.
            case KIND::Dictionary: ReadElements(Member(value, "KeyValuePairs"), type, target); break;
            case KIND::Choice: ReadChoice(value, type, target); break;
        }
    }

private:
    // For each member of a stored class the member of ours that it fills, or null.
    using Match = std::vector<const RecordType::Member*>;

    // `Bits` is a number, a float's bits or an index, and only the kind tells which. Once the kind
    // fits, an index is in range, since `RecordStream` made it itself.
    static int32_t Expect(Value value, STORED kind) {
        if (value.Kind != kind) throw BrokenStream("a member has the wrong type");
        return value.Bits;
    }

    // Writes four bytes, so the int, float or enum at `target` must be that wide.
    static void CopyBits(int32_t bits, void* target) { std::memcpy(target, &bits, sizeof bits); }

    // Call it before the work it pays for, so that an oversized request throws before memory is
    // taken.
    void Spend(size_t cost) {
        m_Cost += cost;
        if (m_Cost > MAX_COST) throw BrokenStream("it unfolds to more than any game needs");
    }

    const RecordStream::Object& ObjectOf(Value value) const {
        return m_Stream.Objects[static_cast<size_t>(Expect(value, STORED::Object))];
    }
    const RecordStream::Class& ClassOf(Value value) const { return m_Stream.Classes[ObjectOf(value).Class]; }

    // Null if the object has no such member.
    Value Member(Value object, std::string_view name) {
        const std::vector<std::string_view>& names = ClassOf(object).MemberNames;
        Spend(names.size());
        const auto found = std::ranges::find(names, name);
        return found == names.end()
                   ? Value{}
                   : m_Stream.Values[ObjectOf(object).FirstValue + static_cast<size_t>(found - names.begin())];
    }

    // Containers are rebuilt with no rows, so the empty `Fill` is never called. Numbers, enums,
    // records and pairs have no `Rebuild` and keep what the target already holds. A choice has no
    // empty state and is refused.
    static void ReadNull(const RecordType& type, void* target) {
        if (type.Kind == KIND::Choice) throw BrokenStream("an object is missing");
        if (type.Kind == KIND::String) static_cast<std::string*>(target)->clear();
        if (type.Rebuild) type.Rebuild(target, {0, 0}, {});
    }

    void ReadText(Value value, std::string& target) {
        const std::string_view text = m_Stream.Texts[static_cast<size_t>(Expect(value, STORED::Text))];
        Spend(text.size() + ALLOCATION_COST);
        target = text;
    }

    // Done once for each pair of stored class and type of ours; later objects reuse the result. A
    // stored member that we lack is skipped, and one of ours that the class lacks is left
    // untouched. Only records are compared by name, since a pair has none.
    const Match& MatchMembers(uint32_t classIndex, const RecordType& type) {
        const auto [known, isNew] = m_Matches[classIndex].try_emplace(&type);
        if (!isNew) return known->second;

        const RecordStream::Class& stored = m_Stream.Classes[classIndex];
        if (type.Kind == KIND::Record && stored.Name != type.Name)
            throw BrokenStream(Format("it holds something else where a {0} belongs", type.Name));
        // Each stored name may be compared with all of ours: 10 stored names against 20 members
        // cost 10 * (20 + 32) = 520.
        Spend(stored.MemberNames.size() * (type.Members.size() + ALLOCATION_COST));
        for (const std::string_view name : stored.MemberNames) {
            const auto found = std::ranges::find(type.Members, name, &RecordType::Member::Name);
            known->second.push_back(found == type.Members.end() ? nullptr : &*found);
        }
        return known->second;
    }

    void ReadMembers(Value value, const RecordType& type, void* target) {
        const RecordStream::Object& object = ObjectOf(value);
        const Match& match = MatchMembers(object.Class, type);
        // The extra 1 makes an object without members cost something too, as it can be named again
        // and again.
        Spend(match.size() + 1);
        for (size_t i = 0; i < match.size(); ++i)
            if (match[i])
                Read(m_Stream.Values[object.FirstValue + i], *match[i]->Type,
                     static_cast<char*>(target) + match[i]->Offset);
    }

    void ReadOptional(Value value, const RecordType& type, void* target) {
        // Both stored forms are accepted: a `Nullable` object and the bare value. Only the start
        // of the name is compared, because the type argument follows it.
        if (value.Kind == STORED::Object && ClassOf(value).Name.starts_with("System.Nullable`1")) {
            if (!Expect(Member(value, "has_value"), STORED::Bool)) return ReadNull(type, target);
            value = Member(value, "value");
        }
        type.Rebuild(target, {1}, [&](void* held) { Read(value, *type.Element, held); });
    }

    // A list's array may be longer than the list: `used` says how much of it counts.
    void ReadElements(Value value, const RecordType& type, void* target, std::optional<int> used = {}) {
        if (value.Kind == STORED::Null) return ReadNull(type, target);
        const RecordStream::Array& array = m_Stream.Arrays[static_cast<size_t>(Expect(value, STORED::Array))];
        // With 4 slots in `_items` and a `_size` of 3, `rows` is 3 and the last slot is ignored.
        // More rows than slots would let `Next` run past the array's values.
        const int rows = used.value_or(array.Rows);
        if (array.Rank != (type.Kind == KIND::Grid ? 2 : 1) || rows < 0 || rows > array.Rows)
            throw BrokenStream("an array has the wrong shape");

        // An entry of 8 bytes counts as 8 + 8 + 32 = 48 in a dictionary, but as 8 in a list.
        const size_t indexCost = type.Kind == KIND::Dictionary ? type.Element->Size + ALLOCATION_COST : 0;
        Spend(static_cast<size_t>(rows) * static_cast<size_t>(array.Columns) * (type.Element->Size + indexCost) +
              ALLOCATION_COST);
        // `Next` moves on at each call, so `Rebuild` must fill in stored order, a grid row by row.
        // It may stop early, as a fixed array does when the stored one is longer.
        struct {
            const Value* Next;
            const RecordType& Type;
        } elements{m_Stream.Values.data() + array.FirstValue, *type.Element};
        type.Rebuild(target, {rows, array.Columns},
                     [this, &elements](void* element) { Read(*elements.Next++, elements.Type, element); });
    }

    void ReadChoice(Value value, const RecordType& type, void* target) {
        // The stored class name picks the alternative, and its place in `Members` is the index
        // that `Rebuild` emplaces.
        const auto held = std::ranges::find(type.Members, ClassOf(value).Name, &RecordType::Member::Name);
        if (held == type.Members.end()) throw BrokenStream(Format("it holds an unknown kind of {0}", type.Name));
        type.Rebuild(target, {static_cast<int>(held - type.Members.begin())},
                     [&](void* record) { Read(value, *held->Type, record); });
    }

    const RecordStream& m_Stream;
    // The vector never grows and a map leaves its entries in place, so the `Match` held by
    // `ReadMembers` stays valid while nested reads add others.
    std::vector<std::map<const RecordType*, Match>> m_Matches;  // by stored class
    size_t m_Cost = 0;
};

}  // namespace

// `root` is filled in place, so after false it may hold part of the data. Exceptions other than
// `BrokenStream` pass through.
bool ReadRecordStream(std::string_view bytes, const RecordType& type, void* root) {
    try {
        const RecordStream stream(bytes);
        Reader(stream).Read(stream.Root, type, root);
        return true;
    } catch (const BrokenStream& trouble) {
        Log::Warning("a file of {0} is refused: {1}", type.Name, trouble.what());
        return false;
    }
}
