/*
 * Loads the list of building kinds, then a table of levels for each kind and one of models, and
 * answers by kind and level. The getters of the header come through find, which checks that the
 * kind has such a value, and GetBaseInfo, which fetches the row. Levels are found by position, so
 * the checks made while loading are what keeps every later lookup right.
 */
#include "game/rules/city/BuildLT.h"
#include "engine/base/Log.h"
#include "engine/base/find.h"
#include "game/core/tables/Lookup.h"
#include "game/core/tables/TableReader.h"
#include <algorithm>
#include <map>
#include <unordered_map>

namespace
{
// Derives from BuildingLevel so that GetBaseInfo can hand out a stored row as it is, without
// copying it.
struct LevelRow : BuildingLevel {
    void read(TableReader &cell)
    {
        cell("BuildID", BuildID)("OnlyOne", OnlyOne)("Lv", Lv)("InstantCraft", InstantCraft);
        cell("BuildCond", BuildCond)("NeedTime", NeedTime)("DeconstructTime", DeconstructTime);
        cell("Power", Power).maybe("UpgradeReward", UpgradeReward).maybe("Benefits", Benefits);

        // Not every kind has these columns, so the defaults in BuildingLevel matter: optional
        // numbers stay absent, while MaxNumber, Boom and ForceLimit begin at 1.
        cell.ifThere("MarchSize", MarchSize).ifThere("TroopList", TroopList);
        cell.ifThere("ProductReward", ProductReward).ifThere("ProductTime", ProductTime);
        cell.ifThere("Capacity", Capacity).ifThere("MaxNumber", MaxNumber);
        cell.ifThere("HeroMaxLev", HeroMaxLev).ifThere("Investigate", Investigate).ifThere("Boom", Boom);
        cell.ifThere("ForceLimit", ForceLimit).ifThere("CapturedCount", CapturedCount);
        cell.ifThere("CapturedTime", CapturedTime).ifThere("ExecutedReduction", ExecutedReduction);
        cell.ifThere("CapturedMaxLv", CapturedMaxLv).ifThere("SlaveLimit", SlaveLimit);
        cell.ifThere("ResourceAmount", ResourceAmount).ifThere("ResourceLimit", ResourceLimit);
        cell.ifThere("SearchNum", SearchNum).ifThere("InheritExp", InheritExp);
        cell.ifThere("LeadAmryNum", LeadAmryNum).ifThere("ExecuteBuff", ExecuteBuff);
        cell.ifThere("BuffTime", BuffTime).ifThere("HelpCapacity", HelpCapacity).ifThere("Tax", Tax);
        cell.ifThere("TimeLimit", TimeLimit).ifThere("NeedSlave", NeedSlave);
        cell.ifThere("DonateAmount", DonateAmount).ifThere("DonateSlave", DonateSlave);
        cell.ifThere("NeedEXP", NeedEXP);
        // A list that is empty or begins with id 0 makes nothing, and then needs neither time nor
        // room.
        const bool produces = !ProductReward.empty() && ProductReward.front().id;
        // value_or(0) catches a missing time along with a zero one. The time must be positive
        // because the hourly yield is divided by it; Capacity need only be present.
        if (produces && (ProductTime.value_or(0) <= 0 || !Capacity))
            cell.mistake("ProductTime and Capacity: what is made takes time and room");
        if (BuildID == Build_Cate::Build_Gold && (TimeLimit.value_or(0) <= 0 || !NeedEXP))
            cell.mistake("TimeLimit and NeedEXP: the mine works for a time, and learns");
        if (BuildID == Build_Cate::Build_Market && (!HelpCapacity || !Tax))
            cell.mistake("HelpCapacity and Tax: the market sends so much, and keeps a part");
    }
};

struct KindRow {
    std::int64_t BuildID = 0;
    void read(TableReader &cell) { cell("BuildID", BuildID).once(); }
};

struct ModelRow {
    std::int64_t BuildID = 0;
    int Lv = 0;
    std::string ModelID, Picture;
    void read(TableReader &cell)
    {
        cell("BuildID", BuildID)("Lv", Lv).once()("ModelID", ModelID)("Picture", Picture);
    }
};

struct Buildings {
    std::vector<std::int64_t> kinds;
    std::unordered_map<std::int64_t, std::vector<LevelRow>> levels; // each kind's, from level 1 on
    std::map<std::pair<std::int64_t, int>, ModelRow> models;

