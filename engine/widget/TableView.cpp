#include "engine/widget/TableView.h"
#include "engine/base/Log.h"
#include "engine/base/find.h"
#include "engine/tree/Stage.h"
#include <algorithm>
#include <cmath>

TableView::TableView(Size size)
{
    if (size != Size{})
        setSize(size);
}

void TableView::setOwner(Owner answers)
{
    owner = std::move(answers);
    for (auto &[row, cell] : std::exchange(shown, {}))
        cell.node->removeFromParent();
    dropSpare();
    reload();
}

void TableView::setRowHeight(double points)
{
    usualHeight = points;
    if (owner.count)
        reload();
}

void TableView::reload(int unfolding)
{
    if (updating) // a row that is being filled changed the rows
        return after(0, [=, this] { reload(unfolding); });
    count = owner.count ? std::max(0, owner.count()) : 0;
    const int anchor = shown.contains(unfolding) ? unfolding : shown.empty() ? 0 : shown.begin()->first;
    const int moved = movedBy();
    const double place = bottom(anchor - 1) - scrolledDown();
    bottoms.clear();
    if (owner.height) {
        bottoms.reserve(std::size_t(count));
        double sum = 0;
        for (int row = 0; row < count; ++row)
            bottoms.push_back(sum += std::max(0.0, owner.height(row)));
    }
    setContentSize({width(), count ? bottom(count - 1) : 0});
    shift({0, bottom(std::min(anchor + moved, count) - 1) - place - scrolledDown()});
    for (auto &[row, cell] : std::exchange(shown, {})) {
        cell.isFilled = false;
        shown.emplace(row + moved, std::move(cell));
    }
    update();
}

// By how many rows the view follows what is in it. The player looks at the rows B, C and D, and then
//   one comes above them        1: he still sees them where they were.
//   B is gone                   0: C takes its place.
//   B goes to the list's end   -1: he still sees C and D where they were. The least counts.
int TableView::movedBy() const
{
    if (scrolledDown() < 1) // at the top he sees what comes there
        return 0;
    std::optional<int> least;
    int gone = 0;
    for (const auto &[row, cell] : shown) {
        if (!cell.id)
            continue;
        int now = 0;
        while (now < count && idOf(now) != cell.id)
            ++now;
        const int by = std::clamp(least.value_or(0), now - row, now - row + gone);
        if (now == count)
            ++gone;
        else if (!least || std::abs(by) < std::abs(*least))
            least = by;
    }
    return least.value_or(0);
}

void TableView::redraw(int row)
{
    const auto found = shown.find(row);
    if (found == shown.end() || row >= count)
        return;
    if (kindOf(row) != found->second.kind)
        return reload(); // the row needs another kind of cell by now
    found->second.id = idOf(row);
    owner.fill(*Ref<Node>(found->second.node), row);
}

void TableView::redraw()
{
    const auto now = shown;
    for (const auto &[row, cell] : now)
        redraw(row);
}

Node *TableView::cell(int row) const
{
    const auto found = shown.find(row);
    return found == shown.end() ? nullptr : found->second.node.get();
}

double TableView::bottom(int row) const
{
    if (row < 0)
        return 0;
    return bottoms.empty() ? usualHeight * (row + 1) : bottoms[std::size_t(row)];
}

// May lie outside the rows.
int TableView::rowAt(double fromTop) const
{
    if (bottoms.empty())
        return usualHeight > 0 ? int(std::clamp(std::floor(fromTop / usualHeight), -1.0, double(count))) : 0;
    return int(std::ranges::upper_bound(bottoms, fromTop) - bottoms.begin());
}

Rect TableView::rowBox(int row) const
{
    return {0, content().height() - bottom(row), width(), bottom(row) - bottom(row - 1)};
}

void TableView::showRow(int row, double seconds)
{
    if (row >= 0 && row < count)
        reveal(rowBox(row), seconds);
}

void TableView::setSize(Size size)
{
    const bool isOther = size != this->size();
    ScrollView::setSize(size);
    if (isOther && owner.count)
        reload();
}

void TableView::moved()
{
    update();
    ScrollView::moved();
}

// From the content's top to the view's.
double TableView::scrolledDown() const
{
    return offset().y + content().height() * zoom() - height();
}

void TableView::update()
{
    if (updating || !owner.make || !owner.fill)
        return;
    updating = true;
    const int first = std::max(0, rowAt(scrolledDown() + height() - reach().height)),
              last = std::min(count - 1, rowAt(scrolledDown() + height() - 0.01));
    std::erase_if(shown, [&](auto &each) {
        auto &[row, cell] = each;
        const bool stays = row >= first && row <= last && (cell.isFilled || cell.kind == kindOf(row));
        if (!stays)
            spare.push_back(std::move(cell));
        return !stays;
    });
    for (int row = first; row <= last; ++row)
        if (const Cell *cell = findIn(shown, row); !cell || !cell->isFilled)
            guarded([&] { show(row); });
    // A cell that waits keeps its listeners and timers.
    for (const Cell &cell : spare)
        cell.node->removeFromParent(false);
    updating = false;
}

void TableView::show(int row)
{
    const std::string_view kind = kindOf(row);
    const auto free = std::ranges::find(spare, kind, &Cell::kind);
    Cell cell;
    if (auto own = shown.extract(row)) {
        cell = std::move(own.mapped());
    } else if (free != spare.end()) {
        cell = std::move(*free);
        spare.erase(free);
    } else {
        cell = {std::string(kind), owner.make(row)};
        if (!cell.node)
            return;
    }
    cell.id = idOf(row);
    try {
        owner.fill(*cell.node, row);
    } catch (...) {
        spare.push_back(std::move(cell)); // it shows no other row meanwhile
        throw;
    }
    if (!cell.node->parent())
        content().addChild(cell.node);
    const Rect box = rowBox(row);
    putAt(*cell.node, {box.x, box.y});
    cell.isFilled = true;
    shown[row] = std::move(cell);
}

void TableView::onCleanup()
{
    ScrollView::onCleanup();
    dropSpare();
}

void TableView::dropSpare()
{
    for (const Cell &cell : std::exchange(spare, {})) {
        cell.node->cleanup();
        stage().outlive(cell.node); // what ends the table may be a cell's own callback
    }
}
