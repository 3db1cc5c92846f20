/*
 * Parses the bytes of a record stream into flat lists of classes, objects, arrays, texts and
 * values. The constructor checks the header, then takes record after record from the front of
 * `m_Rest` until the end mark; `TakeRecord` dispatches, and objects and arrays recurse into it for
 * their contents. A value holds a number or an index into one of the lists, and what has a
 * positive id is also noted in `m_Referable`. Only when everything is read are references replaced
 * by what they name.
 */
#include "engine/records/RecordStream.h"

#include <algorithm>
#include <cstring>

namespace {

using KIND = RecordStream::Value::KIND;

// The save of the largest map needs a sixth of this. Growing vectors can take twice as much for a moment.
constexpr size_t MAX_MEMORY = 40 << 20;
constexpr int MAX_RANK = 2;

void Require(bool condition, const char* trouble) {
    if (!condition) throw BrokenStream(trouble);
}

int32_t LastIndex(const auto& list) { return static_cast<int32_t>(list.size()) - 1; }

}  // namespace

RecordStream::RecordStream(std::string_view bytes) : m_Rest(bytes) {
    Require(Take<STREAM_RECORD>() == STREAM_RECORD::Header, "it is no record stream");
    const int rootId = Take<int>();
    Take<int>();
    Require(Take<int>() == 1 && Take<int>() == 0, "its format version is unknown");

    for (STREAM_RECORD record; (record = TakeRecordType()) != STREAM_RECORD::End;) TakeRecord(record, 0);

    // The sort is stable and `Resolve` takes the first entry of an id, so of two records with the
    // same id the one noted first counts. One pass is enough: `TakeRecord` never notes a
    // reference, so none leads to another.
    std::ranges::stable_sort(m_Referable, {}, &std::pair<int, Value>::first);
    for (Value& value : Values) value = Resolve(value);
    Root = Resolve({KIND::Reference, rootId});
}

RecordStream::Value RecordStream::Resolve(Value value) const {
    if (value.Kind != KIND::Reference) return value;
    const auto found = std::ranges::lower_bound(m_Referable, value.Bits, {}, &std::pair<int, Value>::first);
    Require(found != m_Referable.end() && found->first == value.Bits, "it refers to an object that it lacks");
    return found->second;
}

// `m_Spent` never exceeds the limit, so the subtraction cannot wrap, whereas adding a huge `bytes`
// first could.
void RecordStream::Spend(size_t bytes) {
    Require(bytes <= MAX_MEMORY - m_Spent, "it is too large");
    m_Spent += bytes;
}

uint32_t RecordStream::AddValues(size_t count) {
    // The cap keeps the product from wrapping: two dimensions near 2^31 give a count near 2^62,
    // which times 8 no longer fits in 64 bits. A capped count is still over the limit and throws.
    Spend(std::min(count, MAX_MEMORY) * sizeof(Value));
    const size_t first = Values.size();
    // New values start as null, which `TakeArray` relies on when it skips a run of nulls.
    Values.resize(first + count);
    return static_cast<uint32_t>(first);
}

std::string_view RecordStream::Take(size_t count) {
    Require(count <= m_Rest.size(), "it is cut off");
    const std::string_view taken(m_Rest.data(), count);
    m_Rest.remove_prefix(count);
    return taken;
}

template <class T>
T RecordStream::Take() {
    T value;
    // Copied, since a number in the stream need not be aligned. The bytes are used in the
    // machine's order, which must be little-endian like the stream's.
    std::memcpy(&value, Take(sizeof value).data(), sizeof value);
    return value;
}

// The length comes in groups of seven bits, lowest first, and a set top bit says that another
// follows: 0xAC 0x02 gives 0x2C + (2 << 7) = 300. Five bytes at most are accepted, and `Take`
// checks the result against what is left.
std::string_view RecordStream::TakeText() {
    uint64_t length = 0;
    for (int shift = 0;; shift += 7) {
        Require(shift <= 28, "a text has no length");
        const auto part = Take<uint8_t>();
        length |= static_cast<uint64_t>(part & 0x7F) << shift;
        if (part < 0x80) return Take(length);
    }
}

