/*
 * Holds the tiles that the server has told of and works out the player's armies from them. Map
 * answers have their packed free land spread into ordinary records, then join the server's own
 * updates in AddBlockData, which replaces tiles and dispatches the events. In blocks a missing key
 * is a tile not yet known and a null pointer is known free land; readers should go through
 * GetPointData, which tells the two apart. The orders further down send requests, and their
 * handlers act on the answers.
 */
#include "game/model/map/WorldMapMgr.h"
#include "engine/base/find.h"
#include "game/core/ErrHandle.h"
#include "game/core/constants/items.h"
#include "game/core/constants/map.h"
#include "game/core/gViewEvent.h"
#include "game/core/messageParts.h"
#include "game/core/tables/DescriptionLT.h"
#include "game/core/text/I18n.h"
#include "game/model/city/CityMgr.h"
#include "game/model/events/ActivityMgr.h"
#include "game/model/map/MapSearchMgr.h"
#include "game/model/marches/ArmyMgr.h"
#include "game/model/queues/TimeQueueMgr.h"
#include "game/model/research/ResearchInstituteMgr.h"
#include "game/rules/map/WorldMapLT.h"
#include "proto/InvestigatePB.pb.h"
#include "proto/WorldMapPB.pb.h"
#include "proto/globalcmd.h"
#include <map>

namespace
{
MapPoint tileOf(const CityItem &city)
{
    return {city.x, city.y};
}

ObjectId ownCity()
{
    return cityMgr().city().id;
}

// Nothing stands there, and nobody comes or goes.
bool isFreeLand(const BlockData &tile)
{
    // The march lists count too: they live in the tile, so an idle tile that an army heads for
    // must be stored whole or its march would be lost.
    return tile.cate == Block_Ldle && tile.battleList.empty() && tile.atkList.empty() &&
           tile.declareList.empty() && tile.beDeclareList.empty();
}

// Adds an idle record for every set bit, so that AddBlockData can treat free land like any other
// tile.
void unpackFreeLand(tutorial::MapDataPB &message)
{
    const std::string &bits = message.freeland();
    // The bits run through a square around the point, x by x, lowest bit of a byte first. Point
    // (10, 10) with reach 1 gives side 3 and corner (9, 9); bit 5 is then 5 / 3 = 1 and 5 % 3 = 2
    // from the corner, tile (10, 11).
    const int side = 2 * message.reach() + 1;
    const MapPoint corner = MapPoint(message.point()) - MapPoint(message.reach(), message.reach());
    // Runs over whole bytes: nine tiles take two bytes, and the seven bits left over must be zero,
    // or they would name tiles outside the square.
    for (int bit = 0; bit < 8 * int(bits.size()); ++bit)
        if (bits[std::size_t(bit) / 8] >> bit % 8 & 1) {
            tutorial::MapBlockRecord &tile = *message.add_blockdata();
            write(*tile.mutable_point(), corner + MapPoint(bit / side, bit % side));
            tile.set_cate(int(Block_Ldle));
        }
}

// Armies are told apart by armyID, and the entry already in the list wins. Repeats within the
// added list are dropped as well, because the check sees what was just added.
void addNew(std::vector<MarchRecord> &list, const std::vector<MarchRecord> &more)
{
    for (const MarchRecord &march : more)
        if (std::ranges::none_of(list, [&](const MarchRecord &known) {
                return known.armyInfo.armyID == march.armyInfo.armyID;
            }))
            list.push_back(march);
}
}

MapPoint homePoint()
{
    // Without a current city the result is a default MapPoint.
    const CityItem *city = cityMgr().GetCurrentCityItem();
    return city ? tileOf(*city) : MapPoint();
}

