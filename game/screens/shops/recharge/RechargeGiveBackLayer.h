#pragma once
#include "engine/text/Label.h"
#include "engine/widget/Button.h"
#include "engine/widget/ProgressBar.h"
#include "game/ui/UIViewController.h"
#include "game/ui/widgets/TableViewController.h"

struct PointEvent;

// The month's thank-you: gifts for what the player has paid in it, step by step.
class RechargeGiveBackLayer : public SimpleControllerBase
{
public:
    // Nothing while the server has named none.
    static const PointEvent *event();
    static void sayItIsOver();

private:
    void loadView() override;
    void show();
    void showMilestones(const PointEvent &);
    TableViewController::Rows GetAllResourceCell();

    Part<TableViewController> list{this, "list"};
    Part<Node> marks{this, "marks"};
    Part<ProgressBar> bar_month{this, "bar_month"};
    Part<Label> lab_total{this, "lab_total"}, lab_month{this, "lab_month"};
    Part<Button> btn_more{this, "btn_more"};
};
