/*
 * Plays the whole tutorial against a local server and disturbs it on the way: the line drops, the
 * program restarts, days go by, or the player does something by himself. The usual course is
 * `arrive`, `followGuides` up to a certain step, the disturbance, `followGuides` to the end, and
 * `expectAllLessons`. What the server knows of a player is changed inside a transaction, and
 * `restart` lets the phone learn of it. `followed` gathers guides over a whole test, so it is
 * cleared where only later ones matter.
 */
#include "Newcomer.h"
#include "engine/app/Display.h"
#include "engine/files/Preferences.h"
#include "engine/time/Scheduler.h"
#include "engine/tree/Stage.h"
#include "game/core/constants/Build_Cate.h"
#include "game/core/constants/LanguageType.h"
#include "game/core/constants/tasks.h"
#include "game/core/global.h"
#include "game/core/text/Language.h"
#include "game/model/city/CityMgr.h"
#include "game/model/login/GameTop.h"
#include "game/model/tasks/TaskMgr.h"
#include "game/model/tutorial/GuideStep.h"
#include "game/rules/tutorial/guideOrder.h"
#include "game/screens/goods/ItemAndResFlight.h"
#include "game/screens/player/PowerUpWindown.h"
#include "game/ui/UINavigationController.h"
#include "localserver/Player.h"
#include "localserver/chests/chests.pb.h"
#include "localserver/city/city.h"
#include "localserver/heroes/heroes.h"
#include "localserver/tutorial/tutorial.h"
#include "localserver/tutorial/tutorial.pb.h"
#include "support/flaws.h"
#include <functional>
#include <set>
#include <string>
#include <tuple>

namespace
{
struct TutorialWalk : Newcomer {
    void expectAllLessons();
    // While the chest's lesson runs.
    void comeBackWithoutAChest(const std::function<void()> &deed);
};

void TutorialWalk::expectAllLessons()
{
    for (const newGuideID guide : GuideStepOrder)
        EXPECT_TRUE(followed.contains(guide)) << int(guide);
    for (const newGuideID guide : {op_GetRes, op_ExpPool, op_FreeChests, op_Bag})
        EXPECT_TRUE(followed.contains(guide)) << int(guide);
    EXPECT_EQ(player().level(Build_Cate::Build_Farm), 1);
    EXPECT_EQ(heroesOf(player()).size(), 2u);
    // The next line takes the first commander, so the test has to stop here if there is none.
    ASSERT_EQ(heroesAt(player(), City_Position::Commander).size(), 1u);
    EXPECT_GT(heroRecord(player(), heroesAt(player(), City_Position::Commander).front())->lv, 1);
    const auto &slot = std::as_const(player()).state<saved::Chests>().slots(0);
    // An empty slot will do, and so will a chest that is being opened. A chest that nobody has
    // touched fails.
    EXPECT_TRUE(!slot.has_chest() || slot.has_opens()) << "his first chest stays shut";
    EXPECT_EQ(player().name(), "Saladin");
}

void TutorialWalk::comeBackWithoutAChest(const std::function<void()> &deed)
{
    arrive();
    followGuides([] { return newGuideMgr().isGuide(GuidePlace::Treasurer); });
    // The chest and the deed change together, so the server never holds one without the other. The
    // restart afterwards makes the phone read the new state.
    server.world.transaction([&] {
        player().state<saved::Chests>().mutable_slots(0)->clear_chest();
        deed();
    });
    restart();
}

struct Pupils : TutorialWalk, testing::WithParamInterface<Habit> {
};
}

TEST_F(TutorialWalk, LeadsFromTheFirstFarmToTheTasksAndOnlyOnce)
{
    LoggedErrors errors;
    arrive();
    EXPECT_EQ(cityMgr().GetCurrentCityItem()->GetBuildingLevel(Build_Cate::Build_Castle), 1);
    const auto hearsOfTheChest = [] { return newGuideMgr().isGuide(GuidePlace::WonChest); };
    followGuides(hearsOfTheChest);
    // He touches nothing for a second. A guide that took the chest for something that can't be
    // tapped would have passed over it by now.
    pass(1);
    EXPECT_TRUE(hearsOfTheChest()) << "what is out of sight has no lesson";
    followGuides();
    expectAllLessons();
    EXPECT_EQ(errors.take(), "");

    pass(1);
    restart();
    EXPECT_FALSE(newGuideMgr().isGuideing());
}

