#pragma once
#include "engine/text/Label.h"
#include "engine/widget/Button.h"
#include "game/core/ObjectId.h"
#include "game/model/city/BuildingLogic.h"
#include "game/screens/city/buildings/ResourceRewardLayer.h"
#include "game/ui/UIViewController.h"
#include <optional>

// What the next level of a building needs, how long it takes and what it brings. The buttons follow from what
// stands in the way; what they send is up to the page that derives from it.
class BuildingUpgradeBaseController : public SimpleControllerBase
{
protected:
    struct Titles {
        const char *normal, *instant, *now;
    };
    // Without a PrivateID: a building that doesn't stand yet.
    BuildingUpgradeBaseController(ObjectId building, const Titles &);

    void loadView() override;
    void viewDidLoad() override;
    void refreshUpgradeBtn();

    // With resources; at once, for gold; with gold also for the resources that are missing.
    virtual void btnNormalCallback() = 0;
    virtual void btnInstantCallback() = 0;
    virtual void btnNowCallback() = 0;

    const ObjectId id;
    std::optional<BuildingLogic::Upgrade> retData;
    Part<Button> btn_upgrade{this, "btn_upgrade"}, btn_instant_build{this, "btn_instant_build"},
        btn_upgrade_now{this, "btn_upgrade_now"};

private:
    void updateBuildInfo();
    // What the next level changes, as the table of all levels tells it.
    void showGains(int level);

    Titles titles;
    bool wasBarred = false; // the player has been told that nothing can be ordered
    Part<Node> panel_building{this, "panel_building"}, panel_upgrade{this, "panel_upgrade"},
        panel_upgrade_now{this, "panel_upgrade_now"}, panel_rewards{this, "panel_rewards"};
    Part<Label> lab_cur_level{this, "lab_cur_level"}, lab_des{this, "lab_des"},
        lab_real_time{this, "lab_real_time"}, lab_free{this, "lab_free"}, lab_gold{this, "lab_gold"},
        lab_gold_now{this, "lab_gold_now"};
    Part<Label> lab_gain_1{this, "lab_gain_1"}, lab_gain_2{this, "lab_gain_2"},
        lab_gain_value_1{this, "lab_gain_value_1"}, lab_gain_value_2{this, "lab_gain_value_2"};
    Part<Button> btn_mainCiy_help{this, "btn_mainCiy_help"};
    Ref<ResourceRewardLayer> rewards;
};
