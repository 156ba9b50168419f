#pragma once
#include "engine/tree/Sprite.h"
#include "game/core/constants/queues.h"
#include "game/screens/city/buildings/ResourceRewardLayer.h"
#include "game/ui/UIViewController.h"
#include "game/ui/widgets/TimeLoadingBarBase.h"
#include <functional>
#include <memory>

// The research page of a technology: what its next level gives, needs and costs. The player starts it, has it
// done at once for gold, or, while it is researched, makes it shorter.
class TechnologyUpgradeViewController : public SimpleControllerBase
{
public:
    explicit TechnologyUpgradeViewController(std::int64_t technology) : technology(technology) {}

private:
    void loadView() override;
    void RefreshViewInfo();
    void updateState(const std::shared_ptr<const TimeInfo> &research);
    void btnNormalCallback();
    void btnInstantCallback();
    void btnNowCallback();
    // The next level's price in gold.
    void pay(std::function<void()> order);
    // False when the server hasn't opened the technology.
    bool order(ProductionMode);

    const std::int64_t technology;
    Ref<ResourceRewardLayer> needs;
    Part<Sprite> img_building{this, "img_building"};
    Part<Label> lab_name{this, "lab_name"}, lab_cur_level{this, "lab_cur_level"}, lab_des{this, "lab_des"},
        lab_real_time{this, "lab_real_time"}, lab_gold{this, "lab_gold"}, lab_gold_now{this, "lab_gold_now"};
    Part<TimeLoadingBarBase> lb_time{this, "lb_time"};
    Part<Node> panel_needs{this, "panel_needs"}, Panel_All{this, "Panel_All"},
        panel_upgrade{this, "panel_upgrade"}, panel_upgrade_now{this, "panel_upgrade_now"};
    Part<Button> btn_upgrade{this, "btn_upgrade"}, btn_instant_build{this, "btn_instant_build"},
        btn_upgrade_now{this, "btn_upgrade_now"}, btn_mainCiy_help{this, "btn_mainCiy_help"};
};
