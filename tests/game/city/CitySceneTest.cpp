/*
 * Runs the city map with its slots, harvest balloons, building wheel and the pages that open from
 * it. show() loads a city and builds the map from it, notice() and serverSays() change it
 * afterwards, and taps, sweeps and pinches go through the stage as real touches. Results are read
 * from three places: the nodes in the scene, the stack of pages and the commands sent. Tips and
 * message boxes are caught in one list instead of being shown. The final test needs no scene and
 * checks how troops are divided into squads for the parade.
 */
#include "engine/draw/Pictures.h"
#include "engine/phone/Phone.h"
#include "engine/tree/Stage.h"
#include "game/app/features.h"
#include "game/core/constants/ErrDefine.h"
#include "game/core/constants/citySlots.h"
#include "game/core/constants/tiles.h"
#include "game/core/gViewEvent.h"
#include "game/core/messageParts.h"
#include "game/core/net/Svrconn.h"
#include "game/core/screens.h"
#include "game/core/text/I18n.h"
#include "game/core/text/Language.h"
#include "game/model/city/squads.h"
#include "game/model/events/ActivityMgr.h"
#include "game/model/events/RouletteMgr.h"
#include "game/model/login/sdkmodule.h"
#include "game/model/settings/TouchIDMgr.h"
#include "game/model/shops/VipLogic.h"
#include "game/model/tutorial/NewGuideMgr.h"
#include "game/rules/city/BuildLT.h"
#include "game/screens/city/scene/CityNavigation.h"
#include "game/screens/city/scene/GetResourceCell.h"
#include "game/screens/city/scene/MainCityLayer.h"
#include "game/screens/marches/bookmarks/SiteLists.h"
#include "game/screens/spare/BuildingsButtonLayer.h"
#include "game/ui/RequestDataControl.h"
#include "game/ui/UINavigationController.h"
#include "game/ui/WindowBase.h"
#include "game/ui/pages.h"
#include "game/ui/popWinManagerController.h"
#include "game/ui/screenJumps.h"
#include "proto/DailyPB.pb.h"
#include "proto/GMNoticePB.pb.h"
#include "proto/StepStatePB.pb.h"
#include "support/CityTest.h"
#include "support/PageTest.h"
#include "support/flaws.h"
#include <algorithm>
#include <set>
#include <string>
#include <vector>

namespace
{
using Kind = Build_Cate;

// The slot serves as the building's id as well, so buildings on different slots cannot be mixed
// up. The food stock is written for other kinds too, and is 0 unless the test asks for some.
tutorial::BuildingPB standingOn(int slot, std::int64_t kind, int level = 1, int stock = 0)
{
    tutorial::BuildingPB building = CityTest::building(kind, slot, level);
    building.mutable_mapblock()->mutable_posinfo()->set_x(slot);
    write(*building.mutable_resource()->add_resourcelist(), {FOOD, stock});
    return building;
}

// A city under an empty stack of pages, without the bars of the main screen.
struct CityScene : PageTest {
    CityScene()
    {
        installScreens();
        scene->addChild(pages);
        pages->refreshView();
        // Tips and boxes go into the same list, so its size counts both.
        screens().showTip = [this](const std::string &text) { said.push_back(text); };
        screens().showMessage = [this](const MessageBox &box) { said.push_back(box.content); };
    }

