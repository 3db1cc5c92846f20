/*
 * Writes a described value as a record stream. `Write` puts the header, the library and the root
 * object, then works off a queue: a list, array, grid, dictionary or choice met on the way leaves
 * a reference in place, and its body is queued under the id handed out. `Declare` and `MembersOf`
 * say how a type is announced, and the methods of `Writer` put the values in that same order. Ids
 * and the classes already announced belong to one `Writer`, which serves for one stream. The queue
 * keeps pointers into the source, so the data must stay alive and unchanged until the end.
 */
#include <deque>
#include <unordered_map>

#include "engine/base/Format.h"
#include "engine/records/RecordFile.h"
#include "engine/records/StreamFormat.h"

namespace {

using KIND = RecordType::KIND;

constexpr const char* LIBRARY_NAME = "GameRecords";  // stored files name it: never change
// The root and the library take ids 1 and 2, so `m_NextId` begins at 3.
constexpr int LIBRARY_ID = 2;
constexpr int ROOT_ID = 1;

// A type as a stream announces it.
struct Declared {
    STREAM_TYPE Type{};
    std::string Name;
    // For an array this is the primitive of its elements, which `PutTypeDetails` puts for a
    // primitive array.
    STREAM_PRIMITIVE Primitive = STREAM_PRIMITIVE::None;
};

using ClassMembers = std::vector<std::pair<std::string_view, Declared>>;

const Declared INT32{STREAM_TYPE::Primitive, "System.Int32", STREAM_PRIMITIVE::Int32};
const Declared BOOLEAN{STREAM_TYPE::Primitive, "System.Boolean", STREAM_PRIMITIVE::Boolean};
const Declared SINGLE{STREAM_TYPE::Primitive, "System.Single", STREAM_PRIMITIVE::Single};

// The others are references, which can be null by themselves.
bool IsValueType(const RecordType& type) {
    return type.Kind == KIND::Bool || type.Kind == KIND::Int || type.Kind == KIND::Float || type.Kind == KIND::Enum ||
           type.Kind == KIND::Record || type.Kind == KIND::Pair;
}

// `Collections.Generic.List` with INT32 becomes "System.Collections.Generic.List`1[[System.Int32,
// mscorlib]]". The number after the backtick counts the arguments, and each names the library that
// it comes from.
Declared Generic(std::string_view name, std::initializer_list<Declared> arguments) {
    std::vector<std::string> names;
    for (const Declared& argument : arguments)
        names.push_back(
            Format("[{0}, {1}]", argument.Name, argument.Type == STREAM_TYPE::Class ? LIBRARY_NAME : "mscorlib"));
    return {STREAM_TYPE::SystemClass, Format("System.{0}`{1}[{2}]", name, names.size(), Join(names, ","))};
}

// An array of our class counts as ours, with the library id in its details. Ints give
// `System.Int32[]` as a primitive array, but as a grid `System.Int32[,]` as a system class, since
// the two special forms are for one dimension only.
Declared ArrayOf(const Declared& element, bool isGrid = false) {
    Declared array{element.Type == STREAM_TYPE::Class ? STREAM_TYPE::Class : STREAM_TYPE::SystemClass,
                   element.Name + (isGrid ? "[,]" : "[]"), element.Primitive};
    if (!isGrid && element.Type == STREAM_TYPE::Primitive) array.Type = STREAM_TYPE::PrimitiveArray;
    if (!isGrid && element.Type == STREAM_TYPE::String) array.Type = STREAM_TYPE::StringArray;
    return array;
}

Declared Declare(const RecordType& type) {
    const auto ofPair = [](std::string_view name, const RecordType& pair) {
        return Generic(name, {Declare(*pair.Members[0].Type), Declare(*pair.Members[1].Type)});
    };
    switch (type.Kind) {
        case KIND::Bool: return BOOLEAN;
        case KIND::Int: return INT32;
        case KIND::Float: return SINGLE;
        case KIND::String: return {STREAM_TYPE::String, "System.String"};
        case KIND::Pair: return ofPair("Collections.Generic.KeyValuePair", type);
        case KIND::Dictionary: return ofPair("Collections.Generic.Dictionary", *type.Element);
        case KIND::List: return Generic("Collections.Generic.List", {Declare(*type.Element)});
        case KIND::Array: return ArrayOf(Declare(*type.Element));
        case KIND::Grid: return ArrayOf(Declare(*type.Element), true);
        // An optional value type is announced as `Nullable` whichever form the writer uses for it.
        // A reference type can be null already, so it goes by its own name.
        case KIND::Optional:
            return IsValueType(*type.Element) ? Generic("Nullable", {Declare(*type.Element)}) : Declare(*type.Element);
        default: return {STREAM_TYPE::Class, type.Name};
    }
}

Declared ComparerOf(const RecordType& dictionary) {
    const RecordType& key = *dictionary.Element->Members[0].Type;
    return Generic(key.Kind == KIND::Enum ? "Collections.Generic.EnumEqualityComparer"
                                          : "Collections.Generic.GenericEqualityComparer",
                   {Declare(key)});
}

// The order must be that in which `WriteObject` and `WriteOptional` put the values; change them
// together. Arrays, grids and choices do not get here, because `WriteObject` handles them before
// it begins an object.
ClassMembers MembersOf(const RecordType& type) {
    switch (type.Kind) {
        case KIND::Enum: return {{"value__", INT32}};
        case KIND::Optional: return {{"value", Declare(*type.Element)}, {"has_value", BOOLEAN}};
        case KIND::List: return {{"_items", ArrayOf(Declare(*type.Element))}, {"_size", INT32}, {"_version", INT32}};
        case KIND::Dictionary:
            return {{"Version", INT32},
                    {"Comparer", ComparerOf(type)},
                    {"HashSize", INT32},
                    {"KeyValuePairs", ArrayOf(Declare(*type.Element))}};
        default: break;
    }
    ClassMembers members;
    for (const RecordType::Member& member : type.Members) members.emplace_back(member.Name, Declare(*member.Type));
    return members;
}

// Values stand where they are used; lists, arrays and the like are referred to there and follow after the root.
class Writer {
public:
    explicit Writer(OPTIONAL_FORM form) : m_Form(form) {}

