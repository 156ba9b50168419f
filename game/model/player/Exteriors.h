#pragma once
#include "game/core/SharedTime.h"
#include "game/core/TimerItem.h"
#include "game/core/ViewEvent.h"
#include "game/core/constants/skins.h"
#include "game/core/net/CmdPB.h"
#include "proto/BuffPB.fwd.h"
#include <map>

// A portrait, chat bubble or city to dress up with.
struct Exterior {
    int ID = 0;
    int status = 0;      // 0 not owned, 1 and 2 owned, 3 in use
    SharedTime timeInfo; // of one that was bought for a time
    bool operator==(const Exterior &) const = default;
};

inline constexpr ViewEvent<> event_exteriorBuy_successBack;

// The player's skins. The server keeps them; the player buys them and chooses which to use.
class Exteriors : public CmdHandler
{
public:
    void ReqExteriorList();
    void ReqBuyExterior(int id, std::int64_t duration);
    void ReqUseExterior(int id);

    // Good until the server's next news.
    const Exterior *getExteriorInfoList(int id) const;
    const std::map<int, Exterior> &getExteriorInfoList() const { return told.exteriorInfoList; }
    // Only while its time runs.
    const Exterior *getBuyExteriorInfo(int id) const;

    // What is in use; 0 for none.
    int getCurUseIcon() const { return told.useingIcon; }
    int getCurqiPao() const { return told.useingqiPao; }

    // Came with the game's design; nothing depends on it today.
    int getCurCity() const { return told.useingCity; } // 0 for none

protected:
    Exteriors();
    void forgetExteriors();

private:
    void take(const tutorial::ExteriorListPB &, const char *toast);

    struct Told {
        int useingIcon = FootmanPortrait, useingqiPao = 0, useingCity = 0;
        std::map<int, Exterior> exteriorInfoList;
        bool operator==(const Told &) const = default;
    } told;
    std::map<int, TimerItem> endings; // of those whose time runs
};
