#pragma once
#include "engine/text/Label.h"
#include "engine/widget/Button.h"
#include "game/model/alliance/activities/AllianceHelp.h"
#include "game/ui/widgets/LayoutNode.h"
#include "game/ui/widgets/PlayerPortrait.h"

// A member's captured hero: who holds it, where, and for how long the member asks for a rescue.
class AllianceRescueCell : public LayoutNode
{
public:
    AllianceRescueCell();
    void setData(const RescueRequest &);

private:
    void showHolder();
    void showTime();
    void tick();
    std::int64_t secondsLeft() const;

    RescueRequest request;
    bool counting = false; // once both players are known
    Part<Label> lab_des{this, "lab_des"}, lab_name{this, "lab_name"}, lab_point{this, "lab_point"},
        lab_time{this, "lab_time"};
    Part<PlayerPortrait> portrait{this, "portrait"};
    Part<Button> btn_portrait{this, "btn_portrait"}, btn_goto{this, "btn_goto"};
};
