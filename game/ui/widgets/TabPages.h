#pragma once
#include "engine/tree/Node.h"
#include <functional>
#include <string>
#include <vector>

class TabBar;

// The room under a page's tabs. What a tab shows is made when it is first chosen, and stays as it was left:
//   pages->setTabs(*tabs, {{i18n("shop"), tabOf<ShopList>}, {i18n("bag"), tabOf<BagList>}});
class TabPages : public Node
{
public:
    using Maker = std::function<Ref<Node>(Size room)>;
    struct Tab {
        std::string title;
        Maker make;
    };
    // The bar leads to these, and begins with the first one given.
    void setTabs(TabBar &, std::vector<Tab>, int first = 1);
    // For pages with more to do when a tab is chosen.
    Node &show(int tab, const Maker &);
};

template <class Page>
Ref<Node> tabOf(Size room)
{
    return make<Page>(room);
}
