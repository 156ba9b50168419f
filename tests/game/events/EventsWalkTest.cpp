/*
 * Plays the events' screens against a local server whose world the test can reach directly. A test
 * taps what the player sees or changes the world in a transaction, then waits until the phone
 * shows what followed. Having both sides at hand, it compares what the server holds with what the
 * phone believes, and makes the line slow, silent or broken between an order and its answer. The
 * game has to be entered first, because the player is then looked up by global().playerid.
 */
#include "engine/widget/Button.h"
#include "engine/widget/PageView.h"
#include "game/core/constants/Build_Cate.h"
#include "game/core/constants/PropertyAdditionID.h"
#include "game/core/constants/tiles.h"
#include "game/core/constants/times.h"
#include "game/core/gViewEvent.h"
#include "game/core/global.h"
#include "game/core/text/I18n.h"
#include "game/core/text/NumberText.h"
#include "game/model/city/CityMgr.h"
#include "game/model/events/ActivityMgr.h"
#include "game/model/goods/ItemCenter.h"
#include "game/model/map/WorldMapMgr.h"
#include "game/model/player/ownRealm.h"
#include "game/model/rankings/RankingMgr.h"
#include "game/model/shops/ShopLT.h"
#include "game/model/shops/ShopMgr.h"
#include "game/rules/troops/TroopLT.h"
#include "game/screens/events/eventsPages.h"
#include "game/screens/events/wheel/ReelColumn.h"
#include "game/screens/heroes/recruit/VIPBuyHeroWindow.h"
#include "game/screens/shops/shopsPages.h"
#include "game/ui/UINavigationController.h"
#include "game/ui/pages.h"
#include "game/ui/screenJumps.h"
#include "localserver/events/events.h"
#include "localserver/events/events.pb.h"
#include "localserver/map/land.h"
#include "support/GameWalk.h"
#include <algorithm>
#include <optional>
#include <set>
#include <string>

TEST_F(GameWalk, EventsWheelStopsOnItsReelAndRecoversFromARefusal)
{
    startAs("anna");
    enterGame();
    Player &anna = *server.world.find(global().playerid);
    server.world.transaction([&] { anna.change(GOLD, 10000, int(BattleSys)); });
    rouletteMgr().ReqGetWheelList();
    ASSERT_TRUE(waitUntil([] { return rouletteMgr().getWheelBackState(); }));
    openPage(WheelPage);
    advance(0.5);
    EXPECT_FALSE(enabled("btn_reward"));
    tap("btn_select");
    ASSERT_TRUE(waitUntil([] { return rouletteMgr().getWheelID() != 0; }));
    // The chosen id is known as soon as the answer is in, while the columns may still be turning;
    // their centre can be compared with it only when they have come to rest.
    advance(8);
    EXPECT_EQ(node<ReelColumn>("reels").centre(), rouletteMgr().getWheelID());

    tap("btn_reward");
    advance(0.5);
    tap("btn_start");
    closeRewards();
    EXPECT_EQ(std::ranges::count(rouletteMgr().getSingeWheelData()->wheelRewardList, true,
                                 &Reel::Prize::rewardFlag),
              1);

    advance(1);
    anna.goods()[GOLD] = 0; // the phone does not know, and spins
    tap("btn_start");
    ASSERT_TRUE(reads(i18n("tip_errdefine_102")));
    // The refusal is all that this spin gets from the server, so it has to stop the wheel as a
    // prize would.
    EXPECT_FALSE(node("Panel_combine").isActing());

    back();
    advance(1.1); // he reads the price again
    // The answer takes 3 seconds, so the line breaks while the wheel still turns. The wheel must
    // then stop within 1 second, by the loss of the line and not by a late answer.
    server.trouble.slow = 3;
    tap("btn_start");
    ASSERT_TRUE(node("Panel_combine").isActing());
    server.dropLines();
    EXPECT_TRUE(waitUntil([this] { return !node("Panel_combine").isActing(); }, 1)) << "no prize will come";
    back();
    EXPECT_TRUE(waitUntil([this] { return !shows("Panel_combine"); }, 1));
}

