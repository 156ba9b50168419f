#pragma once
#include "engine/tree/Sprite.h"
#include "game/ui/WindowBase.h"

// A technology in a window: what it gives now and what its next level adds.
class TechnologyPopLayer : public WindowBase
{
public:
    explicit TechnologyPopLayer(std::int64_t technology);

private:
    void initData();
    void btnStudyCheck();

    const std::int64_t technology;
    Part<Sprite> img_icon{this, "img_icon"};
    Part<Label> lab_level{this, "lab_level"}, lab_desc{this, "lab_desc"},
        lab_curr_buff{this, "lab_curr_buff"}, lab_next_buff{this, "lab_next_buff"},
        lab_max_level{this, "lab_max_level"};
    Part<Node> layer_not_max{this, "layer_not_max"}, layer_max{this, "layer_max"};
    Part<Button> btn_more_info{this, "btn_more_info"}, btn_more_info_max{this, "btn_more_info_max"},
        btn_study{this, "btn_study"};
};
