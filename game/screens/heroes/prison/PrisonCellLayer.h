#pragma once
#include "engine/widget/Button.h"
#include "game/screens/heroes/HeroIconCell.h"
#include "game/screens/heroes/prison/Captive.h"
#include <optional>

// A captive in the prison's list: whose it is or who holds it, where, and when it goes free.
class PrisonCellLayer : public LayoutNode
{
public:
    PrisonCellLayer();
    void setData(const Captive &);

private:
    // Also the other player's city, which may have become known meanwhile.
    void showTime();
    void openDetails() const;
    void goTo() const;

    std::optional<Captive> data;
    Part<HeroIconCell> icon{this, "icon"};
    Part<Label> lab_name{this, "lab_name"}, lab_hero_level{this, "lab_hero_level"},
        lab_player{this, "lab_player"}, lab_position{this, "lab_position"}, lab_time{this, "lab_time"};
    Part<Button> btn_goto{this, "btn_goto"};
};
