#pragma once
#include "game/model/player/PlayerMgr.h"
#include "game/model/shops/ShopMgr.h"
#include "game/ui/widgets/TableViewController.h"
#include "support/GameWalk.h"
#include <string_view>

// A settled player goes shopping.
class ShopWalk : public GameWalk
{
protected:
    void enter()
    {
        startAs("settled");
        enterGame();
        ASSERT_TRUE(waitUntil([] { return shopMgr().GetShopOpen(ARM_MONEY_SHOP) && owned(GOLD) > 0; }));
    }

    // Scrolls the page's list to a row, and taps a part of it.
    void tapInRow(int row, std::string_view part)
    {
        auto &list = node<TableViewController>("list");
        list.tableView().showRow(row);
        advance(0.5); // he reads before he spends
        Node *cell = list.getCellAtIndex(row);
        ASSERT_TRUE(cell && cell->find(part)) << "row " << row << " has no " << part;
        tapAt(cell->find(part)->worldBox().center());
    }

    static std::int64_t owned(std::int64_t object) { return playerMgr().GetGoodsCount(object); }
    Player &onServer() { return *server.world.find(playerMgr().GetPlayerid()); }
};