namespace
{
struct EventsWalk : GameWalk {
    Player &enterAs(const std::string &account)
    {
        startAs(account);
        enterGame();
        settle(3); // the main screen asks for its data in batches
        return *server.world.find(global().playerid);
    }
    // The condition never holds, so the whole time passes while the game goes on. Use it where
    // nothing can be waited for; elsewhere waitUntil returns as soon as its condition is met.
    void settle(double seconds = 0.6)
    {
        waitUntil([] { return false; }, seconds);
    }
    // Settles even if the page did not come, so the caller has to check the result.
    bool reaches(const char *page)
    {
        const bool isThere = waitUntil([&] { return gNavigationController()->isViewRepeat(page); });
        settle();
        return isThere;
    }
    // A failed ASSERT leaves only this helper; the test that called it goes on.
    void openHub()
    {
        tap("btn_activity");
        ASSERT_TRUE(reaches("ActivityViewController"));
    }
    void leave()
    {
        back();
        settle();
    }
    void did(Player &player, const Deed &deed)
    {
        server.world.transaction([&] { player.did(deed); });
    }
    // The next day's events begin, and nobody has to live through this one.
    void turnTheCalendar()
    {
        // The founding day and the ends of the running contests have to move by the same day. If
        // only the founding moved, the old contests would keep their ends and still be running
        // when the new day's events begin.
        server.world.transaction([&] {
            auto &calendar = server.world.state<saved::Events>();
            calendar.set_founded(calendar.founded() - ONE_DAY_SEC);
            for (auto &[id, contest] : *calendar.mutable_running())
                contest.set_end(contest.end() - ONE_DAY_SEC);
        });
        server.world.skip(10);
        settle();
    }
    // btn_reward leads into the reel and stays disabled until one is chosen, so the choice has to
    // be back from the server before the second tap.
    void enterAReel()
    {
        tap("btn_select");
        ASSERT_TRUE(waitUntil([this] { return enabled("btn_reward"); }));
        tap("btn_reward");
        ASSERT_TRUE(reaches("WheelSubController"));
    }
};
}

TEST_F(EventsWalk, CountWhatThePlayerDoes)
{
    Player &anna = enterAs("anna");
    openHub();
    tapText(i18n("activity_title_personal"));
    ASSERT_TRUE(sees("loadingbar_point"));
    did(anna, {Deed::Gathered, GOLD, 1200});
    EXPECT_TRUE(reads("1,200"));

    turnTheCalendar();
    EXPECT_TRUE(reaches("ActivityViewController")) << "it is over";
}

