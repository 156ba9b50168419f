/*
 * Keeps who the player is and which notices he wants. The getters answer at once from the fields,
 * which SetPayerid, SetKingdom and the two handlers fill.
 */
#pragma once
#include "game/core/IDEvent.h"
#include "game/core/Manager.h"
#include "game/core/ModuleEvent.h"
#include "game/core/constants/settings.h"
#include "game/net/CmdPB.h"
#include <set>

namespace tutorial
{
class PlayInfoPB;
class PushDataList;
}

// Who the player is.
class PlayerMgr : public Manager, public CmdHandler, public ModuleEvent<>, public IDEvent<>
{
public:
    PlayerMgr();
    // Only the notices go: playerid, name and kingdom outlive a refresh.
    void Refresh() override { wantedNotices.clear(); }

    void SetPayerid(std::int64_t);
    std::int64_t GetPlayerid() const { return playerid; }
    const std::string &GetName() const { return name; }
    void SetKingdom(int server) { kingdom = server; }
    int GetKingdom() const { return kingdom; }
    std::int64_t GetGoodsCount(std::int64_t) const { return 0; }

    void PlayerProperty();
    // Tells the server how to reach this phone while the game sleeps.
    void SetToken();

    void GetPsuhData();
    // The player wants notices of this kind.
    bool GetPushState(PushType type) const { return wantedNotices.contains(type); }

private:
    void propertyArrived(const tutorial::PlayInfoPB &);
    void noticesArrived(const tutorial::PushDataList &);

    // Stands until SetPayerid is called.
    std::int64_t playerid = 9999;
    std::string name;
    int kingdom = 0;
    // Empty until noticesArrived has run, so GetPushState answers false for each kind before that.
    std::set<PushType> wantedNotices;
};

PlayerMgr &playerMgr();