WorldMapMgr::WorldMapMgr()
    : QueueOwner{MarchQue},
      firstData({STC_REQUEST_MAPDATA_BACK, STC_REQUEST_PLAYER_POINT_BACK}, [this] { reportInit(); })
{
    // Both handlers end in AddBlockData, but only an answer to a request carries free land to
    // unpack and reports to firstData.
    on(CMD_WORLD_MAP_MODULE, STC_REQUEST_MAPDATA_BACK, &WorldMapMgr::reqMapDataRsp);
    on(CMD_WORLD_MAP_MODULE, STC_UPDATE_MAPDATA, &WorldMapMgr::AddBlockData);
    on(CMD_WORLD_MAP_MODULE, STC_REQUEST_PLAYER_POINT_BACK, &WorldMapMgr::ReqPlayerPointRsp);
    onGranted(CMD_CITY_MODULE, STC_MOVE_CITY_BACK, &WorldMapMgr::ReqMoveCityRsp);
    onGranted(CMD_WORLD_MAP_MODULE, STC_INVESTIGATE_POINT_BACK, &WorldMapMgr::ReqInvestigateRsp);
    onGranted(CMD_WORLD_MAP_MODULE, STC_MOVE_TO_OTHER_THRONE_BACK, &WorldMapMgr::ReqMoveToOtherThroneRsp);
    // These two are registered without onGranted because their handlers look at the error
    // themselves.
    on(CMD_WORLD_MAP_MODULE, STC_CREATE_NEWBIE_RESOURCE_BACK, &WorldMapMgr::ReqCreateNewBlockResourceRsp);
    on(CMD_WORLD_MAP_MODULE, STC_SEIZE_ACTIVITY_MONSTER_BACK, &WorldMapMgr::ReqTouchActivityMonsterRsp);
}

void WorldMapMgr::Refresh()
{
    blocks.clear();
    // Forgets the last requested point as well, so the next SetCenterPoint asks the server again
    // instead of relying on tiles just thrown away.
    RemoveCenterPoint();
    ownPoints.clear();
    createResourcePoint.reset();
    firstData.refreshEventsTrigger();
}

void WorldMapMgr::Init()
{
    if (const CityItem *city = cityMgr().GetCurrentCityItem())
        ReqMapData(tileOf(*city));
    ReqMapData({MapMaxX / 2, MapMaxY / 2});
    // A centre that is already set is asked for directly, since SetCenterPoint would skip it as
    // long as the view stays near.
    if (center)
        ReqMapData(*center);
    fetch(CMD_WORLD_MAP_MODULE, CTS_REQUEST_PLAYER_POINT);
}

void WorldMapMgr::updateThroneDataMailCount()
{
    // The tile is const but its throneData isn't, so the count changes in the stored record
    // itself. It stops at 0, and the next news of the tile replaces it.
    for (const ThroneBuilding &building : WorldMapLT::throneBuildings())
        if (const BlockPtr tile = GetPointData(building.Pos); tile && tile->throneData)
            tile->throneData->curThroneMailCount = std::max(0, tile->throneData->curThroneMailCount - 1);
}

BlockPtr WorldMapMgr::GetPointData(MapPoint point) const
{
    const auto *known = findIn(blocks, point);
    // No entry means that the server hasn't told of the tile; callers must expect null.
    if (!known)
        return nullptr;
    if (*known)
        return *known;
    // Free land is made up afresh at each call, so two calls give different objects and nothing
    // kept in one lasts.
    const auto land = std::make_shared<BlockData>();
    land->point = point;
    return land;
}

std::vector<MapPoint> WorldMapMgr::GetUsedPoints() const
{
    std::vector<MapPoint> points;
    // Free land is stored as null and left out.
    for (const auto &[point, tile] : blocks)
        if (tile)
            points.push_back(point);
    return points;
}

void WorldMapMgr::SetCenterPoint(MapPoint point)
{
    center = point;
    // Measured from the last requested point, not the last centre, so that many small moves add up
    // to a request. If ScreenX were 10, moves of up to 5 tiles would ask for nothing. Before the
    // first request the whole map's size stands in for the distance.
    const MapPoint way = requested ? point - *requested : MapPoint{MapMaxX, MapMaxY};
    if (std::abs(way.x) <= ScreenX / 2 && std::abs(way.y) <= ScreenY / 2)
        return;
    requested = point;
    ReqMapData(point);
}

