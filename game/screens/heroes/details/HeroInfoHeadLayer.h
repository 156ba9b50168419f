#pragma once
#include "engine/widget/Button.h"
#include "game/screens/heroes/HeroExpBar.h"
#include "game/screens/heroes/HeroIconCell.h"
#include "game/screens/heroes/TalentIcon.h"

class HeroItem;

// The head of a hero's details. Of another player's hero, power and experience stay hidden.
class HeroInfoHeadLayer : public LayoutNode
{
public:
    HeroInfoHeadLayer() { UseCSBFile("hero_info_layer.csb"); }
    void showOwn(const HeroItem &);
    void showOther(const HeroRecord &);

private:
    Part<HeroIconCell> icon{this, "icon"};
    Part<Label> lab_name{this, "lab_name"}, lab_power{this, "lab_power"};
    Part<HeroExpBar> loading_exp{this, "loading_exp"};
    Part<Button> btn_add_exp{this, "btn_add_exp"};
};

struct TalentRow {
    HeroLT::Talent talent;
    bool isUnlocked = false;
    City_Position post = City_Position::Civilian;
};

// One talent: what it does, and whether it does so now.
class HeroInfoTalentCell : public LayoutNode
{
public:
    static constexpr double Height = 80;

    HeroInfoTalentCell() { UseCSBFile("hero_talent_cell.csb"); }
    void setData(const TalentRow &);

private:
    Part<TalentIcon> icon{this, "icon"};
    Part<Label> lab_name{this, "lab_name"}, lab_desc{this, "lab_desc"}, lab_locked{this, "lab_locked"};
    Part<Sprite> img_effective{this, "img_effective"};
};
