#include "game/model/login/DataAnalysisMgr.h"
#include "engine/files/Preferences.h"
#include "engine/phone/StandIn.h"
#include "engine/time/Scheduler.h"
#include "game/core/constants/tasks.h"
#include "game/model/player/PlayerMgr.h"
#include "proto/MailPB.pb.h"
#include <gtest/gtest.h>
#include <string>
#include <vector>

namespace
{
std::vector<std::string> told()
{
    std::vector<std::string> ids;
    for (const auto &[id, value] : std::exchange(standIn().events, {}))
        ids.push_back(id);
    return ids;
}
using Ids = std::vector<std::string>;
}

TEST(DataAnalysisMgr, TellsOnlyOnceADeviceThatSomebodyCameBack)
{
    // Day 100 begins at 8640000 in UTC. The logins at 8639940 and 8639970 fall on the evening
    // before, the one at 8640060 a minute after midnight.
    constexpr std::int64_t Day = 86400, firstEvening = 100 * Day - 60;
    for (const std::int64_t login : {firstEvening, firstEvening + 30}) {
        scheduler().setUnixTime(login);
        dataAnalysisMgr().NextDayLogin();
    }
    EXPECT_EQ(told(), Ids{});
    for (const std::int64_t login : {firstEvening + 120, firstEvening + 2 * Day}) {
        scheduler().setUnixTime(login);
        dataAnalysisMgr().NextDayLogin();
    }
    EXPECT_EQ(told(), Ids{"LoginNextDay"});
}

TEST(DataAnalysisMgr, KeepsTheFirstTimeForWhatCounts)
{
    dataAnalysisMgr().cityUpgrade(3);
    dataAnalysisMgr().cityUpgrade(5);
    dataAnalysisMgr().cityUpgrade(5);
    EXPECT_EQ(told(), Ids{"CityHall Lv.5 Achieved"});

    playerMgr().SetPayerid(77);
    tutorial::BattleResultPB siege;
    siege.mutable_atkinfo()->set_id(77);
    siege.mutable_atkinfo()->set_herolv(12);
    siege.mutable_definfo()->set_id(78);
    dataAnalysisMgr().firstFailureBySiege(siege, 9);
    EXPECT_EQ(told(), Ids{}) << "the player was the attacker";
    siege.mutable_definfo()->set_id(77);
    // The attacker is still 77 too, so the defender's id alone decides. The event joins the
    // attacker's hero level, 12, with the second argument, 9.
    dataAnalysisMgr().firstFailureBySiege(siege, 9);
    dataAnalysisMgr().firstFailureBySiege(siege, 9);
    EXPECT_EQ(told(), Ids{"FirstBeAtked_Alv_12_Dlv_9"});

    dataAnalysisMgr().BattleToBlockData(BattleQueue_Battle, Block_City);
    dataAnalysisMgr().FinishEmpireTask(BuildAQuarry);
    dataAnalysisMgr().FinishEmpireTask(1);
    // The parentheses keep the comma in the list from splitting the macro's arguments.
    EXPECT_EQ(told(), (Ids{"FirstPVP", "task06"}));
}
