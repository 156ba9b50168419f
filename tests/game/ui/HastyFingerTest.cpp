/*
 * Sends touches to buttons and other controls on a simulated clock and counts those that reach a
 * handler. In each test a tap changes what lies under the finger, or starts an order, and the
 * following taps must be dropped or taken depending on their pace, on whether a price is involved
 * and on whether the answer can have been read. Answers come in two ways: buy() plans its own
 * after a set delay, while tests with an Overheard server send requests and give the replies by
 * hand. The clock moves only with the helpers, so the waits between taps are part of what is
 * tested.
 */
#include "engine/time/Scheduler.h"
#include "engine/tree/Action.h"
#include "engine/tree/Stage.h"
#include "engine/widget/Button.h"
#include "engine/widget/CheckBox.h"
#include "engine/widget/ScrollView.h"
#include "engine/widget/Slider.h"
#include "engine/widget/TextField.h"
#include "game/app/features.h"
#include "game/core/constants/objectCateID.h"
#include "game/core/global.h"
#include "game/core/net/Svrconn.h"
#include "game/core/tables/ItemLibClassify.h"
#include "game/model/goods/ItemCenter.h"
#include "game/model/goods/ItemMgr.h"
#include "game/screens/player/SkinStrip.h"
#include "game/screens/troops/CircleScroll.h"
#include "game/ui/WaitingView.h"
#include "game/ui/WindowBase.h"
#include "phone/ScreenTest.h"
#include "phone/waitUntil.h"
#include "proto/ShopPB.pb.h"
#include "proto/StoreHouse.pb.h"
#include "support/Overheard.h"
#include <functional>
#include <optional>

namespace
{
constexpr Vec2 Middle{320, 480};

struct HastyFingerTest : ScreenTest {
    // Raised by the handlers themselves, so a touch that is held back leaves it as it was. Tests
    // with several cases set it back to 0 for each.
    int taps = 0;
    // Read when the handler runs, so it has to be set before the tap that it is meant for.
    double answer = 0.2; // seconds that it takes

    HastyFingerTest()
    {
        installScreens();
        itemMgr().AddItem(GOLD, 1000);
    }
    // While the server answers, a veil lies over it.
    void buy()
    {
        // The tap is counted at once, but the gold goes and the order ends only after the delay.
        // The callback holds its own copy of the order's handle, as this function has long
        // returned by then.
        ++taps;
        const auto order = Wish::now();
        order->add(true);
        WaitingView::startWaiting();
        scene->after(answer, [order] {
            itemMgr().AddItem(GOLD, -10);
            order->end(true);
        });
    }
    static Ref<Button> priced(std::function<void()> tapped = nullptr)
    {
        auto button = make<Button>("", std::move(tapped));
        // This mark makes it a price. The picture has no say in it, which is why none is given
        // here.
        button->setPrice(true);
        return button;
    }
    // Adds the control centred on the place, above what was put there earlier, so the order of the
    // calls decides which one a tap meets first. The scene keeps it alive after the local handle
    // has gone; without another handle, the returned reference is good only until the control is
    // removed.
    template <class Control>
    Control &put(Ref<Control> control, Vec2 place = Middle)
    {
        control->setAnchor(0.5, 0.5);
        control->setPosition(place);
        scene->addChild(control);
        return *control;
    }
    static void storeComes()
    {
        tutorial::StoreHouseMsg nothing;
        // The store arrives library by library, so one empty answer is sent for each of them. The
        // same message serves for all, with only its category changed.
        for (const int library : ItemLibClassify::GetLibraryList()) {
            nothing.set_cate(library);
            serverSays(CMD_STORE_HOUSE, STC_REQUEST_ITEM_STORE_HOUSE_BACK, nothing);
        }
    }
    void tapOnAndOn(double rest = 0, Vec2 place = Middle)
    {
        for (int each = 0; each < 9; ++each) {
            tapAt(place);
            // This rest comes on top of the time that tapAt itself takes, so even with 0 the nine
            // taps are spread over a while.
            advance(rest);
        }
    }
};
}

TEST_F(HastyFingerTest, TappingOnAndOnPaysOnceHoweverLongTheAnswerTakes)
{
    put(priced([this] { buy(); }));
    // The second touch ends just before the veil has gone, begins on it and ends after it, or meets none.
    for (const double seconds : {0.4, 0.27, 0.1}) {
        answer = seconds;
        taps = 0;
        tapOnAndOn();
        EXPECT_EQ(taps, 1) << "with answers after " << seconds << " seconds";
        advance(1);
    }
    answer = 1.9;
    taps = 0;
    for (int each = 0; each < 5; ++each) {
        tapAt(Middle);
        advance(0.2);
    }
    EXPECT_EQ(taps, 1) << "the last tap came before he could see the answer";
    for (const double pace : {0.5, 0.7, 0.9}) {
        advance(2);
        answer = 5;
        taps = 0;
        // The answer takes 5 s and the tapping goes on until 5.8 s, so some taps fall after it.
        // They must not pay again either, as he has not paused since.
        for (const double end = scheduler().now() + 5.8; scheduler().now() < end; advance(pace))
            tapAt(Middle);
        EXPECT_EQ(taps, 1) << "nor does he stop at once who has tapped each " << pace << " s";
    }
}

