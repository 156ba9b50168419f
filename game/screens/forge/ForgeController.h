#pragma once
#include "game/screens/city/buildings/BuildingBaseController.h"
#include "game/screens/forge/SmithyPage.h"
#include "game/ui/widgets/MenuCell.h"

struct QueueRecord;

// The smithy: the ways to all that is done with equipment, gems and materials, under the time of what is
// being forged.
class ForgeController : public BuildingBaseController
{
public:
    explicit ForgeController(ObjectId smithy) : BuildingBaseController(smithy, Smithy) {}

private:
    void loadView() override;
    void showTimeLoadingBar();
    void showJob(const QueueRecord &);
    void addGuide();

    Ref<MenuScrollView> menu;
    Ref<TimeLBSpeedUpAndCancelView> bar;
};
