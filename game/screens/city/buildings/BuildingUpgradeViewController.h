#pragma once
#include "game/core/constants/queues.h"
#include "game/screens/city/buildings/BuildingUpgradeBaseController.h"

// The page on which the player begins a building's next level.
class BuildingUpgradeViewController : public BuildingUpgradeBaseController
{
public:
    explicit BuildingUpgradeViewController(ObjectId building);

private:
    void btnNormalCallback() override;
    void btnInstantCallback() override { payWithGold(PM_Instant); }
    void btnNowCallback() override { payWithGold(PM_Replace); }

    // Once the player has agreed, unless that is asked no more.
    void payWithGold(ProductionMode);
    void order(ProductionMode);
    void leave();
};

// Pushes it, or says that the building has no next level.
void openUpgradePage(ObjectId building);

// The same for a building that doesn't stand yet, on a free slot of the city.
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
