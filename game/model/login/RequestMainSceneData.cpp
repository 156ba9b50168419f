/*
 * Sends one burst of requests through the managers and waits for none of them. A line that only
 * names a manager, such as timeQueueMgr() or chatMgr(), is no leftover: the manager has to exist
 * before the server's messages for it arrive. The rest ask for data or set it up, and each manager
 * handles its own answers.
 */
#include "game/model/login/RequestMainSceneData.h"
#include "game/model/alliance/AllianceExtMgr.h"
#include "game/model/boosts/BuffMgr.h"
#include "game/model/chat/ChatMgr.h"
#include "game/model/events/ActivityMgr.h"
#include "game/model/events/RouletteMgr.h"
#include "game/model/heroes/BuyHeroMgr.h"
#include "game/model/heroes/HeroMgr.h"
#include "game/model/player/CommentMgr.h"
#include "game/model/player/PlayerMgr.h"
#include "game/model/queues/TimeQueueMgr.h"
#include "game/model/shops/Receipts.h"
#include "game/model/shops/RechargeMgr.h"
#include "game/model/shops/ShopMgr.h"
#include "game/model/tasks/TaskMgr.h"

void RequestMainSceneData()
{
    // Some only have to be there when the server speaks.
    shopMgr();
    rechargeMgr().isCanOpenRechargeInfo();
    allianceExtMgr();
    chatMgr();
    commentMgr().ReqBlackList();
    rechargeMgr().ReqRechargeList();
    receipts().sendAll();
    for (soloType event : {soloType::Solo_Player, soloType::Solo_Alliance, soloType::Comment_Star})
        activityMgr().RequestData(event);
    activityMgr().sendRequestGEBTime();
    rouletteMgr().RequestRouletteList();
    timeQueueMgr();
    taskMgr().InitTask();
    playerMgr().GetPsuhData();
    buyHeroMgr().RequestBuyHeroFreeTime();
    heroMgr().sendUpdateExpPool();
    buffMgr().ReqExteriorList();
    allianceExtMgr().ReqWelfareList();
}
