#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "engine/base/BaseSingleton.h"
#include "engine/base/Handle.h"

// Music and sounds by name, below "Audio/Music/" and "Audio/Sound/". Without a sound device all is silent.
class ManagerAudio : public BaseSingleton<ManagerAudio> {
public:
    // Takes the volumes from the stored settings.
    void UpdateVolume();

    // Starts the cycle of tracks at a random one, unless music is playing.
    void StartBgm();
    // When it ends, the next track of the cycle follows.
    void PlayMusic(const std::string& musicPath);

    // The same sound starts at most once a frame. An empty path plays nothing.
    void PlaySound(std::string_view soundPath, float delay = 0);

    void PlayLoopSound(std::string_view soundPath);
    bool CheckLoopSound() const { return m_HasLoop; }
    void StopSound();

private:
    std::vector<std::string> m_SoundList;  // started in this frame
    Owner m_Track;                         // of the timer that starts the next one
    bool m_HasLoop = false;
};
