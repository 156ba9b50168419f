/*
 * Works the pages for training, healing, traps and strengthening by touch, and checks their
 * labels, their buttons and the last order sent. The fixture gives each test a fresh city, empty
 * barracks and a navigation controller in the scene. Notices come in through muster, trains,
 * heals, gain and serverSays while a page is open, since much of what is tested is how a page
 * treats the player's choice when the numbers beneath it change. Amounts are set with slide, as a
 * share of the slider's range, so the expected numbers follow from that range.
 */
#include "TroopsTest.h"
#include "engine/files/Preferences.h"
#include "engine/tree/Stage.h"
#include "game/app/features.h"
#include "game/app/gallery/samplePages.h"
#include "game/core/constants/heroes.h"
#include "game/core/constants/objectCateID.h"
#include "game/core/constants/troops.h"
#include "game/core/global.h"
#include "game/core/messageParts.h"
#include "game/core/net/Svrconn.h"
#include "game/core/text/I18n.h"
#include "game/core/text/NumberText.h"
#include "game/model/goods/ItemCenter.h"
#include "game/model/heroes/HeroMgr.h"
#include "game/rules/troops/TroopLT.h"
#include "game/screens/troops/ArmFragmentLayer.h"
#include "game/screens/troops/CircleScroll.h"
#include "game/screens/troops/CityWallBuildLayer.h"
#include "game/screens/troops/TroopDismissWindow.h"
#include "game/screens/troops/troopJumps.h"
#include "game/ui/UINavigationController.h"
#include "game/ui/pages.h"
#include "game/ui/widgets/CountControls.h"
#include "support/PageTest.h"
#include <algorithm>
#include <string>
#include <vector>

namespace
{
using enum TroopState;
using Kind = Build_Cate;

// A city whose barracks train 100 at once and whose wall and hospital hold 200, with 4,820 gold.
struct TroopPages : PageTest {
    TroopPages()
    {
        installScreens();
        becomeSamplePlayer();
        itemCenter();
        // The managers outlive a test, so what the last one taught the barracks is forgotten
        // first.
        barracksMgr().Refresh();
        // The wheel remembers its troop from one opening to the next, so a choice saved by an
        // earlier test has to go.
        preferences().remove("20002TroopID");
        scene->addChild(pages);
        listen();
        settle(99999);
    }

    // Replaces the whole city. The other stores are ample, so wood alone decides how many troops
    // can be paid for.
    void settle(int wood)
    {
        const auto of = [](std::int64_t kind, int level) { return CityTest::building(kind, 1, level); };
        cityMgr().Refresh();
        cityMgr().AddData(
            CityTest::city({of(Kind::Build_Castle, 5), of(Kind::Build_Barrack, 2),
                            of(Kind::Build_Hospital, 1), of(Kind::Build_Wall, 1)},
                           {{FOOD, 99999}, {WOOD, wood}, {STONE, 99999}, {ORE, 99999}, {SLAVE_COUNT, 50}}));
    }
    void open(std::int64_t building)
    {
        // settle gives each building the number 1, which is what the page is opened with.
        pageOf(building)->open({building, 1});
        advance(0.6);
    }
    // Positions count from 1: Militia is 1 and Spearmen 2.
    void turnTo(int position)
    {
        node<CircleScroll>("wheel").rotationToIndex(position);
        advance(0.4);
    }
    void slide(int percent) { node<Slider>("slider_value").slideTo(percent); }
    // Counts add up over several calls: one piece fewer than needed, then one more, makes the full
    // number.
    void gain(std::int64_t thing, std::int64_t count)
    {
        tutorial::StoreHouseMsg notice;
        notice.add_item()->mutable_objectid()->set_objectid(int(thing));
        notice.mutable_item(0)->set_count(count);
        notice.mutable_item(0)->set_sourcetype(int(WheelSys)); // which no popup announces
        serverSays(CMD_STORE_HOUSE, STC_USE_OR_ADD_OBJECT_BACK, notice);
    }
    // "kind x count, mode" of the latest order, which is to be of this action.
    std::string ordered(int action)
    {
        tutorial::TroopProductPB order;
        if (sent.empty() || sent.back().Action() != action ||
            !order.ParseFromString(std::string(sent.back().ReadBinary())))
            return "nothing";
        std::string words;
        for (const auto &troop : order.troop())
            words += std::to_string(troop.key()) + "x" + std::to_string(troop.value()) + " ";
        return words + "mode " + std::to_string(order.productionmode());
    }