void WorldMapMgr::RemoveCenterPoint()
{
    center.reset();
    requested.reset();
}

void WorldMapMgr::ReqMapData(MapPoint point)
{
    tutorial::MapDataPB request;
    write(*request.mutable_point(), point);
    fetch(CMD_WORLD_MAP_MODULE, CTS_REQUEST_MAPDATA, request);
}

void WorldMapMgr::reqMapDataRsp(const tutorial::MapDataPB &reply)
{
    // The reply is const and unpacking adds records, hence the copy.
    tutorial::MapDataPB tiles = reply;
    unpackFreeLand(tiles);
    AddBlockData(tiles);
    // Comes last, so that the tiles are in place when firstData hears of them.
    firstData.notifyEvent(STC_REQUEST_MAPDATA_BACK);
}

void WorldMapMgr::AddBlockData(const tutorial::MapDataPB &message)
{
    WorldMapData news;
    bool ownArmies = false;
    const CityItem *city = cityMgr().GetCurrentCityItem();
    MapSearchMgr &searches = mapSearchMgr();
    for (const auto &record : message.blockdata()) {
        const auto tile = std::make_shared<const BlockData>(record);
        if (!tile->point.isOnMap())
            continue;
        // Stores the news and hands back what was there. The old value is null both for a tile
        // seen for the first time and for one that was free land.
        const BlockPtr before = std::exchange(blocks[tile->point], isFreeLand(*tile) ? nullptr : tile);
        // Gets the tile itself, even free land, since that is how the search lists learn that
        // something is gone.
        searches.tileArrived(tile);
        // Free land that was free or unknown before is no change worth telling; free land that
        // replaces something is.
        if (!isFreeLand(*tile) || before)
            news.pointList.push_back(tile->point);
        // The player's armies are read from his city's tile and the throne's buildings, so news of
        // either may change the march queue.
        ownArmies = ownArmies || tile->isThroneFamily() || (city && tileOf(*city) == tile->point);
        if (tile->isThroneFamily())
            gViewEvent().dispatch(event_throne_block_update, *tile);
        // If the tile has become free land its new lists are empty, and every march it had counts
        // as ended.
        if (before) {
            tellEndedMarches(before->battleList, tile->battleList);
            tellEndedMarches(before->atkList, tile->atkList);
        }
        if (isVisible(tile->point))
            dispatchModuleEvent({tile->point});
    }
    // Sent once, after the loop, so that listeners find all tiles of the message up to date.
    gViewEvent().dispatch(event_worldmap_data, news);
    if (ownArmies)
        timeQueueMgr().dispatchQueueEvent(OperateType::CHANGE, MarchQue);
}

void WorldMapMgr::tellEndedMarches(const std::vector<MarchRecord> &before,
                                   const std::vector<MarchRecord> &now) const
{
    // A march has ended when its queueID is missing from the new list: with 4 and 7 before and
    // just 7 now, one stop goes out, for 4.
    for (const MarchRecord &march : before)
        if (std::ranges::find(now, march.queueID, &MarchRecord::queueID) == now.end())
            gViewEvent().dispatch(event_march_stop, MarchStop{march.armyInfo.armyID, march.queueID});
}

bool WorldMapMgr::isVisible(MapPoint point) const
{
    // Reaches a full ScreenX and ScreenY to either side of the centre; without a centre nothing is
    // visible.
    return center && std::abs(point.x - center->x) <= ScreenX && std::abs(point.y - center->y) <= ScreenY;
}

void WorldMapMgr::ReqPlayerPointRsp(const tutorial::PlayerPointPB &reply)
{
    if (takeOver(ownPoints, {reply.pointlist().begin(), reply.pointlist().end()}))
        gViewEvent().dispatch(event_march_army);
    // Told even when the points haven't changed, because a player without armies outside must get
    // past the first load too.
    firstData.notifyEvent(STC_REQUEST_PLAYER_POINT_BACK);
}

// --- The player's armies

