#pragma once
#include "game/core/net/CmdPB.h"
#include "game/model/alliance/activities/AllianceExtChange.h"
#include "proto/AllianceShopPB.fwd.h"
#include "proto/AllianceWelfarePB.fwd.h"
#include <map>
#include <vector>

// The alliance's shop: its leaders stock it from the fund, the members buy with their loyalty, and mark with
// a star what they would like to see there. Every answer that isn't a refusal is the module event `shop`.
class AllianceShop : public CmdHandler, public virtual AllianceExtEvents
{
public:
    struct Stock {
        int shopID = 0;
        std::int64_t count = 0;
    };

    void RequestAllianceShop();
    void MarkFeavesShopItem(int shopID);
    void CancleMarkFeavesShopItem(int shopID);
    // Buys from the stock, or from the catalogue into the stock. The answer ends the veil.
    void GetAllianceShopItem(int shopID, std::int64_t count);

    const std::vector<Stock> &AllianceShopItemList() const { return shopItemList; }
    std::int64_t GetShopItemCount(int shopID) const;
    // The members who have marked goods of the catalogue.
    std::vector<std::int64_t> GetfavesMarkInfo(int shopID) const;

protected:
    AllianceShop();
    void forget();

private:
    void shopArrived(const tutorial::AllianceShopPB &);
    void changeStar(int action, int answer, int shopID);
    void loyaltyAdded(const tutorial::LoyaltyDataPB &);
    void loyaltyChanged(const tutorial::LoyaltyDataPB &);
    void fundAdded() {} // it comes with the alliance's record

    std::vector<Stock> shopItemList;
    std::map<int, std::vector<std::int64_t>> favesMarkList;
};
