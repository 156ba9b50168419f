#include "game/core/constants/ErrDefine.h"
#include "localserver/Handlers.h"
#include "localserver/tasks/tasks.h"
#include "proto/GameTask.pb.h"

// This kingdom sets no challenges against the clock: no screen of the game leads to them.
namespace
{
tutorial::LimitChallengePB noneIsLeft(const Player &)
{
    return {};
}

int refuse(Player &, const tutorial::LimitChallengePB &)
{
    return Err_Activity;
}
}

void challengeRules(Handlers &on)
{
    on.on(CMD_GAME_TASK, CTS_REQUEST_LIMIT_CHALLENGE, noneIsLeft);
    on.order(CMD_GAME_TASK, CTS_BEGIN_LIMIT_CHALLENGE, refuse);
    on.order(CMD_GAME_TASK, CTS_GET_CHALLENGE_REWARD, refuse);
}
