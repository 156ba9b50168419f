#pragma once
#include "engine/base/Subscription.h"
#include "engine/phone/Phone.h"
#include "game/core/ModuleMgr.h"
#include <map>
#include <string>

// What the player has paid for and the server hasn't confirmed yet. A receipt lies on the phone until its
// server has taken it; the server credits each one once, however often it comes.
class Receipts : public Manager
{
public:
    // They belong to whoever paid, not to whoever plays.
    void Refresh() override {}

    // Whoever plays now will have paid, also when the store answers at the next start and to somebody else.
    // False when the phone is too full for a receipt: then nobody may pay. The player has read it.
    bool expect(std::int64_t shopId);
    void add(const StoreService::Purchase &);
    // The game's own line has told him what came of it.
    void told() { awaited.clear(); }
    // Each to the server that it is for, wherever that stands now and whoever plays.
    void sendAll();

private:
    void send(const std::string &entry);
    void tellThatItIsKept();

    std::map<std::string, Subscription> requests; // by entry
    std::string awaited; // the entry of who has just paid, and would pay again if nothing came
    bool isSaid = false; // to him, that it is kept
    Subscription nextTry, patience;
};

inline constexpr auto &receipts = sharedMgr<Receipts>;
