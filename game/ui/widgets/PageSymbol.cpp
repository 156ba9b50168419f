/*
 * Draws a row of dots and lights the one of the current page. Tied to a pager, it follows the page
 * and also turns it on a timer; both share TimeCount, which starts again whenever the lit dot is
 * set.
 */
#include "game/ui/widgets/PageSymbol.h"
#include "engine/layout/Layouts.h"
#include "engine/tree/Sprite.h"

PageSymbol::PageSymbol(int pageNum, int curPage)
{
    setAnchor(0.5, 0.5);
    setPageNum(pageNum);
    setCurPageIndex(curPage);
}

void PageSymbol::setPageNum(int pageNum)
{
    constexpr double Pitch = 28;
    removeAllChildren();
    setSize(pageNum * Pitch, 24);
    for (int i = 0; i < pageNum; ++i) {
        auto dot = make<Sprite>();
        // Three pages make a row 84 wide with dots at 14, 42 and 70, or in reverse order from
        // right to left.
        const double x = (i + 0.5) * Pitch;
        dot->setPosition(layouts().isRightToLeft() ? width() - x : x, height() / 2);
        addChild(std::move(dot));
    }
    setCurPageIndex(1);
}

void PageSymbol::setCurPageIndex(int page)
{
    for (int i = 0; i < int(children().size()); ++i)
        static_cast<Sprite &>(*children()[i])
            .setPicture(i + 1 == page ? "icon_dot_red.png" : "icon_dot_gray.png");
    TimeCount = 0;
}

void PageSymbol::turnPages(PageView &pager)
{
    constexpr int SecondsAPage = 6;
    pager.onPage([this](int page) { setCurPageIndex(page); });
    every(1, [this, &pager] {
        // The count goes up only when nothing before it in the condition holds, so a drag halts it
        // without clearing it.
        if (!isRunning() || pager.pageCount() < 2 || pager.isDragged() || ++TimeCount < SecondsAPage)
            return;
        TimeCount = 0;
        // Pages count from 1, so page 3 of 3 leads to 3 % 3 + 1 = 1.
        pager.gotoPage(pager.getCurPageIdx() % pager.pageCount() + 1, true, true);
    });
}
