#pragma once
#include "game/screens/goods/ItemCellLayer.h"
#include <vector>

// What the player has just got flies to where it is kept: gold into the header, resources into their bar, all
// else into the bag. It begins when it is made, and removes itself.
//   addWidgetToCurWindow(make<ItemAndResFlight>(gains), Layer::Windows);
class ItemAndResFlight : public Node
{
public:
    explicit ItemAndResFlight(const std::vector<Reward> &);
};

// One of them, with its trail.
class FlyItemCellLayer : public ItemCellLayer
{
public:
    explicit FlyItemCellLayer(const Reward &);
};

// A coin of a resource that rolls from a building into the bar and makes it count up.
class ResourceRollCell : public Node
{
public:
    struct Harvest {
        int key = 0;                      // the resource
        std::int64_t Max = 0, single = 0; // all that is gathered, and what is there when this coin arrives
    };
    explicit ResourceRollCell(const Harvest &);
    void playMoveAction();

private:
    Harvest harvest;
};
