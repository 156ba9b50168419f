/*
 * Plays the phones of two players, Anna and Ben, against a game world and checks the error code of
 * the reply as well as what the player owns afterwards. A test fills in a protobuf request, sends
 * it with ask, then reads counts straight from the player or fetches the newest notice of one kind
 * with last. Small lambdas wrap a request, and several share one request object by reference, so
 * the order in which a test sets its fields matters. Timed work, boosts and lent skins end when
 * pass moves the clock on. Most amounts are compared with a count taken beforehand.
 */
#include "engine/files/Digest.h"
#include "engine/files/Settings.h"
#include "engine/phone/Cipher.h"
#include "game/core/constants/Build_Cate.h"
#include "game/core/constants/items.h"
#include "game/core/constants/map.h"
#include "game/core/constants/skins.h"
#include "game/core/constants/technologies.h"
#include "game/core/constants/tiles.h"
#include "game/core/messageParts.h"
#include "game/model/shops/ShopLT.h"
#include "game/rules/city/BuildLT.h"
#include "game/rules/player/PlayerLT.h"
#include "localserver/Handlers.h"
#include "localserver/alliance/membership.h"
#include "localserver/map/Kingdom.h"
#include "localserver/marches/warrior.h"
#include "localserver/player/player.pb.h"
#include "proto/BuffPB.pb.h"
#include "proto/NamePB.pb.h"
#include "proto/NotityDataPB.pb.h"
#include "proto/PlayInfoPB.pb.h"
#include "proto/ShopPB.pb.h"
#include "support/ServerTest.h"
#include <algorithm>
#include <nlohmann/json.hpp>
#include <string>
#include <tuple>
#include <vector>

namespace
{
using Kind = Build_Cate;

tutorial::UsePB items(int item, int count)
{
    tutorial::UsePB request;
    request.set_useid(item);
    request.set_count(count);
    return request;
}
}

// A refused use must cost nothing, so the count is compared again after each refusal.
TEST_F(ServerTest, OpensWhatThePlayerHas)
{
    const auto use = [&](int item, int count) {
        return anna.ask<tutorial::UsePB>(CMD_STORE_HOUSE, CTS_REQUEST_USE_OBJECT, items(item, count)).err();
    };
    // Both counts are read before the first use. Three packages of 500 must then add 1500 food and
    // take three packages away.
    const std::int64_t food = anna.player.count(FOOD), packages = anna.player.count(Food500);
    EXPECT_EQ(use(Food500, 3), Err_None);
    EXPECT_EQ(anna.player.count(FOOD), food + 1500);
    EXPECT_EQ(anna.player.count(Food500), packages - 3);
    // The notice carries the new total and not the gain, which is why it is compared with food +
    // 1500.
    EXPECT_EQ(anna.last<tutorial::CityDataListPB>(CMD_CITY_RESOURCE_MODULE, STC_UPDATE_CITY_RESOURCE_DATA)
                  .citydatalist(0)
                  .cityresource()
                  .resourcelist(0)
                  .value(),
              food + 1500)
        << "the phone learns the new amount";
    // A request for more than she owns is refused as a whole; it does not open as many packages as
    // there are.
    EXPECT_EQ(use(Food500, 5000), Err_Not_Enough);
    EXPECT_EQ(anna.player.count(Food500), packages - 3);

    // The boots are handed over first so that their refusal below cannot come from owning none.
    // The two VIP items are for the last step.
    anna.player.change({{LightBoots, 1}, {VipExp800, 2}});
    // These tools need a target, which this request has no field set for. The check leaves open
    // which error is given, but the tool must still be there.
    for (const int tool : {SpeedUp1M, LightBoots, HeroExp2K}) {
        const std::int64_t owned = anna.player.count(tool);
        EXPECT_NE(use(tool, 1), Err_None) << "it works on something";
        EXPECT_EQ(anna.player.count(tool), owned);
    }
    // Two items of 800 bring 1600 points. Level 2 uses up 1000 of them and 720 remain, so she must
    // have started that level with 120: 120 + 1600 - 1000 = 720.
    EXPECT_EQ(use(VipExp800, 2), Err_None);
    EXPECT_EQ(anna.player.count(VIP_LV), 3) << "level 2 takes 1000 points";
    EXPECT_EQ(anna.player.count(VIP_EXP), 720);
}

