/*
 * Handles what a player does with his city: collecting, hurrying buildings, renaming and moving.
 * The handlers check the request, take payment where there is a price, change the player's data
 * and answer with an error code; changed buildings go out through sendChange. beginUpgrade ties a
 * building to a timer whose callbacks look it up again by ID and report it.
 */
#include "game/core/constants/ErrDefine.h"
#include "game/core/constants/OperateType.h"
#include "game/core/constants/StateDefine.h"
#include "localserver/Handlers.h"
#include "localserver/Kingdom.h"
#include "localserver/World.h"
#include "localserver/features/map.h"
#include "localserver/features/orders.h"
#include "localserver/features/player.h"
#include "localserver/features/research.h"
#include "proto/WorldMapPB.pb.h"

namespace
{
// Both parts of the ID must match, since objectid alone is just the kind, as beginUpgrade uses it.
// Gives null when there is none.
tutorial::BuildingPB *find(Player &player, const tutorial::ObjectIDPB &id)
{
    for (auto &building : *player.city.mutable_buildinglist())
        if (building.buildingid().objectid() == id.objectid() &&
            building.buildingid().privateid() == id.privateid())
            return &building;
    return nullptr;
}

void sendChange(const Player &player, const tutorial::BuildingPB &building)
{
    tutorial::CityDataPB notice;
    *notice.mutable_cityid() = player.city.cityid();
    // The operation and the present timer state go into this copy; the player's own building stays
    // as it is.
    auto &entry = *notice.add_buildinglist() = building;
    entry.set_operation("CHANGE");
    *entry.mutable_timeinfo() = player.timeInfo(building.timeinfo().timeid());
    player.send(CMD_CITY_MODULE, STC_UPDATE_BUILDING_DATA, notice);
}

void finishForVip(Player &player, const tutorial::BuildingDataPB &request)
{
    constexpr std::int64_t FreeSeconds = 300;
    const tutorial::BuildingPB *building = find(player, request.buildingid());
    const std::int64_t timeID = building ? building->timeinfo().timeid() : 0;
    // A timer with 300 seconds left may be finished, one with 301 not. A missing building goes
    // through here as time ID 0.
    const bool free = player.running(timeID) && player.timeInfo(timeID).remaining() <= FreeSeconds;
    if (free)
        player.finish(timeID);
    player.answer(CMD_CITY_MODULE, STC_BUING_SPEED_UP_BY_VIP_BACK, request, free ? Err_None : Err_Vip);
}

void collect(Player &player, const tutorial::BuildingDataPB &request)
{
    tutorial::BuildingPB *building = find(player, request.buildingid());
    if (!building || building->resource().resourcelist().empty())
        return player.answer(CMD_CITY_MODULE, STC_COLLECT_GOLD_BACK, request, Err_NOT_USE);
    // The entries stay in the list with value 0, so collecting again at once still succeeds and
    // pays out 0.
    for (auto &stored : *building->mutable_resource()->mutable_resourcelist()) {
        player.change(stored.key(), stored.value(), int(SystemCate::ResourceGet));
        stored.set_value(0);
    }
    player.answer(CMD_CITY_MODULE, STC_COLLECT_GOLD_BACK, request, Err_None);
    sendChange(player, *building);
}

void renameCity(Player &player, const tutorial::NamePB &request)
{
    constexpr int RenameCard = 102007;
    constexpr std::size_t Longest = 60; // bytes
    const bool allowed = !request.namestr().empty() && request.namestr().size() <= Longest;
    // The name is checked first, so a refused one costs no card.
    const int err = !allowed                        ? Err_Name_Repeat
                    : player.pay({{RenameCard, 1}}) ? Err_None
                                                    : Err_ChangeName_Item;
    if (err == Err_None)
        player.cityName = request.namestr();
    player.answer(CMD_CITY_MODULE, STC_CHANGE_CITY_NAME_BACK, request, err);
}

void moveCity(Player &player, const tutorial::MoveCityPB &request)
{
    constexpr int RandomPortal = 102003, ChosenPortal = 102004;
    // A reference to the city's own position, which is overwritten below. The old point is
    // therefore copied into the reply and into before while it is still there.
    auto &place = *player.city.mutable_mapblock()->mutable_posinfo();
    tutorial::MoveCityPB reply = request;
    *reply.mutable_out() = place;
    const auto answer = [&](int err) { player.answer(CMD_CITY_MODULE, STC_MOVE_CITY_BACK, reply, err); };

    const MapPoint before(place);
    MapPoint target(request.target());
    // A random move first tries the requested target and draws new points only while the place is
    // taken. The remainders keep x below MapMaxX and y below MapMaxY.
    while (request.randmove() && !Kingdom::isFree(player.world, target))
        target = {int(player.world.newID() * 7919 % MapMaxX), int(player.world.newID() * 6271 % MapMaxY)};
    if (!Kingdom::isFree(player.world, target))
        return answer(Err_MapPoint_Target);
    // Payment is the last check, so a move refused for its target costs no portal.
    if (!player.pay({{request.randmove() ? RandomPortal : ChosenPortal, 1}}))
        return answer(Err_Not_Enough);
    place.set_x(target.x);
    place.set_y(target.y);
    *reply.mutable_target() = place;
    answer(Err_None);
    for (const auto &[id, other] : player.world.everybody())
        sendRecord(*other, player);
    tellOfCity(player.world, before);
    tellOfCity(player.world, target);
}

void embassy(Player &player)
{
    tutorial::CityDataPB reply;
    *reply.mutable_cityid() = player.city.cityid();
    reply.mutable_embassydata()->set_count(0);
    player.answer(CMD_CITY_MODULE, STC_REQUEST_EMBASSY_LIST_BACK, reply, Err_None);
}
}

// Upgrades the first building of that kind in the list; without one nothing starts.
void beginUpgrade(Player &player, int kind, std::int64_t seconds)
{
    for (auto &building : *player.city.mutable_buildinglist()) {
        if (building.buildingid().objectid() != kind)
            continue;
        // The callbacks run later, so they hold a copy of the ID and not a pointer into the list.
        const tutorial::ObjectIDPB id = building.buildingid();
        building.mutable_mapblock()->set_blockstate(int(BlockState::UnderConstruction));
        building.mutable_timeinfo()->set_timeid(player.start({
            .queue = BuildingProQue,
            .seconds = seconds,
            .ended =
                [&player, id](bool finished) {
                    tutorial::BuildingPB &done = *find(player, id);
                    done.mutable_mapblock()->set_blockstate(int(BlockState::Normal_State));
                    // Work that did not finish ends here too and leaves the level as it was: a
                    // building of level 4 becomes 5 or stays 4.
                    done.mutable_mapblock()->set_lv(done.mapblock().lv() + (finished ? 1 : 0));
                    done.clear_timeinfo();
                    sendChange(player, done);
                    openTechnologies(player);
                },
            .hastened = [&player, id] { sendChange(player, *find(player, id)); },
        }));
        return;
    }
}

void cityRequests(Handlers &on)
{
    on.on(CMD_CITY_MODULE, CTS_BUING_SPEED_UP_BY_VIP, finishForVip);
    on.on(CMD_CITY_MODULE, CTS_COLLECT_GOLD, collect);
    on.on(CMD_CITY_MODULE, CTS_CHANGE_CITY_NAME, renameCity);
    on.on(CMD_CITY_MODULE, CTS_MOVE_CITY, moveCity);
    on.on(CMD_CITY_MODULE, CTS_REQUEST_EMBASSY_LIST, embassy);
}
