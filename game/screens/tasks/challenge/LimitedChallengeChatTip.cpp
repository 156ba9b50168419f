/*
 * Reminds the player of the limited challenge with a speech that comes and goes on one lasting
 * node. A one-second tick counts down the pause while the node is hidden, then speak() asks for a
 * text and for permission. Taps, other speakers and a lost reason to speak all end in leave(),
 * which hides the node and sets the next pause.
 */
#include "game/screens/tasks/challenge/LimitedChallengeChatTip.h"
#include "game/core/gViewEvent.h"
#include "game/core/text/I18n.h"
#include "game/model/tasks/TaskMgr.h"
#include "game/model/tasks/ToDoMgr.h"
#include "game/model/tutorial/NewGuideMgr.h"
#include "game/screens/tasks/challenge/LimitedChallengeLayer.h"
#include "game/ui/UINavigationController.h"

namespace
{
// Nothing while there is time enough, and when no challenge is left.
const char *reminder()
{
    constexpr int LastSeconds = 600;
    const Challenge &challenge = taskMgr().getLimtChallengeTable();
    // A running challenge speaks only near its end: at 601 seconds left there is no text, at 600
    // there is.
    if (challenge.isRunning())
        return challenge.timeInfo.remaining() <= LastSeconds ? "limited_time_end_tip" : nullptr;
    if (!challenge.id)
        return nullptr;
    return challenge.isFinish ? "limited_reward_tip" : "limited_start_tip";
}

// The challenge's own window is one of those that hold her back.
bool mayInterrupt()
{
    return looksAtCity() && !newGuideMgr().isGuideing() && toDoMgr().tipTag();
}
}

LimitedChallengeChatTip::LimitedChallengeChatTip()
{
    load("todo_dialogue.csb");
    setVisible(false);
    veil->onTap([this] { leave(false); });
    find<Panel>("img_bg")->onTap([this] { leave(true); });
    find("adviser")->onTouch([this](TouchPhase phase, const Touch &) {
        if (phase == TouchPhase::Ended)
            leave(true);
        return true;
    });
    gViewEvent().on(this, event_limit_challenge_list_receive, [this] { speak(); });
    gViewEvent().on(this, event_limit_challenge_stop_chat,
                    [this](const ChallengeChat &chat) { othersSpeak(chat); });
    every(1, [this] { tick(); });
}

void LimitedChallengeChatTip::tick()
{
    // The pause runs only while the tip is hidden. leave() sets it to 20, so the next try comes
    // about twenty seconds later.
    if (!isVisible() && --pause <= 0)
        speak();
}

void LimitedChallengeChatTip::speak()
{
    const char *key = reminder();
    if (!key || !isFree || !mayInterrupt())
        return leave(false);
    lab_dialogue->setText(i18n(key));
    // An open tip only gets a new nudge. One that is visible but not open keeps its current
    // movement, and just the text changes.
    if (isOpen())
        playTipAction();
    else if (!isVisible())
        playEnterAction();
    setVisible(true);
}

void LimitedChallengeChatTip::leave(bool opensChallenge)
{
    playExitAction([this, opensChallenge] {
        setVisible(false);
        pause = 20;
        if (opensChallenge)
            make<LimitedChallengeLayer>()->open();
    });
}

void LimitedChallengeChatTip::othersSpeak(const ChallengeChat &chat)
{
    // Stored before leaving, because speak() tests it: after a false the tip stays silent until an
    // event brings true.
    isFree = chat.state;
    leave(false);
    // At this signal the challenge opens directly, without a reminder first, provided there is
    // one.
    if (chat.guideover && taskMgr().getLimtChallengeTable().id)
        make<LimitedChallengeLayer>()->open();
}
