/*
 * Lists the milestones of one point event with their rewards, all built in the constructor. Each
 * milestone goes through addMilestoneRows and is numbered from 1 in the order in which
 * GetRewardList gives them.
 */
#include "game/screens/events/points/ActivityRewardLayer.h"
#include "engine/text/Label.h"
#include "game/core/text/I18n.h"
#include "game/model/events/ActivityMgr.h"
#include "game/screens/events/points/milestoneRows.h"
#include "game/ui/widgets/TableViewController.h"

ActivityRewardLayer::ActivityRewardLayer(soloType kind, std::int64_t id)
{
    const bool ofAlliance = kind == Solo_Alliance;
    setTitle(i18n(ofAlliance ? "alliance_reward" : "personal_reward"));
    load("activity_reward.csb");
    part<Label>("lab_desc")
        .setText(ofAlliance ? i18n("activity_reward_alliance_desc_up") + "\n" +
                                  i18n("activity_reward_alliance_desc_down")
                            : i18n("activity_reward_personal_desc_up") + "\n" +
                                  i18n("activity_reward_personal_desc_down"));

    TableViewController::Rows rows;
    for (int number = 1; const auto &milestone : activityMgr().GetRewardList(kind, id))
        addMilestoneRows(rows, number++, milestone);
    Node &place = part("panel_list");
    // The function holds its own copy of the rows, since the local vector ends with the
    // constructor.
    place.addChild(make<TableViewController>(place.size(), [rows] { return rows; }));
}
