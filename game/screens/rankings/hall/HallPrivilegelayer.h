#pragma once
#include "engine/widget/ListView.h"
#include "game/screens/rankings/hall/hallLooks.h"

// The player's own career, and what his place in the hall of fame brings him.
class HallPrivilegelayer : public ListView
{
public:
    explicit HallPrivilegelayer(Size);

private:
    void careerArrived();
    // Of the band that he enjoys, if any.
    void showSections(const HallBand *);

    Ref<Node> career;
    int nowRank = 0; // the level of the band that holds his place
    const HallBand *enjoyed = nullptr;
};
