#pragma once
#include "game/ui/WindowBase.h"

// The VIP event in a window: its hero with all talents, the rewards of the first ranks, the time that is
// left, and the ways to its ranking and to the last one's.
class VIPBuyHeroWindow : public WindowBase
{
public:
    VIPBuyHeroWindow();

private:
    void showHero(std::int64_t kind);
    void showRewards();
    void openRanking();

    const std::int64_t eventID;
};
