/*
 * Answers a request for a player's alliance details with the pid asked for, or the sender's own ID
 * when that is zero, and the fixed post NoPost.
 */
#include "localserver/Handlers.h"
#include "localserver/World.h"
#include "proto/AllianceBasePB.pb.h"

namespace
{
// Nobody has founded an alliance yet.
void playerInfo(Player &player, const tutorial::AllianceBasePB &request)
{
    constexpr int NoPost = 2508;
    tutorial::AllianceBasePB reply;
    const std::int64_t wanted = request.pid() ? request.pid() : player.id;
    reply.mutable_playerinfo()->set_pid(wanted);
    reply.mutable_playerinfo()->set_post(NoPost);
    player.send(CMD_GAME_ALLIANCE, STC_ALLIANCE_GET_PLAYERINFO_BACK, reply);
}
}

void allianceRequests(Handlers &on)
{
    on.on(CMD_GAME_ALLIANCE, CTS_ALLIANCE_GET_PLAYERINFO, playerInfo);
}
