#pragma once
#include "game/screens/rankings/hall/HallPage.h"

struct HonorFirsts;
struct HonorProcess;

// The targets of one group, each with its fastest finisher. A tap asks for the target's ranking, that answer
// for the player's own progress, and with it the ranking opens.
class HonorItemList : public HallPage
{
public:
    // Of a group that the table knows.
    explicit HonorItemList(const HonorFirsts &);

private:
    void openRanking(const HonorProcess &);
};
