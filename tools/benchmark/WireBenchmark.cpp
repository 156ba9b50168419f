/*
 * Measures replies on their way from encoded bytes to a handler, first without a socket, then
 * through a local server and the game's own connection. In both, a Listener counts what arrives,
 * which shows that the messages were really routed.
 */
#include "engine/net/FrameServer.h"
#include "engine/time/Scheduler.h"
#include "game/core/net/CmdPB.h"
#include "game/core/net/Svrconn.h"
#include "proto/TimeInfoPB.pb.h"
#include "proto/globalcmd.h"
#include "tools/benchmark/measure.h"
#include <string>

namespace
{
struct Listener : CmdHandler {
    Listener() { on(CMD_TIMEUPDATE_MODULE, STC_TIME_CANCEL_BACK, &Listener::hear); }
    void hear(const tutorial::TimeInfoPB &) { ++heard; }
    int heard = 0;
};

// One encoded reply serves for every send; its command pair must stay the one that Listener
// registers for.
std::string smallReply()
{
    tutorial::TimeInfoPB time;
    time.set_timeid(1234);
    time.set_queuecate(1);
    time.set_remaining(3600);
    time.set_interval(7200);
    time.set_begintime("2026-05-01 12:30:00");
    CommandMessage message(CMD_TIMEUPDATE_MODULE, STC_TIME_CANCEL_BACK, 1000001);
    message.WriteBinary(time.SerializeAsString());
    return message.encode();
}
}

static void replyDecodedAndRouted(benchmark::State &state)
{
    // 100,000 a second leave 1000 ms / 100,000 = 0.01 ms for each.
    against(state, "100,000 a second", 0.01, 1);
    Listener listener;
    const std::string frame = smallReply();
    for (auto _ : state)
        if (auto message = CommandMessage::decode(frame))
            svrconn().dispatchcmd(*message);
    // Counts what the handler heard, not the passes of the loop, so a reply that fails to decode
    // adds nothing.
    state.SetItemsProcessed(listener.heard);
}
BENCHMARK(replyDecodedAndRouted);

static void frameThatDrainsAThousandMessages(benchmark::State &state)
{
    against(state, "a frame", FrameMilliseconds, 1);
    Listener listener;
    FrameServer server;
    // Zero stands for nobody yet; the loop below waits until the server has its client and the
    // connection reports itself ready.
    FrameServer::Client client = 0;
    server.onConnected = [&](FrameServer::Client newcomer) { client = newcomer; };
    svrconn().close(); // forgets what other pages have asked into the void
    svrconn().connect("127.0.0.1", server.port());
    // Both ends live in this thread, so each needs its turn or the wait would never end.
    while (!client || !svrconn().CheckLNState()) {
        server.poll();
        scheduler().advance(0);
    }
    const std::string frame = smallReply();
    for (auto _ : state) {
        // Sending is the server's work and stays out of the time; only the advance that receives
        // is measured.
        state.PauseTiming();
        for (int i = 0; i < 1000; ++i)
            server.send(client, frame);
        server.poll();
        const int before = listener.heard;
        state.ResumeTiming();
        scheduler().advance(1.0 / 60);
        // All thousand must be heard within this single advance; a rest would make the time look
        // better than it is and spill into the next pass.
        if (listener.heard != before + 1000)
            state.SkipWithError("the frame left messages behind");
    }
    svrconn().close();
}
BENCHMARK(frameThatDrainsAThousandMessages)->Unit(benchmark::kMillisecond);