TEST_F(TutorialWalk, NothingCoversHisFirstRewardsWhileTheyPlay)
{
    std::set<std::string_view> seen;
    // Notes that a reward was seen, and fails if words or a hole are on the screen in the same
    // frame. The set keeps views of the names, which works because they are literals.
    const auto check = [&](std::string_view reward, bool plays) {
        if (!plays)
            return;
        seen.insert(reward);
        EXPECT_FALSE(shows("dialogueLayer") || shows("hole")) << reward;
    };
    arrive();
    const Subscription watch = scheduler().everyFrame([&](double) {
        check("a new building", shows("buildLvUp"));
        check("its way to the number", shows("wulitisheng"));
        if (newGuideMgr().guide() == op_BuildFarm)
            EXPECT_FALSE(shows("wulitisheng") && shows("BottomPopLayer")) << "news hide the number";
        for (const Ref<Node> &child : stage().scene()->children()) {
            check("a harvest", dynamic_cast<ResourceRollCell *>(child.get()));
            check("more power", dynamic_cast<PowerUpWindown *>(child.get()));
        }
    });
    followGuides([] { return newGuideMgr().isGuide(GuidePlace::MapButton); });
    // There are four names above. Without this count the test would also pass if no reward had
    // ever played.
    EXPECT_EQ(seen.size(), 4u);
}

// They are asked to pay for their first troops only: the chests hold more gold than they cost.
TEST_P(Pupils, ComeToTheEndWithAllLessonsAndTheirGold)
{
    habit = GetParam();
    arrive();
    std::int64_t gold = player().count(GOLD);
    // The first spoils are granted to a second newcomer just to learn how much gold they hold; the
    // player himself still has to win his. If he starts with 100, the spoils hold 50 and the
    // troops cost 20, he must end with at least 130.
    server.world.transaction([&] {
        Player &other = server.world.addPlayer("other", Start::Newcomer);
        gold += std::int64_t(valueOf(grantFirstSpoils(other), GOLD));
    });
    followGuides([] { return newGuideMgr().isGuide(GuidePlace::TrainAtOnce); });
    // The price is read while the guide points at the button, before the tap that pays it.
    gold -= std::stoll(text("lab_dm_count"));
    followGuides();
    expectAllLessons();
    EXPECT_GE(player().count(GOLD), gold);
}

INSTANTIATE_TEST_SUITE_P(OfAllKinds, Pupils,
                         testing::Values(Habit::TapsThrice, Habit::TakesHisTime, Habit::LosesTheLine,
                                         Habit::LosesTheAnswer, Habit::EntersATunnel, Habit::GoesHome));

TEST_F(TutorialWalk, WhoHasGoneBackByHimselfIsNotHeldUpByTheHandThatWouldShowTheWay)
{
    arrive();
    followGuides([] { return newGuideMgr().isWaitingFor(GuidePlace::FreeChest); });
    ASSERT_TRUE(waitUntil([] { return foremostWindow() != nullptr; }));
    // He is back in the city before the guide gets to its back button. That step then has nothing
    // to point at, and a second later, without a touch, op_Bag must be running.
    gNavigationController()->popToRootViewController();
    followGuides([] { return newGuideMgr().isGuide(GuidePlace::BackButton); });
    pass(1);
    EXPECT_EQ(newGuideMgr().guide(), op_Bag);
    followGuides();
    expectAllLessons();
}

// There is nothing left to win for the first time, nor a chest to open.
TEST_F(TutorialWalk, WhoHasDoneItAllBeforeComesToTheEndWithoutAPauseAndKeepsHisGold)
{
    const newGuideID again[] = {op_World,  op_FMonster,   op_ExpPool,
                                op_Chests, op_FreeChests, op_RecommendTask};
    arrive();
    followGuides();
    pass(1);
    // These guides are finished by now. Listing them as unfinished on the server makes them start
    // again after the restart, though all that they teach has been done.
    server.world.transaction([&] {
        for (const newGuideID guide : again)
            player().state<saved::Guides>().add_unfinished(int(guide));
    });
    const std::int64_t gold = player().count(GOLD);
    // The first walk has put the same guides in here, so without this the checks below would prove
    // nothing.
    followed.clear();
    restart();
    followGuides();
    for (const newGuideID guide : again)
        EXPECT_TRUE(followed.contains(guide)) << int(guide);
    EXPECT_GE(player().count(GOLD), gold);
}

// His troops have eaten all that there was, as they did in older kingdoms.
TEST_F(TutorialWalk, WhoLooksInAndComesBackDaysLaterWithoutFoodComesToTheEnd)
{
    arrive();
    followGuides([] { return newGuideMgr().isGuide(GuidePlace::FirstFarm); });
    server.world.skip(5 * ONE_DAY_SEC);
    // The food goes after the five days, so he comes back to none, whatever those days have
    // brought.
    server.world.transaction([&] { player().change(FOOD, -player().count(FOOD)); });
    restart();
    followGuides();
    expectAllLessons();
}

