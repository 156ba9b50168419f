#include "game/screens/home/AnnouncementsLayer.h"
#include "engine/app/Display.h"
#include "engine/layout/Layouts.h"
#include "engine/tree/Stage.h"
#include "engine/widget/Button.h"
#include "game/core/gNetAddress.h"
#include "game/core/gViewEvent.h"
#include "game/core/text/Language.h"
#include "game/model/player/PlayerMgr.h"
#include "game/screens/home/noticeJumps.h"
#include "game/ui/UINavigationController.h"
#include "game/ui/WebView.h"
#include "game/ui/screenJumps.h"

namespace
{
constexpr int CloseTag = 10000;

void letRecharge(bool on)
{
    if (gNavigationController())
        gNavigationController()->setRechargeEnabled(on);
}
}

void AnnouncementsLayer::open()
{
    stage().scene()->addChild(make<AnnouncementsLayer>(), 99);
}

AnnouncementsLayer::AnnouncementsLayer()
{
    setSize(display().size);
    letRecharge(false);
    auto page = make<WebView>(size());
    page->setAnchor(0, 0);
    page->setPosition(0, 0);
    page->setJavascriptInterfaceScheme(gNetAddress::PageWord);
    const std::string news =
        gNetAddress::HTTP_ANNOUNCEMENT_ADDRESS(getGameLanguage(), playerMgr().GetKingdom());
    page->onJsCallback = [this, news, view = page.get()](int tag) {
        if (gNetAddress::haveOneHost(view->shownUrl(), news)) // strangers' pages don't steer the game
            follow(tag);
    };
    page->onDidFailLoading = [view = page.get()] { view->reload(); };
    page->load(news);
    addChild(std::move(page));

    // Also for a page that never comes.
    auto leave = make<Button>("btn_close.png", [this] { close(); });
    leave->setName("btn_close_news");
    leave->setPosition(layouts().isRightToLeft() ? 40 : width() - 40, height() - 40);
    addChild(std::move(leave));
    gViewEvent().on(this, event_announce_back, [this] { close(); });
}

void AnnouncementsLayer::follow(int tag)
{
    if (tag == CloseTag)
        return close();
    if (!isNoticeJump(tag))
        return;
    removeFromParent();
    followNoticeJump(tag);
}

void AnnouncementsLayer::close()
{
    removeFromParent();
    popToMain();
}

void AnnouncementsLayer::onCleanup()
{
    letRecharge(true);
}
