/*
 * Checks how the client keeps count of the player's goods and what it makes of them:
 * announcements, events, the order in the bag, requests to the server and prices in gold. A test
 * plays the server, either with a whole library through library() or with a single change through
 * gain(), and then asks the managers. Answers replace what was known while changes add to it, and
 * much of what is tested here rests on that difference. The last tests leave the store aside and
 * work out costs and waiting times by themselves.
 */
#include "game/core/constants/Build_Cate.h"
#include "game/core/constants/equipment.h"
#include "game/core/constants/events.h"
#include "game/core/constants/heroes.h"
#include "game/core/constants/items.h"
#include "game/core/constants/objectCateID.h"
#include "game/core/constants/qualities.h"
#include "game/core/constants/tiles.h"
#include "game/core/gViewEvent.h"
#include "game/core/messageParts.h"
#include "game/model/city/CityMgr.h"
#include "game/model/goods/BagMgr.h"
#include "game/model/goods/GeneralLogic.h"
#include "game/model/goods/ItemCenter.h"
#include "game/model/goods/ItemMgr.h"
#include "game/model/player/LvUpMgr.h"
#include "game/model/player/PlayerMgr.h"
#include "support/GameTest.h"
#include <optional>
#include <vector>

namespace
{
// Stands in for the server's store. The managers are filled by messages alone, as in the game, so
// the reading of the messages is tested along with the counting.
class Goods : public GameTest
{
protected:
    // What a library of the server's store holds.
    void library(int number, std::initializer_list<std::pair<ObjectId, std::int64_t>> goods, double food = 0)
    {
        tutorial::StoreHouseMsg reply;
        reply.set_cate(number);
        for (auto [id, count] : goods) {
            auto &item = *reply.add_item();
            write(*item.mutable_objectid(), id);
            item.set_count(count);
        }
        // Food belongs to the city and comes inside the city's data, not as an item with a count.
        // With 0 no city is sent at all.
        if (food) {
            auto &city = *reply.add_item();
            city.mutable_objectid()->set_objectid(CityOnMap);
            write(*city.mutable_citydata()->mutable_cityresource()->add_resourcelist(),
                  {FOOD, std::int64_t(food)});
        }
        say(CMD_STORE_HOUSE, STC_REQUEST_ITEM_STORE_HOUSE_BACK, reply);
    }
    std::int64_t count(ObjectId id) { return playerMgr().GetGoodsCount(id); }
};
}

TEST_F(Goods, AreCountedAsTheServerTells)
{
    // The fragments differ in the second half of their id. Asked for without it, they count
    // together, 10 + 20; asked for with 7, just those 20 count.
    library(4, {{SpeedUp15M, 3}, {{BlackKnightFragment, 5}, 10}, {{BlackKnightFragment, 7}, 20}});
    gain(SpeedUp15M, 2);
    EXPECT_EQ(count(SpeedUp15M), 5);
    EXPECT_EQ(count(BlackKnightFragment), 30) << "all of the kind";
    EXPECT_EQ(count({BlackKnightFragment, 7}), 20);

    library(4, {{SpeedUp15M, 4}});
    EXPECT_EQ(count(SpeedUp15M), 4) << "an answer replaces what was known";
    EXPECT_EQ(count(BlackKnightFragment), 0);

    // Using up the last of a pile removes its entry, so GetItem has nothing to return, not a zero.
    gain(SpeedUp15M, -4);
    EXPECT_EQ(itemMgr().GetItem(SpeedUp15M), std::nullopt);
    gain(SpeedUp15M, -1);
    EXPECT_EQ(count(SpeedUp15M), 0) << "what isn't there can't be used up";
    gain(120000, 5);
    EXPECT_EQ(count(120000), 0) << "goods of a shop are no objects";

    // An update carries a change too and not the new total: 1 + 2 makes 3. The second item isn't
    // owned, so its 2 are dropped.
    gain(SpeedUp1H, 1);
    tutorial::StoreHouseMsg update;
    for (const int id : {SpeedUp1H, SpeedUp8H}) {
        auto &item = *update.add_item();
        item.mutable_objectid()->set_objectid(id);
        item.set_count(2);
    }
    say(CMD_STORE_HOUSE, STC_USE_UPDATE_OBJECT_BACK, update);
    EXPECT_EQ(count(SpeedUp1H), 3);
    EXPECT_EQ(count(SpeedUp8H), 0) << "an update changes only what the player has";

    library(5, {}, 700);
    EXPECT_EQ(count(FOOD), 700) << "the city's";
    // Having exactly the amount is enough.
    EXPECT_TRUE(playerMgr().ObjectEnough(FOOD, 700));
    EXPECT_FALSE(playerMgr().ObjectEnough(FOOD, 701));
}

