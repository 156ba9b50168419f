#pragma once

class Handlers;
class Player;

// The parts of this feature.
void empireTaskRules(Handlers &);
void medalRules(Handlers &);
void questRules(Handlers &);
void todoRules(Handlers &);
void challengeRules(Handlers &);
void courseRules(Handlers &);

// The player has had the reward of this task or achievement.
bool hasClaimed(const Player &, int id);
// The phone hears of the medal as it is now.
void tellMedal(const Player &, int medal);
