/*
 * Parses the line-based text of a figure and works out where its pieces lie at given moments.
 * Parsing checks bone and piece numbers against the lists read so far, so a bone must stand before
 * the lines that name it, and a piece before the showings that use it. Place relies on this: it
 * indexes without further tests and needs a single pass over the bones. What it returns points
 * into the figure's own list of pieces.
 */
#include "engine/figures/FigureData.h"

#include <algorithm>
#include <sstream>

namespace {

using BonePose = FigureData::BonePose;

std::istream& operator>>(std::istream& in, Vector2& vector) { return in >> vector.x >> vector.y; }

std::istream& operator>>(std::istream& in, Rect& rect) {
    in >> rect.Min >> rect.Max;
    // The text holds a corner and a size: "10 20 30 40" becomes a rectangle from (10, 20) to (40,
    // 60).
    rect.Max += rect.Min;
    return in;
}

bool IsIndex(int index, const auto& list) { return index >= 0 && index < std::ssize(list); }

// Tracks and showings belong to the latest animation, and keys to its latest track, so the order
// of the lines carries the structure.
bool ReadAnimationLine(const std::string& kind, std::istream& in, FigureData& figure) {
    if (figure.Animations.empty()) return false;
    FigureData::Animation& animation = figure.Animations.back();
    if (kind == "track") {
        FigureData::Track& track = animation.Tracks.emplace_back();
        return in >> track.Bone && IsIndex(track.Bone, figure.Bones);
    }
    if (kind == "key" && !animation.Tracks.empty()) {
        auto& [time, pose] = animation.Tracks.back().Keys.emplace_back();
        return !(in >> time >> pose.Turn >> pose.Shift >> pose.Stretch >> pose.Alpha).fail();
    }
    FigureData::Showing& showing = animation.Showings.emplace_back();
    // An unknown keyword also ends up here and is refused. The showing just added does no harm,
    // since Parse then drops the whole figure.
    if (kind != "show" || !(in >> showing.Time)) return false;
    // The loop ends by failing the stream, so the result is judged by the piece numbers and not by
    // the state of the stream.
    for (int piece = 0; in >> piece;) showing.Pieces.push_back(piece);
    return std::ranges::all_of(showing.Pieces, [&](int piece) { return IsIndex(piece, figure.Pieces); });
}

bool ReadLine(const std::string& kind, std::istream& in, FigureData& figure) {
    if (kind == "page") {
        in >> figure.Page;
    } else if (kind == "colour") {
        Color& colour = figure.PlayerColours.emplace_back();
        in >> colour.r >> colour.g >> colour.b;
    } else if (kind == "opacity") {
        in >> figure.Opacity;
    } else if (kind == "bone") {
        FigureData::Bone bone;
        in >> bone.Parent >> bone.Pivot;
        // The bone is not in the list yet, so it can name neither itself nor a later one as its
        // parent.
        if (bone.Parent != -1 && !IsIndex(bone.Parent, figure.Bones)) return false;
        figure.Bones.push_back(bone);
    } else if (kind == "piece") {
        FigureData::Piece& piece = figure.Pieces.emplace_back();
        in >> piece.Bone >> piece.Source >> piece.Place;
        if (!IsIndex(piece.Bone, figure.Bones)) return false;
    } else if (kind == "anim") {
        FigureData::Animation& animation = figure.Animations.emplace_back();
        in >> animation.Name >> animation.Duration;
    } else {
        return ReadAnimationLine(kind, in, figure);
    }
    return !in.fail();
}

BonePose PoseAt(const std::vector<FigureData::Key>& keys, float time) {
    if (keys.empty()) return {};
    // Finds the first key after the time. Before the first key and after the last one the nearest
    // pose is held. In between, the next key is strictly later than the time, so the division
    // below never has a zero divisor, even if two keys share a time.
    const auto next = std::ranges::upper_bound(keys, time, {}, &FigureData::Key::Time);
    if (next == keys.begin()) return keys.front().Pose;
    if (next == keys.end()) return keys.back().Pose;

    const auto& [start, from] = next[-1];
    const BonePose& to = next->Pose;
    // Starts and stops with no speed: a quarter of the way through, 0.25 becomes 0.0625 * 2.5 =
    // 0.156, while the middle stays 0.5.
    const float passed = (time - start) / (next->Time - start), eased = passed * passed * (3 - 2 * passed);
    const auto mix = [eased](auto a, auto b) { return a + (b - a) * eased; };
    return {mix(from.Turn, to.Turn), mix(from.Shift, to.Shift), mix(from.Stretch, to.Stretch),
            mix(from.Alpha, to.Alpha)};
}

// Turns and shifts add up, stretches and alphas multiply, so a default pose changes nothing and
// bones without a track stay at rest.
BonePose Combine(const BonePose& a, const BonePose& b) {
    return {
        a.Turn + b.Turn, a.Shift + b.Shift, {a.Stretch.x * b.Stretch.x, a.Stretch.y * b.Stretch.y}, a.Alpha * b.Alpha};
}

}  // namespace

std::optional<FigureData> FigureData::Parse(const std::string& text) {
    FigureData figure;
    std::istringstream lines(text);
    for (std::string line; std::getline(lines, line);) {
        std::istringstream in(line);
        // A blank line yields no keyword and is skipped. One bad line discards the figure, so no
        // half-read one gets out.
        if (std::string kind; in >> kind && !ReadLine(kind, in, figure)) return {};
    }
    return figure;
}

const FigureData::Animation* FigureData::Find(std::string_view name) const {
    const auto found = std::ranges::find(Animations, name, &Animation::Name);
    return found == Animations.end() ? nullptr : &*found;
}

std::vector<FigureData::PlacedPiece> FigureData::Place(std::span<const Moment> moments) const {
    if (moments.empty()) return {};
    const std::vector<Showing>& showings = moments[0].Of->Showings;
    // Picks the last showing that has begun: with showings at 0 and 0.5, a time of 0.5 takes the
    // second. Before the first one nothing is seen.
    const auto nextShowing = std::ranges::upper_bound(showings, moments[0].Time, {}, &Showing::Time);
    if (nextShowing == showings.begin()) return {};

    std::vector<BonePose> poses(Bones.size());
    for (const auto& [animation, time] : moments) {
        for (const auto& [bone, keys] : animation->Tracks) poses[bone] = Combine(poses[bone], PoseAt(keys, time));
    }

    std::vector<Affine> transforms(Bones.size());
    for (size_t i = 0; i < Bones.size(); ++i) {
        const auto& [parent, pivot] = Bones[i];
        BonePose& pose = poses[i];
        // Read from the right: the pivot moves to the origin, the bone is turned and stretched
        // there, and then it goes back to its pivot plus the shift.
        transforms[i] =
            Affine::Place(pivot + pose.Shift, pose.Turn, pose.Stretch) * Affine{.X = -pivot.x, .Y = -pivot.y};
        if (parent < 0) continue;
        // The parent stands earlier, so its transform and alpha already include those of its own
        // ancestors. Two nested bones with alpha 0.5 leave the inner one at 0.25.
        transforms[i] = transforms[parent] * transforms[i];
        pose.Alpha *= poses[parent].Alpha;
    }

    std::vector<PlacedPiece> placed;
    placed.reserve(nextShowing[-1].Pieces.size());
    for (const int index : nextShowing[-1].Pieces) {
        const Piece& piece = Pieces[index];
        placed.push_back({&piece, transforms[piece.Bone], poses[piece.Bone].Alpha * Opacity});
    }
    return placed;
}