TEST_F(HastyFingerTest, WhoTapsOnAndOnDoesNotTapAwayWhatHeHasPaidFor)
{
    put(priced([this] {
        buy();
        // Planned with the same delay as the answer, so what he has bought appears under his
        // finger just when the answer comes. Its handler raises the same counter: 1 is the
        // purchase, 2 is the later tap on the panel.
        scene->after(answer, [this] { put(make<Panel>("panel_slate.png")).onTap([this] { ++taps; }); });
    }));
    tapOnAndOn();
    EXPECT_EQ(taps, 1);
    advance(0.4);
    tapAt(Middle);
    EXPECT_EQ(taps, 2);
}

TEST_F(HastyFingerTest, WhoGoesOnTappingHitsNoButtonThatHasComeMeanwhile)
{
    put(make<Button>("btn_plus.png", [this] { ++taps; })); // "Train"
    // Lies on top of the first button and goes with the first tap. The other eight taps fall on
    // the button that this uncovers, and none of them may count.
    auto &upgrade = put(make<Button>("btn_green.png"));
    upgrade.onTap([&upgrade] { upgrade.removeFromParent(); });
    tapOnAndOn();
    EXPECT_EQ(taps, 0);
    advance(0.4);
    tapAt(Middle);
    EXPECT_EQ(taps, 1);
}

TEST_F(HastyFingerTest, OtherButtonsDoNotRestAsLongAsPricesAfterAnAnswer)
{
    auto &help = put(make<Button>("btn_green.png"));
    help.onTap([&] {
        WaitingView::startWaiting();
        scene->after(0.5, [&] {
            WaitingView::stopWaiting();
            help.setPicture("btn_plus.png"); // "Speed up" where he has asked for help
            help.onTap([this] { ++taps; });
        });
    });
    // The second tap falls into the wait of 0.5 s and does nothing. The third comes after it and
    // counts, although the button has a new picture and a new handler by then, because it is no
    // price.
    tapAt(Middle);
    advance(0.1);
    tapAt(Middle);
    advance(0.8);
    tapAt(Middle);
    EXPECT_EQ(taps, 1);
}

TEST_F(HastyFingerTest, WhereAListHasMovedUpASecondTapTakesNothingButWhoTapsOnMeansIt)
{
    struct Case {
        bool isPrice;
        double second, next; // seconds until the second tap, and until the one after it
        int taken;           // by ten taps
    };
    for (const Case &c : {Case{false, 0.2, 0.2, 7},
                          {false, 0.33, 0.33, 8},
                          {false, 0.6, 0.6, 9},
                          {false, 0.8, 0.8, 9},
                          {false, 0.95, 1.1, 10}, // no finger keeps even time
                          {false, 0.25, 1.6, 5},  // a double click for each thing
                          {false, 0.25, 1.2, 5},
                          {false, 0.7, 1.6, 5},
                          {true, 0.6, 0.6, 5}}) {
        SCOPED_TRACE(testing::Message() << c.isPrice << " " << c.second << " " << c.next);
        auto &use = put(make<Button>());
        use.setPrice(c.isPrice);
        use.setTakes(1);
        // The button stays where it is and only the thing that it takes changes, as when a list
        // moves up after a use: the first tap takes thing 1 and brings thing 2 under the finger.
        use.onTap([this, &use] { use.setTakes(++taps + 1); });
        advance(3);
        taps = 0;
        for (int tap = 0; tap < 10; ++tap) {
            stage().touch(TouchPhase::Began, 0, Middle);
            advance(0.07);
            stage().touch(TouchPhase::Ended, 0, Middle);
            // Both waits are measured from touch to touch, so the 0.07 s for which the finger was
            // down is taken off. The wait after the first tap of a pair is second, the one after
            // its second tap is next. With 0.25 and 1.6 the ten taps are five double clicks, and
            // each takes one thing, which makes 5.
            advance((tap % 2 ? c.next : c.second) - 0.07);
        }
        EXPECT_EQ(taps, c.taken);
        use.removeFromParent();
    }
}

