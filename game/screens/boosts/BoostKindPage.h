#pragma once
#include "engine/text/Label.h"
#include "game/screens/boosts/BoostPage.h"
#include "game/ui/widgets/TimeLoadingBarBase.h"

// A page about one kind of boost, which says what it does and how long one that runs still lasts.
class BoostKindPage : public BoostPage
{
protected:
    explicit BoostKindPage(int Detail) : Detail(Detail) {}

    void loadKind(const char *layout);

    const int Detail; // the bonus

private:
    void showRunning();

    Part<Label> lab_desc{this, "lab_desc"};
    Part<TimeLoadingBarBase> bar_time{this, "bar_time"};
};
