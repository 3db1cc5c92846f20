/*
 * Builds a timed animation out of emitters. For each particle Plan fixes where and when it flies,
 * then AddParticle hangs a chain of bones below a common root: path, ground squash, turn, and last
 * its growth and fading, which carries the drawn piece. AddBone writes the keys into m_Animation,
 * so that must be the animation in hand until the rig receives it. The rig, the dice and the table
 * of first pieces live on from one animation to the next.
 */
#include "effects/Effect.h"

#include <cmath>

#include "effects/Particles.h"
#include "interface/Badge.h"

namespace {

using BonePose = FigureData::BonePose;

constexpr float GROUND_SQUASH = .42f;

// The casts are needed because braces do not allow narrowing from double to float.
BonePose Shifted(double x, double y) { return {.Shift = {static_cast<float>(x), static_cast<float>(y)}}; }
BonePose Turned(double degrees) { return {.Turn = static_cast<float>(degrees)}; }

BonePose Sized(double width, double height, float alpha) {
    return {.Stretch = {static_cast<float>(width), static_cast<float>(height)}, .Alpha = alpha};
}

}  // namespace

void Effect::AddAnimation(const std::string& name, Point origin, const std::vector<Emitter>& emitters) {
    m_Animation = {};
    const int root = AddBone(-1, {{0, Shifted(-origin.X, -origin.Y)}});
    std::vector<int> pieces;
    double seconds = 0;
    for (const Emitter& emitter : emitters) {
        for (int i = 0; i < emitter.Count; ++i) {
            const Flight flight = Plan(emitter, i);
            pieces.push_back(AddParticle(emitter, flight, root));
            seconds = std::max(seconds, flight.End);
        }
    }
    m_Animation.Showings = {{0, pieces}};
    m_Rig.AddAnimation(name, seconds, m_Animation);
}

Effect::Flight Effect::Plan(const Emitter& emitter, int index) {
    // A lone particle is not varied and draws nothing from the dice.
    const auto vary = [&](double low, double high) { return emitter.Count > 1 ? m_Dice.Between(low, high) : 1; };
    // Steps of the golden angle scatter evenly, however few there are.
    const double angle = Radians(index * 137.5 + 20), radius = std::sqrt((index + .5) / emitter.Count);
    // The square root gives every particle an equal share of the area: of four, the first lies .35
    // and the last .94 of the way out.
    const Point spot{emitter.At.X + emitter.Spread.X * radius * std::cos(angle),
                     emitter.At.Y + emitter.Spread.Y * radius * std::sin(angle)};

    Point way = emitter.Way;
    // The angle is that of the particle's spot, so a burst flies outwards from the middle and a
    // gather comes in from outside.
    if (emitter.Motion == "burst" || emitter.Motion == "gather")
        way = {way.X * std::cos(angle), way.Y * std::sin(angle)};
    const double reach = vary(.65, 1.1);
    const Point away{spot.X + way.X * reach, spot.Y + way.Y * reach};

    const bool arrives = emitter.Motion == "gather" || emitter.Motion == "strike";
    // Five particles with Over = .4 start .1 apart. The max avoids 0 / 0 when there is only one.
    const double start = emitter.After + emitter.Over * index / std::max(1, emitter.Count - 1);
    // Braces evaluate from left to right, so the draws for life and scale keep their order;
    // function arguments would not promise that.
    return {arrives ? away : spot, arrives ? spot : away, start, start + emitter.Life * vary(.8, 1.1), vary(.65, 1.1)};
}

int Effect::AddParticle(const Emitter& emitter, const Flight& flight, int root) {
    int bone = AddPath(emitter, flight, root);
    // Squashing above the turn keeps the flattening upright on screen while the shape turns within
    // the ground.
    if (emitter.IsFlat) bone = AddBone(bone, {{0, Sized(1, GROUND_SQUASH, 1)}});

    double turn = emitter.Turn;
    // Dividing by Radians(1) gives degrees. With y down, a flight straight down turns the shape by
    // 90, from pointing right to pointing down.
    if (HasDirection(emitter.Shape))
        turn += std::atan2(flight.To.Y - flight.From.Y, flight.To.X - flight.From.X) / Radians(1);
    if (turn != 0 || emitter.Spin != 0) {
        bone = AddBone(bone, {{flight.Start, Turned(turn)}, {flight.End, Turned(turn + emitter.Spin)}});
    }
    bone = AddLife(emitter, flight, bone);

    // Particles alike in shape, colour name and size share one drawing, across animations too.
    // Only the first is drawn, the others are copies on their own bones.
    const auto [first, isNew] = m_FirstPieces.try_emplace({emitter.Shape, emitter.ColourName, emitter.Size});
    if (!isNew) return m_Rig.AddCopy(first->second, bone);
    const auto drawing = [&](Canvas& canvas, Colour) {
        DrawParticle(canvas, emitter.Shape, emitter.Size, NamedColour(emitter.ColourName));
    };
    // Caps size times sharpness: a shape of size 300 gets .5, a soft one .3.
    const double sharpness = std::min(1.0, (IsSoft(emitter.Shape) ? 90 : 150) / emitter.Size);
    return first->second = m_Rig.AddPiece(bone, {}, drawing, sharpness);
}

