#pragma once
#include "engine/widget/TableView.h"
#include "game/ui/widgets/EmptyListLayer.h"
#include "game/ui/widgets/rowsOf.h"
#include <functional>
#include <map>
#include <string_view>
#include <vector>

// The vertical list that most pages are built from. The page says which rows there are; only those in view
// exist. A list in a layout has its size from there:
//   list->setWhenEmpty(*nothing, {i18n("no_gifts")});
//   list->setDelegateClass([this] { return rowsOf(gifts); });
class TableViewController : public Node
{
public:
    using Rows = std::vector<TableRow>;

    TableViewController();
    TableViewController(Size view, std::function<Rows()> owner);

    // Shows them from the first one on; so does loadView(), in a view of that size.
    void setDelegateClass(std::function<Rows()> owner);
    void loadView(Size);
    // This is seen while there are no rows.
    void setWhenEmpty(Node &);
    void setWhenEmpty(EmptyListLayer &, const EmptyListLayer::Contents &);

    // Each reads the rows again, and then ...
    void refreshView();                  // shows them from the first one on
    void refreshWithLine(double by = 0); // stays where it is; after setContentSize() by its change of height
    void refreshUnfolding(int index);    // keeps this row where it is, though another may fold above it
    void refreshOneLine(int index);      // fills one row; the others are taken to be the same
    void RefreshOnlyData();              // waits until they scroll into view
    // Fills the rows in view with the records that it has.
    void refreshData();

    // Of the view. The rows keep their place below its upper edge.
    void setContentSize(Size view) { setSize(view); }
    void setSize(Size) override;
    using Node::setSize;
    void setTouchEnabled(bool on) { table->setTouchEnabled(on); }
    // The cell of a row, if it is in view. Rows count from 0.
    Node *getCellAtIndex(int index) const { return table->cell(index); }
    template <class Cell>
    Cell *getCellAtIndex(int index) const
    {
        return dynamic_cast<Cell *>(table->cell(index));
    }
    const Rows &rows() const { return records; }
    TableView &tableView() const { return *table; }

    // Came with the game's design; nothing depends on it today.
    // Reads the rows again, and fills those of an object.
    void refreshOneItem(std::int64_t id);

private:
    // Whether there are as many as before.
    bool readRows();
    double naturalHeight(const TableRow &);

    std::function<Rows()> readOwner;
    Rows records;
    Ref<Node> whenEmpty;
    std::vector<double> heights;
    std::map<std::string_view, double> naturalHeights; // of cells without a record
    Ref<Node> probe;
    std::string_view probeClass;
    double resized = 0; // the view grew by this since the rows were read last
    Ref<TableView> table = make<TableView>();
};
