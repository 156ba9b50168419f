#pragma once
#include "engine/base/find.h"
#include "game/core/ObjectId.h"
#include "game/core/constants/events.h"
#include "game/core/constants/objectCateID.h"
#include "game/rules/Realm.h"
#include "localserver/Deed.h"
#include "localserver/Owner.h"
#include "proto/BuildPB.fwd.h"
#include "proto/CommandMessage.h"
#include "proto/StoreHouse.fwd.h"
#include "proto/globalcmd.h"
#include <functional>
#include <map>
#include <string>

// One role: what every feature needs of it, and the line to its phone while it plays. What only one feature
// needs is a message of that feature: player.state<saved::Bookmarks>().
class Player final : public Owner, public Realm
{
public:
    Player(World &world, std::int64_t id) : Owner(world, id) {}

    const std::string &name() const { return state<saved::Role>().name(); }
    std::int64_t validatekey() const { return state<saved::Role>().validatekey(); }

    // What is sent while nobody plays is lost; the next login asks for everything anew.
    std::function<void(const CommandMessage &)> toPhone;
    // Whether the phone hasn't heard just this of a tile or a ruler since its line began. From now on it has.
    enum class Topic { Tile, Ruler };
    bool isNews(Topic, std::int64_t about, const std::string &record);
    void forgetHeard() { heard.clear(); }
    void send(int module, int action, const google::protobuf::MessageLite &body) const;
    void send(int module, int action, const std::function<void(CommandMessage &)> &writeBody) const;
    // The answer to a request: whether it was granted, and why not.
    template <class Reply>
    void answer(int module, int action, Reply reply, int err) const
    {
        reply.set_err(err);
        if constexpr (requires { reply.set_result(err); }) // what alliances call it
            reply.set_result(err);
        send(module, action, reply);
    }

    // Goods, resources and the player's own values, each by its object id.
    std::int64_t count(std::int64_t object) const override;
    // Gains and losses reach the phone as notices, what comes together as one. The source is a SystemCate.
    void change(std::map<std::int64_t, std::int64_t> differences, int source = 0);
    void change(std::int64_t object, std::int64_t difference, int source = 0)
    {
        change({{object, difference}}, source);
    }
    // Power that he hasn't had before is a deed; what he regains, such as that of a hero's sword put on
    // again, is none.
    void changePower(std::int64_t difference, std::int64_t regained = 0);
    void give(const PairList &goods, int source = 0);
    bool has(const PairList &price) const;
    // All or nothing.
    bool pay(const PairList &price);
    // Gives back what work that was called off has cost.
    void refund(const Timer &);

    auto &goods() { return *state<saved::Role>().mutable_goods(); }
    const auto &goods() const { return state<saved::Role>().goods(); }
    // Heroes, equipment, troops and technologies: what is more than a number.
    auto &things() { return *state<saved::Things>().mutable_things(); }
    const auto &things() const { return state<saved::Things>().things(); }
    tutorial::StoreItemPB &addThing(std::int64_t object, std::int64_t which);
    // One of them with its running times as they stand.
    tutorial::StoreItemPB thingNow(tutorial::StoreItemPB) const;
    // The phone hears that one is new (STC_USE_OR_ADD_OBJECT_BACK) or has changed
    // (STC_USE_UPDATE_OBJECT_BACK).
    void tellThing(int action, const tutorial::StoreItemPB &, int source = 0) const;

    tutorial::CityDataPB &city() { return state<tutorial::CityDataPB>(); }
    const tutorial::CityDataPB &city() const { return state<tutorial::CityDataPB>(); }
    // The city with its running times as they stand.
    tutorial::CityDataPB cityNow() const;
    // Of anything else, how much of it the player has.
    std::int64_t level(std::int64_t thing) const override;

    // What all features add to a bonus: 0.25 for a quarter.
    double bonus(int bonus) const override;
    double bonus(int bonus, City_Position) const override;
    double todaysChange(ActivitiesType) const override;
    // Uses speed-up items on a running time, once `pay` has taken them or their price. An ErrDefine code, as
    // that of `pay`.
    int speedUp(std::int64_t timeID, std::int64_t item, std::int64_t count, const std::function<int()> &pay);
    void did(const Deed &);

private:
    // Enough VIP points become a level, with its reward.
    void raiseVipLevel(std::map<std::int64_t, std::int64_t> &gains) const;
    void changeResource(std::int64_t resource, std::int64_t difference, int source);

    std::map<std::pair<Topic, std::int64_t>, std::size_t> heard; // the records' hashes
};

// What to find a thing by:  findBy(player.things(), hero, idOfThing)
inline ObjectId idOfThing(const tutorial::StoreItemPB &thing)
{
    return ObjectId(thing.objectid());
}
inline std::int64_t kindOfThing(const tutorial::StoreItemPB &thing)
{
    return thing.objectid().objectid();
}
