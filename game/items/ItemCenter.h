#pragma once
#include "game/core/Manager.h"
#include "game/net/CmdPB.h"
#include <set>

namespace tutorial
{
class StoreHouseMsg;
}

// Fetches all that the player owns, in nine libraries, and gives each thing to the manager that keeps it.
class ItemCenter : public Manager, public CmdHandler
{
public:
    ItemCenter();
    void Refresh() override { pending.clear(); }

    void ReqInitGameData();

private:
    void request(int library);
    void LibraryBack(const tutorial::StoreHouseMsg &);

    std::set<int> pending;
};

ItemCenter &itemCenter();
