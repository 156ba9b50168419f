/*
 * Measures how long the alliance's home, its list of members and its board take to open. Each
 * benchmark first shows the sample game; two of them then feed in a reply as if a server had sent
 * it. Only the push of the page is handed to measureOpening, so the filling isn't part of that
 * step.
 */
#include "game/app/gallery/sampleAlliance.h"
#include "game/model/alliance/AllianceBoardMgr.h"
#include "game/screens/alliance/alliancePages.h"
#include "game/ui/pages.h"
#include "proto/AllianceBasePB.pb.h"
#include "proto/AllianceMessageBoardPB.pb.h"
#include "proto/globalcmd.h"
#include "tools/benchmark/measure.h"
#include <string>

namespace
{
void fillAlliance()
{
    tutorial::AllianceBasePB reply;
    for (int place = 0; place < AllianceRights::HeadCount; ++place) {
        auto &member = *reply.add_memberlist();
        member.set_pid(FirstSampleAlly + place);
        member.set_aid(SampleAlliance);
        // Place 0 is the president, places 1 to 5 are vice presidents, and the rest are members.
        member.set_post(place == 0  ? AORG_APOS_PRESIDENT
                        : place < 6 ? AORG_APOS_VICEPRESIDENT
                                    : AORG_APOS_MEMBER);
        // The minutes run from 10 to 59, so they always have two digits: place 8 gives 56 % 50 =
        // 6, hence 10:16.
        member.set_logintime("2026-05-01 10:" + std::to_string(10 + place * 7 % 50) + ":00");
    }
    allianceBaseMgr().ReqAllianceMemberList();
    hear(CMD_GAME_ALLIANCE, STC_ALLIANCE_GET_MEMBERLIST_BACK, reply);
}

void fillBoard(int entries)
{
    tutorial::AllianceMessageBoardPB board;
    board.set_allianceid(SampleAlliance);
    for (int id = 1; id <= entries; ++id) {
        auto &entry = *board.add_messagelist();
        entry.set_messageid(id);
        // The entries go round 11 authors, so entries 1 and 12 have the same one.
        entry.set_playerid(FirstSampleAlly + id % 11);
        entry.set_content("Rally number " + std::to_string(id) +
                          " at eight. Bring your siege engines and friends.");
        // The first entry is the oldest: of 500 it gets 60 * 499 = 29940, and the last gets 0.
        entry.set_interval(60 * (entries - id));
    }
    allianceBoardMgr();
    hear(CMD_ALLIANCE_MODULE, STC_LOAD_ALLIANCE_MESSAGE_BOARD_BACK, board);
}
}

static void OpenTheAlliancesHome(benchmark::State &state)
{
    showSample();
    measureOpening(state, [] { pushPage(AllianceHomePage); });
}
BENCHMARK(OpenTheAlliancesHome)->Unit(benchmark::kMillisecond);

static void OpenAListOf80Members(benchmark::State &state)
{
    showSample();
    // The length of the list follows AllianceRights::HeadCount, so a change there changes what is
    // measured.
    fillAlliance();
    measureOpening(state, [] { pushPage(AllianceMemberPage); });
}
BENCHMARK(OpenAListOf80Members)->Unit(benchmark::kMillisecond);

static void OpenABoardOf500Entries(benchmark::State &state)
{
    showSample();
    fillBoard(500);
    measureOpening(state, [] { pushPage(AllianceReviewPage); });
}
BENCHMARK(OpenABoardOf500Entries)->Unit(benchmark::kMillisecond);