    void show(const tutorial::CityDataPB &data)
    {
        // The data comes first, because the map is built from the city that is known at that
        // moment.
        cityMgr().AddData(data);
        scene->addChild(city = make<MainCityLayer>());
        advance(1);
    }
    // The building is taken by value, so setting the operation does not touch the caller's copy.
    void notice(const char *operation, tutorial::BuildingPB changed)
    {
        changed.set_operation(operation);
        serverSays(CMD_CITY_MODULE, STC_UPDATE_BUILDING_DATA, CityTest::city({changed}));
    }
    int count(int action) const { return asked(CMD_CITY_MODULE, action); }
    CityMap &map() const { return city->map(); }
    void tapSlot(int tag)
    {
        // The map is moved first so that the slot lies on the screen. Its place is turned into a
        // screen point only afterwards, since the move changes it.
        city->navigation().mapMoveToTag(tag);
        tapAt(map().ground().worldPoint(map().slot(tag)->place()));
    }
    // A screen position for this moment: it is out of date once the map scrolls or zooms.
    Vec2 bubbleOf(int tag) const { return map().slot(tag)->node->bubble()->worldBox().center(); }
    // One finger goes down, visits the points and lifts at the last of them, without time passing
    // in between. The list must not be empty, as its last element is read.
    void sweep(Vec2 from, std::initializer_list<Vec2> over)
    {
        stage().touch(TouchPhase::Began, 0, from);
        for (const Vec2 point : over)
            stage().touch(TouchPhase::Moved, 0, point);
        stage().touch(TouchPhase::Ended, 0, *std::rbegin(over));
    }

    Ref<UINavigationController> pages = make<UINavigationController>();
    Ref<MainCityLayer> city;
    std::vector<std::string> said;
};
}

TEST_F(CityScene, HasASlotForEachPlaceThatTheServerKnows)
{
    show(CityTest::city());
    for (int tag = CitySlot::Castle; tag <= CitySlot::Cannon; ++tag)
        EXPECT_EQ(bool(map().slot(tag)), CitySlot::isInner(tag) || CitySlot::isOuter(tag) ||
                                             tag == CitySlot::Wall || tag >= CitySlot::NoticeBoard)
            << tag;
}

TEST_F(CityScene, ACastleShowsSomethingNewEveryFewLevels)
{
    for (const auto &[kind, colours] : {std::pair{int(Kind::Build_Castle), ""},
                                        {CityOnMap, ""},
                                        {CityOnMap, "_own"},
                                        {CityOnMap, "_ally"},
                                        {CityOnMap, "_enemy"}}) {
        std::set<std::string> looks;
        // Each of these levels has to bring a picture of its own. Two that shared one would leave
        // fewer than six names in the set.
        for (const int level : {1, 3, 6, 8, 11, 21}) {
            const std::string name = BuildLT::GetPicture(kind, level) + colours + ".png";
            EXPECT_TRUE(pictures().find(name)) << name;
            looks.insert(name);
        }
        EXPECT_EQ(looks.size(), 6) << kind;
    }
}

TEST_F(CityScene, ShowsWhatTheCityHas)
{
    show(CityTest::city({standingOn(CitySlot::Castle, Kind::Build_Castle, 10)}));
    EXPECT_EQ(node<Sprite>("building").picture()->name, "20000_1.png");
    // From level 10 to 11 the castle changes its picture. The node keeps its name, so the same
    // lookup finds the new picture, and the rise in level also starts an effect.
    notice("CHANGE", standingOn(CitySlot::Castle, Kind::Build_Castle, 11));
    EXPECT_EQ(node<Sprite>("building").picture()->name, "20000_2.png");
    EXPECT_TRUE(shows("buildLvUp"));

    notice("ADD", standingOn(CitySlot::Castle, Kind::Build_Villa));
    EXPECT_FALSE(shows("building_20006")) << "its slot is taken";
    notice("ADD", standingOn(2002, Kind::Build_Farm));
    EXPECT_TRUE(shows("building_21000"));
    notice("REMOVE", standingOn(2002, Kind::Build_Farm));
    EXPECT_FALSE(shows("building_21000"));

    // A report of the whole city brings new records of the same buildings.
    auto burning = CityTest::city({standingOn(CitySlot::Castle, Kind::Build_Castle, 11)});
    burning.mutable_mapblock()->set_blockstate(int(BlockState::Fired));
    cityMgr().UpdateData(burning);
    // The same fire is reported twice and must burn once: a second flame would make two children.
    // The report after it has no fire and must take both effects away.
    cityMgr().UpdateData(burning);
    EXPECT_EQ(node("panel_fire_1").children().size(), 1u);
    cityMgr().UpdateData(CityTest::city());
    EXPECT_FALSE(shows("chenciranshao") || shows("sceneRed"));
    tapSlot(CitySlot::Castle);
    EXPECT_TRUE(pages->isViewRepeat("MainBuildViewController"));
}

