#pragma once
#include "game/core/ObjectId.h"
#include "game/screens/city/scene/HarvestIcon.h"
#include <functional>

// The balloon that tells of something that waits in a building: work that can be finished for nothing, a
// free draw of heroes, dust, gold, or the growth fund. A tap leads to it.
class BuildingIcon : public HarvestIcon
{
public:
    explicit BuildingIcon(ObjectId building);

    void refresh();

private:
    struct Waiting {
        const char *name = "", *picture = nullptr;
        std::function<void()> action;
    };
    Waiting whatWaits();
    Waiting goldMine() const;
    static Waiting growthFund();
    void openPage() const;
    void clickFreeBuildingsBtn(); // finishes for nothing what is nearly built

    const ObjectId building;
};
