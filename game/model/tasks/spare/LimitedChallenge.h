#pragma once
#include "game/core/TimeInfo.h"
#include "game/core/net/CmdPB.h"
#include "game/core/tables/TableCell.h"
#include "game/model/tasks/TaskItem.h"
#include "proto/GameTask.fwd.h"

struct Challenge {
    int id = 0; // 0: none is left
    bool isFinish = false;
    TimeInfo timeInfo; // before the start, its interval is the time that there will be
    TaskItems taskList;
    PairList reward;

    bool isRunning() const { return !isFinish && timeInfo.remaining() > 0; }
};

// Several tasks against the clock, for one reward; then the next challenge.
class LimitedChallenge : public CmdHandler
{
public:
    void getLimtChallengeList();
    void BeginLimtChallenge();
    void getLimtChallengeReward();
    const Challenge &getLimtChallengeTable() const { return challenge; }

protected:
    LimitedChallenge();
    ~LimitedChallenge() = default;
    void forget() { challenge = {}; }

private:
    void listed(const tutorial::LimitChallengePB &);
    void begun(const tutorial::LimitChallengePB &);
    void rewarded(const tutorial::LimitChallengePB &);

    Challenge challenge;
};

// event_limit_challenge_stop_chat
struct ChallengeChat {
    bool state = true;      // false: something else holds the screen
    bool guideover = false; // the challenge's window is due now
};
