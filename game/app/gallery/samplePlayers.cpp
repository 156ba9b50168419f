#include "game/app/gallery/samplePlayers.h"
#include "game/app/gallery/Samples.h"
#include "game/model/events/ActivityMgr.h"
#include "game/model/player/OtherMgr.h"
#include "game/samples/portraits.h"
#include "proto/globalcmd.h"

tutorial::NotityPlayerPB &addPlayer(tutorial::NotityPlayerListPB &players, std::int64_t id, const char *name)
{
    auto &player = *players.add_listdata();
    player.set_playerid(id);
    player.set_playername(name);
    player.set_icon(portraitFor(name, id));
    player.set_power(2'400'000 / (id - 95));
    player.set_kills(64'000 / (id - 95));
    player.set_logintime(activityMgr().getServerTimeStr(fromNow(0)));
    return player;
}

void hearPlayers(const tutorial::NotityPlayerListPB &players)
{
    otherMgr();
    hear(CMD_NOTITY_MODULE, STC_NOTITY_PLAYERDATA, players);
}
