#include "game/model/events/ActivityMgr.h"
#include "proto/globalcmd.h"

void ActivityMgr::Refresh()
{
    forgetEvents();
    forgetNewPlayer();
}

void ActivityMgr::RequestGameNotice()
{
    RequestServerTime(); // the notices greet the player once on each of its days
    requestGameNotice();
}

void ActivityMgr::RequestTutorialSteps()
{
    fetch(CMD_GAME_GUILD, CTS_COURSE_UPDATE_STEP);
}
