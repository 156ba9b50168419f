/*
 * Runs the main page of the player's alliance: a header with gifts and applications, and a menu
 * whose rows lead to the other pages. The constructor and viewDidLoad send the requests, and the
 * page draws at once from what the managers hold. Later events redraw just the part they touch:
 * the header, the gift badge or the menu rows. The free functions at the top are the taps that
 * need a check or a request before a page opens. Losing the alliance, by whatever event, ends in
 * popToMain.
 */
#include "game/screens/alliance/AllianceViewController.h"
#include "game/core/constants/Build_Cate.h"
#include "game/core/gViewEvent.h"
#include "game/core/screens.h"
#include "game/core/text/I18n.h"
#include "game/model/alliance/AllianceBaseMgr.h"
#include "game/model/alliance/AllianceExtLogic.h"
#include "game/model/alliance/AllianceExtMgr.h"
#include "game/model/alliance/AllianceLogic.h"
#include "game/model/city/CityMgr.h"
#include "game/screens/alliance/alliancePages.h"
#include "game/screens/alliance/allianceTexts.h"
#include "game/screens/mail/mailPages.h"
#include "game/screens/marches/tiles/tileActions.h"
#include "game/ui/WaitingView.h"
#include "game/ui/pages.h"
#include "game/ui/screenJumps.h"
#include "game/ui/widgets/BadgeLayer.h"
#include "game/ui/widgets/MenuCell.h"

namespace
{
const BuildingItem *highest(std::int64_t kind)
{
    return cityMgr().city().GetHighestBuilding(kind);
}

void openWars()
{
    // Three outcomes: without a hall of level 1 or more the player gets a hint, with one that is
    // unlocked it opens, and with one still locked nothing more is done here.
    const BuildingItem *hall = highest(Build_Cate::Build_WarHalls);
    if (!hall || hall->Lv < 1)
        say(i18n("tip_warhalls_tip"));
    else if (isUnlocked(Build_Cate::Build_WarHalls))
        openBuildingLayerByObjID(Build_Cate::Build_WarHalls, true);
}

void openReinforcements()
{
    // The lock is asked about first, so the offer to build an embassy comes only when the building
    // is unlocked but missing.
    if (!isUnlocked(Build_Cate::Build_Embassy))
        return;
    if (highest(Build_Cate::Build_Embassy))
        pushPage(AllianceSupportPage);
    else
        noBuildPopWindow(Build_Cate::Build_Embassy);
}

void openWelfare()
{
    allianceExtMgr().ReqWelfareList();
    WaitingView::startWaiting();
    pushPage(AllianceConstructionPage);
}

void openTechnologies()
{
    allianceExtMgr().sendAllianceTechList();
    pushPage(AllianceTechPage);
}

void mailToAll()
{
    // With an empty member list the tap does nothing. viewDidLoad asks for that list, so it may
    // still be empty just after the page has opened.
    if (!AllianceLogic::GetAllianceMemberList().empty())
        pushPage(MailToAlliancePage);
}

void tellEnd(const char *text)
{
    gViewEvent().backToWindow(); // closes it: it would stay over the city
    // Both callbacks lead to the main view, so that confirming and closing the message end in the
    // same place.
    screens().showMessage({.title = i18n("btn_tittle_notity"),
                           .content = i18n(text),
                           .callback = popToMain,
                           .isCloseCallback = popToMain});
}
}

AllianceViewController::AllianceViewController()
{
    setTitle(i18n("alliance_title"));
    allianceExtMgr().ReqWelfareList();
    // Technologies are asked for only while none are held, the welfare list each time the page is
    // made.
    if (allianceExtMgr().getAllianceTechList().empty())
        allianceExtMgr().sendAllianceTechList();
}

void AllianceViewController::loadView()
{
    load("lian_meng3.csb");
    btn_mail->onTap(mailToAll);
    btn_apply->onTap([] { pushPage(AllianceApplicationPage); });
    btn_gift->onTap([] { pushPage(AllianceGiftPage); });
    // The list gets the function and not its result, so a refresh counts the numbers beside the
    // rows anew.
    list->setDelegateClass([this] { return GetAllResourceCell(); });
}