TEST_F(ServerTest, SellsForWhatTheTablesSay)
{
    constexpr int SpeedUpGoods = 120016, GoblinBoost = 126012;
    tutorial::ShopPB order;
    order.set_count(2);
    // The order is shared and its count stays at two, so each purchase asks for two pieces and
    // just the goods change.
    const auto buy = [&](int goods) {
        order.set_shopid(goods);
        return anna.ask(CMD_SHOP_MODULE, CTS_REQUEST_SHOP_BUY, order);
    };
    const std::int64_t gold = anna.player.count(GOLD), owned = anna.player.count(SpeedUp15M);
    EXPECT_EQ(buy(SpeedUpGoods).managerid(), SHOP_ITEM);
    // The price is read from the shop's table, so the test keeps holding when the table changes.
    // It is made a whole number before it is doubled.
    EXPECT_EQ(anna.player.count(GOLD), gold - 2 * std::int64_t(ShopLT::GetGoods(SpeedUpGoods)->price()));
    EXPECT_EQ(anna.player.count(SpeedUp15M), owned + 2);

    // The first two fit under the limit of three. Two more would make four, and the order is
    // refused rather than cut down to the one that is left.
    EXPECT_EQ(buy(GoblinBoost).err(), Err_None);
    EXPECT_EQ(buy(GoblinBoost).err(), Err_OVER_BUY_COUNT) << "three at most, and two are bought";
    EXPECT_EQ(buy(1).err(), Err_ITEM_NULL);
    // Writing the entry directly fixes the balance at 10 whatever was spent before, too little for
    // this order. The refusal must leave those 10 alone.
    anna.player.goods()[GOLD] = 10;
    EXPECT_EQ(buy(SpeedUpGoods).err(), Err_Shop_Cond);
    EXPECT_EQ(anna.player.count(GOLD), 10);
}

TEST_F(ServerTest, HastensAndEndsWork)
{
    const auto level = [&] { return anna.player.level(Kind::Build_Quarry); };
    tutorial::SpeedUpPB request;
    // Finds the timer of the building that is under way. The level checks below read the quarry,
    // so that must be the one at work; with several timers the last in the list would win.
    for (const auto &building : anna.player.city().buildinglist())
        if (building.has_timeinfo())
            request.mutable_timeinfo()->set_timeid(building.timeinfo().timeid());
    request.mutable_speeditem()->set_objectid(SpeedUp15M);
    request.set_count(2);
    const auto hastened = anna.ask(CMD_TIMEUPDATE_MODULE, CTS_TIME_SPEED_UP, request);
    EXPECT_EQ(hastened.err(), Err_None);
    // Two items of 15 minutes take 1800 seconds off: 2400 - 1800 leaves 600. The interval stays at
    // the full 2400, so hastening shortens what remains and not the length of the job.
    EXPECT_EQ(hastened.timeinfo().remaining(), 600);
    EXPECT_EQ(hastened.timeinfo().interval(), 2400);
    EXPECT_EQ(hastened.timeinfo().queuecate(), int(BuildingProQue));

    const auto before = level();
    // One second more than the 600 that remain, so that the end lies behind the clock and not
    // exactly on it.
    pass(601);
    EXPECT_EQ(level(), before + 1);
    const auto notice = anna.last<tutorial::CityDataPB>(CMD_CITY_MODULE, STC_UPDATE_BUILDING_DATA);
    EXPECT_EQ(notice.buildinglist(0).operation(), "CHANGE");
    EXPECT_EQ(notice.buildinglist(0).mapblock().lv(), before + 1);
    EXPECT_EQ(notice.buildinglist(0).timeinfo().remaining(), 0);
}

