#pragma once
#include "engine/text/Label.h"
#include "engine/widget/ListView.h"
#include "game/core/constants/events.h"
#include "game/screens/events/points/Ladder.h"
#include "game/screens/events/points/PointEventPage.h"

// A point event of the player or of his alliance: the points so far on their ladder, the ways to earn more,
// and the ways to its rewards and rankings. It closes when the event ends.
class ActivityPointController : public PointEventPage
{
public:
    ActivityPointController(soloType, std::int64_t id);
    static const char *keyOf(soloType);

private:
    void loadView() override;
    void addLadder();
    void addTasks();
    void addButtons();
    void showProgress();
    void LastRankCallback();
    void RankingListCallBack();

    const soloType kind;
    const std::int64_t id;
    Ref<Ladder> ladder;
    Part<Label> lab_point{this, "lab_point"}, lab_time{this, "lab_time"};
    Part<ListView> tasks{this, "tasks"};
};
