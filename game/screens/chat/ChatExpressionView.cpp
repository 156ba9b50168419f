/*
 * Fills a paged grid with the emoticons and sends the tapped one as an ordinary line of chat.
 * After a line is sent, it starts a cooldown and closes itself through closeCallback, which the
 * owner uses to slide it away. Whether it takes touches also tells send() whether it is fully
 * open; the owner switches that on when the slide up has ended.
 */
#include "game/screens/chat/ChatExpressionView.h"
#include "engine/layout/Layouts.h"
#include "engine/time/Scheduler.h"
#include "engine/tree/Sprite.h"
#include "engine/widget/PageView.h"
#include "game/model/chat/ChatMgr.h"
#include "game/model/chat/ExpressionDefine.h"
#include "game/screens/chat/chatTyping.h"
#include "game/ui/widgets/PageSymbol.h"

namespace
{
constexpr int Columns = 6, Rows = 2;
constexpr double EmoticonCooldown = 5;
}

ChatExpressionView::ChatExpressionView(ChatType channel, std::function<void()> close)
    : channel(channel), closeCallback(std::move(close))
{
    UseCSBFile("chat_expressions.csb");
    PageView &pages = part<PageView>("pages");
    PageSymbol &dots = part<PageSymbol>("dots");
    pages.setGrid(Columns, Rows);
    for (int emoticon = 1; emoticon <= ExpressionDefine::Count; ++emoticon) {
        const Ref<Panel> item = pages.newItem();
        const Ref<Node> cell = layouts().make("chat_expression.csb");
        cell->setName("expression_" + std::to_string(emoticon));
        cell->part<Sprite>("img_expression").setPicture(ExpressionDefine::picture(emoticon));
        cell->setAnchor(0.5, 0.5);
        cell->setPosition(item->size().center());
        item->addChild(cell);
        pages.addItem(item);
    }
    pages.reload();
    dots.setPageNum(pages.pageCount());
    pages.onPage([&dots](int page) { dots.setCurPageIndex(page); });
    pages.onTapItem([this](int emoticon) { send(emoticon); });
    onTouch([this](TouchPhase phase, const Touch &) {
        if (phase == TouchPhase::Ended) {
            // A tap beside the emoticons also ends the cooldown, so the next emoticon can go at
            // once after reopening.
            coolsUntil = 0;
            this->close();
        }
        return true;
    });
    // Starts closed to touches; InputFieldLayer::slide opens it once it has arrived.
    setCloseTouchOpen(false);
}

void ChatExpressionView::send(int emoticon)
{
    if (scheduler().now() < coolsUntil) {
        if (isTouchEnabled()) // else it slides away, and he has only tapped twice
            refuseHaste();
        return;
    }
    // If the manager doesn't take the line, the view stays open and no cooldown begins.
    if (!chatMgr().SendChatMsg(channel, ExpressionDefine::line(emoticon)))
        return;
    // A line sent at second 100 blocks the next until 105. This has to outlast close(), since the
    // view is kept and shown again.
    coolsUntil = scheduler().now() + EmoticonCooldown;
    close();
}

void ChatExpressionView::close()
{
    // Switched off before the slide begins, so that a second tap on the way down neither closes it
    // again nor brings up the complaint about haste.
    setCloseTouchOpen(false);
    closeCallback();
}