// Leads one building slot through its whole life: refused, built, cancelled, built again, raised
// twice and demolished. Each step relies on the state the one before has left, so they cannot be
// reordered.
TEST_F(ServerTest, BuildsRaisesAndTakesDown)
{
    constexpr int Slot = 2010;
    const auto &all = anna.player.city().buildinglist();
    // The city must start with a building under way, because the result is used without a check
    // for the end of the list. Finishing it frees the builder for the farm.
    const auto busy = std::find_if(all.begin(), all.end(), [](auto &each) { return each.has_timeinfo(); });
    anna.player.finish(busy->timeinfo().timeid()); // the builder is free again
    // Sends one building request and returns its error. The slot goes along each time; which is
    // the building's own id, and 0 stands for one that does not exist yet.
    const auto order = [&](int request, int kind, std::int64_t which, ProductionMode mode) {
        tutorial::BuildingDataPB message;
        write(*message.mutable_buildingid(), {kind, which});
        message.mutable_mapblock()->mutable_posinfo()->set_x(Slot);
        message.set_productionmode(int(mode));
        return anna.ask(CMD_CITY_MODULE, request, message).err();
    };
    const auto build = [&](int kind, ProductionMode mode) {
        return order(CTS_CREATE_BUILDING, kind, 0, mode);
    };
    // Reads the newest notice each time, so an id that is needed later has to be kept before the
    // next request replaces the notice.
    const auto notice = [&] {
        return anna.last<tutorial::CityDataPB>(CMD_CITY_MODULE, STC_UPDATE_BUILDING_DATA).buildinglist(0);
    };
    const std::int64_t food = anna.player.count(FOOD), power = anna.player.count(POWER);
    // A wrong place gives the same error as a slot that is taken, although nothing stands here
    // yet.
    EXPECT_EQ(build(Kind::Build_Villa, PM_Resources), Err_Building_Tag_Engaged)
        << "villas stand inside the walls";
    EXPECT_EQ(build(Kind::Build_Farm, PM_Resources), Err_None);
    EXPECT_EQ(notice().operation(), "ADD");
    // The cost is taken when the work begins, not when it ends.
    EXPECT_EQ(anna.player.count(FOOD), food - valueOf(BuildLT::GetBuildCond(Kind::Build_Farm), FOOD));
    const std::int64_t farm = notice().buildingid().privateid();
    // The farm is still being built, yet it already holds its slot.
    EXPECT_EQ(build(Kind::Build_Farm, PM_Resources), Err_Building_Tag_Engaged);

    // Cancelling gives the full price back and clears the slot; the next farm could not be built
    // there otherwise.
    anna.player.cancel(notice().timeinfo().timeid());
    EXPECT_EQ(notice().operation(), "REMOVE");
    EXPECT_EQ(anna.player.count(FOOD), food);

    EXPECT_EQ(build(Kind::Build_Farm, PM_Instant), Err_None);
    const std::int64_t second = notice().buildingid().privateid();
    // The new farm must not inherit the id of the cancelled one.
    EXPECT_NE(second, farm);
    EXPECT_EQ(notice().mapblock().lv(), 1);
    // Instant building ends at once, so level 1 and its power are there without any passing of
    // time.
    EXPECT_EQ(anna.player.count(POWER), power + BuildLT::GetPower(Kind::Build_Farm));
    // With no gold left, the order in which gold may replace resources fails. The plain one right
    // after succeeds, which shows that the refusal has not left the farm busy.
    anna.player.goods()[GOLD] = 0;
    EXPECT_EQ(order(CTS_UPGRADE_BUILDING, Kind::Build_Farm, second, PM_Replace), Err_Gold);
    EXPECT_EQ(order(CTS_UPGRADE_BUILDING, Kind::Build_Farm, second, PM_Resources), Err_None);
    // The time comes from the table for the level being reached, with a second added to get past
    // the end.
    pass(BuildLT::GetNeedTime(Kind::Build_Farm, 2) + 1);
    EXPECT_EQ(notice().mapblock().lv(), 2);

    const auto finish = [&] {
        return order(CTS_BUING_SPEED_UP_BY_VIP, Kind::Build_Farm, second, PM_Resources);
    };
    // No time passes between this order and the finish, so the whole work on level 3 must be short
    // enough to be given for free.
    EXPECT_EQ(order(CTS_UPGRADE_BUILDING, Kind::Build_Farm, second, PM_Resources), Err_None);
    EXPECT_EQ(finish(), Err_None) << "the last minutes are a present";
    EXPECT_EQ(notice().mapblock().lv(), 3);
    // The second call finds no work running on the farm and is refused; it does not raise the
    // level again.
    EXPECT_EQ(finish(), Err_Vip) << "there is nothing to finish";

    const auto demolish = [&](ProductionMode mode) {
        return order(CTS_DEMOLISH_BUILDING, Kind::Build_Farm, second, mode);
    };
    // Demolishing at once uses up blasting powder. Without any it is refused and the farm stays,
    // so the same order can succeed below.
    EXPECT_EQ(demolish(PM_Instant), Err_Not_Enough);
    anna.player.change(BlastingPowder, 1);
    EXPECT_EQ(demolish(PM_Instant), Err_None);
    EXPECT_EQ(notice().operation(), "REMOVE");
    // The farm had reached level 3, so its removal must take back the power of the later levels
    // too, not just that of the first.
    EXPECT_EQ(anna.player.count(POWER), power);
}

