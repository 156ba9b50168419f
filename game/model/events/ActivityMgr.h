#pragma once
#include <cstdint>
#include <optional>
#include <string>
#include <vector>

#include "game/core/Manager.h"
#include "game/core/constants/events.h"
#include "game/core/net/CmdPB.h"

namespace tutorial
{
class ActivityEventListPB;
}

// A word of the operators to all players.
struct GameNotice {
    std::string title, content;
    int tag = 0;    // of the screen that it speaks of
    int status = 0; // 0 while that is open
};

// The events of the kingdom, and its clock.
class ActivityMgr : public Manager, public CmdHandler
{
public:
    ActivityMgr();
    void Refresh() override
    {
        heroRecruitID = 0;
        geb_point = 0;
    }

    // The events of one kind.
    void RequestData(soloType);
    // The monsters that an event brings.
    void sendRequestGEBTime();
    // Seconds until they leave, or until they come. Nothing while no festival runs, before its times are
    // known, and when they won't come again.
    struct GEBRefresh {
        std::int64_t seconds = 0;
        bool isInWindow = false; // they are here
    };
    std::optional<GEBRefresh> GetGEBRefreshTime() const { return {}; }
    // How many of them the player has caught.
    std::int64_t GetPointByGEB() const { return geb_point; }
    void SetPointByGEB(std::int64_t points) { geb_point = points; }
    // Festivals; the veil is over the screen until the answer is there.
    void ReqFestival();
    // What awaits new players.
    void getNewPlayerData();
    // The event in which VIPs draw heroes; 0 while there is none.
    std::int64_t GetActiveHeroRecruitID() const { return heroRecruitID; }
    int getEventListNum() const { return 0; }
    // Seconds until the first of the running events ends, and until one kind does.
    std::int64_t GetShortTime() const { return 0; }
    std::int64_t GetLastTime(soloType) const { return 0; }
    // The operators' word to all players, in the player's language, and the server's time.
    void RequestGameNotice();
    // In the player's language, the newest first.
    std::vector<GameNotice> getGameNotice() const { return {}; }
    // The player hasn't seen the newest.
    bool isNeedPopNotice() const { return false; }
    void RequestTutorialSteps();

    // Seconds since 1970, as the server counts them.
    std::int64_t getServerTimeSeconds() const;
    // "2026-05-04 09:03:07": now, or in so many seconds.
    std::string getServerTimeStr(std::int64_t ahead = 0) const;

private:
    void festivalsArrived();
    void soloEventsArrived(const tutorial::ActivityEventListPB &);

    std::int64_t heroRecruitID = 0;
    std::int64_t geb_point = 0;
};

ActivityMgr &activityMgr();
