#include "tools/benchmark/measure.h"
#include <cstdlib>
#include <filesystem>

// The whole program, from its start until it has drawn its first picture, written that to a file and ended.
static void startToFirstPicture(benchmark::State &state)
{
    against(state, "half a second", 500.0, 1);
    const auto folder = std::filesystem::canonical("/proc/self/exe").parent_path();
    const std::string command = (folder / "kingdom --after 0.001 --picture ").string() +
                                (folder / "first.png").string() + " 2>/dev/null";
    for (auto _ : state)
        if (std::system(command.c_str()) != 0)
            state.SkipWithError("the program failed");
}
BENCHMARK(startToFirstPicture)->Unit(benchmark::kMillisecond)->UseRealTime();
