#pragma once
#include <cstdint>

class Player;

// The academy opens every technology whose conditions are met by now.
void openTechnologies(Player &);
// 0 for one that he has not learnt.
int technologyLevel(const Player &, std::int64_t technology);
