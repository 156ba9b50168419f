#pragma once
#include "game/core/IDEvent.h"
#include "game/core/Manager.h"
#include "game/core/ModuleEvent.h"
#include "game/core/QueueOwner.h"
#include "game/core/constants/StateDefine.h"
#include "game/core/constants/events.h"
#include "game/core/constants/heroes.h"
#include "game/items/ObjectId.h"
#include "game/net/CmdPB.h"
#include <map>
#include <optional>

namespace tutorial
{
class BuildingPB;
class CityDataPB;
class CityDataListPB;
class ResourceListPB;
class NamePB;
}

// event_change_name_success
struct NewCityName {
    std::string newCityName;
};

struct BuildingItem {
    ObjectId id;
    int Lv = 0;
    BlockState state = BlockState::Normal_State;
    std::shared_ptr<TimeInfo> timeInfo; // of what is being built; nothing else
};

struct CityItem {
    std::int64_t ObjectID = 0, PrivateID = 0;
    int x = 0, y = 0; // its tile of the kingdom
    std::map<std::int64_t, double> resources;
    std::vector<BuildingItem> buildings;

    // The highest of its kind; below a level, unless that is the last one. Nothing when there is none.
    const BuildingItem *GetHighestBuilding(std::int64_t kind) const
    {
        return GetBuildingLessThanLv(kind, TopLevel);
    }
    const BuildingItem *GetBuildingLessThanLv(std::int64_t kind, int level) const;
    static constexpr int TopLevel = 30;

    double GetResourceCount(std::int64_t resource) const;
    // How far its heroes can learn.
    int GetHeroMaxLev() const { return TopLevel * 2; }
    std::int64_t GetBuildingPower() const { return 0; }
    // What its buildings add to a bonus.
    double GetPercentage(int /*bonus*/) const { return 0; }
    // What a captured hero's execution adds to it, for a time.
    double GetExecuteBuff(int /*bonus*/) const { return 0; }
};

// The player's city: its buildings, stores and posts.
class CityMgr : public Manager, public CmdHandler, public ModuleEvent<>, public IDEvent<>, public QueueOwner
{
public:
    CityMgr();
    void Refresh() override { city.reset(); }

    // From the player's store; the first one is the city that the player sees.
    void AddData(const tutorial::CityDataPB &);
    // Nothing before the first data of a login.
    const CityItem *GetCurrentCityItem() const { return city ? &*city : nullptr; }
    // The city has moved to another tile.
    void SetCityPos(int x, int y)
    {
        if (city)
            city->x = x, city->y = y;
    }

    // The bonuses that events of these days bring.
    void DifferentActivities() { send(CMD_CITY_MODULE, CTS_REQUEST_LIMIT_ACTIVITY); }
    // The level of the best hero at a post.
    int GetPositionMaxLv(City_Position) const { return 0; }
    // What an event of these days adds, 0 while there is none.
    double getSingleActivites(ActivitiesType) const { return 0; }

    // Finishes for nothing what is nearly built.
    void SpeedUpUpgradeByVip(std::int64_t ObjectID, std::int64_t PrivateID);
    // Collects what a building has made, and those that have something.
    void sendGetBuildingResource(std::int64_t kind, std::int64_t PrivateID);
    std::vector<ObjectId> GetHarvests() const { return {}; }

    std::vector<QueueOrder> GetQueueOrders(QueueType) const override;
    void UpdateTimeQueue(const TimeInfo &) override;
    void ChangeCityName(ObjectId city, const std::string &name);

private:
    void buildingsChanged(const tutorial::CityDataPB &);
    void finishedByVip();
    void renamed(const tutorial::NamePB &);
    void resourcesChanged(const tutorial::CityDataListPB &);
    void take(const tutorial::ResourceListPB &);
    void take(const tutorial::BuildingPB &);

    std::optional<CityItem> city;
};

CityMgr &cityMgr();
