/*
 * Sends the less urgent requests of a catch-up in small groups, one at each tick of a timer, so
 * that they don't all reach the server at once. The steps run in table order and don't wait for
 * answers. The caller holds the returned subscription, and ending it stops the steps that are
 * left.
 */
#include "game/model/login/RequestDatas.h"
#include "engine/time/Scheduler.h"
#include "game/core/constants/map.h"
#include "game/model/alliance/AllianceBaseMgr.h"
#include "game/model/alliance/AllianceExtMgr.h"
#include "game/model/alliance/EmbassyMgr.h"
#include "game/model/chat/ChatMgr.h"
#include "game/model/events/ActivityMgr.h"
#include "game/model/forge/DustMgr.h"
#include "game/model/heroes/HeroMgr.h"
#include "game/model/mail/MailMgr.h"
#include "game/model/map/CollectSiteMgr.h"
#include "game/model/map/WorldMapMgr.h"
#include "game/model/player/PlayerMgr.h"
#include "game/model/rankings/RankingMgr.h"
#include "game/model/shops/ShopMgr.h"
#include "game/model/tasks/TaskMgr.h"
#include "game/model/throne/ThroneWarMgr.h"

namespace
{

void alliance()
{
    AllianceExtMgr &alliance = allianceExtMgr();
    // The player may have left his alliance while the line was down; then the old data is dropped
    // and nothing is asked. The id is read when this step runs, not when the sequence begins.
    if (!allianceBaseMgr().GetAllianceID())
        return alliance.forgetAlliance();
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
        chatMgr().askForNews(channel);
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

// Plain function pointers, so a step can't capture anything and has to fetch its managers itself.
// A new entry needs no other change, as the timer goes by the table's size.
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

}

Subscription RequestDatas()
{
    // Each call counts its own steps from 0. The nine steps are spread over 8 times 0.3, or 2.4
    // seconds, from first to last; later ticks do nothing until the subscription ends.
    return scheduler().every(0.3, [step = std::size_t(0)]() mutable {
        if (step < std::size(steps))
            steps[step++]();
    });
}
