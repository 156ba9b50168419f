/*
 * Opens the hero pages on sample data, taps and drags them as a player would, and checks what is
 * ordered and what the page then shows. The tests play the server's part themselves: hear and
 * serverSays bring its messages, while UpdateData and SetPosition change the managers directly, so
 * an answer comes just when a test wants it. request reads back the order that went out, and asked
 * and requests tell how many there were. Many tests turn on timing: the state changes between a
 * window's opening and its confirming tap, or a finger goes on tapping where a new button has
 * appeared.
 */
#include "engine/app/Display.h"
#include "engine/files/Preferences.h"
#include "engine/text/Label.h"
#include "engine/time/Scheduler.h"
#include "engine/tree/Stage.h"
#include "engine/widget/PageView.h"
#include "engine/widget/Slider.h"
#include "game/app/gallery/Samples.h"
#include "game/app/gallery/sampleCity.h"
#include "game/app/gallery/sampleHeroes.h"
#include "game/app/gallery/samplePages.h"
#include "game/core/constants/Build_Cate.h"
#include "game/core/constants/bonusRows.h"
#include "game/core/constants/heroes.h"
#include "game/core/constants/items.h"
#include "game/core/constants/skills.h"
#include "game/core/gViewEvent.h"
#include "game/core/messageParts.h"
#include "game/core/net/Svrconn.h"
#include "game/core/tables/DescriptionLT.h"
#include "game/core/tables/GlobalLT.h"
#include "game/core/tables/Lookup.h"
#include "game/core/text/I18n.h"
#include "game/core/text/Language.h"
#include "game/core/text/NumberText.h"
#include "game/core/text/phrases.h"
#include "game/model/city/CityMgr.h"
#include "game/model/city/MoreInfoLogic.h"
#include "game/model/goods/ItemMgr.h"
#include "game/model/heroes/BuyHeroMgr.h"
#include "game/model/heroes/HeroMgr.h"
#include "game/model/player/ownRealm.h"
#include "game/model/tutorial/GuideStep.h"
#include "game/model/tutorial/NewGuideMgr.h"
#include "game/rules/heroes/HeroLT.h"
#include "game/rules/heroes/heroRules.h"
#include "game/screens/heroes/heroesPages.h"
#include "game/screens/heroes/list/HeroListCell.h"
#include "game/screens/heroes/posts/HeroSelectLayer.h"
#include "game/screens/heroes/prison/RecommendHeroLayer.h"
#include "game/screens/heroes/rewards/DrawPopWindows.h"
#include "game/ui/UINavigationController.h"
#include "game/ui/WaitingView.h"
#include "game/ui/pages.h"
#include "game/ui/widgets/TableViewController.h"
#include "phone/waitUntil.h"
#include "proto/HeroData.pb.h"
#include "proto/NotityDataPB.pb.h"
#include "proto/RoulettePB.pb.h"
#include "proto/StepStatePB.pb.h"
#include "support/PageTest.h"
#include <string>
#include <tuple>
#include <utility>
#include <vector>

namespace
{
// Of the samples.
const ObjectId Princess{Amara, 801}, Maiden{Sigrid, 802}, Emperor{Aurelian, 803}, King{Aldric, 804},
    Knight{Alban, 805}, Fallen{Isolde, 806}, Hostage{Adrian, 807};

struct HeroPages : PageTest {
    // The label must be on the screen: labelWith returns null when it finds none, and the result
    // is dereferenced here.
    void pressText(const char *key) { press(*labelWith(i18n(key))); }
    void captorLeavesTheAlliance()
    {
        tutorial::NotityPlayerListPB players;
        // The entry carries the captor's id and nothing else, so it names no alliance for him.
        players.add_listdata()->set_playerid(SampleHero::Captor);
        hear(CMD_NOTITY_MODULE, STC_NOTITY_PLAYERDATA, players);
    }
};
}

TEST_F(HeroPages, WithoutAHeroOnlyTheChoiceOpens)
{
    open("heroes_none");
    pressText("hero_property");
    EXPECT_FALSE(isOpen("HeroInfoController"));
    pressText("hero_go_fight");
    EXPECT_TRUE(isOpen("HeroGoFightLayer"));
}

TEST_F(HeroPages, TheRingOfFiguresRunsAsTheStripAboveIt)
{
    std::string next;
    for (const LanguageType language : {LanguageType::ENGLISH, LanguageType::ARABIC}) {
        setGameLanguage(language);
        open("heroes");
        const std::string first = text("lab_level");
        drag("page_role", {-300, 0});
        advance(1);
        EXPECT_NE(text("lab_level"), first);
        // The first language's result is kept outside the loop, so the same drag in the second
        // language has to lead to the same hero.
        next = next.empty() ? text("lab_level") : next;
        EXPECT_EQ(text("lab_level"), next) << "the strip runs from left to right in every language";
    }
}

