/*
 * Makes up messages about players and plays them to the client. addPlayer appends to the caller's
 * list and returns the new entry to be completed; nothing is heard until hearPlayers sends the
 * list. giveVip works on the sample player himself, through his goods and a list of running
 * boosts.
 */
#include "game/app/gallery/samplePlayers.h"
#include "game/app/gallery/Samples.h"
#include "game/core/constants/PropertyAdditionID.h"
#include "game/core/constants/items.h"
#include "game/core/constants/objectCateID.h"
#include "game/model/boosts/BuffMgr.h"
#include "game/model/events/ActivityMgr.h"
#include "game/model/player/OtherMgr.h"
#include "game/model/player/PlayerMgr.h"
#include "game/samples/portraits.h"
#include "proto/BuffPB.pb.h"
#include "proto/globalcmd.h"

tutorial::NotityPlayerPB &addPlayer(tutorial::NotityPlayerListPB &players, std::int64_t id, const char *name)
{
    auto &player = *players.add_listdata();
    player.set_playerid(id);
    player.set_playername(name);
    player.set_icon(portraitFor(name, id));
    // Ids have to be above 95, and a lower one means a stronger player: 101 has 2400000 / 6 =
    // 400000 power, 107 has half of that.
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

void giveVip()
{
    // Gives the difference up to 8, so from 3 it is 5.
    giveGoods({{VIP_LV, 8 - playerMgr().GetGoodsCount(VIP_LV)}, {SecondBuilder, 1}});
    tutorial::BuffPropertyListPB list;
    for (const int boost : {PropertyAdditionID::VipActiveBuff, PropertyAdditionID::ExConstructQue}) {
        auto &buff = *list.add_bufflist();
        buff.add_addproperty()->set_addpropertyid(boost);
        // 9000 of 86400 seconds are left, two and a half hours of a day.
        fillTime(*buff.mutable_timeinfo(), boost, NoDefineQue, 9000, 86400);
    }
    buffMgr();
    hear(CMD_BUFF_MODULE, STC_REQUEST_BUFF_PROPERTY_LIST_BACK, list);
}
