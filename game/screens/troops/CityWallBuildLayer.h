#pragma once
#include "game/screens/troops/TroopTrainLayer.h"
#include "game/ui/widgets/TableViewController.h"

class TroopLockLayer;

// The wall's traps: all kinds in a grid, and under it what the player can do about the chosen one.
class CityWallBuildLayer : public Node
{
public:
    explicit CityWallBuildLayer(Size);
    ~CityWallBuildLayer() override;

private:
    TableViewController::Rows GetAllResourceCell();
    void btnTroopCheck(std::int64_t trapID);
    // The same, and brings it into view. News scroll nothing.
    void choose(std::int64_t trapID);

    std::int64_t selected = 0;
    Ref<TableViewController> grid;
    Ref<TroopTrainLayer> trainLayer = make<TroopTrainLayer>();
    Ref<TroopLockLayer> lockLayer;
};
