/*
 * Drives a whole game with random input and fails as soon as an error is caught or the screen has
 * taken no touch for twenty seconds of game time. One draw picks each deed, which is noted,
 * carried out through the stage and followed by a pause. A seed always gives the same series of
 * draws, but what they hit can still vary, as threads deliver pictures in real time. The latest
 * notes are printed with a failure.
 */
#include "engine/app/Display.h"
#include "engine/base/Log.h"
#include "engine/time/Scheduler.h"
#include "engine/tree/Stage.h"
#include "engine/widget/Widget.h"
#include "game/core/global.h"
#include "game/model/tasks/ToDoMgr.h"
#include "game/ui/effects/CloudLayer.h"
#include "support/GameWalk.h"
#include <algorithm>
#include <chrono>
#include <cstdlib>
#include <deque>
#include <map>
#include <random>
#include <string>
#include <thread>
#include <vector>

namespace
{
// Taps what can be tapped, drags, types, presses back and loses the line. Each seed is one player;
// RANDOM_SEED=100 in the environment sends others.
class RandomPlayer : public GameWalk, public testing::WithParamInterface<int>
{
protected:
    void step()
    {
        // Without a keyboard 0 to 75 taps a target, 76 to 81 any point, 82 to 90 drags, and 91 to
        // 99 goes back. One in sixty of these last cuts the line instead, some 1.5 times in 1000
        // steps. An open keyboard takes 0 to 69 for typing and leaves the rest as it is.
        const int what = below(100);
        if (stage().keyboard().isOpen() && what < 70)
            type();
        else if (what < 76)
            tapSomething();
        else if (what < 82)
            tapAnywhere();
        else if (what < 91)
            dragAnywhere();
        else if (below(60) > 0)
            pressBack();
        else
            loseTheLine();
        // One pause in twelve is long, so that slower things get their turn too.
        pass(below(12) ? 0.35 : 3);
    }

    // A wait overlay, or anything else that leaves the player no choice, lies over the screen.
    bool isDeaf() { return !global().btnStatus || reachable().size() < 2; }

    std::string lastSteps() const
    {
        std::string text;
        for (const std::string &each : steps)
            text += "\n  " + each;
        return text;
    }

    // Must stand before the generator, since members are initialised in the order of their
    // declaration and the seed reads it. With 100, player 3 gets seed 103; text that is no number
    // counts as 0.
    const char *const shift = std::getenv("RANDOM_SEED");
    std::mt19937 random{unsigned(GetParam() + (shift ? std::atoi(shift) : 0))};

private:
    // A plain remainder gives the same number with any standard library, which the standard
    // distributions don't promise. It needs at least one side, so callers check for an empty
    // choice first.
    int below(int sides) { return int(random() % unsigned(sides)); }
    Vec2 anywhere() { return {double(below(int(display().width))), double(below(int(display().height)))}; }

    void note(std::string what)
    {
        // Noted before the deed is done, so its line comes ahead of whatever the deed itself logs.
        logLine("random player: " + what);
        steps.push_back(std::move(what));
        if (steps.size() > 25)
            steps.pop_front();
    }
    // In long frames, and with time for the threads that fetch pictures and web pages.
    void pass(double seconds)
    {
        // 3 seconds become 12 frames of 0.25, and 0.35 seconds 4 frames of under 0.09.
        const int frames = seconds > 1 ? 12 : 4;
        for (int frame = 0; frame < frames; ++frame) {
            stage().advance(seconds / frames);
            std::this_thread::sleep_for(std::chrono::microseconds(isPlaying() ? 50 : 5000));
        }
    }
    bool isPlaying() const { return sceneName() == "MainScene" && !CloudLayer::isShown(); }

