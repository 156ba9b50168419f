/*
 * Shows what each band of places wins in a ranking, under a description that depends on the kind
 * of ranking. The bands are read once in the constructor and become rows through rankBandRow,
 * which other lists can use too. For an alliance event the description also tells the player's own
 * points, so it is written again whenever the rankings or the event data change.
 */
#include "game/screens/events/points/ActivityRankLayer.h"
#include "engine/base/find.h"
#include "engine/text/Label.h"
#include "game/core/constants/rankings.h"
#include "game/core/gViewEvent.h"
#include "game/core/text/I18n.h"
#include "game/core/text/NumberText.h"
#include "game/core/text/phrases.h"
#include "game/model/events/ActivityMgr.h"
#include "game/model/player/PlayerMgr.h"
#include "game/model/rankings/RankingMgr.h"
#include "game/rules/alliance/AllianceRights.h"
#include "game/screens/goods/RewardItemCell.h"
#include "game/ui/widgets/LayoutNode.h"
#include "game/ui/widgets/TableViewController.h"
#include "proto/RankingListPB.pb.h"

namespace
{
// Heights of the heading and of each reward line. A band of three rewards is 60 + 3 * 60 = 240
// high.
constexpr double Heading = 60, Line = 60;

class ActivityRankcell : public LayoutNode
{
public:
    ActivityRankcell() { UseCSBFile("rank_reward_cell.csb"); }
    void setData(const RankBand &band)
    {
        setSize(width(), Heading + Line * double(band.rewardList.size()));
        // The anchor's share is added back, so the heading's lower edge lies at height() - Heading
        // whatever its anchor is: at 180 in a row of 240.
        heading->setPosition(heading->position().x,
                             height() - Heading + heading->anchor().y * heading->height());
        lab_rank->setText(i18n("activity_personal_rank_label", {{"index", band.ranking}}));
        // A cell may be filled more than once, so the lines of the band before must go first.
        lines->removeAllChildren();
        // Each line steps down before it is placed: in a row of 240 three lines stand at 120, 60
        // and 0.
        for (double y = height() - Heading; const ObjectCount &reward : band.rewardList) {
            auto line = make<RewardItemCell>();
            line->setData({.itemId = reward.id,
                           .itemNum = convertkDecimalStyle(reward.count),
                           .bgName = "panel_slate.png"});
            line->setPosition((width() - line->width()) / 2, y -= Line);
            lines->addChild(line);
        }
    }

private:
    Part<Node> heading{this, "heading"}, lines{this, "lines"};
    Part<Label> lab_rank{this, "lab_rank"};
};

// What the alliance's place brings is only for members who have earned so many themselves.
std::string ownPoints(std::int64_t event)
{
    const auto *members = rankingMgr().GetRankList(RL_AllianceMemberEvent);
    const auto goals = activityMgr().GetRewardList(Solo_Alliance, event);
    // Until the members' list is there, or if the event has no milestones, the description stands
    // without this line.
    if (!members || goals.empty())
        return "";
    // A player who is not on the list counts as having 0 points. The goal beside it is the first
    // milestone's.
    const auto *own = findBy(members->rankinglist(), playerMgr().GetPlayerid(), &tutorial::RankingPB::id);
    return "\n" + labelled(i18n("activity_point_own_point"),
                           outOf(own ? std::int64_t(own->score()) : 0, goals.front().activation));
}
}

TableRow rankBandRow(RankBand band)
{
    // The table needs the height before the cell is filled, so the sum from setData is repeated
    // here and the two must change together. It is taken before the band is moved away.
    const double height = Heading + Line * double(band.rewardList.size());
    return tableRow<ActivityRankcell>(std::move(band), {.cellHeight = height});
}

ActivityRankLayer::ActivityRankLayer(Ranking ranking)
{
    const RankingListType rType = ranking.kind;
    setTitle(i18n("ranking_reward"));
    load("activity_reward.csb");
    // The ranking is captured by copy, because the listeners below call this long after the
    // constructor's argument is gone.
    const auto describe = [=, this] {
        part<Label>("lab_desc")
            .setText(rType == RL_ALLIANCE_EVENT
                         ? i18n("ranking_alliance_topten_desc") + ownPoints(ranking.event)
                         : i18n(rType == RL_AllianceMemberEvent ? "activity_alliance_menber_desc"
                                                                : "activity_personal_rank_desc"));
    };
    describe();
    if (rType == RL_ALLIANCE_EVENT) {
        // Both listeners are in place before the request goes out; either one rewrites the whole
        // text, so the order in which the answers come does not matter.
        rankingMgr().addModuleEventListener(this, [=](auto &) { describe(); });
        gViewEvent().on(this, event_solo_event_data, describe);
        rankingMgr().ReqActivityRankingList(RL_AllianceMemberEvent, 0, AllianceRights::HeadCount - 1,
                                            ranking.event);
    }
    TableViewController::Rows rows;
    // Without a record for this ranking the table stays empty; the listeners above renew the
    // description, not the rows.
    if (const auto *record = rankingMgr().GetRankList(rType, ranking.event))
        for (const auto &band : record->rankingrewardinfo())
            rows.push_back(rankBandRow({band.ranking(), countsOf(band.rewardlist())}));
    Node &place = part("panel_list");
    place.addChild(make<TableViewController>(place.size(), [rows] { return rows; }));
}
