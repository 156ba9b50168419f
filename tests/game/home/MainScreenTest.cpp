/*
 * Plays the main screen against a local server: its buttons, the adviser, the alarm, the way
 * between city and map, and the numbers and dots that follow the player's state. Each test logs in
 * with startAs and an entry into the game, then changes the world in a transaction or sends a
 * message with serverSays, and waits until the screen has followed. What the player should find at
 * login is prepared before startAs; what must reach him over an open line comes after. popToMain
 * clears pages and windows, so that the next look is at the main screen itself.
 */
#include "engine/files/Preferences.h"
#include "engine/time/Scheduler.h"
#include "game/core/constants/objectCateID.h"
#include "game/core/constants/times.h"
#include "game/core/constants/troops.h"
#include "game/core/gViewEvent.h"
#include "game/core/global.h"
#include "game/core/messageParts.h"
#include "game/core/text/I18n.h"
#include "game/core/text/NumberText.h"
#include "game/model/events/ActivityMgr.h"
#include "game/model/mail/MailMgr.h"
#include "game/model/map/WorldMapMgr.h"
#include "game/model/map/allies.h"
#include "game/model/tasks/CourseMgr.h"
#include "game/model/tasks/ToDoMgr.h"
#include "game/screens/home/MainLayer.h"
#include "game/screens/mail/openMail.h"
#include "game/screens/map/MapLayer.h"
#include "game/ui/popWinManagerController.h"
#include "game/ui/screenJumps.h"
#include "localserver/World.h"
#include "localserver/alliance/membership.h"
#include "localserver/map/Kingdom.h"
#include "localserver/marches/armies.h"
#include "localserver/marches/rules.h"
#include "localserver/reports/reports.h"
#include "localserver/shops/shops.pb.h"
#include "proto/AllianceHelp.pb.h"
#include "proto/TimeInfoPB.pb.h"
#include "support/GameWalk.h"
#include "support/Overheard.h"
#include <algorithm>
#include <string>
#include <vector>

// No button of the main screen is dead: each opens its page or says that it isn't open yet.
TEST_F(GameWalk, EveryButtonOfTheMainScreenAnswers)
{
    startAs("me");
    enterGame();
    advance(1);
    for (const char *button : {"btn_quest", "btn_items", "btn_alliance", "btn_mail", "btn_chest", "btn_buff",
                               "btn_more", "btn_avatar", "btn_power", "btn_vip", "btn_recharge"}) {
        tap(button);
        advance(0.3);
        // Either answer will do: the notice that something is still locked, or a page with its
        // return button.
        EXPECT_TRUE(shows("unLockLayer") || shows("btn_return")) << button;
        if (shows("btn_return"))
            tapAt(node("btn_return").worldBox().center()); // a banner over the page closes at any tap
        popToMain();
        advance(3);
    }
}

// Also when the game stays open overnight.
TEST_F(GameWalk, TheMerchantSpeaksOnceADayAfterItsBonus)
{
    scheduler().setUnixTime(scheduler().unixTime()); // the phone's calendar follows the walk's clock
    server.world.transaction([this] {
        Player &veteran = *server.world.rolesOf("veteran").front();
        auto &shops = *veteran.state<saved::ShopOpenings>().mutable_shops();
        // The offer must outlast the night that is skipped below: two of its three days are left
        // in the second round.
        shops[HERO_DEATH_SHOP_ITEM].set_end(std::int64_t(server.world.now()) + 3 * ONE_DAY_SEC);
        // A last bonus dated yesterday makes today's due, so its window opens at the login.
        veteran.state<saved::LoginSeries>().mutable_bonus()->set_lastday(server.world.today() - 1);
    });
    startAs("veteran");
    toDoMgr().tipTag = true;
    toDoMgr().tipTime = 1000; // the adviser herself is silent
    ASSERT_TRUE(sees("btn_enter_game"));
    advance(1.5); // the screen has arrived
    tap("btn_enter_game");
    const auto speaks = [this] { return shows("AdviserNode"); };
    for (const char *day : {"after the login", "after a night"}) {
        SCOPED_TRACE(day);
        // The wait ends with whichever comes first, the bonus or the adviser; the next line then
        // demands that it wasn't she.
        ASSERT_TRUE(waitUntil([&] { return shows("btn_Check") || speaks(); }));
        EXPECT_FALSE(speaks());
        // She waits for the bonus to close, so from here on she may speak.
        popToMain();
        ASSERT_TRUE(waitUntil(speaks));
        EXPECT_EQ(text("lab_dialogue"), i18n("todo_hero_death_title"));
        advance(2);
        tapAt({320, 940});
        advance(2);
        // The phone has to come back to the server on the same day, and this return must not make
        // her speak again.
        server.dropLines();
        EXPECT_FALSE(waitUntil(speaks, 8)) << "once is enough";
        // The world's clock and the phone's are separate, so both have to be moved by the same
        // day.
        server.world.skip(ONE_DAY_SEC); // the phone sleeps
        scheduler().setUnixTime(scheduler().unixTime() + ONE_DAY_SEC);
    }
}

