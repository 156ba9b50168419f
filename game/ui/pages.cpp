/*
 * Features register their pages in one list, and others open them by name or number without
 * knowing the class. Both ways end in show(), which has the page made and pushes it on the
 * navigation stack, or does nothing while there is no stack.
 */
#include "game/ui/pages.h"
#include "engine/base/Log.h"
#include "game/ui/UINavigationController.h"
#include <algorithm>

namespace
{
std::vector<JumpPage> pages;

void show(const JumpPage &page, const std::any &about, bool isRoot)
{
    if (UINavigationController *stack = gNavigationController())
        stack->pushViewController(page.make(about), page.name, isRoot);
}
}

void addPages(std::initializer_list<JumpPage> more)
{
    pages.insert(pages.end(), more);
}

const JumpPage *pageOf(std::int64_t id)
{
    const auto found = std::ranges::find(pages, id, &JumpPage::id);
    // Many pages may carry 0, so it never finds one. The pointer holds only until addPages() grows
    // the list.
    return id == 0 || found == pages.end() ? nullptr : &*found;
}

void JumpPage::open(ObjectId building, bool isRoot) const
{
    show(*this, building, isRoot);
}

void showPage(const char *name, const std::any &about, PageWay way)
{
    const UINavigationController *stack = gNavigationController();
    if (way != PageWay::Over && stack && stack->getLayerIsOpend(name))
        return;
    // The view makes this compare letters, not addresses.
    const auto page = std::ranges::find(pages, std::string_view(name), &JumpPage::name);
    if (page == pages.end())
        return logError("no page is called " + std::string(name));
    show(*page, about, way == PageWay::InPlaceOfAll);
}
