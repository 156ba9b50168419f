/*
 * Keeps an optional id for each list item, so that a page can move and drop items instead of
 * building them all again. Positions count from 1 here and are turned into indices from 0.
 */
#include "game/widgets/CustomerListView.h"

void CustomerListView::pushBackCustomItem(Ref<Node> item, std::optional<std::int64_t> id, int position)
{
    if (!item)
        return;
    // The key is the node's address, so a removal must erase it too, or a later node there could
    // inherit the id.
    if (id)
        ids[item.get()] = *id;
    addItem(std::move(item), position - 1);
}

std::optional<std::int64_t> CustomerListView::idOf(const Node &item) const
{
    const auto found = ids.find(&item);
    return found == ids.end() ? std::nullopt : std::optional(found->second);
}

bool CustomerListView::CheckItemNeedCreate(std::int64_t id, int position)
{
    const auto found =
        std::ranges::find_if(items(), [&](const Ref<Node> &item) { return idOf(*item) == id; });
    if (found == items().end())
        return true;
    // An item that exists changes places with the one at the wanted position.
    exchangeItems(int(found - items().begin()), position - 1);
    return false;
}

void CustomerListView::RemoveItems(const std::vector<std::int64_t> &kept)
{
    // A copy, since removing changes the list. Items without an id go as well.
    const auto all = items();
    for (const Ref<Node> &item : all) {
        const auto id = idOf(*item);
        if (id && std::ranges::find(kept, *id) != kept.end())
            continue;
        ids.erase(item.get());
        removeItem(*item);
    }
}

void CustomerListView::removeSelectedOneItem()
{
    const Ref<Node> item = std::exchange(selected, {}).lock();
    if (!item)
        return;
    ids.erase(item.get());
    removeItem(*item);
}

Node *CustomerListView::getItemByIndex(int position) const
{
    return position >= 1 && position <= int(items().size()) ? items()[std::size_t(position - 1)].get()
                                                            : nullptr;
}

void CustomerListView::tapped(const Touch &touch)
{
    // Where items overlap, the last one wins; a tap beside them keeps the former selection.
    for (const Ref<Node> &item : items())
        if (item->covers(touch.point))
            selected = item;
    ListView::tapped(touch);
}
