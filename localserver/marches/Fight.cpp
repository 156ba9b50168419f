/*
 * Carries an attack on a tile from the armies' arrival to their way home. Armies become fighters,
 * fight() decides the battle, and the outcome is written back to armies, owners and alliances
 * before any plunder is loaded. attackers[i], battle.attack.armies[i] and shares[i] belong to the
 * same army throughout, so none of these lists may be reordered. plunder has to come after run,
 * whose prizes would overwrite its loot, and before end, which reports the loot and sends the
 * loaded armies off.
 */
#include "localserver/marches/Fight.h"
#include "game/rules/city/BuildLT.h"
#include "game/rules/goods/CostRules.h"
#include "localserver/World.h"
#include "localserver/alliance/activityRules.h"
#include "localserver/heroes/heroes.h"
#include "localserver/map/Kingdom.h"
#include "localserver/marches/allies.h"
#include "localserver/marches/warrior.h"
#include "localserver/reports/reports.h"
#include "localserver/troops/troops.h"
#include <algorithm>
#include <numeric>

namespace
{
// Battles fill no prison beyond its limit; what quests promise comes all the same, as into a full storehouse.
// Who has no prison can keep as many as fit into a first one.
std::int64_t roomForCaptives(const Player &player)
{
    constexpr auto Prison = Build_Cate::Build_Prison;
    const std::int64_t limit =
        BuildLT::GetSlaveLimit(Prison, std::max(1, int(player.level(Prison)))).value_or(0);
    // Quests can fill the prison beyond its limit; without the floor, prizeOf would then hand out
    // a negative number of captives.
    return std::max<std::int64_t>(0, limit - player.count(SLAVE_COUNT));
}

// What the fallen enemies bring: a victor captures a tenth of them, and the pool learns as much as the hero.
PairList prizeOf(const Player &player, const Fighter &fighter, bool won)
{
    // Tenths are added over all kinds and rounded up once: 4 and 3 fallen give 0.4 + 0.3, so one
    // captive, where rounding each kind would give two. Traps and lost battles add nothing.
    double captives = 0;
    for (const auto &[troop, count] : fighter.killed)
        captives += !won || isTrap(troop) ? 0 : double(count) / 10;
    captives = std::min(std::ceil(captives), double(roomForCaptives(player)));
    PairList prize{{SLAVE_COUNT, captives}, {HERO_EXPPOOL, double(fighter.exp)}};
    std::erase_if(prize, [](const IdValue &part) { return part.value == 0; });
    return prize;
}
}

Fighter playerFighter(const Player &player, std::vector<Squad> squads, ObjectId hero)
{
    Fighter fighter = fighterOf(player, std::move(squads));
    fighter.beds = freeBeds(player);
    // Without a record the fighter keeps its empty hero, and the duel then counts no experience
    // for it.
    const auto record = heroRecord(player, hero);
    if (!record)
        return fighter;
    fighter.hero = {.id = hero, .level = record->lv, .stars = record->star, .power = heroPower(player, hero)};
    for (const int bonus : battleBonuses())
        if (const double share = heroBonus(player, hero, bonus); share != 0)
            fighter.heroBonuses[bonus] = share;
    return fighter;
}

Fighter settlerFighter(const World &world, std::int64_t id, std::vector<Squad> squads)
{
    Fighter fighter = monsterFighter(id, std::move(squads));
    if (const auto settler = Kingdom::settler(world, id))
        fighter.name = settler->nameIn(world);
    return fighter;
}

// Needs at least one army, as the first one's owner leads the side. The shares are measured here,
// before anybody has fallen, because plunder divides by them later.
Fight::Fight(World &world, std::vector<Army> armies, const Tile &tile)
    : attackers(std::move(armies)), world(world)
{
    const std::int64_t leader = attackers.front().owner();
    battle.attack = {leader, homeOf(world, leader), {}};
    for (const Army &army : attackers) {
        battle.attack.armies.push_back(fighterOf(world, army));
        shares.push_back(freeLoad(world, army));
    }
    battle.defence = {tile.playerid() ? tile.playerid() : tile.blockid(), MapPoint(tile.point()), {}};
    const auto kind = MapBlockCate(tile.cate());
    battle.blockID = kind == Block_City ? -1 : kind == Block_BeStationed ? 0 : tile.blockid();
}

void Fight::defend(Fighter fighter)
{
    battle.defence.armies.push_back(std::move(fighter));
}

void Fight::defend(const Army &army)
{
    defenders.push_back(army);
    defend(fighterOf(world, army));
}