TEST_F(HastyFingerTest, WhoDrumsOnAListThatCameToLightInsistsOnlyOnce)
{
    auto &use = put(make<Button>("btn_green.png"));
    use.setTakes(1);
    use.onTap([this, &use] { use.setTakes(++taps + 1); });
    auto &popup = put(make<Panel>("panel_slate.png"));
    popup.onTap([&popup] { popup.removeFromParent(); });
    advance(1);
    // The first tap removes the popup and the other eight find a list that has just come to light,
    // so nothing is used. No rest follows, yet the second round of nine must get through more than
    // three times: he has shown that he means it.
    tapOnAndOn();
    EXPECT_EQ(taps, 0);
    tapOnAndOn();
    EXPECT_GT(taps, 3);
}

TEST_F(HastyFingerTest, WhereAListMovesUpLateACalmFingerIsNotHeldUp)
{
    auto &use = put(make<Button>("btn_green.png"));
    use.setTakes(1);
    // The tap counts now, but the list moves up a second later. The next number is worked out at
    // the tap, so that the delayed call does not depend on the counter's value at that time. With
    // 1.6 s between the taps, each move is over before the finger comes back.
    use.onTap([&] { scene->after(1, [&use, next = ++taps + 1] { use.setTakes(next); }); });
    advance(3);
    for (int tap = 0; tap < 5; ++tap, advance(1.6))
        tapAt(Middle);
    EXPECT_EQ(taps, 5);
}

TEST_F(HastyFingerTest, WhoScrollsAListUsesWhatHeHasBroughtThereWithOneTap)
{
    auto &use = put(make<Button>("btn_green.png", [this] { ++taps; }));
    use.setTakes(1);
    tapAt(Middle);
    advance(5);
    // No tap has brought this change about, as the last one was 5 s ago. So 0.1 s is enough here,
    // while a change that follows his own tap makes the finger wait longer.
    use.setTakes(2); // it has come to rest only now
    advance(0.1);
    tapAt(Middle);
    EXPECT_EQ(taps, 2);
}

TEST_F(HastyFingerTest, WhoTapsAgainBeforeHeCanHaveSeenTheAnswerPaysOnce)
{
    put(priced([this] { buy(); }));
    for (const double seconds : {0.25, 0.3, 0.45}) {
        answer = seconds;
        taps = 0;
        tapAt(Middle);
        advance(seconds - 0.1);
        tapAt(Middle);
        EXPECT_EQ(taps, 1) << "the answer came after " << seconds << " s, 0.15 s before his finger";
        advance(2);
    }
}

TEST_F(HastyFingerTest, KnowsAPriceWhateverItLooksLike)
{
    auto &gift = put(make<Button>("btn_gold.png", [this] { ++taps; }));
    tapOnAndOn();
    EXPECT_EQ(std::exchange(taps, 0), 9) << "it is golden and costs nothing";
    gift.removeFromParent();
    // The reverse of the golden button: it looks like one that costs nothing, but priced() has
    // marked it, so only one of the nine taps counts.
    put(priced([this] { buy(); })).setPicture("btn_green.png");
    advance(3);
    tapOnAndOn();
    EXPECT_EQ(taps, 1);
}

TEST_F(HastyFingerTest, AnUnhurriedFingerBuysWithEachTap)
{
    put(priced([this] { buy(); }));
    for (const double seconds : {0.2, 0.6, 1.0, 2.0}) {
        answer = seconds;
        taps = 0;
        // The pause outlasts the answer by 0.55 s, whatever its delay: with 0.2 it is 0.75 s, with
        // 2.0 it is 2.55 s. That is time enough to see the answer, so no tap is lost.
        tapOnAndOn(seconds + 0.55);
        EXPECT_EQ(taps, 9) << "with answers after " << seconds << " seconds";
    }
}

TEST_F(HastyFingerTest, WhatStoodThereFromTheFirstTapOnTakesEach)
{
    const Vec2 beside = Middle + Vec2{70, 0};
    put(make<Button>("btn_plus.png", [this] { ++taps; }));
    put(priced([this] { buy(); }), beside);
    tapOnAndOn();
    // The price has been there since before the first tap, so drumming on its neighbour does not
    // hold it back: nine taps there and one here make 10.
    tapAt(beside);
    EXPECT_EQ(taps, 10);

    const auto music = make<CheckBox>("check_on.png", "check_off.png"),
               sounds = make<CheckBox>("check_on.png", "check_off.png");
    put(music, {100, 200}), put(sounds, {100, 270});
    tapAt(music->position()), tapAt(sounds->position());
    EXPECT_TRUE(music->isChecked() && sounds->isChecked());
    tapAt(sounds->position());
    EXPECT_FALSE(sounds->isChecked()) << "he has thought better of it";
}

