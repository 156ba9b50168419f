#include "localserver/throne/WarTables.h"
#include "game/core/constants/PropertyAdditionID.h"
#include "game/core/tables/Lookup.h"
#include "game/core/tables/TableReader.h"

void WarTables::Schedule::read(TableReader &cell)
{
    cell.positive("WarInterval", WarInterval).positive("ProtectionInterval", ProtectionInterval);
    cell.positive("HonorExchange", HonorExchange)("WinnerTitle", WinnerTitle)("MAXMailCount", MAXMailCount);
}

void WarTables::Band::read(TableReader &cell)
{
    cell.any("Rank", Rank)("Award", Award);
    if (Rank.size() != 2)
        cell.mistake("Rank: two numbers are needed");
}

bool WarTables::Band::holds(std::int64_t number) const
{
    return number >= Rank[0] && (Rank[1] < 0 || number <= Rank[1]);
}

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
    for (std::size_t i = 0; i + 2 < troops.size(); i += 3)
        guards.squads.push_back({troops[i], troops[i + 1], troops[i + 2]});
    guards.cityBonuses = {{PropertyAdditionID::TroopAttack, attack},
                          {PropertyAdditionID::TroopAndTrapDefense, defence},
                          {PropertyAdditionID::TroopAndTrapHealth, health}};
    return guards;
}

struct BuildingRow {
    Fighter guards;
    void read(TableReader &cell) { guards = readGuards(cell, "BlockID"); }
};
struct CampRow {
    Fighter guards;
    void read(TableReader &cell) { guards = readGuards(cell, "ID"); }
};

struct Tables {
    WarTables::Schedule schedule = readRow<WarTables::Schedule>("L_ThroneWarConfig");
    std::vector<WarTables::Band> kills = readTable<WarTables::Band>("L_ThroneRankAward"),
                                 losses = readTable<WarTables::Band>("L_ThroneLossAward");
    std::map<std::int64_t, Fighter> guards;

    Tables()
    {
        for (const char *table : {"L_Throne", "L_Subcamp"})
            for (const BuildingRow &row : readTable<BuildingRow>(table))
                guards[row.guards.id] = row.guards;
        for (const CampRow &row : readTable<CampRow>("L_ThroneNpc"))
            guards[row.guards.id] = row.guards;
    }
};
const Lookup<Tables> warTables;
}

const WarTables::Schedule &WarTables::schedule()
{
    return warTables->schedule;
}

const Fighter &WarTables::guards(int id)
{
    return warTables->guards.at(id);
}

const std::vector<WarTables::Band> &WarTables::killRewards()
{
    return warTables->kills;
}

const std::vector<WarTables::Band> &WarTables::lossRewards()
{
    return warTables->losses;
}