std::vector<MarchRecord> WorldMapMgr::GetArmyList() const
{
    // One army can turn up in several of the three sources, so all but the first go through
    // addNew. The home tile comes first and its record wins.
    std::vector<MarchRecord> armies;
    const CityItem *city = cityMgr().GetCurrentCityItem();
    if (const BlockPtr home = city ? GetPointData(tileOf(*city)) : nullptr)
        armies = home->getArmyList();
    // These points add just the armies that stay there.
    for (const MapPoint point : ownPoints)
        if (const BlockPtr tile = GetPointData(point))
            addNew(armies, tile->stayingArmies());
    for (const ThroneBuilding &building : WorldMapLT::throneBuildings())
        if (const BlockPtr tile = GetPointData(building.Pos))
            addNew(armies, tile->getArmyList());
    // The highest army id comes first.
    std::ranges::stable_sort(armies, std::greater(),
                             [](const MarchRecord &march) { return march.armyInfo.armyID; });
    return armies;
}

std::vector<MarchRecord> WorldMapMgr::GetCityBattleQueue() const
{
    // Gathers from the home tile and the throne's buildings like GetArmyList, but leaves out
    // armies that stay somewhere and keeps those of a rally.
    std::vector<MarchRecord> marches;
    const CityItem *city = cityMgr().GetCurrentCityItem();
    if (const BlockPtr home = city ? GetPointData(tileOf(*city)) : nullptr)
        marches = home->GetBattleQueue();
    for (const ThroneBuilding &building : WorldMapLT::throneBuildings())
        if (const BlockPtr tile = GetPointData(building.Pos))
            addNew(marches, tile->GetBattleQueue());
    return marches;
}

// The type needs no check, since the constructor claims nothing but MarchQue.
std::vector<QueueOrder> WorldMapMgr::GetQueueOrders(QueueType) const
{
    std::vector<QueueOrder> orders;
    for (const MarchRecord &march : GetCityBattleQueue()) {
        QueueOrder &order = orders.emplace_back();
        order.timeInfo = march.timeInfo;
        order.cate = march.cate;
        order.x = march.target.x;
        order.y = march.target.y;
        order.armyID = march.armyInfo.armyID;
    }
    return orders;
}

// --- Orders

void WorldMapMgr::ReqMoveCity(MapPoint target)
{
    tutorial::MoveCityPB request;
    request.set_randmove(false);
    write(*request.mutable_cityid(), ownCity());
    write(*request.mutable_target(), target);
    send(CMD_CITY_MODULE, CTS_MOVE_CITY, request);
}

void WorldMapMgr::ReqRandomMoveCity()
{
    // No target is set here; the place is read from the answer in ReqMoveCityRsp.
    tutorial::MoveCityPB request;
    request.set_randmove(true);
    write(*request.mutable_cityid(), ownCity());
    send(CMD_CITY_MODULE, CTS_MOVE_CITY, request);
}

void WorldMapMgr::ReqMoveCityRsp(const tutorial::MoveCityPB &reply)
{
    const MapPoint target(reply.target());
    // Set before the event, so that listeners already find the city at its new place. MapSearchMgr
    // is one of them and lifts its waiting time.
    cityMgr().SetCityPos(target.x, target.y);
    gViewEvent().dispatch(event_move_city, CityMove{target, MapPoint(reply.out())});
    ReqMapData(target);
    screens().showPictureToast(i18n("bottom_pop_info_city_move"),
                               i18n("bottom_pop_info_city_info", {{"x", target.x}, {"y", target.y}}),
                               DescriptionLT::GetIcon(reply.randmove() ? RANDOM_PORTIAL : SENIOR_PORTIAL));
}

bool WorldMapMgr::CheckCanInvestigate() const
{
    const TechnologyItem *scouting = researchInstituteMgr().find(InvestigateTec);
    // The research must be known and have reached at least level 1; a missing entry means no
    // scouting.
    return scouting && scouting->lv > 0;
}

