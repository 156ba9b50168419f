/*
 * Sends the first round of requests for the main scene, manager by manager. It returns nothing and
 * handles no answer itself, so a caller must not take the data to be there when it comes back.
 * loadGame calls it right after handing the texture groups to the loader.
 */
#include "game/login/RequestMainSceneData.h"
#include "game/alliance/AllianceExtMgr.h"
#include "game/buff/BuffMgr.h"
#include "game/chat/ChatMgr.h"
#include "game/core/TimeQueueMgr.h"
#include "game/events/ActivityMgr.h"
#include "game/events/RouletteMgr.h"
#include "game/hero/BuyHeroMgr.h"
#include "game/player/CommentMgr.h"
#include "game/player/PlayerMgr.h"
#include "game/recharge/RechargeMgr.h"
#include "game/shop/ShopMgr.h"
#include "game/task/TaskMgr.h"

void RequestMainSceneData()
{
    // Some only have to be there when the server speaks.
    shopMgr();
    rechargeMgr().isCanOpenRechargeInfo();
    allianceExtMgr();
    chatMgr();
    commentMgr().ReqBlackList();
    rechargeMgr().ReqRechargeList();
    for (soloType event : {soloType::Solo_Player, soloType::Solo_Alliance, soloType::Comment_Star})
        activityMgr().RequestData(event);
    activityMgr().sendRequestGEBTime();
    rouletteMgr().RequestRouletteList();
    timeQueueMgr();
    taskMgr().InitTask();
    playerMgr().GetPsuhData();
    buyHeroMgr().RequestBuyHeroFreeTime();
    buffMgr().ReqExteriorList();
    allianceExtMgr().ReqWelfareList();
}
