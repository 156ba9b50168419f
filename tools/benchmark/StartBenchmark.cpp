#include "engine/files/Files.h"
#include "game/core/FileList.h"
#include "localserver/web/Publisher.h"
#include "tools/benchmark/measure.h"
#include "tools/benchmark/trials.h"
#include <algorithm>
#include <chrono>
#include <cstdio>
#include <filesystem>
#include <map>
#include <memory>
#include <stdexcept>
#include <string>
#include <thread>

namespace
{
using Numbers = std::map<std::string, double>;

const std::filesystem::path self = std::filesystem::canonical("/proc/self/exe"), folder = self.parent_path();
const std::string phone = folder / "trial"; // the player's data

// What a trial has printed, and when it began.
Numbers trial(const std::string &words, const std::string &environment = "")
{
    const std::string command = environment +
                                " SDL_VIDEODRIVER=offscreen SDL_AUDIODRIVER=dummy XDG_DATA_HOME='" + phone +
                                "' timeout 900 '" + self.string() + "' --trial " + words + " 2>/dev/null";
    Numbers numbers{{"start", clockSeconds()}};
    FILE *printed = popen(command.c_str(), "r");
    char name[64];
    for (double value; std::fscanf(printed, "%63s %lf", name, &value) == 2;)
        numbers[name] = value;
    if (pclose(printed) != 0)
        throw std::runtime_error("the trial has failed: " + command);
    return numbers;
}

// All pictures and sounds in place of those that came with the app, but alike.
void publishUpdate()
{
    using namespace std::filesystem;
    const std::string published = phone + "/published/", data = phone + "/data/";
    copy(folder / "published", published, copy_options::recursive);
    copy(folder / "assets", data, copy_options::recursive);
    FileList list = FileList::parse(readFile(data + "flist").value()).value();
    for (auto &[name, code] : list.fileInfoList)
        if (name.ends_with(".png") || name.ends_with(".mp3")) {
            const std::string content = readFile(data + name).value() + "\n";
            files().write(data + name, content);
            code = fileCode(content);
        }
    files().write(data + "flist", list.text());
    Publisher publisher(published, data);
    publisher.publishVersion(data, publisher.changesIn(data));
}

// The veteran, whose phone has fetched an update, plays against the real server, which is a program of its
// own.
const Numbers &veteransVisit()
{
    static const Numbers numbers = [] {
        std::filesystem::remove_all(phone);
        std::filesystem::create_directories(phone);
        publishUpdate();
        const std::string server = "cd '" + phone +
                                   "'; ../localserver port=0 web_port=0 published=\"$PWD/published\" " +
                                   "world=world address_file=address 2>/dev/null & read end; kill $!";
        const std::unique_ptr<FILE, int (*)(FILE *)> running(popen(server.c_str(), "w"), pclose);
        for (int tries = 0; tries < 200 && !readFile(phone + "/address"); ++tries)
            std::this_thread::sleep_for(std::chrono::milliseconds(50));
        const std::string words =
            " cipher_key=local --open_id veteran --server " + readFile(phone + "/address").value();
        trial("enter" + words);
        return trial("visit" + words);
    }();
    return numbers;
}

// Drawn in software: the heap then holds every texture, and nothing of a graphics driver's own.
const Numbers &roundsOfPages()
{
    static const Numbers numbers =
        trial("pages --page gallery", "SDL_RENDER_DRIVER=software SDL_FRAMEBUFFER_ACCELERATION=0");
    return numbers;
}

// For a benchmark of one iteration whose figure was taken elsewhere, in the unit of its reference.
void report(benchmark::State &state, double figure)
{
    for (auto _ : state)
        state.SetIterationTime(figure / 1000);
}

void startToFirstPicture(benchmark::State &state)
{
    report(state, 1000 * (veteransVisit().at("picture") - veteransVisit().at("start")));
    against(state, "half a second", 500.0, 1);
}

// Megabytes that the program has read by then, but for itself and its libraries.
void readUntilTheLogin(benchmark::State &state)
{
    report(state, veteransVisit().at("login_read"));
    against(state, "12 MB", 12.0, 1);
}

// From the program's start to the login screen, and from the tap on its button to the city's first picture.
// Between the two it waits for the player.
void startToTheCity(benchmark::State &state)
{
    const Numbers &at = veteransVisit();
    state.counters["to_login_ms"] = 1000 * (at.at("login") - at.at("start"));
    state.counters["to_city_ms"] = 1000 * (at.at("city") - at.at("tap"));
    report(state, state.counters["to_login_ms"] + state.counters["to_city_ms"]);
    against(state, "a second", 1000.0, 1);
}

// What all threads work in a second, the music's too, during two seconds between two glints of
// the gold.
void stillScreen(benchmark::State &state)
{
    const auto during = [](int second, const std::string &clock) {
        const Numbers &at = veteransVisit();
        return at.at("still" + std::to_string(second + 2) + clock) -
               at.at("still" + std::to_string(second) + clock);
    };
    double least = 1000;
    for (int second = 0; second + 2 <= StillSeconds; ++second)
        least = std::min(least, 1000 * during(second, "_cpu") / during(second, ""));
    report(state, least);
    against(state, "a hundredth of a core", 10.0, 1);
}

void memoryAfterAllPages(benchmark::State &state)
{
    report(state, roundsOfPages().at("round5"));
    against(state, "250 MB", 250.0, 1);
}

void memoryAfterFiveRounds(benchmark::State &state)
{
    report(state, roundsOfPages().at("round5"));
    against(state, "after the first", roundsOfPages().at("round1"), 1.01);
}

void takenOnce(benchmark::internal::Benchmark *figure)
{
    figure->Unit(benchmark::kMillisecond)->UseManualTime()->Iterations(1);
}
}

BENCHMARK(startToFirstPicture)->Apply(takenOnce);
BENCHMARK(readUntilTheLogin)->Apply(takenOnce);
BENCHMARK(startToTheCity)->Apply(takenOnce);
BENCHMARK(stillScreen)->Apply(takenOnce);
BENCHMARK(memoryAfterAllPages)->Apply(takenOnce);
BENCHMARK(memoryAfterFiveRounds)->Apply(takenOnce);