TEST_F(CityScene, EachKindOfBuildingAnswersATapWithItsSoundAndItsPage)
{
    show(CityTest::city());
    for (const std::int64_t kind : BuildLT::GetBuildIDList()) {
        // The kinds take turns on one slot. Each is removed at the end of its pass, because a
        // building that arrives on a taken slot is not shown.
        notice("ADD", standingOn(1010, kind));
        LoggedErrors errors;
        tapSlot(1010);
        advance(0.5);
        // The log is searched for the complaint about something that does not exist, so a failed
        // lookup counts as an error even if the page opens.
        const std::string log = errors.take();
        EXPECT_EQ(log.find("there is no"), std::string::npos) << log;
        EXPECT_TRUE(pages->isViewRepeat(pageOf(kind)->name)) << kind;
        popToMain();
        notice("REMOVE", standingOn(1010, kind));
    }
}

TEST_F(CityScene, TheLuckyWheelOpensOnceWhenItsPrizesHaveCome)
{
    // Hides the fixture's function of this name and counts each command of the wheel's module,
    // whatever its action.
    const auto asked = [&] {
        return std::ranges::count(sent, int(CMD_ROULETTE_MODULE), &CommandMessage::Cmd);
    };
    const auto prizesCome = [] { gViewEvent().dispatch(event_roulettedata_success); };
    // A castle needs no data before its page opens, so nothing is asked for and nothing has to
    // wait.
    EXPECT_FALSE(requestDataControl().GetNeedDataLayer(Kind::Build_Castle));
    EXPECT_EQ(asked(), 0);

    buildBuildingToLevel(Kind::RouletteControll, 1);
    EXPECT_EQ(asked(), 1);
    // The first jump has asked and is waiting. A second one in the meantime neither asks again nor
    // opens a page.
    buildBuildingToLevel(Kind::RouletteControll, 1);
    EXPECT_EQ(pages->GetLayerLength(), 0);
    prizesCome();
    EXPECT_TRUE(pages->isViewRepeat("RouletteController"));

    buildBuildingToLevel(Kind::RouletteControll, 1);
    prizesCome();
    EXPECT_EQ(pages->GetLayerLength(), 1) << "it is open already";
    popToMain();
    prizesCome();
    EXPECT_EQ(pages->GetLayerLength(), 0) << "nobody waits";

    buildBuildingToLevel(Kind::RouletteControll, 1);
    // The waiting jump is forgotten here, so the prizes that come next open nothing.
    requestDataControl().Refresh();
    prizesCome();
    EXPECT_EQ(pages->GetLayerLength(), 0) << "another player has logged in";
}

TEST_F(CityScene, OneSweepHarvestsAllThatItPasses)
{
    // A balloon needs more than a tenth of what the farm can hold. Slot 2006 with one unit above
    // that shows one, slot 2007 with exactly a tenth does not.
    const int Tenth = int(*BuildLT::GetCapacity(Kind::Build_Farm, 1) / 10);
    show(CityTest::city(
        {standingOn(2006, Kind::Build_Farm, 1, Tenth + 1), standingOn(2004, Kind::Build_Farm, 1, 200),
         standingOn(2005, Kind::Build_Farm, 1, 200), standingOn(2007, Kind::Build_Farm, 1, Tenth)}));
    city->navigation().mapMoveToTag(2004);
    const Vec2 view = map().offset();
    // The finger jumps from point to point, and slot 2004 is not among them. It is harvested
    // because the line between two points counts, not just its ends. Slot 2006 is passed twice and
    // must be asked for once.
    sweep(bubbleOf(2006), {bubbleOf(2005), bubbleOf(2007), bubbleOf(2006)});
    EXPECT_EQ(count(CTS_COLLECT_GOLD), 3) << "the one in between too, and none twice";
    // A sweep that begins on a balloon harvests and must not drag the map along.
    EXPECT_EQ(map().offset(), view);

    tutorial::BuildingDataPB refusal;
    *refusal.mutable_buildingid() = standingOn(2006, Kind::Build_Farm).buildingid();
    // Until an answer comes, a farm that was asked for is not asked again. The refusal ends this
    // for slot 2006.
    refusal.set_err(Err_STOREHOUSE_FULLED);
    serverSays(CMD_CITY_MODULE, STC_COLLECT_GOLD_BACK, refusal);
    EXPECT_EQ(said.size(), 1u);
    tapAt(bubbleOf(2006));
    EXPECT_EQ(count(CTS_COLLECT_GOLD), 4) << "a refused harvest can be tried again";
    // The harvest tried just before was not answered. The closed connection ends its wait in the
    // same way as a refusal.
    svrconn().close();
    advance(0.1);
    tapAt(bubbleOf(2006));
    EXPECT_EQ(count(CTS_COLLECT_GOLD), 5) << "and so can one that went down with the line";
    EXPECT_EQ(pages->GetLayerLength(), 0);

    sweep(bubbleOf(2007), {bubbleOf(2007) + Vec2{60, 0}});
    EXPECT_NE(map().offset(), view) << "where there is no balloon the map scrolls";
}

