#pragma once
#include "game/screens/goods/ItemCellLayer.h"
#include <vector>

class ResourceBarLayer;

// What the player has just got flies to where it is kept: gold into the header, resources into their bar, all
// else into the bag. A page has only gold in its head; the flight brings the others along. It begins when it
// is made, and removes itself.
//   addWidgetToCurWindow(make<ItemAndResFlight>(gains), Layer::Windows);
class ItemAndResFlight : public Node
{
public:
    explicit ItemAndResFlight(const std::vector<Reward> &);

private:
    Node *keeperOf(std::int64_t object); // nothing without a main screen
    void bring(Node &keeper, Vec2 place);

    Ref<ResourceBarLayer> stores;
    Ref<Node> bag;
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
