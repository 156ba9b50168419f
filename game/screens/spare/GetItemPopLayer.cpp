/*
 * Shows rewards in a scrolling grid inside a window. The constructor works out the grid, places
 * the cells and has playCellAction pop in the first ones. Scrolling is off until the last of these
 * has popped in.
 */
#include "game/screens/spare/GetItemPopLayer.h"
#include "engine/layout/Layouts.h"
#include "engine/tree/Action.h"
#include "engine/widget/ScrollView.h"
#include "game/core/text/I18n.h"
#include "game/screens/goods/ItemCellLayer.h"
#include <algorithm>

namespace
{
constexpr int Columns = 3, Popping = 6; // the others are below the view
constexpr double RowHeight = 176;
constexpr Size View{530, 374};
}

GetItemPopLayer::GetItemPopLayer(const std::vector<Reward> &rewards)
    : WindowBase({.title = i18n("bottom_pop_info_get_item"), .wType = WindowType::Custom, .Cheight = 440})
{
    // Rounds up: seven rewards make (7 + 2) / 3 = 3 lines, 528 high, which is more than the view
    // and so scrolls.
    const int count = int(rewards.size()), lines = (count + Columns - 1) / Columns;
    // Fewer than three rewards share the whole width: two stand at 132.5 and 397.5. The lower
    // bound of 1 keeps an empty list from dividing by zero.
    const int columns = std::clamp(count, 1, Columns);
    const Size inner{View.width, std::max(View.height, lines * RowHeight)};
    view = make<ScrollView>();
    view->setSize(View);
    view->setContentSize(inner);
    view->setTouchEnabled(false);
    for (int i = 0; i < count; ++i) {
        auto cell = make<GetItemCellLayer>(rewards[std::size_t(i)]);
        const double x = (i % columns + 0.5) * inner.width / columns;
        cell->setPosition(layouts().isRightToLeft() ? inner.width - x : x,
                          inner.height - (i / columns + 0.5) * inner.height / std::max(lines, 1));
        if (i < Popping)
            playCellAction(*cell, i);
        view->content().addChild(std::move(cell));
    }
    addToWindowCenter(view);
}

void GetItemPopLayer::playCellAction(ItemCellLayer &cell, int index)
{
    cell.setScale(0);
    cell.run(sequence(wait(0.2 + index * 0.1), scaleTo(0.2, 1.2), scaleTo(0.1, 1), call([this, index] {
                          // The sixth cell ends at 0.7 + 0.3 = 1 second. With fewer than six,
                          // touch stays off, and their two lines of 352 fit the view.
                          if (index + 1 == Popping)
                              view->setTouchEnabled(true);
                      })));
}
