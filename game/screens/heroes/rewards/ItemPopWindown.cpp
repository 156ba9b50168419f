#include "game/screens/heroes/rewards/ItemPopWindown.h"
#include "game/core/constants/objectCateID.h"
#include "game/core/tables/ItemLibClassify.h"
#include "game/core/text/I18n.h"
#include "game/model/tutorial/NewGuideMgr.h"
#include "game/screens/goods/ItemCellLayer.h"
#include <algorithm>

namespace
{
constexpr std::size_t Columns = 3;
constexpr std::size_t Animated = 9, Awaited = 6; // of the first cells
constexpr double RowHeight = 130;
}

ItemPopWindown::ItemPopWindown(const std::vector<Reward> &items)
    : PopWindownBase(PopWindownType::GetItem), itemList(items.rbegin(), items.rend())
{
    std::ranges::stable_partition(
        itemList, [](const Reward &item) { return ItemLibClassify::GetCateIDOID(item.key) != MATERIAL; });
    for (const Reward &item : itemList)
        shineFor(item.key);
    const auto rows = (itemList.size() + Columns - 1) / Columns;
    grid->setSize(panel_content->size());
    grid->setDirection(ScrollView::Direction::Vertical);
    grid->setContentSize({grid->width(), std::max(grid->height(), double(rows) * RowHeight)});
    grid->jumpToTop();
    grid->setPressFeedback(false);
    grid->onTap([this] { close(); });
    grid->setTouchEnabled(false);
    panel_content->addChild(grid, 2);
}

// Few things stand in the middle, many in rows from the top.
Vec2 ItemPopWindown::placeOf(std::size_t item) const
{
    const Size room = grid->content().size();
    const auto columns = std::min(Columns, itemList.size());
    const auto rows = double((itemList.size() + Columns - 1) / Columns);
    const double top = (room.height + rows * RowHeight) / 2;
    return {acrossRow(int(item), int(itemList.size()), int(columns), room.width),
            top - (double(item / Columns) + 0.5) * RowHeight};
}

void ItemPopWindown::loadItem()
{
    const auto done = [this] {
        grid->setTouchEnabled(itemList.size() >= Awaited);
        settle();
        showTip(i18n("get_item_tip"));
    };
    for (std::size_t i = 0; i < itemList.size(); ++i) {
        auto cell = make<GetItemCellLayer>(itemList[i], GetItemCellLayer::NameAndCount);
        cell->setPosition(placeOf(i));
        if (itemList.size() <= Columns)
            cell->present(nameWithLevel(itemList[i].key), grid->width() / double(itemList.size()));
        grid->content().addChild(cell);
        const bool isAwaited = i + 1 == std::min(Awaited, itemList.size());
        if (i < Animated)
            popIn(*cell, 0.2 + 0.1 * double(i), [=] {
                if (isAwaited)
                    done();
            });
    }
    if (itemList.empty())
        done();
}

void ItemPopWindown::onCleanup()
{
    for (const GuidePlace place : {GuidePlace::FreeChest, GuidePlace::OpenAtOnce, GuidePlace::CraftButton})
        if (newGuideMgr().isWaitingFor(place))
            return newGuideMgr().doNextStep();
}
