#pragma once
#include <cstdint>

class Handlers;

// What the members of an alliance do together. Other features give loyalty and add to the fund as they give
// any goods: player.change(LOYAL_POINT, 100).
void activitiesRules(Handlers &);
