/*
 * Requests map data and the player's points from the server, and orders random moves of the city.
 * The constructor binds the replies to their handlers; the two that answer Init() are noted in
 * firstData, whose action is reportInit().
 */
#include "game/worldmap/WorldMapMgr.h"
#include "game/city/CityMgr.h"
#include "game/core/ErrHandle.h"
#include "game/core/ModuleMgr.h"
#include "game/core/constants/map.h"
#include "game/text/I18n.h"
#include "proto/WorldMapPB.pb.h"

WorldMapMgr &worldMapMgr()
{
    return sharedMgr<WorldMapMgr>();
}

WorldMapMgr::WorldMapMgr()
    : QueueOwner{MarchQue},
      firstData({STC_REQUEST_MAPDATA_BACK, STC_REQUEST_PLAYER_POINT_BACK}, [this] { reportInit(); })
{
    on(CMD_WORLD_MAP_MODULE, STC_REQUEST_MAPDATA_BACK, &WorldMapMgr::ReqMapDataRsp);
    on(CMD_WORLD_MAP_MODULE, STC_REQUEST_PLAYER_POINT_BACK, &WorldMapMgr::ReqPlayerPointRsp);
    on(CMD_CITY_MODULE, STC_MOVE_CITY_BACK, &WorldMapMgr::MoveCityRsp);
}

void WorldMapMgr::Init()
{
    if (const CityItem *city = cityMgr().GetCurrentCityItem())
        ReqMapData(city->x, city->y);
    // The middle of the map is requested with or without a city, so there may be two requests for
    // map data.
    ReqMapData(MapMaxX / 2, MapMaxY / 2);
    send(CMD_WORLD_MAP_MODULE, CTS_REQUEST_PLAYER_POINT);
}

void WorldMapMgr::ReqMapData(int x, int y)
{
    tutorial::MapDataPB request;
    request.mutable_point()->set_x(x);
    request.mutable_point()->set_y(y);
    send(CMD_WORLD_MAP_MODULE, CTS_REQUEST_MAPDATA, request);
}

void WorldMapMgr::ReqRandomMoveCity()
{
    const CityItem *city = cityMgr().GetCurrentCityItem();
    // Without a city no order goes out, and no reply would end the waiting.
    if (!city)
        return screens().stopWaiting();
    tutorial::MoveCityPB order;
    order.set_randmove(true);
    order.mutable_cityid()->set_objectid(int(city->ObjectID));
    order.mutable_cityid()->set_privateid(city->PrivateID);
    send(CMD_CITY_MODULE, CTS_MOVE_CITY, order);
}

void WorldMapMgr::MoveCityRsp(const tutorial::MoveCityPB &reply)
{
    // Comes before the error check, so that a refused move ends the waiting too.
    screens().stopWaiting();
    if (reply.err() != Err_None)
        return ErrHandle::Handle(reply.err());
    const auto &place = reply.target();
    screens().showToast(i18n("bottom_pop_info_city_move"),
                        i18n("bottom_pop_info_city_info", {{"x", place.x()}, {"y", place.y()}}));
    // The order named no target, so the new place is known only from this reply.
    ReqMapData(place.x(), place.y());
}
