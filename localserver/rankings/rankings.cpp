#include "game/core/constants/rankings.h"
#include "localserver/Handlers.h"
#include "localserver/World.h"
#include "localserver/alliance/membership.h"
#include "localserver/events/standings.h"
#include "proto/RankingListPB.pb.h"

namespace
{
void rankAlliances(Player &player, tutorial::RankingListPB &reply)
{
    settleResidents(player.world);
    const auto alliances = alliancesByPower(player.world);
    reply.set_count(int(alliances.size()));
    for (int place = 0; place < reply.count(); ++place) {
        const auto &alliance = alliances[std::size_t(place)];
        if (alliance.aid() == allianceOf(player))
            reply.set_myranking(place + 1);
        if (place < reply.start() || place > reply.stop())
            continue;
        auto &row = *reply.add_rankinglist();
        row.set_id(alliance.aid());
        row.set_ranking(place + 1);
        row.set_kingdom(World::Kingdom);
        row.set_score(double(alliance.power()));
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
}

// Players and alliances are ranked by their power; of everything else there is nothing to tell yet.
void ranking(Player &player, const tutorial::RankingListPB &request)
{
    tutorial::RankingListPB reply = request;
    const auto kind = RankingListType(request.rankingtype());
    if (kind == RL_PowerRank)
        rankAlliances(player, reply);
    if (kind == RL_PowerRank_PID || kind == RL_HallOfFameRank) {
        std::vector<const Player *> players;
        for (const auto &[id, other] : player.world.everybody())
            players.push_back(other.get());
        std::stable_sort(players.begin(), players.end(),
                         [](const Player *a, const Player *b) { return a->count(POWER) > b->count(POWER); });
        reply.set_count(int(players.size()));
        for (int place = 0; place < int(players.size()); ++place) {
            const Player &other = *players[std::size_t(place)];
            if (&other == &player)
                reply.set_myranking(place + 1);
            if (place < request.start() || place > request.stop())
                continue;
            auto &row = *reply.add_rankinglist();
            row.set_id(other.id);
            row.set_ranking(place + 1);
            row.set_kingdom(World::Kingdom);
            row.set_name(other.name());
            row.set_score(double(other.count(POWER)));
            row.set_icon(int(other.count(ICON)));
            row.set_cityx(other.city().mapblock().posinfo().x());
            row.set_cityy(other.city().mapblock().posinfo().y());
        }
    }
    fillEventRanking(player, reply);
    player.send(CMD_RANK_MODULE, STC_REQUEST_RANKING_LIST_BACK, reply);
}

void lastRanking(Player &player, const tutorial::LastRankingListPB &request)
{
    tutorial::LastRankingListPB reply = request;
    fillLastEventRanking(player.world, reply);
    player.answer(CMD_RANK_MODULE, STC_REQUEST_LAST_RANKING_LIST_BACK, reply, 0);
}
}

void rankingsRules(Handlers &on)
{
    on.on(CMD_RANK_MODULE, CTS_REQUEST_RANKING_LIST, ranking);
    on.on(CMD_RANK_MODULE, CTS_REQUEST_LAST_RANKING_LIST, lastRanking);
    on.answer(CMD_GAME_TASK, CTS_REQUIST_HONOR_GAME_DURATION, STC_REQUIST_HONOR_GAME_DURATION_BACK);
    on.answer(CMD_GAME_TASK, CTS_REQUEST_HONOR_TARGET_FINISH, STC_REQUEST_HONOR_TARGET_FINISH_BACK);
    on.answer(CMD_GAME_TASK, CTS_REQUEST_HONOR_BATCH_FIRST, STC_REQUEST_HONOR_BATCH_FIRST_BACK);
}
