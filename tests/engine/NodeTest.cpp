/*
 * Exercises the node tree together with the stage that runs it: places and transforms, coming and
 * going, touches, timers and actions. The fixture shows a root of 640 by 960; a test hangs nodes
 * into it, then moves time with advance() and fingers with touch(). Callbacks write into strings,
 * counters or lists, so that both their number and their order can be compared. Many tests turn on
 * the difference between removal with cleanup, the default, and removeFromParent(false), after
 * which a node can come back with its timers and actions intact.
 */
#include "engine/tree/Node.h"
#include "engine/tree/Action.h"
#include "engine/tree/Stage.h"
#include <cmath>
#include <gtest/gtest.h>
#include <numbers>
#include <stdexcept>
#include <string>
#include <vector>

namespace
{

Ref<Node> box(double x, double y, double width, double height)
{
    auto node = make<Node>();
    node->setPosition(x, y);
    node->setSize(width, height);
    return node;
}

// Writes its callbacks down in one string, so a single comparison shows which came and in what
// order.
class Watched : public Node
{
public:
    std::string calls;

private:
    void onEnter() override { calls += "enter "; }
    void onExit() override { calls += "exit "; }
    void onCleanup() override { calls += "cleanup "; }
};

struct Scene : testing::Test {
    // The member scene is declared further down but is already made when this body runs.
    Scene() { stage().show(scene); }
    void tap(Vec2 point)
    {
        stage().touch(TouchPhase::Began, 0, point);
        stage().touch(TouchPhase::Ended, 0, point);
    }
    Ref<Node> scene = box(0, 0, 640, 960);
};

}

TEST_F(Scene, FindsPointsThroughTurnedAndScaledParents)
{
    // The child's 10 to the right becomes 20 by the scale and points down by the turn, hence y =
    // 100 - 20 = 80. Its 4 by 4 box covers x from 100 to 108 and y from 72 to 80, which holds
    // (104, 76) but not (96, 76).
    auto parent = box(100, 100, 50, 50), child = box(10, 0, 4, 4);
    parent->setRotation(90); // clockwise: right becomes down
    parent->setScale(2);
    scene->addChild(parent);
    parent->addChild(child);
    const Vec2 world = child->worldPoint({0, 0});
    EXPECT_NEAR(world.x, 100, 1e-9);
    EXPECT_NEAR(world.y, 80, 1e-9);
    EXPECT_NEAR(child->ownPoint(world).x, 0, 1e-9);
    EXPECT_TRUE(child->covers({104, 76}));
    EXPECT_FALSE(child->covers({96, 76}));
    // A scale of 0 has no inverse, so a point on the screen cannot be turned back into one of the
    // child's own.
    child->setScale({0, 1});
    EXPECT_FALSE(child->covers({96, 76})) << "seen from its edge, it covers nothing";
}

TEST_F(Scene, TellsANodeWhenItComesAndGoes)
{
    auto node = make<Watched>();
    node->addChild(make<Watched>());
    scene->addChild(node);
    // Without cleanup the node only exits. The later removal by default adds the cleanup, and the
    // child hears the same calls as its parent.
    node->removeFromParent(false);
    scene->addChild(node);
    node->removeFromParent();
    node->removeFromParent(); // harmless
    EXPECT_EQ(node->calls, "enter exit enter exit cleanup ");
    EXPECT_EQ(static_cast<Watched &>(*node->children()[0]).calls, "enter exit enter exit cleanup ");
}

TEST_F(Scene, MayRemoveANodeInsideItsOwnCallback)
{
    auto window = box(0, 0, 100, 100), button = box(0, 0, 100, 100);
    scene->addChild(window);
    window->addChild(button);
    int taps = 0;
    // A plain pointer, because a Ref held by the button's callback would close a ring: window,
    // button, callback, window.
    Node *raw = window.get();
    button->onTouch([&taps, raw](TouchPhase phase, const Touch &) {
        if (phase == TouchPhase::Ended) {
            raw->removeFromParent();
            // The removal may have let go of the window and the button, yet this line still uses
            // what the function captured. Whoever calls it has to keep it alive until it returns.
            ++taps;
        }
        return true;
    });
    // The test gives up its own references, so the tree holds the last ones when the tap comes.
    window = nullptr;
    button = nullptr;
    tap({50, 50});
    tap({50, 50});
    EXPECT_EQ(taps, 1);
}

TEST_F(Scene, LeavesNothingBehindOfANodeThatGoesAsItComes)
{
    struct Shy : Node {
        void onEnter() override { removeFromParent(); }
    };
    auto shy = make<Shy>(), child = make<Shy>();
    shy->addChild(child);
    scene->addChild(shy);
    EXPECT_FALSE(shy->isRunning());
    EXPECT_FALSE(child->isRunning());
    // The child would have removed itself too if it had been told to enter. That it still has its
    // parent shows that the entering stopped at shy.
    EXPECT_EQ(child->parent(), shy.get());
}

