#pragma once
#include "game/ui/widgets/LoadingBarBase.h"

struct HeroRecord;

// How far a hero is on the way to its next level.
class HeroExpBar : public LoadingBarBase
{
public:
    HeroExpBar();
    void show(const HeroRecord &);
    // Other players' heroes keep that to themselves.
    void showUnknown() { refreshView(100, "????? / ?????"); }
};
