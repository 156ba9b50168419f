/*
 * Opens the pages and windows for upgrading and demolishing buildings, feeds them invented cities
 * and checks which buttons they offer and which commands a tap sends. The fixture holds a
 * navigation stack, and open() replaces both the city and the page, so one test can walk through
 * several states. Server messages and advance() then move the open page on, and the tests look its
 * parts up by node name. The command counters run through a whole test and are not reset by
 * open(). The last test uses the plain page fixture and a sample page instead.
 */
#include "engine/draw/Pictures.h"
#include "game/app/features.h"
#include "game/app/gallery/sampleCity.h"
#include "game/app/gallery/samplePages.h"
#include "game/core/constants/Build_Cate.h"
#include "game/core/constants/PropertyAdditionID.h"
#include "game/core/constants/items.h"
#include "game/core/constants/map.h"
#include "game/core/net/Svrconn.h"
#include "game/core/text/I18n.h"
#include "game/core/text/NumberText.h"
#include "game/model/goods/BagMgr.h"
#include "game/model/goods/ItemCenter.h"
#include "game/rules/city/BuildLT.h"
#include "game/screens/city/buildings/BuildingUpgradeViewController.h"
#include "game/screens/city/buildings/DestroyOrDeconstructWindow.h"
#include "game/screens/city/list/NewBuildingListViewController.h"
#include "game/ui/UINavigationController.h"
#include "proto/BuffPB.pb.h"
#include "support/CityTest.h"
#include "support/PageTest.h"

namespace
{
// The page of a farm's next level, for a player with 4,820 gold.
struct UpgradePage : PageTest {
    UpgradePage()
    {
        for (const char *sheet : {"ui", "icons", "items", "main"})
            pictures().load(sheet);
        installScreens();
        becomeSamplePlayer();
        itemCenter();
        scene->addChild(pages);
        listen();
    }

    void open(const tutorial::CityDataPB &city)
    {
        // AddData() alone merges: buildings of the previous case that the new city does not name
        // would stay. Refresh() therefore comes first.
        cityMgr().Refresh();
        cityMgr().AddData(city);
        // Going back to the root first leaves one page on the stack, so names looked up afterwards
        // belong to the new page.
        pages->popToRootViewController();
        pages->pushViewController(make<BuildingUpgradeViewController>(ObjectId(Build_Cate::Build_Farm, 1)));
        advance(0.5);
    }

    Ref<UINavigationController> pages = make<UINavigationController>();
    int orders() const
    {
        // Both kinds are summed, so an expected 1 after an upgrade also rules out a stray
        // demolition.
        return asked(CMD_CITY_MODULE, CTS_UPGRADE_BUILDING) + asked(CMD_CITY_MODULE, CTS_DEMOLISH_BUILDING);
    }
    int purchases() const { return asked(CMD_SHOP_MODULE, CTS_REQUEST_SHOP_BUY); }
};
}

TEST_F(UpgradePage, OffersTheButtonsThatTheStateAllows)
{
    const auto farm = [](int level) { return CityTest::building(Build_Cate::Build_Farm, 1, level); };
    // A villa with id 2 at level 1, whose work runs under timer 5 for another 60 seconds.
    const auto busy = CityTest::building(Build_Cate::Build_Villa, 2, 1, 5, 60);
    const std::initializer_list<std::pair<std::int64_t, int>> rich = {
        {FOOD, 500}, {WOOD, 500}, {STONE, 500}, {ORE, 500}};
    struct Case {
        const char *name;
        tutorial::CityDataPB city;
        bool normal, instant, now;
    };
    // None of these cities has a castle: a farm of level 1 may rise without one, a farm of level 2
    // may not. The case without resources has to stay last, because the taps after the loop work
    // on the page that it leaves open.
    for (const Case &c : {Case{"all there", CityTest::city({farm(1)}, rich), true, true, false},
                          {"no castle", CityTest::city({farm(2)}, rich), false, false, false},
                          {"the builder is busy", CityTest::city({farm(1), busy}, rich), false, true, false},
                          {"no resources", CityTest::city({farm(1)}), false, false, true}}) {
        SCOPED_TRACE(c.name);
        open(c.city);
        // A button that is hidden and one that is shown but disabled both count as not offered.
        EXPECT_EQ(shows("btn_upgrade") && enabled("btn_upgrade"), c.normal);
        EXPECT_EQ(shows("btn_instant_build") && enabled("btn_instant_build"), c.instant);
        EXPECT_EQ(shows("btn_upgrade_now"), c.now);
    }
    tap("btn_upgrade_now");
    advance(1);
    EXPECT_EQ(orders(), 0) << "the player is asked first";
    tap("btn_left");
    advance(1);
    EXPECT_EQ(orders(), 1);
    // The page leaves the stack by itself once the order is out.
    EXPECT_EQ(pages->GetLayerLength(), 0);
}