TEST_F(HastyFingerTest, WhereHeHasNotTappedAPriceTakesHisFirstTap)
{
    const Vec2 menu{100, 800}, below{320, 200};
    auto &price = put(priced([this] { ++taps; }), below);
    put(make<Button>("btn_green.png", [&] { price.setPosition(Middle); }), menu);
    advance(1);
    // The finger goes down 250 to the right of the price's centre and both end up in the middle.
    // Lifting it there is no tap on the price. The price has also just arrived there, but as he
    // had not tapped that spot before, his next tap counts at once.
    stage().touch(TouchPhase::Began, 0, below + Vec2{250, 0});
    stage().touch(TouchPhase::Moved, 0, Middle);
    price.setPosition(Middle); // as a list does
    stage().touch(TouchPhase::Ended, 0, Middle);
    tapAt(Middle);
    EXPECT_EQ(taps, 1) << "he has only scrolled";

    price.setPosition(below);
    advance(1);
    // The menu moves the price to the middle, but he tapped the menu somewhere else, so the first
    // tap on the price is taken without a rest.
    tapAt(menu);
    tapAt(Middle);
    EXPECT_EQ(taps, 2) << "he knows what the menu brings";
}

TEST_F(HastyFingerTest, AClickThatBringsTheWindowBackPaysNothing)
{
    const Vec2 other{100, 200};
    put(priced([this] { ++taps; }));
    put(make<Button>("btn_green.png", [this] { ++taps; }), other);
    advance(2);
    // Stands for the moment in which the window comes back to the front. For a short while after
    // it a price takes no tap, not even the second one of a double click, while a button without a
    // price takes the first.
    stage().inFrontSince = scheduler().now();
    tapAt(Middle), tapAt(Middle);
    EXPECT_EQ(taps, 0) << "nor does a double click";
    advance(0.4);
    tapAt(Middle);
    EXPECT_EQ(taps, 1);

    stage().inFrontSince = scheduler().now();
    tapAt(other);
    EXPECT_EQ(taps, 2) << "what costs nothing takes it";
}

TEST_F(HastyFingerTest, ADoubleClickOnARowThatHasPassedOverItsListsEdgeHitsNothingThatComesThere)
{
    auto &list = put(make<ScrollView>(), Middle - Vec2{0, 150});
    list.setSize(400, 200);
    // The list's middle is at 330 and its height 200, so its edge is at 430. The tapped point at
    // 480 lies 50 beyond that and is still within the overhang of 100.
    list.setOverhang(100);
    const auto add = [&](const char *picture, std::function<void()> tapped) -> Button & {
        auto button = make<Button>(picture, std::move(tapped));
        button->setAnchor(0.5, 0.5);
        // The place is given in the scene's terms, and the content has its own, so it has to be
        // converted before the button goes in.
        button->setPosition(list.content().ownPoint(Middle));
        list.content().addChild(button);
        return *button;
    };
    add("btn_plus.png", [this] { ++taps; });
    auto &claim = add("btn_green.png", nullptr);
    claim.onTap([&claim] { claim.removeFromParent(); });
    advance(1);
    tapAt(Middle), tapAt(Middle);
    EXPECT_EQ(taps, 0);
    advance(1);
    tapAt(Middle);
    EXPECT_EQ(taps, 1);
}

TEST_F(HastyFingerTest, ACalmTapCountsThoughTheButtonChangesUnderIt)
{
    auto &button = put(make<Button>("btn_green.png", [this] { ++taps; }));
    advance(1);
    stage().touch(TouchPhase::Began, 0, Middle);
    button.setPicture("btn_plus.png");
    advance(0.1);
    stage().touch(TouchPhase::Ended, 0, Middle);
    EXPECT_EQ(taps, 1);

    const Vec2 other{100, 200};
    auto &help = put(make<Button>("btn_green.png", [this] { ++taps; }), other);
    advance(1);
    stage().touch(TouchPhase::Began, 0, other);
    // As with the picture above, the change comes between touch and lift, but now the tap is
    // dropped. A new look does not matter to a calm finger, while a new cost must have been seen
    // first.
    help.setPrice(true);
    advance(0.1);
    stage().touch(TouchPhase::Ended, 0, other);
    EXPECT_EQ(taps, 1) << "but he pays nothing that he hasn't seen";
}

