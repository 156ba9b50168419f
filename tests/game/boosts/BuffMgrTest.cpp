/*
 * Feeds boost lists to the game as the server would send them and checks what BuffMgr and those
 * who rely on it make of them: sums, end times, VIP, events, titles, the peace shield and skins.
 * Time passes only when a test moves the scheduler, so ends can be checked to the second. Most
 * tests send a list with run(), move the clock and then look at the bonuses, the toasts or the
 * questions to the server.
 */
#include "game/model/boosts/BuffMgr.h"
#include "engine/time/Scheduler.h"
#include "game/app/gallery/sampleHeroes.h"
#include "game/core/constants/PropertyAdditionID.h"
#include "game/core/constants/objectCateID.h"
#include "game/model/heroes/HeroMgr.h"
#include "game/model/shops/VipLogic.h"
#include "game/model/throne/ThroneWarMgr.h"
#include "proto/BuffPB.pb.h"
#include "proto/SingleDataPB.pb.h"
#include "support/GameTest.h"
#include "support/PageTest.h"
#include <string>
#include <vector>

namespace
{
class Bonuses : public GameTest
{
protected:
    // One entry of the list: what it gives, as pairs of bonus and share, and for how long. The
    // same bonus may stand in it twice. An hour is the default, so a test names the seconds only
    // where the end matters.
    struct Boost {
        std::int64_t timeID;
        buffType kind;
        std::vector<std::pair<int, double>> bonuses;
        std::int64_t seconds = 3600;
    };
    // Sends a whole list, which takes the place of the one before: a boost left out is gone, and
    // run({}) ends them all.
    void run(std::initializer_list<Boost> boosts)
    {
        tutorial::BuffPropertyListPB list;
        for (const Boost &boost : boosts) {
            auto &sent = *list.add_bufflist();
            sent.set_bufftype(int(boost.kind));
            sent.mutable_timeinfo()->set_timeid(boost.timeID);
            sent.mutable_timeinfo()->set_remaining(boost.seconds);
            for (auto [bonus, share] : boost.bonuses) {
                auto &entry = *sent.add_addproperty();
                entry.set_addpropertyid(bonus);
                entry.set_value(share);
            }
        }
        say(CMD_BUFF_MODULE, STC_REQUEST_BUFF_PROPERTY_LIST_BACK, list);
    }
    // A fixed start, so that end times reckoned from the remaining seconds are the same in each
    // run.
    void SetUp() override { scheduler().setUnixTime(1700000000); }
};
constexpr int speed = PropertyAdditionID::Construction, food = PropertyAdditionID::FoodProduction;
}

TEST_F(Bonuses, AddUpWhateverRuns)
{
    run({{1, BT_Personal, {{speed, 0.2}, {speed, 0.05}, {food, 0.25}}},
         {2, BT_World, {{speed, 0.1}}},
         {3, BT_City, {{speed, 5}}},
         {4, BT_AllianceTech, {{speed, 0.02}}},
         {5, BT_Personal, {{speed, 7}}, 0}});
    // 0.2 + 0.05 + 0.1 + 0.02 make 0.37. The 5 of the city's boost and the 7 of the one with no
    // seconds left don't count.
    EXPECT_DOUBLE_EQ(buffMgr().GetAdditionPercentage(speed), 0.37);
    const BonusParts parts = buffMgr().getDetailBuffList(speed);
    // The same sum without the 0.02 of the alliance.
    EXPECT_DOUBLE_EQ(parts.items(), 0.35) << "the page of gains leaves the alliance's boosts out";
    EXPECT_DOUBLE_EQ(parts.lasting(), 0.35);

    // Past the hour that the boosts had. They still count, until the empty list below takes them
    // away.
    scheduler().advance(4000);
    EXPECT_DOUBLE_EQ(buffMgr().GetAdditionPercentage(speed), 0.37) << "the server says when a boost ends";
    run({});
    EXPECT_EQ(buffMgr().GetAdditionPercentage(speed), 0);
}

