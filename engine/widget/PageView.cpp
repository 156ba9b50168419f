/*
 * Lays items out in grids on pages side by side and scrolls from page to page. arrange() makes the
 * pages, fills them and ends in reload(), which puts the view on the current place; offsetOf()
 * turns a place into a scroll offset, and moved() stands the pages to suit the offset. Turns by
 * finger, wheel or code change the place and then scroll to it. The turning flag marks a movement
 * whose end is still to be told, so that tell() reports it once when it rests.
 */
#include "engine/widget/PageView.h"
#include "engine/time/Scheduler.h"
#include <algorithm>
#include <cmath>

namespace
{

constexpr double TurnTime = 0.3;
constexpr double FastFlick = 600;    // points a second; a finger that is lifted at this speed turns the page
constexpr double StrokePause = 0.15; // between two strokes of the wheel
constexpr double Endless = 1e9;

// The remainder of a negative number is negative in C++; adding count mends that: wrapped(-1, 5)
// is 4.
int wrapped(int number, int count)
{
    return count > 0 ? (number % count + count) % count : 0;
}

}

PageView::PageView(Size size, bool circular) : circular(circular)
{
    ScrollView::setDirection(Direction::Horizontal);
    if (size != Size{})
        setSize(size);
}

void PageView::setGrid(int across, int down, Vec2 between, Insets around)
{
    columns = std::max(1, across);
    rows = std::max(1, down);
    gaps = between;
    margins = around;
    arrange();
}

void PageView::setSize(Size size)
{
    ScrollView::setSize(size);
    arrange();
}

// --- Items

// Within its page; a mirrored one is filled from the right.
Rect PageView::cellBox(int index) const
{
    // 330 points with side margins of 10, gaps of 5 and 3 columns give cells 100 wide, at 10, 115
    // and 220; mirrored, the first one is at 220.
    const double wide = (width() - margins.left - margins.right - gaps.x * (columns - 1)) / columns;
    const double high = (height() - margins.top - margins.bottom - gaps.y * (rows - 1)) / rows;
    const int column = index % columns, row = index / columns;
    const double left = margins.left + column * (wide + gaps.x);
    return {isMirrored() ? width() - left - wide : left,
            height() - margins.top - high - row * (high + gaps.y), wide, high};
}

Ref<Panel> PageView::newItem() const
{
    auto item = make<Panel>();
    item->setSize(cellBox(0).size());
    return item;
}

void PageView::addItem(Ref<Node> item)
{
    if (!item)
        return;
    items.push_back(std::move(item));
    arrange();
}

void PageView::removeAllItems()
{
    items.clear();
    for (const Ref<Node> &page : std::exchange(pages, {}))
        page->removeFromParent();
    reload();
}

void PageView::arrange()
{
    // Only adds. When a larger grid needs fewer pages, the surplus ones stay, so loops must go by
    // pageCount() and not by pages.size().
    while (int(pages.size()) < pageCount()) {
        pages.push_back(make<Node>());
        content().addChild(pages.back());
    }
    const int each = columns * rows;
    for (int i = 0; i < itemCount(); ++i) {
        Node &item = *items[std::size_t(i)], &page = *pages[std::size_t(i / each)];
        page.setSize(size());
        if (item.parent() != &page)
            page.addChild(&item);
        const Rect cell = cellBox(i % each), box = boxOf(item);
        putAt(item, {cell.x + (cell.width - box.width) / 2, cell.y + (cell.height - box.height) / 2});
    }
    setContentSize({std::max(1, pageCount()) * width(), height()});
    // Stays on the page shown, and brings a circular place back into the range from 0 to count -
    // 1.
    reload(getCurPageIdx());
}

int PageView::pageCount() const
{
    const int each = columns * rows;
    // Rounds up: 7 items at 3 a page need (7 + 2) / 3 = 3 pages.
    return (itemCount() + each - 1) / each;
}

// --- Turning

int PageView::getCurPageIdx() const
{
    return pageCount() ? wrapped(place, pageCount()) + 1 : 0;
}

Vec2 PageView::offsetOf(int where) const
{
    return {isMirrored() ? where * width() : -where * width(), 0};
}

Vec2 PageView::leastOffset() const
{
    if (circular)
        return {-Endless, 0};
    return {std::min(0.0, offsetOf(std::max(0, pageCount() - 1)).x), 0};
}

Vec2 PageView::mostOffset() const
{
    if (circular)
        return {Endless, 0};
    return {std::max(0.0, offsetOf(std::max(0, pageCount() - 1)).x), 0};
}

void PageView::reload(int page)
{
    stop();
    // With this off, a rest that follows isn't told as a turn.
    turning = false;
    place = std::clamp(page, 1, std::max(1, pageCount())) - 1;
    content().setPosition(offsetOf(place));
    moved();
}

