/*
 * Plays a player whose order goes out while its answer never comes back, and checks what he is
 * told when he returns. The store map stands for the server's side: order changes it after the
 * line is closed, and storeComes says it back library by library, which is how the client can find
 * the difference. The screens' hooks collect what he sees: gains add up in read, and short
 * messages are kept in tips. A full login is logIn followed by enterCity, in that order, because
 * the goods come before the unheard order is told of.
 */
#include "engine/base/find.h"
#include "engine/time/Scheduler.h"
#include "game/core/constants/items.h"
#include "game/core/constants/objectCateID.h"
#include "game/core/constants/times.h"
#include "game/core/global.h"
#include "game/core/net/Svrconn.h"
#include "game/core/tables/ItemLibClassify.h"
#include "game/core/text/I18n.h"
#include "game/model/goods/ItemCenter.h"
#include "game/model/login/ModuleCntr.h"
#include "game/troops/TroopsTest.h"
#include "support/GameTest.h"
#include <functional>
#include <map>
#include <string>
#include <vector>

namespace
{
// The line swallows the answer to an order, and the player comes back in one way or another.
struct LostOrder : GameTest {
    using Goods = std::map<std::int64_t, std::int64_t>;

    LostOrder()
    {
        screens().showTip = [this](const std::string &text) { tips.push_back(text); };
        screens().showGains = [this](const auto &gains) {
            // Gains add up instead of replacing one another, so news told twice shows as 154 where
            // 77 is expected.
            for (const Screens::Gain &gain : gains)
                read[gain.objectid] += gain.count;
        };
    }
    void order(int brings)
    {
        // The store changes after the line has closed, so the client can learn of it from a later
        // storeComes and from nothing earlier.
        send(CMD_SHOP_MODULE, CTS_REQUEST_SHOP_BUY);
        svrconn().close();
        store[player][GOLD] += brings;
    }
    void storeComes(std::size_t libraries = 9)
    {
        for (const int library : ItemLibClassify::GetLibraryList()) {
            // The count is tested before it is lowered: storeComes(4) sends four libraries and
            // returns at the fifth. A library in which he owns nothing still gets its reply,
            // without items.
            if (libraries-- == 0)
                return;
            tutorial::StoreHouseMsg reply;
            reply.set_cate(library);
            for (const auto &[kind, count] : store[player])
                if (ItemLibClassify::GetLibraryOID(kind) == library) {
                    reply.add_item()->mutable_objectid()->set_objectid(int(kind));
                    // rbegin is the entry that add_item has just appended, so kind and count end
                    // up in the same item.
                    reply.mutable_item()->rbegin()->set_count(count);
                }
            say(CMD_STORE_HOUSE, STC_REQUEST_ITEM_STORE_HOUSE_BACK, reply);
        }
    }
    void logIn(std::int64_t who)
    {
        global().gameStatus = gameStatusEnum::Connecting;
        // The assignment inside the call makes who the current player, so storeComes and order
        // work on his goods from here on.
        ModuleCntr::RefreshGame(player = who);
    }
    void enterCity()
    {
        storeComes();
        global().gameStatus = gameStatusEnum::Home;
        itemCenter().tellOfUnheardOrder();
    }

    std::map<std::int64_t, Goods> store; // on the server, of each player
    std::int64_t player = 0;
    Goods read;
    std::vector<std::string> tips;
};
}

