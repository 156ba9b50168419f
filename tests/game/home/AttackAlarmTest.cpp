#include "game/screens/home/AttackAlarm.h"
#include "engine/time/Scheduler.h"
#include "game/app/gallery/sampleKingdom.h"
#include "game/core/global.h"
#include "game/core/text/I18n.h"
#include "game/core/text/TimeText.h"
#include "game/model/city/CityMgr.h"
#include "game/model/map/WorldMapMgr.h"
#include "game/model/player/OtherMgr.h"
#include "proto/BuffPB.pb.h"
#include "support/PageTest.h"
#include <string>
#include <vector>

namespace
{
constexpr std::int64_t Enemy = 2000001;

struct AttackAlarmTest : PageTest {
    AttackAlarmTest()
    {
        open("mail_home"); // which knows an enemy
        global().gameStatus = gameStatusEnum::Home;
        cityMgr().SetCityPos(45, 50);
        worldMapMgr();
        serverSays(CMD_BUFF_MODULE, STC_REQUEST_BUFF_PROPERTY_LIST_BACK,
                   tutorial::BuffPropertyListPB()); // without a shield
        scene->addChild(make<AttackAlarm>());
    }
    void march(std::int64_t army, int seconds)
    {
        SampleKingdom kingdom;
        kingdom.march(BattleQueue_Battle, homePoint() + MapPoint(9, 0), homePoint(), Enemy, army, seconds,
                      seconds);
        kingdom.tell();
    }
    // What he reads until then, each time as it comes.
    std::vector<std::string> reads(int seconds)
    {
        std::vector<std::string> words;
        for (int second = 0; second < seconds; ++second) {
            const bool isNew = !shows("BottomPopLayer");
            advance(1);
            if (isNew && shows("BottomPopLayer"))
                words.push_back(text("lab_desc"));
        }
        return words;
    }
    static std::string arrives(std::int64_t seconds)
    {
        return i18n("bottom_pop_desc_monster_warning",
                    {{"name", otherMgr().nameOf(Enemy)}, {"time", getShortTimeString(seconds)}});
    }
};
}

TEST_F(AttackAlarmTest, TellsWhoComesAndWhenAtOnceHalfwayAndAMinuteBefore)
{
    march(1, 200);
    EXPECT_EQ(reads(210), (std::vector{arrives(199), arrives(100), arrives(60)}));
    march(2, 75);
    EXPECT_EQ(reads(80), (std::vector{arrives(74), arrives(37)})) << "a minute before, he has just read it";
    march(3, 30);
    EXPECT_EQ(reads(40), std::vector{arrives(29)});
}

TEST_F(AttackAlarmTest, IsSilentAboutWhoHasTurnedRound)
{
    march(1, 200);
    EXPECT_EQ(reads(20).size(), 1);
    SampleKingdom kingdom;
    kingdom.at(homePoint());
    kingdom.tell();
    EXPECT_TRUE(reads(190).empty());
}
