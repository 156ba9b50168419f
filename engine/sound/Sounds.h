#pragma once
#include "engine/base/Subscription.h"
#include <memory>
#include <string>
#include <string_view>
#include <vector>

// What the player hears: one tune and many effects, by the names of their files. Until start() has found a
// device, and where there is none, everything works as ever and nothing is heard.
class Sounds
{
public:
    Sounds();
    ~Sounds();

    void start();
    void finish();

    // An effect's handle, to stop it again; 0 for one that doesn't exist.
    int play(std::string_view file, bool loop = false);
    void stop(int effect);
    bool isPlaying(int effect) const;
    void stopAll();
    // Reads an effect before it is needed, and forgets it.
    void load(std::string_view file);
    void unload(std::string_view file);

    // Goes on with the tune that runs, or lets it fade into another one.
    void playMusic(std::string_view file, bool loop = true);
    void stopMusic();
    void pauseMusic();
    void resumeMusic();
    const std::string &music() const { return tune; }
    bool musicPaused() const { return paused; }

    // 0 to 1.
    void setVolume(double);
    void setMusicVolume(double);

    // For tests: the effects that are looping now, and the last ones that began, the newest last.
    std::vector<std::string> looping() const;
    const std::vector<std::string> &heard() const { return begun; }

private:
    void beginTune(bool loop);

    struct Device;
    struct Effect {
        int id;
        std::string file;
        bool loop;
        int channel;
    };

    std::unique_ptr<Device> device;
    std::vector<Effect> effects;
    std::vector<std::string> begun;
    std::string tune;
    Subscription change; // to a tune that waits for the one before to fade
    bool paused = false;
    int last = 0;
    double volume = 1, musicVolume = 1;
};

Sounds &sounds();
