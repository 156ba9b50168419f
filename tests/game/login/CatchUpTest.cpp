/*
 * Checks that a phone which has lost its line catches up with the server, without losing news,
 * repeating it or disturbing the player. The table of views turns the managers' state into texts
 * that can be compared, and News counts what is announced. CatchUp::dropWhile is the heart of most
 * tests: it cuts the line, changes the world while the phone can't hear, and waits for the next
 * login. The tests then compare the state, the gains shown, the windows or the announcements with
 * those from before, or with those after a complete new login.
 */
#include "engine/time/Scheduler.h"
#include "engine/tree/Stage.h"
#include "engine/widget/ScrollView.h"
#include "engine/widget/TextField.h"
#include "game/core/constants/Build_Cate.h"
#include "game/core/constants/objectCateID.h"
#include "game/core/gViewEvent.h"
#include "game/core/global.h"
#include "game/core/text/I18n.h"
#include "game/model/alliance/AllianceBaseMgr.h"
#include "game/model/alliance/AllianceExtMgr.h"
#include "game/model/alliance/EmbassyMgr.h"
#include "game/model/boosts/BuffMgr.h"
#include "game/model/chat/ChatMgr.h"
#include "game/model/chests/ChestsMgr.h"
#include "game/model/city/CityMgr.h"
#include "game/model/forge/EquipCardMgr.h"
#include "game/model/goods/BagMgr.h"
#include "game/model/heroes/BuyHeroMgr.h"
#include "game/model/heroes/HeroMgr.h"
#include "game/model/login/GameTop.h"
#include "game/model/mail/MailMgr.h"
#include "game/model/map/WorldMapMgr.h"
#include "game/model/marches/ArmyMgr.h"
#include "game/model/player/CommentMgr.h"
#include "game/model/player/PlayerMgr.h"
#include "game/model/queues/TimeQueueMgr.h"
#include "game/model/rankings/RankingMgr.h"
#include "game/model/research/ResearchInstituteMgr.h"
#include "game/model/shops/RechargeMgr.h"
#include "game/model/shops/ShopMgr.h"
#include "game/model/tasks/TaskMgr.h"
#include "game/model/throne/ThroneWarMgr.h"
#include "game/model/troops/BarracksMgr.h"
#include "game/screens/alliance/alliancePages.h"
#include "game/screens/chests/chestsPages.h"
#include "game/screens/events/eventsPages.h"
#include "game/screens/forge/forgePages.h"
#include "game/screens/goods/goodsPages.h"
#include "game/screens/heroes/heroesPages.h"
#include "game/screens/mail/mailPages.h"
#include "game/screens/rankings/rankingsPages.h"
#include "game/screens/tasks/tasksPages.h"
#include "game/ui/UINavigationController.h"
#include "game/ui/WindowBase.h"
#include "game/ui/pages.h"
#include "localserver/Handlers.h"
#include "localserver/alliance/membership.h"
#include "support/GameWalk.h"
#include <cmath>
#include <dlfcn.h>
#include <functional>
#include <map>
#include <set>
#include <sstream>
#include <string>
#include <vector>

