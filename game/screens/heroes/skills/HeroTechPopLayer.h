#pragma once
#include "engine/tree/Sprite.h"
#include "engine/widget/Button.h"
#include "game/core/ObjectId.h"
#include "game/ui/WindowBase.h"

class HeroItem;

// One skill of a hero: what it gives now and at its next level, and what is missing to learn that.
class HeroTechPopLayer : public WindowBase
{
public:
    HeroTechPopLayer(ObjectId hero, std::int64_t skill);

private:
    void initData();
    void showButtons(const HeroItem &, bool isMax);
    void learn(const Button &, bool allPoints) const;

    const ObjectId hero;
    const std::int64_t sid;
    Part<Sprite> img_icon{this, "img_icon"};
    Part<Label> lab_level{this, "lab_level"}, lab_desc{this, "lab_desc"}, lab_curr{this, "lab_curr"},
        lab_next{this, "lab_next"}, lab_points{this, "lab_points"}, lab_cond{this, "lab_cond"};
    Part<Button> btn_study{this, "btn_study"}, btn_once{this, "btn_once"};
    Vec2 beside; // where the first button stands while there are two
};
