/*
 * Takes an army from the city to the map and back. It is worked on as a copy: drawUp builds it,
 * checkArmy judges it and takeFromCity gives it an id, all before march or stay stores it through
 * keep. Both can start a timer with the army's id as subject. When that ends, timeEnded passes a
 * marching army to the Errand of its kind and sends others home. The homeward kinds end in
 * comeHome, which erases the army and gives its men, load and hero back.
 */
#include "game/core/constants/Build_Cate.h"
#include "game/core/constants/ErrDefine.h"
#include "game/core/constants/PropertyAdditionID.h"
#include "game/core/messageParts.h"
#include "localserver/Handlers.h"
#include "localserver/boosts/boosts.h"
#include "localserver/heroes/heroes.h"
#include "localserver/map/map.h"
#include "localserver/marches/marches.h"
#include "localserver/marches/rallies.h"
#include "localserver/troops/troops.h"
#include <algorithm>
#include <set>
#include <vector>

namespace
{
constexpr const char *ArmyTime = "army";

// Entries are assigned, not added up, so two of the same kind would leave the count of the later
// one; drawUp makes one entry per kind.
TroopCounts countsOf(const Army &army, std::int64_t (Army::Troop::*which)() const)
{
    TroopCounts counts;
    for (const Army::Troop &troop : army.troops())
        counts[troop.kind()] = (troop.*which)();
    return counts;
}

// The caller passes the tiles that the army touched before a change; its present ends are added
// here.
void tell(World &world, const Army &army, std::set<MapPoint> tiles)
{
    if (Player *owner = world.find(army.owner())) {
        tellTroops(*owner);
        sendOwnPoints(*owner);
    }
    tiles.insert({MapPoint(army.out()), MapPoint(army.target())});
    tellOfTiles(world, tiles);
    for (const ArmyWatcher &watcher : handlers().all<ArmyWatcher>())
        watcher.changed(world, army);
}

// How far it has come, from 0 to 1.
double progressOf(const World &world, const Army &army)
{
    // With 25 of 100 seconds left this gives 0.75. An army that doesn't march, or whose timer is
    // gone, counts as arrived.
    const Timer *time = army.doing() == Army::MARCHES ? world.timer(army.timeid()) : nullptr;
    return time ? std::clamp(1 - (time->end() - world.now()) / double(time->seconds()), 0.0, 1.0) : 1;
}

// The stored army goes first, so that whoever is told finds it gone; the copy still holds what is
// paid out below. An army whose owner is no player ends with that.
void comeHome(World &world, Army army)
{
    world.state<saved::Armies>().mutable_armies()->erase(army.id());
    tell(world, army, {});
    Player *owner = world.find(army.owner());
    if (!owner)
        return;
    owner->send(CMD_ARMY_MODULE, STC_BACK_CITY_ARMY, armyRecord(army));
    returnTroops(*owner, countsOf(army, &Army::Troop::count));
    woundTroops(*owner, countsOf(army, &Army::Troop::wounded));
    owner->change({army.load().begin(), army.load().end()}, int(BattleSys));
    if (army.hero().objectid())
        setHeroState(*owner, ObjectId(army.hero()), HeroState::Idle);
}

// Merchants never had any men.
bool isLost(const Army &army)
{
    // all_of is true of an empty list, so without the first test merchants would count as lost and
    // never ride home. Wounded men or a hero keep an army going.
    return !army.troops().empty() && !army.hero().objectid() &&
           std::ranges::all_of(army.troops(),
                               [](const Army::Troop &troop) { return troop.count() + troop.wounded() == 0; });
}

void timeEnded(World &world, const Timer &timer)
{
    const auto army = findArmy(world, timer.subject());
    if (!army)
        return;
    const auto *errand = findBy(handlers().all<Errand>(), BattleQueue_Cate(army->cate()), &Errand::cate);
    if (army->doing() == Army::MARCHES && errand)
        errand->arrived(world, *army);
    else
        sendHome(world, *army);
}

void timeHastened(World &world, const Timer &timer)
{
    if (const auto army = findArmy(world, timer.subject()))
        tell(world, *army, {});
}
}

MapPoint positionOf(const World &world, const Army &army)
{
    // From 10 to 20 at a progress of 0.75 a coordinate becomes 17.5, and 18 with the half that is
    // added before the conversion to a tile.
    const Vec2 out = MapPoint(army.out()), target = MapPoint(army.target());
    return MapPoint(out + (target - out) * progressOf(world, army) + Vec2{0.5, 0.5});
}

// --- Leaving the city

Army drawUp(const Player &player, ObjectId hero, const TroopCounts &troops, BattleQueue_Cate kind)
{
    Army army;
    army.set_owner(player.id);
    army.set_cate(int(kind));
    write(*army.mutable_hero(), hero);
    *army.mutable_out() = *army.mutable_target() = player.city().mapblock().posinfo();
    // Only zeros are dropped here. A negative count stays in, so that checkArmy refuses the order.
    for (const auto &[troop, count] : troops)
        if (count != 0) {
            Army::Troop &entry = *army.add_troops();
            entry.set_kind(troop);
            entry.set_level(troopLevel(player, troop));
            entry.set_count(count);
        }
    return army;
}

