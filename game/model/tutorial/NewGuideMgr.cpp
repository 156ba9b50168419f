#include "game/model/tutorial/NewGuideMgr.h"
#include "game/core/ModuleMgr.h"
#include "game/model/tasks/CourseMgr.h"
#include "proto/StepStatePB.pb.h"

NewGuideMgr &newGuideMgr()
{
    return sharedMgr<NewGuideMgr>();
}

NewGuideMgr::NewGuideMgr()
{
    on(CMD_GAME_GUILD, STC_GUILD_UPDATE_STEP_BACK, &NewGuideMgr::stepsArrived);
}

void NewGuideMgr::Refresh()
{
    arrived = false;
}

void NewGuideMgr::RequestNewGuideData()
{
    send(CMD_GAME_GUILD, CTS_GUILD_UPDATE_STEP, tutorial::StepStatePB());
    courseMgr().RequestTutorialSteps();
}

void NewGuideMgr::stepsArrived()
{
    if (!std::exchange(arrived, true))
        reportInit();
}
