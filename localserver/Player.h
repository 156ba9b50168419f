#pragma once
#include "game/core/constants/events.h"
#include "game/core/constants/objectCateID.h"
#include "game/core/constants/queues.h"
#include "game/core/tables/TableCell.h"
#include "proto/AllianceMessageBoardPB.pb.h"
#include "proto/BuffPB.pb.h"
#include "proto/CollectSitePB.pb.h"
#include "proto/CommandMessage.h"
#include "proto/DailyPB.pb.h"
#include "proto/StoreHouse.pb.h"
#include "proto/globalcmd.h"
#include <functional>
#include <map>
#include <set>

class World;

// "2026-05-01 12:30:00", as all messages write it.
std::string serverTimeText(std::int64_t unixTime);
std::string serverTimeText();

// What the server keeps of one role, and the line to its phone while it plays.
class Player
{
public:
    Player(World &world, std::int64_t id, std::string name) : world(world), id(id), name(std::move(name)) {}

    World &world;
    const std::int64_t id;
    std::string name;
    std::int64_t validatekey = 0;

    // What is sent while nobody plays is lost; the next login asks for everything anew.
    std::function<void(const CommandMessage &)> toPhone;
    void send(int module, int action, const google::protobuf::MessageLite &body) const;
    void send(int module, int action, const std::function<void(CommandMessage &)> &writeBody) const;
    // The answer of requests that only say whether they were granted.
    template <class Reply>
    void answer(int module, int action, Reply reply, int err) const
    {
        reply.set_err(err);
        send(module, action, reply);
    }

    // Goods, resources and the player's own values, each by its object id.
    std::int64_t count(std::int64_t object) const;
    // Gains and losses reach the phone as notices, what comes together as one.
    void change(std::map<std::int64_t, std::int64_t> differences, int source = 0);
    void change(std::int64_t object, std::int64_t difference, int source = 0)
    {
        change({{object, difference}}, source);
    }
    bool has(const PairList &price) const;
    // All or nothing.
    bool pay(const PairList &price);

    std::map<std::int64_t, std::int64_t> goods;
    // Heroes, equipment, troops and technologies: what is more than a number.
    std::vector<tutorial::StoreItemPB> things;
    tutorial::CityDataPB city;
    // The city with its running times as they stand.
    tutorial::CityDataPB cityNow() const;
    // The best building of a kind; for anything else, how much of it the player has.
    std::int64_t level(std::int64_t buildingOrObject) const;
    std::vector<tutorial::BuffPropertyPB> buffs;
    // A boost with this bonus runs.
    bool enjoys(int bonus) const;
    // What boosts, VIP, buildings and technologies add to a bonus: 0.25 for a quarter.
    double bonus(int bonus) const;
    std::map<int, std::int64_t> exteriors; // owned skins, and the running time of those bought for some days
    std::set<int> exteriorsInUse;
    std::vector<tutorial::TroopProductPB> trainings;
    std::string cityName;
    std::map<int, int> bought; // how often, by goods
    std::map<int, tutorial::DailyLoginInfoPB> dailyLogins;
    std::map<int, bool> pushes;                 // the notices that the player wants
    std::vector<tutorial::BoardMessagePB> wall; // newest first
    std::set<std::int64_t> blocked;
    std::map<std::pair<int, int>, tutorial::SitePB> bookmarks; // by their tiles

    // Something that takes time. `ended` learns whether it was finished or cancelled; `hastened` tells the
    // phone of the new time after a speed-up that was bought.
    struct Work {
        QueueType queue = NoDefineQue;
        std::int64_t seconds = 0;
        std::function<void(bool finished)> ended;
        std::function<void()> hastened;
    };
    std::int64_t start(Work);
    tutorial::TimeInfoPB timeInfo(std::int64_t timeID) const;
    bool running(std::int64_t timeID) const { return timers.contains(timeID); }
    // Takes speed-up items for it. An ErrDefine code.
    int speedUp(std::int64_t timeID, std::int64_t item, std::int64_t count);
    void tellHastened(std::int64_t timeID) const;
    bool cancel(std::int64_t timeID) { return end(timeID, false); }
    void finish(std::int64_t timeID) { end(timeID, true); }
    // Ends what is over by now.
    void tick();

private:
    // Enough VIP points become a level.
    void raiseVipLevel(std::map<std::int64_t, std::int64_t> &gains) const;
    void changeResource(std::int64_t resource, std::int64_t difference, int source);
    bool end(std::int64_t timeID, bool finished);

    struct Timer {
        Work work;
        double begin, end;
    };
    std::map<std::int64_t, Timer> timers;
};