    Buildings()
    {
        for (const KindRow &kind : readTable<KindRow>("L_BuildList")) {
            // The order of the list is kept here, since the map of levels has none of its own.
            kinds.push_back(kind.BuildID);
            TableReader table("L_Build" + std::to_string(kind.BuildID));
            auto &rows = levels[kind.BuildID];
            while (table.next()) {
                // The row is added before the check, so the size already counts it: the third row
                // must say level 3, and GetBaseInfo later finds it at index 2. A gap or a swapped
                // row would shift every level after it.
                rows.emplace_back().read(table);
                table.expectTurn("Lv", rows.back().Lv, std::ssize(rows));
                // The kind stands both in the table's name and in each row, and the two must
                // agree.
                if (rows.back().BuildID != kind.BuildID)
                    table.mistake("BuildID: is another building's");
            }
            // Thus a listed kind has at least level 1, the level that the getters take by default.
            if (rows.empty())
                table.mistake("a building needs a level");
        }
        for (ModelRow &row : readTable<ModelRow>("L_BuildModel"))
            models[{row.BuildID, row.Lv}] = std::move(row);
    }
};
const Lookup<Buildings> buildings;
}

const BuildingLevel *BuildLT::GetBaseInfo(std::int64_t kind, int level)
{
    // An unknown kind is an error and is logged. A level outside the table is an ordinary
    // question, such as what follows the last one, and quietly gives nullptr: with 30 levels, both
    // 0 and 31 do.
    const auto *found = findIn(buildings->levels, kind);
    if (!found) {
        logError("there is no building " + std::to_string(kind));
        return nullptr;
    }
    return level >= 1 && level <= int(found->size()) ? &(*found)[std::size_t(level - 1)] : nullptr;
}

const std::vector<std::int64_t> &BuildLT::GetBuildIDList()
{
    return buildings->kinds;
}

int BuildLT::GetBuildingMaxLevel(std::int64_t kind)
{
    // Levels run from 1 without gaps, so their count is also the highest.
    return int(valueIn(buildings->levels, kind).size());
}

std::string BuildLT::GetModelID(std::int64_t kind, int level)
{
    return valueIn(buildings->models, {kind, level}).ModelID;
}

std::string BuildLT::GetPicture(std::int64_t kind, int level)
{
    return valueIn(buildings->models, {kind, level}).Picture;
}

const BuildingLevel *BuildLT::find(std::initializer_list<std::int64_t> kinds, std::int64_t kind, int level)
{
    // An empty list means that all kinds have the value. It returns here, so the message below can
    // rely on a first kind. After nullptr a getter answers with an empty value or 0.
    if (kinds.size() == 0 || std::find(kinds.begin(), kinds.end(), kind) != kinds.end())
        return GetBaseInfo(kind, level);
    logError("building " + std::to_string(kind) + " was asked for what only " +
             std::to_string(*kinds.begin()) + " has");
    return nullptr;
}

std::int64_t BuildLT::GetDonationExp(int level, std::int64_t slaves, double bonus)
{
    // Rounded down after the bonus: 10 slaves at 7 each with a bonus of 0.25 make 87.5, so 87. A
    // level without a value teaches nothing.
    return std::int64_t(double(slaves * GetGoldOreDonateSlave(Kind::Build_Gold, level).value_or(0)) *
                        (1 + bonus));
}
