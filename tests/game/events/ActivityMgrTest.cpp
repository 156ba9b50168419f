/*
 * Feeds the events' model with server messages and checks what it then answers about time, running
 * events, monster windows, newcomers' stages and notices. The scheduler starts at a fixed Unix
 * time; setClock() sends the server's time as text, and run() sends event ids with their seconds
 * left. Answers about time follow from both.
 */
#include "game/model/events/ActivityMgr.h"
#include "engine/time/Scheduler.h"
#include "game/core/text/Language.h"
#include "proto/GMNoticePB.pb.h"
#include "proto/GameTask.pb.h"
#include "proto/MiracleEventPB.pb.h"
#include "support/GameTest.h"
#include <map>
#include <string>
#include <vector>

namespace
{
class EventsMgr : public GameTest
{
protected:
    EventsMgr() { scheduler().setUnixTime(1800000000); }
    void setClock(const std::string &time)
    {
        tutorial::TimeInfoPB reply;
        reply.set_begintime(time);
        say(CMD_EVENT_MODULE, STC_REQUEST_SERVICETIME_BACK, reply);
    }
    void run(const std::vector<std::pair<std::int64_t, int>> &idsAndSeconds)
    {
        tutorial::ActivityEventListPB list;
        for (const auto &[id, seconds] : idsAndSeconds) {
            auto &event = *list.add_activityeventlist();
            event.set_actid(id);
            event.set_remainingtime(seconds);
        }
        say(CMD_GAME_TASK, STC_TASK_GET_SOLO_LIST_BACK, list);
    }

    ActivityMgr &events = activityMgr();
};
}

TEST_F(EventsMgr, TellsTheServersTimeAlsoInSummer)
{
    // 4 May lies in this zone's summer time, so a conversion that minds it in one direction only
    // would be an hour off. 09:03:07 and 65 seconds make 09:04:12; "soon" is no time and must
    // leave the clock as it runs.
    setenv("TZ", "CET-1CEST,M3.5.0,M10.5.0/3", 1);
    tzset();
    setClock("2016-05-04 09:03:07");
    scheduler().advance(65);
    setClock("soon");
    EXPECT_EQ(events.getServerTimeStr(), "2016-05-04 09:04:12");
}

TEST_F(EventsMgr, CountsOnlyTheHubsRunningEvents)
{
    // Neither the 5 seconds of the second event nor the 60 of the third count as the shortest
    // time, though the second is still found as the hero recruit.
    run({{300000001, 0}, {900000001, 5}, {700000001, 60}, {100000001, 3600}});
    EXPECT_EQ(events.GetShortTime(), 3600);
    EXPECT_EQ(events.GetActiveHeroRecruitID(), 900000001);
    EXPECT_EQ(events.GetSignByGEB(), 100000001);
    run({});
    EXPECT_EQ(events.GetShortTime(), 0);
    EXPECT_EQ(events.GetSignByGEB(), 0);
}

TEST_F(EventsMgr, KnowsWhenTheMonstersComeAndGo)
{
    tutorial::acMonsterLiveTimeListPB windows;
    for (const std::string hour : {"10", "14"}) {
        auto &window = *windows.add_acmonsterinfolist();
        window.set_begintime("1970-01-01 " + hour + ":00:00");
        window.set_endtime("1970-01-01 " + hour + ":20:00");
    }
    say(CMD_EVENT_MODULE, STC_REQUEST_ACTIVITYMONSTERINFO_BACK, windows);
    run({{100000001, 86400}});
    // The windows return daily, whatever their date: at 10:05 there are 900 seconds to the end at
    // 10:20, at 10:20:01 there are 13199 to the start at 14:00, and at 23:00 there are 39600 to
    // 10:00 the next day.
    const std::map<std::string, ActivityMgr::GEBRefresh> cases{
        {"09:59:00", {60, false}},    {"10:05:00", {900, true}}, {"10:20:00", {0, true}},
        {"10:20:01", {13199, false}}, {"14:00:00", {0, false}},  {"23:00:00", {39600, false}}};
    for (const auto &[time, expected] : cases) {
        setClock("2016-05-04 " + time);
        EXPECT_EQ(events.GetGEBRefreshTime(), expected) << time;
    }
    // The clock still stands at 23:00, the last key of the map: the festival has 3 hours left, and
    // the next window is 11 hours away.
    run({{100000001, 10800}});
    EXPECT_FALSE(events.GetGEBRefreshTime()) << "the festival ends first";
}

TEST_F(EventsMgr, KeepsANewcomersKindsApartWhenOneEnds)
{
    setClock("2016-05-10 12:00:00");
    tutorial::NewPlayerEventListPB list;
    for (int kind = 1;
         const char *end : {"2016-05-01 00:00:00", "2016-05-01 00:00:00", "2016-05-10 00:00:00"}) {
        auto &stage = *list.add_eventlist();
        stage.set_value(100 * kind);
        stage.set_type(kind++);
        stage.set_endtime(end);
    }
    say(CMD_EVENT_MODULE, STC_SYN_NEWPLAYEREVENT, list);
    EXPECT_EQ(events.getEventKinds(), (std::vector{NewEvent_Login, NewEvent_City}))
        << "a present still waits";
    EXPECT_EQ(events.getEventListValueByType(NewEvent_City).value, 300);
    // The day of the end counts in full: from noon to the midnight that closes 10 May there are
    // 43200 seconds.
    EXPECT_EQ(events.getEventEndTime(NewEvent_City), 43200);
}

TEST_F(EventsMgr, PopsUpOnlyForANewerNoticeInThePlayersLanguage)
{
    const int own = int(savedLanguage()), other = own + 1;
    const auto publish = [&](const std::vector<std::pair<int, int>> &idsAndLanguages) {
        tutorial::GMNoticeDataListPB list;
        for (const auto &[id, language] : idsAndLanguages) {
            auto &notice = *list.add_gmnoticedata();
            notice.set_notice_id(id);
            notice.set_language(language);
        }
        say(CMD_EVENT_MODULE, STC_REQUEST_GMNOTICEDATA_BACK, list);
        return events.isNeedPopNotice();
    };
    EXPECT_TRUE(publish({{5, own}, {12, own}, {7, own}}));
    EXPECT_EQ(events.getGameNotice().front().notice_id, 12);
    events.setPopNoticeSwitchOff();
    // Notice 12 was the newest when the switch went off, so it is not newer now, and 13 counts
    // only once it comes in his own language.
    EXPECT_FALSE(publish({{12, own}, {13, other}}));
    EXPECT_TRUE(publish({{13, own}}));
}
