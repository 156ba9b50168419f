/*
 * Reads four tip tables into one map, keyed by the postfix that completes each table's name, and
 * draws a random row from the table that the current language's postfix picks.
 */
#include "game/core/text/LoadingTips.h"
#include "engine/base/dice.h"
#include "engine/base/find.h"
#include "game/core/tables/Lookup.h"
#include "game/core/tables/TableReader.h"
#include "game/core/text/Language.h"
#include <map>
#include <random>
#include <vector>

namespace
{
struct Tip {
    int Index = 0;
    std::string Tip;
    void read(TableReader &cell) { cell("Index", Index)("Tip", this->Tip); }
};

struct Tips {
    std::map<std::string, std::vector<Tip>, std::less<>> byLanguage;
    Tips()
    {
        for (const char *postfix : {"", "_EN", "_AR", "_HK"})
            byLanguage[postfix] = readTable<Tip>(std::string("L_Tip") + postfix);
    }
};
const Lookup<Tips> tips;
}

std::string loadingTip()
{
    const auto *table = findIn(tips->byLanguage, gMultiLanguagePostfix());
    if (!table || table->empty())
        return "";
    // Both bounds are inclusive, hence the minus one. On an empty table it would wrap around to a
    // huge number, which the return above prevents.
    std::uniform_int_distribution<std::size_t> row(0, table->size() - 1);
    return (*table)[row(dice())].Tip;
}
