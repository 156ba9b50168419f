/*
 * Keeps the current challenge and passes on the player's three requests: to list, to begin and to
 * claim. Each answer brings a whole challenge, which replaces the stored one before the events go
 * out, so listeners can read it from getLimtChallengeTable at once.
 */
#include "game/model/tasks/spare/LimitedChallenge.h"
#include "game/core/gViewEvent.h"
#include "game/core/messageParts.h"
#include "proto/GameTask.pb.h"
#include "proto/globalcmd.h"

namespace
{
// Builds a fresh challenge from the reply, so no task or reward of the former one lingers.
Challenge challengeOf(const tutorial::LimitChallengePB &reply)
{
    Challenge challenge{reply.id(), reply.isfinish(), TimeInfo(reply.timeinfo())};
    for (const tutorial::TaskPB &task : reply.tasklist())
        challenge.taskList.emplace_back(task);
    challenge.reward = pairsOf(reply.reward());
    return challenge;
}
}

LimitedChallenge::LimitedChallenge()
{
    onGranted(CMD_GAME_TASK, STC_REQUEST_LIMIT_CHALLENGE_BACK, &LimitedChallenge::listed);
    onGranted(CMD_GAME_TASK, STC_BEGIN_LIMIT_CHALLENGE_BACK, &LimitedChallenge::begun);
    onGranted(CMD_GAME_TASK, STC_GET_CHALLENGE_REWARD_BACK, &LimitedChallenge::rewarded);
}

void LimitedChallenge::getLimtChallengeList()
{
    fetch(CMD_GAME_TASK, CTS_REQUEST_LIMIT_CHALLENGE);
}

void LimitedChallenge::BeginLimtChallenge()
{
    send(CMD_GAME_TASK, CTS_BEGIN_LIMIT_CHALLENGE);
}

void LimitedChallenge::getLimtChallengeReward()
{
    send(CMD_GAME_TASK, CTS_GET_CHALLENGE_REWARD);
}

void LimitedChallenge::listed(const tutorial::LimitChallengePB &reply)
{
    challenge = challengeOf(reply);
    gViewEvent().dispatch(event_limit_challenge_list_receive);
    // A challenge that is already under way when the list arrives is also announced as begun, just
    // as if it had been started now.
    if (challenge.timeInfo.remaining() > 0)
        gViewEvent().dispatch(event_begin_limit_challenge_receive);
}

void LimitedChallenge::begun(const tutorial::LimitChallengePB &reply)
{
    challenge = challengeOf(reply);
    // The start is announced before the list, the other way round than in listed.
    gViewEvent().dispatch(event_begin_limit_challenge_receive);
    gViewEvent().dispatch(event_limit_challenge_list_receive);
}

void LimitedChallenge::rewarded(const tutorial::LimitChallengePB &reply)
{
    challenge = challengeOf(reply);
    gViewEvent().dispatch(event_limit_challenge_reward_receive);
}