TEST_F(Bonuses, LastAsLongAsTheLongestThatGivesThem)
{
    // The longest stands in the middle, so that taking simply the first or the last would be
    // noticed.
    run({{1, BT_Personal, {{speed, 0.1}, {food, 0.1}}, 7200},
         {2, BT_Personal, {{speed, 0.1}}, 86400},
         {3, BT_Personal, {{speed, 0.1}}, 3600}});
    EXPECT_EQ(buffMgr().GetBuff(speed)->timeInfo->timeID, 2);
}

TEST_F(Bonuses, GrowWithVipWhileItIsActive)
{
    gain(VIP_LV, 5);
    // The level alone gives nothing. Only with the active boost below do 0 become 0.07 and 300
    // seconds 780.
    EXPECT_EQ(buffMgr().GetAdditionPercentage(food), 0);
    EXPECT_EQ(VipLogic::GetBuildingSpeedUpTime(), 300);
    EXPECT_FALSE(VipLogic::IsCanAutoCompleteTask(Vip_cate::OneKeyGetResource));
    run({{1, BT_Personal, {{PropertyAdditionID::VipActiveBuff, 1}}, 60}});
    EXPECT_DOUBLE_EQ(buffMgr().GetAdditionPercentage(food), 0.07);
    EXPECT_EQ(VipLogic::GetBuildingSpeedUpTime(), 780);
    gain(VIP_LV, 1);
    EXPECT_TRUE(VipLogic::IsCanAutoCompleteTask(Vip_cate::OneKeyGetResource));
    // One second past the 60 of the boost, and no new list has come: unlike the other bonuses,
    // these end by the clock.
    scheduler().advance(61);
    EXPECT_EQ(buffMgr().GetAdditionPercentage(food), 0) << "VIP looks at its time";
}

TEST_F(Bonuses, OfAHeroAreKnownBeforeHisCity)
{
    const ObjectId warrior{Corvin, 1};
    heroMgr().AddData(SampleHero{warrior, 20}.entry());
    // No boost list was sent, so the bonus can come only from the hero just added.
    EXPECT_GT(buffMgr().GetAdditionPercentage(PropertyAdditionID::TroopAttackBuff, {warrior}), 0);
}

TEST_F(Bonuses, TellOfEachThatCameOrWent)
{
    std::vector<std::pair<OperateType, int>> heard;
    auto listener = buffMgr().addModuleEventListener(
        [&](const BuffChange &change) { heard.emplace_back(change.type, change.addPropertyID); });
    run({{1, BT_Personal, {{speed, 0.2}}}, {2, BT_Personal, {{food, 0.2}}}});
    // Forgets what the first list has caused, so that only the difference to the next one is
    // compared.
    heard.clear();
    run({{2, BT_Personal, {{food, 0.3}}}});
    // Boost 1 is missing from the new list and boost 2 went from 0.2 to 0.3. The comparison
    // includes the order: what went comes before what changed.
    EXPECT_EQ(heard, (std::vector{std::pair{OperateType::REMOVE, speed}, {OperateType::CHANGE, food}}));
    heard.clear();
    // The same list again changes nothing, so nobody is told.
    run({{2, BT_Personal, {{food, 0.3}}}});
    EXPECT_TRUE(heard.empty());
}

TEST_F(Bonuses, NameTheHolderOfATitle)
{
    throneWarMgr(); // asks who holds the titles when the player's own ends
    run({{1, BT_World, {{PropertyAdditionID::ThroneWarTitleBuff, 900}}, 100}});
    ASSERT_TRUE(buffMgr().GetKingBuffList());
    // One second of the 100 is left, so nothing is asked yet. Two seconds more pass the end, and
    // exactly one question goes out.
    scheduler().advance(99);
    EXPECT_EQ(asked(CMD_WORLD_MAP_MODULE, CTS_REQUEST_THRONE_WAR_TITLE_LIST), 0);
    scheduler().advance(2);
    EXPECT_EQ(asked(CMD_WORLD_MAP_MODULE, CTS_REQUEST_THRONE_WAR_TITLE_LIST), 1);
    run({});
    EXPECT_FALSE(buffMgr().GetKingBuffList());
}

