#include "game/model/city/BuildingLogic.h"
#include "game/model/city/CityMgr.h"
#include "game/model/player/PlayerMgr.h"
#include "game/model/queues/TimeQueueMgr.h"
#include "support/GameWalk.h"

// An order goes out, and the farm rises when its time is over.
TEST_F(GameWalk, APlayerRaisesAFarm)
{
    constexpr int MoreThanItNeeds = 46401;
    startAs("farmer");
    enterGame();
    const auto farm = [] {
        return cityMgr().GetCurrentCityItem()->GetHighestBuilding(Build_Cate::Build_Farm);
    };
    const ObjectId id = farm()->id;
    const int level = farm()->Lv;
    const std::int64_t wood = playerMgr().GetGoodsCount(WOOD), power = playerMgr().GetGoodsCount(POWER);
    const auto check = [&] { return BuildingLogic::IsCanUpgradeBuilding(id.ObjectID, true, id.PrivateID); };
    ASSERT_EQ(check().state, OperateState::QueueFull) << "the quarry is being raised";
    timeQueueMgr().CancelTimeQueue(check().data->EndTime->timeID);
    ASSERT_TRUE(waitUntil([&] { return check().state == OperateState::NotCond; }));

    const std::int64_t promised = check().data->RealTime;
    cityMgr().UpgradeBuilding(id.ObjectID, id.PrivateID, PM_Resources);
    ASSERT_TRUE(waitUntil([&] { return farm()->isBusy(); }));
    EXPECT_LT(playerMgr().GetGoodsCount(WOOD), wood);
    EXPECT_EQ(farm()->timeInfo->interval, promised);
    timeQueueMgr().SpeedUp(farm()->timeInfo->timeID, MoreThanItNeeds, 1);
    ASSERT_TRUE(waitUntil([&] { return farm()->Lv == level + 1; }));
    EXPECT_FALSE(farm()->isBusy());
    EXPECT_GT(playerMgr().GetGoodsCount(POWER), power);
}