TEST_F(HeroPages, WhoFlicksOnAtOnceMeetsNoEmptyStage)
{
    // All the heroes are moved before the event goes out, so the page hears of one change and not
    // of one for each hero. An empty list moves nobody and just sends the event.
    const auto post = [](std::initializer_list<ObjectId> heroes, City_Position where) {
        for (const ObjectId hero : heroes)
            cityMgr().SetPosition(hero, {}, where);
        gViewEvent().dispatch(event_heroSkill_Update);
    };
    open("heroes");
    post({King, Knight}, City_Position::Commander);
    auto &ring = node<PageView>("page_role");
    ASSERT_EQ(ring.pageCount(), 5);
    // Pages are counted from 1 here and children from 0. A page's first child is its stage, which
    // has no children as long as no figure stands on it.
    const auto isFilled = [&](int page) {
        return !ring.content().children()[page - 1]->children()[0]->children().empty();
    };
    ASSERT_FALSE(isFilled(3));
    // Two flicks follow each other within a fraction of a second, so the third page is reached
    // before the ring has come to rest.
    for (int flick = 0; flick < 2; ++flick)
        drag("page_role", {-300, 0}, 0.1);
    advance(0.1);
    // The ring must still be moving here; otherwise the next line would just show that a page is
    // filled once the ring stops.
    EXPECT_TRUE(ring.isMoving());
    EXPECT_TRUE(isFilled(3));

    const Vec2 middle = ring.worldPoint(ring.size().center());
    // The touch begins and moves but never ends, so the pages are taken away in the middle of a
    // drag.
    stage().touch(TouchPhase::Began, 0, middle);
    stage().touch(TouchPhase::Moved, 0, middle - Vec2{100, 0});
    post({Princess, Maiden, Emperor, King, Knight}, City_Position::Civilian); // a message says so
    post({}, City_Position::Civilian);
    EXPECT_EQ(ring.pageCount(), 0) << "under his finger";
}

TEST_F(HeroPages, TheChoiceClosesOnlyItselfAndOnlyAfterItsOwnChange)
{
    open("heroes");
    pressText("alliance_change");
    // An update of a hero that has nothing to do with the choice must leave it open, though the
    // choice may redraw itself on hearing of it.
    heroMgr().UpdateData(SampleHero{King, 9, 2}.entry());
    advance(1);
    ASSERT_TRUE(isOpen("HeroGoFightLayer"));

    tap("btn_action");
    const auto order = request<tutorial::HeroPostPB>(CMD_CITY_MODULE, CTS_SET_CITY_POSITION);
    EXPECT_EQ(ObjectId(order.beheroid()), Princess);
    // Another page now lies above the choice. When the answer comes, the choice has to go from
    // beneath it, and the list on top has to stay.
    pushPage(HeroListPage);
    hear(CMD_CITY_MODULE, STC_SET_CITY_POSITION_BACK, order);
    advance(1);
    EXPECT_FALSE(isOpen("HeroGoFightLayer"));
    EXPECT_TRUE(isOpen("HeroListController"));
    gNavigationController()->popViewController();
    advance(1);
    // The order's heroid is the one who was appointed, and beheroid above the one who had to make
    // room, so the page underneath must now show the new name.
    EXPECT_NE(text("lab_name").find(heroMgr().GetHeroItemByID(ObjectId(order.heroid()))->GetName()),
              std::string::npos);
}

TEST_F(HeroPages, AsTheAltarRisesItsSlotsOpenAtOnce)
{
    open("heroes");
    cityMgr().SetPosition(King, {}, City_Position::Commander);
    gViewEvent().dispatch(event_Select_Hero_Post, King);
    heroMgr().UpdateData(SampleHero{King, 30, 2}.entry()); // who opens the page now finds him first
    tap("hero_3");
    // Locks and name are noted before the altar rises. Afterwards there must be fewer locks, but
    // the same hero in view, although King would now come first.
    const std::size_t locked = all("img_lock").size();
    const std::string shown = text("lab_name");
    tutorial::CityDataPB city = sampleCity();
    addBuilding(city, Build_Cate::Build_HeroExpAltar, 30);
    hear(CMD_CITY_MODULE, STC_UPDATE_BUILDING_DATA, city);
    EXPECT_LT(all("img_lock").size(), locked);
    EXPECT_EQ(text("lab_name"), shown);
}

TEST_F(HeroPages, WhoHaveChangedPostsStandInEachOthersSlots)
{
    open("heroes");
    const std::string governor = text("lab_name");
    tutorial::CityDataPB city = sampleCity();
    // The two heroes swap their posts: Maiden becomes Aediles and Princess Vindicator.
    for (const auto &[post, hero] :
         {std::pair(City_Position::Aediles, Maiden), std::pair(City_Position::Vindicator, Princess)}) {
        auto &posted = *city.mutable_cityposition()->add_positionlist();
        posted.set_position(int(post));
        write(*posted.add_heroid(), hero);
    }
    cityMgr().UpdateData(city); // the line had swallowed the answer
    EXPECT_NE(text("lab_name"), governor);
    // The name that stood in the first slot has to turn up in the second, so a page that merely
    // redraws the first one fails here.
    tap("hero_2");
    EXPECT_EQ(text("lab_name"), governor);
}

TEST_F(HeroPages, WhoHasGotThePostMeanwhileIsNotAppointedAgain)
{
    open("heroes");
    pressText("alliance_change");
    press("btn_action");
    const auto order = request<tutorial::HeroPostPB>(CMD_CITY_MODULE, CTS_SET_CITY_POSITION);
    // The wait is ended by hand, as if no answer were coming, so the page can be closed and opened
    // again while the first order is still out.
    WaitingView::stopWaiting();
    gNavigationController()->popViewController();
    advance(1);
    pressText("alliance_change");
    // The answer belongs to the order of the choice that was closed, so the one now open must not
    // take it for its own and close.
    serverSays(CMD_CITY_MODULE, STC_SET_CITY_POSITION_BACK, order);
    advance(1);
    ASSERT_TRUE(isOpen("HeroGoFightLayer"));
    press("btn_action");
    // The count stays at 1, the order from the first choice: the hero already has the post, so
    // this tap closes the page without asking the server again.
    EXPECT_EQ(asked(CMD_CITY_MODULE, CTS_SET_CITY_POSITION), 1);
    EXPECT_FALSE(isOpen("HeroGoFightLayer"));
}