TEST_F(GameWalk, AsksForTheNewDayOnceItHasBegunForTheServer)
{
    scheduler().setUnixTime(scheduler().unixTime()); // the phone's calendar follows the walk's clock
    startAs("me");
    enterGame();
    tutorial::TimeInfoPB time;
    // Two seconds before midnight, so the new day comes within the test.
    time.set_begintime("2026-12-01 23:59:58");
    serverSays(CMD_EVENT_MODULE, STC_REQUEST_SERVICETIME_BACK, time);
    const Overheard phone;
    // Counts the requests that the phone has sent since Overheard was made, just before.
    const auto questions = [&] { return phone.asked(CMD_SHOP_MODULE, CTS_GET_GROWPLAN_DATA); };
    // Steps of 0.01 stop this loop right after the phone's own count has passed midnight. The 0.98
    // seconds that follow stay within the first second, where no question may go out; 1.1 more end
    // at about 2.1, by when exactly one must have gone.
    while (activityMgr().secondOfDay() > 0)
        advance(0.01);
    advance(0.98);
    EXPECT_EQ(questions(), 0) << "for the server it may be a second before midnight";
    advance(1.1);
    EXPECT_EQ(questions(), 1);
    EXPECT_EQ(phone.asked(CMD_EVENT_MODULE, CTS_REQUEST_GMNOTICEDATA), 1) << "with them he is greeted anew";
    EXPECT_EQ(phone.asked(CMD_ROULETTE_MODULE, CTS_REQUEST_TAVERNLOTTERY_TIME), 1)
        << "he has free draws again";
}

TEST_F(GameWalk, TellsWhoMarchesOnTheCityAlsoInALetter)
{
    startAs("veteran");
    enterGame();
    advance(3);
    Player &me = *server.world.find(global().playerid);
    sendRallyNotice(me, MAIL_ALLIANCE_DECLARE, {me.id + 1, {120, 130}, {}}, {me.id, {122, 134}, {}});
    EXPECT_TRUE(reads(i18n("bottom_pop_desc_rally_warning")));
    // Asks the local web side to have this player attacked; the alarm label shows that the phone
    // has heard of it.
    webSide.answer({.path = "/trouble", .query = {{"attack", std::to_string(me.id)}}});
    EXPECT_TRUE(sees("lab_alarm"));
    popToMain();
    bool isGreeted = false;
    // The queue of popups calls back once nothing holds it up. As long as the attack is on its way
    // it must not, even with all windows closed.
    popupQueue().whenFree([&] { isGreeted = true; });
    advance(2);
    EXPECT_FALSE(isGreeted) << "news can wait";

    const auto isAlert = [](const auto &mail) { return mail.second->messageType == MAIL_EARLYWARN; };
    // Finds the warning letter by its type; its key in the list is the id that openMail wants.
    const auto letter = std::ranges::find_if(mailMgr().mails(), isAlert);
    ASSERT_NE(letter, mailMgr().mails().end());
    openMail(letter->first);
    ASSERT_TRUE(sees("lab_latest"));
    const std::string gone = i18n("text_email_earlywarn_gone");
    EXPECT_NE(text("lab_latest"), gone);
    // With every army bound for this player sent home, the open letter has to change its text by
    // itself, and the popups held back above may come.
    server.world.transaction([&] {
        for (const Army &army :
             armiesWhere(server.world, [&](const Army &army) { return army.host() == me.id; }))
            sendHome(server.world, army);
    });
    EXPECT_TRUE(waitUntil([&] { return text("lab_latest") == gone; }));
    popToMain();
    EXPECT_TRUE(waitUntil([&] { return isGreeted; }));
}

