/*
 * Bounds the number of items that the list holds. A bounce at an end hands the tag of the
 * outermost item to the listener there, which can fetch the next page and insert it; the insert
 * then removes surplus items from the opposite end.
 */
#include "game/ui/spare/DynamicLoadingScrollView.h"
#include <algorithm>

// Without a saveCount the limit is two pages, so 6 per page gives 12; it is never below 1.
DynamicLoadingScrollView::DynamicLoadingScrollView(Size view, int countPerPage, int saveCount)
    : ListView(view), most(std::size_t(std::max(1, saveCount > 0 ? saveCount : 2 * countPerPage)))
{
}

void DynamicLoadingScrollView::initWithItem(const std::vector<Ref<Node>> &all)
{
    removeAllItems();
    insertItemToBottom(all);
    jumpToTop();
}

void DynamicLoadingScrollView::insertItemToTop(const std::vector<Ref<Node>> &added)
{
    // Each goes in front of the one before: 5, 4, 3 added to a list that begins with 6 gives 3, 4,
    // 5, 6.
    for (const Ref<Node> &item : added)
        addItem(item, 0);
    while (items().size() > most)
        removeItem(*items().back());
}

void DynamicLoadingScrollView::insertItemToBottom(const std::vector<Ref<Node>> &added, bool trim)
{
    for (const Ref<Node> &item : added)
        addItem(item);
    while (trim && items().size() > most)
        removeItem(*items().front());
}

void DynamicLoadingScrollView::removeItemByTag(int tag)
{
    if (Node *item = getItemByTag(tag))
        removeItem(*item);
}

void DynamicLoadingScrollView::tell(ScrollEvent event)
{
    const auto ask = [this](const EndListener &end, bool top) {
        // A copy, so that the listener may be replaced while it runs.
        const auto listener = end;
        if (listener)
            listener(items().empty() ? std::nullopt
                                     : std::optional(top ? items().front()->tag() : items().back()->tag()));
    };
    if (event == ScrollEvent::BounceTop)
        ask(atTop, true);
    if (event == ScrollEvent::BounceBottom)
        ask(atBottom, false);
    ListView::tell(event);
}
