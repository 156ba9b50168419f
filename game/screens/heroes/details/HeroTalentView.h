/*
 * Declares a page bound to one hero for as long as it lives. It stores the hero's id, while the
 * show methods take the HeroItem as an argument, so no member points to an item that may go away.
 */
#pragma once
#include "engine/text/Label.h"
#include "engine/tree/Sprite.h"
#include "engine/widget/Button.h"
#include "engine/widget/ProgressBar.h"
#include "game/core/ObjectId.h"
#include "game/ui/UIViewController.h"
#include "game/ui/widgets/TableViewController.h"

// The name is enough here, since the class only takes references to it.
class HeroItem;

// A hero's next star: the shards that it takes, and the talent, the power and the properties that it brings.
class HeroTalentView : public SimpleControllerBase
{
public:
    explicit HeroTalentView(ObjectId hero) : hero(hero) {}

private:
    void loadView() override;
    void show(const HeroItem &);
    void showShards(const HeroItem &);
    TableViewController::Rows GetAllResourceCell() const;
    void askToRaise();
    void raise();
    void follow();

    // Const: another hero needs another page, not a change of this one.
    const ObjectId hero;
    int star = 0; // that the page shows
    Part<Label> lab_level{this, "lab_level"}, lab_name{this, "lab_name"}, lab_nature{this, "lab_nature"},
        lab_chip{this, "lab_chip"};
    Part<Node> panel_role{this, "panel_role"}, panel_rise{this, "panel_rise"}, panel_now{this, "panel_now"},
        panel_next{this, "panel_next"}, panel_max{this, "panel_max"};
    Part<Sprite> img_chip{this, "img_chip"}, img_chip_frame{this, "img_chip_frame"};
    Part<ProgressBar> pro_chip{this, "pro_chip"};
    Part<Button> btn_upgrade{this, "btn_upgrade"}, btn_info{this, "btn_info"};
    Part<TableViewController> list{this, "list"};
};
