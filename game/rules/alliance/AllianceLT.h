#pragma once
#include "game/core/constants/alliance.h"
#include "game/core/tables/TableCell.h"
#include <optional>
#include <vector>

class TableReader;

// What every member gets once the alliance has come so far in a day.
struct AllianceReward {
    int Id = 0;
    alliancePayType Type = alliancePayType::loginType;
    std::int64_t LoginMemberCount = 0; // members who came, or loyalty that they earned
    PairList Reward;

    void read(TableReader &cell);
};

// The levels of the alliance's gifts, its rewards, and the shelves of its shops, whose goods Catalogue knows.
struct AllianceLT {
    static int GetMaxGiftLevel();
    // What a level needs for the next one, and the boxes that it gives; nothing for one that doesn't exist.
    static std::optional<std::int64_t> GetEXP(int lv);
    static int GetGiftCount(int lv);

    static std::vector<AllianceReward> GetActiveOrLogin(alliancePayType);

    // The loyalty shop's goods that need no stock, and a tab of the fund's catalogue, from 1.
    static std::vector<int> GetAlwaysOnSale();
    static bool isAlwaysOnSale(int shopID);
    static std::vector<int> GetAllianceFundShopItemList(int tab);
};
