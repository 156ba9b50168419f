#pragma once
#include "game/core/ViewEvent.h"
#include "game/core/net/CmdPB.h"
#include "game/rules/alliance/RedPacket.h"
#include "proto/RedPacketPB.fwd.h"
#include <map>
#include <optional>
#include <vector>

// A packet that it brings is shown to the player.
struct RedPacketOpened {
    std::optional<RedPacket> data;
};
inline constexpr ViewEvent<RedPacketOpened> event_redPacket_successOpen;

inline constexpr ViewEvent<> event_redPacket_recordListBack;

// Came with the game's design; nothing depends on it today.
struct RedPacketSent {
    bool issuccess = false;
};
inline constexpr ViewEvent<RedPacketSent> event_redPacket_successBack;

// The alliance's red packets, and those that the player has sent and taken from.
class RedPackets : public CmdHandler
{
public:
    void RequestAllianceRedPacketData();
    const RedPacket *getRedPacketInfo(std::int64_t redPacketID) const;
    static bool isOverdue(const RedPacket &);

    // Their answers end the veil.
    void sendRedPacket(std::int64_t money, int size);
    void OpenRedPacket(std::int64_t redPacketID);
    // Announces one of the player's own in the chat once more.
    void SendRedPacketAgain(std::int64_t redPacketID);

    // event_redPacket_recordListBack
    void OpenRecordData(RedPacketRecords);
    const std::vector<RedPacket> &getRedRecordListData(RedPacketRecords) const;

protected:
    RedPackets();
    void forget();

private:
    void listArrived(const tutorial::RedPacketListPB &);
    void recordsArrived(const tutorial::RedPacketRecordListPB &);
    void sent(const tutorial::SendRedPacketPB &);
    void opened(const tutorial::OpenRedPacketPB &);

    std::map<std::int64_t, RedPacket> allianceRedList;
    std::vector<RedPacket> RedRecordList, GetRecordList;
};
