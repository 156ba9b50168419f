/*
 * Holds the alliance's rallies, those declared against it, and battle statistics by alliance.
 * Server messages are turned into plain records by the two read() functions, so users of the lists
 * don't touch the protocol's types. The two lists of wars are replaced together by each answer,
 * while the statistics gather one entry for each alliance asked about until forget() clears them.
 * Views are told by events once the data is stored.
 */
#include "game/model/alliance/activities/AllianceWars.h"
#include "engine/base/find.h"
#include "game/core/gViewEvent.h"
#include "game/core/text/TimeText.h"
#include "game/model/alliance/AllianceBaseMgr.h"
#include "game/model/city/CityMgr.h"
#include "game/model/map/WorldMapMgr.h"
#include "proto/AllianceLogic.pb.h"
#include "proto/globalcmd.h"

namespace
{
DeclarationRecord::Side read(const tutorial::DeclareSidePB &side)
{
    // Filled in by position, so the order must follow the fields of DeclarationRecord::Side;
    // playerID and aid have the same type, and the compiler wouldn't notice if they were swapped.
    return {side.playerid(),       side.aid(),     MapPoint(side.point()),
            ObjectId(side.city()), side.blockid(), MapBlockCate(side.blockcate())};
}

DeclarationRecord read(const tutorial::DeclarationRecord &sent)
{
    DeclarationRecord war{.declareID = sent.declareid(),
                          .atkData = read(sent.atkdata()),
                          .defData = read(sent.defdata()),
                          .timeInfo = TimeInfo(sent.timeinfo()),
                          .endTime = convertToSecondByTimeStr(sent.timeinfo().endtime()).value_or(0),
                          .maxCapacity = sent.maxcapacity(),
                          .maxArmyCount = sent.maxarmycount()};
    for (const auto &army : sent.armylist())
        war.armyList.push_back({army.playerid(), army.troopcount(), TimeInfo(army.timeinfo())});
    return war;
}

}

std::int64_t DeclarationRecord::curTroopCount() const
{
    // Added up anew on each call, so it can't fall out of step with armyList. Armies of 100, 250
    // and 50 give 400, and an empty list gives 0.
    std::int64_t troops = 0;
    for (const Army &army : armyList)
        troops += army.troopCount;
    return troops;
}

AllianceWars::AllianceWars()
{
    on(CMD_ALLIANCE_MODULE, STC_ALLIANCE_DECLARE_BATTLE_DATA_BACK, &AllianceWars::warsArrived);
    on(CMD_ALLIANCE_MODULE, STC_REQUEST_ALLIANCE_BATTLEINFO_BACK, &AllianceWars::statisticsArrived);
    // New lists follow by themselves.
    onRefusal<tutorial::OpenAllianceHelpPB>(CMD_ALLIANCE_MEMBER_MODULE, STC_OPEN_ALLIANCE_HELP_BACK);
}

void AllianceWars::forget()
{
    declareList.clear();
    beDeclareList.clear();
    battleInfoList.clear();
}

void AllianceWars::AllianceDeclareBattleData()
{
    tutorial::DeclareBattleListDB request;
    request.set_aid(allianceBaseMgr().GetAllianceID());
    fetch(CMD_ALLIANCE_MODULE, CTS_ALLIANCE_DECLARE_BATTLE_DATA, request);
}

void AllianceWars::warsArrived(const tutorial::DeclareBattleListDB &reply)
{
    // Both lists are complete before the first event below, so a listener that looks into either
    // of them finds the new state.
    declareList.clear();
    beDeclareList.clear();
    for (const auto &war : reply.declarelist())
        declareList.push_back(read(war));
    for (const auto &war : reply.bedeclarelist())
        beDeclareList.push_back(read(war));

    // Only the alliance's own rallies are announced one by one; those against it are covered by
    // the closing event. A listener must not change declareList, as the loop and the record passed
    // to it both refer into that list.
    for (const DeclarationRecord &war : declareList)
        gViewEvent().dispatch(event_declaredata_change, war);
    // So that the rallies' marches show on the map.
    if (const CityItem *city = cityMgr().GetCurrentCityItem())
        worldMapMgr().ReqMapData({city->x, city->y});
    gViewEvent().dispatch(event_declaredata_back);
}

void AllianceWars::OpenHelpSlot()
{
    send(CMD_ALLIANCE_MEMBER_MODULE, CTS_OPEN_ALLIANCE_HELP);
}

void AllianceWars::RequestAllianceBattleInfo(std::int64_t aid)
{
    tutorial::AllianceBattleInfoPB request;
    // GetBattleInfoList() resolves its ID in the same way, so a question without an ID and the
    // later lookup without one mean the same alliance.
    request.set_allianceid(allianceBaseMgr().orOwn(aid));
    fetch(CMD_ALLIANCE_MODULE, CTS_REQUEST_ALLIANCE_BATTLEINFO, request);
}

void AllianceWars::statisticsArrived(const tutorial::AllianceBattleInfoPB &reply)
{
    const AllianceBattleInfo info{.aid = reply.allianceid(),
                                  .Attack = reply.attack(),
                                  .CityDestroy = reply.citydestroy(),
                                  .BattleWin = reply.battlewin(),
                                  .BattleLost = reply.battlelost(),
                                  .AttackRank = reply.attackrank(),
                                  .CityDestroyRank = reply.citydestroyrank(),
                                  .BattleWinRank = reply.battlewinrank(),
                                  .PowerRank = reply.powerrank(),
                                  .RatioRank = reply.ratiorank(),
                                  .TroopKilledRank = reply.troopkilledrank()};
    // Stored under the ID in the answer, not the one last asked for, so answers may arrive in any
    // order. A second answer for the same alliance overwrites its entry and leaves the others
    // alone.
    battleInfoList[info.aid] = info;
    gViewEvent().dispatch(event_refresh_alliance_battle_info, info);
}

const AllianceBattleInfo *AllianceWars::GetBattleInfoList(std::int64_t aid) const
{
    // Null if nothing has arrived for that alliance. The pointer leads into the map, so it must
    // not outlive forget().
    return findIn(battleInfoList, allianceBaseMgr().orOwn(aid));
}
