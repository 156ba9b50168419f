/*
 * Lets the player choose how much of each resource to send to an ally, shows the tax and the load,
 * and sends the merchants off. The choice lives in the shipment, not in the sliders: slid() passes
 * a movement on to it, refreshResource() gives it the present terms and stocks, and setHelpCount()
 * writes its numbers back to the labels and sliders. btnHelpCheck() sends those same numbers.
 */
#include "game/screens/city/trade/MarketHelpController.h"
#include "engine/text/Label.h"
#include "engine/tree/Sprite.h"
#include "game/core/ErrHandle.h"
#include "game/core/gViewEvent.h"
#include "game/core/tables/DescriptionLT.h"
#include "game/core/text/I18n.h"
#include "game/core/text/NumberText.h"
#include "game/core/text/TimeText.h"
#include "game/core/text/phrases.h"
#include "game/model/alliance/AllianceBaseMgr.h"
#include "game/model/city/CityMgr.h"
#include "game/model/marches/ArmyMgr.h"
#include "game/model/marches/BattleLogic.h"
#include "game/model/player/OtherMgr.h"
#include "game/model/player/PlayerMgr.h"
#include "game/model/player/ownRealm.h"
#include "game/ui/UINavigationController.h"
#include "game/ui/numberColors.h"
#include "game/ui/screenJumps.h"

namespace
{

std::string amount(std::int64_t count)
{
    return convertNumberWithUnit(double(count));
}
}

void MarketHelpController::Show(std::int64_t playerID, MapPoint city)
{
    // The distance is tested before the page is made, so a city too far away gets a refusal and no
    // page.
    if (!BattleLogic::CheckMoveTime(city, BattleQueue_Business))
        return refuseWay(i18n("tip_over_limit_distance"), city);
    openOver<MarketHelpController>(playerID, city);
    armyMgr().sayIfMerchantsRest(); // before he chooses amounts in vain
}

void MarketHelpController::loadView()
{
    setTitle(i18n("alliance_resource_help"));
    load("lian_meng_zi_yuan.csb");
    if (const PlayerData *ally = otherMgr().GetPlayerData(playerID))
        part<Label>("lab_name").setText(ally->playerName);
    // The rows follow the order of Shipment::Resources, and all must exist before
    // refreshResource(), which finds them by the same index.
    for (std::size_t resource = 0; resource < Shipment::Resources.size(); ++resource)
        addRow(resource);
    bottom->setButtons({{i18n("help"), [this] { btnHelpCheck(); }}});
    bottom->button(1).setEnabled(BattleLogic::CheckMoveTime(city, BattleQueue_Business));
    gViewEvent().on(this, event_Update_AllResource_back, [this] { refreshResource(); });
    refreshResource();
}

void MarketHelpController::addRow(std::size_t resource)
{
    // The layout counts from one: resource 0 is in row_1.
    Node &row = part("row_" + std::to_string(resource + 1));
    row.part<Sprite>("img_resource").setPicture(DescriptionLT::GetIcon(Shipment::Resources[resource]));
    rows.push_back(
        {&row.part<Slider>("slider"), &row.part<Label>("lab_own"), &row.part<Label>("lab_chosen")});
    // The index is captured and not the row, because a reference into the vector would dangle once
    // it grows.
    rows.back().slider->onChange([this, resource](int percent) { slid(resource, percent); });
}

void MarketHelpController::refreshResource()
{
    Shipment::Amounts owned;
    for (std::size_t resource = 0; resource < owned.size(); ++resource) {
        owned[resource] = playerMgr().GetGoodsCount(Shipment::Resources[resource]);
        rows[resource].own->setText(amount(owned[resource]));
        rows[resource].slider->setEnabled(owned[resource] > 0);
    }
    const double seconds = BattleLogic::GetMoveTime({}, city, BattleQueue_Business);
    lab_time->setText(i18n("worldmap_time", {{"time", getTimeStringBySeconds(seconds)}}));
    // Terms and stocks are read anew each time, as they can change while the page is open. This
    // must come before setHelpCount(), which shows what the shipment makes of them.
    shipment.update(Shipment::termsOf(ownRealm()), owned);
    setHelpCount();
}

void MarketHelpController::slid(std::size_t resource, int percent)
{
    shipment.choose(resource, percent);
    refreshResource();
}

void MarketHelpController::setHelpCount()
{
    for (std::size_t resource = 0; resource < rows.size(); ++resource) {
        rows[resource].chosen->setText(amount(shipment.chosen(resource)));
        // Puts the slider where the shipment has it, which need not be where the player let go.
        rows[resource].slider->setPercent(shipment.percent(resource));
    }

    const Shipment::Terms &terms = shipment.terms();
    const std::int64_t tax = terms.taxOn(shipment.total());
    lab_tax->setText(labelled(i18n("tip_tax") + " (" + convertPercent(terms.tax) + ")", amount(tax)));
    // The load is what is left after the tax: of 1000 chosen with a tax of 100, 900 is shown
    // against the most that can be sent.
    lab_load->setText(labelled(i18n("tip_resource_load"),
                               outOf(amount(shipment.total() - tax), amount(terms.maxHelpCount))));
    lab_load->setColor(shipment.isFull() ? missingColor() : plainColor());
}

void MarketHelpController::btnHelpCheck() const
{
    if (shipment.total() == 0)
        return;
    const std::int64_t own = allianceBaseMgr().GetAllianceID();
    // Either player may have left the alliance while the page was open. The own id is tested for 0
    // first, or two players without an alliance would pass as allies.
    if (!own || allianceBaseMgr().GetAllianceID(playerID) != own)
        return ErrHandle::PopupTip({.title = i18n("tip_error_title"),
                                    .content = i18n("alliance_change_info"),
                                    .callback = popToMain});
    ObjectCounts load;
    // Resources with nothing chosen are listed too, with a count of 0.
    for (std::size_t resource = 0; resource < rows.size(); ++resource)
        load.push_back({Shipment::Resources[resource], shipment.chosen(resource)});
    armyMgr().ReqBusiness(city, playerID, load);
    // The page closes at once, without waiting for an answer.
    popToMain();
}
