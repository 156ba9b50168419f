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
