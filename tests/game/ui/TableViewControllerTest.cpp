/*
 * Drives a scrolling list and its grid rows through refreshes, scrolling and changes of data, and
 * checks what the player then sees. Shop holds the goods and turns them into rows whenever the
 * list asks; a test changes goods, calls one of the refresh methods and compares seen, a short
 * text of the cells in view. GoodsCell and GridCell just remember what they were given.
 */
#include "game/ui/widgets/TableViewController.h"
#include "engine/text/Label.h"
#include "game/ui/widgets/LayoutNode.h"
#include "game/ui/widgets/SingleTableCon.h"
#include "phone/Hand.h"
#include <functional>
#include <map>
#include <string>
#include <vector>

namespace
{

struct Goods {
    int id, count;
};

struct GoodsCell : Node {
    GoodsCell()
    {
        setSize(100, 50);
        ++made;
    }
    void setData(const Goods &goods) { shown = goods; }
    Goods shown{};
    // Counts the cells of all lists and tests together, so a test that uses it sets it to 0 first.
    static inline int made = 0;
};

struct Shop : Hand {
    Shop()
    {
        // The list was built before this body ran, when goods was still empty; refreshView below
        // makes it read the rows again.
        for (int i = 0; i < 50; ++i)
            goods.push_back({i, 1});
        scene->addChild(list);
        list->refreshView();
    }
    TableViewController::Rows rows() const
    {
        std::vector<TableRow> result;
        for (const Goods &each : goods)
            result.push_back(tableRow<GoodsCell>(
                each, {.cellHeight = heights.contains(each.id) ? heights.at(each.id) : 0, .objID = each.id}));
        return result;
    }
    // The ids in view from the top, with the counts that are shown, and how far the first one is scrolled
    // out.
    std::string seen() const
    {
        std::string text;
        for (int i = 0; i < int(list->rows().size()); ++i)
            if (const auto *cell = list->getCellAtIndex<GoodsCell>(i)) {
                // Measures at height 50 of the cell, the upper edge of a normal one, against the
                // upper edge of the list. Scrolled by 120, rows 0 and 1 are gone and row 2 sticks
                // out by 20, which gives "20: ".
                if (text.empty())
                    text = std::to_string(int(cell->worldPoint({0, 50}).y - list->height())) + ": ";
                text += std::to_string(cell->shown.id) + "x" + std::to_string(cell->shown.count) + " ";
            }
        return text;
    }
    void scroll(double down) { list->tableView().setOffset(list->tableView().offset() + Vec2{0, down}); }

    std::vector<Goods> goods;
    std::map<int, double> heights;
    // Must stay the last member: the list asks for its rows while it is being made, and rows reads
    // goods and heights.
    Ref<TableViewController> list = make<TableViewController>(Size{100, 100}, [this] { return rows(); });
};

struct GridCell : Node {
    GridCell() { setSize(102, 90); }
    void setData(const int &number) { shown = number; }
    int shown = 0;
};

}

TEST_F(Shop, HasTheSizeThatItsLayoutGivesAndWordsForNothing)
{
    // Made without size or rows, as from a layout; both come later, and 150 points then hold three
    // rows of 50.
    list = make<TableViewController>();
    const auto words = make<EmptyListLayer>();
    scene->addChild(list);
    list->setSize(100, 150);
    list->setWhenEmpty(*words, {"Sold out"});
    list->setDelegateClass([this] { return rows(); });
    EXPECT_EQ(seen(), "0: 0x1 1x1 2x1 ");
    EXPECT_FALSE(words->isVisible());
    goods.clear();
    list->refreshWithLine();
    EXPECT_TRUE(words->isVisible());
}

TEST_F(Shop, RefreshesAsMuchAsItIsAskedTo)
{
    struct Case {
        const char *name;
        std::function<void(TableViewController &)> refresh;
        const char *seen;
    };
    // At offset 120 the rows 2, 3 and 4 are in view, the first one 20 out. refreshWithLine(20)
    // moves on to 140, so 40 of row 2 are out. refreshOneLine goes by index and refreshOneItem by
    // objID; no row has the id 342, so nothing changes. RefreshOnlyData reads the rows but leaves
    // the cells as they are until refreshData.
    for (const Case &c : std::initializer_list<Case>{
             {"from the first row", [](auto &list) { list.refreshView(); }, "0: 0x2 1x2 "},
             {"where it is", [](auto &list) { list.refreshWithLine(); }, "20: 2x2 3x2 4x2 "},
             {"20 points further", [](auto &list) { list.refreshWithLine(20); }, "40: 2x2 3x2 4x2 "},
             {"one row", [](auto &list) { list.refreshOneLine(3); }, "20: 2x1 3x2 4x1 "},
             {"one object", [](auto &list) { list.refreshOneItem(4); }, "20: 2x1 3x1 4x2 "},
             {"gold is shown elsewhere", [](auto &list) { list.refreshOneItem(342); }, "20: 2x1 3x1 4x1 "},
             {"nothing yet", [](auto &list) { list.RefreshOnlyData(); }, "20: 2x1 3x1 4x1 "},
             {"all in view", [](auto &list) { list.RefreshOnlyData(), list.refreshData(); },
              "20: 2x2 3x2 4x2 "}}) {
        SCOPED_TRACE(c.name);
        for (Goods &each : goods)
            each.count = 1;
        list->refreshView();
        scroll(120);
        // The data changes while the cells still show 1, so each 2 in the result marks a cell that
        // the refresh has filled again.
        for (Goods &each : goods)
            each.count = 2;
        c.refresh(*list);
        EXPECT_EQ(seen(), c.seen);
    }
}

