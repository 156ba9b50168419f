/*
 * Puts together a head and its frame for a troop, trap or monster, and scales them to the size
 * asked for.
 */
#include "game/screens/troops/TroopIcon.h"
#include "game/core/tables/DescriptionLT.h"
#include "game/rules/goods/frames.h"
#include "game/rules/troops/TroopLT.h"
#include "game/ui/placing.h"
#include <algorithm>

TroopIcon::TroopIcon(std::int64_t troopID)
{
    UseCSBFile("troop_icon.csb");
    setAnchor(0.5, 0.5);
    // With 0 the icon stays without a picture until setTroop or setMonster is called.
    if (troopID)
        setTroop(troopID);
}

void TroopIcon::setTroop(std::int64_t troopID)
{
    const int grade = TroopLT::getCityTroopQuality(troopID);
    // A grade of 0 means that the kind has no city troop quality, so its rank picks the frame.
    img_frame->setPicture(getArmRankFrame(grade ? grade : TroopLT::GetRank(troopID), true));
    img_head->setPicture(headOf(troopID));
}

void TroopIcon::setMonster(std::int64_t blockID)
{
    img_frame->setPicture(getArmRankFrame(1, true));
    showFitted(*img_head, DescriptionLT::GetIcon(blockID));
}

void TroopIcon::setSize(Size size)
{
    Node::setSize(size);
    // Scales by the shorter edge, so the square always fits: 96 by 120 with a square of 80 gives
    // 1.2. A square without width is skipped, as it would divide by zero.
    if (square->width() > 0)
        square->setScale(std::min(size.width, size.height) / square->width());
}

std::string TroopIcon::headOf(std::int64_t troopID)
{
    return std::to_string(troopID) + (TroopLT::getCityTroopQuality(troopID) ? ".png" : "_head.png");
}
