/*
 * Keeps one embassy record per city and answers who reinforces whom. A list reply replaces the
 * record of its city and tells the listeners; the queries read the current city's record and take
 * a missing one as no troops. Sending troops home changes nothing here, as the records follow the
 * server's lists.
 */
#include "game/model/alliance/EmbassyMgr.h"
#include "engine/base/find.h"
#include "game/core/messageParts.h"
#include "game/model/city/CityMgr.h"
#include "game/model/player/PlayerMgr.h"
#include "game/rules/troops/TroopLT.h"
#include "proto/ArmyPB.pb.h"
#include "proto/BuildPB.pb.h"
#include "proto/globalcmd.h"

bool EmbassyDetail::isReceived() const
{
    return targetPlayerID == playerMgr().GetPlayerid();
}

EmbassyMgr::EmbassyMgr()
{
    on(CMD_CITY_MODULE, STC_REQUEST_EMBASSY_LIST_BACK, &EmbassyMgr::EmbassyListRsp);
    on(CMD_CITY_MODULE, STC_EMBASSY_CALLBACK_ARMY_BACK, &EmbassyMgr::recalled);
}

void EmbassyMgr::RequestEmbassyList()
{
    fetch(CMD_CITY_MODULE, CTS_REQUEST_EMBASSY_LIST);
}

void EmbassyMgr::EmbassyListRsp(const tutorial::CityDataPB &reply)
{
    const ObjectId city(reply.cityid());
    EmbassyData embassy{reply.embassydata().count()};
    // Filled by position, so the order must match the members of EmbassyDetail.
    for (const auto &detail : reply.embassydata().embassydetaillist())
        embassy.embassyDetailList.push_back({detail.playerid(), detail.targetplayerid(), detail.isarrived(),
                                             troopsOf(detail.troopdatalist())});
    // A known city keeps its record at this point; a new one gets an empty record, and isFirst is
    // true.
    const auto [known, isFirst] = embassys.try_emplace(city);
    // takeOver has to stand first: with isFirst in front, the || would skip it for a new city and
    // the reply would be lost. isFirst lets listeners hear of a first reply even if the embassy is
    // empty.
    if (takeOver(known->second, std::move(embassy)) || isFirst)
        dispatchModuleEvent({city});
}

const EmbassyData *EmbassyMgr::GetEmbassyData(ObjectId cityID) const
{
    return findIn(embassys, cityID);
}

const EmbassyData *EmbassyMgr::GetCurrentEmbassyData() const
{
    return GetEmbassyData(cityMgr().GetCurrentCityID());
}

bool EmbassyMgr::isReinforcing(std::int64_t playerID) const
{
    const EmbassyData *embassy = GetCurrentEmbassyData();
    // Only the target counts, so troops still on the march are found too.
    return embassy &&
           std::ranges::count(embassy->embassyDetailList, playerID, &EmbassyDetail::targetPlayerID) > 0;
}

double EmbassyMgr::GetReinforceTroopUpKeep() const
{
    const EmbassyData *embassy = GetCurrentEmbassyData();
    if (!embassy)
        return 0;
    double food = 0;
    // Skips troops that haven't arrived and the player's own, which stand in an ally's city. An
    // arrived ally's 200 troops with an upkeep of 1.5 add 300.
    for (const EmbassyDetail &detail : embassy->embassyDetailList)
        if (detail.isArrived && detail.playerID != playerMgr().GetPlayerid())
            for (const Troop &troop : detail.troopDataList)
                food += double(troop.count) * TroopLT::GetUpKeep(troop.troopID, troop.lv);
    return food;
}

void EmbassyMgr::ReqRecallReinforce(std::int64_t playerID)
{
    tutorial::RequestReinforceRecallPB request;
    request.set_playerid(playerID);
    // The request names the city that is current when it is sent.
    write(*request.mutable_cityid(), cityMgr().GetCurrentCityID());
    send(CMD_CITY_MODULE, CTS_EMBASSY_CALLBACK_ARMY, request);
}

// Here playerID is the ally who owns the troops, and no city is sent along.
void EmbassyMgr::RepatriationReinforceRsp(std::int64_t playerID)
{
    tutorial::RequestReinforceRecallPB request;
    request.set_playerid(playerID);
    send(CMD_CITY_MODULE, CTS_EMBASSY_REQUEST_CALLBACK_ARMY, request);
}
