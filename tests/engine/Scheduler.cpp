#include "engine/Scheduler.h"

#include <doctest/doctest.h>

#include "ExpectedLog.h"

namespace {

Routine Inner(std::string* steps) {
    *steps += "b";
    co_yield WaitSeconds{1};
    *steps += "c";
}

Routine Outer(std::string* steps) {
    *steps += "a";
    co_yield NextFrame{};
    co_yield Inner(steps);
    *steps += "d";
}

}  // namespace

TEST_CASE("Timers run by due time and age, lapse with their owner and survive each other's failures") {
    Scheduler& scheduler = Scheduler::Instance();
    const ExpectedLog log{"broken"};
    Owner owner;
    std::string ran;
    scheduler.AwaitForSeconds(0.5f, [&] { ran += "c"; });
    scheduler.AwaitForSeconds(0.25f, [&] { throw std::runtime_error("broken"); });
    scheduler.AwaitForSeconds(0.25f, [&] {
        ran += "a";
        owner.RenewHandles();
        scheduler.AwaitForSeconds(0, [&] { ran += "d"; });
    });
    scheduler.AwaitForSeconds(0.25f, [&] { ran += "b"; });
    scheduler.AwaitForSeconds(owner, 0.5f, [&] { ran += "x"; });
    scheduler.AwaitForSeconds(-1, [&] { ran += "x"; });

    scheduler.Update(1);
    CHECK(ran == "abc");
    scheduler.Update(0);
    CHECK(ran == "abcd");
    CHECK(log.Lines.size() == 1);
}

TEST_CASE("A routine waits for frames, seconds and nested routines") {
    std::string steps;
    Scheduler::Instance().StartCoroutine({}, Outer(&steps));
    for (const char* expected : {"a", "ab", "ab", "abcd"}) {
        CHECK(steps == expected);
        Scheduler::Instance().Update(0.5f);
    }
}

TEST_CASE("Tasks are spread over frames and may schedule more") {
    Scheduler& scheduler = Scheduler::Instance();
    int count = 0;
    for (int i = 0; i < 20; ++i) scheduler.Schedule([&] { ++count; });
    scheduler.Schedule([&] { scheduler.Schedule([&] { ++count; }); });
    scheduler.Update(0);
    CHECK(count == 15);
    scheduler.Update(0);
    CHECK(count == 21);
}