TEST_F(Shop, KeepsWhatIsInViewWhateverComesOrGoesAboveIt)
{
    struct Case {
        const char *name;
        double down;
        std::vector<int> now;
        const char *seen;
    };
    // Rows that are in view stay where they are. Scrolled by 120, row 3 is first with 20 out; when
    // 9 comes on top, it begins at 150 instead of 100 and the offset has to grow to 170. If 3
    // itself goes or moves to the top, the list holds on to 4 and doesn't follow 3. At offset 0 it
    // stays at the top, so that the new row is seen.
    for (const Case &c : std::initializer_list<Case>{
             {"one comes", 120, {9, 1, 2, 3, 4, 5, 6}, "20: 3x1 4x1 5x1 "},
             {"one goes", 120, {2, 3, 4, 5, 6}, "20: 3x1 4x1 5x1 "},
             {"the first in view goes", 120, {1, 2, 4, 5, 6}, "20: 4x1 5x1 6x1 "},
             {"the first in view goes, and one above it", 120, {1, 4, 5, 6, 7}, "20: 4x1 5x1 6x1 "},
             {"another takes the place of the first in view", 120, {1, 2, 9, 4, 5, 6}, "20: 9x1 4x1 5x1 "},
             {"the first in view goes to the top", 120, {3, 1, 2, 4, 5, 6}, "20: 2x1 4x1 5x1 "},
             {"one comes while he sees most of the first", 20, {9, 1, 2, 3, 4, 5}, "20: 1x1 2x1 3x1 "},
             {"one comes, and one in view goes", 20, {9, 1, 3, 4, 5, 6}, "20: 1x1 3x1 4x1 "},
             {"one comes while he is at the top", 0, {9, 1, 2, 3, 4, 5, 6}, "0: 9x1 1x1 "}}) {
        SCOPED_TRACE(c.name);
        const auto stock = [this](const std::vector<int> &ids) {
            goods.clear();
            for (const int id : ids)
                goods.push_back({id, 1});
        };
        stock({1, 2, 3, 4, 5, 6});
        list->refreshView();
        scroll(c.down);
        const auto cellInTheMiddle = [this] {
            int row = 0;
            // Looks for the cell under the middle of the list; there must be one, as the loop has
            // no other end.
            while (!list->getCellAtIndex(row) || !list->getCellAtIndex(row)->worldBox().contains({50, 50}))
                ++row;
            return list->getCellAtIndex(row);
        };
        const Node *cell = cellInTheMiddle();
        stock(c.now);
        list->refreshWithLine();
        EXPECT_EQ(seen(), c.seen);
        // Compares the node and not its data. When 2 goes at offset 20, the cell that showed 2 in
        // the middle must be the one that shows 3 there now.
        EXPECT_EQ(cellInTheMiddle(), cell) << "his finger may be on it";
    }
}

TEST_F(Shop, RunsOnAfterAFlickWhenNewsCome)
{
    flick({50, 20}, {0, 10}, 5);
    // The refresh comes while the list is still running; it must neither stop it nor set it back.
    list->refreshWithLine();
    const Vec2 place = list->tableView().offset();
    advance(0.1);
    EXPECT_GT(list->tableView().offset().y, place.y + 10);
}

TEST_F(Shop, KeepsItsRowsInPlaceWhenABarTakesARoomAtItsFoot)
{
    scroll(70);
    const std::string before = seen();
    EXPECT_EQ(before, "20: 1x1 2x1 3x1 ");
    list->setContentSize({100, 60});
    // The height changes by -40 and the refresh is given the same number; the first row must still
    // be 20 out afterwards. The way back takes +40.
    list->refreshWithLine(-40);
    EXPECT_EQ(seen(), "20: 1x1 2x1 ");
    list->setContentSize({100, 100});
    list->refreshWithLine(40);
    EXPECT_EQ(seen(), before);
}

