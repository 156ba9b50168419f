#pragma once
#include "game/core/ObjectId.h"
#include "game/core/TimeInfo.h"
#include "game/core/constants/StateDefine.h"
#include "proto/BuildPB.fwd.h"
#include <map>
#include <memory>

// One building of the player's city.
struct BuildingItem {
    explicit BuildingItem(ObjectId id) : id(id) {}

    ObjectId id; // its kind (Build_Cate), and which one of them
    int Lv = 0;  // 0 until it stands
    BlockState state = BlockState::Normal_State;
    int place = 0; // the slot of the city on which it stands
    // While it is built, raised or taken down.
    std::shared_ptr<TimeInfo> timeInfo = std::make_shared<TimeInfo>();

    bool isBusy() const { return timeInfo->remaining() > 0; }
    // What it has made and nobody has collected, and how much of it there is room for.
    std::int64_t GetResource(std::int64_t resource) const;
    std::int64_t getCapacity() const;

    void take(const tutorial::BuildingPB &);
    void SetResource(const tutorial::ResourceListPB &);
    // Tells everybody whose list of running times changes by it.
    void SetTimeInfo(const TimeInfo &);

private:
    std::map<std::int64_t, std::int64_t> resource;
};
