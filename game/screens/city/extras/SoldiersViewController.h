#pragma once
#include "engine/tree/Node.h"
#include "game/model/city/squads.h"
#include <vector>

// The troops that are at home, in squads on the drill ground. Tapped, a squad shows what it can do.
class SoldiersViewController : public Node
{
public:
    SoldiersViewController();

    // The number of troops under each squad.
    void setNameVisible(bool);

private:
    void setData();

    std::vector<ParadeSquad> squads;
    std::vector<int> boosts; // the bonuses that the troops enjoy
};
