#pragma once
#include "game/core/ObjectId.h"
#include "game/core/constants/Build_Cate.h"
#include "game/core/constants/StateDefine.h"
#include "game/model/goods/GeneralLogic.h"
#include "game/rules/city/BuildingRules.h"
#include <map>
#include <memory>
#include <optional>
#include <vector>

class TimeInfo;
struct BuildingItem;

// What may be built, raised and collected in the city, what it takes and what it brings. The server has the
// last word; these rules spare the player orders that it would refuse.
struct BuildingLogic : BuildingRules {
    // All that the page of a building shows of its next level.
    struct Upgrade {
        std::int64_t InstantCraft = 0; // gold that ends it at once, with what is missing
        std::map<std::int64_t, GeneralLogic::Amount> ResourceCond; // to pay
        std::map<std::int64_t, GeneralLogic::Amount> Preposition;  // buildings and items to have
        std::int64_t OriginalTime = 0, RealTime = 0;               // seconds, without and with bonuses
        std::shared_ptr<const TimeInfo> EndTime; // when all builders are busy: the work that ends first
        PairList Reward;                         // power, hero experience
    };
    struct Answer {
        std::optional<OperateState> state; // nothing for what isn't built in this way, such as the gold mine
        std::optional<Upgrade> data;       // missing at the top level and while the building isn't at rest
    };
    // PrivateID 0: a new building. Without data wanted, the first hindrance ends the search.
    static Answer IsCanUpgradeBuilding(std::int64_t kind, bool isNeedData = true, std::int64_t PrivateID = 0);
    // The work that ends first, when no builder is free.
    static std::shared_ptr<const TimeInfo> checkQueue();
    // The buildings and items that a level needs are there.
    static bool HasPreposition(std::int64_t kind, int level);
    static bool IsCanCreateBuilding(std::int64_t kind);
    // How long taking a building down takes with the bonuses of the city.
    static std::int64_t GetRealTime(std::int64_t seconds);

    // What an empty slot offers, first what can be ordered now.
    struct Offer {
        std::int64_t BuildID = 0;
        bool isCanCreate = false;
    };
    static std::vector<Offer> GetCreateBuildingList(bool isInner);
    // False when the city has the only one that it may have.
    static bool checkOnlyOne(std::int64_t kind);
    static std::int64_t GetBuildingNum(std::int64_t kind);
    // Of the highest that stands, 0 when none does.
    static std::int64_t GetBuildingPrivateID(std::int64_t kind);

    // A building that makes a resource.
    struct FarmInfo {
        std::int64_t Capacity = 0; // of the city
        std::int64_t CanGet = 0, MaxCanGet = 0;
        std::int64_t OutPut = 0, TotalOutPut = 0; // an hour, of this one and of all of its kind
        double UpKeep = 0;                        // food that the troops eat in an hour
    };
    static FarmInfo GetFarmInfo(std::int64_t kind, std::int64_t PrivateID);
    // An hour's output before bonuses and culture.
    static double GetBaseOutput(ObjectId building);
    // So low that the buildings make less.
    static bool IsCultureDown();
    struct ResourceInfo {
        std::int64_t TotalCapacity = 0, TotalOutPut = 0, TotalOwn = 0;
    };
    static ResourceInfo GetResourceInfo(std::int64_t resource);
    struct GoldOreData {
        std::int64_t curGold = 0, goldhour = 0, limit = 0;
    };
    static std::optional<GoldOreData> GetGoldOreData(std::int64_t PrivateID);

    // A building has made more than this share of what it holds.
    static bool isCanReceiveRes(std::int64_t kind, std::int64_t PrivateID, double rate = 0.1);
    // True when the city has no room for more of a resource; the player is told so.
    static bool CheckResourceCapacity(std::int64_t resource, bool isNoTip = false);

    // Came with the game's design; nothing depends on it today.
    static bool IsCanDemolishBuilding(std::int64_t kind, std::int64_t PrivateID);
};
