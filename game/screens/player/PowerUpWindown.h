#pragma once
#include "engine/text/Label.h"
#include "engine/tree/Sprite.h"
#include "engine/widget/Panel.h"
#include "game/ui/widgets/LayoutNode.h"
#include <functional>

// A band that opens for a moment: the player has become stronger.
class PowerUpWindown : public LayoutNode
{
public:
    // "played" hears when it closes, and where it stands.
    PowerUpWindown(std::int64_t risen, std::function<void(Vec2 from)> played);

private:
    void onCleanup() override;

    Part<Panel> img_bg{this, "img_bg"};
    Part<Sprite> img_icon{this, "img_icon"};
    Part<Label> lab_title{this, "lab_title"}, lab_power{this, "lab_power"};
};