    // Those that no widget in front of them hides.
    static std::vector<Stage::Target> reachable()
    {
        // Relies on targets coming foremost first: only those earlier in the list can hide one. A
        // target counts as hidden when its centre is covered, even if its edges still show.
        const auto all = stage().targets();
        std::vector<Stage::Target> free;
        for (auto each = all.begin(); each != all.end(); ++each) {
            const bool hidden = std::any_of(all.begin(), each, [&](const Stage::Target &front) {
                return dynamic_cast<Widget *>(front.node) && !front.node->passesTouches() &&
                       front.place.contains(each->place.center());
            });
            if (!hidden)
                free.push_back(*each);
        }
        return free;
    }
    static std::string nameOf(const Node &node)
    {
        // Climbs until the name has three slashes, so it is mostly four names long. Nodes that
        // share such a path also share one count of taps.
        std::string name = node.name();
        for (const Node *above = node.parent(); above && std::ranges::count(name, '/') < 3;
             above = above->parent())
            if (!above->name().empty())
                name = above->name() + "/" + name;
        return name;
    }

    // He is curious: of three things he takes the one that he has tapped least.
    void tapSomething()
    {
        const auto choice = reachable();
        if (choice.empty())
            return tapAnywhere();
        std::string name;
        Vec2 place;
        for (int look = 0; look < 3; ++look) {
            const auto &[node, box] = choice[std::size_t(below(int(choice.size())))];
            // Less than, not equal: on a tie the earlier look stays. Counts of 4, 2 and 2 choose
            // the second. A name not met before enters the map with 0.
            if (look == 0 || tapped[nameOf(*node)] < tapped[name]) {
                name = nameOf(*node);
                place = box.center();
            }
        }
        ++tapped[name];
        note("tap " + name);
        touch({place});
    }
    void pressBack()
    {
        note("back");
        back();
    }
    void loseTheLine()
    {
        note("the line drops");
        server.dropLines();
    }
    void tapAnywhere()
    {
        const Vec2 place = anywhere();
        note("tap at " + std::to_string(int(place.x)) + ", " + std::to_string(int(place.y)));
        touch({place});
    }
    void dragAnywhere()
    {
        const Vec2 from = anywhere(), to = anywhere();
        note("drag");
        touch({from, (from + to) * 0.5, to});
    }
    void touch(const std::vector<Vec2> &way)
    {
        for (const Vec2 &point : way) {
            // Addresses are compared, as a drag may pass the same point twice. A tap has one point
            // and so goes from Began straight to Ended.
            stage().touch(&point == &way.front() ? TouchPhase::Began : TouchPhase::Moved, 0, point);
            stage().advance(0.05);
        }
        stage().touch(TouchPhase::Ended, 0, way.back());
    }
    void type()
    {
        // Among them are a number beyond 64 bits, format signs, a lone blank and writing from
        // right to left.
        constexpr const char *words[] = {
            "Saladin", "0", "7",         "350", "99999999999999999999", "-1", "%s %{name} %", "مرحبا", "你好",
            "😀",       " ", "#12 (1,1)", "../_"};
        const char *word = words[below(std::size(words))];
        note(std::string("type ") + word);
        stage().keyboard().type(word);
        if (below(3) == 0)
            stage().keyboard().enter();
    }

    std::deque<std::string> steps;
    std::map<std::string, int> tapped;
};
}

TEST_P(RandomPlayer, MeetsNoErrorAndNoDeadScreen)
{
    constexpr int Steps = 1000;
    constexpr double Patience = 20;
    std::string caught;
    // Set before the game starts, so errors on the way in count as well; they are reported after
    // the first step.
    onCaughtError([&](const CaughtError &error) { caught = error.message + "\n" + error.trace; });
    startAs(GetParam() % 2 ? "veteran" : "settled");
    enterGame();
    toDoMgr().tipTag = true;
    double heardAt = scheduler().now();
    for (int i = 0; i < Steps; ++i) {
        step();
        // Each step that ends with a free screen starts the wait anew, so only an unbroken deaf
        // stretch adds up to the limit.
        if (!isDeaf())
            heardAt = scheduler().now();
        ASSERT_EQ(caught, "") << "after" << lastSteps();
        ASSERT_LT(scheduler().now() - heardAt, Patience) << "no touch is taken after" << lastSteps();
    }
}

// The end is excluded: seeds 1 to 8, half of them veterans.
INSTANTIATE_TEST_SUITE_P(, RandomPlayer, testing::Range(1, 9));
