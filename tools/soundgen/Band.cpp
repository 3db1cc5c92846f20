/*
 * Renders notes to a stereo wave with FluidSynth. Perform sets up one MIDI channel for each entry
 * of VOICES, and ToEvents turns the notes into timed calls on the synthesizer. The wave is then
 * rendered in stretches: up to the time of the next event, then that event is sent, and so on,
 * which is why the events must be in order of time. The dice have a fixed seed, so the same notes
 * are played the same way each time.
 */
#include "Band.h"

#include <fluidsynth.h>

#include <algorithm>
#include <cmath>
#include <functional>
#include <memory>

#include "base/Dice.h"

namespace {

constexpr int VOLUME = 7, PAN = 10, EXPRESSION = 11, HALL = 91;  // MIDI's controllers
constexpr double LAST_ECHO = 5, RINGING = 1.2;                   // seconds

using Settings = std::unique_ptr<fluid_settings_t, decltype(&delete_fluid_settings)>;
using Synth = std::unique_ptr<fluid_synth_t, decltype(&delete_fluid_synth)>;

struct Event {
    double Time;
    std::function<void(fluid_synth_t*)> Send;
};

Settings MakeSettings() {
    Settings settings(new_fluid_settings(), delete_fluid_settings);
    for (const auto& [name, value] :
         std::initializer_list<std::pair<const char*, double>>{{"synth.sample-rate", SAMPLE_RATE},
                                                               {"synth.reverb.room-size", .72},
                                                               {"synth.reverb.damp", .35},
                                                               {"synth.reverb.width", .9},
                                                               {"synth.reverb.level", .7}}) {
        fluid_settings_setnum(settings.get(), name, value);
    }
    fluid_settings_setint(settings.get(), "synth.chorus.active", 0);
    fluid_settings_setint(settings.get(), "synth.dynamic-sample-loading", 1);
    fluid_settings_setint(settings.get(), "synth.lock-memory", 0);
    return settings;
}

// What is struck rings on, until the same string is struck again.
double EndOf(const Note& note, const std::vector<Note>& notes) {
    double end = note.End + (VOICES[note.Channel].Touch == Voice::TOUCH::Struck ? RINGING : .03);
    for (const Note& other : notes) {
        if (other.Channel == note.Channel && other.Key == note.Key && other.Start > note.Start)
            end = std::min(end, other.Start - .02);
    }
    return end;
}

std::vector<Event> ToEvents(const std::vector<Note>& notes) {
    Dice dice(1);
    std::vector<Event> events;
    for (const Note& note : notes) {
        // No player is exact.
        const double start = note.Start + dice.Between(0, .014);
        // Force 1 gives about 110 to 120, force .5 about 67 to 73. The lower bound is 1 because
        // MIDI takes a note-on of velocity 0 for a note-off.
        const int velocity = static_cast<int>(std::clamp(25 + 90 * note.Force * dice.Between(.94, 1.06), 1.0, 127.0));
        events.push_back({start, [=](auto* synth) { fluid_synth_noteon(synth, note.Channel, note.Key, velocity); }});
        events.push_back(
            {EndOf(note, notes), [=](auto* synth) { fluid_synth_noteoff(synth, note.Channel, note.Key); }});
        if (VOICES[note.Channel].Touch != Voice::TOUCH::Sung) continue;

        // The sine runs from 0 to 4.4 radians over the note: expression climbs from 112 to about
        // 126 at a third of it, and sinks to about 98 at the end. Notes shorter than 1.5 seconds
        // swell less, at .75 seconds half as much.
        const double length = note.End - note.Start, depth = std::min(1.0, length / 1.5);
        for (double time = 0; time < length - .02; time += .03) {
            const int expression = static_cast<int>(112 + depth * 14 * std::sin(4.4 * time / length));
            events.push_back(
                {start + time, [=](auto* synth) { fluid_synth_cc(synth, note.Channel, EXPRESSION, expression); }});
        }
    }
    // Stable, so that a note-on stays ahead of the first expression value, which has the same
    // time.
    std::ranges::stable_sort(events, {}, &Event::Time);
    return events;
}

}  // namespace

Wave Perform(const std::vector<Note>& notes, const std::filesystem::path& instruments) {
    const Settings settings = MakeSettings();
    // Declared after `settings` and so destroyed before them, as FluidSynth requires.
    const Synth synth(new_fluid_synth(settings.get()), delete_fluid_synth);
    const int font = fluid_synth_sfload(synth.get(), instruments.c_str(), 0);
    if (font == FLUID_FAILED) throw std::runtime_error(instruments.string() + ": cannot be read");
    for (int channel = 0; channel < std::ssize(VOICES); ++channel) {
        const Voice& voice = VOICES[channel];
        fluid_synth_program_select(synth.get(), channel, font, voice.Bank, voice.Program);
        fluid_synth_cc(synth.get(), channel, VOLUME, voice.Volume);
        fluid_synth_cc(synth.get(), channel, PAN, voice.Pan);
        fluid_synth_cc(synth.get(), channel, HALL, 80);
    }

    Wave wave{2};
    const auto playUntil = [&](double time) {
        const size_t done = wave.Samples.size();
        // Counted from the start of the wave, so that rounding does not add up from event to
        // event. Samples holds left and right in turn: with 300 samples done, an event at frame
        // 200 asks for 50 frames, which are 100 samples.
        const int frames = static_cast<int>(time * SAMPLE_RATE) - static_cast<int>(done / 2);
        if (frames <= 0) return;
        wave.Samples.resize(done + 2 * frames);
        fluid_synth_write_float(synth.get(), frames, &wave.Samples[done], 0, 2, &wave.Samples[done], 1, 2);
    };
    const std::vector<Event> events = ToEvents(notes);
    for (const auto& [time, send] : events) {
        playUntil(time);
        send(synth.get());
    }
    playUntil(events.at(events.size() - 1).Time + LAST_ECHO);
    return wave;
}