void AllianceViewController::viewDidLoad()
{
    AllianceBaseMgr &alliances = allianceBaseMgr();
    alliances.ReqAllianceAllInfo();
    alliances.ReqAllianceMemberList();
    alliances.requestalliancextinfo();

    // News of other alliances comes through the same channels; only a change to the player's own
    // redraws the header.
    const auto changed = [this](const AllianceChange &change) {
        if (change.aid == allianceBaseMgr().GetAllianceID())
            refreshHeader();
    };
    alliances.addModuleEventListener(this, changed);
    gViewEvent().on(this, event_updateAllianceInfo_Back, changed);
    gViewEvent().on(this, event_refresh_alliancemember_list, [this] { refreshHeader(); }); // the own post
    // These events touch the numbers beside the menu rows, so the list is read again and the
    // header left alone.
    gViewEvent().on(this,
                    {event_declaredata_back, event_refresh_alliance_helplist, event_alliance_res_need_receive,
                     event_alliance_pay_back},
                    [this] { list->refreshWithLine(); });
    gViewEvent().on(this, event_refresh_alliance_giftlist, [this] { showGifts(); });
    gViewEvent().on(this, event_beremove_alliance, [] { tellEnd("alliance_beremove_notify"); });
    gViewEvent().on(this, event_bedismiss_alliance, [] { tellEnd("alliance_bedismiss_notify"); });
    // Here the player has left or dismissed the alliance himself, so no message is shown first.
    gViewEvent().on(this, {event_dismiss_alliance, event_alliance_quit_success}, popToMain);
    refreshHeader();
    showGifts();
}

void AllianceViewController::refreshHeader()
{
    // Settled before the null check below, so that the button follows the player's rights even
    // while no alliance record is held.
    const bool approves = allianceBaseMgr().CheckPositionAuthority(AllianceLogic::Operation::ApproveApply);
    btn_apply->setEnabled(approves);
    const AllianceInfo *alliance = allianceBaseMgr().GetAllianceInfo();
    if (!alliance)
        return;
    showCard(*alliance, nameWithSign(alliance->sign, alliance->name), std::to_string(alliance->headCount));
    lab_gift->setText(factLine("gift_max", std::to_string(alliance->giftlevel)));
    // The badge follows the right as well: with 3 applications waiting, one who may approve gets 3
    // and anyone else 0.
    setBadge(*btn_apply, approves ? int(alliance->applylist.size()) : 0);
}

void AllianceViewController::showGifts()
{
    // Counts the whole gift list as it is held now; the gift list event calls this again.
    setBadge(*btn_gift, int(allianceExtMgr().GetAllianceGiftList().size()));
}

TableViewController::Rows AllianceViewController::GetAllResourceCell() const
{
    const AllianceExtMgr &activities = allianceExtMgr();
    // Turns a page constant into a tap action. The inner lambda keeps its own copy, as the
    // parameter is gone by the time of the tap.
    const auto page = [](auto page) { return [page] { pushPage(page); }; };
    // The order is that of the menu. A fourth value is the row's number, and rows without one give
    // none. The war row adds both directions: 2 wars declared and 1 received make 3.
    const MenuEntry entries[] = {
        {i18n("alliance_battle"), "icon_alliance_war.png", openWars,
         AllianceExtLogic::GetDeclareSize() + AllianceExtLogic::GetBeDeclareSize()},
        {i18n("alliance_shop"), "icon_alliance_shop.png", page(AllianceShopListPage)},
        {i18n("allianceBuild"), "icon_alliance_technology.png", openWelfare,
         activities.getUnclaimedWelfare()},
        {i18n("allianceTech"), "icon_alliance_development.png", openTechnologies},
        {i18n("alliance_discuss"), "icon_alliance_comment.png", page(AllianceReviewPage)},
        {i18n("alliance_resource_help"), "icon_alliance_resources.png",
         [] { openBuildingLayerByObjID(Build_Cate::Build_Market); }, activities.getResHelpNum()},
        {i18n("alliance_reinfoce"), "icon_alliance_reinforce.png", openReinforcements},
        {i18n("alliance_alliance_help"), "icon_alliance_help.png", page(AllianceHelpPage),
         activities.getAllianceHelpNum()},
        {i18n("alliance_member"), "icon_alliance_member.png", page(AllianceMemberPage)},
        {i18n("alliance_statistic_property"), "icon_alliance_abstract.png", page(AllianceStatisticsPage)},
        {i18n("alliance_manage"), "icon_alliance_supervise.png", page(AllianceManagePage)},
    };
    return rowsOf<MenuCell>(entries, {}, {.cellHeight = 94});
}
