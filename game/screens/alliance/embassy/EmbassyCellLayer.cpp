/*
 * Shows one reinforcement as a row, seen from either side: troops that an ally sent here, or
 * troops that the player sent to an ally. isReceived decides which player the row names, what the
 * action button says and which request ends the stay. setData stores the detail before setPlayer;
 * the two button handlers read it later, when they are tapped.
 */
#include "game/screens/alliance/embassy/EmbassyCellLayer.h"
#include "game/core/screens.h"
#include "game/core/tables/DescriptionLT.h"
#include "game/core/text/I18n.h"
#include "game/model/player/OtherMgr.h"
#include "game/screens/troops/TroopIcon.h"
#include "game/ui/widgets/MoreInformation.h"

EmbassyCellLayer::EmbassyCellLayer()
{
    UseCSBFile("lian_meng_zhan_zhen_huandong_1.csb");
    btn_look->onTap([this] { showTroops(); });
    btn_action->onTap([this] { askToEnd(); });
}

void EmbassyCellLayer::setData(const EmbassyDetail &shown)
{
    detail = shown;
    lab_troops->setText(i18n("embassy_armycount", {{"count", countOf(detail.troopDataList)}}));
    // Troops still on their way show only the state label; looking at them and ending their stay
    // become possible once they have arrived.
    lab_state->setVisible(!detail.isArrived);
    btn_look->setVisible(detail.isArrived);
    btn_action->setVisible(detail.isArrived);
    btn_action->setText(detail.isReceived() ? i18n("btn_repatriation") : i18n("btn_title_dispatch_callback"),
                        "button_small");
    // The other side of the reinforcement: the sender if it was received, otherwise the host.
    setPlayer(detail.isReceived() ? detail.playerID : detail.targetPlayerID);
}

void EmbassyCellLayer::fill(const PlayerData *ally)
{
    lab_name->setText(ally ? ally->playerName : "");
    // The rank's icon needs both a known player and an alliance id other than 0; otherwise the
    // picture is cleared.
    img_post->setPicture(ally && ally->aid ? DescriptionLT::GetIcon(ally->alliancePost) : "");
}

void EmbassyCellLayer::showTroops() const
{
    InfoSection table{
        .tbHead = {i18n("title_tropp_name"), i18n("title_tropp_grade"), i18n("title_troop_count")}};
    // One line for each troop entry, its cells in the order of the three headings above.
    for (const Troop &troop : detail.troopDataList)
        table.tbData.push_back({{DescriptionLT::GetName(troop.troopID), TroopIcon::headOf(troop.troopID)},
                                troop.lv,
                                troop.count});
    make<MoreInformation>(MoreInformation::Contents{.frame = {.title = i18n("title_troop_detail")},
                                                    .info = {table},
                                                    .evenColumns = true})
        ->open();
}

void EmbassyCellLayer::askToEnd() const
{
    // The answer comes later, so the callback holds its own copies of the direction and the
    // player. It then ends the reinforcement that was asked about, whatever the row shows by that
    // time.
    const bool received = detail.isReceived();
    ask(received ? i18n("tip_repatriation") : i18n("recall_des"), [received, ally = player()] {
        if (received)
            embassyMgr().RepatriationReinforceRsp(ally);
        else
            embassyMgr().ReqRecallReinforce(ally);
    });
}
