/*
 * Chooses the text keys and icon for a point event from its kind and class, and the ranking list
 * that goes with the kind.
 */
#include "game/screens/events/eventLooks.h"
#include "game/rules/events/PointEvent.h"

EventLook lookOf(soloType kind, std::int64_t id)
{
    // Alliance events share one look, so the id decides only for the other kinds.
    if (kind == Solo_Alliance)
        return {"activity_title_alliance", "Icon_activity_allianceHD.png", "activity_point_alliance_desc",
                "activity_point_alliance_point"};
    const EventClass own = eventClassOf(id);
    switch (own) {
    case EventClass::RechargeRanking:
        return {titleOf(own), "Icon_activity_chongzhiHD.png", "activity_recharge_personal_desc",
                "activity_recharge_own_point"};
    case EventClass::MonsterFestival:
        return {titleOf(own), "Icon_activity_goatHD.png", "geb_activity_point_desc",
                "activity_point_own_point"};
    // Classes without a look of their own differ from each other in the title alone.
    default:
        return {titleOf(own), "Icon_activity_personalHD.png", "activity_point_personal_desc",
                "activity_point_own_point"};
    }
}

RankingListType rankingOf(soloType kind)
{
    return kind == Solo_Alliance ? RL_ALLIANCE_EVENT : RL_SOLO_EVENT;
}
