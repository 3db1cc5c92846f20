/*
 * Plays two short animations on a figure of a body and an arm and checks where the pieces end up.
 * Positions are worked out from the keys in the figure text, so a changed key changes the expected
 * numbers.
 */
#include <doctest/doctest.h>

#include "engine/figures/FigurePlayer.h"

namespace {

// A body at the origin, and an arm that turns round (10, 0).
const FigureData FIGURE = *FigureData::Parse(R"(
    bone -1 0 0
    bone 0 10 0
    piece 0  0 0 8 8  0 0 4 4
    piece 1  8 0 8 8  10 0 4 4
    anim stand 2
    show 0 0 1
    track 0
    key 0  0 0 0 1 1 1
    key 1  0 0 -8 1 1 1
    key 2  0 0 0 1 1 1
    anim strike 1
    show 0 0 1
    show 0.75 1 0
    track 0
    key 0  0 0 0 1 1 1
    key 1  0 100 0 1 1 0.5
    track 1
    key 0  0 0 0 1 1 1
    key 1  90 0 0 1 1 1
)");

// Gives the place of the body's own origin, or (-1, -1) if no body is shown.
Vector2 BodyAt(const FigurePlayer& player) {
    for (const FigureData::PlacedPiece& piece : player.PlacePieces()) {
        if (piece.Shown->Bone == 0) return piece.Transform({0, 0});
    }
    return {-1, -1};
}

}  // namespace

TEST_CASE("A limb turns round its joint, follows its body and may go behind it") {
    FigurePlayer player(FIGURE);
    player.Play(0, "strike", false);
    player.Advance(5);

    // From 0.75 on the arm is listed before the body, so it is the first piece. The point (14, 0)
    // lies 4 from the joint; a quarter turn makes that (10, 4), and the body's shift of 100 gives
    // (110, 4).
    const FigureData::PlacedPiece arm = player.PlacePieces().front();
    CHECK(arm.Shown->Bone == 1);
    CHECK(arm.Transform({14, 0}).x == doctest::Approx(110));
    CHECK(arm.Transform({14, 0}).y == doctest::Approx(4));
    CHECK(arm.Alpha == 0.5f);
}

TEST_CASE("A figure strikes once, says so once, and goes on standing") {
    FigurePlayer player(FIGURE);
    int ends = 0;
    player.Play(0, "strike", false, [&] { ++ends; });
    player.Pose("stand");
    player.Queue(0, "stand", true);

    player.Advance(0.5f);
    CHECK(BodyAt(player) == Vector2{50, 0});
    CHECK(ends == 0);
    // The strike ends at 1, and the second left over must go into the queued animation, whose
    // middle key is at -8.
    player.Advance(1.5f);
    CHECK(BodyAt(player) == Vector2{0, -8});
    // Twenty seconds are ten full loops, so the body is back at the same point.
    player.Advance(20);
    CHECK(BodyAt(player) == Vector2{0, -8});
    CHECK(ends == 1);
}

TEST_CASE("Nobody waits in vain for an animation that is missing or replaced") {
    FigurePlayer player(FIGURE);
    int ends = 0;
    player.Play(0, "strike", false, [&] { ++ends; });
    player.Play(0, "dance", false, [&] {
        ++ends;
        player.Play(0, "stand", true);
    });
    // Play itself calls nobody back; both calls come with the next Advance, even one of 0. The
    // second starts an animation from inside the call.
    CHECK(ends == 0);

    player.Advance(0);
    CHECK(ends == 2);
    player.Advance(1);
    CHECK(BodyAt(player) == Vector2{0, -8});
}

TEST_CASE("A pose is held, and a loop on the second track adds to it") {
    FigurePlayer player(FIGURE);
    player.Pose("strike", 0.5f);
    player.Play(1, "stand", true);
    player.TimeScale = 0.5f;
    // At half speed 2 seconds count as 1, so the loop adds -8 to the held pose at x 50.
    player.Advance(2);
    CHECK(BodyAt(player) == Vector2{50, -8});
}

TEST_CASE("A damaged figure is refused") {
    // Each text breaks one rule, such as a bone that is its own parent, a piece without its bone
    // or a key outside a track.
    for (const char* text : {"bone 0 0 0", "piece 0 0 0 1 1 0 0 1 1", "anim a 1\nshow 0 3", "anim a 1\ntrack 0",
                             "anim a 1\nkey 0 0 0 0 1 1 1", "bone -1 0", "show 0"}) {
        CAPTURE(text);
        CHECK_FALSE(FigureData::Parse(text));
    }
}
