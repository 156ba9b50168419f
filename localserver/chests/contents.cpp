/*
 * Turns a chest's number into the goods it holds, partly by chance. The tables are read and
 * checked against each other, groups before the boxes that draw from them, so that contentsOf can
 * look up a chest and its groups without further tests. Each draw is then scaled by the day's
 * events and rounded by chance.
 */
#include "localserver/chests/contents.h"
#include "game/core/tables/DescriptionLT.h"
#include "game/core/tables/ItemLibClassify.h"
#include "game/core/tables/Lookup.h"
#include "game/core/tables/TableReader.h"
#include "game/rules/chests/ChestsLT.h"
#include "localserver/World.h"
#include "localserver/events/events.h"
#include <algorithm>
#include <cmath>
#include <map>

namespace
{
struct BoxRow {
    std::int64_t ID = 0;
    std::vector<int> gold; // from and to
    PairList Draws;        // a group, and how many of it on average

    void read(TableReader &cell)
    {
        cell("ID", ID).once()("gold", gold).any("Draws", Draws);
        if (gold.size() != 2 || gold[0] > gold[1])
            cell.mistake("gold: needs the least and the most");
    }
};

struct Tables {
    std::map<std::int64_t, BoxRow> boxes;
    std::map<std::int64_t, std::vector<std::int64_t>> groups; // in each, one thing is as likely as the other

    Tables()
    {
        for (TableReader cell("L_BoxAwardInfo"); cell.next();) {
            std::int64_t id = 0;
            std::vector<std::int64_t> things;
            cell("ID", id).once()("Award", things);
            if (things.empty() || !std::ranges::all_of(things, DescriptionLT::IsNamed))
                cell.mistake("Award: needs things that there are");
            groups[id] = things;
        }
        for (TableReader cell("L_BoxInfo"); cell.next();) {
            BoxRow row;
            row.read(cell);
            for (const IdValue &draws : row.Draws)
                if (!groups.contains(draws.id))
                    cell.mistake("Draws: there is no group " + std::to_string(draws.id));
            boxes[row.ID] = row;
        }
        // Each chest that a rank names must have its contents, so a gap stops the reading of the
        // tables instead of showing one day at a single chest.
        for (int rank = 1; rank <= ChestsLT::GetChestsAllRankLen(); ++rank)
            for (const std::int64_t chest : ChestsLT::GetBoxID(rank))
                if (!boxes.contains(chest))
                    throw TableError("L_BoxInfo.csv: has no chest " + std::to_string(chest) +
                                     ", which L_Boxdropout names");
    }
};
const Lookup<Tables> tables;
}

PairList contentsOf(World &world, std::int64_t chest)
{
    const BoxRow &box = tables->boxes.at(chest);
    PairList goods{{GOLD, double(box.gold[0] + world.dice(box.gold[1] - box.gold[0] + 1))}};
    for (const IdValue &draws : box.Draws) {
        const auto &group = tables->groups.at(draws.id);
        // The first thing speaks for the whole group, so gems should not be mixed with other
        // things in one.
        const bool ofGems = ItemLibClassify::GetCateIDOID(group.front()) == GEM;
        const double mean =
            draws.value * (1 + todaysChange(world, Get_Box) + (ofGems ? todaysChange(world, Get_Gem) : 0));
        // The fraction is settled by chance: a mean of 2.3 gives 2 with a chance() of 0.5 and 3
        // with 0.8. The whole count is of the one thing drawn, and a count of 0 leaves the group
        // out.
        if (const double count = std::floor(mean + world.chance()); count > 0)
            goods.push_back({world.oneOf(group), count});
    }
    return goods;
}
