/*
 * Keeps one chosen flag id, from which the grid, the preview and the button are drawn.
 */
#pragma once
#include "engine/text/Label.h"
#include "engine/tree/Sprite.h"
#include "engine/widget/Button.h"
#include "game/ui/UIViewController.h"
#include "game/ui/widgets/TableViewController.h"

// The king chooses the flag that flies over the throne.
class SetFlagLayer : public SimpleControllerBase
{
private:
    void loadView() override;
    TableViewController::Rows GetAllResourceCell();
    void select(int flag);
    void showPreview();

    // A flag id, 0 until loadView takes the first flag of the table.
    int selected = 0;
    Part<Sprite> img_preview{this, "img_preview"};
    Part<Label> lab_name{this, "lab_name"};
    Part<Button> btn_use{this, "btn_use"};
    Part<TableViewController> list{this, "list"};
};