TEST_F(HeroPages, WhoWasCapturedMeanwhileIsReplacedAllTheSame)
{
    open("heroes");
    pressText("alliance_change");
    // Princess loses the post while the choice that would replace her is open. The order must be
    // made from the state at the tap, with an empty beheroid, and not from the state at the
    // opening.
    cityMgr().SetPosition(Princess, {}, City_Position::Civilian);
    press("btn_action");
    const auto order = request<tutorial::HeroPostPB>(CMD_CITY_MODULE, CTS_SET_CITY_POSITION);
    EXPECT_EQ(ObjectId(order.beheroid()), ObjectId()) << "the server would find nobody to replace";
    EXPECT_EQ(order.position(), int(City_Position::Aediles));
}

TEST_F(HeroPages, WhoMissesAHeroForAPostReadsWhy)
{
    const auto isExplained = [&] { return labelWith(i18n("same_hero_twice_tip")) != nullptr; };
    open("heroes");
    pressText("alliance_change");
    EXPECT_FALSE(isExplained());
    open("heroes_choice");
    EXPECT_TRUE(isExplained());

    open("heroes_no_choice");
    EXPECT_FALSE(isExplained());
    // Two heroes of the same kind, told apart by their second ids 1 and 2, and one of them holds
    // the post. This is the case that the tip explains.
    SampleHero{.id = {Emperor.ObjectID, 1}, .post = City_Position::Aediles}.give();
    SampleHero{.id = {Emperor.ObjectID, 2}}.give();
    node<TableViewController>("list").refreshWithLine();
    EXPECT_TRUE(isExplained());
}

TEST_F(HeroPages, WhoAppointsAProtectorReadsThatHeMayBeCaptured)
{
    open("heroes_choice");
    EXPECT_FALSE(labelWith(i18n("protector_risk_tip")));
    open("heroes_protector");
    EXPECT_TRUE(labelWith(i18n("protector_risk_tip")));
    // The first button lies higher and y grows upwards, so the difference is positive. It is the
    // distance between two rows, which must not be less than a cell's height.
    const double pitch = nth("btn_action", 0).worldBox().y - nth("btn_action", 1).worldBox().y;
    EXPECT_GE(pitch, HeroListCell::Height) << "no hero covers another";
}

TEST_F(HeroPages, HeapsBecomeExperienceAsAWholeAndThatIsSaid)
{
    open("heroes_shards");
    press(nth("btn_select", 0)); // 34
    press(nth("btn_select", 1)); // 12
    pressText("hero_change_title");
    // Both heaps go in whole, 34 and 12 making 46, and the title names that sum before anything is
    // sent.
    EXPECT_EQ(text("lab_title"), i18n("transfer_exp", {{"count", 46}}));
}

TEST_F(HeroPages, TheGuidePointsAtTheBestSuited)
{
    open("heroes_choice");
    tutorial::StepStatePB guides;
    guides.add_stepstate()->set_step(int(op_Battle));
    // The server's word on the guide's step comes first, then the list is refreshed, and the guide
    // is started last, when the rows it points into are there.
    serverSays(CMD_GAME_GUILD, STC_GUILD_UPDATE_STEP_BACK, guides);
    auto &list = node<TableViewController>("list");
    ASSERT_GT(list.rows().size(), 1u);
    list.refreshView();
    // stepsBefore finds how far the guide has to be advanced to stand at the step whose place is
    // BestCommander, so the test needs no fixed number.
    newGuideMgr().startGuide(op_Battle, stepsBefore(op_Battle, &GuideStep::place, GuidePlace::BestCommander));
    const auto target = newGuideMgr().target([](const Node &) { return true; });
    ASSERT_TRUE(target);
    EXPECT_EQ(target->widget, list.getCellAtIndex(0)->find("btn_action"));
}

TEST_F(HeroPages, EachBonusCountsTheHeroWhoWorksThere)
{
    open("heroes_gains");
    // Computes the bonus as it is with the hero of the given post, rounded to four places before
    // it becomes a percentage, so that it can be compared as text.
    const auto with = [](int bonus, City_Position post) {
        return convertPercent(roundTo(ownRealm().bonus(bonus, post), 4));
    };
    const std::vector<InfoSection> gains = MoreInfoLogic::GetPlayerEconomyGainInfo();
    // Looks in the first section and gives an empty text if the row is absent. EXPECT_NE would
    // pass on that, so it is the EXPECT_EQ of each pair that notices a missing row.
    const auto told = [&](int bonus) {
        for (const InfoRow &row : gains.front().tbData)
            if (row[0].text == DescriptionLT::GetName(bonus))
                return row[1].text;
        return std::string();
    };
    EXPECT_EQ(told(Bonus::TrainSpeed), with(Bonus::TrainSpeed, City_Position::Vindicator));
    EXPECT_NE(told(Bonus::TrainSpeed), with(Bonus::TrainSpeed, City_Position::Aediles));
    EXPECT_EQ(told(Bonus::Construction), with(Bonus::Construction, City_Position::Aediles));
    EXPECT_NE(told(Bonus::Construction), with(Bonus::Construction, City_Position::Vindicator));
}

TEST_F(HeroPages, AMarchingHeroShowsItsArmy)
{
    open("heroes_marching");
    EXPECT_EQ(text("lab_state"), i18n("btn_title_occupied"));
    tap("btn_state");
    advance(1);
    EXPECT_TRUE(shows("panel_troops"));
}

