#pragma once
class Player;

// The academy opens every technology whose conditions are met by now.
void openTechnologies(Player &);
