#pragma once
#include "game/core/ObjectId.h"
#include "game/core/ViewEvent.h"
#include "game/core/constants/queues.h"
#include "game/core/net/CmdPB.h"
#include "proto/AllianceHelp.fwd.h"
#include <set>
#include <vector>

// A member waits for something, and each help makes the wait shorter.
struct HelpRequest {
    std::int64_t playerID = 0, timeID = 0;
    QueueType type = NoDefineQue;
    int helpTime = 0, maxTime = 0; // helps so far, and at most
};

// A hero in another player's prison.
struct CapturedHero {
    std::int64_t playerID = 0; // who holds the hero
    ObjectId cityID, heroID;
    int heroLv = 0, heroStartLv = 0;
};

// A member asks the alliance to free a hero.
struct RescueRequest {
    std::int64_t playerID = 0;
    CapturedHero heroData;
    std::int64_t endTime = 0; // on the server's clock
};

inline constexpr ViewEvent<> event_refresh_alliance_helplist;
// Came with the game's design; nothing depends on it today.
inline constexpr ViewEvent<> event_remove_heroHelp_back;

// What members ask of each other: time off a wait, slaves for the gold mine, the rescue of a hero.
class AllianceHelp : public CmdHandler
{
public:
    // The player asks. The answers end the veil.
    void GetAllianceRequestHelp(std::int64_t timeID, QueueType);
    void RequestAllianceSlaveinfo();
    void RequestAllianceSaveHeroinfo(const CapturedHero &);

    // With which of the player's times the alliance was asked to help. The login waits for the answer.
    void GetAllianceRequestHelpList();
    bool TimeInfoInRequestHelpList(std::int64_t timeID) const { return requesthelplist.contains(timeID); }

    // The player helps. The next lists end the veil.
    void GetAllianceAcceptHelp(std::int64_t playerID, std::int64_t timeID);
    void AcceptAllAllianceHelp();

    // Asks for all three lists: event_refresh_alliance_helplist.
    void GetAllianceHelpList();
    const std::vector<HelpRequest> &AllianceHelpList() const { return helplist; }
    const std::vector<RescueRequest> &AllianceHeroHelpList() const { return heroHelpList; }
    // Those who can still get slaves from the player today, and the player.
    const std::vector<std::int64_t> &AllianceSlaveHelpList() const { return slaveHelpList; }
    bool isHaveSlaveForSelf() const;
    int getSlaveHelpNum() const { return int(slaveHelpList.size()) - isHaveSlaveForSelf(); }
    // Members whom the player can help.
    int getAllianceHelpNum() const { return int(helplist.size()) + getSlaveHelpNum(); }

    // A request has lapsed, or was met.
    void AllianceHeroHelpRemove(std::int64_t playerID);
    void allianceSlaveHelpRemove(std::int64_t playerID);

protected:
    AllianceHelp();
    ~AllianceHelp() = default;
    void forget();

private:
    virtual void helpMarksKnown() = 0;
    void marksArrived(const tutorial::AllianceHelpListPB &);
    void clearLists();
    void listsArrived(const tutorial::AllianceHelpListPB &);

    std::set<std::int64_t> requesthelplist; // timeIDs
    std::vector<HelpRequest> helplist;
    std::vector<RescueRequest> heroHelpList;
    std::vector<std::int64_t> slaveHelpList;
};
