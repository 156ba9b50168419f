/*
 * Gives the benchmarks their window, clock, frames and loops. The timed loops warm up first, so
 * that one-time loading stays out of the figures. For whole frames the same scene is drawn a
 * second time while a hook on SDL's geometry call records its batches, which are then sent again
 * without the engine. The references are left in the state as a label and counters, which the
 * closing table reads.
 */
#include "tools/benchmark/measure.h"
#include "engine/app/Display.h"
#include "engine/draw/Texture.h"
#include "engine/tree/Stage.h"
#include "game/app/gallery/samplePages.h"
#include "game/ui/UINavigationController.h"
#include <SDL.h>
#include <algorithm>
#include <array>
#include <chrono>
#include <malloc.h>
#include <stdexcept>
#include <vector>

namespace
{
// What the engine has handed to SDL in one call.
struct Batch {
    SDL_Renderer *renderer;
    SDL_Texture *texture;
    SDL_BlendMode blend;
    // Copies, because the caller's arrays are only sure to last for the call, while the replay
    // comes later.
    std::vector<SDL_Vertex> corners;
    std::vector<int> indices;
};
// Set only during the second draw in measureFrames; null means that calls pass through unrecorded.
std::vector<Batch> *recording = nullptr;

double millisecondsOf(const std::function<void()> &work)
{
    const double begin = clockSeconds();
    work();
    return (clockSeconds() - begin) * 1000;
}

void draw(Canvas &canvas)
{
    canvas.begin(Black);
    stage().draw(canvas, display().toPixels());
    canvas.end();
}

// The renderer works behind our back; else one frame in many would wait for all those before it.
void awaitRenderer()
{
    const SDL_Rect corner{0, 0, 1, 1};
    Uint32 pixel = 0;
    // The pixel itself is of no interest: reading it back forces SDL to finish all that was
    // queued.
    SDL_RenderReadPixels(SDL_GetRenderer(window()), &corner, SDL_PIXELFORMAT_ARGB8888, &pixel, sizeof pixel);
}

// Beside the screen, so that the renderer has nothing to fill.
void placeNextFrame(Canvas &canvas)
{
    nextFrame();
    canvas.begin(Black);
    // The shift of 10000 puts everything far right of a canvas at most 640 wide, while the engine
    // still walks the scene and prepares it.
    stage().draw(canvas, {1, 0, 0, -1, 10000, 960});
}

void drawByHand(const std::vector<Batch> &batches)
{
    // Throws if nothing was recorded, so a measured scene must draw at least one batch.
    SDL_Renderer *renderer = batches.at(0).renderer;
    SDL_RenderClear(renderer);
    for (const Batch &batch : batches) {
        if (batch.texture)
            SDL_SetTextureBlendMode(batch.texture, batch.blend);
        SDL_RenderGeometry(renderer, batch.texture, batch.corners.data(), int(batch.corners.size()),
                           batch.indices.data(), int(batch.indices.size()));
    }
    SDL_RenderPresent(renderer);
}
}

// The linker leads the engine's calls through here.
extern "C" decltype(SDL_RenderGeometry) __real_SDL_RenderGeometry;
// With the linker's wrap option, calls to SDL_RenderGeometry land here and the __real_ name leads
// to SDL. The calls in drawByHand come through here as well, so recording must be null by then, or
// the list would grow while it is being walked.
extern "C" int __wrap_SDL_RenderGeometry(SDL_Renderer *renderer, SDL_Texture *texture,
                                         const SDL_Vertex *corners, int cornerCount, const int *indices,
                                         int indexCount)
{
    if (recording) {
        SDL_BlendMode blend;
        SDL_GetRenderDrawBlendMode(renderer, &blend);
        recording->push_back(
            {renderer, texture, blend, {corners, corners + cornerCount}, {indices, indices + indexCount}});
    }
    return __real_SDL_RenderGeometry(renderer, texture, corners, cornerCount, indices, indexCount);
}

void against(benchmark::State &state, const std::string &other, double limit)
{
    // The label does double duty: it is shown as the reference's name and, without a reference_ms
    // counter, is the key for finding the other run.
    state.SetLabel(other);
    state.counters["limit"] = limit;
}

void against(benchmark::State &state, const std::string &what, double milliseconds, double limit)
{
    against(state, what, limit);
    state.counters["reference_ms"] = milliseconds;
}

