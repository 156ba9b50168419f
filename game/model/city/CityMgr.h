#pragma once
#include "engine/base/Subscription.h"
#include "engine/base/find.h"
#include "game/core/IDEvent.h"
#include "game/core/ModuleEvent.h"
#include "game/core/ModuleMgr.h"
#include "game/core/ViewEvent.h"
#include "game/core/constants/events.h"
#include "game/core/constants/queues.h"
#include "game/core/net/CmdPB.h"
#include "game/model/city/CityItem.h"
#include "game/model/queues/QueueOwner.h"
#include "proto/BuildPB.fwd.h"
#include "proto/NamePB.fwd.h"
#include "proto/PrisonPB.fwd.h"
#include <map>
#include <optional>
#include <string>
#include <tuple>
#include <vector>

struct BuildingChange {
    OperateType type = OperateType::CHANGE;
    std::int64_t ObjectID = 0, PrivateID = 0;
};

// For some days something is cheaper or brings more.
struct LimitActivity {
    ActivitiesType id{};
    std::int64_t beginTime = 0, endTime = 0; // on the server's clock
    double result = 0;                       // 0.05 is 5 %
    std::vector<int> other;                  // the hero whom it is about
    bool operator==(const LimitActivity &) const = default;
};

// A player who holds one of ours asks for a ransom.
struct Extortion {
    std::int64_t playerID = 0;
    ObjectId heroID;
    std::int64_t money = 0;
};

// The answer to a harvest, with what it brought unless it was refused.
struct Harvest {
    ObjectId build;
    std::optional<IdValue> res;
};
inline constexpr ViewEvent<Harvest> event_get_resource;
// The castle rises.
struct BuildingUpgradeBack {
    int Error = 0;
};
inline constexpr ViewEvent<BuildingUpgradeBack> event_buildingUpgrade_Back;
// Slaves were sent to an ally's gold mine, or refused.
struct DonationBack {
    bool isSuccess = false;
    std::int64_t beHelpId = 0; // the owner of the mine
    std::int64_t slaves = 0;   // that it took
};
inline constexpr ViewEvent<DonationBack> event_Donate_Sliave_Back;

// There is more or less in the city's stores, or in this building.
inline constexpr ViewEvent<> event_Update_AllResource_back;
inline constexpr ViewEvent<ObjectId> event_Update_Resource_back;
// The prison: who is in it, the time of an execution, a ransom that was asked for or paid.
inline constexpr ViewEvent<> event_refresh_prison_data, enven_refresh_execute_time,
    event_prison_extortion_send, event_prison_extortion_payment;
inline constexpr ViewEvent<> event_Power_Update, event_Produce_Gold_Ore_Back, event_guide_state_refresh,
    event_different_activity_time_back;

