#include "game/model/shops/RechargeMgr.h"
#include "engine/net/Http.h"
#include "game/core/ModuleMgr.h"
#include "game/core/gNetAddress.h"
#include "game/core/net/CmdPB.h"
#include "game/model/player/PlayerMgr.h"
#include "proto/RechargePB.pb.h"

RechargeMgr &rechargeMgr()
{
    return sharedMgr<RechargeMgr>();
}

void RechargeMgr::ReqRechargeList()
{
    send(CMD_SHOP_MODULE, CTS_RECHARGE_LIST, tutorial::RechargeListPB());
}

void RechargeMgr::isCanOpenRechargeInfo()
{
    const PlayerMgr &player = playerMgr();
    request = httpGet(gNetAddress::HTTP_OFFLINESOMEFUN(gNetAddress::REQUEST_RECHARGE_LINE,
                                                       player.GetPlayerid(), player.GetKingdom()),
                      [this](const HttpResponse &answer) {
                          lineOpen = answer.ok() && std::atoi(answer.body.c_str()) != 0;
                      });
}
