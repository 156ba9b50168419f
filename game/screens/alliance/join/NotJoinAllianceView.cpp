/*
 * Fills the window that tells of an alliance's benefits and shows two sample badges. It closes by
 * itself when the player enters an alliance.
 */
#include "game/screens/alliance/join/NotJoinAllianceView.h"
#include "game/core/gViewEvent.h"
#include "game/core/text/I18n.h"
#include "game/model/alliance/AllianceBaseMgr.h"
#include "game/model/alliance/AllianceLogic.h"
#include "game/screens/alliance/AllianceSearchView.h"
#include "game/ui/widgets/AllianceBadge.h"
#include "game/ui/widgets/StarTextWidget.h"

NotJoinAllianceView::NotJoinAllianceView()
    : WindowBase({.title = i18n("join_alliance"),
                  .wType = WindowType::Custom,
                  .Cheight = 520,
                  .paper = true,
                  .isLight = true})
{
    load("jiao_qian_jie_mian2.csb");
    part<StarTextWidget>("benefits").refreshView(AllianceLogic::GetJoinAllianceBenfit());
    part<AllianceBadge>("badge_1").setBadge(1001, 2001);
    part<AllianceBadge>("badge_3").setBadge(1002, 2011);
    gViewEvent().on(this, event_enter_alliance, [this] { closeWindow(); });
}

// Dispatches event_editbox_enable_change before the base class closes the window. Closing has to
// go through this override, or those who listen for the event hear nothing.
void NotJoinAllianceView::closeWindow()
{
    gViewEvent().dispatch(event_editbox_enable_change);
    WindowBase::closeWindow();
}
