#pragma once
#include "engine/widget/Button.h"
#include "game/core/ObjectId.h"
#include "game/screens/heroes/HeroIconCell.h"
#include <functional>

class HeroItem;

struct HeroRow {
    ObjectId data;
    std::function<void()> appoint; // where a hero is chosen for a post
    bool isBest = false;           // for it: the guide points here
};

// One of the player's heroes, with what its state allows: stars and skills, a ransom, or its revival.
class HeroListCell : public LayoutNode
{
public:
    static constexpr double Height = 134;

    HeroListCell();
    void setData(const HeroRow &);

private:
    void showForList(const HeroItem &);
    void showForPost(const HeroItem &, const HeroRow &);
    void setAction(const char *text, bool isPrice, std::function<void()>);

    ObjectId hero;
    Part<HeroIconCell> icon{this, "icon"};
    Part<Label> lab_name{this, "lab_name"}, lab_power{this, "lab_power"}, lab_position{this, "lab_position"};
    Part<Panel> img_position{this, "img_position"};
    Part<Button> btn_upgrade{this, "btn_upgrade"}, btn_action{this, "btn_action"};
};
