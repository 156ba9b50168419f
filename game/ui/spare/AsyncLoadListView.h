#pragma once
#include "engine/widget/ListView.h"
#include <functional>

// A list that asks for its items one by one as they come near the view, and drops those far outside. Each
// item is known by its tag.
class AsyncLoadListView : public ListView
{
public:
    explicit AsyncLoadListView(Size = {});

    void setCountListener(std::function<int()> listener) { count = std::move(listener); }
    // The item at a position, from 1, for the first fill.
    void setInitListener(std::function<Ref<Node>(int position)> listener) { initial = std::move(listener); }
    // The neighbour of the item with this tag, or none at the end.
    void setBeforeListener(std::function<Ref<Node>(int tag)> listener) { before = std::move(listener); }
    void setBehindListener(std::function<Ref<Node>(int tag)> listener) { behind = std::move(listener); }

    void reload();
    Node *getItemByTag(int tag) const { return content().childByTag(tag); }

private:
    // Loads or drops one item at each end; whether anything changed.
    bool balance();

    std::function<int()> count;
    std::function<Ref<Node>(int)> initial, before, behind;
};
