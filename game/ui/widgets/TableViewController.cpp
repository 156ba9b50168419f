/*
 * Feeds a table from rows that an owner function returns. readRows() fetches them and works out
 * their heights, and the table's callbacks then read both by index, so it has to run before any
 * reload. The refresh methods differ in how much they redraw and where the list stands afterwards;
 * those for single rows fall back to a full reload when the number of rows has changed.
 */
#include "game/ui/widgets/TableViewController.h"
#include "engine/base/find.h"
#include "game/core/constants/objectCateID.h"

TableViewController::TableViewController()
{
    addChild(table);
    table->setOwner({[this] { return int(records.size()); },
                     [this](int row) {
                         const TableRow &record = records[std::size_t(row)];
                         // The cell made for measuring is handed out once, to the first row that
                         // asks for its class.
                         return probe && probeClass == record.cellName ? std::exchange(probe, nullptr)
                                                                       : record.make();
                     },
                     [this](Node &cell, int row) {
                         const TableRow record = records[std::size_t(row)]; // filling may change the rows
                         record.setData(cell);
                     },
                     [this](int row) { return heights[std::size_t(row)]; },
                     [this](int row) { return records[std::size_t(row)].cellName; },
                     [this](int row) { return records[std::size_t(row)].options.objID; }});
}

TableViewController::TableViewController(Size view, std::function<Rows()> owner) : TableViewController()
{
    // The size comes first, since setting the owner reads the rows and loads the table.
    TableViewController::setSize(view);
    setDelegateClass(std::move(owner));
}

void TableViewController::setDelegateClass(std::function<Rows()> owner)
{
    readOwner = std::move(owner);
    refreshView();
}

void TableViewController::loadView(Size view)
{
    setSize(view);
    refreshView();
}

void TableViewController::setWhenEmpty(Node &words)
{
    words.setVisible(records.empty());
    // Only the address is kept, so the node must live as long as rows are read here.
    whenEmpty = &words;
}

void TableViewController::setWhenEmpty(EmptyListLayer &words, const EmptyListLayer::Contents &contents)
{
    words.setContents(contents);
    setWhenEmpty(words);
}

bool TableViewController::readRows()
{
    records = readOwner ? readOwner() : Rows{};
    heights.clear();
    double height = 0;
    // A row without a height takes the one before it: 150, 0, 80, 0 become 150, 150, 80, 80. Only
    // rows before the first known height are measured.
    for (const TableRow &record : records) {
        if (record.options.cellHeight > 0)
            height = record.options.cellHeight;
        else if (height == 0)
            height = naturalHeight(record);
        heights.push_back(height);
    }
    if (whenEmpty)
        whenEmpty->setVisible(records.empty());
    return int(records.size()) == table->rowCount();
}

double TableViewController::naturalHeight(const TableRow &record)
{
    // One measurement serves all rows of a class.
    if (const auto *known = findIn(naturalHeights, record.cellName))
        return *known;
    probe = record.make(); // it becomes the first cell
    probeClass = record.cellName;
    return naturalHeights[record.cellName] = probe->height();
}

void TableViewController::refreshView()
{
    readRows();
    resized = 0;
    table->reload();
    table->jumpToTop();
}

void TableViewController::refreshWithLine(double by)
{
    readRows();
    table->reload();
    // Changes of the view's height since the last refresh are taken off: by 150, with the view 40
    // higher, the list moves 110.
    if (const double shift = by - std::exchange(resized, 0); shift != 0) // else it goes on after a flick
        table->setOffset(table->within(table->offset() + Vec2{0, shift}));
}

void TableViewController::refreshUnfolding(int index)
{
    readRows();
    resized = 0;
    table->reload(index);
}

void TableViewController::refreshOneLine(int index)
{
    if (!readRows())
        return table->reload();
    table->redraw(index);
}

void TableViewController::refreshOneItem(std::int64_t id)
{
    if (!readRows())
        return table->reload();
    if (id == GOLD) // every page shows it elsewhere
        return;
    // Goes through all rows, as several may carry the same id.
    for (std::size_t row = 0; row < records.size(); ++row)
        if (records[row].options.objID == id)
            table->redraw(int(row));
}

void TableViewController::RefreshOnlyData()
{
    // With the count unchanged, cells on the screen aren't redrawn here.
    if (!readRows())
        table->reload();
}

void TableViewController::refreshData()
{
    // The owner isn't asked again; the cells are filled from the records at hand.
    table->redraw();
}

void TableViewController::setSize(Size view)
{
    // Needs the table's old height, so it comes before the new size is set.
    resized += view.height - table->height();
    table->setSize(view);
    Node::setSize(view);
}