    // Made before the constructor's body, which adds it to the scene.
    Ref<UINavigationController> pages = make<UINavigationController>();
};
}

TEST_F(TroopPages, TheWheelSnapsToATroopAndRemembersIt)
{
    muster({{Militia, 10}});
    open(Kind::Build_Barrack);
    // A pull past the first troop must spring back to it.
    drag("wheel", {0, 150});
    EXPECT_EQ(text("lab_army"), "Militia") << "nothing comes before the first";
    advance(0.2);
    drag("wheel", {0, -100});
    advance(0.2);
    EXPECT_EQ(text("lab_army"), "Spearmen");
    // The drag need not end exactly on a troop: after the snap the head sits in the wheel's
    // middle, its neighbour is shrunk to 0.82 and one three places on is hidden.
    EXPECT_NEAR(node("head_81000").worldBox().center().y, node("wheel").worldBox().center().y, 0.01);
    EXPECT_NEAR(node("head_80000").scale().x, 0.82, 0.001);
    EXPECT_FALSE(shows("head_83000"));

    // A tap on a head turns the wheel as a drag does, and this choice is the one found again after
    // the page has been left.
    tap("head_82000");
    EXPECT_EQ(text("lab_army"), "Swordsmen");
    pages->popToRootViewController();
    open(Kind::Build_Barrack);
    EXPECT_EQ(text("lab_army"), "Swordsmen");
}

TEST_F(TroopPages, ShowsWhatKeepsThePlayerFromATroop)
{
    // Militia alone is named, so the rest of the wheel is locked for one reason or another.
    muster({{Militia, 10}});
    open(Kind::Build_Barrack);
    EXPECT_TRUE(shows("btn_product_army") && shows("btn_strengthen") && !shows("btn_goto_unlock"));

    // The sixth place lies past the last troop that can be had: it offers neither unlocking nor
    // information.
    turnTo(6);
    EXPECT_EQ(text("label_cond"), i18n("high_level_not_open"));
    EXPECT_TRUE(shows("btn_notOpen") && !shows("btn_goto_unlock") && !shows("btn_army_info"));

    stage().turnWheel(node("wheel").worldBox().center(), {0, -1}); // back to the one below
    advance(0.4);
    const TroopCond cost = TroopLT::GetTroopCond(Axemen);
    // One fragment short, the button leads to where more can be got. The last fragment turns it
    // into the button that unlocks.
    gain(cost.fragment, cost.fragments - 1);
    EXPECT_EQ(text("btn_goto_unlock"), i18n("btn_title_getresource"));
    gain(cost.fragment, 1);
    EXPECT_EQ(text("btn_goto_unlock"), i18n("open_slot_btn_text"));

    turnTo(2);
    // Spearmen are unlocked by research, so without an institute the tap leads to advice to build
    // one.
    EXPECT_TRUE(node("head_81000").isGrey());
    EXPECT_FALSE(shows("btn_product_army") || shows("btn_strengthen"));
    tap("btn_goto_unlock");
    advance(1);
    EXPECT_EQ(text("lab_title"), i18n("no_institute_title"));
    EXPECT_EQ(text("btn_left"), i18n("btn_title_build"));

    tap("btn_right");
    advance(1);
    // A building at level 0 is still going up: the advice changes from building it to going there.
    cityMgr().AddData(CityTest::city({CityTest::building(Kind::Build_Institute, 1, 0)}, {}));
    tap("btn_goto_unlock");
    advance(1);
    EXPECT_EQ(text("lab_tip"), i18n("tip_institute_building"));
    EXPECT_EQ(text("btn_left"), i18n("btn_title_goto"));
}

