#pragma once
#include "game/core/constants/events.h"
#include "game/core/constants/objectCateID.h"
#include "game/core/constants/queues.h"
#include "game/tables/TableCell.h"
#include "proto/BuffPB.pb.h"
#include "proto/CommandMessage.h"
#include "proto/StoreHouse.pb.h"
#include "proto/globalcmd.h"
#include <functional>
#include <map>

class World;

// "2026-05-01 12:30:00", as all messages write it.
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
    // Gains and losses reach the phone as notices.
    void change(std::int64_t object, std::int64_t difference, int source = 0);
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
    tutorial::ExteriorListPB exteriors;

    // Something that takes time. `ended` is called when it is over.
    std::int64_t startTimer(QueueType, std::int64_t seconds, std::function<void()> ended);
    tutorial::TimeInfoPB timeInfo(std::int64_t timeID) const;
    bool running(std::int64_t timeID) const { return timers.contains(timeID); }
    void speedUp(std::int64_t timeID, std::int64_t seconds);
    void cancel(std::int64_t timeID) { timers.erase(timeID); }
    // Ends what is over by now.
    void tick();

private:
    struct Timer {
        QueueType queue;
        double begin, end;
        std::function<void()> ended;
    };
    std::map<std::int64_t, Timer> timers;
};