int RecordStream::TakeCount() {
    const int count = Take<int>();
    Require(count >= 0, "a length is negative");
    return count;
}

// Gives the primitive that stands bare in the stream for a member of this type, if any.
STREAM_PRIMITIVE RecordStream::TakeTypeDetails(STREAM_TYPE type) {
    Require(type <= STREAM_TYPE::PrimitiveArray, "a member has an unknown type");
    if (type == STREAM_TYPE::Primitive) return Take<STREAM_PRIMITIVE>();
    // Consumed but not returned, since such a member is stored as an array record, which names its
    // element type again.
    if (type == STREAM_TYPE::PrimitiveArray) Take<STREAM_PRIMITIVE>();
    if (type == STREAM_TYPE::SystemClass || type == STREAM_TYPE::Class) TakeText();
    if (type == STREAM_TYPE::Class) Take<int>();
    return STREAM_PRIMITIVE::None;
}

// A library may be announced before any record; its name does not matter to us.
STREAM_RECORD RecordStream::TakeRecordType() {
    STREAM_RECORD record;
    while ((record = Take<STREAM_RECORD>()) == STREAM_RECORD::Library) {
        Take<int>();
        TakeText();
    }
    return record;
}

RecordStream::Value RecordStream::TakePrimitive(STREAM_PRIMITIVE primitive) {
    using enum STREAM_PRIMITIVE;
    switch (primitive) {
        case Boolean: return {KIND::Bool, Take<uint8_t>()};
        case Int32: return {KIND::Int, Take<int32_t>()};
        // The float's bits are kept as they are, and the reader copies them back unchanged.
        case Single: return {KIND::Float, Take<int32_t>()};
        case Byte:
        case SByte: Take(1); break;
        case Int16:
        case UInt16: Take(2); break;
        case UInt32: Take(4); break;
        case Double:
        case Int64:
        case UInt64:
        case TimeSpan:
        case DateTime: Take(8); break;
        case Decimal: TakeText(); break;
        // A character is in UTF-8, and the leading ones of its first byte tell its length: 0xE2
        // has three, so two more bytes follow. An ASCII byte has none, and the maximum turns -1
        // into 0.
        case Char: Take(static_cast<size_t>(std::max(std::countl_one(Take<uint8_t>()) - 1, 0))); break;
        default: throw BrokenStream("a value has an unknown type");
    }
    return {KIND::Other};
}

// Nulls and typed primitives carry no id, so they must return before one is read. `depth` bounds
// the recursion: levels 0 to 63 are allowed.
RecordStream::Value RecordStream::TakeRecord(STREAM_RECORD record, int depth) {
    Require(depth < MAX_DEPTH, "it is nested too deeply");
    if (record == STREAM_RECORD::Null) return {};
    if (record == STREAM_RECORD::TypedPrimitive) return TakePrimitive(Take<STREAM_PRIMITIVE>());
    const int id = Take<int>();

    Value value;
    switch (record) {
        case STREAM_RECORD::Reference: return {KIND::Reference, id};
        case STREAM_RECORD::ClassWithId:
        case STREAM_RECORD::ClassWithMembersAndTypes:
        case STREAM_RECORD::SystemClassWithMembersAndTypes: value = TakeObject(TakeClass(record, id), depth); break;
        case STREAM_RECORD::BinaryArray:
        case STREAM_RECORD::PrimitiveArray:
        case STREAM_RECORD::ObjectArray:
        case STREAM_RECORD::StringArray: value = TakeArray(record, depth); break;
        case STREAM_RECORD::String:
            Spend(sizeof(std::string_view));
            Texts.push_back(TakeText());
            value = {KIND::Text, LastIndex(Texts)};
            break;
        default: throw BrokenStream("it holds a record that is no data");
    }
    // A record with a zero or negative id cannot be referred to, so it is not noted.
    if (id > 0) {
        Spend(sizeof m_Referable[0]);
        m_Referable.emplace_back(id, value);
    }
    return value;
}