// The altar has taught him all that so small a castle allows.
TEST_F(TutorialWalk, AWeekLaterNobodyIsToldToTeachACommanderWhoCannotLearnMore)
{
    arrive();
    followGuides([] { return newGuideMgr().isGuide(GuidePlace::Barracks); });
    server.world.skip(7 * ONE_DAY_SEC);
    restart();
    followGuides();
    EXPECT_FALSE(followed.contains(op_ExpPool));
    EXPECT_EQ(player().name(), "Saladin");
}

TEST_F(TutorialWalk, WhoseCastleHasGrownMeanwhileIsNotToldToPayForAChest)
{
    arrive();
    followGuides([] { return newGuideMgr().isGuide(GuidePlace::Treasurer); });
    // The castle grows on the server while the guide is at the treasurer, so the phone hears of it
    // at the restart. From here on no lesson may cost him gold.
    server.world.transaction([&] { raiseCastle(player(), 2); });
    const std::int64_t gold = player().count(GOLD);
    restart();
    followGuides();
    EXPECT_GE(player().count(GOLD), gold);
    EXPECT_EQ(player().name(), "Saladin");
}

TEST_F(TutorialWalk, WhoHasOpenedHisFirstChestByHimselfOpensTheFreeOneAndChoosesHisName)
{
    // The empty slot and the noted deed together look like a chest that he won and opened himself.
    comeBackWithoutAChest([this] { player().did({Deed::ChestOpened}); });
    followGuides();
    expectAllLessons();
}

TEST_F(TutorialWalk, TheFreeChestFollowsAtOnceWhereNoneWasWon)
{
    // Here no deed is noted, so the slot is empty and nothing says that a chest was ever opened.
    comeBackWithoutAChest([] {});
    followGuides();
    expectAllLessons();
}

TEST_F(TutorialWalk, WhoTapsAtTheVictoryFromItsFirstMomentOnMissesNoLesson)
{
    arrive();
    followGuides([] { return newGuideMgr().isWaitingFor(GuidePlace::MarchButton); });
    ASSERT_TRUE(waitUntil([] { return foremostWindow() != nullptr; }));
    // Two hundred taps of 0.03 seconds make six seconds, with the finger down through each of the
    // frames.
    for (int taps = 0; taps < 200; ++taps) { // so a finger is down as the last prize settles
        stage().touch(TouchPhase::Began, 0, {20, 300});
        stage().advance(0.03);
        stage().touch(TouchPhase::Ended, 0, {20, 300});
    }
    followGuides();
    expectAllLessons();
}

TEST_F(TutorialWalk, NoMedalComesBetweenHisArmyAndItsVictory)
{
    arrive();
    followGuides([] { return newGuideMgr().isGuide(GuidePlace::MarchButton); });
    taskMgr().dispatchModuleEvent({.achievement = {MasterBuilderMedal}});
    // Stops as soon as the medal shows. If it came in the middle of the guides, one would still be
    // running here.
    followGuides([this] { return shows("btn_get_medal"); });
    EXPECT_FALSE(newGuideMgr().isGuideing());
    pass(2);
    EXPECT_TRUE(shows("btn_get_medal"));
}

TEST_F(TutorialWalk, AFingerThatIsDownAsTheAdviserComesClosesNoVictoryUnderHer)
{
    constexpr Vec2 Beside{20, 300};
    arrive();
    followGuides([] { return newGuideMgr().isWaitingFor(GuidePlace::MarchButton); });
    ASSERT_TRUE(waitUntil([] { return foremostWindow() != nullptr; }));
    stage().touch(TouchPhase::Began, 0, Beside);
    // Frames of a hundredth of a second, so that the finger is lifted right after the wait ends.
    // The touch then begins on the victory and ends under the adviser, and it must not close the
    // window.
    while (newGuideMgr().isWaitingFor(GuidePlace::MarchButton))
        stage().advance(0.01);
    stage().touch(TouchPhase::Ended, 0, Beside);
    followGuides();
    expectAllLessons();
}

