/*
 * Runs the real guide scripts over a scene of plain buttons, with the server's side played by the
 * fixture. `unfinished` sends the list of steps from which the guide manager learns what is still
 * to do, `SetGuideWidget` tells it which button a place means, and `startAt` enters a script in
 * the middle. An update request is answered from the same `list` a tenth of a second later, and
 * finish reports are gathered in `reported`. A test therefore sends the list first, then starts a
 * guide, and moves time itself with `advance`.
 */
#include "engine/app/Display.h"
#include "engine/time/Scheduler.h"
#include "engine/time/fade.h"
#include "engine/tree/Stage.h"
#include "engine/widget/Button.h"
#include "game/app/features.h"
#include "game/app/gallery/samplePages.h"
#include "game/core/global.h"
#include "game/core/net/Svrconn.h"
#include "game/core/text/I18n.h"
#include "game/model/tutorial/GuideStep.h"
#include "game/model/tutorial/NewGuideMgr.h"
#include "game/rules/tutorial/GuideLT.h"
#include "game/screens/home/BottomPopControl.h"
#include "game/screens/tutorial/guideOverlays.h"
#include "phone/ScreenTest.h"
#include "phone/waitUntil.h"
#include "proto/StepStatePB.pb.h"
#include "support/GameTest.h"
#include <algorithm>
#include <functional>
#include <string>
#include <vector>

namespace
{
// The real scripts, over a screen of bare buttons.
struct Guides : ScreenTest {
    Guides()
    {
        i18n.load();
        installScreens();
        svrconn().overhear = [this](CommandMessage message) {
            if (message.Cmd() == CMD_GAME_GUILD && message.Action() == CTS_GUILD_UPDATE_STEP)
                answer = scheduler().after(0.1, [this] {
                    // `list` is read when the reply goes out, not when the request came in, so a
                    // call of `unfinished` in between changes the answer.
                    serverSays(CMD_GAME_GUILD, STC_GUILD_UPDATE_STEP_BACK, list);
                    serverSays(CMD_GAME_GUILD, STC_COURSE_UPDATE_STEP_BACK, tutorial::CourseStatePB());
                });
            tutorial::StepStatePB report;
            if (message.Cmd() == CMD_GAME_GUILD && message.Action() == CTS_GUILD_FINISH_STEP &&
                report.ParseFromString(std::string(message.ReadBinary())))
                for (const auto &step : report.stepstate())
                    reported.push_back(newGuideID(step.step()));
        };
    }
    // The handler holds `this`. It is taken off before the members it writes to are destroyed, so
    // a message sent while the base class is torn down can't reach them.
    ~Guides() override { svrconn().overhear = nullptr; }

    // All others are finished.
    void unfinished(std::initializer_list<newGuideID> open)
    {
        list.Clear();
        for (int guide = int(op_Welcome); guide <= int(op_Task); ++guide) {
            auto &step = *list.add_stepstate();
            step.set_step(guide);
            // The count is 0 for a guide that isn't named in `open`, which makes the state true.
            // With {op_Mail}, op_Mail goes out as false and the rest as true.
            step.set_state(std::ranges::count(open, newGuideID(guide)) == 0);
        }
        serverSays(CMD_GAME_GUILD, STC_GUILD_UPDATE_STEP_BACK, list);
    }
    Ref<Button> button(Vec2 place, std::function<void()> tapped = nullptr)
    {
        auto made = make<Button>("btn_green.png", std::move(tapped));
        made->setPosition(place);
        scene->addChild(made);
        return made;
    }
    void startAt(newGuideID guide, GuidePlace place)
    {
        // The step is found by its place and not by a number, so a script may gain or lose earlier
        // steps without breaking the tests.
        guides.startGuide(guide, stepsBefore(guide, &GuideStep::place, place));
    }
    void readAndTap()
    {
        // The second before the tap is needed because a bubble ignores a tap that comes at once.
        // The second after it gives the next step time to appear.
        advance(1);
        tapAt({320, 600});
        advance(1);
    }

    NewGuideMgr &guides = newGuideMgr();
    tutorial::StepStatePB list; // on the server
    Subscription answer;
    std::vector<newGuideID> reported;
};
}

