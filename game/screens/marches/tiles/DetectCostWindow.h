#pragma once
#include "engine/tree/Sprite.h"
#include "game/core/MapPoint.h"
#include "game/ui/WindowBase.h"
#include <string>

// Before scouts set out: where to, and what they ask for it.
class DetectCostWindow : public WindowBase
{
public:
    explicit DetectCostWindow(MapPoint, const std::string &cityIcon = "30000_1.png");

private:
    Part<Sprite> img_block{this, "img_block"};
    Part<Label> lab_pos{this, "lab_pos"}, lab_desc{this, "lab_desc"}, lab_fee{this, "lab_fee"};
    Part<Button> btn_cancel{this, "btn_cancel"}, btn_sure{this, "btn_sure"};
};
