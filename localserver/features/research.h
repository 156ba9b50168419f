#pragma once

class Player;

// The academy opens every technology whose conditions are met by now.
void openTechnologies(Player &);
// What the player's technologies add to a bonus.
double researchedShare(const Player &, int bonus);
