#pragma once
#include "engine/text/Label.h"
#include "game/core/constants/events.h"
#include "game/ui/widgets/LayoutNode.h"
#include <functional>

// A point event in the hub, with its points and its time. It opens the event's page once its ranking is
// there.
class ActivityTypeCell : public LayoutNode
{
public:
    ActivityTypeCell(soloType, std::int64_t id, std::function<void()> ended);

private:
    void initData();
    void btnToCheck();
    // False while the ranking is missing.
    bool openEvent();

    const soloType kind;
    const std::int64_t id;
    bool isAwaited = false;
    Part<Label> lab_point{this, "lab_point"}, lab_time{this, "lab_time"};
};

// Gold for visiting the game's page in the store.
class CommentStarCell : public LayoutNode
{
public:
    CommentStarCell();
};

// The time until the war for the throne begins, then until it ends. It leads to the throne.
class ThroneWarCell : public LayoutNode
{
public:
    ThroneWarCell();
    // A war is announced, or under way.
    static bool isDue();

private:
    void refreshTime();

    Part<Label> lab_state{this, "lab_point_title"}, lab_time_title{this, "lab_time_title"},
        lab_time{this, "lab_time"};
};
