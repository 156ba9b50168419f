/*
 * Tests the App's loop with functions that stand in for SDL's own. Events come from a queue, and
 * while rate is set, time moves only when a picture is presented or the program rests. Without
 * queued events or a rate, calls go on to SDL. play() runs an App through a list of events up to a
 * quit; the first test steers its own App by actions on the stage.
 */
#include "engine/app/App.h"
#include "engine/app/Display.h"
#include "engine/tree/Action.h"
#include "engine/tree/Stage.h"
#include "engine/widget/Panel.h"
#include "engine/widget/TextField.h"
#include <SDL.h>
#include <algorithm>
#include <cmath>
#include <deque>
#include <dlfcn.h>
#include <functional>
#include <gtest/gtest.h>
#include <optional>
#include <vector>

// What player and desktop do. SDL takes no text from a program in every release.
static std::deque<SDL_Event> events;

// A clock that nothing else moves, and a screen on which each picture waits until the one before it is seen.
// Nobody waits for one of 0 pictures a second.
static std::optional<double> rate;
// All in seconds. lastSeen is when the latest picture reaches the screen, so it may lie ahead of
// now.
static double now = 0, lastSeen = 0, rested = 0;
static int pictures = 0;

// They stand before SDL's own.
template <class Function>
static Function *usual(const char *name)
{
    // RTLD_NEXT finds the definition that comes after this one; a plain call by name would end up
    // here again.
    return reinterpret_cast<Function *>(dlsym(RTLD_NEXT, name));
}
extern "C" int SDL_PollEvent(SDL_Event *event)
{
    if (events.empty())
        return usual<decltype(SDL_PollEvent)>("SDL_PollEvent")(event);
    *event = events.front();
    events.pop_front();
    return 1;
}
extern "C" void SDL_RenderPresent(SDL_Renderer *renderer)
{
    if (!rate)
        return usual<decltype(SDL_RenderPresent)>("SDL_RenderPresent")(renderer);
    constexpr double Work = 0.0007;
    now = std::max(now + Work, lastSeen);
    // A picture is seen one beat after the later of lastSeen and the screen's last beat. At 60 a
    // second and now = 0.020, floor(1.2) / 60 is 0.0167, so it is seen at 0.0333.
    if (*rate > 0)
        lastSeen = std::max(lastSeen, std::floor(now * *rate) / *rate) + 1 / *rate;
    ++pictures;
}
extern "C" void SDL_Delay(Uint32 milliseconds)
{
    if (!rate)
        return usual<decltype(SDL_Delay)>("SDL_Delay")(milliseconds);
    // The clock jumps instead of sleeping, so seconds of play cost only their computing.
    now += milliseconds / 1000.0;
    rested += milliseconds / 1000.0;
}
extern "C" Uint64 SDL_GetPerformanceCounter()
{
    if (!rate)
        return usual<decltype(SDL_GetPerformanceCounter)>("SDL_GetPerformanceCounter")();
    // In SDL's own ticks, so that dividing by its frequency gives now again.
    return Uint64(now * double(SDL_GetPerformanceFrequency()));
}

namespace
{
SDL_Event focus(SDL_WindowEventID change)
{
    return {.window = {.type = SDL_WINDOWEVENT, .event = Uint8(change)}};
}

SDL_Event finger(SDL_EventType phase)
{
    return {.tfinger = {.type = phase, .x = 0.5F, .y = 0.5F}};
}

SDL_Event composes(const char *text, Uint32 window)
{
    // In SDL, 0 is the id of no window.
    SDL_Event event{.edit = {.type = SDL_TEXTEDITING, .windowID = window}};
    SDL_strlcpy(event.edit.text, text, sizeof event.edit.text);
    return event;
}

SDL_Event types(const char *text)
{
    SDL_Event event{.text = {.type = SDL_TEXTINPUT}};
    SDL_strlcpy(event.text.text, text, sizeof event.text.text);
    return event;
}

// Until all of that has happened.
void play(std::deque<SDL_Event> all, const std::function<void()> &start)
{
    SDL_SetHint(SDL_HINT_VIDEODRIVER, "dummy");
    events = std::move(all);
    // The quit must come last, as it ends run().
    events.push_back({SDL_QUIT});
    App().run({}, start);
}
}

