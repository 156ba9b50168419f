#pragma once
#include "engine/text/Label.h"
#include "engine/widget/Button.h"
#include "engine/widget/ListView.h"
#include "game/core/ViewEvent.h"
#include "game/core/constants/queues.h"
#include "game/model/city/BuildingLogic.h"
#include "game/ui/UIViewController.h"
#include <vector>

class BuildingWheel;
class RequestAndReward;

// The city shows this kind on the slot.
struct BuildPreview {
    std::int64_t buildID = 0;
    int pos = 0;
};
inline constexpr ViewEvent<BuildPreview> event_build_preview;
// The list has closed.
struct PreviewEnd {
    int pos = 0;
    bool isBuild = false; // with an order
};
inline constexpr ViewEvent<PreviewEnd> event_cancel_preview;

// What may be built on an empty slot: the player picks a kind from the wheel, reads what it brings and needs,
// and orders it.
class NewBuildingListViewController : public SimpleControllerBase
{
public:
    // With the kind that a task asks for, if any.
    explicit NewBuildingListViewController(int slot, std::int64_t task_buildID = 0);

private:
    void loadView() override;
    void onCleanup() override;
    std::size_t firstChoice(const std::vector<BuildingLogic::Offer> &);
    void select(std::int64_t kind);
    void refresh();
    void showNeeds(const BuildingLogic::Upgrade &);
    void addCells(std::size_t count, std::size_t columns, const char *layout = "request_and_reward.csb");
    void order(ProductionMode);

    const int slot;
    const std::int64_t task_buildID;
    std::int64_t buildingID = 0;
    ProductionMode mode = PM_Instant; // of the order for gold
    bool isBuilding = false;
    Ref<BuildingWheel> wheel;
    Part<Node> panel_wheel{this, "panel_wheel"}, panel_building{this, "panel_building"};
    Part<Label> lab_name{this, "lab_building_name"}, lab_des{this, "lab_des"}, lab_count{this, "lab_count"},
        lab_free{this, "lab_free"}, lab_gold{this, "lab_gold"};
    Part<ListView> needs{this, "needs"};
    std::vector<Ref<RequestAndReward>> cells; // of the needs
    Part<Button> btn_build{this, "btn_build"}, btn_instant_build{this, "btn_instant_build"},
        btn_more{this, "btn_more"};
};
