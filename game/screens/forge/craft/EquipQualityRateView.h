#pragma once
#include "engine/tree/Node.h"
#include "game/core/constants/qualities.h"
#include "game/model/forge/EquipGemLogic.h"

// The odds of each quality that a design may come out in, and the properties of the one that the player taps.
class EquipQualityRateView : public Node
{
public:
    EquipQualityRateView(Size, std::int64_t design, bool isOrange);
    // Without odds, every quality has none. The mark goes back to the white one.
    void setData(const ForgeOdds &);

private:
    void btnRateCallback(Colors);

    const std::int64_t design;
    const bool isOrange;
};