TEST_F(TutorialWalk, GoesOnAfterTheLineHasDroppedInEveryGuide)
{
    LoggedErrors errors;
    std::set<newGuideID> dropped;
    // The insert comes last, since it marks the guide as dropped. Placed earlier, it would use up
    // a guide's turn at its first step, and the line would never fall in that guide.
    const auto isTimeToDrop = [&] {
        return newGuideMgr().stepNumber() >= 2 && newGuideMgr().step().model != model_wait &&
               dropped.insert(newGuideMgr().guide()).second;
    };
    arrive();
    for (followGuides(isTimeToDrop); newGuideMgr().isGuideing(); followGuides(isTimeToDrop)) {
        server.dropLines();
        pass(2); // it comes back unseen
    }
    EXPECT_TRUE(followed.contains(op_RecommendTask));
    EXPECT_EQ(errors.take(), "");
}

TEST_F(TutorialWalk, AsksAgainSoonForWhatWentDownWithTheLine)
{
    arrive();
    followGuides([] { return newGuideMgr().isGuide(GuidePlace::BuildButton); });
    ASSERT_TRUE(waitUntil([this] { return shows("guide_tap"); }));
    touch(node("guide_tap"));
    // No frame passes between the touch and the fall of the line, so the order to build is lost
    // with it.
    server.dropLines();
    ASSERT_TRUE(waitUntil([this] { return !player().toPhone; }));
    for (double waited = 0; newGuideMgr().isWaitingFor(GuidePlace::BuildButton); waited += 0.2) {
        // Far less than the 14 seconds and more that a guide waits while the line holds: its
        // return must be reason enough to ask again.
        ASSERT_LT(waited, 8);
        pass(0.2);
    }
    EXPECT_EQ(newGuideMgr().guide(), op_BuildFarm);
    EXPECT_NE(newGuideMgr().step().model, model_dialogue) << "nobody praises him for a farm that isn't there";
    // op_Welcome was followed on the way here; from now on it may not appear.
    followed.clear();
    followGuides([] { return newGuideMgr().isGuide(GuidePlace::HeroesAltar); });
    EXPECT_FALSE(followed.contains(op_Welcome)) << "nobody is welcomed twice";
}

TEST_F(TutorialWalk, WhoLeavesThePageWhereTheLineTookHisOrderStillGetsHisHero)
{
    arrive();
    // Three orders for a hero are given from a page, and each time he leaves it a moment after the
    // line has dropped. The guide has to lead him back to whatever was not carried out.
    for (const GuidePlace place : {GuidePlace::SilverDraw, GuidePlace::GoldDraw, GuidePlace::RecruitButton}) {
        followGuides([&] { return newGuideMgr().isGuide(place); });
        ASSERT_TRUE(waitUntil([this] { return shows("guide_tap"); }));
        touch(node("guide_tap"));
        server.dropLines();
        pass(0.2);
        touch(node("btn_return"));
        pass(1);
    }
    followGuides();
    expectAllLessons();
}

// The server has obeyed, but what it has said of the lessons was said before.
TEST_F(TutorialWalk, PointsAtNoPriceAgainWhereTheLineFallsSilentJustAfterItIsBack)
{
    arrive();
    followGuides([] { return newGuideMgr().isGuide(GuidePlace::TrainAtOnce); });
    ASSERT_TRUE(waitUntil([this] { return shows("guide_tap"); }));
    server.dropLines();
    // The phone must have logged in anew and been told of the lessons since. The order comes after
    // that, so the list it holds still calls this lesson unfinished, though the server will carry
    // out the order.
    ASSERT_TRUE(waitUntil([before = global().lastLogin] {
        return global().lastLogin > before && newGuideMgr().lastTold() > global().lastLogin;
    }));
    touch(node("guide_tap"));
    player().toPhone = [](const CommandMessage &) {};
    // Eight seconds are enough for the quick question after a lost line. Here it must not come,
    // because a second tap would be asked to pay again.
    pass(8);
    EXPECT_TRUE(newGuideMgr().isWaitingFor(GuidePlace::TrainAtOnce));
}

TEST_F(TutorialWalk, AsksAgainSoonAlsoWhenTheLineIsBackBeforeTheAdviserHasLeft)
{
    // Frames of a millisecond let the line fall and come back while the adviser is still leaving.
    // Frames of the usual length could step over that short time.
    constexpr Pace Slow{.frame = 0.001};
    const auto hasTapped = [] { return newGuideMgr().isWaitingFor(GuidePlace::FreeFinish); };
    arrive();
    followGuides([] { return newGuideMgr().isGuide(GuidePlace::FreeFinish); });
    ASSERT_TRUE(waitUntil([this] { return shows("guide_tap"); }));
    touch(node("guide_tap"));
    server.dropLines();
    ASSERT_TRUE(waitUntil([this] { return !player().toPhone; }, 0.3, Slow));
    ASSERT_TRUE(waitUntil([] { return gametop().CheckLNState(); }, 0.3, Slow));
    // Makes sure that the line was back before the step changed; otherwise the rest would test the
    // ordinary case.
    ASSERT_TRUE(newGuideMgr().isGuide(GuidePlace::FreeFinish));
    ASSERT_TRUE(waitUntil(hasTapped));
    EXPECT_TRUE(waitUntil([&] { return !hasTapped(); }, 5));
}