uint32_t RecordStream::TakeClass(STREAM_RECORD record, int id) {
    if (record == STREAM_RECORD::ClassWithId) {
        // The id that follows is that of an earlier object which spelled out its class.
        const auto known = m_ClassById.find(Take<int>());
        Require(known != m_ClassById.end(), "an object has an unknown class");
        return known->second;
    }

    // A class without members spends nothing, so the number of classes needs a limit of its own.
    constexpr size_t MAX_CLASSES = 4096;
    Require(Classes.size() < MAX_CLASSES, "it has too many classes");
    Class type{TakeText()};
    const auto count = static_cast<size_t>(TakeCount());
    // Paid before the loop, so a huge claimed count fails here. At 32 bytes a member on a 64-bit
    // machine, more than 1310720 members are refused.
    Spend(count * 2 * sizeof(std::string_view));
    for (size_t i = 0; i < count; ++i) type.MemberNames.push_back(TakeText());
    // All type bytes stand together, and the details of the types follow in the same order.
    // `Take(count)` therefore removes all the bytes before the first detail is taken.
    for (const char member : Take(count))
        type.MemberPrimitives.push_back(TakeTypeDetails(static_cast<STREAM_TYPE>(member)));
    if (record == STREAM_RECORD::ClassWithMembersAndTypes) Take<int>();

    Classes.push_back(std::move(type));
    // Registered before the object's values are read, so an object nested inside it can already
    // name this class.
    return m_ClassById[id] = static_cast<uint32_t>(LastIndex(Classes));
}

RecordStream::Value RecordStream::TakeObject(uint32_t classIndex, int depth) {
    const size_t count = Classes[classIndex].MemberNames.size();
    const uint32_t first = AddValues(count);
    // Reading a member can make `Values` and `Classes` grow and move, so both are indexed anew
    // each time and no reference is kept.
    for (size_t i = 0; i < count; ++i) {
        const STREAM_PRIMITIVE primitive = Classes[classIndex].MemberPrimitives[i];
        const Value member =
            primitive == STREAM_PRIMITIVE::None ? TakeRecord(TakeRecordType(), depth + 1) : TakePrimitive(primitive);
        Values[first + i] = member;
    }
    Spend(sizeof(Object));
    Objects.push_back({classIndex, first});
    return {KIND::Object, LastIndex(Objects)};
}

RecordStream::Value RecordStream::TakeArray(STREAM_RECORD record, int depth) {
    Array array;
    if (record == STREAM_RECORD::BinaryArray) {
        Require(Take<STREAM_ARRAY>() <= STREAM_ARRAY::Rectangular, "an array does not start at 0");
        array.Rank = Take<int>();
        Require(array.Rank >= 1 && array.Rank <= MAX_RANK, "an array has too many dimensions");
    }
    array.Rows = TakeCount();
    if (array.Rank == 2) array.Columns = TakeCount();

    STREAM_PRIMITIVE primitive = STREAM_PRIMITIVE::None;
    if (record == STREAM_RECORD::BinaryArray) primitive = TakeTypeDetails(Take<STREAM_TYPE>());
    if (record == STREAM_RECORD::PrimitiveArray) primitive = Take<STREAM_PRIMITIVE>();

    const size_t count = static_cast<size_t>(array.Rows) * static_cast<size_t>(array.Columns);
    array.FirstValue = AddValues(count);
    for (size_t i = 0; i < count;) {
        // Bare primitives have no record type before them; `TypedPrimitive` merely keeps them out
        // of the null runs below.
        const STREAM_RECORD next =
            primitive == STREAM_PRIMITIVE::None ? TakeRecordType() : STREAM_RECORD::TypedPrimitive;
        // One record covers several nulls. With a count of 5 and one element read, a run of 3
        // moves `i` from 1 to 4 and leaves one element to read.
        if (next == STREAM_RECORD::NullRun256 || next == STREAM_RECORD::NullRun) {
            i += static_cast<size_t>(next == STREAM_RECORD::NullRun ? TakeCount() : Take<uint8_t>());
            Require(i <= count, "an array is overfull");
            continue;
        }
        const Value element =
            primitive == STREAM_PRIMITIVE::None ? TakeRecord(next, depth + 1) : TakePrimitive(primitive);
        Values[array.FirstValue + i++] = element;
    }
    Spend(sizeof(Array));
    Arrays.push_back(array);
    return {KIND::Array, LastIndex(Arrays)};
}
