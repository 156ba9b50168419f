/*
 * Picks an object's rows from L_MoreInfoDesc in the order of the table and gives each level its
 * text in the player's language.
 */
#include "game/core/tables/MoreInfoDescLT.h"
#include "game/core/tables/Lookup.h"
#include "game/core/tables/TableReader.h"
#include "game/core/text/I18n.h"

namespace
{
struct LevelRow {
    std::int64_t Index = 0;
    int Lv = 0;

    void read(TableReader &cell) { cell("Index", Index)("Lv", Lv).once(); }
};
struct Levels {
    std::vector<LevelRow> rows = readTable<LevelRow>("L_MoreInfoDesc");
};
const Lookup<Levels> levels;
}

std::vector<MoreInfoDescLT::Row> MoreInfoDescLT::MoreInfoList(std::int64_t ObjectID)
{
    std::vector<Row> list;
    // The key counts the rows found so far, not the level: the second row takes the text ending in
    // "_2" whatever its Lv, so moving rows moves the texts.
    for (const LevelRow &row : levels->rows)
        if (row.Index == ObjectID)
            list.push_back({row.Lv, i18n("moreinfo_" + std::to_string(ObjectID) + "_" +
                                         std::to_string(list.size() + 1))});
    return list;
}