TEST_F(GameWalk, KnowsAfterANapThatAFormerAllyMarchesOnHim)
{
    World &world = server.world;
    Player &me = *world.rolesOf("veteran")[0], &friendly = *world.rolesOf("anna")[0];
    // The shift goes towards the side with room: from x = 250 to 190, from x = 100 to 160. It
    // gives the army a long way, so that it is still marching when the phone is back.
    const MapPoint home = homeOf(world, me.id), faraway = home + MapPoint(home.x > 200 ? -60 : 60, 0);
    world.transaction([&] {
        write(*friendly.city().mutable_mapblock()->mutable_posinfo(), faraway);
        enterAlliance(friendly, allianceOf(me));
    });
    startAs("veteran");
    enterGame();
    // The phone must first know her as an ally. Otherwise the alarm at the end would not show that
    // it has unlearned this.
    ASSERT_TRUE(waitUntil([&] { return isAlly(friendly.id); }));
    server.dropLines();
    world.transaction([&] {
        // With no way to the phone, neither her leaving nor her attack is told as it happens. He
        // has to learn both from what the next login brings, and an ally remembered from before
        // would keep the alarm silent.
        me.toPhone = nullptr;
        leaveAlliance(friendly, opType_Quit, friendly.id);
        attack(world, armyOf(world, friendly.id, faraway, {{Slingers, 1, 10}}), Kingdom::tileAt(world, home));
    });
    EXPECT_TRUE(sees("lab_alarm"));
}

TEST_F(GameWalk, CountsTheQuestsOfAnAllianceWhileThePlayerHasOne)
{
    Player &anna = *server.world.rolesOf("anna")[0], &ben = *server.world.rolesOf("ben")[0];
    std::int64_t aid = 0;
    // Ben founds the alliance before Anna logs in, so that she starts without one and can join it
    // while she plays.
    server.world.transaction([&] { aid = foundAlliance(ben, {}); });
    startAs("anna");
    enterGame();
    advance(3);
    // Looks for the label inside Panel_task, since other entries of the screen have a lab_count
    // too.
    const auto shown = [&] { return text(*node("Panel_task").find("lab_count")); };
    const std::string own = shown();
    server.world.transaction([&] { enterAlliance(anna, aid); });
    EXPECT_TRUE(waitUntil([&] { return shown() != own; }));
    server.world.transaction([&] { leaveAlliance(anna, opType_BeOut, ben.id); });
    // Leaving must bring back exactly the number from before, with nothing of the alliance's
    // quests still counted.
    EXPECT_TRUE(waitUntil([&] { return shown() == own; }));
}

namespace
{
// An army that marches somewhere near the place.
std::int64_t armyNear(MapPoint place)
{
    // Searches the 41 by 41 tiles around the place, skipping those the phone has no data for. An
    // army with 20 seconds or less to go doesn't count, because it might arrive before the test
    // has jumped to it.
    for (int x = -20; x <= 20; ++x)
        for (int y = -20; y <= 20; ++y)
            if (const BlockPtr tile = worldMapMgr().GetPointData(place + MapPoint(x, y)))
                for (const MarchRecord &march : tile->battleList)
                    if (march.timeInfo->remaining() > 20)
                        return march.queueID;
    // Zero stands for no army; the caller repeats its search on it.
    return 0;
}
}