TEST_F(Bonuses, TellOfAPeaceShieldBeforeItEnds)
{
    const auto shield = [this](int timeID, std::int64_t left) {
        run({{timeID, BT_Personal, {{PropertyAdditionID::WarFreeBuff, 1}}, left}});
    };
    shield(1, 7200);
    // 7200 - 6899 leaves 301 seconds, one more than the five minutes at which the toast comes.
    scheduler().advance(6899);
    EXPECT_TRUE(toasts.empty());
    shield(1, 299); // each list rounds the same time, and takes a moment to arrive
    scheduler().advance(1);
    EXPECT_EQ(toasts, std::vector<std::string>{"The peace shield ends in 5 minutes."});
    // The same shield, now a little longer again, crosses the 300 seconds a second time. It has
    // the same timeID, so it isn't announced twice.
    shield(1, 301);
    scheduler().advance(1);
    scheduler().advance(1);
    EXPECT_EQ(toasts.size(), 1u);

    // A new timeID would be announced again, but the clock jumps by 6902 seconds to 298 left. The
    // moment was passed in the jump and not lived through, so the toast is left out.
    shield(2, 7200);
    scheduler().setUnixTime(scheduler().unixTime() + 6902);
    scheduler().advance(1);
    EXPECT_EQ(toasts.size(), 1u) << "the phone has said so while the game slept";
}

TEST_F(Bonuses, IncludeSkinsThatRunOut)
{
    tutorial::ExteriorListPB skins;
    auto &skin = *skins.add_list();
    skin.set_id(JewelBubble);
    skin.mutable_timeinfo()->set_timeid(5);
    skin.mutable_timeinfo()->set_remaining(30);
    skins.set_usedbubbleid(JewelBubble);
    say(CMD_BUFF_MODULE, STC_BUY_EXTERIOR_BACK, skins);
    EXPECT_EQ(tips.back(), "Bought!");
    EXPECT_EQ(buffMgr().getCurqiPao(), JewelBubble);
    EXPECT_TRUE(buffMgr().getBuyExteriorInfo(JewelBubble));
    // The 30 seconds are over. The game asks the server once, and the skin counts as bought until
    // the answer says that nothing remains.
    scheduler().advance(31);
    EXPECT_EQ(asked(CMD_BUFF_MODULE, CTS_REQUEST_EXTERIOR_DATA), 1);
    skin.mutable_timeinfo()->set_remaining(0);
    say(CMD_BUFF_MODULE, STC_REQUEST_EXTERIOR_DATA_BACK, skins);
    EXPECT_FALSE(buffMgr().getBuyExteriorInfo(JewelBubble));
    // The entry itself stays in the list; only the purchase is over.
    EXPECT_TRUE(buffMgr().getExteriorInfoList(JewelBubble));
}

TEST_F(PageTest, ABoostsPageSaysThatItIsInForce)
{
    open("production_none");
    EXPECT_FALSE(shows("bar_time"));
    tutorial::BuffPropertyListPB list;
    auto &begun = *list.add_bufflist();
    begun.set_bufftype(int(BT_Personal));
    begun.mutable_timeinfo()->set_timeid(1);
    begun.mutable_timeinfo()->set_remaining(3600);
    begun.add_addproperty()->set_addpropertyid(PropertyAdditionID::StoneProduction);
    // The list arrives while the page is open, so the page has to show the bar without being
    // opened again.
    serverSays(CMD_BUFF_MODULE, STC_REQUEST_BUFF_PROPERTY_LIST_BACK, list);
    EXPECT_TRUE(shows("bar_time"));
}