TEST_F(ServerTest, GivesBackWhatAResearchHasCost)
{
    // A research under way would keep the queue busy, so it is cancelled first. Things that are no
    // technology may be asked as well: protobuf answers with an empty message for a field that is
    // not set.
    for (const auto &thing : anna.player.things())
        if (thing.technologydata().has_timeinfo())
            anna.player.cancel(thing.technologydata().timeinfo().timeid());
    // A million of each resource keeps the order from failing for want of one.
    for (const std::int64_t resource : {SILVER, FOOD, WOOD, STONE, ORE})
        anna.player.change(resource, 1'000'000);
    // Counted after the cancelling and the gifts above, since both may change the silver.
    const std::int64_t silver = anna.player.count(SILVER);
    tutorial::TechnologyPB request;
    request.mutable_technologyid()->set_objectid(InvestigateTec);
    request.set_researchway(int(PM_Resources));
    // The rest makes sense only with a research running, hence the ASSERT.
    ASSERT_EQ(anna.ask(CMD_TECHNOLOGY, CTS_RESEARCH_TECHNOLOGY, request).err(), Err_None);
    EXPECT_LT(anna.player.count(SILVER), silver);
    // The cancel needs the id of the timer, which is found in the player's own entry for this
    // technology.
    for (const auto &thing : anna.player.things())
        if (thing.objectid().objectid() == InvestigateTec)
            anna.player.cancel(thing.technologydata().timeinfo().timeid());
    EXPECT_EQ(anna.player.count(SILVER), silver);
}

TEST_F(ServerTest, HarvestsWhatTheHoursBring)
{
    tutorial::BuildingDataPB request;
    // Returns what the first farm in the list holds, or 0 without a farm. It also copies the
    // farm's id into the request, so it must run before the harvest is ordered.
    const auto stored = [&] {
        for (const auto &building : anna.player.city().buildinglist())
            if (building.buildingid().objectid() == Kind::Build_Farm) {
                *request.mutable_buildingid() = building.buildingid();
                return std::int64_t(building.resource().resourcelist(0).value());
            }
        return std::int64_t();
    };
    const std::int64_t before = stored();
    pass(3600);
    const std::int64_t now = stored(), food = anna.player.count(FOOD);
    const double hour = valueOf(
        BuildLT::GetBaseInfo(Kind::Build_Farm, anna.player.level(Kind::Build_Farm))->ProductReward, FOOD);
    // The table gives the yield of an hour for the farm's level, and 27 % comes on top: 1000 an
    // hour would become 1270. The fraction is cut off.
    EXPECT_EQ(now - before, std::int64_t(hour * 1.27)) << "27 % for what the player knows";
    EXPECT_EQ(anna.ask(CMD_CITY_MODULE, CTS_COLLECT_GOLD, request).err(), Err_None);
    // The harvest pays out the entire store, with what lay there before the hour began, and leaves
    // it empty.
    EXPECT_EQ(anna.player.count(FOOD), food + now);
    EXPECT_EQ(stored(), 0);
}