// The page or window from which he gave the order is still open, and he touches nothing.
TEST_F(TutorialWalk, GoesOnByItselfWhereOnlyTheAnswerWasLost)
{
    arrive();
    for (const GuidePlace place : {GuidePlace::MarchButton, GuidePlace::BeginToOpen}) {
        SCOPED_TRACE(int(place));
        followGuides([&] { return newGuideMgr().isGuide(place); });
        ASSERT_TRUE(waitUntil([this] { return shows("guide_tap"); }));
        touch(node("guide_tap"));
        player().toPhone = [](const CommandMessage &) {};
        // Two frames for the server to carry out the order, whose answer is swallowed. After the
        // drop he touches nothing, so what moves the guide on can only be what the phone learns
        // when the line returns.
        pass(0.4);
        server.dropLines();
        pass(9);
        EXPECT_FALSE(newGuideMgr().isGuide(place) || newGuideMgr().isWaitingFor(place));
        EXPECT_FALSE(gNavigationController()->isWorldMap() && gNavigationController()->GetLayerLength() > 0)
            << "the way home lies under the page";
        if (foremostWindow() && place == GuidePlace::MarchButton)
            closeWindow(); // of his victory
    }
    followGuides();
    expectAllLessons();
}

// A window holds the guide up: what the line has brought after all, or the chest that is still shut.
TEST_F(TutorialWalk, AsksForNoTapWithoutAHandWhereTheLineFalls)
{
    arrive();
    for (const auto &[place, hasObeyed] :
         {std::pair(GuidePlace::TrainAtOnce, true), std::pair(GuidePlace::BeginToOpen, false)}) {
        followGuides([&] { return newGuideMgr().isGuide(place); });
        ASSERT_TRUE(waitUntil([this] { return shows("guide_tap"); }));
        touch(node("guide_tap"));
        // Where the server is to obey, it gets two frames and its answer is swallowed. Otherwise
        // the line falls at once and takes the order with it.
        if (hasObeyed) {
            player().toPhone = [](const CommandMessage &) {};
            pass(0.4);
        }
        server.dropLines();
        pass(9);
        EXPECT_TRUE(foremostWindow());
        EXPECT_FALSE(shows("dAndSLayer")) << int(place);
    }
    followGuides();
    expectAllLessons();
}

TEST_F(TutorialWalk, WhoSkipsTheNamingIsNotLeftInAWindowWithoutACross)
{
    arrive();
    followGuides([] { return newGuideMgr().isGuide(GuidePlace::NameBox); });
    touch(node("btn_skip"));
    pass(1);
    EXPECT_FALSE(shows("edit_name"));
    followGuides();
    EXPECT_TRUE(pointedAt.contains(op_RecommendTask));
    // He was never given another name, so he keeps the one he came with.
    EXPECT_EQ(player().name(), "newcomer");
}

TEST_F(TutorialWalk, CanBeFollowedInArabicOnATallScreen)
{
    display().fit({640, 1386});
    // Screen and language are set before the program starts. The check after `arrive` makes sure
    // that the language was really taken up.
    preferences().set("DefaultLanguage", std::int64_t(LanguageType::ARABIC));
    arrive();
    ASSERT_TRUE(isArabLanguageVersion());
    followGuides();
    // `pointedAt` asks for more than `followed`: the hand was on the screen in that guide. On the
    // way `doAsShown` has also checked that her words never covered it.
    EXPECT_TRUE(pointedAt.contains(op_RecommendTask));
}

TEST_F(TutorialWalk, DoesNotFollowAPlayerWhoIsThrownOutToTheLoginScreen)
{
    arrive();
    followGuides([] { return newGuideMgr().isWaitingFor(GuidePlace::SilverDraw); });
    // He is thrown out while the guide waits and a window is open, so a guide that went on by
    // itself would speak over the login page.
    ASSERT_TRUE(waitUntil([this] { return shows("PopWindown"); }));
    server.kick(player().id);
    ASSERT_TRUE(waitUntil([this] { return sceneName() != "MainScene"; }));
    pass(1);
    EXPECT_FALSE(shows("dialogueLayer"));
}