    // Usable once only, as the bytes are moved out at the end.
    std::string Write(const RecordType& type, const void* root) {
        Put(STREAM_RECORD::Header, ROOT_ID, -1, 1, 0);
        Put(STREAM_RECORD::Library, LIBRARY_ID);
        PutText(LIBRARY_NAME);
        WriteObject(type, root, ROOT_ID);
        // Running one can queue more at the back. A deque leaves its elements in place then, so
        // the function at the front stays valid while it runs; it is removed only afterwards.
        for (; !m_Referred.empty(); m_Referred.pop_front()) m_Referred.front()();
        Put(STREAM_RECORD::End);
        return std::move(m_Bytes);
    }

private:
    // The type of each argument sets its size in the stream: a plain 0 takes four bytes, `true`
    // takes one, and an enum takes the size of its underlying type. Changing an argument's type
    // changes the format.
    void Put(const auto&... values) { (m_Bytes.append(reinterpret_cast<const char*>(&values), sizeof values), ...); }

    // Seven bits at a time, lowest first, with the top bit set while more follow: 300 gives 0xAC,
    // then 300 >> 7 = 0x02. An empty text still puts one length byte.
    void PutText(std::string_view text) {
        size_t length = text.size();
        for (; length >= 0x80; length >>= 7) Put(static_cast<uint8_t>(length | 0x80));
        Put(static_cast<uint8_t>(length));
        m_Bytes += text;
    }

    // Must put just what `RecordStream::TakeTypeDetails` takes for the same type; a string, for
    // example, has no details.
    void PutTypeDetails(const Declared& declared) {
        if (declared.Type == STREAM_TYPE::Primitive || declared.Type == STREAM_TYPE::PrimitiveArray)
            Put(declared.Primitive);
        if (declared.Type == STREAM_TYPE::SystemClass || declared.Type == STREAM_TYPE::Class) PutText(declared.Name);
        if (declared.Type == STREAM_TYPE::Class) Put(LIBRARY_ID);
    }

