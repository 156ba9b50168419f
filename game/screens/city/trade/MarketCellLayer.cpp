/*
 * Fills one row of the market's list for an ally. setData() keeps the partner, and the other
 * methods read from it: the name and rank are redrawn when that player's data changes, the request
 * each second for its countdown. A tap on the button leads to the page for sending resources, a
 * tap on the time to a question whether to jump to the city.
 */
#include "game/screens/city/trade/MarketCellLayer.h"
#include "game/core/tables/DescriptionLT.h"
#include "game/core/text/I18n.h"
#include "game/core/text/TimeText.h"
#include "game/model/alliance/activities/AllianceSupply.h"
#include "game/model/player/OtherMgr.h"
#include "game/screens/city/trade/MarketHelpController.h"
#include "game/ui/messages.h"
#include "game/ui/screenJumps.h"

MarketCellLayer::MarketCellLayer()
{
    UseCSBFile("zi_yuan_yuan_zhu_huadong.csb");
    btn_help->onTap([this] { help(); });
    panel_time->onTap([this] { askToVisit(); });
    every(1, [this] { showRequest(); });
    otherMgr().addModuleEventListener(this, [this](const PlayerChange &change) {
        if (change.PlayerID == partner.playerID)
            showMember();
    });
}

void MarketCellLayer::setData(const TradePartner &data)
{
    partner = data;
    // help() and askToVisit() use the point without testing it, so neither may be offered while
    // the city's place is unknown.
    btn_help->setEnabled(partner.point.has_value());
    panel_time->setVisible(partner.point.has_value());
    lab_time->setText(i18n("worldmap_time", {{"time", getTimeStringBySeconds(partner.moveTime)}}));
    showMember();
    showRequest();
}

void MarketCellLayer::showMember()
{
    const PlayerData *member = otherMgr().GetPlayerData(partner.playerID);
    const std::string place = partner.point ? " (X:" + std::to_string(partner.point->x) +
                                                  ",Y:" + std::to_string(partner.point->y) + ")"
                                            : "";
    // Until the player's data is there the name stays empty, even if the place is known. A city at
    // 120, 45 adds " (X:120,Y:45)" to the name.
    lab_name->setText(member ? member->playerName + place : "");
    img_rank->setVisible(member && member->alliancePost);
    // The member may be null here, and the picture is only visible when there is a member with a
    // post.
    if (img_rank->isVisible())
        img_rank->setPicture(DescriptionLT::GetIcon(member->alliancePost));
}

void MarketCellLayer::showRequest()
{
    const ResourceRequest *request = MarketLogic::GetRequest(partner.playerID);
    Panel_res->setVisible(request);
    if (!request)
        return;
    img_res_1->setPicture(DescriptionLT::GetIcon(request->resourceIDList.front()));
    img_res_2->setPicture(DescriptionLT::GetIcon(request->resourceIDList.back()));
    // With a single resource, front() and back() are the same one, so the second picture is
    // hidden. The list must not be empty.
    img_res_2->setVisible(request->resourceIDList.size() > 1);
    lab_res_time->setText(
        i18n("need_res_time", {{"time", getTimeStringBySeconds(request->time.remaining())}}));
}

void MarketCellLayer::help() const
{
    constexpr double LongestTransport = 3600;
    // The limit is in seconds and still allowed itself: 3600 goes on to the page, 3601 is refused.
    if (partner.moveTime <= LongestTransport)
        return MarketHelpController::Show(partner.playerID, *partner.point);
    refuseWay(i18n("tip_max_move_time"), *partner.point);
}

void MarketCellLayer::askToVisit() const
{
    // The callback gets its own copy of the point, as the row may hold another partner by the time
    // the player answers.
    const MapPoint city = *partner.point;
    make<SimpleTipWindow>(
        MessageBox{.title = i18n("market_jumpto_title"),
                   .content = i18n("market_jumpto_content"),
                   .altertype = BtnAlter_YesNo,
                   .callback = [city] { jumpToTile(city); }},
        SimpleTipWindow::More{.coordinate = i18n("market_jumpto_coordinate", {{"X", city.x}, {"Y", city.y}})})
        ->open();
}