TEST_F(GameWalk, GoesToTheMapAndHome)
{
    startAs("me");
    global().inMainCity = false; // the line was lost on the map
    enterGame();
    EXPECT_TRUE(global().inMainCity);
    advance(1);
    const double cloudsLeave = 0.6;

    tap("btn_home");
    // The second tap lands while the change is under way. If it counted, it would lead straight
    // back to the city.
    tapAt(node("btn_home").worldBox().center()); // an impatient finger
    ASSERT_TRUE(sees("map"));
    EXPECT_FALSE(shows("panel_city"));
    EXPECT_FALSE(shows("lab_name"));
    EXPECT_FALSE(global().inMainCity);
    // The label names the place that the button leads to, not the one where the player is.
    EXPECT_EQ(text("lab_world"), "City");
    advance(cloudsLeave);

    // The tile in the middle when the map first opens; the later jumps are measured against it.
    const MapPoint home = node<MapLayer>("map").centerTile();
    // Each round gives the phone 0.3 seconds to hear of an army and otherwise moves the world on
    // by 15, up to 300 seconds in all. The assertion below catches the case that nobody has set
    // out by then.
    for (int round = 0; round < 20 && !waitUntil([&] { return armyNear(home); }, 0.3); ++round)
        server.world.skip(15); // until a neighbour sets out
    const std::int64_t army = armyNear(home);
    ASSERT_NE(army, 0);
    // On an open map the jump takes effect at once, so the middle is compared without waiting.
    gNavigationController()->gotoWorldMapPos(Vec2{112, 134});
    EXPECT_EQ(node<MapLayer>("map").centerTile(), MapPoint(112, 134));
    bool arrived = false;
    gNavigationController()->EnterMainHome([&] { arrived = true; });
    ASSERT_TRUE(sees("panel_city"));
    // The callback must have run by the time the city is in sight.
    EXPECT_TRUE(arrived);
    EXPECT_TRUE(shows("lab_name"));
    EXPECT_FALSE(shows("map"));
    advance(cloudsLeave);

    // Called from the city, this has to open the map first and then move to the army. The map may
    // thus show the home tile for a moment, which is why the test waits for the middle to change.
    gNavigationController()->gotoArmyPos(army);
    ASSERT_TRUE(sees("map"));
    EXPECT_TRUE(waitUntil([&] { return node<MapLayer>("map").centerTile() != home; }));
    advance(cloudsLeave);
    gViewEvent().backToPage();
    EXPECT_TRUE(sees("panel_city"));
}

TEST_F(GameWalk, FinishesAJumpToTheMapBeforeTheNextChange)
{
    startAs("me");
    enterGame();
    advance(1);
    gViewEvent().dispatch(event_tiaozhuang_world_change, MapPlace{Vec2{112, 134}});
    gViewEvent().backToPage(); // at once, while the map's pictures are read
    ASSERT_TRUE(sees("map"));
    advance(2);
    // Whether the player ends on the map or in the city is left open. What matters is that the
    // panels on the screen agree with what the main layer believes.
    EXPECT_EQ(shows("map"), gMainLayer()->isWorldMap());
    EXPECT_EQ(shows("panel_city"), !gMainLayer()->isWorldMap());
}

TEST_F(GameWalk, LeavesTheMapsWindowsOnTheMap)
{
    startAs("me");
    enterGame();
    advance(1);
    tap("btn_home");
    ASSERT_TRUE(sees("map"));
    advance(2);
    const auto touchOwnCity = [&] { tapAt({320, 480}); };
    touchOwnCity();
    tap("btn_home");
    ASSERT_TRUE(sees("panel_city"));
    advance(1);
    // The button belongs to what the touch on the map has opened; it must not follow the player
    // into the city.
    EXPECT_FALSE(shows("btn_mark"));
}