TEST_F(HastyFingerTest, WhatHasComeOrChangedSinceTakesNoneUntilTheFingerRests)
{
    auto &button = put(make<Button>("btn_green.png"));
    button.setText("Train 9");
    // The first two taps leave "Train 8" and the third one "Dismiss". A new figure in the same
    // words does not stop him, but new words do, so the other six of the nine taps are dropped.
    button.onTap([&] { button.setText(++taps < 3 ? "Train 8" : "Dismiss"); });
    tapOnAndOn();
    EXPECT_EQ(std::exchange(taps, 0), 3) << "it says something else now";

    advance(1);
    button.onTap([&] {
        ++taps;
        button.setPrice(true);
    });
    tapOnAndOn();
    EXPECT_EQ(taps, 1) << "it costs something now";

    advance(1);
    auto &popup = put(make<Panel>("panel_slate.png"));
    popup.onTap([&popup] { popup.removeFromParent(); });
    tapOnAndOn();
    EXPECT_EQ(taps, 1) << "it has come to light with the popup's end";
    advance(1);
    tapAt(Middle);
    EXPECT_EQ(taps, 2);

    button.setPrice(false);
    button.onTap([&] {
        // This counts the tap by itself and starts a wait of 1.9 s. The price mark is set in the
        // same moment, so the change happens while he cannot yet see the answer, and the rest of
        // the nine taps must not pay.
        buy();
        button.setPrice(true);
    });
    answer = 1.9;
    taps = 0;
    advance(1);
    tapOnAndOn();
    EXPECT_EQ(taps, 1) << "it has changed while he taps on and waits";
}

TEST_F(HastyFingerTest, WhoTapsOnWhileAWindowOpensUnderHisFingerHitsNothingInIt)
{
    put(make<Button>("btn_green.png"));
    advance(1);
    tapAt(Middle);
    // The finger goes down before the window exists and is lifted when the button already lies
    // under it. Neither this lift nor the tap 0.2 s later may reach the button, and only after
    // another second is it free.
    stage().touch(TouchPhase::Began, 0, Middle);
    const auto window = make<WindowBase>(WindowFrame());
    window->open();
    const auto button = make<Button>("btn_plus.png", [this] { ++taps; });
    button->setPosition(Middle);
    window->addChild(button, 1);
    advance(0.05);
    stage().touch(TouchPhase::Ended, 0, Middle);
    advance(0.2);
    tapAt(Middle);
    EXPECT_EQ(taps, 0);
    advance(1);
    tapAt(Middle);
    EXPECT_EQ(taps, 1);
}

TEST_F(HastyFingerTest, ADoubleClickChoosesNothingOnThePageThatItOpens)
{
    const auto slider = make<Slider>();
    slider->onChange([this](int) { ++taps; });
    const auto field = make<TextField>();
    field->setSize(200, 60);
    field->onEvent([this](TextEvent) { ++taps; });
    const auto wheel = make<CircleScroll>(Size{400, 400});
    for (int head = 0; head < 3; ++head) {
        wheel->pushItem(make<Panel>("panel_slate.png"));
        wheel->children().back()->setSize(100, 100);
    }
    wheel->setSelectCallBack([this](int position) { taps += position == 2; });
    const auto strip = make<SkinStrip>(Size{580, 100}, ExteriorKind::IconType);
    strip->onChoose([this] { ++taps; });
    // The control is shifted by this much against the tapped point, so that an item other than the
    // one in its middle lies under the finger and can be chosen. The wheel thus stands at 410, 318
    // and the strip at 204, 480.
    const Vec2 second{-90, 162}, next{116, 0}; // from the wheel's and the strip's middle
    for (const auto &[control, place] : {std::pair<Ref<Node>, Vec2>{slider, Middle},
                                         {field, Middle},
                                         {wheel, Middle - second},
                                         {strip, Middle - next}}) {
        auto &door = put(make<Button>("btn_green.png"));
        door.onTap([&] {
            door.removeFromParent();
            put(control, place);
        });
        advance(1);
        tapAt(Middle), tapAt(Middle);
        EXPECT_EQ(taps, 0);
        advance(1);
        tapAt(Middle);
        EXPECT_GT(std::exchange(taps, 0), 0) << "now he means it";
        control->removeFromParent();
        // Cleared once more after the control has gone, so that an event raised by its removal
        // cannot spoil the next control's check for 0.
        taps = 0;
    }
}

