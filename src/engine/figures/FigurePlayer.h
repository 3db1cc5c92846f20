#pragma once

#include <array>
#include <functional>

#include "engine/figures/FigureData.h"

// Plays a figure's animations on two tracks, whose motions add up. An animation that has ended holds its last pose.
// Someone may be waiting for an end, so it always comes: also for an animation that is missing or gets replaced,
// then with the next `Advance`. A loop ends only by being replaced.
class FigurePlayer {
public:
    using Callback = std::function<void()>;

    explicit FigurePlayer(const FigureData& data) : m_Data(data) {}

    float GetDuration(std::string_view name) const;  // 0 if it is missing

    // Replaces what the track plays and what is queued on it.
    void Play(int track, std::string_view name, bool loop, Callback onEnd = {});
    // Follows what the track plays; a loop first finishes its round.
    void Queue(int track, std::string_view name, bool loop);
    // Holds a still of that animation on track 0, unless the track is playing.
    void Pose(std::string_view name, float seconds = 0);

    void Advance(float seconds);
    // Before anything has been played, the figure rests at the start of its first animation.
    std::vector<FigureData::PlacedPiece> PlacePieces() const;

    float TimeScale = 1;

private:
    struct Entry {
        const FigureData::Animation* Animation = nullptr;
        bool IsLoop = false;
    };
    struct Track {
        Entry Current;
        std::vector<Entry> Queued;
        float Time = 0;
        bool IsPlaying = false;
        Callback OnEnd;
    };

    void Advance(Track& track, float seconds);
    void ReportEnd(Track& track);

    const FigureData& m_Data;
    std::array<Track, 2> m_Tracks;
    std::vector<Callback> m_DueEnds;
};
