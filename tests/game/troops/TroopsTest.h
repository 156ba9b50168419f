/*
 * Builds protobuf messages about troops, training and healing and hands them to serverSays, as if
 * the server had sent them. Troops are described as Squadrons, which addGroups writes into a
 * city's message. Orders are made by underWay, which serves training and healing alike.
 */
#pragma once
#include "game/core/constants/troops.h"
#include "game/core/messageParts.h"
#include "game/model/troops/BarracksMgr.h"
#include "proto/ArmyPB.fwd.h"
#include "proto/BuildPB.fwd.h"
#include "proto/TroopPB.pb.h"
#include "support/CityTest.h"
#include <vector>

// The defaults let a test write {Militia, 100} for idle troops of level 1.
struct Squadron {
    std::int64_t troop = 0, count = 0;
    TroopState state = TroopState::Troop_Idle;
    int level = 1;
};

inline void addGroups(google::protobuf::RepeatedPtrField<tutorial::TroopGroupPB> &groups,
                      const std::vector<Squadron> &troops)
{
    // Each squadron gets a group of its own with one entry; squadrons of the same state aren't
    // merged.
    for (const Squadron &each : troops) {
        auto &group = *groups.Add();
        group.set_state(int(each.state));
        auto &entry = *group.add_troopdata();
        entry.set_troopid(int(each.troop));
        entry.set_lv(each.level);
        entry.set_count(each.count);
    }
}

// The server tells of the troops at home, and of one army in the field.
inline void muster(const std::vector<Squadron> &atHome, const std::vector<Squadron> &marching = {})
{
    tutorial::CityDataPB notice = CityTest::city();
    addGroups(*notice.mutable_troopdata(), atHome);
    // The army is added even when marching is empty, and then has no groups.
    addGroups(*notice.add_armylist()->mutable_troopdata(), marching);
    serverSays(CMD_TROOP_MODULE, STC_UPDATE_TROOP_CENTER, notice);
}

// Order may be either message type, since both have a timeinfo and a list of troops under the same
// names.
template <class Order = tutorial::TroopProductPB>
Order underWay(QueueType queue, std::int64_t timeID, std::int64_t troop, std::int64_t count)
{
    Order order;
    order.mutable_timeinfo()->set_timeid(timeID);
    order.mutable_timeinfo()->set_queuecate(int(queue));
    // Remaining equals interval, so the order has its whole time before it.
    order.mutable_timeinfo()->set_remaining(600);
    order.mutable_timeinfo()->set_interval(600);
    write(*order.add_troop(), {troop, count});
    return order;
}

inline void trains(QueueType queue, std::int64_t timeID, std::int64_t troop, std::int64_t count)
{
    tutorial::TroopProductDataPB orders;
    *orders.add_troopproductlist() = underWay(queue, timeID, troop, count);
    serverSays(CMD_TROOP_MODULE, STC_TROOP_PRODUCT_DATA_BACK, orders);
}

inline void heals(std::initializer_list<std::int64_t> timeIDs)
{
    tutorial::CureTroopListPB orders;
    // The orders differ in their id alone. An empty list sends a message without orders.
    for (const std::int64_t timeID : timeIDs)
        *orders.add_curetrooplist() = underWay<tutorial::CureTroopPB>(CureProQue, timeID, Militia, 10);
    serverSays(CMD_TROOP_MODULE, STC_REQUEST_CURE_TROOP_LIST_BACK, orders);
}
