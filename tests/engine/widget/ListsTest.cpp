/*
 * Checks three scrolling containers: a list that lays out ready items, a table that makes cells
 * for the rows in view, and a view that turns whole pages. Each has a fixture that fills it and
 * turns its state into something easy to compare: a height, a text of rows and places, or a log of
 * reports. The tests scroll, touch or change the contents, let time pass where something moves by
 * itself, and compare again. Heights grow upwards, so a list's first item has the greatest y.
 */
#include "engine/widget/CheckBox.h"
#include "engine/widget/ListView.h"
#include "engine/widget/PageView.h"
#include "engine/widget/TableView.h"
#include "phone/Hand.h"
#include <map>
#include <stdexcept>
#include <string>
#include <vector>

namespace
{

Ref<Node> block(double width, double height)
{
    auto node = make<Node>();
    node->setSize(width, height);
    return node;
}

struct Listing : Hand {
    Listing()
    {
        scene->addChild(list);
        for (int i = 0; i < 20; ++i)
            list->addItem(block(100, 50));
    }
    // Where an item's upper edge is in the world. The 50 is the height block() gets in the
    // constructor, so this is right only for items of that height.
    double topOf(int item) const { return list->items()[item]->worldPoint({0, 50}).y; }
    Ref<ListView> list = make<ListView>(Size{100, 200});
};

// Remembers for which kind it was made and which row it was last filled with, so that reuse can be
// checked from outside.
struct Cell : Node {
    explicit Cell(std::string kind) : kind(std::move(kind)) { setSize(100, 40); }
    std::string kind;
    int row = -1;
};

struct Tabling : Hand {
    Tabling()
    {
        scene->addChild(table);
        table->setRowHeight(40);
        table->setOwner(owner());
    }
    // Describes the rows to the table through functions that read this fixture, so a test changes
    // rows and calls reload() to see the effect. It gives no heights, which leaves each row at the
    // 40 of setRowHeight().
    TableView::Owner owner()
    {
        return {[this] { return rows; },
                [this](int row) {
                    ++made;
                    return make<Cell>(kind(row));
                },
                [this](Node &cell, int row) {
                    ++filled;
                    // A cell that is used again may only go to a row of the kind it was made for.
                    EXPECT_EQ(static_cast<Cell &>(cell).kind, kind(row));
                    static_cast<Cell &>(cell).row = row;
                },
                nullptr, [this](int row) { return kind(row); }};
    }
    // Rows 0, 3, 6 and so on are titles, the others plain.
    const char *kind(int row) const { return row % 3 ? "plain" : "title"; }
    // Writes the cells in the content as "row@y" from top to bottom, y being the lower edge. In a
    // table 100 high with rows of 40, row 0 is at 60, row 1 at 20 and row 2, partly cut off, at
    // -20.
    std::string inView() const
    {
        std::map<double, int> rows;
        // The map sorts upwards, so the negated height puts the topmost cell first.
        for (const Ref<Node> &cell : table->content().children())
            rows[-cell->worldPoint({}).y] = static_cast<Cell &>(*cell).row;
        std::string text;
        for (const auto &[y, row] : rows)
            text += std::to_string(row) + "@" + std::to_string(int(-y)) + " ";
        return text;
    }
    int rows = 10000, made = 0, filled = 0;
    Ref<TableView> table = make<TableView>(Size{100, 100});
};

struct Paging : Hand {
    Paging()
    {
        view->setPosition(0, 700);
        scene->addChild(view);
        view->onPage([this](int page) { log += "page " + std::to_string(page) + " "; });
        view->onTapItem([this](int item) { log += "item " + std::to_string(item) + " "; });
    }
    void fill(int pages)
    {
        for (int i = 0; i < pages; ++i)
            view->addItem(view->newItem());
    }
    // Hands out the log and empties it, so each check sees only what was reported since the last
    // one.
    std::string told() { return std::exchange(log, ""); }
    std::string log;
    // The true makes the pages a circle: after the last comes the first.
    Ref<PageView> view = make<PageView>(Size{640, 230}, true);
};

}

TEST_F(Listing, KeepsWhatIsSeenInItsPlace)
{
    EXPECT_EQ(topOf(0), 200);
    // Scrolled by 120, item 2 has its upper edge at 200 + 120 - 100 = 220. Items 0 and 1 are above
    // the view, so whatever is added, resized or removed there has to be made up for by the
    // offset.
    list->setOffset({0, list->leastOffset().y + 120});
    const double third = topOf(2);
    list->addItem(block(100, 70), 0);
    EXPECT_EQ(topOf(3), third);
    list->addItem(block(100, 70));
    EXPECT_EQ(topOf(3), third);
    list->items()[1]->setSize(100, 90);
    // A changed item size takes effect in the layout with this call.
    list->arrange();
    EXPECT_EQ(topOf(3), third);
    list->removeItem(*list->items()[0]);
    EXPECT_EQ(topOf(2), third);
    list->jumpToBottom();
    EXPECT_EQ(list->fromBottom(), 0);
}

