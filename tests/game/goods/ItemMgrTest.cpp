#include "game/model/goods/ItemMgr.h"
#include "game/core/tables/ItemLibClassify.h"
#include "support/GameTest.h"

TEST_F(GameTest, AddsPilesUp)
{
    constexpr int SpeedUp = 46000;
    itemMgr().SetLibrary(ItemLibClassify::GetLibraryOID(SpeedUp), {{SpeedUp, 3}, {SpeedUp, 4}});
    EXPECT_EQ(itemMgr().GetItem(SpeedUp), 7);
}
