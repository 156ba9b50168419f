#pragma once
#include "engine/text/Label.h"
#include "engine/widget/ProgressBar.h"
#include "game/core/ObjectId.h"
#include "game/ui/UIViewController.h"
#include "game/ui/widgets/TableViewController.h"

// The gold mine. Nobody upgrades it: it rises by experience, and works when allies have given it slaves.
class GoldOreController : public SimpleControllerBase
{
public:
    explicit GoldOreController(ObjectId mine) : mine(mine) {}

private:
    void loadView() override;
    void showLevel();
    void explain() const;
    void btnGetCallback() const;
    TableViewController::Rows GetAllResourceCell() const;

    const ObjectId mine;
    Part<Node> panel_building{this, "panel_building"};
    Part<Label> lab_cur_level{this, "lab_cur_level"}, lab_exp_num{this, "lab_exp_num"};
    Part<ProgressBar> progressBar{this, "progressBar"};
    Part<TableViewController> list{this, "list"};
};
