/*
 * Plays effects and music through the engine's sounds(), reading the player's stored settings at
 * each call. An effect passes a repeat check and then the sound setting. The tune is picked from
 * the global game state, so playBackgroudMusic has to be called again once that state or a setting
 * changes.
 */
#include "game/core/sound.h"
#include "engine/files/Preferences.h"
#include "engine/sound/Sounds.h"
#include "engine/time/Scheduler.h"
#include "game/core/global.h"

static bool isOn(const char *setting)
{
    return preferences().text(setting, "on") == "on";
}

int playSoundDeffect(const std::string &key, bool loop)
{
    static std::string lastKey;
    static std::int64_t lastSecond = 0;
    const std::int64_t second = scheduler().unixTime();
    // Just the latest key is remembered: A, A within one second sounds once, but A, B, A sounds
    // three times.
    if (key == lastKey && second == lastSecond)
        return 0;
    lastKey = key;
    lastSecond = second;
    if (key.empty() || !isOn("sound_setting"))
        return 0;
    return sounds().play(key + ".mp3", loop);
}

void stopDeffect(int effect)
{
    if (effect)
        sounds().stop(effect);
}

void stopAllDeffect()
{
    sounds().stopAll();
}

void playBackgroudMusic()
{
    if (!isOn("music_setting")) {
        stopBackgroundMusic();
        // Effects may still be wanted without music, so rest() waits until both settings are off.
        if (!isOn("sound_setting"))
            sounds().rest();
        return;
    }
    sounds().playMusic(global().gameStatus == gameStatusEnum::EnterLogin ? "loginBgMusic.mp3"
                       : global().inMainCity                             ? "backgroundmusic.mp3"
                                                                         : "worldmapBgMusic.mp3");
}

void stopBackgroundMusic()
{
    sounds().stopMusic();
}