TEST_F(Goods, AreAnnouncedWhenTheyAreWorthIt)
{
    struct Case {
        const char *name;
        std::int64_t id, count;
        int source;
        bool announced;
    };
    // The source decides as well as the thing: the same 100 gold is announced for a quest but not
    // for the wheel.
    for (const Case &c : {Case{"gold of a quest", GOLD, 100, int(TaskSys), true},
                          {"gold of the wheel", GOLD, 100, int(WheelSys), false},
                          {"gold spent", GOLD, -100, 0, false},
                          {"VIP points", VIP_EXP, 100, 0, false},
                          {"a horn, though event items aren't", CHAT_RADIO, 1, 0, true},
                          {"an event item", GIGOT, 1, 0, false}}) {
        SCOPED_TRACE(c.name);
        // The list grows with each gain, so it starts empty for each case. The expected bool
        // compares as 1 or 0: announced means exactly once.
        gains.clear();
        gain(c.id, c.count, c.source);
        EXPECT_EQ(gains.size(), c.announced);
    }
}

TEST_F(Goods, TellWhoWatchesThem)
{
    std::vector<std::int64_t> bag, own;
    auto inBag =
        bagMgr().addModuleEventListener([&](const BagChange &change) { bag.push_back(change.ObjectID); });
    // This one asks for gold alone and must not hear of the speed-up, while the listener of the
    // bag hears of both.
    auto gold =
        playerMgr().addObjectIDEventListener(GOLD, 0, [&](auto &change) { own.push_back(change.ObjectID); });
    gain(GOLD, 5);
    gain(SpeedUp15M, 1);
    EXPECT_EQ(bag, (std::vector<std::int64_t>{GOLD, SpeedUp15M}));
    EXPECT_EQ(own, (std::vector<std::int64_t>{GOLD}));

    int told = 0;
    auto power = gViewEvent().on(event_Power_Update, [&] { ++told; });
    // Power has an event of its own and doesn't reach the listener of the bag, whose list stays at
    // two. The old and new power span just the latest change: from 50 to 75, not from 0.
    gain(POWER, 50);
    gain(POWER, 25);
    EXPECT_EQ(told, 2);
    EXPECT_EQ(bag.size(), 2u);
    EXPECT_EQ(lvUpMgr().getBuildOldPower(), 50);
    EXPECT_EQ(lvUpMgr().getBuildNewPower(), 75);
    library(0, {{POWER, 90}});
    // The same total again is no change, so it is told three times and not four.
    library(0, {{POWER, 90}});
    EXPECT_EQ(told, 3) << "after an absence, too";
    EXPECT_EQ(lvUpMgr().getBuildOldPower(), 75);
    EXPECT_EQ(lvUpMgr().getBuildNewPower(), 90);
}

TEST_F(Goods, TellOfVipPointsAcrossALevel)
{
    library(0, {{VIP_LV, 1}, {VIP_EXP, 250}});
    gain(VIP_EXP, 40);
    EXPECT_EQ(toasts.back(), "40 VIP points");

    tutorial::StoreHouseMsg notice; // 290 + 60 are a level of 300 and 50 more
    // The points fall by 240 because the level has taken 300, and the toast has to add those
    // again: 300 - 240 = 60. This works just because both changes come in one notice.
    for (auto [id, change] : {std::pair{VIP_EXP, -240}, {VIP_LV, 1}}) {
        auto &item = *notice.add_item();
        item.mutable_objectid()->set_objectid(id);
        item.set_count(change);
    }
    say(CMD_STORE_HOUSE, STC_USE_OR_ADD_OBJECT_BACK, notice);
    EXPECT_EQ(toasts.back(), "60 VIP points");
    // A level without points is no gain of points, and brings no third toast.
    gain(VIP_LV, 1);
    EXPECT_EQ(toasts.size(), 2u);
}

