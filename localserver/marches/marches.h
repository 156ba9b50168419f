#pragma once
#include "localserver/marches/rules.h"

// What the files of the marches need of each other.

// The army takes what it has gathered by now from its field.
void endGathering(World &, Army &);
// Fights the army that gathers or camps on a tile, if there is one, and sends the loser home. True when the
// tile is the attacker's.
bool driveOut(World &, Army &attacker, const Tile &);
void sightOccupant(const World &, const Tile &, Sighting &);
// A rally as the map's tiles list it.
void showRallies(const World &, Tile &);