TEST_F(HeroPages, ADismissalSendsWhatItsWindowShows)
{
    open("heroes_spare");
    tap("btn_select");
    tap("btn_left");
    advance(1);
    // This update comes while the window waits for its confirmation, and the order must still
    // carry the one hero that the window shows.
    heroMgr().UpdateData(SampleHero{Emperor, 22, 4}.entry());
    tap("btn_sure");
    const auto order = request<tutorial::HeroDebrisPB>(CMD_HERO_MODULE, CTS_HERO_DEBRIS_OPERATE);
    EXPECT_EQ(DebrisOperation(order.operatetype()), DebrisOperation::Resolve);
    EXPECT_EQ(order.id_size(), 1);
}

TEST_F(HeroPages, TheGreenButtonMakesAHeroOfFragments)
{
    open("heroes_shards");
    press(nth("btn_select", 0));
    // The green button may stand on either side, so its picture decides which one to press.
    press(node<Button>("btn_left").picture()->name == "btn_green.png" ? "btn_left" : "btn_right");
    press("btn_left"); // of the question
    const auto order = request<tutorial::HeroDebrisPB>(CMD_HERO_MODULE, CTS_HERO_DEBRIS_OPERATE);
    EXPECT_EQ(DebrisOperation(order.operatetype()), DebrisOperation::Recruit);
}

TEST_F(HeroPages, TheSliderFollowsThePool)
{
    open("heroes_experience");
    // Says the pool's size as the server would; the page is already open and has to follow.
    const auto holds = [](int experience) {
        tutorial::HeroExpPoolPB pool;
        pool.set_expcount(experience);
        hear(CMD_HERO_MODULE, STC_SEND_HEROEXPBOOL_DATA_BACK, pool);
    };
    holds(0);
    EXPECT_FALSE(enabled("slider"));
    holds(800);
    EXPECT_TRUE(enabled("slider"));
    EXPECT_EQ(text("lab_amount"), "800/800");
    // A quarter of 800 is 200. When the pool then falls to 600, the chosen 200 has to stay instead
    // of jumping to the new whole.
    node<Slider>("slider").slideTo(25);
    holds(600);
    EXPECT_EQ(text("lab_amount"), "200/600") << "a second tap teaches no more than was chosen";
    // An empty pool drops the earlier choice, so the next amount is offered whole: 500/500 and not
    // 200/500.
    holds(0);
    holds(500);
    EXPECT_EQ(text("lab_amount"), "500/500") << "he has used up what he had";
}

TEST_F(HeroPages, TheFirstWordOfThePoolIsNoGain)
{
    open("heroes_altar");
    // The pool is forgotten, so the first message has nothing to be compared with and counts as a
    // change of 0. The second gives 5098800 - 5020000 = 78800.
    heroMgr().Refresh();
    pushPage(HeroListPage);
    std::vector<std::int64_t> gains;
    const auto listening = gViewEvent().on(event_Update_Exp_Pool_Back,
                                           [&](const ExpPoolChange &pool) { gains.push_back(pool.differ); });
    for (const int size : {5020000, 5098800}) {
        tutorial::HeroExpPoolPB pool;
        pool.set_expcount(size);
        hear(CMD_HERO_MODULE, STC_SEND_HEROEXPBOOL_DATA_BACK, pool);
    }
    EXPECT_EQ(gains, (std::vector<std::int64_t>{0, 78800}));
}

TEST_F(HeroPages, ASkillsWindowFollowsTheHero)
{
    open("heroes_skill");
    EXPECT_EQ(text("lab_level"), "2/5");
    tap("btn_once");
    EXPECT_TRUE(request<tutorial::HeroData>(CMD_HERO_MODULE, CTS_UPGRADE_SKILL).isfull());
    // The skill stands at its highest level, 5 of 5, and two points are left over, so it is the
    // level and not a lack of points that switches the button off.
    heroMgr().UpdateData(
        SampleHero{.id = Princess, .lv = 14, .skills = {{CropRotation, 5}}, .skillPoint = 2}.entry());
    EXPECT_EQ(text("lab_level"), "5/5");
    EXPECT_FALSE(enabled("btn_study"));
}

TEST_F(HeroPages, AFreeDrawAsksNothing)
{
    open("heroes_altar");
    // The order must be out after this single tap; no question is answered in between.
    tap(*node("draw_silver").find("btn_once"));
    const auto order =
        request<tutorial::TavernLotteryRequestPB>(CMD_ROULETTE_MODULE, CTS_REQUEST_TAVERNLOTTERY);
    EXPECT_TRUE(order.isfree());
    EXPECT_EQ(BuyHeroType(order.ltype()), BuyHeroType::coinType);
}