TEST_F(LostOrder, WhatItHasBroughtIsReadOnceHoweverHeComesBack)
{
    const auto lineIsBack = [] { itemCenter().ReqInitGameData(); };
    // The steps of a case are joined by commas and run from left to right. reads is the sum of the
    // news, such as 77 and 7 making 84, or 77 and his own 500 making 577.
    const struct {
        const char *name;
        std::function<void(std::int64_t me)> comesBack;
        Goods reads;
    } cases[] = {
        {"by itself", [&](auto) { lineIsBack(), storeComes(); }, {{GOLD, 77}}},
        {"after a new login", [&](auto me) { logIn(me), enterCity(); }, {{GOLD, 77}}},
        {"after a login of which nothing has come",
         [&](auto me) { logIn(me), svrconn().close(), logIn(me), enterCity(); },
         {{GOLD, 77}}},
        {"after a login of which half has come",
         [&](auto me) { logIn(me), storeComes(4), order(0), logIn(me), enterCity(); },
         {{GOLD, 77}}},
        {"and another one is lost before all has come",
         [&](auto) { lineIsBack(), storeComes(4), order(7), lineIsBack(), storeComes(); },
         {{GOLD, 84}}},
        {"and he gains something meanwhile, which he sees by itself",
         [&](auto) { lineIsBack(), gain(GOLD, 500), store[player][GOLD] += 500, storeComes(); },
         {{GOLD, 577}}},
        {"and another player logs in", [&](auto me) { logIn(me + 1000), enterCity(); }, {}},
        {"and he himself after another player",
         [&](auto me) { logIn(me + 1000), enterCity(), logIn(me), enterCity(); },
         {}},
        {"an hour later, when he may have played elsewhere",
         [&](auto me) {
             scheduler().setUnixTime(scheduler().unixTime() + ONE_HOUR_SEC);
             logIn(me), enterCity();
         },
         {}},
    };
    std::int64_t me = 1000;
    for (const auto &c : cases) {
        SCOPED_TRACE(c.name);
        // A new id for each case, from 1001 on, keeps what an earlier case has left behind out of
        // this one.
        store[++me] = store[me + 1000] = {{GOLD, 200'000}, {SpeedUp15M, 3}};
        read.clear();
        logIn(me);
        storeComes(4);
        order(0); // whatever the game has sent by itself
        logIn(me);
        enterCity();
        EXPECT_EQ(read, Goods()) << "the first login brings no news";
        EXPECT_TRUE(svrconn().orders().empty()) << "nor does it order anything";

        order(77);
        c.comesBack(me);
        itemCenter().ReqInitGameData(); // a nap
        storeComes();
        EXPECT_EQ(read, c.reads);
    }
}

TEST_F(LostOrder, TroopsAreReadAsWellAndWhatItHasCostButNotWhoComesByHimself)
{
    logIn(1);
    cityMgr().AddData(CityTest::city());
    store[1] = {{GOLD, 1000}};
    enterCity();
    muster({{Militia, 100}, {Spearmen, 5}, {Spearmen, 7, TroopState::Troop_Injured}}, {{Spearmen, 50}});
    scheduler().setUnixTime(1'000'000);
    trains(ArmyProQue, 1, Swordsmen, 30);
    order(-70);
    scheduler().advance(600);
    // Of the 62 Spearmen 5, 7 injured and 50 were there before, and the 30 Swordsmen are those in
    // training, so the Militia's step from 100 to 120 is the only news.
    muster({{Militia, 120}, {Spearmen, 62}, {Swordsmen, 30}});
    itemCenter().ReqInitGameData();
    storeComes();
    EXPECT_EQ(read, (Goods{{Militia, 20}}));
    EXPECT_EQ(toasts, std::vector{i18n("order_has_cost", {{"goods", "Gold x70"}})});
}

TEST_F(LostOrder, WhatHasChangedWhileThePhoneSleptIsNotCalledItsWork)
{
    store[1] = {{GOLD, 1000}};
    logIn(1);
    enterCity();
    send(CMD_SHOP_MODULE, CTS_REQUEST_SHOP_BUY);
    // An hour lies between the order and the loss of the line, so the missing 70 gold can't be put
    // down to the order: a tip takes the place of the toast.
    scheduler().setUnixTime(scheduler().unixTime() + ONE_HOUR_SEC);
    store[1][GOLD] -= 70; // at his computer
    svrconn().close();
    logIn(1);
    enterCity();
    EXPECT_EQ(toasts, std::vector<std::string>());
    EXPECT_EQ(tips, std::vector{i18n("tip_order_is_unsure")}) << "it may have been a letter";
}

TEST_F(LostOrder, APriceTakesNoTapUntilHeHasReadOfHisOrderAlsoAfterASleep)
{
    logIn(1);
    enterCity();
    send(CMD_SHOP_MODULE, CTS_REQUEST_SHOP_BUY);
    scheduler().setUnixTime(scheduler().unixTime() + ONE_HOUR_SEC);
    svrconn().close();
    itemCenter().ReqInitGameData();
    EXPECT_TRUE(itemCenter().isOrderInDoubt());
    storeComes();
    scheduler().advance(2);
    EXPECT_FALSE(itemCenter().isOrderInDoubt());
}

TEST_F(LostOrder, WhoReadsThatTheLineIsDownReadsThatItIsBack)
{
    store[1] = {{GOLD, 1000}};
    logIn(1);
    enterCity();
    bool isUp = true;
    setGate([&] { return isUp; });
    const struct {
        const char *name;
        std::function<void()> falls;
        std::vector<std::string> reads;
    } cases[] = {
        {"nothing was asked", [] { svrconn().close(); }, {}},
        {"a letter was on its way", [this] { order(0); }, {"tip_line_is_down", "tip_order_is_unsure"}},
        {"his order came too late",
         [&] {
             isUp = false;
             send(CMD_SHOP_MODULE, CTS_REQUEST_SHOP_BUY);
         },
         {"tip_order_is_held_back", "tip_line_is_back"}},
    };
    for (const auto &c : cases) {
        SCOPED_TRACE(c.name);
        tips.clear();
        c.falls();
        scheduler().advance(0.1);
        isUp = true;
        itemCenter().ReqInitGameData();
        storeComes();
        std::vector<std::string> expected;
        for (const std::string &key : c.reads)
            expected.push_back(i18n(key));
        EXPECT_EQ(tips, expected);
    }
    // The gate refers to isUp, a local of this test, so it is taken away before that goes.
    setGate({});
}
