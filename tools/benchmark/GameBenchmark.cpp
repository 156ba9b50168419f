#include "engine/app/Display.h"
#include "engine/draw/Pictures.h"
#include "engine/net/FrameServer.h"
#include "engine/text/Label.h"
#include "engine/time/Scheduler.h"
#include "engine/tree/Stage.h"
#include "game/core/TimerItem.h"
#include "game/core/net/CmdPB.h"
#include "game/core/net/Svrconn.h"
#include "game/ui/UINavigationController.h"
#include "game/ui/widgets/MenuCell.h"
#include "game/ui/widgets/TableViewController.h"
#include "proto/TimeInfoPB.pb.h"
#include "tools/benchmark/measure.h"

namespace
{

constexpr double Frame = 1 / 60.0;

struct Listener : CmdHandler {
    Listener() { on(CMD_TIMEUPDATE_MODULE, STC_TIME_CANCEL_BACK, &Listener::heard); }
    void heard(const tutorial::TimeInfoPB &) { ++count; }
    int count = 0;
};

class Page : public SimpleControllerBase
{
    void loadView() override
    {
        for (int i = 0; i < 150; ++i) {
            auto label = make<Label>("Level " + std::to_string(i % 10));
            label->setPosition(60 + i % 6 * 100, 900 - i / 6 * 20);
            addChild(label, 100);
        }
        auto table = make<TableViewController>(Size{612, 400}, [] {
            TableViewController::Rows rows;
            for (int i = 0; i < 1000; ++i)
                rows.push_back(
                    tableRow<MenuCell>(MenuEntry{"Row " + std::to_string(i), "icon_food.png", nullptr}));
            return rows;
        });
        addChild(table, 100);
    }
};

}

// One frame in which 1,000 replies of the game server have arrived: taken from the line, decoded and handed
// to their manager. It may take 10 ms, which is 100,000 a second.
static void handleThousandReplies(benchmark::State &state)
{
    FrameServer server;
    FrameServer::Client client = 0;
    server.onConnected = [&](FrameServer::Client newcomer) { client = newcomer; };
    Listener listener;
    svrconn().connect("127.0.0.1", server.port());
    while (!client || !svrconn().CheckLNState()) {
        server.wait(1);
        server.poll();
        scheduler().advance(Frame);
    }
    tutorial::TimeInfoPB time;
    time.set_timeid(7);
    CommandMessage reply(CMD_TIMEUPDATE_MODULE, STC_TIME_CANCEL_BACK);
    reply.WriteBinary(time.SerializeAsString());
    const std::string frame = reply.encode();
    for (auto _ : state) {
        state.PauseTiming();
        for (int i = 0; i < 1000; ++i)
            server.send(client, frame);
        listener.count = 0;
        state.ResumeTiming();
        while (listener.count < 1000)
            scheduler().advance(Frame);
    }
    state.SetItemsProcessed(state.iterations() * 1000);
    svrconn().close();
}
BENCHMARK(handleThousandReplies)->Unit(benchmark::kMicrosecond);

// Opening and leaving a page of 150 nodes with a list of 1,000 rows: less than a frame, 16 ms.
static void openAndLeavePage(benchmark::State &state)
{
    against(state, "a frame", FrameMilliseconds, 1);
    const auto scene = make<Node>();
    stage().show(scene);
    const auto stack = make<UINavigationController>();
    scene->addChild(stack);
    for (auto _ : state) {
        stack->pushViewController(make<Page>());
        stack->popViewController();
        stage().advance(Frame);
    }
    stage().show(nullptr);
}
BENCHMARK(openAndLeavePage)->Unit(benchmark::kMicrosecond);

// A frame with so many running times: nothing beside drawing.
static void countDown(benchmark::State &state)
{
    std::vector<TimerItem> timers(std::size_t(state.range(0)));
    for (TimerItem &timer : timers)
        timer.start(std::make_shared<TimeInfo>(1'000'000'000));
    for (auto _ : state)
        scheduler().advance(Frame);
}
BENCHMARK(countDown)->Arg(0)->Arg(200)->Unit(benchmark::kMicrosecond);
