#include "game/ui/pages.h"
#include "engine/base/Log.h"
#include "game/ui/UINavigationController.h"
#include <algorithm>

namespace
{
std::vector<JumpPage> pages;

void open(std::string_view name, ObjectId argument, bool isRoot)
{
    const auto page = std::ranges::find(pages, name, &JumpPage::name);
    if (page == pages.end())
        return logError("no page is called " + std::string(name));
    page->open(argument, isRoot);
}
}

void addPages(std::initializer_list<JumpPage> more)
{
    pages.insert(pages.end(), more);
}

const JumpPage *pageOf(std::int64_t id)
{
    const auto found = std::ranges::find(pages, id, &JumpPage::id);
    return id == 0 || found == pages.end() ? nullptr : &*found;
}

void JumpPage::open(ObjectId argument, bool isRoot) const
{
    if (UINavigationController *stack = gNavigationController())
        stack->pushViewController(make(argument), name, isRoot);
}

void openPage(std::string_view name, ObjectId argument)
{
    if (!gNavigationController() || !gNavigationController()->getLayerIsOpend(name))
        open(name, argument, true);
}

void pushPage(std::string_view name, ObjectId argument)
{
    open(name, argument, false);
}

void pushOnce(std::string_view name, ObjectId argument)
{
    if (gNavigationController() && !gNavigationController()->getLayerIsOpend(name))
        pushPage(name, argument);
}
