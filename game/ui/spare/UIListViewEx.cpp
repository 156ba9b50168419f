/*
 * Lets a TableView, whose rows count from 0, work with a data source that counts from 1, and
 * passes taps on to rows that are a TapListener.
 */
#include "game/ui/spare/UIListViewEx.h"

void UIListViewEx::setDelegateClass(DataSource source)
{
    Owner owner{source.GetDataArrCount, [make = source.GetItem](int row) { return make(row + 1); },
                [fill = source.setData](Node &item, int row) { fill(item, row + 1); }, nullptr, nullptr};
    if (source.height)
        owner.height = [height = source.height](int row) { return height(row + 1); };
    setOwner(std::move(owner));
}

void UIListViewEx::refresh()
{
    reload();
    jumpToTop();
}

void UIListViewEx::tapped(const Touch &touch)
{
    for (int row = 0; row < rowCount(); ++row)
        if (Node *item = cell(row); item && item->covers(touch.point))
            if (auto *listener = dynamic_cast<TapListener *>(item)) {
                // Such a row uses up the tap even when it may not be sent, so the base class
                // doesn't handle it.
                if (maySendTap(touch))
                    listener->listenerHandler(*this, CLICKED_TAG, touch.point);
                return;
            }
    TableView::tapped(touch);
}