TEST_F(Shop, GivesRowsWithoutAHeightThatOfTheRowBefore)
{
    // Row 0 has no row before it and takes the 50 of its cell, row 1 has 70 and row 2 has 30,
    // which all later rows inherit down to row 49.
    heights = {{1, 70}, {2, 30}};
    list->refreshView();
    scroll(50 + 70);
    // Row 2 begins exactly at the upper edge, as 50 + 70 are scrolled out. The 20 comes from seen,
    // which measures at height 50 of a row that is 30 high.
    EXPECT_EQ(seen(), "20: 2x1 3x1 4x1 5x1 ");
    EXPECT_EQ(list->tableView().rowBox(0).height, 50);
    EXPECT_EQ(list->tableView().rowBox(49).height, 30);
}

TEST_F(Shop, MakesNoMoreCellsThanItShows)
{
    // The fixture's list has already made cells; from here on just those of the new list count,
    // two of 50 in a height of 100.
    GoodsCell::made = 0;
    list = make<TableViewController>(Size{100, 100}, [this] { return rows(); });
    EXPECT_EQ(GoodsCell::made, 2);
    goods.clear();
    list->RefreshOnlyData();
    EXPECT_EQ(seen(), "");
}

TEST_F(Shop, ShowsCellsThatStandInALayout)
{
    struct NeedCell : LayoutNode {
        NeedCell() { UseCSBFile("sample_row.csb"); }
        void setData(const std::string &name) { lab_name->setText(name); }
        Part<Label> lab_name{this, "lab_name"};
    };
    list = make<TableViewController>(Size{612, 100}, [] {
        return std::vector{tableRow<NeedCell>(std::string("Wood")), tableRow<NeedCell>(std::string("Stone"))};
    });
    scene->addChild(list);
    // The rows name no height, so it comes from the layout of the cell.
    EXPECT_EQ(list->tableView().rowBox(0).height, 66);
    EXPECT_EQ(list->getCellAtIndex(1)->find<Label>("lab_name")->text(), "Stone");
}

TEST(SingleTableCon, SpreadsItsCellsAndNumbersThem)
{
    std::vector<TableRow> cells;
    for (int i = 1; i <= 5; ++i)
        cells.push_back(tableRow<GridCell>(i));
    // Five cells, three to a line, give two rows. The width left over is shared among four gaps:
    // (550 - 3 * 102) / 4 = 61, so the cells begin at 61, 61 + 102 + 61 = 224 and 387.
    const auto rows =
        gridRows(cells, {.numofLines = 3, .cellHeight = 100, .cellWidth = 102, .sinTableWidth = 550});
    ASSERT_EQ(rows.size(), 2u);
    const auto row = make<SingleTableCon>();
    const auto show = [&](const TableRow &record) {
        record.setData(*row);
        std::string text;
        // Places count from 1. In a short row the last ones are missing or hidden, and both are
        // passed over.
        for (int i = 1; i <= 3; ++i)
            if (const auto *cell = static_cast<GridCell *>(row->getItemCell(i)); cell && cell->isVisible())
                text += std::to_string(cell->shown) + "#" + std::to_string(cell->tag()) + "@" +
                        std::to_string(int(cell->position().x)) + " ";
        return text;
    };
    EXPECT_EQ(show(rows[0]), "1#1@61 2#2@224 3#3@387 ");
    // The tags count on through the rows, so the first cell here has 4 and not 1.
    EXPECT_EQ(show(rows[1]), "4#4@61 5#5@224 ");
    EXPECT_EQ(show(rows[0]), "1#1@61 2#2@224 3#3@387 ");
    // The row was filled three times with the same three cells; a hidden one is shown again and
    // not made anew.
    EXPECT_EQ(row->children().size(), 3u);
}

TEST_F(Hand, FillsACellOnlyWithARecordOfItsOwnClass)
{
    struct NoteCell : Node {
        NoteCell() { setSize(100, 50); }
        void setData(const std::string &text) { words = text; }
        std::string words;
    };
    bool isNote = false;
    // The only row changes its class with isNote, which the lambda holds by reference.
    const auto list = make<TableViewController>(Size{100, 200}, [&] {
        return TableViewController::Rows{isNote ? tableRow<NoteCell>(std::string("sold out"))
                                                : tableRow<GoodsCell>(Goods{1, 1})};
    });
    scene->addChild(list);
    isNote = true;
    // The cell in place is a GoodsCell and can't take a string, so the refresh has to put a
    // NoteCell there.
    list->refreshOneLine(0);
    ASSERT_TRUE(list->getCellAtIndex<NoteCell>(0));
    EXPECT_EQ(list->getCellAtIndex<NoteCell>(0)->words, "sold out");
}