namespace
{
// Writes all facts into one text, each followed by a blank, so that all(3, true) gives "3 1 ".
// Views of different types can thus be compared in the same way.
std::string all(const auto &...facts)
{
    std::ostringstream text;
    ((text << facts << ' '), ...);
    return text.str();
}

const CityItem &city()
{
    return *cityMgr().GetCurrentCityItem();
}

// One entry for each building: id, colon and level, with a plus while it is busy. Number 7 at
// level 3 under construction reads "7:3+ ".
std::string buildings()
{
    std::ostringstream text;
    for (const auto &[id, building] : city().buildings)
        text << id.ObjectID << ':' << building.Lv << (building.isBusy() ? "+ " : " ");
    return text.str();
}

// Id, level and state of each hero, such as "5:12/1 ", so that a change of state alone is noticed
// too.
std::string heroes()
{
    std::ostringstream text;
    for (const HeroItem *hero : heroMgr().GetSelfHeroItemList())
        text << hero->id.ObjectID << ':' << hero->lv << '/' << int(hero->state) << ' ';
    return text.str();
}

std::string lastLine()
{
    const auto &lines = chatMgr().GetWorldChat();
    return lines.empty() ? "" : lines.back().content;
}

// What the player has of anything, as the managers know it.
struct View {
    // The name of the view, used as a key in look() and in the messages of failures. The function
    // beside it is a plain pointer, so a lambda in the table can't capture anything.
    const char *of;
    std::string (*now)();
};
// Wood is counted in whole hundreds, so that a small difference between two looks doesn't matter:
// 1210 and 1290 both give 12. Most lists are compared by their size alone.
constexpr View views[] = {
    {"gold", [] { return all(playerMgr().GetGoodsCount(GOLD)); }},
    {"wood", [] { return all(playerMgr().GetGoodsCount(WOOD) / 100); }},
    {"buildings", buildings},
    {"the city's state", [] { return all(int(city().state)); }},
    {"research", [] { return all(researchInstituteMgr().underWay() != nullptr); }},
    {"training", [] { return all(barracksMgr().GetQueueOrders(ArmyProQue).size()); }},
    {"troops", [] { return all(barracksMgr().GetIdleTroopTotalCount()); }},
    {"heroes", heroes},
    {"equipment", [] { return all(equipCardMgr().equiplist().size()); }},
    {"marches", [] { return all(worldMapMgr().GetArmyList().size()); }},
    {"mails", [] { return all(mailMgr().mails().size()); }},
    {"chat", lastLine},
    {"chests", [] { return all(chestsMgr().GetReadyNum()); }},
    {"to do", [] { return all(taskMgr().getTodoTasklist().curIntegral, taskMgr().hasTodoChest()); }},
    {"daily login", [] { return all(playerMgr().CheckCanCheckIn(DailyLogin_Bonus)); }},
    {"the day's bonus", [] { return all(cityMgr().getDifferentActivitiesList().size()); }},
    {"king", [] { return all(throneWarMgr().getThroneKingID()); }},
    {"alliance", [] { return all(allianceBaseMgr().GetAllianceID(), allianceBaseMgr().GetPost()); }},
};

// Writes down who announces something, by name, and how often.
class News
{
public:
    template <class Manager>
    void watch(const char *name, Manager &manager)
    {
        // The listener keeps a pointer to this object, and the subscription is stored here so that
        // it ends along with it.
        ears.push_back(manager.addModuleEventListener([this, name](auto &) { ++heard[name]; }));
    }

    // Declared before the subscriptions, so that it is destroyed after them and no listener can
    // write into a map that is gone.
    std::map<std::string, int> heard;

private:
    static std::string nameOf(const AnyViewEvent *event)
    {
        Dl_info symbol{};
        // Events carry no name of their own, so the symbol at the event's address is looked up.
        // This needs the events among the program's dynamic symbols; without a match the name
        // stays null and the text below is used.
        dladdr(event, &symbol);
        return symbol.dli_sname ? symbol.dli_sname : "an event without a name";
    }

    const Subscription events = gViewEvent().onEach([this](auto *event) { ++heard[nameOf(event)]; });
    std::vector<Subscription> ears;
};

struct CatchUp : GameWalk {
    void enter()
    {
        enterGame();
        rest(6); // the last requests go out some seconds after the main screen has come
    }
    void rest(double seconds)
    {
        // The condition never holds, so the wait always lasts its full time.
        waitUntil([] { return false; }, seconds);
    }
    std::map<std::string, std::string> look() const
    {
        std::map<std::string, std::string> seen;
        for (const View &view : views)
            seen[view.of] = view.now();
        return seen;
    }
    // Everything in the moment between the fall of the line and the next login.
    void dropWhile(const std::function<void(Player &)> &happens)
    {
        Player &player = *server.world.find(global().playerid);
        // The line falls first, and toPhone is cleared before anything happens, so that no message
        // about it gets through. A login sets toPhone again, which is the sign waited for below.
        server.dropLines();
        server.world.transaction([&] {
            player.toPhone = nullptr;
            happens(player);
        });
        // A failure here leaves only this helper, not the test that has called it.
        ASSERT_TRUE(waitUntil([&] { return bool(player.toPhone); }));
        rest(6);
    }
};
}

