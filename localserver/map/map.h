#pragma once
#include "game/model/map/MapPoint.h"

class Handlers;
class World;

void bookmarkRules(Handlers &);
void searchRules(Handlers &);

// Everybody hears what stands on a city's four tiles now: somebody came or left.
void tellOfCity(const World &, MapPoint city);
