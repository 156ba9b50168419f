#pragma once
#include "engine/widget/TextField.h"
#include "game/model/map/CollectSiteMgr.h"
#include "game/ui/WindowBase.h"

// The player names a place that he wants to keep, or leaves it the name that it has.
class CollectRemarkWindow : public WindowBase
{
public:
    explicit CollectRemarkWindow(BookmarkRecord);

private:
    void changed();

    BookmarkRecord site;

    Part<TextField> input_name{this, "input_name"};
    Part<Label> lab_pos{this, "lab_pos"};
    Part<Button> btn_sure{this, "btn_sure"}, btn_cancel{this, "btn_cancel"};
};
