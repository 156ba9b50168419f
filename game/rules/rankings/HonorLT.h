#pragma once
#include "game/core/tables/TableCell.h"
#include "game/rules/tasks/TaskTarget.h"
#include <map>
#include <optional>
#include <vector>

class TableReader;

// A feat that players race to finish in the shortest time.
struct HonorTarget {
    int HonorID = 0;
    int Type1 = 0; // its group
    TaskTarget Target;
    double Days = 0; // of an ordinary player until he has done it

    void read(TableReader &);
};

// What a range of places in the hall of fame brings.
struct HallBand {
    int level = 0; // 1 is the best
    int first = 0, last = 0;
    PairList buff;
    std::optional<int> city, avatars, chat; // skins
    PairList Reward;                        // every week

    void read(TableReader &);
};

// The hall of fame: its targets, the points for being among the fastest, and the privileges of its places.
// Rows are good for one use, not for keeps.
struct HonorLT {
    // With fewer points, a place in the hall brings nothing.
    static constexpr std::int64_t LeastScore = 800;

    // By group, each in the table's order.
    static const std::map<int, std::vector<HonorTarget>> &getHonorList();
    static const HonorTarget *target(int honorID);

    // The points by place among a target's finishers, and those of one place: 0 from the sixth on.
    static const std::map<int, int> &HonorRankDetail();
    static int getHonorScore(int place);

    // The best first.
    static const std::vector<HallBand> &getHonorFameRewardsList();
    static const HallBand *bandOf(int ranking);
    // The same for one who has the points to enjoy it.
    static const HallBand *bandEnjoyed(int ranking, std::int64_t score);
    // The band's level, 0 for none.
    static int getHonorLevel(int ranking);
    static PairList getHonorFamebuffList(int ranking);
};
