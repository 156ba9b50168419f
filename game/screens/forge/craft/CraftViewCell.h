#pragma once
#include "engine/text/Label.h"
#include "engine/widget/Button.h"
#include "game/model/forge/EquipGemLogic.h"
#include "game/ui/widgets/LayoutNode.h"
#include "game/ui/widgets/TimeLoadingBarBase.h"

// A design in the list: what it takes, and whether it can be forged now or is being forged.
class CraftViewCell : public LayoutNode
{
public:
    CraftViewCell();
    void setData(const DesignEntry &);
    void btnClickCheck() const;
    Button &button() const { return *btn_craft; }

private:
    std::int64_t design = 0;
    Part<Panel> img_frame{this, "img_frame"};
    Part<Label> lab_name{this, "lab_name"}, lab_level{this, "lab_level"}, lab_material{this, "lab_material"},
        lab_state{this, "lab_state"};
    Part<TimeLoadingBarBase> lb_time{this, "lb_time"};
    Part<Button> btn_craft{this, "btn_craft"};
};
