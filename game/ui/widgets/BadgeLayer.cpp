/*
 * Hangs a small counter on a widget and takes it off again. The free setBadge() finds the badge
 * among the widget's direct children by its type, so callers hold no pointer to it, and a new
 * count changes the badge that is there.
 */
#include "game/ui/widgets/BadgeLayer.h"
#include "engine/layout/Layouts.h"
#include "engine/tree/Action.h"
#include <algorithm>

namespace
{
constexpr const char *BadgeName = "badge";
}

BadgeLayer::BadgeLayer()
{
    UseCSBFile("badge.csb");
    setName(BadgeName);
    setAnchor(0.5, 0.5);
    const auto hop = [] { return sequence(moveBy(0.2, {0, 10}), moveBy(0.2, {0, -10})); };
    // Two hops of 0.4 seconds and a wait of 4 make a round of 4.8 seconds. The layout's root moves
    // inside the badge, so the badge's own position stays free for setBadge() to set.
    children().front()->run(forever(sequence(hop(), hop(), wait(4))));
}

void BadgeLayer::setCount(int count)
{
    img_gantan->setVisible(false);
    lab_count->setText(count < 0 ? "" : std::to_string(std::min(count, 99)));
}

void BadgeLayer::setExclamation()
{
    img_gantan->setVisible(true);
    lab_count->setText("");
}

void setBadge(Node &widget, int count, std::optional<Vec2> place)
{
    BadgeLayer *badge = nullptr;
    for (const Ref<Node> &child : widget.children())
        if (auto *found = dynamic_cast<BadgeLayer *>(child.get()))
            badge = found;
    if (count <= 0) {
        if (badge)
            badge->removeFromParent();
        return;
    }
    if (!badge) {
        const auto made = make<BadgeLayer>();
        widget.addChild(made, 99);
        // The widget's list of children holds the badge once made is gone.
        badge = made.get();
    }
    const double inset = 8;
    badge->setPosition(place.value_or(
        Vec2{layouts().isRightToLeft() ? inset : widget.width() - inset, widget.height() - inset}));
    badge->setCount(count);
}
