/*
 * Shows the player's own row in the market, where he ticks resources, asks the alliance for them
 * and sees how long the request still runs. The boxes themselves hold the choice, and ticked()
 * reads it from them. showRequest() runs at each tick, each second and on news of requests, but
 * sets the boxes only when the own request has changed.
 */
#include "game/screens/city/trade/MarketPlayerCellLayer.h"
#include "engine/tree/Sprite.h"
#include "game/core/constants/objectCateID.h"
#include "game/core/gViewEvent.h"
#include "game/core/screens.h"
#include "game/core/tables/DescriptionLT.h"
#include "game/core/text/I18n.h"
#include "game/core/text/TimeText.h"
#include "game/model/alliance/AllianceBaseMgr.h"
#include "game/model/alliance/AllianceExtMgr.h"
#include "game/model/city/MarketLogic.h"
#include "game/model/player/OtherMgr.h"
#include "game/model/player/PlayerMgr.h"
#include "game/rules/map/WorldMapLT.h"
#include "game/ui/WaitingView.h"
#include <algorithm>

namespace
{
// The order matters: the first kind belongs to check_1 and img_res_1, and the boxes are matched
// with the kinds by index.
constexpr std::int64_t kinds[] = {SILVER, FOOD, ORE, STONE, WOOD};
constexpr std::size_t MostKinds = 2;
}

MarketPlayerCellLayer::MarketPlayerCellLayer()
{
    UseCSBFile("player_zi_yuan_yuan_zhu_huadong.csb");
    part<Label>("lab_name").setText(otherMgr().nameOf(playerMgr().GetPlayerid(), playerMgr().GetName()));
    part<Sprite>("img_rank").setPicture(DescriptionLT::GetIcon(allianceBaseMgr().GetPost()));
    for (const std::int64_t kind : kinds) {
        // The size is read before the box is added, so the numbers begin at 1.
        const std::string number = std::to_string(boxes.size() + 1);
        part<Sprite>("img_res_" + number).setPicture(DescriptionLT::GetIcon(kind));
        boxes.emplace_back(&part<CheckBox>("check_" + number))->onChange([this](bool) { showRequest(); });
    }
    btn_need->onTap([this] { ask(); });
    gViewEvent().on(this, {event_player_res_need_receive, event_alliance_res_need_receive},
                    [this] { showRequest(); });
    every(1, [this] { showRequest(); });
    showRequest();
}

// What the player has ticked stays until the own request begins or ends.
void MarketPlayerCellLayer::showRequest()
{
    const ResourceRequest *request = MarketLogic::GetRequest(playerMgr().GetPlayerid());
    const std::vector<std::int64_t> now = request ? request->resourceIDList : std::vector<std::int64_t>{};
    // Stores the new list and compares the old one with it. When a request for FOOD and WOOD
    // begins, the second and fifth boxes are ticked and all are locked; when it ends, all are
    // cleared and unlocked. Without this test the call each second would wipe out what the player
    // is ticking.
    if (std::exchange(asked, now) != now)
        for (std::size_t i = 0; i < boxes.size(); ++i) {
            boxes[i]->setChecked(std::ranges::count(asked, kinds[i]) > 0);
            boxes[i]->setEnabled(!request);
        }
    btn_need->setEnabled(!request && !ticked().empty());
    const std::string time =
        getTimeStringBySeconds(request ? request->time.remaining() : WorldMapLT::GetResourceHelpTime());
    lab_desc->setText(request ? i18n("lab_already_request_res_time", {{"time", time}})
                              : i18n("lab_res_desc", {{"time", time}}));
}

std::vector<std::int64_t> MarketPlayerCellLayer::ticked() const
{
    std::vector<std::int64_t> wanted;
    for (std::size_t i = 0; i < boxes.size(); ++i)
        if (boxes[i]->isChecked())
            wanted.push_back(kinds[i]);
    return wanted;
}

void MarketPlayerCellLayer::ask() const
{
    // More boxes than allowed can be ticked; a third is only refused here, and nothing is sent.
    if (ticked().size() > MostKinds)
        return say(i18n("tip_resnum_over"));
    WaitingView::startWaiting(&*btn_need);
    allianceExtMgr().AlliancePlayerRequestResList(ticked());
}