TEST_F(Goods, LieInTheBagBestFirst)
{
    library(3, {{Flint, 1}, {inColour(Leather, Colors::GREEN), 1}, {Leather, 1}, {Ruby, 1}, {Ruby + 2, 2}});
    library(4, {{Food5K, 1}, {SpeedUp15M, 1}, {PLAYER_CHANGE_NAME, 1}, {SmallGemBox, 1}});
    const auto ids = [](const std::vector<BagEntry> &entries) {
        std::vector<std::int64_t> found;
        for (const BagEntry &entry : entries)
            found.push_back(entry.GoodID.ObjectID);
        return found;
    };
    // Sent in a mixed order. The better colour of leather comes before the plain one, and the
    // higher gem before the lower.
    EXPECT_EQ(ids(bagMgr().GetCateBagInfo(MATERIAL)),
              (std::vector<std::int64_t>{inColour(Leather, Colors::GREEN), Leather, Flint}));
    EXPECT_EQ(ids(bagMgr().GetCateBagInfo(GEM)), (std::vector<std::int64_t>{Ruby + 2, Ruby}));
    EXPECT_TRUE(bagMgr().GetCateBagInfo(PRIVATE_ITEM).empty());
    EXPECT_EQ(ids(bagMgr().GetSortShopBagInfo(Special_S)), (std::vector<std::int64_t>{PLAYER_CHANGE_NAME}));
    EXPECT_EQ(ids(bagMgr().GetSortShopBagInfo(SpeedUp_S)), (std::vector<std::int64_t>{SpeedUp15M}));
    EXPECT_EQ(ids(bagMgr().GetSortShopBagInfo(Treasure_S)), (std::vector<std::int64_t>{SmallGemBox}));

    // The bag holds one of them, yet the request goes out for two: the amount is passed on as
    // given.
    bagMgr().UseGood(Food5K, 2);
    const auto use = request<tutorial::UsePB>(CMD_STORE_HOUSE, CTS_REQUEST_USE_OBJECT);
    EXPECT_EQ(use.useid(), Food5K);
    EXPECT_EQ(use.count(), 2);
    tutorial::UsePB refused;
    // An error in the answer must reach the player as one message.
    refused.set_err(24);
    say(CMD_STORE_HOUSE, STC_REQUIST_USE_BOJECT_BACK, refused);
    EXPECT_EQ(messages.size(), 1u);
}

TEST_F(Goods, CarryTheHornsWordsToTheKingdom)
{
    library(0, {{VIP_LV, 3}, {ICON, 7}});
    itemCenter().sendCahrRadio(COUNTRY_CHAT, "hello");
    CommandMessage line = last(CMD_STORE_HOUSE, CTS_USE_MARQUEE);
    // The reads follow the order in which the fields were written. Each moves on to the next
    // field, so one left out or read as another type would spoil those after it.
    EXPECT_EQ(line.ReadByte(), 1);
    EXPECT_EQ(line.ReadByte(), 0);
    EXPECT_EQ(line.ReadInt(), 0);
    // Its text isn't checked, but it has to be read to get to the words behind it.
    line.ReadString();
    EXPECT_EQ(line.ReadString(), "hello");
    EXPECT_EQ(line.ReadByte(), 3);
    EXPECT_EQ(line.ReadInt(), 101);
    EXPECT_EQ(line.ReadByte(), 0) << "VIP isn't active";
    EXPECT_EQ(line.ReadString(), "");
    EXPECT_EQ(line.ReadInt(), 0);
    EXPECT_EQ(line.ReadInt(), 0);
    EXPECT_EQ(line.ReadInt(), 7);
    EXPECT_EQ(line.ReadString().size(), 19u);
    EXPECT_EQ(line.ReadInt(), 0);
    EXPECT_FALSE(line.failed());
}

