/*
 * Picks a random hint from the tip table of the current language, and keeps each table it has read
 * for later calls.
 */
#include "game/tables/LoadingTips.h"
#include "game/tables/TableReader.h"
#include "game/text/Language.h"
#include <random>

namespace
{

struct TipRow {
    std::string Tip;
    void read(TableReader &cell) { cell("Tip", Tip); }
};

}

std::string loadingTip()
{
    static std::map<std::string, std::vector<TipRow>> tables;
    static std::minstd_rand random{std::random_device{}()};
    const std::string name = std::string("L_Tip") + gMultiLanguagePostfix();
    auto found = tables.find(name);
    // Kept by name, so after a change of language the next call finds or reads the other table.
    if (found == tables.end())
        found = tables.emplace(name, readTable<TipRow>(name)).first;
    const auto &rows = found->second;
    // Without this check, an empty table would make size() - 1 wrap round to a huge index.
    return rows.empty() ? ""
                        : rows[std::uniform_int_distribution<std::size_t>(0, rows.size() - 1)(random)].Tip;
}