void PageView::gotoPage(int page, bool smooth, bool forward)
{
    const int count = pageCount();
    if (page < 1 || page > count || page == getCurPageIdx())
        return;
    int way = page - getCurPageIdx();
    // Takes the shorter way round: from page 1 to 5 of 5, 4 becomes -1. Forward from 4 to 2, -2
    // becomes 3.
    if (circular && (forward || std::abs(way) > count / 2.0))
        way = forward ? wrapped(way, count) : way - (way > 0 ? count : -count);
    place += way;
    // A smooth turn is told when it rests, a jump right below.
    turning = smooth;
    setOffset(offsetOf(place), smooth ? TurnTime : 0);
    if (!smooth)
        tellPage();
}

void PageView::moved()
{
    const int count = pageCount();
    // The view's position counted in pages. At 4.6 in a circle of 5, the first page stands at 5
    // and the last at 4, so both are in view.
    const double at = width() > 0 ? -offset().x / width() * (isMirrored() ? -1 : 1) : 0;
    for (int i = 0; i < count; ++i) {
        // In a circle, each page stands where it is nearest to the view.
        const int where = circular ? i + count * int(std::lround((at - i) / count)) : i;
        Node &page = *pages[std::size_t(i)];
        page.setPosition(offsetOf(where) * -1);
        page.setVisible(std::abs(where - at) < 1);
    }
    ScrollView::moved();
}

std::optional<Vec2> PageView::restingPlace(Vec2 speed)
{
    // A fast flick counts by its speed, a slow release by whether the page has gone past half the
    // width: at 300 wide and not mirrored, -160 turns one page on and -140 springs back.
    const bool isFast = std::abs(speed.x) > FastFlick;
    const double way = isFast ? speed.x : offset().x - offsetOf(place).x;
    // Who throws a page back keeps the one that he had.
    if (isFast ? way * fingerWay > 0 : std::abs(way) > width() / 2)
        place += (way > 0) == isMirrored() ? 1 : -1;
    if (!circular)
        place = std::clamp(place, 0, std::max(0, pageCount() - 1));
    return offsetOf(place);
}

void PageView::tell(ScrollEvent event)
{
    if (event == ScrollEvent::Began)
        turning = true;
    if (event == ScrollEvent::Rested && std::exchange(turning, false))
        tellPage();
    ScrollView::tell(event);
}

void PageView::tellPage()
{
    if (const auto callback = pageSettled)
        callback(getCurPageIdx());
}

// --- Touch

bool PageView::scrolls(Vec2 way) const
{
    return swipes && pageCount() > 0 && ScrollView::scrolls(way);
}

bool PageView::touch(TouchPhase phase, const Touch &touch)
{
    if (phase == TouchPhase::Began && pageCount() == 0)
        return false;
    const double way = touch.point.x - touch.start.x;
    // Until the drag starts this follows the finger; after that only a farther way replaces it, so
    // -80 stays when the finger returns to -30.
    if (!isDragged() || std::abs(way) > std::abs(fingerWay))
        fingerWay = way;
    return ScrollView::touch(phase, touch);
}

// A stroke of the mouse wheel or on a touchpad comes as many turns, and all together turn one page.
bool PageView::turnWheel(Vec2, Vec2 notches)
{
    const int count = pageCount();
    if (!swipes || count < 2)
        return false;
    const double now = scheduler().now();
    if (now - std::exchange(strokeAt, now) > StrokePause)
        stroke = 0;
    const double before = std::exchange(stroke, stroke + notchesOn(notches));
    // Turns at the moment the sum reaches 1: three turns of 0.4 make one page, and more the same
    // way do nothing until a pause.
    if (std::abs(before) < 1 && std::abs(stroke) >= 1 && !isDragged()) {
        const int next = getCurPageIdx() + (stroke > 0 ? 1 : -1);
        gotoPage(circular ? wrapped(next - 1, count) + 1 : next, true);
    }
    return true;
}

void PageView::tapped(const Touch &touch)
{
    const int page = getCurPageIdx() - 1, each = columns * rows;
    if (page < 0) // all items went while the finger was down
        return;
    const Vec2 point = pages[std::size_t(page)]->ownPoint(touch.point);
    const auto callback = itemTapped;
    for (int cell = 0; callback && cell < each && page * each + cell < itemCount(); ++cell)
        if (cellBox(cell).contains(point)) {
            // Cell 1 on the third page of a 2 by 2 grid is item 2 * 4 + 1 + 1 = 10.
            if (maySendTap(touch))
                callback(page * each + cell + 1);
            return;
        }
    ScrollView::tapped(touch);
}
