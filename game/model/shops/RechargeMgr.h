#pragma once
#include "game/core/ModuleEvent.h"
#include "game/core/ModuleMgr.h"
#include "game/core/TimeInfo.h"
#include "game/core/ViewEvent.h"
#include "game/core/net/CmdPB.h"
#include "game/model/shops/StorePrices.h"
#include "game/rules/shops/RechargeLT.h"
#include "proto/RechargePB.fwd.h"
#include <algorithm>
#include <string>
#include <vector>

// A pack as the server offers it to this player.
struct RechargeData {
    int id = 0;
    std::string productID, priceStr;
    RechargeKind type = RechargeKind::Row;
    bool fixed = false, isFeatured = false;
    double originalAmount = 0;                   // dollars
    std::int64_t toAmount = 0, scalesAmount = 0; // gold; a row's is without its bonus
    int scales = 0;
    PairList other;
    int count = 0, maxCount = 0; // purchases made and allowed
    int activityID = 0;
    TimeInfo time;

    int left() const { return std::max(0, maxCount - count); }
    bool operator==(const RechargeData &) const = default;
};

// A line of the recharge page.
struct RechargeRow {
    enum Type { Pack = 0, Offline = 2, GrowthFund = 3 } rechargeType = Pack;
    int id = 0;
    bool operator==(const RechargeRow &) const = default;
};

// A purchase was credited; the last one also tells of one that failed.
inline constexpr ViewEvent<> event_refresh_recharge_person, event_UpdateSupShop, event_recharge_data_back;

// Gold for money: what the store offers, and what a purchase brought.
class RechargeMgr : public Manager, public CmdHandler, public ModuleEvent<>, public StorePrices
{
public:
    RechargeMgr();
    void Refresh() override;

    void ReqRechargeList();
    const RechargeData *GetRechargeInfo(int id) const;
    // The ids of the timed offers, the featured ones first.
    const std::vector<int> &getTopRechargeData() const { return offers; }
    const std::vector<RechargeRow> &getBottomRechargeData() const { return rows; }
    std::int64_t getTopRechargeRemainByID(int id) const;
    // Seconds until the offers of these days end.
    std::int64_t GetActivityTime() const { return activity.remaining(); }
    // What the player has paid in all, in dollars.
    double GetRechargeExp() const { return double(exp); }

    // Opens the phone's store. False for a pack that is withdrawn or sold out.
    bool Recharge(int id);
    // The same for what is no pack: a plan of the growth fund.
    void Recharge(const std::string &productID, int id);
    // The server didn't believe a receipt.
    void purchaseRefused();

    // Asks whether players may also buy outside the phone's store.
    void isCanOpenRechargeInfo();
    bool isOfflineLineOpen() const { return isOpenRechargeLine; }

    // Came with the game's design; nothing depends on it today.
    // The packs of an activity first, then the permanent ones.
    const std::vector<RechargeData> &GetRechargeList() const { return packs; }

private:
    void ReqRechargeListRsp(const tutorial::RechargeListPB &);
    void SplitRecharge();
    void addPackRows();
    void RechargeRsp(CommandMessage &);
    int runningTimes() const;

    std::vector<RechargeData> packs;
    std::vector<int> offers;
    std::vector<RechargeRow> rows;
    TimeInfo activity;
    std::int64_t exp = 0;
    bool isOpenRechargeLine = false;
    bool hasOfflineRow = false, hasGrowthRow = false; // each comes with an offer, and outlasts it
    Subscription request, watch;
};

inline constexpr auto &rechargeMgr = sharedMgr<RechargeMgr>;