TEST_F(CatchUp, ADroppedLineCostsNoNews)
{
    startAs("veteran");
    enter();
    const auto before = look();
    dropWhile([this](Player &player) {
        // Besides the gold, seven kinds of trouble strike at once, so that many managers have
        // something to catch up on.
        player.change(GOLD, 777);
        for (const char *trouble : {"captive", "mails", "talk", "chests", "burn", "crown", "wound"})
            handlers().troubleNamed(trouble)(server.world, player.id);
        server.world.skip(ONE_DAY_SEC); // what was under way ends, and a new day begins
    });
    const auto after = look();

    // Goes back to the login and enters anew. What a complete login shows is the measure for what
    // the phone had caught up with by itself.
    global().gameStatus = gameStatusEnum::EnterLogin;
    gametop().ShutDown();
    ASSERT_TRUE(waitUntil([this] { return sceneName() == "LoginScene"; }));
    advance(3);
    enter();
    const auto fresh = look();
    int changes = 0;
    for (const View &view : views) {
        EXPECT_EQ(after.at(view.of), fresh.at(view.of)) << view.of;
        // Counts the views that have changed at all since the beginning. Without at least 8 of the
        // 18, the comparison above could succeed merely because nothing had happened.
        changes += before.at(view.of) != fresh.at(view.of);
    }
    EXPECT_GE(changes, 8) << "too little has happened";
}

TEST_F(CatchUp, WhatALostOrderHasBroughtIsShownHoweverTheLineComesBack)
{
    startAs("veteran");
    enter();
    std::int64_t gold = 0;
    // Takes the place of the window that shows gains and adds up the gold in them.
    screens().showGains = [&](const auto &gains) {
        for (const Screens::Gain &gain : gains)
            gold += gain.objectid == GOLD ? gain.count : 0;
    };
    Player &player = *server.world.find(global().playerid);
    for (const bool isLong : {false, true}) {
        SCOPED_TRACE(isLong ? "after a new login" : "by itself");
        rest(1);
        // The order goes out but its answer never comes, so the phone still waits for it when the
        // line falls.
        server.trouble.silent = true;
        buyHeroMgr().RequestBuyHero({});
        rest(0.2);
        // Assigning the whole structure also ends the silence. In the long case the server goes on
        // hanging up, so that the phone gives up and asks the player.
        server.trouble = {.hangsUp = isLong};
        server.dropLines();
        server.world.transaction([&] {
            player.toPhone = nullptr;
            // Stands for what the lost order has brought; the phone can learn of it only after it
            // has come back.
            player.change(GOLD, 777);
        });
        if (isLong) {
            // The server must answer again before the player confirms, or the new login would fail
            // as well.
            ASSERT_TRUE(reads(i18n("tip_disconnect")));
            server.trouble.hangsUp = false;
            tapText(i18n("btn_title_sure"));
            ASSERT_TRUE(sees("btn_enter_game"));
            advance(1.5);
            tap("btn_enter_game");
        }
        EXPECT_TRUE(waitUntil([&] { return gold > 0; }));
        // Exactly 777 means that the gain was shown once and not twice. The exchange sets the sum
        // back to zero for the second round.
        EXPECT_EQ(std::exchange(gold, 0), 777);
    }
}