double clockSeconds()
{
    return std::chrono::duration<double>(std::chrono::steady_clock::now().time_since_epoch()).count();
}

SDL_Window *window()
{
    // Made at the first call and kept until the process ends. The hint has to come before
    // SDL_Init, which picks the video driver.
    static SDL_Window *const one = [] {
        SDL_SetHint(SDL_HINT_VIDEODRIVER, "offscreen");
        SDL_Init(SDL_INIT_VIDEO);
        return SDL_CreateWindow("benchmark", 0, 0, 640, 960, 0);
    }();
    return one;
}

void showSample(const std::string &page)
{
    if (page.empty())
        showAlone([] {
            becomeSamplePlayer();
            return make<UINavigationController>();
        });
    else if (!showSamplePage(page))
        throw std::invalid_argument("there is no sample " + page);
    // Half a second of game time for the page to settle before anything is measured.
    for (int frame = 0; frame < 30; ++frame)
        nextFrame();
}

void nextFrame()
{
    stage().advance(FrameMilliseconds / 1000);
}

double millisecondsOfFrame(Canvas &canvas)
{
    return millisecondsOf([&] {
        nextFrame();
        draw(canvas);
        awaitRenderer();
    });
}

double millisecondsToOpen(const std::string &page)
{
    Canvas canvas(8, 8);
    // The middle of five shrugs off a slow first try: 9, 3, 4, 3 and 5 ms give 4.
    std::array<double, 5> tries;
    for (double &each : tries) {
        showSamplePage(page);
        // Only the first frame is timed; the call that shows the page lies outside.
        each = millisecondsOf([&] { placeNextFrame(canvas); });
    }
    std::ranges::sort(tries);
    return tries[tries.size() / 2];
}

void measureOpening(benchmark::State &state, const std::function<void()> &open)
{
    Canvas canvas(window());
    const auto openAndPlace = [&] {
        open();
        placeNextFrame(canvas);
    };
    const auto leave = [] { showAlone([] { return make<UINavigationController>(); }); };
    openAndPlace(); // reads its layouts and letters
    leave();
    for (auto _ : state) {
        openAndPlace();
        // Leaving is not timed, and the frame after it lets the change take effect, so each pass
        // opens from the same empty stack.
        state.PauseTiming();
        leave();
        nextFrame();
        state.ResumeTiming();
    }
    against(state, "a frame", FrameMilliseconds, 1);
}

void measureFrames(benchmark::State &state, double limit, const std::function<void(int frame)> &play)
{
    Canvas canvas(window());
    // Its result is dropped on purpose.
    millisecondsOfFrame(canvas); // reads the textures
    int frames = 0;
    double byHand = 0, untilSent = 0, untilSentByHand = 0;
    for (auto _ : state) {
        // Covers the game's and the engine's work until SDL has the triangles. The wait that
        // follows counts only in the benchmark's own time.
        untilSent += millisecondsOf([&] {
            play(frames++);
            nextFrame();
            draw(canvas);
        });
        // Still timed, so the frame includes its rendering, just as byHand does below.
        awaitRenderer();

        state.PauseTiming();
        std::vector<Batch> batches;
        recording = &batches;
        // No time passes between the two draws, so this one records the scene just measured.
        draw(canvas);
        // Must precede the replay, and the list's end too, since it lives for one pass only.
        recording = nullptr;
        awaitRenderer();
        // Two nested times: the inner one stops when the batches are sent, the outer one when they
        // are rendered.
        byHand += millisecondsOf([&] {
            untilSentByHand += millisecondsOf([&] { drawByHand(batches); });
            awaitRenderer();
        });
        state.ResumeTiming();
    }
    state.counters["until_sent_ms"] = untilSent / frames;
    state.counters["until_sent_by_hand_ms"] = untilSentByHand / frames;
    // If the replay takes 3 ms a frame, a limit of 1.2 allows the whole frame 3.6 ms.
    against(state, "the same by hand", byHand / frames, limit);
}

double megabytesInUse()
{
    const auto heap = mallinfo2();
    // Adds the blocks that malloc mapped on their own to those in its arenas; large buffers would
    // otherwise be missing.
    return double(heap.uordblks + heap.hblkhd) / 1e6;
}
