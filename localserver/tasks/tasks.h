#pragma once

class Player;

// The player has had the reward of this task or achievement.
bool hasClaimed(const Player &, int id);
// The phone hears of the medal as it is now.
void tellMedal(const Player &, int medal);
