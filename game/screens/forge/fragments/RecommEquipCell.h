/*
 * Declares a cell that loads equip_recommend_cell.csb when made and shows a piece once setData has
 * been given its id.
 */
#pragma once
#include "engine/text/Label.h"
#include "engine/widget/Button.h"
#include "game/ui/widgets/LayoutNode.h"

// A piece that is worth forging next.
class RecommEquipCell : public LayoutNode
{
public:
    RecommEquipCell() { UseCSBFile("equip_recommend_cell.csb"); }
    void setData(std::int64_t equipment);

private:
    Part<Button> btn_piece{this, "btn_piece"};
    Part<Panel> img_frame{this, "img_frame"};
    Part<Label> lab_level{this, "lab_level"};
};
