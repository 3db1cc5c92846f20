#include "core/ManagerAudio.h"

#include <algorithm>
#include <array>

#include "core/ManagerLocalData.h"
#include "core/NormalFunction.h"
#include "engine/Audio.h"
#include "engine/Scheduler.h"

namespace {

constexpr std::array<std::string_view, 5> ARRAY_MUSIC{"Music1", "Music2", "Music3", "Music4", "Music5"};

std::string TrackAfter(std::string_view track) {
    const std::size_t index = std::ranges::find(ARRAY_MUSIC, track) - ARRAY_MUSIC.begin();
    return std::string(ARRAY_MUSIC[(index + 1) % ARRAY_MUSIC.size()]);  // an unknown track counts as the first
}

std::string SoundFile(std::string_view soundPath) { return "Audio/Sound/" + std::string(soundPath); }

}  // namespace

void ManagerAudio::UpdateVolume() {
    const LocalSetting setting = ManagerLocalData::Instance().GetLocalSetting();
    Audio::Instance().SetVolumes(setting.Sound * setting.SoundMain, setting.Muisc * setting.SoundMain);
}

void ManagerAudio::StartBgm() {
    if (!Audio::Instance().IsMusicPlaying()) PlayMusic(std::string(NormalFunction::GetRandomFromList(ARRAY_MUSIC)));
}

void ManagerAudio::PlayMusic(const std::string& musicPath) {
    m_Track.RenewHandles();
    const float seconds = Audio::Instance().PlayMusic("Audio/Music/" + musicPath);
    if (seconds > 0)
        Scheduler::Instance().AwaitForSeconds(m_Track, seconds,
                                              [this, musicPath] { PlayMusic(TrackAfter(musicPath)); });
}

void ManagerAudio::PlaySound(std::string_view soundPath, float delay) {
    if (soundPath.empty() || !Audio::Instance().IsOpen()) return;
    if (delay > 0)
        return Scheduler::Instance().AwaitForSeconds(delay, [this, path = std::string(soundPath)] { PlaySound(path); });
    if (std::ranges::find(m_SoundList, soundPath) != m_SoundList.end()) return;

    if (m_SoundList.empty()) Scheduler::Instance().AwaitNextFrame({}, [this] { m_SoundList.clear(); });
    m_SoundList.emplace_back(soundPath);
    Audio::Instance().PlaySound(SoundFile(soundPath));
}

void ManagerAudio::PlayLoopSound(std::string_view soundPath) {
    m_HasLoop = true;
    Audio::Instance().PlayLoop(SoundFile(soundPath));
}

void ManagerAudio::StopSound() {
    m_HasLoop = false;
    Audio::Instance().StopLoop();
}
