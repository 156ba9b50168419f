#pragma once
#include "engine/text/Label.h"
#include "game/ui/UIViewController.h"
#include "game/ui/widgets/TableCell.h"
#include "game/ui/widgets/TableViewController.h"

struct GainRow {
    std::string name, value;
};
class GainViewCell : public TableCell
{
public:
    GainViewCell() { UseCSBFile("ge_ren_zai_yao.csb"); }
    void setData(const GainRow &row)
    {
        lab_name->setText(row.name);
        lab_num->setText(row.value);
    }

private:
    Part<Label> lab_name{this, "lab_name"}, lab_num{this, "lab_num"};
};

// Where the player's bonuses stand: what the city and its heroes bring to the economy and to the armies.
class GainViewController : public SimpleControllerBase
{
public:
    GainViewController();

private:
    void viewDidLoad() override;

    Part<Label> lab_economy{this, "lab_economy"}, lab_army{this, "lab_army"};
    Part<TableViewController> list_economy{this, "list_economy"}, list_army{this, "list_army"};
};
