/*
 * Keeps the heroes, which lie among a player's things, and works out their bonuses and power. Code
 * that changes one gets it from findHero, and code that only applies rules reads a heroRecord.
 * After a change tellHero must follow: it sends the hero to the phone and counts the power anew,
 * which nothing else does for a single hero. Death and captivity are states that setHeroState will
 * not touch. The rest gives new players and residents their first heroes and shows heroes to
 * others.
 */
#include "localserver/heroes/heroes.h"
#include "game/core/constants/Build_Cate.h"
#include "game/core/constants/items.h"
#include "game/core/messageParts.h"
#include "game/rules/city/BuildLT.h"
#include "game/rules/heroes/HeroLT.h"
#include "game/rules/heroes/heroBonuses.h"
#include "game/rules/heroes/heroRules.h"
#include "localserver/Handlers.h"
#include "localserver/alliance/membership.h"
#include "localserver/alliance/pace.h"
#include "localserver/eraseIf.h"
#include "localserver/forge/equipment.h"
#include "localserver/heroes/heroParts.h"
#include "localserver/heroes/heroes.pb.h"
#include <algorithm>
#include <cmath>
#include <functional>
#include <span>

namespace
{
// Each piece becomes a hero with an id of its own. A kind without shards is no hero and adds
// nothing, nor does a count of 0 or less.
void gainHeroes(Player &player, std::int64_t kind, std::int64_t count, int source)
{
    for (; count > 0 && HeroLT::GetHeroDebris(kind); --count)
        addHero(player, kind, source);
}

// Only those with a post count.
void countHeroPower(Player &player)
{
    std::int64_t power = 0;
    for (const ObjectId hero : heroesOf(player))
        if (heroPost(player, hero) != City_Position::Civilian)
            power += heroPower(player, hero);
    auto &heroes = player.state<saved::Heroes>();
    // Compares with the old best. From 100, with a best of 150, to 170 the change is 70, of which
    // min(170, 150) - 100 = 50 only wins back what was there before. The second number given to
    // changePower is that part.
    const std::int64_t before = heroes.power(), most = std::max(before, heroes.mostpower());
    heroes.set_power(power);
    heroes.set_mostpower(std::max(power, most));
    if (!isResident(player)) // whose power comes with his days
        player.changePower(power - before, std::min(power, most) - before);
}

// What other players may see.

tutorial::HeroDetailPB detailOf(const Player &owner, ObjectId id)
{
    tutorial::HeroDetailPB detail;
    detail.set_playerid(owner.id);
    write(*detail.mutable_heroid(), id);
    detail.set_post(int(heroPost(owner, id)));
    // A copy, so clearing the experience hides it from the other player and leaves the owner's
    // hero whole. The hero must exist.
    auto &hero = *detail.mutable_herodata() = *findHero(owner, id);
    hero.mutable_baseproperty()->clear_exp();
    for (const tutorial::EquipPB &piece : piecesWornBy(owner, id))
        *detail.add_equipdata() = piece;
    return detail;
}

// Old reports ask for heroes that are long gone: their answer has no record.
tutorial::HeroDetailPB otherHero(Player &player, const tutorial::HeroDetailPB &request)
{
    const Player *owner = player.world.find(request.playerid());
    const ObjectId id(request.heroid());
    return owner && findHero(*owner, id) ? detailOf(*owner, id) : request;
}

tutorial::HeroDetailListPB otherHeroes(Player &player, const tutorial::HeroDetailListPB &request)
{
    tutorial::HeroDetailListPB reply;
    reply.set_playerid(request.playerid());
    if (const Player *owner = player.world.find(request.playerid()))
        for (const auto &post : owner->city().cityposition().positionlist())
            for (const auto &hero : post.heroid()) {
                *reply.add_herolist() = detailOf(*owner, ObjectId(hero));
                // Both lists grow together, so the same place in each means the same hero. Heroes
                // without a post are not shown, and an unknown player gives empty lists.
                auto &holder = *reply.add_heropostlist();
                *holder.mutable_heroid() = hero;
                holder.set_position(post.position());
            }
    return reply;
}

// What a role begins with.

struct FirstHero {
    int kind, level, stars;
    City_Position post = City_Position::Civilian;
};
constexpr FirstHero ofSettled[] = {{Nizam, 5, 1}, {Marcus, 5, 1}, {Corvin, 5, 1, City_Position::Commander}};
// The last entry is the one that firstHeroes kills, so it has no post and is the weakest. Keep
// such a hero at the end.
constexpr FirstHero ofVeteran[] = {
    {Amara, 32, 3, City_Position::Aediles},
    {Sigrid, 30, 3, City_Position::Vindicator},
    {Aurelian, 35, 4, City_Position::Commander},
    {Adrian, 28, 2, City_Position::Commander},
    {Nizam, 22, 5},
    {Sophia, 12, 2},
    {Gareth, 8, 1},
    {Alban, 3, 1},
};

void firstHeroes(Player &player, Start start)
{
    if (start == Start::Newcomer)
        return;
    const bool isVeteran = start == Start::Veteran;
    ObjectId last;
    for (const FirstHero &first : isVeteran ? std::span<const FirstHero>(ofVeteran) : ofSettled) {
        last = addHero(player, first.kind);
        tutorial::HeroData &hero = *findHero(player, last);
        hero.mutable_baseproperty()->set_lv(first.level);
        hero.mutable_baseproperty()->set_startlevel(first.stars);
        // One point for each level above the first, so level 35 has 34 to spend.
        hero.mutable_skilllist()->set_skillpoint(first.level - 1);
        if (first.post != City_Position::Civilian)
            appoint(player, last, first.post);
    }
    player.change({{BlackKnightFragment, 12}, {MinisterFragment, 4}, {HERO_EXPPOOL, 20000}});
    if (isVeteran) {
        player.change({{PrincessFragment, 180}, {KingFragment, 25}, {HERO_EXPPOOL, 5000000}, {RELIVE, 2}});
        killHero(player, last);
    }
    // Levels were written straight into the heroes, without tellHero, so the power is brought up
    // to date once at the end.
    countHeroPower(player);
}
}

