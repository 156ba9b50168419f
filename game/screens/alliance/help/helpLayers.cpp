/*
 * Fills the three lists of the help page from allianceExtMgr. Each tab hands load a function that
 * makes its rows, and reloads when the help list is refreshed. The tabs differ in what else they
 * follow: the first switches its button with the list, the second counts the donations left, and
 * the third waits for data on other players and their cities.
 */
#include "game/screens/alliance/help/helpLayers.h"
#include "game/core/gViewEvent.h"
#include "game/core/text/I18n.h"
#include "game/model/alliance/AllianceExtMgr.h"
#include "game/model/city/CityMgr.h"
#include "game/model/player/OtherMgr.h"
#include "game/screens/alliance/help/AllianceHelpCell.h"
#include "game/screens/alliance/help/AllianceRescueCell.h"
#include "game/ui/UINavigationController.h"
#include "game/ui/WaitingView.h"
#include "game/ui/messages.h"

namespace
{
// The texts are copied into the handler, because it runs at a tap, long after the arguments are
// gone.
CommonBottomLayer::Entry moreInformation(const std::string &title, const std::string &text)
{
    return {i18n("btn_title_moreinfo"), [title, text] { explain(title, text); }, "btn_quiet.png"};
}
}

AllianceHelpLayer::AllianceHelpLayer(Size room)
{
    load("alliance_help_tab.csb", room, {i18n("alliance_help_empty")},
         [] { return rowsOf<AllianceHelpCell>(allianceExtMgr().AllianceHelpList()); });
    bottom->setButtons({moreInformation(i18n("items_type_speedup"), i18n("alliance_help_desc")),
                        {i18n("alliance_help_all"), [this] { helpAll(); }}});
    // Button 2 is the second entry above, the one that helps all. Its state depends on the rows,
    // so it is set after load here and after each reload below.
    bottom->button(2).setEnabled(!isEmpty());
    gViewEvent().on(this, event_refresh_alliance_helplist, [this] {
        reload();
        bottom->button(2).setEnabled(!isEmpty());
    });
}

// With nothing else to do here, the player is taken back to the main screen.
void AllianceHelpLayer::helpAll()
{
    AllianceExtMgr &alliance = allianceExtMgr();
    if (alliance.AllianceSlaveHelpList().empty() && alliance.AllianceHeroHelpList().empty())
        gNavigationController()->popToRootViewController();
    WaitingView::startWaiting(&bottom->button(2));
    alliance.AcceptAllAllianceHelp();
}

AllianceReqeustSlaveLayer::AllianceReqeustSlaveLayer(Size room)
{
    load("alliance_slave_tab.csb", room, {i18n("request_slave_empty")}, [] {
        // The list holds bare ids; wrapping them makes AllianceHelpCell show its slave form.
        return rowsOf<AllianceHelpCell>(allianceExtMgr().AllianceSlaveHelpList(),
                                        [](std::int64_t member) { return SlaveRequest{member}; });
    });
    showDonationsLeft();
    gViewEvent().on(this, event_refresh_alliance_helplist, [this] {
        reload();
        showDonationsLeft(); // a new day may have begun
    });
    gViewEvent().on(this, event_Donate_Sliave_Back, [this](const DonationBack &donation) {
        // Only a donation that went through takes the request off the list, but the number left is
        // shown anew after a failure as well.
        if (donation.isSuccess)
            allianceExtMgr().allianceSlaveHelpRemove(donation.beHelpId);
        showDonationsLeft();
    });
}

void AllianceReqeustSlaveLayer::showDonationsLeft()
{
    lab_slave_num->setText(
        i18n("request_slave_num", {{"num", cityMgr().city().getGoldOreItem().getCanDonateNum()}}));
}

AllianceRescueLayer::AllianceRescueLayer(Size room)
{
    load("alliance_help_tab.csb", room, {i18n("rescue_empty")},
         [] { return rowsOf<AllianceRescueCell>(allianceExtMgr().AllianceHeroHelpList()); });
    bottom->setButtons({moreInformation(i18n("rescue_hero_title"), i18n("rescue_info"))});
    // The cells take names and coordinates from otherMgr and do not count down until both players
    // are known, so the rows are made again when such data comes in.
    otherMgr().addModuleEventListener(this, [this](auto &) { reload(); });
    gViewEvent().on(this, event_other_city_data_receive, [this] { reload(); });
    gViewEvent().on(this, event_refresh_alliance_helplist, [this] { reload(); });
}
