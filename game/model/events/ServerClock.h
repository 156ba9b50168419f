#pragma once
#include "game/core/ViewEvent.h"
#include "game/core/net/CmdPB.h"
#include "proto/TimeInfoPB.fwd.h"
#include <cstdint>
#include <string>

inline constexpr ViewEvent<> event_ServerTime_back;

// The kingdom's clock, with which every date that the server names is compared. Until the server has told its
// time, it is the phone's.
class ServerClock : public CmdHandler
{
public:
    ServerClock();

    // event_ServerTime_back tells when it is known.
    void RequestServerTime();
    // As convertToSecondByTimeStr reads the server's texts.
    std::int64_t getServerTimeSeconds() const;
    // "2026-05-04"
    std::string today() const { return getServerTimeStr().substr(0, 10); }
    // Since midnight.
    std::int64_t secondOfDay() const;
    // "2026-05-04 09:03:07": now, or in so many seconds.
    std::string getServerTimeStr(std::int64_t ahead = 0) const;

    // The server's time when it last told it, and the phone's at that moment.
    std::int64_t serverRemain = 0, locServerTime = 0;

private:
    void RequestServerTimeRsp(const tutorial::TimeInfoPB &);
};
