#pragma once
#include <cstdint>
#include <string>
#include <vector>

// What each level of the watchtower and of scouting lets the player see, lowest level first.
struct MoreInfoDescLT {
    struct Row {
        int Lv = 0;
        std::string Desc;
    };
    static std::vector<Row> MoreInfoList(std::int64_t ObjectID);
};
