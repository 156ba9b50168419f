/*
 * Reads the tables of the throne war into one object: the schedule, the reward bands and the
 * guards of each site as ready fighters. Each part reads its own row, and faulty values are
 * reported through the cell while loading, so that the rules of the reign can rely on them later.
 * warTables hands out the one shared copy.
 */
#include "localserver/throne/WarTables.h"
#include "game/core/constants/PropertyAdditionID.h"
#include "game/core/tables/Lookup.h"
#include "game/core/tables/TableReader.h"
#include "game/rules/player/PlayerLT.h"

namespace
{
Fighter readGuards(TableReader &cell, const char *idColumn)
{
    std::int64_t id = 0;
    std::vector<int> troops; // kind, level and count of each
    double attack = 0, defence = 0, health = 0;
    cell(idColumn, id)("NPCTroop", troops);
    cell("AttackPercent", attack)("DefendPercent", defence)("HpPercent", health);

    Fighter guards = monsterFighter(id, {});
    // The numbers come in threes, and an incomplete rest is left out: seven numbers make two
    // squads.
    for (std::size_t i = 0; i + 2 < troops.size(); i += 3)
        guards.squads.push_back({troops[i], troops[i + 1], troops[i + 2]});
    guards.cityBonuses = {{PropertyAdditionID::TroopAttack, attack},
                          {PropertyAdditionID::TroopAndTrapDefense, defence},
                          {PropertyAdditionID::TroopAndTrapHealth, health}};
    return guards;
}

const Lookup<WarTables> tables;
}

void WarTables::Schedule::read(TableReader &cell)
{
    cell.positive("WarInterval", WarInterval).positive("ProtectionInterval", ProtectionInterval);
    cell.positive("HonorExchange", HonorExchange)("WinnerTitle", WinnerTitle)("MAXMailCount", MAXMailCount);
    // The king's title must have a boost, because invest in dynasty.cpp takes its id without
    // checking.
    if (!PlayerLT::getBuffIdByTitleID(WinnerTitle))
        cell.mistake("WinnerTitle: there is no title " + std::to_string(WinnerTitle));
}

void WarTables::Band::read(TableReader &cell)
{
    cell.any("Rank", Rank).once()("Award", Award);
    if (Rank.size() != 2)
        cell.mistake("Rank: two numbers are needed");
}

bool WarTables::Band::holds(std::int64_t number) const
{
    // Both ends belong to the band: 4 to 10 holds 4 and 10 but not 11, while 11 to -1 holds
    // everything from 11 on. Rank must have its two numbers, which read checks.
    return number >= Rank[0] && (Rank[1] < 0 || number <= Rank[1]);
}

WarTables::WarTables()
    : schedule(readRow<Schedule>("L_ThroneWarConfig")),
      killRewards(readTable<Band>("L_ThroneRankAward")),
      lossRewards(readTable<Band>("L_ThroneLossAward"))
{
    constexpr std::pair<const char *, const char *> sites[] = {
        {"L_Throne", "BlockID"}, {"L_Subcamp", "BlockID"}, {"L_ThroneNpc", "ID"}};
    for (const auto &[table, idColumn] : sites)
        for (TableReader cell(table); cell.next();) {
            const Fighter site = readGuards(cell, idColumn);
            // All three tables share one map, so their ids must differ; a repeated one would
            // replace the earlier guards.
            guards[site.id] = site;
        }
}

const WarTables &warTables()
{
    return *tables;
}
