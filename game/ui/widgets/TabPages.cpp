#include "game/ui/widgets/TabPages.h"

Node &TabPages::show(int tab, const std::function<Ref<Node>(Size room)> &make)
{
    if (!childByTag(tab)) {
        const Ref<Node> page = make(size());
        page->setTag(tab);
        addChild(page);
    }
    for (const Ref<Node> &page : children())
        page->setVisible(page->tag() == tab);
    return *childByTag(tab);
}