TEST_F(EventsWalk, AChallengeLeadsToItsRankingsAndRewards)
{
    Player &anna = enterAs("anna");
    // The amount has to beat every resident, because the ranking below must show her as first.
    did(anna, {Deed::Gathered, GOLD, 100'000}); // more than any resident
    openHub();
    tapText(i18n("activity_title_personal"));
    ASSERT_TRUE(reaches("ActivityPersonalController"));
    tapText(i18n("last_rank"));
    ASSERT_TRUE(reads(i18n("no_last_rank")));
    leave();
    tapText(i18n("ranking_list"));
    ASSERT_TRUE(reads("My rank: 1"));
    tapText(i18n("ranking_reward"));
    ASSERT_TRUE(reaches("ActivityRankLayer"));
    EXPECT_TRUE(reads("Rank 1"));
    leave();
    leave();

    // The day turns while he is inside the event, which takes him back to the hub. The same
    // last_rank that had nothing to show before now opens the finished ranking, with her name on
    // it.
    turnTheCalendar();
    ASSERT_TRUE(reaches("ActivityViewController"));
    tapText(i18n("activity_title_personal"));
    ASSERT_TRUE(reaches("ActivityPersonalController"));
    tapText(i18n("last_rank"));
    ASSERT_TRUE(reaches("LastRankDetailLayer"));
    EXPECT_EQ(text("lab_name"), anna.name());
}

TEST_F(EventsWalk, AnAllianceEarnsTogether)
{
    Player &veteran = enterAs("veteran");
    did(veteran, {.kind = Deed::Helped, .amount = 1001});
    // Medals may come one after another, so the loop ends only when none has shown for 2 seconds.
    while (waitUntil([this] { return !all("btn_get_medal").empty(); }, 2)) { // that brings medals, too
        tap("btn_get_medal");
        settle();
    }
    openHub();
    // The entry has to be scrolled into view before it can be tapped by its text, and the list
    // needs a moment to come to rest.
    drag("lab_event", {0, 300});
    settle(2);
    tapText(i18n("activity_title_alliance"));
    ASSERT_TRUE(reaches("ActivityAllianceController"));
    // 1001 helps at 20 points each make 20020. The sum belongs to the whole alliance and may be
    // higher, hence "at least".
    EXPECT_GE(activityMgr().events(Solo_Alliance).at(0).activation, 20020);
    EXPECT_TRUE(activityMgr().events(Solo_Alliance).at(0).claimPrizeGroup.at(0).IsClaimed);
    tapText(i18n("ranking_list"));
    EXPECT_TRUE(reads("Leader: Layla"));
    leave();
    // Empty means that no answer has come yet, which no value of the type could tell. The listener
    // has to be there before the tap, and the Subscription has to live until the answer arrives.
    std::optional<LastRankType> answered;
    const Subscription watch =
        gViewEvent().on(event_lastRank_back, [&](const LastRankBack &last) { answered = last.acttype; });
    tapText(i18n("last_rank"));
    EXPECT_TRUE(waitUntil([&] { return answered == Alliance_Type; }));
}

TEST_F(EventsWalk, FestivalBoxesTakePointsAndComeBackAfterSilence)
{
    Player &anna = enterAs("anna");
    openHub();
    tapText(i18n("activity_detail"));
    ASSERT_TRUE(reaches("ActivityNewYearInfoLayer"));
    tap("btn_chest_1");
    ASSERT_TRUE(reads(i18n("tip_errdefine_2766")));
    leave();
    server.world.skip(10); // as the calendar begins, it tells all that there is
    settle();

    did(anna, {Deed::Spent, GOLD, 2500});
    ASSERT_TRUE(reads(i18n("remain_chance", {{"chance", 2}})));
    EXPECT_TRUE(labelWith("1%")) << "the chance of the best prize";
    // The box vanishes at the tap, before any answer. As none comes, it has to return, and the
    // lost opening must not count: the next box leaves 1 of the 2 chances, not 0.
    server.trouble.silent = true;
    tap("btn_chest_2");
    EXPECT_FALSE(shows("btn_chest_2"));
    settle(3);
    server.trouble.silent = false;
    ASSERT_TRUE(sees("btn_chest_2"));
    tap("btn_chest_3");
    EXPECT_TRUE(reads(i18n("remain_chance", {{"chance", 1}})));
    closeRewards();
    EXPECT_TRUE(sees("btn_chest_3"));

    // Each box takes 100 points, so 200 spent on the server means that the second opening went
    // through while its answer is still under way. The line is cut only then, and the phone has to
    // learn by itself that no chance is left.
    server.trouble.slow = 10;
    tap("btn_chest_1");
    ASSERT_TRUE(waitUntil([&] {
        const auto &contests = std::as_const(server.world).state<saved::Events>().running();
        return std::ranges::any_of(
            contests, [&](const auto &each) { return valueIn(each.second.spent(), anna.id) == 200; });
    }));
    server.dropLines(); // with the answer
    server.trouble.slow = 0;
    EXPECT_TRUE(reads(i18n("remain_chance", {{"chance", 0}})));

    leave();
    auto &festivals = node<PageView>("festivals");
    // New points change the list behind the pages while he looks at the second one; refreshing it
    // must not throw him back to another page.
    festivals.gotoPage(2);
    did(anna, {Deed::Spent, GOLD, 1000});
    EXPECT_TRUE(waitUntil([] { return activityMgr().GetNewyearEventList().at(0).openChance() == 1; }));
    EXPECT_EQ(festivals.getCurPageIdx(), 2) << "the hub stays where he looks";
}

TEST_F(EventsWalk, TheMonsterFestivalLeadsToItsShop)
{
    Player &anna = enterAs("anna");
    turnTheCalendar();
    // The tile is two steps from her city in both directions and is cleared first, so that nothing
    // else stands where the monster is placed.
    const MapPoint tile = MapPoint(anna.city().mapblock().posinfo()) + MapPoint(2, 2);
    server.world.transaction([&] {
        clearTile(server.world, tile);
        placeOnTile(server.world, tile, FestivalMonster, 600);
    });
    worldMapMgr().sendTouchActivityMonster(tile);
    ASSERT_TRUE(reads(i18n("geb_activity_success", {{"num", 1}})));
    settle(3);
    openHub();
    auto &festivals = node<PageView>("festivals");
    festivals.gotoPage(festivals.pageCount());
    settle();
    EXPECT_TRUE(reads(i18n("geb_activity_own", {{"num", 1}})));
    // More than one page may hold a btn_festival, so the name alone could lead to a banner out of
    // view. The one whose centre lies within the visible box is tapped.
    Vec2 exchange; // of the banner in view
    const Rect banner = festivals.worldBox();
    festivals.forEach([&](Node &part) {
        if (part.name() == "btn_festival" && banner.contains(part.worldBox().center()))
            exchange = part.worldBox().center();
    });
    tapAt(exchange);
    ASSERT_TRUE(reaches("ExchangeShopController"));
    EXPECT_TRUE(waitUntil([] { return shopMgr().GetShopOpen(ACTIVITY_SHOP_ITEM); }));
}

TEST_F(EventsWalk, VisitingTheStorePaysOnce)
{
    Player &anna = enterAs("anna");
    const std::int64_t gold = anna.count(GOLD);
    openHub();
    drag("lab_event", {0, 500});
    settle(2);
    tap("btn_commentStar");
    ASSERT_TRUE(waitUntil([] { return !activityMgr().GetCommentStarStatus(); }));
    EXPECT_EQ(gNavigationController()->GetLayerLength(), 0);
    // The reward has already come with the tap. This second request must add nothing: gold ends at
    // 200 more, not 400.
    activityMgr().RequestCommentStarReward();
    settle();
    EXPECT_EQ(anna.count(GOLD), gold + 200);
}

TEST_F(EventsWalk, ANewcomerClaimsThroughHisFiveTabs)
{
    Player &anna = enterAs("anna");
    const auto isTaken = [](NewActivityType kind) {
        return activityMgr().getEventListValueByType(kind).stages.at(0).receive;
    };
    tap("btn_Activites");
    ASSERT_TRUE(reaches("NewPlayerActivityViewController"));
    tapAt(node("panel_list").find("btn_get")->worldBox().center());
    ASSERT_TRUE(waitUntil([&] { return isTaken(NewEvent_Login); }));
    closeRewards();
    EXPECT_TRUE(shows("lab_secondTime"));
    // The days are set in the saved state on the server, so the phone has to ask for its data
    // again before it can show them.
    server.world.transaction([&] { anna.state<saved::NewPlayerEvent>().set_days(7); });
    activityMgr().getNewPlayerData();
    EXPECT_TRUE(waitUntil([this] { return !shows("lab_secondTime"); })) << "the others wait for good";

    // Two steps lead from the login tab to the city tab. There the sixth present is refused as
    // long as its stage is not reached, and the message has to be closed before the first can be
    // tapped.
    tap("btn_right");
    tap("btn_right");
    tap("btn_reward_6");
    ASSERT_TRUE(reads(i18n("tip_errdefine_2761")));
    leave();
    tap("btn_reward_1");
    ASSERT_TRUE(waitUntil([&] { return isTaken(NewEvent_City); }));
    closeRewards();
    EXPECT_FALSE(enabled("btn_reward_1"));

    tap("btn_right");
    tap("btn_right");
    tap("btn_rank");
    EXPECT_TRUE(reaches("HallOfFameController"));
}

// Prices and times go by them, also by those of heroes at their posts, VIP and allies.
TEST_F(EventsWalk, PhoneAndServerAgreeOnEachDaysBonuses)
{
    // Each turn of the calendar has to bring one bonus, and a different one each time: the set
    // holds 14 kinds after 14 days only if none came twice.
    constexpr int Bonuses = 14;
    Player &anna = enterAs("veteran");
    std::set<ActivitiesType> seen;
    for (int day = 1; day <= Bonuses; ++day) {
        turnTheCalendar();
        ASSERT_EQ(cityMgr().getDifferentActivitiesList().size(), 1u);
        const ActivitiesType today = cityMgr().getDifferentActivitiesList().front().id;
        SCOPED_TRACE(int(today));
        seen.insert(today);
        EXPECT_NE(cityMgr().getExactActivites(today), 0);
        EXPECT_EQ(cityMgr().getExactActivites(today), todaysChange(server.world, today));
        // Both sides add up fractions, perhaps in a different order, so the sums are compared with
        // a tiny tolerance instead of exactly.
        for (int bonus = PropertyAdditionID::TrainSpeed; bonus < PropertyAdditionID::AtkAddition; ++bonus)
            EXPECT_NEAR(ownRealm().bonus(bonus), anna.bonus(bonus), 1e-9) << bonus;
        if (today != Get_Consume)
            continue;
        const int goods = ShopLT::GetShopIDList(SHOP_ITEM).front();
        const auto shown = std::int64_t(ShopLT::GetCond(SHOP_ITEM, goods).front().value);
        EXPECT_LT(shown, ShopLT::GetGoods(goods)->Cond.front().value);
        // change() takes a difference, so this leaves exactly the shown price in her purse: with
        // 700 owned and a price of 90 it would be -610. If the server asked more, it would refuse;
        // if it asked less, gold would remain. Only the same price ends at 0.
        server.world.transaction([&] { anna.change(GOLD, shown - anna.count(GOLD), int(BattleSys)); });
        settle();
        shopMgr().BuyInShop(SHOP_ITEM, goods, 1);
        EXPECT_TRUE(waitUntil([&] { return anna.count(GOLD) == 0; }));
    }
    EXPECT_EQ(seen.size(), std::size_t(Bonuses));
    for (const std::int64_t troop : TroopLT::TroopIDList())
        EXPECT_EQ(ownRealm().level(troop), anna.level(troop)) << troop;
}

TEST_F(EventsWalk, AReelIsResetOrTakenWholeAndSurvivesSilence)
{
    Player &anna = enterAs("anna");
    server.world.transaction([&] { anna.change(GOLD, 10000, int(BattleSys)); });
    openPage(GoblinShopPage);
    settle();
    tap("panl_magic");
    ASSERT_TRUE(reaches("WheelController"));
    // The time of the last login is read on entry, so this has to be called before the phone logs
    // in again. Waiting also for the order in doubt to be settled matters, because the button
    // stays disabled until then.
    const auto loginAgain = [] {
        const double former = global().lastLogin;
        ASSERT_TRUE(waitUntil([&] { return global().lastLogin > former && !itemCenter().isOrderInDoubt(); }));
    };
    server.trouble.silent = true;
    tap("btn_select");
    EXPECT_FALSE(enabled("btn_select"));
    settle(1);
    server.trouble.silent = false;
    loginAgain();
    ASSERT_TRUE(enabled("btn_select"));

    enterAReel();
    tap("btn_reward");
    ASSERT_TRUE(reaches("WheelController"));
    EXPECT_FALSE(enabled("btn_reward")) << "it was reset";

    enterAReel();
    // The server has drawn a prize once drawn_size() is 1, but the slow answer is lost with the
    // line. After the new login the phone must know of that prize, or it would show the full
    // price.
    server.trouble.slow = 10;
    tap("btn_start");
    ASSERT_TRUE(waitUntil([&] { return std::as_const(anna).state<saved::Wheels>().drawn_size() == 1; }));
    server.dropLines(); // with the answer
    server.trouble.slow = 0;
    loginAgain();
    closeRewards();
    // The reel is copied, because taking it whole changes the data behind the pointer while the
    // checks below need the cost and the prizes from before.
    const Reel reel = *rouletteMgr().getSingeWheelData();
    EXPECT_EQ(text("lab_goldNum"), convertkDecimalStyle(reel.allCost)) << "without the prize that he has";
    const ObjectCount next = findBy(reel.wheelRewardList, false, &Reel::Prize::rewardFlag)->reward;
    const std::int64_t gold = anna.count(GOLD), owned = anna.count(next.id);
    // Inside the reel this button buys all that is left: she pays allCost once and gets each prize
    // not yet flagged, of which one is checked.
    tap("btn_select");
    ASSERT_TRUE(reaches("WheelController"));
    EXPECT_EQ(anna.count(GOLD), gold - reel.allCost);
    EXPECT_EQ(anna.count(next.id), owned + next.count);
}

TEST_F(EventsWalk, TheHubLeadsToTheThroneWhileItsWarRages)
{
    enterAs("anna");
    server.makeTrouble("war", 1);
    settle();
    openHub();
    ASSERT_TRUE(reads(i18n("Throne_war_state_3")));
    drag("lab_event", {0, 500});
    settle(2);
    tapText(i18n("Throne_war_title"));
    EXPECT_TRUE(waitUntil([] { return gNavigationController()->isWorldMap(); }));
}

TEST_F(EventsWalk, TheVipDrawLeadsToItsRanking)
{
    Player &veteran = enterAs("veteran");
    // Ten draws are worth 10 points each, which makes the 100 that the ranking shows at the end.
    did(veteran, {Deed::HeroDrawn, 3, 10});
    openBuildingLayerByObjID(Build_Cate::Build_HeroExpAltar, true);
    make<VIPBuyHeroWindow>()->open();
    settle();
    EXPECT_TRUE(shows("reward_1")) << "it came after the window, with the ranking that the page asks for";
    tap("btn_rank");
    ASSERT_TRUE(reaches("RankDetailLayer"));
    EXPECT_EQ(text("lab_power"), "100");
}
