#pragma once
#include <cstdint>

class Owner;
class Player;
class World;
struct GrowPlanRow;
struct ShopGoods;

// Takes the price and gives the goods. An ErrDefine code.
int buy(Player &, const ShopGoods *, std::int64_t count);
// Takes only the price, as for what is used at once.
int payInShop(Player &, const ShopGoods *, std::int64_t count);
// A shop of an event opens for a player or for the whole kingdom, with all its limits anew.
void openShop(Owner &, int shop, std::int64_t seconds);
// One of the three that make up for a loss. His phone learns of it.
void openRevengeShop(Player &, int shop);
// Those of the festivals that run now: a phone that found them closed does not ask again.
void tellFestivalShops(Player &);

// The player has paid for it in the store. The gold that he gets at once.
std::int64_t startPaidPlan(Player &, const GrowPlanRow &);
