#pragma once
#include "engine/text/Label.h"
#include "engine/tree/Sprite.h"
#include "engine/widget/Button.h"
#include "engine/widget/ListView.h"
#include "game/core/tables/TableCell.h"
#include "game/ui/UIViewController.h"
#include "game/ui/widgets/LayoutNode.h"

// One of the things that binding an address brings.
class BundingEmailCell : public LayoutNode
{
public:
    explicit BundingEmailCell(const IdValue &reward);

private:
    Part<Label> lab_name{this, "lab_name"}, lab_count{this, "lab_count"};
    Part<Sprite> img_item{this, "img_item"};
};

// Why an e-mail address should belong to the account, and the present for it.
class BundingEmailController : public SimpleControllerBase
{
    void loadView() override;
    void fill();
    void bind();
    void showClaimed();

    Part<ListView> list_reward{this, "list_reward"};
    Part<Button> btn_bunding{this, "btn_bunding"};
};
