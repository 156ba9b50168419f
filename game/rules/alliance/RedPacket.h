#pragma once
#include <cstdint>
#include <string>
#include <vector>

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
};

enum class RedPacketRecords { sent = 1, received = 2 };
