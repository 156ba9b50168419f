/*
 * Shows one member's request as a row. Each setData dresses the row for its own kind of request
 * and ends by naming the asker with setPlayer; fill adds what comes from that member's data. A tap
 * either sends help for that one wait or opens the window for giving slaves.
 */
#include "game/screens/alliance/help/AllianceHelpCell.h"
#include "game/core/screens.h"
#include "game/core/tables/DescriptionLT.h"
#include "game/core/text/I18n.h"
#include "game/core/text/phrases.h"
#include "game/model/alliance/AllianceBaseMgr.h"
#include "game/model/alliance/AllianceExtMgr.h"
#include "game/model/player/OtherMgr.h"
#include "game/model/player/PlayerMgr.h"
#include "game/screens/city/trade/DonateSlaveLayer.h"
#include "game/ui/WaitingView.h"

AllianceHelpCell::AllianceHelpCell()
{
    UseCSBFile("lian_meng_hu_zu_lie_biao_huandong.csb");
}

void AllianceHelpCell::setData(const HelpRequest &request)
{
    lab_kind->setText(i18n("alliance_help_type_" + std::to_string(int(request.type))));
    bar_helps->setVisible(true);
    // A maxTime of 0 leaves the bar empty instead of dividing by it; 3 helps out of 10 give 100.0
    // * 3 / 10 = 30.
    bar_helps->setPercent(request.maxTime > 0 ? 100.0 * request.helpTime / request.maxTime : 0);
    lab_helps->setText(labelled(i18n("help"), outOf(request.helpTime, request.maxTime)));
    btn_help->setText(i18n("help"), "button_small");
    btn_help->setEnabled(true);
    btn_help->onTap([this, request] {
        WaitingView::startWaiting(&*btn_help);
        allianceExtMgr().GetAllianceAcceptHelp(request.playerID, request.timeID);
    });
    setPlayer(request.playerID);
}

void AllianceHelpCell::setData(const SlaveRequest &request)
{
    lab_kind->setText(i18n("request_slave"));
    bar_helps->setVisible(false);
    btn_help->setText(i18n("chip_com_slave"), "button_small");
    // Off on the player's own row: nobody gives slaves to himself.
    btn_help->setEnabled(request.playerID != playerMgr().GetPlayerid());
    btn_help->onTap([this] { giveSlaves(); });
    setPlayer(request.playerID);
}

// The member may be null, which blanks the name and the post; the portrait needs only the id.
void AllianceHelpCell::fill(const PlayerData *member)
{
    portrait->setPlayer(player());
    img_post->setPicture(member && member->aid ? DescriptionLT::GetIcon(member->alliancePost) : "");
    lab_name->setText(member ? member->playerName : "");
}

// Compares the alliances at the tap, since either player may have left while the row was on show.
void AllianceHelpCell::giveSlaves() const
{
    if (allianceBaseMgr().GetAllianceID(player()) != allianceBaseMgr().GetAllianceID())
        return say(i18n("is_leave_alliance"));
    make<DonateSlaveLayer>(player())->open();
}
