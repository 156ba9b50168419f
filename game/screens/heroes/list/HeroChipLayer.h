#pragma once
#include "game/screens/heroes/list/HeroGrid.h"
#include <vector>

// The player's shards: ten of a kind call a hero, and any heap can be turned into experience.
class HeroChipLayer : public HeroGrid
{
public:
    explicit HeroChipLayer(Size);

private:
    std::vector<TableRow> cells() override;
    void showBottomCallback() override;
    void askToRecruit() const;
    void convert() const;
};

class HeroChipCell : public HeroGridCell
{
public:
    void setData(const GridItem &);
};
