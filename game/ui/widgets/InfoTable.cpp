/*
 * Lays out a table's head and its body from the same cells and rows. A row's height is known only
 * when its cells are made, so the work goes in two steps: cell() makes each part with its x alone,
 * then fillRow() takes the tallest and centres the cells in the row. NewForm does the same with
 * rows, adding up their heights before it places them from the top down. A value without a column,
 * or a column without a value, is left out.
 */
#include "game/ui/widgets/InfoTable.h"
#include "engine/layout/Layouts.h"
#include "engine/tree/Sprite.h"
#include "engine/widget/Panel.h"
#include "game/core/constants/colors.h"
#include "game/core/text/NumberText.h"
#include "game/ui/widgets/textLabels.h"
#include <algorithm>
#include <cstdlib>

namespace
{

constexpr double CellMargin = 10, TextScale = 0.45;

// Pictures and their names stand below one another.
Ref<Node> besidePicture(const std::string &file, const Ref<Label> &name, double width)
{
    constexpr double Side = 48, Gap = 10;
    const bool mirrored = layouts().isRightToLeft();
    name->setAlignment(TextAlign::Start);
    // The width is set before the height is read below, as a wrapped name may need more than the
    // picture's 48.
    name->setWidth(width - Side - Gap);
    name->setAnchor(mirrored ? 1 : 0, 0.5);
    auto both = make<Node>();
    both->setAnchor(0.5, 0.5);
    both->setSize(width, std::max(Side, name->height()));
    auto picture = make<Sprite>(file);
    picture->setSize(Side, Side);
    // Here x counts from the start of the line. The name is anchored at its starting edge, so 58
    // leaves the gap after the picture in both directions.
    const auto place = [&](Node &part, double x) {
        part.setPosition(mirrored ? width - x : x, both->height() / 2);
    };
    place(*picture, Side / 2);
    place(*name, Side + Gap);
    both->addChild(std::move(picture));
    both->addChild(name);
    return both;
}

Ref<Node> cell(const InfoValue &value, Color color, const TableColumn &column, double rowWidth)
{
    // The margin goes off on both sides: a column of 120 leaves 100 for the text.
    const double width = column.width - 2 * CellMargin;
    // A number goes before a text if a value has both. White text alone gets an outline.
    auto label = newTextBMFont({.text = value.number ? convertNumberWithUnit(*value.number) : value.text,
                                .scale = TextScale,
                                .color = color,
                                .isOutline = color == White});
    label->setWidth(width);
    Ref<Node> cell = value.picture.empty() ? label : besidePicture(value.picture, label, width);
    // The height stays open here; fillRow() keeps this x and sets y.
    cell->setPosition(layouts().isRightToLeft() ? rowWidth - column.point : column.point, 0);
    return cell;
}

// The row is as high as its highest cell needs.
void fillRow(Node &row, double width, const std::vector<Ref<Node>> &cells)
{
    // For above and below together: a tallest cell of 48 makes a row of 66. A row without cells
    // has no height.
    constexpr double Padding = 18;
    double height = 0;
    for (const Ref<Node> &each : cells)
        height = std::max(height, each->height() + Padding);
    row.setSize(width, height);
    for (const Ref<Node> &each : cells) {
        each->setPosition(each->position().x, height / 2);
        row.addChild(each);
    }
}

// Its callers add it with an order of -1, so that it lies behind the texts.
Ref<Panel> stripe(const char *picture, Size size, double y)
{
    auto panel = make<Panel>(picture);
    panel->setSize(size);
    panel->setPosition(0, y);
    return panel;
}

// Levels come as numbers or as texts.
bool isLevel(const InfoValue &value, std::int64_t level)
{
    if (value.number)
        return *value.number == double(level);
    char *end = nullptr;
    // The whole text must be a number: "10" is level 10, but "10-12" isn't. An empty text is ruled
    // out below, since it would read as 0 and match level 0.
    const double number = std::strtod(value.text.c_str(), &end);
    return !value.text.empty() && *end == 0 && number == double(level);
}

}

MoreInfoTab::MoreInfoTab(double width, const std::vector<std::string> &titles,
                         std::vector<TableColumn> columns)
{
    if (columns.empty())
        columns = getGap(width, int(titles.size()));
    std::vector<Ref<Node>> cells;
    for (std::size_t i = 0; i < titles.size() && i < columns.size(); ++i)
        cells.push_back(cell(titles[i], White, columns[i], width));
    fillRow(*this, width, cells);
    addChild(stripe("info_head.png", size(), 0), -1);
}

NewForm::NewForm(const std::vector<InfoRow> &data, const Look &look, std::vector<TableColumn> columns)
{
    // The first row's number of values sets the columns for the whole table. Without data there is
    // nothing to count, and the table has no height.
    if (columns.empty() && !data.empty())
        columns = getGap(look.viewWidth, int(data.front().size()));
    std::vector<Ref<Node>> rows;
    double height = 0;
    for (const InfoRow &values : data) {
        rows.push_back(makeRow(values, look, columns));
        height += rows.back()->height();
    }
    setSize(look.viewWidth, height);
    for (std::size_t i = 0; i < rows.size(); ++i) {
        // The sum of the heights runs down to 0 here, since y grows upwards: rows of 66, 66 and 48
        // stand at 114, 48 and 0.
        height -= rows[i]->height();
        rows[i]->setPosition(0, height);
        // A line between two rows belongs to the upper one, so the last row has none.
        if (i + 1 < rows.size())
            rows[i]->addChild(stripe("spr9_txt_white.png", {look.viewWidth, 4}, -2), -1);
        // Rows in look.invalid count from 1.
        if (std::ranges::find(look.invalid, int(i) + 1) != look.invalid.end()) {
            constexpr double MarkX = 24;
            auto mark = make<Sprite>("no.png");
            mark->setScale(0.7);
            mark->setPosition(layouts().isRightToLeft() ? width() - MarkX : MarkX, rows[i]->height() / 2);
            rows[i]->addChild(std::move(mark));
        }
        addChild(rows[i]);
    }
}

Ref<Node> NewForm::makeRow(const InfoRow &values, const Look &look,
                           const std::vector<TableColumn> &columns) const
{
    const bool current = !values.empty() && isLevel(values.front(), look.curLv);
    std::vector<Ref<Node>> cells;
    for (std::size_t i = 0; i < values.size() && i < columns.size(); ++i) {
        const InfoValue &value = values[i];
        // The current level's row is white throughout, even in the column of bonuses.
        const Color color = current                     ? White
                            : look.isProperty && i == 2 ? COLOR_NEW_LABEL_GREEN_COLOR
                                                        : COLOR_NEW_DETAIL_COLOR;
        cells.push_back(cell(value, color, columns[i], look.viewWidth));
    }
    auto row = make<Node>();
    fillRow(*row, look.viewWidth, cells);
    if (current)
        row->addChild(stripe("text_bk_blue.png", row->size(), 0), -1);
    return row;
}