// The list is sent whole each time, so its size tells how many boosts run. The second peace must
// lengthen the first instead of standing beside it.
TEST_F(ServerTest, SendsAllBoostsWhenOneBeginsOrEnds)
{
    const auto boosts = [&] {
        return anna.last<tutorial::BuffPropertyListPB>(CMD_BUFF_MODULE, STC_REQUEST_BUFF_PROPERTY_LIST_BACK);
    };
    anna.player.change(Peace8H, 1);
    anna.ask<tutorial::UsePB>(CMD_STORE_HOUSE, CTS_REQUEST_USE_OBJECT, items(Peace2H, 1));
    // Taken after the first peace has begun, so it counts that one too.
    const int running = boosts().bufflist_size();
    anna.ask<tutorial::UsePB>(CMD_STORE_HOUSE, CTS_REQUEST_USE_OBJECT, items(Peace8H, 1));
    EXPECT_EQ(boosts().bufflist_size(), running) << "it goes on for longer";
    // Two and eight hours make ten. After nine the peace still runs, which it would not if the
    // eight hours had merely replaced the two.
    pass(9 * 3600);
    EXPECT_EQ(boosts().bufflist_size(), running);
    // This brings the clock to 36001 seconds, one past the ten hours, and exactly one boost drops
    // out of the list.
    pass(3600 + 1);
    EXPECT_EQ(boosts().bufflist_size(), running - 1);
}

TEST_F(ServerTest, ShowsPlayersAsTheyAre)
{
    // The data comes to Ben as a notice and not in the reply to his request. Each call asks anew,
    // so it shows Anna as she is at that moment.
    const auto seenByBen = [&] {
        tutorial::PersonInfoPB request;
        request.set_playerid(anna.player.id);
        ben.ask(CMD_GAME_INIT, CTS_GET_PLAYER_BYID, request);
        return ben.last<tutorial::NotityPlayerListPB>(CMD_NOTITY_MODULE, STC_NOTITY_PLAYERDATA).listdata(0);
    };
    EXPECT_EQ(seenByBen().vipbuff(), 0);
    anna.player.change(Vip1D, 1);
    anna.ask<tutorial::UsePB>(CMD_STORE_HOUSE, CTS_REQUEST_USE_OBJECT, items(Vip1D, 1));
    EXPECT_EQ(seenByBen().vipbuff(), 1);

    tutorial::AvatarPB portrait;
    const auto choose = [&](int number) {
        portrait.set_avatarid(number);
        return anna.ask(CMD_GAME_INIT, CTS_SET_PLAYER_ICON, portrait).err();
    };
    EXPECT_EQ(choose(5), Err_None);
    // The refused number must not stick: Ben still sees portrait 5 afterwards.
    EXPECT_EQ(choose(999), Err_Exterior_NoHas);
    EXPECT_EQ(seenByBen().icon(), 5);
}

TEST_F(ServerTest, TellsEverybodyWhateverChangesAPlayer)
{
    // Unlike a request by Ben, this just reads what has reached him unasked, which is the point of
    // the test.
    const auto told = [&] {
        return ben.last<tutorial::NotityPlayerListPB>(CMD_NOTITY_MODULE, STC_NOTITY_PLAYERDATA).listdata(0);
    };
    tutorial::NamePB name;
    name.set_namestr("Annabel");
    // One renaming item of each kind is handed over, though the requests below are sent more than
    // once.
    anna.player.change({{PLAYER_CHANGE_NAME, 1}, {CITY_CHANGE_NAME, 1}});
    // Stands for a phone that missed the first answer and asks again. The repeat must succeed
    // although she bears the name by then.
    for (const char *answer : {"lost", "heard"})
        EXPECT_EQ(anna.ask(CMD_GAME_INIT, CTS_PLAYER_NAME_CHANGE, name).err(), Err_None) << answer;
    EXPECT_EQ(told().playername(), "Annabel");
    // Asking for the name the city already has succeeds as well, both for the one it started with
    // and for the repeated one.
    for (const char *cityName : {"Annabel", "Rosewood", "Rosewood"}) { // it bore hers
        name.set_namestr(cityName);
        EXPECT_EQ(anna.ask(CMD_CITY_MODULE, CTS_CHANGE_CITY_NAME, name).err(), Err_None) << cityName;
    }

    const int vip = told().viplv();
    const std::int64_t monsters = told().killmonster();
    // The changes are made directly and not by a request, so the notice to Ben has to follow from
    // the change itself, whichever code made it.
    world.transaction([&] {
        anna.player.change(VIP_EXP, 100000);
        recordMonster(anna.player, Boar, 1);
    });
    EXPECT_GT(told().viplv(), vip);
    EXPECT_EQ(told().killmonster(), monsters + 1);

    // Emptied first, so that whatever is found afterwards can only come from the change of power.
    ben.heard.clear();
    world.transaction([&] { anna.player.change(POWER, 1000); });
    EXPECT_TRUE(ben.heard.empty()) << "power changes all the time, and comes along with the alliance's list";
}

