#pragma once
#include "engine/text/Label.h"
#include "engine/tree/Sprite.h"
#include "engine/widget/Panel.h"
#include "game/rules/heroes/HeroLT.h"
#include "game/ui/widgets/LayoutNode.h"
#include <functional>
#include <string>

// A talent in the frame of its level, or the star that will bring it.
class TalentIcon : public LayoutNode
{
public:
    TalentIcon() { UseCSBFile("talent_icon.csb"); }
    void setData(const HeroLT::Talent &, bool isUnlocked);
    void onTap(std::function<void()> tapped) { btn_talent_icon->onTap(std::move(tapped)); }

private:
    Part<Panel> btn_talent_icon{this, "btn_talent_icon"};
    Part<Sprite> img_bg{this, "img_bg"}, img_icon{this, "img_icon"};
    Part<Node> panel_lock{this, "panel_lock"};
    Part<Label> lab_star{this, "lab_star"};
};

// Its name, and under it what it does.
std::string talentText(std::int64_t talent);