    void PutClass(const Declared& declared, const ClassMembers& members, int id) {
        const bool isOurs = declared.Type == STREAM_TYPE::Class;
        Put(isOurs ? STREAM_RECORD::ClassWithMembersAndTypes : STREAM_RECORD::SystemClassWithMembersAndTypes, id);
        PutText(declared.Name);
        Put(static_cast<int>(members.size()));
        // Three passes, because the format groups all names, then all types, then all details,
        // instead of going member by member.
        for (const auto& [name, member] : members) PutText(name);
        for (const auto& [name, member] : members) Put(member.Type);
        for (const auto& [name, member] : members) PutTypeDetails(member);
        if (isOurs) Put(LIBRARY_ID);
    }

    // Only the first object of a class spells it out; the others name that object.
    void BeginObject(const RecordType& type, int id) {
        // The id kept here may be negative. That is enough to name a class, since `RecordStream`
        // looks classes up apart from the ids that references use.
        const auto [first, isNew] = m_FirstObjectOf.try_emplace(&type, id);
        if (isNew)
            PutClass(Declare(type), MembersOf(type), id);
        else
            Put(STREAM_RECORD::ClassWithId, id, first->second);
    }

    // Only the reference is put now, so a container inside a container does not deepen the
    // recursion. The id is drawn here and copied into the closure, so the body is later written
    // under the id already referred to.
    void Refer(auto write) {
        const int id = m_NextId++;
        Put(STREAM_RECORD::Reference, id);
        m_Referred.emplace_back([=] { write(id); });
    }

    void WriteValue(const RecordType& type, const void* value) {
        switch (type.Kind) {
            case KIND::Bool:
            case KIND::Int:
            // The bytes go out as they lie in memory, which fits the stream on a little-endian
            // machine.
            case KIND::Float: m_Bytes.append(static_cast<const char*>(value), type.Size); break;
            case KIND::String:
                // Each text is written in place under a new id, even if an equal one came before.
                Put(STREAM_RECORD::String, m_NextId++);
                PutText(*static_cast<const std::string*>(value));
                break;
            case KIND::Enum:
            case KIND::Record:
            // The minus applies to the id drawn: with `m_NextId` at 7 the object gets -7 and the
            // next id is 8.
            case KIND::Pair: WriteObject(type, value, -m_NextId++); break;
            case KIND::Optional: WriteOptional(type, value); break;
            default: Refer([this, &type, value](int id) { WriteObject(type, value, id); });
        }
    }

    // An absent value is a null record. A wrapped one is a `Nullable` object with the value and
    // then `has_value`. Otherwise the value stands bare, and a number needs its primitive type in
    // front: the place is announced as `Nullable`, so a record is expected there.
    void WriteOptional(const RecordType& type, const void* optional) {
        if (type.GetShape(optional).Rows == 0) return Put(STREAM_RECORD::Null);

        const RecordType& element = *type.Element;
        const bool isWrapped = m_Form == OPTIONAL_FORM::Wrapped && IsValueType(element);
        if (isWrapped)
            BeginObject(type, -m_NextId++);
        else if (element.Kind == KIND::Bool || element.Kind == KIND::Int || element.Kind == KIND::Float)
            Put(STREAM_RECORD::TypedPrimitive, Declare(element).Primitive);
        type.ForEach(optional, [&](const void* value) { WriteValue(element, value); });
        if (isWrapped) Put(true);
    }