TEST_F(HeroPages, WhatIsPaidForIsDrawn)
{
    display().fit({640, 2000}); // shows all three draws
    open("heroes_altar");
    giveGoods({{GOLD, 100'000}});
    for (const auto &[place, button, kind, count] :
         {std::tuple{"draw_gold", "btn_ten", BuyHeroType::goldType, DrawCount::Ten},
          {"draw_vip", "btn_once", BuyHeroType::vipType, DrawCount::One},
          {"draw_vip", "btn_ten", BuyHeroType::vipType, DrawCount::Ten}}) {
        press(*node(place).find(button));
        press("btn_left");
        // The list holds the orders of the earlier rounds as well, so the latest is looked at with
        // back().
        const auto orders =
            requests<tutorial::TavernLotteryRequestPB>(CMD_ROULETTE_MODULE, CTS_REQUEST_TAVERNLOTTERY);
        ASSERT_FALSE(orders.empty());
        EXPECT_EQ(std::tuple(orders.back().isfree(), orders.back().ltype(), orders.back().ttype()),
                  std::tuple(false, int(kind), int(count)));
        // An empty answer closes the round, so that the next button isn't pressed while an order
        // is still waiting.
        serverSays(CMD_ROULETTE_MODULE, STC_REQUEST_TAVERNLOTTERY_BACK, tutorial::TavernLotteryRequestPB());
        advance(1);
    }
}

TEST_F(HeroPages, WhoTapsOnAfterAFreeDrawBuysNothing)
{
    open("heroes_altar");
    Node &once = *node("draw_silver").find("btn_once");
    // The point is kept, not the button: the later taps go to the same spot, whatever lies there
    // by then.
    const Vec2 finger = once.worldBox().center();
    tapAt(finger);
    tutorial::TavernLotteryRequestPB prize;
    prize.set_ltype(int(BuyHeroType::coinType));
    prize.set_ttype(int(DrawCount::One));
    write(*prize.add_rewardlist(), {BlackKnightFragment, 1});
    hear(CMD_ROULETTE_MODULE, STC_REQUEST_TAVERNLOTTERY_BACK, prize);
    tutorial::TavernLotteryRefreshTimePB times;
    // The next free draw is 600 seconds away, so from here on the button under his finger costs
    // silver.
    times.set_silverremainingtime(600);
    hear(CMD_ROULETTE_MODULE, STC_REQUEST_TAVERNLOTTERY_TIME_BACK, times);
    advance(4);
    ASSERT_TRUE(shows("PopWindown"));
    // He taps on until the popup has gone, and the nine taps after that reach the button itself.
    // They must count as part of the same tapping and open no question.
    while (shows("PopWindown"))
        tapAt(finger);
    for (int taps = 0; taps < 9; ++taps)
        tapAt(finger);
    const auto wantsToPay = [this] { return labelWith(i18n("buy_silver")) != nullptr; };
    EXPECT_FALSE(wantsToPay());
    // After a second's rest a tap is meant again, and the question about silver may come.
    advance(1);
    tap(once);
    EXPECT_TRUE(wantsToPay());
}

// The prize's popup sells another draw, and a tap anywhere else closes it: also where his finger still is.
TEST_F(HeroPages, NorDoesWhoClosesThePrizesPopup)
{
    const auto orders = [this] {
        return requests<tutorial::TavernLotteryRequestPB>(CMD_ROULETTE_MODULE, CTS_REQUEST_TAVERNLOTTERY);
    };
    preferences().set("instant_setting", "off");
    // The layout depends on the height, so the popup's buttons lie differently under the same
    // finger. One height is also played with a draw that is paid for.
    for (const auto &[height, isFree] :
         {std::pair{960.0, true}, {960.0, false}, {1138.0, true}, {1280.0, true}, {1386.0, true}})
        for (const double pace : {0.5, 0.75, 4.0}) {
            SCOPED_TRACE(testing::Message()
                         << height << " high, a tap each " << pace << " s, free: " << isFree);
            display().fit({640, height});
            open("heroes_altar");
            giveGoods({{GOLD, 100'000}});
            tutorial::TavernLotteryRefreshTimePB times;
            times.set_goldremainingtime(isFree ? 0 : 600);
            hear(CMD_ROULETTE_MODULE, STC_REQUEST_TAVERNLOTTERY_TIME_BACK, times);
            // Measured after the display is fitted and the page opened, since both decide where
            // the button lies.
            const Vec2 finger = node("draw_gold").find("btn_once")->worldBox().center();
            const std::size_t before = orders().size();
            advance(1); // he reads the price
            tapAt(finger);
            // The first tap orders at once, whether the draw is free or paid, so any further tap
            // that reached the button could order again.
            ASSERT_EQ(orders().size(), before + 1);
            tutorial::TavernLotteryRequestPB prize;
            prize.set_ltype(int(BuyHeroType::goldType));
            prize.set_ttype(int(DrawCount::One));
            write(*prize.add_rewardlist(), {BlackKnightFragment, 1});
            hear(CMD_ROULETTE_MODULE, STC_REQUEST_TAVERNLOTTERY_BACK, prize);
            times.set_goldremainingtime(600);
            hear(CMD_ROULETTE_MODULE, STC_REQUEST_TAVERNLOTTERY_TIME_BACK, times);
            const double end = scheduler().now() + 3;
            // After a free draw he taps for the whole three seconds, also when the popup has gone.
            // After a paid one he stops as soon as it closes, since a further tap on the altar
            // would be a purchase of his own. At a pace of 0.5 the wait is 0.2, and 0.3 is
            // reckoned for the tap itself.
            while (scheduler().now() < end && (isFree || shows("PopWindown")))
                advance(pace - 0.3), tapAt(finger);
            EXPECT_EQ(orders().size(), before + 1);
        }
}

TEST_F(HeroPages, NobodyPaysForADrawThatHasComeFreeWhileHeIsAsked)
{
    open("heroes_altar");
    giveGoods({{GOLD, 100'000}});
    tutorial::TavernLotteryRefreshTimePB times;
    // Three seconds remain, and one passes before he is asked, so the question names a price. The
    // three seconds that he hesitates then carry him past the moment when the draw comes free, and
    // his yes must send a free order.
    times.set_goldremainingtime(3);
    hear(CMD_ROULETTE_MODULE, STC_REQUEST_TAVERNLOTTERY_TIME_BACK, times);
    advance(1);
    tap(*node("draw_gold").find("btn_once"));
    ASSERT_TRUE(labelWith(i18n("cost_or_not", {{"gold", "2,800"}, {"what", i18n("one_draw")}})));
    advance(3);
    tap("btn_left");
    const auto orders =
        requests<tutorial::TavernLotteryRequestPB>(CMD_ROULETTE_MODULE, CTS_REQUEST_TAVERNLOTTERY);
    ASSERT_EQ(orders.size(), 1);
    EXPECT_TRUE(orders[0].isfree());
}

TEST_F(HeroPages, APrizeSellsNoneToTheFingerThatClosesIt)
{
    const auto orders = [this] { return asked(CMD_ROULETTE_MODULE, CTS_REQUEST_TAVERNLOTTERY); };
    for (const int won : {BlackKnightFragment, Nizam}) { // fragments for nothing, and a hero for gold
        SCOPED_TRACE(won);
        open("heroes_altar");
        tutorial::TavernLotteryRequestPB prize;
        prize.set_isfree(won == BlackKnightFragment);
        prize.set_ltype(int(BuyHeroType::goldType));
        prize.set_ttype(int(DrawCount::One));
        write(*prize.add_rewardlist(), {won, 1});
        hear(CMD_ROULETTE_MODULE, STC_REQUEST_TAVERNLOTTERY_BACK, prize);
        ASSERT_TRUE(waitUntil([this] { return shows("btn_again"); }));
        // The button has been in sight for 0.6 seconds, too short for a tap on it to be meant. In
        // the test of the event's hero it is tapped after 2 seconds and does draw.
        advance(0.6);
        const int before = orders();
        tapAt(node("btn_again").worldBox().center());
        EXPECT_EQ(orders(), before);
    }
}

TEST_F(HeroPages, AgainDrawsForNoOtherHeroThanTheOneOfTheEvent)
{
    open("heroes_altar");
    giveGoods({{GOLD, 100'000}});
    buyHeroMgr().startVipEventTime(600);
    const auto feature = [](int hero) {
        tutorial::TavernLotteryRefreshTimePB event;
        event.set_isopenvip(true);
        event.set_rewardheroid(hero);
        hear(CMD_ROULETTE_MODULE, STC_REQUEST_TAVERNLOTTERY_TIME_BACK, event);
    };
    // Godfrey comes first on purpose: his round must leave the count of orders at 0, so that
    // Yasmin's can bring it to exactly 1.
    for (const int next : {Godfrey, Yasmin}) {
        feature(Yasmin);
        DrawPopWindown::show({{BlackKnightFragment, 1}, {GeneralFragment, 1}},
                             {BuyHeroType::vipType, DrawCount::Ten});
        ASSERT_TRUE(waitUntil([this] { return shows("btn_again"); }));
        advance(2);
        // The event's hero may change while the popup is open. With Godfrey the popup was made for
        // another hero and must not order; with Yasmin nothing has changed.
        feature(next);
        tap("btn_again");
        // The comparison with a bool stands for a number of orders: 1 if the hero is still the
        // same, else 0.
        EXPECT_EQ(asked(CMD_ROULETTE_MODULE, CTS_REQUEST_TAVERNLOTTERY), next == Yasmin);
    }
}

// A tap on it that comes too early closes the popup, and the next ones reach the altar.
TEST_F(HeroPages, BehindAgainNobodyDrawsTenHeroes)
{
    for (const double height : {960, 1138, 1280, 1386}) {
        SCOPED_TRACE(height);
        display().fit({640, height});
        open("heroes_altar");
        // The rectangle is taken from the altar before the popup opens over it, and it must share
        // no area with the popup's own button.
        const Rect tens = node("draw_gold").find("btn_ten")->worldBox();
        DrawPopWindown::show({{BlackKnightFragment, 1}, {GeneralFragment, 1}},
                             {BuyHeroType::goldType, DrawCount::Ten});
        ASSERT_TRUE(waitUntil([this] { return shows("btn_again"); }));
        EXPECT_FALSE(node("btn_again").worldBox().meets(tens));
    }
}

TEST_F(HeroPages, WhoHasLearnedNothingPaysForNoReset)
{
    open("heroes_skills");
    // The hero has 13 points but no skills in this entry, so there is nothing that a reset could
    // give back.
    heroMgr().UpdateData(SampleHero{.id = Princess, .lv = 14, .skillPoint = 13}.entry());
    pressText("btn_title_reset_skill");
    EXPECT_TRUE(labelWith(i18n("hero_no_skills")));
    EXPECT_FALSE(shows("btn_use"));
    EXPECT_EQ(asked(CMD_HERO_MODULE, CTS_RESET_SKILL_POINT), 0);
}

TEST_F(HeroPages, AResetTakesTheItemThatHasComeMeanwhile)
{
    open("heroes_skills");
    pressText("btn_title_reset_skill");
    // The item arrives after the window has opened without it. The tap must look again and send
    // the reset, not follow what was true at the opening.
    itemMgr().AddItem(REGRET_PORTIAL, 1);
    press("btn_use");
    EXPECT_EQ(ObjectId(request<tutorial::HeroData>(CMD_HERO_MODULE, CTS_RESET_SKILL_POINT).object()),
              Princess);
}

// Nobody is asked, so he sees before what goes.
TEST_F(HeroPages, AButtonShowsWhatItTakesAtOnce)
{
    struct Case {
        const char *page, *button;
        int thing;
        // False marks a button that must not show the item, though the player owns one.
        bool takes = true;
    };
    for (const Case &c : {Case{"heroes_list", "cemetery_btn_relive", RELIVE},
                          {"heroes_list", "btn_extortionPayment", RELIVE, false},
                          {"heroes_skills", "btn_title_reset_skill", REGRET_PORTIAL},
                          {"tasks_daily", "task_refresh", DAILY_PORTIAL},
                          {"tasks_alliance", "task_refresh", ALLIANCE_PORTIAL},
                          {"heroes_march", "btn_title_back_to_city", TOWN_PORTIAL},
                          {"march_army", "btn_title_dispatch_callback", TOWN_PORTIAL}}) {
        SCOPED_TRACE(testing::Message() << c.page << " " << c.button);
        open(c.page);
        // The label is looked up anew for each reading, since a change of goods may have rebuilt
        // the button.
        const auto shown = [&] {
            return dynamic_cast<const Label &>(*labelWith(i18n(c.button))).layout().shownText();
        };
        const std::string words = shown();
        giveGoods({{c.thing, 1}});
        // With one piece in the bag the words are followed by a second line with the number owned.
        // Buttons whose case says false must not end so.
        EXPECT_EQ(shown().ends_with(words + "\n" + labelled(i18n("items_own"), 1)), c.takes);
        const auto label = labelWith(i18n(c.button));
        // The two lines together must leave at least some of 8 units free in the button's height.
        EXPECT_LT(dynamic_cast<const Label &>(*label).layout().size().height, label->parent()->height() - 8)
            << "it lies on the button's rim";
        // Taking the piece back has to bring the plain words again, and it leaves the next case
        // with none in the bag.
        giveGoods({{c.thing, -1}});
        EXPECT_EQ(shown(), words);
    }
}

TEST_F(HeroPages, AFewPrizesCloseAfterTheLast)
{
    open("heroes_none");
    DrawPopWindown::show({{BlackKnightFragment, 1}, {GeneralFragment, 2}, {MinisterFragment, 1}},
                         {BuyHeroType::goldType, DrawCount::Ten});
    advance(0.2);
    // This tap comes after 0.2 seconds, while the prizes are still being shown. It must not close
    // the popup, which has to be there three seconds later; the second tap does.
    tapAt({20, 20});
    advance(3);
    ASSERT_TRUE(shows("PopWindown"));
    EXPECT_TRUE(labelWith("X2"));
    // The popup came from a draw of ten for gold, so the price beside its button is that of ten.
    EXPECT_EQ(text("lab_price"),
              convertkDecimalStyle(buyHeroMgr().getRecruitMoney(BuyHeroType::goldType).tens));
    tapAt({20, 20});
    advance(1);
    EXPECT_FALSE(shows("PopWindown"));
}

TEST_F(HeroPages, TheCemeteryLetsTheRevivedGoAndIsNeverUpgraded)
{
    open("heroes_cemetery");
    EXPECT_FALSE(shows("nothing"));
    EXPECT_EQ(text("lab_hero_level"), i18n("prison_lv", {{"lv", 11}}));
    // The entry names no state, unlike the dead hero's in the next test, so Fallen counts as alive
    // and leaves the page empty.
    heroMgr().UpdateData(SampleHero{Fallen, 11, 2}.entry());
    advance(1.5);
    EXPECT_TRUE(shows("nothing"));
    EXPECT_FALSE(enabled("btn_upgrade"));
}

TEST_F(HeroPages, ADeadHeroWithoutACountdownJustLiesThere)
{
    open("heroes_cemetery");
    auto timeless = SampleHero{.id = Fallen, .lv = 11, .state = HeroState::Dead}.entry();
    // A dead hero without a time of revival must not be taken for one whose time has run out, or
    // the page would let it go.
    timeless.mutable_herodata()->mutable_baseproperty()->clear_revivetime();
    heroMgr().UpdateData(timeless);
    advance(2);
    EXPECT_FALSE(shows("nothing"));
}

TEST_F(HeroPages, AHeroWhoIsBackNeedsNoFeather)
{
    for (const char *page : {"heroes_dead", "heroes_list"}) {
        open(page);
        pressText("cemetery_btn_relive");
        ASSERT_TRUE(shows("btn_use")) << page;
        EXPECT_NE(text("lab_detail").find("01:0"), std::string::npos)
            << page << " hides that it comes back anyway";
        // The hero comes back by itself while the offer of a feather is open. The offer has to
        // close and say why, on both pages.
        heroMgr().UpdateData(SampleHero{Fallen, 11, 2}.entry());
        advance(0.1);
        EXPECT_FALSE(shows("btn_use")) << page << " sells one";
        EXPECT_TRUE(labelWith(i18n("hero_is_relive"))) << page;
    }
}

TEST_F(HeroPages, AFeatherIsToBeUsedOnceItIsBought)
{
    open("heroes_list");
    pressText("cemetery_btn_relive");
    // As long as he owns no feather, the text names the button that he has to tap again after
    // buying. Once one is in the bag that sentence must go, though the window has stayed open.
    const auto asksForASecondTap = [this] {
        return text("lab_detail").find(i18n("cemetery_btn_relive")) != std::string::npos;
    };
    EXPECT_TRUE(asksForASecondTap());
    giveGoods({{RELIVE, 1}}); // by a slow line
    advance(1);
    EXPECT_FALSE(asksForASecondTap());
}

TEST_F(HeroPages, AHeroWhoIsBackLeavesItsGraveAlsoUnderItsDetails)
{
    open("heroes_dead");
    pressText("prison_btn_hero_detail");
    // Hostage comes first to show that the return of another hero closes nothing. With Fallen the
    // grave's page goes from beneath the details, which stay open.
    for (const ObjectId back : {Hostage, Fallen}) {
        heroMgr().UpdateData(SampleHero{back, 11, 2}.entry());
        advance(1);
        EXPECT_TRUE(isOpen("HeroInfoController"));
        EXPECT_EQ(isOpen("DeadHeroInfoController"), back != Fallen);
    }
}

TEST_F(HeroPages, AStarCostsWhatWasAsked)
{
    open("heroes_stars");
    giveGoods({{*HeroLT::GetHeroDebris(Maiden.ObjectID), 1000}});
    const int first = heroMgr().GetHeroItemByID(Maiden)->star;
    // In the first round the star comes while the question is still open, in the second after he
    // has said yes. Neither may send an order, since the price he read was for a star he already
    // has. The second round builds on the star given in the first.
    for (const int star : {first, first + 1}) {
        press("btn_upgrade");
        EXPECT_TRUE(labelWith(i18n("EvolveHero_limit_num_tip", {{"count", GlobalLT::GetNeedChip(star)}})));
        if (star > first)
            tap("btn_left");
        // An order whose answer the line has swallowed was granted.
        heroMgr().UpdateData(SampleHero{Maiden, 14, star + 1}.entry());
        advance(2);
        EXPECT_FALSE(shows("btn_left"));
        EXPECT_EQ(asked(CMD_HERO_MODULE, CTS_HERO_DEBRIS_OPERATE), 0);
        tapAt({20, 20}); // it is celebrated
        advance(1);
    }
}

TEST_F(HeroPages, APrisonerIsReleasedAfterAQuestion)
{
    open("heroes_prisoner");
    EXPECT_FALSE(enabled("btn_left")) << "its reprieve still runs";
    EXPECT_NE(text("lab_kill"), text("lab_release"));
    // After 4000 seconds the reprieve has ended while the prisoner is still there, so there is a
    // time in which the button works.
    scheduler().advance(4000);
    EXPECT_TRUE(enabled("btn_left")) << "its reprieve ends before its captivity";
    pressText("prison_btn_release");
    tap("btn_left");
    request<tutorial::PrisonRequestPB>(CMD_CITY_MODULE, CTS_RELEASE_HERO);
    advance(1);
    EXPECT_FALSE(shows("lab_release"));
}

TEST_F(HeroPages, WhoMayNotExecuteAPrisonerYetReadsWhyWhileTheTimeStillRuns)
{
    // The level's panel is hidden just in the middle case, where the castle is high enough and the
    // captive is no ally's. The other two each keep one reason not to execute.
    const std::pair<int, bool> cases[] = {
        {CastleLvToExecute - 1, false}, {CastleLvToExecute, false}, {CastleLvToExecute, true}};
    for (const auto &[castle, isAlly] : cases) {
        open("heroes_prisoner");
        if (!isAlly)
            captorLeavesTheAlliance();
        tutorial::CityDataPB city = sampleCity();
        addBuilding(city, Build_Cate::Build_Castle, castle);
        hear(CMD_CITY_MODULE, STC_UPDATE_BUILDING_DATA, city);
        advance(1);
        EXPECT_EQ(shows("panel_level"), isAlly || castle < CastleLvToExecute) << castle;
    }
}

TEST_F(HeroPages, ThePageOfAPrisonerEndsWithHisCaptivity)
{
    open("heroes_prisoner");
    // An empty message names no prisoner, so the captivity is over and the page has to close by
    // itself.
    hear(CMD_CITY_MODULE, STC_UPDATE_PRISON_DATA, tutorial::CityDataPB());
    advance(1);
    EXPECT_FALSE(shows("lab_release"));
}

TEST_F(HeroPages, ARansomIsPaidAsItWasAsked)
{
    open("heroes_hostage");
    pressText("btn_extortionPayment");
    EXPECT_NE(text("lab_tip").find("14:59:"), std::string::npos) << "he comes home without, too";
    EXPECT_EQ(text("lab_tip").find("08:59:"), std::string::npos) << "an ally executes nobody";
    // The captor leaves the alliance while the question is open. Its text has to gain the time of
    // the execution, yet the yes that follows must still pay the 2800 that were asked.
    captorLeavesTheAlliance();
    advance(1);
    EXPECT_NE(text("lab_tip").find("08:59:"), std::string::npos) << "unless he is executed by now";
    tap("btn_left");
    const auto order = request<tutorial::BlackailHeroPB>(CMD_HERO_MODULE, CTS_PAYRANSOM);
    EXPECT_EQ(ObjectId(order.heroid()), Hostage);
    EXPECT_EQ(order.money(), 2800);
}

TEST_F(HeroPages, NobodyIsAskedForARansomOnceTheHeroIsFree)
{
    open("heroes_hostage");
    pressText("btn_extortionPayment");
    // He is free before he has answered, so the question must go within a moment, without a tap.
    heroMgr().UpdateData(SampleHero{Hostage, 11, 2}.entry());
    advance(0.1);
    EXPECT_FALSE(shows("btn_left"));
}

TEST_F(HeroPages, ANoticeThatWentWithItsSceneBlocksNoOther)
{
    open("heroes_captured");
    captureNotices().addShowTips({King});
    // The notice is torn out of the tree and not closed, as happens when its scene goes. If it
    // still counted as open, the two that follow would wait for it forever.
    node("RecommendHeroLayer").removeFromParent();
    captureNotices().addShowTips({Hostage});
    // King's notice waits behind Hostage's. The tap closes the first, so the layer seen right
    // after it is the second one, and going back closes that.
    captureNotices().addShowTips({King});
    ASSERT_TRUE(shows("RecommendHeroLayer"));
    tapAt({20, 20});
    ASSERT_TRUE(shows("RecommendHeroLayer")) << "the second captive's";
    EXPECT_TRUE(gViewEvent().backToWindow());
    EXPECT_FALSE(shows("RecommendHeroLayer"));
}