bool Fight::run()
{
    fight(battle, std::uint64_t(world.newID()));
    for (std::size_t i = 0; i < attackers.size(); ++i)
        settle(attackers[i], battle.attack.armies[i]);
    // Fighters without an army come before the defenders' armies: with one resident and two
    // reinforcements, 3 - 2 = 1, so defenders[0] belongs to armies[1]. Adding a resident after an
    // army would settle losses on the wrong one.
    const std::size_t residents = battle.defence.armies.size() - defenders.size();
    for (std::size_t i = 0; i < defenders.size(); ++i)
        settle(defenders[i], battle.defence.armies[residents + i]);
    honour(battle.attack, true, battle.attackerWon);
    honour(battle.defence, false, !battle.attackerWon);
    return battle.attackerWon;
}

// Of 100 men with 20 dead and 30 wounded, the army keeps a count of 50, its earlier wounded grow
// by 30, and its owner is charged with all 50. Each squad's kind must be among the army's troops,
// since the result of find is used at once.
void Fight::settle(Army &army, const Fighter &fighter)
{
    TroopCounts fallen;
    for (const Squad &squad : fighter.squads) {
        Army::Troop &troop = *std::ranges::find(*army.mutable_troops(), squad.troop, &Army::Troop::kind);
        troop.set_count(squad.survivors());
        troop.set_wounded(troop.wounded() + squad.wounded);
        fallen[squad.troop] = squad.fallen();
    }
    if (Player *owner = world.find(army.owner()))
        loseTroops(*owner, fallen);
}

void Fight::honour(BattleSide &side, bool attacked, bool won)
{
    // Cities and open ground count in any case, other tiles only when battle.kind has been changed
    // from its default. The caller must therefore set the kind before run.
    const bool againstPlayers = battle.blockID <= 0 || battle.kind != MAIL_BATTLE_RESULT;
    for (Fighter &fighter : side.armies) {
        Player *player = world.find(fighter.id);
        if (!player)
            continue;
        // What giveHeroExp returns replaces the raw experience, so prizeOf has to come afterwards
        // for the pool to get the same amount.
        if (fighter.exp > 0)
            fighter.exp = giveHeroExp(*player, fighter.hero.id, fighter.exp);
        fighter.loot = prizeOf(*player, fighter, won);
        player->give(fighter.loot, int(BattleSys));
        if (againstPlayers)
            recordBattle(*player, fighter, attacked, won);
        countForAlliance(*player, {.attacks = attacked, .won = won, .lost = !won});
        // Only the owner of the attacked place notes the enemy, not the allies who stood by him,
        // and he notes the leader of the attack alone.
        if (!attacked && player->id == side.id)
            addEnemy(*player, battle.attack.id);
    }
}

PairList Fight::plunder(const PairList &stock)
{
    double there = 0, room = 0;
    for (const IdValue &resource : stock)
        there += resource.value;
    for (const Army &army : attackers)
        room += freeLoad(world, army);

    // One entry for each of the stock's, zeros included, so that the index kind fits both lists;
    // the zeros go at the end.
    PairList taken;
    for (const IdValue &resource : stock)
        taken.push_back({resource.id, 0});
    const double all = std::reduce(shares.begin(), shares.end());
    for (std::size_t i = 0; i < attackers.size() && room > 0; ++i) {
        // With former loads of 300 and 100, room for 200 now and a stock of 400 wood and 400
        // stone, the first gets 300/400 * 200/800 = 0.1875, or 75 of each, and the second 25 of
        // each. When there is more room than stock, the last factor is 1 and the stock is split 3
        // to 1.
        const double share = shares[i] / all * room / std::max(there, room);
        PairList his;
        for (std::size_t kind = 0; kind < stock.size(); ++kind) {
            const auto amount = std::int64_t(stock[kind].value * share);
            if (amount <= 0)
                continue;
            (*attackers[i].mutable_load())[stock[kind].id] += amount;
            his.push_back({stock[kind].id, double(amount)});
            taken[kind].value += double(amount);
            if (Player *robber = world.find(attackers[i].owner()))
                robber->did({Deed::Plundered, stock[kind].id, amount});
        }
        PairList &loot = battle.attack.armies[i].loot;
        loot = CostRules::MergeCond(std::move(his), loot);
    }
    std::erase_if(taken, [](const IdValue &resource) { return resource.value == 0; });
    // The loss is shown with the first defending fighter, so the defence must have at least one.
    PairList &loss = battle.defence.armies.front().loot;
    loss = CostRules::MergeCond(taken, loss);
    return taken;
}

void Fight::report() const
{
    sendBattleReports(world, battle);
}

void Fight::end(BattleQueue_Cate wayHome) const
{
    report();
    for (const Army &army : attackers)
        sendHome(world, army, wayHome);
    // Guards who have all fallen go through withdraw, so that their host hears of it and his
    // record is published.
    for (const Army &army : defenders)
        if (healthyTroops(army) > 0)
            keep(world, army);
        else if (army.doing() == Army::GUARDS)
            withdraw(world, army);
        else
            sendHome(world, army);
}
