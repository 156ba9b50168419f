/*
 * Sorts scores into places and writes the wanted stretch of them into a reply, one row per place.
 * ranked drops and orders the entries, and fillRanking then walks that order, has rankingRow build
 * each row and finds the asker's own place. Whether an id means an alliance or a player depends on
 * the ranking's kind alone, so the same kind has to be used from scoring to rows.
 */
#include "localserver/rankings/rows.h"
#include "game/core/messageParts.h"
#include "game/rules/rankings/rankingKinds.h"
#include "localserver/Entrance.pb.h"
#include "localserver/World.h"
#include "localserver/alliance/membership.h"
#include "localserver/heroes/heroes.h"
#include "proto/RankingListPB.pb.h"
#include <algorithm>

namespace
{
void addAlliance(tutorial::RankingPB &row, const tutorial::AllianceInfoPB &alliance)
{
    row.set_allianceid(alliance.aid());
    row.set_alliancename(alliance.name());
    row.set_alliancetag(alliance.sign());
    row.set_allheraldrytop(alliance.topurl());
    row.set_allheraldrybottom(alliance.bottomurl());
    row.set_allianceheadcount(alliance.headcount());
    row.set_isautojoin(alliance.isautojoin());
    row.set_presidentname(alliance.preinfo().accountname());
    row.set_alliancekill(alliance.kills());
    row.set_alliancegiftlv(alliance.giftlevel());
    row.set_alliancelanguage(alliance.language());
}

void addPlayer(tutorial::RankingPB &row, const Player &player, ObjectId hero)
{
    row.set_name(player.name());
    row.set_icon(int(player.count(ICON)));
    row.set_cityx(player.city().mapblock().posinfo().x());
    row.set_cityy(player.city().mapblock().posinfo().y());
    if (const std::int64_t aid = allianceOf(player))
        addAlliance(row, allianceRecord(player.world, aid));
    if (const auto record = heroRecord(player, hero)) {
        write(*row.mutable_heroobject(), hero);
        row.set_herolv(record->lv);
    }
}
}

Standings ranked(const World &world, RankingListType kind, Standings scores)
{
    // Only exactly zero points count as nothing, so a negative score keeps its place.
    std::erase_if(scores, [&](const Standing &score) {
        const bool exists =
            ranksAlliances(kind) ? bool(findAlliance(world, score.id)) : bool(world.find(score.id));
        return !exists || score.points == 0;
    });
    std::ranges::stable_sort(scores, std::greater(), &Standing::points);
    return scores;
}

// The id must belong to an alliance or player that still exists, as it does after ranked, because
// the record found is used directly.
tutorial::RankingPB rankingRow(const Player &asker, RankingListType kind, const Standing &score, int place)
{
    const World &world = asker.world;
    tutorial::RankingPB row;
    row.set_id(score.id);
    row.set_ranking(place);
    row.set_kingdom(asker.state<saved::Entrance>().server());
    row.set_score(score.points);
    if (ranksAlliances(kind))
        addAlliance(row, allianceRecord(world, score.id));
    else
        addPlayer(row, *world.find(score.id), score.hero);
    if (kind == RL_AllianceMemberEvent) // where phones look for the portrait of these rows
        row.set_allheraldrytop(row.icon());
    return row;
}

void fillRanking(tutorial::RankingListPB &list, const Player &asker, const Standings &inOrder)
{
    const auto kind = RankingListType(list.rankingtype());
    const auto own =
        std::ranges::find(inOrder, ranksAlliances(kind) ? allianceOf(asker) : asker.id, &Standing::id);
    // Must be set before the loop, which takes its upper bound from here and not from the
    // request's count.
    list.set_count(int(inOrder.size()));
    // Places count from 1, and 0 means that the asker has none.
    list.set_myranking(own == inOrder.end() ? 0 : int(own - inOrder.begin()) + 1);
    // Start and stop are indexes from 0, both included. With 25 entries, 20 to 29 gives indexes 20
    // to 24, which are places 21 to 25. A negative start becomes 0, and a stop before the start
    // gives no rows.
    for (int index = std::max(0, list.start()); index <= list.stop() && index < list.count(); ++index)
        *list.add_rankinglist() = rankingRow(asker, kind, inOrder[std::size_t(index)], index + 1);
}
