/*
 * Checks that a price on an open page changes by itself when an event, a medal, a hero or a raid
 * changes what the work costs, and that nobody pays a sum he hasn't read. Each test opens a page,
 * notes the text of the price, lets the news arrive through serverSays or the models, and reads
 * again after a while. The last one checks how sums are written.
 */
#include "game/app/gallery/sampleHeroes.h"
#include "game/core/constants/events.h"
#include "game/core/constants/objectCateID.h"
#include "game/core/constants/tasks.h"
#include "game/core/messageParts.h"
#include "game/core/text/I18n.h"
#include "game/model/city/CityMgr.h"
#include "game/model/events/ActivityMgr.h"
#include "game/screens/heroes/heroActions.h"
#include "game/ui/payGold.h"
#include "proto/BuildPB.pb.h"
#include "proto/GameTask.pb.h"
#include "support/PageTest.h"
#include <string>

namespace
{
// page is the name to open, price the node whose text holds the price, and event the kind of sale
// that lowers it.
struct PriceOnPage {
    const char *page, *price;
    ActivitiesType event;
};

struct TodaysPrices : PageTest, testing::WithParamInterface<PriceOnPage> {
    // Sends a sale that began 10 seconds ago and ends in the given number of seconds, so it is in
    // force on arrival.
    static void makeCheaper(ActivitiesType event, double seconds)
    {
        tutorial::LimitActivityListPB list;
        auto &sale = *list.add_data();
        sale.set_id(int(event));
        sale.set_result(-0.5);
        sale.set_begintime(activityMgr().getServerTimeStr(-10));
        sale.set_endtime(activityMgr().getServerTimeStr(seconds));
        serverSays(CMD_CITY_MODULE, STC_REQUEST_LIMIT_ACTIVITY_BACK, list);
    }
};

INSTANTIATE_TEST_SUITE_P(Pages, TodaysPrices,
                         testing::Values(PriceOnPage{"heroes_altar", "lab_price_ten", Get_Hero},
                                         PriceOnPage{"heroes_drawn_ten", "btn_again", Get_Hero},
                                         PriceOnPage{"forge_anvil", "lab_silver", Get_Forge},
                                         PriceOnPage{"forge_remove_gem", "removal_2", Get_Consume},
                                         PriceOnPage{"demolish", "lab_price", Get_Consume},
                                         PriceOnPage{"tile_teleport", "lab_gold", Get_Consume},
                                         PriceOnPage{"upgrade", "panel_rewards", Get_Buildings},
                                         PriceOnPage{"city_new_inside", "needs", Get_Buildings},
                                         PriceOnPage{"technology_upgrade", "panel_needs", Get_Academy},
                                         PriceOnPage{"troops_barracks", "costs", Get_Barrack}),
                         [](const auto &which) { return which.param.page; });
}

TEST_P(TodaysPrices, AreWrittenAnewWhenADayOfLowerOnesBeginsOrEnds)
{
    const auto &[page, price, event] = GetParam();
    open(page, 4);
    const std::string full = text(price);
    // The sale lasts 5 seconds. After 2 it is in force, and after 2 + 5 = 7 it is over; the page
    // stays open all the while.
    makeCheaper(event, 5);
    advance(2);
    const std::string lower = text(price);
    EXPECT_NE(lower, full);
    advance(5);
    EXPECT_NE(text(price), lower);
}

TEST_F(PageTest, AnInstantPriceRisesOnceTheMedalThatHastensTheWorkHasEnded)
{
    open("forge_anvil", 4);
    const std::string full = text("panel_buttons");
    tutorial::AchievementMedalListPB medals;
    auto &active = *medals.add_achievementlist();
    active.set_achievementmedalid(MasterSmithMedal);
    active.set_achievementmedallv(5);
    // The medal works for 10 more seconds: the first look comes after 2 of them, the second after
    // 14, when it has ended.
    active.set_leftacsec(10);
    serverSays(CMD_GAME_TASK, STC_REQUEST_ACHIEVEMENT_MEDAL_LIST_BACK, medals);
    advance(2);
    EXPECT_NE(text("panel_buttons"), full);
    // The question belongs to the panel of buttons. It must go once the panel's price rises, so
    // that he can't agree to the old sum.
    payGold(1, "", &node("panel_buttons"), [] {});
    EXPECT_TRUE(labelWith(i18n("cost_or_not", {{"gold", "1"}, {"what", ""}})));
    advance(12);
    EXPECT_EQ(text("panel_buttons"), full);
    EXPECT_FALSE(labelWith(i18n("cost_or_not", {{"gold", "1"}, {"what", ""}})))
        << "he has read the lower price";
}

TEST_F(PageTest, WhoIsRaidedWhileHeIsAskedForGoldReadsTheNewSumBeforeHePays)
{
    open("technology_upgrade", 4);
    press("btn_instant_build");
    tutorial::CityDataListPB raid;
    auto &stores = *raid.add_citydatalist();
    write(*stores.mutable_cityid(), cityMgr().GetCurrentCityID());
    // All four stores drop to 0 while the question stands, so the sum in gold that replaces what
    // is missing goes up.
    for (const int resource : {FOOD, WOOD, STONE, ORE})
        write(*stores.mutable_cityresource()->add_resourcelist(), {resource, 0});
    serverSays(CMD_CITY_RESOURCE_MODULE, STC_UPDATE_CITY_RESOURCE_DATA, raid);
    // Lets the page take in the news, presses the button that agrees and returns how many requests
    // have gone out.
    const auto agree = [this] {
        advance(2);
        press("btn_left");
        return asked(CMD_TECHNOLOGY, CTS_RESEARCH_TECHNOLOGY);
    };
    // The first press meets a sum that has risen, so it sends nothing; the second agrees to the
    // new one.
    EXPECT_EQ(agree(), 0);
    EXPECT_EQ(agree(), 1);

    std::int64_t price = 868;
    bool hasPaid = false;
    // The price is given as a function, so it can be asked again when he agrees. A rise from 868
    // to 875 is small enough to go through at the first press, unlike the one after the raid.
    payGold([&] { return price; }, "", scene.get(), [&] { hasPaid = true; });
    price += 7;
    agree();
    EXPECT_TRUE(hasPaid) << "his troops have only eaten meanwhile";
}

TEST_F(PageTest, AnInstantPriceFallsOnceAHeroHastensTheWork)
{
    open("forge_anvil", 4);
    const std::string full = text("panel_buttons");
    // No sale and no medal is involved: a hero with the right post and skill is enough to change
    // the price.
    SampleHero{.id = {Corvin, 91}, .post = City_Position::Aediles, .skills = {{MasterSmith, 5}}}.give();
    advance(2);
    EXPECT_NE(text("panel_buttons"), full);
}

TEST_F(PageTest, APriceIsWrittenInFull)
{
    open("buy_item", 1);
    tap("btn_up");
    tap("btn_up");
    // The sum is written out with commas and not shortened, so that he sees exactly what he pays.
    EXPECT_EQ(text("lab_gold"), "12,250") << "a tap takes what stands there";
    askToConvert({}, 900, 123456, 5000);
    EXPECT_EQ(text("lab_coin"), "X123,456") << "silver, too";
}
