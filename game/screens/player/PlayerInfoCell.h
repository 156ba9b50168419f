/*
 * Shows one line of a profile, with texts that arrive already formatted and translated.
 */
#pragma once
#include "engine/text/Label.h"
#include "engine/tree/Sprite.h"
#include "game/ui/widgets/LayoutNode.h"
#include <string>

// A number of the profile, and what it counts.
struct PlayerInfoRow {
    // Rows are made with braces in this order. All three are strings, so a swap would still
    // compile.
    std::string value, name, picture;
};
class PlayerInfoCell : public LayoutNode
{
public:
    PlayerInfoCell() { UseCSBFile("zhi_liao_huadong.csb"); }
    void setData(const PlayerInfoRow &row)
    {
        lab_name->setText(row.name);
        lab_value->setText(row.value);
        img_icon->setPicture(row.picture);
    }

private:
    Part<Sprite> img_icon{this, "img_icon"};
    Part<Label> lab_name{this, "lab_name"}, lab_value{this, "lab_value"};
};
