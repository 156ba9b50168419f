// Shards become heroes and stars; heroes become shards; both become experience.
#include "game/core/constants/ErrDefine.h"
#include "game/core/messageParts.h"
#include "game/core/tables/GlobalLT.h"
#include "game/rules/heroes/HeroLT.h"
#include "game/rules/heroes/heroRules.h"
#include "localserver/Handlers.h"
#include "localserver/eraseIf.h"
#include "localserver/heroes/heroParts.h"
#include <map>
#include <set>
#include <vector>

namespace
{
// The one field carries the shard's id in and the new hero's id out.
int recruit(Player &player, tutorial::ObjectIDPB &shardThenHero)
{
    const auto kinds = HeroLT::GetHeroesOfDebris(shardThenHero.objectid());
    // Asked before the payment, so a player with a full house keeps his shards.
    if (heroesOf(player).size() >= hero_max)
        return Err_Hero_MaxCount;
    if (kinds.empty() || !player.pay({{shardThenHero.objectid(), ShardsForHero}}))
        return Err_Not_Enough_Debris;
    write(shardThenHero, addHero(player, player.world.oneOf(kinds)));
    return Err_None;
}

int raiseStar(Player &player, ObjectId id)
{
    const auto hero = heroRecord(player, id);
    if (!hero)
        return Err_Not_Found_Hero;
    if (hero->star >= MaxStarNum)
        return Err_Top_Start_Level;
    // The price depends on the star he has now, and paying is the last thing that can fail, so
    // nothing has to be undone.
    if (!player.pay({{*HeroLT::GetHeroDebris(id.ObjectID), double(GlobalLT::GetNeedChip(hero->star))}}))
        return Err_Not_Enough_Debris;
    findHero(player, id)->mutable_baseproperty()->set_startlevel(hero->star + 1);
    tellHero(player, id);
    // The record was copied before the change and still holds the old star: from 2, both the hero
    // and the deed get 3.
    player.did({.kind = Deed::HeroStarred, .subject = id.ObjectID, .level = hero->star + 1});
    return Err_None;
}

// All that a list of heroes and heaps of shards comes to.
struct Offering {
    // heroes and levels are filled together, one entry in each for every hero offered.
    std::vector<GlobalLT::Hero> heroes;
    std::vector<int> levels;
    std::vector<GlobalLT::Shards> heaps;
    // Both are ready for Player::change: what heroes yield is positive, what is taken from heaps
    // is negative.
    std::map<std::int64_t, std::int64_t> shardsOfHeroes, shardsTaken;

    // An id is tried as a hero first and as a heap of shards after that. Only an idle hero without
    // a post can be offered, so no post is left naming a hero who is gone.
    int add(const Player &player, ObjectId id)
    {
        if (const auto hero = heroRecord(player, id)) {
            if (hero->state != HeroState::Idle || heroPost(player, id) != City_Position::Civilian)
                return Err_HeroIsNotIdle;
            heroes.push_back({hero->star, hero->quality()});
            levels.push_back(hero->lv);
            // Added up, because several heroes may yield the same shard.
            shardsOfHeroes[*HeroLT::GetHeroDebris(id.ObjectID)] += GlobalLT::GetHeroResolveNum(hero->star);
            return Err_None;
        }
        const std::int64_t count = player.count(id.ObjectID);
        // A heap has no PrivateID; an id that has one and isn't a hero of the player's is refused.
        if (id.PrivateID || count <= 0 || HeroLT::GetHeroesOfDebris(id.ObjectID).empty())
            return Err_Not_Found_Hero;
        heaps.push_back({HeroLT::GetDebrisQuality(id.ObjectID), count});
        shardsTaken[id.ObjectID] = -count;
        return Err_None;
    }
};

// Everything offered is checked before anything changes, so one bad id leaves all as it was.
int giveUp(Player &player, const std::set<ObjectId> &ids, DebrisOperation operation)
{
    Offering offering;
    for (const ObjectId id : ids)
        if (const int err = offering.add(player, id))
            return err;
    // Counted from the levels alone; what a hero has gathered towards his next level isn't
    // included. Both operations return it to the pool.
    std::int64_t experience = HeroLT::GetHeroExpCumulative(offering.levels);
    if (operation == DebrisOperation::ToExp) {
        const auto silver =
            GlobalLT::GetHeroToCoin(offering.heroes) + GlobalLT::GetDebrisToCoin(offering.heaps);
        // Silver is the last condition. Only when it is paid do the shards and heroes go.
        if (!player.pay({{SILVER, double(silver)}}))
            return Err_money;
        experience += GlobalLT::GetHeroToExp(offering.heroes) + GlobalLT::GetDebrisToExp(offering.heaps);
        // Whole heaps are taken: 40 shards are entered as -40.
        player.change(offering.shardsTaken);
    } else if (offering.heaps.empty())
        player.change(offering.shardsOfHeroes);
    else
        return Err_Not_Found_Hero;
    eraseIf(player.things(), [&](const auto &thing) { return ids.contains(ObjectId(thing.objectid())); });
    changePool(player, experience);
    return Err_None;
}

int operate(Player &player, tutorial::HeroDebrisPB &order)
{
    // A set, so that a hero or heap named twice is counted once when it is given up.
    std::set<ObjectId> ids;
    for (const auto &id : order.id())
        ids.emplace(id);
    if (ids.empty())
        return Err_Not_Found_Hero;
    // Recruit and StarUp look at the first id only, which exists since the list isn't empty.
    // Recruit gets it to write into, as the hero's id goes there.
    switch (const auto operation = DebrisOperation(order.operatetype())) {
    case DebrisOperation::Recruit:
        return recruit(player, *order.mutable_id(0));
    case DebrisOperation::StarUp:
        return raiseStar(player, ObjectId(order.id(0)));
    case DebrisOperation::Resolve:
    case DebrisOperation::ToExp:
        return giveUp(player, ids, operation);
    }
    return Err_Debris_OperateType;
}
}

void shardRules(Handlers &on)
{
    on.order(CMD_HERO_MODULE, CTS_HERO_DEBRIS_OPERATE, operate);
}
