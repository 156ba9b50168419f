#pragma once
#include "engine/widget/ListView.h"
#include "game/model/goods/GeneralLogic.h"
#include <map>
#include <memory>
#include <string>

class TimeInfo;

// What the next level of a building or technology needs: other levels, a free queue, and resources. What is
// missing has a button that leads to where there is more.
class ResourceRewardLayer : public ListView
{
public:
    struct Needs {
        std::map<std::int64_t, GeneralLogic::Amount> Preposition, ResourceCond;
        std::string busyWith;                 // what goes on in the queue; empty when it is free
        std::shared_ptr<const TimeInfo> time; // of that
        PairList Reward;                      // what it brings, last in the list
    };
    explicit ResourceRewardLayer(Size = {});
    void setUpgradeInfo(const Needs &);
};