TEST_F(ServerTest, CarriesWordsBetweenPlayers)
{
    tutorial::AllianceMessageBoardPB request;
    request.set_playerid(anna.player.id);
    request.set_content("Hello neighbour");
    // Ben writes on the wall of whoever the request names at that moment; the lambda reads the
    // request anew at each call.
    const auto write = [&] { return ben.ask(CMD_COMMENTS_MODULE, CTS_COMMENT, request).err(); };
    EXPECT_EQ(write(), Err_None);
    anna.last<tutorial::AllianceMessageBoardPB>(CMD_COMMENTS_MODULE, STC_NOTIFY_NEW_COMMENT);
    // An ASSERT, because the next line reads the first comment and needs it to exist.
    ASSERT_EQ(anna.player.state<saved::Wall>().comments_size(), 1);
    // The request holds no name, so the server has filled in the writer's.
    EXPECT_EQ(anna.player.state<saved::Wall>().comments(0).playername(), "ben");

    // The same field now names the player to be blocked. It is set back to Anna before Ben writes
    // again, or he would write on his own wall.
    request.set_playerid(ben.player.id);
    anna.ask(CMD_COMMENTS_MODULE, CTS_ADD_COMMENTS_BLACKLIST, request);
    request.set_playerid(anna.player.id);
    EXPECT_EQ(write(), Err_Blocked_By_Player);

    tutorial::NamePB name;
    // Beside the plain name there are disguises of it: a Cyrillic letter, an invisible soft
    // hyphen, a trailing space. Then come words that pose as the system or its staff in several
    // scripts, a letter that looks blank, and an insult. They share one error, so the reply does
    // not tell which rule applied.
    for (const char *taken : {"anna", "\u0430nna", "an\u00ADna", "anna ", "sYSTEM", "النظام", "游戏管理员",
                              "聯盟訊息", "\u3164", "bitch"}) {
        name.set_namestr(taken);
        EXPECT_EQ(ben.ask(CMD_GAME_INIT, CTS_PLAYER_NAME_CHANGE, name).err(), Err_Name_Repeat) << taken;
    }
    // A role made for an account with a reserved name gets a name starting with "Player." instead
    // of the account's.
    EXPECT_TRUE(world.rolesOf("System").front()->name().starts_with("Player."))
        << "an account is no way round";
}

TEST_F(ServerTest, TheWallsOfAllSettlersHoldAsMuchAsOneAndNobodyWipesThem)
{
    // The area must hold at least 521 settlers, since the loop below goes up to index 520 and at
    // throws beyond the end.
    const std::vector<Settler> settlers = Kingdom::settlers(world, {0, 0}, {200, 200});
    tutorial::AllianceMessageBoardPB request;
    // Returns nothing because ASSERT_EQ needs a void function; a failure ends this call, not the
    // whole test.
    const auto write = [&](Phone &writer, std::int64_t owner, const std::string &words) {
        request.set_playerid(owner);
        request.set_content(words);
        ASSERT_EQ(writer.ask(CMD_COMMENTS_MODULE, CTS_COMMENT, request).err(), Err_None);
    };
    write(ben, settlers.front().id, "Was here");
    // Starts at 1, so that the first settler's wall keeps Ben's comment alone and each of Anna's
    // goes to another wall.
    for (int visit = 1; visit <= 520; ++visit)
        write(anna, settlers.at(std::size_t(visit)).id, "Hello");
    int comments = 0;
    for (const auto &[settler, wall] : std::as_const(world).state<saved::SettlersWalls>().byid())
        comments += wall.comments_size();
    // 521 comments were written and 500 remain. Ben's is among them, as the last check shows, so
    // the 21 that went were all Anna's, though his was the oldest.
    EXPECT_EQ(comments, 500);
    request.set_playerid(settlers.front().id);
    request.set_size(5);
    EXPECT_EQ(ben.ask(CMD_COMMENTS_MODULE, CTS_REQUEST_OTHER_COMMENTS, request).messagelist_size(), 1);
}

