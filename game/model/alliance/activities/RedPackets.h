#pragma once
#include "game/core/net/CmdPB.h"
#include "proto/RedPacketPB.fwd.h"
#include <map>
#include <optional>
#include <string>

// Gold that a member has split into shares for whoever is quickest.
struct RedPacket {
    static constexpr int MinRedNum = 3, MaxredNum = 50;          // shares
    static constexpr int MinCountNum = 350, MaxCountNum = 14000; // gold
    static constexpr std::int64_t Lifetime = 86400;

    struct Share {
        std::int64_t memberID = 0;
        std::string memberName;
        std::int64_t memberMoney = 0;
        bool isLuckKings = false;
    };

    std::int64_t redPacketID = 0, playerID = 0;
    std::string playerName;
    std::int64_t sendTime = 0; // on the server's clock
    int size = 0;
    std::int64_t money = 0;
    std::vector<Share> memberList; // those that are taken

    int sharesLeft() const { return size - int(memberList.size()); }
    std::int64_t goldLeft() const;
    const Share *shareOf(std::int64_t memberID) const;
    bool isOverdue() const;
};

// event_redPacket_successBack
struct RedPacketSent {
    bool issuccess = false;
};
// event_redPacket_successOpen: a packet that it brings is shown to the player.
struct RedPacketOpened {
    std::optional<RedPacket> data;
};

enum class RedPacketRecords { sent = 1, received = 2 };

// The alliance's red packets, and those that the player has sent and taken from.
class RedPackets : public CmdHandler
{
public:
    void RequestAllianceRedPacketData();
    const RedPacket *getRedPacketInfo(std::int64_t redPacketID) const;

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
