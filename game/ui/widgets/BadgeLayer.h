#pragma once
#include "engine/text/Label.h"
#include "game/ui/widgets/LayoutNode.h"
#include <optional>

// The count on a button or tab that tells the player of something new. It hops now and then.
class BadgeLayer : public LayoutNode
{
public:
    BadgeLayer();

    // Says 99 for more.
    void setCount(int count);
    // A mark in place of a count.
    void setExclamation();

private:
    Part<Label> lab_count{this, "lab_count"};
    Part<Node> img_gantan{this, "img_gantan"};
};

// Puts a badge on a widget or changes it; with 0 there is none. It sits on the upper corner at the end of the
// line unless it is given a place.
void setBadge(Node &widget, int count, std::optional<Vec2> place = std::nullopt);
