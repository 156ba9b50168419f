/*
 * Keeps what battles leave on a player: his figures, the level of the strongest monster he has
 * beaten and the enemies he remembers, all in his saved::Warrior state. recordBattle adds real
 * battles, inventBattles makes up others, and both end in sumUp, because the totals and the ratio
 * are derived from the four counts of attacks and defences. Enemies carry a time until which they
 * are remembered, and listEnemies leaves out those that have passed it.
 */
#include "localserver/marches/warrior.h"
#include "game/core/constants/PropertyAdditionID.h"
#include "game/core/constants/items.h"
#include "localserver/Handlers.h"
#include "localserver/boosts/boosts.h"
#include "localserver/marches/Battle.h"
#include "localserver/marches/marches.pb.h"
#include "localserver/player/player.h"
#include "proto/CollectSitePB.pb.h"
#include "proto/PlayInfoPB.pb.h"
#include <algorithm>
#include <cmath>
#include <map>

namespace
{
constexpr std::int64_t Day = 86400, Grudge = 3 * Day, NewcomersPeace = 3 * Day;

// First how long each is remembered, then the list that shows it.
tutorial::PersonListPB listEnemies(const Player &player)
{
    const auto &known = player.state<saved::Warrior>().enemies();
    tutorial::EnemyRemainingPB times;
    tutorial::PersonListPB list;
    // Copied into a std::map to list them by id. Those whose time is up are skipped here, but not
    // erased.
    for (const auto &[enemy, until] : std::map(known.begin(), known.end()))
        if (until > player.world.now()) {
            auto &time = *times.add_remaininglist();
            time.set_playerid(enemy);
            // Rounded up, so an enemy with 0.2 seconds left shows 1 and no listed one shows 0.
            time.set_time(std::int64_t(std::ceil(until - player.world.now())));
            list.add_playerlistid(enemy);
        }
    player.send(CMD_GAME_INIT, STC_REMAINING_BACK, times);
    return list;
}

tutorial::PersonListPB removeEnemy(Player &player, const tutorial::PersonInfoPB &request)
{
    player.state<saved::Warrior>().mutable_enemies()->erase(request.playerid());
    return listEnemies(player);
}

void sumUp(tutorial::NotityPlayerPB &figures)
{
    figures.set_battlewin(figures.attackwin() + figures.defensewin());
    figures.set_battlelost(figures.attacklost() + figures.defenselost());
    // With 4 won and 2 lost the ratio is 4 / 6, about 0.67. The 1 keeps the divisor above zero for
    // one who hasn't fought.
    figures.set_battleratio(double(figures.battlewin()) /
                            double(std::max<std::int64_t>(1, figures.battlewin() + figures.battlelost())));
}

void firstDeeds(Player &player, Start start)
{
    // recordMonster raises this one level at a time, so a veteran at 14 goes on with level 15.
    player.state<saved::Warrior>().set_beatenlevel(start == Start::Veteran   ? 14
                                                   : start == Start::Settled ? 2
                                                                             : 0);
    // A newcomer gets the shield in place of the items given below.
    if (start == Start::Newcomer)
        return startBuff(player, // as every peace shield, and he can give it up
                         {{PropertyAdditionID::WarFreeBuff, 1},
                          {PropertyAdditionID::StopInvestigateBuff, 1},
                          {PropertyAdditionID::NewPlayer, 1}},
                         NewcomersPeace);
    for (const int item : {TOWN_PORTIAL, LightBoots})
        player.goods()[item] += 2;
}
}

int beatenLevel(const Player &player)
{
    return player.state<saved::Warrior>().beatenlevel();
}

tutorial::NotityPlayerPB &battleFigures(Player &player)
{
    return *player.state<saved::Warrior>().mutable_record();
}

void addBattleFigures(tutorial::NotityPlayerPB &record, const Player &player)
{
    record.MergeFrom(player.state<saved::Warrior>().record());
}

void recordMonster(Player &player, int blockID, int level)
{
    battleFigures(player).set_killmonster(battleFigures(player).killmonster() + 1);
    // Levels can't be skipped: at 4 only a monster of level 5 raises it, while one of level 3 or 6
    // just counts as killed.
    if (level == beatenLevel(player) + 1)
        player.state<saved::Warrior>().set_beatenlevel(level);
    sendProperty(player);
    player.did({Deed::MonsterBeaten, blockID, 1, level});
}

void recordBattle(Player &player, const Fighter &his, bool attacked, bool won)
{
    std::int64_t kills = 0, losses = 0;
    for (const auto &[troop, count] : his.killed) {
        kills += count;
        player.did({Deed::Killed, troop, count});
    }
    for (const Squad &squad : his.squads)
        losses += squad.dead;
    player.change(KILLS, kills);

    auto &figures = battleFigures(player);
    figures.set_troopskilled(figures.troopskilled() + kills);
    figures.set_troopslost(figures.troopslost() + losses);
    // Each bool adds 0 or 1, so exactly one of these four counts rises in a battle.
    figures.set_attackwin(figures.attackwin() + (attacked && won));
    figures.set_attacklost(figures.attacklost() + (attacked && !won));
    figures.set_defensewin(figures.defensewin() + (!attacked && won));
    figures.set_defenselost(figures.defenselost() + (!attacked && !won));
    sumUp(figures);
}

void inventBattles(Player &player, std::int64_t attacks, double winShare)
{
    constexpr int MostKills = 2000, AttacksADefence = 6;
    World &world = player.world;
    auto &figures = battleFigures(player);
    // Each round adds one attack, won or lost, until the wanted number is reached: from 47 to 50
    // takes three rounds, and a further call with 50 adds nothing.
    for (auto fought = figures.attackwin() + figures.attacklost(); fought < attacks; ++fought) {
        const int kills = world.dice(MostKills);
        // A defence made up beside the attack shares its outcome: won raises both wins, lost
        // raises both losses and the cities lost.
        const bool won = world.chance() < winShare, defended = world.dice(AttacksADefence) == 0;
        player.goods()[KILLS] += kills;
        figures.set_troopskilled(figures.troopskilled() + kills);
        figures.set_troopslost(figures.troopslost() + kills / 2);
        figures.set_attackwin(figures.attackwin() + won);
        figures.set_attacklost(figures.attacklost() + !won);
        figures.set_citydestroy(figures.citydestroy() + won);
        figures.set_defensewin(figures.defensewin() + (defended && won));
        figures.set_defenselost(figures.defenselost() + (defended && !won));
        figures.set_citylost(figures.citylost() + (defended && !won));
    }
    sumUp(figures);
}

void addEnemy(Player &player, std::int64_t attacker)
{
    // 0 stands for no attacker. One who is already known has his three days started afresh.
    if (attacker == 0)
        return;
    (*player.state<saved::Warrior>().mutable_enemies())[attacker] = player.world.now() + Grudge;
    // listEnemies runs first, as an argument, and sends the remaining times, so they go out before
    // the list.
    player.send(CMD_GAME_INIT, STC_GET_ENEMYLIST_BACK, listEnemies(player));
}

void warriorRules(Handlers &on)
{
    on.newRole(firstDeeds);
    on.on(CMD_GAME_INIT, CTS_GET_ENEMYLIST, listEnemies);
    on.on(CMD_GAME_INIT, CTS_DEL_ENEMY, removeEnemy);
}
