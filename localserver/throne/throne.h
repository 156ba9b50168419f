#pragma once

class Player;

// The king may write to everybody a few times: takes one of them. False for others, and nobody is king yet.
inline bool spendThroneMail(Player &)
{
    return false;
}
