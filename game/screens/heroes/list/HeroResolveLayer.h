#pragma once
#include "game/screens/heroes/list/HeroGrid.h"
#include <vector>

// The heroes whom the player can do without: they are given up for shards, or turned into experience.
class HeroResolveLayer : public HeroGrid
{
public:
    explicit HeroResolveLayer(Size);

private:
    std::vector<TableRow> cells() override;
    void showBottomCallback() override;
    void convert() const;
};

class HeroResolveCell : public HeroGridCell
{
public:
    void setData(const GridItem &);
};
