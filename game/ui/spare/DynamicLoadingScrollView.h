#pragma once
#include "engine/widget/ListView.h"
#include <functional>
#include <optional>
#include <vector>

// A list that holds a window of a long row of items. Pulled past an end, it asks for the next page there;
// what comes is added, and as much falls off at the other end. The items in view stay in their places.
class DynamicLoadingScrollView : public ListView
{
public:
    // Gets the tag of the item at that end; nothing when the list is empty.
    using EndListener = std::function<void(std::optional<int> tag)>;

    explicit DynamicLoadingScrollView(Size = {}, int countPerPage = 6, int saveCount = 0);

    void addTopEventListener(EndListener listener) { atTop = std::move(listener); }
    void addBottomEventListener(EndListener listener) { atBottom = std::move(listener); }

    void initWithItem(const std::vector<Ref<Node>> &);
    // From the one next to the old first item outwards.
    void insertItemToTop(const std::vector<Ref<Node>> &);
    void insertItemToBottom(const std::vector<Ref<Node>> &, bool trim = true);
    void removeItemByTag(int tag);
    Node *getItemByTag(int tag) const { return content().childByTag(tag); }

protected:
    void tell(ScrollEvent) override;

private:
    std::size_t most;
    EndListener atTop, atBottom;
};
