#pragma once
#include "game/core/tables/TableCell.h"
#include <string>
#include <vector>

class TableReader;

// Where the recharge page shows a pack.
enum class RechargeKind { Row = 0, Offer = 1, Unlisted = 2 };

// Gold for money, and what comes with it.
struct RechargePack {
    int Id = 0, ROriginalAmount = 0; // dollars
    RechargeKind Rtype = RechargeKind::Row;
    std::int64_t RToAmount = 0, ScalesAmount = 0; // all its gold, and how much of that is a bonus
    int Scales = 0;                               // its worth, in percent of its price
    PairList ROther;                              // first a gift for the alliance, then the buyer's goods
    std::string productID;
    int LimitCount = 0, ActivityID = 0, ActivityFlag = 0;

    void read(TableReader &cell);
};

// A plan of the growth fund: bought once, it pays gold day by day.
struct GrowPlanRow {
    int shopID = 0, cond = 0; // dollars; 0 for the plan that costs gold
    std::string productID;
    int scales = 0, totalDays = 0;
    std::int64_t gain = 0, result = 0; // gold at once, and each day

    void read(TableReader &cell);
};

struct RechargeLT {
    static constexpr std::int64_t GoldPlanPrice = 7000;
    // The gold plan can be bought again after so many times its own length.
    static constexpr int GoldPlanRounds = 2;
    // The server's answer to a receipt that the store doesn't vouch for. It isn't sent again.
    static constexpr int WorthlessReceipt = 402;

    static const std::vector<RechargePack> &GetPacks();
    static const RechargePack *GetPack(std::int64_t id);
    // Those that are always on sale, the dearest first.
    static std::vector<RechargePack> GetStandardPacks();

    static const std::vector<GrowPlanRow> &GetPlans();
    static const GrowPlanRow *GetPlan(std::int64_t id);
};