TEST_F(Scene, TellsWhenANodeIsGoneHoweverItGoes)
{
    // The functions take the Ref itself and not a copy, so the last case can let go of the test's
    // own hold on the node.
    struct Case {
        const char *name;
        void (*go)(Ref<Node> &);
    };
    for (const Case &c : std::initializer_list<Case>{
             {"removed", [](Ref<Node> &node) { node->removeFromParent(); }},
             {"with its parent", [](Ref<Node> &node) { node->parent()->removeFromParent(); }},
             {"taken out, then let go",
              [](Ref<Node> &node) {
                  node->removeFromParent(false);
                  node = nullptr;
              }},
         }) {
        SCOPED_TRACE(c.name);
        auto parent = make<Node>(), node = make<Node>();
        scene->addChild(parent);
        parent->addChild(node);
        int calls = 0;
        node->whenGone([&] { ++calls; });
        stage().advance(1);
        EXPECT_EQ(calls, 0);
        c.go(node);
        EXPECT_EQ(calls, 1);
        // Letting go of a node that has already been reported gone must not report it a second
        // time.
        node = nullptr;
        stage().advance(1);
        EXPECT_EQ(calls, 1);
    }
}

TEST_F(Scene, CallsEveryFrameWhileANodeIsShown)
{
    auto node = make<Node>();
    int frames = 0;
    // The node owns this function, so a Ref to itself in here would keep it alive for good; a
    // plain pointer does not.
    node->whileShown([&, raw = node.get()](double) {
        if (++frames == 3)
            raw->removeFromParent();
    });
    stage().advance(0.1);
    EXPECT_EQ(frames, 0);
    scene->addChild(node);
    stage().advance(0.1);
    stage().advance(0.1);
    // Two frames have been counted by now, and the next step adds none. Shown again, the function
    // gets its third call, removes the node and is not called in the step after.
    node->removeFromParent();
    stage().advance(0.1);
    EXPECT_EQ(frames, 2);
    scene->addChild(node); // it was cleaned up, and comes back all the same
    stage().advance(0.1);
    stage().advance(0.1);
    EXPECT_EQ(frames, 3);
}

TEST_F(Scene, EndsAnActionThatFailsAndNoOther)
{
    auto node = box(0, 0, 1, 1);
    scene->addChild(node);
    int calls = 0;
    // The error ends this action at its first call, so the second step does not reach it. The move
    // beside it goes its whole way to 10.
    node->run(during(1, [&](double) {
        ++calls;
        throw std::runtime_error("expected in this test");
    }));
    node->run(moveTo(1, {10, 0}));
    stage().advance(0.5);
    stage().advance(0.5);
    EXPECT_EQ(calls, 1);
    EXPECT_EQ(node->position().x, 10);
}

TEST_F(Scene, EndsTimersAndActionsWithTheCleanupOnly)
{
    auto node = box(0, 0, 1, 1);
    scene->addChild(node);
    int ticks = 0;
    node->every(1, [&] { ++ticks; });
    node->run(moveBy(2, {20, 0}));
    stage().advance(1);
    // At this moment one tick has come and the move is at 10 of 20. Off the stage the timer ticks
    // again but the move stands still, and it does its second half once the node is back.
    node->removeFromParent(false); // covered by another page: timers go on, movements wait
    stage().advance(1);
    EXPECT_EQ(ticks, 2);
    EXPECT_NEAR(node->position().x, 10, 1e-9);
    scene->addChild(node);
    stage().advance(1);
    EXPECT_NEAR(node->position().x, 20, 1e-9);
    node->removeFromParent();
    stage().advance(1);
    EXPECT_EQ(ticks, 3);
}

TEST_F(Scene, GivesATouchToTheForemostThatTakesIt)
{
    std::string log;
    // The name and the answer are captured by value, as they are gone when add() returns; the log
    // outlives the nodes' use of it and is captured by reference.
    const auto add = [&](const char *name, int order, bool takes) {
        auto node = box(0, 0, 100, 100);
        node->onTouch([&log, name, takes](TouchPhase phase, const Touch &) {
            if (phase == TouchPhase::Began)
                log += name;
            return takes;
        });
        scene->addChild(node, order);
        return node;
    };
    add("below ", 0, true);
    auto middle = add("middle ", 1, true);
    add("declines ", 2, false);
    // Higher orders are asked first. "declines" hears the touch and refuses it, "middle" takes it,
    // and "below" is then not asked.
    tap({10, 10});
    EXPECT_EQ(log, "declines middle ");
    log.clear();
    // A node that passes touches still takes its own, but those behind it are asked as well. An
    // invisible one, further down, is not asked at all.
    middle->setPassTouches(true);
    tap({10, 10});
    EXPECT_EQ(log, "declines middle below ");
    log.clear();
    middle->setVisible(false);
    tap({10, 10});
    EXPECT_EQ(log, "declines below ");
}

