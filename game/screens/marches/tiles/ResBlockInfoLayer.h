#pragma once
#include "game/screens/marches/tiles/TilePopup.h"
#include "game/ui/widgets/TimeLoadingBarBase.h"

// A field of resources: what it holds, who gathers there and how far he is. It follows the field while it is
// open, and closes when the field is used up.
class ResBlockInfoLayer : public TilePopup
{
public:
    explicit ResBlockInfoLayer(BlockPtr, bool isGo = false);

private:
    void tileChanged();
    void showOwnerSection();
    void btnOccupiedCallback(); // sends an army there, or calls the player's own back

    Ref<TimeLoadingBarBase> bar;

    Part<Label> lab_res_num{this, "lab_res_num"}, lab_owner{this, "lab_owner"},
        lab_reward{this, "lab_reward"}, lab_time_num{this, "lab_time_num"};
    Part<Node> panel_gather{this, "panel_gather"}, panel_bar{this, "panel_bar"};
    Part<Button> btn_player_info{this, "btn_player_info"}, btn_occupied{this, "btn_occupied"},
        btn_scout{this, "btn_scout"}, btn_info{this, "btn_info"};
};
