/*
 * Makes city data in the server's form and plays it to the game. building() fills one entry,
 * city() gathers entries and resources into a whole message, and notice() sends a single changed
 * building in such a message. now() gives the city manager's current city, to see what has come of
 * it.
 */
#pragma once
#include "engine/time/Scheduler.h"
#include "game/core/constants/Build_Cate.h"
#include "game/core/constants/objectCateID.h"
#include "game/core/constants/tiles.h"
#include "game/core/messageParts.h"
#include "game/model/city/CityMgr.h"
#include "proto/BuildPB.pb.h"
#include "support/GameTest.h"

// The player's city, as the server tells of it.
struct CityTest : GameTest {
    using Kind = Build_Cate;

    // A fixed start, so that times reckoned from it are the same in each run: 60 seconds from here
    // is 1,000,060.
    CityTest() { scheduler().setUnixTime(1'000'000); }

    static tutorial::BuildingPB building(std::int64_t kind, int which, int level, std::int64_t timeID = 0,
                                         std::int64_t seconds = 0)
    {
        tutorial::BuildingPB entry;
        write(*entry.mutable_buildingid(), {kind, which});
        entry.mutable_mapblock()->set_lv(level);
        // Time left means that the building is under construction; with 0 seconds the state stays
        // unset, though the time entry is still filled in.
        if (seconds)
            entry.mutable_mapblock()->set_blockstate(int(BlockState::UnderConstruction));
        entry.mutable_timeinfo()->set_timeid(timeID);
        entry.mutable_timeinfo()->set_queuecate(int(BuildingProQue));
        entry.mutable_timeinfo()->set_remaining(seconds);
        return entry;
    }
    static tutorial::CityDataPB city(std::initializer_list<tutorial::BuildingPB> buildings = {},
                                     std::initializer_list<std::pair<std::int64_t, int>> resources = {})
    {
        tutorial::CityDataPB data;
        // The same id in each message, so that a later notice() speaks of the city that was sent
        // before.
        write(*data.mutable_cityid(), {CityOnMap, 7});
        for (const auto &each : buildings)
            *data.add_buildinglist() = each;
        for (const auto &[id, amount] : resources) {
            write(*data.mutable_cityresource()->add_resourcelist(), {id, amount});
        }
        return data;
    }
    void notice(const char *operation, tutorial::BuildingPB changed)
    {
        // changed is a copy, so the caller's entry keeps its own operation and can be used again.
        changed.set_operation(operation);
        say(CMD_CITY_MODULE, STC_UPDATE_BUILDING_DATA, city({changed}));
    }
    // There must be a current city by then, as the result is dereferenced at once.
    static const CityItem &now() { return *cityMgr().GetCurrentCityItem(); }
};