// Who follows the troop window's advice must win with it.
TEST_F(TroopPages, TheWindowNamesTheRivalsThatTheBattleKnows)
{
    // The factor with which a troop fights an enemy type. Above 1 it is strong, below 1 weak.
    const auto damage = [](std::int64_t troop, TroopType enemy) {
        return valueOf(TroopLT::GetInhibit(troop, 1), int(enemy));
    };
    // Within a family, one past its first id is the archer and two past it the cavalry.
    for (const std::int64_t family : {Militia, Spearmen, Swordsmen, Guards, Axemen}) {
        EXPECT_GT(damage(family + 1, TroopType::Cavalry), 1) << "archers are strong against cavalry";
        EXPECT_LT(damage(family + 2, TroopType::Ranged), 1) << "cavalry is weak against archers";
        EXPECT_LT(damage(family + 1, TroopType::Infantry), 1) << "archers are weak in close combat";
    }
}

TEST_F(TroopPages, GoldStandsInForWhatTheStoresLack)
{
    // Wood for exactly 30 Militia, so the page opens with an offer of 30 although the barracks
    // could train 100.
    settle(30 * int(valueOf(TroopLT::GetRecruitCond(Militia), WOOD)));
    muster({{Militia, 10}});
    open(Kind::Build_Barrack);
    EXPECT_EQ(text("lab_count"), "30/100");
    EXPECT_TRUE(enabled("btn_product_army"));
    slide(0);
    // With nothing chosen neither way of training is open, not even the one for gold.
    EXPECT_FALSE(enabled("btn_product_army") || enabled("btn_pro_instant"));
    slide(30);
    // From 30 to 31, one more than the wood allows. Ordinary training closes, while training at
    // once stays open because gold covers the gap.
    tap("btn_add");
    EXPECT_FALSE(enabled("btn_product_army"));
    tap("btn_pro_instant");
    EXPECT_EQ(ordered(CTS_REQUEST_TROOP_PRODUCT), "80000x31 mode 2");
}

TEST_F(TroopPages, ALargerBuildingKeepsTheChosenAmount)
{
    muster({{Militia, 10}});
    open(Kind::Build_Barrack);
    slide(40);
    // The same barracks, number 1, one level higher. The operation marks the notice as a change to
    // a building.
    auto raised = CityTest::building(Kind::Build_Barrack, 1, 3);
    raised.set_operation("CHANGE");
    serverSays(CMD_CITY_MODULE, STC_UPDATE_BUILDING_DATA, CityTest::city({raised}));
    const std::int64_t capacity = CityTest::now().GetMarchSize(Kind::Build_Barrack);
    // The new capacity is looked up, not fixed here. Without growth past 100 the checks below
    // would prove nothing.
    ASSERT_GT(capacity, 100);
    EXPECT_EQ(text("lab_count"), "40/" + convertkDecimalStyle(capacity));
    slide(100);
    // The slider's range has grown too: its end is the new capacity, not the old 100.
    EXPECT_EQ(text("lab_count"), convertkDecimalStyle(capacity) + "/" + convertkDecimalStyle(capacity));
}

TEST_F(TroopPages, TroopsThatComeHomeLeaveTheChoiceAlone)
{
    muster({{Militia, 10}, {Spearmen, 90, Troop_Injured}, {Caltrops, 40}, {Pitfall, 60}});
    open(Kind::Build_Barrack);
    slide(40);
    muster({{Militia, 15}, {Spearmen, 90, Troop_Injured}, {Caltrops, 40}, {Pitfall, 60}});
    EXPECT_EQ(text("lab_count"), "40/100");
    pages->popToRootViewController();

    open(Kind::Build_Hospital);
    slide(50);
    EXPECT_EQ(text("lab_heal_total"), "45/90");
    muster({{Militia, 20}, {Spearmen, 95, Troop_Injured}, {Caltrops, 40}, {Pitfall, 60}});
    // The number is kept, not the share: half of 90 was 45, and it stays 45 where half of 95 would
    // be 47.
    EXPECT_EQ(text("lab_heal_total"), "45/95");
    pages->popToRootViewController();

    scene->addChild(make<CityWallBuildLayer>(Size{640, 600}));
    tap("trap_" + std::to_string(Pitfall));
    slide(50); // of 60 and the room for 100
    // The wall holds 200 and has 100 traps, so the slider runs from 0 to 60 + 100 = 160. Half is
    // 80, which is 20 more than the 60 that stand.
    EXPECT_EQ(text("lab_count"), "20");
    muster({{Militia, 25}, {Caltrops, 40}, {Pitfall, 60}});
    EXPECT_EQ(text("lab_count"), "20");
}

