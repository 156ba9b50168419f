/*
 * Shows one alliance of a ranking in a small window, with a button to its page and one to apply.
 * For an alliance of the own kingdom, showEntry sets the apply button at once and again at each
 * piece of alliance news.
 */
#include "game/screens/alliance/RankAllianceWindow.h"
#include "game/core/text/I18n.h"
#include "game/model/alliance/AllianceBaseMgr.h"
#include "game/screens/alliance/AllianceInfoController.h"
#include "game/screens/alliance/alliancePages.h"
#include "game/ui/WaitingView.h"
#include "game/ui/pages.h"
#include "game/ui/widgets/AllianceBadge.h"

// The window keeps a copy of the alliance, so it doesn't depend on the caller's record staying
// alive.
RankAllianceWindow::RankAllianceWindow(const AllianceInfo &shown, bool isForeign)
    : WindowBase({.title = i18n("more_info"), .wType = WindowType::Custom, .Cheight = 300}), alliance(shown)
{
    load("alliance_rank_card.csb");
    part<AllianceBadge>("badge").setBadge(alliance.bottomUrl, alliance.topUrl);
    lab_name->setText(alliance.name);
    btn_info->onTap([this] { openInfo(); });
    btn_info->setEnabled(!isForeign);
    btn_apply->onTap([this] {
        WaitingView::startWaiting(&*btn_apply);
        allianceBaseMgr().ApplyAlliance(alliance.aid);
    });
    // Disabled until showEntry has decided. For a foreign alliance the constructor returns before
    // that, and with no listener added it stays so.
    btn_apply->setEnabled(false);
    if (isForeign)
        return;
    allianceBaseMgr().addModuleEventListener(this, [this](auto &) { showEntry(*btn_apply, alliance); });
    showEntry(*btn_apply, alliance);
}

void RankAllianceWindow::openInfo()
{
    closeWindow();
    // Only the alliance is given; the player of AllianceVia keeps its default.
    pushPage(AllianceInfoPage, {AllianceNo(alliance.aid)});
}
