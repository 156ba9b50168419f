#pragma once
#include "engine/text/Label.h"
#include "engine/tree/Sprite.h"
#include "engine/widget/Button.h"
#include "game/ui/UIViewController.h"
#include "game/ui/widgets/EmptyListLayer.h"
#include "game/ui/widgets/TableCell.h"
#include "game/ui/widgets/TableViewController.h"

// A player who is blocked, with the button that ends it.
class BlackListCell : public TableCell
{
public:
    BlackListCell();
    void setData(std::int64_t player);

private:
    void show();

    std::int64_t playerID = 0;
    Part<Sprite> img_icon_bg{this, "img_icon_bg"}, img_icon{this, "img_icon"};
    Part<Label> lab_name{this, "lab_name"}, lab_power{this, "lab_power"}, lab_kill{this, "lab_kill"};
    Part<Button> btn_revoke{this, "btn_revoke"};
};

// The players of whom this one doesn't want to hear: their chat and mail are hidden.
class BlackListController : public SimpleControllerBase
{
public:
    BlackListController();

private:
    void viewDidLoad() override;
    TableViewController::Rows GetAllResourceCell() const;

    Part<TableViewController> list{this, "list"};
    Part<EmptyListLayer> nothing{this, "nothing"};
};