// The army eats on while the player reads.
TEST_F(TroopPages, TheOfferFallsWithTheStoresUntilThePlayerChooses)
{
    // Sets the wood to what that many Militia cost, so the offers below can be read as numbers of
    // troops.
    const auto store = [](std::int64_t troops) {
        const int wood = int(double(troops) * valueOf(TroopLT::GetRecruitCond(Militia), WOOD));
        tutorial::CityDataListPB notice;
        *notice.add_citydatalist() = CityTest::city({}, {{WOOD, wood}});
        serverSays(CMD_CITY_RESOURCE_MODULE, STC_UPDATE_CITY_RESOURCE_DATA, notice);
    };
    // Wood that arrives while the window opened from the resource button lies on top, as when the
    // player fetches it himself.
    const auto getMore = [&](std::int64_t troops) {
        tap("btn_resource_" + std::to_string(WOOD));
        advance(1);
        store(troops);
        pages->popViewController();
    };
    muster({{Militia, 10}, {Militia, 90, Troop_Injured}});
    store(30);
    open(Kind::Build_Barrack);
    // An offer the player has not touched follows the stores down, from 30 to 20.
    store(20);
    EXPECT_EQ(text("lab_count"), "20/100");
    store(90);
    EXPECT_EQ(text("lab_count"), "20/100") << "the price in gold would rise under his finger";
    EXPECT_TRUE(enabled("btn_product_army"));
    // The same kind of rise that was ignored before now lifts the offer, because the player went
    // to get the wood.
    getMore(50);
    EXPECT_EQ(text("lab_count"), "50/100") << "what he has got for it";
    store(0);
    store(60);
    // Once the offer has fallen to 0, a rise lifts it again even without a visit to the window.
    EXPECT_EQ(text("lab_count"), "60/100");
    // From here on the 10 is the player's own choice.
    slide(10);
    getMore(70);
    muster({{Militia, 9999}, {Militia, 90, Troop_Injured}}); // too many for a small castle
    // A castle of level 1 with 9999 Militia: the upkeep now brings up a question before the order
    // is sent.
    auto castle = CityTest::building(Kind::Build_Castle, 1, 1);
    castle.set_operation("CHANGE");
    serverSays(CMD_CITY_MODULE, STC_UPDATE_BUILDING_DATA, CityTest::city({castle}));
    tap("btn_product_army");
    EXPECT_TRUE(labelWith(i18n("tip_cost_food")));
    // Refuses. The 10 must survive this and the stores' fall to 15, which still covers it.
    tap("btn_right");
    store(15);
    EXPECT_EQ(text("lab_count"), "10/100") << "he has said no";
    pages->popToRootViewController();

    open(Kind::Build_Hospital);
    const std::string before = text("lab_heal_total");
    // Healing costs wood as well, so the untouched offer in the hospital shrinks with the stores
    // but stays payable.
    store(1);
    EXPECT_NE(text("lab_heal_total"), before);
    EXPECT_TRUE(enabled("btn_craft_time"));
    getMore(90);
    // Fetching enough lifts the offer to all 90 wounded.
    EXPECT_EQ(text("lab_heal_total"), "90/90");
}

TEST_F(TroopPages, WhoTapsTheCelebrationAwayStrengthensNoFurther)
{
    global().gameStatus = gameStatusEnum::Home;
    muster({{Spearmen, 10, Troop_Idle, 1}});
    // Far more fragments and captives than two orders need, so a missing order can only come from
    // the ignored tap and not from want.
    gain(TroopLT::GetFragment(Spearmen), 1000);
    cityMgr().UpdateData(CityTest::city({}, {{SLAVE_COUNT, 10000}}));
    make<ArmFragmentLayer>(Spearmen)->open();
    advance(1);
    const Vec2 finger = node("btn_use").worldBox().center();
    tapAt(finger);
    ASSERT_EQ(asked(CMD_TROOP_MODULE, CTS_UPGRADE_TROOP), 1);
    // The new level is told before the reply, because the reply sets off the celebration and names
    // no level.
    muster({{Spearmen, 10, Troop_Idle, 2}});
    tutorial::TroopPB reply;
    reply.mutable_troopid()->set_objectid(Spearmen);
    serverSays(CMD_TROOP_MODULE, STC_UPGRADE_TROOP_BACK, reply);
    advance(2);
    ASSERT_TRUE(shows("panel_veil"));
    // The taps land where the button lies under the veil. None of them may pass through to it as
    // the veil goes.
    while (shows("panel_veil"))
        tapAt(finger);
    // Shortly after the veil has gone a tap is still taken as one meant for the celebration. A
    // second later it counts as an order.
    advance(0.2);
    tapAt(finger);
    EXPECT_EQ(asked(CMD_TROOP_MODULE, CTS_UPGRADE_TROOP), 1);
    advance(1);
    tapAt(finger);
    EXPECT_EQ(asked(CMD_TROOP_MODULE, CTS_UPGRADE_TROOP), 2) << "he means it";
}

