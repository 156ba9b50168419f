/*
 * Lays rows out along one axis inside a scrolling view. The list holds the order and a reference
 * to each item, while the content node has the items as children; both are changed together.
 * Whatever alters order, size or spacing ends in arrange(), which works out the places anew and
 * then shifts the view so that the first item seen stays put.
 */
#include "engine/widget/ListView.h"
#include <algorithm>

ListView::ListView(Size size)
{
    if (size != Size{})
        setSize(size);
}

void ListView::addItem(Ref<Node> item, int index)
{
    if (!item)
        return;
    // An item that is already in the list moves; the index counts without it.
    std::erase(rows, item);
    const int last = int(rows.size());
    rows.insert(rows.begin() + (index < 0 ? last : std::min(index, last)), item);
    // arrange() must not pick the new item as the one to hold still: its box means nothing yet.
    fresh = item.get();
    content().addChild(std::move(item));
    arrange();
    fresh = nullptr;
}

void ListView::removeItem(Node &item)
{
    // Keeps the item alive even if the list's reference was the last one.
    const Ref<Node> held(&item);
    if (std::erase(rows, held) == 0)
        return;
    item.removeFromParent();
    arrange();
}

void ListView::removeAllItems()
{
    const auto all = std::exchange(rows, {});
    for (const Ref<Node> &item : all)
        item->removeFromParent();
    arrange();
}

void ListView::exchangeItems(int index, int other)
{
    const int count = int(rows.size());
    if (index == other || std::min(index, other) < 0 || std::max(index, other) >= count)
        return;
    std::swap(rows[std::size_t(index)], rows[std::size_t(other)]);
    arrange();
}

int ListView::indexOf(const Node &item) const
{
    const auto found = std::ranges::find_if(rows, [&](const Ref<Node> &row) { return row.get() == &item; });
    return found == rows.end() ? -1 : int(found - rows.begin());
}

void ListView::setDirection(Direction direction)
{
    way = direction;
    ScrollView::setDirection(direction);
    arrange();
}

void ListView::setGap(double points)
{
    gap = points;
    arrange();
}

void ListView::setAlignment(double part)
{
    alignment = part;
    arrange();
}

void ListView::setSize(Size size)
{
    ScrollView::setSize(size);
    arrange();
}

void ListView::arrange()
{
    // The first item in view is the one that keeps its place.
    const Rect view{-offset().x, -offset().y, width(), height()};
    const auto kept = std::ranges::find_if(
        rows, [&](const Ref<Node> &row) { return row.get() != fresh && view.meets(boxOf(*row)); });
    // The upper left corner as seen in the view, so a row that grows keeps its top edge.
    const auto seenAt = [&] {
        const Rect box = boxOf(**kept);
        return Vec2{box.x, box.y + box.height} + offset();
    };
    const Vec2 before = kept == rows.end() ? Vec2{} : seenAt();

    double length = rows.empty() ? 0 : gap * double(rows.size() - 1);
    for (const Ref<Node> &row : rows)
        length += horizontal() ? boxOf(*row).width : boxOf(*row).height;
    setContentSize(horizontal() ? Size{length, height()} : Size{width(), length});

    // y goes upwards, so a vertical list starts at its full length: rows 30 and 20 high with a gap
    // of 5 make 55 and stand at 25 and 0.
    double at = horizontal() && !isMirrored() ? 0 : length;
    for (const Ref<Node> &row : rows) {
        const Rect box = boxOf(*row);
        Vec2 corner;
        if (horizontal()) {
            corner = {isMirrored() ? at - box.width : at, (height() - box.height) * alignment};
            at += (box.width + gap) * (isMirrored() ? -1 : 1);
        } else {
            corner = {(width() - box.width) * alignment, at - box.height};
            at -= box.height + gap;
        }
        putAt(*row, corner);
    }
    // seenAt() reads the new box and offset here; the difference is how far the item has slipped.
    if (kept != rows.end())
        shift(horizontal() ? Vec2{before.x - seenAt().x, 0} : Vec2{0, before.y - seenAt().y});
}

void ListView::tapped(const Touch &touch)
{
    const auto found =
        std::ranges::find_if(rows, [&](const Ref<Node> &row) { return row->covers(touch.point); });
    const auto callback = itemTapped;
    if (!callback || found == rows.end())
        ScrollView::tapped(touch);
    else if (maySendTap(touch))
        callback(int(found - rows.begin()));
}
