// Players, alliances and heroes by their numbers as they are now.
#include "game/rules/rankings/rankingKinds.h"
#include "localserver/Handlers.h"
#include "localserver/alliance/activities.pb.h"
#include "localserver/alliance/membership.h"
#include "localserver/events/standings.h"
#include "localserver/heroes/heroes.h"
#include "localserver/marches/warrior.h"
#include "localserver/rankings/Measure.h"
#include "localserver/rankings/hall.h"
#include "proto/NotityDataPB.pb.h"
#include "proto/RankingListPB.pb.h"

namespace
{
// Brings players and alliances to one shape, so that a measure is picked the same way from either.
struct Figures {
    std::int64_t power = 0, kills = 0, citiesDestroyed = 0, attacks = 0, wins = 0, defeats = 0;

    double by(RankedBy measure) const
    {
        // Ratio is the share of battles won, not wins per defeat: 30 wins and 10 defeats give 30 /
        // 40 = 0.75. Without a win it is 0, which also avoids dividing 0 by 0 for those who never
        // fought.
        if (measure == RankedBy::Ratio)
            return wins ? double(wins) / double(wins + defeats) : 0;
        // The measure itself is the index, so this order must follow that of RankedBy. Ratio has
        // left already and has no slot; a further measure needs one here or a branch above.
        const std::int64_t counts[] = {power, kills, citiesDestroyed, attacks, wins};
        return double(counts[int(measure)]);
    }
};

Figures figuresOf(const Player &player)
{
    tutorial::NotityPlayerPB battles;
    addBattleFigures(battles, player);
    return {.power = player.count(POWER),
            .kills = player.count(KILLS),
            .citiesDestroyed = battles.citydestroy(),
            .attacks = battles.attackwin() + battles.attacklost(),
            .wins = battles.battlewin(),
            .defeats = battles.battlelost()};
}

// Power and kills come from the alliance's own record, the battles from what is saved under its
// id. Attacks are one stored count here, while a player's are those won plus those lost.
Figures figuresOf(const World &world, const tutorial::AllianceInfoPB &alliance)
{
    const auto battles = valueIn(world.state<saved::Commons>().byalliance(), alliance.aid()).battles();
    return {.power = alliance.power(),
            .kills = alliance.kills(),
            .citiesDestroyed = battles.citydestroy(),
            .attacks = battles.attack(),
            .wins = battles.battlewin(),
            .defeats = battles.battlelost()};
}

Standings scoresOf(const World &world, RankingListType kind)
{
    Standings scores;
    if (isAllianceMeasure(kind)) {
        for (const auto &alliance : alliancesByPower(world))
            scores.push_back({alliance.aid(), figuresOf(world, alliance).by(measureOf(kind))});
    } else if (isPlayerMeasure(kind)) {
        for (const auto &[id, player] : world.everybody())
            scores.push_back({id, figuresOf(*player).by(measureOf(kind))});
    } else if (kind == RL_HeroPowerRank) {
        // Each hero gets an entry under his player's id, so one player can hold several places.
        // fillRanking then reports the first of them, his best, as his own place.
        for (const auto &[id, player] : world.everybody())
            for (const ObjectId hero : heroesOf(*player))
                scores.push_back({id, double(heroPower(*player, hero)), hero});
    }
    // Registered measures add their scores to whatever the branches above found. A kind that
    // nothing here knows ends as an empty ranking, not as an error.
    for (const Measure &measure : handlers().all<Measure>())
        if (measure.kind == kind)
            for (const auto &[id, points] : measure.scores(world))
                scores.push_back({id, points});
    return ranked(world, kind, std::move(scores));
}

void ranking(Player &player, const tutorial::RankingListPB &request)
{
    settleResidents(player.world);
    const auto kind = RankingListType(request.rankingtype());
    // fillRanking reads the type and the wanted range from the reply, so it starts as a copy of
    // the request. Both lists are emptied first, or anything the phone sent in them would come
    // back before the new rows.
    tutorial::RankingListPB reply = request;
    reply.clear_rankinglist();
    reply.clear_rankingrewardinfo();
    if (isEventRanking(kind)) {
        fillEventRanking(player, reply);
    } else if (kind == RL_HallOfFameRank) {
        fillRanking(reply, player, hallOfFame(player.world));
    } else if (kind == RL_HonorRank) {
        fillRanking(reply, player, finishersOf(player.world, int(request.extraid())));
    } else {
        fillRanking(reply, player, scoresOf(player.world, kind));
    }
    player.send(CMD_RANK_MODULE, STC_REQUEST_RANKING_LIST_BACK, reply);
}

void lastRanking(Player &player, const tutorial::LastRankingListPB &request)
{
    tutorial::LastRankingListPB reply;
    reply.set_actranktype(request.actranktype());
    reply.set_actid(request.actid());
    fillLastEventRanking(player, reply);
    player.answer(CMD_RANK_MODULE, STC_REQUEST_LAST_RANKING_LIST_BACK, reply, 0);
}
}

void rankingsRules(Handlers &on)
{
    on.on(CMD_RANK_MODULE, CTS_REQUEST_RANKING_LIST, ranking);
    on.on(CMD_RANK_MODULE, CTS_REQUEST_LAST_RANKING_LIST, lastRanking);
}
