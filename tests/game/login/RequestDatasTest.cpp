#include "game/model/login/RequestDatas.h"
#include "engine/time/Scheduler.h"
#include "game/core/global.h"
#include "support/AllianceTest.h"
#include "support/GameTest.h"

// The requests come a little at a time and end with the main screen; those of an alliance are for members.
TEST_F(GameTest, AsksForTheDataOfThePagesStepByStep)
{
    Subscription requests = RequestDatas();
    EXPECT_EQ(asked(CMD_GAME_MAIL, CTS_MAIL_GET_MAIL_LIST), 0);
    for (int step = 0; step < 5; ++step)
        scheduler().advance(0.3);
    EXPECT_EQ(asked(CMD_GAME_MAIL, CTS_MAIL_GET_MAIL_LIST), 1);
    EXPECT_EQ(asked(CMD_CHAT_MODULE, CTS_CHAT_CACHE), 2);
    EXPECT_EQ(asked(CMD_ALLIANCE_MEMBER_MODULE, CTS_ALLIANCE_GIFT_DATA), 0);
    requests.end();
    scheduler().advance(3);
    EXPECT_EQ(asked(CMD_RANK_MODULE, CTS_REQUEST_RANKING_LIST), 0);

    joinAlliance(7);
    requests = RequestDatas();
    for (int step = 0; step < 12; ++step)
        scheduler().advance(0.3);
    EXPECT_EQ(asked(CMD_ALLIANCE_MEMBER_MODULE, CTS_ALLIANCE_GIFT_DATA), 1);
    EXPECT_EQ(asked(CMD_RANK_MODULE, CTS_REQUEST_RANKING_LIST), 3);
}