TEST_F(Listing, StaysPutWhenOlderItemsArriveWhileItSpringsBack)
{
    drag({{50, 150}, {50, 50}}); // pulled down past the first item
    // Held by reference, because its index becomes 2 when two items are put before it.
    const Ref<Node> first = list->items()[0];
    advance(0.1);
    // Added in the middle of the spring's way: its goal must move along by the 100 points, or it
    // would end at the new first item.
    list->addItem(block(100, 50), 0);
    list->addItem(block(100, 50), 0);
    advance(1);
    EXPECT_EQ(first->worldPoint({0, 50}).y, 200);
}

TEST_F(Listing, TellsWhichItemWasTapped)
{
    std::vector<int> tapped;
    list->onTapItem([&](int item) { tapped.push_back(item); });
    // Item 0 reaches from 150 to 200 and item 1 from 100 to 150, so 130 is in item 1; indexes
    // start at 0.
    tap({50, 130});
    drag({{50, 130}, {50, 160}});
    EXPECT_EQ(tapped, std::vector{1});
}

TEST_F(Listing, AsksTheGameBeforeItTellsOfATap)
{
    int taps = 0, asked = 0;
    bool allowed = false;
    Widget::setTapRule([&](const Widget &, Vec2) {
        ++asked;
        return allowed;
    });
    auto box = make<CheckBox>();
    box->setPosition(300, 300);
    scene->addChild(box);
    box->onChange([&](bool) { ++taps; });
    list->onTapItem([&](int) { ++taps; });
    // The refused round must leave no trace: no report and no tick. The allowed one adds one tap
    // for the list and one for the box.
    for (const bool now : {false, true}) {
        allowed = now;
        tap({50, 130});
        tap({300, 300});
        EXPECT_EQ(taps, now ? 2 : 0);
        EXPECT_EQ(box->isChecked(), now);
    }
    EXPECT_EQ(asked, 4);
    // The rule refers to local variables of this test, so it must be gone before they are.
    Widget::setTapRule(nullptr);
}

TEST_F(Listing, LaysItemsSideBySideFromTheReadersSide)
{
    list->setDirection(ScrollView::Direction::Horizontal);
    // Items of 50 stand in the middle of the height of 200: (200 - 50) / 2 = 75.
    EXPECT_EQ(list->items()[0]->worldPoint({}), (Vec2{0, 75}));
    list = make<ListView>(Size{100, 200});
    list->setMirrored(true);
    list->setDirection(ScrollView::Direction::Horizontal);
    scene->addChild(list);
    for (int i = 0; i < 20; ++i)
        list->addItem(block(100, 50));
    EXPECT_EQ(list->items()[0]->worldPoint({}), (Vec2{0, 75}));
    // Mirrored, the next item is to the left. Item 0 alone would not show this, as it is as wide
    // as the view and starts at 0 either way.
    EXPECT_EQ(list->items()[1]->worldPoint({}), (Vec2{-100, 75}));
}

TEST_F(Tabling, MakesOnlyTheRowsInViewAndUsesThemAgain)
{
    EXPECT_EQ(inView(), "0@60 1@20 2@-20 ");
    table->setOffset({0, table->leastOffset().y + 50});
    EXPECT_EQ(inView(), "1@70 2@30 3@-10 ");
    // A step of 37 does not divide the row height of 40, so the rows are cut at ever different
    // places on the way.
    for (int i = 0; i < 2000; ++i)
        table->setOffset({0, table->offset().y + 37});
    EXPECT_LE(made, 6) << "at most three titles and three plain ones";
    table->jumpToBottom();
    EXPECT_EQ(inView(), "9997@80 9998@40 9999@0 ");
}

TEST_F(Tabling, ShowsWhatIsScrolledUpAsFarAsItMayHangOver)
{
    table->setOverhang(50);
    EXPECT_EQ(inView(), "0@60 1@20 2@-20 ");
    // The limit is 100 + 50 = 150. Row 0 moves from 60 to 140 and is still seen; 20 further on it
    // is at 160 and is given up.
    table->setOffset(table->offset() + Vec2{0, 80});
    EXPECT_EQ(inView(), "0@140 1@100 2@60 3@20 4@-20 ");
    table->setOffset(table->offset() + Vec2{0, 20});
    EXPECT_EQ(inView(), "1@120 2@80 3@40 4@0 ");
    EXPECT_TRUE(table->covers({50, 149}));
    EXPECT_FALSE(table->covers({50, 151}));
}

