#pragma once
#include "engine/text/Label.h"
#include "engine/tree/Sprite.h"
#include "engine/widget/Button.h"
#include "game/screens/city/buildings/Need.h"
#include "game/ui/widgets/LayoutNode.h"
#include <string>
#include <string_view>

// One thing that a new building brings or needs, in a few words. What is missing is red, with a button that
// leads to where there is more.
class RequestAndReward : public LayoutNode
{
public:
    RequestAndReward(double width, std::string_view layout);
    void show(const Need &);

    std::string name; // of what it shows

private:
    Color missing; // the layout's, for what isn't there
    Part<Sprite> img_icon{this, "img_icon"};
    Part<Label> lab_name{this, "lab_name"};
    Part<Button> btn_getresource{this, "btn_getresource"};
};
