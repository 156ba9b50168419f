#pragma once
#include "game/core/MapPoint.h"
#include "game/core/ObjectId.h"
#include "game/core/TimeInfo.h"
#include "game/core/tables/TableCell.h"
#include "proto/SingleDataPB.fwd.h"
#include "proto/WorldMapPB.fwd.h"
#include <memory>
#include <string>
#include <vector>

struct OtherCity;

// Whose army it is; armyID 0 for none.
struct ArmyInfo {
    std::int64_t armyID = 0, playerID = 0;
    ObjectId cityID;

    ArmyInfo() = default;
    explicit ArmyInfo(const tutorial::ArmyOwnerPB &);
    bool isOwn() const;
};

// An army collects the tile's resource.
struct GatherRecord {
    ArmyInfo armyInfo;
    double resource = 0, maxGather = 0; // when the record came; when the army has finished
    std::shared_ptr<TimeInfo> timeInfo;

    // By now.
    double gathered() const;
};

// An army on its way, one that stays somewhere, or a rally that waits for its armies.
struct MarchRecord {
    std::int64_t queueID = 0;
    ArmyInfo armyInfo;
    BattleQueue_Cate cate = BattleQueue_Err;
    MapPoint out, target;
    std::shared_ptr<TimeInfo> timeInfo = std::make_shared<TimeInfo>();
    std::int64_t declareID = 0;                     // of its rally
    bool beginBattle = false;                       // the rally has set out
    bool gathers = false;                           // it went out to gather
    int throneId = 0;                               // the building of the throne that it holds
    std::shared_ptr<const GatherRecord> gatherData; // of one that gathers
    IdValue lastResource;                           // and what its field had left

    MarchRecord() = default;
    explicit MarchRecord(const tutorial::MarchRecord &);
    // Not held by a tile: the army is under way.
    bool isMarching() const { return queueID != 0; }
    bool isReturning() const { return ::isReturning(cate); }
    // Its troops with the wounded, and without. Only those of the player's own armies are known.
    std::int64_t peopleCount() const;
    std::int64_t peopleNoCount() const;
};

// How the throne, one of its barracks or one of its guardians stands.
struct ThroneRecord {
    int throneID = 0, status = 0; // 1: war; of a guardian: away
    std::int64_t occupant = 0, occupantKingID = 0, occupantHonor = 0, occupantInterval = 0;
    std::shared_ptr<TimeInfo> warTimeInfo, addHonorTimeInfo;
    std::vector<ArmyInfo> throneArmyData;
    int flagID = 0, curThroneMailCount = 0;
    std::string throneDeclaration;
};

// One tile of the kingdom, as the server last told of it. Its times run on by themselves.
class BlockData
{
public:
    BlockData() = default;
    explicit BlockData(const tutorial::MapBlockRecord &);

    MapPoint point;
    MapBlockCate cate = Block_Ldle;
    int blockID = 0;
    int BlockOrd = 0; // of a city's four tiles: 1 is the one that bears it, 0 a single tile
    std::int64_t playerID = 0;
    ObjectId cityID;
    ArmyInfo armyInfo;                                   // of a camp
    std::vector<MarchRecord> battleList, atkList;        // that left from here; that come here
    std::vector<MarchRecord> declareList, beDeclareList; // rallies begun here; against this tile
    std::shared_ptr<GatherRecord> gatherData;            // while an army gathers
    IdValue lastResource;
    std::shared_ptr<TimeInfo> timeInfo; // until a wandering monster leaves
    double progress = 0;                // and the share of its life that it has left
    std::shared_ptr<ThroneRecord> throneData;

    bool isThroneFamily() const
    {
        return cate == Block_Throne || cate == Block_ThroneBarracks || cate == Block_NPCCity;
    }
    // A city's ruler, who camps or gathers there, or the alliance that holds a building of the throne.
    std::int64_t holder() const;
    // The player chose the tile as it was then: the same thing stands there, in the same hands.
    bool isStill(const BlockData &then) const;
    // The tile that bears the city; any other tile bears what stands on it.
    MapPoint anchor() const;
    // That of its owner; 0 without one, or while he isn't known.
    std::int64_t GetAllianceID() const;
    bool belongsToAlly() const;
    // Nothing unless it is a city that is known.
    const OtherCity *GetCityData() const;
    // It is a city under a peace shield.
    bool CheckProtection() const;
    // Somebody gathers armies against it.
    bool getDeclareInfo() const;
    // The player's armies that left from here or come here.
    std::vector<MarchRecord> GetBattleQueue() const;
    // The same for the list of armies: without those of a rally, which shows as one.
    std::vector<MarchRecord> getArmyList() const;
    // The player's armies that stay here: they gather, camp or hold a building of the throne.
    std::vector<MarchRecord> stayingArmies() const;
};
using BlockPtr = std::shared_ptr<const BlockData>;
