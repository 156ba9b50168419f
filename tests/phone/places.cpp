/*
 * Puts a tree of nodes into texts and numbers that a test can compare: where each node stands, how
 * it looks and how much of it is in view. Both look() functions walk down from the scene, skip
 * what is invisible or fully transparent together with its children, and fill a map by place.
 * inView() measures areas, and allOf() collects what lookOf() says. Their keys differ: placeOf()
 * counts a node among all its siblings, allOf() among the visible ones of the same name.
 */
#include "phone/places.h"
#include "engine/anim/Armature.h"
#include "engine/anim/FrameAnimation.h"
#include "engine/text/Label.h"
#include "engine/tree/Sprite.h"
#include "engine/widget/ProgressBar.h"
#include <algorithm>
#include <cmath>
#include <sstream>

namespace
{
// Rectangles that lie apart give a size of 0, not a negative one: from 0 to 10 and from 20 to 30,
// the width would be 10 - 20 = -10.
Rect overlap(const Rect &a, const Rect &b)
{
    const double x = std::max(a.x, b.x), y = std::max(a.y, b.y);
    return {x, y, std::max(0.0, std::min(a.x + a.width, b.x + b.width) - x),
            std::max(0.0, std::min(a.y + a.height, b.y + b.height) - y)};
}

bool isDrawn(const Node &node)
{
    const auto *label = dynamic_cast<const Label *>(&node);
    return (label && !label->text().empty()) || pictureOf(node);
}

void look(const Node &node, Rect window, std::map<std::string, double> &found)
{
    if (!node.isVisible() || node.opacity() == 0)
        return;
    const Rect box = node.worldBox(), seen = overlap(box, window);
    // A box of 100 by 50 with 100 by 20 of it in the window gives 2000 / 5000 = 0.4. A box without
    // area is left out, as it can't be divided by.
    if (isDrawn(node) && box.width * box.height > 0)
        found[placeOf(node)] = seen.width * seen.height / (box.width * box.height);
    // A clipping node narrows the window to its own visible part. Any other passes it on
    // unchanged, since its children may reach beyond its box.
    for (const Ref<Node> &child : node.children())
        look(*child, node.clips() ? seen : window, found);
}
}

std::string placeOf(const Node &node)
{
    std::string place = node.name();
    if (const Node *above = node.parent()) {
        const auto &siblings = above->children();
        const auto own =
            std::ranges::find_if(siblings, [&](const auto &each) { return each.get() == &node; });
        // The index counts from 0 among all children, hidden ones too: the third child "buy" of a
        // nameless root stands at "/2buy".
        place = placeOf(*above) + "/" + std::to_string(own - siblings.begin()) + place;
    }
    return place;
}

bool isShown(const Node &node)
{
    return node.isVisible() && (!node.parent() || isShown(*node.parent()));
}

std::map<std::string, double> inView(Node &scene)
{
    std::map<std::string, double> found;
    look(scene, scene.worldBox(), found);
    return found;
}

PicturePtr pictureOf(const Node &node)
{
    const auto *panel = dynamic_cast<const Panel *>(&node);
    const auto *sprite = dynamic_cast<const Sprite *>(&node);
    return panel ? panel->picture() : sprite ? sprite->picture() : nullptr;
}

std::string lookOf(const Node &node)
{
    std::ostringstream out;
    const auto *label = dynamic_cast<const Label *>(&node);
    const auto *panel = dynamic_cast<const Panel *>(&node);
    // A FrameAnimation's picture goes unnamed, so that the text doesn't depend on which frame is
    // up.
    const PicturePtr picture = dynamic_cast<const FrameAnimation *>(&node) ? nullptr : pictureOf(node);
    if (label)
        out << '"' << label->text() << '"';
    if (picture)
        out << picture->name;
    if (label || picture) {
        const Color color = node.color();
        out << " color " << int(color.r) << ' ' << int(color.g) << ' ' << int(color.b) << ' '
            << node.opacity();
    }
    if (const auto *bar = dynamic_cast<const ProgressBar *>(&node))
        out << ' ' << std::lround(bar->percent()) << '%';
    if (const auto *moving = dynamic_cast<const Armature *>(&node))
        out << " plays " << moving->movement();
    out << (panel && !panel->isEnabled() ? " disabled" : "") << (node.isTouchEnabled() ? " to tap" : "")
        << (node.isGrey() ? " grey" : "");
    return out.str();
}

namespace
{
void look(const Node &node, const std::string &place, Sight &seen)
{
    seen[place] = lookOf(node);
    std::map<std::string, int> alike;
    // Counts visible siblings by name: two called "row" become "row0" and "row1", whatever stands
    // between them. Without the number, the second would overwrite the first in the map.
    for (const Ref<Node> &child : node.children())
        if (child->isVisible() && child->opacity() > 0)
            look(*child, place + '/' + child->name() + std::to_string(alike[child->name()]++), seen);
}
}

Sight allOf(const Node &scene)
{
    Sight seen;
    look(scene, "", seen);
    return seen;
}
