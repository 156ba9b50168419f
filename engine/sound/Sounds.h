#pragma once
#include "engine/base/Subscription.h"
#include <map>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

// What the player hears: one tune and many effects, by the names of their files. Before start(), and where
// there is no device, everything works as ever and nothing is heard.
class Sounds
{
public:
    Sounds();
    ~Sounds();

    // From now on the first sound opens the device.
    void start() { isStarted = true; }
    // While the player is elsewhere no device is open: a silent one, too, keeps his headphones awake. When
    // time passes again, tune and loops go on as soon as there is one.
    void close();
    // Closes the device once all that still sounds has ended: an open one is woken 20 times a second. The
    // next sound opens it again.
    void rest();

    // An effect's handle, to stop it again; 0 for one that doesn't exist.
    int play(std::string_view file, bool loop = false);
    void stop(int effect);
    void stopAll();
    // Forgets an effect that won't be needed again.
    void unload(std::string_view file);

    // Goes on with the tune that runs, or lets it fade into another one, which begins where it was left.
    void playMusic(std::string_view file);
    void stopMusic() { playMusic(""); }
    const std::string &music() const { return tune; }

    // For tests: the effects that are looping now, and the last ones that began, the newest last.
    std::vector<std::string> looping() const;
    const std::vector<std::string> &heard() const { return begun; }

private:
    bool open();
    void beginTune();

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
    std::string tune, tuneHeard;          // they differ while one fades for the other
    std::map<std::string, double> leftAt; // the seconds of each tune that were heard already
    Subscription change, closing;
    bool isStarted = false;
    int last = 0;
};

Sounds &sounds();