TEST_F(ServerTest, CountsEachFriendWhoEntersACodeOnce)
{
    // Set before the first call of encipher below, as the page has to read the same words again.
    settings().set("cipher_key", "local");
    // Sends words as the web page would: enciphered in the query, with a hash over that text and
    // the signer's key as proof. The signer is separate from the player whom the words name, so
    // the two can be made to differ.
    const auto askAs = [&](const Player &signer, const std::string &words) {
        const std::string data = encipher(words);
        const auto reply = handlers().webPageAt("/qelphp/getcode.php")(
            world, {.query = {{"data", data}},
                    .form = {{"proof", sha256(data + std::to_string(signer.validatekey()))}}});
        return nlohmann::json::parse(reply.body);
    };
    const auto ask = [&](const std::string &words) { return askAs(ben.player, words); };
    const std::string own = "_1_" + std::to_string(anna.player.id),
                      bens = "_1_" + std::to_string(ben.player.id);
    // Ben signs here too, although the page asked for is Anna's.
    const auto invitations = [&] { return ask("get" + own); };
    const std::string code = invitations()["code"], tier = invitations()["list"][0]["name"];
    // Compared as numbers with the page's status, from 0 for Refused to 3 for Taken, so the order
    // must stay.
    enum Status { Refused, Used, Sent, Taken };
    EXPECT_EQ(askAs(anna.player, "send" + bens + "_9_" + code + "_en")["status"], int(Refused))
        << "in another's name";
    // Residents also have ids, from which a code can be put together, but entering one must not
    // count as a friend.
    world.transaction([&] { settleResidents(world); });
    const auto resident =
        std::ranges::find_if(world.everybody(), [](const auto &each) { return isResident(*each.second); });
    EXPECT_EQ(ask("send" + bens + "_9_OASIS" + std::to_string(resident->first) + "_en")["status"],
              int(Refused));
    // The rows run in this order on one state: an unknown code, Anna's code entered by herself,
    // the same by Ben, and by Ben again. The count rises to 1 with the third and stays there with
    // the fourth.
    for (const auto &[who, entered, status, friends] : {std::tuple{bens, std::string("ANYTHING"), Refused, 0},
                                                        {own, code, Refused, 0},
                                                        {bens, code, Sent, 1},
                                                        {bens, code, Used, 1}}) {
        EXPECT_EQ(ask("send" + who + "_9_" + entered + "_en")["status"], int(status)) << entered;
        EXPECT_EQ(invitations()["invitecount"], friends);
    }
    EXPECT_EQ(ask("receive" + bens + "_" + tier + "_en")["status"], int(Refused))
        << "nobody has come for Ben";
    // The same reward is asked for twice. The first request sends it, the second learns that it
    // was taken.
    for (const Status status : {Sent, Taken})
        EXPECT_EQ(ask("receive" + own + "_" + tier + "_en")["status"], int(status));
}

