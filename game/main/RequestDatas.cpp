/*
 * Fetches the data for the game's pages in a chain of small steps. requestData waits, runs one
 * entry of the table and then sets the timer for the next, so only one timer is pending at a time.
 * The steps don't wait for one another's answers; only time separates them.
 */
#include "game/main/RequestDatas.h"
#include "engine/tree/Node.h"
#include "game/alliance/AllianceBaseMgr.h"
#include "game/alliance/AllianceExtMgr.h"
#include "game/alliance/EmbassyMgr.h"
#include "game/chat/ChatMgr.h"
#include "game/core/constants/map.h"
#include "game/equip/DustMgr.h"
#include "game/events/ActivityMgr.h"
#include "game/hero/HeroMgr.h"
#include "game/mail/MailMgr.h"
#include "game/player/PlayerMgr.h"
#include "game/ranking/RankingMgr.h"
#include "game/shop/ShopMgr.h"
#include "game/task/TaskMgr.h"
#include "game/worldmap/CollectSiteMgr.h"
#include "game/worldmap/ThroneWarMgr.h"
#include "game/worldmap/WorldMapMgr.h"

namespace
{

void alliance()
{
    // Read when the step runs, not when the chain starts, so an alliance that became known
    // meanwhile counts.
    if (!allianceBaseMgr().GetAllianceID())
        return;
    AllianceExtMgr &alliance = allianceExtMgr();
    alliance.AllianceResList();
    alliance.GetAllianceHelpList();
    alliance.ReqAllianceGiftList();
    alliance.AllianceDeclareBattleData();
    alliance.RequestAllianceRedPacketData();
    alliance.sendAllianceTechList();
}

void chatAndThrone()
{
    for (const ChatType channel : {COUNTRY_CHAT, UNION_CHAT})
        chatMgr().GetChatCache(channel, 0, 10);
    // Asks for the map around its middle tile.
    worldMapMgr().ReqMapData({MapMaxX / 2, MapMaxY / 2});
    throneWarMgr().ReqThroneWarTitleList();
    throneWarMgr().ReqSendAfterThroneTime();
    dustMgr().ReqDustItemList();
}

void rankings()
{
    for (const RankingListType event : {RL_SOLO_EVENT, RL_ALLIANCE_EVENT, RL_AllianceMemberEvent})
        rankingMgr().ReqRankingList(event, 0, 9);
    taskMgr().RequestPlayTime();
}

// The order here is the order of sending. A new step needs only a new entry, since requestData
// stops at the table's size.
constexpr void (*steps[])() = {
    [] {
        shopMgr().InitShop();
        playerMgr().RequestCheckPushGift();
    },
    [] { mailMgr().ReqMailList(5, 1); },
    alliance,
    [] {
        activityMgr().RequestGameNotice();
        activityMgr().getNewPlayerData();
    },
    chatAndThrone,
    [] {
        collectSiteMgr().getCollectSiteList();
        collectSiteMgr().getEnemySiteList();
    },
    [] { embassyMgr().RequestEmbassyList(); },
    rankings,
    [] { heroMgr().updateRecommEquipList(); },
};

void requestData(Node &mainLayer, std::size_t step)
{
    // The first step also waits, so nine steps end after about 2.7 seconds. The timer is
    // mainLayer's own, which is why the lambda may hold a reference to it.
    mainLayer.after(0.3, [&mainLayer, step] {
        steps[step]();
        if (step + 1 < std::size(steps))
            requestData(mainLayer, step + 1);
    });
}

}

void RequestDatas(Node &mainLayer)
{
    requestData(mainLayer, 0);
}