TEST_F(Tabling, KeepsItsPlaceWhenRowsAreReadAgain)
{
    table->setOffset({0, table->leastOffset().y + 400});
    const std::string before = inView();
    rows = 500;
    table->reload();
    EXPECT_EQ(inView(), before);
    // Eleven rows are 440 high, too few to stay scrolled by 400, so the table goes to its end at
    // 340.
    rows = 11;
    table->reload();
    EXPECT_EQ(inView(), "8@80 9@40 10@0 ");
    rows = 0;
    table->reload();
    EXPECT_EQ(inView(), "");
    rows = 1;
    table->reload();
    EXPECT_EQ(inView(), "0@60 ");
}

TEST_F(Tabling, LeavesEachRowInViewItsCellWhenAllAreFilledAgain)
{
    table->setOffset(table->offset() + Vec2{0, 130}); // now there are cells that wait
    // Collects the addresses of the cells of rows 3 to 5, which are the rows in view after
    // scrolling by 130.
    const auto cells = [this] {
        std::vector<const Node *> cells;
        for (int row = 3; row < 6; ++row)
            cells.push_back(table->cell(row));
        return cells;
    };
    const auto before = cells();
    const int known = filled;
    for (int time = 0; time < 3; ++time) {
        table->reload();
        EXPECT_EQ(cells(), before);
    }
    // Three reloads fill three rows each. The cells must stay with their rows and not be exchanged
    // for waiting ones of the same kind.
    EXPECT_EQ(filled, known + 9);
}

TEST_F(Tabling, FillsOneRowAgain)
{
    const int before = filled;
    table->redraw(1);
    table->redraw(700); // out of view
    EXPECT_EQ(filled, before + 1);
}

TEST_F(Tabling, GivesEveryRowItsOwnHeight)
{
    auto owner = this->owner();
    std::map<int, double> heights{{0, 10}, {1, 167}};
    owner.height = [&](int row) { return heights.contains(row) ? heights[row] : 40; };
    table->setOwner(owner);
    // Row 0 is 10 high and so at 90; row 1 with its 167 reaches down to 90 - 167 = -77.
    EXPECT_EQ(inView(), "0@90 1@-77 ");
    table->setOffset({0, table->leastOffset().y + 170});
    EXPECT_EQ(inView(), "1@93 2@53 3@13 4@-27 ");
    heights[1] = 40; // folded in again
    table->reload();
    table->jumpToTop();
    EXPECT_EQ(inView(), "0@90 1@50 2@10 3@-30 ");
}

TEST_F(Tabling, MayChangeItsRowsWhileOneIsFilled)
{
    auto owner = this->owner();
    // The old function is copied into the new one before it is replaced, so the call inside
    // reaches the fixture's version and not itself.
    owner.fill = [&, fill = owner.fill](Node &cell, int row) {
        fill(cell, row);
        // True only the first time, as rows is 2 afterwards; otherwise each reload would start
        // another one from within.
        if (rows == 10000) {
            rows = 2;
            table->reload();
        }
    };
    table->setOwner(owner);
    advance(0.1);
    EXPECT_EQ(inView(), "0@60 1@20 ");
}

TEST_F(Tabling, AWaitingCellMayTakeItsTableAway)
{
    const Weak<Node> cell(table->cell(0));
    // Without rows the cell leaves the view and waits to be used again.
    rows = 0;
    table->reload();
    table->removeFromParent();
    // The cell outlives the call that takes the table away and goes only when time passes, so code
    // still running in a cell does not lose it. The fixture still holds the table, so the cells go
    // although the table does not.
    EXPECT_TRUE(cell.get());
    advance(0.1);
    EXPECT_FALSE(cell.get());
}

TEST_F(Tabling, LeavesNoCellBehindOfARowThatFails)
{
    auto owner = this->owner();
    bool fails = false;
    owner.fill = [&, fill = owner.fill](Node &cell, int row) {
        if (fails && row == 1)
            throw std::runtime_error("expected in this test");
        fill(cell, row);
    };
    // The first filling succeeds; only the reloads below meet the exception, which must not reach
    // their caller.
    table->setOwner(owner);
    fails = true;
    for (int i = 0; i < 5; ++i)
        table->reload();
    // Row 1 leaves a gap at 20, and the rows after it are still filled.
    EXPECT_EQ(inView(), "0@60 2@-20 ");
}

