#pragma once

#include <stdexcept>
#include <string_view>
#include <unordered_map>
#include <vector>

#include "engine/records/StreamFormat.h"

struct BrokenStream : std::runtime_error {
    using std::runtime_error::runtime_error;
};

// What an [MS-NRBF] stream holds, before any of it becomes one of our records. Objects may refer to later ones, so
// the whole stream is taken apart first. Throws `BrokenStream`; its memory is bounded whatever the bytes claim.
class RecordStream {
public:
    struct Value {
        // `Other` is a primitive that none of our records has.
        enum class KIND : uint8_t { Null, Bool, Int, Float, Other, Text, Object, Array, Reference };

        KIND Kind = KIND::Null;
        int32_t Bits = 0;  // the number itself, an index into the list of its kind, or the id referred to
    };

    struct Class {
        std::string_view Name;
        std::vector<std::string_view> MemberNames;
        std::vector<STREAM_PRIMITIVE> MemberPrimitives;
    };

    struct Object {
        uint32_t Class = 0;
        uint32_t FirstValue = 0;
    };

    struct Array {
        int Rank = 1;
        int Rows = 0;
        int Columns = 1;
        uint32_t FirstValue = 0;
    };

    static constexpr int MAX_DEPTH = 64;

    // The bytes must outlive this.
    explicit RecordStream(std::string_view bytes);

    // No value handed out is a reference any more.
    Value Root;
    std::vector<Class> Classes;
    std::vector<Object> Objects;
    std::vector<Array> Arrays;
    std::vector<std::string_view> Texts;
    std::vector<Value> Values;

private:
    std::string_view Take(size_t count);
    template <class T>
    T Take();
    std::string_view TakeText();
    int TakeCount();
    STREAM_PRIMITIVE TakeTypeDetails(STREAM_TYPE type);
    STREAM_RECORD TakeRecordType();
    Value TakePrimitive(STREAM_PRIMITIVE primitive);
    Value TakeRecord(STREAM_RECORD record, int depth);
    uint32_t TakeClass(STREAM_RECORD record, int id);
    Value TakeObject(uint32_t classIndex, int depth);
    Value TakeArray(STREAM_RECORD record, int depth);

    void Spend(size_t bytes);
    uint32_t AddValues(size_t count);
    Value Resolve(Value value) const;

    std::string_view m_Rest;
    size_t m_Spent = 0;
    std::unordered_map<int, uint32_t> m_ClassById;
    std::vector<std::pair<int, Value>> m_Referable;  // by id, sorted at the end
};
