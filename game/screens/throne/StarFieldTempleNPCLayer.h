#pragma once
#include "game/screens/throne/ThronePopup.h"
#include "game/ui/widgets/TimeLoadingBarBase.h"

// A camp of the throne's guardians: how long until they march, or until they are back. While they are there,
// they can be scouted and attacked.
class StarFieldTempleNPCLayer : public ThronePopup
{
public:
    explicit StarFieldTempleNPCLayer(BlockPtr);

private:
    void show() override;

    Part<Label> lab_period{this, "lab_period"};
    Part<TimeLoadingBarBase> bar_time{this, "bar_time"};
    Part<Button> btn_info{this, "btn_info"}, btn_detect{this, "btn_detect"},
        btn_assembly{this, "btn_assembly"}, btn_attack{this, "btn_attack"};
};
