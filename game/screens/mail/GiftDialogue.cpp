#include "game/screens/mail/GiftDialogue.h"
#include "engine/tree/Stage.h"
#include "game/core/gViewEvent.h"
#include "game/model/mail/GiftMgr.h"

namespace
{
constexpr const char *Name = "GiftNode";
constexpr int Depth = 102;
}

void GiftDialogue::open()
{
    Node *scene = stage().scene();
    if (scene && !scene->find(Name))
        scene->addChild(make<GiftDialogue>(), Depth);
}

GiftDialogue::GiftDialogue()
{
    setName(Name);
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
    playExitAction([this] {
        removeFromParent();
        if (giftMgr().comment()) // another gift came while she left
            open();
    });
}
