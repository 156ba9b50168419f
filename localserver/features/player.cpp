/*
 * Answers a request for a player's properties with his name and a beatedlevel fixed at 1; nothing
 * of the player is changed.
 */
#include "game/core/constants/ErrDefine.h"
#include "localserver/Handlers.h"
#include "localserver/World.h"
#include "proto/PlayInfoPB.pb.h"
#include "proto/PushDataPB.pb.h"

namespace
{
void property(Player &player)
{
    tutorial::PlayInfoPB reply;
    reply.set_name(player.name);
    reply.set_beatedlevel(1);
    player.send(CMD_GAME_INIT, STC_PLAYER_PROPERTY_BACK, reply);
}
}

void playerRequests(Handlers &on)
{
    on.on(CMD_GAME_INIT, CTS_PLAYER_PROPERTY, property);
}
