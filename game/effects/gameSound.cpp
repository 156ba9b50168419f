/*
 * Puts the player's two switches, which count as on until something else is stored, and a check
 * for repeated sounds in front of the sound engine.
 */
#include "game/effects/gameSound.h"
#include "engine/files/Preferences.h"
#include "engine/sound/Sounds.h"
#include "engine/time/Scheduler.h"
#include "game/core/global.h"

namespace
{

bool isOn(std::string_view setting)
{
    return preferences().text(setting, "on") == "on";
}

}

int playSoundDeffect(std::string_view key, bool loop)
{
    static std::string before;
    static std::int64_t second = 0;
    const std::int64_t now = scheduler().unixTime();
    // Only the last key is remembered, so A, B, A within one second plays A twice.
    if (key == before && now == second)
        return 0;
    // Noted before the setting is checked, so a call that stays silent counts as the last sound,
    // too.
    before = key;
    second = now;
    if (key.empty() || !isOn("sound_setting"))
        return 0;
    return sounds().play(std::string(key) + ".mp3", loop);
}

void stopDeffect(int effect)
{
    sounds().stop(effect);
}

void stopAllDeffect()
{
    sounds().stopAll();
}

void playBackgroudMusic()
{
    // With the music switched off, this call also ends a tune that is still playing.
    if (!isOn("music_setting"))
        return stopBackgroundMusic();
    sounds().playMusic(global().gameStatus == gameStatusEnum::EnterLogin ? "loginBgMusic.mp3"
                       : global().inMainCity                             ? "backgroundmusic.mp3"
                                                                         : "worldmapBgMusic.mp3");
}

void stopBackgroundMusic()
{
    sounds().stopMusic();
}