TEST_F(CityScene, ASecondQuickTapOnAHarvestOpensNothing)
{
    show(CityTest::city({standingOn(2004, Kind::Build_Farm, 1, 200)}));
    city->navigation().mapMoveToTag(2004);
    // Copied before the tap, because the balloon goes away with the harvest.
    const Rect balloon = map().slot(2004)->node->bubble()->worldBox();
    const Vec2 foot{balloon.center().x, balloon.y + 5}; // on the building
    tapAt(foot);
    EXPECT_EQ(count(CTS_COLLECT_GOLD), 1);
    tutorial::CityDataListPB collected;
    *collected.add_buildinglist() = standingOn(2004, Kind::Build_Farm);
    // The farm now reports an empty stock. From here on, a tap on this point meets the building
    // beneath the balloon.
    serverSays(CMD_CITY_RESOURCE_MODULE, STC_UPDATE_CITY_RESOURCE_DATA, collected);
    // The first tap follows the harvest at once and is swallowed. A second later the same tap is
    // meant for the building and opens its page.
    for (const int pagesOpen : {0, 1}) {
        tapAt(foot);
        advance(1);
        EXPECT_EQ(pages->GetLayerLength(), pagesOpen);
    }
}

TEST_F(CityScene, SaysOnceThatTheStoreIsFull)
{
    show(CityTest::city(
        {standingOn(2006, Kind::Build_Farm, 1, 200), standingOn(2004, Kind::Build_Farm, 1, 200)},
        {{FOOD, 20000}}));
    city->navigation().mapMoveToTag(2004);
    // Food is at 20,000 and the store is full. A sweep passes over this silently, while a tap on a
    // single balloon says so, and neither sends a request.
    sweep(bubbleOf(2006), {bubbleOf(2004)});
    EXPECT_TRUE(said.empty());
    tapAt(bubbleOf(2006));
    EXPECT_EQ(said.size(), 1u);
    EXPECT_EQ(count(CTS_COLLECT_GOLD), 0);

    tutorial::BuildingDataPB refusal; // of a harvest that was under way when the other one filled it
    *refusal.mutable_buildingid() = standingOn(2004, Kind::Build_Farm).buildingid();
    refusal.set_err(Err_STOREHOUSE_FULLED);
    serverSays(CMD_CITY_MODULE, STC_COLLECT_GOLD_BACK, refusal);
    // The refusal brings the same text as the tap did, so the list holds it twice.
    EXPECT_EQ(said, std::vector(2, said[0]));
}

