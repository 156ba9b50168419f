#pragma once
#include <string>

// The game's sounds, as the player has set them.

// The effect of a key (constants in Sound). The same one sounds once within a second of the clock. Gives the
// handle that ends a looping one; 0 when nothing sounds.
int playSoundDeffect(const std::string &key, bool loop = false);
void stopDeffect(int effect);
void stopAllDeffect();

// The tune of the place where the player is: login, city or world map.
void playBackgroudMusic();
void stopBackgroundMusic();
