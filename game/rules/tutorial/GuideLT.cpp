/*
 * Gives out the tutorial's words and the rows of its staged city. GetDes builds a text key from an
 * index, while CitySimulations hands out the rows that StagedCity read from its table.
 */
#include "game/rules/tutorial/GuideLT.h"
#include "game/core/tables/Lookup.h"
#include "game/core/tables/TableReader.h"
#include "game/core/text/I18n.h"

namespace
{
struct StagedCity {
    std::vector<CitySimulationRow> rows;
    StagedCity()
    {
        for (TableReader cell("L_CitySimulations"); cell.next();) {
            CitySimulationRow &row = rows.emplace_back();
            cell("ObjectID", row.ObjectID)("PrivateID", row.PrivateID).once()("slot", row.slot);
            cell("blockState", row.blockState)("lv", row.lv);
        }
    }
};
const Lookup<StagedCity> stagedCity;
}

std::optional<std::string> GuideLT::GetDes(int index)
{
    const std::string key = "guide_" + std::to_string(index);
    return i18n.has(key) ? std::optional(i18n(key)) : std::nullopt;
}

const std::vector<CitySimulationRow> &GuideLT::CitySimulations()
{
    return stagedCity->rows;
}