// It may have been obeyed, and he learns so when all that he owns has come anew.
TEST_F(HastyFingerTest, WhatALostOrderHasBroughtIsReadBeforeItIsGivenAgain)
{
    const Overheard server;
    itemCenter();
    global().gameStatus = gameStatusEnum::Home;
    double tapped = 0;
    auto &button = put(make<Button>("btn_plus.png", [&tapped] { tapped = scheduler().now(); }));
    struct Case {
        bool isPrice, walks; // he taps elsewhere, too
        double storeComes, rests;
    };
    // The last number is how long the button rests once the line is back. That is a second more
    // than the store takes, as with 0.3 and 1.3 or 3 and 4. Tapping elsewhere frees a plain button
    // at once, but not a price. In the last case the store is due after 99 s, which the loop does
    // not wait for, so the price has to come free by itself after about 15 s.
    for (const Case &c : {Case{false, false, 0.3, 1.3},
                          {false, false, 3, 4},
                          {false, true, 3, 0},
                          {true, true, 3, 4},
                          {true, true, 99, 15}}) {
        SCOPED_TRACE(testing::Message() << c.isPrice << " " << c.storeComes);
        button.setPrice(c.isPrice, "btn_plus.png");
        advance(1);
        tapAt(Middle);
        send(CMD_SHOP_MODULE, CTS_REQUEST_SHOP_BUY);
        svrconn().close();
        itemCenter().ReqInitGameData(); // the line is back
        const double back = scheduler().now();
        const Subscription store = scheduler().after(c.storeComes, storeComes);
        // The tap before the line broke was earlier than back, so the loop runs until the handler
        // is called again. The limit of 30 s ends it if that does not happen.
        while (tapped < back && scheduler().now() < back + 30) {
            if (c.walks)
                tapAt({100, 100});
            tapAt(Middle);
            advance(0.4);
        }
        EXPECT_NEAR(tapped - back, c.rests + 0.25, 0.3);
    }
}

// There he may mean what he has got. Elsewhere he goes on at once.
TEST_F(HastyFingerTest, WithoutASignAPriceRestsWhereHeHasPaidUntilHeHasReadTheAnswer)
{
    const Overheard server;
    const Vec2 other{100, 200};
    put(priced([this] { ++taps, send(CMD_SHOP_MODULE, CTS_REQUEST_SHOP_BUY); }));
    put(priced([this] { ++taps; }), other);
    const auto tapsOn = [this](Vec2 place) {
        taps = 0;
        tapAt(place);
        return taps;
    };
    const auto answer = [this] {
        advance(0.5);
        serverSays(CMD_SHOP_MODULE, STC_REQUEST_SHOP_BUY_BACK, tutorial::ShopPB());
        advance(0.5);
    };
    EXPECT_TRUE(tapsOn(Middle));
    answer();
    EXPECT_TRUE(tapsOn(other)) << "he buys one thing after the other";
    advance(1);
    EXPECT_TRUE(tapsOn(Middle));
    advance(0.5);
    EXPECT_TRUE(tapsOn(Middle)) << "he goes back, as nothing seems to have changed";
    // His second tap has reached the handler, yet only one order is under way, because the same
    // request is not sent again while its answer is due. So he pays once.
    EXPECT_EQ(svrconn().orders().size(), 1u);
    answer();
    // As long after the answer as the tap on the other price above, which was taken. The
    // difference is the place: here he has paid, and here he has to read first.
    EXPECT_FALSE(tapsOn(Middle)) << "he hasn't read the answer";
    advance(0.7);
    EXPECT_TRUE(tapsOn(Middle));
}

// The same order isn't sent again, so its answer is as late as it was.
TEST_F(HastyFingerTest, WhoTapsOnceMoreJustBeforeALateAnswerStillReadsIt)
{
    const Overheard server;
    put(priced([this] { ++taps, send(CMD_SHOP_MODULE, CTS_REQUEST_SHOP_BUY); }));
    tapAt(Middle);
    advance(1.4);
    tapAt(Middle);
    EXPECT_EQ(taps, 2);
    serverSays(CMD_SHOP_MODULE, STC_REQUEST_SHOP_BUY_BACK, tutorial::ShopPB());
    advance(0.3);
    tapAt(Middle);
    EXPECT_EQ(taps, 2) << "he would pay for another one";
    advance(0.7);
    tapAt(Middle);
    EXPECT_EQ(taps, 3);
}

// The page has closed at once, and the list that was under it opens the next one.
TEST_F(HastyFingerTest, WhoDrumsOnAPriceBuysNothingElseWhileItsAnswerIsUnderWay)
{
    const Overheard server;
    // Lies under the price that closes itself, so taps that go on after the order may open new
    // prices from here. Only these raise the counter, and as no answer is ever given, none of them
    // may be bought.
    put(make<Panel>("panel_slate.png")).onTap([this] { put(priced([this] { ++taps; })); });
    auto &price = put(priced());
    price.onTap([&price] {
        send(CMD_SHOP_MODULE, CTS_REQUEST_SHOP_BUY);
        price.removeFromParent();
    });
    tapOnAndOn();
    EXPECT_EQ(taps, 0);
}

TEST_F(HastyFingerTest, PricesDoNotWaitForWhatAPageOnlyAsks)
{
    const Overheard server;
    // This one only asks for data and orders nothing, so there is no answer to wait for and each
    // of the nine taps counts, though the server never replies.
    put(priced([this] { ++taps, fetch(CMD_SHOP_MODULE, CTS_GET_GROWPLAN_DATA); }));
    tapOnAndOn(0.5);
    EXPECT_EQ(taps, 9);
}

