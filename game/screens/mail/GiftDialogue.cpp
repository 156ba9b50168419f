#include "game/screens/mail/GiftDialogue.h"
#include "engine/layout/Layouts.h"
#include "engine/tree/Stage.h"
#include "game/model/mail/GiftMgr.h"

namespace
{
constexpr const char *Name = "GiftNode";
constexpr int Depth = 102;
constexpr double VeilOpacity = 184;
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
    addChild(layouts().make("todo_dialogue.csb"));
    bind(*this);
    veil->setPressFeedback(false);
    veil->onTap([this] { tapped(); });
    playEnterAction();
}

Vec2 GiftDialogue::wayOut() const
{
    const double way = adviser->width() + 40;
    return {layouts().isRightToLeft() ? way : -way, 0};
}

void GiftDialogue::playEnterAction()
{
    veil->setOpacity(0);
    veil->run(fadeTo(0.2, VeilOpacity));
    const Vec2 rest = adviser->position();
    adviser->setPosition(rest + wayOut());
    adviser->setOpacity(0);
    adviser->run(together(fadeIn(0.05), ease(Ease::SineIn, moveTo(0.3, rest))));
    playTipAction();
}

void GiftDialogue::playTipAction()
{
    playing = true;
    lab_dialogue->setText(giftMgr().comment().value_or(""));
    img_bg->setScale(0);
    img_bg->setRotation(10);
    img_bg->run(sequence(wait(0.45), together(scaleTo(0.17, 1), rotateTo(0.2, -7)), rotateTo(0.1, 3),
                         rotateTo(0.05, 0), call([this] { playing = false; })));
}

void GiftDialogue::playExitAction()
{
    playing = true;
    veil->run(fadeOut(0.2));
    img_bg->run(sequence(scaleTo(0.12, 1.2), scaleTo(0.25, 0)));
    adviser->run(sequence(wait(0.4), ease(Ease::SineIn, moveBy(0.3, wayOut())), call([this] {
                              removeFromParent();
                              if (giftMgr().comment()) // another gift came while she left
                                  open();
                          })));
}

void GiftDialogue::tapped()
{
    if (playing)
        return;
    giftMgr().nextComment();
    if (giftMgr().comment())
        playTipAction();
    else
        playExitAction();
}