TEST_F(CityScene, OffersTheFreeFinishOfWorkThatRanAtLogin)
{
    scheduler().setUnixTime(1'800'000'000);
    // The work has 10 seconds more to run than may be skipped for free. One second after the start
    // the offer is not there yet, and 11 seconds later it is.
    auto villa = CityTest::building(Kind::Build_Villa, 1, 1, 5, VipLogic::GetBuildingSpeedUpTime() + 10);
    // This builder gives the villa no place, so the slot is set by hand.
    villa.mutable_mapblock()->mutable_posinfo()->set_x(1008);
    show(CityTest::city({villa}));
    EXPECT_TRUE(shows("panel_buildingup"));
    EXPECT_FALSE(shows("freeHarvest"));
    advance(11);
    city->navigation().mapMoveToTag(1008);
    tap("freeHarvest");
    EXPECT_EQ(count(CTS_BUING_SPEED_UP_BY_VIP), 1);
}

TEST_F(CityScene, ReturnsFromAPinchAndRemembersItsView)
{
    show(CityTest::city());
    stage().touch(TouchPhase::Began, 0, {300, 480});
    stage().touch(TouchPhase::Began, 1, {340, 480});
    // The fingers move from 40 to 300 points apart, which would enlarge the map more than
    // sevenfold. It stops at 1.4 while they are down and falls back to 1.1 after they lift.
    for (const double x : {360, 420, 600})
        stage().touch(TouchPhase::Moved, 1, {x, 480});
    EXPECT_DOUBLE_EQ(map().zoom(), 1.4);
    stage().touch(TouchPhase::Ended, 1, {600, 480});
    stage().touch(TouchPhase::Ended, 0, {300, 480});
    advance(0.7);
    EXPECT_DOUBLE_EQ(map().zoom(), 1.1);
    stage().turnWheel({300, 480}, {0, -1});
    const double zoom = map().zoom();
    EXPECT_LT(zoom, 1.1);

    const Vec2 view = map().offset();
    // Going to the background stores zoom and position. A map built afterwards starts from them,
    // which stands for the next start of the game.
    gViewEvent().dispatch(event_enter_background);
    const auto next = make<MainCityLayer>();
    EXPECT_EQ(next->map().zoom(), zoom);
    EXPECT_EQ(next->map().offset(), view);
}

TEST_F(CityScene, AFingerThatRestsBesideTheMapHoldsUpNothing)
{
    show(CityTest::city({standingOn(CitySlot::Castle, Kind::Build_Castle)}));
    const auto bar = make<Button>("btn_green.png");
    bar->setPosition(320, 40);
    // The finger went down on this button before the page opened. Lifting it afterwards must not
    // count as a tap.
    bar->onTap([] { FAIL() << "under an open page or window"; });
    scene->addChild(bar, 1);
    // Finger 1 rests on the bar while another finger taps the castle. It must not be taken for a
    // second finger on the map, which would keep the names visible.
    stage().touch(TouchPhase::Began, 1, {320, 40});
    tapSlot(CitySlot::Castle);
    EXPECT_FALSE(shows("img_name_bg")) << "names are shown while a finger is on the map";
    advance(0.5);
    EXPECT_TRUE(pages->isViewRepeat("MainBuildViewController"));
    stage().touch(TouchPhase::Ended, 1, {320, 40});
    popToMain();
    // The plus turns each lambda into a plain function pointer, so that both fit the one type of
    // the loop variable.
    for (void (*open)() : {+[] { popupQueue().addToWindow([] { return make<Node>(); }); },
                           +[] { make<WindowBase>(WindowFrame())->open(); }}) {
        stage().touch(TouchPhase::Began, 1, {320, 40});
        open();
        stage().touch(TouchPhase::Ended, 1, {320, 40});
    }
}

TEST_F(CityScene, LeadsFromAnEmptySlotToTheWheelAndBack)
{
    show(CityTest::city({standingOn(CitySlot::Castle, Kind::Build_Castle)},
                        {{FOOD, 500}, {WOOD, 500}, {STONE, 500}, {ORE, 500}}));
    const Vec2 view = map().offset();
    // No quarry stands yet, so the jump goes to an empty slot and opens the wheel with the quarry
    // chosen. The preview on the ground shows the choice.
    buildBuildingToLevel(Kind::Build_Quarry, 1);
    advance(1);
    ASSERT_TRUE(shows("wheel"));
    EXPECT_EQ(map().ground().find<Sprite>("preview")->picture()->name, "21002_1.png");
    // A drag of 150 points turns the wheel by one building. The mouse wheel then turns it back by
    // one.
    drag("wheel", {0, -150});
    advance(0.5);
    EXPECT_EQ(map().ground().find<Sprite>("preview")->picture()->name, "21001_1.png");
    stage().turnWheel(node("wheel").worldBox().center(), {0, -1});
    advance(0.5);
    EXPECT_EQ(map().ground().find<Sprite>("preview")->picture()->name, "21002_1.png") << "by the mouse wheel";
    pages->popViewController();
    advance(0.5);
    EXPECT_EQ(map().offset(), view) << "nothing was ordered";
    EXPECT_FALSE(map().ground().find("preview"));

    // A jump that comes in between leaves the slots alive.
    city->navigation().btnGroundCheck(2002);
    buildBuildingToLevel(Kind::Build_Castle, 2);
    advance(1);
    EXPECT_TRUE(pages->isViewRepeat("MainBuildViewController"));
    popToMain();
    tapSlot(2003);
    advance(1);
    drag("wheel", {0, 150});
    advance(0.5);
    const std::string chosen = map().ground().find<Sprite>("preview")->picture()->name;
    // The choice must have left the first building, or an order that ignored the wheel could pass
    // the test below.
    EXPECT_NE(chosen, "21000_1.png") << "the first";
    tap("btn_build");
    EXPECT_EQ(count(CTS_CREATE_BUILDING), 1);
    const auto order = request<tutorial::BuildingDataPB>(CMD_CITY_MODULE, CTS_CREATE_BUILDING);
    // The picture's name begins with the building's object id, so the order can be compared with
    // what the preview showed.
    EXPECT_EQ(std::to_string(order.buildingid().objectid()) + "_1.png", chosen);
    EXPECT_EQ(pages->GetLayerLength(), 0);
}

TEST_F(CityScene, AJumpToABuildingThatStillRisesOpensItsPage)
{
    for (const std::int64_t kind : {Kind::Build_Hospital, Kind::Build_Farm}) {
        // Level 0 with a running timer, once on an inner slot and once on a field. The building is
        // not finished, yet the jump must treat it as present and not offer to build another.
        auto rising = standingOn(kind == Kind::Build_Farm ? 2002 : 1010, kind, 0);
        rising.mutable_timeinfo()->set_timeid(1);
        rising.mutable_timeinfo()->set_remaining(60);
        show(CityTest::city({rising}));
        buildBuildingToLevel(kind, 2);
        advance(1);
        EXPECT_TRUE(pages->isViewRepeat(pageOf(kind)->name));
        EXPECT_FALSE(shows("wheel"));
        popToMain();
        // Each pass makes a new map. The old one has to go, or lookups by name could still find
        // its nodes.
        city->removeFromParent();
    }
}

TEST_F(CityScene, TheGuideToABuildingWaitsUntilItStands)
{
    auto academy = standingOn(1010, Kind::Build_Institute, 0);
    academy.mutable_timeinfo()->set_timeid(1);
    academy.mutable_timeinfo()->set_remaining(60);
    show(CityTest::city({academy}));
    tutorial::StepStatePB guides;
    guides.add_stepstate()->set_step(int(op_Academy));
    serverSays(CMD_GAME_GUILD, STC_GUILD_UPDATE_STEP_BACK, guides);
    buildBuildingToLevel(Kind::Build_Institute, 2);
    EXPECT_TRUE(pages->isViewRepeat("AcademyViewController"));
    EXPECT_FALSE(newGuideMgr().isGuideing());
    // The timer is still in the message, so it is the level above 0 that lets the guide begin.
    academy.mutable_mapblock()->set_lv(1);
    notice("CHANGE", academy);
    EXPECT_TRUE(newGuideMgr().isGuideing());
}

TEST_F(CityScene, TheNeedsOfANewBuildingKeepTheirRowsWhileResourcesChange)
{
    show(CityTest::city({standingOn(CitySlot::Castle, Kind::Build_Castle)}, {{FOOD, 500}}));
    buildBuildingToLevel(Kind::Build_Quarry, 1);
    advance(1);
    // Food falls from 500 to 10 below. The figures may change, but the button has to stay the same
    // node.
    const Node *plus = &node("btn_getresource");
    tutorial::CityDataListPB news;
    *news.add_citydatalist() = CityTest::city({}, {{FOOD, 10}});
    serverSays(CMD_CITY_RESOURCE_MODULE, STC_UPDATE_CITY_RESOURCE_DATA, news);
    EXPECT_EQ(&node("btn_getresource"), plus) << "a finger may be on it";
}

TEST_F(CityScene, WarnsOfHungerWhileThereIsNoFood)
{
    show(CityTest::city({}, {{FOOD, 0}}));
    EXPECT_TRUE(shows("troops_starve"));
    tutorial::CityDataListPB news;
    *news.add_citydatalist() = CityTest::city({}, {{FOOD, 1}});
    serverSays(CMD_CITY_RESOURCE_MODULE, STC_UPDATE_CITY_RESOURCE_DATA, news);
    EXPECT_FALSE(shows("troops_starve"));
}

// The steps depend on each other: the first success locks, the failure leaves the lock as it was,
// the second success unlocks, and the cancelled attempt changes nothing. The texts show that the
// two successes are worded differently.
TEST_F(CityScene, EachPassedFingerprintTurnsTheLockOver)
{
    show(CityTest::city());
    for (const auto &[event, state] : {std::pair{&event_touch_id_success, TouchIDState::Yes},
                                       {&event_touch_id_failure, TouchIDState::Yes},
                                       {&event_touch_id_success, TouchIDState::No},
                                       {&event_touch_id_cancel, TouchIDState::No}}) {
        gViewEvent().dispatch(*event);
        EXPECT_EQ(touchIDMgr().GetTouchIDState(), state);
    }
    EXPECT_EQ(said, (std::vector{i18n("touch_id_bind_success"), i18n("touch_id_unlock_fail"),
                                 i18n("touch_id_remove_bind_success"), i18n("touch_id_bind_fail")}));
}

TEST_F(CityScene, ANoticeGreetsThePlayerOnce)
{
    show(CityTest::city());
    tutorial::DailyPB logins;
    auto &today = *logins.add_dailylogininfolist();
    today.set_id(int(DailyLogin_Bonus));
    today.set_checked(true); // else the day's bonus greets him
    serverSays(CMD_GAME_INIT, STC_REQUEST_DAILY_LOGIN_INFO_BACK, logins);
    tutorial::GMNoticeDataListPB news;
    auto &notice = *news.add_gmnoticedata();
    notice.set_notice_id(5);
    notice.set_language(int(savedLanguage()));
    serverSays(CMD_EVENT_MODULE, STC_REQUEST_GMNOTICEDATA_BACK, news);
    // The city takes the notice as soon as it arrives, so none is left waiting to pop up.
    EXPECT_FALSE(activityMgr().isNeedPopNotice());
}

TEST_F(CityScene, AFieldsPageLeadsToTheCultureThatItLacks)
{
    const auto withCulture = [](int culture) {
        // The wall has to stand as well, because the culture page belongs to it.
        return CityTest::city(
            {standingOn(2002, Kind::Build_Quarry), standingOn(CitySlot::Wall, Kind::Build_Wall)},
            {{CULTURE_LEVEL, culture}});
    };
    const auto leadsTo = [&](int culture) {
        cityMgr().UpdateData(withCulture(culture));
        tapSlot(2002);
        // The row is tapped by position: 520 from the left and 55 below the upper edge, with y
        // counted from the bottom.
        tapAt(node("panel_rows").worldPoint({520, node("panel_rows").height() - 55}));
        // The wall's page alone is not enough, it must also show the part about culture. In both
        // cases a second page lies over that of the field.
        const bool toWall = pages->isViewRepeat("CityWallController") && shows("btn_gold_resume");
        EXPECT_EQ(pages->GetLayerLength(), 2);
        popToMain();
        return toWall;
    };
    show(withCulture(0));
    // The boundary lies at 70: with 69 the row leads to the wall, with 70 it no longer does.
    EXPECT_TRUE(leadsTo(69));
    EXPECT_FALSE(leadsTo(70)) << "then it offers a boost";
}

TEST_F(CityScene, AFieldsPageShowsAtOnceWhatWasCollectedAndWhatCultureBrings)
{
    const auto farm = [](int stock) { return standingOn(2002, Kind::Build_Farm, 1, stock); };
    const auto value = [this](int row) { return nth<Label>("lab_val", row).text(); };
    show(CityTest::city({farm(500)}, {{CULTURE_LEVEL, 0}}));
    tapSlot(2002);
    advance(0.5);
    // The first row holds the output and the second the stored amount. Both are kept to compare
    // with later.
    const std::string output = value(0), stored = value(1);
    tutorial::CityDataListPB collected;
    *collected.add_buildinglist() = farm(0);
    serverSays(CMD_CITY_RESOURCE_MODULE, STC_UPDATE_CITY_RESOURCE_DATA, collected);
    // Read without letting time pass, so the page has to change with the message itself and not at
    // its next tick.
    EXPECT_NE(value(1), stored);
    cityMgr().UpdateData(CityTest::city({farm(0)}, {{CULTURE_LEVEL, 100}}));
    EXPECT_NE(value(0), output);
}

TEST_F(CityScene, ThePageOfABuildingThatIsGoneLeavesAtOnce)
{
    show(CityTest::city({standingOn(2002, Kind::Build_Farm)}));
    tapSlot(2002);
    // Another page covers the farm's, so the one to be removed lies in the middle of the stack.
    // The upper page must survive.
    pages->pushViewController(make<SimpleControllerBase>());
    notice("REMOVE", standingOn(2002, Kind::Build_Farm));
    EXPECT_EQ(pages->GetLayerLength(), 1) << "only what lay over it";
}

TEST_F(CityScene, TheRingOfTheTowerLeadsToTheEnemiesAndCloses)
{
    const ObjectId tower(Kind::Build_Watchtower, 1010);
    show(CityTest::city({standingOn(1010, Kind::Build_Watchtower)}));
    bool closed = false;
    const auto ring = make<BuildingsButtonLayer>(tower, [&] { closed = true; });
    // A position names the lower left corner, so half of the ring's own size is taken off to
    // centre it.
    ring->setPosition(scene->size().center() - ring->size().center());
    scene->addChild(ring, 1);
    advance(1);
    EXPECT_EQ(ring->children().size(), 4u);
    tap("btn_enemy");
    EXPECT_TRUE(closed);
    EXPECT_EQ(node<TabBarThreeBtnLayer>("tabs").selected(), SiteLists::Enemies);
    EXPECT_FALSE(node<Button>("btn_deconstruct").isEnabled());
    // Without a building there is nothing to offer, and the ring stays empty instead of failing.
    EXPECT_TRUE(make<BuildingsButtonLayer>(ObjectId(), [] {})->children().empty());
}

TEST(ParadeSquads, StandForAllTroopsAtHome)
{
    using enum TroopType;
    // The sizes add up to the troops at home: 750 + 250 are the 1,000 infantry, and three times
    // 750 + 2,750 are the 5,000 cavalry, with the last squad taking the rest. The 99 traps get no
    // squad.
    const std::vector<ParadeSquad> expected = {{Infantry, 4, 750}, {Infantry, 2, 250}, {Cavalry, 4, 750},
                                               {Cavalry, 4, 750},  {Cavalry, 4, 750},  {Cavalry, 4, 2750},
                                               {Siege, 1, 200}};
    EXPECT_EQ(paradeSquads({{Infantry, 1000}, {Cavalry, 5000}, {Siege, 200}, {Trap, 99}}, 1000), expected);
    EXPECT_EQ(paradeSquads({{Ranged, 750}}, 1000), (std::vector<ParadeSquad>{{Ranged, 4, 750}}));
    // With no troops at all the list is not empty but has an entry for each place.
    EXPECT_EQ(paradeSquads({}, 0).size(), ParadePlaces);
}