// Before he pays to have it at once.
TEST_F(UpgradePage, SaysWhatWillBeFreeToFinish)
{
    for (const auto &[level, isFree] : {std::pair{1, true}, {10, false}}) {
        open(CityTest::city({CityTest::building(Build_Cate::Build_Farm, 1, level)}));
        EXPECT_EQ(text("lab_free") == i18n("build_free_to_finish"), isFree) << level;
    }
    // A farm that does not stand yet has another page but the same label. The city with the farm
    // of level 10 is still loaded here.
    constexpr int EmptySlot = 2012;
    pages->popToRootViewController();
    pages->pushViewController(make<NewBuildingListViewController>(EmptySlot, Build_Cate::Build_Farm));
    advance(0.5);
    EXPECT_EQ(text("lab_free"), i18n("build_free_to_finish"));
}

// The villa keeps the first builder for 60 seconds, so the farm needs the second one, which a
// timed boost provides. With 3,600 seconds left the boost outlasts the work and the order goes
// out. With 5 it ends too early, and the page shows what is lacking.
TEST_F(UpgradePage, KeepsTheSecondBuilderUntilBothAreDone)
{
    tutorial::BuffPropertyListPB boosts;
    auto &builder = *boosts.add_bufflist();
    builder.set_bufftype(int(BT_Personal));
    builder.mutable_timeinfo()->set_timeid(9);
    builder.add_addproperty()->set_addpropertyid(PropertyAdditionID::ExConstructQue);
    for (const auto &[left, isEnough] : {std::pair{3600, true}, {5, false}}) {
        // The reference points into the message, so the same boost is sent again with another
        // remaining time.
        builder.mutable_timeinfo()->set_remaining(left);
        serverSays(CMD_BUFF_MODULE, STC_REQUEST_BUFF_PROPERTY_LIST_BACK, boosts);
        open(CityTest::city({CityTest::building(Build_Cate::Build_Farm, 1, 1),
                             CityTest::building(Build_Cate::Build_Villa, 2, 1, 5, 60)},
                            {{FOOD, 500}, {WOOD, 500}, {STONE, 500}, {ORE, 500}}));
        tap("btn_upgrade");
        advance(1);
        // The count covers both passes: the first sends the one order, and the second must add
        // none.
        EXPECT_EQ(orders(), 1);
        EXPECT_EQ(shows("lab_need_num"), !isEnough);
    }
    // The second pass has left the page in the state where the boost is too short, and there the
    // button buys.
    tap("btn_buy");
    EXPECT_EQ(purchases(), 1);
}

TEST_F(UpgradePage, SellsNoChargeWhereTheBuildersAreAsFast)
{
    const auto farm = [](int level) { return CityTest::building(Build_Cate::Build_Farm, 1, level); };
    open(CityTest::city({farm(5)}));
    // The window is opened once, before the loop, and has to follow each change of the city while
    // it stays open.
    make<DestroyOrDeconstructWindow>(ObjectId(Build_Cate::Build_Farm, 1))->open();
    const auto busy = CityTest::building(Build_Cate::Build_Villa, 2, 1, 5, 60);
    for (const auto &[city, isSold] : {std::pair{CityTest::city({farm(5)}), false}, // free to finish
                                       {CityTest::city({farm(5), busy}), true},
                                       {CityTest::city({farm(6)}), true}}) {
        cityMgr().AddData(city); // while he reads
        advance(1.5);
        EXPECT_EQ(shows("btn_destroy"), isSold);
    }
}