TEST_F(TroopPages, WhoPaysForSomeAtOnceIsNextOfferedNoMore)
{
    muster({{Militia, 10}, {Spearmen, 90, Troop_Injured}});
    open(Kind::Build_Barrack);
    slide(40);
    tap("btn_pro_instant");
    muster({{Militia, 50}, {Spearmen, 90, Troop_Injured}});
    // 40 were bought, and the next offer is the same 40: paying once must not raise what a second
    // tap would cost.
    EXPECT_EQ(text("lab_count"), "40/100");
    pages->popToRootViewController();

    open(Kind::Build_Hospital);
    slide(30);
    tap("btn_craft_now");
    // 30 percent of 90 are 27. With those healed 63 stay wounded, and the offer remains 27 where
    // an untouched one would take them all.
    muster({{Militia, 50}, {Spearmen, 27}, {Spearmen, 63, Troop_Injured}});
    EXPECT_EQ(text("lab_heal_total"), "27/63");
}

TEST_F(TroopPages, OnlyTheTroopInTrainingShowsItsTimeAndItsEffect)
{
    muster({{Militia, 10}, {Spearmen, 10}});
    open(Kind::Build_Barrack);
    // Spearmen train while the wheel shows Militia. The queue is taken, so no second training can
    // start, yet gold can still buy Militia at once.
    trains(ArmyProQue, 5, Spearmen, 20);
    EXPECT_FALSE(shows("barlayer") || shows("effect_training") || enabled("btn_product_army"));
    EXPECT_TRUE(enabled("btn_pro_instant"));
    turnTo(2);
    // On the troop in training the bar and the effect take the place of the costs, and buying at
    // once is closed as well.
    EXPECT_TRUE(shows("barlayer") && shows("effect_training"));
    EXPECT_FALSE(enabled("btn_pro_instant") || shows("costs"));
    // Ending the order frees the open page without a new visit.
    barracksMgr().RemoveTimeQueue(5, ArmyProQue);
    EXPECT_TRUE(enabled("btn_product_army") && !shows("effect_training"));
}

TEST_F(TroopPages, PreviewsAnyLevelButPaysForTheNext)
{
    muster({{Spearmen, 10, Troop_Idle, 8}});
    const TroopCond cost = TroopLT::GetTroopCond(Spearmen, 9);
    // Exactly the fragments for level 9. The 50 captives from settle do not suffice, so the button
    // stays closed.
    gain(cost.fragment, cost.fragments);
    make<ArmFragmentLayer>(Spearmen)->open();
    advance(1);
    EXPECT_FALSE(enabled("btn_use")) << "the slaves are missing";
    // The preview starts at the next level and cannot go below it.
    EXPECT_FALSE(shows("btn_left"));
    const std::string price = text("lab_own"), rises = text("list");
    // Previews level 10. The listed gains change, but the price and the button's words stay with
    // level 9, the one that would be bought.
    tap("btn_right");
    EXPECT_EQ(text("lab_next_level"), "Lv. 10");
    // A reference kept over the notice below, so the button must be updated in place and not made
    // anew.
    const Label &strengthen = *dynamic_cast<Button &>(*all("btn_use").front()).label();
    EXPECT_TRUE(strengthen.layout().shownText().ends_with(i18n("strengthen_to", {{"lv", 9}})));
    EXPECT_TRUE(shows("btn_left") && !shows("btn_right"));
    EXPECT_NE(text("list"), rises);
    EXPECT_EQ(text("lab_own"), price);

    muster({{Spearmen, 10, Troop_Idle, 10}}); // the line has swallowed the answer to an order
    // Level 10 is the last. The captives are set against MAX instead of a price, and no gain is
    // left to list.
    EXPECT_EQ(text("lab_expend"), "Captives: 50/MAX");
    EXPECT_EQ(strengthen.layout().shownText(), i18n("strengthen_title")) << "there is no level 11";
    EXPECT_EQ(text("list").find('+'), std::string::npos);
}

