// A member splits gold into shares for the quickest allies. What nobody has taken after a day goes back.
#include "game/core/constants/ErrDefine.h"
#include "game/rules/alliance/RedPacket.h"
#include "localserver/Handlers.h"
#include "localserver/alliance/activityRules.h"
#include "localserver/alliance/membership.h"
#include "localserver/chat/chat.h"
#include "localserver/mail/mail.h"
#include <algorithm>
#include <string>

namespace
{
using Packet = saved::RedPackets::Packet;
using Record = tutorial::RedPacketRecord;

constexpr const char *Waiting = "red packet"; // for takers
// Counts the overdue packets of all alliances together, not of each.
constexpr int KeptOverdue = 500;              // for the players' records

const auto &allPackets(const World &world)
{
    return world.state<saved::RedPackets>().packets();
}

Packet *findPacket(World &world, std::int64_t id)
{
    for (Packet &packet : *world.state<saved::RedPackets>().mutable_packets())
        if (packet.record().redpacketid() == id)
            return &packet;
    return nullptr;
}

bool hasShare(const Record &record, const Player &player)
{
    return std::ranges::count(record.memberlist(), player.id, &tutorial::RedPacketMemberPB::memberid) > 0;
}

std::int64_t goldLeft(const Record &record)
{
    // Worked out from the shares and not stored, so the two can't drift apart: 1000 with shares of
    // 120 and 300 leaves 580.
    std::int64_t gold = record.money();
    for (const auto &share : record.memberlist())
        gold -= share.membermoney();
    return gold;
}

tutorial::RedPacketListPB packetsOf(const World &world, std::int64_t aid)
{
    tutorial::RedPacketListPB list;
    // A packet with no shares left stays in the list until its time is over.
    for (const Packet &packet : allPackets(world))
        if (packet.aid() == aid && !packet.overdue())
            *list.add_data() = packet.record();
    return list;
}

void tellMembers(const World &world, std::int64_t aid)
{
    sendToMembers(world, aid, CMD_ALLIANCE_MODULE, STC_REQUEST_RED_PACKET_List_BACK, packetsOf(world, aid));
}

void announce(Player &sender, std::int64_t id)
{
    // Sender and packet by id, parted by a comma: player 7 and packet 42 make 7,42.
    tellAlliance(sender, ChatFormal::Red_Packet, Chat_RedPacket,
                 std::to_string(sender.id) + "," + std::to_string(id));
}

int fill(Player &player, const tutorial::SendRedPacketPB &order)
{
    const std::int64_t money = order.money();
    const int size = order.size();
    if (!allianceOf(player))
        return Err_NotInAlliance;
    if (size < RedPacket::MinRedNum || size > RedPacket::MaxredNum || money < RedPacket::MinCountNum ||
        money > RedPacket::MaxCountNum)
        return Err_COND_NOT_ENOUGH;
    // Both are asked for at once; only on failure is it sorted out which is lacking, the packet
    // before the gold. Nothing below refuses any more, so what is taken always ends in a packet.
    if (!player.has({{Red_Count, 1}, {GOLD, double(money)}}))
        return player.count(Red_Count) < 1 ? Err_Not_Enough : Err_Gold;
    player.change({{Red_Count, -1}, {GOLD, -money}}); // a gift isn't spent, and what nobody takes comes back

    World &world = player.world;
    const std::int64_t id = world.newID();
    Packet &packet = *world.state<saved::RedPackets>().add_packets();
    packet.set_aid(allianceOf(player));
    Record &record = *packet.mutable_record();
    record.set_redpacketid(id);
    record.set_playerid(player.id);
    record.set_playername(player.name());
    record.set_sendtime(serverTimeText(world.now()));
    record.set_size(size);
    record.set_remainsize(size);
    record.set_money(money);
    // The subject leads expired back to the packet. All get the same lifetime, so they run out in
    // the order in which they were filled, and expired relies on that.
    world.start({.kind = Waiting, .seconds = RedPacket::Lifetime, .subject = id});
    tellMembers(world, packet.aid());
    announce(player, id);
    callResidents(player, ResidentsTakeShares, id);
    return Err_None;
}

void expired(World &world, const Timer &timer)
{
    // Dereferenced without a test: packets are dropped from the front, where they are overdue
    // already, so none goes before its own timer.
    Packet &packet = *findPacket(world, timer.subject());
    packet.set_overdue(true);
    if (const std::int64_t left = goldLeft(packet.record()))
        sendMail(*world.find(packet.record().playerid()),
                 newMail(MAIL_REDPACKET_BACK, {{GOLD, double(left)}}));
    auto &packets = *world.state<saved::RedPackets>().mutable_packets();
    // Each call makes one packet overdue, so dropping one is enough: the 501st pushes out the
    // first. That is the oldest, since new ones are added at the end.
    if (std::ranges::count(packets, true, &Packet::overdue) > KeptOverdue)
        packets.erase(packets.begin());
}

// Up to twice the average of what is left, so that the first have no better chance than the last.
std::int64_t drawShare(World &world, const Record &record)
{
    const std::int64_t left = goldLeft(record);
    // With 100 gold left for 5 takers, 2 * 100 / 5 is 40, so the dice get 39, and the 1 in front
    // keeps a share from being empty. The last taker gets all that is left, so that the shares add
    // up to the whole. remainsize must not be 0, which refusalToOpen sees to.
    return record.remainsize() == 1 ? left : 1 + world.dice(int(2 * left / record.remainsize()) - 1);
}

int refusalToOpen(const Player &player, const Packet *packet)
{
    // A packet of another alliance is treated as one that doesn't exist. What counts is where the
    // player is now, so whoever has left can't open it.
    if (!packet || packet->aid() != allianceOf(player))
        return Err_Red_Packet_NULL;
    if (packet->overdue())
        return Err_Red_Packet_Overdue;
    return packet->record().remainsize() == 0 ? Err_Red_Packet_Full : Err_None;
}

tutorial::RedPacketListPB ownPackets(const Player &player)
{
    return packetsOf(player.world, allianceOf(player));
}

int open(Player &player, tutorial::OpenRedPacketPB &order)
{
    // The message itself serves as the answer: once the share is taken, the packet is written into
    // it, new share included. After success findPacket can't give null.
    if (const int refusal = takeShare(player, order.redpacketid()))
        return refusal;
    *order.mutable_data() = findPacket(player.world, order.redpacketid())->record();
    return Err_None;
}

int announceAgain(Player &player, const tutorial::AgainSendRedPacketPB &order)
{
    const Packet *packet = findPacket(player.world, order.redpacketid());
    // Passing null for another player's packet gets him the same answer as for one that doesn't
    // exist.
    if (const int refusal =
            refusalToOpen(player, packet && packet->record().playerid() == player.id ? packet : nullptr))
        return refusal;
    announce(player, order.redpacketid());
    return Err_None;
}

tutorial::RedPacketRecordListPB recordsOf(Player &player, const tutorial::RedPacketRecordListPB &request)
{
    const bool sent = request.type() == int(RedPacketRecords::sent);
    tutorial::RedPacketRecordListPB reply;
    reply.set_type(request.type());
    // Overdue packets belong here too, unlike in packetsOf, and so do those of an alliance he has
    // left.
    for (const Packet &packet : allPackets(player.world))
        if (sent ? packet.record().playerid() == player.id : hasShare(packet.record(), player))
            *reply.add_data() = packet.record();
    return reply;
}
}