TEST(App, MovesInEachPictureOfAFastScreenAlsoAfterARest)
{
    // SDL reads such hints when it starts its video and makes a renderer, so they are set before
    // there is an App.
    SDL_SetHint(SDL_HINT_VIDEODRIVER, "offscreen");
    SDL_SetHint(SDL_HINT_RENDER_DRIVER, "software");
    SDL_SetHint(SDL_HINT_FRAMEBUFFER_ACCELERATION, "0");
    App app;
    app.run({}, [&app] {
        const auto box = make<Panel>();
        box->setSize(100, 100);
        box->setBackColor(White);
        stage().show(box);
        std::vector<ActionPtr> turns;
        for (const double each : {60, 75, 165, 240, 0}) {
            turns.push_back(call([each] { rate = each; }));
            turns.push_back(wait(2));
            // Counts from here on only, so that the rest of two seconds doesn't enter into the
            // result.
            turns.push_back(call([] { pictures = 0, rested = 0; }));
            turns.push_back(moveBy(1, {100, 0}));
            turns.push_back(call([each] {
                // At 165 a second, the move of one second must bring more than 148 pictures. At 0
                // the screen holds nobody up, so the App has to rest by itself for more than half
                // of that second.
                EXPECT_GT(pictures, 0.9 * each);
                EXPECT_TRUE(each > 0 || rested > 0.5) << "the processor rests, too";
            }));
        }
        // A finger is heard less often than such a screen takes a picture.
        turns.push_back(call([] { rate = 240, pictures = 0; }));
        // A hundred jumps, 8 ms apart, take at least 0.8 seconds. Nearly each of them must be seen
        // in a picture of its own.
        turns.push_back(repeat(100, sequence(wait(0.008), moveBy(0, {1, 0}))));
        turns.push_back(call([] { EXPECT_GT(pictures, 90); }));
        turns.push_back(call([&app] { app.quit(); }));
        rate = 60;
        box->run(sequence(std::move(turns)));
    });
    // The rate holds for the whole program; left set, it would put later tests on this clock, too.
    rate.reset();
}

TEST(App, TakesNoTapFromAFingerThatTheDesktopHasTaken)
{
    int taps = 0;
    play({finger(SDL_FINGERDOWN), focus(SDL_WINDOWEVENT_FOCUS_LOST), finger(SDL_FINGERUP),
          finger(SDL_FINGERDOWN), finger(SDL_FINGERUP)},
         [&] {
             const auto field = make<Panel>();
             // As large as the display, so that the finger in its middle meets it.
             field->setSize(display().width, display().height);
             field->onTap([&] { ++taps; });
             stage().show(field);
         });
    EXPECT_EQ(taps, 1);
}

TEST(App, KeepsAWordOnceThatWasBegunBeforeALookAtAnotherWindow)
{
    std::deque<SDL_Event> all;
    // Both ways are played one after the other in the same field, and each must add 城 only once,
    // followed by 堡.
    for (const SDL_Event &then :
         {types("城"), composes("", 0)}) // some input methods type it, others forget it
        for (const SDL_Event &each :
             {composes("城", 1), focus(SDL_WINDOWEVENT_FOCUS_LOST), composes("", 0), then,
              focus(SDL_WINDOWEVENT_FOCUS_GAINED), composes("", 1), types("堡")})
            all.push_back(each);
    const auto field = make<TextField>("Name");
    play(all, [&] {
        stage().show(field);
        field->open();
    });
    EXPECT_EQ(field->text(), "城堡城堡");
}
