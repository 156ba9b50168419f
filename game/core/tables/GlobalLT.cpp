/*
 * Gives the numbered rows of L_GlobalConfig a meaning: each function knows its row and column and
 * reads them through value(), or through whole() where a rounded number is wanted. Some rows are
 * computed, such as HeroStar plus the star. A missing cell, row or column reads as 0, so the
 * constructor insists on the rows that must be there, and a lack shows at loading instead of as a
 * price of 0.
 */
#include "game/core/tables/GlobalLT.h"
#include "engine/base/find.h"
#include "game/core/constants/Build_Cate.h"
#include "game/core/constants/objectCateID.h"
#include "game/core/tables/Lookup.h"
#include "game/core/tables/TableReader.h"
#include <algorithm>
#include <cmath>
#include <string>
#include <unordered_map>

namespace
{
struct GlobalRow {
    int Id = 0;
    std::optional<double> Data[6];

    void read(TableReader &cell)
    {
        cell("Id", Id).once()("Data1", Data[0]).any("Data2", Data[1])("Data3", Data[2])("Data4", Data[3]);
        cell("Data5", Data[4]);
        cell("Data6", Data[5]);
    }
};

// The rows of the table, by what they are for.
enum Row {
    CulturePunish = 1, // to 3
    CultureRecovery = 4,
    CulturePrice = 5,
    GoldDraw = 15,
    VipDraw = 19,
    HeroStar = 30,   // and the star
    ShardValue = 40, // and the quality
    ChestWait = 93,
    ChestGold = 101,
    ChestGrade = 102,
    ChestGradeHigh = 103,
    ChestPlace = 111,
    ChestExtra = 112,
};
// The kind of building and the row whose second column holds the castle's level for it.
constexpr std::pair<std::int64_t, int> unlockRows[] = {{Build_Cate::Build_Embassy, 62},
                                                       {Build_Cate::Build_WarHalls, 63},
                                                       {Build_Cate::Build_HeroCemetery, 64},
                                                       {Build_Cate::Build_Altar, 65},
                                                       {Build_Cate::Build_Smithy, 66}};

struct Globals {
    std::unordered_map<int, GlobalRow> rows;

    Globals()
    {
        for (TableReader cell("L_GlobalConfig"); cell.next();) {
            GlobalRow row;
            row.read(cell);
            // GetResumeNeedGold divides by this number, so an empty cell or a zero is reported
            // while the table is read.
            if (row.Id == CulturePrice && row.Data[0].value_or(0) <= 0)
                cell.mistake("Data1: gives no block of culture to pay for");
            rows[row.Id] = row;
        }
        // A row that a new function relies on belongs in this list. Rows 62 to 66 aren't in it, as
        // GetBuildUnlockCond makes level 1 of their absence, nor is row 36, which GetNeedChip asks
        // for at star 5.
        for (int id : {1, 2, 3, 4, 5, 15, 19, 31, 32, 33, 34, 35, 41, 42, 43, 93, 101, 102, 103, 111, 112})
            if (!rows.contains(id))
                throw TableError("L_GlobalConfig.csv: the row " + std::to_string(id) + " is missing");
    }
    // A number of a row, columns counted from 1; 0 when there is none.
    double value(int row, int column) const
    {
        return column < 1 || column > 6 ? 0 : valueIn(rows, row).Data[column - 1].value_or(0);
    }
};
const Lookup<Globals> globals;

std::int64_t whole(int row, int column)
{
    return std::llround(globals->value(row, column));
}

// One shard's worth stands in the row 40 plus its quality, experience in column 1 and coin in
// column 2.
std::int64_t sumOfShards(const std::vector<GlobalLT::Shards> &list, int column)
{
    std::int64_t sum = 0;
    for (const GlobalLT::Shards &shards : list)
        sum += whole(ShardValue + shards.quality, column) * shards.Count;
    return sum;
}

// A hero is worth the shards that dismantling gives, so heroes and loose shards share one sum.
std::vector<GlobalLT::Shards> shardsOf(const std::vector<GlobalLT::Hero> &heroes)
{
    std::vector<GlobalLT::Shards> shards;
    for (const GlobalLT::Hero &hero : heroes)
        shards.push_back({hero.quality, GlobalLT::GetHeroResolveNum(hero.star)});
    return shards;
}

std::optional<std::int64_t> drawPrice(int kind, int column)
{
    // Row 0 stands for a kind without a gold price. The first column names what is paid with, and
    // the price counts only if that is GOLD.
    const int row = kind == 2 ? GoldDraw : kind == 3 ? VipDraw : 0;
    if (!row || whole(row, 1) != GOLD)
        return {};
    return whole(row, column);
}
}