    void WriteObject(const RecordType& type, const void* object, int id) {
        // An array has no class to spell out, so its id goes straight to the elements.
        if (type.Kind == KIND::Array || type.Kind == KIND::Grid) return WriteElements(type, object, id);
        // The choice itself leaves no trace: the held record takes its id and is written under its
        // own class, by which the reader finds the alternative again.
        if (type.Kind == KIND::Choice) {
            const RecordType& held = *type.Members[static_cast<size_t>(type.GetShape(object).Rows)].Type;
            return type.ForEach(object, [&](const void* value) { WriteObject(held, value, id); });
        }

        BeginObject(type, id);
        const auto writeElements = [this, &type, object](int arrayId) { WriteElements(type, object, arrayId); };
        if (type.Kind == KIND::Enum) {
            m_Bytes.append(static_cast<const char*>(object), type.Size);
        } else if (type.Kind == KIND::List) {
            // In the order of `MembersOf`: the reference to the array, then the length as `_size`
            // and 0 as `_version`.
            Refer(writeElements);
            Put(type.GetShape(object).Rows, 0);
        } else if (type.Kind == KIND::Dictionary) {
            // The 0 is `Version`, and the number of entries goes out as `HashSize` between the
            // comparer and the reference to the entries.
            Put(0);
            WriteComparer(type);
            Put(type.GetShape(object).Rows);
            Refer(writeElements);
        } else {
            for (const RecordType::Member& member : type.Members) {
                const void* value = static_cast<const char*>(object) + member.Offset;
                // Null is put only if the member is marked, its value is empty and the record's
                // `LacksEmpty`, where there is one, agrees. The mark must be tested first, as the
                // type of an unmarked member may have no `IsEmpty` to call.
                if (member.IsOrNull && member.Type->IsEmpty(value) && (!type.LacksEmpty || type.LacksEmpty(object)))
                    Put(STREAM_RECORD::Null);
                else
                    WriteValue(*member.Type, value);
            }
        }
    }

    void WriteComparer(const RecordType& dictionary) {
        // `m_NextId` is the id that `Refer` draws right after this, so no other id may be drawn in
        // between. Later dictionaries of the same type refer to the same comparer.
        const auto [known, isNew] = m_ComparerOf.try_emplace(&dictionary, m_NextId);
        if (isNew)
            Refer([this, &dictionary](int id) { PutClass(ComparerOf(dictionary), {}, id); });
        else
            Put(STREAM_RECORD::Reference, known->second);
    }

    void WriteElements(const RecordType& container, const void* object, int id) {
        const RecordType& element = *container.Element;
        // Declaring a type builds its name anew through all its arguments, so the result is kept
        // for each element type.
        const auto [known, isNew] = m_Declared.try_emplace(&element);
        if (isNew) known->second = Declare(element);
        const Declared& declared = known->second;

        const RecordType::Shape shape = container.GetShape(object);
        if (container.Kind == KIND::Grid) {
            Put(STREAM_RECORD::BinaryArray, id, STREAM_ARRAY::Rectangular, 2, shape.Rows, shape.Columns, declared.Type);
        } else if (declared.Type == STREAM_TYPE::Primitive) {
            Put(STREAM_RECORD::PrimitiveArray, id, shape.Rows);
        } else if (declared.Type == STREAM_TYPE::String) {
            Put(STREAM_RECORD::StringArray, id, shape.Rows);
        } else {
            // Elements that are arrays themselves, such as `System.Int32[]`, make the array
            // jagged. A grid's name ends in `[,]`, so an array of grids counts as single.
            const STREAM_ARRAY form = declared.Name.ends_with("[]") ? STREAM_ARRAY::Jagged : STREAM_ARRAY::Single;
            Put(STREAM_RECORD::BinaryArray, id, form, 1, shape.Rows, declared.Type);
        }
        // Completes each form above: a primitive array gets its primitive here, a string array
        // gets nothing, and the others get the details of the type just put.
        PutTypeDetails(declared);
        // In an array of texts an empty one goes out as null, which the reader turns back into an
        // empty text. A list writes it as a text of length 0.
        const bool hasSlots = container.Kind == KIND::Array && element.Kind == KIND::String;
        container.ForEach(object, [&](const void* value) {
            if (hasSlots && element.IsEmpty(value))
                Put(STREAM_RECORD::Null);
            else
                WriteValue(element, value);
        });
    }

    OPTIONAL_FORM m_Form;
    std::string m_Bytes;
    int m_NextId = LIBRARY_ID + 1;  // values that nothing can refer to take the negative of theirs
    std::deque<std::function<void()>> m_Referred;
    std::unordered_map<const RecordType*, int> m_FirstObjectOf;
    std::unordered_map<const RecordType*, int> m_ComparerOf;
    std::unordered_map<const RecordType*, Declared> m_Declared;
};

}  // namespace

// `root` must point to a value of the C++ type that `type` describes; through an untyped pointer
// this cannot be checked.
std::string WriteRecordStream(const RecordType& type, const void* root, OPTIONAL_FORM form) {
    return Writer(form).Write(type, root);
}
