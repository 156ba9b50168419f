#pragma once
#include "game/screens/marches/tiles/TilePopup.h"

// Another player's city. An ally's gets help; a stranger's is scouted and attacked. The king honours and
// taxes.
class OtherCityInfoLayer : public TilePopup
{
public:
    explicit OtherCityInfoLayer(BlockPtr, bool isGo = false);

private:
    void bindAlly();
    void bindStranger();
    void help() const;
    void reinforce();
    void titleOrMail() const;
    void rally();
    void attack();
    void levy() const;

    Part<Label> lab_city_name{this, "lab_city_name"};
    Part<Node> panel_ally{this, "panel_ally"}, panel_other{this, "panel_other"},
        panel_fallen{this, "panel_fallen"}; // that there is little left to win
    Part<Button> btn_help{this, "btn_help"}, btn_data1{this, "btn_data1"}, btn_save{this, "btn_save"},
        btn_award{this, "btn_award"};
    Part<Button> btn_data{this, "btn_data"}, btn_detect{this, "btn_detect"},
        btn_assembly{this, "btn_assembly"}, btn_attack{this, "btn_attack"}, btn_reward{this, "btn_reward"},
        btn_levy{this, "btn_levy"};
};