TEST_F(Goods, CostGoldWhenTheyAreMissing)
{
    library(5, {}, 1000);
    struct Case {
        PairList cost;
        bool enough;
        std::int64_t gold;
    };
    // Gold is taken for each 250 begun, at 7 apiece: 1 missing food costs 7, 251 cost 14, and 100
    // food with 250 wood cost 7 + 7. What has no price in gold is never enough, and adds 0.
    for (const Case &c : std::initializer_list<Case>{{{}, true, 0},
                                                     {{{FOOD, 1000}}, true, 0},
                                                     {{{FOOD, 1001}}, false, 7},
                                                     {{{FOOD, 1251}}, false, 14},
                                                     {{{FOOD, 1100}, {WOOD, 250}}, false, 14},
                                                     {{{PLAYER_CHANGE_NAME, 0}}, false, 0}}) {
        const auto payment = GeneralLogic::CheckCond(c.cost);
        EXPECT_EQ(payment.enough, c.enough);
        EXPECT_EQ(payment.gold, c.gold);
    }
    // One thing without a price makes the whole sum unknown, even though the food alone has one.
    EXPECT_FALSE(GeneralLogic::ExchangeCoin({{FOOD, 250}, {PLAYER_CHANGE_NAME, 1}}).known);
}

TEST_F(Goods, PriceAWaitByItsSpeedUps)
{
    constexpr int minute = 60, hour = 3600;
    struct Case {
        double seconds;
        std::int64_t gold;
    };
    // Minutes begun count in full at 14, so 61 seconds cost 28. A longer speed-up is taken where
    // it is cheaper: 14 minutes cost 140 and not 196, and 16 cost 140 + 14. Two weeks and 90
    // seconds are 2 x 56000 + 28. A time that has passed costs nothing.
    for (const Case &c : {Case{-5, 0},
                          {0, 0},
                          {30, 14},
                          {minute, 14},
                          {minute + 1, 28},
                          {15 * minute, 140},
                          {14 * minute, 140},
                          {16 * minute, 154},
                          {hour, 560},
                          {168 * hour, 56000},
                          {336 * hour, 112000},
                          {336 * hour + 90, 112028}})
        EXPECT_EQ(GeneralLogic::GetMinGlod(c.seconds), c.gold) << c.seconds;
}

TEST_F(Goods, MakeCostsThatCanBeSplitMergedAndChanged)
{
    // What falls into one of the three ranges of ids is a condition; the food lies outside them
    // and stays with the goods.
    const auto parts =
        GeneralLogic::SeparateCond({{FOOD, 5}, {Build_Cate::Build_Wall, 3}, {PLAYER_CHANGE_NAME, 1}},
                                   {{100000, 109999, {}}, {20000, 21999, {}}, {50000, 52999, {}}});
    EXPECT_EQ(parts.goods, (PairList{{FOOD, 5}}));
    EXPECT_EQ(parts.conditions, (PairList{{Build_Cate::Build_Wall, 3}, {PLAYER_CHANGE_NAME, 1}}));
    EXPECT_EQ(GeneralLogic::MergeCond({{FOOD, 100}, {WOOD, 50}}, {{FOOD, 20}}),
              (PairList{{FOOD, 120}, {WOOD, 50}}));
    // 1.4 % of 1000 is 14, which leaves 986, and it isn't rounded to a whole percent first. Below
    // half a percent nothing is taken off: 0.4 % leaves 1000 and not 996.
    EXPECT_EQ(GeneralLogic::changed({{FOOD, 1000}, {AltarPlan, 5}}, -0.014),
              (PairList{{FOOD, 986}, {AltarPlan, 5}}));
    EXPECT_EQ(GeneralLogic::changed({{FOOD, 1000}}, -0.004), (PairList{{FOOD, 1000}})) << "0 % on the page";
}