TEST_F(ServerTest, LendsSkinsForSomeDays)
{
    // The id of an offer is how long the skin is lent, in seconds, and its value is the price in
    // gold. The test uses both below.
    const IdValue offer =
        PlayerLT::getExteriorsingleInfo(ExteriorKind::BuddleType, FireworkBubble)->Price.front();
    tutorial::ExteriorPB request;
    request.set_id(FireworkBubble);
    const auto use = [&] {
        return anna.ask<tutorial::ExteriorListPB>(CMD_BUFF_MODULE, CTS_USE_EXTERIOR, request);
    };
    // The skin cannot be worn before it is bought.
    EXPECT_EQ(use().err(), Err_Exterior_NoHas);
    request.set_timeid(offer.id);
    const std::int64_t gold = anna.player.count(GOLD);
    EXPECT_EQ(anna.ask<tutorial::ExteriorListPB>(CMD_BUFF_MODULE, CTS_BUY_EXTERIOR, request).err(), Err_None);
    EXPECT_EQ(anna.player.count(GOLD), gold - std::int64_t(offer.value));
    EXPECT_EQ(use().usedbubbleid(), FireworkBubble);
    request.set_id(ArcherPortrait);
    EXPECT_EQ(use().usedbubbleid(), FireworkBubble) << "a portrait leaves the bubble";
    // The request still names the portrait, so the last call does not try to put the bubble on
    // again and shows that it has run out by itself.
    pass(double(offer.id) + 1);
    EXPECT_EQ(use().usedbubbleid(), 0);
}

TEST_F(ServerTest, AHeroBringsHisPortrait)
{
    const ExteriorRow &portrait = *PlayerLT::getExteriorsingleInfo(ExteriorKind::IconType, AssassinPortrait);
    tutorial::ExteriorPB request;
    request.set_id(portrait.Id);
    const auto use = [&] {
        return anna.ask<tutorial::ExteriorListPB>(CMD_BUFF_MODULE, CTS_USE_EXTERIOR, request);
    };
    EXPECT_EQ(use().err(), Err_Exterior_NoHas);
    // The last entry of Target is what brings the portrait: once she has it, the portrait can be
    // used without buying.
    anna.player.change(portrait.Target.back(), 1);
    EXPECT_EQ(use().usediconid(), portrait.Id);
}

TEST_F(ServerTest, ResearchesForResourcesOrGold)
{
    // Returns the player's entry, or null if there is none. The pointer leads into the player's
    // own list, so it is fetched anew for each check and not kept across a request.
    const auto thing = [&](int id) -> const tutorial::StoreItemPB * {
        for (const auto &entry : anna.player.things())
            if (entry.objectid().objectid() == id)
                return &entry;
        return nullptr;
    };
    const auto order = [&](int id, ProductionMode way) {
        tutorial::TechnologyPB request;
        request.mutable_technologyid()->set_objectid(id);
        request.set_researchway(int(way));
        return anna.ask(CMD_TECHNOLOGY, CTS_RESEARCH_TECHNOLOGY, request).err();
    };
    // The queue is full at this point, as the next line shows, yet the error is about the
    // technology: whether it is open to her is checked first.
    EXPECT_EQ(order(SupplyLines, PM_Resources), Err_ITEM_NULL);
    EXPECT_EQ(order(Masonry, PM_Resources), Err_Building_Queue_Is_Full) << "farming is studied already";
    EXPECT_EQ(order(Ploughs, PM_Instant), Err_Building_Queue_Is_Full) << "that very one";
    // An hour and a second end the research that was running, which frees the queue for the orders
    // below.
    pass(3601);
    EXPECT_EQ(thing(Ploughs)->technologydata().lv(), 2);

    // Takes away exactly what she has, so silver alone is lacking.
    anna.player.change(SILVER, -anna.player.count(SILVER));
    const std::int64_t gold = anna.player.count(GOLD), food = anna.player.count(FOOD);
    EXPECT_EQ(order(Masonry, PM_Resources), Err_Resource);
    EXPECT_EQ(anna.player.count(FOOD), food) << "all or nothing";
    // The level is there at once. Food has gone down as well, so gold pays for what is lacking and
    // does not replace the resources she has.
    EXPECT_EQ(order(Masonry, PM_Replace), Err_None) << "gold stands in for the silver and the time";
    EXPECT_EQ(thing(Masonry)->technologydata().lv(), 2);
    EXPECT_LT(anna.player.count(GOLD), gold);
    EXPECT_LT(anna.player.count(FOOD), food);
    EXPECT_TRUE(thing(Libraries)) << "masonry opens the libraries";

    // A single piece of gold cannot pay for an instant research, and the queue is free, so the
    // error is about the gold.
    anna.player.goods()[GOLD] = 1;
    EXPECT_EQ(order(Masonry, PM_Instant), Err_Gold);
}
