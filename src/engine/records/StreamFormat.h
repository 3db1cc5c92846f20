#pragma once

#include <bit>
#include <cstdint>

// The numbers of [MS-NRBF], as far as a stream of plain data uses them.

static_assert(std::endian::native == std::endian::little, "numbers are copied to and from the stream as they are");

enum class STREAM_RECORD : uint8_t {
    Header = 0,
    ClassWithId = 1,
    SystemClassWithMembersAndTypes = 4,
    ClassWithMembersAndTypes = 5,
    String = 6,
    BinaryArray = 7,
    TypedPrimitive = 8,
    Reference = 9,
    Null = 10,
    End = 11,
    Library = 12,
    NullRun256 = 13,
    NullRun = 14,
    PrimitiveArray = 15,
    ObjectArray = 16,
    StringArray = 17,
};

enum class STREAM_TYPE : uint8_t {
    Primitive,
    String,
    Object,
    SystemClass,
    Class,
    ObjectArray,
    StringArray,
    PrimitiveArray
};

// `None` is ours: the value is a record of its own.
enum class STREAM_PRIMITIVE : uint8_t {
    None = 0,
    Boolean = 1,
    Byte = 2,
    Char = 3,
    Decimal = 5,
    Double = 6,
    Int16 = 7,
    Int32 = 8,
    Int64 = 9,
    SByte = 10,
    Single = 11,
    TimeSpan = 12,
    DateTime = 13,
    UInt16 = 14,
    UInt32 = 15,
    UInt64 = 16,
};

enum class STREAM_ARRAY : uint8_t { Single, Jagged, Rectangular };