TEST_F(UpgradePage, ABuildingGoesAtOnceForACharge)
{
    open(CityTest::city({CityTest::building(Build_Cate::Build_Farm, 1, 10)}));
    tutorial::StoreHouseMsg gain;
    auto &charges = *gain.add_item();
    charges.mutable_objectid()->set_objectid(BlastingPowder);
    const auto gains = [&](int count) {
        charges.set_count(count);
        serverSays(CMD_STORE_HOUSE, STC_USE_OR_ADD_OBJECT_BACK, gain);
    };
    // The count in this message is a change and not a total. Sending minus what the bag holds
    // empties it, so the first tap has to buy a charge.
    gains(-int(bagMgr().GetCountByOID(BlastingPowder)));
    make<DestroyOrDeconstructWindow>(ObjectId(Build_Cate::Build_Farm, 1))->open();
    advance(1);
    tap("btn_destroy");
    tapAt(node("btn_destroy").worldBox().center());
    EXPECT_EQ(purchases(), 1) << "a second tap buys nothing more";
    EXPECT_EQ(orders(), 0);
    // With one charge in the bag the next tap demolishes instead of buying. The purchase was not
    // answered, so the window still waits for it until the connection closes.
    gains(1);
    svrconn().close(); // and with the line the wait
    advance(1);
    tap("btn_destroy");
    advance(1);
    EXPECT_EQ(orders(), 1);
    EXPECT_FALSE(shows("btn_destroy"));
}

TEST_F(UpgradePage, CountsResourcesInTheRowsThatTheFingerIsOn)
{
    open(CityTest::city({CityTest::building(Build_Cate::Build_Farm, 1, 1)}, {{FOOD, 500}}));
    // The address is kept rather than the text: a page that rebuilt its rows on each message would
    // answer with another node.
    const Node *row = &node("lab_count");
    tutorial::CityDataListPB news;
    *news.add_citydatalist() = CityTest::city({}, {{FOOD, 10}});
    serverSays(CMD_CITY_RESOURCE_MODULE, STC_UPDATE_CITY_RESOURCE_DATA, news);
    EXPECT_EQ(&node("lab_count"), row);
}

TEST_F(UpgradePage, TheCastleSaysBeforeItsSixthLevelThatWarBegins)
{
    for (const auto &[level, warns] : {std::pair{4, false}, {5, true}, {6, false}}) {
        open(CityTest::city({CityTest::building(Build_Cate::Build_Castle, 1, level)}));
        openUpgradePage({Build_Cate::Build_Castle, 1});
        // open() has already pushed the farm's page, so the label is taken from the top page and
        // not searched by name in the whole scene.
        const std::string words = pages->topViewController()->part<Label>("lab_des").text();
        EXPECT_EQ(words == i18n("castle_opens_war", {{"level", Limit_City_lv}}), warns) << level;
    }
}

TEST_F(PageTest, TheCastlesPageFollowsItsNewLevel)
{
    open("city_castle");
    const auto marchSize = [](int level) {
        // A level without an entry in the table gives 0 here.
        return convertkDecimalStyle(BuildLT::GetMarchSize(Build_Cate::Build_Castle, level).value_or(0));
    };
    const int level = cityMgr().castleLevel();
    // The old size must be on the page first, or finding the new one later would not prove a
    // change.
    ASSERT_TRUE(labelWith(marchSize(level)));
    tutorial::CityDataPB notice = sampleCity();
    addBuilding(notice, Build_Cate::Build_Castle, level + 1).set_operation("CHANGE");
    serverSays(CMD_CITY_MODULE, STC_UPDATE_BUILDING_DATA, notice);
    advance(1);
    EXPECT_TRUE(labelWith(marchSize(level + 1)));
}
