#include "engine/app/App.h"
#include "engine/app/Display.h"
#include "engine/tree/Action.h"
#include "engine/tree/Stage.h"
#include "engine/widget/Panel.h"
#include <SDL.h>
#include <algorithm>
#include <cmath>
#include <dlfcn.h>
#include <gtest/gtest.h>
#include <optional>
#include <vector>

// A clock that nothing else moves, and a screen on which each picture waits until the one before it is seen.
// Nobody waits for one of 0 pictures a second.
static std::optional<double> rate;
static double now = 0, lastSeen = 0, rested = 0;
static int pictures = 0;

// They stand before SDL's own.
template <class Function> static Function *usual(const char *name)
{
    return reinterpret_cast<Function *>(dlsym(RTLD_NEXT, name));
}
extern "C" void SDL_RenderPresent(SDL_Renderer *renderer)
{
    if (!rate)
        return usual<decltype(SDL_RenderPresent)>("SDL_RenderPresent")(renderer);
    constexpr double Work = 0.0007;
    now = std::max(now + Work, lastSeen);
    if (*rate > 0)
        lastSeen = std::max(lastSeen, std::floor(now * *rate) / *rate) + 1 / *rate;
    ++pictures;
}
extern "C" void SDL_Delay(Uint32 milliseconds)
{
    if (!rate)
        return usual<decltype(SDL_Delay)>("SDL_Delay")(milliseconds);
    now += milliseconds / 1000.0;
    rested += milliseconds / 1000.0;
}
extern "C" Uint64 SDL_GetPerformanceCounter()
{
    if (!rate)
        return usual<decltype(SDL_GetPerformanceCounter)>("SDL_GetPerformanceCounter")();
    return Uint64(now * double(SDL_GetPerformanceFrequency()));
}

TEST(App, MovesInEachPictureOfAFastScreenAlsoAfterARest)
{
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
            turns.push_back(call([] { pictures = 0, rested = 0; }));
            turns.push_back(moveBy(1, {100, 0}));
            turns.push_back(call([each] {
                EXPECT_GT(pictures, 0.9 * each);
                EXPECT_TRUE(each > 0 || rested > 0.5) << "the processor rests, too";
            }));
        }
        turns.push_back(call([&app] { app.quit(); }));
        rate = 60;
        box->run(sequence(std::move(turns)));
    });
    rate.reset();
}

TEST(App, TakesNoTapFromAFingerThatTheDesktopHasTaken)
{
    SDL_SetHint(SDL_HINT_VIDEODRIVER, "dummy");
    int taps = 0;
    app().run({}, [&] {
        auto field = make<Panel>();
        field->setSize(display().width, display().height);
        field->onTap([&] { ++taps; });
        stage().show(field);

        SDL_Event down{}, overview{}, up{}, quit{};
        down.tfinger = {.type = SDL_FINGERDOWN, .x = 0.5F, .y = 0.5F};
        up.tfinger = {.type = SDL_FINGERUP, .x = 0.5F, .y = 0.5F};
        overview.window = {.type = SDL_WINDOWEVENT, .event = SDL_WINDOWEVENT_FOCUS_LOST};
        quit.type = SDL_QUIT;
        for (SDL_Event each : {down, overview, up, down, up, quit})
            SDL_PushEvent(&each);
    });
    EXPECT_EQ(taps, 1);
}
