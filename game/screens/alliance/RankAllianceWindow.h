#pragma once
#include "engine/text/Label.h"
#include "engine/widget/Button.h"
#include "game/model/alliance/AllianceInfo.h"
#include "game/ui/WindowBase.h"

// What can be done about an alliance in a ranking: look at it, or join. One of another kingdom can only be
// read of.
class RankAllianceWindow : public WindowBase
{
public:
    RankAllianceWindow(const AllianceInfo &, bool isForeign);

private:
    void openInfo();

    const AllianceInfo alliance;
    Part<Label> lab_name{this, "lab_name"};
    Part<Button> btn_info{this, "btn_info"}, btn_apply{this, "btn_apply"};
};
