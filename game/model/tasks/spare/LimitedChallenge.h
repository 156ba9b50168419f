#pragma once
#include "game/core/TimeInfo.h"
#include "game/core/ViewEvent.h"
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

inline constexpr ViewEvent<> event_limit_challenge_list_receive, event_begin_limit_challenge_receive,
    event_limit_challenge_reward_receive;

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

struct ChallengeChat {
    bool state = true;      // false: something else holds the screen
    bool guideover = false; // the challenge's window is due now
};
inline constexpr ViewEvent<ChallengeChat> event_limit_challenge_stop_chat;
