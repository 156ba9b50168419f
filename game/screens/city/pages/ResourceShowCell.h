#pragma once
#include "engine/text/Label.h"
#include "engine/tree/Sprite.h"
#include "engine/widget/Button.h"
#include "game/core/constants/colors.h"
#include "game/ui/widgets/LayoutNode.h"
#include <functional>
#include <string>

// One figure of a building that makes something, and what the player can do about it.
struct ResourceRow {
    std::string icon, detail, val;
    const char *sign = "Icon_resource_output.png"; // on the icon
    Color fontColor = COLOR_NEW_LABEL_GREEN_COLOR;
    const char *button = nullptr; // its words, if there is one
    bool leadsToMore = false, isEnabled = true;
    int badge = 0; // of the boost behind the figure, in place of a button
    std::function<void()> callback;
    bool isFalling = false; // an arrow says so
};

class ResourceShowCell : public LayoutNode
{
public:
    ResourceShowCell();
    void setData(const ResourceRow &);

private:
    void placeArrow();

    Part<Sprite> img_icon{this, "img_icon"}, img_icon_2{this, "img_icon_2"};
    Part<Label> lab_detail{this, "lab_detail"}, lab_val{this, "lab_val"};
    Part<Button> btn_get{this, "btn_get"}, btn_help{this, "btn_help"}, img_buff{this, "img_buff"},
        btn_down_arrow{this, "btn_down_arrow"};
};
