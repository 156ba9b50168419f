#include "game/model/goods/ItemMgr.h"
#include "game/core/tables/ItemLibClassify.h"
#include "game/model/goods/BagMgr.h"
#include "game/model/player/PlayerMgr.h"
#include "support/GameTest.h"

TEST_F(GameTest, AddsPilesUp)
{
    constexpr int SpeedUp = 46000;
    itemMgr().SetLibrary(ItemLibClassify::GetLibraryOID(SpeedUp), {{SpeedUp, 3}, {SpeedUp, 4}});
    EXPECT_EQ(itemMgr().GetItem(SpeedUp), 7);
}

TEST_F(GameTest, CountsAnAbsurdPile)
{
    constexpr int SpeedUp = 46000;
    itemMgr().SetLibrary(ItemLibClassify::GetLibraryOID(SpeedUp), {{SpeedUp, INT64_MAX}});
    EXPECT_GT(playerMgr().GetGoodsCount(SpeedUp), INT64_MAX / 10 * 9);
    EXPECT_GT(std::int64_t(bagMgr().GetCountByOID(SpeedUp)), INT64_MAX / 10 * 9);
}
