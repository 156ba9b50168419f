/*
 * Sends a burst of news through the managers and the view events, though nothing here alters the
 * data behind it. It begins with a notice to every module that names nothing, goes on with notices
 * about one thing each, and ends with events of the view.
 */
#include "support/hearOfOthers.h"
#include "game/core/ModuleEvent.h"
#include "game/core/constants/objectCateID.h"
#include "game/core/gViewEvent.h"
#include "game/model/alliance/AllianceBaseMgr.h"
#include "game/model/boosts/BuffMgr.h"
#include "game/model/city/CityMgr.h"
#include "game/model/map/WorldMapMgr.h"
#include "game/model/marches/ArmyMgr.h"
#include "game/model/player/OtherMgr.h"
#include "game/model/player/PlayerMgr.h"
#include "game/model/queues/TimeQueueMgr.h"
#include "game/model/research/ResearchInstituteMgr.h"
#include "game/model/shops/ShopMgr.h"
#include "game/model/troops/BarracksMgr.h"

void hearOfOthers()
{
    everyModule().tell({});
    // Some news is about somebody or something.
    playerMgr().dispatchIDEvent(CULTURE_LEVEL);
    // The IDs and the tile are the player's own, so this news is about what the player's own pages
    // can show.
    allianceBaseMgr().dispatchModuleEvent({.aid = allianceBaseMgr().GetAllianceID()});
    otherMgr().dispatchModuleEvent({.PlayerID = playerMgr().GetPlayerid()});
    worldMapMgr().dispatchModuleEvent({homePoint()});
    for (const QueueType queue : {BuildingProQue, TechProQue, ArmyProQue, HoresProQue, ShootingRangeProQue,
                                  SiegeProQue, TrapProQue, CureProQue})
        timeQueueMgr().dispatchModuleEvent({.queueType = queue});
    // The list holds addresses, so building it copies no event.
    for (const auto *event :
         {&enven_refresh_execute_time, &event_ArmyCount_Change, &event_Operate_Army_Back, &event_Power_Update,
          &event_Update_AllResource_back, &event_call_buff_back, &event_hospital_cure_army, &event_march_army,
          &event_refresh_alliancemember_list, &event_refresh_barracks, &event_refresh_lamp_num,
          &event_tech_level, &event_token_refresh_back})
        gViewEvent().dispatch(*event);
}
