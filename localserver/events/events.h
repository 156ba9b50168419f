#pragma once
#include "game/core/constants/events.h"
#include "game/core/tables/TableCell.h"

class Player;
class World;

// By how much today's bonus changes a price: -0.2 is a fifth less; 0 when it is about something else.
double todaysChange(const World &, ActivitiesType);

// So much more of each; what isn't a whole one comes with luck.
PairList todaysGain(World &, ActivitiesType, PairList goods);

// The phone learns what runs now.
void tellEvents(Player &);
void tellBonuses(Player &);
