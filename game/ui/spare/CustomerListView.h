#pragma once
#include "engine/widget/ListView.h"
#include <map>
#include <optional>
#include <vector>

// A list whose items bear ids, so that fresh data can keep the items that are still wanted:
//   for (int i = 0; i < count; ++i)
//       if (list->CheckItemNeedCreate(ids[i], i + 1))
//           list->pushBackCustomItem(makeItem(ids[i]), ids[i], i + 1);
//   list->RemoveItems(ids);
// Positions count from 1.
class CustomerListView : public ListView
{
public:
    using ListView::ListView;

    void pushBackCustomItem(Ref<Node>, std::optional<std::int64_t> id = std::nullopt, int position = 0);
    // An item with the id is moved to the position; without one, it has to be made.
    bool CheckItemNeedCreate(std::int64_t id, int position);
    // All but those with these ids, also those without any.
    void RemoveItems(const std::vector<std::int64_t> &kept);
    // The one that was tapped last.
    void removeSelectedOneItem();
    Node *getItemByIndex(int position) const;

protected:
    void tapped(const Touch &) override;

private:
    std::map<std::int64_t, Weak<Node>> known; // by id
    Weak<Node> selected;
};
