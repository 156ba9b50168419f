/*
 * Brings a list up to date without making every item anew. The ids lead to weak references only,
 * so a lookup has to check that the item still exists and is still in the list. The ids are gone
 * through in their order, each item being moved or made, and RemoveItems comes last to clear away
 * the rest.
 */
#include "game/ui/spare/CustomerListView.h"
#include "engine/base/find.h"
#include <algorithm>
#include <set>

void CustomerListView::pushBackCustomItem(Ref<Node> item, std::optional<std::int64_t> id, int position)
{
    if (!item)
        return;
    if (id)
        known[*id] = item;
    // The default position 0 becomes -1, which appends.
    addItem(std::move(item), position - 1);
}

bool CustomerListView::CheckItemNeedCreate(std::int64_t id, int position)
{
    const auto *found = findIn(known, id);
    const Ref<Node> item = found ? found->lock() : nullptr;
    const int index = item ? indexOf(*item) : -1;
    if (index < 0)
        return true;
    // Swaps the two: the item that stood here gets its place when its own id is reached, or goes
    // with RemoveItems.
    exchangeItems(index, position - 1);
    return false;
}

void CustomerListView::RemoveItems(const std::vector<std::int64_t> &kept)
{
    std::erase_if(known,
                  [&](const auto &entry) { return std::ranges::find(kept, entry.first) == kept.end(); });
    std::set<const Node *> wanted;
    for (const auto &[id, item] : known)
        wanted.insert(item.get());
    // A copy, since removeItem changes the list being walked.
    const auto all = items();
    for (const Ref<Node> &item : all)
        if (!wanted.contains(item.get()))
            removeItem(*item);
}

void CustomerListView::removeSelectedOneItem()
{
    if (const Ref<Node> item = std::exchange(selected, {}).lock(); item && indexOf(*item) >= 0)
        removeItem(*item);
}

Node *CustomerListView::getItemByIndex(int position) const
{
    return position >= 1 && position <= int(items().size()) ? items()[std::size_t(position - 1)].get()
                                                            : nullptr;
}

void CustomerListView::tapped(const Touch &touch)
{
    // Done before the base class handles the tap, so that whatever it calls can already remove the
    // selected item. A tap beside all items keeps the earlier selection.
    for (const Ref<Node> &item : items())
        if (item->covers(touch.point))
            selected = item;
    ListView::tapped(touch);
}
