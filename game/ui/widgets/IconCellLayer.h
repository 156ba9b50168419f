#pragma once
#include "engine/tree/Sprite.h"
#include "engine/widget/Panel.h"
#include "game/ui/widgets/LayoutNode.h"
#include <functional>
#include <string>

// A portrait that the player may choose.
struct PortraitChoice {
    int iconID = 0; // 0: an empty place
    std::string icon, frame;
    bool isSelecte = false; // the one in use
    std::function<void(int iconID)> listener;
};

class IconCellLayer : public LayoutNode
{
public:
    IconCellLayer() { UseCSBFile("icon_cell.csb"); }
    void setData(const PortraitChoice &);

private:
    Part<Panel> img_icon_bg{this, "img_icon_bg"};
    Part<Sprite> img_frame{this, "img_frame"}, img_icon{this, "img_icon"}, img_select{this, "img_select"};
};