// The player's city: what stands in it, what lies in its stores, who holds its posts. All orders about it go
// through here; what comes of them arrives with the server's news of the city.
class CityMgr : public Manager,
                public CmdHandler,
                public ModuleEvent<BuildingChange>, // a building came, changed or went
                public IDEvent<>,                   // the city as a whole changed
                public QueueOwner
{
public:
    CityMgr();
    void Refresh() override;

    // From the player's store. A city that is added is the one that the player sees; one that is set is told
    // whole, and has only the buildings that it names.
    void SetData(const tutorial::CityDataPB &);
    void AddData(const tutorial::CityDataPB &);
    void UpdateData(const tutorial::CityDataPB &);
    // Nothing before the first data of a login.
    const CityItem *GetCurrentCityItem() const { return findIn(cities, current); }
    // The same, and an empty city before that data.
    const CityItem &city() const;
    int castleLevel() const;
    ObjectId GetCurrentCityID() const { return current; }
    // For the opening scene, which shows a city of its own for a while.
    CityItem &AddCityItemByCityID(ObjectId id) { return cities.try_emplace(id, id).first->second; }
    void SetCurrentCityID(ObjectId id) { current = id; }
    void ReduceCityItemByCityID(ObjectId id) { cities.erase(id); }
    // Good until the next news of the city.
    const BuildingItem *GetBuilding(ObjectId) const;
    // The city has moved to another tile.
    void SetCityPos(int x, int y);
    // The level of the best hero at a post, 0 when nobody holds it.
    int GetPositionMaxLv(City_Position) const;
    // The server has given a hero a post. One who made room for it takes the post that the hero had.
    void SetPosition(ObjectId hero, ObjectId replaced, City_Position);

    // Buildings. `place` is a slot of the city. The rules (BuildingLogic) and the player's consent come
    // first.
    void CreateBuilding(std::int64_t kind, int place, ProductionMode);
    void UpgradeBuilding(std::int64_t kind, std::int64_t PrivateID, ProductionMode);
    void DemolishBuilding(std::int64_t kind, std::int64_t PrivateID, ProductionMode);
    // Finishes for nothing what is nearly built.
    void SpeedUpUpgradeByVip(std::int64_t kind, std::int64_t PrivateID);
    // Collects what it has made, unless the city has no room for more.
    void sendGetBuildingResource(std::int64_t kind, std::int64_t PrivateID);
    // The buildings whose stores are worth a visit.
    std::vector<ObjectId> GetHarvests() const;

    void ChangeCityName(ObjectId city, const std::string &name);
    // Brings the city's culture back for gold.
    void sendResumeCulture();

    // Prisoners, by their index, for whom a ransom can be asked; and one paid for heroes of ours.
    void ReleaseHero(int index);
    void ExecuteHero(int index);
    void HeroExtortion(int index);
    void extortionPayment(std::int64_t playerID, std::int64_t money, ObjectId hero);

    // The gold mine, and slaves for another player's.
    void ProduceGoldOre();
    void DonateSliave(std::int64_t playerID, std::int64_t slaves);

    // What is cheaper or better these days: asks the server, and what an event adds now, 0 while there is
    // none. The shown value has two decimals.
    void DifferentActivities();
    const std::vector<LimitActivity> &getDifferentActivitiesList() const { return activities; }
    double getSingleActivites(ActivitiesType) const;
    double getExactActivites(ActivitiesType) const;

    std::vector<QueueOrder> GetQueueOrders(QueueType) const override;
    void UpdateTimeQueue(const TimeInfo &) override;

    // Came with the game's design; nothing depends on it today.
    const std::optional<Extortion> &getExtorttionList() const { return extortion; }

private:
    CityItem *currentCity() { return findIn(cities, current); }
    void order(int action, std::int64_t kind, std::int64_t PrivateID, std::optional<ProductionMode> = {});
    void aboutPrisoner(int action, int index);
    void setPrisonData(CityItem &, const tutorial::PrisonDataPB &);
    void showExecuteBuff(const CityItem &) const;

    using BuildingLooks = std::map<ObjectId, std::tuple<int, BlockState, std::int64_t>>; // level, state, time
    static BuildingLooks lookAt(const CityItem &);
    void tellWhatChanged(const BuildingLooks &before, const BuildingLooks &now) const;
    void buildingsChanged(const tutorial::CityDataPB &);
    void resourcesChanged(const tutorial::CityDataListPB &);
    void troopsChanged(const tutorial::CityDataPB &);
    void stateChanged(const tutorial::CityDataPB &);
    void prisonChanged(const tutorial::CityDataPB &);
    void created(const tutorial::BuildingDataPB &);
    void upgraded(const tutorial::BuildingDataPB &);
    void collected(const tutorial::BuildingDataPB &);
    void renamed(const tutorial::NamePB &);
    void executed(const tutorial::PrisonRequestPB &);
    void ransomAsked(const tutorial::BlackailHeroPB &);
    void ransomPaid(const tutorial::BlackailHeroPB &);
    void donated(const tutorial::GoldMineDonatePB &);
    void activitiesArrived(const tutorial::LimitActivityListPB &);

    std::map<ObjectId, CityItem> cities;
    ObjectId current;
    int levelBefore = 1;            // of the castle, when its upgrade was ordered
    std::optional<IdValue> harvest; // of the building that is being collected
    bool hasExecuted = false;       // the next news of the prison tells what it brought
    std::optional<Extortion> extortion;
    std::vector<LimitActivity> activities;
    Subscription meals;
};

inline constexpr auto &cityMgr = sharedMgr<CityMgr>;
