#pragma once
#include "game/core/ModuleMgr.h"
#include "game/model/events/GameNotices.h"
#include "game/model/events/NewPlayerEvent.h"
#include "game/model/events/PointEvents.h"
#include "game/model/events/ServerClock.h"

// The events of the kingdom, its notices and its clock.
class ActivityMgr : public Manager,
                    public ServerClock,
                    public GameNotices,
                    public PointEvents,
                    public NewPlayerEvent
{
public:
    void Refresh() override;

    // The operators' word to all players, and the server's time.
    void RequestGameNotice();
    void RequestTutorialSteps();
};

inline constexpr auto &activityMgr = sharedMgr<ActivityMgr>;
