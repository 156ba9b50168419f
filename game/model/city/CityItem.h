#pragma once
#include "game/core/constants/heroes.h"
#include "game/core/tables/TableCell.h"
#include "game/model/city/BuildingItem.h"
#include "game/model/city/GoldOreItem.h"
#include "game/model/city/PrisonData.h"
#include "game/rules/troops/Troop.h"
#include "proto/BuildPB.fwd.h"
#include <map>
#include <optional>
#include <vector>

// An army outside the city.
struct CityArmy {
    std::int64_t armyID = 0;
    std::vector<TroopGroup> troopData;

    bool operator==(const CityArmy &) const = default;
};

// The player's city as the server last told of it. What a level is worth follows from the tables.
class CityItem
{
public:
    explicit CityItem(ObjectId id) : id(id) {}

    ObjectId id;
    int Lv = 0;
    BlockState state = BlockState::Normal_State; // Fired: it burns
    int x = 0, y = 0;                            // its tile of the kingdom
    std::map<ObjectId, BuildingItem> buildings;  // those of a kind side by side
    std::map<City_Position, std::vector<ObjectId>> positions;
    std::vector<TroopGroup> troops;
    std::vector<CityArmy> armyList;

    // Buildings. Good until the next news of the city.
    const BuildingItem *GetBuilding(ObjectId) const;
    std::vector<const BuildingItem *> GetBuildings(std::int64_t kind) const;
    // The highest of its kind. Nothing when there is none; below a level, only what stands already, and at
    // the last level that counts too.
    const BuildingItem *GetHighestBuilding(std::int64_t kind) const;
    const BuildingItem *GetBuildingLessThanLv(std::int64_t kind, int level) const;
    int GetBuildingLevel(std::int64_t kind) const;
    bool IsBuildingExist(std::int64_t kind) const { return GetBuildingLevel(kind) > 0; }
    std::int64_t GetBuildingPower() const;

    // What they are good for.
    double GetPercentage(int bonus) const;
    // The troops that they train, heal or hold at once, with the bonus of the heroes in charge.
    std::int64_t GetMarchSize(std::int64_t kind) const;
    std::int64_t GetSlaveLimit() const;
    std::int64_t GetCultureLimit() const; // at least 1
    int GetHeroMaxLev() const;
    // The heroes that may lead armies, and the level of the altar that allows one more, for the n-th time.
    int GetLeadAmryNum(std::int64_t kind) const;
    static std::optional<int> GetArmyUnlockLv(std::size_t n);

    double GetResourceCount(std::int64_t resource) const;

    std::vector<ObjectId> GetHeroListByPosition(City_Position) const;

    const PrisonData &GetPrisonData() const { return prison; }
    const GoldOreItem &getGoldOreItem() const { return goldMine; }
    std::int64_t GetExecutionBuffTime() const { return prison.timeInfo->remaining(); }
    // The bonuses after an execution, as long as they last.
    PairList GetExecuteBuffList() const;
    double GetExecuteBuff(int bonus) const { return valueOf(GetExecuteBuffList(), bonus); }

    // Came with the game's design; nothing depends on it today.
    std::vector<ObjectId> GetHeroList() const; // of all posts

private:
    friend class CityMgr;
    void update(const tutorial::CityDataPB &);
    void setTroops(const tutorial::CityDataPB &);
    void setMapBlock(const tutorial::MapBlockPB &);
    void SetResourceList(const tutorial::ResourceListPB &);
    void setPositions(const tutorial::CityDataPB &);
    void eatFood(); // for one second, however seldom that is

    std::map<std::int64_t, double> resources;
    PrisonData prison;
    GoldOreItem goldMine;
};
