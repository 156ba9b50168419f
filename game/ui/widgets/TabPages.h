#pragma once
#include "engine/tree/Node.h"

// The room under a page's tabs. What a tab shows is made when it is first chosen, and stays as it was left:
//   pages->show(tab, [&](Size room) -> Ref<Node> { return make<BagList>(room); });
class TabPages : public Node
{
public:
    Node &show(int tab, const std::function<Ref<Node>(Size room)> &make);
};
