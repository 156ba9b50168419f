/*
 * Shows the gift comments one after another in a single dialogue. A tap or the back key moves the
 * manager on, and the dialogue leaves once no comment is left.
 */
#include "game/screens/mail/GiftDialogue.h"
#include "game/core/gViewEvent.h"
#include "game/model/mail/GiftMgr.h"
#include "game/ui/effects/nodeEffects.h"
#include "game/ui/popWinManagerController.h"

void GiftDialogue::open()
{
    popupQueue().whenFree([] {
        // Asked when the turn comes, not when open() is called: the comments may have run out
        // meanwhile.
        if (giftMgr().comment())
            addWidgetToCurWindow(make<GiftDialogue>(), Layer::Tips);
    });
}

GiftDialogue::GiftDialogue()
{
    setName("GiftNode");
    load("todo_dialogue.csb");
    veil->onTap([this] { tapped(); });
    gViewEvent().addBackSecondEventView(this, [this] { tapped(); });
    lab_dialogue->setText(giftMgr().comment().value_or(""));
    playEnterAction();
}

void GiftDialogue::tapped()
{
    if (!isOpen())
        return;
    giftMgr().nextComment();
    if (const auto comment = giftMgr().comment()) {
        lab_dialogue->setText(*comment);
        return playTipAction();
    }
    playExitAction([this] { removeFromParent(); });
}
