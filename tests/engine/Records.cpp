#include <doctest/doctest.h>

#include "ExpectedLog.h"
#include "engine/base/Random.h"
#include "engine/records/Json.h"
#include "engine/records/RecordStream.h"
#include "playtest/SampleRecords.h"

using namespace std::string_literals;

struct OlderUnit {
    float Speed = 2;
    std::string Type;

    RECORD("Sample.Unit", Speed, Type)
};

struct Herd {
    Array<SampleCell> Cells;

    RECORD("Sample.Herd", Cells)
};

const std::string HEADER = "\0\1\0\0\0\xFF\xFF\xFF\xFF\1\0\0\0\0\0\0\0"s;

TEST_CASE("A record comes back equal, and is written to the same bytes again") {
    const SampleWorld world = MakeSampleWorld({2, 3});
    for (const OPTIONAL_FORM form : {OPTIONAL_FORM::Plain, OPTIONAL_FORM::Wrapped}) {
        const std::string bytes = WriteRecords(world, form);
        const std::optional<SampleWorld> read = ReadRecords<SampleWorld>(bytes);
        REQUIRE(read == world);
        CHECK(WriteRecords(*read, form) == bytes);
    }
}

TEST_CASE("A record is written as the published format has it") {
    CHECK(WriteRecords(OlderUnit{1.0f, "Wolf"}) ==
          HEADER + "\x0C\2\0\0\0\x0BGameRecords"s + "\5\1\0\0\0\x0BSample.Unit\2\0\0\0\5Speed\4Type\0\1\x0B\2\0\0\0"s +
              "\0\0\x80\x3F\6\3\0\0\0\4Wolf\x0B"s);
}

struct Satchel {
    std::string Owner, Label;
    std::vector<int> Coins;
    Array<std::string> Pockets;

    bool LacksEmpty() const { return Owner.empty(); }

    RECORD("Sample.Satchel", Owner, Label OR_NULL, Coins OR_NULL, Pockets)
};

TEST_CASE("What a record lacks is null in files, unlike what is only empty") {
    using enum RecordStream::Value::KIND;
    for (const std::string owner : {"", "Ada"}) {
        const Satchel satchel{owner, "", {}, {"Key", ""}};
        const std::string bytes = WriteRecords(satchel);
        const RecordStream stream(bytes);
        const RecordStream::Value* members = &stream.Values[stream.Objects[stream.Root.Bits].FirstValue];
        CHECK(members[0].Kind == Text);
        CHECK(members[1].Kind == (owner.empty() ? Null : Text));
        CHECK(members[2].Kind == (owner.empty() ? Null : Object));
        CHECK(stream.Values[stream.Arrays[members[3].Bits].FirstValue + 1].Kind == Null);
        CHECK(ReadRecords<Satchel>(bytes) == satchel);
    }
}

TEST_CASE("Files of other versions load by member name, files of another kind do not") {
    const ExpectedLog log{"is refused"};
    const std::string bytes = WriteRecords(OlderUnit{3, "Wolf"});
    CHECK(ReadRecords<SampleUnit>(bytes) == SampleUnit{"Wolf"});
    CHECK(ReadRecords<OlderUnit>(WriteRecords(SampleUnit{"Bear", 4})) == OlderUnit{2, "Bear"});
    CHECK_FALSE(ReadRecords<SampleWorld>(bytes));
}

TEST_CASE("Cut files are refused, and damaged ones never crash the reader") {
    const ExpectedLog log{"is refused"};
    const std::string bytes = WriteRecords(MakeSampleWorld({1, 2}), OPTIONAL_FORM::Wrapped);
    for (size_t length = 0; length < bytes.size(); length += 7)
        CHECK_FALSE(ReadRecords<SampleWorld>(bytes.substr(0, length)));

    Random random(1);
    for (int round = 0; round < 500; ++round) {
        std::string damaged = bytes;
        damaged[random.Next() % damaged.size()] ^= static_cast<char>(1 << random.Range(0, 8));
        ReadRecords<SampleWorld>(damaged);
    }
}

TEST_CASE("A few bytes cannot claim a mountain of memory") {
    const ExpectedLog log{"is refused"};
    const auto herdOfNulls = [](const std::string& count) {
        return HEADER + "\5\1\0\0\0\x0BSample.Herd\1\0\0\0\5Cells\5\2\0\0\0\x10\2\0\0\0"s + count + "\x0E" + count +
               "\x0B";
    };
    CHECK(ReadRecords<Herd>(herdOfNulls("\3\0\0\0"s)).value().Cells.size() == 3);
    CHECK_FALSE(ReadRecords<Herd>(herdOfNulls("\0\0\x20\0"s)));
    CHECK_FALSE(ReadRecords<Herd>(herdOfNulls("\xFF\xFF\xFF\x7F"s)));
}

TEST_CASE("A JSON table fills the members it names, and a misspelt enum is not passed over") {
    const auto rows =
        ReadJsonRows<SampleCell>(R"([{"Ground": "Sand", "Other": 1, "Unit": {"Type": "Wolf"}}, {"Unit": null}])");
    CHECK(rows == std::vector<SampleCell>{{SAMPLE_GROUND::Sand, SampleUnit{"Wolf"}}, {}});
    CHECK(ReadJsonRows<SampleCell>("").empty());
    CHECK_THROWS(ReadJsonRows<SampleCell>(R"([{"Ground": "sand"}])"));
}
