/*
 * Makes a tab's page on first choice, keeps it as a child tagged with the tab's number, and shows
 * one page at a time.
 */
#include "game/ui/widgets/TabPages.h"
#include "game/ui/widgets/TabBar.h"

void TabPages::setTabs(TabBar &bar, std::vector<Tab> tabs, int first)
{
    std::vector<std::string> titles;
    for (const Tab &tab : tabs)
        titles.push_back(tab.title);
    bar.setTitle(titles,
                 [this, all = std::move(tabs)](int tab) { show(tab, all[std::size_t(tab - 1)].make); });
    // Calls the listener set just above, so the first page is made right here.
    bar.switchTab(first);
}

Node &TabPages::show(int tab, const Maker &make)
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
