/*
 * Plays the real game from a script and prints times, processor use, memory or bytes read as it
 * goes. A script is a queue of steps: a frame callback tries the front one and drops it once it
 * returns true, so a step can act or wait for a condition without blocking the game. When the
 * queue is empty the app quits, which ends the trial.
 */
#include "tools/benchmark/trials.h"
#include "engine/app/App.h"
#include "engine/time/Scheduler.h"
#include "engine/tree/Stage.h"
#include "game/app/gallery/samplePages.h"
#include "game/app/runGame.h"
#include "game/core/gViewEvent.h"
#include "game/model/tasks/ToDoMgr.h"
#include "game/screens/goods/goodsPages.h"
#include "game/ui/ResLoadMgr.h"
#include "game/ui/pages.h"
#include "tools/benchmark/measure.h"
#include <ctime>
#include <deque>
#include <fstream>
#include <functional>
#include <iostream>
#include <map>
#include <memory>

namespace
{
// Each step is tried once a frame until it says that it is done; the next begins when that frame is drawn.
using Step = std::function<bool()>;
using Script = std::deque<Step>;

Step once(std::function<void()> action)
{
    // The comma runs the action and then yields true, so the step is done at its first try.
    return [action] { return action(), true; };
}

Step pause(double seconds)
{
    // The end is set at the first try, not when the script is built; otherwise all pauses would
    // start together.
    return [seconds, end = 0.0]() mutable {
        end = end > 0 ? end : clockSeconds() + seconds;
        return clockSeconds() >= end;
    };
}

void print(const std::string &name, double value)
{
    // endl flushes, so a reader at the other end of a pipe gets each line at once.
    std::cout << name << ' ' << std::to_string(value) << std::endl;
}

Step stamp(const std::string &name)
{
    // Two lines for each stamp: the shared clock, and the processor time this process has used so
    // far.
    return once([name] {
        print(name, clockSeconds());
        print(name + "_cpu", double(std::clock()) / CLOCKS_PER_SEC);
    });
}

Node *enterButton()
{
    // Serves as a step too: a null pointer counts as false, so the script waits until the button
    // exists.
    return stage().scene()->find("btn_enter_game");
}

Step touchEnter(TouchPhase phase)
{
    // The button is looked up when the step runs, and must exist by then; enter() waits for it
    // first.
    return once([phase] { stage().touch(phase, 0, enterButton()->worldBox().center()); });
}

// By this process, without what the system maps into memory.
double megabytesRead()
{
    std::ifstream file("/proc/self/io");
    std::string name;
    double bytes = 0;
    // The file's first line is "rchar:" with the bytes that read calls have returned; 25000000
    // gives 25.
    file >> name >> bytes;
    return bytes / 1e6;
}

// From the launcher into the city.
Script enter()
{
    // The empty first step lets one frame be drawn before "picture" is stamped. The press and the
    // release are separate steps, so they fall into different frames.
    return {
        once([] {}),
        stamp("picture"),
        enterButton,
        stamp("login"),
        once([] { print("login_read", megabytesRead()); }),
        [] { return enterButton()->isTouchEnabled(); },
        touchEnter(TouchPhase::Began),
        stamp("tap"),
        touchEnter(TouchPhase::Ended),
        [] { return stage().scene()->name() == "MainScene"; },
        stamp("city"),
    };
}

// ... and then to a page on which nothing moves but the gold, every six seconds.
Script visit()
{
    // The step with backToWindow is repeated each frame until the call returns false, so that
    // several windows can go one after another.
    const Script toThePage = {
        once([] { toDoMgr().tipTag = false; }), // the adviser would step in
        pause(4),
        [] { return !gViewEvent().backToWindow(); }, // what greets the player
        once([] { openPage(ShopBagPage); }),
        pause(3),
    };
    Script script = enter();
    script.insert(script.end(), toThePage.begin(), toThePage.end());
    // Both ends count: 11 seconds need the 12 stamps still0 to still11.
    for (int second = 0; second <= StillSeconds; ++second)
        script.insert(script.end(), {stamp("still" + std::to_string(second)), pause(1)});
    return script;
}

Script allPagesFiveTimes()
{
    // Shared, because the steps run long after this function has returned.
    const auto loaded = std::make_shared<bool>(false);
    Script script = {
        once([=] {
            resLoadMgr().ReloadBeginTexture({"main", "general"}, [=] { *loaded = true; });
        }),
        [=] { return *loaded; },
    };
    for (int round = 1; round <= 5; ++round) {
        for (const auto &[feature, pages] : samplePageNames())
            for (const std::string &page : pages) {
                script.push_back(once([page = page] { showSamplePage(page); }));
                // The empty steps only let frames pass, one for each.
                script.push_back(once([] {})); // it opens
                script.push_back(once([] {})); // it is filled
            }
        // Each round shows the same pages, so what grows from round to round is memory that was
        // not given back.
        script.push_back(once([round] { print("round" + std::to_string(round), megabytesInUse()); }));
    }
    return script;
}
}

int playTrial(const std::string &name, const std::vector<std::string> &options)
{
    // An unknown name makes at() throw before the game starts.
    static const std::map<std::string, Script (*)()> scripts = {
        {"enter", enter}, {"visit", visit}, {"pages", allPagesFiveTimes}};
    Script script = scripts.at(name)();
    // The callback holds the script by reference; both live here until runGame returns. At most
    // one step is done per frame.
    const Subscription frames = scheduler().everyFrame([&script](double) {
        if (script.empty())
            app().quit();
        else if (script.front()())
            script.pop_front();
    });
    return runGame(options);
}
