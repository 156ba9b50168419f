#pragma once
#include "engine/widget/ScrollView.h"
#include "game/screens/goods/PrizeRows.h"
#include "game/screens/goods/goodsLook.h"
#include "game/screens/heroes/rewards/PopWindownBase.h"
#include <vector>

// All that a chest, a pack or a purchase held, one thing after the other.
//   popupQueue().addToWindow([goods] { return make<ItemPopWindown>(goods); });
class ItemPopWindown : public PopWindownBase
{
public:
    explicit ItemPopWindown(const std::vector<Reward> &);

private:
    void loadItem() override;
    void onCleanup() override;

    std::vector<Reward> itemList;
    const PrizeRows rows;
    Ref<ScrollView> grid = make<ScrollView>();
};
