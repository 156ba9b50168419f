#pragma once
#include "engine/layout/Parts.h"
#include "engine/text/Label.h"
#include "engine/tree/Sprite.h"
#include "engine/widget/Panel.h"
#include "game/ui/widgets/LayoutNode.h"
#include <string>
#include <vector>

// Explains for a moment what a running boost adds to a number, or which boosts run. It reads them when it is
// made.
class PopBuffTipLayer : public Panel, public Parts
{
public:
    // An hour's output: without bonuses, and with all of them.
    static Ref<PopBuffTipLayer> production(int bonus, double base, double total);
    // The food that troops eat, as it is now.
    static Ref<PopBuffTipLayer> upkeep(double eaten);
    // A march's size or speed, without the boost and as it is now.
    static Ref<PopBuffTipLayer> people(int bonus, double base, double now);
    // The boosts with the time that is left to them.
    explicit PopBuffTipLayer(const std::vector<int> &bonuses);

    // Where it stands, for two seconds.
    void popUp();

    PopBuffTipLayer(int bonus, const std::string &number, const std::string &share);

private:
    Part<Label> lab_name{this, "lab_name"}, lab_cur{this, "lab_cur"}, lab_add{this, "lab_add"};
};

class PopBuffTipCell : public LayoutNode
{
public:
    explicit PopBuffTipCell(int bonus);

private:
    Part<Sprite> icon{this, "icon"};
    Part<Label> lab_name{this, "lab_name"}, lab_time{this, "lab_time"};
};