TEST_F(Paging, TurnsPastHalfItsWidthOrByAFastMove)
{
    fill(3);
    // Half the width is 320: the 200 points here fall short, the 400 of the next drag do not.
    // Coming to rest is reported even when the page is the same as before.
    drag({{600, 800}, {400, 800}}); // less than half: back again
    advance(0.5);
    EXPECT_EQ(told(), "page 1 ");
    drag({{600, 800}, {300, 800}, {200, 800}});
    advance(0.5);
    EXPECT_EQ(told(), "page 2 ");
    flick({300, 800}, {-12, 0}, 3);
    advance(0.5);
    EXPECT_EQ(told(), "page 3 ");
    flick({300, 800}, {-12, 0}, 3); // and on to the first
    advance(0.5);
    EXPECT_EQ(told(), "page 1 ");
    flick({300, 800}, {12, 0}, 3);
    advance(0.5);
    EXPECT_EQ(told(), "page 3 ");
    EXPECT_EQ(view->getCurPageIdx(), 3);

    // Still on page 3. The moves are 3 points each, but 12 in each frame of four, so the speed has
    // to be taken over time and not from single moves.
    down({300, 800});
    move({312, 800});                       // a thumb may roll a little the other way first
    for (int step = 0; step < 16; ++step) { // a good mouse tells of each few points
        if (step % 4 == 0)
            advance(1 / 60.0);
        move({297.0 - 3 * step, 800});
    }
    up({252, 800});
    advance(0.5);
    EXPECT_EQ(told(), "page 1 ");

    // Both drags go far to the left and come back fast to the right, ending 100 points before and
    // 20 points beyond their start. The speed at the end must not turn to the page on the other
    // side.
    for (const double end : {300, 420}) {
        down({400, 800});
        move({end - 100, 800});
        advance(0.2);
        for (int step = 1; step <= 20; ++step) {
            move({end - 100 + 5 * step, 800});
            advance(step % 4 ? 0 : 1 / 60.0);
        }
        up({end, 800});
        advance(0.5);
        EXPECT_EQ(told(), "page 1 ") << "thrown back to where it was";
    }

    flick({300, 800}, {-12, 0}, 3);
    advance(0.05);
    // Comes while the first turn is still under way, so it has to count from page 2, which is
    // passed without a report.
    flick({300, 800}, {-12, 0}, 3);
    advance(0.5);
    EXPECT_EQ(told(), "page 3 ") << "by two quick moves";
}

TEST_F(Paging, TurnsOnceForAStrokeOfTheWheel)
{
    fill(9);
    // Sends one turn of the wheel per frame, of one, two and three times the given size in turn,
    // then waits for the page to settle and returns what was reported.
    const auto stroke = [this](Vec2 each, int times) {
        for (int i = 0; i < times; ++i) {
            stage().turnWheel({300, 800}, each * (1 + i % 3)); // some of them by whole notches
            advance(1 / 60.0);
        }
        advance(0.5);
        return told();
    };
    EXPECT_EQ(stroke({0, -1}, 1), "page 2 ");
    EXPECT_EQ(stroke({0, -0.5}, 60), "page 3 ") << "on a touchpad";
    EXPECT_EQ(stroke({0.5, 0.1}, 60), "page 4 ") << "aside";
    EXPECT_EQ(stroke({0.1, 0}, 3), "") << "hardly touched";
    stage().turnWheel({300, 800}, {0, -1.5});
    // A pause of 0.12 seconds does not end a stroke, so this turn and the 30 that follow give one
    // page together.
    advance(0.12);
    EXPECT_EQ(stroke({0, -1.5}, 30), "page 5 ") << "held up by a slow picture";
    EXPECT_EQ(stroke({0, -1}, 30), "page 6 ") << "by the mouse wheel, which rolls on";
    for (int notch = 0; notch < 3; ++notch) {
        stage().turnWheel({300, 800}, {0, -1});
        advance(0.18);
    }
    advance(0.5);
    EXPECT_EQ(told(), "page 9 ") << "notch by notch, while the page still turns";
    view->setMirrored(true);
    // Goes to page 4 without a report. The sideways stroke that went forward before now goes back
    // to 3.
    view->reload(4);
    EXPECT_EQ(stroke({0.5, 0}, 60), "page 3 ");
}

