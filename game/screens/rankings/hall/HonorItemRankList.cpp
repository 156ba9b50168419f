/*
 * Shows one target's page from data that the managers already hold, and asks the server for
 * nothing itself. The constructor loads the layout, fills the heads and the play time, and then
 * takes one of two ways: showFinish if the player has a recorded finish, showProgress if not. The
 * list below comes from the ranking that RankingMgr keeps under the target's id, so that answer
 * must have arrived before the page is made. The button in the list's head opens a window with the
 * points for each place.
 */
#include "game/screens/rankings/hall/HonorItemRankList.h"
#include "engine/widget/ProgressBar.h"
#include "game/core/tables/DescriptionLT.h"
#include "game/core/text/I18n.h"
#include "game/core/text/TimeText.h"
#include "game/core/text/phrases.h"
#include "game/model/player/PlayerMgr.h"
#include "game/model/rankings/RankingMgr.h"
#include "game/model/tasks/TaskMgr.h"
#include "game/rules/rankings/HonorLT.h"
#include "game/screens/rankings/hall/hallLooks.h"
#include "game/screens/rankings/rankLooks.h"
#include "game/ui/widgets/MoreInformation.h"
#include "game/ui/widgets/PlayerPortrait.h"
#include "game/ui/widgets/SubTitle.h"
#include "game/ui/widgets/TableViewController.h"
#include "game/ui/widgets/rowsOf.h"
#include "proto/RankingListPB.pb.h"
#include <cmath>

namespace
{
class HonorItemRankCell : public LayoutNode
{
public:
    HonorItemRankCell() { UseCSBFile("honor_rank_row.csb"); }
    // The points aren't in the row that the server sends: they are looked up by place in HonorLT.
    // The time is the score with its sign turned, so -90 reads as 90 seconds.
    void setData(const tutorial::RankingPB &row)
    {
        showPlace(*this, row.ranking());
        portrait->setPortrait(row.icon());
        markRow(*this, row.id() == playerMgr().GetPlayerid());
        lab_name->setText(row.name());
        lab_time->setText(getTimeStringBySeconds(-row.score()));
        lab_score->setText(std::to_string(HonorLT::getHonorScore(row.ranking())));
        // The tap holds its own copy of the row, so it still works after the list that the row
        // came from has been replaced.
        panel_row->onTap([row] { openPlayerCard(row); });
    }

private:
    Part<Panel> panel_row{this, "panel_row"};
    Part<PlayerPortrait> portrait{this, "portrait"};
    Part<Label> lab_name{this, "lab_name"}, lab_time{this, "lab_time"}, lab_score{this, "lab_score"};
};

// A ranking that isn't there and one without rows both give an empty list, which the constructor
// turns into the panel_empty notice.
TableViewController::Rows fastestOf(int honorID)
{
    const tutorial::RankingListPB *ranking = rankingMgr().GetRankList(RL_HonorRank, honorID);
    return ranking ? rowsOf<HonorItemRankCell>(ranking->rankinglist()) : TableViewController::Rows();
}

// Takes the shared table of points by place and adds its own heading and description, so the
// numbers come from the same source as the scores in the rows.
void scoreDetailCallBack()
{
    InfoSection section = pointsByPlace();
    section.desc = i18n("time_rank_desc");
    section.subTitle = i18n("hall_point_detail");
    const WindowFrame frame{.title = i18n("time_rank"), .wType = WindowType::Custom, .Cheight = 560};
    make<MoreInformation>(MoreInformation::Contents{.frame = frame, .info = {section}, .evenColumns = true})
        ->open();
}
}

HonorItemRankList::HonorItemRankList(const HonorProcess &own)
{
    setTitle(i18n("time_rank"));
    // The layout must be loaded before the first part() call, since the parts are looked up in it.
    load("honor_ranking.csb");
    part<SubTitleWidget>("head_target").setTitleText(DescriptionLT::GetName(own.honorID));
    part<Sprite>("img_target").setPicture(DescriptionLT::GetIcon(own.honorID));
    part<SubTitleBase>("head_list").setData(i18n("time_rank"), scoreDetailCallBack);
    // If the player's hall data hasn't arrived, a default HallPoints stands in for it and the
    // count starts from its duration.
    followPlayTime(part<Label>("lab_play_time"),
                   taskMgr().getMyHallPointInfo().value_or(HallPoints()).duration, i18n("hall_game_time"));

    // The recorded finish decides, not the progress in the argument, which is used just for a
    // target that has no finish yet.
    if (const HonorPlace *finish = taskMgr().ownHonorPlace(own.honorID))
        showFinish(*finish);
    else
        showProgress(own.data.target);

    const TableViewController::Rows rows = fastestOf(own.honorID);
    part("panel_empty").setVisible(rows.empty());
    part<TableViewController>("list").setDelegateClass([rows] { return rows; });
}

void HonorItemRankList::showFinish(const HonorPlace &finish)
{
    part("bar_progress").setVisible(false);
    part<Label>("lab_finish").setText(labelled(i18n("complete_time"), getTimeStringBySeconds(-finish.score)));
    // A finish may have no place. For 0 or less the label keeps what the layout gave it.
    if (finish.ranking > 0)
        part<Label>("lab_my_rank").setText(labelled(i18n("rank_mine"), finish.ranking));
}

void HonorItemRankList::showProgress(const TaskTarget &target)
{
    part<Label>("lab_finish").setText(labelled(i18n("mine_process")));
    // Rounded down, so that a target at 99.6 percent shows 99 and the bar isn't full before the
    // target is reached.
    part<ProgressBar>("bar_progress").setPercent(std::floor(target.percent()));
    part<Label>("lab_progress").setText(outOf(target.targetFinishNum, target.targetNum));
}
