/*
 * Lays a web page over the whole screen and turns the numbers it reports into actions. follow()
 * closes on the page's closing number, jumps on a known notice number and ignores the others. The
 * page, the button and the announcement event can each end the layer.
 */
#include "game/screens/home/AnnouncementsLayer.h"
#include "engine/app/Display.h"
#include "engine/layout/Layouts.h"
#include "engine/widget/Button.h"
#include "game/core/gNetAddress.h"
#include "game/core/gViewEvent.h"
#include "game/core/text/Language.h"
#include "game/model/player/PlayerMgr.h"
#include "game/screens/home/MainScene.h"
#include "game/screens/home/noticeJumps.h"
#include "game/ui/WebPage.h"
#include "game/ui/effects/nodeEffects.h"
#include "game/ui/screenJumps.h"

void AnnouncementsLayer::open()
{
    addWidgetToCurWindow(make<AnnouncementsLayer>(), Layer::Windows);
}

AnnouncementsLayer::AnnouncementsLayer()
{
    setSize(display().size);
    auto page = make<WebPage>(
        size(), gNetAddress::HTTP_ANNOUNCEMENT_ADDRESS(getGameLanguage(), playerMgr().GetKingdom()));
    page->setAnchor(0, 0);
    page->setPosition(0, 0);
    page->onNumber = [this](int number) { follow(number); };
    addChild(std::move(page));

    // Also for a page that never comes.
    auto leave = make<Button>("btn_close.png", [this] { close(); });
    leave->setName("btn_close_news");
    // 40 from the edge: on the right normally, on the left for languages written from right to
    // left.
    leave->setPosition(layouts().isRightToLeft() ? 40 : width() - 40, height() - 40);
    addChild(std::move(leave));
    gViewEvent().on(this, event_announce_back, [this] { close(); });
}

void AnnouncementsLayer::follow(int number)
{
    if (number == WebPage::CloseNumber)
        return close();
    if (!isNoticeJump(number))
        return;
    // The layer goes first, so the jump's target isn't covered by it. After that only the number
    // is used, which is a copy and doesn't depend on the layer.
    removeFromParent();
    followNoticeJump(number);
}

void AnnouncementsLayer::close()
{
    removeFromParent();
    popToMain();
}
