#pragma once
#include "engine/widget/ScrollView.h"
#include <functional>
#include <map>
#include <string>
#include <string_view>
#include <vector>

// A list of any length. Its owner says how many rows there are and fills them; only those in view exist,
// and a row that scrolls out is filled anew for one that scrolls in. Rows count from 0, from the top.
class TableView : public ScrollView
{
public:
    // What the table asks. A cell serves other rows of the same kind later, so fill() sets all that it shows.
    struct Owner {
        std::function<int()> count;
        std::function<Ref<Node>(int row)> make;
        std::function<void(Node &cell, int row)> fill;
        std::function<double(int row)> height;         // without it, all rows have the table's row height
        std::function<std::string_view(int row)> kind; // without it, all rows are of one kind
        std::function<std::int64_t(int row)> id;       // of what it shows, or 0
    };

    explicit TableView(Size = {});
    void setSize(Size) override;
    using Node::setSize;

    void setOwner(Owner);
    void setRowHeight(double);
    double rowHeight() const { return usualHeight; }

    // Asks for everything again. What is in view keeps its place by its ids, whatever comes or goes above it;
    // only at the very top the view stays there. A row that unfolds may keep its place instead. A row that
    // stays in view keeps its cell: the player may be writing in it, or have his finger on it.
    void reload(int unfolding = -1);
    // Fills one row again, or all that are in view; their heights haven't changed.
    void redraw(int row);
    void redraw();

    int rowCount() const { return count; }
    // The row's cell, if it is in view.
    Node *cell(int row) const;
    // In the content's space.
    Rect rowBox(int row) const;
    void showRow(int row, double seconds = 0);

protected:
    void moved() override;
    void onCleanup() override;

private:
    struct Cell {
        std::string kind;
        Ref<Node> node;
        std::int64_t id = 0;
        bool isFilled = false; // since all was asked again
    };
    std::string_view kindOf(int row) const { return owner.kind ? owner.kind(row) : std::string_view(); }
    std::int64_t idOf(int row) const { return owner.id ? owner.id(row) : 0; }
    int movedBy() const;
    double bottom(int row) const; // from the content's top
    int rowAt(double fromTop) const;
    double scrolledDown() const;
    void update();
    void show(int row);
    void dropSpare();

    Owner owner;
    double usualHeight = 100;
    int count = 0;
    std::vector<double> bottoms; // of every row, when they differ
    std::map<int, Cell> shown;
    std::vector<Cell> spare;
    bool updating = false;
};
