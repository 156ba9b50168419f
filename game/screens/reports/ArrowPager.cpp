/*
 * Lays out an empty holder for each page at the start and fills a holder when its page is first
 * reached. The arrows go through onTouchPage, which moves current, and prepare then brings arrows
 * and content into line with it.
 */
#include "game/screens/reports/ArrowPager.h"
#include <algorithm>

Ref<ArrowPager> ArrowPager::fill(Node &holder, int count, Maker maker, std::function<void()> turned)
{
    auto pager = make<ArrowPager>(holder.size(), count, std::move(maker), std::move(turned));
    holder.addChild(pager);
    return pager;
}

ArrowPager::ArrowPager(Size size, int count, Maker maker, std::function<void()> turned)
    : maker(std::move(maker)), turned(std::move(turned))
{
    UseCSBFile("report_pager.csb", size);
    pages->setSwipe(false);
    for (int i = 0; i < count; ++i)
        pages->addItem(holders.emplace_back(pages->newItem()));
    pages->reload();
    btn_before->onTap([this] { onTouchPage(-1); });
    btn_next->onTap([this] { onTouchPage(1); });
    prepare();
}

void ArrowPager::onTouchPage(int by)
{
    // Stops at both ends, with no way round from the last page to the first.
    current = std::clamp(current + by, 0, int(holders.size()) - 1);
    // The page is made before the slide, so that it doesn't come into view empty.
    prepare();
    // The PageView counts from 1, current from 0.
    pages->gotoPage(current + 1, true);
    if (turned)
        turned();
}

void ArrowPager::prepare()
{
    btn_before->setVisible(current > 0);
    btn_next->setVisible(current + 1 < int(holders.size()));
    // A holder with a child has been made already and is kept. With no pages at all, nothing is
    // made and both arrows are hidden.
    if (!holders.empty() && holders[current]->children().empty())
        holders[current]->addChild(maker(current));
}
