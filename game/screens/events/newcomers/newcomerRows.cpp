/*
 * Builds the table rows for one kind of the newcomers' event, from the player's progress and the
 * reward tables. The login kind goes through loginRows, a row with a button for each day; the
 * achievement kind gives a row for each band of places; the other kinds pass each threshold on to
 * addMilestoneRows. A tap on a day's button ends in claimStage, which raises the waiting view
 * before it sends the request.
 */
#include "game/screens/events/newcomers/newcomerRows.h"
#include "engine/text/Label.h"
#include "engine/widget/Button.h"
#include "game/core/ObjectCount.h"
#include "game/core/text/I18n.h"
#include "game/model/events/ActivityMgr.h"
#include "game/rules/events/ActivityLT.h"
#include "game/screens/events/points/milestoneRows.h"
#include "game/screens/events/prizeCells.h"
#include "game/ui/WaitingView.h"
#include "game/ui/widgets/LayoutNode.h"
#include <algorithm>

namespace
{
struct PrizeRow {
    std::string title;
    ObjectCounts prizes;
    // The default of 0 marks a row with nothing to claim here, and setData hides the button for
    // it.
    int id = 0; // of a day's present; places are rewarded by mail
    bool isReached = false, receive = false;
};

class NewcomerPrizeCell : public LayoutNode
{
public:
    NewcomerPrizeCell() { UseCSBFile("new_activity_login_cell.csb"); }
    void setData(const PrizeRow &row)
    {
        lab_step->setText(row.title);
        place_prizes->removeAllChildren();
        place_prizes->addChild(prizeGrid(row.prizes, place_prizes->width(), 6, place_prizes->height(), true));
        btn_get->setVisible(row.id != 0);
        btn_get->setEnabled(row.isReached && !row.receive);
        btn_get->setText(i18n(row.receive ? "tip_repeat_get" : "bonus_get_reward"), "button_small");
        // The id is copied into the handler, since the row is only a reference for the length of
        // this call.
        btn_get->onTap([id = row.id] { claimStage(id); });
    }

private:
    Part<Label> lab_step{this, "lab_step"};
    Part<Node> place_prizes{this, "place_prizes"};
    Part<Button> btn_get{this, "btn_get"};
};

// Today and the days to come stand first.
std::vector<TableRow> loginRows(const NewPlayerProgress &progress)
{
    auto days = progress.stages;
    // The partition works on a copy and is stable, so both halves keep their own order: with days
    // 1 to 5 and a value of 3 the rows read 3, 4, 5, 1, 2.
    std::ranges::stable_partition(days, [&](const auto &day) { return day.stage >= progress.value; });
    std::vector<TableRow> rows;
    for (const auto &day : days)
        if (const NewEventRow *row = ActivityLT::newEventStage(day.id))
            rows.push_back(tableRow<NewcomerPrizeCell>(PrizeRow{i18n("newevent_day", {{"day", day.stage}}),
                                                                countsOf(row->Reward), day.id,
                                                                progress.value >= day.stage, day.receive}));
    return rows;
}
}

std::vector<TableRow> newcomerRows(NewActivityType kind)
{
    const NewPlayerProgress &progress = activityMgr().getEventListValueByType(kind);
    if (kind == NewEvent_Login)
        return loginRows(progress);
    std::vector<TableRow> rows;
    for (int number = 1; const NewEventRow &row : ActivityLT::GetNewEventRewardByType(kind)) {
        // A band from 4 to 10 reads "4~10"; a band of one place reads as that place alone.
        const std::string places =
            std::to_string(row.from) + (row.to > row.from ? "~" + std::to_string(row.to) : "");
        if (kind == NewEvent_Achievement)
            rows.push_back(tableRow<NewcomerPrizeCell>(
                PrizeRow{i18n("activity_personal_rank_label", {{"index", places}}), countsOf(row.Reward)}));
        else
            addMilestoneRows(rows, number++, {row.Value, progress.value >= row.Value, countsOf(row.Reward)},
                             unitOf(kind));
    }
    return rows;
}

std::string unitOf(NewActivityType kind)
{
    return kind == NewEvent_Money ? "$" : "";
}

void claimStage(int id)
{
    WaitingView::startWaiting();
    activityMgr().getNewPlayerRewardData(id);
}
