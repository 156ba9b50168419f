#pragma once
#include "game/core/ModuleEvent.h"
#include "game/core/ModuleMgr.h"
#include "game/core/ObjectId.h"
#include "game/core/net/CmdPB.h"
#include "game/rules/troops/Troop.h"
#include "proto/BuildPB.fwd.h"
#include <map>
#include <vector>

// Troops of one player that reinforce another.
struct EmbassyDetail {
    std::int64_t playerID = 0, targetPlayerID = 0; // whose they are, and whom they reinforce
    bool isArrived = false;
    std::vector<Troop> troopDataList;
    bool operator==(const EmbassyDetail &) const = default;

    // An ally's in the player's city, not the player's in an ally's.
    bool isReceived() const;
};

struct EmbassyData {
    std::int64_t count = 0; // troops in the embassy
    std::vector<EmbassyDetail> embassyDetailList;
    bool operator==(const EmbassyData &) const = default;
};

struct EmbassyChange {
    ObjectId cityid;
};

// The troops that allies have sent into the player's embassy, and the player's own in theirs.
class EmbassyMgr : public Manager, public CmdHandler, public ModuleEvent<EmbassyChange>
{
public:
    EmbassyMgr();
    void Refresh() override { embassys.clear(); }

    void RequestEmbassyList();
    // Nothing before the answer.
    const EmbassyData *GetEmbassyData(ObjectId cityID) const;
    const EmbassyData *GetCurrentEmbassyData() const;
    // The player has troops in this one's city, or on their way to it.
    bool isReinforcing(std::int64_t playerID) const;
    // Food that the allies' troops eat in the player's city in an hour.
    double GetReinforceTroopUpKeep() const;

    // Calls the player's troops back from this ally, and sends this ally's home. The next list shows it.
    void ReqRecallReinforce(std::int64_t playerID);
    void RepatriationReinforceRsp(std::int64_t playerID);

private:
    void EmbassyListRsp(const tutorial::CityDataPB &);
    void recalled() {}

    std::map<ObjectId, EmbassyData> embassys;
};

inline constexpr auto &embassyMgr = sharedMgr<EmbassyMgr>;
