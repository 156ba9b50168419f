#pragma once
#include "game/ui/effects/Speaker.h"

struct ChallengeChat;

// The adviser reminds the player of the limited challenge: that one waits, that its time runs out, or that
// its reward is ready. A tap on her or her bubble opens it; one beside them sends her away for a while.
class LimitedChallengeChatTip : public Speaker
{
public:
    LimitedChallengeChatTip();

private:
    void remind();
    void remindLater();
    void speak();
    void leave(bool opensChallenge);
    void othersSpeak(const ChallengeChat &);

    Subscription again;
};