TEST_F(CatchUp, WhoHasOrderedNothingTapsOnAsTheLineComesBack)
{
    startAs("veteran");
    enter();
    int taps = 0;
    const auto button = make<Button>("btn_plus.png", [&taps] { ++taps; });
    // The button lies above the rest of the scene and counts the taps that get through to it.
    stage().scene()->addChild(button, 1000);
    const Vec2 place = button->worldBox().center();
    tapAt(place);
    server.trouble.hangsUp = true; // also on the next login
    server.dropLines();
    ASSERT_TRUE(waitUntil([] { return !isGateOpen(); }));
    // A request for data is no order by the player, so it must not bring up anything that holds
    // back his taps.
    chestsMgr().ReqChestsData(); // as a page that he opens does
    rest(2);
    server.trouble.hangsUp = false;
    ASSERT_TRUE(waitUntil(isGateOpen));
    tapAt(place);
    // One tap from before the line fell and one from right after the gate opened: neither may be
    // swallowed.
    EXPECT_EQ(taps, 2);
}

TEST_F(CatchUp, NoWaitGrowsWhenThePhonesClockIsSetBack)
{
    startAs("settled");
    enter();
    // The remaining seconds of the first busy building, or 0 if there is none, which the assertion
    // below rules out.
    const auto left = [] {
        for (const auto &[id, building] : cityMgr().city().buildings)
            if (building.isBusy())
                return building.timeInfo->remaining();
        return std::int64_t();
    };
    const std::int64_t before = left();
    ASSERT_GT(before, 600);
    // An end reckoned by the phone's own clock would now seem an hour further away. The wait may
    // only have shrunk.
    scheduler().setUnixTime(scheduler().unixTime() - 3600);
    rest(6);
    EXPECT_LE(left(), before);
}

TEST_F(CatchUp, EachDayGreetsOnceWhoeverLeavesTheGameOpen)
{
    startAsTaughtNewcomer();
    enter();
    const auto isGreeted = [] { return gNavigationController()->getLayerIsOpend("BonusController"); };
    ASSERT_FALSE(isGreeted()) << "he has closed it";
    // A new login on the same day, with nothing changed, must not greet him again.
    dropWhile([](Player &) {});
    EXPECT_FALSE(isGreeted());

    // Server and phone both have to reach the next day, as each has a clock of its own.
    server.world.skip(ONE_DAY_SEC); // the phone sleeps
    scheduler().setUnixTime(scheduler().unixTime() + ONE_DAY_SEC);
    EXPECT_TRUE(waitUntil(isGreeted));
}

TEST_F(CatchUp, NothingStaysOfAnAllianceThatWasLeft)
{
    startAs("veteran");
    enter();
    // There must be something to forget, or the empty list at the end would prove nothing.
    ASSERT_FALSE(allianceExtMgr().getAllianceTechList().empty());
    int signs = 0;
    // Emptying the lists isn't enough: the signs on the screen are drawn anew only when this event
    // tells them.
    const Subscription help = gViewEvent().on(event_refresh_alliance_helplist, [&] { ++signs; });
    dropWhile([](Player &player) { leaveAlliance(player, opType_BeOut, 0); });
    EXPECT_TRUE(allianceExtMgr().getAllianceTechList().empty());
    EXPECT_EQ(allianceExtMgr().getAllianceHelpNum(), 0);
    EXPECT_GT(signs, 0);
}

