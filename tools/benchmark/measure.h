#pragma once
#include <benchmark/benchmark.h>
#include <functional>
#include <string>

class Canvas;
struct SDL_Window;

// The benchmark ends with a table of the figures that name a reference, each as a ratio beside its limit.
// Another benchmark of the same run:
void against(benchmark::State &, const std::string &other, double limit);
// ... or a time.
void against(benchmark::State &, const std::string &what, double milliseconds, double limit);
inline constexpr double FrameMilliseconds = 1000.0 / 60;

// By a clock that all processes share.
double clockSeconds();
// The heap; without a graphics card the textures lie there too.
double megabytesInUse();

// The one window of 640 by 960 that nobody sees.
SDL_Window *window();
// The sample player before an empty stack of pages, or on one of the sample pages.
void showSample(const std::string &page = "");
// A sixtieth of a second passes, and nothing is drawn.
void nextFrame();
// The same with its drawing, and how long both took.
double millisecondsOfFrame(Canvas &);
// A sample page until its first frame is ready to be drawn: the middle one of some tries.
double millisecondsToOpen(const std::string &page);

// Each of these is a whole benchmark, after its preparations.
// Opening a page or window and getting its first frame ready to be drawn, against one frame.
void measureOpening(benchmark::State &, const std::function<void()> &open);
// Whole frames of the scene until the renderer has drawn them, against the same triangles sent to SDL by
// hand. `play` runs before each.
void measureFrames(benchmark::State &, double limit, const std::function<void(int frame)> &play);
