/*
 * Checks that piles of one item in a library are added up, and that a pile near the limit of 64
 * bits stays huge in both managers.
 */
#include "game/model/goods/ItemMgr.h"
#include "game/core/constants/items.h"
#include "game/core/tables/ItemLibClassify.h"
#include "game/model/goods/BagMgr.h"
#include "game/model/player/PlayerMgr.h"
#include "support/GameTest.h"

TEST_F(GameTest, AddsPilesUp)
{
    itemMgr().SetLibrary(ItemLibClassify::GetLibraryOID(SpeedUp1M), {{SpeedUp1M, 3}, {SpeedUp1M, 4}});
    EXPECT_EQ(itemMgr().GetItem(SpeedUp1M), 7);
}

TEST_F(GameTest, CountsAnAbsurdPile)
{
    itemMgr().SetLibrary(ItemLibClassify::GetLibraryOID(SpeedUp1M), {{SpeedUp1M, INT64_MAX}});
    // Divided before it is multiplied, so that the bound itself doesn't overflow.
    EXPECT_GT(playerMgr().GetGoodsCount(SpeedUp1M), INT64_MAX / 10 * 9);
    EXPECT_GT(std::int64_t(bagMgr().GetCountByOID(SpeedUp1M)), INT64_MAX / 10 * 9);
}
