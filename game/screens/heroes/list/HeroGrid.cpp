/*
 * Common part of the tabs where portraits are ticked. A tap on a cell ends in toggle, which
 * changes select, redraws the grid and lets the subclass set its buttons anew. The subclass calls
 * fill in its own constructor, after its buttons are made, because fill relies on its cells() and
 * showBottomCallback().
 */
#include "game/screens/heroes/list/HeroGrid.h"
#include "game/core/tables/DescriptionLT.h"
#include "game/rules/goods/frames.h"
#include "game/ui/widgets/SingleTableCon.h"

namespace
{
constexpr Size CellSize{148, 230};
}

HeroGrid::HeroGrid(Size size, const std::string &whenEmpty)
{
    UseCSBFile("hero_grid.csb", size);
    empty->setContents({.text = whenEmpty});
}

void HeroGrid::fill(double rowHeight)
{
    grid->setDelegateClass([this, rowHeight] {
        std::vector<TableRow> all = cells();
        empty->setVisible(all.empty());
        // Cells are taller than a row may be: with a height of 190, the position is 190 - 230 - 4
        // = -44.
        return gridRows(std::move(all), {.numofLines = 3,
                                         .cellHeight = rowHeight,
                                         .cellWidth = CellSize.width,
                                         .sinTableWidth = grid->width(),
                                         .cellPositionY = rowHeight - CellSize.height - 4});
    });
    showBottomCallback();
}

void HeroGrid::toggle(ObjectId id)
{
    // Erase returns how many it removed; 0 means that the id wasn't ticked yet.
    if (!std::erase(select, id))
        select.push_back(id);
    grid->refreshData();
    showBottomCallback();
}

void HeroGrid::refreshData()
{
    select.clear();
    refreshRows();
}

void HeroGrid::refreshRows()
{
    grid->refreshWithLine();
    showBottomCallback();
}

HeroGridCell::HeroGridCell()
{
    UseCSBFile("ying_xiong_tou_xiang.csb");
    btn_select->setPressFeedback(false);
}

void HeroGridCell::show(const GridItem &item, int quality, bool isShard)
{
    img_frame->setPicture(getheroQualityFrame(quality, true));
    img_icon->setPicture(DescriptionLT::GetIcon(item.data.ObjectID));
    img_select->setVisible(item.grid->isSelected(item.data));
    btn_select->onTap([item] { item.grid->toggle(item.data); });
    // One layout serves both kinds: shards hide the level, the stars and the details, and heroes
    // hide the shard mark.
    part("img_debris").setVisible(isShard);
    for (const char *ofHeroes : {"img_level", "panel_star", "btn_details"})
        part(ofHeroes).setVisible(!isShard);
}
