#pragma once
#include "game/core/tables/ObjectLT.h"
#include <optional>
#include <string>
#include <vector>

class Realm;
class TableReader;

// Something that a shop sells, once for so much.
struct ShopGoods {
    int shop = 0; // one of the shops of objectCateID
    int Index = 0;
    PairList Cond;
    std::vector<ObjectResult> Result;
    int LimitCount = 0; // how often a player may buy it; 0 is as often as he likes
    PairList oldCond;   // the price before a discount
    int DetailTab = 0;
    std::optional<int> Order;
    int bought = 0; // how often this player has, as far as it is limited

    // What a piece costs in what the shop takes, mostly gold.
    double price() const { return Cond.empty() ? 0 : Cond.front().value; }
    // How many more the player may buy; nothing where there is no limit.
    std::optional<int> left() const;
    // It strengthens troops that nobody can have yet, so nobody pays for it.
    bool isNotOpenYet() const;
    bool operator==(const ShopGoods &) const = default;
    void read(TableReader &cell);
};

// The catalogue of all shops. What is on sale, and for how much, is the server's word; this is what it goes
// by. An unknown shop or number is logged and answered with nothing.
struct Catalogue {
    static const ShopGoods *GetGoods(int good);
    static const ShopGoods *GetGoods(int shop, int good);
    // The goods' numbers in the order of the table.
    static std::vector<int> GetShopIDList(int shop);

    // An activity may make the general shop's goods cheaper or dearer.
    static double todaysPrice(const Realm &, double gold);
    static PairList GetCond(const Realm &, int shop, int good);
    static PairList GetOldCond(int shop, int good);
    static std::vector<ObjectResult> GetResult(int shop, int good);
    static std::optional<int> GetOrder(int shop, int good);

    // The boosts on sale for a bonus.
    static std::vector<const ShopGoods *> GetBuffShopItemList(int bonus);
    // The general shop's goods that are only this object; 0 when it has none.
    static int GetShopIDByGoodID(std::int64_t ObjectID);
};