TEST_F(Guides, EveryScriptHasItsWordsAndEndsWithoutWaiting)
{
    for (const auto &[first, last] : {std::pair{op_Welcome, op_RecommendTask}, {op_ExpPool, op_Task}})
        for (int guide = int(first); guide <= int(last); ++guide) {
            const auto script = guideScript(newGuideID(guide));
            // This has to stop the test, since back() on an empty script is undefined.
            ASSERT_FALSE(script.empty()) << guide;
            EXPECT_NE(script.back().model, model_wait) << guide;
            for (const GuideStep &step : script)
                EXPECT_TRUE(!step.key || GuideLT::GetDes(step.key)) << step.key;
        }
}

TEST_F(Guides, ASideGuideThatTheServerListsIsFinished)
{
    unfinished({op_Bag, op_Mail});
    // Both guides were sent with the state false. For op_Bag the entry in the list is enough to
    // count as finished; for op_Mail the state decides.
    EXPECT_TRUE(guides.getGuideIsFinish(op_Bag));
    EXPECT_FALSE(guides.getGuideIsFinish(op_Mail));
}

TEST_F(Guides, ABubbleIsReadBeforeATapCountsAndTheNextSentencePopsUpInIt)
{
    unfinished({op_Task});
    guides.startGuide(op_Task);
    const Node *speaker = &node("dialogueLayer");
    // No time has passed since the bubble came, so this tap must leave the guide at step 1.
    tapAt({320, 600});
    EXPECT_TRUE(guides.isGuide(op_Task, 1));
    readAndTap();
    EXPECT_EQ(&node("dialogueLayer"), speaker);
    EXPECT_EQ(text("lab_dialogue"), GuideLT::GetDes(392));
    readAndTap();
    EXPECT_FALSE(guides.isGuideing());
    EXPECT_EQ(reported, std::vector{op_Task});
    advance(1);
    EXPECT_TRUE(scene->children().empty());
}

TEST_F(Guides, WhatSheShowsIsExplainedUntilATap)
{
    unfinished({op_FreeChests});
    const auto chest = button({320, 800});
    guides.SetGuideWidget(GuidePlace::PointsChest, *chest);
    startAt(op_FreeChests, GuidePlace::PointsChest);
    advance(60);
    EXPECT_EQ(text("lab_dialogue"), GuideLT::GetDes(195));
    readAndTap();
    EXPECT_TRUE(guides.isGuide(GuidePlace::BackButton));
}

TEST_F(Guides, WhoGoesOnTappingHerWordsAwayTapsNothingUnderThem)
{
    const Vec2 underHer{320, 600}, elsewhere{320, 100};
    int bought = 0, others = 0;
    button(underHer, [&] { ++bought; });
    button(elsewhere, [&] { ++others; });
    unfinished({op_Mail});
    guides.startGuide(op_Mail);
    advance(1);
    // Nine taps see the guide to its end. Those that come after the last words fall on the same
    // spot, and they must not buy anything either.
    for (int taps = 0; taps < 9; ++taps)
        tapAt(underHer);
    ASSERT_FALSE(guides.isGuideing());
    EXPECT_EQ(bought, 0);
    // Just the spot he kept tapping is held back: another button works at once, and this one again
    // after a second's rest.
    tapAt(elsewhere);
    EXPECT_EQ(others, 1);
    advance(1);
    tapAt(underHer);
    EXPECT_EQ(bought, 1) << "the finger has rested";
}

TEST_F(Guides, NobodySpeaksOverWhatThePlayerHasJustGotAsLongAsHeSeesIt)
{
    const auto place = button({320, 600});
    // Hiding has to be the last case. `place` stays hidden after it, and a reward put there next
    // would not be seen at all.
    const std::pair<newGuideID, std::function<void()>> cases[] = {
        {op_Embassy, [&] { place->removeAllChildren(); }}, // it was cut short
        {op_Mail, [&] { place->setVisible(false); }}};     // a page hides it
    unfinished({op_Embassy, op_Mail});
    for (const auto &[guide, end] : cases) {
        const auto reward = make<Node>();
        place->addChild(reward);
        letSee(*reward);
        guides.startGuide(guide);
        advance(3);
        EXPECT_FALSE(shows("dialogueLayer"));
        end();
        advance(0.5);
        EXPECT_TRUE(shows("dialogueLayer"));
        readAndTap();
    }
}

