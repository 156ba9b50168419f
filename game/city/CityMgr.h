#pragma once
#include "game/core/IDEvent.h"
#include "game/core/Manager.h"
#include "game/core/ModuleEvent.h"
#include "game/core/QueueOwner.h"
#include <optional>

namespace tutorial
{
class CityDataPB;
}

struct CityItem {
    std::int64_t ObjectID = 0, PrivateID = 0;
    int x = 0, y = 0; // its tile of the kingdom
};

// The player's city: its buildings, stores and posts.
class CityMgr : public Manager, public ModuleEvent<>, public IDEvent<>, public QueueOwner
{
public:
    CityMgr() : QueueOwner{BuildingProQue} {}
    void Refresh() override { city.reset(); }

    // From the player's store; the first one is the city that the player sees.
    void AddData(const tutorial::CityDataPB &);
    // Nothing before the first data of a login.
    const CityItem *GetCurrentCityItem() const { return city ? &*city : nullptr; }

    std::vector<QueueOrder> GetQueueOrders(QueueType) const override { return {}; }

private:
    std::optional<CityItem> city;
};

CityMgr &cityMgr();
