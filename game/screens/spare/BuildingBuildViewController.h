#pragma once
#include "game/core/constants/queues.h"
#include "game/screens/city/buildings/BuildingUpgradeBaseController.h"

// Begins a building that doesn't stand yet, on a free slot of the city.
class BuildingBuildViewController : public BuildingUpgradeBaseController
{
public:
    BuildingBuildViewController(std::int64_t kind, int place);

private:
    void btnNormalCallback() override { order(PM_Resources); }
    void btnInstantCallback() override { order(PM_Instant); }
    void btnNowCallback() override { order(PM_Replace); }
    void order(ProductionMode) const;

    int place;
};
