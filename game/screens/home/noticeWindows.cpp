/*
 * Builds the windows for news: NoticeWindow provides a running server clock above a scrolling
 * list, and the two derived windows fill that list with one announcement or with several notices.
 * A notice may also get a button that leads to the place it speaks of.
 */
#include "game/screens/home/noticeWindows.h"
#include "game/core/text/I18n.h"
#include "game/screens/home/noticeJumps.h"
#include "game/ui/widgets/Countdown.h"
#include "game/ui/widgets/textLabels.h"

NoticeWindow::NoticeWindow(const std::string &title)
    : WindowBase({.title = title, .wType = WindowType::Large, .paper = true})
{
    const Size room = getViewSize();
    constexpr double ClockHeight = 40, Margin = 16;
    auto clock = make<Label>("", "ink");
    clock->setPosition(room.width / 2, room.height - ClockHeight / 2);
    follow(*clock, [] { return activityMgr().getServerTimeStr(); });
    addToWindow(clock);

    // Leaves the clock's strip free: in a room 800 high the list is 744 high and runs from 16 to
    // 760, with the clock centred at 780.
    list = make<ListView>(Size{room.width - 2 * Margin, room.height - ClockHeight - Margin});
    list->setAnchor(0, 0);
    list->setPosition(Margin, Margin);
    list->setGap(14);
    addToWindow(list);
}

void NoticeWindow::addText(const std::string &text, const char *style)
{
    list->addItem(paragraph(text, style, list->width()));
}

AnnouncementsLayercell::AnnouncementsLayercell(const std::string &title, const std::string &content)
    : NoticeWindow(title)
{
    addText(content, "message");
}

GameNoticeView::GameNoticeView(const std::vector<GameNotice> &notices) : NoticeWindow(i18n("game_notice_str"))
{
    for (const GameNotice &notice : notices)
        addNotice(notice);
}

void GameNoticeView::addNotice(const GameNotice &notice)
{
    addText(notice.title, "ink_title");
    addText(notice.content, "message");
    constexpr int LastPlace = 26; // buildings and the map
    // A button needs a number from 1 to 26 and status 0; other notices, such as one with 28, show
    // only their text.
    if (!isNoticeJump(notice.tag) || notice.tag > LastPlace || notice.status != 0)
        return;
    // The number is copied, since the notice belongs to the caller and may be gone by the time of
    // the tap.
    auto go = make<Button>("button_l_orange_normal.png", [this, tag = notice.tag] {
        closeWindow();
        followNoticeJump(tag);
    });
    go->setName("btn_goto");
    go->setText(i18n("btn_title_goto"), "button_small");
    list->addItem(std::move(go));
}