// Power flies to its number, which then counts up; gold counts at once.
TEST_F(GameWalk, ShowsWhatThePlayerGains)
{
    startAs("me");
    enterGame();
    advance(1);
    Player &player = *server.world.rolesOf("me").front();
    popToMain(); // the day's gift
    player.change(POWER, 300);
    ASSERT_TRUE(sees("lab_power"));
    player.change(POWER, -200); // while the rise is on its way
    advance(8);
    // The rise of 300 and the loss of 200 overlap, and the number must end at the true total, 100
    // above the start. If the flying rise wrote down its own result at the end, it would stand 200
    // too high.
    EXPECT_EQ(text("lab_power_value"), convertkDecimalStyle(player.count(POWER)));

    player.change(GOLD, 500);
    // The newcomer's 20,000 and the 500 make this text, grouping mark included.
    EXPECT_TRUE(reads("20,500"));
}

TEST_F(GameWalk, TellsOfMorePowerInOneSumAndInTheCity)
{
    startAs("me");
    enterGame();
    Player &player = *server.world.rolesOf("me").front();
    advance(1);
    tap("btn_quest");
    advance(1);
    // Three separate gains arrive while the quest page covers the city. They must be kept and then
    // shown as one +60, not as three times +20.
    for (int piece = 0; piece < 3; ++piece)
        player.change(POWER, 20);
    advance(3);
    EXPECT_FALSE(shows("lab_power"));
    popToMain();
    ASSERT_TRUE(sees("lab_power"));
    EXPECT_EQ(text("lab_power"), "+60");
}

TEST_F(GameWalk, ADotTellsANewcomerOfHisPresentsAndOfPaidLessons)
{
    startAsTaughtNewcomer();
    enterGame();
    const auto dotOn = [this](const char *entry) {
        // An entry without such a label counts as one without a dot.
        const Node *count = node(entry).find("lab_count");
        return count && count->isVisible();
    };
    EXPECT_TRUE(waitUntil([&] { return dotOn("btn_Activites") && dotOn("btn_guide"); }));
    // The loop runs over a copy of the lessons, so that an answer which changes the manager's own
    // list can't disturb it.
    for (const Course &lesson : std::vector(courseMgr().getCourseSteptable())) {
        courseMgr().RequestTutorialReadState(lesson.step);
        courseMgr().RequestTutorialReward(lesson.step);
    }
    EXPECT_TRUE(waitUntil([&] { return !dotOn("btn_guide"); }));
}

// He has all eight of them, and the smallest screen.
TEST_F(GameWalk, TheSignsBesideANewcomersCityLeaveHisNextTaskFree)
{
    startAsTaughtNewcomer();
    enterGame();
    tutorial::AllianceHelpListPB wanted;
    // One entry in the list of wanted help is enough to bring up the alliance's sign, which this
    // player wouldn't see otherwise.
    wanted.add_slavehelplist(1);
    serverSays(CMD_ALLIANCE_MODULE, STC_GET_ALLIANCE_HELP_LIST_BACK, wanted);
    // The places are measured only once these have all arrived, since each sign that joins may
    // move the others.
    ASSERT_TRUE(
        waitUntil([&] { return shows("btn_AllianceHelp") && shows("btn_Activites") && shows("task_bar"); }));
    const Rect last = node("btn_guide").worldBox(), task = node("task_bar").worldBox();
    // The last sign may touch the upper edge of the task bar but not reach into it.
    EXPECT_GE(last.y, task.y + task.height);
}

// The festival shows only where the web side has switched on sharing, too.
TEST_F(GameWalk, DecoratesTheMainScreenForAFestival)
{
    // Both are switched on before the login, so that the phone finds them when it first asks.
    for (const char *feature : {"2", "3"})
        webSide.answer({.path = "/trouble", .query = {{"switch", feature}}});
    startAs("me");
    enterGame();
    EXPECT_TRUE(sees("Panel_Ramadan"));
    EXPECT_TRUE(gMainLayer()->isOpenFacebook);
}