// With the last share it is known who was luckiest.
int takeShare(Player &player, std::int64_t redPacketID)
{
    Packet *packet = findPacket(player.world, redPacketID);
    if (const int refusal = refusalToOpen(player, packet))
        return refusal;
    Record &record = *packet->mutable_record();
    if (hasShare(record, player))
        return Err_Aready_Done;
    // Must be drawn before the share is added: goldLeft takes off what is on the list, and
    // remainsize still has to count this one.
    const std::int64_t gold = drawShare(player.world, record);
    auto &share = *record.add_memberlist();
    share.set_memberid(player.id);
    share.set_membername(player.name());
    share.set_membermoney(gold);
    record.set_remainsize(record.remainsize() - 1);
    // Of equal shares the earliest wins, as max_element returns the first: with 300, 450 and 450
    // it is the second taker.
    if (record.remainsize() == 0)
        std::ranges::max_element(*record.mutable_memberlist(), {}, &tutorial::RedPacketMemberPB::membermoney)
            ->set_isluckkings(1);
    player.change(GOLD, gold);
    tellMembers(player.world, packet->aid());
    return Err_None;
}

void redPacketRules(Handlers &on)
{
    on.timer(Waiting, expired);
    on.newRole([](Player &player, Start start) {
        if (start == Start::Veteran)
            player.change(Red_Count, 3);
    });
    on.on(CMD_ALLIANCE_MODULE, CTS_REQUEST_RED_PACKET_List, ownPackets);
    on.order(CMD_ALLIANCE_MODULE, CTS_REQUEST_SEND_RED_PACKET, fill);
    on.order(CMD_ALLIANCE_MODULE, CTS_REQUEST_OPEN_RED_PACKET, open);
    on.order(CMD_ALLIANCE_MODULE, CTS_REQUEST_SEND_RED_PACKET_AGAIN, announceAgain);
    on.on(CMD_GAME_INIT, CTS_REQUEST_REDPACKET_RECORD_LIST, recordsOf);
}
