#pragma once
#include "engine/text/Label.h"
#include "engine/widget/Button.h"
#include "game/ui/UIViewController.h"
#include "game/ui/widgets/LayoutNode.h"
#include "game/ui/widgets/TabBar.h"
#include "game/ui/widgets/TableViewController.h"
#include <string>

struct FriendRow {
    std::string name, pos; // pos is a tile: "12,30"
    int id = 0, power = 0;
};

class FriendsLookCell : public LayoutNode
{
public:
    FriendsLookCell() { UseCSBFile("cha_kan_hao_you.csb"); }
    void setData(const FriendRow &);

private:
    Part<Label> lab_name{this, "lab_name"}, lab_id{this, "lab_id"}, lab_power{this, "lab_power"},
        lab_pos{this, "lab_pos"};
};

class FriendsAddCell : public LayoutNode
{
public:
    FriendsAddCell();
    void setData(const FriendRow &row) { lab_name->setText(row.name); }

private:
    Part<Label> lab_name{this, "lab_name"};
    Part<Button> btn_agree{this, "btn_agree"}, btn_refuse{this, "btn_refuse"};
};

// The player's friends, and who would like to be one. Nothing leads here until the server knows of friends:
// the rows are samples.
class FriendsLayer : public SimpleControllerBase
{
    void loadView() override;
    void twoBtnListener(int tab);

    Part<TabBarThreeBtnLayer> tabs{this, "tabs"};
    Part<Node> panel_search{this, "panel_search"};
    Part<TableViewController> list{this, "list"};
};