TEST_F(TroopPages, DismissesAShareOfTheIdleOrOfTheWounded)
{
    muster({{Militia, 7}});
    openTroopInfo(Militia);
    advance(1);
    // One percent of 7 is 0.07, which comes to no troop at all, so the button is closed.
    slide(1);
    EXPECT_FALSE(enabled("btn_dismiss"));
    // 51 percent of 7 is 3.57. This window cuts it down to 3.
    slide(51);
    tap("btn_dismiss");
    EXPECT_EQ(ordered(CTS_DISMISS_TROOP), "80000x3 mode 0");

    // The wounded have a window that is given its number, 7, and starts with all of them chosen.
    make<TroopDismissWindow>(Militia, 7)->open();
    advance(1);
    EXPECT_EQ(text("lab_dismiss_count"), "7");
    slide(50);
    EXPECT_EQ(text("lab_dismiss_count"), "3") << "a half goes down";
    // Unlike the troop's own window, this one rounds: 3.57 becomes 4, while the exact half 3.5
    // went down to 3.
    slide(51);
    tap("btn_dismiss_wounded");
    EXPECT_EQ(ordered(CTS_DISMISS_INJURED_TROOP), "80000x4 mode 0");
}

TEST_F(TroopPages, TheHeroesInTheirPostsTakeTurnsInATroopsWindow)
{
    tutorial::CityDataPB city = CityTest::city();
    for (const auto &[post, kind] :
         {std::pair{City_Position::Commander, Nizam}, {City_Position::Vindicator, Marcus}}) {
        tutorial::StoreItemPB hero;
        write(*hero.mutable_objectid(), {kind, 1});
        hero.mutable_herodata()->mutable_baseproperty()->set_lv(5);
        hero.mutable_herodata()->mutable_baseproperty()->set_startlevel(2);
        // The hero is known before the city's list of posts refers to it by the same id.
        heroMgr().AddData(hero);
        auto &posted = *city.mutable_cityposition()->add_positionlist();
        posted.set_position(int(post));
        *posted.add_heroid() = hero.objectid();
    }
    cityMgr().UpdateData(city);

    openTroopInfo(Caltrops);
    // Traps show the vindicator alone, so there is nothing to turn to and no arrow.
    EXPECT_EQ(text("lab_position"), i18n("position_vindicator"));
    EXPECT_FALSE(shows("btn_left"));
    back();
    openTroopInfo(Militia);
    advance(1);
    // Militia show both posts, beginning with the commander.
    EXPECT_EQ(text("lab_position"), i18n("position_commander"));
    tap("btn_right");
    EXPECT_EQ(text("lab_position"), i18n("position_vindicator")) << "from the first to the last";
}

TEST_F(TroopPages, TheHospitalHealsAtOnceAlsoWhileItHeals)
{
    open(Kind::Build_Hospital);
    EXPECT_TRUE(shows("empty"));
    EXPECT_FALSE(enabled("btn_craft_time") || enabled("btn_craft_now"));

    muster({{Militia, 180, Troop_Injured}, {Slingers, 60, Troop_Cure}});
    // 180 wounded and 60 already being healed make 240. More than the hospital's 200 is shown as
    // it is and does not stop healing.
    EXPECT_EQ(text("lab_heal_limit"), "240/200");
    EXPECT_TRUE(enabled("btn_craft_time") && !shows("empty"));
    heals({9});
    // A healing under way closes the timed one but, as the order below shows, not the one at once.
    EXPECT_TRUE(shows("cure_bar") && !enabled("btn_craft_time"));
    slide(50);
    // The slider covers the 180 who still wait, so half is 90, although the label counts the 60 in
    // healing among its 240.
    EXPECT_EQ(text("lab_heal_total"), "90/240");
    tap("btn_craft_now");
    // Healing at once goes out as mode 1, where training at once was mode 2.
    EXPECT_EQ(ordered(CTS_CURE_TROOP), "80000x90 mode 1");
}

