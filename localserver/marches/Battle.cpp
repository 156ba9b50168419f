/*
 * Fights out a battle between two rows of armies as a chain of duels, and then sorts the fallen
 * into dead and wounded. fighterOf and monsterFighter make the armies, fight leads them against
 * each other, and findWounded runs once for each side after the last duel.
 */
#include "localserver/marches/Battle.h"
#include "game/core/constants/PropertyAdditionID.h"
#include "game/rules/troops/TroopLT.h"
#include "localserver/Player.h"
#include "localserver/marches/Duel.h"
#include <algorithm>
#include <random>
#include <ranges>

namespace
{
using Bonus = PropertyAdditionID;

bool stands(const Fighter &army)
{
    return std::ranges::any_of(army.squads, [](const Squad &squad) { return squad.survivors() > 0; });
}

// Until now all the fallen count as dead. The best get the beds, which are there once for all of a player's
// armies.
void findWounded(std::vector<Fighter> &side, const std::vector<Fighter> &enemies)
{
    double unsaved = 0;
    // The enemies' bonuses do not add up: the highest one counts against the whole side.
    for (const Fighter &enemy : enemies)
        unsaved = std::max(unsaved, bonusOf(enemy, Bonus::EnemyTroopsReVive));
    std::map<std::int64_t, std::int64_t> beds;
    for (Fighter &army : side) {
        // The beds are entered with the first army of an id. Later armies of the same id draw on
        // what is left, whatever their own number says.
        std::int64_t &free = beds.try_emplace(army.id, std::max<std::int64_t>(army.beds, 0)).first->second;
        const double share = std::clamp(army.woundedShare - unsaved, 0.0, 1.0);
        for (Squad &squad : std::views::reverse(army.squads)) {
            // Traps get no beds, so their losses stay dead.
            if (TroopLT::GetTroopCate(squad.troop) == TroopType::Trap)
                continue;
            // With 100 dead, a share of 0.75 and an enemy bonus of 0.25, half can be saved, that
            // is 50. If 30 beds are free, 30 are wounded, 20 are noted as without a bed, and 70
            // stay dead.
            const auto saved = std::int64_t(double(squad.dead) * share);
            squad.wounded = std::min(free, saved);
            army.withoutBed += saved - squad.wounded;
            squad.dead -= squad.wounded;
            free -= squad.wounded;
        }
    }
}
}

std::span<const int> battleBonuses()
{
    // Static, so that the span stays valid after the call.
    static constexpr int bonuses[] = {
        Bonus::InfantryAttack,      Bonus::RangedAttack,     Bonus::CavalryAttack,
        Bonus::SiegeAttack,         Bonus::InfantryDefense,  Bonus::RangedDefense,
        Bonus::CavalryDefense,      Bonus::SiegeDefense,     Bonus::TroopAndTrapHealth,
        Bonus::TroopAndTrapDefense, Bonus::TrapDefense,      Bonus::TrapAttack,
        Bonus::TroopAttack,         Bonus::TroopAttackBuff,  Bonus::TroopDefenseBuff,
        Bonus::MarchAmountAdd,      Bonus::ReEnemyTroopsATK, Bonus::ReEnemyTroopsDEF,
        Bonus::ReEnemyTroopsHP,     Bonus::ReEnemyTroopsNum, Bonus::EnemyTroopsReVive,
        Bonus::EmbassyDefense,
    };
    return bonuses;
}

Fighter fighterOf(const Player &player, std::vector<Squad> squads)
{
    Fighter army{player.id, player.name(), std::move(squads)};
    for (const int bonus : battleBonuses())
        if (const double share = player.bonus(bonus); share != 0)
            army.cityBonuses[bonus] = share;
    return army;
}

Fighter monsterFighter(std::int64_t id, std::vector<Squad> squads)
{
    // With a share of 0, findWounded saves none of a monster's troops.
    return {.id = id, .squads = std::move(squads), .woundedShare = 0};
}

void fight(Battle &battle, std::uint64_t seed)
{
    // The duels share this one generator and draw from it in turn, so their order matters to the
    // outcome as much as the seed does.
    std::mt19937_64 luck(seed);
    auto &attackers = battle.attack.armies, &defenders = battle.defence.armies;
    auto attacker = std::ranges::find_if(attackers, stands);
    auto defender = std::ranges::find_if(defenders, stands);
    while (attacker != attackers.end() && defender != defenders.end()) {
        // Each duel writes its own record into the replay. An attacker who breaks through goes on
        // to the next defender with what he has left, and a defender who still stands meets the
        // next attacker.
        const bool brokeThrough = duel(*attacker, *defender, luck, *battle.replay.add_battlerecordlistpb());
        // An attacker who is still held up when the day ends gives way to the next.
        attacker = std::find_if(brokeThrough ? attacker : attacker + 1, attackers.end(), stands);
        defender = std::find_if(defender, defenders.end(), stands);
    }
    // The attack wins if an attacker is left in the row once no defender stands, so also without
    // any duel when nobody defends. If the row runs out it is lost, even if attackers who gave way
    // have survivors.
    battle.attackerWon = attacker != attackers.end();
    findWounded(attackers, defenders);
    findWounded(defenders, attackers);
}
