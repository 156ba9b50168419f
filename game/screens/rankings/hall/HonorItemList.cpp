/*
 * Builds one row for each target of a group, in the table's order, by joining the rule table with
 * the firsts that the server sent. The constructor fills the list once from its argument and then
 * listens for two events that drive the way to the ranking page. A row's tap sends the ranking
 * request, event_child_honor_rank_back sends the next two, and event_honor_process_back ends in
 * openRanking. The rows keep nothing of the page, as a tap carries just the target's id.
 */
#include "game/screens/rankings/hall/HonorItemList.h"
#include "engine/tree/Sprite.h"
#include "game/core/gViewEvent.h"
#include "game/core/tables/DescriptionLT.h"
#include "game/core/text/I18n.h"
#include "game/core/text/TimeText.h"
#include "game/model/rankings/RankingMgr.h"
#include "game/model/tasks/TaskMgr.h"
#include "game/rules/rankings/HonorLT.h"
#include "game/screens/rankings/hall/HonorItemRankList.h"
#include "game/ui/UINavigationController.h"
#include "game/ui/widgets/BadgeLayer.h"
#include "game/ui/widgets/TableViewController.h"

namespace
{
class HonorItemCell : public LayoutNode
{
public:
    HonorItemCell() { UseCSBFile("honor_target_row.csb"); }

    void setData(const HonorFirsts::First &first)
    {
        const int id = first.honorID;
        const HonorPlace *own = taskMgr().ownHonorPlace(id);
        lab_title->setText(DescriptionLT::GetName(id));
        lab_player->setText(first.name.empty() ? i18n("no_man_arrive_yet") : first.name);
        // A score is the time in seconds with a minus sign, so -3600 gives the text for 3600
        // seconds.
        lab_time->setText(getTimeStringBySeconds(-first.score));
        img_medal->setGrey(first.name.empty());
        img_icon->setPicture(DescriptionLT::GetIcon(id));
        // The badge shows the player's place if that place earns points. With no finish, or a
        // place that scores nothing, it gets 0.
        setBadge(*img_icon, own && HonorLT::getHonorScore(own->ranking) > 0 ? own->ranking : 0);
        panel_row->onTap([id] { rankingMgr().ReqActivityRankingList(RL_HonorRank, 0, 4, id); });
    }

private:
    Part<Panel> panel_row{this, "panel_row"};
    Part<Sprite> img_icon{this, "img_icon"}, img_medal{this, "img_medal"};
    Part<Label> lab_title{this, "lab_target"}, lab_player{this, "lab_player"}, lab_time{this, "lab_time"};
};

// Without a match the result carries the id and an empty name, which setData shows as a target
// that nobody has reached. If an id comes twice, the later entry wins.
HonorFirsts::First firstWith(int honorID, const HonorFirsts &firsts)
{
    HonorFirsts::First found{honorID};
    for (const HonorFirsts::First &first : firsts.honorRankList)
        if (first.honorID == honorID)
            found = first;
    return found;
}
}

HonorItemList::HonorItemList(const HonorFirsts &firsts)
{
    constexpr double Margin = 8;
    setTitle(i18n("target"));
    TableViewController::Rows rows;
    // The at() throws for a group that isn't in the table, so HonorRankLayer::openGroup checks the
    // group before it makes this page.
    for (const HonorTarget &target : HonorLT::getHonorList().at(firsts.type))
        rows.push_back(tableRow<HonorItemCell>(firstWith(target.HonorID, firsts)));
    addChild(make<TableViewController>(Size{width(), room().height - Margin}, [rows] { return rows; }), 100);

    // The play time is asked for first, because the ranking page reads it once while it is built,
    // and the answer to the second request is what opens that page.
    gViewEvent().on(this, event_child_honor_rank_back, [](const HonorRankBack &ranking) {
        taskMgr().RequestPlayTime();
        taskMgr().ReqHonorProcess(ranking.honorID);
    });
    gViewEvent().on(this, event_honor_process_back, [this](const HonorProcess &own) { openRanking(own); });
}

// Two quick taps open one page.
void HonorItemList::openRanking(const HonorProcess &own)
{
    if (isRunning())
        openOver<HonorItemRankList>(own);
}
