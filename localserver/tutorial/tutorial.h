#pragma once
#include "game/core/tables/TableCell.h"

class Player;

// While the main line leads a player whose castle is still of level 1, his marches take only FirstMarchTime,
// his troops eat nothing, and the chest that he wins is a plain one that opens soon. It leads him out once: a
// few marches end it, also where the phone never says that it is over.
bool isOnFirstSteps(const Player &);

// Until a newcomer has brought a load home from a field, gathering one takes only FirstGatheringTime.
bool awaitsFirstLoad(const Player &);

// Gives what a newcomer's first monster leaves besides its own, and returns it for the report. Nothing for
// any other monster.
PairList grantFirstSpoils(Player &);

void finishAllGuides(Player &);
