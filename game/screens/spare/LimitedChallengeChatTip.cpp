/*
 * Runs the adviser's reminders as a loop. remind waits until the popup queue is free, speak picks
 * a text and shows her, and leave hides her and starts a pause that ends in remind again. If there
 * is nothing to say, speak goes straight to the pause. The subscription again is active only
 * during that pause, which is how the list event knows that it may cut it short.
 */
#include "game/screens/spare/LimitedChallengeChatTip.h"
#include "engine/time/Scheduler.h"
#include "game/core/gViewEvent.h"
#include "game/core/text/I18n.h"
#include "game/model/tasks/TaskMgr.h"
#include "game/screens/spare/LimitedChallengeLayer.h"
#include "game/ui/popWinManagerController.h"

namespace
{
// Nothing while there is time enough, and when no challenge is left.
const char *reminder()
{
    constexpr int LastSeconds = 600;
    const Challenge &challenge = taskMgr().getLimtChallengeTable();
    if (challenge.isRunning())
        return challenge.timeInfo.remaining() <= LastSeconds ? "limited_time_end_tip" : nullptr;
    if (!challenge.id)
        return nullptr;
    return challenge.isFinish ? "limited_reward_tip" : "limited_start_tip";
}
}

LimitedChallengeChatTip::LimitedChallengeChatTip()
{
    load("todo_dialogue.csb");
    setVisible(false);
    veil->onTap([this] { leave(false); });
    part<Panel>("img_bg").onTap([this] { leave(true); });
    part("adviser").onTouch([this](TouchPhase phase, const Touch &) {
        if (phase == TouchPhase::Ended)
            leave(true);
        return true;
    });
    gViewEvent().on(this, event_limit_challenge_list_receive, [this] {
        if (again.active()) // her pause ends with the news
            remind();
    });
    gViewEvent().on(this, event_limit_challenge_stop_chat,
                    [this](const ChallengeChat &chat) { othersSpeak(chat); });
    // Put off until the constructor is done.
    after(0, [this] { remind(); });
}

void LimitedChallengeChatTip::remind()
{
    // Ends the pause first, so that its timer can't call remind a second time when an event got
    // here sooner.
    again.end();
    popupQueue().whenFree(this, [this] { speak(); });
}

void LimitedChallengeChatTip::remindLater()
{
    constexpr double Pause = 20;
    again = scheduler().after(Pause, [this] { remind(); });
}

void LimitedChallengeChatTip::speak()
{
    const char *key = reminder();
    if (!key)
        return remindLater();
    lab_dialogue->setText(i18n(key));
    setVisible(true);
    playEnterAction();
}

// Everything waits for the exit animation: she is hidden, the next pause begins, and only then
// does the challenge open if asked for.
void LimitedChallengeChatTip::leave(bool opensChallenge)
{
    playExitAction([this, opensChallenge] {
        setVisible(false);
        remindLater();
        if (opensChallenge)
            make<LimitedChallengeLayer>()->open();
    });
}

// The two parts of the message are separate: one message can both send her away and open the
// challenge, the latter only while there is one.
void LimitedChallengeChatTip::othersSpeak(const ChallengeChat &chat)
{
    if (!chat.state)
        leave(false);
    if (chat.guideover && taskMgr().getLimtChallengeTable().id)
        make<LimitedChallengeLayer>()->open();
}