TEST_F(Scene, BeginsNoTouchInTheBordersOfAWideWindow)
{
    int touches = 0;
    auto waiting = box(-100, 0, 200, 100); // half beside the screen, as a panel that slides in
    // Returns the new count, which is not zero and so means that the touch is taken.
    waiting->onTouch([&](TouchPhase, const Touch &) { return ++touches; });
    scene->addChild(waiting);
    // The node covers this point, as it reaches from -100 to 100. It is the screen, beginning at
    // 0, that keeps the touch from starting.
    tap({-10, 50});
    EXPECT_EQ(touches, 0);
    stage().touch(TouchPhase::Began, 0, {10, 50});
    stage().touch(TouchPhase::Moved, 0, {-10, 50});
    EXPECT_EQ(touches, 2) << "a drag may leave the screen";
    stage().touch(TouchPhase::Ended, 0, {-10, 50});
}

TEST_F(Scene, LetsAParentTakeOverADrag)
{
    // claims() is asked about a move before the row hears of it. Once it answers true, the list
    // gets that move and those after it, and the row gets a Cancelled instead.
    struct List : Node {
        bool claims(TouchPhase phase, const Touch &touch) override
        {
            return phase == TouchPhase::Moved && touch.dragged();
        }
        bool touch(TouchPhase phase, const Touch &) override
        {
            moves += phase == TouchPhase::Moved;
            return true;
        }
        int moves = 0;
    };
    auto list = make<List>();
    list->setSize(100, 100);
    auto row = box(0, 0, 100, 100);
    std::vector<TouchPhase> seen;
    row->onTouch([&](TouchPhase phase, const Touch &) {
        seen.push_back(phase);
        return true;
    });
    list->addChild(row);
    scene->addChild(list);
    stage().touch(TouchPhase::Began, 0, {50, 50});
    // 5 units are not yet a drag, so the row still gets this move. At 15 the list takes over,
    // which leaves it two moves and the row no Ended.
    stage().touch(TouchPhase::Moved, 0, {50, 55});
    stage().touch(TouchPhase::Moved, 0, {50, 65});
    stage().touch(TouchPhase::Moved, 0, {50, 75});
    stage().touch(TouchPhase::Ended, 0, {50, 75});
    EXPECT_EQ(seen, (std::vector{TouchPhase::Began, TouchPhase::Moved, TouchPhase::Cancelled}));
    EXPECT_EQ(list->moves, 2);
}

TEST_F(Scene, RunsActionsInOrderAndHandsLeftTimeOn)
{
    auto node = box(0, 0, 1, 1);
    scene->addChild(node);
    std::string log;
    // The first step of 1 second spends 0.5 on the wait and hands the other 0.5 to the moves, so x
    // is 5. The next 0.5 ends them, and the calls after them take no time and run in the same
    // step.
    node->run(sequence(wait(0.5), call([&] { log += "a"; }), together(moveBy(1, {10, 0}), moveBy(1, {0, 10})),
                       call([&] { log += "b"; }), repeat(2, call([&] { log += "c"; }))));
    stage().advance(1); // half a second of the move is already over
    EXPECT_EQ(log, "a");
    EXPECT_NEAR(node->position().x, 5, 1e-9);
    stage().advance(0.5);
    EXPECT_EQ(log, "abcc");
    EXPECT_EQ(node->position(), (Vec2{10, 10}));
    EXPECT_FALSE(node->isActing());
}

TEST_F(Scene, BendsTheTimeOfAWholeSequence)
{
    auto node = box(0, 0, 1, 1);
    scene->addChild(node);
    // The curve bends the two seconds as one: at half time it gives sin(pi / 4), about 0.707, so x
    // is 14.14 and the second move is under way. Bending each move by itself would give 10 here.
    node->run(ease(Ease::SineOut, sequence(moveBy(1, {10, 0}), moveBy(1, {10, 0}))));
    stage().advance(1);
    EXPECT_NEAR(node->position().x, 20 * std::sin(std::numbers::pi / 4), 1e-6);
    stage().advance(1);
    EXPECT_NEAR(node->position().x, 20, 1e-6);
    EXPECT_FALSE(node->isActing());
}

TEST(Eases, BeginAt0AndEndAt1)
{
    // Counts through the values by number, so BounceOut has to stay the last one; an ease added
    // after it would not be checked.
    for (int e = 0; e <= int(Ease::BounceOut); ++e) {
        SCOPED_TRACE(e);
        EXPECT_NEAR(eased(Ease(e), 0), 0, 0.002);
        EXPECT_NEAR(eased(Ease(e), 1), 1, 0.002);
        EXPECT_NEAR(eased(Ease(e), 0.5), eased(Ease(e), 0.5 + 1e-7), 1e-4); // no jump in the middle
    }
}
