#pragma once
#include "game/core/IDEvent.h"
#include "game/core/Manager.h"
#include "game/core/ModuleEvent.h"
#include "game/core/net/CmdPB.h"

namespace tutorial
{
class AllianceBasePB;
}

// The player's alliance: who belongs to it and who leads it.
class AllianceBaseMgr : public Manager, public CmdHandler, public ModuleEvent<>, public IDEvent<>
{
public:
    AllianceBaseMgr();
    void Refresh() override { aid = 0; }

    void Init();

    // 0 without an alliance.
    std::int64_t GetAllianceID() const { return aid; }
    // Invitations, and applications that nobody has answered.
    int GetPendingNum() const { return 0; }
    // Asks which alliance would suit the player.
    void GetCommanderAllianceInfo() {}

private:
    void playerInfoArrived(const tutorial::AllianceBasePB &);

    std::int64_t aid = 0;
};

AllianceBaseMgr &allianceBaseMgr();
