/*
 * Runs the clocks of the two tracks and turns them into moments for FigureData::Place. Ends are
 * collected in m_DueEnds and called only after both tracks have advanced, so a callback never runs
 * in the middle of a step.
 */
#include "engine/figures/FigurePlayer.h"

#include <utility>

float FigurePlayer::GetDuration(std::string_view name) const {
    const FigureData::Animation* animation = m_Data.Find(name);
    return animation ? animation->Duration : 0;
}

void FigurePlayer::Play(int track, std::string_view name, bool loop, Callback onEnd) {
    // Must come before the assignment, which would drop the old callback unreported.
    ReportEnd(m_Tracks[track]);
    m_Tracks[track] = {{m_Data.Find(name), loop}, {}, 0, true, std::move(onEnd)};
}

void FigurePlayer::Queue(int track, std::string_view name, bool loop) {
    if (m_Tracks[track].IsPlaying) {
        m_Tracks[track].Queued.push_back({m_Data.Find(name), loop});
    } else {
        Play(track, name, loop);
    }
}

void FigurePlayer::Pose(std::string_view name, float seconds) {
    // With IsPlaying false the time stands still, and a later Play or Queue starts at once.
    if (!m_Tracks[0].IsPlaying) m_Tracks[0] = {{m_Data.Find(name), false}, {}, seconds, false, {}};
}

void FigurePlayer::Advance(float seconds) {
    for (Track& track : m_Tracks) Advance(track, seconds * TimeScale);
    // The list is emptied first, so a callback may call Play: an end reported by that waits for
    // the next Advance and does not disturb this loop.
    for (const Callback& onEnd : std::exchange(m_DueEnds, {})) onEnd();
}

void FigurePlayer::Advance(Track& track, float seconds) {
    if (track.IsPlaying) track.Time += seconds;
    while (track.IsPlaying) {
        const float duration = track.Current.Animation ? track.Current.Animation->Duration : 0;
        if (track.Time < duration) return;
        if (track.Current.IsLoop && duration > 0 && track.Queued.empty()) {
            track.Time = std::fmod(track.Time, duration);
            return;
        }
        ReportEnd(track);
        track.IsPlaying = !track.Queued.empty();
        if (!track.IsPlaying) return;
        // The surplus carries over: at 1.25 in an animation of length 1, the next one starts at
        // 0.25. The loop then checks whether that has ended too.
        track.Time -= duration;
        track.Current = track.Queued.front();
        track.Queued.erase(track.Queued.begin());
    }
}

void FigurePlayer::ReportEnd(Track& track) {
    if (track.OnEnd) m_DueEnds.push_back(std::exchange(track.OnEnd, {}));
}

std::vector<FigureData::PlacedPiece> FigurePlayer::PlacePieces() const {
    std::array<FigureData::Moment, 2> moments;
    size_t count = 0;
    for (const Track& track : m_Tracks) {
        // A track whose animation is missing adds no moment, so the other track may move up to be
        // the first.
        if (track.Current.Animation) moments[count++] = {track.Current.Animation, track.Time};
    }
    if (count == 0 && !m_Data.Animations.empty()) moments[count++] = {&m_Data.Animations.front(), 0};
    return m_Data.Place(std::span(moments).first(count));
}
