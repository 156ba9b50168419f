/*
 * Takes the typed line, checks it and hands it to chatMgr, with a pause of a few seconds between
 * two lines. It also owns the emoticon view, which hangs below it: slide() moves the whole layer,
 * and the view comes up with it. The channel set from outside is passed on to that view whenever
 * it is toggled and at the end of a slide.
 */
#include "game/screens/chat/InputFieldLayer.h"
#include "engine/time/Scheduler.h"
#include "engine/tree/Action.h"
#include "game/core/gViewEvent.h"
#include "game/core/screens.h"
#include "game/core/text/I18n.h"
#include "game/core/text/TextRules.h"
#include "game/model/chat/ChatMgr.h"
#include "game/rules/chat/ChatLogic.h"
#include "game/screens/chat/chatTyping.h"
#include "game/ui/UnlockTip.h"
#include "game/ui/guardTyping.h"

namespace
{
constexpr int Cooldown = 5;
constexpr double SlideTime = 0.5;

void tellOfBan()
{
    if (const auto &ban = chatMgr().GetChatBan())
        say(i18n("chat_ban", {{"begintime", ban->beginTime}, {"endtime", ban->endTime}}));
}
}

InputFieldLayer::InputFieldLayer()
{
    UseCSBFile("dui_hua_shu_ru.csb");
    guardTyping(*editbox_name, {.letters = ChatLogic::LongestLine}, [this] {
        // The box must be open, so that a full draft put in by setText brings up no tip. The
        // length is counted in characters, not bytes.
        if (editbox_name->isOpen() &&
            utf8len(editbox_name->text()) == ChatLogic::LongestLine) // it takes no more
            popUnlockTip(i18n("chat_line_full", {{"num", std::int64_t(ChatLogic::LongestLine)}}));
    });
    btn_send->onTap([this] { send(); });
    btn_smile->onTap([this] { toggleExpressions(); });
    gViewEvent().on(this, event_chat_ban, [] { tellOfBan(); });
}

bool InputFieldLayer::isCooling() const
{
    return scheduler().now() < nextSendTime;
}

void InputFieldLayer::send()
{
    const std::string typed = editbox_name->text();
    if (isCooling()) // an empty box was tapped twice by a hasty finger
        return typed.empty() ? void() : refuseHaste();
    if (const char *reason = ChatLogic::refusalOf(typed))
        return refuseLine(reason);
    // If the manager refuses the line, the text stays in the box and no pause begins.
    if (!chatMgr().SendChatMsg(channel, ChatLogic::firstLine(typed)))
        return;
    editbox_name->setText("");
    editbox_name->close();
    nextSendTime = scheduler().now() + Cooldown;
}

void InputFieldLayer::toggleExpressions()
{
    if (isCooling())
        return refuseHaste();
    if (!expressions) {
        // Taken once, before the first slide, while the layer is still at its lower place. Each
        // later slide is reckoned from it.
        rest = position();
        expressions = make<ChatExpressionView>(channel, [this] { slide(false); });
        expressions->setPosition(0, -ChatExpressionView::sliderUpHeight);
        addChild(expressions);
    }
    expressions->setCurChatChannel(channel);
    slide(!isUp);
}

void InputFieldLayer::slide(bool up)
{
    isUp = up;
    btn_smile->setEnabled(false);
    // Ends a slide still under way along with its closing call, which would otherwise act in the
    // middle of the new one. The goal is reckoned from rest, not from the present place: 258 above
    // it when up, rest itself when down. An interrupted slide therefore still ends in the right
    // spot.
    stopActions();
    run(sequence(moveTo(SlideTime, rest + Vec2{0, up ? ChatExpressionView::sliderUpHeight : 0}), call([this] {
                     expressions->setCurChatChannel(channel);
                     expressions->setCloseTouchOpen(isUp);
                     // The button stays off until the slide has ended, so tapping it can't turn
                     // the layer round halfway.
                     btn_smile->setEnabled(true);
                 })));
}
