#pragma once
#include "engine/widget/PageView.h"

// A dot for each page, the lit one for the page that is shown.
class PageSymbol : public Node
{
public:
    explicit PageSymbol(int pageNum = 0, int curPage = 1);
    void setPageNum(int);
    // Counted from 1.
    void setCurPageIndex(int);
    // Shows where the pager is, and turns it every few seconds while the player leaves it alone.
    void turnPages(PageView &);

private:
    int TimeCount = 0; // seconds since a page was turned
};
