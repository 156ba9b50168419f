#pragma once
#include "engine/tree/Sprite.h"
#include "game/ui/WindowBase.h"

// Where a rally's leader pays for one more slot.
class OpenHelpSlotWindow : public WindowBase
{
public:
    OpenHelpSlotWindow(std::int64_t oid, std::int64_t need);

private:
    Part<Sprite> img_icon{this, "img_icon"};
    Part<Label> lab_name{this, "lab_name"}, lab_desc{this, "lab_desc"}, lab_own{this, "lab_own"};
    Part<Button> btn_get{this, "btn_get"}, btn_open{this, "btn_open"};
};