void WorldMapMgr::ReqInvestigate(MapPoint point)
{
    tutorial::InvestigatePB request;
    write(*request.mutable_city(), ownCity());
    write(*request.mutable_point(), point);
    send(CMD_WORLD_MAP_MODULE, CTS_INVESTIGATE_POINT, request);
}

void WorldMapMgr::ReqInvestigateRsp(const tutorial::InvestigatePB &reply)
{
    say(i18n("detect_success_title"), i18n("detect_success_content"));
    gViewEvent().dispatch(event_investigate_success, TileChange{MapPoint(reply.point())});
}

void WorldMapMgr::ReqGetInvestigateThroneArmyInfo(int throneID)
{
    // Shares its command with the request for a guardian's camp below. What differs is the field
    // that carries the id: throneid here, otherthroneid there.
    tutorial::ThroneDataPB request;
    request.set_throneid(throneID);
    write(*request.mutable_cityid(), ownCity());
    send(CMD_WORLD_MAP_MODULE, CTS_INVESTIGATE_THRONE_ARMY_INFO, request);
}

void WorldMapMgr::ReqGetInvestigateNpcArmyInfo(int campID)
{
    tutorial::ThroneDataPB request;
    request.set_otherthroneid(campID);
    write(*request.mutable_cityid(), ownCity());
    send(CMD_WORLD_MAP_MODULE, CTS_INVESTIGATE_THRONE_ARMY_INFO, request);
}

void WorldMapMgr::ReqMoveToOtherThrone(int throneID, std::int64_t armyID, int otherThroneID)
{
    tutorial::ThroneDataPB request;
    request.set_throneid(throneID);
    // The army travels as the single entry of the list; throneid is where it stands and
    // otherthroneid where it goes.
    request.add_thronearmydata()->set_armyid(armyID);
    request.set_otherthroneid(otherThroneID);
    send(CMD_WORLD_MAP_MODULE, CTS_MOVE_TO_OTHER_THRONE, request);
}

void WorldMapMgr::ReqMoveToOtherThroneRsp(const tutorial::ThroneDataPB &) {}

void WorldMapMgr::sendCreateNewResource()
{
    tutorial::CreateCityPB request;
    write(*request.mutable_city(), ownCity());
    send(CMD_WORLD_MAP_MODULE, CTS_CREATE_NEWBIE_RESOURCE, request);
}

void WorldMapMgr::ReqCreateNewBlockResourceRsp(const tutorial::CreateCityPB &reply)
{
    // A refusal shows no message here and leaves the point as it was.
    if (reply.err() == Err_None)
        createResourcePoint = MapPoint(reply.point());
}

void WorldMapMgr::sendTouchActivityMonster(MapPoint point)
{
    tutorial::MapDataPB request;
    write(*request.mutable_point(), point);
    send(CMD_WORLD_MAP_MODULE, CTS_SEIZE_ACTIVITY_MONSTER, request);
}

void WorldMapMgr::ReqTouchActivityMonsterRsp(const tutorial::MapDataPB &reply)
{
    // Asked for before the error check, because after a refusal too the tile on screen may be out
    // of date.
    ReqMapData(MapPoint(reply.point()));
    if (reply.err() != Err_None)
        return ErrHandle::Handle(reply.err());
    // Raised before the tip is shown, so that the tip names the new total: with 4 points before,
    // it says 5.
    activityMgr().SetPointByGEB(activityMgr().GetPointByGEB() + 1);
    screens().showTip(i18n("geb_activity_success", {{"num", activityMgr().GetPointByGEB()}}));
}

// Groups the player's staying armies by the building they hold. Those that gather or camp have
// throneId 0 and are skipped, and a building without such an army has no key at all.
std::map<int, std::vector<std::int64_t>> WorldMapMgr::GetThroneArmyIdList() const
{
    std::map<int, std::vector<std::int64_t>> garrisons;
    for (const MapPoint point : ownPoints)
        if (const BlockPtr tile = GetPointData(point))
            for (const MarchRecord &army : tile->stayingArmies())
                if (army.throneId)
                    garrisons[army.throneId].push_back(army.armyInfo.armyID);
    return garrisons;
}
