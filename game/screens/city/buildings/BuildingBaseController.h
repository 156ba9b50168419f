#pragma once
#include "game/core/ObjectId.h"
#include "game/ui/UIViewController.h"
#include "game/ui/widgets/TimeLoadingBarBase.h"

struct BuildingChange;

// The page of one of the city's buildings. Its head tells the building's level and what goes on with it; what
// the building is for stands below, in the room that is left.
class BuildingBaseController : public SimpleControllerBase
{
public:
    explicit BuildingBaseController(ObjectId building);

protected:
    void loadView() override;
    void viewDidLoad() override;
    Size room() const override;
    // For buildings that the city can't do without.
    void setbtnDeconstructBright() { btn_deconstruct->setEnabled(false); }

    const ObjectId building;

private:
    void refreshView();
    void refreshTime();
    void cityChanged(const BuildingChange &);
    void btnUpgradeCallback();
    void btnDeconstructCallback();
    void btnSpeedUpCallback();
    void btnCancelCallback();
    void btnMoreInformationCallback();

    std::shared_ptr<const TimeInfo> upgrade; // while it is being built or torn down
    Part<Node> header{this, "header"}, panel_idle{this, "panel_idle"}, panel_busy{this, "panel_busy"};
    Part<Sprite> img_building{this, "img_building"};
    Part<Label> lab_level{this, "lab_level"}, lab_des{this, "lab_des"};
    Part<TimeLoadingBarBase> lb_time{this, "lb_time"};
    Part<Button> btn_upgrade{this, "btn_upgrade"}, btn_deconstruct{this, "btn_deconstruct"},
        btn_speedup{this, "btn_speedup"}, btn_cancel{this, "btn_cancel_build"},
        btn_mainCiy_help{this, "btn_mainCiy_help"};
};
