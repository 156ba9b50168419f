#pragma once
#include "engine/tree/Sprite.h"

// A dot for each page, the lit one for the page that is shown.
class PageSymbol : public Node
{
public:
    explicit PageSymbol(int pageNum = 0, int curPage = 1);
    void setPageNum(int);
    // Counted from 1.
    void setCurPageIndex(int);
};