int Effect::AddBone(int parent, std::initializer_list<std::pair<double, BonePose>> keys) {
    const int bone = m_Rig.AddBone(parent, {});
    for (const auto& [time, pose] : keys) Rig::AddKey(m_Animation, bone, time, pose);
    return bone;
}

// Figures ease in and out between keys. A particle that only slows down, or only speeds up, is seen for one half of a
// move that is twice as long.
int Effect::AddPath(const Emitter& emitter, const Flight& flight, int parent) {
    const auto& [from, to, start, end, scale] = flight;
    const double life = end - start;
    // The fall has a bone of its own, so it speeds up while the path below it may slow down. At
    // End the move is half done, which is just Fall.
    if (emitter.Fall != 0) parent = AddBone(parent, {{start, {}}, {end + life, Shifted(0, 2 * emitter.Fall)}});
    if (emitter.Motion == "strike" || emitter.Motion == "gather") {
        // Passes `to` at End, at its fastest.
        return AddBone(parent,
                       {{start, Shifted(from.X, from.Y)}, {end + life, Shifted(2 * to.X - from.X, 2 * to.Y - from.Y)}});
    }
    // From 0 to 40 this runs from -40 to 40 and passes 0 at Start. Key times may therefore lie
    // before 0.
    return AddBone(parent, {{start - life, Shifted(2 * from.X - to.X, 2 * from.Y - to.Y)}, {end, Shifted(to.X, to.Y)}});
}

// How a particle comes and goes. It is clear before its start and after its end.
int Effect::AddLife(const Emitter& emitter, const Flight& flight, int parent) {
    // `share` is the part of the life that has passed; below 0 it reaches back before Start.
    const auto key = [&](double share, double width, double height, float alpha) {
        return std::pair(std::lerp(flight.Start, flight.End, share),
                         Sized(width * flight.Scale, height * flight.Scale, alpha));
    };
    const auto even = [&](double share, double size, float alpha) { return key(share, size, size, alpha); };
    const std::string& motion = emitter.Motion;
    if (motion == "burst") return AddBone(parent, {even(0, .5, 0), even(.08, 1, 1), even(.6, .95, 1), even(1, .4, 0)});
    if (motion == "drift") return AddBone(parent, {even(0, .3, 0), even(.25, 1, 1), even(.6, 1, 1), even(1, .8, 0)});
    if (motion == "strike" || motion == "gather")
        return AddBone(parent, {even(0, 1, 0), even(.4, 1, 1), even(.96, 1, 1), even(1, 1, 0)});
    if (motion == "show")
        return AddBone(parent,
                       {even(0, .3, 0), even(.16, 1.12, 1), even(.28, 1, 1), even(.72, 1, 1), even(1, 1.15, 0)});
    if (motion == "open")
        return AddBone(parent, {key(0, .1, 1, 0), key(.15, 1, 1, 1), key(.55, .85, 1, 1), key(1, .1, 1, 0)});
    if (motion == "cut")
        return AddBone(parent, {key(0, .2, .6, 0), key(.25, 1, 1.2, 1), key(.55, 1.05, 1, 1), key(1, 1.15, .3, 0)});
    // Plan and AddPath treat an unknown motion as a plain flight, so this is where a misspelt one
    // is caught.
    if (motion != "swell") throw std::runtime_error("unknown motion \"" + motion + '"');

    // Again the second half of a longer move: the size is .2 at Start and slows towards 1.1. The
    // negative sizes come before Start, where the bone below is clear.
    const int growth = AddBone(parent, {even(-1, -.7, 1), even(1, 1.1, 1)});
    // The keys stay in order only while .4 of the life is longer than .03 seconds.
    return AddBone(growth, {{flight.Start, {.Alpha = 0}},
                            {flight.Start + .03, {}},
                            {std::lerp(flight.Start, flight.End, .4), {}},
                            {flight.End, {.Alpha = 0}}});
}
