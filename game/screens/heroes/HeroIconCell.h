#pragma once
#include "engine/text/Label.h"
#include "engine/tree/Sprite.h"
#include "engine/widget/Panel.h"
#include "game/core/constants/heroes.h"
#include "game/ui/widgets/LayoutNode.h"
#include <functional>

struct HeroRecord;

// All that a portrait tells of a hero, whoever owns it.
struct HeroFace {
    std::int64_t kind = 0;
    int lv = 1, star = 0;
};
HeroFace faceOf(const HeroRecord &);

// A hero's portrait in the frame of its quality, with its level and its stars; 102 wide and high. A layout
// holds it as <widget class="HeroIconCell"/>.
class HeroIconCell : public LayoutNode
{
public:
    HeroIconCell();
    void setData(const HeroFace &);
    void setData(const HeroRecord &hero) { setData(faceOf(hero)); }
    void showLV(bool shown) { img_level->setVisible(shown); }
    void onTap(std::function<void()> tapped) { panel_base->onTap(std::move(tapped)); }

    // Where the player chooses among heroes.
    void setPost(City_Position);
    void setSelected(bool chosen) { img_select->setVisible(chosen); }

private:
    std::int64_t kind = -1;
    Part<Panel> panel_base{this, "panel_base"};
    Part<Sprite> img_frame{this, "img_frame"}, img_icon{this, "img_icon"}, img_select{this, "img_select"};
    Part<Node> img_level{this, "img_level"}, panel_star{this, "panel_star"}, panel_post{this, "panel_post"};
    Part<Label> lab_level{this, "lab_level"};
};

// Fills a layout's "img_post_bg" and "img_post" with the badge of a post.
void showPostBadge(Node &badge, City_Position);
