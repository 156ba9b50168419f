#pragma once
#include <string_view>

// Sounds and music as the player has them in the settings ("sound_setting", "music_setting").

// Plays the file that bears the name, such as Sound::BUILD or a building's id. The same sound is heard once a
// clock second at most. Returns a handle to stop it, or 0.
int playSoundDeffect(std::string_view key, bool loop = false);
void stopDeffect(int effect);
void stopAllDeffect();

// The tune that fits: login, city or world map. Call it whenever one of them or the setting has changed.
void playBackgroudMusic();
void stopBackgroundMusic();
