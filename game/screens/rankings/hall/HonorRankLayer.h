#pragma once
#include "game/ui/widgets/MenuCell.h"

struct HonorFirsts;

// The groups of honour targets, each with the number of places that the player holds in it.
class HonorRankLayer : public MenuScrollView
{
public:
    explicit HonorRankLayer(Size);

private:
    void showGroups();
    void openGroup(const HonorFirsts &);
};