TEST_F(Paging, ShowsTheNeighbourWhileItIsDragged)
{
    fill(2);
    // Lists the pages' left edges in order, with "-" for a hidden one.
    const auto shown = [this] {
        std::string text;
        for (const Ref<Node> &page : view->content().children())
            text += page->isVisible() ? std::to_string(int(page->worldPoint({}).x)) + " " : "- ";
        return text;
    };
    EXPECT_EQ(shown(), "0 - ");
    down({300, 800});
    move({400, 800});
    // With two pages in a circle, page 2 is the neighbour on both sides: at 100 - 640 = -540 when
    // dragged right, at -100 + 640 = 540 when dragged left.
    EXPECT_EQ(shown(), "100 -540 ");
    move({200, 800});
    EXPECT_EQ(shown(), "-100 540 ");
    up({200, 800});
}

TEST_F(Paging, GoesWhereItIsSent)
{
    fill(4);
    view->gotoPage(3);
    EXPECT_EQ(told(), "page 3 ");
    // None of these three is reported: the view is already on 3, and 5 and 0 are outside the pages
    // 1 to 4.
    view->gotoPage(3);
    view->gotoPage(5);
    view->gotoPage(0);
    EXPECT_EQ(told(), "");
    view->gotoPage(2, true, true); // forward, round the circle
    const double before = view->offset().x;
    advance(0.15);
    // The offset falls when going forward; the short way from 3 to 2 would make it grow.
    EXPECT_LT(view->offset().x, before);
    EXPECT_EQ(told(), "");
    advance(0.3);
    EXPECT_EQ(told(), "page 2 ");
    // There is no page 9, so it ends on the last one, silently.
    view->reload(9);
    EXPECT_EQ(view->getCurPageIdx(), 4);
    EXPECT_EQ(told(), "");
}

TEST_F(Paging, TakesOnlyTouchesThatBeginOnItAndShowsAllOfTheseToItsWatcher)
{
    fill(1);
    std::string seen;
    view->onTouchEventBack([&](TouchPhase phase, const Touch &) { seen += "bmec"[int(phase)]; });
    int behind = 0;
    auto below = block(640, 960);
    // The count is never 0 after the increment, so this returns true and accepts the touch, which
    // brings the end of the tap here as well.
    below->onTouch([&](TouchPhase, const Touch &) { return ++behind; });
    scene->addChild(below, -1);
    tap({100, 100});
    EXPECT_EQ(behind, 2);
    EXPECT_EQ(seen, "");
    // Leaves the view on its way down to 300, yet all of it goes to the view where it began.
    drag({{100, 800}, {100, 790}, {200, 300}});
    EXPECT_EQ(seen, "bmme");
    down({100, 800});
    stage().cancelTouches();
    EXPECT_EQ(seen, "bmmebc");
    EXPECT_EQ(behind, 2);
}

TEST_F(Paging, FindsTheTappedItemInItsGrid)
{
    view->setGrid(2, 2, {20, 10}, {10, 10, 10, 10});
    fill(6);
    // Four items fit on a page, so six need two pages. Items are counted from 1, row by row from
    // the top left, which makes (600, 720) item 4.
    EXPECT_EQ(view->pageCount(), 2);
    tap({100, 900});
    tap({600, 720});
    tap({320, 900}); // between two
    tap({5, 800});   // in the margin
    EXPECT_EQ(told(), "item 1 item 4 ");
    view->gotoPage(2);
    tap({600, 900});
    tap({600, 720}); // no item there
    EXPECT_EQ(told(), "page 2 item 6 ");

    view->setMirrored(true);
    view->setGrid(2, 2);
    tap({600, 900});
    EXPECT_EQ(told(), "item 5 ");

    // The item under the finger is gone when it lifts, so there is nothing to report.
    down({600, 900});
    view->removeAllItems();
    up({600, 900});
    EXPECT_EQ(told(), "");
}

TEST_F(Paging, LeavesDragsToTheListAroundItWhenItsSwipeIsOff)
{
    fill(3);
    view->setSwipe(false);
    auto around = make<ScrollView>();
    around->setSize(640, 960);
    around->setContentSize({640, 2000});
    scene->addChild(around);
    around->content().addChild(view);
    // The content's top, at 2000, is at the view's 960, so the pages reach from 460 to 690, under
    // both drags.
    view->setPosition(0, 1500);
    drag({{300, 500}, {100, 510}});
    drag({{300, 500}, {300, 600}});
    advance(0.5);
    EXPECT_EQ(view->getCurPageIdx(), 1);
    EXPECT_EQ(around->offset().y - around->leastOffset().y, 100);
}
