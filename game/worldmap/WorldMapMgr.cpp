#include "game/worldmap/WorldMapMgr.h"
#include "game/city/CityMgr.h"
#include "game/core/ModuleMgr.h"
#include "game/core/constants/map.h"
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
}

void WorldMapMgr::Init()
{
    if (const CityItem *city = cityMgr().GetCurrentCityItem())
        ReqMapData(city->x, city->y);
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
