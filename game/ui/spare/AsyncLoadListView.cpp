/*
 * Keeps about one view height of items loaded beyond each edge of the view. A timer looks four
 * times a second: an empty list is filled from the start, otherwise balance() runs until neither
 * end changes.
 */
#include "game/ui/spare/AsyncLoadListView.h"

namespace
{
constexpr double CheckInterval = 0.25; // in seconds
}

AsyncLoadListView::AsyncLoadListView(Size view) : ListView(view)
{
    every(CheckInterval, [this] {
        if (items().empty())
            return reload();
        while (balance())
            ;
    });
}

void AsyncLoadListView::reload()
{
    removeAllItems();
    const int all = count && initial ? count() : 0;
    for (int i = 1; i <= all && content().height() <= 2 * height(); ++i)
        if (Ref<Node> item = initial(i))
            addItem(std::move(item));
    jumpToTop();
}

bool AsyncLoadListView::balance()
{
    const double view = height();
    bool changed = false;
    const auto adjust = [&](double hidden, bool top) {
        if (items().empty())
            return;
        const Ref<Node> edge = top ? items().front() : items().back();
        if (hidden <= view) {
            const auto &ask = top ? before : behind;
            // An item without height would leave the hidden length as it was, and the loop around
            // balance() might not end.
            if (Ref<Node> next = ask ? ask(edge->tag()) : nullptr; next && next->height() > 0) {
                addItem(std::move(next), top ? 0 : -1);
                changed = true;
            }
        } else if (hidden - edge->height() > view) {
            // Drops an item only if more than a view stays hidden, so a fresh one isn't dropped at
            // once: with a view of 400, 350 hidden plus 100 makes 450, and 450 - 100 is not above
            // 400.
            removeItem(*edge);
            changed = true;
        }
    };
    adjust(offset().y - leastOffset().y, true);
    adjust(fromBottom(), false);
    return changed;
}
