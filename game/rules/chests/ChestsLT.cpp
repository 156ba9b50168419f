/*
 * Reads the table of chest ranks and answers from it in two ways. Questions about a rank go
 * through ofRank, which logs a rank that doesn't exist; questions about a level walk the rows and
 * take the first whose range holds it. Answers are copies, so they don't depend on the table
 * staying loaded.
 */
#include "game/rules/chests/ChestsLT.h"
#include "engine/base/Log.h"
#include "engine/base/find.h"
#include "game/core/tables/Lookup.h"
#include "game/core/tables/TableReader.h"
#include <string>

namespace
{
// Both ends belong to the range: 5 and 10 hold 5, 10 and what lies between.
ChestsLT::Levels levels(TableReader &cell, const char *column)
{
    std::vector<int> ends;
    cell(column, ends);
    if (ends.size() != 2)
        cell.mistake(std::string(column) + ": needs its lowest and its highest level");
    return {ends[0], ends[1]};
}

struct RankRow {
    int ID = 0;
    std::vector<std::int64_t> BoxID;
    ChestsLT::Levels PVPlv, PVElv;
    ChestsLT::Band band;

    void read(TableReader &cell)
    {
        cell("ID", ID)("BoxID", BoxID)("Integral", band.Integral);
        PVPlv = levels(cell, "PVPlv");
        PVElv = levels(cell, "PVElv");
        band.HeroTowerLV = levels(cell, "HeroTowerLV");
        // GetBoxID promises four chests in order of quality, so a row with more or fewer is
        // reported as a mistake.
        constexpr int Qualities = 4;
        if (BoxID.size() != Qualities)
            cell.mistake("BoxID: needs a chest of each quality");
    }
};

struct Ranks {
    std::vector<RankRow> ChestsList = readNumbered("L_Boxdropout", "ID", &RankRow::ID);
};
const Lookup<Ranks> ranks;

// The member pointer chooses the column, so the search and the log line for a missing rank exist
// once for all getters.
template <class Value>
std::optional<Value> ofRank(int rank, Value RankRow::*column)
{
    if (const RankRow *row = findBy(ranks->ChestsList, rank, &RankRow::ID))
        return row->*column;
    logLine("no chests of rank " + std::to_string(rank));
    return {};
}
}

int ChestsLT::GetChestsAllRankLen()
{
    return int(ranks->ChestsList.size());
}

std::optional<ChestsLT::Levels> ChestsLT::GetPVPLV(int rank)
{
    return ofRank(rank, &RankRow::PVPlv);
}

std::optional<ChestsLT::Levels> ChestsLT::GetPVELV(int rank)
{
    return ofRank(rank, &RankRow::PVElv);
}

std::vector<std::int64_t> ChestsLT::GetBoxID(int rank)
{
    return ofRank(rank, &RankRow::BoxID).value_or(std::vector<std::int64_t>());
}

std::vector<std::int64_t> ChestsLT::chestsOfMonster(int level)
{
    // Where ranges overlap, the earlier row wins. A level in none of them gives an empty list,
    // without a log line.
    for (const RankRow &row : ranks->ChestsList)
        if (row.PVElv.holds(level))
            return row.BoxID;
    return {};
}

std::optional<ChestsLT::Band> ChestsLT::GetLvAndIntegral(int rank)
{
    return ofRank(rank, &RankRow::band);
}

int ChestsLT::GetIntegral(std::int64_t altarLevel)
{
    // Also the answer for a level outside all ranges, such as 0 when they begin at 1.
    constexpr int WithoutAltar = 50;
    for (const RankRow &row : ranks->ChestsList)
        if (row.band.HeroTowerLV.holds(altarLevel))
            return row.band.Integral;
    return WithoutAltar;
}