TEST_F(HastyFingerTest, APriceThatComesToLightWhereHeTapsIsReadFirst)
{
    for (const double pace : {0.0, 0.2, 0.5}) {
        SCOPED_TRACE(pace);
        taps = 0;
        auto &price = put(priced([this] { ++taps; }));
        auto &words = put(make<Button>("btn_green.png"));
        words.onTap([&] { words.run(sequence(wait(0.4), vanish())); }); // a speaker takes his time to leave
        advance(2);
        tapAt(Middle);
        const double read = scheduler().now() + 0.9;
        // With a pace of 0 the loop comes to an end only because tapAt itself lets time pass.
        while (scheduler().now() < read) {
            tapAt(Middle);
            EXPECT_EQ(taps, 0);
            advance(pace);
        }
        // The last round has already waited for one pace, so taking it off gives the same pause of
        // 0.6 s before the tap that has to count.
        advance(0.6 - pace);
        tapAt(Middle);
        EXPECT_EQ(taps, 1) << "now he has seen it for a second";
        price.removeFromParent();
    }
}

TEST_F(HastyFingerTest, APriceShakesItsHeadAtATapThatComesTooSoon)
{
    const Button *price = nullptr;
    put(make<Button>("btn_green.png", [&] { price = &put(priced([this] { ++taps; })); }));
    tapAt(Middle);
    advance(0.2);
    for (int drummed = 0; drummed < 3; ++drummed) {
        stage().touch(TouchPhase::Began, 0, Middle);
        stage().touch(TouchPhase::Ended, 0, Middle);
        // Each touch has to start a new shake, also while the one before may still be going on.
        // The swing can go to either side, hence the absolute value. Afterwards the price must
        // stand straight again, so repeated shakes may not add up.
        EXPECT_TRUE(waitUntil([&] { return std::abs(price->rotation()) > 1; }, 0.3));
    }
    advance(0.3);
    EXPECT_NEAR(price->rotation(), 0, 1e-9);
    EXPECT_EQ(taps, 0);
}

TEST_F(HastyFingerTest, ASteadyFingerPaysWithItsFirstTapAfterASecond)
{
    for (const double answered : {0.0, 0.3}) // his first tap opens the page, or asks for it
        for (double pace = 0.5; pace < 1.25; pace += 0.1) {
            SCOPED_TRACE(testing::Message() << "a tap each " << pace << " s, answered after " << answered);
            taps = 0;
            auto &button = put(make<Button>("btn_green.png"));
            auto &price = put(priced([this] { ++taps; }));
            // Hidden at first, so that the tap reaches the button below although the price was put
            // on top of it.
            price.setVisible(false);
            std::optional<double> seen;
            button.onTap([&] {
                if (answered)
                    WaitingView::startWaiting();
                button.after(answered, [&] {
                    WaitingView::stopWaiting();
                    price.setVisible(true);
                    seen = scheduler().now();
                });
            });
            advance(2);
            // The age of the price is taken before each touch. Below 0.8 s nothing may be paid,
            // from there to 1.1 s both outcomes are allowed, and the tap that ends the loop must
            // have paid at the latest. With a pace of 0.5 and no delay, the touches come about
            // 0.38, 0.88 and 1.38 s after the price: the first must fail, and by the last one he
            // has paid.
            for (double since = 0; since < 1.1;) {
                since = seen ? scheduler().now() - *seen : 0;
                stage().touch(TouchPhase::Began, 0, Middle);
                advance(0.12);
                stage().touch(TouchPhase::Ended, 0, Middle);
                advance(pace - 0.12);
                if (since < 0.8)
                    EXPECT_EQ(taps, 0) << "after " << since << " s";
            }
            EXPECT_GE(taps, 1);
            button.removeFromParent(), price.removeFromParent();
        }
}

// "Unlock" on a chest, which then opens for gold, or a free draw, whose hero he taps away.
TEST_F(HastyFingerTest, WhoTapsOnAtWhatWasFreePaysNothingUntilHisFingerRests)
{
    for (const bool brings : {false, true})
        for (const double pace : {0.4, 0.5, 0.65, 0.8}) {
            SCOPED_TRACE(testing::Message() << "a tap each " << pace << " s, with a popup: " << brings);
            taps = 0;
            auto &button = put(make<Button>("btn_green.png"));
            button.onTap([&] {
                // The first tap is free and turns the same button into a price. Only the handler
                // set next raises the counter, so it counts purchases alone and has to stay at 0
                // for the whole 2.9 s of tapping, with a popup to remove or without.
                button.setPrice(true);
                button.onTap([this] { ++taps; });
                if (!brings)
                    return;
                auto &popup = put(make<Panel>("panel_slate.png"));
                popup.onTap([&popup] { popup.removeFromParent(); });
            });
            for (const double end = scheduler().now() + 2.9; scheduler().now() < end; advance(pace - 0.3))
                tapAt(Middle);
            EXPECT_EQ(taps, 0);
            // Half a second without a touch is the rest that frees the price. After it he may go
            // on quickly, and each of the nine taps buys.
            advance(0.5);
            tapOnAndOn(0.3);
            EXPECT_EQ(taps, 9) << "now he buys one after the other";
            button.removeFromParent();
        }
}

