/*
 * Shows the members of an alliance a list of their allies, and other players an invitation to join
 * one. loadView() makes that choice once, and only showMembers() sets the list. The rows are made
 * anew from MarketLogic at each refresh, which events about the alliance, cities and requests
 * bring about.
 */
#include "game/screens/city/trade/MarketController.h"
#include "game/core/gViewEvent.h"
#include "game/core/text/I18n.h"
#include "game/model/alliance/AllianceBaseMgr.h"
#include "game/model/alliance/AllianceExtMgr.h"
#include "game/model/alliance/AllianceLogic.h"
#include "game/model/player/OtherMgr.h"
#include "game/screens/alliance/alliancePages.h"
#include "game/screens/city/trade/MarketCellLayer.h"
#include "game/ui/pages.h"
#include "game/ui/widgets/EmptyListLayer.h"

static std::vector<TableRow> allies()
{
    std::vector<TableRow> rows;
    for (const TradePartner &ally : MarketLogic::GetPartners())
        rows.push_back(tableRow<MarketCellLayer>(ally, {.objID = ally.playerID}));
    return rows;
}

void MarketController::loadView()
{
    if (AllianceLogic::CheckCurrPlayerInAlliance())
        showMembers();
    else
        showInvitation();
}

// A higher market's traders are quicker.
void MarketController::refreshView()
{
    BuildingBaseController::refreshView();
    // The list is null when the invitation is shown.
    if (list)
        list->refreshWithLine();
}

void MarketController::showInvitation()
{
    load("market_closed.csb")
        .part<EmptyListLayer>("nothing")
        .setContents({i18n("empty_tip_market"), [] { pushPage(AllianceCreatePage); }, i18n("join_alliance")});
}

void MarketController::showMembers()
{
    list = &load("market.csb").part<TableViewController>("list");
    list->setDelegateClass(allies);

    allianceExtMgr().addModuleEventListener(this, [this](const auto &) { list->refreshWithLine(); });
    gViewEvent().on(this, {event_other_city_data_receive, event_alliance_res_need_receive},
                    [this] { list->refreshWithLine(); });
    // A changed member list calls for new support data first; the redrawing is left to the
    // listeners above.
    gViewEvent().on(this, event_refresh_alliancemember_list, [] { allianceExtMgr().AllianceSupportList(); });
    // Both requests go out after the listeners are in place, so that no answer is missed.
    allianceExtMgr().AllianceSupportList();
    allianceExtMgr().AllianceResList();
}