double GlobalLT::GetOutputPunish(double culture, double output)
{
    double result = output;
    // The last row that fits wins, so the limits in column 1 have to fall from row to row for the
    // lowest culture to get its own rate. Each rate applies to the original output, they don't add
    // up: -0.2 makes 80 of 100.
    for (int row = CulturePunish; row < CulturePunish + 3; ++row)
        if (culture <= globals->value(row, 1))
            result = output + output * globals->value(row, 2);
    return result;
}

GlobalLT::Recovery GlobalLT::GetResumeTimeAndNum()
{
    // The table holds the points first and the seconds second, the reverse of Recovery.
    return {static_cast<int>(whole(CultureRecovery, 2)), static_cast<int>(whole(CultureRecovery, 1))};
}

std::int64_t GlobalLT::GetResumeNeedGold(std::int64_t missing)
{
    const std::int64_t block = std::max<std::int64_t>(whole(CulturePrice, 1), 1);
    // Rounds up to whole blocks: with blocks of 10, 21 missing points make (21 + 9) / 10 = 3
    // blocks. Nothing missing, or less, costs nothing.
    return (std::max<std::int64_t>(missing, 0) + block - 1) / block * whole(CulturePrice, 2);
}

double GlobalLT::GetHeroGrow(int star)
{
    // A star below 1 counts as 1 here and in the next two functions.
    return globals->value(HeroStar + std::max(star, 1), 4);
}
int GlobalLT::GetHeroResolveNum(int star)
{
    return static_cast<int>(whole(HeroStar + std::max(star, 1), 3));
}
int GlobalLT::GetNeedChip(int star)
{
    // The need stands in the row of the star to be reached: star 2 reads row 33.
    return static_cast<int>(whole(HeroStar + std::max(star, 1) + 1, 2));
}

std::int64_t GlobalLT::GetDebrisToExp(const std::vector<Shards> &shards)
{
    return sumOfShards(shards, 1);
}
std::int64_t GlobalLT::GetDebrisToCoin(const std::vector<Shards> &shards)
{
    return sumOfShards(shards, 2);
}
std::int64_t GlobalLT::GetHeroToExp(const std::vector<Hero> &heroes)
{
    return sumOfShards(shardsOf(heroes), 1);
}
std::int64_t GlobalLT::GetHeroToCoin(const std::vector<Hero> &heroes)
{
    return sumOfShards(shardsOf(heroes), 2);
}

std::optional<std::int64_t> GlobalLT::GetBuyheroOnceGold(int kind)
{
    return drawPrice(kind, 2);
}
std::optional<std::int64_t> GlobalLT::GetBuyheroTensGold(int kind)
{
    return drawPrice(kind, 4);
}

std::optional<int> GlobalLT::GetBuildUnlockCond(std::int64_t building)
{
    for (auto [kind, row] : unlockRows)
        if (kind == building)
            return std::max(static_cast<int>(whole(row, 2)), 1);
    return {};
}

int GlobalLT::GetChestsWaitTime(int quality)
{
    return static_cast<int>(whole(ChestWait, quality));
}
double GlobalLT::GetWaitConsumeGold(int quality)
{
    return globals->value(ChestGold, quality);
}

double GlobalLT::GetGrade(int grade)
{
    // Twelve grades spread over two rows of six columns: grade 6 is column 6 of row 102, grade 7
    // is column 1 of row 103.
    return grade <= 6 ? globals->value(ChestGrade, grade) : globals->value(ChestGradeHigh, grade - 6);
}

std::optional<std::int64_t> GlobalLT::GetChestOpenGold(int place)
{
    // Only places 5 to 10 have a price, in columns 1 to 6; the others give nothing, which differs
    // from a price of 0.
    if (place < 5 || place > 10)
        return {};
    return whole(ChestPlace, place - 4);
}

GlobalLT::ExtraPlace GlobalLT::GetChestLifeAndReduce()
{
    // The table gives seconds, and a begun hour is dropped: 5400 becomes 1.
    return {static_cast<int>(whole(ChestExtra, 1) / 3600), static_cast<int>(whole(ChestExtra, 2))};
}
