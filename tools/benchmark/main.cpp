/*
 * Runs either one trial in a process of its own or all selected benchmarks. For the benchmarks it
 * first sets up files, display, language, screens and pictures, since the benchmarks use the
 * game's real pages. A reporter prints each run as usual and also keeps it, because a ratio may
 * need a run that comes later. When all are through, it prints the figures beside their
 * references.
 */
#include "engine/app/Display.h"
#include "engine/files/Files.h"
#include "engine/files/Settings.h"
#include "engine/tree/Stage.h"
#include "game/app/features.h"
#include "game/core/text/I18n.h"
#include "game/core/text/Language.h"
#include "game/ui/ResLoadMgr.h"
#include "tools/benchmark/measure.h"
#include "tools/benchmark/trials.h"
#include <algorithm>
#include <benchmark/benchmark.h>
#include <cstdio>
#include <iostream>
#include <malloc.h>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

namespace
{
// Keeps the runs for the table at the end.
class Figures : public benchmark::ConsoleReporter
{
public:
    Figures() : ConsoleReporter(OO_None) {}

    void ReportRuns(const std::vector<Run> &more) override
    {
        ConsoleReporter::ReportRuns(more);
        // Called anew for each group of runs, so it appends.
        runs.insert(runs.end(), more.begin(), more.end());
    }
    void printTable() const
    {
        std::printf("\n%-44s %9s  %-32s %9s %6s %6s\n", "figure", "ms or MB", "reference", "", "ratio",
                    "limit");
        for (const Run &run : runs)
            if (const auto reference = referenceOf(run)) {
                // With 6 ms against a reference of 5 ms the ratio is 1.2, which a limit of 1.3
                // allows and one of 1.1 marks as over.
                const double ratio = milliseconds(run) / *reference, limit = run.counters.at("limit");
                std::printf("%-44s %9.4f  %-32s %9.4f %6.2f %6.2f%s\n", nameOf(run).c_str(),
                            milliseconds(run), run.report_label.c_str(), *reference, ratio, limit,
                            ratio > limit ? "  over" : "");
            }
    }

private:
    static double milliseconds(const Run &run)
    {
        // The accumulated time is in seconds over all iterations: 0.5 s in 100 iterations give 5
        // ms. The unit a benchmark chose for its own display has no influence.
        return run.real_accumulated_time * 1000 / double(run.iterations);
    }
    static std::string nameOf(const Run &run)
    {
        // Gives names such as "openAndScrollTable/50", the form in which one benchmark names
        // another.
        return run.run_name.function_name + (run.run_name.args.empty() ? "" : "/" + run.run_name.args);
    }
    std::optional<double> referenceOf(const Run &run) const
    {
        // Only against() sets this counter, so other benchmarks get no line in the table.
        if (!run.counters.contains("limit"))
            return std::nullopt;
        if (run.counters.contains("reference_ms"))
            return run.counters.at("reference_ms");
        // Without a fixed time, the label is the name of another run. A run that names itself, as
        // the one with 50 rows does, gets no line, nor does one whose partner was filtered out.
        const auto other = std::ranges::find(runs, run.report_label, nameOf);
        return other == runs.end() || &*other == &run ? std::nullopt : std::optional(milliseconds(*other));
    }

    std::vector<Run> runs;
};

// As the game does behind its loading screen and on the way to the map.
void loadPictures()
{
    bool loaded = false;
    resLoadMgr().ReloadBeginTexture({"AllNeedModule", "main", "general", "mapModuleRes"},
                                    [&loaded] { loaded = true; });
    // Loading goes on while frames pass, and the flag is set by the callback; both happen on this
    // thread.
    while (!loaded)
        nextFrame();
}
}

int main(int count, char **arguments)
{
    // Comes before the benchmark library sees the arguments. In "--trial visit a b" the name is
    // "visit" and the options are a and b.
    if (count > 2 && arguments[1] == std::string_view("--trial"))
        return playTrial(arguments[2], {arguments + 3, arguments + count});
    // The software renderer takes and gives back much memory each frame, as the game's own doesn't.
    mallopt(M_TRIM_THRESHOLD, 512 << 20);
    mallopt(M_MMAP_THRESHOLD, 128 << 20);
    benchmark::Initialize(&count, arguments);
    std::clog.rdbuf(nullptr); // errors only
    files().setSearchFolders({ASSETS});
    display().fit({640, 960});
    i18n.load();
    setGameLanguage(LanguageType::ENGLISH);
    settings().set("cipher_key", "local");
    installScreens();
    loadPictures();

    Figures figures;
    benchmark::RunSpecifiedBenchmarks(&figures);
    figures.printTable();
    // Lets go of the last scene before the globals are torn down.
    stage().show(nullptr);
}