// Null if the id is unknown or belongs to a thing that is not a hero.
const tutorial::HeroData *findHero(const Player &player, ObjectId id)
{
    const auto *thing = findBy(player.things(), id, idOfThing);
    return thing && thing->has_herodata() ? &thing->herodata() : nullptr;
}

// Gives the hero itself to change. The phone and the power learn nothing of it until tellHero is
// called.
tutorial::HeroData *findHero(Player &player, ObjectId id)
{
    auto *thing = findBy(player.things(), id, idOfThing);
    return thing && thing->has_herodata() ? thing->mutable_herodata() : nullptr;
}

std::optional<HeroRecord> heroRecord(const Player &player, ObjectId id)
{
    const tutorial::HeroData *hero = findHero(player, id);
    return hero ? std::optional(HeroRecord(id, *hero)) : std::nullopt;
}

// The ids are copied, so a caller may add or remove heroes while it goes through them.
std::vector<ObjectId> heroesOf(const Player &player)
{
    std::vector<ObjectId> heroes;
    for (const auto &thing : player.things())
        if (thing.has_herodata())
            heroes.emplace_back(thing.objectid());
    return heroes;
}

int bestHeroLevel(const Player &player)
{
    int best = 0;
    // Things that are no heroes read as level 0, so they need no test. Without heroes the answer
    // is 0.
    for (const auto &thing : player.things())
        best = std::max(best, thing.herodata().baseproperty().lv());
    return best;
}

// Counts the hero together with its present post and what it wears, so moving it or taking off a
// piece changes the result. An unknown hero gives 0.
double heroBonus(const Player &player, ObjectId id, int bonus)
{
    const auto hero = heroRecord(player, id);
    const auto worn = std::bind_front(wornProperty, std::cref(player), id);
    return hero ? hero->wholeShare(bonus, heroPost(player, id), worn) : 0;
}

double postBonus(const Player &player, City_Position post, int bonus)
{
    double sum = 0;
    for (const ObjectId hero : heroesAt(player, post))
        sum += heroBonus(player, hero, bonus);
    return sum;
}

std::int64_t heroPower(const Player &player, ObjectId id)
{
    const auto hero = heroRecord(player, id);
    const auto worn = std::bind_front(wornProperty, std::cref(player), id);
    return hero ? std::int64_t(std::ceil(hero->power(hero->star, worn))) : 0;
}

