/*
 * Fills the bubbles that lead to a red packet, a battle report or a rally, and answers their taps.
 * Opening a packet or a report asks the model and goes on when an event comes back: the packet
 * bubble redraws itself through setData, and the report bubble opens the result window. A rally
 * call is checked on the spot and leads straight to the building.
 */
#include "game/screens/chat/bubbles/cardBubbles.h"
#include "game/core/constants/Build_Cate.h"
#include "game/core/constants/colors.h"
#include "game/core/gViewEvent.h"
#include "game/core/text/I18n.h"
#include "game/core/text/TextRules.h"
#include "game/model/alliance/AllianceBaseMgr.h"
#include "game/model/alliance/AllianceExtMgr.h"
#include "game/model/events/ActivityMgr.h"
#include "game/model/mail/MailMgr.h"
#include "game/model/player/PlayerMgr.h"
#include "game/rules/chat/ChatLogic.h"
#include "game/screens/alliance/packets/RedPacketRewardLayer.h"
#include "game/screens/chat/bubbles/bubbleLooks.h"
#include "game/screens/reports/MailBattleResultController.h"
#include "game/ui/UINavigationController.h"
#include "game/ui/UnlockTip.h"
#include "game/ui/WaitingView.h"
#include "game/ui/screenJumps.h"

namespace
{
constexpr const char *Card = "chat_card.csb";
constexpr Size PacketSize{ChatBubble::Usual.width, ChatBubble::Usual.height + 56};

bool isAlly(std::int64_t player)
{
    // A player without alliance info counts as no ally.
    const AllianceInfo *his = allianceBaseMgr().GetAllianceInfo(player);
    return his && his->aid == allianceBaseMgr().GetAllianceID();
}

void answerCall(const ChatMessage &line, bool own)
{
    if (!own && !isAlly(line.playerID))
        return popUnlockTip(i18n("playerleaveAlliance"));
    // A line without an end time counts as 0 and so as finished, and so does a rally that ends
    // this very second.
    if (ChatLogic::rallyEndOf(line).value_or(0) <= activityMgr().getServerTimeSeconds())
        return popUnlockTip(i18n("massFinished"));
    popToMain();
    openBuildingLayerByObjID(Build_Cate::Build_WarHalls);
}
}

RedPacketBubble::RedPacketBubble(const ChatMessage &line, bool own)
    : ChatBubble("chat_packet.csb", own ? "spr9_chat_hongbaofight.png" : "spr9_chat_hongbaoleft.png",
                 PacketSize),
      packetID(ChatLogic::redPacketOf(line)),
      color(own ? COLOR_NEW_Sec_TITLE_COLOR : COLOR_NEW_PurpleBg_COLOR)
{
    onTap([this] { btnOpenRedReward(); });
    // The callback isn't told of a particular packet, so each bubble looks up its own again.
    gViewEvent().on(this, event_redPacket_successOpen, [this] { setData(); });
    RedPacketBubble::setData();
}

void RedPacketBubble::setData()
{
    const RedPacket *packet = allianceExtMgr().getRedPacketInfo(packetID);
    // Once true, grabbed stays true, even if the packet's data are gone later. It's tested first,
    // so whoever has his share reads that, and not that the packet is empty.
    grabbed = grabbed || (packet && packet->shareOf(playerMgr().GetPlayerid()));
    if (grabbed)
        write("(" + i18n("lab_redPacket_isGet") + ")", color);
    else if (packet && packet->sharesLeft() <= 0)
        write("(" + i18n("red_packet_over") + ")", color);
    else
        write(i18n("lab_click_get_red"), color);
}

void RedPacketBubble::btnOpenRedReward()
{
    if (!grabbed) {
        WaitingView::startWaitingWithWidget(*this);
        // The bubble doesn't mark itself as grabbed here; the event of a successful opening makes
        // setData look for the player's share.
        allianceExtMgr().OpenRedPacket(packetID);
    } else if (const RedPacket *packet = allianceExtMgr().getRedPacketInfo(packetID)) {
        make<RedPacketRewardLayer>(*packet)->open();
    } else {
        popUnlockTip(i18n("tip_errdefine_100122"));
    }
}

ReportBubble::ReportBubble(const ChatMessage &line, bool own)
    : ChatBubble(Card, sided("spr9_chat_fight", own)),
      words(&write(filterEmoji(line.content), COLOR_NEW_PurpleBg_COLOR))
{
    part<Sprite>("img_kind").setPicture("chat_battle.png");
    onTap([this, sender = line.playerID, mail = line.messageId] { btnOpenMailBattle(sender, mail); });
}

void ReportBubble::btnOpenMailBattle(std::int64_t sender, std::int64_t mailID)
{
    // Listens before asking, so that a prompt reply isn't missed. The reply may be about another
    // mail, so the numbers are compared before the window opens.
    awaited = gViewEvent().on(event_mail_battle_data_back, [this, mailID](const SharedBattleReport &reply) {
        awaited.end();
        if (reply.MailBattleData->mailID == mailID)
            openOver<MailBattleResultController>(reply.MailBattleData, true);
    });
    WaitingView::startWaiting(this);
    mailMgr().sendMailIDToData(sender, mailID);
}

RallyBubble::RallyBubble(const ChatMessage &line, bool own)
    : ChatBubble(Card, sided(skinOf(line).diaImg, own))
{
    part<Sprite>("img_kind").setPicture("chat_rally.png");
    write(i18n("massHelpMessage"), skinOf(line).diaWordColor);
    // The line is copied, because the tap comes long after the constructor's reference has served.
    onTap([line, own] { answerCall(line, own); });
}
