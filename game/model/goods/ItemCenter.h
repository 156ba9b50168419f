#pragma once
#include "engine/time/Scheduler.h"
#include "game/core/ModuleMgr.h"
#include "game/core/ViewEvent.h"
#include "game/core/constants/chat.h"
#include "game/core/net/CmdPB.h"
#include "game/core/screens.h"
#include "game/model/queues/QueueOwner.h"
#include "proto/StoreHouse.fwd.h"
#include <map>
#include <optional>
#include <set>
#include <string>
#include <vector>

inline constexpr ViewEvent<> event_craft_equip_finish;
// Came with the game's design; nothing depends on it today.
inline constexpr ViewEvent<> event_Radio_successBack;

// Fetches all that the player owns, in nine libraries, hears of every gain and loss, and gives each thing to
// the manager that keeps it.
class ItemCenter : public Manager, public CmdHandler
{
public:
    ItemCenter();
    void Refresh() override { pending.clear(); }

    // Also while the game goes on: what the answers hold takes the place of what was known.
    void ReqInitGameData();
    // The server may have carried out an order whose answer the line has swallowed. The player reads what it
    // has brought and cost, once he is in the game and all has come anew.
    void tellOfUnheardOrder();
    // He hasn't read that yet, and might pay again.
    bool isOrderInDoubt() const { return isGateOpen() && scheduler().now() < doubtEnds; }
    // The caller shows the veil while the answer is awaited.
    void UseItem(std::int64_t ObjectID, std::int64_t count);

    // Uses a horn: the whole kingdom reads this line.
    void sendCahrRadio(ChatType, const std::string &content, ChatFormal = ChatFormal::Normal_CHAT,
                       int messageID = int(Chat_Radio));

private:
    void request(int library);
    void LibraryBack(const tutorial::StoreHouseMsg &);
    void UseOrAddNotify(const tutorial::StoreHouseMsg &);
    void UseUpdateNotify(const tutorial::StoreHouseMsg &);
    void ItemUseRsp(const tutorial::UsePB &) {} // what it has brought comes as a notice
    void chatRadioRsp(const tutorial::UsePB &);

    std::set<int> pending; // libraries
    // How much of each kind. Heroes come last, and are shown first.
    using Goods = std::map<std::int64_t, std::int64_t, std::greater<>>;
    static Goods owned();
    // What the player had as the line swallowed an order of his, until he has read what came of it.
    struct Account {
        std::int64_t player;
        std::int64_t time; // of the first order that was lost
        Goods goods;
        std::vector<QueueOrder> trainings; // whose troops come by themselves
    };
    std::optional<Account> lastKnown;
    double doubtEnds = 0;
    Subscription line;
};

inline constexpr auto &itemCenter = sharedMgr<ItemCenter>;
