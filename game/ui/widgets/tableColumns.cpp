/*
 * Divides a table's width into columns, without rounding.
 */
#include "game/ui/widgets/tableColumns.h"

std::vector<TableColumn> getGap(double width, int count, bool reversed)
{
    constexpr double Narrow = 140, NarrowMiddle = 80, EdgeShift = 10;
    std::vector<TableColumn> columns;
    if (count == 2 || count == 3) {
        // With a width of 600 and three columns, the narrow one takes 140 and the others 230 each,
        // with their middles at 255 and 485.
        const double wide = (width - Narrow) / (count - 1);
        if (!reversed)
            columns.push_back({NarrowMiddle, Narrow});
        for (int i = 0; i < count - 1; ++i)
            columns.push_back({(reversed ? 0 : Narrow) + wide * (i + 0.5), wide});
        if (reversed)
            columns.push_back({width - NarrowMiddle, Narrow});
        return columns;
    }
    for (int i = 0; i < count; ++i)
        columns.push_back({width * (i + 0.5) / count, width / count});
    // Only the middles move inward, not the widths: four columns in 600 stand at 85, 225, 375 and
    // 515.
    if (count > 3) {
        columns.front().point += EdgeShift;
        columns.back().point -= EdgeShift;
    }
    return columns;
}

std::vector<TableColumn> besidePictures(double width)
{
    return {{width / 4, width / 2}, {width * 5 / 8, width / 4}, {width * 7 / 8, width / 4}};
}
