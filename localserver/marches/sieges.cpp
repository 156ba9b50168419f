/*
 * Decides what happens when armies reach a city, whether a player or a settler rules it. A
 * Defence, the garrison and the stock open to robbers, is worked out afresh for each siege,
 * sighting or stock query, so scouts and attackers meet numbers made in the same way. In besiege
 * the fight runs, a player's losses are booked, and then either cityFalls or wallsHold follows
 * before fight.end closes it. Settlers have no Player object: their fall is remembered in
 * saved::Raids, and their fire is a timer.
 */
#include "localserver/marches/sieges.h"
#include "game/core/constants/ErrDefine.h"
#include "game/core/constants/PropertyAdditionID.h"
#include "game/rules/city/BuildLT.h"
#include "game/rules/goods/CostRules.h"
#include "localserver/Handlers.h"
#include "localserver/boosts/boosts.h"
#include "localserver/chests/chests.h"
#include "localserver/city/city.h"
#include "localserver/heroes/heroes.h"
#include "localserver/mail/mail.h"
#include "localserver/map/Kingdom.h"
#include "localserver/map/map.h"
#include "localserver/marches/Duel.h"
#include "localserver/marches/Fight.h"
#include "localserver/marches/warrior.h"
#include "localserver/reports/reports.h"
#include "localserver/troops/troops.h"
#include <algorithm>
#include <cmath>

