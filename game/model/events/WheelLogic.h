#pragma once
#include "game/model/events/RouletteMgr.h"
#include <vector>

// Where the magic wheel's reels and prizes stand. Reels and slots count from 1, rows from 0.
struct WheelLogic {
    static constexpr int WheelSingleNumber = 9, CentreRow = 4, Slots = 10;

    // Any number as one of so many reels in a circle; 0 when there are none.
    static int inCircle(int reel, int allwheelNum);
    // The reel in a row: the chosen one in the centre, or without a choice the first at the top.
    static int GetWheelID(int allwheelNum, int selectedIndex, int row);
    // The steps in which the column slows down, each of which brings the reel before into the centre.
    static int runCount(int allwheelNum, int centre, int selectedIndex);
    // The disc's last turn in degrees, which brings the won slot under the pointer.
    static int finalTurn(int lastIndex, int rewardIndex);

    static const Reel *getWheelDataByID(const std::vector<Reel> &, int wheelID);
    // The most valuable first.
    static std::vector<Reel> sortWheelInfo(std::vector<Reel>);
};
