#include "support/hearOfOthers.h"
#include "game/core/gViewEvent.h"
#include "game/model/alliance/AllianceBaseMgr.h"
#include "game/model/alliance/AllianceExtMgr.h"
#include "game/model/alliance/EmbassyMgr.h"
#include "game/model/boosts/BuffMgr.h"
#include "game/model/chat/ChatMgr.h"
#include "game/model/chests/ChestsMgr.h"
#include "game/model/city/CityMgr.h"
#include "game/model/forge/EquipCardMgr.h"
#include "game/model/goods/BagMgr.h"
#include "game/model/heroes/HeroMgr.h"
#include "game/model/mail/GiftMgr.h"
#include "game/model/mail/MailMgr.h"
#include "game/model/map/WorldMapMgr.h"
#include "game/model/player/OtherMgr.h"
#include "game/model/player/PlayerMgr.h"
#include "game/model/queues/TimeQueueMgr.h"
#include "game/model/rankings/RankingMgr.h"
#include "game/model/research/ResearchInstituteMgr.h"
#include "game/model/shops/RechargeMgr.h"
#include "game/model/shops/ShopMgr.h"
#include "game/model/tasks/TaskMgr.h"
#include "game/model/throne/ThroneWarMgr.h"
#include "game/model/troops/BarracksMgr.h"

void hearOfOthers()
{
    allianceBaseMgr().dispatchModuleEvent({.aid = allianceBaseMgr().GetAllianceID()});
    allianceExtMgr().dispatchModuleEvent();
    bagMgr().dispatchModuleEvent();
    barracksMgr().dispatchModuleEvent();
    buffMgr().dispatchModuleEvent();
    chatMgr().dispatchModuleEvent();
    chestsMgr().dispatchModuleEvent();
    cityMgr().dispatchModuleEvent();
    embassyMgr().dispatchModuleEvent();
    equipCardMgr().dispatchModuleEvent();
    giftMgr().dispatchModuleEvent();
    heroMgr().dispatchModuleEvent();
    mailMgr().dispatchModuleEvent();
    otherMgr().dispatchModuleEvent({.PlayerID = playerMgr().GetPlayerid()});
    playerMgr().dispatchModuleEvent();
    rankingMgr().dispatchModuleEvent();
    rechargeMgr().dispatchModuleEvent();
    researchInstituteMgr().dispatchModuleEvent();
    shopMgr().dispatchModuleEvent();
    taskMgr().dispatchModuleEvent();
    throneWarMgr().dispatchModuleEvent();
    worldMapMgr().dispatchModuleEvent({homePoint()});
    for (const QueueType queue : {BuildingProQue, TechProQue, ArmyProQue, HoresProQue, ShootingRangeProQue,
                                  SiegeProQue, TrapProQue, CureProQue})
        timeQueueMgr().dispatchModuleEvent({.queueType = queue});
    for (const ViewEventEnum event :
         {enven_refresh_execute_time, event_ArmyCount_Change, event_Operate_Army_Back, event_Power_Update,
          event_Update_AllResource_back, event_call_buff_back, event_hospital_cure_army, event_march_army,
          event_refresh_alliancemember_list, event_refresh_barracks, event_refresh_lamp_num, event_tech_level,
          event_token_refresh_back, event_update_hero_post})
        gViewEvent().dispatch(event);
}
