#pragma once
#include "game/screens/goods/goodsLook.h"
#include "game/ui/WindowBase.h"
#include <vector>

class ItemCellLayer;
class ScrollView;

// What the player got, in a grid of three columns; one thing after the other pops in.
class GetItemPopLayer : public WindowBase
{
public:
    explicit GetItemPopLayer(const std::vector<Reward> &);

private:
    void playCellAction(ItemCellLayer &, int index);

    Ref<ScrollView> view;
};
