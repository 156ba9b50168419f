/*
 * Talks to the server about red packets and keeps what it answers. Requests leave through fetch or
 * send, and the handlers registered in the constructor turn each record into a RedPacket. The
 * alliance's packets sit in a map by id, which a new list replaces whole and a successful opening
 * updates in a single place. The player's own records fill two vectors, picked by the kind that
 * the answer carries.
 */
#include "game/model/alliance/activities/RedPackets.h"
#include "engine/base/find.h"
#include "game/core/ErrHandle.h"
#include "game/core/gViewEvent.h"
#include "game/core/text/I18n.h"
#include "game/core/text/TimeText.h"
#include "game/core/text/phrases.h"
#include "game/model/alliance/AllianceBaseMgr.h"
#include "game/model/events/ActivityMgr.h"
#include "game/model/player/PlayerMgr.h"
#include "proto/RedPacketPB.pb.h"
#include "proto/globalcmd.h"

namespace
{
RedPacket read(const tutorial::RedPacketRecord &record)
{
    // A send time that cannot be read becomes 0, so isOverdue measures the packet's age from the
    // start of the clock.
    RedPacket packet{.redPacketID = record.redpacketid(),
                     .playerID = record.playerid(),
                     .playerName = record.playername(),
                     .sendTime = convertToSecondByTimeStr(record.sendtime()).value_or(0),
                     .size = record.size(),
                     .money = record.money()};
    for (const auto &share : record.memberlist())
        packet.memberList.push_back(
            {share.memberid(), share.membername(), share.membermoney(), share.isluckkings() == 1});
    return packet;
}

void tellWhyNotOpened(int err)
{
    // A full packet gets its own text under the red packet title. An overdue one is told with the
    // code of a packet that does not exist, so both cases read alike to the player.
    if (err == Err_Red_Packet_Full)
        ErrHandle::Handle(err, labelled(i18n("lab_redPacket_title"), i18n("red_packet_over")));
    else
        ErrHandle::Handle(err == Err_Red_Packet_Overdue ? Err_Red_Packet_NULL : err);
}
}

bool RedPackets::isOverdue(const RedPacket &packet)
{
    // The comparison is strict: a packet that is exactly Lifetime seconds old is not overdue yet,
    // one second later it is.
    return activityMgr().getServerTimeSeconds() - packet.sendTime > RedPacket::Lifetime;
}

RedPackets::RedPackets()
{
    on(CMD_ALLIANCE_MODULE, STC_REQUEST_RED_PACKET_List_BACK, &RedPackets::listArrived);
    on(CMD_ALLIANCE_MODULE, STC_REQUEST_SEND_RED_PACKET_BACK, &RedPackets::sent);
    onGranted<tutorial::AgainSendRedPacketPB>(CMD_ALLIANCE_MODULE, STC_REQUEST_SEND_RED_PACKET_AGAIN_BACK,
                                              [](auto &) { screens().showTip(i18n("tip_send_success")); });
    on(CMD_ALLIANCE_MODULE, STC_REQUEST_OPEN_RED_PACKET_BACK, &RedPackets::opened);
    // Records travel under CMD_GAME_INIT, unlike the other answers here, and OpenRecordData has to
    // ask under the same module.
    on(CMD_GAME_INIT, STC_REQUEST_REDPACKET_RECORD_LIST_BACK, &RedPackets::recordsArrived);
}

void RedPackets::forget()
{
    allianceRedList.clear();
    RedRecordList.clear();
    GetRecordList.clear();
}

void RedPackets::RequestAllianceRedPacketData()
{
    tutorial::RedPacketListPB request;
    request.set_allianceid(allianceBaseMgr().GetAllianceID());
    fetch(CMD_ALLIANCE_MODULE, CTS_REQUEST_RED_PACKET_List, request);
}