int checkArmy(const Player &player, const Army &army)
{
    if (const ObjectId hero(army.hero()); hero.ObjectID) {
        if (std::ranges::count(heroesAt(player, City_Position::Commander), hero) == 0)
            return Err_Hero_Not_In_City_By_Position;
        if (heroRecord(player, hero)->state != HeroState::Idle)
            return Err_HeroIsNotIdle;
    }
    TroopCounts atHome = troopsAtHome(player);
    const bool there = std::ranges::all_of(army.troops(), [&](const Army::Troop &troop) {
        return troop.count() > 0 && troop.count() <= atHome[troop.kind()];
    });
    // all_of also passes an army without troops, so that is refused separately.
    if (!there || army.troops().empty())
        return Err_March_Troops;
    const std::int64_t limit =
        BattleRules::marchSize(bonusesOf(player.world, army), capacityOf(player, Build_Cate::Build_Castle));
    return healthyTroops(army) <= limit ? Err_None : Err_March_Troops;
}

// Expects an army that checkArmy has passed. Afterwards the men exist just in this copy, so the
// caller has to store it with march or stay.
void takeFromCity(Player &player, Army &army)
{
    army.set_id(player.world.newID());
    takeTroops(player, countsOf(army, &Army::Troop::count));
    if (const ObjectId hero(army.hero()); hero.ObjectID) {
        army.set_herolv(heroRecord(player, hero)->lv);
        setHeroState(player, hero, HeroState::InMarch);
    }
    player.did({Deed::SetOut});
}

Army armyOf(World &world, std::int64_t owner, MapPoint home, const std::vector<Squad> &squads)
{
    Army army;
    army.set_id(world.newID());
    army.set_owner(owner);
    write(*army.mutable_out(), home);
    write(*army.mutable_target(), home);
    for (const Squad &squad : squads) {
        Army::Troop &troop = *army.add_troops();
        troop.set_kind(squad.troop);
        troop.set_level(squad.level);
        troop.set_count(squad.count);
    }
    return army;
}

// --- Outside

void keep(World &world, const Army &army)
{
    // The former ends must be read before the new state overwrites them, or the tiles that the
    // army leaves wouldn't be told.
    std::set<MapPoint> tiles;
    if (const auto before = findArmy(world, army.id()))
        tiles = {MapPoint(before->out()), MapPoint(before->target())};
    (*world.state<saved::Armies>().mutable_armies())[army.id()] = army;
    if (const Player *owner = world.find(army.owner()))
        owner->send(CMD_ARMY_MODULE, STC_ADD_ARMY, armyRecord(army));
    tell(world, army, tiles);
}

void march(World &world, Army army, BattleQueue_Cate kind, MapPoint target, double seconds)
{
    // This has to come first: the position is reckoned from the old ends and the old timer, which
    // the next lines replace.
    write(*army.mutable_out(), positionOf(world, army));
    write(*army.mutable_target(), target);
    world.forget(army.timeid());
    army.set_waytime(std::int64_t(seconds));
    army.set_timeid(
        world.start({.kind = ArmyTime, .queue = MarchQue, .seconds = army.waytime(), .subject = army.id()}));
    army.set_doing(Army::MARCHES);
    army.set_cate(int(kind));
    const Player *owner = world.find(army.owner());
    army.set_ishidden(owner && !army.rally() && enjoys(*owner, PropertyAdditionID::HiddenArmy));
    keep(world, army);
}

void stay(World &world, Army army, Army::Doing doing, std::int64_t seconds)
{
    world.forget(army.timeid());
    // Without seconds there is no timer, and the army remains until something else moves it.
    army.set_timeid(seconds > 0 ? world.start({.kind = ArmyTime, .seconds = seconds, .subject = army.id()})
                                : 0);
    army.set_doing(doing);
    *army.mutable_out() = army.target();
    keep(world, army);
}

void sendHome(World &world, Army army, BattleQueue_Cate kind)
{
    // The yield is counted from the running timer, so it is settled before that timer is dropped.
    if (army.doing() == Army::GATHERS)
        endGathering(world, army);
    if (isLost(army)) { // nobody is left who could ride home
        world.forget(army.timeid());
        army.set_cate(int(kind));
        return comeHome(world, std::move(army));
    }
    const MapPoint home = homeOf(world, army.owner());
    // A march of 600 seconds that turns round after a quarter of the way takes 150 back, at least
    // 1 and at most what moveTime says from here.
    double seconds = moveTime(world, army, positionOf(world, army), home);
    // It takes no longer than it was under way, if it came from home.
    if (army.doing() == Army::MARCHES && MapPoint(army.out()) == home)
        seconds = std::clamp(double(army.waytime()) * progressOf(world, army), 1.0, seconds);
    // Kept aside because the rally is told after the army is stored without it.
    const std::int64_t rally = army.rally();
    army.clear_rally();
    march(world, std::move(army), kind, home, seconds);
    tellOfRally(world, rally);
}

void armyRules(Handlers &on)
{
    on.timer(ArmyTime, timeEnded, timeHastened);
    for (const BattleQueue_Cate kind : {BattleQueue_BackCity, BattleQueue_HelpBack, BattleQueue_MonsterBack})
        on.add(Errand{kind, comeHome});
}
