/*
 * Holds the list of lessons as the server last sent it and passes on what the player does with
 * them. Reading a lesson or claiming its reward only sends a message; the entries here stay as
 * they are until coursesArrived replaces the whole list. Views should therefore read the list
 * again on event_refresh_tableview.
 */
#include "game/model/tasks/CourseMgr.h"
#include "engine/net/Url.h"
#include "game/core/gNetAddress.h"
#include "game/core/gViewEvent.h"
#include "game/core/text/Language.h"
#include "game/model/login/DataAnalysisMgr.h"
#include "proto/StepStatePB.pb.h"
#include "proto/globalcmd.h"

namespace
{
void sendAbout(int course, int action)
{
    tutorial::CourseStatePB request;
    // The message is a list, here with a single entry that carries just the step.
    request.add_coursestate()->set_step(course);
    send(CMD_GAME_GUILD, action, request);
}
}

CourseMgr::CourseMgr()
{
    on(CMD_GAME_GUILD, STC_COURSE_UPDATE_STEP_BACK, &CourseMgr::coursesArrived);
}

void CourseMgr::RequestTutorialSteps()
{
    fetch(CMD_GAME_GUILD, CTS_COURSE_UPDATE_STEP, tutorial::CourseStatePB());
}

void CourseMgr::RequestTutorialReadState(int course)
{
    sendAbout(course, CTS_COURSE_FINISH_STEP);
}

void CourseMgr::RequestTutorialReward(int course)
{
    sendAbout(course, CTS_COURSE_CLIAM_REWARD);
    // Counted when the claim is sent, not when the server has answered.
    dataAnalysisMgr().onEvent("Get_Course_Reward_step" + std::to_string(course));
}

std::string CourseMgr::addressOf(int course)
{
    return gNetAddress::secured("https://" + gNetAddress::host("course_host") + "/static/index.php?" +
                                urlQuery({{"lang", getGameLanguage()}, {"item", std::to_string(course)}}));
}

void CourseMgr::coursesArrived(const tutorial::CourseStatePB &reply)
{
    courses.clear();
    // Only the first reward is kept as gold; a lesson without rewards gets 0.
    for (const tutorial::CoursePB &course : reply.coursestate())
        courses.push_back({course.step(), course.state(), course.isclaim(),
                           course.rewardlist().empty() ? 0 : course.rewardlist(0).value()});
    gViewEvent().dispatch(event_refresh_tableview);
}
