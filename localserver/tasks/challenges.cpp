#include "game/core/constants/ErrDefine.h"
#include "localserver/Handlers.h"
#include "localserver/tasks/tasks.h"
#include "proto/GameTask.pb.h"

// This kingdom sets no challenges against the clock: no screen of the game leads to them.
namespace
{
void noneIsLeft(Player &player)
{
    player.answer(CMD_GAME_TASK, STC_REQUEST_LIMIT_CHALLENGE_BACK, tutorial::LimitChallengePB(), Err_None);
}

template <int Reply>
void refuse(Player &player)
{
    player.answer(CMD_GAME_TASK, Reply, tutorial::LimitChallengePB(), Err_Activity);
}
}

void challengeRules(Handlers &on)
{
    on.on(CMD_GAME_TASK, CTS_REQUEST_LIMIT_CHALLENGE, noneIsLeft);
    on.on(CMD_GAME_TASK, CTS_BEGIN_LIMIT_CHALLENGE, refuse<STC_BEGIN_LIMIT_CHALLENGE_BACK>);
    on.on(CMD_GAME_TASK, CTS_GET_CHALLENGE_REWARD, refuse<STC_GET_CHALLENGE_REWARD_BACK>);
}
