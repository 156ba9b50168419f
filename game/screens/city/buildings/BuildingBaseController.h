#pragma once
#include "game/core/ObjectId.h"
#include "game/core/constants/guides.h"
#include "game/ui/UIViewController.h"
#include "game/ui/widgets/TimeLoadingBarBase.h"
#include <memory>
#include <optional>
#include <string_view>

struct BuildingChange;

// The page of one of the city's buildings. Its head tells the building's level and what goes on with it; what
// the building is for stands below, in the room that is left.
class BuildingBaseController : public SimpleControllerBase
{
public:
    explicit BuildingBaseController(ObjectId building, std::string_view place = "common_bk.csb");

protected:
    void viewDidLoad() override;
    Size room() const override;
    // Whenever a building or a builder's work has changed. A page that overrides it calls this one.
    virtual void refreshView();
    // It shows what can be done here, so it waits until the building stands.
    void startGuide(newGuideID);

    const ObjectId building;

private:
    void refreshTime();
    void celebrateLevel();
    void cityChanged(const BuildingChange &);
    void btnCancelCallback();

    std::optional<int> shownLevel;
    newGuideID waitingGuide = op_NullCate;
    std::shared_ptr<const TimeInfo> upgrade; // while it is being built or torn down
    // Bound apart from the parts of the page below it.
    struct Head : Parts {
    } head;
    Part<Node> header{&head, "header"}, panel_idle{&head, "panel_idle"}, panel_busy{&head, "panel_busy"};
    Part<Node> panel_building{&head, "panel_building"};
    Part<Label> lab_level{&head, "lab_level"}, lab_des{&head, "lab_des"};
    Part<TimeLoadingBarBase> lb_time{&head, "lb_time"};
    Part<Button> btn_upgrade{&head, "btn_upgrade"}, btn_deconstruct{&head, "btn_deconstruct"},
        btn_speedup{&head, "btn_speedup"}, btn_cancel{&head, "btn_cancel_build"},
        btn_mainCiy_help{&head, "btn_mainCiy_help"};
};
