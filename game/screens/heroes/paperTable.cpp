/*
 * Lays out a fixed head and a scrolling list on a sheet, both with the same columns, and replaces
 * the sheet's former content. The scroll position is carried over from the list of the previous
 * call, which is found by its name.
 */
#include "game/screens/heroes/paperTable.h"
#include "engine/widget/ListView.h"
#include "game/ui/widgets/InfoTable.h"
#include <numeric>

ListView &fillPaper(Node &paper, const InfoSection &table, const std::vector<double> &weights,
                    bool isProperty)
{
    constexpr double Margin = 10;
    // Without weights the sum is 0, but unit is then never used and columns stays empty.
    const double width = paper.width() - 2 * Margin,
                 unit = width / std::reduce(weights.begin(), weights.end());
    std::vector<TableColumn> columns;
    // A column is given by its centre and its width. Weights 1, 2, 1 on a width of 400 make unit
    // 100, with centres at 50, 200, 350 and widths of 100, 200, 100.
    for (double left = 0; const double weight : weights) {
        columns.push_back({left + weight * unit / 2, weight * unit});
        left += weight * unit;
    }

    auto head = make<MoreInfoTab>(width, table.tbHead, columns);
    head->setPosition(Margin, paper.height() - Margin - head->height());
    auto list = make<ListView>(Size{width, head->position().y - Margin});
    list->setName("list_table");
    list->setPosition(Margin, Margin);
    list->addItem(make<NewForm>(table.tbData,
                                NewForm::Look{.viewWidth = width,
                                              .curLv = table.currLv.value_or(-1),
                                              .invalid = table.invalid,
                                              .isProperty = isProperty},
                                columns));
    // The old list must be read before removeAllChildren() takes it away. The first time there is
    // none, and the new list starts at the top.
    const auto *before = paper.find<ListView>("list_table");
    before ? list->setOffset(list->within(before->offset())) : list->jumpToTop();
    paper.removeAllChildren();
    paper.addChild(head);
    paper.addChild(list);
    return *list;
}