TEST_F(TroopPages, OneSliderBuildsTrapsAndTakesThemDown)
{
    // Stakes are named with a count of zero, so that they are unlocked though none stand.
    muster({{Caltrops, 40}, {Pitfall, 60}, {Stakes, 0}});
    scene->addChild(make<CityWallBuildLayer>(Size{640, 600}));
    // Positions below the number of traps standing take some down. At 0 all 40 Caltrops go.
    slide(0);
    tap("btn_dismiss");
    // The new list comes before the reply, and neither may turn the emptied choice into an offer
    // to build.
    muster({{Caltrops, 0}, {Pitfall, 60}, {Stakes, 0}});
    serverSays(CMD_TROOP_MODULE, STC_DISMISS_TROOP_BACK, tutorial::TroopProductPB());
    EXPECT_EQ(text("lab_count"), "0") << "a second tap there buys no others";
    muster({{Caltrops, 40}, {Pitfall, 60}, {Stakes, 0}});
    EXPECT_EQ(text("lab_count"), "0");
    slide(50); // of 40 and the room for 100
    // The range is 40 + 100 = 140. Half is 70, which means 30 new ones.
    EXPECT_EQ(text("lab_count"), "30");
    // 20 percent of 140 is 28, below the 40 that stand: 12 are to go, and the button for building
    // gives way.
    slide(20);
    EXPECT_FALSE(shows("btn_train"));
    tap("btn_dismiss");
    EXPECT_EQ(ordered(CTS_DISMISS_TROOP), "86001x12 mode 0");
    serverSays(CMD_TROOP_MODULE, STC_DISMISS_TROOP_BACK, tutorial::TroopProductPB());

    tap("trap_86003");
    // The slider keeps its position of 28, not its 20 percent. With none of this kind standing,
    // all 28 would be new.
    EXPECT_EQ(text("lab_count"), "28") << "the choice carries over to a kind that the wall lacks";
    trains(TrapProQue, 5, Pitfall, 90);
    // The 90 in the making take up room: 200 - 100 - 90 leaves 10, and the choice of 28 is cut to
    // that.
    EXPECT_EQ(text("lab_count"), "10") << "all the room that is left";
    EXPECT_TRUE(enabled("btn_instant") && !enabled("btn_train"));
    tap("trap_" + std::to_string(Pitfall));
    // The bar belongs to the trap being built and shows when that one is chosen.
    EXPECT_TRUE(shows("queue_bar"));
    // A kind that no notice has named is locked, so the academy is offered and not a purchase.
    tap("trap_86500");
    EXPECT_TRUE(shows("btn_academy") && !shows("btn_instant"));
}

TEST_F(TroopPages, TheChosenTrapStaysInView)
{
    std::vector<Squadron> traps;
    // Ten of each kind the barracks know, so that the whole list is unlocked and long enough to
    // scroll.
    for (const TroopItem *trap : barracksMgr().getTroops(TRAP_ARMY))
        traps.push_back({trap->ObjectID, 10});
    muster(traps);
    const auto nameOf = [](const Squadron &trap) { return "trap_" + std::to_string(trap.troop); };
    // In view means that nothing covers the node where a finger would tap it.
    const auto isInView = [&](const Squadron &trap) { return obstacleTo(node(nameOf(trap))).empty(); };
    trains(TrapProQue, 5, Caltrops, 20); // under a low panel
    const auto layer = make<CityWallBuildLayer>(Size{640, 600});
    scene->addChild(layer);
    // Searched from the end, so this is the last trap not hidden by the panel. At least one must
    // be in view, for the result is used unchecked.
    const auto lowest = std::find_if(traps.rbegin(), traps.rend(), isInView);
    tap(nameOf(*lowest)); // and a higher one comes
    EXPECT_TRUE(isInView(*lowest));
    // The next layer uses the same node names, so the first must be gone before they are looked up
    // again.
    layer->removeFromParent();

    // Now the last trap of the list is the one in training, and a fresh layer must have it in view
    // without any tap.
    trains(TrapProQue, 5, traps.back().troop, 20);
    scene->addChild(make<CityWallBuildLayer>(Size{640, 600}));
    EXPECT_TRUE(isInView(traps.back()));
}
