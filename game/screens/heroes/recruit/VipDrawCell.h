#pragma once
#include "game/screens/heroes/recruit/BuyHeroCell.h"
#include <optional>

// The draw of the VIP event, with its hero, the time that is left and the player's rank in it.
class VipDrawCell : public BuyHeroCell
{
public:
    VipDrawCell();

private:
    void setData();
    void updateVipHeroInfo();

    std::optional<std::int64_t> shown; // the hero; 0 for its shadow
};
