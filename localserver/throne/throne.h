#pragma once

class Player;

// The king may write to everybody a few times in his reign: takes one of them. False for others.
bool spendThroneMail(Player &);
