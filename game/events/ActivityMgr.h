#pragma once
#include <cstdint>
#include <string>

#include "game/core/Manager.h"
#include "game/core/constants/events.h"

// The events of the kingdom, and its clock.
class ActivityMgr : public Manager
{
public:
    void Refresh() override {}

    // The events of one kind.
    void RequestData(soloType);
    // The monsters that an event brings.
    void sendRequestGEBTime();

    // Seconds since 1970, as the server counts them.
    std::int64_t getServerTimeSeconds() const;
    // "2026-05-04 09:03:07"
    std::string getServerTimeStr() const;
};

ActivityMgr &activityMgr();
