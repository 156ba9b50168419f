#pragma once
#include "engine/text/Label.h"
#include "engine/tree/Sprite.h"
#include "engine/widget/Button.h"
#include "engine/widget/Panel.h"
#include "game/core/constants/events.h"
#include "game/rules/events/ActivityLT.h"
#include "game/ui/UIViewController.h"
#include "game/ui/widgets/PageSymbol.h"
#include "game/ui/widgets/TableViewController.h"
#include <vector>

// The event of a player's first days, one kind at a time: coming every day, power, the castle, recharging
// and the hall of fame.
class NewPlayerActivityViewController : public SimpleControllerBase
{
public:
    explicit NewPlayerActivityViewController(int tab = 0) : indexType(tab) {}

private:
    void loadView() override;
    void turn(int by);
    void initData();
    void refreshTimeView();
    void setPointBarPos();
    Ref<Button> giftOf(const NewEventRow &);
    NewActivityType kind() const
    {
        return tabs.empty() ? NewEvent_Login : tabs[std::size_t(indexType) % tabs.size()];
    }

    std::vector<NewActivityType> tabs; // as they were when the page opened
    int indexType;
    Ref<TableViewController> list;
    NewActivityType listed = NewEvent_Login; // what it shows
    Ref<PageSymbol> dots = make<PageSymbol>();
    Part<Panel> panel_top{this, "panel_top"};
    Part<Sprite> img_top_bg{this, "img_top_bg"};
    Part<Label> lab_firstTitle{this, "lab_firstTitle"}, lab_activityDetail{this, "lab_activityDetail"},
        lab_info{this, "lab_info"}, lab_secondTime{this, "lab_secondTime"},
        lab_curPoint{this, "lab_curPoint"}, lab_ranknum{this, "lab_ranknum"};
    Part<Node> panel_down{this, "panel_down"}, panel_points{this, "panel_points"},
        panel_bar{this, "panel_bar"}, panel_rank{this, "panel_rank"}, panel_list{this, "panel_list"};
};
