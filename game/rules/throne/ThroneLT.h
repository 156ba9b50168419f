#pragma once
#include <cstddef>
#include <cstdint>
#include <vector>

// The rules of the throne that phone and server share. Its buildings stand in WorldMapLT, its titles in
// PlayerLT.
struct ThroneLT {
    // The room of his notice: a letter takes 1, an Arabic or Chinese character 2.
    static constexpr std::size_t NoticeWidth = 130;

    // Of the kingdom, in the order in which they are offered.
    static const std::vector<int> &flags();
    // How many of their dead a building's holders get back, in percent, after so many seconds.
    static double getThroneResurreRate(std::int64_t secondsHeld);
};
