#pragma once
#include "game/core/tables/TableCell.h"
#include "localserver/marches/Battle.h"
#include <map>
#include <vector>

class TableReader;

// The columns of the throne's tables that only the server plays by.
struct WarTables {
    struct Schedule {
        std::int64_t WarInterval = 0, ProtectionInterval = 0; // seconds
        int WinnerTitle = 0, MAXMailCount = 0;
        int HonorExchange = 0; // for one medal

        void read(TableReader &);
    } schedule;
    // What those win whose place, or number of dead, lies in it.
    struct Band {
        std::vector<std::int64_t> Rank; // from and to; -1 for no end
        PairList Award;

        void read(TableReader &);
        bool holds(std::int64_t number) const;
    };
    std::vector<Band> killRewards, lossRewards;
    std::map<std::int64_t, Fighter> guards; // of each building and camp, at their full strength

    WarTables();
};
const WarTables &warTables();
