/*
 * Draws one picture behind the rows of a page's lists, and a fading edge where rows go on beyond a
 * list. While the tray is shown, it looks through its parent for lists and gives each new one an
 * Edges child. Its draw measures the same lists afresh, so the tray follows their scrolling
 * without storing where the rows are.
 */
#include "game/ui/Tray.h"
#include "engine/app/Display.h"
#include "engine/draw/Pictures.h"
#include "engine/widget/PageView.h"
#include "game/core/constants/measures.h"
#include <algorithm>

namespace
{
constexpr double Aside = 3, Rim = 12;

// Lies over a list's rows, as its child.
class Edges : public Node
{
public:
    Edges() : picture(pictures().get("tray_edge.png")) { setName("edges"); }

private:
    void draw(Canvas &canvas, const Look &look) override
    {
        const auto &list = static_cast<const ScrollView &>(*parent());
        const double width = std::min(list.width(), display().size.width - 2 * Rim); // not beyond the tray
        const auto fade = [&](double from, double way) {
            Look placed = look;
            // A way of -1 mirrors the picture, so one picture serves both ends. A list 640 wide on
            // a display of 640 gets 616 of it, moved in by 12.
            placed.at = look.at * Affine{1, 0, 0, way, (list.width() - width) / 2, from};
            canvas.picture(placed, *picture, {width, picture->size.height});
        };
        constexpr double Hair = 0.5; // by which a list that fits may seem too long
        if (list.offset().y < -Hair)
            fade(0, 1);
        if (list.offset().y > list.leastOffset().y + Hair && list.reach().height == list.height())
            fade(list.height(), -1);
    }

    const PicturePtr picture;
};

void forEachList(Node &node, const std::function<void(ScrollView &)> &visitor)
{
    // Stops at whatever is hidden, at page views and at the list itself, so a list within a list
    // isn't visited.
    if (!node.isVisible() || dynamic_cast<PageView *>(&node))
        return;
    if (auto *list = dynamic_cast<ScrollView *>(&node))
        return visitor(*list);
    for (const Ref<Node> &child : node.children())
        forEachList(*child, visitor);
}
}

Tray::Tray(std::function<Size()> room) : room(std::move(room)), picture(pictures().get("tray.png"))
{
    whileShown([this](double) {
        forEachList(*parent(), [](ScrollView &list) {
            if (std::ranges::none_of(list.children(), [](auto &child) { return child->name() == "edges"; }))
                list.addChild(make<Edges>(), 1);
        });
    });
}

void Tray::draw(Canvas &canvas, const Look &look)
{
    const double bar = display().size.height - TopLayerHeight, width = room().width;
    // These start crossed over, so without any rows top stays below foot and nothing is drawn.
    double foot = bar, top = 0;
    forEachList(*parent(), [&](ScrollView &list) {
        // In a list 500 high without overhang, rows of 200 at offset 300 reach from 300 to 500;
        // rows of 800 at -100 are cut to 0 and 500.
        const double low = std::max(0.0, list.offset().y),
                     high = std::min(list.reach().height, list.offset().y + list.content().height());
        if (high <= low)
            return;
        const auto inPage = [&](double y) { return ownPoint(list.worldPoint({0, y})).y; };
        foot = std::min(foot, inPage(low));
        top = std::max(top, list.reach().height > list.height() ? inPage(high) : room().height);
    });
    if (top <= foot)
        return;
    Look placed = look;
    // Rows from 300 to 500 get a picture from 288 to 512, a rim of 12 beyond each end.
    placed.at = look.at * Affine::moved({Aside, foot - Rim});
    canvas.pushClip(look.at, {{0, 0}, {width, 0}, {width, bar}, {0, bar}});
    canvas.picture(placed, *picture, {width - 2 * Aside, top - foot + 2 * Rim});
    canvas.popClip();
}