void RedPackets::listArrived(const tutorial::RedPacketListPB &reply)
{
    // Cleared first, so that packets which the server no longer lists disappear. Pointers from
    // getRedPacketInfo end here.
    allianceRedList.clear();
    for (const auto &record : reply.data())
        allianceRedList[record.redpacketid()] = read(record);
}

const RedPacket *RedPackets::getRedPacketInfo(std::int64_t redPacketID) const
{
    // Null for an unknown id. As map entries stay in place, the pointer outlives the arrival of
    // other packets, but not the next list or forget.
    return findIn(allianceRedList, redPacketID);
}

void RedPackets::sendRedPacket(std::int64_t money, int size)
{
    tutorial::SendRedPacketPB order;
    order.set_playerid(playerMgr().GetPlayerid());
    order.set_money(money);
    order.set_size(size);
    order.set_sendtime(activityMgr().getServerTimeStr());
    send(CMD_ALLIANCE_MODULE, CTS_REQUEST_SEND_RED_PACKET, order);
}

void RedPackets::sent(const tutorial::SendRedPacketPB &reply)
{
    constexpr int NoneOwned = 24;
    if (reply.err() == NoneOwned)
        ErrHandle::Handle(NoneOwned, labelled(i18n("lab_redPacket_title"), i18n("tip_errdefine_24")));
    else if (reply.err() != Err_None)
        ErrHandle::Handle(reply.err());
    // Goes out after a refusal too, then with issuccess false and after the error has been told.
    gViewEvent().dispatch(event_redPacket_successBack, RedPacketSent{reply.err() == Err_None});
}

void RedPackets::OpenRedPacket(std::int64_t redPacketID)
{
    tutorial::OpenRedPacketPB request;
    request.set_playerid(playerMgr().GetPlayerid());
    request.set_redpacketid(redPacketID);
    send(CMD_ALLIANCE_MODULE, CTS_REQUEST_OPEN_RED_PACKET, request);
}

// Who comes too late for a packet that is known sees who was quicker.
void RedPackets::opened(const tutorial::OpenRedPacketPB &reply)
{
    RedPacketOpened news;
    // One read serves both the map and the news, so a later getRedPacketInfo sees the packet as it
    // was after the opening.
    if (reply.err() == Err_None)
        news.data = allianceRedList[reply.data().redpacketid()] = read(reply.data());
    else if (const RedPacket *known = getRedPacketInfo(reply.redpacketid()))
        news.data = *known;
    else
        tellWhyNotOpened(reply.err());
    // Without success and without a known packet, data is empty here, so listeners must test it
    // before use.
    gViewEvent().dispatch(event_redPacket_successOpen, news);
}

void RedPackets::SendRedPacketAgain(std::int64_t redPacketID)
{
    tutorial::AgainSendRedPacketPB request;
    request.set_redpacketid(redPacketID);
    request.set_playerid(playerMgr().GetPlayerid());
    send(CMD_ALLIANCE_MODULE, CTS_REQUEST_SEND_RED_PACKET_AGAIN, request);
}

void RedPackets::OpenRecordData(RedPacketRecords kind)
{
    tutorial::RedPacketRecordListPB request;
    request.set_type(int(kind));
    fetch(CMD_GAME_INIT, CTS_REQUEST_REDPACKET_RECORD_LIST, request);
}

void RedPackets::recordsArrived(const tutorial::RedPacketRecordListPB &reply)
{
    // The answer repeats the type that OpenRecordData sent. Whatever is not `sent` goes to
    // GetRecordList, the same split that getRedRecordListData makes.
    auto &records = reply.type() == int(RedPacketRecords::sent) ? RedRecordList : GetRecordList;
    records.clear();
    for (const auto &record : reply.data())
        records.push_back(read(record));
    gViewEvent().dispatch(event_redPacket_recordListBack);
}

const std::vector<RedPacket> &RedPackets::getRedRecordListData(RedPacketRecords kind) const
{
    return kind == RedPacketRecords::sent ? RedRecordList : GetRecordList;
}
