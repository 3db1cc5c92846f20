/*
 * Pins down the small tools that the engine builds on: named enums, the ordered map, number
 * handling, the random generator and handles. The checks lean on edge cases, such as ties, gaps
 * and empty ranges.
 */
#include <doctest/doctest.h>

#include "engine/base/Format.h"
#include "engine/base/Handle.h"
#include "engine/base/OrderedMap.h"
#include "engine/base/Random.h"

// Rain follows Clear as 0 and Fog follows Storm as 41, so 7 falls in a gap and is shown as a
// number. The trailing comma must be accepted too.
ENUM(SAMPLE_WEATHER, Clear = -1, Rain, Storm = 40, Fog, );

TEST_CASE("An enum knows its members by name, by number and in declared order") {
    using enum SAMPLE_WEATHER;
    CHECK(EnumValues<SAMPLE_WEATHER>() == std::vector{Clear, Rain, Storm, Fog});
    CHECK(EnumName(Fog) == "Fog");
    CHECK(EnumName(static_cast<SAMPLE_WEATHER>(7)) == "7");
    CHECK(ParseEnum<SAMPLE_WEATHER>("Rain") == Rain);
    CHECK_FALSE(ParseEnum<SAMPLE_WEATHER>("rain"));
}

TEST_CASE("An ordered map keeps the order of insertion through growth, replacement and erasure") {
    OrderedMap<std::string, int> map;
    for (int i = 100; i > 0; --i) map[std::to_string(i)] = i;
    // Replacing a value must leave "100" in its first place. After the erasures only 100, 2 and 1
    // remain, in that order.
    map.Set("100", -1);
    for (int i = 99; i > 2; --i) {
        CHECK(map.at(std::to_string(i)) == i);
        map.erase(std::to_string(i));
    }
    CHECK(map == OrderedMap<std::string, int>{{"100", -1}, {"2", 2}, {"1", 1}});
    CHECK_FALSE(map.Find("50"));
}

TEST_CASE("Numbers are rounded, read and shown the same everywhere") {
    // Ties go to the even neighbour: 2.5 falls to 2, but 3.5 rises to 4.
    CHECK(RoundToInt(2.5f) == 2);
    CHECK(RoundToInt(3.5f) == 4);
    // 1e30 does not fit an int, so the result has to stay at the high end and not wrap.
    CHECK(CeilToInt(1e30f) > 2'000'000'000);
    CHECK(ParseInt32(" +12 ") == 12);
    for (const char* text : {"", "+-1", "1.5", "12a", "2147483648"}) CHECK_FALSE(ParseInt32(text));
    // Placeholders without an argument, with no number or without an end stay in the text
    // untouched.
    CHECK(Format("{1} {0} {2} {x} {", 0.1f + 0.2f, 1250.0f) == "1250 0.3 {2} {x} {");
    CHECK(Format("{0} turn(s), {1} hex(es)", 1, 2) == "1 turn, 2 hexes");
}

TEST_CASE("A seed gives the same numbers on every machine") {
    Random random(0);
    CHECK(random.Next() == 0xE220A8397B1DCDAF);
    CHECK(random.Range(5, 5) == 5);
    int seen = 0;
    // The upper bound is left out: -1, 0 and 1 set bits 0 to 2, and a 2 would set bit 3.
    for (int i = 0; i < 100; ++i) seen |= 1 << (random.Range(-1, 2) + 1);
    CHECK(seen == 0b111);
}

TEST_CASE("A handle lets go of what is gone, and never finds its copy") {
    auto first = std::make_unique<Owner>();
    const OwnerHandle handle = *first;
    const Owner copy = *first;
    CHECK(handle.Get() == first.get());
    first.reset();
    CHECK(handle.HasLapsed());
    // An empty handle has never pointed at anything, so it does not count as lapsed.
    CHECK_FALSE(OwnerHandle().HasLapsed());
}