namespace
{
constexpr const char *Fire = "raid";
constexpr double Recovery = 6 * 3600; // until a settler has his troops and stores again
constexpr int Lootable[] = {SILVER, FOOD, WOOD, STONE, ORE};

// Runs when the fire is lit and again when its timer ends, so every player hears of both changes.
void showFire(World &world, std::int64_t settler)
{
    for (const auto &[id, player] : world.everybody())
        tellOfRulers(*player, {settler});
}

// One who has never fallen counts as fully recovered, hence Recovery as the answer.
double sinceFall(const World &world, std::int64_t settler)
{
    const auto &fallen = world.state<saved::Raids>().fallen();
    return fallen.contains(settler) ? world.now() - fallen.at(settler) : Recovery;
}

// Who defends a city by himself, and what can be taken from it.
struct Defence {
    Fighter garrison;
    PairList stock;
};

Defence defenceOf(const Player &player)
{
    std::vector<Squad> squads;
    for (const TroopCounts &kinds : {trapsOf(player), troopsAtHome(player)})
        for (const auto &[troop, count] : kinds)
            squads.push_back({troop, std::max(1, troopLevel(player, troop)), count});
    const std::vector<ObjectId> wardens = heroesAt(player, City_Position::Vindicator);
    // Only the first warden leads the garrison; an empty ObjectId stands for none.
    Defence defence{playerFighter(player, std::move(squads), wardens.empty() ? ObjectId() : wardens.front()),
                    {}};
    defence.garrison.hero.state = HeroState::Idle;

    const PairList safe = BuildLT::GetResourceAmount(Build_Cate::Build_Storehouse,
                                                     int(player.level(Build_Cate::Build_Storehouse)));
    for (const int resource : Lootable) {
        const double share = resource == SILVER ? player.bonus(PropertyAdditionID::SilverRob) : 0;
        // Only silver can be partly kept back by a bonus. With 100000 silver, a bonus of 0.1 and
        // 20000 safe in the storehouse, 100000 * 0.9 - 20000 = 70000 lie open; if the storehouse
        // covers more than there is, the result is held at 0.
        const double open = double(player.count(resource)) * (1 - share) - valueOf(safe, resource);
        defence.stock.push_back({resource, std::max(0.0, std::floor(open))});
    }
    return defence;
}

Defence defenceOf(const World &world, const Settler &settler)
{
    // The share grows in a straight line. Three hours after the fall it is 10800 / 21600 = 0.5, so
    // a settler of level 10 holds 3000 * 10 * 0.5 = 15000 of each resource; from six hours on it
    // stays at 1.
    const double recovered = std::min(1.0, sinceFall(world, settler.id) / Recovery);
    Defence defence{settlerFighter(world, settler.id, settler.troops(recovered)), {}};
    for (const int resource : Lootable)
        defence.stock.push_back({resource, std::floor(3000 * settler.level * recovered)});
    return defence;
}

Defence defenceOf(const World &world, const Tile &city)
{
    const Player *player = world.find(city.playerid());
    // The id must belong to a player or a settler, since the settler found is used without a
    // check.
    return player ? defenceOf(*player) : defenceOf(world, *Kingdom::settler(world, city.playerid()));
}

bool isShielded(const World &world, const Tile &city)
{
    const Player *ruler = world.find(city.playerid());
    return ruler && enjoys(*ruler, PropertyAdditionID::WarFreeBuff);
}

int refuses(const Player &player, const Tile &city)
{
    if (player.level(Build_Cate::Build_Castle) < Limit_City_lv ||
        Kingdom::cityLevel(player.world, city.playerid()) < Limit_City_lv)
        return Err_City_Too_Small;
    return isShielded(player.world, city) ? Err_Target_Protected : Err_None;
}

void takeLosses(Player &ruler, const Fighter &garrison)
{
    TroopCounts fallen, wounded;
    for (const Squad &squad : garrison.squads) {
        // Assigned, not added up: this counts on a single squad for each kind of troop.
        fallen[squad.troop] = squad.fallen();
        wounded[squad.troop] = squad.wounded;
    }
    takeTroops(ruler, fallen);
    loseTroops(ruler, fallen);
    woundTroops(ruler, wounded);
}

// A captured hero is shown among the victor's prizes.
bool takeCaptive(Player &owner, ObjectId hero, Player &captor, Fighter &victor)
{
    if (!captureHero(owner, hero, captor))
        return false;
    victor.loot.insert(victor.loot.begin(), {hero.ObjectID, 1});
    return true;
}

// What a victory brings and costs beside the stores.
void conquer(World &world, Fight &fight)
{
    const std::int64_t rulerID = fight.battle.defence.id;
    Player *ruler = world.find(rulerID), *victor = world.find(fight.battle.attack.id);
    if (ruler) {
        battleFigures(*ruler).set_citylost(battleFigures(*ruler).citylost() + 1);
        setAblaze(*ruler);
        ruler->did({Deed::Defeated, fight.battle.attack.id});
    } else {
        world.start({.kind = Fire, .seconds = FireTime, .subject = rulerID});
        showFire(world, rulerID);
    }
    // Heroes change hands only between players. The captive is the garrison's own hero, and he
    // goes to the first attacking army.
    if (ruler && victor)
        takeCaptive(*ruler, fight.battle.defence.armies.front().hero.id, *victor,
                    fight.battle.attack.armies.front());
    // Entry i of the attackers and entry i of the battle's armies are the same army, so the two
    // lists must keep one order. The chest is merged into the loot, not put in its place, since
    // that may already hold the captive.
    for (std::size_t i = 0; i < fight.attackers.size(); ++i)
        if (Player *attacker = world.find(fight.attackers[i].owner())) {
            PairList &loot = fight.battle.attack.armies[i].loot;
            loot = CostRules::MergeCond(winChest(*attacker, Kingdom::cityLevel(world, rulerID), true), loot);
            battleFigures(*attacker).set_citydestroy(battleFigures(*attacker).citydestroy() + 1);
            attacker->did({Deed::CityBeaten, rulerID});
        }
}

void cityFalls(World &world, Fight &fight, const PairList &stock)
{
    const std::int64_t rulerID = fight.battle.defence.id;
    const PairList taken = fight.plunder(stock);
    if (Player *ruler = world.find(rulerID)) {
        // Only what the armies really took is charged, not the whole open stock.
        for (const IdValue &resource : taken)
            ruler->change(resource.id, -std::int64_t(resource.value));
        if (Player *victor = world.find(fight.battle.attack.id))
            freePrisoners(*ruler, *victor);
    } else {
        (*world.state<saved::Raids>().mutable_fallen())[rulerID] = world.now();
    }
    // Asked before conquer lights the fire: a city that still burns is plundered again, but brings
    // no captive, chest or further count of fallen cities.
    if (!isBurning(world, rulerID))
        return conquer(world, fight);
    for (const Fighter &army : fight.battle.attack.armies)
        if (Player *attacker = world.find(army.id))
            sendNews(*attacker, "city_spared", {{"name", fight.battle.defence.armies.front().name}});
}

// The commander of an army that breaks on the walls stays behind as a prisoner.
void wallsHold(World &world, Fight &fight)
{
    // A reference, as the hero must vanish from the fight's own army before fight.end runs. The
    // commander is lost only if no healthy troops are left and both sides are players.
    Army &army = fight.attackers.front();
    Player *ruler = world.find(fight.battle.defence.id), *loser = world.find(army.owner());
    if (ruler && loser && healthyTroops(army) == 0 &&
        takeCaptive(*loser, ObjectId(army.hero()), *ruler, fight.battle.defence.armies.front()))
        army.clear_hero();
}

void besiege(World &world, std::vector<Army> armies, const Tile &city)
{
    if (isShielded(world, city)) // since a settler set out; players are turned back before
        return sendHome(world, armies.front());
    const Defence defence = defenceOf(world, city);
    Fight fight(world, std::move(armies), city);
    // The garrison has to join first: takeLosses, conquer and wallsHold look for it at the front
    // of the defenders.
    fight.defend(defence.garrison);
    for (const Army &guest : armiesAt(world, MapPoint(city.point()), Army::GUARDS)) {
        fight.defend(guest);
        // Guests fight with the host's embassy bonus on top of their own defence.
        fight.battle.defence.armies.back().cityBonuses[PropertyAdditionID::TroopDefenseBuff] +=
            bonusOf(defence.garrison, PropertyAdditionID::EmbassyDefense);
    }
    const bool fell = fight.run();
    if (Player *ruler = world.find(city.playerid()))
        takeLosses(*ruler, fight.battle.defence.armies.front());
    fell ? cityFalls(world, fight, defence.stock) : wallsHold(world, fight);
    fight.end();
}

void sight(const World &world, const Tile &city, Sighting &seen)
{
    const Defence defence = defenceOf(world, city);
    seen.resources = defence.stock;
    seen.armies = {defence.garrison};
    for (const Army &guest : armiesAt(world, MapPoint(city.point()), Army::GUARDS))
        seen.armies.push_back(fighterOf(world, guest));
}
}

bool isBurning(const World &world, std::int64_t ruler)
{
    const Player *player = world.find(ruler);
    return player ? burns(*player) : std::ranges::count(world.timers(Fire), ruler, &Timer::subject) > 0;
}

PairList stockOf(const World &world, std::int64_t ruler)
{
    const Player *player = world.find(ruler);
    return (player ? defenceOf(*player) : defenceOf(world, *Kingdom::settler(world, ruler))).stock;
}

void siegeRules(Handlers &on)
{
    on.add(Target{Block_City, refuses, besiege, sight});
    on.timer(
        Fire, +[](World &world, const Timer &timer) { showFire(world, timer.subject()); });
}
