#pragma once

#include <map>
#include <string>

#include "engine/base/BaseSingleton.h"

struct Mix_Chunk;

// Plays packaged clips, given by their path without ".ogg". While it is closed, and for a missing clip, it is silent.
class Audio : public BaseSingleton<Audio> {
public:
    void Open();
    void Close();
    bool IsOpen() const { return m_IsOpen; }
    // From 0 to 1.
    void SetVolumes(float sound, float music);

    // Answers the length in seconds, 0 if nothing plays.
    float PlayMusic(const std::string& path);
    bool IsMusicPlaying() const;

    void PlaySound(const std::string& path);
    // There is one loop; a new one replaces it.
    void PlayLoop(const std::string& path);
    void StopLoop();

private:
    void FreeMusic();
    Mix_Chunk* GetClip(const std::string& path);

    bool m_IsOpen = false;
    // A Mix_Music. That is an alias, and SDL_mixer has renamed the type behind it, so it cannot be declared here.
    void* m_Music = nullptr;
    std::map<std::string, Mix_Chunk*> m_Clips;
};
