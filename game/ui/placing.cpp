/*
 * Computes positions and scales once, from the sizes that the nodes have at the moment of the
 * call, so a box or row must already have its size.
 */
#include "game/ui/placing.h"
#include "engine/app/Display.h"
#include "engine/layout/Layouts.h"
#include <algorithm>

bool ReturnHW()
{
    return display().height / display().width < 1.55;
}

void showFitted(Sprite &sprite, const std::string &picture)
{
    constexpr double Margin = 12;
    sprite.setPicture(picture);
    const Size room = sprite.parent()->size();
    sprite.setAnchor(0.5, 0.5);
    sprite.setPosition(room.center());
    // The 1.0 keeps a small picture from growing, and max() keeps an empty one from dividing by
    // zero. In a room of 112, a picture 200 wide gets (112 - 12) / 200 = 0.5.
    sprite.setScale(std::min({1.0, (room.width - Margin) / std::max(1.0, sprite.width()),
                              (room.height - Margin) / std::max(1.0, sprite.height())}));
}

void fitInto(Node &box, const Ref<Node> &widget)
{
    widget->setAnchor(0.5, 0.5);
    widget->setPosition(box.size().center());
    widget->setScale(std::min(box.width() / widget->width(), box.height() / widget->height()));
    box.addChild(widget);
}

void closeGaps(Node &row, double gap)
{
    std::vector<Node *> shown;
    // Starts at minus one gap, since n parts have n - 1 gaps between them: widths 30 and 50 with a
    // gap of 10 give 90.
    double width = -gap;
    for (const Ref<Node> &part : row.children())
        if (part->isVisible()) {
            shown.push_back(part.get());
            width += part->width() + gap;
        }
    if (layouts().isRightToLeft())
        std::ranges::reverse(shown);
    double x = (row.width() - width) / 2;
    for (Node *part : shown) {
        part->setPosition(x + part->width() * part->anchor().x, part->position().y);
        x += part->width() + gap;
    }
}