// What is heard once more is no news: a page that listens would be filled anew for nothing.
TEST_F(CatchUp, WhatHasNotChangedIsNotAnnounced)
{
    startAs("veteran");
    enter();
    // Made only after the login has come to rest, so that the first announcements of the session
    // aren't counted.
    News news;
    news.watch("barracks", barracksMgr());
    news.watch("boosts", buffMgr());
    news.watch("chests", chestsMgr());
    news.watch("city", cityMgr());
    news.watch("comments", commentMgr());
    news.watch("embassy", embassyMgr());
    news.watch("equipment", equipCardMgr());
    news.watch("goods", bagMgr());
    news.watch("heroes", heroMgr());
    news.watch("map", worldMapMgr());
    news.watch("offers", rechargeMgr());
    news.watch("player", playerMgr());
    news.watch("rankings", rankingMgr());
    news.watch("research", researchInstituteMgr());
    news.watch("running times", timeQueueMgr());
    news.watch("shops", shopMgr());
    news.watch("tasks", taskMgr());
    news.watch("throne", throneWarMgr());
    // Whoever has asked waits for these; and on the map there is always somebody under way.
    const std::set<std::string> answers{"event_GameNotice_Back",
                                        "event_ServerTime_back",
                                        "event_Update_AllResource_back",
                                        "event_get_vip_buy_rank",
                                        "event_initnotice",
                                        "event_new_event_data_open_back",
                                        "event_playTime_back",
                                        "event_push_set_back",
                                        "event_refresh_tableview",
                                        "event_roulettedata_success",
                                        "rankings",
                                        "event_Find_City_Back",
                                        "event_Find_Resource_Back",
                                        "event_other_city_data_receive",
                                        "event_throne_block_update",
                                        "event_worldmap_data",
                                        "running times"};
    // Of these the alliance's own test knows more.
    const std::set<std::string> ofAlliance{
        "event_add_blacklist_success",     "event_alliance_pay_back",
        "event_alliance_res_need_receive", "event_alliance_science_donate_refresh",
        "event_declaredata_back",          "event_refresh_alliance_giftlist",
        "event_refresh_alliance_helplist", "event_refresh_alliancemember_list",
        "event_refresh_applylist",         "event_refresh_invitelist",
        "event_updateAllianceInfo_Back"};
    // Nothing happens while the line is down, so whatever is heard comes from the return alone.
    dropWhile([](Player &) {});
    std::string loud;
    // Collects the names themselves, so that a failure tells who has spoken without need.
    for (const auto &[name, times] : news.heard)
        if (!answers.contains(name) && !ofAlliance.contains(name))
            loud += name + " ";
    EXPECT_EQ(loud, "");
}

TEST_F(CatchUp, AnOpenPageTakesItCalmly)
{
    startAs("veteran");
    enter();
    // What a player would notice on an open page: how far its lists are scrolled, what he has
    // typed, which page it is and how many windows are open.
    struct Sight {
        std::vector<double> places;
        std::string typed, page;
        int windows = 0;
    };
    const auto look = [] {
        Sight sight{.page = gNavigationController()->topViewController()->title()};
        stage().scene()->forEach([&](Node &node) {
            if (const auto *list = dynamic_cast<ScrollView *>(&node))
                sight.places.push_back(std::round(list->offset().y));
            if (const auto *field = dynamic_cast<TextField *>(&node))
                sight.typed += field->text();
            sight.windows += dynamic_cast<WindowBase *>(&node) != nullptr;
        });
        return sight;
    };
    for (const Page<> page :
         {ShopBagPage, MailMenuPage, HeroListPage, TasksPage, ChestsPage, AllianceMemberPage,
          AllianceRenamePage, RankingsPage, ActivityPage, CraftPage}) {
        SCOPED_TRACE(page.name);
        pushPage(page);
        rest(2);
        // Scrolls each list by up to 150, within its limits, and leaves a half-written text in
        // each field. A page that is filled anew would lose both.
        stage().scene()->forEach([](Node &node) {
            if (auto *list = dynamic_cast<ScrollView *>(&node))
                list->setOffset(list->within(list->offset() + Vec2{0, 150}));
            if (auto *field = dynamic_cast<TextField *>(&node))
                field->setText("Half a wo");
        });
        // Lets the lists settle before the first look, so that only the return of the line can
        // make a difference.
        rest(1);
        const Sight before = look();
        dropWhile([](Player &) {});
        const Sight after = look();
        EXPECT_EQ(after.places, before.places);
        EXPECT_EQ(after.typed, before.typed);
        EXPECT_EQ(after.page, before.page);
        EXPECT_EQ(after.windows, before.windows);
        // Each page starts from the main screen; otherwise the lists and fields of those before
        // could be counted again.
        gNavigationController()->popToRootViewController();
    }
}