TEST_F(Guides, NewsStandAboveWhatTheAdviserSays)
{
    unfinished({op_Task});
    newGuideMgr().startGuide(op_Task);
    global().gameStatus = gameStatusEnum::Home;
    bottomPopControl().setPopInfo("Quest done", "A reward is waiting.");
    advance(1);
    EXPECT_TRUE(shows("dialogueLayer"));
    EXPECT_GT(node("panel_news").worldBox().y, 0.9 * display().height);
}

TEST_F(Guides, ABubbleThatClosesDoesNotTakeTheNextOneWithIt)
{
    unfinished({op_Welcome, op_World});
    guides.initGuide();
    // This tap ends op_Welcome, and op_World opens its bubble while the old one is still closing.
    // If the closing one removed whatever bubble it found, op_World would have nothing left to tap
    // and could not reach the map button.
    readAndTap();
    ASSERT_TRUE(guides.isGuide(op_World, 1));
    readAndTap();
    EXPECT_TRUE(guides.isGuide(GuidePlace::MapButton));
}

TEST_F(Guides, OnlyTheHoleTakesATapAndItFollowsTheLatestLivingWidget)
{
    unfinished({op_World});
    std::string tapped;
    const auto older = button({100, 500}, [&] { tapped += "itself"; }), newer = button({500, 500});
    guides.SetGuideWidget(GuidePlace::MapButton, *older, [&] { tapped += "older"; });
    guides.SetGuideWidget(GuidePlace::MapButton, *newer, [&] { tapped += "newer"; });
    startAt(op_World, GuidePlace::MapButton);
    // The older button lies outside the hole, which is over the newer one, so neither its own
    // action nor the registered one may run.
    tapAt({100, 500});
    EXPECT_EQ(tapped, "");

    // With the newer widget gone, the older registration counts again. The button is moved as
    // well, to show that the hole follows it. The tap gives "older" and not "itself": the action
    // given to SetGuideWidget runs in place of the button's own.
    newer->removeFromParent();
    older->setPosition(200, 700);
    advance(0.1);
    tapAt({200, 700});
    EXPECT_EQ(tapped, "older");
    EXPECT_TRUE(guides.isWaitingFor(GuidePlace::MapButton));
}

TEST_F(Guides, TheShadeGoesWithAShortFadeAsItComes)
{
    unfinished({op_World});
    const auto place = button({100, 500});
    guides.SetGuideWidget(GuidePlace::MapButton, *place);
    startAt(op_World, GuidePlace::MapButton);
    advance(0.1);
    EXPECT_EQ(partBefore(), 1);
    tap("guide_tap");
    EXPECT_EQ(partBefore(), 1);
}

// Each of a list's rows says that it is there.
TEST_F(Guides, TheScreenAndTheBubbleMayComeInEitherOrderAndTheScreenManyTimes)
{
    unfinished({op_HeroSYN});
    const auto rowsAppear = [&] {
        for (int row = 0; row < 3; ++row)
            guides.stepDone(GuidePlace::MoreHeroes);
    };
    guides.SetGuideWidget(GuidePlace::MoreHeroes, *button({320, 600}));
    // At 0.0 the rows report right after the tap, at 2.0 when the next bubble has had time to
    // come. Both must lead to FirstShards, and three reports in a row must move the guide on by
    // one step, not three.
    for (const double later : {0.0, 2.0}) {
        startAt(op_HeroSYN, GuidePlace::MoreHeroes);
        advance(1);
        tap("guide_tap");
        advance(later);
        rowsAppear();
        advance(2);
        EXPECT_TRUE(guides.isGuide(GuidePlace::FirstShards)) << later;
    }
}

TEST_F(Guides, WhatNeverComesIsAskedForOnceMoreAndThenPassedOver)
{
    unfinished({op_World});
    guides.SetGuideWidget(GuidePlace::MapButton, *button({320, 500}));
    startAt(op_World, GuidePlace::MapButton);
    // A round lasts 16 seconds: after 14 the guide still waits, and in the last two it gives up.
    // The first time it points at the button again; the second time it goes on to the next words.
    for (int asked = 0; asked < 2; ++asked) {
        ASSERT_TRUE(guides.isGuide(GuidePlace::MapButton));
        tap("guide_tap");
        advance(14);
        EXPECT_TRUE(guides.isWaitingFor(GuidePlace::MapButton));
        advance(2);
    }
    EXPECT_EQ(guides.step().model, model_dialogue);
    EXPECT_FALSE(shows("btn_skip"));
}

