/*
 * Does the arithmetic that places reels and prize slots on their circles, and finds and sorts the
 * reels.
 */
#include "game/model/events/WheelLogic.h"
#include "engine/base/find.h"

int WheelLogic::inCircle(int reel, int allwheelNum)
{
    // Adding the count lifts a negative remainder: reel 0 of 5 gives 5.
    return allwheelNum > 0 ? ((reel - 1) % allwheelNum + allwheelNum) % allwheelNum + 1 : 0;
}

int WheelLogic::GetWheelID(int allwheelNum, int selectedIndex, int row)
{
    return inCircle(selectedIndex ? inCircle(selectedIndex, allwheelNum) + row - CentreRow : row + 1,
                    allwheelNum);
}

int WheelLogic::runCount(int allwheelNum, int centre, int selectedIndex)
{
    return centre - inCircle(selectedIndex, allwheelNum) + 2 * allwheelNum;
}

int WheelLogic::finalTurn(int lastIndex, int rewardIndex)
{
    // From slot 3 to slot 7: 6 slots of 36 degrees and a full turn, 576.
    return (Slots + lastIndex - rewardIndex) % Slots * (360 / Slots) + 360;
}

const Reel *WheelLogic::getWheelDataByID(const std::vector<Reel> &reels, int wheelID)
{
    return findBy(reels, wheelID, &Reel::index);
}

std::vector<Reel> WheelLogic::sortWheelInfo(std::vector<Reel> reels)
{
    // Of equal points, the higher index comes first.
    std::ranges::sort(reels, std::greater(),
                      [](const Reel &reel) { return std::pair(reel.point, reel.index); });
    return reels;
}
