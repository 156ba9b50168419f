#pragma once
#include <cstdint>

class Player;
struct ShopGoods;

// Takes the price and gives the goods. An ErrDefine code.
int buy(Player &, const ShopGoods *, std::int64_t count);