TEST_F(HastyFingerTest, WhileAnAnswerIsAwaitedAnotherFingerThatWasDownGivesNoOrder)
{
    const Vec2 other{100, 200};
    answer = 1;
    put(make<Button>("btn_green.png", [this] { buy(); }));
    put(make<Button>("btn_green.png", [this] { buy(); }), other);
    // This finger is down before the order is given and is lifted while the wait of 1 s is on. Its
    // button never changed, so only the wait can be the reason for dropping it.
    stage().touch(TouchPhase::Began, 1, other);
    tapAt(Middle);
    stage().touch(TouchPhase::Ended, 1, other);
    EXPECT_EQ(taps, 1);
}

TEST_F(HastyFingerTest, WhatLiesUnderTheSignOfAWaitIsRead)
{
    put(make<Button>("btn_green.png")).onTap([this] {
        // The price is there before the sign of the wait covers it, and the time for reading it
        // counts from then, not from the end of the wait.
        put(priced([this] { ++taps; }));
        WaitingView::startWaiting(nullptr, 1);
    });
    tapAt(Middle);
    advance(0.75);
    tapAt(Middle);
    EXPECT_EQ(taps, 1) << "it has been there for a second";
}

TEST_F(HastyFingerTest, WhoTapsOneThingAfterTheOtherAwayIsHeard)
{
    // Three crosses lie on one another, and each tap uncovers the next. Unlike other things that
    // come to light under a finger, they take the tap at once: three of the nine close them, and
    // the other six find nothing.
    for (int window = 0; window < 3; ++window) {
        Button &cross = put(make<Button>("btn_close.png"));
        cross.onTap([this, &cross] {
            ++taps;
            cross.removeFromParent();
        });
    }
    tapOnAndOn();
    EXPECT_EQ(taps, 3);
}

// He has paid in the middle, with an answer on its way, and does something else, too.
TEST_F(HastyFingerTest, WhateverHeDoesMeanwhileHePaysOnceForWhatHeHasNotSeenComing)
{
    const Overheard server;
    const Vec2 other{100, 200};
    const auto buys = [this](int goods) {
        return [this, goods] {
            tutorial::ShopPB order;
            // The number of the goods makes two orders different. The price in the middle always
            // sends 1 and the button beside it 2, so neither can pass for a repeat of the other.
            order.set_shopid(goods);
            ++taps, send(CMD_SHOP_MODULE, CTS_REQUEST_SHOP_BUY, order);
        };
    };
    const auto isTaken = [this](Vec2 place) {
        taps = 0;
        tapAt(place);
        return taps > 0;
    };
    const auto answer = [] { serverSays(CMD_SHOP_MODULE, STC_REQUEST_SHOP_BUY_BACK, tutorial::ShopPB()); };
    put(priced(buys(1)));
    auto &beside = put(priced(), other);
    struct Case {
        const char *name;
        bool isPrice;
        std::function<void()> orders;
    };
    for (const Case &c : {Case{"a question", true, [] {}},
                          {"another order", false, buys(2)},
                          {"another price", true, buys(2)}}) {
        SCOPED_TRACE(c.name);
        beside.setPrice(c.isPrice);
        beside.onTap(c.orders);
        advance(1.1);
        EXPECT_TRUE(isTaken(Middle));
        advance(1);
        tapAt(other);
        // Read after the tap on the other button, so an order sent there is already included. What
        // is checked below is only that the second tap in the middle adds none.
        const auto underWay = svrconn().orders().size();
        advance(1);
        EXPECT_TRUE(isTaken(Middle)) << "nothing has changed";
        EXPECT_EQ(svrconn().orders().size(), underWay) << "he pays twice";
        answer();
        advance(0.2);
        EXPECT_FALSE(isTaken(Middle)) << "he hasn't read the answer";
        advance(1);
        // An answer settles one order, so where two are under way a second one is needed. An order
        // left over would still hold back the prices in the next case.
        while (!svrconn().orders().empty())
            answer();
        advance(1);
    }
}