TEST_F(Guides, GoOnThoughTheServerHasOnceFailedToSayWhatIsFinished)
{
    unfinished({op_World});
    guides.SetGuideWidget(GuidePlace::MapButton, *button({320, 500}));
    startAt(op_World, GuidePlace::MapButton);
    tap("guide_tap");
    ASSERT_TRUE(waitUntil([this] { return answer.active(); }, 16));
    // The request for the list is out and its reply is due in a tenth of a second. Ending the
    // subscription now loses that reply, and the guide must still ask for the button again.
    answer.end();
    EXPECT_TRUE(waitUntil([this] { return guides.isGuide(GuidePlace::MapButton); }, 17));
}

TEST_F(Guides, WhatCanNeverBeTappedIsPassedOverOnceNoWindowIsOpen)
{
    unfinished({op_World});
    startAt(op_World, GuidePlace::MapButton);
    screens().showMessage({.content = "No"});
    // No widget was registered for the map button, so the step can't be done. It stays for as long
    // as the message is open, here 20 seconds, and is passed over within two seconds of its
    // closing.
    advance(20);
    EXPECT_TRUE(guides.isGuide(GuidePlace::MapButton));
    tapAt(node("btn_left").worldBox().center());
    advance(2);
    EXPECT_EQ(guides.step().model, model_dialogue);
}

TEST_F(Guides, ARefusalCanBeClosedWhileTheGuideWaits)
{
    unfinished({op_World});
    guides.startGuide(op_World, stepsBefore(op_World, &GuideStep::model, model_wait));
    bool closed = false;
    screens().showMessage({.content = "No", .callback = [&] { closed = true; }});
    advance(2);
    tapAt(node("btn_left").worldBox().center()); // the guide's veil lets it through
    EXPECT_TRUE(closed);
}

TEST_F(Guides, AFeaturesGuideCanBeSkippedAtOnceButNotTheForges)
{
    unfinished({op_Forge, op_Mail});
    guides.startGuide(op_Forge);
    EXPECT_FALSE(shows("btn_skip"));
    // Another guide takes the place of op_Forge without finishing it. That is why op_Mail alone is
    // reported below, and op_Forge is still open.
    guides.startGuide(op_Mail);
    tap("btn_skip");
    advance(2);
    EXPECT_TRUE(scene->children().empty());
    EXPECT_EQ(reported, std::vector{op_Mail});
    EXPECT_FALSE(guides.getGuideIsFinish(op_Forge));
}

TEST_F(Guides, AGreyButtonIsOnlySpokenOf)
{
    unfinished({op_Hospital});
    const auto heal = button({320, 300});
    // A disabled button would not answer a tap through the hole, so no hole may open, and a tap on
    // the words ends the guide.
    heal->setEnabled(false);
    guides.SetGuideWidget(GuidePlace::HealButton, *heal);
    guides.startGuide(op_Hospital);
    advance(1);
    EXPECT_FALSE(shows("hole"));
    EXPECT_EQ(text("lab_dialogue"), GuideLT::GetDes(371));
    readAndTap();
    EXPECT_EQ(reported, std::vector{op_Hospital});
}

TEST_F(Guides, TheMinesWaitsUntilThereAreAllies)
{
    // The page without allies comes first, because a guide started by the other page would still
    // be running. The test starts no guide itself: the list's arrival has to do it.
    for (const auto &[page, hasAllies] :
         {std::pair{"city_gold_mine_alone", false}, {"city_gold_mine", true}}) {
        ASSERT_TRUE(showSamplePage(page));
        unfinished({op_GoldOre});
        advance(0.1);
        EXPECT_EQ(guides.isGuideing(), hasAllies);
    }
}

TEST_F(Guides, AJumpIntoAFinishedGuideEndsTheOneThatJumps)
{
    unfinished({op_CoinLottery});
    // Starts right at the jump. Its target was sent as finished, so there is nothing to jump into,
    // and the guide must end instead of hanging there.
    guides.startGuide(op_CoinLottery, stepsBefore(op_CoinLottery, &GuideStep::model, model_toStep));
    EXPECT_FALSE(guides.isGuideing());
}
