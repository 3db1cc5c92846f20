#include "engine/Audio.h"

#include <SDL_mixer.h>

#include <algorithm>
#include <utility>

#include "engine/Files.h"
#include "engine/base/Log.h"

namespace {

constexpr int CHANNELS = 32;
constexpr int LOOP_CHANNEL = 0;

// Null, and a line in the log, if the package lacks it or it cannot be decoded.
template <class Clip>
Clip* LoadClip(const std::string& path, Clip* (*load)(const char* file)) {
    const std::optional<std::string> file = Package::Locate(path + ".ogg");
    Clip* clip = file ? load(file->c_str()) : nullptr;
    if (!clip) Log::Warning("\"{0}\" stays silent: {1}", path, file ? Mix_GetError() : "there is no such clip");
    return clip;
}

int MixerVolume(float share) { return static_cast<int>(std::clamp(share, 0.f, 1.f) * MIX_MAX_VOLUME); }

}  // namespace

void Audio::Open() {
    m_IsOpen = Mix_OpenAudio(44100, MIX_DEFAULT_FORMAT, 2, 1024) == 0;
    if (!m_IsOpen) return Log::Warning("no sound device ({0}), the game stays silent", Mix_GetError());
    Mix_AllocateChannels(CHANNELS);
    Mix_ReserveChannels(LOOP_CHANNEL + 1);
}

void Audio::Close() {
    if (!std::exchange(m_IsOpen, false)) return;
    FreeMusic();
    for (const auto& [path, clip] : std::exchange(m_Clips, {})) Mix_FreeChunk(clip);
    Mix_CloseAudio();
    Mix_Quit();
}

void Audio::SetVolumes(float sound, float music) {
    if (!m_IsOpen) return;
    Mix_Volume(-1, MixerVolume(sound));
    Mix_VolumeMusic(MixerVolume(music));
}

float Audio::PlayMusic(const std::string& path) {
    if (!m_IsOpen) return 0;
    FreeMusic();
    Mix_Music* music = LoadClip(path, Mix_LoadMUS);
    m_Music = music;
    if (!music || Mix_PlayMusic(music, 0) != 0) return 0;
    return std::max(0.f, static_cast<float>(Mix_MusicDuration(music)));
}

bool Audio::IsMusicPlaying() const { return m_IsOpen && Mix_PlayingMusic(); }

void Audio::PlaySound(const std::string& path) {
    if (Mix_Chunk* clip = GetClip(path)) Mix_PlayChannel(-1, clip, 0);
}

void Audio::PlayLoop(const std::string& path) {
    if (Mix_Chunk* clip = GetClip(path)) Mix_PlayChannel(LOOP_CHANNEL, clip, -1);
}

void Audio::StopLoop() {
    if (m_IsOpen) Mix_HaltChannel(LOOP_CHANNEL);
}

void Audio::FreeMusic() { Mix_FreeMusic(static_cast<Mix_Music*>(std::exchange(m_Music, nullptr))); }

Mix_Chunk* Audio::GetClip(const std::string& path) {
    if (!m_IsOpen) return nullptr;
    const auto [entry, isNew] = m_Clips.try_emplace(path);
    if (isNew) entry->second = LoadClip<Mix_Chunk>(path, [](const char* file) { return Mix_LoadWAV(file); });
    return entry->second;
}
