#pragma once
#include "game/core/tables/TableCell.h"
#include "localserver/reports/Battle.h"

class TableReader;

// The columns of the throne's tables that only the server plays by.
struct WarTables {
    struct Schedule {
        std::int64_t WarInterval = 0, ProtectionInterval = 0; // seconds
        int WinnerTitle = 0, MAXMailCount = 0;
        int HonorExchange = 0; // for one medal

        void read(TableReader &);
    };
    // What those win whose place, or number of dead, lies in it.
    struct Band {
        std::vector<std::int64_t> Rank; // from and to; -1 for no end
        PairList Award;

        void read(TableReader &);
        bool holds(std::int64_t number) const;
    };

    static const Schedule &schedule();
    // Of a building or camp, at their full strength.
    static const Fighter &guards(int id);
    static const std::vector<Band> &killRewards();
    static const std::vector<Band> &lossRewards();
};
