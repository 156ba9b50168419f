/*
 * Brings in the items won one by one and then lets a tap close the popup. The order is settled in
 * the constructor, and loadItem() places the cells by it. The grid takes no touches until done()
 * has run, which happens once, whatever the number of items.
 */
#include "game/screens/heroes/rewards/ItemPopWindown.h"
#include "game/core/constants/objectCateID.h"
#include "game/core/tables/ItemLibClassify.h"
#include "game/core/text/I18n.h"
#include "game/model/tutorial/NewGuideMgr.h"
#include "game/screens/goods/ItemCellLayer.h"
#include <algorithm>

ItemPopWindown::ItemPopWindown(const std::vector<Reward> &items)
    : PopWindownBase(PopWindownType::GetItem),
      itemList(items.rbegin(), items.rend()),
      rows(items.size(), panel_content->size())
{
    // Materials go last, and the reversed order is kept within both groups. M1, A, M2, B becomes
    // B, M2, A, M1 and then B, A, M2, M1.
    std::ranges::stable_partition(
        itemList, [](const Reward &item) { return ItemLibClassify::GetCateIDOID(item.key) != MATERIAL; });
    for (const Reward &item : itemList)
        shineFor(item.key);
    grid->setSize(panel_content->size());
    grid->setDirection(ScrollView::Direction::Vertical);
    rows.prepare(*grid);
    grid->setPressFeedback(false);
    grid->onTap([this] { close(); });
    grid->setTouchEnabled(false);
    panel_content->addChild(grid, 2);
}

void ItemPopWindown::loadItem()
{
    const auto done = [this] {
        grid->setTouchEnabled(itemList.size() >= PrizeRows::Awaited);
        settle();
        showTip(i18n(rows.haveNames() ? "touch_disappear" : "get_item_tip"));
    };
    for (std::size_t i = 0; i < itemList.size(); ++i) {
        auto cell = make<GetItemCellLayer>(itemList[i], GetItemCellLayer::NameAndCount);
        rows.put(*cell, i);
        grid->content().addChild(cell);
        // A long list isn't waited for to its end: the cell numbered Awaited finishes it, or the
        // last one if there are fewer.
        const bool isAwaited = i + 1 == std::min(PrizeRows::Awaited, itemList.size());
        popIn(*cell, 0.2 + 0.1 * double(i), [=] {
            if (isAwaited)
                done();
        });
    }
    // With no cell to call it, done() has to be called here.
    if (itemList.empty())
        done();
}

void ItemPopWindown::onCleanup()
{
    for (const GuidePlace place : {GuidePlace::FreeChest, GuidePlace::OpenAtOnce, GuidePlace::CraftButton})
        if (newGuideMgr().isWaitingFor(place))
            return newGuideMgr().doNextStep();
}
