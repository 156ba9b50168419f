/*
 * Puts one figure per ranking row on a page and keeps pages, dots and details on the same place,
 * counted from 1. Swipes and arrows both end in choose().
 */
#include "game/screens/rankings/Podium.h"
#include "game/screens/heroes/SpineAnimationCreate.h"
#include "game/screens/rankings/rankLooks.h"
#include <algorithm>

void Podium::buildPodium(Node &layout, double floor)
{
    pages = &layout.part<PageView>("page_role");
    for (const tutorial::RankingPB &row : best)
        addFigure(figureOf(row), floor);
    pages->reload();
    pages->onPage([this](int page) { choose(page); });
    dots = &layout.part<PageSymbol>("dots");
    dots->setPageNum(int(best.size()));
    bindArrows(layout, [this](int step) { turn(step); });
    choose(1);
}

void Podium::addFigure(std::int64_t hero, double floor)
{
    constexpr double Headroom = 90;
    const Ref<Panel> page = pages->newItem();
    auto figure = make<SpineAnimationCreate>(hero);
    // Fits the figure between the floor and 90 units of free space at the top.
    figure->fitInto(page->height() - floor - Headroom);
    figure->setPosition(page->width() / 2, floor);
    page->addChild(figure);
    pages->addItem(page);
}

void Podium::turn(int step)
{
    const int count = int(best.size());
    // Wraps around at both ends: with three rows, a step of -1 from place 1 gives (0 - 1 + 3) % 3
    // + 1 = 3.
    choose((select - 1 + step + count) % count + 1);
    pages->reload(select);
}

void Podium::choose(int place)
{
    select = std::clamp(place, 1, int(best.size()));
    dots->setCurPageIndex(select);
    showSelected();
}