void tellHero(Player &player, ObjectId id)
{
    const auto *hero = findBy(player.things(), id, idOfThing);
    if (!hero)
        return;
    player.tellThing(STC_USE_UPDATE_OBJECT_BACK, *hero);
    // A change of level, equipment or post may change the power, so it is counted whenever a hero
    // is told.
    countHeroPower(player);
}

// Leaves dead and captured heroes as they are, since their timers and the captor's list hang on
// that state. Only revive and unlock lead out of it.
void setHeroState(Player &player, ObjectId id, HeroState state)
{
    tutorial::HeroData *hero = findHero(player, id);
    if (!hero || HeroState(hero->baseproperty().state()) > HeroState::InMarch)
        return;
    hero->mutable_baseproperty()->set_state(int(state));
    tellHero(player, id);
}

ObjectId addHero(Player &player, std::int64_t kind, int source)
{
    // The second id is new in the world, so two heroes of one kind stay apart.
    const ObjectId id(kind, player.world.newID());
    auto &thing = player.addThing(id.ObjectID, id.PrivateID);
    tutorial::HeroData &hero = *thing.mutable_herodata();
    write(*hero.mutable_object(), id);
    hero.mutable_baseproperty()->set_lv(1);
    hero.mutable_baseproperty()->set_startlevel(1);
    for (int slot = 1; slot <= HeroEquipSlotNum; ++slot)
        hero.add_equipslot()->set_slottype(slot);
    // Comes after level and stars are set, as skills open by the hero's conditions. Power is not
    // counted here: a new hero has no post and adds none.
    openSkills(id, hero);
    player.tellThing(STC_USE_OR_ADD_OBJECT_BACK, thing, source);
    player.did({Deed::HeroGained, kind});
    return id;
}

void engageHeroes(Player &resident)
{
    constexpr int Heroes = 3;
    // Posts are given up while the heroes still exist. Once they are erased, leavePost would have
    // no hero to take equipment from.
    for (const ObjectId former : heroesOf(resident))
        leavePost(resident, former);
    eraseIf(resident.things(), [](const auto &thing) { return thing.has_herodata(); });
    ObjectId last;
    for (int place = 1; place <= Heroes; ++place) {
        // The square makes high grades rare: a bent of 0.5 gives 1 + int(0.75) = 1, one of 0.6
        // gives 2 and one of 0.9 gives 3.
        const auto shards = HeroLT::HeroManage(1 + int(3 * std::pow(bentFor(resident, place), 2)));
        const auto &shard = resident.world.oneOf(shards);
        const auto kinds = HeroLT::GetHeroesOfDebris(shard.debris);
        last = addHero(resident, resident.world.oneOf(kinds));
    }
    appoint(resident, last, City_Position::Commander);
}

void raiseHeroes(Player &resident)
{
    const int cap = HeroLT::levelCap(int(resident.level(Build_Cate::Build_Castle)));
    for (const ObjectId id : heroesOf(resident)) {
        auto &hero = *findHero(resident, id)->mutable_baseproperty();
        // With a cap of 40 and a bent of 0.5 the hero reaches 40 * 0.75 = 30. One that stands
        // higher already keeps its level.
        hero.set_lv(std::max(hero.lv(), int(cap * std::lerp(0.5, 1.0, bentFor(resident, id.ObjectID)))));
    }
    countHeroPower(resident);
}

double inheritedShare(const Player &player)
{
    const auto altar = int(player.level(Build_Cate::Build_HeroExpAltar));
    return altar ? BuildLT::GetInheritExp(Build_Cate::Build_HeroExpAltar, altar) : 0;
}

void heroesRules(Handlers &on)
{
    on.newRole(firstHeroes);
    // A bonus belongs to one post, so only the heroes who hold that post add to it.
    on.bonus([](const Player &player, int bonus) { return postBonus(player, postOf(bonus), bonus); });
    on.goods(HERO, gainHeroes);
    on.on(CMD_HERO_MODULE, CTS_OTHER_HEOR_DATA, otherHero);
    on.on(CMD_HERO_MODULE, CTS_OTHER_HEORLIST_DATA, otherHeroes);
}
